// A calendar that still shows April, and somebody has played a trick on it.
#include "game/play/Level.h"

class Level199 : public MainLevelBase {
    FIELD(Swiper*, _calendar);
    FIELD(SceneObject*, _month, again, _rippedPage, _mark, cake, joker);
    FIELD(CharacterAnimController*, betty);
    FIELD(Toucher*, _toucher);
    FIELD(SoundGroup, _paperSFX, _markSFX);

    void OnStart() override {
        _calendar->swipeOptions[0].onSwiped += [this] {
            if (_month->IsShown()) {
                ReplaceWith(_month, _rippedPage);
                AnswerLater(_calendar);
                PunchScale(again, {0.08f, 0.08f}, 0.5f);
                Say(betty, "Hee hee! That was me!");
                _paperSFX.Play();
                return;
            }
            Hide(_calendar);
            _toucher->isActive = true;
            _paperSFX.Play();
        };
        _toucher->onClick += [this] {
            Show(_mark);
            _markSFX.Play();
            betty->PlayAnim("cheering");
            Show(cake);
            Say(betty, "My birthday! You remembered!");
            Win(4);
            WaitAndDo(1.5f, [this] { Trick(); });
        };
    }

    Task<> Trick() {                             // a month too late
        Show(joker);
        co_await JumpBy(joker, {1, -0.1f}, 0.8f, 1, 0.5f);
        Say(joker, "April fool!");
        co_await Seconds(1);
        betty->PlayAnim("annoyed");
        Say(betty, "It's MAY!");
    }
};
