// A holiday photo with the Earth in its sky. A line joins it to the place where it was taken.
#include "game/play/Level.h"

class Level320 : public MainLevelBase {
    FIELD(Toucher*, _sun, _clouds, _moon);
    FIELD(Shape*, _textFrame);
    FIELD(Picture*, _line);
    FIELD(SoundGroup, _drawSFX);

    bool _isWarned = false;

    void OnCreate() override {
        for (Toucher* wrong : {_sun, _clouds}) wrong->onClick += [this, wrong] {
            if (IsOver) return;
            Answer(wrong, "poke");
            if (!std::exchange(_isWarned, true)) return;
            Fail(0, wrong->object->WorldAt());
        };
        _moon->onClick += [this] {
            if (IsOver) return;
            Say(_moon, "And where's my print?");
            Vec2 moon = _moon->object->WorldAt();
            Connect(_textFrame->object->WorldAt() - Vec2{0, _textFrame->shape.y / 2}, moon);
            Win(1, moon);
        };
    }

    void Connect(Vec2 from, Vec2 to) {
        Show(_textFrame);
        Vec2 way = to - from;
        SceneObject* line = _line->object;
        line->SetWorldAt((from + to) * 0.5f);
        line->turn = std::atan2(way.y, way.x) * 180 / PI + 90;  // its upper end is where it begins
        _line->size.y = Length(way);
        Show(line);
        _drawSFX.Play();
        Animate(_line, 1, 0, 1, [this](float cut) { _line->cutDown = cut; }).SetEase(Ease::Linear);
    }
};
