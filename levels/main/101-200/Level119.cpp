// A mouse runs as the five arrows tell her, one after the other. The cats only want to surprise her.
#include "game/play/Level.h"

class Level119 : public MainLevelBase {
    enum ArrowDir { Up, Right, Down, Left };
    FIELD(std::vector<Toucher*>, _arrows);
    FIELD(Toucher*, _btn);
    FIELD(SceneObject*, _mouse);
    FIELD(std::vector<SceneObject*>, _positions, cats, party);
    FIELD(SoundGroup, swipeSFX, swishSFX);

    std::array<float, 4> angles = {0, -90, 180, 90};
    std::vector<ArrowDir> arrowDirs;
    int mousePos = 12;
    std::vector<int> catPos = {2, 8, 10, 14};

    void OnStart() override {
        arrowDirs.assign(_arrows.size(), Up);
        for (size_t i = 0; i < _arrows.size(); ++i) _arrows[i]->onPress += [this, i] {
            Turn(i, ArrowDir((arrowDirs[i] + 1) % 4));
            swipeSFX.Play();
        };
        for (size_t i = 0; i < _arrows.size(); ++i) {
            auto& ways = _arrows[i]->Get<Swiper>()->swipeOptions;
            for (size_t way = 0; way < ways.size(); ++way) ways[way].onSwiped += [this, i, way] { Turn(i, ArrowDir(way)); };
        }
        for (Toucher* arrow : _arrows) arrow->onRelease += [this] {
            if (Input::At().y > -1.5f) Answer(_positions[size_t(mousePos)], "poke");  // they stay below the board
        };
        _btn->onClick += [this] { Run(); };
        _mouse->Get<Toucher>()->onClick += [this] {  // she knows the way now
            if (_btn->isActive && arrowDirs == std::vector{Right, Up, Up, Right, Right}) Run();
        };
    }

    void Turn(size_t i, ArrowDir way) {
        arrowDirs[i] = way;
        _arrows[i]->object->turn = angles[way];
    }

    Task<> Run() {
        _btn->isActive = false;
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
                SceneObject* host = cats[size_t(cat - catPos.begin())];
                Show(host->Part(0));
                Say(host, "Not yet! You'll spoil it!");
                Fail(0);
                co_return;
            }
        }
        if (mousePos == 7) {
            ShowAll(party);
            for (SceneObject* cat : cats) {
                Show(cat->Part(0));
                JumpBy(cat, {}, 0.25f, 3, 1.2f);
            }
            Say(cats[3], "SURPRISE! Happy birthday!");
            Win(1.2f);
            co_return;
        }
        Say(_mouse, "And where's the cheese?");
        Fail(0);
    }
};
