// Three pages, and two men who hand things on. A grave, sparks and paper give the light for three candles. Where the men
// meet, they pass on by themselves what the other one needs.
#include "game/play/Level.h"

class LevelM44 : public MainLevelBase {
    struct Item {
        FIELD(Dragger*, dragger) = nullptr;
        FIELD(Vec2, holdOffset);
        FIELD(bool, isForTheGrave) = false;      // all others are for the party
        Vec2 home;

        void Place(Thing target) {
            dragger->CancelDrag();
            Tweens::Kill(dragger);
            dragger->object->SetWorldAt(target->ToWorld(holdOffset));
            dragger->UpdateAutoResetPosition();
        }
        void ResetPos() {
            dragger->CancelDrag();
            dragger->UpdateAutoResetPosition(home);
            dragger->ResetPosition();
        }
    };
    FIELD(PageChanger*, pageChanger);
    FIELD(std::vector<TriggerEmitter*>, man1Triggers, man2Triggers, candleTriggers);
    FIELD(std::vector<Item>, items);
    FIELD(TriggerEmitter*, graveClose, sparksTriggerEmitter);
    FIELD(SceneObject*, graveOpen, paperFlame, feast);
    FIELD(CharacterAnimController*, birthdayGhost);
    FIELD(Dragger*, pumpkin);                    // can be taken when the grave is open
    FIELD(Drawable*, pumpkinLight);
    FIELD(SoundGroup, takeSFX, digSFX, fireSFX, candleSFX, cheerSFX);

    Item *_man1HoldingItem = nullptr, *_man2HoldingItem = nullptr;
    int _lit = 0;

    void OnStart() override {
        for (auto& item : items) {
            item.home = item.dragger->object->at;
            item.dragger->onDragEnded += [this, &item] { DropOnCake(item); };
        }
        pageChanger->onPageChanged += [this](int page) { ShowPage(page); };
        ShowPage(pageChanger->CurrentPageNo);
        for (auto* hand : man1Triggers) hand->OnEnter("CustomTag2", [this, hand](Collider& thing) { Give(thing, hand, _man1HoldingItem, _man2HoldingItem); });
        for (auto* hand : man2Triggers) hand->OnEnter("CustomTag2", [this, hand](Collider& thing) { Give(thing, hand, _man2HoldingItem, _man1HoldingItem); });
        for (auto* candle : candleTriggers) candle->OnEnter("CustomTag1", [this, candle](Collider& light) { Light(candle, light); });
        graveClose->OnEnter("CustomTag3", [this](Collider& blade) { Open(blade); });
        sparksTriggerEmitter->OnEnter("CustomTag4", [this](Collider& edge) {
            if (!Carried(edge)) return;
            edge.SetEnabled(false);
            sparksTriggerEmitter->isActive = false;
            Show(paperFlame);
            FadeTreeTo(paperFlame, 0, 0.2f).From();
            fireSFX.Play();
        });
    }

    // What each of them holds goes along to his place on the new page.
    void ShowPage(int page) {
        man1Triggers[0]->isActive = page == 2;
        man1Triggers[1]->isActive = page == 1;
        man2Triggers[0]->isActive = page == 3;
        man2Triggers[1]->isActive = page == 2;
        if (_man1HoldingItem && page < 3) _man1HoldingItem->Place(man1Triggers[page == 1 ? 1 : 0]);
        if (_man2HoldingItem && page > 1) _man2HoldingItem->Place(man2Triggers[page == 3 ? 0 : 1]);
        if (page == 2) HandOn();
    }

    void HandOn() {
        bool isToGrave = _man2HoldingItem && _man2HoldingItem->isForTheGrave && !_man1HoldingItem;
        bool isToParty = _man1HoldingItem && !_man1HoldingItem->isForTheGrave && !_man2HoldingItem;
        if (!isToGrave && !isToParty) return;
        std::swap(_man1HoldingItem, _man2HoldingItem);
        Item& item = isToGrave ? *_man1HoldingItem : *_man2HoldingItem;
        Vec2 from = item.dragger->object->at;
        item.Place(isToGrave ? man1Triggers[0] : man2Triggers[1]);
        MoveLocalTo(item.dragger, from, 0.7f).From().SetEase(Ease::InOutQuad);
        takeSFX.Play();
    }

    // The item whose thing, or whose part, a finger carries.
    Item* Carried(const Collider& part) {
        for (auto& item : items)
            if (part.object->IsInside(item.dragger->object) && item.dragger->IsDragging) return &item;
        return nullptr;
    }

    void Give(Collider& thing, TriggerEmitter* hand, Item*& holding, Item*& other) {
        Item* item = Carried(thing);
        if (!item || item == holding) return;
        if (holding) {
            holding->ResetPos();
            Say(hand, "Only one thing at a time!");
        }
        item->Place(hand);
        holding = item;
        if (other == item) other = nullptr;
        takeSFX.Play();
        if (pageChanger->CurrentPageNo == 2) HandOn();
    }

    void Forget(Item* item) {
        if (_man1HoldingItem == item) _man1HoldingItem = nullptr;
        if (_man2HoldingItem == item) _man2HoldingItem = nullptr;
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
    }

    void Light(TriggerEmitter* candle, Collider& light, Item* item) {
        candle->isActive = false;
        light.SetEnabled(false);                 // before it is let go: it lights only one
        Forget(item);
        FadeTo(candle->Get<Drawable>(), 1, 0.2f);
        ScaleTo(item->dragger, 0, 0.2f);
        candleSFX.Play();
        if (++_lit != 3) return;
        birthdayGhost->PlayAnim("cheering");
        cheerSFX.Play();
        Win(0.5f);
    }

    Task<> Open(Collider& blade) {
        Item* item = Carried(blade);
        if (!item) co_return;
        Forget(item);
        blade.SetEnabled(false);
        digSFX.Play();
        MoveTo(item->dragger, graveClose->object->WorldAt(), 0.5f);
        co_await ScaleTo(item->dragger, 0, 0.5f);
        ReplaceWith(graveClose, graveOpen);
        pumpkinLight->order = 13;                // no longer under the soil
        pumpkin->isActive = true;
    }
};
