// A herd of two. Bull and cow know what to do about it, once they meet.
#include "game/play/Level.h"

// Lets bull and cow meet, sends out their calves and wins once the herd is in the pen. Triggers
// and drag ends lead to FallInLove, which switches off both, so that it happens once. From then on
// Catch is reached by releasing a calf, the pen, or a parent with the finger over the pen. Catch
// has its own flag against a second start and hands the calves to JumpInto one by one.
class LevelD13 : public MainLevelBase {
    FIELD(TriggerEmitter*, bullTE, cowTE);
    FIELD(Dragger*, bullDragger, cowDragger);
    FIELD(std::vector<Toucher*>, smallCowTouchers);
    FIELD(std::vector<SceneObject*>, smallCowSpawnPoints, penned);
    FIELD(SceneObject*, pen, barn, heartObject, farmerSad, farmerCounting, farmerHappy, latecomer);
    FIELD(SoundGroup, _sparklessSFX, _popSFX);

    bool _isFollowing = false;
    Dragger* _sent = nullptr;                      // the last one, and where to
    SceneObject* _sentTo = nullptr;
    Vec2 _heartSpawnPoint;

    void OnCreate() override {
        bullTE->OnEnter("CustomTag1", [this] { FallInLove(); });
        cowTE->OnEnter("CustomTag2", [this] { FallInLove(); });
        for (Dragger* one : {bullDragger, cowDragger})
            one->onDragEnded += [this, one] {      // side by side is near enough, or one after the other to the pasture or the barn
                Vec2 at = one->object->WorldAt();
                SceneObject* place = Distance(at, pen->WorldAt()) < 1.7f ? pen : Distance(at, barn->WorldAt()) < 1 ? barn : nullptr;
                // Has to be worked out before the next line overwrites the last one sent. Bull to
                // the barn, then cow to the barn counts; the bull twice does not.
                bool areBothSent = place && place == _sentTo && _sent != one;
                if (place) std::tie(_sent, _sentTo) = std::tuple(one, place);
                if (areBothSent || Distance(bullDragger->object->WorldAt(), cowDragger->object->WorldAt()) < 2.1f) FallInLove();
            };
        pen->Get<Toucher>()->onRelease += [this] {
            // The pen can be touched from the start, so this does nothing until the calves are
            // out.
            if (smallCowTouchers[0]->object->IsShown()) Catch(smallCowTouchers[0]);
        };
        for (Toucher* calf : smallCowTouchers) calf->onRelease += [this, calf] { Catch(calf); };
    }

    Task<> FallInLove() {
        if (!bullTE->isActive) co_return;
        bullDragger->isActive = cowDragger->isActive = bullTE->isActive = cowTE->isActive = false;
        _heartSpawnPoint = (bullDragger->object->WorldAt() + cowDragger->object->WorldAt()) / 2;
        _heartSpawnPoint.x = std::clamp(_heartSpawnPoint.x, -0.4f, 1.4f);
        // With the bull at -1 and the cow at 0.4, the middle is -0.3 and side is -0.65: he goes to
        // -0.95, she to 0.35, and neither has to pass the other.
        float side = bullDragger->object->WorldAt().x < cowDragger->object->WorldAt().x ? -0.65f : 0.65f;
        MoveTo(bullDragger, _heartSpawnPoint + Vec2{side, 0}, 0.3f);
        MoveTo(cowDragger, _heartSpawnPoint - Vec2{side, 0}, 0.3f);
        heartObject->SetWorldAt(_heartSpawnPoint);
        Show(heartObject);
        for (Dragger* one : {bullDragger, cowDragger}) AnswerLater(one);
        _sparklessSFX.Play();
        co_await Seconds(1);
        for (size_t i = 0; i < smallCowTouchers.size(); ++i) {
            // Touchers and spawn points go together by index, so every calf needs a point of its
            // own.
            smallCowTouchers[i]->object->SetWorldAt(_heartSpawnPoint);
            Show(smallCowTouchers[i]);
            MoveTo(smallCowTouchers[i], smallCowSpawnPoints[i]->WorldAt(), 0.4f);
        }
        ReplaceWith(farmerSad, farmerCounting);
        Answer(farmerCounting->Parent(), "poke");
        for (Dragger* parent : {bullDragger, cowDragger})
            parent->GetOrAdd<Toucher>()->onRelease += [this] {   // one of them may lead the way
                if (Input::IsAt(pen, 1.7f)) Catch(smallCowTouchers[0]);
            };
        co_await Seconds(0.8f);
        Hide(heartObject);
    }

    // Where one goes, all the others follow, and their parents come to look after them.
    Task<> Catch(Toucher* first) {
        if (std::exchange(_isFollowing, true)) co_return;
        // The chosen calf comes to the front and jumps first. The others may change their order,
        // which doesn't matter, as JumpInto finds their places by name.
        std::ranges::partition(smallCowTouchers, [&](Toucher* calf) { return calf == first; });
        for (Toucher* calf : smallCowTouchers) {
            calf->isActive = false;
            // Not awaited, so the next calf sets off after a quarter of a second, whether this one
            // has landed or not.
            JumpInto(calf);
            co_await Seconds(0.25f);
        }
        for (Dragger* parent : {bullDragger, cowDragger}) {
            ScaleTo(parent, 0.65f, 0.7f);
            JumpTo(parent, penned[parent == bullDragger ? 1 : 3]->WorldAt() + Vec2{0, 0.35f}, 0.5f, 1, 0.7f);
        }
        ReplaceWith(farmerCounting, farmerHappy);
        Win(4);
        co_await Seconds(1);
        Answer(farmerHappy->Parent(), "penned");
        co_await Seconds(1.2f);
        Show(latecomer);
        _popSFX.Play();
        co_await JumpTo(latecomer, {-0.3f, -2.5f}, 0.4f, 4, 1);
        Answer(farmerHappy->Parent(), "latecomer");
    }

    Task<> JumpInto(Toucher* calf) {
        // Names must end in a digit, from 1 up to the number of places: a calf ending in 3 gets
        // penned[2].
        SceneObject* place = penned[size_t(calf->object->name.back() - '1')];
        _popSFX.Play();
        co_await JumpTo(calf, place->WorldAt(), 0.4f, 2, 0.6f);
        ReplaceWith(calf, place);
    }
};
