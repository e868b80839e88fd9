// Speech balloons: how they look, and where they lie.
#pragma once
#include "engine/Engine.h"

// `tail: [-0.6, -0.9]` beside a `shape:` makes it a speech balloon, whose tail ends there.
class Tail : public Drawable {
public:
    FIELD(Vec2, tail);
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
};

// Where somebody's words come from.
struct Head {
    Vec2 middle;
    float radius = 0;
};
Head HeadOf(SceneObject* who);

// What somebody says. It lies where nothing is missed under it, in large letters if there is room. Its tail ends at his head
// and goes along with him, and it comes after him when he goes far.
class Balloon : public Component {
public:
    void Say(SceneObject* who, const std::string& words, const std::map<std::string, std::string>& variables);
    void OnAfterFrame() override;

private:
    void PointTo(const Head& head);
    SceneObject* _speaker = nullptr;
    Text* _text = nullptr;
    Shape* _ground = nullptr;
    Tail* _tail = nullptr;
    Vec2 _fromHead;
    float _gap = 0;                              // between the end of the tail and the middle of the head
    bool _isSpeakerInView = false;
};
