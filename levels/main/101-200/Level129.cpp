// A screen that looks through everything. Mum hides something behind her back.
#include "game/play/Level.h"

class Level129 : public MainLevelBase {
    FIELD(TriggerEmitter*, _momXray);
    FIELD(Dragger*, _xray);
    FIELD(Swiper*, mum);
    FIELD(CharacterAnimController*, andy);
    FIELD(SceneObject*, hiddenGift, gift, cake, innocent, caught);
    FIELD(SoundGroup, xRayLoopSFX, findSFX);

    Sound xrayLoopSound;
    bool _isPulled = false, _isSeen = false;

    void OnStart() override {
        _xray->onDragStarted += [this] {
            WaitAndDo(0.2f, [this] {
                xrayLoopSound.Stop();
                if (_xray->IsDragging) xrayLoopSound = xRayLoopSFX.Start();
            });
        };
        _xray->onDragEnded += [this] {
            xrayLoopSound.FadeOut(0.3f);
            if (_xray->WayFromHome() < 0.1f) Answer(_xray, "poke");
        };
        _momXray->OnEnter("CustomTag1", [this] { Find(); });
        mum->onSwiped += [this] { Pull(); };
        mum->GetOrAdd<Toucher>()->onClick += [this] {  // who has seen it in passing can point at her
            if (_isSeen) Find();
            else Answer(mum, "poke");
        };
    }

    void OnFrame() override {
        if (Distance(_xray->object->WorldAt(), _momXray->object->WorldAt()) < 0.6f) _isSeen = true;
    }

    // Who pulls her away twice suspects her. Who takes her to the screen, or has seen it in passing, is right at once.
    Task<> Pull() {
        Vec2 to;
        for (; !Input::Touches().empty(); co_await NextFrame()) to = Input::At();
        if (std::exchange(_isPulled, true) || _isSeen || Distance(to, _xray->object->WorldAt()) < 0.8f) Find();
        else Say(innocent, "La la la.");
    }

    void Find() {
        if (IsOver) return;
        _xray->isActive = false;
        _xray->CancelDrag();
        MoveTo(_xray, _momXray->object->WorldAt(), 0.3f);
        HandOver();
        xrayLoopSound.Stop();
        findSFX.Play();
    }

    // Now that somebody looks, there is more to be seen in her.
    Task<> HandOver() {
        Win(4);
        co_await Seconds(0.8f);
        ReplaceWith(hiddenGift, gift);
        co_await JumpTo(gift, andy->object->WorldAt() + Vec2{0.1f, 0.5f}, 0.6f, 1, 0.7f);
        andy->PlayAnim("cheering");
        Show(cake);
        ReplaceWith(innocent, caught);
        co_await Seconds(0.4f);
        Say(andy, "And there is my cake!");
    }
};
