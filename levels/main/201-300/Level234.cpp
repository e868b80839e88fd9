// Somebody can't leave without her card and her phone. One hums under a cushion, the other one props up a table.
// Who looks at the calendar saves her the way.
#include "game/play/Level.h"

class Level234 : public MainLevelBase {
    FIELD(TriggerEmitter*, _zezid);
    FIELD(SceneObject*, _idHand, _phoneHand, _card, _phone, calendar, cushion, desk, sofa);
    FIELD(CharacterAnimController*, hurried);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(SoundGroup, _popSFX);

    void OnStart() override {
        _zezid->OnEnter("CustomTag1", [this] { TakeCard(); });
        _zezid->OnEnter("CustomTag2", [this] { Take(_phone, _phoneHand, _idHand); });
        _zezid->OnEnter("CustomTag3", [this] { SeeCalendar(); });
        _zezid->Get<Toucher>()->onRelease += [this] { Fetch(Input::At()); };
    }

    // She may be led to her things, too.
    void Fetch(Vec2 at) {
        auto isAt = [at](SceneObject* thing) { return thing->IsShown() && Distance(at, thing->WorldAt()) < 0.6f; };
        if (isAt(calendar)) SeeCalendar();
        else if (isAt(_card)) TakeCard();
        else if (isAt(_phone) && Distance(cushion->WorldAt(), _phone->WorldAt()) > 0.4f) Take(_phone, _phoneHand, _idHand);
    }

    void SeeCalendar() {
        if (IsOver) return;
        Win(2);
        Learn("SUNDAY? And I've brushed my teeth!");
    }

    void TakeCard() {
        TurnTo(desk, -4, 0.2f);                  // it stood on that
        AnswerLater(desk);
        Take(_card, _idHand, _phoneHand);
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
