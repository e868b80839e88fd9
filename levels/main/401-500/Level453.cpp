// The elephant fears the mouse, the mouse the cat, the cat the elephant. Only who holds all three at once calms them.
#include "game/play/Level.h"

// Counts the fingers on three animals and wins when all three are held at once. Press raises
// _presses and onRelease lowers it, so the count depends on both handlers. A press that doesn't
// make three waits a moment, then complains, and too many of those end the level in a stampede.
// Several Press tasks can be waiting at once; they share the counters, and each looks at IsOver
// again after its waits.
class Level453 : public MainLevelBase {
    FIELD(ToucherMultiTouch*, animal1, animal2, animal3);
    FIELD(std::vector<SceneObject*>, frights, hearts, scared, happy, stools);
    FIELD(SceneObject*, guest);
    FIELD(std::vector<TweenAnimation*>, trembling);
    FIELD(std::vector<std::string>, complaints);     // of who is held alone
    FIELD(SoundGroup, _panicSFX, calmSFX);

    int _presses = 0;
    // Counts every press that outlasts the waits in Press, also with two animals held. Numbers 1
    // to 3 bring a complaint, 4 to 6 the plain hint, and the 7th the failure.
    int _lonelyPresses = 0;                          // of one animal alone
    ToucherMultiTouch* _lastToComplain = nullptr;

    void OnStart() override {
        _panicSFX.Play();
        ToucherMultiTouch* animals[] = {animal1, animal2, animal3};
        for (size_t i = 0; i < 3; ++i) {
            animals[i]->onPress += [this, i, animal = animals[i]] { Press(animal->object->WorldAt(), i, animal); };
            animals[i]->onRelease += [this] { --_presses; };
        }
    }

    // Somebody else would like a hug.
    Task<> VisitThem() {
        Win(3.4f);
        co_await Seconds(1.2f);
        Show(guest);
        co_await MoveBy(guest, {0, -2.4f}, 0.7f).SetEase(Ease::OutBack);
        Say(guest, "Me, too, please!");
        _panicSFX.Play();
        HideAll(hearts);
        HideAll(happy);
        ShowAll(scared);
    }

    Task<> Press(Vec2 position, size_t i, ToucherMultiTouch* animal) {
        if (IsOver) co_return;
        if (++_presses == 3) {
            calmSFX.Play();
            if (_lastToComplain) Say(_lastToComplain, "Aaah.");
            HideAll(frights);
            HideAll(scared);
            ShowAll(happy);
            ShowAll(hearts);
            for (auto* animal : trembling) animal->Kill();
            HideAll(stools);                         // and down to a hug on the rug
            JumpTo(animal1, {0, -1.45f}, 0.4f, 1, 0.6f);
            JumpTo(animal2, {-0.95f, -2.3f}, 0.5f, 1, 0.6f);
            JumpTo(animal3, {0.95f, -2.25f}, 0.5f, 1, 0.6f);
            VisitThem();
            co_return;
        }
        co_await Seconds(0.25f);
        if (_presses > 1) co_await Seconds(0.6f);    // the third finger may be on its way
        // The third finger may have won while this task slept. Without a second look, an earlier
        // press would still complain in the middle of the happy end.
        if (IsOver) co_return;
        _lastToComplain = animal;
        if (++_lonelyPresses <= 6) {
            ToucherMultiTouch* feared[] = {animal2, animal3, animal1};
            // Picks the complaint about whoever is still missing. Animal i fears the next one, so
            // if that one is held, its own complaint fits better. With animal1 and animal2 held, i
            // = 0 gives (0 + 1) % 3 = 1 and i = 1 stays 1: both speak of animal3.
            size_t missing = feared[i]->IsPressing ? (i + 1) % 3 : i;
            Say(animal, _lonelyPresses <= 3 ? complaints[missing] : "Not only ME! ALL of us! At ONCE!");
            co_return;
        }
        _panicSFX.Play();
        Say(animal, "EEEEK! Run!");
        JumpBy(animal1, {5, -1}, 1, 2, 1);
        JumpBy(animal2, {-2.5f, 0}, 1, 2, 1);
        JumpBy(animal3, {2.5f, 0}, 1, 2, 1);
        HideAll(frights);
        for (SceneObject* stool : stools) {
            stool->SetParent(object);
            TurnTo(stool, 80, 0.5f).SetEase(Ease::OutBounce);
            MoveToY(stool, -2.9f, 0.5f).SetEase(Ease::OutBounce);
        }
        co_await Seconds(0.7f);
        Say(stools[0], "They want a hug. All three at once!");
        Fail(0.8f, position);
    }
};
