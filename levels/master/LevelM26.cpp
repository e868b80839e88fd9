// Advertisements that come back as soon as they are closed. Without its two antennas the box gets no more of them.
#include "game/play/Level.h"

// Runs a loop between pop-ups and cursor until both antennas are off the box. A touch on a close
// trigger hides its pop-up, and ComeBack shows it again when a second has passed and the cursor
// has left. Pulling an antenna or shaking the box leads to Drop, and the second loss starts
// CloseAll. The flag _isWon, set there, keeps pop-ups from returning and antennas from dropping
// during the closing scene.
class LevelM26 : public MainLevelBase {
    struct AdScreen {
        FIELD(TriggerEmitter*, CloseTriggerEmitter) = nullptr;
        FIELD(SceneObject*, popUpView) = nullptr;
        bool OnCursor = false, ShouldShowPopUp = false;
    };
    FIELD(std::vector<AdScreen>, _adScreens);
    FIELD(Dragger*, antenna1Dragger, antenna2Dragger, pointer);
    FIELD(SceneObject*, greenButton, redButton, box, film, horse);
    FIELD(CharacterAnimController*, viewer);
    FIELD(SoundGroup, closeSFX, backSFX, pullSFX, offSFX);

    bool _isWon = false;

    void OnStart() override {
        // The handlers keep references into _adScreens, so the vector must not grow or shrink
        // after this loop.
        for (auto& ad : _adScreens) {
            Show(ad.popUpView);
            ad.CloseTriggerEmitter->OnEnter("CustomTag2", [this, &ad] {
                if (!ad.popUpView->IsShownItself() || _isWon) return;
                Hide(ad.popUpView);
                ad.OnCursor = true;
                closeSFX.Play();
                WaitAndDo(1, [this, &ad] {
                    ad.ShouldShowPopUp = true;
                    ComeBack(ad);
                });
            });
            ad.CloseTriggerEmitter->OnExit("CustomTag2", [this, &ad] {
                ad.OnCursor = false;
                ComeBack(ad);
            });
        }
        pointer->onDragEnded += [this] {         // it was to click on something in the room
            if (pointer->object->at.y < -0.75f && !_isWon) Answer(pointer, "tv");
        };
        box->Get<Toucher>()->onClick += [this] { Receive(); };
        for (Dragger* antenna : {antenna1Dragger, antenna2Dragger}) antenna->onDragEnded += [this, antenna] {
            if (antenna->WayFromHome() >= 0.25f) Drop(antenna);
        };
        auto* shaken = box->GetOrAdd<ShakeDetector>();
        shaken->onShake += [=, this] {           // one falls off each time
            shaken->isActive = false;
            // The pause of one second keeps one long shake from taking both antennas.
            Drop(antenna1Dragger->object->IsShown() ? antenna1Dragger : antenna2Dragger);
            WaitAndDo(1, [shaken] { shaken->isActive = true; });
        };
    }

    void ComeBack(AdScreen& ad) {
        // Called from the timer and from the cursor's exit, so whichever comes last brings the
        // pop-up back. If the cursor leaves after 0.3 s, the timer does it at 1 s; if it stays for
        // 3 s, the exit does.
        if (_isWon || ad.OnCursor || !ad.ShouldShowPopUp) return;
        ad.ShouldShowPopUp = false;
        Show(ad.popUpView);
        backSFX.Play();
        Receive();
    }

    // Who wants to be rid of it sees what it hears with.
    void Receive() {
        for (Dragger* antenna : {antenna1Dragger, antenna2Dragger}) PunchTurn(antenna, 12, 0.8f);
        Answer(box, "poke");
    }

    void Drop(Dragger* antenna) {                // it sits loosely
        if (_isWon) return;
        antenna->isActive = false;
        Hide(antenna);
        pullSFX.Play();
        // Visibility is the record of what has fallen, so this test has to follow the Hide above.
        if (!antenna1Dragger->object->IsShown() && !antenna2Dragger->object->IsShown()) {
            CloseAll();
            return;
        }
        AnswerLater(box);
        Answer(box, "poke");
    }

    Task<> CloseAll() {
        // Set before the first wait, because a timer of a closed pop-up may still be running.
        _isWon = true;
        ReplaceWith(greenButton, redButton);
        viewer->PlayAnim("cheering");
        for (auto& ad : _adScreens) {
            Hide(ad.popUpView);
            offSFX.Play();
            co_await Seconds(0.1f);
        }
        Show(horse);
        ScaleTo(horse, 0, 0.4f).From().SetEase(Ease::OutBack);
        Say(film, "… and then he kissed his horse. The end!");
        Win(4.4f);
        co_await Seconds(2);
        pullSFX.Play();                          // he can't do without
        Vec2 head = viewer->object->WorldAt() + Vec2{0, 1.75f};
        // The side mirrors the pair: -1 gives a turn of 20 and an offset of -0.25, and 1 gives -20
        // and 0.25. The draggers stay inactive.
        for (auto& [antenna, side] : {std::pair{antenna1Dragger, -1.f}, {antenna2Dragger, 1.f}}) {
            Show(antenna);
            antenna->object->turn = -20 * side;
            JumpTo(antenna, head + Vec2{0.25f * side, 0}, 0.6f, 1, 0.5f);
        }
        co_await Seconds(0.6f);
        Say(viewer, "Brrrm. Receiving.");
    }
};
