// Scales for a man whom a strong woman wants to lift. Six things come off, and the last of them looks like hair.
#include "game/play/Level.h"

class Level498 : public MainLevelBase {
    FIELD(TriggerEmitter*, clothesOffTE);
    FIELD(std::vector<SceneObject*>, clothes, clothesAnimations);  // as he wears them, and as they fall
    FIELD(std::vector<Vec2>, floorPlaces);
    FIELD(Dragger*, hairBandDragger);
    FIELD(Text*, weightText);
    FIELD(int, initialWeight) = 0;
    FIELD(SceneObject*, heavy);
    FIELD(SceneObject*, turviWorry, turviHappy, zezidWorry, zezidHappy);
    FIELD(SoundGroup, _tearSFX, _suckPopSFX, _bearHappySFX, _womanHappySFX);

    int currentWeight = 0;

    void OnStart() override {
        currentWeight = initialWeight;
        UpdateText(false);
        clothesOffTE->onTriggerEnter2D += [this](Collider& other) {
            auto piece = std::find(clothes.begin(), clothes.end(), other.object);
            if (piece != clothes.end()) TakeOff(size_t(piece - clothes.begin()));
        };
        SceneObject* hair = hairBandDragger->object->Parts()[0];
        hairBandDragger->onDragStarted += [hair] { Hide(hair); };
        hairBandDragger->onPositionReset += [hair] { Show(hair); };
        hairBandDragger->onDragEnded += [this, hair] {    // a tap moves nothing, so nothing slides home
            if (Distance(hairBandDragger->object->WorldAt(), hairBandDragger->InitialPosition) < 0.01f) Show(hair);
        };
    }

    void TakeOff(size_t i) {
        SceneObject* falling = clothesAnimations[i];
        falling->SetWorldAt(clothes[i]->WorldAt());
        Show(falling);
        JumpTo(falling, floorPlaces[i], 0.3f, 1, 0.6f);
        --currentWeight;
        Hide(clothes[i]);
        AnswerLater(heavy);
        UpdateText(true);
        if (currentWeight == 98) {
            MakeHappy();
            Win(1);
        }
        (i == 1 || i == 4 || i == 5 ? _suckPopSFX : _tearSFX).Play();
    }

    void UpdateText(bool animate) {
        weightText->Set(std::to_string(currentWeight));
        if (animate) ScaleBy(weightText, {0.5f, 0.5f}, 0.3f).SetEase(Ease::InOutQuad).SetLoops(2, Loop::Yoyo);
    }

    void MakeHappy() {
        HideAll(std::vector{turviWorry, zezidWorry});
        ShowAll(std::vector{turviHappy, zezidHappy});
        _bearHappySFX.Play();
        _womanHappySFX.Play();
    }
};
