// Eight sheep, and all but five run away. One of the five changes her mind, and has to be fetched back.
#include "game/play/Level.h"

class Level372 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(std::vector<SceneObject*>, _runaways);
    FIELD(CharacterAnimController*, _shepherd);
    FIELD(SceneObject*, heir, spareGlasses, ticket);
    FIELD(Toucher*, deserter);

    Vec2 _home;
    bool _isCounted = false, _isAway = false;

    void OnCreate() override {
        _home = deserter->object->WorldAt();
        deserter->onPress += [this] { if (_isAway) ComeBack("All right, all right."); };
        _shepherd->Get<Toucher>()->onRelease += [this] {    // sent after her
            if (_isAway && Input::IsAt(deserter, 0.9f)) ComeBack("All right, all right.");
        };
        numberSelector->onSubmit += [this](int number) {
            if (_isAway) Answer(_shepherd, "poke");   // four is only true until she is caught
            if (_isCounted) return;
            if (number != 5) {
                Say(_shepherd, number == 3 ? "Three? Those are the ones that ran!" : "Count them again, dear.");
                Fail(0);
                return;
            }
            _isCounted = true;
            for (size_t i = 0; i < _runaways.size(); ++i) JumpBy(_runaways[i], {4, 0}, 0.35f, 5, 2 + float(i) * 0.3f);
            Desert();
        };
    }

    Task<> Desert() {
        co_await Seconds(0.7f);
        _isAway = true;
        deserter->object->scale = {-1, 1};
        Show(ticket);
        co_await JumpTo(deserter, {1.2f, -0.9f}, 0.35f, 5, 1.5f);
        if (!_isAway) co_return;                 // caught on her way
        AnswerLater(_shepherd);
        Answer(_shepherd, "poke");
        co_await Seconds(7);
        if (_isAway) ComeBack("I get seasick.");
    }

    Task<> ComeBack(std::string excuse) {
        _isAway = false;
        Tweens::Kill(deserter);
        deserter->object->scale = {1, 1};
        Hide(ticket);
        Say(deserter, excuse);
        co_await JumpTo(deserter, _home, 0.35f, 4, 1);
        _shepherd->PlayAnim("laughing");
        Say(_shepherd, "Five! And now wait for me!");
        JumpBy(_shepherd, {3, 0}, 0.3f, 5, 2).SetDelay(1);
        WaitAndDo(2.4f, [this] { TakeOver(); });
        Win(4);
    }

    Task<> TakeOver() {
        co_await JumpTo(heir, {1.9f, -1.75f}, 0.4f, 3, 0.7f);
        Show(spareGlasses);
        Say(heir, "Now I'm Granny.");
    }
};
