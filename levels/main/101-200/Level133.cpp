// A policeman looks for a smuggled duck, and wears it.
#include "game/play/Level.h"

class Level133 : public MainLevelBase {
    FIELD(TriggerEmitter*, _xray);
    FIELD(Dragger*, _hat, policeman);
    FIELD(std::vector<SceneObject*>, _policeFaces);
    FIELD(SceneObject*, scanner, inHat, stowaway);
    FIELD(SoundGroup, _xRaySFX, _quackSFX);

    bool _hasQuacked = false;

    void OnStart() override {
        _xray->onTriggerEnter2D += [this](Collider& thing) {
            if (IsOver) return;
            _xRaySFX.Play();
            if (!thing.HasTag("CustomTag1") && thing.object != policeman->object) {
                Answer(scanner, thing.object->name);
                return;
            }
            Catch();
        };
        policeman->onDragStarted += [this] { _hat->object->SetParent(policeman->object); };
        policeman->onDragEnded += [this] {           // he is too big, but his hat isn't
            if (IsOver) return;
            bool isPulled = policeman->WayFromHome() > 0.3f;
            if (IsAtScanner(policeman) || (isPulled && _hasQuacked)) Catch();
            else if (isPulled) Answer(policeman, "poke");
        };
        _hat->onDrag += [this] {                     // in at one side and out at the other, as bags do
            if (IsOver || Distance(_hat->object->WorldAt(), _xray->object->WorldAt()) > 0.5f) return;
            _xRaySFX.Play();
            Catch();
        };
        _hat->onDragEnded += [this] {
            float lifted = _hat->WayFromHome();
            if (IsOver || lifted < 0.3f) return;
            if (lifted > 0.6f || std::exchange(_hasQuacked, true) || IsAtScanner(_hat)) Catch();  // it's off, and so is his secret
            else Say(_hat, "Quack! Put me back!");
        };
    }

    bool IsAtScanner(Dragger* one) const { return std::abs(one->object->WorldAt().x - _xray->object->WorldAt().x) < 1.7f; }

    // Who has lived on a head wants to go back there.
    Task<> Catch() {
        _hat->isActive = false;
        _hat->CancelDrag();
        _hat->object->SetParent(object);
        MoveTo(_hat, _xray->object->WorldAt(), 0.3f);
        policeman->CancelDrag();
        policeman->isActive = false;
        MoveTo(policeman, policeman->InitialPosition, 0.4f);
        ReplaceWith(_policeFaces[0], _policeFaces[1]);
        Win(3.4f);
        co_await Seconds(1);
        Hide(inHat);
        stowaway->SetWorldAt(_hat->object->WorldAt());
        Show(stowaway);
        _quackSFX.Play();
        co_await JumpTo(stowaway, policeman->object->WorldAt() + Vec2{0, 2.2f}, 0.8f, 1, 0.8f);
        Juice::Bounce(policeman->object);
        Say(stowaway, "Where is my roof?");
    }
};
