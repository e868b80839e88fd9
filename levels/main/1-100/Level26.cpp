// Four cats to tap: one is easy to see, one sits in the box, and two live in somebody's hair.
#include "game/play/Level.h"

class Level26 : public MainLevelBase {
    FIELD(Toucher*, box);
    FIELD(std::vector<Toucher*>, catTouchers);
    FIELD(std::vector<TriggerEmitter*>, hairCats);
    FIELD(std::vector<Dragger*>, hair);          // in the same order
    FIELD(SceneObject*, mouse, emptyShelf);
    FIELD(SoundGroup, jumpSFX, slideSFX, purrSFX, squeakSFX);

    int _counter = 0;

    void OnCreate() override {
        box->onClick += [this] {
            box->isActive = false;
            AnswerLater(box);
            SceneObject* cat = box->object->Part(0);
            Show(cat);
            Hide(emptyShelf);                    // that's where it goes
            JumpLocalTo(cat, {1, 2.5f}, 1, 1, 0.8f).OnComplete([cat] { Say(cat, "Pet me!"); });
            jumpSFX.Play();
        };
        for (TriggerEmitter* cat : hairCats)
            cat->OnExit("CustomTag1", [this, cat](Collider& middle) { ComeOut(cat, middle.object->Parent()); });
        for (size_t i = 0; i < hair.size(); ++i)
            hair[i]->onDrag += [this, i, last = hair[i]->object->WorldAt(), way = 0.0f]() mutable {
                Vec2 before = std::exchange(last, hair[i]->object->WorldAt());
                way += Distance(before, last);
                if (way > 2 && hairCats[i]->isActive) ComeOut(hairCats[i], hair[i]->object);  // rubbed to and fro
            };
        for (size_t i = 0; i < hair.size(); ++i) {
            hair[i]->onDragEnded += [this, i, pokes = 0]() mutable {  // nobody sleeps through three pokes
                if (++pokes == 3 && hairCats[i]->isActive) ComeOut(hairCats[i], hair[i]->object);
            };
            hair[i]->Get<Toucher>()->onClick += [this, i] { Pet(hairCats[i]->Get<Toucher>()); };  // the cat sits on it
        }
        for (Toucher* cat : catTouchers) {
            cat->onClick += [this, cat] { Pet(cat); };
            cat->onEnter += [this, cat] {        // a stroke that begins beside it
                if (IsStroke(cat->object->WorldAt())) Pet(cat);
            };
        }
    }

    bool IsStroke(Vec2 cat) const {
        const auto& touches = Input::Touches();
        if (touches.empty() || touches[0].phase != TouchPhase::Moved) return false;
        float away = Distance(touches[0].startedAt, cat);
        return away > 0.6f && away < 1.5f && std::ranges::none_of(hair, &Dragger::IsDragging);
    }

    void Pet(Toucher* cat) {
        if (!cat->isActive) return;
        cat->isActive = false;
        for (size_t i = 0; i < hair.size(); ++i)
            if (hairCats[i]->object == cat->object) {
                hair[i]->Get<Toucher>()->isActive = false;
                AnswerLater(hair[i]);
            }
        Show(cat->object->Part(0));
        purrSFX.Play();
        if (++_counter != int(catTouchers.size())) return;
        Show(mouse);                             // has waited in the box all the time
        Say(mouse, "Are they gone?");
        Win(2.8f);
        WaitAndDo(1.3f, [this] { Say(catTouchers[0], "No."); });
        WaitAndDo(1.7f, [this] {
            squeakSFX.Play();
            MoveLocalBy(mouse, {0, -0.8f}, 0.15f);
        });
    }

    void ComeOut(TriggerEmitter* cat, SceneObject* from) {
        from->Get<Dragger>()->CancelDrag(true);
        from->Get<Toucher>()->isActive = true;
        cat->isActive = false;
        cat->Get<Toucher>()->isActive = true;
        cat->Get<Picture>()->order = 11;         // and stays on top when the hair slides back
        slideSFX.Play();
        Say(cat, "Pet me, too!");
    }
};
