// Somebody can't leave without her card and her phone. One hums under a cushion, the other one props up a table.
// Who looks at the calendar saves her the way.
#include "game/play/Level.h"

class Level234 : public MainLevelBase {
    FIELD(TriggerEmitter*, _zezid);
    FIELD(Dragger*, calendar);
    FIELD(SceneObject*, _idHand, _phoneHand, desk, sofa);
    FIELD(CharacterAnimController*, hurried);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(SoundGroup, _popSFX);

    void OnStart() override {
        _zezid->OnEnter("CustomTag1", [this](Collider& card) {
            TurnTo(desk, -4, 0.2f);              // it stood on that
            AnswerLater(desk);
            Take(card.object, _idHand, _phoneHand);
        });
        _zezid->OnEnter("CustomTag2", [this](Collider& phone) { Take(phone.object, _phoneHand, _idHand); });
        _zezid->OnEnter("CustomTag3", [this] {
            if (IsOver) return;
            Win(2);
            Learn("SUNDAY? And I've brushed my teeth!");
        });
        calendar->onDragEnded += [this] {        // taken down, but not shown to her
            WaitAndDo(0.2f, [this] { if (!IsOver) Answer(calendar, "poke"); });
        };
    }

    void Learn(const std::string& words) {
        for (SceneObject* gone : {_faces[0], _faces[1], _idHand, _phoneHand}) Hide(gone);
        Show(_faces[2]);
        Say(_zezid, words);
    }

    void Take(SceneObject* thing, SceneObject* hand, SceneObject* otherHand) {
        ReplaceWith(thing, hand);
        _popSFX.Play();
        AnswerLater(_zezid);
        if (otherHand->IsShown() && !IsOver) GoToWork();
    }

    Task<> GoToWork() {
        Win(5);
        ReplaceWith(_faces[0], _faces[1]);
        co_await Seconds(0.6f);
        co_await MoveBy(_zezid, {3.5f, 0}, 0.7f).SetEase(Ease::InQuad);
        co_await Seconds(0.5f);
        co_await MoveBy(_zezid, {-3.5f, 0}, 0.9f).SetEase(Ease::OutQuad);
        Learn("It's Sunday.");
        co_await Seconds(1.2f);
        JumpTo(_zezid, sofa->WorldAt() + Vec2{0.6f, 1.1f}, 0.8f, 1, 0.5f);
        hurried->PlayAnim("lying_sleeping");
    }
};
