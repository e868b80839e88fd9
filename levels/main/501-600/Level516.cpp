// Bowling balls on a shelf above a thug, held by one book.
#include "game/play/Level.h"

class Level516 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, thug, balls, alexFaces);
    FIELD(TriggerEmitter*, blockPos);
    FIELD(SceneObject*, alex, brute, block);
    FIELD(std::vector<Swiper*>, pushes);         // the balls, and the board below them
    FIELD(Dragger*, mouse);
    FIELD(SoundGroup, rollSFX, bonkSFX);

    bool _blockRemoved = false, _isRolling = false;

    void OnStart() override {
        blockPos->OnExit("CustomTag1", [this] {
            _blockRemoved = true;
            AnswerLater(balls[0]);
        });
        for (Swiper* push : pushes) push->swipeOptions[0].onSwiped += [this] { Push(); };  // a finger can make them roll, too
        pushes[0]->swipeOptions[1].onSwiped += [this] {
            if (!_blockRemoved) Push();
            else if (!_isRolling) Say(alex, "Not onto ME! The other way!");
        };
        mouse->onDragEnded += [this] {           // and so can a mouse behind them
            if (mouse->object->WorldAt().y > 0.5f && mouse->WayFromHome() > 0.3f) Push();
        };
    }

    void Push() {
        if (!_blockRemoved) Say(balls[0], "We'd roll, but for that book!");
        else if (!IsOver && !std::exchange(_isRolling, true)) Roll();
    }

    void OnFrame() override {
        if (IsOver || std::abs(Input::Acceleration().x) <= 0.3f) return;
        if (_blockRemoved && Input::Acceleration().x < 0) {          // that way lies only Alex
            if (!std::exchange(_isWarned, true) && !_isRolling) Say(alex, "Not onto ME! The other way!");
        } else if (_blockRemoved && !std::exchange(_isRolling, true)) Roll();
        else if (!_blockRemoved && !std::exchange(_isWarned, true)) Say(balls[0], "We'd roll, but for that book!");
    }

    Task<> Roll() {
        ReplaceWith(balls[0], balls[1], false);
        rollSFX.Play();
        bonkSFX.Play(0.7f);
        co_await Seconds(1.8f);
        ReplaceWith(alexFaces[0], alexFaces[1], false);
        ReplaceWith(thug[0], thug[1], false);
        Win(4.1f);
        co_await JumpTo(block, brute->WorldAt() + Vec2{-0.6f, 1}, 1.4f, 1, 0.6f);  // so that's what it was about
        bonkSFX.Play();
        Say(thug[1], "“The Art of Standing Still”.");
        co_await Seconds(1.3f);
        block->SetParent(brute);
        bonkSFX.Play(0.4f);
        TurnTo(brute, 85, 0.5f).SetEase(Ease::OutBounce);        // he hasn't got that far yet
        MoveTo(alex, {2.15f, -2.5f}, 1.2f).SetDelay(0.6f);
    }

    bool _isWarned = false;
};
