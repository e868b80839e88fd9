// A painted dog guards a gate. He waits for somebody to throw him a stick.
#include "levels/SwapPlaces.h"

class Level288 : public MainLevelBase {
    FIELD(Toucher*, tree);
    FIELD(SceneObject*, branch, branchDoor, happyFaces, suspiciousFaces, door, tenant);
    FIELD(Dragger*, branchDown);
    FIELD(TriggerEmitter*, frame);
    FIELD(std::vector<SceneObject*>, items);
    FIELD(SoundGroup, _openSFX, _shakeSFX, _slideSFX);

    int cnt = 0;
    bool _isShaken = false;                      // with the whole phone
    float _turnedAt = 0, _way = 0;               // where the finger that shakes the tree turned round, and since then
    SwapPlaces _pictures;                        // only to be fooled about with

    void OnStart() override {
        for (SceneObject* picture : items) picture->Get<Dragger>()->onDragEnded += [this, picture] {
            if (Distance(picture->WorldAt(), frame->object->WorldAt()) < 0.9f) Answer(frame, "items");
        };
        _pictures.Start(items);
        tree->onPress += [this] {
            _turnedAt = Along(Input::At());
            _way = 0;
            Shake();
        };
        tree->GetOrAdd<ShakeDetector>()->onShake += [this] {
            if (std::exchange(_isShaken, true)) return;
            Shake();
            WaitAndDo(0.6f, [this] { _isShaken = false; });
        };
        branchDown->onDragEnded += [this] {
            if (IsOver) return;
            if (IsThrownAtHim()) {               // it flies the rest of the way
                Tweens::Kill(branchDown);
                branchDown->isActive = false;
                MoveTo(branchDown, frame->object->WorldAt(), 0.3f);
            } else if (branchDown->WayFromHome() > 1) Answer(frame, "poke");
        };
        frame->OnEnter("CustomTag1", [this] {
            ReplaceWith(branchDown, branchDoor);
            MoveBy(door, {0, 5}, 2);
            ReplaceWith(suspiciousFaces, happyFaces);
            _openSFX.Play();
            Win(3);
            WaitAndDo(1.6f, [this] {
                Show(tenant);
                Say(tenant, "Miaow. Finally a room of my own!");
            });
        });
    }

    bool IsThrownAtHim() const {
        Vec2 home = branchDown->InitialPosition, way = branchDown->object->WorldAt() - home;
        return Length(way) > 0.4f && std::abs(DeltaAngle(AngleOf(way), AngleOf(frame->object->WorldAt() - home))) < 25;
    }

    static float Along(Vec2 at) { return at.x + at.y; }  // it may be shaken up and down, too

    // Who shakes it to and fro without letting go shakes it several times.
    void OnFrame() override {
        if (!tree->IsPressing) return;
        float way = Along(Input::At()) - _turnedAt;
        if (way * _way > 0) _turnedAt += way;
        else if (std::abs(way) > 0.4f) {
            if (_way != 0) Shake();
            _way = way;
            _turnedAt += way;
        }
    }

    void Shake() {
        if (cnt > 2) return;
        ++cnt;
        ShakePlace(tree, 0.5f, {0.1f, 0.1f});
        if (cnt < 3) {
            _shakeSFX.Play();
            TurnBy(branch, -9, 0.2f);            // it gives a bit more each time
            return Say(branch, cnt == 1 ? "Crick …" : "Crrrack …!");
        }
        _slideSFX.Play();
        ReplaceWith(branch, branchDown);         // can be caught on its way down
        Tween fall = MoveTo(branchDown, branch->WorldAt(), 1).From().OnComplete([this] { Answer(branchDown, "poke"); });
        branchDown->onDragStarted += [fall]() mutable { fall.Kill(); };
        AnswerLater(frame);
    }
};
