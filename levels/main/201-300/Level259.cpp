// A lion cub that can't roar yet. Three onions make him cry, and that is heard further.
#include "game/play/Level.h"

class Level259 : public MainLevelBase {
    FIELD(TriggerEmitter*, _kidLion);
    FIELD(std::vector<Toucher*>, _apples);       // they ripened into onions
    FIELD(std::vector<SceneObject*>, _kidFaces);
    FIELD(SceneObject*, _motherLion, zebra, tears);
    FIELD(SoundGroup, _trumpetSFX, _slideSFX, _bounceSFX, _cryingSFX);

    FIELD(Toucher*, trumpet);
    FIELD(Swiper*, rope);
    FIELD(SceneObject*, elephant);

    size_t currentFace = 0;

    Task<> CallElephant() {                      // somebody's mum does hear it
        trumpet->isActive = false;
        _trumpetSFX.Play();
        Vec2 home = elephant->WorldAt();
        co_await MoveToX(elephant, 2.35f, 0.7f);
        Say(elephant, "Yes, darling? … Oh. Wrong child.");
        co_await Seconds(2);
        co_await MoveTo(elephant, home, 0.8f);
        trumpet->isActive = true;
    }

    Task<> Carry(Toucher* onion) {               // pulled to him, it doesn't fall beside him
        co_await Until([] { return Input::Touches().empty(); });
        onion->Get<Dragger>()->isActive = true;  // it can be caught while it falls
        if (Input::IsAt(zebra, 0.8f)) Answer(zebra, "drop");
        Vec2 beside = Input::At() - _kidLion->object->WorldAt();
        if (std::abs(beside.x) > 1.3f || beside.y > 3) co_return;  // let go over his head, it falls on it
        Tweens::Kill(onion);
        MoveTo(onion, _kidLion->object->WorldAt(), 0.3f);
    }

    void Pick(Toucher* onion) {
        Carry(onion);
        Drop(onion);
    }

    void Drop(Toucher* onion) {
        _slideSFX.Play();
        onion->isActive = false;
        MoveLocalToY(onion, -3, 1.1f).OnComplete([onion] { onion->Get<Dragger>()->isActive = true; });  // fell beside him
    }

    Task<> Rattle() {                            // one after the other
        rope->isActive = rope->Get<ShakeDetector>()->isActive = false;
        for (Toucher* onion : _apples) {
            if (!onion->isActive) continue;
            Drop(onion);
            co_await Seconds(0.8f);
        }
    }

    void OnFrame() override {                    // one finger drawn along the rope picks them all
        for (const Touch& touch : Input::Touches())
            for (Toucher* onion : _apples)
                if (!touch.isOverInterface && onion->isActive && Distance(touch.at, onion->object->WorldAt()) < 0.35f) Pick(onion);
    }

    void Fetch() {                               // pulled to an onion, he gets the nearest one
        auto away = [](Toucher* onion) { return Distance(Input::At(), onion->object->WorldAt()); };
        Toucher* nearest = *std::ranges::min_element(_apples, {}, away);
        if (!nearest->isActive || away(nearest) > 0.8f) return;
        Drop(nearest);
        Tweens::Kill(nearest);
        MoveTo(nearest, _kidLion->object->WorldAt(), 0.6f);
    }

    void OnCreate() override {
        _kidLion->object->GetOrAdd<Toucher>()->onRelease += [this] { Fetch(); };
        for (Toucher* onion : _apples) {
            onion->onPress += [this, onion] { Pick(onion); };
            auto* dragger = onion->Get<Dragger>();
            dragger->onDragStarted += [dragger] {
                Tweens::Kill(dragger->object);
                dragger->UpdateAutoResetPosition();
            };
            dragger->onDragEnded += [this, dragger] {      // tapped once more, it rolls to him
                if (dragger->WayFromHome() < 0.3f) MoveTo(dragger, _kidLion->object->WorldAt(), 0.3f);
            };
        }
        rope->onSwiped += [this] { Rattle(); };
        rope->Get<ShakeDetector>()->onShake += [this] { Rattle(); };
        trumpet->onClick += [this] { CallElephant(); };
        _kidLion->onTriggerEnter2D += [this](Collider& onion) {
            if (currentFace == 3) return;
            Hide(onion.object);
            ReplaceWith(_kidFaces[currentFace], _kidFaces[currentFace + 1]);
            ++currentFace;
            _bounceSFX.Play();
            if (currentFace != 3) return Say(_kidLion, currentFace == 1 ? "Sniff. That's nothing!" : "I'm NOT crying!");
            _cryingSFX.Play();
            MoveToX(_motherLion, -1.1f, 1).OnComplete([this] {
                ReplaceWith(_kidFaces[3], _kidFaces[0]);
                Say(_kidLion, "Mum!");
                Win(3);
                WaitAndDo(1.3f, [this] {         // onions make no exceptions
                    Show(tears);
                    _cryingSFX.Play();
                    Say(_motherLion, "I'm NOT crying!");
                });
                zebra->scale.x = -1;
                MoveBy(zebra, {7, 0.2f}, 1.2f).SetEase(Ease::InQuad).SetDelay(0.4f);
            });
        };
    }
};
