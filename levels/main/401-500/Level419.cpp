// Pieces of road to turn, and a cat who doesn't step on the grass. The first road that she gets leads to a house
// where it smells of fish, too.
#include "game/play/Level.h"

class Level419 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _roads);        // the second and the fourth are bends
    FIELD(SceneObject*, _cat, walker, full, dinner, eaten, home, bus);
    FIELD(Toucher*, underCat);
    FIELD(TriggerEmitter*, _fish);
    FIELD(SoundGroup, _meowingSFX, _popSFX, _eatSFX, bumpSFX, splashSFX, hornSFX);

    static constexpr Vec2 DOOR{-0.7f, -1.95f};
    Vec2 _catLastPos;
    Vec2 _home, _takenAt, _stoodAt;              // _takenAt: the finger, _stoodAt: the cat
    bool _isThere = false, _wantsOnGrass = false, _isWalking = false, _isFlying = false;

    void OnStart() override {
        _catLastPos = _home = _cat->WorldAt();
        for (Toucher* road : _roads) road->onPress += [this, road] { Turn(road); };
        underCat->onPress += [this] { _takenAt = Input::At(), _stoodAt = _cat->WorldAt(); };
        underCat->onRelease += [this] {          // tapped, or pulled where no road is, and not led along
            bool isLed = Distance(_cat->WorldAt(), _stoodAt) > 0.3f || Distance(Input::At(), _takenAt) > 0.7f;
            auto way = [](Toucher* road) { return Distance(road->object->WorldAt(), Input::At()); };
            Toucher* road = *std::ranges::min_element(_roads, {}, way);
            if (road->isActive && (_isWalking || !isLed)) Turn(road);
        };
        _fish->Get<Swiper>()->onSwiped += [this] {
            if (!IsOver) Say(_fish, "I'm glued to the plate. She has to come to me.");
        };
        _fish->Get<Toucher>()->onPress += [this] {     // it lies on a road that somebody has turned away
            if (_roads[4]->isActive && int(std::round(_roads[4]->object->turn / 90)) % 2) Turn(_roads[4]);
        };
        _cat->Get<Dragger>()->onDragEnded += [this] {
            if (!std::exchange(_wantsOnGrass, false) || IsOver) return;
            bool isOnlyHersWrong = IsRoad({{0, 1.25f}, {0, -1.95f}, _fish->object->WorldAt()});
            Say(_cat, isOnlyHersWrong ? "Where does this road go?" : "Not on the grass! It's wet.");
        };
        _fish->OnEnter("Object", [this](Collider& cat) {
            if (IsOver) return;
            cat.Get<Dragger>()->isActive = false;
            cat.Get<Dragger>()->CancelDrag(false);
            if (!std::exchange(_isThere, true)) Eat();
        });
    }

    void Turn(Toucher* road) {
        road->object->turn += 90;
        _popSFX.Play();
        if (!_isWalking && (IsRoad(WayTo(_fish->object->WorldAt())) || IsRoad(WayTo(DOOR)))) Walk();
    }

    Task<> Eat() {
        Tweens::Kill(_cat);
        _eatSFX.Play();
        ReplaceWith(dinner, eaten);
        MoveTo(_cat, _fish->object->WorldAt() - Vec2{0.75f, 0}, 0.25f);
        co_await Seconds(0.6f);
        _meowingSFX.Play();
        ReplaceWith(walker, full);
        Say(_cat, "Next time I'll take the bus.");
        Win(4);
        co_await Seconds(1.2f);
        hornSFX.Play();
        co_await MoveTo(bus, {0.1f, -2.75f}, 1.2f).SetEase(Ease::OutQuad);
        Say(bus, "Last stop! Fish for everybody!");
    }

    std::vector<Vec2> WayTo(Vec2 end) const { return {_cat->WorldAt(), {0, 1.25f}, {0, -1.95f}, end}; }

    bool IsRoad(const std::vector<Vec2>& way) const {
        for (size_t i = 1; i < way.size(); ++i)
            for (int part = 0; part <= 20; ++part)
                if (!IsOnRoad(way[i - 1] + (way[i] - way[i - 1]) * (float(part) / 20))) return false;
        return true;
    }

    void LetPlay(bool can) {
        for (Toucher* road : _roads) road->isActive = can;
        _cat->Get<Dragger>()->isActive = can;
    }

    // While she is on her way the last bend can still be turned.
    Task<> Walk() {
        _isWalking = true;
        LetPlay(false);
        _roads[3]->isActive = true;
        Say(_cat, "Meow! A road!");
        co_await MoveAlong(_cat, {_cat->WorldAt(), {0, 1.25f}, {0, -1}}, 1.5f, PathKind::Straight).SetEase(Ease::Linear);
        Vec2 fish = _fish->object->WorldAt();
        auto leadsTo = [this](Vec2 end) { return IsRoad({_cat->WorldAt(), {0, -1.95f}, end}); };
        if (!leadsTo(fish) && !leadsTo(DOOR)) {  // somebody is turning it, and not so fast
            Say(_cat, "Hey! Where has the road gone?");
            for (int i = 0; i < 40 && !leadsTo(fish); ++i) co_await Seconds(0.1f);
        }
        _roads[3]->isActive = false;
        if (leadsTo(fish)) {
            MoveAlong(_cat, {_cat->WorldAt(), {0, -1.95f}, fish}, 1.2f, PathKind::Straight).SetEase(Ease::Linear);
            co_return;
        }
        if (leadsTo(DOOR)) co_await Visit();
        _roads[3]->isActive = true;
        co_await Seconds(0.8f);
        _isFlying = true;
        co_await JumpTo(_cat, _home, 0.6f, 1, 0.6f);
        _catLastPos = _home;
        _isFlying = _isWalking = false;
        LetPlay(true);
        if (IsRoad(WayTo(_fish->object->WorldAt()))) Walk();
    }

    // In at the door, out at the chimney.
    Task<> Visit() {
        co_await MoveAlong(_cat, {_cat->WorldAt(), {0, -1.95f}, DOOR}, 0.8f, PathKind::Straight).SetEase(Ease::Linear);
        _isFlying = true;
        co_await MoveTo(_cat, home->WorldAt(), 0.4f);
        Hide(walker);
        _roads[3]->isActive = true;              // who has seen the mistake may mend it at once
        Say(home, "Paws off my fish fingers! OUT!");
        bumpSFX.Play();
        co_await ShakePlace(home, 1.2f, {0.08f, 0.04f}, 14, 90, false);
        Show(walker);
        TurnBy(_cat, 720, 0.9f);
        co_await JumpTo(_cat, {-1.6f, -0.4f}, 1.6f, 1, 0.9f);
        splashSFX.Play();
        Say(_cat, "Wet! Wet! WET!");
        co_await Seconds(0.8f);
    }

    bool IsOnRoad(Vec2 place) const {
        constexpr float HALF = 0.82f, WIDE = 0.34f;
        for (size_t i = 0; i < _roads.size(); ++i) {
            Vec2 at = _roads[i]->object->World().Inverse() * place;
            if (std::abs(at.x) > HALF || std::abs(at.y) > HALF) continue;
            bool isBend = i % 2 == 1;
            return isBend ? (std::abs(at.y) < WIDE && at.x > -WIDE) || (std::abs(at.x) < WIDE && at.y < WIDE) : std::abs(at.y) < WIDE;
        }
        return false;
    }

    // She stops where the road ends, however fast she is pulled.
    void OnAfterFrame() override {
        if (_isFlying) return;
        Vec2 to = _cat->WorldAt(), from = _catLastPos;
        int steps = std::max(1, int(Distance(from, to) / 0.05f));
        for (int i = 1; i <= steps; ++i) {
            Vec2 next = from + (to - from) * (float(i) / float(steps));
            if (!IsOnRoad(next)) break;
            _catLastPos = next;
        }
        if (Distance(_catLastPos, to) > 0.4f) _wantsOnGrass = true;
        if (Distance(_catLastPos, to) > 0.001f) _cat->SetWorldAt(_catLastPos);
    }
};
