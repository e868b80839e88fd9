// One and one, put together, are eleven.
#include "game/play/Level.h"

class Level118 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(SceneObject*, teacher);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            if (number == 11) return Win(0);
            Say(teacher, "Together! Not plus!");
            Fail(0);
        };
    }
};
