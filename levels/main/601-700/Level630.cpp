// Tag with nine moles. Eight come up in turn. The ninth has a hole of his own, and no reason to leave it while it is dry.
#include "game/play/Level.h"

class Level630 : public MainLevelBase {
    struct Mole {
        SceneObject *body, *sweat, *wounded, *hand1, *hand2;
        bool gotHit = false;
    };
    FIELD(Text*, moleCounterText);
    FIELD(std::vector<SceneObject*>, moleOrderList, holeWaterLevels);
    FIELD(SceneObject*, mole7, hole7, eyes);
    FIELD(float, moleAppearFrequency, moleDisplayDuration) = 0;
    FIELD(int, moleCounter) = 9;
    FIELD(TriggerEmitter*, holeTE);
    FIELD(SoundGroup, upSFX, hitSFX, dripSFX, floodSFX);

    std::vector<std::unique_ptr<Mole>> _moles;   // all of them; the last is the hidden one
    std::vector<Mole*> _order;                   // those that still take turns
    Mole* _shown = nullptr;
    static constexpr int KNOWN = 2;              // so many drops it takes until the others know the way
    static constexpr size_t NEIGHBOUR = 4;       // of the hidden one, in the order of their turns
    int holeWaterFillAmount = 0;

    void OnCreate() override {
        holeTE->OnEnter("CustomTag1", [this](Collider& drop) { FillHole(drop.object); });
    }

    void OnStart() override {
        for (SceneObject* mole : moleOrderList) _order.push_back(CreateAMole(mole));
        CreateAMole(mole7);
        SetHoleTakesDrops(false);
        TakeTurns();
    }

    Mole* CreateAMole(SceneObject* mole) {
        SceneObject* hands = mole->Part(2);
        _moles.push_back(std::make_unique<Mole>(Mole{mole, mole->Part(0), mole->Part(1), hands->Part(0), hands->Part(1)}));
        Mole* made = _moles.back().get();
        SetIsUp(*made, false);
        mole->Get<Toucher>()->onClick += [this, made] { GotHit(*made); };
        auto* drop = made->sweat->Get<Dragger>();
        drop->onDragStarted += [this] { SetHoleTakesDrops(true); };
        drop->onDragEnded += [this] { SetHoleTakesDrops(false); };
        return made;
    }

    void SetHoleTakesDrops(bool takes) {
        if (auto* area = hole7->Get<Collider>()) area->SetEnabled(takes);
    }

    Task<> TakeTurns() {
        while (!_order.empty()) {
            co_await Seconds(moleAppearFrequency);
            if (_order.empty()) co_return;
            _shown = _order.front();
            Appear(*_shown);
            double until = Time::now + moleDisplayDuration;
            // The first one waits until somebody has understood the game.
            co_await Until([this, until] { return _shown->gotHit || (moleCounter < 9 && Time::now > until); });
            if (_shown->gotHit && _order.size() > 4) continue;
            if (_shown->gotHit) {                // the rest can't stand the waiting
                for (Mole* mole : _order) Appear(*mole);
                co_return;
            }
            Disappear(*_shown);
            std::rotate(_order.begin(), _order.begin() + 1, _order.end());
        }
    }

    Task<> Appear(Mole& mole) {
        upSFX.Play();
        mole.body->Get<Collider>()->SetEnabled(!mole.gotHit);
        co_await MoveLocalToY(mole.body, -0.05f, 0.2f);
        SetIsUp(mole, true);
    }

    void Disappear(Mole& mole) {
        SetIsUp(mole, false);
        mole.body->Get<Collider>()->SetEnabled(!mole.gotHit);    // who is seen can be caught
        MoveLocalToY(mole.body, -0.92f, 0.2f);
        WaitAndDo(0.2f, [&mole] { if (!mole.gotHit) SetIsUp(mole, false); });
    }

    static void SetIsUp(Mole& mole, bool isUp) {
        mole.body->Get<Collider>()->SetEnabled(isUp && !mole.gotHit);
        for (SceneObject* hand : {mole.hand1, mole.hand2}) {
            hand->Get<Picture>()->masked = isUp ? MaskUse::None : MaskUse::Inside;
            hand->Get<Picture>()->order = isUp ? 101 : 6;
        }
    }

    void GotHit(Mole& mole) {
        if (std::exchange(mole.gotHit, true)) return;
        hitSFX.Play();
        Show(mole.wounded);
        SetIsUp(mole, true);
        if (mole.body->at.y < -0.1f) WaitAndDo(0.2f, [&mole] { MoveLocalToY(mole.body, -0.05f, 0.1f); });  // caught on his way
        Show(mole.sweat);
        std::erase(_order, &mole);
        moleCounterText->Set(std::to_string(--moleCounter) + "/9");
        if (holeWaterFillAmount >= KNOWN && holeWaterFillAmount < 8) RunIn(mole);
        if (moleCounter == 7) Say(mole.wounded, "Phew! I'm sweating buckets. Take it away!");
        if (moleCounter == 1 && holeWaterFillAmount < 8) ShowTheWay();
        if (moleCounter == 0) RunAway(mole);
    }

    // That's how tag goes on.
    Task<> RunAway(Mole& last) {
        Win(2.8f);
        Say(last.wounded, "Tag! And now YOU'RE it!");
        co_await Seconds(1.4f);
        for (auto& mole : _moles) {
            Hide(mole->sweat);
            Disappear(*mole);
            upSFX.Play();
            co_await Seconds(0.06f);
        }
    }

    // A drop from next door, and somebody doesn't like it.
    Task<> ShowTheWay() {
        Answer(hole7, "mole7");
        co_await Seconds(3);
        if (holeWaterFillAmount > 0) co_return;
        co_await RunIn(*_moles[NEIGHBOUR]);
        Say(eyes, "Eek! That's WET! No more of that!");
    }

    // When the way is known, what is left runs in by itself.
    Task<> RunIn(Mole& mole) {
        if (!mole.sweat->IsShown() || mole.sweat->Get<Dragger>()->IsDragging) co_return;
        mole.sweat->Get<Dragger>()->isActive = false;
        co_await JumpTo(mole.sweat, hole7->WorldAt(), 0.8f, 1, 0.5f);
        FillHole(mole.sweat);
    }

    Task<> RunInAll() {
        for (auto& mole : _moles) {
            if (!mole->sweat->IsShown()) continue;
            RunIn(*mole);
            co_await Seconds(0.25f);
        }
    }

    Task<> FillHole(SceneObject* drop) {
        if (!drop->IsShown()) co_return;
        Hide(drop);
        dripSFX.Play();
        ++holeWaterFillAmount;
        HideAll(holeWaterLevels);
        Show(holeWaterLevels[holeWaterFillAmount < 4 ? 0 : holeWaterFillAmount < 8 ? 1 : 2]);
        if (holeWaterFillAmount == KNOWN) RunInAll();
        if (holeWaterFillAmount != 8) co_return;
        floodSFX.Play();
        Hide(eyes);
        for (Collider* area : hole7->GetAll<Collider>()) hole7->Remove(area);
        co_await ShakePlace(hole7->Parent(), 1, {0.2f, 0.2f}, 10, 90, false);
        Appear(*_moles.back());
    }
};
