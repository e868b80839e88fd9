// A boy who doesn't smile for any photo, but his soles are ticklish.
#include "game/play/Level.h"

class Level274 : public MainLevelBase {
    FIELD(TriggerEmitter*, feetTE);
    FIELD(Dragger*, nose, book);
    FIELD(Toucher*, camera, soles);
    FIELD(std::vector<SceneObject*>, boyFaces);
    FIELD(SceneObject*, smithAngryFace, smithHappyFace, boots, photo, flash);
    FIELD(SoundGroup, _smileSFX, _brushSFX);
    FIELD(float, mousePosThreshold) = 0.016f;    // a stroke moves at least so far in a step
    FIELD(float, timerMax) = 0.6f;

    Sound brushSoundLoopResult;
    Vec2 lastMousePos;
    bool isPressingFeet = false;
    float laughTimer = 0;
    size_t boyState = 0;

    void OnCreate() override {
        brushSoundLoopResult = _brushSFX.Start();
        brushSoundLoopResult.SetVolume(0);
        camera->onClick += [this] {
            if (boyState == 1 && !IsOver) Laugh();
        };
        soles->onRelease += [this] {
            if (!IsOver && boyState == 1) Say(boyFaces[1], "Hee hee … not again!");
            else Tickle();
        };
        soles->Get<Swiper>()->onSwiped += [this] { Tickle(); };  // a stroke may begin beside them
        boots->Get<Dragger>()->onDragEnded += [this] {  // pulled straight up, they would fall onto his feet again
            if (!IsBarefoot()) return;
            AnswerLater(boyFaces[0]);
            Vec2 feet = feetTE->object->WorldAt(), way = boots->WorldAt() - feet;
            if (std::abs(way.x) < 0.7f && way.y > 0) MoveTo(boots, feet - Vec2{0, 0.8f}, 0.4f).SetEase(Ease::InQuad);
        };
        for (Dragger* toy : {nose, book})        // they tickle, too
            toy->onDragEnded += [this, toy] {
                if (Distance(toy->object->WorldAt(), feetTE->object->WorldAt()) < 1) Tickle();
            };
        feetTE->OnEnter("CustomTag2", [this] { Tickle(); });
        feetTE->OnStay("CustomTag2", [this] { isPressingFeet = IsBarefoot(); });
        feetTE->OnExit("CustomTag2", [this] {
            isPressingFeet = false;
            if (!IsOver && boyState == 1) Say(boyFaces[1], "Hee hee … not again!");
        });
    }

    void Tickle() {
        if (!IsBarefoot() || boyState != 0 || IsOver) return;
        Say(boyFaces[0], "Hee hee … stop it!");
        Smile();
    }

    // Whatever made him smile: the photographer has waited for it.
    void Smile() {
        Look(1);
        WaitAndDo(1.5f, [this] { if (!IsOver) Laugh(); });
    }

    void Laugh() {
        Look(2);
        ReplaceWith(smithAngryFace, smithHappyFace);
        _smileSFX.Play();
        brushSoundLoopResult.Stop();
        TakePhoto();
    }

    // Boots that have fallen back onto his feet cover them again; toes that look out are enough.
    bool IsBarefoot() const { return Distance(boots->WorldAt(), feetTE->object->WorldAt()) > 0.35f; }

    void Look(size_t state) {
        boyState = state;
        for (size_t i = 0; i < boyFaces.size(); ++i) i == state ? Show(boyFaces[i]) : Hide(boyFaces[i]);
    }

    void OnPhysicsStep() override {
        if (IsOver) return;
        bool isTickled = isPressingFeet || (soles->IsPressing && IsBarefoot());  // a finger does as well
        bool isStroke = isTickled && Distance(Input::At(), lastMousePos) > mousePosThreshold;
        brushSoundLoopResult.SetVolume(isStroke ? 1 : 0);
        if (!isStroke) return;
        laughTimer += Time::STEP;
        lastMousePos = Input::At();
        if (boyState == 0 && laughTimer > timerMax / 2) Smile();
        if (boyState != 1 || laughTimer <= timerMax) return;
        Laugh();
    }

    Task<> TakePhoto() {
        Win(3);
        co_await Seconds(0.7f);
        Show(flash);
        FadeTo(flash->Get<Drawable>(), 0, 0.5f);
        Show(photo);
        co_await ScaleTo(photo, 0.2f, 0.5f).SetEase(Ease::OutBack).From();
        Say(smithHappyFace, "Perfect! … Oh.");
    }
};
