// Everybody knows cats that stare at nothing. This one shows what she sees, but jars can only be put down in the light.
// And she has reasons to see them.
#include "game/play/Level.h"

class Level347 : public MainLevelBase {
    struct GhostCatcher {
        FIELD(TriggerEmitter*, GhostCatcherTE);
        FIELD(Picture*, GhostCatcherClosed, GhostCatcherOpened);
        FIELD(Dragger*, GhostCatcherDragger);
        bool isCatchedGhost = false;
    };
    FIELD(std::vector<Picture*>, ghostBackGroundSprites, ghostSprites);
    FIELD(std::vector<GhostCatcher>, ghostCatchers);
    FIELD(Toucher*, psychicToucher, ghostVeil);
    FIELD(SoundGroup, _booSFX, _revealSFX);

    static constexpr float transitionTime = 1;
    int catchedGhostAmount = 0;
    bool isGhostState = false;

    void OnCreate() override {
        for (Picture* unseen : ghostBackGroundSprites) unseen->SetAlpha(0);
        for (Picture* ghost : ghostSprites) ghost->SetAlpha(0);
        for (GhostCatcher& jar : ghostCatchers) jar.GhostCatcherDragger->onDragEnded += [this, &jar] { Feel(jar); };
        ghostVeil->onPress += [this] {           // whoever gropes about wants the light back
            if (!psychicToucher->isActive) return;
            Say(psychicToucher, "In the dark you only find my tail. Remember where they are!");
            Look();
        };
        psychicToucher->onClick += [this] { Look(); };
    }

    // A jar stays where somebody sits, and shivers. Thin air doesn't hold it.
    void Feel(const GhostCatcher& jar) {
        jar.GhostCatcherDragger->letGo = IsOnGhost(jar) ? WhenLetGo::Stay : WhenLetGo::Fall;
        if (!IsOnGhost(jar)) return;
        ShakeTurn(jar.GhostCatcherDragger, 0.6f, 12);
        auto placed = std::ranges::count_if(ghostCatchers, [this](auto& each) { return each.isCatchedGhost || IsOnGhost(each); });
        const char* words[] = {"Brr! It's cold here.", "Shiver … somebody's in.", "Whoo! Occupied."};
        if (placed == 4) {
            Say(psychicToucher, "Meow! Let me look again.");
            WaitAndDo(0.8f, [this] { if (psychicToucher->isActive && !isGhostState) Look(); });
        }
        else Say(jar.GhostCatcherDragger, words[placed - 1]);
    }

    bool IsOnGhost(const GhostCatcher& jar) const {
        return std::ranges::any_of(ghostSprites, [&](Picture* ghost) {
            return ghost->Get<Collider>()->IsEnabled() && IsOn(ghost, jar);
        });
    }

    // Anywhere on his shelf or his sofa is near enough, or just below.
    static bool IsOn(Picture* ghost, const GhostCatcher& jar) {
        Vec2 from = jar.GhostCatcherDragger->object->WorldAt() - ghost->object->WorldAt();
        return ghost->Get<Collider>()->Overlaps(*jar.GhostCatcherTE->Get<Collider>()) || (std::abs(from.x) < 1.15f && from.y < 0.75f && from.y > -1.1f);
    }

    // Taps wait until the view has changed, and all caught ghosts are in.
    Task<> Look() {
        psychicToucher->isActive = false;
        if (!isGhostState) _revealSFX.Play();
        co_await ToggleGhostBackGround();
        if (isGhostState && CatchAll()) {
            co_await Seconds(0.5f);
            if (catchedGhostAmount >= 4) {
                Win(3.6f);
                co_await ToggleGhostBackGround();
                FadeTo(psychicToucher->Get<Picture>(), 0.55f, 0.8f);
                Say(psychicToucher, "You forgot one.");
                co_await MoveBy(psychicToucher, {0, 1}, 0.9f);
                MoveTo(psychicToucher, {-2, -0.95f}, 1);     // the cold cushion is hers
                co_return;
            }
        }
        psychicToucher->isActive = true;
    }

    Task<> ToggleGhostBackGround() {
        isGhostState = !isGhostState;
        for (Picture* unseen : ghostBackGroundSprites) Fade(unseen, 1);
        for (Picture* ghost : ghostSprites)
            if (ghost->Get<Collider>()->IsEnabled()) Fade(ghost, 0.52f);
        for (GhostCatcher& jar : ghostCatchers) {
            if (isGhostState) jar.GhostCatcherDragger->CancelDrag(false);
            jar.GhostCatcherDragger->isActive = !isGhostState && !jar.isCatchedGhost;  // as soon as it can be seen again
            FadeTo(jar.isCatchedGhost ? jar.GhostCatcherClosed : jar.GhostCatcherOpened, isGhostState ? 0 : 1.0f, transitionTime);
        }
        ghostVeil->Get<Collider>()->SetEnabled(isGhostState);
        co_await Seconds(transitionTime);
    }

    // What isn't seen doesn't get in the way of the finger either.
    void Fade(Picture* unseen, float alpha) {
        Show(unseen);
        FadeTo(unseen, isGhostState ? alpha : 0, transitionTime).OnComplete([this, unseen] { unseen->object->SetShown(isGhostState); });
    }

    // Each jar takes one ghost that is where it stands.
    bool CatchAll() {
        int before = catchedGhostAmount;
        for (GhostCatcher& jar : ghostCatchers) {
            if (jar.isCatchedGhost) continue;
            for (Picture* ghost : ghostSprites) {
                if (!ghost->Get<Collider>()->IsEnabled() || !IsOn(ghost, jar)) continue;
                ghost->Get<Collider>()->SetEnabled(false);
                jar.isCatchedGhost = true;
                AnswerLater(jar.GhostCatcherDragger);
                ++catchedGhostAmount;
                ScaleTo(ghost, 0, 0.5f).OnComplete([ghost] { Hide(ghost); });
                jar.GhostCatcherClosed->SetAlpha(0);
                ReplaceWith(jar.GhostCatcherOpened, jar.GhostCatcherClosed);
                _booSFX.Play();
                break;
            }
        }
        return catchedGhostAmount > before;
    }
};
