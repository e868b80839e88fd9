// How many holes are in a moth-eaten shirt? Those that everybody forgets are the ones that one puts it on with.
#include "game/play/Level.h"

class LevelD15 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(std::vector<Text*>, holeIndicators);
    FIELD(SceneObject*, granny);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number != 8) {
                Answer(granny, number == 6 ? "shirt" : number > 8 ? "sock" : "moth");
                Fail(1.2f);
                return;
            }
            for (Text* hole : holeIndicators) {
                Show(hole);
                FadeTo(hole, 0, 0.5f).From();
            }
            Win(1);
        };
    }
};
