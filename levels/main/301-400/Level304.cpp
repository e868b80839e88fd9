// Hamsters under a box. Four tumble out, and the fifth sleeps on inside. Who answers without looking is wrong, even with the
// right number.
#include "game/play/Level.h"

class Level304 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Swiper*, _box);
    FIELD(SceneObject*, _boxFlipped);
    FIELD(NumberKeyboard*, _nKeyboard);
    FIELD(SoundGroup, _ahaSFX);

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level106_mirsa_thinking");
        _box->swipeOptions[0].onSwiped += [this] {
            ReplaceWith(_box, _boxFlipped);
            _mirsaAnimController->PlayStandardAnim("level110_mirsa_surprised");
            _ahaSFX.Play();
        };
        _nKeyboard->onSubmit += [this](int number) {
            bool hasLooked = _boxFlipped->IsShown();
            if (number == 5 && hasLooked) {
                _mirsaAnimController->PlayAnim("cheering");
                Say(_mirsaAnimController, "Five! And all of them have names!");
                return Win(1.2f);
            }
            Say(_mirsaAnimController, !hasLooked    ? "You haven't even looked!"
                                      : number == 4 ? "And who is snoring in the box?"
                                                    : "Count again! They never sit still.");
            Fail(0.8f);
        };
    }
};
