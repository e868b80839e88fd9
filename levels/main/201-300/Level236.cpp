// Five fans walk straight towards their star. On their way there can be a hole.
#include "game/play/Level.h"

class Level236 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sewer, street, _joeTriggerEmitter);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(std::vector<Follower*>, zombies);
    FIELD(SceneObject*, request);
    FIELD(Dragger*, lid);
    FIELD(SoundGroup, _slideSFX, _zombieSFX, _slideWhistSFX);

    bool _sewerOpen = false;
    int _cnt = 0;
    Vec2 _lidWas;                                // when it was taken

    void OnStart() override {
        _zombieSFX.Play();
        _sewer->OnEnter("CustomTag1", [this] { _sewerOpen = false; });
        _sewer->OnExit("CustomTag1", [this] {
            _sewerOpen = true;
            _slideSFX.Play();
            for (Follower* fan : zombies) FallInFromAbove(fan);  // who stood on the lid
            if (!_joeTriggerEmitter->Get<Dragger>()->IsDragging) LookIntoHole();
        });
        lid->onDragStarted += [this] { _lidWas = lid->object->WorldAt(); };
        lid->onDragEnded += [this] {             // tapped, or only nudged, it slides aside
            if (!_sewerOpen && Distance(lid->object->WorldAt(), _lidWas) < 0.6f) SlideAside();
        };
        street->OnExit("CustomTag2", [this](Collider& zombie) { FallIn(zombie.Get<Follower>()); });
        for (Follower* fan : zombies) fan->Get<Dragger>()->onDragEnded += [this, fan] {  // helped along, by the head, too
            Vec2 hole = _sewer->object->WorldAt();
            if (!_sewerOpen && Distance(Input::Touches().front().startedAt, hole) < 0.8f) {  // the lid that he stands on was meant
                fan->object->SetWorldAt(hole);
                return SlideAside();
            }
            bool isAtHole = Distance(Input::At(), hole) < 0.8f;
            if (isAtHole && !_sewerOpen) Answer(lid, "poke");
            isAtHole ? FallIn(fan) : FallInFromAbove(fan);
        };
        _joeTriggerEmitter->Get<Dragger>()->onDragEnded += [this] { LookIntoHole(); };
        Come();
        _joeTriggerEmitter->OnEnter("CustomTag2", [this] {
            if (!IsOver) GatherRound();
            Fail(0);
        });
    }

    // Nobody loses while he is still reading.
    Task<> Come() {
        co_await Seconds(0.1f);                  // the tap that opened the level
        co_await Until([] { return Input::IsDown(); });
        for (Follower* fan : zombies) fan->movementSpeed = 0.4f;
    }

    void SlideAside() { MoveBy(lid, {1.5f, -0.2f}, 0.5f); }

    void FallInFromAbove(Follower* fan) {
        if (Distance(fan->object->WorldAt(), _sewer->object->WorldAt() + Vec2{0, 0.2f}) < 0.8f) FallIn(fan);
    }

    void FallIn(Follower* zombie) {
        if (!_sewerOpen || !zombie->isActive) return;
        zombie->isActive = false;
        auto* dragger = zombie->Get<Dragger>();
        dragger->isActive = false;
        dragger->CancelDrag();
        ScaleTo(zombie, 0, 0.6f);
        JumpTo(zombie, _sewer->object->WorldAt(), 0.4f, 1, 0.6f);
        _slideWhistSFX.Play();
        for (Follower* fan : zombies) fan->movementSpeed += 0.12f;  // the others don't want to miss anything
        if (++_cnt == 5) BeAlone();
    }

    void LookIntoHole() {
        Vec2 hole = _sewer->object->WorldAt(), joe = _joeTriggerEmitter->object->WorldAt();
        float reach = _sewerOpen && joe.y > hole.y ? 1.8f : 0.9f;  // who stands behind the hole is meant to be beyond it
        if (IsOver || std::abs(joe.x - hole.x) > 0.7f || std::abs(joe.y - hole.y) > reach) return;
        if (!_sewerOpen) return Answer(lid, "poke");
        Say(_joeTriggerEmitter, "In there? After you!");
        JumpTo(_joeTriggerEmitter, hole + Vec2{1.5f, 0.1f}, 0.6f, 1, 0.5f);
    }

    // Everybody gets a place where he is seen.
    void GatherRound() {
        Say(_joeTriggerEmitter, "All right! Who has a pen?");
        const Vec2 places[] = {{-0.75f, 0.2f}, {-0.85f, -0.3f}, {-1.45f, 0}, {0.75f, 0.2f}, {0.85f, -0.3f}};
        size_t place = 0;
        for (Follower* fan : zombies) {
            if (!fan->isActive) continue;        // in the hole
            fan->isActive = false;
            MoveTo(fan, _joeTriggerEmitter->object->WorldAt() + places[place++], 0.9f);
        }
    }

    Task<> BeAlone() {
        ReplaceWith(_faces[0], _faces[1]);
        Win(3);
        co_await Seconds(0.9f);
        Show(request);
        MoveBy(request, {0, 0.7f}, 0.5f).SetEase(Ease::OutBack);
        Say(request, "Pleeease!");
    }
};
