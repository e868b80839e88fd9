// Nine sweets for three bowls. They go by kind, not by colour, and one is being eaten already.
#include "game/play/Level.h"

// Sorts sweets into bowls, three of one kind in each. The bowls' triggers keep bowlCandies up to
// date, PutDown lines a sweet up and starts a delayed CheckWin, and that complains, waits or goes
// on. The first time all is right, Snatch takes a lolly back out, and GiveBack returns it later;
// its return sets off the check that can win. The balloon is a side path: it shortens the wait, or
// bursts at the end.
class Level311 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, bowls);
    // Kids and bowls share their index: bowls[i] belongs to kids[i].
    FIELD(std::vector<CharacterAnimController*>, kids);
    FIELD(std::vector<Dragger*>, sweets);
    FIELD(Dragger*, balloon);                    // nearly a lolly
    FIELD(SceneObject*, bang);
    FIELD(SoundGroup, _plopSFX, _yumSFX, _slurpSFX, bangSFX);

    using Bowl = std::array<SceneObject*, 9>;    // three sweets side by side, the next ones on top of them; null is free
    std::vector<Bowl> bowlCandies;
    Task<> _check;
    Task<> _giveBack;
    bool _isPulled = false, _isSnatched = false, _isLicking = false;

    void OnStart() override {
        // Done before the triggers are connected, since they write into it. New arrays are filled
        // with null, so each place starts free.
        bowlCandies.resize(bowls.size());
        for (Dragger* sweet : sweets)
            sweet->onDragEnded += [this, sweet] {
                PutDown(sweet->object);
                if (sweet->WayFromHome() > 0.3f) PassOn(sweet->object);
            };
        balloon->onDragEnded += [this] {
            if (_isLicking && Distance(balloon->object->WorldAt(), Mouth(kids[0])) < 1.2f) Swap();
            else if (balloon->object->WorldAt().y < -0.5f) Say(kids[1], "BANG, if you lick that one!");
        };
        sweets[6]->onDragStarted += [this] {     // out of a mouth
            _isLicking = false;
            // Otherwise the lolly would jump out of the player's hand when the time is up.
            _giveBack.Cancel();
            AnswerLater(kids[0]);
            if (!std::exchange(_isPulled, true)) Answer(kids[0], "poke");
        };
        for (size_t i = 0; i < bowls.size(); ++i) {
            bowls[i]->onTriggerEnter2D += [this, i](Collider& candy) {
                if (candy.object == balloon->object) return;
                *std::ranges::find(bowlCandies[i], nullptr) = candy.object;
                if (Distance(candy.object->WorldAt(), candy.Get<Dragger>()->InitialPosition) > 0.1f) _plopSFX.Play();  // it didn't lie there before
                // One that is still held gets its place when it is let go, through onDragEnded.
                if (!candy.Get<Dragger>()->IsDragging) PutDown(candy.object);  // it has fallen in
            };
            // The others keep their places, and the gap is the first to be filled again.
            bowls[i]->onTriggerExit2D += [this, i](Collider& candy) { std::ranges::replace(bowlCandies[i], candy.object, nullptr); };
        }
    }

    void PutDown(SceneObject* candy) {
        for (size_t i = 0; i < bowls.size(); ++i) {
            auto place = std::ranges::find(bowlCandies[i], candy) - bowlCandies[i].begin();
            // An index of 9 is the end of the array: the sweet isn't in this bowl.
            if (place == 9) continue;
            // Place 5, for example, is column 2 and row 1: 0.38 right of the middle, at a height
            // of -1.0.
            MoveTo(candy, {bowls[i]->object->WorldAt().x + 0.38f * float(place % 3 - 1), -1.3f + 0.3f * float(place / 3)}, 0.15f);
            _check.Cancel();                     // several may come within a second
            _check = CheckWin(i);
        }
    }

    // Who is given one himself has it put into his bowl.
    void PassOn(SceneObject* candy) {
        Vec2 at = candy->WorldAt();
        if (at.y > -1.9f) return;
        size_t whose = at.x < -0.9f ? 0 : at.x < 0.9f ? 1 : 2;
        // It isn't dragged while it jumps, so the bowl's trigger puts it in order on arrival.
        JumpTo(candy, bowls[whose]->object->WorldAt(), 0.5f, 1, 0.4f);
        Answer(kids[whose], "sweets");
    }

    // Six of nine places free means exactly three sweets; a fourth makes the bowl wrong again.
    bool IsFull(size_t bowl) const { return std::ranges::count(bowlCandies[bowl], nullptr) == 6; }

    bool IsMixed(size_t bowl) const {
        std::set<std::string> kinds;
        for (SceneObject* candy : bowlCandies[bowl])
            if (candy) kinds.insert(candy->tag);
        // An empty bowl has no kinds and so isn't mixed.
        return kinds.size() > 1;
    }

    Task<> CheckWin(size_t changed) {
        // A mistake is told quickly. Otherwise a full second leaves time for the next sweet, whose
        // PutDown cancels this check.
        co_await Seconds(IsMixed(changed) ? 0.2f : 1);
        for (size_t i : {changed, size_t(0), size_t(1), size_t(2)}) {  // whose bowl it is speaks first
            if (!IsMixed(i)) continue;
            Say(kids[i], "These don't go together!");
            co_return;
        }
        for (size_t i = 0; i < bowls.size(); ++i) {
            if (IsFull(i)) continue;
            if (!_isPulled && i == 0 && IsFull(1) && IsFull(2)) Say(kids[1], "Only two lollies? Somebody is very quiet …");
            co_return;
        }
        // Only the first complete sorting gets here with false. The next one goes on to the meal.
        if (!std::exchange(_isSnatched, true)) {
            Snatch();
            co_return;
        }
        for (size_t i = 0; i < kids.size(); ++i) {
            kids[i]->PlayAnim("eating");
            float after = 0;
            // The sweets start at 0.3, 0.6 and 0.9 seconds and fly for 0.25, so the last is gone
            // by 1.15, before the balloon's turn at 1.2.
            for (SceneObject* candy : bowlCandies[i])
                if (candy && candy != sweets[6]->object) Eat(candy, kids[i], after += 0.3f);  // nobody wants the licked one
        }
        _yumSFX.Play();
        Say(kids[1], "Mmmh! … Which one did he lick?");
        // Swap may have burst it already; then the shorter ending is enough.
        bool hasBalloon = balloon->object->IsShown();
        Win(hasBalloon ? 3.4f : 1.8f);
        if (!hasBalloon) co_return;
        co_await Seconds(1.2f);                  // there's always one who wants a fourth
        Pop(kids[2]);
    }

    static Vec2 Mouth(CharacterAnimController* kid) { return kid->object->WorldAt() + Vec2{0, 1.8f}; }

    Task<> Eat(SceneObject* candy, CharacterAnimController* kid, float after) {
        co_await Seconds(after);
        co_await MoveTo(candy, Mouth(kid), 0.25f);
        Hide(candy);
    }

    // He hadn't finished.
    void Snatch() {
        SceneObject* lolly = sweets[6]->object;
        _slurpSFX.Play();
        JumpTo(lolly, {-1.62f, -3.08f}, 0.3f, 1, 0.4f);
        Say(kids[0], "One more lick!");
        _isLicking = true;
        _giveBack = GiveBack(7);
    }

    Task<> GiveBack(float seconds) {
        co_await Seconds(seconds);
        // From here on the balloon no longer tempts him, even though the lolly is still in the
        // air.
        _isLicking = false;
        JumpTo(sweets[6], bowls[0]->object->WorldAt(), 0.5f, 1, 0.4f);
    }

    // It's round, and it's on a string: he takes it for a bigger lolly.
    Task<> Swap() {
        _giveBack = GiveBack(1.2f);
        co_await Pop(kids[0]);
    }

    Task<> Pop(CharacterAnimController* kid) {
        // He may take it right out of the player's hand, so the drag has to end before it moves to
        // his mouth.
        balloon->CancelDrag();
        balloon->isActive = false;
        co_await MoveTo(balloon, Mouth(kid), 0.5f);
        Hide(balloon);
        bang->SetWorldAt(Mouth(kid));
        Show(bang);
        bangSFX.Play();
        kid->PlayAnim("surprised");
        co_await Seconds(0.4f);
        Hide(bang);
        Say(kid, "Mmh! Spicy!");
    }
};
