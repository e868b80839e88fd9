// Two mice and one cheese. The right knife lies in a drawer that looks like the edge of the table, and it cuts where it is
// let go. When the pieces aren't equal, the cat helps. When they are, each mouse wants the other one's.
#include "game/play/Level.h"

class Level628 : public MainLevelBase {
    FIELD(SceneObject*, openedDrawer, cleaver, drawerCleaver, cheeseParts, cheeseComplete, cheeseObject, drawerObj, cleaverCutRef, cleaverCutAnchor);
    FIELD(SceneObject*, judge, mouseLeft, mouseRight, blade, middle, lodger);
    FIELD(Dragger*, ruler);
    FIELD(std::vector<Dragger*>, swappable);      // the two halves, and the two who want them
    FIELD(Picture*, leftPiece, rightPiece);
    FIELD(Toucher*, drawer);
    FIELD(Dragger*, cleaverDragger);
    FIELD(TriggerEmitter*, cheese);
    FIELD(std::vector<SceneObject*>, quarrel, peace);
    FIELD(SoundGroup, drawerSFX, chopSFX, crunchSFX, yaySFX);

    static constexpr float FAIR = 0.25f;          // how far from the middle, as a part of the cheese
    static constexpr float HALF = 0.87f;          // of the cheese's width: each picture shows only its own half
    Vec2 _anchorAt, _refAt, _cleaverAt;
    bool _isAtCheese = false, _isSwapped = false;
    float _highest = 0;                           // where the knife has been since it was taken

    void OnCreate() override {
        _anchorAt = cleaverCutAnchor->at;
        _refAt = cleaverCutRef->at;
        _cleaverAt = cleaver->WorldAt();
        Hide(cleaver);
        for (SceneObject* part : {openedDrawer, openedDrawer->Part(0), cleaver}) part->Get<Drawable>()->SetEnabled(false);
        drawer->onRelease += [this] { OpenTheDrawer(); };    // tapped or pulled
        cleaverDragger->onDragStarted += [this] { CleaverIsDragging(); };
        cleaverDragger->onDragEnded += [this] { if (_isAtCheese || IsDrawnThrough()) CutTheCheese(); };
        cheese->OnEnter("CustomTag1", [this] { _isAtCheese = true; });
        cheese->OnExit("CustomTag1", [this] {
            _isAtCheese = false;
            Hide(blade);
        });
        cheese->Get<Swiper>()->onSwiped += [this] { Answer(cheeseObject, "poke"); };  // a finger is no knife
        cheese->Get<Toucher>()->onRelease += [this] {  // the cheese to the knife is as good, or a tap on each
            bool isTaken = !drawerCleaver->IsShown();
            if (!cleaver->IsShown() || !cheese->isActive || (!isTaken && !Input::IsAt(cleaver, 0.8f))) return;
            blade->at.x = 0;
            CutTheCheese();
        };
        cleaverDragger->onDrag += [this] {             // where it would cut: under the finger, also when that holds the handle
            _highest = std::max(_highest, Input::At().y);
            blade->SetShown(_isAtCheese);
            blade->at.x = std::clamp(Input::At().x - cheeseObject->WorldAt().x, -0.5f, 0.5f);
        };
        for (Dragger* one : swappable)
            one->onDragEnded += [this, one] {
                float from = one->InitialPosition.x, to = one->object->WorldAt().x;
                if (std::abs(to - from) > 0.6f && (to - from) * from < 0) Swap();
                else if (std::abs(to - from) > 0.2f) Say(one->InitialPosition.x < 0 ? mouseLeft : mouseRight, "No! I want HIS!");
            };
        ruler->onDragEnded += [this] {
            if (!cheeseComplete->IsShown() || Distance(ruler->object->WorldAt(), cheeseObject->WorldAt()) > 0.9f) return;
            Show(middle);
            Say(mouseLeft, "So THAT'S the middle!");
        };
    }

    void OpenTheDrawer() {
        for (Collider* area : drawerObj->GetAll<Collider>()) area->SetEnabled(false);
        openedDrawer->Get<Drawable>()->SetEnabled(true);
        openedDrawer->Part(0)->Get<Drawable>()->SetEnabled(true);
        Show(drawerCleaver);
        Show(cleaver);
        drawerSFX.Play();
    }

    // As one cuts bread: down to the table and below, or only held over it.
    bool IsDrawnThrough() {
        Vec2 way = Input::At() - cheeseObject->WorldAt();
        return _highest > cheeseObject->WorldAt().y && way.y < 1.9f && std::abs(way.x) < 0.85f;
    }

    void CleaverIsDragging() {
        _highest = -9;
        if (!drawerCleaver->IsShown()) return;
        cleaver->Get<Picture>()->SetEnabled(true);
        cleaver->Get<Picture>()->order = 50;
        Hide(drawerCleaver);
    }

    Task<> CutTheCheese() {
        _isAtCheese = false;
        Hide(blade);
        Hide(middle);
        cheese->isActive = cleaverDragger->isActive = false;
        float width = cheeseComplete->Get<Picture>()->Size().x;
        float share = std::clamp(blade->at.x / width + 0.5f, 0.22f, 0.78f);
        bool isFair = std::abs(share - 0.5f) < FAIR;
        if (isFair) share = 0.5f;
        Vec2 aside{(share - 0.5f) * width, 0};
        cleaverCutAnchor->at = _anchorAt + aside;
        cleaverCutRef->at = _refAt + aside;
        co_await MoveTo(cleaver, cleaverCutRef->WorldAt(), 0.2f);
        cleaver->SetParent(cleaverCutAnchor);
        cleaver->scale = {-1, 1};
        co_await TurnTo(cleaver, 0, 0.2f);
        co_await Seconds(0.3f);
        co_await TurnTo(cleaverCutAnchor, 100, 0.2f);
        CutTheCheeseProcess(share, isFair);
        co_await Seconds(0.3f);
        co_await TurnTo(cleaverCutAnchor, 0, 0.2f);
        co_await MoveTo(cleaver, drawerCleaver->WorldAt(), 0.3f);
        cleaver->SetParent(nullptr);
        cleaver->SetWorldAt(_cleaverAt);
        cleaver->scale = {1, 1};
        cleaver->Get<Picture>()->SetEnabled(false);
        Show(drawerCleaver);
    }

    Task<> CutTheCheeseProcess(float share, bool isFair) {
        leftPiece->cutRight = 1 - share;
        rightPiece->cutLeft = share;
        ReplaceWith(cheeseComplete, cheeseParts);
        chopSFX.Play();
        if (!isFair) {
            Judge();
            co_return;
        }
        for (Collider* area : cheeseObject->GetAll<Collider>()) cheeseObject->Remove(area);
        if (Body* body = cheeseObject->Get<Body>()) cheeseObject->Remove(body);
        Envy();
    }

    Task<> Envy() {
        MoveBy(leftPiece, {-0.2f, 0}, 0.3f);
        co_await MoveBy(rightPiece, {0.2f, 0}, 0.3f);
        for (Dragger* one : swappable) {
            one->UpdateAutoResetPosition();
            one->isActive = true;
        }
        for (SceneObject* one : {cheeseObject, mouseLeft, mouseRight}) AnswerLater(one);
        Say(mouseLeft, "HIS half has got more holes!");
        co_await Seconds(1.8f);
        if (!_isSwapped) Say(mouseRight, "No, HIS has! I want THAT one!");
        co_await Seconds(12);
        Swap();
    }

    Task<> Swap() {
        if (std::exchange(_isSwapped, true)) co_return;
        Win(4.8f);
        for (Dragger* one : swappable) {
            one->CancelDrag();
            one->isActive = false;
            MoveTo(one, one->InitialPosition, 0.3f);
        }
        JumpTo(leftPiece, swappable[1]->InitialPosition + Vec2{HALF, 0}, 0.9f, 1, 0.5f);
        co_await JumpTo(rightPiece, swappable[0]->InitialPosition - Vec2{HALF, 0}, 0.4f, 1, 0.5f);
        for (size_t i = 0; i < quarrel.size(); ++i) ReplaceWith(quarrel[i], peace[i]);
        yaySFX.Play();
        Say(mouseLeft, "Ha! Now I've got the better one!");
        co_await Seconds(1.8f);
        Show(lodger);
        Say(lodger, "Excuse me! I LIVE in here!");
    }

    // Each time she makes the bigger piece a bit too small.
    Task<> Judge() {
        constexpr std::array LINES{"That one's bigger! I'll make it fair. Munch.",
                                   "Oh. Now the OTHER one's bigger. Munch.",
                                   "There! Now both have the same."};
        for (size_t bite = 0; bite < LINES.size(); ++bite) {
            co_await Seconds(bite == 0 ? 0.6f : 1.7f);
            Say(judge, LINES[bite]);
            co_await Seconds(0.5f);
            crunchSFX.Play();
            float left = 1 - leftPiece->cutRight, right = 1 - rightPiece->cutLeft;
            if (bite + 1 == LINES.size()) Hide(cheeseParts);
            else if (left > right) leftPiece->cutRight = 1 - right * 0.7f;
            else rightPiece->cutLeft = 1 - left * 0.7f;
        }
        co_await Seconds(2);
        Show(cheeseComplete);
        JumpBy(cheeseComplete, {0, 0}, 0.4f, 1, 0.4f);
        Say(mouseLeft, "Here's another one. But in the MIDDLE, please!");
        cheese->isActive = cleaverDragger->isActive = true;
    }
};
