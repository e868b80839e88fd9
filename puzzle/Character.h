// People and creatures. One line brings one into a scene, feet at its place; art/cast/people.yaml tells who there is, and
// art/cast/clips.yaml what they can play:
//
//     tarvo: {person: tarvo, mood: happy, at: [0, -2], size: 2.4}
#pragma once
#include <array>

#include "engine/Engine.h"

// How a puppet stands. Angles are degrees; those of arms and legs lead away from the body.
struct Pose {
    enum Value { LeftArm, RightArm, LeftBend, RightBend, LeftLeg, RightLeg, Head, Lean, Lift, Side, Squash, Sit, COUNT };
    std::array<float, COUNT> values{};
    float operator[](Value value) const { return values[value]; }
};

// Where somebody looks. AsItComes: where he goes, and else at us; but who is turned round, by a scale or tilt that mirrors
// him, is seen from the side from then on. In somebody mirrored, Right and Left change places too.
ENUM(Looks, AsItComes, AtUs, Right, Left, Away)

// Plays the clips of one person: a face, and how the parts stand and move. Levels call a clip by its name; one that has no
// row of its own counts as what its name ends with: "level42_tarvo_happy" is "happy".
//
// A part that a level turns, drags or takes away is the level's from then on, and a face that it sets stays until the next
// clip.
class CharacterAnimController : public Component {
public:
    FIELD(std::string, person);              // who it is, in art/cast/people.yaml
    std::string mood;                        // the clip that it plays whenever it is shown
    float size = 2;                          // from the feet to the top of the head
    Looks looks = Looks::AsItComes;
    bool onlyHead = false;                   // size is then that of the head, whose middle lies at the place
    bool _dontPlayInitialAnimation = false;
    void ReadFields(FieldReader& read) override;  // also order and layer, for all of it

    void PlayStandardAnim(const std::string& name = "", float speed = 1);  // no name: the same again
    // Tells the clip's length in milliseconds.
    int PlayAndGetLength(const std::string& name = "", float speed = 1, float normalizedTime = 0);
    // Then plays another one, or what it plays when it is shown, unless it was told something else meanwhile.
    void PlayAnimOnce(const std::string& name, const std::string& next = "");
    void PlayRandomAnim(const std::vector<std::string>& names, float speed = 1);  // one after the other, for ever
    // Another face for a moment, and the arms that go with it; who sits, lies or runs goes on doing so. It never gets in the
    // way of a level: the next clip ends it.
    void ShowMood(const std::string& name, float seconds = 1);
    void PlayAnim(const std::string& name) { PlayStandardAnim(name); }
    int PlayAnimAndGetLength(const std::string& name) { return PlayAndGetLength(name); }
    void EnableAnimator() { _isStill = false; }
    void DisableAnimator() { _isStill = true; }  // stays as it stands

    void OnAdded() override;
    void OnCreate() override;
    void OnShown() override;
    void OnFrame() override;

protected:
    virtual void PlayInitial() { PlayAnim("idle"); }

private:
    // A part that clips move: where it was drawn, and where it was put last.
    struct Joint {
        SceneObject* part = nullptr;
        Vec2 home, at, homeScale;
        float homeTurn = 0, turn = 0, homeZ = 0;
        void Put(Vec2 by, float turnBy, Vec2 scaleBy = {1, 1}, float zBy = 0);
    };
    Joint FindJoint(const char* part) const;
    int Start(const std::string& name, float speed, float normalizedTime = 0);
    void StartRandom(const std::vector<std::string>& names, float speed);
    void Change();
    Pose Wanted() const;
    void Stand(const Pose& wanted);
    void ShowFace();
    float Passed() const;                    // seconds since the last frame
    float Now() const;
    void LookAbout();
    void TurnParts();
    void Hold(const std::string& picture);

    const struct CharacterClip* _clip = nullptr;
    float _speed = 1, _time = 0, _sinceChange = 0;
    int _plays = 0;
    const CharacterClip* _mood = nullptr;    // laid over the clip for a moment
    float _moodTime = 0, _moodSeconds = 0;
    bool _isStill = false;
    Pose _pose, _poseBefore;

    Joint _figure, _head, _leftArm, _rightArm, _leftLeg, _rightLeg, _ears, _behind, _extra, _hat;
    std::vector<Picture*> _onHead;           // what goes round it when it turns
    Picture *_body = nullptr, *_shadow = nullptr;
    float _side = 0, _lastX = 0;             // seen from the side: 1 looks to the right, -1 to the left
    int _goes = 0;                           // the way that he went last, on the screen
    bool _wasMirrored = false;
    Picture* _face = nullptr;
    SceneObject* _hand = nullptr;
    std::string _faceShown, _held;
    int _look = -1;
    float _phase = 0;                        // so that not all breathe and blink together
};

// One of the moods between which a rule swaps by their names, as in ReplaceWith(sadFace, happyFace):
//
//     tarvo: {person: tarvo, moods: {sadFace: sad, happyFace: happy}}
class PersonMood : public Component {
public:
    FIELD(std::string, mood);
    void ReadFields(FieldReader& read) override;
    void OnShown() override;
};
