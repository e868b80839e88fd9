// Something hungry sits in the drain. After three mushrooms it's only tired, and can't sleep without its nightcap.
#include "game/play/Level.h"

class Level637 : public MainLevelBase {
    FIELD(Toucher*, plumberToucher, exit);
    FIELD(TriggerEmitter*, plumberTE, monsterTE, sock);
    FIELD(SceneObject*, plumberPivotTransform, plumberIdleBody, plumberJumpBody, plumberMovePoint, plumberLoseJumpPoint, plumberWinJumpPoint);
    FIELD(SceneObject*, monsterHeadPivot, monsterOpenMouth, monsterCloseMouth, monsterPipePivot, snores, doorShut, doorOpen, helmet, nightcap, capInDrain);
    FIELD(CharacterAnimController*, hero);
    FIELD(std::vector<SceneObject*>, monsterPipeCircles);
    FIELD(SoundGroup, eatSFX, growSFX, jumpSFX, burpSFX);

    int monsterEatenMushhroomAmount = 0, _eatenByPlumber = 0;
    bool isSafeToPassLevel = false, _isInBed = false;
    Sequence eatSeq;

    void OnStart() override {
        HideAll(monsterPipeCircles);
        Say(plumberPivotTransform, "One tap, and I jump! Is it safe?");
        plumberTE->OnEnter("CustomTag1", [this](Collider& mushroom) {
            if (_eatenByPlumber == 2) {          // the monster needs the other three
                Say(plumberPivotTransform, "No more, thanks! I have to fit through the door.");
                return;
            }
            ++_eatenByPlumber;
            Hide(mushroom.object);
            ScaleBy(plumberPivotTransform, {0.1f, 0.1f}, 0.5f).SetEase(Ease::OutBack);
            growSFX.Play();
            Say(plumberPivotTransform, "Yum! I've grown. But not THAT much.");
        });
        monsterTE->OnEnter("CustomTag1", [this](Collider& mushroom) {
            Hide(mushroom.object);
            eatSFX.Play();
            if (++monsterEatenMushhroomAmount <= 2) {
                PlayMonsterEatAnimation();
                size_t circle = size_t(monsterEatenMushhroomAmount - 1);
                WaitAndDo(0.6f, [this, circle] {
                    Show(monsterPipeCircles[circle]);
                    Say(monsterPipePivot, circle == 0 ? "MORE!" : "One more, please.");
                });
            } else if (!std::exchange(isSafeToPassLevel, true)) {
                PlayMonsterEatAnimationAndYawn();
            } else {
                Say(monsterPipePivot, "Something woolly, please.");
            }
        });
        sock->OnEnter("CustomTag2", [this] {
            if (!isSafeToPassLevel) return;
            Hide(sock);
            Show(nightcap);
            Say(monsterPipePivot, "Ahh! My nightcap! Good night.");
            GoToBed();
        });
        plumberToucher->onRelease += [this] {    // tapped, or pushed; but not down to the mushrooms
            if (Input::At().y > -2.85f) Jump();
        };
        exit->onClick += [this] {                // shown the way out
            if (isSafeToPassLevel) Jump();
            else Answer(exit, "poke");
        };
    }

    void Jump() {
        if (!std::exchange(plumberToucher->isActive, false)) return;
        ReplaceWith(plumberIdleBody, plumberJumpBody);
        jumpSFX.Play(1);
        isSafeToPassLevel ? JumpPlumberToWin() : JumpPlumberToLose();
    }

    Tween TurnHead(float degrees) { return TurnTo(monsterHeadPivot, degrees, 0.4f).SetEase(Ease::Linear); }
    void Close() { ReplaceWith(monsterOpenMouth, monsterCloseMouth); }
    void Open() { ReplaceWith(monsterCloseMouth, monsterOpenMouth); }

    void PlayMonsterEatAnimation() {
        eatSeq.Kill();
        monsterHeadPivot->turn = 0;
        Close();
        eatSeq = Sequence();
        eatSeq.Append(TurnHead(30)).Wait(0.3f).Append(TurnHead(0)).Call([this] { Open(); });
    }

    Task<> PlayMonsterEatAnimationAndYawn() {
        eatSeq.Kill();                       // it's still chewing the second one
        Close();
        co_await TurnHead(30);
        co_await Seconds(0.3f);
        co_await TurnHead(0);
        Open();
        burpSFX.Play();
        co_await Seconds(0.3f);
        Close();
        if (_isInBed) co_return;
        Say(monsterPipePivot, "Burp! Full. But who can sleep with cold ears?");
        AnswerLater(monsterPipePivot);
    }

    Task<> GoToBed() {
        if (std::exchange(_isInBed, true)) co_return;
        monsterTE->isActive = false;
        co_await Seconds(0.8f);
        bool isWarm = nightcap->IsShown();
        co_await MoveBy(monsterPipePivot, {0, -1}, 0.6f).SetEase(Ease::Linear);
        ReplaceWith(monsterPipePivot, snores);
        if (isWarm) Show(capInDrain);
    }

    Task<> JumpPlumberToLose() {
        co_await MoveTo(plumberPivotTransform, plumberMovePoint->WorldAt(), 1).SetEase(Ease::Linear);
        co_await JumpTo(plumberPivotTransform, plumberLoseJumpPoint->WorldAt(), 1, 1, 1).SetEase(Ease::Linear);
        PlayMonsterEatAnimation();
        eatSFX.Play();
        if (monsterEatenMushhroomAmount < 2) Show(monsterPipeCircles[size_t(monsterEatenMushhroomAmount)]);
        ReplaceWith(plumberPivotTransform, helmet);
        Say(monsterPipePivot, "“Hello? It's dark in here!”");
        Fail(0.5f);
    }

    Task<> JumpPlumberToWin() {
        if (!_isInBed) Say(monsterPipePivot, "After you. I'm only yawning.");
        GoToBed();
        co_await MoveTo(plumberPivotTransform, plumberMovePoint->WorldAt(), 1).SetEase(Ease::Linear);
        co_await JumpTo(plumberPivotTransform, plumberWinJumpPoint->WorldAt(), 2, 1, 1).SetEase(Ease::Linear);
        Win(3.8f);
        MoveBy(plumberPivotTransform, {2, 0}, 1).SetEase(Ease::Linear);
        co_await Seconds(0.4f);
        Hide(plumberPivotTransform);
        ReplaceWith(doorShut, doorOpen);
        co_await Seconds(0.8f);
        Hide(capInDrain);
        ReplaceWith(snores, monsterPipePivot, false);
        Open();
        co_await MoveBy(monsterPipePivot, {0, 1}, 0.4f).SetEase(Ease::OutBack);
        Say(monsterPipePivot, "And who reads me a story?");
        hero->PlayAnim("shocked");
    }
};
