// One arrow for several apples: they have to stand in line, wherever the bow is.
#include "game/play/Level.h"

class Level176 : public MainLevelBase {
    FIELD(Toucher*, _fireButton);
    FIELD(TriggerEmitter*, _arrow);
    FIELD(std::vector<Dragger*>, _heads);
    FIELD(SceneObject*, archer, bow, worm, kebab);
    FIELD(Dragger*, aim);
    FIELD(SoundGroup, _popSFX, _shotSFX);

    int _count = 0;
    float _takenAt = 0;

    void OnCreate() override {
        _arrow->isActive = false;
        _fireButton->onPress += [this] { Fire(); };
        aim->onDrag += [this] { archer->SetWorldAt({std::clamp(aim->object->WorldAt().x - 1.25f, -2.1f, 0.4f), archer->WorldAt().y}); };
        archer->Get<Dragger>()->onDrag += [this] {  // he takes the bow along
            archer->SetWorldAt({std::clamp(archer->WorldAt().x, -2.1f, 0.7f), archer->WorldAt().y});
            if (aim->isActive) aim->object->SetWorldAt({archer->WorldAt().x + 1.25f, aim->object->WorldAt().y});
        };
        for (Dragger* held : {aim, archer->Get<Dragger>()}) {
            held->onDragStarted += [=, this] { _takenAt = held->object->WorldAt().x; };
            held->onDragEnded += [=, this] {     // tapped, drawn, flicked or pulled up to the apples: shot by hand
                bool isAimed = std::abs(held->object->WorldAt().x - _takenAt) > 0.3f && Input::At().y < -0.8f;
                if (isAimed || !aim->isActive) return;
                if (IsInLine()) Fire();
                else if (held == aim) Answer(aim, "poke");
            };
        }
        _arrow->onTriggerStay2D += [this](Collider& head) {  // one may lie on its tip already
            if (std::ranges::none_of(_heads, [&](Dragger* one) { return one->object == head.object; })) return;
            _popSFX.Play();
            Hide(head.object);
            ++_count;
        };
    }

    bool IsInLine() const {
        return std::ranges::all_of(_heads, [this](Dragger* one) {
            return std::abs(one->object->WorldAt().x - _arrow->object->WorldAt().x) < 0.55f;
        });
    }

    Task<> Fire() {
        _fireButton->isActive = false;
        aim->CancelDrag();
        aim->isActive = false;
        bow->SetParent(nullptr);                 // it stays
        _arrow->isActive = true;
        _shotSFX.Play();
        co_await MoveToY(_arrow, 5, 1).SetEase(Ease::Linear);
        if (_count == int(_heads.size())) {
            Say(worm, "Those were my four flats!");
            Win(4);
            co_await Seconds(1.3f);
            co_return ComeDown();
        }
        if (_count == 0) Answer(archer, "poke");
        else Say(archer, "Not all of them! They must stand in line.");
        Fail(0);
    }

    void ComeDown() {                            // what goes up …
        Show(kebab);
        _arrow->object->SetWorldAt({archer->WorldAt().x, 5});
        _arrow->object->turn = 180;
        MoveToY(_arrow, -0.75f, 0.6f).SetEase(Ease::InQuad).OnComplete([this] {
            _popSFX.Play();
            PunchTurn(_arrow, 12, 0.8f);
            Answer(archer, "_heads");
        });
    }
};
