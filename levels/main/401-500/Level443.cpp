// Burger parts fall from the shelf. The slip says how many the guest wants, and that one of them is a sock.
#include "game/play/Level.h"

class Level443 : public MainLevelBase {
    FIELD(TriggerEmitter*, bottomIndicator, bunBottomTE);
    FIELD(float, itemSpeeds, ingredientOffset, upperBunOffset);
    FIELD(SceneObject*, spawnPoint, cook, fish, sock, lid, guest, tail);
    FIELD(std::vector<SceneObject*>, allItems);
    FIELD(SoundGroup, _buttonCorrectSFX, _magicSFX, _freefallSFX, biteSFX);

    std::map<SceneObject*, Vec2> startPoses;
    std::vector<SceneObject*> movingItems;
    int collectedIngredients = 0;
    bool _hasSock = false;
    SceneObject* _hurried = nullptr;             // what is wanted next falls next, and faster
    Sound freeFallLoopResult;

    void OnStart() override {
        freeFallLoopResult = _freefallSFX.Start();
        for (SceneObject* item : allItems) startPoses[item] = item->WorldAt();
        movingItems = allItems;
        bottomIndicator->onTriggerEnter2D += [this](Collider& fallen) {
            auto start = startPoses.find(fallen.object);
            if (start != startPoses.end() && std::ranges::count(movingItems, fallen.object)) fallen.object->SetWorldAt({start->second.x, spawnPoint->WorldAt().y});
        };
        bunBottomTE->onTriggerEnter2D += [this](Collider& item) { Catch(item); };
    }

    void OnFrame() override {
        if (IsOver) return;
        for (SceneObject* item : movingItems) item->SetWorldAt(item->WorldAt() - Vec2{0, itemSpeeds * (item == _hurried ? 1.6f : 1) * Time::delta});
    }

    void Pile(Collider& item, float height, int order) {
        std::erase(movingItems, item.object);
        item.SetEnabled(false);
        item.object->SetParent(bunBottomTE->object);
        item.object->at = {0, height};
        item.object->Get<Picture>()->order = 10 + order;      // the bun lies before what falls, so that a finger finds it
    }

    Task<> EatUp(SceneObject* extra) {
        --collectedIngredients;                  // at once: the next piece may be quicker than he is
        Say(cook, "That's one too many! I'll eat it.");
        co_await Seconds(1.5f);
        Hide(extra);
        if (IsOver) co_return;
        biteSFX.Play();
        AskForMore();
    }

    void AskForMore() {
        if (collectedIngredients == 4) Say(cook, "And now the lid!");
        else if (collectedIngredients == 3 && !_hasSock) Say(cook, "And the last one? Read the slip. CLOSELY.");
    }

    void Hurry(SceneObject* item) {
        constexpr float HIDDEN = 3.1f;           // behind the question
        float height = item->WorldAt().y;
        if (height < HIDDEN && height > bunBottomTE->object->WorldAt().y) return;
        _hurried = item;
        item->SetWorldAt({startPoses[item].x, HIDDEN});
    }

    void Serve() {
        _magicSFX.Play();
        cook->Get<CharacterAnimController>()->PlayAnim("cheering");
        auto* bun = bunBottomTE->Get<Dragger>();
        bun->CancelDrag(false);
        bun->isActive = false;
        MoveToX(bun, std::max(bun->object->WorldAt().x, -0.4f), 0.3f);  // makes room for a nose
        ReplaceWith(tail, guest, false);
        MoveBy(guest, {0, 1.2f}, 0.4f).SetEase(Ease::OutBack);
        Say(guest, "Woof! Is the sock fresh?");
        Win(4);
        for (SceneObject* item : std::exchange(movingItems, {})) MoveBy(item, {0, -9}, 1).SetEase(Ease::InQuad);     // behind the counter
        TakeAway();
    }

    // Dogs know what's good.
    Task<> TakeAway() {
        co_await Seconds(1.6f);
        float height = sock->at.y;
        sock->SetParent(guest);
        sock->Get<Picture>()->order = 20;
        biteSFX.Play();
        for (SceneObject* item : allItems)       // what lay on it comes down
            if (item->Parent() == bunBottomTE->object && item->at.y > height) MoveLocalBy(item, {0, -ingredientOffset}, 0.3f);
        co_await JumpTo(sock, guest->WorldAt() + Vec2{0.1f, 0}, 0.5f, 1, 0.5f);
        Say(cook, "Hey! And the BURGER?");
        cook->Get<CharacterAnimController>()->PlayAnim("shocked");
        MoveBy(guest, {-3, 0}, 1.2f).SetEase(Ease::InQuad);
    }

    void Catch(Collider& item) {
        if (IsOver) return;
        if (item.HasTag("CustomTag2")) {
            ++collectedIngredients;
            _buttonCorrectSFX.Play();
            Pile(item, ingredientOffset * float(collectedIngredients), collectedIngredients);
            if (item.object == sock) _hasSock = true;
            if (collectedIngredients > (_hasSock ? 4 : 3)) return void(EatUp(item.object));
            if (_hasSock && collectedIngredients == 4) Hurry(lid);
            else if (!_hasSock && collectedIngredients == 3) Hurry(sock);
            if (item.object == fish) Say(cook, "Fish? … Fine. It's Friday.");
            else AskForMore();
        } else if (item.HasTag("CustomTag3")) {
            Pile(item, upperBunOffset + ingredientOffset * float(collectedIngredients), 9);
            freeFallLoopResult.Stop();
            if (collectedIngredients != 4 || !_hasSock) {
                Say(cook, collectedIngredients >= 3 && !_hasSock ? "Something is missing! Read the slip!" : "Four layers! Can't you count?");
                Fail(0);
                return;
            }
            Serve();
        } else if (std::ranges::count(movingItems, item.object)) {
            Say(cook, "A SANDAL? We are a decent restaurant!");
        }
    }
};
