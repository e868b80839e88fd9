// A skewer with seven things in one order. What comes first slides to the far end.
#include "game/play/Level.h"

class Level643 : public MainLevelBase {
    CLASS_ENUM(StickObjectType, meat, tomato, onion, iceCream, apple, strawberry, potato)
    FIELD(TriggerEmitter*, stickTE);
    FIELD(std::vector<StickObjectType>, correctObjects);
    FIELD(std::vector<SceneObject*>, itemDestinationPoints);
    FIELD(SceneObject*, itemStartPoint);
    FIELD(CharacterAnimController*, guest, chef);
    FIELD(std::vector<Toucher*>, food);
    FIELD(SoundGroup, stickSFX, yumSFX, yuckSFX, gulpSFX);

    const std::map<std::string, StickObjectType> tagToObjectType = {
        {"CustomTag1", StickObjectType::meat}, {"CustomTag2", StickObjectType::tomato}, {"CustomTag3", StickObjectType::onion},
        {"CustomTag4", StickObjectType::iceCream}, {"CustomTag5", StickObjectType::apple}, {"CustomTag6", StickObjectType::strawberry},
        {"CustomTag7", StickObjectType::potato}};
    std::vector<StickObjectType> addedObjects;
    std::vector<SceneObject*> _stuck;            // the same, as things
    bool _isTakingOff = false, _isReversed = false;

    void OnStart() override {
        stickTE->onTriggerEnter2D += [this](Collider& item) {
            if (tagToObjectType.contains(item.object->tag)) Hover(item.object);
        };
        stickTE->Get<Toucher>()->onRelease += [this] {
            if (_isReversed) return void(TurnRound());
            auto speared = std::ranges::find_if(food, [](Toucher* item) { return Input::IsAt(item, 0.45f); });
            if (speared != food.end() && stickTE->isActive && !IsStuck((*speared)->object)) Stick((*speared)->object);
            else Answer(stickTE, "poke");
        };
        for (Toucher* item : food) {
            item->Get<Dragger>()->onDragEnded += [this, item] {
                if (IsAtStick(item->object) || IsTapped(item->object)) Stick(item->object);
            };
            item->onPress += [this, item] { _isTakingOff = IsStuck(item->object); };     // not the press that brought it
            item->onRelease += [this, item] {
                if (!_isReversed) return;
                bool isTapped = Input::IsAt(item, 0.4f);
                if (isTapped && item->object == _stuck.back()) Say(guest, "It's the wrong way round!");  // taking it off is no help
                else TurnRound();
            };
            item->onClick += [this, item] {
                while (_isTakingOff && stickTE->isActive && IsStuck(item->object)) TakeOff(_stuck.back());   // what is in its way comes off, too
            };
        }
    }

    void OnFrame() override {
        if (_isReversed && Input::orientation == Orientation::UpsideDown) TurnRound();  // the whole phone, and the skewer with it
    }

    // A tap is enough, also one that slips.
    bool IsTapped(SceneObject* item) const {
        return stickTE->isActive && !IsStuck(item) && Distance(item->WorldAt(), item->Get<Dragger>()->InitialPosition) < 0.7f;
    }

    bool IsStuck(SceneObject* item) const { return std::ranges::find(_stuck, item) != _stuck.end(); }

    // What came last are these two, either way round.
    static bool IsMix(const std::vector<StickObjectType>& all) {
        if (all.size() < 2) return false;
        auto last = std::minmax(all[all.size() - 2], all.back());
        return last.first == StickObjectType::onion && last.second == StickObjectType::iceCream;
    }

    bool IsAtStick(SceneObject* item) const {
        return stickTE->isActive && !IsStuck(item) && stickTE->Get<Collider>()->Overlaps(*item->Get<Collider>());
    }

    // What only passes the stick, on its way to somebody's mouth, isn't caught.
    Task<> Hover(SceneObject* item) {
        co_await Seconds(0.35f);
        if (item->Get<Dragger>()->IsDragging && IsAtStick(item)) Stick(item);
    }

    void TakeOff(SceneObject* item) {
        _stuck.pop_back();
        addedObjects.pop_back();
        stickSFX.Play();
        ScaleTo(item, 1, 0.3f);
        item->Get<Dragger>()->isActive = true;
        item->Get<Dragger>()->ResetPosition();
    }

    Task<> Stick(SceneObject* item) {
        addedObjects.push_back(tagToObjectType.at(item->tag));
        _stuck.push_back(item);
        size_t count = addedObjects.size();
        item->Get<Dragger>()->CancelDrag(false);
        item->Get<Dragger>()->isActive = false;
        item->Get<Picture>()->order = 12 - int(count);
        stickSFX.Play();
        item->SetWorldAt(itemStartPoint->WorldAt());
        ScaleTo(item, 0.8f, 0.3f);
        if (count == 1) Say(chef, "Whoosh! Next, please!");
        if (IsMix(addedObjects)) Say(guest, "Onion with ice cream! Like on my birthday!");
        bool isFine = std::equal(addedObjects.begin(), addedObjects.end(), correctObjects.begin()) ||
                      std::equal(addedObjects.begin(), addedObjects.end(), correctObjects.rbegin());
        if (count == 4 && !isFine) Say(guest, "Hmm. I don't like it like that. (A tap takes the last one off.)");
        if (count == 3 && isFine) Follow();
        if (count == itemDestinationPoints.size()) stickTE->isActive = false;
        co_await MoveTo(item, itemDestinationPoints[count - 1]->WorldAt(), 1);
        if (count == itemDestinationPoints.size()) CheckWin();
    }

    // He has it every day. After three of them, the others know where they belong.
    Task<> Follow() {
        stickTE->isActive = false;
        bool isForwards = addedObjects.front() == correctObjects.front();
        co_await Seconds(0.8f);
        for (size_t i = 3; i < correctObjects.size(); ++i) {
            StickObjectType next = correctObjects[isForwards ? i : correctObjects.size() - 1 - i];
            SceneObject* item = (*std::ranges::find(food, next, [this](Toucher* one) { return tagToObjectType.at(one->object->tag); }))->object;
            if (i == 3) {
                Say(item, "The usual? Then I know the way!");
                co_await Seconds(0.8f);
            }
            co_await JumpTo(item, itemStartPoint->WorldAt(), 0.8f, 1, 0.35f);
            Stick(item);
        }
    }

    // He takes the strawberry off the tip. The rest was only there to hold it.
    Task<> Serve() {
        Win(4.4f);
        yumSFX.Play();
        guest->PlayAnim("cheering");
        Say(guest, "Just like Mum never made it!");
        co_await Seconds(0.9f);
        SceneObject* strawberry = *std::ranges::find(_stuck, "CustomTag6", &SceneObject::tag);
        strawberry->Get<Picture>()->order = 20;
        co_await JumpTo(strawberry, guest->object->WorldAt() + Vec2{0.1f, 0.95f}, 0.5f, 1, 0.5f);
        Hide(strawberry);
        gulpSFX.Play();
        Say(guest, "Mmm, a strawberry! You can keep the rest.");
        for (SceneObject* item : _stuck) {
            if (item != strawberry) JumpTo(item, chef->object->WorldAt() + Vec2{Random::Range(-0.45f, 0.45f), Random::Range(0.6f, 1.7f)}, 1, 1, 0.6f);
            co_await Seconds(0.06f);
        }
        chef->PlayAnim("shocked");
        co_await Seconds(1.2f);
        Say(chef, "Same again tomorrow?");
    }

    // Everything the wrong way round is right again after half a turn.
    Task<> TurnRound() {
        _isReversed = false;
        for (SceneObject* item : _stuck) item->SetParent(stickTE->object);
        stickSFX.Play();
        co_await TurnTo(stickTE, 180, 0.6f).SetEase(Ease::OutBack);
        Serve();
    }

    void CheckWin() {
        if (addedObjects == correctObjects) {
            Serve();
        } else if (std::equal(addedObjects.rbegin(), addedObjects.rend(), correctObjects.begin(), correctObjects.end())) {
            _isReversed = true;
            yuckSFX.Play();
            Say(guest, "It's the wrong way round!");
            WaitAndDo(14, [this] { if (_isReversed) TurnRound(); });
        } else {
            yuckSFX.Play();
            guest->PlayAnim("crying");
            Say(guest, "That isn't what I ordered!");
            Fail(0.5f);
        }
    }
};
