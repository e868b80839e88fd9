// A mole comes up in whatever hole is free. When none is, it lifts what lies on top.
#include "game/play/Level.h"

// Three holes are shared by a mole, a rock and a turtle. Triggers put the rock or the turtle into
// a free hole through Fill and free it again when they leave, while a press on the mole makes it
// Dive to another one. With rock and turtle in the other two holes, the mole comes up under the
// turtle, throws her back on her feet and wins the level. isAvailable and the position indices
// describe the same thing from two sides and have to change together.
class Level323 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(std::vector<TriggerEmitter*>, _holes);
    FIELD(Dragger*, _rock, _turtle);
    FIELD(SceneObject*, _turtleShadow, _lastPos, bee);
    FIELD(Toucher*, _mole);
    FIELD(SoundGroup, _suckSFX, _boingSFX, _giggleSFX, _zoomSFX);

    bool isAvailable[3] = {false, true, true};
    // For rock and turtle, -1 means in no hole. The mole begins in hole 0, which is why that one
    // starts out taken.
    int _rockPosIndex = -1, _turtlePosIndex = -1, _molePosIndex = 0, _moves = 0;

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level127_mirsa_sad_thinking");
        TurnBy(_turtle, 5, 1).SetLoops(FOREVER, Loop::Yoyo);
        _turtle->onDragStarted += [this] {
            Hide(_turtleShadow);
            Tweens::Kill(_turtle);
        };
        _turtle->onDragEnded += [this] {
            Vec2 at = _turtle->object->WorldAt();
            bool isBrought = Distance(at, _mirsaAnimController->object->WorldAt()) < 1.3f ||
                             std::ranges::any_of(_holes, [this](TriggerEmitter* hole) { return hole->Get<Collider>()->Overlaps(*_turtle->Get<Collider>()); });
            if (!IsOver && !isBrought) Say(_turtle, "Whee! … And still upside down.");
        };
        for (int i = 0; i < 3; ++i) {
            _holes[size_t(i)]->onTriggerEnter2D += [this, i](Collider& thing) { Fill(i, thing.object); };
            _holes[size_t(i)]->onTriggerExit2D += [this, i](Collider& thing) {
                int* index = IndexOf(thing.object);
                // Only the hole a thing is recorded in may be freed by it. Brushing past another
                // hole changes nothing.
                if (!index || *index != i) return;
                isAvailable[i] = true;
                *index = -1;
            };
        }
        _mole->onPress += [this] { if (!IsOver) Dive(); };
    }

    // Anything else that touches a hole gets nullptr, and so neither fills nor frees it.
    int* IndexOf(SceneObject* thing) { return thing == _rock->object ? &_rockPosIndex : thing == _turtle->object ? &_turtlePosIndex : nullptr; }

    void Fill(int hole, SceneObject* thing) {
        int* index = IndexOf(thing);
        if (!index || *index != -1 || !isAvailable[hole] || IsOver) return;
        auto* dragger = thing->Get<Dragger>();
        isAvailable[hole] = false;
        *index = hole;
        // The finger has to lose its hold before the thing is set on the hole, and for one second
        // it can't be pulled out again.
        dragger->CancelDrag(false);
        dragger->isActive = false;
        thing->SetWorldAt(_holes[size_t(hole)]->object->WorldAt());
        _suckSFX.Play();
        WaitAndDo(1, [dragger] { dragger->isActive = true; });
        WaitAndDo(3, [this] {                    // no way out: now it's the mole's turn
            if (IsOver || std::ranges::count(isAvailable, true) > 0) return;
            PunchTurn(_mole, 15, 0.8f);
            Answer(bee, "poke");
        });
    }

    void Dive() {
        int left = _molePosIndex;
        // Freed first, but skipped in the loop, so the mole can't come up where it went down. From
        // hole 0 with the rock in 1, it goes to 2.
        isAvailable[left] = true;
        for (int i = 0; i < 3; ++i) {
            if (i == left || !isAvailable[i]) continue;
            isAvailable[i] = false;
            ComeUp(i);
            return Say(_mole, _moves++ % 2 == 0 ? "Moving house! This one's free." : "I'm only next door!");
        }
        // Getting here means the other two holes are taken, and only rock and turtle can take
        // them, one each. So the turtle's index can't be -1.
        ComeUp(_turtlePosIndex);
        _boingSFX.Play();
        _turtle->isActive = false;
        JumpTo(_turtle, _lastPos->WorldAt(), 1, 1, 0.5f);
        TurnTo(_turtle, 0, 0.5f);
        _mirsaAnimController->PlayStandardAnim("level118_mirsa_laugh");
        _giggleSFX.Play(0.5f);
        Win(3);
        RunOff();
    }

    // Three hours on her back, and now she is late.
    Task<> RunOff() {
        co_await Seconds(1);
        Say(_turtle, "Thanks! I'm three hours late!");
        co_await Seconds(1.1f);
        _zoomSFX.Play();
        TurnTo(_turtle, -12, 0.15f);
        MoveBy(_turtle, {-6, 0}, 0.5f).SetEase(Ease::InQuad);
    }

    void ComeUp(int hole) {
        _molePosIndex = hole;
        // The parent comes first, since the place set next is counted from the new hole.
        _mole->object->SetParent(_holes[size_t(hole)]->object);
        _mole->object->at = {0, 0.16f};
        PunchScale(_mole, {0.15f, 0.15f}, 0.3f);
    }
};
