// A mail plane in a storm. Each tap turns its nose up or down.
#include "game/GameManager.h"
#include "game/play/Level.h"

class Level252 : public MainLevelBase {
    FIELD(SceneObject*, _plane, _planeBurned, _hero);
    FIELD(TriggerEmitter*, _sky, _sea, _safeLine);
    FIELD(SoundGroup, _thunderSFX, _oceanSFX, _planeSFX);
    FIELD(float, speed) = 0.36f;                 // units a second

    bool isPlaneCrashed = false;
    Sound oceanSFXLoopResult;

    void OnStart() override {
        oceanSFXLoopResult = _oceanSFX.Start();
        Thunder();
        _sky->OnEnter("Player", [this] {
            if (!std::exchange(isPlaneCrashed, true)) Burn();
        });
        _sea->OnEnter("Player", [this] {
            if (std::exchange(isPlaneCrashed, true)) return;
            _plane->turn = 0;
            MoveBy(_plane, {0, -2}, 1.5f);
            Fail(0);
        });
        _safeLine->OnEnter("Player", [this] {
            if (std::exchange(isPlaneCrashed, true)) return;
            _plane->turn = 0;
            Show(_hero);
            WaitAndDo(1, [this] { Win(1); });
        });
    }

    void OnFrame() override {
        if (GameManager::IsGamePaused() || isPlaneCrashed) return;
        if (std::ranges::any_of(Input::Touches(), [](const Touch& touch) { return touch.phase == TouchPhase::Began && !touch.isOverInterface; })) {
            _plane->turn = -_plane->turn;
            _planeSFX.Play();
        }
        _plane->at += DegreeToVector2(_plane->turn) * speed * Time::delta;
    }

    Task<> Thunder() {
        while (!IsOver) {
            _thunderSFX.Play();
            co_await Seconds(5);
        }
    }

    Task<> Burn() {
        for (bool isLit : {true, false, true, false}) {
            isLit ? Show(_planeBurned) : Hide(_planeBurned);
            co_await Seconds(0.1f);
        }
        Show(_planeBurned);
        Fail(0);
    }
};
