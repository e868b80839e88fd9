// A mother who sleeps through everything but her baby.
#include "game/play/Level.h"

class Level165 : public MainLevelBase {
    FIELD(TriggerEmitter*, _baby);
    FIELD(Dragger*, _bear);
    FIELD(std::vector<SceneObject*>, _babyFaces, _momFaces);
    FIELD(CharacterAnimController*, happyBaby);
    FIELD(SceneObject*, runner, mum);
    FIELD(Toucher*, duvet);
    FIELD(SoundGroup, _crySFX, _runSFX);

    bool _wasAway = false;

    void OnStart() override {
        duvet->onPress += [this] { Answer(mum, "poke"); };  // who pulls it away isn't heard either
        auto* timer = object->GetOrAdd<TimerBehaviour>();
        _baby->OnExit("CustomTag1", [this, timer] {
            _wasAway = true;
            Say(_baby, "Bear? … Bear?!");
            happyBaby->PlayAnim("worried");
            timer->StartTimer(3, [this] {
                _bear->isActive = false;
                ReplaceWith(_babyFaces[0], _babyFaces[1]);
                ReplaceWith(_momFaces[0], _momFaces[1]);
                _crySFX.Play();
                CatchTrain();
            });
        });
        _bear->onDragEnded += [this] {
            if (_wasAway) Say(_baby, "Bear? … Bear?!");  // wherever it lies now, he hasn't got it
            Vec2 above = _bear->object->WorldAt() - _baby->object->WorldAt();
            if (!_wasAway || above.y < 0 || std::abs(above.x) > 0.8f) return;  // straight above it would fall back into his arms
            _bear->CancelDrag();
            DropBeside();
        };
        _baby->OnEnter("CustomTag1", [this, timer, cot = _bear->object->WorldAt()] {
            happyBaby->PlayAnim("happy");
            if (std::exchange(_wasAway, false)) {
                _bear->CancelDrag();
                MoveTo(_bear, cot, 0.2f);        // he holds it tight
                Say(_baby, "Bear! Never go away again!");
            }
            timer->StopTimer();
        });
    }

    Task<> DropBeside() {
        co_await MoveToX(_bear, 0.75f, 0.25f);
        MoveToY(_bear, -2.75f, 0.5f).SetEase(Ease::OutBounce);
    }

    // Who has just woken up takes what is lying about.
    Task<> CatchTrain() {
        Win(4.2f);
        _baby->isActive = false;
        co_await Seconds(1.1f);
        Hide(mum);
        Hide(duvet);
        Show(runner);
        _runSFX.Play();
        co_await MoveTo(runner, _bear->object->WorldAt() + Vec2{-0.5f, -0.6f}, 0.7f);
        _bear->object->SetParent(runner);
        Say(runner, "My train! My handbag!");
        co_await Seconds(0.8f);
        MoveBy(runner, {5.5f, 0}, 1.2f).SetEase(Ease::InSine);
        co_await Seconds(0.5f);
        ReplaceWith(_babyFaces[1], _babyFaces[0]);  // he has never seen anybody run like that
        happyBaby->PlayAnim("laughing");
        Say(_baby, "Again!");
    }
};
