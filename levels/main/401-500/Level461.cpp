// Three fires for three campers. Then a fourth one comes out of the bush, and he is freezing as well.
#include "levels/Camper.h"

class Level461 : public MainLevelBase {
    FIELD(std::vector<Camper>, campers);         // the last one is the bear
    FIELD(std::vector<Dragger*>, fires);
    FIELD(Swiper*, bush);
    FIELD(SceneObject*, hedgehog);
    FIELD(SoundGroup, _snoringLoopSFX, _coldLoopSFX, _rustleSFX);

    Sound snoringLoopResult, coldLoopResult;
    bool _isBearOut = false;

    void OnCreate() override {
        coldLoopResult = _coldLoopSFX.Start();
        Bear()->SetEnabled(false);
        bush->onSwiped += [this] { ComeOut("Brrr! And who thinks of me?"); };
        auto* walker = campers.back().triggerEmitter->Get<Dragger>();
        walker->onDragStarted += [this] { campers.back()._coldTween.front().Pause(); };
        walker->onDragEnded += [this, walker] {
            if (walker->WayFromHome() < 0.1f) return;        // only tapped
            bool isByFire = false;
            for (Dragger* fire : fires) {
                Vec2 at = fire->object->WorldAt();
                bool isMeant = Distance(Input::At(), at) < 0.9f;
                if (isMeant) MoveToY(fire, -2.25f, 0.2f);    // he can't come down to it
                isByFire |= isMeant || (at.y > -2.7f && std::abs(at.x - walker->object->WorldAt().x) < 1.7f);
            }
            if (!isByFire && walker->WayFromHome() > 0.5f) Answer(campers.back().triggerEmitter, "poke");
            WaitAndDo(0.3f, [this, walker] { if (!campers.back().IsDone()) walker->ResetPosition(); });
        };
        for (Dragger* fire : fires) {
            // In front of the sleeping bags, never onto them. Who moves it along the ground means that, too.
            fire->onDragEnded += [this, fire, home = fire->object->WorldAt()] {
                Vec2 at = fire->object->WorldAt();
                if (Distance(at, home) < 0.1f) return;       // only tapped
                bool isBrought = at.y > -2.7f || std::abs(at.x - home.x) > 0.25f;
                if (isBrought) MoveToY(fire, -2.25f, 0.25f);
                if (isBrought && at.x > 1.3f && !_isBearOut) ComeOut("Aaah … Somebody thinks of me!");
                WaitAndDo(0.3f, [this] { Check(); });
            };
        }
        for (Camper& camper : campers) {
            camper.Cold();
            camper.triggerEmitter->OnEnter("CustomTag1", [this, &camper] {
                camper.Sleep();
                if (!snoringLoopResult.IsPlaying()) snoringLoopResult = _snoringLoopSFX.Start();
                Check();
            });
            camper.triggerEmitter->OnExit("CustomTag1", [this, &camper] {
                camper.Cold();
                if (std::ranges::none_of(campers, &Camper::IsDone)) snoringLoopResult.Stop();
            });
        }
    }

    // He can't be warmed while nobody knows of him.
    Collider* Bear() { return campers.back().triggerEmitter->Get<Collider>(); }

    void Check() {
        if (std::ranges::any_of(fires, &Dragger::IsDragging)) return;  // it only comes past
        if (std::ranges::all_of(campers, &Camper::IsDone)) {
            coldLoopResult.Stop();
            if (!IsOver) Feast();
        } else if (std::ranges::count_if(campers, &Camper::IsDone) == 3) {
            const char* words = "Brrr! And who thinks of me?";
            ComeOut(words);
            if (Bear()->IsEnabled()) Say(std::ranges::find_if_not(campers, &Camper::IsDone)->triggerEmitter, words);
        }
    }

    // All asleep? Then the marshmallows are his.
    Task<> Feast() {
        Win(3);
        co_await Seconds(0.7f);
        Show(hedgehog);
        co_await JumpTo(hedgehog, {0.1f, -3}, 0.4f, 3, 1);
        Say(hedgehog, "Sssh! More marshmallows for me!");
    }

    Task<> ComeOut(const char* words) {
        if (std::exchange(_isBearOut, true)) co_return;
        _rustleSFX.Play();
        co_await ShakePlace(bush, 0.3f, {0.1f, 0.05f});
        MoveBy(bush, {2.2f, 0}, 0.6f).SetEase(Ease::InQuad);
        Say(campers.back().triggerEmitter, words);
        co_await Seconds(0.1f);                  // quick hands take him already
        Bear()->SetEnabled(true);
    }
};
