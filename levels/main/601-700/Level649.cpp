// Balloons to be counted by colouring squares. The biggest one hides two more.
#include "game/play/Level.h"

class Level649 : public MainLevelBase {
    CLASS_ENUM(GridColor, White, Blue, Red, Yellow)
    struct FrameGrid {
        FIELD(SceneObject*, blueView, redView, yellowView) = nullptr;
        FIELD(Toucher*, gridToucher) = nullptr;
        GridColor gridColor = GridColor::White;

        void Initialize() { ChangeGridColor(GridColor::White); }
        void ChangeColorToNext() { ChangeGridColor(GridColor((int(gridColor) + 1) % 4)); }
        void ChangeGridColor(GridColor color) {
            blueView->SetShown(color == GridColor::Blue);
            redView->SetShown(color == GridColor::Red);
            yellowView->SetShown(color == GridColor::Yellow);
            gridColor = color;
        }
    };
    FIELD(std::vector<FrameGrid>, frameGrids);
    FIELD(TriggerEmitter*, yellowTE);
    FIELD(std::vector<Dragger*>, balloonsSeen);
    FIELD(CharacterAnimController*, painter);
    FIELD(SoundGroup, paintSFX, cheerSFX);

    bool firstCircleVisible = false, secondCircleVisible = false;

    void OnStart() override {
        for (FrameGrid& cell : frameGrids) {
            cell.Initialize();
            cell.gridToucher->onClick += [this, &cell] {
                cell.ChangeColorToNext();
                paintSFX.Play();
                CheckWin();
            };
        }
        for (Dragger* balloon : balloonsSeen) balloon->onDragEnded += [this, balloon] { Dip(balloon->object); };
        yellowTE->OnExit("CustomTag1", [this] { firstCircleVisible = true; CheckWin(); });
        yellowTE->OnExit("CustomTag2", [this] { secondCircleVisible = true; CheckWin(); });
    }

    // A balloon that is let go on a square paints it, too.
    void Dip(SceneObject* balloon) {
        GridColor color = balloon->tag == "CustomTag3" ? GridColor::Blue : balloon->tag == "CustomTag4" ? GridColor::Red : GridColor::Yellow;
        for (FrameGrid& cell : frameGrids) {
            if (!cell.gridToucher->Get<Collider>()->Contains(balloon->WorldAt())) continue;
            cell.ChangeGridColor(color);
            paintSFX.Play();
            CheckWin();
            return;
        }
    }

    void CheckWin() {
        auto count = [this](GridColor color) {
            return std::count_if(frameGrids.begin(), frameGrids.end(), [color](const FrameGrid& cell) { return cell.gridColor == color; });
        };
        long blue = count(GridColor::Blue), red = count(GridColor::Red), yellow = count(GridColor::Yellow);
        if (firstCircleVisible && secondCircleVisible && blue == 5 && red == 3 && yellow == 4) {
            cheerSFX.Play();
            painter->PlayAnim("cheering");
            Say(painter, "Twelve! Party's on!");
            Win(0.5f);
        } else if (blue == 5 && red == 3 && yellow == 4) {
            Say(painter, "Twelve? How do you know? I can only see ten!");
        } else if (!firstCircleVisible && blue == 4 && red == 2 && yellow == 4) {
            Say(painter, "Ten? I blew up twelve!");
        } else if (blue + red + yellow == 12) {
            Say(painter, "Twelve squares! But in the wrong colours.");
        }
    }
};
