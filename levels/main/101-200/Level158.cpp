// Three zombies and an archer who aims well only while the pointer is in the green. Each shot beside lets them come nearer.
// They want something quite different.
#include "game/play/Level.h"

// Swings a pointer to and fro and shoots at the zombies one after the other, hitting when the arm
// for good aim is shown. OnFrame alone swaps the arms, and Shoot goes by the arm, not by the
// pointer. _shots counts the hits and is also the index of the first zombie still standing; misses
// bring the rest nearer until the fourth fails. The level is won by bringing the paper to a
// zombie, or by hitting all of them, after which Return fetches the first one back.
class Level158 : public MainLevelBase {
    FIELD(Toucher*, _shoot, track, bowString, aiming);
    FIELD(SceneObject*, _cursor, _cursorPoint, _greenRight, _greenLeft, _correctArrow, _wrongArrow, _correctArm, _wrongArm, _wrongArrowTarget);
    FIELD(SceneObject*, archer);
    FIELD(TriggerEmitter*, paper);
    FIELD(Shape*, _greenArea);
    FIELD(std::vector<SceneObject*>, _arrowTargets, _zombies, _faces);
    FIELD(SoundGroup, _swishSFX, _shotSFX, _runSFX);

    static constexpr float ARROW_SPEED = 10, END = 2.5f;
    static constexpr int MISSES = 4;
    int _shots = 0, _misses = 0, _cursorDirection = 1;
    float _speed = 1.2f;

    void OnStart() override {
        // These shoot when pressed, the bow when it is let go. All four ask for isActive, so that
        // only one arrow is under way.
        for (Toucher* key : {_shoot, track}) key->onPress += [this] { if (_shoot->isActive) Shoot(); };
        for (Toucher* bow : {bowString, aiming}) bow->onRelease += [this] { if (_shoot->isActive) Shoot(); };
        paper->OnEnter("CustomTag1", [this](Collider& zombie) { Relieve(zombie.object); });
        paper->Get<Dragger>()->onDragEnded += [this] {       // he shoots with everything
            if (!IsOver && paper->Get<Dragger>()->WayFromHome() < 0.1f) return Answer(_zombies.back(), "poke");
            if (IsOver || std::abs(paper->object->WorldAt().x - archer->WorldAt().x) > 1.1f || paper->object->WorldAt().y < -2.3f) return;
            _shotSFX.Play();
            SceneObject* zombie = _zombies[size_t(_shots)];
            // The zombie is chosen at the launch and kept. If the paper touches one on its way,
            // Relieve has already run, and the second call returns at once.
            MoveTo(paper, zombie->WorldAt() + Vec2{0, 1}, 0.4f).OnComplete([=, this] { Relieve(zombie); });
        };
    }

    Task<> Relieve(SceneObject* first) {
        if (IsOver) co_return;
        Win(4.4f);
        Hide(paper);
        ReplaceWith(_faces[0], _faces[1]);
        Say(first, "Paper! At last!");
        co_await Seconds(0.9f);
        _runSFX.Play();
        MoveBy(first, {4, 0}, 1.6f).SetEase(Ease::InSine);
        co_await Seconds(1.2f);
        for (SceneObject* next : _zombies)       // there is only one toilet
            if (next != first && next->IsShown()) {
                // A jump by nothing, six times in two seconds: they hop on the spot.
                JumpBy(next, {0, 0}, 0.15f, 6, 2);
                Say(next, "Please! Hurry!");
            }
        co_await Seconds(1.2f);
        for (SceneObject* next : _zombies)
            if (next != first) MoveBy(next, {4, 0}, 1).SetEase(Ease::InSine);
    }

    void OnFrame() override {
        if (IsOver) return;
        _cursor->at.x += float(_cursorDirection) * _speed * Time::delta;
        // Set by the side and not just reversed. Otherwise a pointer still beyond the end in the
        // next frame would turn round again and get stuck there.
        if (std::abs(_cursor->at.x) >= END) _cursorDirection = _cursor->at.x > 0 ? -1 : 1;
        bool isGood = _cursorPoint->WorldAt().x >= _greenLeft->WorldAt().x && _cursor->WorldAt().x <= _greenRight->WorldAt().x;
        // Swaps only when the aim has changed, so the sound comes once for each crossing. While an
        // arrow flies, the arms stay as they are.
        if (isGood == _correctArm->IsShown() || !_shoot->isActive) return;
        _swishSFX.Play();
        isGood ? ReplaceWith(_wrongArm, _correctArm) : ReplaceWith(_correctArm, _wrongArm);
    }

    // A hit makes the green narrower and the pointer faster.
    void Harder() {
        // The area and its two edges have to shrink together, as OnFrame tests only the edges: 0.2
        // in width is 0.1 on each side.
        _greenArea->shape.x -= 0.2f;
        _greenLeft->at.x += 0.1f;
        _greenRight->at.x -= 0.1f;
        // Runs before Shoot counts the hit, hence the 1: the first hit gives 1.4, the second 1.6.
        _speed = 1.2f + 0.2f * float(_shots + 1);
    }

    // A shot beside shakes his hand, so that he has to aim anew.
    void ComeNearer() {
        _cursor->at.x = -END;
        _cursorDirection = 1;
        for (size_t i = size_t(_shots); i < _zombies.size(); ++i) {
            MoveBy(_zombies[i], {-0.35f, 0}, 0.4f);
            // The target moves along with its zombie, or the next arrow would fly to where he
            // stood before.
            _arrowTargets[i]->at.x -= 0.35f;
        }
        if (++_misses < MISSES) return Answer(archer, "poke");
        Say(_zombies[size_t(_shots)], "Hug!");
        Fail(1.2f);
    }

    Task<> Shoot() {
        _shoot->isActive = false;
        _shotSFX.Play();
        bool isHit = _correctArm->IsShown();
        if (isHit) Harder();
        SceneObject *arrow = isHit ? _correctArrow : _wrongArrow, *arm = arrow->Parent();
        Vec2 home = arrow->at;
        float turn = arrow->turn;
        // The arrow leaves the arm for the flight and is put back with its old place and turn,
        // since the same one is used for the next shot.
        arrow->SetParent(object);
        co_await MoveTo(arrow, (isHit ? _arrowTargets[size_t(_shots)] : _wrongArrowTarget)->WorldAt(), ARROW_SPEED).SetSpeedBased().SetEase(Ease::Linear);
        if (!isHit) ComeNearer();
        else {
            Hide(_zombies[size_t(_shots++)]);
            if (_shots == 1) Say(_zombies[1], "Hey! He has my pillow!");
            if (_shots == 2) Say(_zombies[2], "Five more minutes, Mum!");
        }
        arrow->SetParent(arm);
        arrow->at = home;
        arrow->turn = turn;
        // A fourth miss, or paper delivered during the flight, leaves the button switched off.
        if (IsOver) co_return;
        _shoot->isActive = true;
        if (_shots != int(_zombies.size())) co_return;
        ReplaceWith(_faces[0], _faces[1]);
        Return();
    }

    // Who has to go can't sleep.
    Task<> Return() {
        // Comes before the paper jumps to him, so that Relieve finds the level over if the paper's
        // trigger fires.
        Win(4.4f);
        co_await Seconds(0.6f);
        SceneObject* zombie = _zombies[0];
        // The first one was only hidden by his hit, so he can be used again from the side.
        zombie->SetWorldAt({3.8f, -1.9f});
        Show(zombie);
        _runSFX.Play();
        co_await MoveTo(zombie, Vec2{0.6f, -1.9f}, 0.8f);
        co_await JumpTo(paper, zombie->WorldAt() + Vec2{-0.35f, 0.8f}, 0.8f, 1, 0.5f);
        Say(zombie, "Paper! At last!");
        co_await Seconds(0.9f);
        _runSFX.Play();
        for (SceneObject* one : {zombie, paper->object}) MoveBy(one, {4, 0}, 1.2f).SetEase(Ease::InSine);
    }
};
