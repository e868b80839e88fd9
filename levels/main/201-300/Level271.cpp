// A man who dreams of a polar bear, for he has no blanket. The bear has it. What else he is given turns up in the dream, too.
#include "game/play/Level.h"

class Level271 : public MainLevelBase {
    FIELD(TriggerEmitter*, man);
    FIELD(SceneObject*, sleepFace, happyFace, dozer, dream, goodDream, _tucked, growler, tourist, shades);
    FIELD(Dragger*, blanket);
    FIELD(std::vector<Dragger*>, gifts);
    FIELD(std::vector<SceneObject*>, dreamt);
    FIELD(SoundGroup, _scaredSFX, _swishSFX);

    void OnCreate() override {
        _scaredSFX.Play();
        man->OnEnter("CustomTag1", [this](Collider& blanket) {
            ReplaceWith(blanket.object, _tucked);
            ReplaceWith(sleepFace, happyFace);
            ReplaceWith(dream, goodDream);
            tourist->scale = growler->scale;     // what he has eaten, he has eaten
            _swishSFX.Play();
            Win(3);
            MoveOver();
        });
        for (size_t i = 0; i < gifts.size(); ++i) gifts[i]->onDragEnded += [this, i] { DreamOf(i); };
        blanket->onDragEnded += [this] {         // taken from the bear, but who gets it?
            if (blanket->WayFromHome() > 1) WaitAndDo(0.1f, [this] { if (!IsOver) Answer(blanket, "poke"); });
        };
        man->Get<ShakeDetector>()->onShake += [this] {
            man->Get<ShakeDetector>()->isActive = false;
            if (!IsOver) Say(dozer, "Zzz … now the ice is cracking … zzz");
        };
    }

    // Holidays are nice, but there's a warm bed down there.
    Task<> MoveOver() {
        co_await Seconds(1.2f);
        shades->SetParent(tourist);
        co_await JumpTo(tourist, {0.55f, -1.35f}, 0.5f, 1, 0.8f);
        Say(tourist, "Move over!");
        gifts[0]->Get<Picture>()->order = 2;     // he has brought his midnight snack
        JumpTo(gifts[0], {0.02f, -1.12f}, 0.8f, 1, 0.6f);
    }

    void DreamOf(size_t i) {
        Vec2 at = gifts[i]->object->WorldAt();
        bool isRinging = gifts[i]->object->name == "clock" && gifts[i]->WayFromHome() < 0.1f;  // heard from everywhere
        if (IsOver || (!isRinging && Distance(at, man->object->WorldAt()) > 1.4f && Distance(at, dream->WorldAt()) > 1.4f)) return;
        for (SceneObject* other : dreamt) Hide(other);
        Show(dreamt[i]);
        Answer(dozer, gifts[i]->object->name);
        if (i == 0 && growler->scale.x < 1.5f) ScaleBy(growler, {0.15f, 0.1f}, 0.4f).SetEase(Ease::OutBack);  // the fish
    }
};
