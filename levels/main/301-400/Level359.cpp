// A game of pairs with an odd number of cards. Who stays alone is his own other half.
#include "game/play/Level.h"

class Level359 : public MainLevelBase {
    FIELD(SceneObject*, _splitted);
    FIELD(std::vector<Toucher*>, items);
    FIELD(Swiper*, _carrot, knife);              // the knife is a swipe that begins beside the carrot
    FIELD(std::vector<SceneObject*>, couples);   // on the bench, one for each pair found
    FIELD(SoundGroup, _buttonCorrectSFX, _buttonWrongSFX, _tearSFX);

    int firstSelection = -1;
    int pairsLeft = 4;
    bool _isComparing = false;
    int _asked = 0, _turned = 0;

    void OnStart() override {
        _carrot->swipeOptions[0].onSwiped += [this] { Tear(); };
        knife->onSwiped += [this] { Tear(); };
        for (int i = 0; i < int(items.size()); ++i) items[i]->onClick += [this, i] { Turn(i); };
    }

    // Two fingers can pull it apart as well.
    void OnFrame() override {
        auto& fingers = Input::Touches();
        if (fingers.size() == 1 && fingers[0].phase == TouchPhase::Ended) Bring(fingers[0]);
        if (!_carrot->isActive || fingers.size() != 2) return;
        float before = Distance(fingers[0].startedAt, fingers[1].startedAt);
        if (Distance(fingers[0].at, fingers[1].at) > before + 0.4f) Tear();
    }

    // A card that is dragged to another one means both.
    void Bring(const Touch& finger) {
        std::vector<int> both;
        for (Vec2 at : {finger.startedAt, finger.at})
            for (int i = 0; i < int(items.size()); ++i)
                if (items[i]->object == Input::PressedAt(at)) both.push_back(i);
        if (both.size() == 2 && both[0] != both[1])
            for (int i : both) Turn(i);
    }

    // Its halves may find each other before the others do.
    void Tear() {
        if (_splitted->IsShown()) return;
        if (!_isComparing) firstSelection = -1;
        _carrot->isActive = false;
        Hide(knife);
        _splitted->SetWorldAt(_carrot->object->WorldAt());
        _splitted->scale = {0.45f, 0.45f};
        ReplaceWith(_carrot, _splitted);
        _tearSFX.Play();
        Say(_splitted, "There you are!");
        if (pairsLeft == 0) Celebrate();
    }

    void Celebrate() {
        Win(1.8f);
        MoveTo(_splitted, {0, -1.5f}, 0.4f);
        ScaleTo(_splitted, 1, 0.4f);
        for (SceneObject* couple : couples) JumpBy(couple, {}, 0.25f, 3, 1.2f);  // the others are glad, too
    }

    Task<> Turn(int i) {
        int place = _asked++;                        // the next ones may be tapped already, and keep their order
        co_await Until([this, place] { return !_isComparing && place == _turned; });
        ++_turned;
        if (!items[i]->isActive) co_return;
        Show(items[i]->object->Part(0));
        items[i]->isActive = false;
        if (items[i]->object == _carrot->object) _carrot->isActive = true;
        if (firstSelection < 0) {
            firstSelection = i;
            if (pairsLeft > 0) co_return;
            Show(knife);
            Say(_carrot, "Nobody for me?");
            co_return;
        }
        _isComparing = true;
        co_await Seconds(1);
        auto* first = items[firstSelection]->object;
        auto* second = items[i]->object;
        if (first->tag == second->tag) {
            Hide(first);
            Hide(second);
            --pairsLeft;
            for (auto* couple : couples)
                if (couple->tag == first->tag) Greet(couple);
            _buttonCorrectSFX.Play();
            if (pairsLeft == 0 && _splitted->IsShown()) Celebrate();
        } else {
            Hide(first->Part(0));
            Hide(second->Part(0));
            _buttonWrongSFX.Play();
        }
        firstSelection = -1;
        _carrot->isActive = false;
        for (auto* item : items) item->isActive = true;
        _isComparing = false;
    }

    void Greet(SceneObject* couple) {
        Show(couple);
        Answer(couple, "poke");
    }
};
