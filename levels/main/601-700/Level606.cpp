// A hungry asteroid stands in front of the Earth. It can't be pushed, but after three courses even a mint is too much.
#include "levels/FloatingThings.h"

// Feeds the asteroid by a trigger: an item that touches it is hidden and counted by Swallow, which
// makes it grow and at the fourth one blows it up and wins. The mint is refused until three
// courses are eaten or the last of them is being slurped. After the second course HelpItself
// fetches a remaining dish without waiting for the player, and Reach pulls in dishes that the
// asteroid is dragged to.
class Level606 : public MainLevelBase {
    FIELD(TriggerEmitter*, mainAstroidTE);
    FIELD(SceneObject*, mainAstroidTransform, earthGO, explosionEffect, hungryLook, fullLook, mint, mars);
    FIELD(AstroDogAnimController*, pup);
    FIELD(Toucher*, eater);
    FIELD(float, growAmount) = 0.13f;
    FIELD(std::vector<Dragger*>, animatingDraggerObjects);
    FIELD(SoundGroup, munchSFX, burpSFX, bangSFX, slurpSFX);

    int counter = 0;
    bool _isSlurping = false;                    // the last course is on its way
    Vec2 initialScale;

    void OnStart() override {
        initialScale = mainAstroidTransform->scale;
        for (Dragger* item : animatingDraggerObjects) FloatUntilHeld(item);
        eater->onRelease += [this] { Reach(); };
        mainAstroidTE->OnEnter("CustomTag1", [this](Collider& item) {
            if (item.object == mint && counter < 3 && !_isSlurping) {
                Say(mainAstroidTE, "A mint? That's for AFTER dinner.");
                mint->Get<Dragger>()->CancelDrag(false);
                mint->Get<Dragger>()->ResetPosition();
                return;
            }
            // Switched off first, so that the same item can't enter again and be counted twice.
            item.SetEnabled(false);
            Hide(&item);
            Swallow();
        });
    }

    // Who pulls it to a dish means that it should eat.
    void Reach() {
        for (Dragger* item : animatingDraggerObjects) {
            if (counter == 0 || !item->isActive || !item->object->IsShown() || !Input::IsAt(item, 0.6f)) continue;
            Tweens::Kill(item);
            MoveTo(item, mainAstroidTE->object->WorldAt(), 0.4f).SetEase(Ease::InQuad);
        }
    }

    // By now it doesn't wait for the waiter.
    Task<> HelpItself() {
        co_await Seconds(1.4f);
        for (Dragger* item : animatingDraggerObjects) {
            // Tested anew for each item: once a third course is swallowed, fetched or fed by hand,
            // counter is no longer 2 and the rest stay where they are.
            if (counter != 2 || item->object == mint || !item->object->IsShown() || item->IsDragging) continue;
            item->isActive = false;
            Tweens::Kill(item);
            slurpSFX.Play();
            // While this is set the mint gets through as well, because the third course is already
            // flying.
            _isSlurping = true;
            co_await MoveTo(item, mainAstroidTE->object->WorldAt(), 0.5f).SetEase(Ease::InQuad);
        }
    }

    Task<> Swallow() {
        constexpr std::array LINES{"Mmh! Is there any more?", "Yum! Next!", "Oof. I'm full. I couldn't eat another thing."};
        ++counter;
        munchSFX.Play();
        // The fourth swallow has no line, and without this test it would read past the end of
        // LINES.
        if (counter <= 3) Say(mainAstroidTE, LINES[size_t(counter - 1)]);
        if (counter == 2) HelpItself();
        if (counter == 3) {
            ReplaceWith(hungryLook, fullLook);
            AnswerLater(mainAstroidTE);
        }
        // Reckoned from initialScale, not from the present size, so swallows that overlap don't
        // add up wrongly: from 1 it goes to 1.13, 1.26, 1.39 and 1.52.
        co_await ScaleTo(mainAstroidTransform, initialScale + Vec2{growAmount, growAmount} * float(counter), 0.1f);
        if (counter < 4 || IsOver) co_return;        // two swallowed at once are two
        burpSFX.Play();
        bangSFX.Play(0.2f);
        explosionEffect->SetWorldAt(mainAstroidTE->object->WorldAt());
        Hide(mainAstroidTE);
        Show(earthGO);
        Show(explosionEffect);
        pup->PlayAnim("happy");
        Win(3.6f);
        co_await Seconds(1.2f);
        Show(mars);
        co_await MoveBy(mars, {-2, 0}, 0.6f).SetEase(Ease::OutBack);
        Say(mars, "Earth! Was that YOU?");
    }
};
