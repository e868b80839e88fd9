// There is no bridge and nothing to build one from. But both banks of the river can be pushed into the middle.
#include "game/play/Level.h"

// Keeps one flag for each bank, set and cleared as it enters and leaves the middle, and drives the
// car once both are set. Two fingers moving towards each other are a second way to the same Drive.
// Drive switches both banks off first, and left->isActive then tells the rest that the car is on
// its way.
class Level49 : public MainLevelBase {
    FIELD(TriggerEmitter*, middle);
    FIELD(Dragger*, left, right);
    FIELD(SceneObject*, car, fish);
    FIELD(SoundGroup, carsSFX);

    bool _isLeftDragged = false, _isRightDragged = false;

    void OnCreate() override {
        middle->onTriggerEnter2D += [this](Collider& other) {
            Set(other, true);
            // Drive itself slides the banks into the middle and so brings us back here. Its own
            // guard stops a second start, and the check of left->isActive below stops a late
            // "Almost!".
            if (_isLeftDragged && _isRightDragged) Drive();
            else if (left->isActive && (_isLeftDragged || _isRightDragged)) Say(car, "Beep! Almost!");
        };
        for (Dragger* bank : {left, right}) {
            bank->onDragStarted += [this, bank] {
                if (IsThere(bank)) Say(car, "Beep! Now the other side!");
            };
            bank->onDragEnded += [this, bank] {  // only a bit
                if (IsThere(bank)) return;
                if (bank->WayFromHome() > 0.15f) Say(car, "Beep! Almost!");
                else if (Input::At().y < middle->object->WorldAt().y) Answer(car, "poke");
            };
        }
        middle->onTriggerExit2D += [this](Collider& other) { Set(other, false); };
    }

    // Two fingers that squeeze the river push both banks at once.
    void OnFrame() override {
        auto& fingers = Input::Touches();
        if (Time::scale <= 0 || fingers.size() != 2) return;
        float before = std::abs(fingers[0].startedAt.x - fingers[1].startedAt.x);
        // Sideways distance alone counts: fingers that started 3 apart and are now 2.5 apart have
        // closed by 0.5, which is enough. This holds in the following frames too, and Drive
        // ignores the repeats.
        if (before - std::abs(fingers[0].at.x - fingers[1].at.x) > 0.4f) Drive();
    }

    bool IsThere(const Dragger* bank) const { return bank == left ? _isLeftDragged : _isRightDragged; }

    void Set(Collider& other, bool isThere) {
        if (other.object == left->object) _isLeftDragged = isThere;
        if (other.object == right->object) _isRightDragged = isThere;
    }

    void Drive() {
        if (!left->isActive) return;
        left->isActive = right->isActive = false;
        for (Dragger* bank : {left, right}) MoveToX(bank, middle->object->WorldAt().x, 0.2f);
        MoveToX(car, 1.5f, 2).SetEase(Ease::InOutSine).OnComplete([this] { Win(0); });
        carsSFX.Play();
        AnswerLater(car);
        // Parent first, since the jump below is measured from the car: the fish lands 0.6 above
        // its origin and rides along.
        fish->SetParent(car);                    // no room left in the river
        fish->Get<Picture>()->order = 4;
        JumpLocalTo(fish, {0, 0.6f}, 1, 1, 0.6f);
        Say(fish, "Taxi!");
    }
};
