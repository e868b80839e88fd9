// A bull in a china shop where everything is blue. But there's one red word in the warning about him.
#include "game/play/Level.h"

class Level505 : public MainLevelBase {
    FIELD(TriggerEmitter*, redText);
    FIELD(Toucher*, sign);
    FIELD(SceneObject*, bull);
    FIELD(SceneObject*, longing, merry, bib);
    FIELD(std::vector<SceneObject*>, dishes);
    FIELD(CharacterAnimController*, granny);
    FIELD(Vec2, _chest);
    FIELD(SoundGroup, joySFX);

    void OnCreate() override {
        redText->OnEnter("CustomTag1", [this] { if (redText->Get<Dragger>()->IsDragging) DressUp(); });
        redText->Get<Dragger>()->onDrag += [this] {  // waved before his eyes
            if (Distance(redText->object->WorldAt(), bull->WorldAt()) < 0.9f) DressUp();
        };
        // The whole sign brought to him is as good.
        sign->onRelease += [this] { if (bull->Get<Collider>()->Contains(Input::At())) DressUp(); };
    }

    void DressUp() {
        if (IsOver) return;
        auto* dragger = redText->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = false;
        MoveTo(redText, _chest, 0.3f);
        Show(bib);
        ReplaceWith(longing, merry);
        granny->PlayAnim("relieved");
        joySFX.Play();
        Win(3.4f);
        Dance();
    }

    Task<> Dance() {
        co_await Seconds(0.7f);
        for (SceneObject* on : {merry, bib}) JumpBy(on, {0, 0}, 0.3f, 3, 1.5f);
        for (SceneObject* dish : dishes) JumpBy(dish, {0, 0}, 0.35f, 3, 1.5f);
        granny->PlayAnim("scared");
        Say(granny, "Not DANCING! My cups!");
        co_await Seconds(1.6f);
        granny->PlayAnim("relieved");
        Say(merry, "Olé!");
    }
};
