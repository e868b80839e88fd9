// Four rays stand between Tarvo and a doughnut. Each button switches the rays beside its own.
#include "game/play/Level.h"

class LevelD36 : public MainLevelBase {
    struct Square {
        FIELD(SceneObject*, LaserView) = nullptr;
        FIELD(Toucher*, SquareToucher) = nullptr;
        Drawable* laserSpriteRenderer = nullptr;
        bool IsLaserActive = false;
    };

    FIELD(std::vector<Square>, squares);
    FIELD(TweenAnimation*, manPath);
    FIELD(SceneObject*, tarvo, singed, camera);
    FIELD(Toucher*, runner);
    bool _isTrying = false;
    FIELD(SceneObject*, manIdle, manRunning, doughnut, loot);
    FIELD(SoundGroup, zapSFX, runSFX, biteSFX);

    void OnStart() override {
        for (size_t i = 0; i < squares.size(); ++i) {
            Square& square = squares[i];
            square.IsLaserActive = square.LaserView->IsShown();
            square.laserSpriteRenderer = square.LaserView->GetInParts<Drawable>()[0];
            square.SquareToucher->onClick += [this, i] { Press(i); };
        }
        runner->onRelease += [this] { RunIntoTheRays(); };   // tapped, or pulled towards the doughnut
    }

    // Everybody's first idea.
    Task<> RunIntoTheRays() {
        if (manRunning->IsShown() || std::exchange(_isTrying, true)) co_return;
        float home = tarvo->at.x, ray = 9;
        for (Square& square : squares)
            if (square.IsLaserActive) ray = std::min(ray, square.LaserView->WorldAt().x);
        co_await MoveToX(tarvo, ray - 0.55f, 0.4f);
        zapSFX.Play();
        Show(singed);
        Answer(tarvo, "ray");
        co_await ShakePlace(tarvo, 0.5f, {0.08f, 0.05f});
        co_await MoveToX(tarvo, home, 0.5f);
        Hide(singed);
        _isTrying = false;
        FetchDoughnut();                         // the way may have become free
    }

    void Press(size_t i) {
        if (manRunning->IsShown()) return;
        zapSFX.Play();
        if (i > 0) Change(squares[i - 1]);
        if (i + 1 < squares.size()) Change(squares[i + 1]);
        FetchDoughnut();
    }

    void Change(Square& square) {
        square.IsLaserActive = !square.IsLaserActive;
        if (square.IsLaserActive) Show(square.LaserView);
        FadeTo(square.laserSpriteRenderer, square.IsLaserActive ? 1 : 0, 0.3f).OnComplete([&square] {
            if (!square.IsLaserActive) Hide(square.LaserView);
        });
    }

    // There and back; he turns round by himself.
    Task<> FetchDoughnut() {
        if (_isTrying || std::ranges::any_of(squares, &Square::IsLaserActive)) co_return;
        ReplaceWith(manIdle, manRunning);
        manPath->Play();
        runSFX.Play();
        Win(6);
        co_await Seconds(1.8f);
        ReplaceWith(doughnut, loot);
        biteSFX.Play();
        co_await Seconds(1);
        Answer(tarvo, "notice");
        co_await Seconds(1.7f);
        Answer(camera, "tarvo");
    }
};
