// She cuts her own hair. That goes well only in front of a mirror, and there somebody has wishes of her own.
#include "game/play/Level.h"

class Level625 : public MainLevelBase {
    FIELD(Toucher*, scissorToucher, womanToucher);
    FIELD(Dragger*, womanDragger, mirror, dye);
    FIELD(Snapper*, womanSnapper);
    FIELD(SceneObject*, womanTransform, scissorArmPivot, hairLong, hairWrong, hairCorrect);
    FIELD(SceneObject*, happyFace, sadFace, scaredFace, reflection, reflectionAfter, duckWig);
    FIELD(std::vector<SceneObject*>, cuttedWrongHair, cuttedCorrectHair);
    FIELD(SoundGroup, snipSFX, yaySFX, uhOhSFX, dyeSFX);

    bool womanIsInCorrectPlace = false, _isPressedThere = false, _isAsked = false, _isPink = false;
    size_t _warnings = 0;
    Vec2 womanInitialPoint;

    void OnCreate() override {
        womanInitialPoint = womanTransform->WorldAt();
        womanDragger->onDragStarted += [this] { scissorArmPivot->SetParent(womanTransform); };
        womanDragger->onDragEnded += [this] { scissorArmPivot->SetParent(womanTransform->Parent()); };
        womanSnapper->onSnapped += [this](TriggerEmitter*) {
            scissorArmPivot->SetParent(womanTransform->Parent());
            Meet();
        };
        mirror->onDragEnded += [this] {          // the mirror may come to her as well
            if (mirror->WayFromHome() < 0.05f) return;  // only tapped
            Vec2 beside = womanTransform->WorldAt() + Vec2{1.25f, 2};
            if (womanIsInCorrectPlace || mirror->object->WorldAt().x > mirror->InitialPosition.x - 0.3f) {
                mirror->ResetPosition();
                return;
            }
            MoveTo(mirror, beside, 0.3f);
            Meet();
        };
        dye->onDragEnded += [this] {             // anywhere on the mirror, or only tapped when she has asked for it
            if (reflection->IsShown() && (Distance(dye->object->WorldAt(), reflection->WorldAt() + Vec2{0, 1.3f}) < 2.1f || (_isAsked && dye->WayFromHome() < 0.05f))) Dye();
        };
        scissorToucher->onRelease += [this] { Snip(); };
        womanToucher->onPress += [this] { _isPressedThere = womanIsInCorrectPlace; };
        womanToucher->onRelease += [this] {      // she has the scissors; and hair that is pulled to them gets there as well
            if (_isPressedThere && scissorToucher->isActive) Snip();
        };
    }

    void Snip() {
        if (womanIsInCorrectPlace && !_isPink) {
            Say(reflection, "Stop! Me first! I want PINK!");
            if (!std::exchange(_isAsked, true)) Insist();
            return;
        }
        constexpr std::array WARNINGS{"Snip … where? I can't see my own hair!", "Really? Without looking? … One more word and I'll do it!"};
        if (!womanIsInCorrectPlace && _warnings < WARNINGS.size()) Say(womanTransform, WARNINGS[_warnings++]);
        else Cut(womanIsInCorrectPlace);
    }

    void Meet() {
        womanIsInCorrectPlace = true;
        womanDragger->isActive = mirror->isActive = false;
        Show(reflection);
        AnswerLater(mirror);
        Say(womanTransform, "Ah! There I am!");
    }

    Task<> Dye() {
        if (std::exchange(_isPink, true)) co_return;
        dye->CancelDrag(false);
        dye->isActive = false;
        co_await JumpTo(dye, reflection->WorldAt() + Vec2{0, 2.3f}, 0.3f, 1, 0.3f);
        dyeSFX.Play();
        co_await TurnTo(dye, 150, 0.3f);
        ReplaceWith(reflection, reflectionAfter);
        Hide(dye);
        Say(reflectionAfter, "THAT'S me! And now you!");
        co_await Seconds(5);                     // snipping is for the player, but Mary can't wait for ever
        if (_isAsked && scissorToucher->isActive) Cut(true);
    }

    // The bottle fidgets for who doesn't see it, and comes by itself for who has given up.
    Task<> Insist() {
        for (int i = 0; i < 2; ++i) {
            co_await Seconds(6);
            if (_isPink) co_return;
            if (!dye->IsDragging) PunchTurn(dye, 20, 0.8f);
        }
        co_await Seconds(2);
        Dye();
    }

    Task<> Cut(bool isRight) {
        scissorArmPivot->SetParent(womanTransform);
        womanDragger->isActive = scissorToucher->isActive = false;
        co_await TurnTo(scissorArmPivot, -60, 0.4f).SetEase(Ease::Linear);
        Tween snips = TurnBy(scissorArmPivot, 10, 0.3f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
        bool isAtMirror = womanTransform->WorldAt().x > womanInitialPoint.x + 0.8f;     // or it has come to her
        for (SceneObject* tuft : isAtMirror ? cuttedCorrectHair : cuttedWrongHair) {
            snipSFX.Play();
            Show(tuft);
            co_await Seconds(0.3f);
        }
        snips.Kill();
        ReplaceWith(sadFace, isRight ? happyFace : scaredFace);
        ReplaceWith(hairLong, isRight ? hairCorrect : hairWrong);
        TurnTo(scissorArmPivot, 0, 0.4f);
        (isRight ? yaySFX : uhOhSFX).Play();
        if (isRight) {
            Show(duckWig);
            Say(reflectionAfter, "Suits you! A bit boring, but it suits you.");
            Win(2.5f);
        } else {
            Say(womanTransform, "How does it look? … Why is nobody saying anything?");
            Fail(2);
        }
    }
};
