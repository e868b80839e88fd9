// Three muddy dogs and a lady in white. Water is only half of a bath: a wet dog shakes itself, if the phone does.
#include "game/play/Level.h"

class Level459 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, dirty);     // each of them
    FIELD(std::vector<SceneObject*>, dogs);      // all together: muddy, wet, shaking, and fluffy
    FIELD(SceneObject*, pack, pouringBucket, lawn, flies, stains, poodles3);
    FIELD(TriggerEmitter*, filledBucket);
    FIELD(ShakeDetector*, shaker);
    FIELD(PelvaAnimController*, lady);
    FIELD(SoundGroup, _flyLoopSFX, _waterSFX, _slideSFX, _shakeSFX);

    Sound flyLoopResult;
    bool _isShaken = false;                      // while the water still fell
    bool _isRubbing = false;
    int _strokes = 0;                            // three dogs may get one each
    float _rubbed = 0;                           // how far a finger has wiped them
    Vec2 _finger, _rubbedFrom;

    void OnStart() override {
        flyLoopResult = _flyLoopSFX.Start();
        filledBucket->onTriggerEnter2D += [this](Collider& other) { if (other.object == pack) Pour(); };
        filledBucket->Get<Dragger>()->onDragEnded += [this] {
            Vec2 at = filledBucket->object->WorldAt();
            bool isAbove = at.x < 0.7f && at.y < -0.3f && filledBucket->Get<Dragger>()->WayFromHome() > 0.3f;
            if (std::abs(at.x) < 2.2f && (at.y < -1.15f || isAbove)) Pour();  // above their heads will do
        };
        shaker->onShake += [this] {
            if (dogs[1]->IsShown()) Shake();
            else if (filledBucket->isActive) ShakeTooEarly();
            else if (!std::exchange(_isShaken, true)) Answer(dogs[1], "poke");
        };
        for (SceneObject* one : {dogs[0], pouringBucket, dogs[1], lawn}) one->Get<Toucher>()->onPress += [this] {
            _isRubbing = true;
            _finger = Input::At();
            if (!filledBucket->isActive) ++_strokes;
            if (_rubbed == 0 || _strokes > 2) _rubbedFrom = _finger;
        };
    }

    // To and fro by hand is shaken, too, in one go or in several, and already under the falling water.
    void OnFrame() override {
        if (!Input::IsDown()) _isRubbing = false;
        if (filledBucket->isActive || !_isRubbing || dogs[2]->IsShown() || IsOver) return;
        _rubbed += Distance(Input::At(), std::exchange(_finger, Input::At()));
        if (_rubbed - Distance(_finger, _rubbedFrom) > 0.7f) dogs[1]->IsShown() ? void(Shake()) : void(_isShaken = true);
    }

    Task<> ShakeTooEarly() {
        shaker->isActive = false;
        for (SceneObject* dog : dirty) ShakeTurn(dog, 0.6f, 14);
        _slideSFX.Play();
        Say(dogs[0], "Woof! Dry mud doesn't come off!");
        co_await Seconds(2);
        shaker->isActive = true;
    }

    Task<> Pour() {
        if (!filledBucket->isActive) co_return;
        filledBucket->isActive = false;
        shaker->isActive = true;
        flyLoopResult.Stop();
        Hide(flies);
        _waterSFX.Play();
        ReplaceWith(filledBucket, pouringBucket);
        co_await Seconds(1);
        Hide(pouringBucket);
        ReplaceWith(dogs[0], dogs[1]);
        if (_isShaken) Shake();
    }

    Task<> Shake() {
        ReplaceWith(dogs[1], dogs[2]);
        _slideSFX.Play();
        _shakeSFX.Play();
        lady->PlayAnim("shocked");
        co_await Seconds(1);
        Show(stains);
        ReplaceWith(dogs[2], dogs[3]);
        lady->PlayAnim("laughing");
        Say(dogs[3], "Woof! Now SHE needs a bath!");
        Win(4);
        co_await Seconds(1.6f);
        co_await JumpTo(poodles3, lady->object->WorldAt() + Vec2{0.1f, 0.45f}, 0.5f, 1, 0.4f);
        ShakePlace(poodles3, 0.9f, {0.25f, 0.15f});
        Hide(stains);
        Say(lady, "Oh! What a soft towel!");
    }
};
