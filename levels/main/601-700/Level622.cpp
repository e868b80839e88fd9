// She isn't interested in roses and rings. He has promised her the moon. But somebody was reading by that.
#include "game/play/Level.h"

// Gives the girl the moon, which leaves the owl in the dark, and then finds the owl something to
// read by. There are two endings: JoinThem, when owl and couple come together, and ReadOn, when a
// light is brought. Both set _isReading as their first step, so whichever comes first shuts out
// the other. If the player does nothing, Give calls JoinThem itself after a while.
class Level622 : public MainLevelBase {
    FIELD(Snapper*, moonSnapper);
    FIELD(SceneObject*, glitterParent, manPose1, girlPose1, girlPose2, girlwithManPose, moonObject, dark, owl, guest, shine);
    FIELD(std::vector<Dragger*>, lights);         // what one can read by as well
    FIELD(SoundGroup, sparkleSFX, loveSFX);

    bool _isReading = false;
    Dragger* _early = nullptr;                   // brought while she still had the moon

    void OnStart() override {
        for (Dragger* light : lights)
            light->onDragEnded += [this, light] {
                if (!IsAtOwl(light)) return;
                if (dark->IsShown()) ReadOn(light);
                else _early = light;
            };
        for (SceneObject* each : {owl, girlwithManPose})  // she may come to the light, and the moon to her
            each->Get<Dragger>()->onDragEnded += [this] {
                if (Distance(owl->WorldAt(), girlwithManPose->WorldAt()) < 1.8f) JoinThem();
                // The owl may have been carried to a light that was lying about, so all of them
                // are checked. If JoinThem has just run, ReadOn finds _isReading set and does
                // nothing.
                auto light = std::ranges::find_if(lights, [this](Dragger* light) { return IsAtOwl(light); });
                if (light != lights.end()) ReadOn(*light);
            };
        // A tween still running would pull the couple away from the finger.
        girlwithManPose->Get<Dragger>()->onDragStarted += [this] { Tweens::Kill(girlwithManPose); };
        auto* moon = moonObject->Get<Dragger>();
        moon->onDragEnded += [this, moon] { if (moon->isActive) Say(moonObject, "Does anybody need me down there?"); };
        moonSnapper->onSnapped += [this](TriggerEmitter*) { Give(); };
    }

    bool IsAtOwl(Dragger* light) { return Distance(light->object->WorldAt(), owl->WorldAt()) < 1.6f; }

    Task<> Give() {
        Show(glitterParent);
        sparkleSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(girlPose1, girlPose2);
        Say(girlPose2, "The moon! You really did it!");
        co_await Seconds(1.5f);
        for (SceneObject* each : {moonObject, girlPose2, manPose1, glitterParent}) Hide(each);
        Show(girlwithManPose);
        loveSFX.Play();
        Show(dark);                              // there was only one moon
        co_await Seconds(0.7f);
        // The screen is dark for 0.7 seconds before the owl complains, enough to bring a light.
        // Then the complaint must not come any more.
        if (_isReading) co_return;               // somebody was quicker with another light
        AnswerLater(owl);
        Say(owl, "Hey! I was reading by that!");
        owl->Get<Dragger>()->isActive = true;
        if (_early) {
            // Leaves time to read the complaint before the light answers it.
            co_await Seconds(1.3f);
            ReadOn(_early);
        }
        co_await Seconds(3);
        if (!_isReading) Answer(owl, "poke");
        // The hint comes 3 seconds after the complaint and the owl sets off 5 seconds later. If
        // something was found meanwhile, JoinThem returns at once.
        co_await Seconds(5);
        JoinThem();
    }

    Task<> JoinThem() {
        if (std::exchange(_isReading, true)) co_return;
        girlwithManPose->Get<Dragger>()->isActive = false;
        // Back to the middle, but only if the couple was dragged sideways, as the guest lands at a
        // fixed place beside it.
        if (std::abs(girlwithManPose->WorldAt().x) > 0.1f) MoveTo(girlwithManPose, {0, -0.6f}, 0.5f);
        Win(2.4f);
        ReplaceWith(owl, guest, true);
        co_await JumpTo(guest, {1.5f, -0.2f}, 0.8f, 1, 0.7f);
        guest->SetParent(girlwithManPose);
        Say(guest, "Move over. I'm on the last page.");
    }

    Task<> ReadOn(Dragger* light) {
        if (std::exchange(_isReading, true)) co_return;
        light->isActive = false;
        ReplaceWith(owl, guest, true);
        // All parts go up by the same number, so the light comes to the front without getting
        // mixed up in itself.
        for (Drawable* drawable : light->object->GetInParts<Drawable>()) drawable->order += 25;
        co_await MoveTo(light, guest->WorldAt() + Vec2{0, 0.7f}, 0.2f);
        sparkleSFX.Play();
        shine->SetWorldAt(guest->WorldAt() + Vec2{0, 0.4f});
        Show(shine);
        Win(3);
        Say(guest, "Thank you! … Aha! It was the GARDENER!");
    }
};
