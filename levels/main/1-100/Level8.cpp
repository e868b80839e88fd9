// No knife for the watermelon, but a hard coconut. The crab takes the credit.
#include "game/play/Level.h"

class Level8 : public MainLevelBase {
    FIELD(Dragger*, coconutDragger);
    FIELD(TriggerEmitter*, watermelonTriggerEmitter);
    FIELD(Toucher*, watermelonToucher);
    FIELD(Dragger*, watermelonDragger, crab);
    FIELD(SceneObject*, watermelonRight, watermelonLeft, watermelonJuice, pips, coconutBed, palm);
    FIELD(SoundGroup, watermelonSFX, eatSFX, knockSFX);

    void OnCreate() override {
        watermelonTriggerEmitter->OnEnter("CustomTag1", [this] {
            if (coconutDragger->IsDragging || watermelonDragger->IsDragging) Split();
        });
        coconutDragger->onDragEnded += [this] {
            Vec2 here = coconutDragger->object->WorldAt(), above = here - watermelonTriggerEmitter->object->WorldAt();
            if (!watermelonTriggerEmitter->object->IsShown()) {
                MoveTo(coconutDragger, coconutBed->WorldAt(), 0.3f).SetEase(Ease::InQuad);
                return;
            }
            if (Distance(here, coconutDragger->InitialPosition) < 0.3f) return;
            if (std::abs(above.x) < 1.1f && above.y > 0) Drop();
            else Answer(watermelonTriggerEmitter, "coconutDragger");
        };
        watermelonDragger->onDragEnded += [this] {
            if (!watermelonDragger->object->IsShown()) return;
            if (watermelonDragger->WayFromHome() < 0.3f) return;
            if (IsCrabAtMelon()) Answer(crab, "watermelonTriggerEmitter");
            else Say(watermelonDragger, "Whee! But I'm still closed.");
        };
        crab->onDragEnded += [this] {
            if (watermelonDragger->object->IsShown() && IsCrabAtMelon()) Answer(crab, "watermelonTriggerEmitter");
            else if (watermelonToucher->object->IsShown() && Distance(crab->object->WorldAt(), watermelonToucher->object->WorldAt()) < 1.5f) Eat();  // he may, too
            if (Distance(crab->object->WorldAt(), coconutDragger->object->WorldAt()) < 0.9f) CutLoose();
        };
        watermelonDragger->Get<Toucher>()->onEnter += [this] {
            bool isSwipe = !Input::Touches().empty() && Input::Touches()[0].phase == TouchPhase::Moved;
            if (!isSwipe || coconutDragger->IsDragging || crab->IsDragging) return;
            Vec2 start = Input::Touches()[0].startedAt;
            bool isFromPalm = Distance(start, coconutDragger->InitialPosition) < 1 || palm->Get<Picture>()->Covers(palm->ToLocal(start));
            if (isFromPalm) Drop();              // the other coconut was meant, and that's as good
            else Answer(watermelonDragger, "watermelonTriggerEmitter");
        };
    }

    void Eat() {
        if (IsOver) return;
        for (SceneObject* half : {watermelonLeft, watermelonRight}) half->Get<Picture>()->Become("watermelon-rind");
        Show(pips);
        eatSFX.Play();
        Win(2);
        Boast();
    }

    Task<> Boast() {
        co_await Seconds(0.5f);
        co_await JumpTo(crab, coconutDragger->object->WorldAt() + Vec2{0.1f, 0.65f}, 0.6f, 1, 0.5f);
        knockSFX.Play();
        ShakeTurn(crab, 0.6f);
        Say(crab, "And now y… ouch!");
    }

    bool IsCrabAtMelon() const { return Distance(watermelonDragger->object->WorldAt(), crab->object->WorldAt()) < 1.5f; }

    // The crab cuts the stalk, and sits below.
    Task<> CutLoose() {
        if (coconutDragger->object->WorldAt().y < -1 || coconutDragger->IsDragging) co_return;
        Vec2 ground = coconutBed->WorldAt() + Vec2{1.1f, 0};
        crab->CancelDrag();
        MoveTo(crab, ground, 0.35f).SetEase(Ease::InQuad);
        co_await Seconds(0.25f);
        co_await MoveTo(coconutDragger, ground + Vec2{0, 0.6f}, 0.35f).SetEase(Ease::InQuad);
        knockSFX.Play();
        Answer(crab, "coconutDragger");
        co_await JumpTo(coconutDragger, coconutBed->WorldAt(), 0.6f, 1, 0.4f);
    }

    // Let go above the melon, it hits it as well.
    Task<> Drop() {
        co_await MoveTo(coconutDragger, watermelonTriggerEmitter->object->WorldAt() + Vec2{0, 0.8f}, 0.3f).SetEase(Ease::InQuad);
        Split();
        MoveTo(coconutDragger, coconutBed->WorldAt(), 0.3f);
    }

    void Split() {
        ReplaceWith(watermelonTriggerEmitter, watermelonToucher);
        WaitAndDo(0.3f, [this] { watermelonToucher->onPress += [this] { Eat(); }; });  // not with the finger that opened it
        watermelonSFX.Play();
        AnswerLater(palm);
        if (watermelonDragger->IsDragging) Answer(coconutDragger, "watermelonTriggerEmitter");  // it came to him
        else Answer(crab, "watermelonToucher");
        for (SceneObject* half : {watermelonLeft, watermelonRight}) {
            float side = half == watermelonRight ? 1 : -1;
            MoveLocalToX(half, side, 0.5f).From();
            TurnTo(half, 90 * side, 0.5f).From().SetEase(Ease::OutBack);
        }
        ScaleTo(watermelonJuice, 0, 0.5f).From();
    }
};
