// Four buds in the dark. Nobody knows yet which one will be the biggest.
#include "game/play/Level.h"

class Level520 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(std::vector<Toucher*>, flowers);
    FIELD(TriggerEmitter*, trigEmitter);
    FIELD(Dragger*, sun);
    FIELD(SceneObject*, bee);
    FIELD(Drawable*, day, hill, hillTop);
    FIELD(PictureName, flowerOpen);
    FIELD(SoundGroup, riseSFX, bloomSFX);

    bool _flowersReady = false;

    void OnStart() override {
        for (size_t i = 0; i < flowers.size(); ++i) flowers[i]->onPress += [this, i] { Choose(i); };
        trigEmitter->OnEnter("Object", [this] {
            if (sun->isActive) Rise();
        });
    }

    void Choose(size_t i) {
        if (IsOver) return;
        if (!_flowersReady) {                        // nobody can know it yet
            static constexpr const char* dreams[] = {"Zzz … it's still dark …", "Zzz … I look big lying down …", "Zzz … just you wait …", "Zzz … wake me at noon …"};
            Say(flowers[i], sun->isActive ? dreams[i] : "Wait! I'm still stretching!");
            return;
        }
        bool isRight = i == 2;
        _mirsaAnimController->PlayStandardAnim(isRight ? "level1_mirsa_happy" : "level1_mirsa_wrong");
        Say(flowers[i], isRight ? "Surprise!" : "Thanks! But look to the side.");
        if (isRight) ScaleTo(flowers[i], 2.1f, 0.5f).SetEase(Ease::OutBack);
        isRight ? Win(0.3f) : Fail(0);
    }

    Task<> Rise() {
        sun->CancelDrag(false);
        sun->isActive = false;
        riseSFX.Play();
        MoveTo(sun, trigEmitter->object->WorldAt(), 0.3f);
        for (SceneObject* one : {sun->object, bee, _mirsaAnimController->object}) AnswerLater(one);
        FadeTo(day, 1, 1);
        ColorTo(hill, Color::Hex(0x8CCB5E), 1);
        ColorTo(hillTop, Color::Hex(0x7AB950), 1);
        co_await Seconds(1);
        for (size_t i = 0; i < flowers.size(); ++i) {
            flowers[i]->Get<Picture>()->Become(flowerOpen);
            flowers[i]->object->scale = {0.3f, 0.3f};
            ScaleTo(flowers[i], i == 2 ? 1.7f : Random::Range(0.75f, 1.05f), 1).SetEase(Ease::OutBack).SetDelay(i == 2 ? 1.2f : 0);
        }
        bloomSFX.Play();
        co_await Seconds(0.4f);
        _flowersReady = true;
    }
};
