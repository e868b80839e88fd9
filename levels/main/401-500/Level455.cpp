// A photo of the sun against a rainy window. It's too small, but photos can be made bigger with two fingers.
#include "game/play/Level.h"

class Level455 : public MainLevelBase {
    FIELD(TriggerEmitter*, item);
    FIELD(Collider*, target);
    FIELD(Pincher*, painting);
    FIELD(SceneObject*, kidSad, kidHappy, windowViewSunny, windowViewRainy, tape, shades);
    FIELD(SoundGroup, _thunderSFX, _ductTapeSFX);

    double _tappedAt = -1;
    bool _wasBig = false;                                    // when it was taken

    void OnStart() override {
        target->SetEnabled(false);
        _thunderSFX.Play();
        painting->onPinch += [this](float size) {
            painting->Get<Picture>()->order = 2;
            if (size < 0.35f) return;
            painting->isActive = false;
            ScaleTo(painting, painting->scaleMax, 0.15f);    // the rest it grows by itself
            target->SetEnabled(true);
            _ductTapeSFX.Play();
            Show(tape);
            AnswerLater(painting);
        };
        item->Get<Dragger>()->onDragStarted += [this] {      // two quick taps do it, too
            _wasBig = target->IsEnabled();
            bool isSecond = Time::now - std::exchange(_tappedAt, Time::now) < 0.4;
            if (isSecond && painting->isActive) painting->onPinch(1);
        };
        item->Get<Dragger>()->onDragEnded += [this] {        // a big one only belongs in one place
            float way = item->Get<Dragger>()->WayFromHome();
            if (!item->isActive) return;
            if (!target->IsEnabled()) {                      // pulled at a corner
                if (way > 0.15f && way < 1.5f) Say(item, "If only that sun were a bit bigger.");
            } else if (_wasBig && way > 0.3f) {              // and not just spread by two fingers
                MoveTo(item, target->object->WorldAt(), 0.5f);
            }
        };
        target->GetOrAdd<Toucher>()->onClick += [this] { MoveTo(item, target->object->WorldAt(), 0.5f); };   // "There!"
        item->onTriggerEnter2D += [this](Collider& other) { if (&other == target) PutUp(); };
    }

    Task<> PutUp() {
        item->isActive = false;
        Hide(item);
        ReplaceWith(windowViewRainy, windowViewSunny);
        Win(3);
        co_await Seconds(1);
        ReplaceWith(kidSad, kidHappy);
        co_await Seconds(0.7f);
        Show(shades);
        Say(shades, "A DRY beach. Now we're talking.");
    }
};
