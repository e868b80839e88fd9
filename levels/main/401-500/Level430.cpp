// Water, fire and ice run towards each other, row by row.
#include "game/play/Level.h"

class Level430 : public MainLevelBase {
    enum Dir { left, right, up, down };
    FIELD(std::vector<SceneObject*>, redSoldiers, verticalPositions, remains);  // what is left of each red one's element
    FIELD(std::vector<Swiper*>, blueSoldiers);
    FIELD(SceneObject*, redPos, tea);
    FIELD(std::vector<int>, currentPositions);
    FIELD(SoundGroup, _battleSFX, _swordSFX, _ghostSFX);
    FIELD(float, speed) = 0.5f;

    static inline const std::vector<int> WINNING_ROWS[] = {{2, 4}, {0}, {1, 3}, {1, 3}, {2, 4}};
    bool isDone = false;
    std::array<bool, 5> blueFinish{};
    static constexpr std::array HURRY{1.35f, 0.95f, 0.5f, 0.72f, 0.6f};  // row by row, so that each loser has his say
    float _wait = 35;                            // time to read the signs; after the first swipe it's 12, and less when all stand right

    float _pace = 1;                             // who knows where to go runs faster
    bool _isOff = false;                         // they are running
    size_t _swiped = 0;                          // who follows the finger over several lanes,
    std::optional<Dir> _way;                     // and where to
    bool _isAiming = false;                      // a slanting swipe, or one straight ahead
    Vec2 _from;                                  // where it began

    void OnStart() override {
        for (size_t i = 0; i < blueSoldiers.size(); ++i) {
            blueSoldiers[i]->swipeOptions[1].onSwiped += [this, i] { Move(_swiped = i, *(_way = down)); };
            blueSoldiers[i]->swipeOptions[0].onSwiped += [this, i] { Move(_swiped = i, *(_way = up)); };
            blueSoldiers[i]->swipeOptions[2].onSwiped += [this, i] {
                _swiped = i;
                _isAiming = true;
            };
            blueSoldiers[i]->onSwiped += [this] { _from = Input::Touches()[0].startedAt; };
        }
        _battleSFX.Play();
        ShowFear();
    }

    bool Beats(size_t i) const { return std::ranges::count(WINNING_ROWS[i], currentPositions[i]) > 0; }

    // Who would lose knows it already.
    void ShowFear() {
        for (size_t i = 0; i < blueSoldiers.size(); ++i) {
            SceneObject* red = redSoldiers[size_t(currentPositions[i])];
            if (!blueFinish[i] && red->turn == 0) red->GetInParts<CharacterAnimController>()[0]->PlayAnim(Beats(i) ? "scared" : "angry_idle");
        }
    }

    void Move(size_t index, Dir d) {
        int& row = currentPositions[index];
        _ghostSFX.Play();
        int before = row, now = row + (d == up ? 1 : -1);
        if (now < 0 || now >= int(verticalPositions.size())) return;
        for (size_t i = 0; i < blueSoldiers.size(); ++i) {           // whoever runs there changes places with him
            if (currentPositions[i] != now || blueFinish[i]) continue;
            currentPositions[i] = before;
            GoToRow(i);
            break;
        }
        row = now;
        GoToRow(index);
        ShowFear();
        bool isReady = true;
        for (size_t i = 0; i < blueSoldiers.size(); ++i) isReady = isReady && Beats(i);
        _wait = std::min(_wait, isReady ? 0.6f : 12);
        _pace = isReady ? 3 : 1;
    }

    void GoToRow(size_t i) { MoveToY(blueSoldiers[i], verticalPositions[size_t(currentPositions[i])]->WorldAt().y, 0.15f); }

    // A swipe points at somebody, also when it ends on the way.
    bool Aim() {
        Vec2 way = Input::At() - _from;
        if (way.x < 0.8f || blueFinish[_swiped]) return false;
        return Send(_swiped, _from.y + way.y * (redSoldiers[0]->WorldAt().x - _from.x) / way.x);
    }

    // To whoever stands at that height. No, when that is his own one.
    bool Send(size_t i, float aim) {
        auto row = std::ranges::min_element(verticalPositions, {}, [&](SceneObject* place) { return std::abs(place->WorldAt().y - aim); }) - verticalPositions.begin();
        bool isElsewhere = currentPositions[i] != row;
        while (currentPositions[i] != row) Move(i, currentPositions[i] < row ? up : down);
        return isElsewhere;
    }

    void Stay(size_t i) { Say(blueSoldiers[i], Beats(i) ? "That one's MINE!" : "Not that one! Look at the board!"); }

    // A red one is pulled to the blue one who can beat him.
    void Summon() {
        for (const Touch& touch : Input::Touches()) {
            if (touch.phase != TouchPhase::Ended || touch.startedAt.x < redPos->WorldAt().x - 0.3f) continue;
            for (size_t i = 0; i < blueSoldiers.size(); ++i) {
                Vec2 beside = touch.at - blueSoldiers[i]->object->WorldAt();
                if (!blueFinish[i] && beside.x < 0.8f && std::abs(beside.y) < 0.5f && !Send(i, touch.startedAt.y)) Stay(i);
            }
        }
    }

    void FollowFinger() {
        if (!Input::IsDown()) {
            bool hasAimed = (_way || _isAiming) && Aim();
            _way.reset();
            if (std::exchange(_isAiming, false) && !hasAimed) Stay(_swiped);
        }
        if ((!_way && !_isAiming) || blueFinish[_swiped]) return;
        float finger = std::clamp(Input::At().y, verticalPositions.front()->WorldAt().y, verticalPositions.back()->WorldAt().y);
        float ahead = finger - verticalPositions[size_t(currentPositions[_swiped])]->WorldAt().y;
        if (_isAiming) {
            if (std::abs(ahead) < 0.5f) return;
            _isAiming = false;
            Move(_swiped, *(_way = ahead > 0 ? up : down));
        } else if ((*_way == up ? ahead : -ahead) > 0.55f) Move(_swiped, *_way);
    }

    void OnFrame() override {
        FollowFinger();
        Summon();
        float before = std::exchange(_wait, _wait - Time::delta);
        if (before > 3 && _wait <= 3) Say(redSoldiers[4], "Ready or not! Three, two, one …");
        if (_wait > 0) return;
        if (!std::exchange(_isOff, true) && _pace == 1) Say(blueSoldiers[2], "Quick! We can still change places!");
        for (size_t i = 0; i < blueSoldiers.size() && !isDone && !IsOver; ++i) {
            SceneObject* blue = blueSoldiers[i]->object;
            if (blueFinish[i]) continue;
            blue->SetWorldAt(blue->WorldAt() + Vec2{_pace * speed * (_pace == 1 ? 1 : HURRY[size_t(currentPositions[i])]) * Time::delta, 0});
            if (blue->WorldAt().x >= redPos->WorldAt().x) Meet(i);
        }
    }

    // Water, fire, and somebody who brings the pot.
    Task<> HaveTea() {
        co_await Seconds(1.2f);
        Show(tea);
        JumpBy(tea, {0, 0}, 0.3f, 2, 0.5f);
        Say(tea, "Tea's ready!");
        co_await Seconds(1.3f);
        for (SceneObject* red : redSoldiers) TurnTo(red, 0, 0.3f).SetEase(Ease::OutBack);
        JumpTo(remains[0], {0.15f, -2.2f}, 0.3f, 3, 0.9f);
        JumpTo(redSoldiers[0], {0.1f, -2.2f}, 0.3f, 3, 0.9f);
        Say(redSoldiers[0], "For me a HOT one, please!");
    }

    void Meet(size_t i) {
        constexpr std::array RED{0, 1, 2, 1, 2}, BLUE{0, 1, 2, 2, 0};    // water, ice, fire
        constexpr std::array WORDS{"Brrr! I'm an ice cube!", "Oh no, I'm melting!", "Psssh … I only came for the tea.", "Drip. Drip. Drip.", "Psssh!"};
        int row = currentPositions[i];
        SceneObject* red = redSoldiers[size_t(row)];
        blueFinish[i] = true;
        blueSoldiers[i]->isActive = false;
        _swordSFX.Play();
        // Who runs to somebody who lies there already has nobody left to beat.
        if (!std::ranges::count(WINNING_ROWS[i], row) || red->turn != 0) {
            SceneObject* blue = blueSoldiers[i]->object;
            blue->turn = 90;
            bool isBeaten = red->turn == 0 && RED[size_t(row)] != BLUE[i];
            if (isBeaten) {                      // and he shows by whom
                SceneObject* left = remains[size_t(BLUE[i])];
                left->SetWorldAt(blue->WorldAt() + Vec2{-0.5f, 0});
                Show(left);
                Say(blue, WORDS[size_t(BLUE[i])]);
            } else {
                Say(red, red->turn == 0 ? "Two of a kind! Look at the board!" : "I've lost already!");
            }
            Fail(isBeaten ? 1.2f : 0);
            return;
        }
        red->turn = 90;
        Show(remains[size_t(row)]);
        Say(red, WORDS[row]);
        red->GetInParts<CharacterAnimController>()[0]->PlayAnim("dizzy");
        if (!std::ranges::all_of(redSoldiers, [](SceneObject* soldier) { return soldier->turn == 90; })) return;
        isDone = true;
        for (Swiper* blue : blueSoldiers) blue->object->GetInParts<CharacterAnimController>()[0]->PlayAnim("cheering");
        Win(4.8f);
        HaveTea();
    }
};
