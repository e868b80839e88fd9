// A girl who is bored, and a dog who should be left alone. There's somebody above him, though.
#include "game/play/Level.h"

// Three disturbances annoy the dog step by step and the fourth wakes him, which brings the cat
// down and wins. Presses, dropped toys, shaking and a finger held on him all end in Disturb, which
// notes the time and picks Annoy or Wake by _cnt. Swiping him merely makes him lie down and
// doesn't count. Once Wake has made _dog inactive, the toy, shake and hold checks let nothing more
// through.
class Level409 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Toucher*, _dog);
    FIELD(Dragger*, book, ball);
    FIELD(std::vector<SceneObject*>, _dogEyes, _cats);
    FIELD(SceneObject*, _dogBarking, _dogScared, snooze);
    FIELD(SoundGroup, _popSFX, _growlSFX, _barkSFX, _angryCatSFX, _whimperScaredSFX, _happySFX);

    size_t _cnt = 0;
    // Below zero, so that the waiting times below are already over at the start: at time 0 the gap
    // is 1, more than 0.9.
    double _disturbedAt = -1;

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level101_mirsa_thinking");
        _dog->Get<Swiper>()->onSwiped += [this] {
            // A swipe that began within 0.8 of the cat was meant for her, so the dog doesn't lie
            // down for it.
            bool isCatPulled = !Input::Touches().empty() && Distance(Input::Touches()[0].startedAt, _cats[0]->WorldAt()) < 0.8f;
            if (!_dogBarking->IsShown() && !_dogScared->IsShown() && !isCatPulled) LieDown();
        };
        WaitAndDo(9, [this] {                    // for who does as he is told
            if (_cnt == 0) Say(_mirsaAnimController, "He lies. He sleeps. And I'm STILL bored!");
        });
        _dog->onPress += [this] { Disturb(); };
        for (Dragger* toy : {book, ball}) toy->onDragEnded += [this, toy] {  // wakes him as well as a finger
            if (Distance(toy->object->WorldAt(), _dog->object->WorldAt() + Vec2{0, 0.2f}) > 1.3f || !_dog->isActive) return;
            // The first toy takes effect after 1.5 seconds, and not at all if something else has
            // disturbed him by then.
            if (_cnt > 0) Disturb();
            else WaitAndDo(1.5f, [this] { if (_cnt == 0) Disturb(); });
        };
        _dog->GetOrAdd<ShakeDetector>()->onShake += [this] {  // is told every frame
            // Without the half second between them, four frames of shaking would go straight
            // through to Wake.
            if (_dog->isActive && Time::now - _disturbedAt > 0.5) Disturb();
        };
    }

    void OnFrame() override {                    // who goes on rubbing or pressing wakes him, too
        bool isOnHim = _dog->IsPressing && Input::IsAt(_dog, 1.5f);
        // A press counts at once and sets the time, so holding on adds the second at 0.9 seconds,
        // the third at 1.8 and wakes him at 2.7.
        if (isOnHim && _dog->isActive && Time::now - _disturbedAt > 0.9) Disturb();
    }

    void Disturb() {
        _disturbedAt = Time::now;
        if (_cnt < 3) Annoy();
        else Wake();
    }

    // He has been told to.
    Task<> LieDown() {
        if (_dog->object->turn != 0) co_return;
        Say(_dog, "There. I'm lying. Happy now?");
        co_await TurnTo(_dog, -80, 0.3f);
        co_await Seconds(1.5f);
        // Annoy turns him back to 0, so if he was disturbed in the meantime she doesn't say that
        // he lies.
        if (_dog->object->turn != 0 && _dog->isActive) Say(_mirsaAnimController, "Now he lies. And I'm still bored!");
    }

    void Annoy() {
        constexpr std::array WORDS{"Mph?", "Leave me alone.", "GRRR!"};
        TurnTo(_dog, 0, 0.2f);
        Hide(snooze);
        // _cnt runs from 0 to 2 here, so _dogEyes needs four entries. It goes up only after the
        // eyes and the words have been picked.
        ReplaceWith(_dogEyes[_cnt], _dogEyes[_cnt + 1], false);
        Say(_dog, WORDS[_cnt]);
        (++_cnt < 3 ? _popSFX : _growlSFX).Play();
    }

    Task<> Wake() {
        _dog->isActive = false;
        ReplaceWith(_dog, _dogBarking, false);
        _mirsaAnimController->PlayStandardAnim("level112_mirsa_scared");
        _barkSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(_cats[0], _cats[1], false);
        ScaleTo(_cats[1], 1, 0.8f);              // she only looked small from down here
        JumpTo(_cats[1], {1.55f, -1.9f}, 0.8f, 1, 0.8f);
        co_await Seconds(0.8f);
        _angryCatSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(_dogBarking, _dogScared, false);
        _whimperScaredSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level118_mirsa_laugh");
        Win(2.4f);
        co_await Seconds(0.6f);
        co_await MoveTo(_dogScared, {-0.85f, -1.95f}, 0.4f);     // behind somebody half his size
        Say(_dogScared, "Mirsa did it! MIRSA!");
        _happySFX.Play();
    }
};
