// Football from above. Whoever kicks into the near goal scores for the others.
#include "game/play/Level.h"

// Each player points at one of his ballTargets, and Kick sends the ball along these until one is
// wrong or the last has shot. Turn sets the directions, after a tap on a player, a drag from him,
// or a finger that leads the ball past several. The touch handlers share _passer: OnFrame moves it
// on when the finger reaches a later player, and EndPass aims whoever has it at the end. Kick
// starts with the button, or by itself when the ball was led along a way that scores.
class Level219 : public MainLevelBase {
    struct Player {
        FIELD(Toucher*, toucher);
        FIELD(std::vector<float>, angles);
        FIELD(std::vector<SceneObject*>, ballTargets);
        FIELD(int, correctAngleIndex);
        size_t _rotationIndex = 0;
        Vec2 _pressedAt;

        // angles and ballTargets share this index, so they must be equally long and not empty.
        // With four angles, a tap on the last one makes 4, which is 0 again.
        size_t Index() const { return _rotationIndex % angles.size(); }
        bool IsRight() const { return int(Index()) == correctAngleIndex; }
        SceneObject* GetBallTarget(bool& isCorrect) const {
            isCorrect = IsRight();
            return ballTargets[Index()];
        }
        // A tap turns him on, a drag to where it points.
        void Aim(Vec2 finger) {
            if (Distance(finger, _pressedAt) < 0.65f) return void(++_rotationIndex);
            auto off = [&](SceneObject* target) {
                Vec2 me = toucher->object->WorldAt();
                // Between unit vectors the distance grows with the angle, from 0 for the same
                // direction to 2 for the opposite one, so it doesn't matter how far off a target
                // lies.
                return Distance(Normalized(target->WorldAt() - me), Normalized(finger - me));
            };
            _rotationIndex = size_t(std::ranges::min_element(ballTargets, {}, off) - ballTargets.begin());
        }
    };
    FIELD(Toucher*, goButton);
    FIELD(SceneObject*, ball, _redKeeper, blueKeeper, ownSpot, p3Spot, topSpot, lace, goals1);
    FIELD(std::vector<Player>, players);
    FIELD(SoundGroup, _ballSFX, _swishSFX);

    size_t _passer = 0;                          // who has the ball while a finger leads it

    void OnCreate() override {
        for (size_t i = 0; i < players.size(); ++i) {
            players[i].toucher->onPress += [this, i] {
                players[i]._pressedAt = Input::At();
                _passer = i;
            };
            // If the finger has led the ball on to another player, _passer is no longer i, and the
            // pass ends with that one.
            players[i].toucher->onRelease += [this, i] { _passer == i ? Turn(players[i]) : EndPass(); };
        }
        ball->Get<Toucher>()->onPress += [this] { _passer = 0; };
        ball->Get<Toucher>()->onRelease += [this] {  // who pulls the ball to somebody wants it passed there
            if (!goButton->isActive) return;
            EndPass();
            if (WillScore()) Kick();             // who needs a whistle?
        };
        goals1->Get<Toucher>()->onRelease += [this] { Answer(blueKeeper, "poke"); };  // it hangs on his shoe
        goButton->onClick += [this] { Kick(); };
        WaitAndDo(1, [this] { Answer(blueKeeper, "poke"); });
    }

    void OnFrame() override {                    // led past several of them, it is passed from one to the next
        bool isLed = ball->Get<Toucher>()->IsPressing || std::ranges::any_of(players, [](auto& player) { return player.toucher->IsPressing; });
        if (!isLed || !goButton->isActive) return;
        for (size_t next = _passer + 1; next < players.size(); ++next) {
            if (!Input::IsAt(players[next].toucher, 0.5f)) continue;
            Pass(ball->WorldAt());
            _passer = next;
        }
    }

    void EndPass() {
        Vec2 from = _passer ? players[_passer].toucher->object->WorldAt() : ball->WorldAt();
        // The same 0.65 as in Aim, so what is passed from here can't be taken for a tap there.
        if (Distance(Input::At(), from) > 0.65f) Pass(from);
        else if (_passer) _swishSFX.Play();
    }

    void Pass(Vec2 from) {
        players[_passer]._pressedAt = from;
        Turn(players[_passer]);
    }

    bool WillScore() const {
        for (size_t i = 0; i < players.size(); ++i) {
            SceneObject* target = players[i].ballTargets[players[i].Index()];
            // ++i then goes on at 2 and leaves out the player in between, whose direction doesn't
            // matter now. Kick makes the same jump, and the two have to agree.
            if (i == 0 && target == p3Spot) i = 1;   // straight to the last one
            else if (!players[i].IsRight() && target != p3Spot) return false;
        }
        return true;
    }

    void Turn(Player& player) {
        _swishSFX.Play();
        player.Aim(Input::At());
        player.toucher->object->turn = player.angles[player.Index()];
        if (player.ballTargets[player.Index()] == ownSpot) Say(_redKeeper, "Not to me!");
        else if (player.ballTargets[player.Index()] != topSpot && Input::IsAt(topSpot, 1))
            Say(player.toucher, "Too far! I'll pass.");
    }

    // He has tied his shoe. To what?
    Task<> Leave() {
        co_await Seconds(2);
        // As children of the keeper, both go along with his next move.
        for (SceneObject* tied : {lace, goals1}) tied->SetParent(blueKeeper);
        MoveBy(blueKeeper, {0.9f, -2.9f}, 2.6f);
        co_await Seconds(0.8f);
        Say(blueKeeper, "Why is the goal following me?");
    }

    Task<> Kick() {
        goButton->isActive = false;
        for (Player& player : players) player.toucher->isActive = false;
        ball->Get<TweenAnimation>()->Kill();
        for (size_t i = 0; i < players.size(); ++i) {
            bool isCorrect;
            SceneObject* target = players[i].GetBallTarget(isCorrect);
            _ballSFX.Play();
            co_await MoveTo(ball, target->WorldAt(), 0.5f);
            if (i == 0 && target == p3Spot) i = 1;   // straight to the last one
            // A pass to p3Spot is good even where it isn't the player's correct one.
            if (isCorrect || target == p3Spot) continue;
            target == ownSpot ? Say(_redKeeper, "That's our own goal!") : Say(ball, "Out!");
            Fail(0);
            co_return;
        }
        Say(blueKeeper, "Done! Now you may shoot!");
        Win(5);
        Leave();
        for (Player& player : players) {         // a heap of happy reds
            Hide(player.toucher->object->Parts()[1]);
            TurnBy(player.toucher, 720, 1.4f);
            // A quarter of each one's own place keeps them a little apart: from (2, -2) it's (-0.9
            // + 0.5, 0.9 - 0.5) = (-0.4, 0.4).
            MoveTo(player.toucher, Vec2{-0.9f, 0.9f} + player.toucher->object->WorldAt() * 0.25f, 0.9f);
        }
    }
};
