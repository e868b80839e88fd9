// Joe is no match for the slime king, until he has taken heart. Twice.
#include "game/play/Level.h"

class LevelD3 : public MainLevelBase {
    FIELD(TriggerEmitter*, _slimeKing, _joe, _joeRow, _maryHat, mary);
    FIELD(Toucher*, _challenge);
    FIELD(std::vector<SceneObject*>, _joeHearts, _slimeHearts);
    FIELD(SceneObject*, _slimeAngry, _slimeScared, _slimeHat, _maryHeart, swallowed, joeReady, joeBrave, joeProud);
    FIELD(SoundGroup, _evilSFX, _mergeSFX, _surpriseSFX, _eatSFX, _deathSFX);

    int _currentHearts = 0;
    bool _canKillSlime = false, _isAttacking = false, _isHatOff = false;

    void OnCreate() override {
        _maryHat->OnExit("CustomTag2", [this] {
            if (std::exchange(_isHatOff, true)) return;  // she has only one heart to give away
            _surpriseSFX.Play();
            Show(_maryHeart);
            AnswerLater(_maryHat);
            AnswerLater(mary);
        });
        for (TriggerEmitter* taker : {_joe, _joeRow}) taker->OnEnter("CustomTag1", [this](Collider& heart) { Take(heart.object); });
        mary->OnEnter("CustomTag3", [this] {         // he fetches it himself, too
            if (_maryHeart->IsShown()) Take(_maryHeart);
        });
        _joe->Get<Dragger>()->onDragStarted += [this] { _isAttacking = _canKillSlime; };
        _slimeKing->OnEnter("CustomTag3", [this] {
            if (!_joe->isActive) return;
            if (!_isAttacking && _joe->object->WorldAt().x < 0.7f) return;  // he was only fetching the chocolate
            if (!_canKillSlime && _joe->object->WorldAt().y > -1.2f) return Answer(_slimeHat, "poke");  // only the crown was meant
            _joe->isActive = _joe->Get<Dragger>()->isActive = false;
            _canKillSlime ? BeatTheKing() : BeEaten();
        });
        _challenge->onClick += [this] { Attack(); };
        _slimeKing->OnEnter("CustomTag4", [this] { Attack(); });    // the sword is no use, but a signal
        _joe->Get<Dragger>()->onDragEnded += [this] {    // a bit short, or up at his hearts
            if (_joe->object->WorldAt().x > 0.2f) Attack();
        };
        _evilSFX.Play();
    }

    void Attack() {                                  // who is brave enough goes by himself
        if (!_canKillSlime || !_joe->isActive) return;
        _isAttacking = true;
        MoveTo(_joe, _slimeKing->object->WorldAt(), 0.4f);
    }

    void Take(SceneObject* heart) {
        Hide(heart);
        ShowJoeHearts();
    }

    Task<> ShowJoeHearts() {
        _mergeSFX.Play();
        int first = std::exchange(_currentHearts, _currentHearts + 3);
        _canKillSlime = first == 3;
        for (int i = first; i < first + 3; ++i) {
            SceneObject* heart = _joeHearts[size_t(i)];
            ScaleTo(heart, 1.2f, 0.1f).OnComplete([heart] { ScaleTo(heart, 1, 0.1f); });
            co_await Seconds(0.1f);
        }
        if (first == 0) co_return;
        ReplaceWith(joeReady, joeBrave);
        Answer(_joe, "poke");
    }

    Task<> TakeHearts(std::vector<SceneObject*> hearts, int count) {
        for (int i = 0; i < count; ++i) {
            co_await Seconds(0.2f);
            ScaleTo(hearts[size_t(i)], 0, 0.2f);
        }
    }

    Task<> BeatTheKing() {
        TakeHearts(_joeHearts, 5);               // one is left, the chocolate one
        TakeHearts(_slimeHearts, 5);
        co_await TurnTo(_joe, -10, 0.5f);
        TurnTo(_joe, 0, 0.5f);
        co_await ShakeTurn(_slimeKing, 0.5f, 15);
        _deathSFX.Play();
        ReplaceWith(_slimeAngry, _slimeScared);
        MoveToY(_slimeHat, -2.5f, 1).SetEase(Ease::OutBounce);
        ReplaceWith(joeBrave, joeProud);
        Win(3.2f);
        co_await Seconds(0.5f);
        co_await JumpTo(_joe, {-0.3f, -2.75f}, 0.4f, 1, 0.5f);   // the last heart is for the loser
        ScaleTo(_joeHearts[5], 2.4f, 0.7f);
        co_await JumpTo(_joeHearts[5], _slimeKing->object->WorldAt() + Vec2{0, 0.45f}, 0.8f, 1, 0.7f);
        _mergeSFX.Play();
        Answer(_slimeKing, "_joeHearts");
    }

    Task<> BeEaten() {
        TakeHearts(_slimeHearts, _currentHearts);  // heart against heart
        Sequence().Append(ScaleToY(_slimeKing, 0.7f, 0.75f)).Append(ScaleToY(_slimeKing, 0.5f, 0.5f));
        co_await ShakePlace(_joe, 0.5f, {0.1f, 0.1f});
        _eatSFX.Play();
        co_await ScaleTo(_joe, 0, 0.5f);
        Show(swallowed);
        Answer(swallowed, "_joeHearts");
        Fail(1.8f);
    }
};
