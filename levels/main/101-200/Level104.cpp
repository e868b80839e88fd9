// Four leaks, and only one man. He has two arms and two legs, though.
#include "game/play/Level.h"

class Level104 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _tes);
    FIELD(std::vector<SceneObject*>, _armsLegs);
    FIELD(std::vector<Picture*>, jets);
    FIELD(std::vector<Stretcher*>, _stretches);
    FIELD(std::vector<std::string>, _tags) = {"CustomTag1", "CustomTag2", "CustomTag3", "CustomTag4"};
    FIELD(SceneObject*, worried, happy, fifthLeak);
    FIELD(SoundGroup, popSFX, whistleSFX, leakSFX);

    int _cnt = 0;
    std::array<float, 4> _heldFor{};             // seconds in which a finger has been on each

    void OnStart() override {
        for (size_t i = 0; i < _tes.size(); ++i) _tes[i]->OnEnter(_tags[i], [this, i] { Stop(i); });
        for (Stretcher* limb : _stretches) {
            Vec2 least = limb->minSize;
            limb->onStretch += [this, least, isHeard = false](Vec2 size) mutable {
                if (isHeard || Length(size - least) <= 0.2f || Length(size - least) >= 0.5f) return;
                isHeard = true;
                whistleSFX.Play();
            };
        }
    }

    void Stop(size_t leak) {
        ReplaceWith(_stretches[leak], _armsLegs[leak]);
        Hide(_tes[leak]);
        popSFX.Play();
        if (++_cnt == 4) OneMore();
    }

    // The water may also come to a hand, and a hand that can't reach the other side sends the one over there.
    void Reach() {
        auto isHand = [this](Vec2 place) {
            return std::ranges::any_of(_stretches, [place](Stretcher* limb) {
                return limb->object->IsShown() && Distance(place, limb->positionDependents[0]->WorldAt()) < 0.6f;
            });
        };
        for (const Touch& touch : Input::Touches()) {
            if (Distance(touch.startedAt, touch.at) < 0.5f) continue;
            for (size_t i = 0; i < _tes.size(); ++i) {
                auto isLeak = [leak = _tes[i]->object](Vec2 place) { return Distance(place, leak->WorldAt()) < 0.7f; };
                bool hasMet = (isLeak(touch.startedAt) && isHand(touch.at)) || (isHand(touch.startedAt) && isLeak(touch.at));
                if (hasMet && _tes[i]->object->IsShown()) Stop(i);
            }
        }
    }

    // Whoever has so many fingers may hold them himself, until Tarvo takes over.
    void OnFrame() override {
        Reach();
        auto isStopped = [](TriggerEmitter* leak) {
            return !leak->object->IsShown() || std::ranges::any_of(Input::Touches(), [leak](const Touch& touch) {
                return Distance(touch.startedAt, leak->object->WorldAt()) < 0.7f;
            });
        };
        for (size_t i = 0; i < jets.size(); ++i) {             // dry as long as the finger is there
            _heldFor[i] = isStopped(_tes[i]) ? _heldFor[i] + Time::delta : 0;
            jets[i]->SetAlpha(_heldFor[i] > 0.25f ? 0.0f : 1.0f);
        }
        if (_cnt == 4 || !std::ranges::all_of(_tes, isStopped)) return;
        for (size_t i = 0; i < _tes.size(); ++i)
            if (_tes[i]->object->IsShown()) Stop(i);
    }

    Task<> OneMore() {
        Win(3.4f);
        ReplaceWith(worried, happy);
        co_await Seconds(0.7f);
        Show(fifthLeak);
        leakSFX.Play();
        ReplaceWith(happy, worried);
        co_await Seconds(0.6f);
        Say(worried, "Oh no! … Glub, glub … I'll drink it!");
    }
};
