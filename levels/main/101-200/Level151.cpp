// Five eggs, one of them raw. Whoever drops them finds out, and so does the chef's head. Who knows eggs spins them first: only the
// raw one wobbles, and a tap is enough then.
#include "game/play/Level.h"

class Level151 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, cookedEggs);
    FIELD(TriggerEmitter*, rawEgg);
    FIELD(std::vector<SceneObject*>, rawEggImages);
    FIELD(SceneObject*, hen, chef, fresh, onHat);
    FIELD(SoundGroup, _tapSFX, _crackSFX, _rawEggSFX);

    std::map<TriggerEmitter*, bool> isFalling;   // let go high enough
    bool _hasWobbled = false;
    double _takenAt = 0;
    Vec2 _takenFrom;

    void OnStart() override {
        std::vector<TriggerEmitter*> all = cookedEggs;
        all.push_back(rawEgg);
        for (TriggerEmitter* egg : all) {
            isFalling[egg] = false;
            egg->Get<Dragger>()->onDragStarted += [this, egg] {
                isFalling[egg] = false;
                _takenAt = Time::now;
                _takenFrom = Input::At();        // the next egg may be in its way
                if (egg != rawEgg) _tapSFX.Play();
            };
            egg->Get<Dragger>()->onDragEnded += [this, egg] {
                if (isFalling[egg]) return;      // it has been knocked already
                float y = egg->object->WorldAt().y;
                Vec2 fromHat = egg->object->WorldAt() - onHat->WorldAt();
                if (egg->IsEnabled() && std::abs(fromHat.x) < 0.7f && fromHat.y < 0.7f && fromHat.y > -1.7f) return Knock(egg);
                isFalling[egg] = y > 0;
                if (Distance(egg->object->WorldAt(), hen->WorldAt()) < 1.1f) Answer(hen, "eggs");
                else if (y > 0) return;
                else if (y > -1.4f || Input::At().y < -2.9f) Say(egg->object, "Higher! I'm a tough egg.");  // or off the table
                else if (Time::now - _takenAt < 1.2f && Distance(Input::At(), _takenFrom) > 0.2f) Spin(egg);
                else if (egg == rawEgg && IsFound()) JumpOnHat();
                else Answer(egg->object, "poke");  // a knock would be all that is heard
            };
            egg->onCollisionEnter2D += [this, egg](const Collision& with) {
                float hard = egg->Get<Dragger>()->IsDragging ? 4 : 6.5f;    // knocked on it by hand, or thrown
                if (with.speed > hard && with.other.object->name == "table") isFalling[egg] = true;
                if (with.other.HasTag("CustomTag1") && isFalling[egg]) Land(egg);
            };
        }
    }

    // It has wobbled, or it's the last one.
    bool IsFound() const { return _hasWobbled || std::ranges::none_of(cookedEggs, &TriggerEmitter::IsEnabled); }

    Task<> JumpOnHat() {
        SceneObject* shell = rawEggImages[0];
        Tweens::Kill(shell);
        shell->SetParent(object);
        Hide(rawEgg);
        co_await JumpTo(shell, onHat->WorldAt(), 0.8f, 1, 0.6f);
        Hide(shell);
        Knock(rawEgg);
    }

    void Spin(TriggerEmitter* egg) {
        if (egg == rawEgg) _hasWobbled = true;
        for (SceneObject* shell : egg->object->Parts()) {
            Tweens::Kill(shell);
            shell->turn = 0;
            if (egg == rawEgg) TurnTo(shell, 25, 0.25f).SetLoops(6, Loop::Yoyo);
            else TurnBy(shell, 1440, 1.8f).SetEase(Ease::OutQuad);
        }
        Say(egg->object, egg == rawEgg ? "Ooh … I feel all wobbly." : "Wheee!");
    }

    // The chef tries it on his own head.
    void Knock(TriggerEmitter* egg) {
        if (egg != rawEgg) {
            Land(egg);
            return Say(chef, "Ouch! Hard-boiled!");
        }
        ReplaceWith(rawEgg, onHat);
        _rawEggSFX.Play();
        Replace();
    }

    void Land(TriggerEmitter* egg) {
        egg->SetEnabled(false);
        if (egg != rawEgg) {
            Show(egg->object->Part(0));
            AnswerLater(egg->object);
            _crackSFX.Play();
            return;
        }
        egg->Get<Body>()->SetType(BodyType::Kinematic);  // fried eggs lie flat
        egg->object->turn = 0;
        MoveToY(egg, -2.1f, 0.2f);
        ReplaceWith(rawEggImages[0], rawEggImages[1]);
        _rawEggSFX.Play();
        Replace();
    }

    // The hen has seen it all, and helps.
    Task<> Replace() {
        Win(3);
        Say(chef, "My omelette!");
        co_await Seconds(1);
        Show(fresh);
        Say(hen, "Take a fresh one!");
        co_await JumpTo(fresh, onHat->WorldAt(), 0.5f, 1, 0.7f);
        ReplaceWith(fresh, onHat);
        _rawEggSFX.Play();
    }
};
