// A door with a broken heart. One half lies in the safe, the other in a slime, which gives it back when its food is hot enough.
#include "levels/daily/CollectingLevel.h"

// Gathers the two halves of the heart and opens the door with them. The right colours on the
// squares open the safe, and the right food makes the slime show its half. The halves reach the
// hole either as one piece, joined by Merge and snapped in, or one at a time through PutIntoDoor;
// both ways end in OpenDoor. Several lists are matched by index, halves with lyingHalves, and both
// socks and squares with _sockColors, so their order matters.
class LevelD2 : public CollectingLevel {
    FIELD(std::vector<SceneObject*>, slotItems, slimeFaces, lyingHalves, socks);
    FIELD(SceneObject*, safeHandle, safeOpened, safeClosed, doorPiece2, doorOpened, doorClosed);
    FIELD(std::vector<Dragger*>, halves);
    FIELD(std::vector<Shape*>, squares);
    FIELD(std::vector<Color>, colors);
    FIELD(TriggerEmitter*, slime, doorPiece2TriggerEmitter, hole);
    FIELD(Dragger*, doorPieceCompleted);
    FIELD(Snapper*, doorPieceSnapper);
    FIELD(SoundGroup, _mergeSFX, _eatSFX, _beepSFX, _burpSFX, _metalSFX, _safeOpenSFX);

    // Serves twice, as the colour each sock gives and as the solution for the squares. From the
    // start below, the squares need one, one, two and one presses: 0 to 1, 1 to 2, 0 over 1 to 2,
    // and 2 round to 0.
    const std::vector<size_t> _sockColors = {1, 2, 2, 0};
    std::vector<size_t> _colorIndexes = {0, 1, 0, 2};
    bool _isSafeDone = false;
    int _halvesInDoor = 0;

    void OnCreate() override {
        CollectingLevel::OnCreate();
        for (size_t i = 0; i < squares.size(); ++i) {
            squares[i]->Get<Toucher>()->onPress += [this, i] { ChangeColor(i, (_colorIndexes[i] + 1) % 3); };
            squares[i]->Get<TriggerEmitter>()->OnEnter("CustomTag5", [this, i](Collider& sock) {  // it shows the square its colour
                // A sock colours only a square whose middle is within 0.26 of its own, sideways,
                // even if it touches the neighbour too.
                if (std::abs(sock.object->WorldAt().x - squares[i]->object->WorldAt().x) > 0.26f) return;
                // Whatever carries this tag must be in socks, or the index runs past the end. The
                // fourth sock gives colour 0.
                ChangeColor(i, _sockColors[size_t(std::ranges::find(socks, sock.object) - socks.begin())]);
            });
        }
        slime->OnEnter("CustomTag1", [this] { Feed(slotItems[0]); });
        slime->OnEnter("CustomTag2", [this] { Feed(slotItems[1]); });
        slime->OnEnter("CustomTag3", [this] { SpitItOut(); });
        slime->GetOrAdd<Toucher>()->onRelease += [this] {    // it may come to its food
            for (auto& [lying, food] : toolDict) {
                bool isFood = std::ranges::find(slotItems, food) != slotItems.end();
                if (!isFood || !lying->object->IsShown() || !Input::IsAt(lying, 0.5f)) continue;
                Hide(lying);
                // Only the third food brings out the half; the first two are just eaten.
                if (food == slotItems[2]) SpitItOut();
                else Feed(food);
            }
        };
        doorPiece2TriggerEmitter->OnEnter("CustomTag4", [this](Collider& half) {
            if (IsOneHeld(&half, doorPiece2TriggerEmitter)) Merge();
        });
        for (Dragger* half : halves) half->onDragEnded += [this, half] { LetGo(half); };
        doorPieceSnapper->onSnapped += [this](TriggerEmitter* hole) { OpenDoor(hole); };
    }

    void Merge() {
        // Once a half sits in the door, the two can't be joined in the bar any more, and a
        // finished heart isn't added twice.
        if (_halvesInDoor || doorPieceCompleted->object->IsShown()) return;
        inventory->RemoveAll();
        inventory->AddTool(doorPieceCompleted);
        _mergeSFX.Play();
    }

    // Neighbours in the bar touch already, so they are asked again when one is let go. The door takes them one by one, too.
    void LetGo(Dragger* half) {
        // The comparison is the index: halves[0] makes it true, which is 1, and halves[1] makes it
        // 0. So there must be exactly two halves.
        Dragger* other = halves[half == halves[0]];
        if (!half->object->IsShown()) return;
        SceneObject* lying = lyingHalves[half == halves[0]];  // the other one, where it was found
        if (lying->IsShown() && Distance(lying->WorldAt(), half->object->WorldAt()) < 0.7f) {
            Hide(lying);
            Merge();
            return;
        }
        // Joining is tried before the door. A half let go within 0.3 of where it was found counts
        // as tapped and stays out of the door, even if it touches the hole there.
        if (other->isActive && other->object->IsShown() && half->Get<Collider>()->Overlaps(*other->Get<Collider>())) Merge();
        else if (half->Get<Collider>()->Overlaps(*hole->Get<Collider>()) && !IsTapped(half)) PutIntoDoor(half);
    }

    // It lies at the door's foot.
    bool IsTapped(Dragger* half) const { return Distance(half->object->WorldAt(), lyingHalves[half == halves[1]]->WorldAt()) < 0.3f; }

    void PutIntoDoor(Dragger* half) {
        // LetGo no longer takes it for a partner after this.
        half->isActive = false;
        inventory->RemoveTool(half, false);
        half->object->SetParent(hole->object);
        half->object->at = {};
        _metalSFX.Play();
        if (++_halvesInDoor == 1) {
            Say(doorClosed, "Half a heart! Where's the rest?");
            return;
        }
        for (Dragger* each : halves) Hide(each);
        Show(doorPieceCompleted);
        doorPieceCompleted->object->SetWorldAt(hole->object->WorldAt());
        OpenDoor(hole);
    }

    void ChangeColor(size_t square, size_t color) {
        if (_isSafeDone) return;
        _beepSFX.Play();
        _colorIndexes[square] = color;
        squares[square]->color = colors[color];
        if (_colorIndexes == _sockColors) OpenSafe();
    }

    Task<> OpenSafe() {
        // Set before the handle turns, so that a press in that half second can't open the safe
        // again.
        _isSafeDone = true;
        safeClosed->Remove(safeClosed->Get<Answers>());  // it has got its colours
        _safeOpenSFX.Play();
        co_await TurnThrough(safeHandle, -180, 0.5f).SetEase(Ease::Linear);
        ReplaceWith(safeClosed, safeOpened);
    }

    void Feed(SceneObject* food) {
        inventory->RemoveTool(food);
        _eatSFX.Play();
        Answer(slime, food->name);
        JumpBy(slime, {}, 0.2f, 1, 0.5f);
    }

    void SpitItOut() {
        for (SceneObject* food : slotItems) inventory->RemoveTool(food);
        _burpSFX.Play();
        JumpBy(slime, {}, 0.2f, 1, 0.5f);
        ReplaceWith(slimeFaces[0], slimeFaces[1]);
        AnswerLater(slime);
        Show(doorPiece2);
    }

    // The parameter hides the field of the same name; the snapper passes in the hole it has
    // snapped to.
    Task<> OpenDoor(TriggerEmitter* hole) {
        _metalSFX.Play();
        Win(4);
        doorPieceCompleted->object->SetParent(hole->object);
        doorPieceCompleted->object->scale = {1, 1};
        co_await Seconds(1);
        ReplaceWith(doorClosed, doorOpened);
        co_await Seconds(0.8f);
        Say(slime, "You? Behind that door? All the time?");
        ReplaceWith(slimeFaces[1], slimeFaces[0]);
        co_await JumpTo(slime, {1.2f, -1.65f}, 0.6f, 1, 0.7f);
        JumpBy(slime, {}, 0.15f, 3, 0.9f);
    }
};
