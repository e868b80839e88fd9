// A frightened cucumber, and a mouth that comes nearer. The ten teeth are false ones: they come out.
#include "game/play/Level.h"

class Level627 : public MainLevelBase {
    FIELD(SceneObject*, humanBody, humanHead, humanBodyEatRef, headEatRef, teethGoneRef, grayTooth, hammer, hammerHitRef1, hammerHitRef2);
    FIELD(SceneObject*, mouth1, mouth2, mouth3, cucumberNormal, cucumberHalf, cucumberScaryFace, cucumberHappyFace, heart);
    FIELD(float, humanEatCycleDuration) = 0;
    FIELD(std::vector<Toucher*>, teethTransforms, gaps);  // one by one, or all of them, taken between the rows
    FIELD(Toucher*, glass);
    FIELD(int, leftTeethCounter) = 10;
    FIELD(Dragger*, hammerDragger);
    FIELD(TriggerEmitter*, grayToothTE);
    FIELD(SoundGroup, popSFX, plopSFX, hitSFX, biteSFX, happySFX);

    Tween eatSequence;
    int _fallen = 0;
    Vec2 humanBodyStartPos, hammerStartPos;
    float headStartEuler = 0, hammerStartEuler = 0;
    Task<> _passing;
    bool _isAimed = false;
    bool hammerIsGonnaHit = false, grayTeethIsBroken = false;

    void OnCreate() override {
        // On its way to another tooth the hammer may pass this one.
        grayToothTE->OnEnter("CustomTag1", [this] { _passing = Aim(); });
        grayToothTE->OnExit("CustomTag1", [this] { _isAimed = false; });
        hammerDragger->onDragEnded += [this] {   // when it is the only one left, nobody aims at another
            if (_isAimed || (leftTeethCounter == 1 && Distance(hammer->WorldAt(), grayTooth->WorldAt()) < 1.5f)) Hit();
        };
    }

    Task<> Aim() {
        _isAimed = true;
        co_await Seconds(0.25f);
        if (_isAimed) Hit();
    }

    void Hit() {
        if (hammerIsGonnaHit) return;
        hammerIsGonnaHit = true;
        grayToothTE->isActive = false;
        hammerDragger->CancelDrag(false);
        hammerDragger->isActive = false;
        HammerHitAnim();
    }

    void OnStart() override {
        for (Toucher* tooth : teethTransforms) {
            tooth->onRelease += [this, tooth] { Pull(tooth); };          // tapped or pulled
            tooth->onEnter += [this, tooth] {                            // or swept along with another one
                if (std::ranges::any_of(teethTransforms, &Toucher::IsPressing)) Pull(tooth);
            };
        }
        for (Toucher* gap : gaps)
            gap->onRelease += [this] {
                if (Distance(Input::At(), humanHead->WorldAt() + Vec2{0, -0.95f}) > 1) PullAll();
                else Say(humanHead, "Aaah? Do you want to count them?");
            };
        glass->onRelease += [this] {                 // held out to them
            if (Distance(Input::At(), humanHead->WorldAt() + Vec2{0, -0.95f}) < 1.8f) PullAll();
            else Answer(glass, "poke");
        };
        humanBodyStartPos = humanBody->WorldAt();
        headStartEuler = humanHead->turn;
        hammerStartPos = hammer->WorldAt();
        hammerStartEuler = hammer->turn;
        EatAnim();
    }

    void Pull(Toucher* tooth) {
        if (!std::exchange(tooth->isActive, false)) return;
        tooth->Get<Collider>()->SetEnabled(false);   // the next tap goes through it, on its way down
        popSFX.Play();
        TeethLostInfo();
        Fall(tooth->object, true);
    }

    Task<> PullAll() {
        for (Toucher* tooth : teethTransforms) {
            if (!tooth->isActive) continue;
            Pull(tooth);
            co_await Seconds(0.12f);
        }
        if (leftTeethCounter == 1) Answer(grayTooth, "poke");
    }

    void EatAnim() {
        Sequence eating;
        eating.Append(MoveTo(humanBody, humanBodyEatRef->WorldAt(), humanEatCycleDuration).SetEase(Ease::InQuad))
            .Join(TurnTo(humanHead, headEatRef->turn, humanEatCycleDuration).SetEase(Ease::InQuad))
            .Call([this] { Bite(); })
            .Append(MoveTo(humanBody, humanBodyStartPos, 0.2f))
            .Append(TurnTo(humanHead, headStartEuler, 0.2f));
        for (int i = 0; i < 5; ++i) eating.Append(ScaleTo(mouth2, 1.1f, 0.2f)).Append(ScaleTo(mouth2, 0.9f, 0.2f));
        eating.Append(ScaleTo(mouth2, 1, 0.2f))
            .Append(MoveTo(humanBody, humanBodyEatRef->WorldAt(), humanEatCycleDuration).SetEase(Ease::InQuad))
            .Call([this] { FinishMeal(); });
        eatSequence = eating;
    }

    // The last tooth is as good as out.
    bool IsTooLate() {
        bool isTooLate = hammerIsGonnaHit && leftTeethCounter == 1 && !grayTeethIsBroken;
        if (isTooLate) eatSequence.Kill();
        return isTooLate;
    }

    void FinishMeal() {
        if (IsTooLate()) return;
        biteSFX.Play();
        Hide(cucumberHalf);
        Fail(1);
    }

    void Bite() {
        if (IsTooLate()) return;
        biteSFX.Play();
        ReplaceWith(mouth1, mouth2);
        ReplaceWith(cucumberNormal, cucumberHalf);
        Say(cucumberHalf, "Phew! That was only my hat!");
    }

    void TeethLostInfo() {
        if (--leftTeethCounter == 9) Say(humanHead, "Hey! I've got nine more!");
        if (leftTeethCounter != 0) return;
        SceneObject* kisser = cucumberHalf->IsShown() ? cucumberHalf : cucumberNormal;
        eatSequence.Kill();
        ReplaceWith(cucumberScaryFace, cucumberHappyFace);
        Hide(mouth1);
        Hide(mouth2);
        Show(mouth3);
        MoveTo(humanBody, humanBodyStartPos, 0.2f);
        TurnTo(humanHead, headStartEuler, 0.2f);
        happySFX.Play();
        Say(kisser, "Kith me, toothleth!");
        Win(2.4f);
        JumpBy(kisser, {1.5f, 2.2f}, 0.6f, 1, 0.7f).SetDelay(1.1f).OnComplete([this] { Show(heart); });
    }

    Task<> Fall(SceneObject* tooth, bool turns) {
        tooth->SetParent(teethGoneRef);
        if (turns) TurnTo(tooth, teethGoneRef->turn, 0.6f);
        int place = _fallen++;
        co_await MoveBy(tooth, {0, 0.3f}, 0.3f).SetEase(Ease::OutCubic);
        for (Drawable* drawable : tooth->GetInParts<Drawable>()) drawable->order += 20;
        ScaleTo(tooth, 0.32f, 0.6f);
        co_await MoveTo(tooth, teethGoneRef->WorldAt() + Vec2{0.13f * float(place % 3 - 1), 0.14f * float(place / 3)}, 0.6f).SetEase(Ease::InCubic);
        plopSFX.Play();
    }

    Task<> HammerHitAnim() {
        MoveTo(hammer, hammerHitRef1->WorldAt(), 0.2f);
        co_await TurnTo(hammer, hammerHitRef1->turn, 0.2f);
        co_await Seconds(0.3f);
        co_await TurnTo(hammer, hammerHitRef2->turn, 0.3f);
        hitSFX.Play();
        grayTeethIsBroken = true;
        TeethLostInfo();
        Fall(grayTooth, false);
        co_await Seconds(0.2f);
        co_await TurnTo(hammer, hammerHitRef1->turn, 0.2f);
        co_await Seconds(0.3f);
        MoveTo(hammer, hammerStartPos, 0.2f);
        TurnTo(hammer, hammerStartEuler, 0.2f);
    }
};
