// A button that says jump, and a cat that is too small for it. In games, mushrooms help: they come out of blocks, and walk off.
// It also says how big the jump must be: a JUMP! that two fingers or a mushroom have made big is one.
#include "game/play/Level.h"

class Level365 : public MainLevelBase {
    FIELD(TriggerEmitter*, catTE, buttonTE);
    FIELD(Toucher*, jumpButton, prize);
    FIELD(Dragger*, mushroomDragger);
    FIELD(SceneObject*, correctJumpPoint, wrongJumpPoint, catPivot, splash);
    FIELD(SoundGroup, _meowSFX, _powerSFX, _sadcatSFX, splashSFX, blockSFX);

    static constexpr float BIG = 1.05f;      // from here on it is a big JUMP!
    float catScaleMultiplier = 1.5f;
    bool isCatBig = false;
    bool isOnCoil = false;
    bool _isPulled = false;
    Vec2 _caughtAt;
    Task<> _walk;

    void OnCreate() override {
        prize->onRelease += [this] { _walk = Sprout(); };   // pulled to the cat, too
        catTE->GetOrAdd<Toucher>()->onRelease += [this] {  // in games, it's hit from below
            if (prize->isActive && Input::IsAt(prize, 0.8f)) _walk = Sprout();
            else if (jumpButton->isActive && IsCatBig() && Input::At().x > 0.2f) Jump();  // shown the way, she needs no button
        };
        mushroomDragger->onDragStarted += [this] {
            _caughtAt = mushroomDragger->object->WorldAt();
            _walk.Cancel();
            Tweens::Kill(mushroomDragger);
        };
        mushroomDragger->onDragEnded += [this] {
            if (!mushroomDragger->isActive) return;
            if (Distance(mushroomDragger->object->WorldAt(), _caughtAt) < 0.3f) Answer(prize, "poke");  // a tap doesn't hold it
            _walk = Walk();
        };
        catTE->OnEnter("CustomTag1", [this] {
            if (!jumpButton->isActive) return;       // too late
            Eat();
            isCatBig = true;
            AnswerLater(catTE);
            ScaleTo(catPivot, catScaleMultiplier, 0.5f).SetEase(Ease::OutBack);
        });
        buttonTE->OnEnter("CustomTag1", [this] {
            Eat();
            ScaleTo(jumpButton, 1.35f, 0.5f).SetEase(Ease::OutBack);
        });
        catTE->OnEnter("Object", [this](Collider& coil) {
            if (isCatBig || isOnCoil || !jumpButton->isActive) return;
            isOnCoil = true;
            auto* dragger = coil.Get<Dragger>();
            dragger->CancelDrag(false);
            dragger->isActive = false;
            coil.object->SetWorldAt(catPivot->WorldAt() + Vec2{0, 0.3f});
            catPivot->SetWorldAt(catPivot->WorldAt() + Vec2{0, 0.55f});
            _powerSFX.Play();
            Say(catTE, "Meow! Now I'll get really high!");
        });
        jumpButton->onRelease += [this] { _isPulled = PullBigger(); };
        jumpButton->onClick += [this] { if (!_isPulled) Jump(); };
    }

    // One finger can make it big, too, when it pulls at the edge.
    bool PullBigger() {
        auto& touches = Input::Touches();
        if (touches.size() != 1) return false;
        Vec2 middle = jumpButton->object->WorldAt();
        if (Distance(middle, touches[0].at) - Distance(middle, touches[0].startedAt) < 0.3f) return false;
        ScaleTo(jumpButton, 1.35f, 0.5f).SetEase(Ease::OutBack);
        return true;
    }

    void Eat() {
        _powerSFX.Play();
        mushroomDragger->isActive = false;
        Hide(mushroomDragger);
    }

    Task<> Sprout() {
        prize->isActive = false;
        blockSFX.Play();
        mushroomDragger->object->SetWorldAt(prize->object->WorldAt());
        Show(mushroomDragger);
        co_await MoveBy(mushroomDragger, {0, 0.65f}, 0.3f);
        co_await Seconds(0.4);
        _walk = Walk();
    }

    // Whoever doesn't catch it gets the next one.
    Task<> Walk() {
        constexpr float EDGE = 0.85f, BANK = -0.8f;
        Vec2 at = mushroomDragger->object->WorldAt();
        if (at.y < 1 && at.x < BANK) {       // it rolls to her feet
            co_await MoveTo(mushroomDragger, catTE->object->WorldAt(), 0.4f);
            co_return;
        }
        if (at.y > 1 && at.x < EDGE) co_await MoveToX(mushroomDragger, EDGE, (EDGE - at.x) / 0.7f).SetEase(Ease::Linear);
        co_await MoveTo(mushroomDragger, {EDGE, -2.4f}, 0.6f).SetEase(Ease::InQuad);
        splashSFX.Play();
        Hide(mushroomDragger);
        prize->isActive = true;
    }

    bool IsCatBig() const { return isCatBig || std::abs(catTE->object->scale.x) > BIG; }  // two fingers can do that, too

    void Jump() {
        jumpButton->isActive = false;
        bool isJumpBig = jumpButton->object->scale.x > BIG;
        if (IsCatBig() || isJumpBig) {
            JumpTo(catPivot, correctJumpPoint->WorldAt(), isJumpBig ? 3 : 0.5f, 1, 1);
            if (isJumpBig) TurnBy(catPivot, -360, 1);
            _meowSFX.Play();
            Win(1);
            return;
        }
        if (isOnCoil) {                      // high is not far
            MoveBy(catPivot, {0.6f, 9}, 1.2f).SetEase(Ease::OutQuad);
            _sadcatSFX.Play();
            Say(jumpButton, "High, yes. But not far!");
            Fail(2);
            return;
        }
        JumpTo(catPivot, wrongJumpPoint->WorldAt(), 3.5f, 1, 2).OnComplete([this] {
            Show(splash);
            splashSFX.Play();
            Say(catTE, "Blub! I'm too small for that!");
        });
        _sadcatSFX.Play();
        Fail(2);
    }
};
