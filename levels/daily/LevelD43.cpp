// Yotto crosses a river in five hops. One stone lies there already, and so does a turtle. Two stones lie about, and the last one
// still sits in the wall, where he can kick it out himself.
#include "game/play/Level.h"

class LevelD43 : public MainLevelBase {
    FIELD(Toucher*, _crack, called);
    FIELD(Swiper*, crackSwiper);
    FIELD(std::vector<TriggerEmitter*>, _rockPos);
    FIELD(SceneObject*, wall, _crackObj, _fallenRock, _wallRock, _man, _lastPos, dry, cheering, kicking, turtle, shoes, riverStone);
    FIELD(Dragger*, yotto);
    FIELD(std::vector<Dragger*>, stones);
    FIELD(SoundGroup, kickSFX, crackSFX, fallSFX, stoneSFX, hopSFX);

    size_t _next = 0;                            // the stone that he hops to
    std::array<SceneObject*, 3> _behind{};       // the stones in the first places
    int _knocks = 0;
    bool _isHopping = false, _isCalled = false;

    void OnStart() override {
        _behind[1] = riverStone;
        for (size_t i = 0; i < _rockPos.size(); ++i) {
            if (!_rockPos[i]->isActive) continue;    // a stone lies there from the start
            _rockPos[i]->Get<Picture>()->SetEnabled(false);
            _rockPos[i]->OnEnter("Object", [this, i](Collider& stone) { Put(stone.object, i); });
        }
        for (Dragger* stone : stones) stone->onDragEnded += [this, stone] {
            if (stone->WayFromHome() > 0.5f) Sink(stone->object);
            if (Distance(stone->object->WorldAt(), _wallRock->WorldAt()) < 1) Loosen();  // thrown at it
        };
        _crack->onClick += [this] { Loosen(); };
        auto pull = [this] {                     // like a tooth
            _knocks = 2;
            Loosen();
        };
        crackSwiper->onSwiped += pull;
        _crack->GetOrAdd<ShakeDetector>()->onShake += pull;
        called->onRelease += [this] {            // pulled there while he was still hopping
            if (IsAtWall() || !Input::IsAt(_wallRock, 1.2f)) return;
            if (_isHopping) _isCalled = true;
            else GoAndKick();
        };
        yotto->onDragEnded += [this] {
            if (_crack->isActive && IsAtWall()) Kick();
            else if (yotto->WayFromHome() > 0.45f) Answer(_man, "poke");  // he won't be carried
        };
    }

    // Also at its foot.
    bool IsAtWall() const { return _man->WorldAt().x < -1.85f || Distance(_man->WorldAt() + Vec2{0, 0.8f}, _wallRock->WorldAt()) < 1.7f; }

    Task<> GoAndKick() {
        if (!_crack->isActive) co_return;
        co_await JumpTo(_man, _wallRock->WorldAt() + Vec2{0.7f, -0.9f}, 0.5f, 1, 0.5f);
        Kick();
    }

    Task<> Kick() {
        yotto->isActive = false;
        ReplaceWith(dry, kicking);
        kickSFX.Play();
        Answer(_man, "_wallRock");
        co_await Seconds(0.5f);
        _knocks = 2;
        Loosen();
        co_await Seconds(0.7f);
        ReplaceWith(kicking, dry);
        if (_isHopping) co_return;
        yotto->isActive = true;
        yotto->ResetPosition();
    }

    Task<> Loosen() {
        if (!_crack->isActive) co_return;
        Show(_crackObj);
        crackSFX.Play();
        ScaleTo(_crackObj, 0.6f + 0.2f * float(++_knocks), 0.2f);
        ShakePlace(_wallRock, 0.4f);
        if (_knocks < 3) {
            Answer(wall, "_crack");
            co_return;
        }
        _crack->isActive = false;                // it falls only once
        co_await Seconds(0.4f);
        co_await MoveTo(_wallRock, _fallenRock->WorldAt(), 1).SetEase(Ease::OutBounce);
        fallSFX.Play();
        ReplaceWith(_wallRock, _fallenRock);
    }

    // Anywhere in the river or on its edge will do: it rolls to the nearest place.
    void Sink(SceneObject* stone) {
        Vec2 at = stone->WorldAt();
        if (at.x < -1.2f || at.y < -2.7f || at.y > 0.5f) return;
        auto away = [&](size_t place) { return _rockPos[place]->isActive ? Distance(at, _rockPos[place]->object->WorldAt()) : 99; };
        size_t nearest = std::ranges::min(std::array<size_t, 3>{0, 2, 4}, {}, away);
        if (_rockPos[nearest]->isActive) Put(stone, nearest);
    }

    // In any order; he hops as far as the stones lead.
    void Put(SceneObject* stone, size_t place) {
        if (!stone->IsShown()) return;           // it lies in another place already
        if (place < _behind.size()) _behind[place] = stone;
        Hide(stone);
        stoneSFX.Play();
        _rockPos[place]->Get<Picture>()->SetEnabled(true);
        _rockPos[place]->isActive = false;
        if (_isHopping) return;
        _isHopping = true;
        yotto->CancelDrag(true);
        yotto->isActive = false;
        Hop();
    }

    // Who has hopped over a stone can have it in front of him again.
    void FreeStones() {
        for (size_t i = 0; i < _behind.size(); ++i) {
            _rockPos[i]->Get<Picture>()->SetEnabled(false);
            _behind[i]->SetWorldAt(_rockPos[i]->object->WorldAt());
            Show(_behind[i]);
            _behind[i]->Get<Dragger>()->UpdateAutoResetPosition();
        }
    }

    Task<> Hop() {
        for (; _next < _rockPos.size() && !_rockPos[_next]->isActive; ++_next) {
            if (_next + 1 == _rockPos.size()) Win(3.3f);
            hopSFX.Play();
            co_await JumpTo(_man, _rockPos[_next]->object->WorldAt(), 0.25f, 1, 0.7f);
            if (_rockPos[_next]->object == turtle) Answer(turtle, "_man");
        }
        yotto->isActive = _next < _rockPos.size();
        yotto->UpdateAutoResetPosition();
        _isHopping = false;
        if (_next + 1 == _rockPos.size()) FreeStones();
        if (std::exchange(_isCalled, false)) GoAndKick();
        else if (std::ranges::count(_rockPos, true, &TriggerEmitter::isActive) == 1) Answer(_man, "_rockPos");
        if (_next < _rockPos.size()) co_return;
        ScaleTo(_man, 0.4f, 0.5f);
        co_await JumpTo(_man, _lastPos->WorldAt(), 0.25f, 1, 1);
        ReplaceWith(dry, cheering);
        Show(shoes);
        Answer(_man, "hut");
    }
};
