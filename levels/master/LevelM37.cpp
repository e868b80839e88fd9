// Riddles on a shelf: somebody with teeth who never bites, and friends. Each thing has its place, but the penguin only wants to
// join in. A sixth riddle is his.
#include "game/play/Level.h"

class LevelM37 : public MainLevelBase {
    struct Item {
        FIELD(Dragger*, itemDragger) = nullptr;
        Vec2 originalPoint;
        const std::string& itemName() const { return itemDragger->object->name; }
    };
    struct ItemSocket {
        FIELD(std::string, correctItemName);
        FIELD(TriggerEmitter*, socketTE) = nullptr;
        FIELD(SceneObject*, socketText) = nullptr;
        Item* placedItem = nullptr;
        bool HasCorrectItem() const { return placedItem->itemName() == correctItemName; }
    };
    FIELD(std::vector<Item>, items);
    FIELD(std::vector<ItemSocket>, itemSockets);
    FIELD(CharacterAnimController*, sphinx);
    FIELD(SceneObject*, sixthCard);
    FIELD(Dragger*, penguin);
    FIELD(SoundGroup, placeSFX, backSFX, wrongSFX, winSFX);

    bool _hasSneaked = false;
    Item* _meant = nullptr;                      // tapped, and waits for its riddle
    std::optional<Vec2> _asked;                  // or the other way round

    void OnStart() override {
        for (auto& item : items) {
            item.originalPoint = item.itemDragger->object->WorldAt();
            item.itemDragger->onDragEnded += [this, &item] { BringTo(item, item.itemDragger->object->WorldAt()); };
        }
        for (auto& socket : itemSockets)
            socket.socketTE->onTriggerEnter2D += [this, &socket](Collider& thing) {
                for (auto& item : items)
                    if (item.itemDragger->object == thing.object && item.itemDragger->IsDragging) Place(item, socket);
            };
    }

    // The thing and its riddle may be tapped, too, one after the other.
    void OnFrame() override {
        for (auto& touch : Input::Touches()) {
            if (touch.phase != TouchPhase::Ended || touch.isOverInterface) continue;
            Item* meant = std::exchange(_meant, nullptr);
            auto asked = std::exchange(_asked, std::nullopt);
            if (Distance(touch.at, touch.startedAt) > 0.3f || (meant && BringTo(*meant, touch.at))) continue;
            auto item = std::ranges::find_if(items, [&](auto& each) { return Distance(each.itemDragger->object->WorldAt(), touch.at) < 0.4f; });
            if (item != items.end() && item->itemDragger->isActive) {
                if (asked && BringTo(*item, *asked, false)) continue;
                _meant = &*item;
            }
            _asked = touch.at;
        }
    }

    // The riddle itself is as good a place as the box beside it. The penguin always makes room, others only when they are to.
    bool BringTo(Item& item, Vec2 at, bool replaces = true) {
        for (auto& socket : itemSockets) {
            if (socket.placedItem == &item || at.x > 1.5f || std::abs(at.y - socket.socketTE->object->WorldAt().y) > 0.4f) continue;
            if (!replaces && socket.placedItem && socket.placedItem->itemDragger != penguin) continue;
            Place(item, socket);
            return true;
        }
        return false;
    }

    void Place(Item& item, ItemSocket& socket) {
        if (IsOver) return;
        if (socket.placedItem && socket.placedItem != &item) SendBack(*socket.placedItem);
        for (auto& other : itemSockets)          // it may come from another place
            if (other.placedItem == &item) Empty(other);
        socket.placedItem = &item;
        item.itemDragger->CancelDrag();
        item.itemDragger->isActive = false;
        MoveTo(item.itemDragger, socket.socketTE->object->WorldAt(), 0.3f).OnComplete([&item, &socket] {
            item.itemDragger->isActive = true;
            if (socket.placedItem != &item || socket.HasCorrectItem()) return;
            ShakePlace(item.itemDragger, 0.4f, {0.06f, 0});
            Answer(item.itemDragger, "card");    // the penguin has something to say
        });
        Hide(socket.socketText);
        placeSFX.Play();
        auto free = std::find_if(itemSockets.rbegin(), itemSockets.rend(), [](auto& each) { return !each.placedItem; });
        if (free != itemSockets.rend() && item.itemDragger != penguin && !std::exchange(_hasSneaked, true)) Sneak(*free);
        if (!std::all_of(itemSockets.begin(), itemSockets.end(), [](auto& each) { return each.placedItem; })) return;
        bool isRight = std::all_of(itemSockets.begin(), itemSockets.end(), [](auto& each) { return each.HasCorrectItem(); });
        sphinx->PlayAnim(isRight ? "cheering" : "wrong");
        (isRight ? winSFX : wrongSFX).Play();
        if (isRight) {
            AskTheSixth();
            return Win(5);
        }
        auto wrong = std::count_if(itemSockets.begin(), itemSockets.end(), [](auto& each) { return !each.HasCorrectItem(); });
        Say(sphinx, "Wrong: {count}!", {{"count", std::to_string(wrong)}});
        Fail(1);
    }

    // Nobody has to answer it: he has waited for it all the time.
    Task<> AskTheSixth() {
        Say(sphinx, "And now the sixth one!");
        for (auto& item : items) item.itemDragger->isActive = false;
        co_await Seconds(0.9f);
        Show(sixthCard);
        placeSFX.Play();
        co_await ScaleTo(sixthCard, 0, 0.3f).From().SetEase(Ease::OutBack);
        co_await Seconds(1.6f);
        co_await JumpTo(penguin, sixthCard->WorldAt() + Vec2{1.25f, 0.7f}, 0.6f, 2, 0.7f);
        winSFX.Play();
        Answer(penguin, "sixthCard");
        JumpBy(penguin, {}, 0.25f, 3, 1);
    }

    // Once the penguin tries a free place by itself.
    Task<> Sneak(ItemSocket& socket) {
        if (penguin->IsDragging || !penguin->isActive) co_return;
        penguin->isActive = false;
        Vec2 home = penguin->object->WorldAt();
        co_await JumpTo(penguin, socket.socketTE->object->WorldAt(), 0.5f, 3, 0.8f);
        Answer(penguin, "poke");
        co_await Seconds(1.2f);
        co_await JumpTo(penguin, home, 0.5f, 3, 0.8f);
        penguin->isActive = !IsOver;
    }

    void Empty(ItemSocket& socket) {
        socket.placedItem = nullptr;
        Show(socket.socketText);
    }

    void SendBack(Item& item) {
        for (auto& socket : itemSockets)
            if (socket.placedItem == &item) Empty(socket);
        item.itemDragger->isActive = false;
        backSFX.Play();
        MoveTo(item.itemDragger, item.originalPoint, 0.3f).OnComplete([&item] {
            item.itemDragger->UpdateAutoResetPosition();
            item.itemDragger->isActive = true;
        });
    }
};
