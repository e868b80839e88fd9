// Hamsters under a box. Who answers without looking is wrong, even with the right number.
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
            Say(_mirsaAnimController, hasLooked ? "Count again! They never sit still." : "You haven't even looked!");
            Fail(0.8f);
        };
    }
};
