// Three juices in four glasses, mixed up in layers. They are poured until each glass holds one.
#include "game/play/Level.h"

class Level295 : public MainLevelBase {
    CLASS_ENUM(LiquidColor, Red, Blue, Yellow);
    CLASS_ENUM(LiquidPosition, Bottom, Middle, Top);
    struct LiquidFeature {
        FIELD(LiquidColor, liquidColor);
        FIELD(LiquidPosition, liquidPosition);
        FIELD(PictureName, liquidSprite);
    };
    struct SplashFeature {
        FIELD(LiquidColor, splashColor);
        FIELD(PictureName, splashSprite);
    };
    struct TubeGlass {
        FIELD(std::vector<Picture*>, LiquidSpriteRenderers);
        FIELD(Dragger*, TubeDragger);
        FIELD(SceneObject*, TubeParent, OtherTubeDischargingPoint);
        FIELD(Picture*, splashSR);
        FIELD(std::vector<LiquidFeature>, containingLiquidFeatures);

        bool IsEmpty() const { return containingLiquidFeatures.empty(); }
        bool IsFull() const { return containingLiquidFeatures.size() == 3; }
        bool IsPure(LiquidColor color) const {
            return IsFull() && std::ranges::all_of(containingLiquidFeatures, [=](auto& layer) { return layer.liquidColor == color; });
        }
    };
    FIELD(std::vector<LiquidFeature>, liquidFeatures);
    FIELD(std::vector<SplashFeature>, splashFeatures);
    FIELD(std::vector<TubeGlass>, tubeGlasses);
    FIELD(std::vector<CharacterAnimController*>, guests);  // in the order of the colours
    FIELD(SoundGroup, _waterSFX, _cheersSFX);

    FIELD(SceneObject*, pig);
    FIELD(Toucher*, fly);

    bool pouring = false, _isPigNext = false, _isMixed = false;
    bool _isHeld = false;                        // the finger has got hold of a glass
    TubeGlass* _tapped = nullptr;                // the next tap says where it pours

    void OnStart() override {
        fly->onPress += [this] { Dive(); };
        for (TubeGlass& tube : tubeGlasses) {
            tube.TubeDragger->onDragStarted += [this, &tube] {
                _isHeld = true;
                TurnTo(tube.TubeParent, -15, 0.1f);
            };
            tube.TubeDragger->onDragEnded += [this, &tube] { LetGo(tube); };
        }
    }

    // Where a glass stands, it can be tapped and pulled also while it pours elsewhere.
    void OnFrame() override {
        if (_isPigNext) return;
        for (const Touch& touch : Input::Touches()) {
            if (touch.phase != TouchPhase::Ended) continue;
            bool isHeld = std::exchange(_isHeld, false);
            for (TubeGlass& tube : tubeGlasses) {
                Vec2 way = touch.startedAt - tube.TubeDragger->InitialPosition;
                if (std::abs(way.x) < 0.6f && std::abs(way.y) < 1.4f) {
                    if (IsTap(touch)) TapInTurn(tube);
                    else if (!isHeld && touch.at.y > -1.5f) PourInTurn(tube, touch.at.x);
                }
            }
        }
    }

    static bool IsTap(const Touch& touch) {      // or only lifted a little
        Vec2 way = touch.at - touch.startedAt;
        return std::abs(way.x) < 0.2f && std::abs(way.y) < 0.7f;
    }

    Task<> TapInTurn(TubeGlass& tube) {
        co_await Until([this] { return !IsBusy(); });
        if (!IsSorted()) Tap(tube);
    }

    Task<> PourInTurn(TubeGlass& tube, float x) {
        co_await Until([this] { return !IsBusy(); });
        if (!IsSorted()) PourIntoNearest(tube, x);
    }

    // One pours, or is still on its way back to its place.
    bool IsBusy() const {
        return pouring || std::ranges::any_of(tubeGlasses, [](const TubeGlass& tube) { return tube.TubeParent->isPassing; });
    }

    // Whoever is in a hurry needn't wait for the last drop: the next glass hangs where it was brought until it's its turn.
    Task<> LetGo(TubeGlass& tube) {
        TurnTo(tube.TubeParent, 0, 0.1f);
        if (_isPigNext) {
            Mix(tube);
            co_return;
        }
        if (!Input::Touches().empty() && IsTap(Input::Touches()[0])) {
            if (tube.TubeDragger->WayFromHome() > 0.05f) tube.TubeDragger->ResetPosition();  // caught on its way
            co_return;
        }
        bool hasWaited = IsBusy();
        if (hasWaited) {
            tube.TubeDragger->isActive = false;
            co_await Until([this] { return !IsBusy(); });
            if (IsSorted()) co_return;
            tube.TubeDragger->isActive = true;
        }
        if (tube.TubeParent->WorldAt().y < -1.5f) {
            Offer(tube);
        } else {
            PourIntoNearest(tube, tube.TubeParent->WorldAt().x + 0.3f);  // held, it leans to the right
        }
        if (hasWaited && !pouring) tube.TubeDragger->ResetPosition();
    }

    // Into the banana juice, or wherever that is now, and out again.
    Task<> Dive() {
        fly->isActive = false;
        Vec2 home = fly->object->WorldAt();
        co_await JumpTo(fly, tubeGlasses[1].TubeParent->WorldAt() + Vec2{0, 0.5f}, 0.8f, 1, 0.6f);
        _waterSFX.Play();
        if (!IsOver) Say(guests[2], "Waiter! There's a fly in my juice!");
        co_await Seconds(1.2f);
        co_await JumpTo(fly, home, 0.8f, 1, 0.6f);
        if (!IsOver) Say(fly, "Burp. Pure is boring.");
        fly->isActive = true;
    }

    void Tap(TubeGlass& tube) {
        TubeGlass* from = std::exchange(_tapped, nullptr);
        if (!from && !tube.IsEmpty()) {
            _tapped = &tube;
            TurnTo(tube.TubeParent, -15, 0.1f);  // ready to pour
        } else if (from && from != &tube) {
            TurnTo(from->TubeParent, 0, 0.1f);
            tube.IsFull() ? Answer(tube.TubeParent, "tubes") : void(Pour(*from, tube));
        }
    }

    // Down to a guest, who is glad of a pure one, and waits with it for the others.
    void Offer(TubeGlass& tube) {
        auto farAway = [&](auto* guest) { return std::abs(guest->object->WorldAt().x - tube.TubeParent->WorldAt().x); };
        auto* guest = *std::ranges::min_element(guests, {}, farAway);
        auto color = LiquidColor(std::ranges::find(guests, guest) - guests.begin());
        if (!tube.IsPure(color)) return Answer(guest, "poke");
        guest->PlayAnim("cheering");
        _cheersSFX.Play();
    }

    // It pours when it is let go, and not already into those that it passes.
    void PourIntoNearest(TubeGlass& from, float mouth) {
        if (TubeGlass* waiting = std::exchange(_tapped, nullptr)) TurnTo(waiting->TubeParent, 0, 0.1f);
        float nearest = 0.85f;
        TubeGlass* into = nullptr;
        for (TubeGlass& tube : tubeGlasses) {
            float way = std::abs(tube.TubeDragger->InitialPosition.x - mouth);
            if (&tube == &from || way >= nearest || (tube.IsFull() && !from.IsEmpty())) continue;
            into = &tube;
            nearest = way;
        }
        if (into && from.IsEmpty() && !into->IsEmpty()) Fetch(*into, from);
        else if (into && !from.IsEmpty()) Pour(from, *into);
    }

    // An empty glass that is held to a full one wants some of it.
    Task<> Fetch(TubeGlass& from, TubeGlass& into) {
        into.TubeDragger->ResetPosition();
        co_await Until([this] { return !IsBusy(); });
        Pour(from, into);
    }

    Task<> Pour(TubeGlass& from, TubeGlass& into) {
        if (std::exchange(pouring, true)) co_return;
        _waterSFX.Play();
        from.TubeDragger->isActive = false;
        MoveTo(from.TubeParent, into.OtherTubeDischargingPoint->WorldAt(), 0.2f);
        LiquidFeature layer = from.containingLiquidFeatures.back();
        from.containingLiquidFeatures.pop_back();
        Hide(from.LiquidSpriteRenderers[from.containingLiquidFeatures.size()]);
        TurnTo(from.TubeParent, -60, 0.1f);
        for (auto& splash : splashFeatures)
            if (splash.splashColor == layer.liquidColor) from.splashSR->Become(splash.splashSprite);
        Show(from.splashSR);

        size_t height = into.containingLiquidFeatures.size();
        for (auto& look : liquidFeatures)
            if (look.liquidColor == layer.liquidColor && size_t(look.liquidPosition) == height) into.LiquidSpriteRenderers[height]->Become(look.liquidSprite);
        Show(into.LiquidSpriteRenderers[height]);
        into.containingLiquidFeatures.push_back(layer);
        co_await Seconds(0.5f);
        pouring = false;
        Hide(from.splashSR);
        from.TubeDragger->isActive = true;
        TurnTo(from.TubeParent, 0, 0.1f);
        from.TubeDragger->CancelDrag(false);
        from.TubeDragger->ResetPosition();
        bool hasMore = !from.IsEmpty() && from.containingLiquidFeatures.back().liquidColor == layer.liquidColor;
        if (hasMore && !into.IsFull()) Pour(from, into);
        else if (IsSorted()) Serve();
    }

    Task<> Serve() {
        for (TubeGlass& tube : tubeGlasses) tube.TubeDragger->isActive = false;
        co_await Seconds(0.4f);
        for (TubeGlass& tube : tubeGlasses) {
            if (tube.IsEmpty()) continue;
            auto* guest = guests[size_t(tube.containingLiquidFeatures[0].liquidColor)];
            ScaleTo(tube.TubeParent, 0.5f, 0.5f);
            MoveTo(tube.TubeParent, guest->object->WorldAt() + Vec2{0.65f, 1.5f}, 0.5f);
            guest->PlayAnim("cheering");
        }
        _cheersSFX.Play();
        Say(guests[2], "Pure banana!");
        co_await Seconds(1.1f);
        for (TubeGlass& tube : tubeGlasses)
            if (tube.IsEmpty()) OrderMixture(tube);
    }

    // There's always one. Whoever is brought, or only touched, begins; after a while they do it by themselves.
    Task<> OrderMixture(TubeGlass& tube) {
        float x = tube.TubeParent->WorldAt().x;
        AnswerLater(pig);
        co_await JumpTo(pig, {x > 0 ? x - 1.1f : x + 1.1f, -1.2f}, 0.8f, 2, 0.7f);
        Say(pig, "And a mixture for me, please!");
        for (TubeGlass& glass : tubeGlasses) {
            glass.TubeDragger->UpdateAutoResetPosition();
            glass.TubeDragger->isActive = true;
        }
        _isPigNext = true;
        co_await Seconds(14);
        Mix(tube);
    }

    Task<> Mix(TubeGlass& first) {
        if (std::exchange(_isMixed, true)) co_return;
        Win(4.6f);
        for (TubeGlass& glass : tubeGlasses) glass.TubeDragger->isActive = false;
        TubeGlass& mixture = *std::ranges::find_if(tubeGlasses, &TubeGlass::IsEmpty);
        Vec2 home = mixture.TubeDragger->InitialPosition;
        MoveTo(mixture.TubeParent, home, 0.2f);
        size_t start = &first - tubeGlasses.data(), height = 0;
        for (size_t i = 0; i < tubeGlasses.size(); ++i) {
            TubeGlass& glass = tubeGlasses[(start + i) % tubeGlasses.size()];
            if (glass.IsEmpty()) continue;
            LiquidColor color = glass.containingLiquidFeatures[0].liquidColor;
            if (height == 1) Say(guests[size_t(color)], "Oh well. Mine, too!");
            co_await MoveTo(glass.TubeParent, home + Vec2{-0.48f, 1.55f}, 0.25f);
            _waterSFX.Play();
            TurnTo(glass.TubeParent, -60, 0.1f);
            Show(glass.splashSR);
            for (auto& look : liquidFeatures)
                if (look.liquidColor == color && size_t(look.liquidPosition) == height) mixture.LiquidSpriteRenderers[height]->Become(look.liquidSprite);
            Show(mixture.LiquidSpriteRenderers[height++]);
            Hide(glass.LiquidSpriteRenderers[2]);
            co_await Seconds(0.4f);
            Hide(glass.splashSR);
            TurnTo(glass.TubeParent, 0, 0.1f);
            MoveTo(glass.TubeParent, glass.TubeDragger->InitialPosition, 0.25f);
        }
        float side = pig->WorldAt().x > home.x ? 1 : -1;
        if (side < 0) pig->Get<Picture>()->flipX = true;  // his snout to the glass
        MoveTo(mixture.TubeParent, pig->WorldAt() + Vec2{-1.5f * side, 0.35f}, 0.3f);
        co_await TurnTo(mixture.TubeParent, -100 * side, 0.3f);
        _cheersSFX.Play();
        for (Picture* layer : mixture.LiquidSpriteRenderers) Hide(layer);
        Say(pig, "BURP! Delicious!");
        PunchScale(pig, {0.4f, 0.4f}, 0.5f);
    }

    bool IsSorted() const {
        return std::ranges::all_of(tubeGlasses, [](const TubeGlass& tube) {
            return tube.IsEmpty() || tube.IsPure(tube.containingLiquidFeatures[0].liquidColor);
        });
    }
};
