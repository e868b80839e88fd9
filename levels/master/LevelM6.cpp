// Three noises around somebody who reads. Each of them has its own way to be stopped.
#include "game/play/Level.h"

class LevelM6 : public MainLevelBase {
    FIELD(SceneObject*, _HappyFaceGirl, _manPacifier, _whistlingFace, _blowingFace, _chewingFace, _sadFace, _closedCap, _openCap, _blowingBubble,
          _bubbleBurst, _slidingWindow, bird, crowing, chewer);
    FIELD(TriggerEmitter*, _manWhistle, _bubble);
    FIELD(Swiper*, _window);
    FIELD(Dragger*, pin);
    FIELD(SceneObject*, note);
    FIELD(Toucher*, _bottle);
    FIELD(SoundGroup, burstSFX, suckSFX, windowSFX, openSFX);

    int _steps = 0;
    Task<> _chewing;

    void OnStart() override {
        _chewing = Chew();
        _bubble->OnEnter("Object", [this](Collider& pin) {
            _chewing.Cancel();
            Show(_sadFace);
            Hide(_blowingFace);
            Hide(_chewingFace);
            Hide(&pin);
            ReplaceWith(_blowingBubble, _bubbleBurst);
            burstSFX.Play();
            if (pin.object->IsInside(note)) WaitAndDo(0.5f, [this] { DropNote(); });
            Quieter();
        });
        _manWhistle->OnEnter("Object2", [this](Collider& pacifier) {
            Hide(_whistlingFace);
            ReplaceWith(&pacifier, _manPacifier);
            suckSFX.Play();
            Quieter();
        });
        _window->swipeOptions[0].onSwiped += [this] {
            _window->isActive = false;
            AnswerLater(bird);
            MoveLocalToY(_slidingWindow, -0.6f, 0.5f).OnComplete([this] {
                Hide(crowing);
                ScaleTo(bird, 1.2f, 0.35f).SetLoops(FOREVER, Loop::Yoyo);  // sings on with great feeling
            });
            windowSFX.Play();
            Quieter();
        };
        pin->object->SetParent(note);            // who takes the note has the pin, too
        pin->onDragStarted += [this] {
            pin->object->SetParent(nullptr);
            DropNote();
        };
        _bottle->onPress += [this] {             // also when the lid is pulled off and dropped somewhere
            ReplaceWith(_closedCap, _openCap);
            _bottle->isActive = false;
            openSFX.Play();
        };
    }

    // Nothing holds it any more.
    void DropNote() {
        MoveToY(note, -2.85f, 0.6f).SetEase(Ease::OutBounce);
        TurnTo(note, 14, 0.6f);
    }

    Task<> Chew() {
        while (true) {
            ReplaceWith(_blowingFace, _chewingFace);
            ScaleTo(_blowingBubble, 0, 0.1f);
            co_await Seconds(2);
            ReplaceWith(_chewingFace, _blowingFace);
            co_await Seconds(0.1f);
            ScaleTo(_blowingBubble, 0.8f, 2);
            co_await Seconds(2.1f);
        }
    }

    void Quieter() {
        if (++_steps != 3) return;
        Show(_HappyFaceGirl);
        Win(4.8f);
        WaitAndDo(1.2f, [this] { Answer(chewer, "reader"); });
        WaitAndDo(2.9f, [this] {                 // there is one more listener
            MoveLocalToY(_slidingWindow, 0.56f, 0.4f);
            windowSFX.Play();
            Say(bird, "Louder, please!");
        });
    }
};
