// A flying suit that obeys what is printed on its box. Without the heavy batteries a bat can carry him.
#include "game/play/Level.h"

class Level405 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _flyingSuitAnimator);
    FIELD(SceneObject*, _suit, _ceilingPos, _bigCrashSign, jets, bat);
    FIELD(Toucher*, _button);
    FIELD(Dragger*, _battery1, _battery2, _bat);
    FIELD(SoundGroup, _boostSFX, _popSFX, _bonkSFX, _scaredSFX, _wingsSFX);

    bool _batterie1Removed = false, _batterie2Removed = false;

    void OnStart() override {
        _flyingSuitAnimator->PlayAnim("drzanth_flyingSuit");
        Watch(_battery1, _batterie1Removed);
        Watch(_battery2, _batterie2Removed);
        _button->onPress += [this] { TakeOff(); };
        _bat->onDragEnded += [this] {
            bool isLight = _batterie1Removed && _batterie2Removed;  // then a tap is enough
            if (isLight || Distance(bat->WorldAt(), _suit->WorldAt() + Vec2{0, 1.8f}) < 2.1f) Meet();
        };
        _suit->Get<Toucher>()->onRelease += [this] {
            bool isLifted = _batterie1Removed && _batterie2Removed && Input::At().y > _suit->WorldAt().y + 2.7f;
            if (isLifted || Input::IsAt(bat, 0.8f)) Meet();
        };
    }

    // Who brings them together needs no button.
    void Meet() {
        if (!_button->isActive) return;
        if (_batterie1Removed && _batterie2Removed) TakeOff();
        else Say(bat, "Nearly! But those batteries are so heavy!");
    }

    void Watch(Dragger* battery, bool& isRemoved) {
        battery->onDragStarted += [=, this, &isRemoved] {
            if (std::exchange(isRemoved, true)) return;
            battery->object->SetParent(nullptr);     // from now on the suit flies without it
            battery->object->GetInParts<Picture>()[0]->order = 50;
            _popSFX.Play();
            if (!_batterie1Removed || !_batterie2Removed) return;
            AnswerLater(_suit);
            AnswerLater(bat);
            WaitAndDo(3, [this] { if (_button->isActive) Answer(bat, "poke"); });
        };
        battery->onDragEnded += [=, this, floor = Vec2{battery->object->WorldAt().x * 1.5f + 0.4f, -3.2f}] {  // it doesn't hold any more
            if (Distance(battery->object->WorldAt(), bat->WorldAt()) < 0.8f) Answer(bat, "poke");
            if (battery->object->WorldAt().x < _suit->WorldAt().x + 0.9f) JumpTo(battery, floor, 0.4f, 1, 0.4f);
        };
    }

    Task<> TakeOff() {
        _button->isActive = false;
        if (_batterie1Removed && _batterie2Removed) {
            Win(4);
            _wingsSFX.Play();
            Say(bat, "Now he's light enough!");
            Tweens::Kill(bat);
            ScaleTo(bat, 2, 0.6f);
            co_await MoveTo(bat, _suit->WorldAt() + Vec2{0, 2.95f}, 0.8f);
            _flyingSuitAnimator->PlayAnim("drzanth_suit_flying");
            MoveBy(bat, {0, 1.3f}, 2);
            MoveBy(_suit, {0, 1.3f}, 2);
            co_return;
        }
        _boostSFX.Play();
        Show(jets);
        _flyingSuitAnimator->PlayAnim("drzanth_suit_flying_terribly");
        Say(_suit, _batterie1Removed || _batterie2Removed ? "Half the power! STILL TOO MUCH!" : "Too much POWER!");
        MoveTo(_suit, _ceilingPos->WorldAt(), 1).SetEase(Ease::InSine);
        co_await Seconds(1);
        _scaredSFX.Play();
        _flyingSuitAnimator->PlayAnim("drzanth_suit_hitting");
        ScaleTo(_bigCrashSign, 1, 0.5f).SetEase(Ease::OutBack);
        _bonkSFX.Play();
        Fail(0);
        co_await Seconds(0.7f);
        Hide(_bigCrashSign);
        MoveBy(_suit, {0, -4}, 2);
    }
};
