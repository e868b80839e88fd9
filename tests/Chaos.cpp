// Levels hide, destroy, copy, hang about and stop things in the middle of anything. Here everything that happens may do any
// of that to anybody, while random fingers play. Nothing is expected but that the game goes on; a crash names the seed.
#include <gtest/gtest.h>

#include "engine/touch/RandomHand.h"
#include "puzzle/Tools.h"

namespace {
// Rolls 0 to sides - 1, so the result can serve as an index. The callbacks of a Rascal roll for
// mischief, mischief rolls for two objects and a deed, and deeds set off callbacks, tweens and
// routines that lead back to mischief. Engine::Reset(seed) comes before each run, so adding,
// dropping or moving a roll changes what an old seed plays.
int Dice(int sides) { return Random::Range(0, sides); }
template <class T> T* Any(const std::vector<std::unique_ptr<T>>& all) { return all.empty() ? nullptr : all[size_t(Dice(int(all.size())))].get(); }

// These handles are kept even when the tween or routine has ended or its object is gone, so that
// later deeds also kill, restart or cancel such leftovers.
std::vector<Tween> s_tweens;
std::vector<RoutineHandle> s_routines;
int s_inside = 0;                                // mischief made in the middle of mischief
void MakeMischief(Scene* scene);

class Rascal : public Component {
public:
    void OnCreate() override { Maybe(); }
    void OnStart() override { Maybe(); }
    void OnShown() override { Maybe(); }
    void OnHidden() override { Maybe(); }
    // This is asked each frame, so it is made rarer: 1 in 20 here and 1 in 2 in Maybe() give one
    // deed in about 40 frames.
    void OnFrame() override { if (Dice(20) == 0) Maybe(); }
    void OnPhysicsStep() override { if (Dice(20) == 0) Maybe(); }
    void OnAfterFrame() override { if (Dice(20) == 0) Maybe(); }
    void OnDestroy() override { Maybe(); }
    void OnTriggerEnter2D(Collider&) override { Maybe(); }
    void OnTriggerExit2D(Collider&) override { Maybe(); }
    void OnCollisionEnter2D(const Collision&) override { Maybe(); }
    void OnCollisionExit2D(const Collision&) override { Maybe(); }
    void OnPointerEnter(const Touch&) override { Maybe(); }
    void OnPointerExit(const Touch&) override { Maybe(); }
    // Nothing may follow the call, because the deed can remove this very component.
    void Maybe() { if (Dice(2)) MakeMischief(object->scene); }

    // A nested walk gets a smaller count, rounded down, so the nesting ends: 5 steps lead to 2,
    // then 1, then 0, and a walk of no steps is over at once.
    Task<> Wander(int steps) {
        for (; steps > 0; --steps) {
            switch (Dice(5)) {
                case 0: co_await Seconds(0.05); break;
                case 1: co_await NextPhysicsStep(); break;
                case 2: co_await MoveBy(object, {0.1f, 0}, 0.1f); break;
                case 3: co_await Wander(steps / 2); break;
                case 4: co_await Together(Wander(steps / 3), Wander(steps / 3), TurnBy(object, 9, 0.1f)); break;
            }
            Maybe();
            if (Dice(50) == 0) throw std::runtime_error("tired");
        }
    }
};
COMPONENT(Rascal)

void MakeMischief(Scene* scene) {
    SceneObject *one = Any(scene->Objects()), *other = Any(scene->Objects());
    // Deeds set off callbacks that do more deeds, so they may nest four deep and no further;
    // otherwise hiding and showing could call each other without end. The root is left alone. One
    // and other may be the same object, which is a case worth trying too.
    if (s_inside > 3 || scene->IsUnloading() || one == scene->root || other == scene->root) return;
    // The destructor counts down even if a deed throws. Otherwise the depth would stay too high,
    // and after a few such deeds all mischief would stop.
    struct Inside { Inside() { ++s_inside; } ~Inside() { --s_inside; } } inside;
    // This holds the scene pointer by value, because tweens and routines call it after this
    // function has returned. The deeds may hold references, as the chosen one runs before that.
    auto again = [scene] { MakeMischief(scene); };
    auto* rascal = one->Get<Rascal>();
    auto* dragger = one->Get<Dragger>();
    auto* body = one->Get<Body>();
    Component* component = Any(one->Components());
    // Destroy needs more than 20 objects and Copy fewer than 60, so the yard neither empties nor
    // floods. A scale can become 0 or -1, which is flat or mirrored. Unloading is one of 26 deeds
    // and then happens once in 100, so about once in 2600 deeds.
    const std::function<void()> DEEDS[] = {
        [&] { one->Hide(); },
        [&] { one->Show(); },
        [&] { ReplaceWith(one, other, Dice(2)); },
        [&] { if (scene->Objects().size() > 20) one->Destroy(); },
        [&] { if (scene->Objects().size() < 60) scene->Copy(one, Dice(2) ? other : nullptr); },
        [&] { one->SetParent(Dice(2) ? other : nullptr); },
        [&] { one->SetPlaceAmongSiblings(Dice(5)); },
        [&] { one->at = {float(Dice(5) - 2), float(Dice(5) - 2)}; },
        [&] { one->scale = {float(Dice(3) - 1), 1}; },
        [&] { Contacts::Swept(*one, {float(Dice(5) - 2), 0}); },
        [&] { if (component) component->SetEnabled(Dice(2)); },
        [&] { if (component) one->Remove(component); },
        [&] { one->GetOrAdd<Rascal>(); },
        [&] { one->GetOrAdd<Dragger>(); },
        [&] { if (dragger) Dice(2) ? dragger->ResetPosition() : dragger->CancelDrag(Dice(2)); },
        [&] { if (dragger) dragger->isActive = Dice(2); },
        [&] { if (body) body->SetType(BodyType(Dice(3))); },
        [&] { if (rascal) s_routines.push_back(rascal->Wander(5).Handle()); },
        [&] { if (rascal) s_routines.push_back(WaitAndDo(rascal, 0.1f, again)); },
        [&] { if (!s_routines.empty()) Random::Pick(s_routines)->Cancel(); },
        [&] { s_tweens.push_back(MoveTo(one, {1, float(Dice(4))}, 0.3f).OnComplete(again).OnKill(again)); },
        [&] { s_tweens.push_back(Sequence().Append(ScaleTo(one, 0, 0.1f)).Join(TurnBy(other, 30, 0.1f)).Call(again).SetLoops(3, Loop(Dice(3)))); },
        [&] { if (!s_tweens.empty()) Random::Pick(s_tweens).Kill(Dice(2)); },
        [&] { if (!s_tweens.empty()) Random::Pick(s_tweens).Restart(); },
        [&] { Tweens::Kill(one, Dice(2)); },
        [&] { if (Dice(100) == 0) UnloadScene(scene); },
    };
    DEEDS[Dice(std::size(DEEDS))]();
}

// The bird and the key refer to the cat by name, so it can't be renamed alone. Everything but the
// ground carries a Rascal, and so do the paw and the ear.
const char* const YARD = R"(
scene:
  ground: {at: [0, -3], area: {box: [9, 1], solid: yes}}
  cat: {shape: [1, 1], at: [-1, 0], Rascal: {}, Dragger: {autoResetPositionOnRelease: yes}, Toucher: {bounceOnClick: yes}, TriggerEmitter: {}, parts: {paw: {shape: [0.5, 0.5], Rascal: {}, Toucher: {}}}}
  dog: {shape: [1, 1], at: [1, 0], Rascal: {}, DraggerMultiDrag: {}, SortingGroup: {}, parts: {ear: {shape: [0.5, 0.5], Rascal: {}, Toucher: {}}}}
  box: {each: [[0, 1], [0.5, 2], [0.2, 3]], area: {box: [0.6, 0.6], solid: yes}, Body: {}, Dragger: {useRigidbody2D: yes}, Rascal: {}, TriggerEmitter: {}}
  lamp: {at: [2, 1], area: {circle: 0.3, solid: yes}, Body: {}, Hinge: {at: [-0.5, 0]}, Rascal: {}}
  wheel: {at: [-2, 1], area: {circle: 0.6}, Rotator: {clampAngle: no}, SnapWhenRotating: {}, Rascal: {}, TweenAnimation: {to: [1, 0], by: yes, loops: -1, loop: Yoyo}}
  balloon: {at: [-2, -1], shape: [1, 1], Pincher: {}, Swiper: {}, Rascal: {}}
  rope: {at: [2, -1], picture: plank, size: [1, 1], Stretcher: {maxSize: [3, 3]}, Rascal: {}}
  bird: {at: [1, 2], shape: [1, 1], ChangeOrderInLayerWhenDragging: {}, RotateWhenDragging: {}, Follower: {target: cat}, Rascal: {}}
  key: {hidden: yes, at: [0, -1], shape: [1, 1], Snapper: {snapConfigs: [{triggerEmitter: cat, deactivateDraggerOnSnap: no}]}, Rascal: {}}
)";
}

TEST(Chaos, AnythingMayHappenInTheMiddleOfAnything) {
    for (uint64_t seed = 1; seed <= 40; ++seed) {
        std::cerr << "seed " << seed << "\n";
        Engine::Reset(seed);
        Scene* scene = LoadSceneText(YARD);
        RandomHand hand(*scene, seed);
        // 300 frames of 1/60 second are five seconds. A run ends sooner when a deed has unloaded
        // the last scene.
        for (int frame = 0; frame < 300 && !Scene::All().empty(); ++frame) {
            hand.Frame();
            Engine::Frame(1 / 60.0f);
            SeenInOrder();
            // The condition asks whether the values are not small, instead of whether they are
            // large, because comparisons with NaN are false: this way a NaN is put right too.
            for (Scene* one : Scene::All())      // what hangs on flat things can grow beyond all numbers
                for (auto& object : one->Objects())
                    if (!(Length(object->scale) < 100 && Length(object->at) < 1000)) object->scale = {1, 1}, object->at = {};
        }
        // Old handles must not reach the next seed, or its deeds would depend on the run before
        // and the seed alone wouldn't repeat them.
        s_tweens.clear();
        s_routines.clear();
    }
    Engine::Reset();
}
