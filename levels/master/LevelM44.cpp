// Three pages, and two men who hand things on. A grave, sparks and paper give the light for three candles. Where the men
// meet, they pass on by themselves what the other one needs. They carry everything at once, the third thing on the head.
#include "game/play/Level.h"

class LevelM44 : public MainLevelBase {
    struct Item {
        FIELD(Dragger*, dragger) = nullptr;
        FIELD(Vec2, holdOffset);
        FIELD(bool, isForTheGrave) = false;      // all others are for the party
        int holder = 0;                          // the first man, the second, or nobody

        void Place(Vec2 at) {
            dragger->CancelDrag();
            Tweens::Kill(dragger);
            dragger->object->SetWorldAt(at);
            dragger->UpdateAutoResetPosition();
        }
    };
    FIELD(PageChanger*, pageChanger);
    FIELD(std::vector<TriggerEmitter*>, man1Triggers, man2Triggers, candleTriggers, flames);
    FIELD(std::vector<Item>, items);
    FIELD(std::vector<SceneObject*>, stick);     // of each candle
    FIELD(TriggerEmitter*, soil, sparksTriggerEmitter);
    FIELD(SceneObject*, graveClose, graveOpen, dryEdge, paperFlame, feast);
    FIELD(CharacterAnimController*, birthdayGhost);
    FIELD(Dragger*, pumpkin);                    // can be taken when the grave is open
    FIELD(Drawable*, pumpkinLight);
    FIELD(SoundGroup, takeSFX, digSFX, fireSFX, candleSFX, cheerSFX, blowSFX);

    int _lit = 0;

    void OnStart() override {
        for (auto& item : items) item.dragger->onDragEnded += [this, &item] { DropOnCake(item); };
        pageChanger->onPageChanged += [this](int page) { ShowPage(page); };
        ShowPage(pageChanger->CurrentPageNo);
        for (auto* hand : man1Triggers) hand->OnEnter("CustomTag2", [this](Collider& thing) { Give(thing, 1); });
        for (auto* hand : man2Triggers) hand->OnEnter("CustomTag2", [this](Collider& thing) { Give(thing, 2); });
        for (auto* candle : candleTriggers) candle->OnEnter("CustomTag1", [this, candle](Collider& light) { Light(candle, light); });
        for (auto* candle : candleTriggers)      // the burning one, brought to the paper
            candle->Get<Dragger>()->onDragEnded += [this, candle] {
                if (Distance(candle->object->WorldAt(), dryEdge->WorldAt()) < 0.8f) Burn();
            };
        soil->OnEnter("CustomTag3", [this](Collider& blade) { Open(blade); });
        sparksTriggerEmitter->OnEnter("CustomTag4", [this](Collider& edge) {
            if (Carried(edge)) Burn();
        });
        for (auto* flame : flames) flame->OnEnter("CustomTag4", [this] { Burn(); });   // any fire will do
    }

    void Burn() {
        if (!std::exchange(sparksTriggerEmitter->isActive, false)) return;
        dryEdge->Get<Collider>()->SetEnabled(false);
        Show(paperFlame);
        FadeTreeTo(paperFlame, 0, 0.2f).From();
        fireSFX.Play();
    }

    // What each of them holds goes along to his place on the new page.
    void ShowPage(int page) {
        man1Triggers[0]->isActive = page == 2;
        man1Triggers[1]->isActive = page == 1;
        man2Triggers[0]->isActive = page == 3;
        man2Triggers[1]->isActive = page == 2;
        Arrange();
        if (page == 2) HandOn();
    }

    // Whoever is on this page has all his things with him.
    void Arrange() {
        static constexpr Vec2 places[] = {{0, 0}, {-0.7f, 0}, {-0.25f, 1.15f}, {0, 0.5f}};
        for (int man : {1, 2})
            for (auto* hand : man == 1 ? man1Triggers : man2Triggers) {
                size_t count = 0;
                for (auto& item : items)
                    if (hand->isActive && item.holder == man) item.Place(hand->object->ToWorld(item.holdOffset + places[count++]));
            }
    }

    void HandOn() {
        std::map<Item*, Vec2> passed;
        for (auto& item : items) {
            int needs = item.isForTheGrave ? 1 : 2;
            if (item.holder && std::exchange(item.holder, needs) != needs) passed[&item] = item.dragger->object->at;
        }
        if (passed.empty()) return;
        Arrange();
        for (auto& [item, from] : passed) MoveLocalTo(item->dragger, from, 0.7f).From().SetEase(Ease::InOutQuad);
        takeSFX.Play();
    }

    // The item whose thing, or whose part, a finger carries.
    Item* Carried(const Collider& part) {
        for (auto& item : items)
            if (part.object->IsInside(item.dragger->object) && item.dragger->IsDragging) return &item;
        return nullptr;
    }

    void Give(Collider& thing, int man) {
        Item* item = Carried(thing);
        if (!item || item->holder == man) return;
        item->holder = man;
        for (auto* flame : flames)               // brought to the paper in his hands, or the paper to it
            if (Distance(flame->object->WorldAt(), dryEdge->WorldAt()) < 0.8f) Burn();
        Arrange();
        takeSFX.Play();
        if (pageChanger->CurrentPageNo == 2) HandOn();
    }

    void Forget(Item* item) {
        item->holder = 0;
        item->dragger->CancelDrag();
        item->dragger->isActive = false;
    }

    void Light(TriggerEmitter* candle, Collider& light) {
        if (Item* item = Carried(light)) Light(candle, light, item);
    }

    // Any place on the cake will do, or the ghost himself.
    void DropOnCake(Item& item) {
        if (!item.dragger->isActive || !feast->Get<Collider>()->Contains(item.dragger->object->WorldAt())) return;
        for (auto* light : item.dragger->object->GetInParts<Collider>())
            for (auto* candle : candleTriggers)
                if (light->HasTag("CustomTag1") && light->IsOn() && light->object->IsShown() && candle->isActive) return Light(candle, *light, &item);
        if (_lit && dryEdge->IsInside(item.dragger->object) && !paperFlame->IsShownItself()) {  // a candle that burns will do
            Burn();
            Arrange();
        }
    }

    void Light(TriggerEmitter* candle, Collider& light, Item* item) {
        candle->isActive = false;
        light.SetEnabled(false);                 // before it is let go: it lights only one
        Forget(item);
        FadeTo(candle->Get<Drawable>(), 1, 0.2f);
        candle->Get<Dragger>()->isActive = true;     // to its neighbour, who knows why not
        AnswerLater(candle);
        AnswerLater(stick[size_t(std::ranges::find(candleTriggers, candle) - candleTriggers.begin())]);
        ScaleTo(item->dragger, 0, 0.2f);
        candleSFX.Play();
        if (++_lit != 3) return;
        birthdayGhost->PlayAnim("cheering");
        cheerSFX.Play();
        Win(3.2f);
        BlowOut();
    }

    // It's his birthday, after all.
    Task<> BlowOut() {
        co_await Seconds(1);
        birthdayGhost->PlayAnim("blowing");
        blowSFX.Play();
        co_await Seconds(0.4f);
        for (auto* candle : candleTriggers) FadeTo(candle->Get<Drawable>(), 0, 0.2f);
        co_await Seconds(0.5f);
        birthdayGhost->PlayAnim("guilty");
        Say(birthdayGhost, "Oops. Again, please?");
    }

    Task<> Open(Collider& blade) {
        Item* item = Carried(blade);
        if (!item) co_return;
        Forget(item);
        blade.SetEnabled(false);
        digSFX.Play();
        MoveTo(item->dragger, graveClose->WorldAt(), 0.5f);
        co_await ScaleTo(item->dragger, 0, 0.5f);
        ReplaceWith(graveClose, graveOpen);
        pumpkinLight->order = 13;                // no longer under the soil
        pumpkin->isActive = true;
    }
};
