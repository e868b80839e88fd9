// A square for every balloon: they fly there, or the squares are coloured by hand. The biggest one hides two more.
#include "game/play/Level.h"

class Level649 : public MainLevelBase {
    CLASS_ENUM(GridColor, White, Blue, Red, Yellow)
    struct FrameGrid {
        FIELD(SceneObject*, blueView, redView, yellowView) = nullptr;
        FIELD(Toucher*, gridToucher) = nullptr;
        GridColor gridColor = GridColor::White, balloon = GridColor::White;  // its colour, and whose it is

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
    FIELD(std::vector<Dragger*>, balloons);
    FIELD(SceneObject*, frame, kiss, painterShadow);
    FIELD(CharacterAnimController*, painter);
    FIELD(SoundGroup, paintSFX, popSFX, cheerSFX);

    bool firstCircleVisible = false, secondCircleVisible = false, isFollowed = false;

    void OnStart() override {
        for (FrameGrid& cell : frameGrids) {
            cell.Initialize();
            cell.gridToucher->onClick += [this, &cell] {
                if (cell.balloon == GridColor::White && std::ranges::count(balloons, true, &Dragger::isActive) == 1)
                    return void(FlyTo(*std::ranges::find(balloons, true, &Dragger::isActive), cell));  // the last square calls the last one
                cell.ChangeColorToNext();
                paintSFX.Play();
                CheckWin(true);
            };
        }
        for (Dragger* balloon : balloons) {
            balloon->onDragEnded += [this, balloon] {
                Vec2 at = balloon->object->WorldAt();
                bool isGiven = at.x > 0.7f && at.y < -0.4f;  // to the clown
                FrameGrid* cell = CellAt(at);
                if (!cell && !isGiven && balloon->object != yellowTE->object) cell = &frameGrids[0];  // tapped, or flicked anywhere
                if (cell) FlyTo(balloon, *cell);
            };
        }
        yellowTE->OnExit("CustomTag1", [this] {
            if (!std::exchange(firstCircleVisible, true)) FindThem();
            CheckWin();
        });
        yellowTE->OnExit("CustomTag2", [this] { secondCircleVisible = true; CheckWin(); });
    }

    FrameGrid* CellAt(Vec2 place) {
        auto way = [place](const FrameGrid& cell) { return Distance(cell.gridToucher->object->WorldAt(), place); };
        FrameGrid& nearest = *std::ranges::min_element(frameGrids, {}, way);
        return way(nearest) < 1.3f ? &nearest : nullptr;
    }

    // Into the wanted square, or the first one that no other balloon has.
    Task<> FlyTo(Dragger* balloon, FrameGrid& wanted) {
        if (!balloon->isActive) co_return;
        FrameGrid* cell = &wanted;
        if (cell->balloon != GridColor::White) cell = &*std::ranges::find(frameGrids, GridColor::White, &FrameGrid::balloon);
        balloon->CancelDrag(false);
        balloon->isActive = false;
        if (kiss->IsShown() && (balloon == balloons[10] || balloon == balloons[11])) Part(balloon == balloons[10] ? balloons[11] : balloons[10]);
        const std::string& tag = balloon->object->tag;
        cell->balloon = tag == "CustomTag1" || tag == "CustomTag3" ? GridColor::Blue : tag == "CustomTag2" || tag == "CustomTag4" ? GridColor::Red : GridColor::Yellow;
        ScaleTo(balloon, 0.4f, 0.35f);
        co_await MoveTo(balloon, cell->gridToucher->object->WorldAt(), 0.35f);
        Hide(balloon);
        popSFX.Play();
        cell->ChangeGridColor(cell->balloon);
        if (std::ranges::count(frameGrids, GridColor::White, &FrameGrid::balloon) == 0)  // all are home, so no other colour counts
            for (FrameGrid& other : frameGrids) other.ChangeGridColor(other.balloon);
        CheckWin();
        if (!std::exchange(isFollowed, true)) FollowThem();
    }

    // There was a reason why they wanted to be behind something.
    Task<> FindThem() {
        Show(kiss);
        co_await Seconds(0.3f);
        Say(balloons[11], "Shhh! We're kissing!");
    }

    Task<> Part(Dragger* other) {
        Hide(kiss);
        Say(other, "Wait for me, darling!");
        co_await Seconds(1);
        FlyTo(other, frameGrids[0]);
    }

    // After the first, the others have understood. The fat one can't fly, and whoever is behind it hasn't seen a thing.
    Task<> FollowThem() {
        for (Dragger* balloon : balloons) {
            if (balloon == yellowTE->Get<Dragger>()) break;
            if (!balloon->isActive || balloon->IsDragging) continue;
            FlyTo(balloon, frameGrids[0]);
            co_await Seconds(0.2f);
        }
    }

    // All squares are balloons now, and off they go.
    Task<> FlyAway() {
        Win(2);
        cheerSFX.Play();
        painter->PlayAnim("cheering");
        Say(painter, "Twelve! Party's on!");
        for (FrameGrid& cell : frameGrids) cell.gridToucher->object->SetParent(frame);
        co_await Seconds(0.8f);
        painter->PlayAnim("screaming");
        painter->object->SetParent(frame);
        Hide(painterShadow);
        co_await MoveBy(frame, {0, 2.5f}, 2).SetEase(Ease::InOutSine);
    }

    void CheckWin(bool isPainted = false) {
        auto count = [this](GridColor color) {
            return std::count_if(frameGrids.begin(), frameGrids.end(), [color](const FrameGrid& cell) { return cell.gridColor == color; });
        };
        long blue = count(GridColor::Blue), red = count(GridColor::Red), yellow = count(GridColor::Yellow);
        if (firstCircleVisible && secondCircleVisible && blue == 5 && red == 3 && yellow == 4) {
            if (!IsOver) FlyAway();
        } else if (blue == 5 && red == 3 && yellow == 4) {
            Say(painter, "Twelve? How do you know? I can only see ten!");
        } else if (blue == 4 && red == 2 && yellow == 4) {
            Say(painter, firstCircleVisible ? "There they are! Two squares left, and two balloons!" : "Ten? I blew up twelve!");
        } else if (isPainted && blue + red + yellow == 12) {  // balloons know where they belong
            Say(painter, "Twelve squares! But in the wrong colours.");
        }
    }
};
