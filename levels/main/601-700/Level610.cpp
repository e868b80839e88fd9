// 999 letters to be answered before 10:00. The three zeros that are needed stand in the question.
#include "game/play/Level.h"

// Each zero thrown at the mail knocks one nine off the number, and the third one wins. A zero gets
// to Strike either through the balloon's trigger or by being let go over one of the heaps, and
// counter records how many have struck. Wobble runs beside this for as long as the level lives and
// stirs the zeros as a hint.
class Level610 : public MainLevelBase {
    FIELD(TriggerEmitter*, mailBaloonTE);
    FIELD(Text*, mailNumberText);
    FIELD(std::vector<Dragger*>, zeroDraggers);
    FIELD(SceneObject*, clerk, letters, busyFace, freeFace);
    FIELD(std::vector<SceneObject*>, heaps);
    FIELD(SoundGroup, whooshSFX, doneSFX);

    int counter = 0;

    void OnStart() override {
        Wobble();
        for (Dragger* zero : zeroDraggers) {
            zero->onDragStarted += [zero] { ScaleTo(zero, 2, 0.5f); };
            zero->onDragEnded += [this, zero] {
                ScaleTo(zero, 1, 0.5f);
                bool isOnMail = std::ranges::any_of(heaps, [](SceneObject* heap) { return Input::IsAt(heap, 0.9f); });
                if (isOnMail) Strike(zero->object);
                else if (!mailBaloonTE->Get<Collider>()->Overlaps(*zero->Get<Collider>())) Say(mailBaloonTE, "I only go away at nought. Nought, nought, nought!");
            };
        }
        mailBaloonTE->OnEnter("CustomTag1", [this](Collider& zero) { Strike(zero.object); });
    }

    void Strike(SceneObject* zero) {
        constexpr std::array NUMBERS{"+099", "+009", "+000"};
        // One throw may be reported by the trigger and by the release as well; a hidden zero has
        // already counted, which also keeps counter inside the table.
        if (IsOver || !zero->IsShown()) return;
        Hide(zero);
        // The old value is the index: the first strike reads entry 0, \"+099\", and leaves counter
        // at 1, the third reads \"+000\" and leaves it at 3.
        mailNumberText->Set(NUMBERS[size_t(counter++)]);
        PunchScale(mailNumberText, {0.3f, 0.3f}, 0.4f);
        whooshSFX.Play();
        if (counter == 1) {
            AnswerLater(clerk);
            AnswerLater(mailBaloonTE);
            Say(busyFace, "900 gone! What did you do?!");
        }
        if (counter < 3) return;
        mailBaloonTE->isActive = false;
        doneSFX.Play();
        Hide(letters);
        ReplaceWith(busyFace, freeFace);
        Say(freeFace, "And before WHEN? It only says “1:”!");
        Win(2.5f);
    }

    // They can't sit quite still, and who waits will see it.
    Task<> Wobble() {
        for (;;) {
            co_await Seconds(15);
            for (Dragger* zero : zeroDraggers)
                if (!zero->IsDragging) Juice::Wobble(zero);
        }
    }
};
