// Noughts and crosses. The cross can win at its next move, but first it's the other's turn, and he thinks and thinks.
#include "game/play/Level.h"

class Level193 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _triggerEmitters);
    FIELD(Dragger*, _o, loose);
    FIELD(Toucher*, _toucher);
    FIELD(SceneObject*, _x, _successLine, _andy, waits, wins, board, circle1, betty);
    FIELD(std::vector<SceneObject*>, crosses);
    FIELD(SoundGroup, _popSFX, _markSFX, _rumbleSFX);

    bool _isOPlaced = false;

    void OnStart() override {
        _o->onDragEnded += [this] {              // into the square where it is let go, not the first that it passes
            for (TriggerEmitter* cell : _triggerEmitters)
                if (IsOn(_o, cell)) return Put(cell->object->WorldAt());
            Vec2 at = _o->object->WorldAt();
            bool isBesideBoard = std::abs(at.x) > 2 && at.y > -1.6f;
            if (isBesideBoard || _o->WayFromHome() < 0.3f) Ask();  // or only tapped
        };
        for (TriggerEmitter* cell : _triggerEmitters) cell->Get<Toucher>()->onClick += [this, cell] { Put(cell->object->WorldAt()); };
        loose->onDragEnded += [this] {
            if (IsOn(loose, _toucher)) TakeTurn();
        };
        _toucher->onClick += [this] { TakeTurn(); };
    }

    static bool IsOn(Dragger* sign, Component* cell) {
        Vec2 at = sign->object->WorldAt();
        if (at.y > -1.75f) at.y = std::max(at.y, -1.2f);   // a bit short of the lowest row, coming from below
        if (std::abs(at.x) < 2.3f) at.x = std::clamp(at.x, -1.2f, 1.2f);  // the outer squares reach a bit past the board
        Vec2 beside = at - cell->object->WorldAt();
        return std::max(std::abs(beside.x), std::abs(beside.y)) < 0.62f;
    }

    void Ask() {
        PunchScale(_o, {0.3f, 0.3f}, 0.4f);
        Answer(_andy, "_o");
    }

    void Put(Vec2 place) {
        if (std::exchange(_isOPlaced, true)) return;
        _o->isActive = false;
        _o->object->SetWorldAt(place);
        _popSFX.Play();
        AnswerLater(_andy);
        AnswerLater(betty);
        Say(_andy, "There! … Or not?");
    }

    void TakeTurn() {
        _isOPlaced ? void(Cross()) : Say(_andy, "Hey! It's my turn!");
    }

    Task<> Cross() {
        if (IsOver) co_return;
        ReplaceWith(loose, _x);
        _popSFX.Play();
        Win(4.3f);
        co_await Seconds(0.5f);
        Show(_successLine);
        ReplaceWith(waits, wins);
        _markSFX.Play();
        co_await Seconds(0.5f);
        Say(_andy, "Wait! I meant THAT square!");
        Vec2 cross = _x->WorldAt(), way = cross - _o->object->WorldAt();
        co_await MoveTo(_o, cross - way / Length(way) * 0.75f, 0.35f).SetEase(Ease::InQuad);  // too late, it's taken
        _popSFX.Play();
        co_await MoveTo(_o, cross - way / Length(way) * 1.15f, 0.25f).SetEase(Ease::OutQuad);
        co_await Seconds(0.6f);
        Earthquake();
    }

    void Earthquake() {                          // a bad loser
        Say(_andy, "Oh no! An earthquake!");
        ShakePlace(board, 0.7f, {0.15f, 0.1f});
        Hide(_successLine);
        _rumbleSFX.Play();
        const std::pair<SceneObject*, Vec2> heap[] = {{crosses[0], {-0.85f, -3}}, {circle1, {0, -3}}, {_x, {0.85f, -3}},
                                                      {crosses[1], {-0.42f, -2.3f}}, {_o->object, {0.42f, -2.3f}}};
        for (auto [sign, place] : heap) MoveTo(sign, place, 0.8f).SetEase(Ease::OutBounce);
    }
};
