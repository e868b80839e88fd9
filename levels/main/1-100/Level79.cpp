// A triangle loses a corner. What is left has more of them than before, until the mouse has counted them, too.
#include "game/play/Level.h"

class Level79 : public MainLevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);
    struct Bite {                                // for each corner of the whole one
        FIELD(SceneObject*, left);
        FIELD(std::vector<Vec2>, corners);       // where it has some now
    };
    FIELD(std::vector<TriggerEmitter*>, corners);
    FIELD(std::vector<Bite>, bites);
    FIELD(std::vector<SceneObject*>, counts);
    FIELD(SceneObject*, whole, mouse, crumbs);
    FIELD(SoundGroup, crunchSFX, countSFX, burpSFX);

    size_t _bite = 0;

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) {
            if (number == 4) {
                Count();
                return;
            }
            Say(mouse, whole->IsShown() ? "Let me eat first. Then count!" : "Squeak! Count once more.");
            Fail(0);
        };
        // Who doesn't believe it can try.
        for (size_t i = 0; i < corners.size(); ++i) corners[i]->OnEnter("CustomTag1", [this, i] {
            if (whole->IsShown()) Eat(i);
        });
        whole->Get<Dragger>()->onDragEnded += [this] {   // served to her
            if (!IsOver && Distance(whole->WorldAt(), mouse->WorldAt()) < 2) Eat(1);
        };
    }

    void Eat(size_t corner) {
        _bite = corner;
        ReplaceWith(whole, bites[corner].left);
        crunchSFX.Play();
        AnswerLater(mouse);
    }

    // She counts along, and then she is still hungry.
    Task<> Count() {
        Win(3.6f);
        mouse->Get<Dragger>()->isActive = false;
        co_await MoveTo(mouse, corners[whole->IsShown() ? 1 : _bite]->object->WorldAt(), 0.4f);
        if (whole->IsShown()) Eat(1);
        for (size_t i = 0; i < counts.size(); ++i) {
            co_await Seconds(0.3f);
            counts[i]->SetWorldAt(bites[_bite].corners[i]);
            Show(counts[i]);
            Juice::Bounce(counts[i]);
            countSFX.Play();
        }
        co_await Seconds(0.7f);
        HideAll(counts);
        ReplaceWith(bites[_bite].left, crumbs);
        burpSFX.Play();
        ScaleTo(mouse, 1.7f, 0.3f).SetEase(Ease::OutBack);
        Say(mouse, "And now: none!");
    }
};
