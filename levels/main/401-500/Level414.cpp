// One, a moth, and one.
#include "game/play/Level.h"

// The number on the board is 11, with a moth between the ones that makes it look like a sum.
// Pressing, wiping or shaking sends it off through FlyAway, but 11 is accepted with or without it.
// moth->isActive doubles as the sign that it still sits there.
class Level414 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(Toucher*, moth);
    FIELD(std::vector<Swiper*>, wipes);          // as one takes chalk off
    FIELD(SceneObject*, board, zaffi);
    FIELD(std::vector<SceneObject*>, ones);
    FIELD(CharacterAnimController*, teacher);
    FIELD(SoundGroup, flutterSFX);

    Task<> _flight;

    void OnCreate() override {
        moth->onPress += [this] { _flight = FlyAway(); };
        for (Swiper* wipe : wipes) wipe->onSwiped += [this] { if (moth->isActive) _flight = FlyAway(); };
        moth->GetOrAdd<ShakeDetector>()->onShake += [this] { if (moth->isActive) _flight = FlyAway(); };
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            // Two is wrong either way; with the moth still there it merely gets its own answer.
            bool isSum = number == 2 && moth->isActive;
            if (isSum) Say(teacher, "Two? I never wrote a plus!");
            else if (number != 11) Say(teacher, "Read it again. All of it!");
            if (number == 11) Praise();
            else Fail(0);
        };
    }

    // The moth has the last word.
    Task<> Praise() {
        Win(3.4f);
        moth->isActive = false;
        // FlyAway may be halfway, and both its task and the moth's tween have to go, or they would
        // pull against the move below.
        _flight.Cancel();
        Tweens::Kill(moth);
        flutterSFX.Play();
        MoveTo(moth, {1.8f, -0.2f}, 0.4f);
        teacher->PlayAnim("clapping");
        Say(teacher, "Eleven! Correct!");
        for (SceneObject* one : ones) MoveToX(one, one->WorldAt().x * 0.35f, 0.4f);
        co_await Seconds(1.5f);
        flutterSFX.Play();
        // Undoes the squeeze from where each one stands now: 1 went to 0.35 and comes back to 1.
        // That works because the 0.4 second move is long over after 1.5 seconds.
        for (SceneObject* one : ones) MoveToX(one, one->WorldAt().x / 0.35f, 0.4f);
        co_await MoveTo(moth, {0, 0.85f}, 0.5f);
        teacher->PlayAnim("confused");
        Say(zaffi, "And NOW it's two!");
    }

    Task<> FlyAway() {
        moth->isActive = false;
        AnswerLater(board);
        AnswerLater(teacher);
        flutterSFX.Play();
        Say(teacher, "Hey! Who was that?");
        co_await MoveAlong(moth, {{0.6f, 1.5f}, {-0.4f, 0.2f}, {1.2f, 1.9f}, {1.8f, -0.2f}}, 1.6f);
        Say(teacher, "Is there something on my nose?");
    }
};
