// A bird flies about with a ribbon. Who stands on enough crates can catch it.
#include "game/play/Level.h"

class Level160 : public MainLevelBase {
    FIELD(TriggerEmitter*, _kidTE);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(std::vector<Dragger*>, _boxes);
    FIELD(SceneObject*, _band, loot, thief);
    FIELD(SoundGroup, _boxSFX);

    static constexpr float GROUND = -3.05f, WALL = 2.75f;
    static constexpr float LOW = -0.9f;          // on one crate: from there nobody gets the ribbon
    static constexpr float WIDE = 1.9f;          // he comes to every pile, even at the edge
    std::vector<Dragger*> _things;               // the crates, and Betty
    Task<> _flight;
    float _standing = 0;                         // seconds

    void OnStart() override {
        _kidTE->OnStay("CustomTag1", [this] { Reach(); });
        for (Dragger* box : _boxes) box->onDragEnded += [this, box] { Land(box); };
        _things = _boxes;
        _things.push_back(_kidTE->Get<Dragger>());
        for (Dragger* thing : _things) {
            thing->onDragStarted += [this] { SetSolid(false); };
            thing->onDragEnded += [this, thing] { PutDown(thing->object); };
        }
        _things.back()->onDragEnded += [this, at = _kidTE->object->WorldAt()]() mutable {
            if (Distance(std::exchange(at, _kidTE->object->WorldAt()), _kidTE->object->WorldAt()) > 0.4f) Mock();
        };
        _flight = Fly();
    }

    // What is carried passes the others, and they stay as they were built.
    void SetSolid(bool isSolid) {
        for (Dragger* thing : _things) {
            thing->Get<Body>()->SetType(isSolid ? BodyType::Dynamic : BodyType::Kinematic);
            if (isSolid) thing->Get<Body>()->Push({0, -0.01f});  // who lost his ground falls
        }
    }

    // It comes to stand on whatever is there. A crate that is pushed under Betty's feet lifts her.
    void PutDown(SceneObject* thing) {
        Vec2 half = thing->Get<Collider>()->box * 0.5f, at = thing->WorldAt();
        at = {std::clamp(at.x, half.x - WALL, WALL - half.x), std::max(at.y, GROUND + half.y)};
        Dragger* betty = _things.back();
        bool isUnderHer = thing != betty->object && betty->object->WorldAt().y > thing->WorldAt().y + 0.3f;  // or at her feet
        auto isInside = [&](Dragger* other) {
            if (isUnderHer && other == betty) return false;
            Vec2 way = other->object->WorldAt() - at, both = half + other->Get<Collider>()->box * 0.5f;
            return other->object != thing && std::abs(way.x) < both.x - 0.05f && std::abs(way.y) < both.y;
        };
        while (std::ranges::any_of(_things, isInside)) at.y += 0.05f;
        thing->SetWorldAt(at);
        if (isUnderHer) return PutDown(betty->object);
        SetSolid(true);
    }

    Task<> Mock() {
        co_await Seconds(1.2f);
        co_await Until([this] { return _standing > 0.25f || IsOver || _things.back()->IsDragging; });  // she may slip off
        if (IsOver || _things.back()->IsDragging) co_return;
        float height = _kidTE->object->WorldAt().y;
        if (height < -2) Say(thief, "Chirp! Too short!");
        else if (height <= LOW) Say(thief, "Higher! Or are you afraid?");
    }

    void OnPhysicsStep() override {
        bool isHeld = std::ranges::any_of(_things, [](auto* thing) { return thing->IsDragging; });
        bool isStill = !isHeld && Length(_kidTE->Get<Body>()->Speed()) < 0.2f;
        _standing = isStill ? _standing + Time::STEP : 0;
    }

    // She must stand there by herself, not hang from a finger or fall past.
    void Reach() {
        if (IsOver || _standing < 0.25f || _kidTE->object->WorldAt().y <= LOW) return;
        ReplaceWith(_faces[0], _faces[1]);
        _flight.Cancel();
        Tweens::Kill(_band);
        loot->SetParent(_kidTE->object);
        MoveLocalTo(loot, {0, 0.85f}, 0.3f);
        TakeCrate();
    }

    // He never leaves empty-handed.
    Task<> TakeCrate() {
        Win(3.8f);
        co_await Seconds(0.9f);
        auto distance = [this](Dragger* box) { return Distance(box->object->WorldAt(), _kidTE->object->WorldAt()); };
        SceneObject* crate = (*std::ranges::min_element(_boxes, {}, distance))->object;
        Say(thief, "Then I'll take this!");
        _band->scale.x = 1;
        co_await MoveTo(_band, crate->WorldAt() + Vec2{-0.95f, 0.1f}, 0.7f);
        crate->Get<Body>()->SetType(BodyType::Kinematic);
        crate->Get<Collider>()->SetEnabled(false);  // and Betty comes down
        MoveToX(_kidTE, (*std::ranges::min_element(_boxes, {}, [&](Dragger* box) {  // not on a mere edge
            return box->object == crate ? 99 : distance(box);
        }))->object->WorldAt().x, 0.3f);
        MoveBy(_band, {-6, 1.5f}, 1.5f).SetEase(Ease::InSine);
        MoveBy(crate, {-6, 1.5f}, 1.5f).SetEase(Ease::InSine);
    }

    Task<> Fly() {
        while (!IsOver)
            for (float way : {-1.0f, 1.0f}) {
                _band->scale.x = -way;
                co_await MoveBy(_band, {way * WIDE, -1}, 1.5f).SetEase(Ease::Linear);
                co_await MoveBy(_band, {way * WIDE, 1}, 1.5f).SetEase(Ease::Linear);
            }
    }

    Task<> Land(Dragger* box) {
        if (!IsOver && Distance(box->object->WorldAt(), _band->WorldAt()) < 1.2f) Answer(_band, "poke");  // thrown at him
        co_await Seconds(0.2f);
        while (Length(box->Get<Body>()->Speed()) > 0.1f) co_await NextFrame();
        _boxSFX.Play();
        Vec2 above = box->object->WorldAt() - _kidTE->object->WorldAt();
        if (!IsOver && std::abs(above.x) < 0.8f && above.y > 0.8f) Answer(_kidTE, "_boxes");
    }
};
