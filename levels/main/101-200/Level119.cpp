// A mouse runs as the five arrows tell her, one after the other.
#include "game/play/Level.h"

class Level119 : public MainLevelBase {
    enum ArrowDir { Up, Right, Down, Left };
    FIELD(std::vector<Toucher*>, _arrows);
    FIELD(Toucher*, _btn);
    FIELD(SceneObject*, _mouse);
    FIELD(std::vector<SceneObject*>, _positions, cats);
    FIELD(SoundGroup, swipeSFX, swishSFX);

    std::array<float, 4> angles = {0, -90, 180, 90};
    std::vector<ArrowDir> arrowDirs;
    int mousePos = 12;
    std::vector<int> catPos = {2, 8, 10, 14};

    void OnStart() override {
        arrowDirs.assign(_arrows.size(), Up);
        for (size_t i = 0; i < _arrows.size(); ++i) _arrows[i]->onPress += [this, i] {
            arrowDirs[i] = ArrowDir((arrowDirs[i] + 1) % 4);
            _arrows[i]->object->turn = angles[arrowDirs[i]];
            swipeSFX.Play();
        };
        _btn->onClick += [this] {
            _btn->isActive = false;
            Run();
        };
    }

    Task<> Run() {
        constexpr int STEPS[] = {-4, 1, 4, -1};
        for (size_t i = 0; i < arrowDirs.size(); ++i) {
            ArrowDir way = arrowDirs[i];
            ScaleBy(_arrows[i], {0.2f, 0.2f}, 0.3f).SetLoops(2, Loop::Yoyo);
            int column = mousePos % 4;
            mousePos += STEPS[way];
            bool isOverTheSide = (way == Left && column == 0) || (way == Right && column == 3);
            if (isOverTheSide || mousePos < 0 || mousePos >= 16) {
                Say(_mouse, "There's no more floor!");
                Fail(0);
                co_return;
            }
            MoveTo(_mouse, _positions[size_t(mousePos)]->WorldAt(), 0.5f);
            swishSFX.Play();
            co_await Seconds(0.6f);
            auto cat = std::find(catPos.begin(), catPos.end(), mousePos);
            if (cat != catPos.end()) {
                Say(cats[size_t(cat - catPos.begin())], "Oh, a visitor!");
                Fail(0);
                co_return;
            }
        }
        if (mousePos == 7) {
            Say(cats[0], "Enjoy your meal!");
            Win(0);
            co_return;
        }
        Say(_mouse, "And where's the cheese?");
        Fail(0);
    }
};
