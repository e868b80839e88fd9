// A snorer in a plane, and the only thing on board that is strong enough to wake him.
#include "game/play/Level.h"

class Level441 : public MainLevelBase {
    FIELD(Toucher*, seatButton);
    FIELD(std::vector<Swiper*>, pulls);          // her seat, and who sits on it
    FIELD(std::vector<Toucher*>, seat, windows);
    FIELD(Toucher*, film);
    FIELD(SceneObject*, row2, row2Collapsed, socksDraggingView, sleepingManSleeping, sleepingManAwake, tomSad, tomHappy, masks);
    FIELD(Dragger*, socksDragger);
    FIELD(TriggerEmitter*, sleepingManTE, bagTE);
    FIELD(ShakeDetector*, turbulence);
    FIELD(SoundGroup, _snoringSFX, _slapSFX, _scaredSFX);

    float _leaned = 0;                           // for so many seconds
    Sound _snoring;

    void OnStart() override {
        _snoring = _snoringSFX.Start();
        bagTE->OnExit("CustomTag2", [this] { seatButton->isActive = row2->IsShown(); });
        seatButton->onRelease += [this] { AnimateGirlSeat(); };
        for (Toucher* part : seat) part->onClick += [this] { seatButton->isActive ? AnimateGirlSeat() : Answer(seatButton, "poke"); };
        for (Toucher* window : windows) window->onClick += [this] { Say(sleepingManTE, "CHRRR … window seat … chrrr"); };
        film->onClick += [this] { Answer(tomSad, "poke"); };
        for (Swiper* pull : pulls) pull->onSwiped += [this] {
            if (!row2->IsShown()) return;
            if (std::abs(Input::Touches()[0].startedAt.x) < 1.2f) AnimateGirlSeat();
            else Answer(sleepingManTE, "poke");      // it was a neighbour who was to change seats
        };
        turbulence->onShake += [this] {
            turbulence->isActive = false;
            if (row2->IsShown()) AnimateGirlSeat();
        };
        sleepingManTE->OnEnter("CustomTag1", [this] {
            sleepingManTE->isActive = socksDragger->isActive = false;
            socksDragger->CancelDrag(false);
            MoveTo(socksDragger, {-1.9f, -2.1f}, 0.2f);      // onto his lap
            ReplaceWith(sleepingManSleeping, sleepingManAwake, false);
            ReplaceWith(tomSad, tomHappy, false);
            _snoring.Stop();
            _scaredSFX.Play();
            Say(sleepingManAwake, "FIRE! … Oh. Feet.");
            Win(3.6f);
            WaitAndDo(1.3f, [this] {             // the plane has smelt it, too
                Show(masks);
                MoveBy(masks, {0, 3}, 0.5f).From().SetEase(Ease::OutBounce);
                _slapSFX.Play();
                Say(tomHappy, "Phew! At last. Fresh air.");
            });
        });
    }

    // When the whole plane leans or flies on its back, her seat tips over without its button.
    void OnFrame() override {
        bool isLeaning = std::abs(Input::Acceleration().x) > 0.4f || Input::Acceleration().y > 0.4f;
        _leaned = isLeaning ? _leaned + Time::delta : 0;
        if (_leaned > 0.4f && row2->IsShown()) AnimateGirlSeat();
    }

    void AnimateGirlSeat() {
        seatButton->isActive = false;
        _slapSFX.Play();
        ReplaceWith(row2, row2Collapsed, false);
        Say(row2Collapsed, "Hey! My socks!");
        AnswerLater(seatButton);
        AnswerLater(socksDragger);
        Show(socksDraggingView);                     // they have slipped off
        socksDragger->isActive = true;
    }
};
