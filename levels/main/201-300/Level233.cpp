// Two boxers. One sees everything, until somebody taps him on the shoulder.
#include "game/play/Level.h"

class Level233 : public MainLevelBase {
    FIELD(Toucher*, _button, _redBoxer, blue);
    FIELD(std::vector<Toucher*>, crowd);
    FIELD(Swiper*, redLeft);
    FIELD(SceneObject*, herShirt, next);
    FIELD(std::vector<SceneObject*>, _redBoxerHeads, _redBoxers, _blueBoxers);
    FIELD(SoundGroup, _punchSFX, _punch0SFX, _swishSFX);

    bool _isLookingRight = false;
    double _looksUntil = 0;

    void OnStart() override {
        for (auto* pat : {&_redBoxer->onPress, &_redBoxer->onRelease}) *pat += [this] { LookAway(); };
        redLeft->swipeOptions[0].onSwiped += [this] { LookAway(); };  // turned round by hand
        for (Toucher* fan : crowd) {
            fan->onPress += [this, fan] {
                if (IsOver) return;
                Say(fan, "Look behind you!");
                LookAway();
            };
        }
        _button->onClick += [this] { Punch(); };
        blue->onRelease += [this] {              // sent by hand; but he waits until Red looks away
            if (_isLookingRight && _button->isActive) Punch();
            else if (!IsOver && Input::At().x > 1.4f) LookAway();  // sent behind him: Red looks round for him
        };
    }

    // As long as somebody pats him, and three seconds more: somebody may read what is called.
    Task<> LookAway() {
        _looksUntil = Time::now + 3;
        if (std::exchange(_isLookingRight, true)) co_return;
        ReplaceWith(_redBoxerHeads[0], _redBoxerHeads[1]);
        _swishSFX.Play();
        co_await Until([this] { return Time::now >= _looksUntil && !_redBoxer->IsPressing; });
        _isLookingRight = false;
        ReplaceWith(_redBoxerHeads[1], _redBoxerHeads[0]);
    }

    // Swaps to the look that hits, forth and back.
    Task<> Hit(const std::vector<SceneObject*>& boxer, float by) {
        ReplaceWith(boxer[0], boxer[1]);
        co_await MoveBy(boxer[1], {by, 0}, 0.5f).SetEase(Ease::OutSine).SetLoops(2, Loop::Yoyo);
        ReplaceWith(boxer[1], boxer[0]);
    }

    // side: 1 falls to the right, -1 to the left.
    void KnockOut(SceneObject* boxer, float side) {
        MoveTo(boxer, {0.4f * side, -2.5f}, 0.4f);
        TurnTo(boxer, -90 * side, 0.4f);
        for (auto* person : boxer->GetInParts<CharacterAnimController>()) person->PlayAnim("dizzy");
    }

    Task<> Punch() {
        _button->isActive = false;
        if (!_isLookingRight) {                  // somebody may still call him in time for the second punch
            _punch0SFX.Play();
            co_await Hit(_blueBoxers, 0.5f);
        }
        _redBoxer->isActive = false;
        if (_isLookingRight) {
            _punchSFX.Play();
            Win(3);
            WaitAndDo(0.33f, [this] { KnockOut(_redBoxers[0], 1); });
            co_await Hit(_blueBoxers, 0.5f);
            auto* winner = _blueBoxers[0]->GetInParts<CharacterAnimController>()[0];
            winner->PlayAnim("cheering");
            co_await Seconds(0.9f);
            Hide(crowd[1]);
            ReplaceWith(herShirt, next);
            co_await JumpTo(next, {0.85f, -2.6f}, 0.8f, 1, 0.6f);
            winner->PlayAnim("scared");
            Say(next, "My turn!");
            co_return;
        }
        _punchSFX.Play();
        Fail(1);
        WaitAndDo(0.33f, [this] {
            KnockOut(_blueBoxers[0], -1);
            Say(_redBoxers[1], "I saw that coming!");
        });
        co_await Hit(_redBoxers, -0.5f);
    }
};
