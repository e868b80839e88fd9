// Eight sheep, and all but five run away. So does their shepherd.
#include "game/play/Level.h"

class Level372 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(std::vector<SceneObject*>, _runaways);
    FIELD(CharacterAnimController*, _shepherd);
    FIELD(SceneObject*, heir, spareGlasses);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number != 5) {
                Say(_shepherd, number == 3 ? "Three? Those are the ones that ran!" : "Count them again, dear.");
                Fail(0);
                return;
            }
            for (size_t i = 0; i < _runaways.size(); ++i) JumpBy(_runaways[i], {4, 0}, 0.35f, 8, 4 + float(i) * 0.5f);
            _shepherd->PlayAnim("laughing");
            Say(_shepherd, "Wait for me! I've packed, too!");
            JumpBy(_shepherd, {3, 0}, 0.3f, 5, 2).SetDelay(1);
            WaitAndDo(2.4f, [this] { TakeOver(); });
            Win(4);
        };
    }

    Task<> TakeOver() {
        co_await JumpTo(heir, {1.9f, -1.75f}, 0.4f, 3, 0.7f);
        Show(spareGlasses);
        Say(heir, "Now I'm Granny.");
    }
};
