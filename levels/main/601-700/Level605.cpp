// A man who can't swim, a shark, and a puffer fish that swells when it gets a fright: a lifebelt with a face.
#include "levels/FloatingThings.h"

class Level605 : public MainLevelBase {
    FIELD(SceneObject*, manTransform, manFloatingPoint, manDrawningArms, manHoldingFishArms);
    FIELD(TweenAnimation*, manDrawningAnimation);
    FIELD(Dragger*, pufferFishDragger, cuttleFishDragger);
    FIELD(TriggerEmitter*, pufferFishTE, eyes, cuttleFishTE, ink);   // a look at the shark is enough
    FIELD(SceneObject*, pufferFishNormal, pufferFishBig, manSmileFace, manReliefedFace, manScaredFace, inkSplash, sharkTransform, shark);
    FIELD(std::vector<Dragger*>, fishes);
    FIELD(std::vector<SceneObject*>, waterSplashes);
    FIELD(SoundGroup, puffSFX, plopSFX, inkSFX);

    bool _isBlind = false;                       // the ink may come first
    bool _wasBig = false;                        // the fish, when it was taken up
    int _pokes = 0;

    void OnStart() override {
        for (Dragger* fish : fishes) FloatUntilHeld(fish);
        eyes->OnEnter("CustomTag1", [this] {
            Frighten();
        });
        GetOrAdd<ShakeDetector>()->onShake += [this] { Frighten(); };
        pufferFishTE->OnEnter("CustomTag2", [this](Collider& man) {
            if (pufferFishBig->IsShown()) Save();
            else Answer(man.object, "pufferFishDragger");
        });
        pufferFishDragger->onDragStarted += [this] { _wasBig = pufferFishBig->IsShown(); };
        pufferFishDragger->onDragEnded += [this] {   // he did say that he scares easily
            if (pufferFishDragger->WayFromHome() < 0.2f && ++_pokes == 3) Frighten();
        };
        pufferFishDragger->onDragEnded += [this] {   // within reach of his arms and legs, but not when it only fled from the shark
            if (_wasBig && Distance(pufferFishDragger->object->WorldAt(), manTransform->WorldAt() + Vec2{0, 0.9f}) < 2) Save();
        };
        for (TriggerEmitter* squid : {cuttleFishTE, ink}) squid->OnEnter("CustomTag1", [this] { Blacken(); });
    }

    void Frighten() {
        if (!pufferFishNormal->IsShown()) return;
        ReplaceWith(pufferFishNormal, pufferFishBig);
        puffSFX.Play();
        Say(pufferFishTE, "EEEK!");
    }

    Task<> Save() {
        if (!pufferFishDragger->isActive) co_return;
        pufferFishDragger->isActive = false;
        Hide(pufferFishDragger);
        plopSFX.Play();
        ReplaceWith(manDrawningArms, manHoldingFishArms);
        manDrawningAnimation->Kill();
        ReplaceWith(manScaredFace, manSmileFace);
        AnswerLater(manTransform);
        AnswerLater(cuttleFishDragger);
        HideAll(waterSplashes);
        if (_isBlind) Flee();
        else Say(manSmileFace, "Phew! But HE is still there!");
        co_await MoveTo(manTransform, manFloatingPoint->WorldAt(), 0.4f);
        MoveLocalBy(manTransform, {0, -0.05f}, 1).SetEase(Ease::InSine).SetLoops(FOREVER, Loop::Yoyo);
    }

    Task<> Blacken() {
        if (!cuttleFishDragger->isActive || IsOver) co_return;
        cuttleFishDragger->CancelDrag(false);
        cuttleFishDragger->isActive = false;
        inkSFX.Play();
        ShakeScale(cuttleFishTE, 0.2f, 0.5f, 4).OnComplete([this] {
            inkSplash->SetWorldAt(cuttleFishTE->object->WorldAt());
            Show(inkSplash);
        });
        Say(shark, "Who switched the light off?!");
        _isBlind = true;
        if (manSmileFace->IsShown()) {
            Flee();
            co_return;
        }
        MoveTo(cuttleFishDragger, cuttleFishDragger->InitialPosition, 0.8f).SetDelay(0.5f);
        co_await Seconds(1.8f);                  // some of it stays on his eyes
        inkSplash->SetParent(sharkTransform);
        ScaleTo(inkSplash, 0.3f, 0.5f);
        MoveLocalTo(inkSplash, {0.7f, 0.15f}, 0.5f);
    }

    Task<> Flee() {
        ReplaceWith(manSmileFace, manReliefedFace);
        Win(1.8f);
        co_await Seconds(0.5f);
        co_await TiltTo(sharkTransform, {0, 180}, 0.2f);
        MoveBy(sharkTransform, {-5, 0}, 2);
    }
};
