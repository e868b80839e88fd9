// She cuts her own hair. That goes well only in front of a mirror.
#include "game/play/Level.h"

class Level625 : public MainLevelBase {
    FIELD(Toucher*, scissorToucher);
    FIELD(Dragger*, womanDragger, mirror);
    FIELD(Snapper*, womanSnapper);
    FIELD(SceneObject*, womanTransform, scissorArmPivot, hairLong, hairWrong, hairCorrect);
    FIELD(SceneObject*, happyFace, sadFace, scaredFace, reflection, reflectionAfter, duckWig);
    FIELD(std::vector<SceneObject*>, cuttedWrongHair, cuttedCorrectHair);
    FIELD(SoundGroup, snipSFX, yaySFX, uhOhSFX);

    bool womanIsInCorrectPlace = false;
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
            if (Distance(mirror->object->WorldAt(), mirror->InitialPosition) < 0.05f) return;  // only tapped
            Vec2 beside = womanTransform->WorldAt() + Vec2{1.25f, 2};
            if (womanIsInCorrectPlace || mirror->object->WorldAt().x > beside.x + 1) {
                mirror->ResetPosition();
                return;
            }
            MoveTo(mirror, beside, 0.3f);
            Meet();
        };
        scissorToucher->onRelease += [this] {
            constexpr std::array WARNINGS{"Snip … where? I can't see my own hair!", "Really? Without looking? … One more word and I'll do it!"};
            if (!womanIsInCorrectPlace && _warnings < WARNINGS.size()) Say(womanTransform, WARNINGS[_warnings++]);
            else Cut(womanIsInCorrectPlace);
        };
    }

    void Meet() {
        womanIsInCorrectPlace = true;
        womanDragger->isActive = mirror->isActive = false;
        Show(reflection);
        Say(womanTransform, "Ah! There I am!");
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
            ReplaceWith(reflection, reflectionAfter);   // she has had other plans for a long time
            Show(duckWig);
            Say(reflectionAfter, "Suits you! I wanted something wilder.");
            Win(2.5f);
        } else {
            Say(womanTransform, "How does it look? … Why is nobody saying anything?");
            Fail(2);
        }
    }
};
