// Scales for a man whom a strong woman wants to lift. Everything has to come off but the ring: that is full of air and carries him.
#include "game/play/Level.h"

class Level498 : public MainLevelBase {
    FIELD(TriggerEmitter*, clothesOffTE);
    FIELD(std::vector<SceneObject*>, clothes, clothesAnimations);  // as he wears them, and as they fall
    FIELD(std::vector<Vec2>, floorPlaces);
    FIELD(Dragger*, hairBandDragger, airRing);
    FIELD(Text*, weightText);
    FIELD(int, initialWeight) = 0;
    FIELD(SceneObject*, heavy, light, lifting);
    FIELD(SceneObject*, turviWorry, turviHappy, zezidWorry, zezidHappy);
    FIELD(SoundGroup, _tearSFX, _suckPopSFX, _bearHappySFX, _womanHappySFX);

    static constexpr int RING_CARRIES = 4;
    int currentWeight = 0;
    bool _wearsRing = true;
    Vec2 _ringPlace;

    void OnStart() override {
        _ringPlace = airRing->object->WorldAt();
        airRing->onDrag += [this] { WearRing(Distance(airRing->object->WorldAt(), _ringPlace) < 1); };
        airRing->onDragEnded += [this] {
            Vec2 at = airRing->object->WorldAt();
            if (std::abs(at.x - _ringPlace.x) < 0.95f && at.y < 1.5f) WearRing(true);   // over his head, too
            Vec2 place = _wearsRing ? _ringPlace : Vec2{std::clamp(at.x, -1.9f, 1.9f), 1.75f};  // up it goes
            if (Distance(at, place) > 0.05f) MoveTo(airRing, place, _wearsRing ? 0.2f : 1).SetEase(Ease::OutSine);
        };
        currentWeight = initialWeight;
        UpdateText(false);
        clothesOffTE->onTriggerEnter2D += [this](Collider& other) {
            auto piece = std::find(clothes.begin(), clothes.end(), other.object);
            if (piece != clothes.end()) TakeOff(size_t(piece - clothes.begin()));
        };
        for (size_t i = 0; i < clothes.size(); ++i) {    // let go half-way, it is off as well
            auto* piece = clothes[i]->Get<Dragger>();
            piece->onDragEnded += [this, piece, i] {
                if (clothes[i]->IsShown() && piece->WayFromHome() > 0.4f) TakeOff(i);
            };
        }
        SceneObject* hair = hairBandDragger->object->Parts()[0];
        hairBandDragger->onDragStarted += [hair] { Hide(hair); };
        hairBandDragger->onPositionReset += [hair] { Show(hair); };
        hairBandDragger->onDragEnded += [this, hair] {    // a tap moves nothing, so nothing slides home
            if (hairBandDragger->WayFromHome() > 0.01f) return;
            Show(hair);
            Answer(hairBandDragger, "poke");
        };
    }

    void WearRing(bool isWorn) {
        if (IsOver || _wearsRing == isWorn) return;
        _wearsRing = isWorn;
        currentWeight += isWorn ? -RING_CARRIES : RING_CARRIES;
        _suckPopSFX.Play();
        UpdateText(true);
        if (isWorn) airRing->CancelDrag(false);
        else Say(heavy, "Oof! Why am I getting HEAVIER?");
        CheckWeight();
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
        CheckWeight();
        (i >= 3 ? _suckPopSFX : _tearSFX).Play();
    }

    void CheckWeight() {
        if (currentWeight == 98 + RING_CARRIES && !_wearsRing) Say(heavy, "That's everything! How can I be TOO HEAVY?");
        if (currentWeight != 98) return;
        MakeHappy();
        Win(3.6f);
        ThinkOfCake();
    }

    Task<> ThinkOfCake() {
        co_await Seconds(1);
        Say(light, "Mmmh … and now some CAKE!");
        co_await Seconds(0.9f);
        _tearSFX.Play();
        for (SceneObject* side : {turviHappy, zezidHappy}) {
            ShakePlace(side, 0.9f, {0.05f, 0.02f});
            ScaleTo(side, {1.05f, 0.9f}, 0.4f);
        }
        Say(lifting, "Don't even THINK of it!");
    }

    void UpdateText(bool animate) {
        weightText->Set(std::to_string(currentWeight));
        if (animate) ScaleBy(weightText, {0.5f, 0.5f}, 0.3f).SetEase(Ease::InOutQuad).SetLoops(2, Loop::Yoyo);
    }

    void MakeHappy() {
        HideAll(std::vector{turviWorry, zezidWorry, airRing->object});
        ShowAll(std::vector{turviHappy, zezidHappy});
        _bearHappySFX.Play();
        _womanHappySFX.Play();
    }
};
