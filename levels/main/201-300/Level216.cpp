// A rooster that waits for the sun, and a girl who sleeps behind a shut window.
#include "game/play/Level.h"

// Two swipes race each other: one opens the window, the other lifts the sun, wakes the rooster and
// sends his note across. When the note arrives, Rise looks at _windowOpen and either puts Emily in
// its place and calls CatchBus, or lets the bus leave and fails. So the window may be swiped after
// the sun, as long as the note is still on its way.
class Level216 : public MainLevelBase {
    FIELD(Swiper*, _window, _sun);
    FIELD(std::vector<SceneObject*>, _roosters, _notePositions);
    FIELD(Picture*, _note);
    FIELD(SceneObject*, _emily, sleeper, bus, clock);
    FIELD(SoundGroup, _tikirtSFX, _appearSFX, _horozSFX);

    bool _windowOpen = false, _noteMoved = false;

    void OnStart() override {
        _note->SetAlpha(0);                      // nobody has sung yet
        _window->swipeOptions[0].onSwiped += [this] { OpenWindow(); };
        _roosters[0]->Get<Dragger>()->onDragEnded += [this] {
            bool isCarried = Distance(_roosters[0]->WorldAt(), _roosters[0]->Get<Dragger>()->InitialPosition) > 0.3f;
            if (!IsOver && isCarried && _roosters[0]->IsShown()) Say(_roosters[0], "I only work from here. I'm loud enough!");
        };
        _sun->swipeOptions[0].onSwiped += [this] { Rise(); };
        _sun->swipeOptions[1].onSwiped += [this] {  // to the window or the rooster: when that's open, it's morning, too
            // Answer returns nothing, and both arms of ?: must then be void.
            _windowOpen ? void(Rise()) : Answer(_sun, "poke");
        };
    }

    Task<> OpenWindow() {
        _tikirtSFX.Play();
        _window->isActive = false;
        // Set before the window has finished sliding. Rise needs 1 + 2 = 3 seconds to bring the
        // note, so a window swiped at 2.9 still counts.
        _windowOpen = true;
        co_await MoveBy(_window, {0, 0.4f}, 1);
        if (!_noteMoved) co_return;
        Show(_emily);
        CatchBus();
    }

    Task<> CatchBus() {
        Win(5.4f);
        Hide(sleeper);
        co_await Seconds(0.5f);
        ScaleTo(_emily, 0.6f, 0.8f);
        co_await JumpTo(_emily, bus->WorldAt() + Vec2{0.1f, 0.45f}, 1, 1, 0.8f);
        Say(bus, "Toot! Nice pyjamas, Emily!");
        co_await Seconds(1.4f);
        // After 0.5 + 0.8 + 1.4 = 2.7 seconds she becomes part of the bus, so that its next move
        // takes her along.
        _emily->SetParent(bus);
        MoveBy(bus, {-3, 0}, 1).SetEase(Ease::InQuad);
        co_await Seconds(0.9f);
        ShakeTurn(clock, 0.8f, 20);
        Say(clock, "RIIING! Get up, Emily!");
    }

    Task<> Rise() {
        // A second swipe would start another Rise beside this one.
        _sun->isActive = false;
        AnswerLater(_window);                    // now there's no time for riddles
        _appearSFX.Play();
        co_await MoveBy(_sun, {0, 0.8f}, 1);
        ReplaceWith(_roosters[0], _roosters[1]);
        _horozSFX.Play();
        _note->SetAlpha(1);
        co_await MoveTo(_note, _notePositions[0]->WorldAt(), 2).SetEase(Ease::Linear);
        if (_windowOpen) {
            ReplaceWith(_note, _emily);
            CatchBus();
            co_return;
        }
        _noteMoved = true;
        Say(bus, "Toot! Bye, Emily!");
        MoveBy(bus, {-2.5f, 0}, 1.5f).SetEase(Ease::InQuad);
        Fail(0.5f);
        FadeTo(_note, 0, 1);
        MoveTo(_note, _notePositions[1]->WorldAt(), 1).SetEase(Ease::Linear);
    }
};
