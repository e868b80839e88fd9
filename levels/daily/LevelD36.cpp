// Four rays stand between Tarvo and a doughnut. Each button switches the rays beside its own.
// Then a camera sees him, and he stands on the wrong side of them; until something sticks on its eye.
#include "game/play/Level.h"

// Lets the player switch rays until the way is free, then runs Tarvo to the doughnut and back.
// Press flips the neighbours' IsLaserActive, and Run starts a trip once no flag is left set;
// whether loot is shown tells which way. If the camera isn't blind, the rays come on after the
// first trip and the puzzle begins again from the other side, until it is solved, the notice
// sticks or 9 s are over. _isTrying and the shown manRunning keep two walks from overlapping.
class LevelD36 : public MainLevelBase {
    struct Square {
        FIELD(SceneObject*, LaserView) = nullptr;
        FIELD(Toucher*, SquareToucher) = nullptr;
        Drawable* laserSpriteRenderer = nullptr;
        bool IsLaserActive = false;
    };

    FIELD(std::vector<Square>, squares);
    FIELD(SceneObject*, tarvo, singed, camera, eye, manIdle, manRunning, doughnut, loot);
    FIELD(Toucher*, runner);
    FIELD(Dragger*, notice);
    FIELD(SoundGroup, zapSFX, runSFX, biteSFX, alarmSFX);

    bool _isTrying = false, _isBlind = false;
    float _home = 0;

    void OnStart() override {
        _home = tarvo->at.x;
        for (size_t i = 0; i < squares.size(); ++i) {
            Square& square = squares[i];
            square.IsLaserActive = square.LaserView->IsShown();
            square.laserSpriteRenderer = square.LaserView->GetInParts<Drawable>()[0];
            square.SquareToucher->onClick += [this, i] { Press(i); };
        }
        runner->onRelease += [this] { RunIntoTheRays(); };   // tapped, or pulled towards the doughnut
        notice->onDragEnded += [this] {
            if (Distance(notice->object->WorldAt(), camera->WorldAt()) < 1.2f) Blind();
            else if (notice->object->WorldAt().x > -1.6f) Answer(camera, "poke");  // no ray minds it
        };
        doughnut->Get<Toucher>()->onRelease += [this] {
            if (Input::At().x < 1.4f) RunIntoTheRays();  // pulled to him
        };
    }

    bool IsFree() const { return std::ranges::none_of(squares, &Square::IsLaserActive); }

    // Everybody's first idea.
    Task<> RunIntoTheRays() {
        // The running test stands first: it returns before _isTrying is set, which would otherwise
        // stay true and block Run for good.
        if (manRunning->IsShown() || std::exchange(_isTrying, true)) co_return;
        float from = tarvo->at.x, way = loot->IsShown() ? -1 : 1, ray = 9;
        // Multiplied by way, the nearest ray ahead is the smallest in both directions. Going left
        // with rays at 0.7 and -0.5 gives -0.7, and he stops at 1.25, just short of the first.
        for (Square& square : squares)
            if (square.IsLaserActive) ray = std::min(ray, square.LaserView->WorldAt().x * way);
        co_await MoveToX(tarvo, (ray - 0.55f) * way, 0.4f);
        zapSFX.Play();
        Show(singed);
        Answer(tarvo, "ray");
        co_await ShakePlace(tarvo, 0.5f, {0.08f, 0.05f});
        co_await MoveToX(tarvo, from, 0.5f);
        Hide(singed);
        _isTrying = false;
        Run();                                   // the way may have become free
    }

    void Press(size_t i) {
        if (manRunning->IsShown()) return;
        zapSFX.Play();
        // The button's own ray stays as it is, and an end button has one neighbour. With four
        // squares, buttons 0 and 2 together flip only ray 3, because ray 1 changes twice.
        if (i > 0) Change(squares[i - 1]);
        if (i + 1 < squares.size()) Change(squares[i + 1]);
        Run();
    }

    void Change(Square& square) {
        square.IsLaserActive = !square.IsLaserActive;
        if (square.IsLaserActive) Show(square.LaserView);
        // The flag changes at once but the picture takes 0.3 s, so the end of the fade asks again:
        // a ray switched back on meanwhile must not be hidden. The lambda holds a reference into
        // squares, which mustn't be resized while it waits.
        FadeTo(square.laserSpriteRenderer, square.IsLaserActive ? 1 : 0, 0.3f).OnComplete([&square] {
            if (!square.IsLaserActive) Hide(square.LaserView);
        });
    }

    void Run() {
        if (_isTrying || manRunning->IsShown() || !IsFree()) return;
        ReplaceWith(manIdle, manRunning);
        runSFX.Play();
        loot->IsShown() ? BringHome() : FetchDoughnut();
    }

    Task<> FetchDoughnut() {
        co_await MoveToX(tarvo, 1.75f, 1.6f).SetEase(Ease::Linear);
        ReplaceWith(doughnut, loot);
        biteSFX.Play();
        if (!_isBlind) co_await Seconds(0.4f);   // it's a slow camera
        if (_isBlind) {
            BringHome();
            co_return;
        }
        ReplaceWith(manRunning, manIdle);
        alarmSFX.Play();
        // All were off, or he couldn't have run, and Press does nothing while he runs; so this
        // turns every ray on.
        for (Square& square : squares) Change(square);
        AnswerLater(camera);
        Answer(camera, "doughnut");
        co_await Seconds(9);
        if (!_isBlind && !manRunning->IsShown()) SwitchOff("manIdle");
    }

    void Blind() {
        if (std::exchange(_isBlind, true)) return;
        notice->CancelDrag(false);
        notice->isActive = false;
        MoveTo(notice, eye->WorldAt(), 0.2f);
        if (loot->IsShown() && !manRunning->IsShown()) SwitchOff("loot");
        else Answer(camera, "notice");
    }

    void SwitchOff(const char* why) {
        Answer(camera, why);
        for (Square& square : squares)
            if (square.IsLaserActive) Change(square);
        // If he is just trying the rays, this Run does nothing, and the one at the end of his
        // attempt takes over.
        WaitAndDo(1.2f, [this] { Run(); });
    }

    Task<> BringHome() {
        Win(4.8f);
        co_await MoveToX(tarvo, _home, 1.6f).SetEase(Ease::Linear);
        ReplaceWith(manRunning, manIdle);
        Answer(tarvo, "notice");
        co_await Seconds(1.6f);
        Answer(camera, "tarvo");
    }
};
