// A pool with hardly any water. It rises when somebody jumps in, but he has his good shirt on.
#include "game/play/Level.h"

class Level383 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvo);
    FIELD(ZaffiAnimController*, _zaffi);
    FIELD(Swiper*, _turvoSwiper);
    FIELD(Dragger*, cloud, bucket, can);
    FIELD(SceneObject*, _turvoShirt, _turvoJumpPos, _turvoLastPos, _waterSplash, duck, basin, _turvoShadow, _zaffiShadow);
    FIELD(std::vector<SceneObject*>, _poolLowHigh);
    FIELD(Picture*, _turvoBody, _turvoLeftArm, _turvoRightArm);
    FIELD(SoundGroup, _tearSFX, _greedySFX, _splashSFX);

    void OnStart() override {
        _turvo->PlayStandardAnim("level285_tarvo_idle");
        _zaffi->PlayAnim("level285_zaffi_sad");
        cloud->onDragEnded += [this] {               // it rains from high up, too
            if (cloud->object->WorldAt().x > 0.5f) Answer(_zaffi, "cloud");
        };
        for (Dragger* pourer : {bucket, can}) pourer->onDragEnded += [this, pourer] {  // poured from above
            Vec2 at = pourer->object->WorldAt();
            if (at.x > 0 && at.y > -1.3f && at.y < 1) Answer(basin, pourer->object->name);
        };
        _turvoSwiper->swipeOptions[0].onSwiped += [this] {
            for (Vec2 at : {duck->WorldAt(), bucket->InitialPosition})  // it may be on its way back
                if (!Input::Touches().empty() && Distance(Input::Touches()[0].startedAt, at) < 0.4f) return Answer(_turvo, "bucket");
            _turvoSwiper->isActive = false;
            AnswerLater(_turvo);
            Jump();
        };
    }

    Task<> Jump() {
        _turvo->PlayStandardAnim("level285_tarvo_without_clothesa");
        _turvoBody->Become("body/tummy#3D6BD6");
        for (auto* arm : {_turvoLeftArm, _turvoRightArm}) arm->Become("arms/bare");
        Show(_turvoShirt);
        _tearSFX.Play();
        co_await Seconds(1);
        _turvo->PlayStandardAnim("level285_tarvo_jump");
        JumpTo(_turvo, _turvoJumpPos->WorldAt(), 1, 1, 1.7f);
        ScaleTo(_turvo, Vec2{-0.8f, 0.8f}, 1.7f);
        _greedySFX.Play();
        co_await Seconds(1.7);
        _turvo->object->SetWorldAt(_turvoLastPos->WorldAt());
        _zaffi->PlayAnim("level285_zaffi_happy");
        _turvo->PlayStandardAnim("level285_tarvo_happy");
        Show(_waterSplash);
        _splashSFX.Play();
        Hide(_turvoShadow);
        Hide(_zaffiShadow);
        MoveBy(_zaffi, {0, 0.95f}, 0.4f);
        JumpBy(duck, {-0.1f, 1.4f}, 0.8f, 1, 0.6f);
        co_await Seconds(0.1);
        ReplaceWith(_poolLowHigh[0], _poolLowHigh[1]);
        co_await Seconds(0.5);
        Hide(_waterSplash);
        Win(4.2f);
        co_await JumpTo(_turvoShirt, _turvoLastPos->WorldAt() + Vec2{0, 1.75f}, 0.8f, 1, 0.7f);  // the wave has fetched it
        Say(_turvo, "My best shirt! I'm getting out!");
        co_await Seconds(1.3f);
        Rise(0.7f);
        co_await Seconds(0.4f);
        Say(_zaffi, "NO! Sit DOWN!");
        co_await Seconds(0.9f);
        Rise(-0.7f);
        _splashSFX.Play();
    }

    // Without him there's no water.
    void Rise(float way) {
        for (Thing his : {Thing(_turvo), Thing(_turvoShirt)}) MoveBy(his, {0, way}, 0.4f);
        for (Thing floating : {Thing(_zaffi), Thing(duck), Thing(_poolLowHigh[1])}) MoveBy(floating, {0, -way}, 0.4f);
    }
};
