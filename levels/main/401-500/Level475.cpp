// Four squares who do acrobatics. Only for the finale they stand so that there is a fifth one. And then a circle joins them.
#include "game/play/Level.h"

// Loops a show until a number is submitted, then judges numbers by _isEncore: first only 5 leads
// on and others fail, afterwards only 6 wins and others cost nothing. Applaud runs on beside the
// keyboard and ends in Join itself, so an answer can come during its waits; hence the IsOver
// checks.
class Level475 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(std::vector<SceneObject*>, acrobats);
    FIELD(std::vector<Vec2>, finale);            // where they stand then
    FIELD(SceneObject*, bigBrother, director, ball, box);
    FIELD(SoundGroup, cheerSFX, hopSFX, drumSFX);

    std::vector<Vec2> _usual;
    bool _isEncore = false;
    Task<> _show;

    void OnStart() override {
        for (SceneObject* acrobat : acrobats) _usual.push_back(acrobat->at);
        _show = Show4();
        numberKeyboard->onSubmit += [this](int number) {
            // Stops only the show, not Applaud, which is a task of its own.
            _show.Cancel();
            if (_isEncore) {
                numberKeyboard->ClearInput();
                if (number == 6) Join();
                else Say(director, "And ME? I'm a square now!");
            } else if (number == 5) {
                Applaud();
            } else {
                Say(director, number == 4 ? "Four? You've missed the BIG one!" : number > 5 ? "Don't count the keys! They only play the music." : "Stay to the end of the show. Then count again!");
                Fail(0);
            }
        };
    }

    Task<> Show4() {
        // With the first wait in the loop, they leap after 4.5 seconds.
        co_await Seconds(2);                     // time to count four
        while (true) {
            co_await Seconds(2.5f);
            drumSFX.Play();
            co_await Hop(finale);
            co_await Seconds(2);
            co_await Hop(_usual);
        }
    }

    Tween Hop(const std::vector<Vec2>& places) {
        hopSFX.Play();
        Tween last;
        // All start together and take equally long, so the last stands for all. places needs an
        // entry for each acrobat.
        for (size_t i = 0; i < acrobats.size(); ++i) last = JumpTo(acrobats[i], places[i], 0.4f, 1, 0.5f);
        return last;
    }

    Task<> Applaud() {
        _isEncore = true;
        numberKeyboard->ClearInput();
        // The show may have been stopped at the usual places.
        co_await Hop(finale);
        Show(bigBrother);
        Say(bigBrother, "FIVE!");
        cheerSFX.Play();
        co_await Seconds(1.3f);
        Hide(bigBrother);
        if (IsOver) co_return;                   // somebody has counted him already
        ReplaceWith(ball, box);
        hopSFX.Play();
        Say(director, "Wait! I want to be a square, too!");
        co_await Seconds(1.8f);
        if (!IsOver) Say(director, "Now count AGAIN!");
        co_await Seconds(10);
        // Without a 6 the level is won anyway; after one, Join returns at once.
        Join();
    }

    void Join() {
        if (IsOver) return;
        Win(2.6f);
        // A 6 may come before Applaud has made the swap.
        if (!box->IsShown()) ReplaceWith(ball, box);
        Hop(finale);
        JumpBy(director, {0, 0}, 0.6f, 2, 1);
        cheerSFX.Play();
        Say(director, "SIX! I've always felt square inside!");
    }
};
