// A snowman who melted apart. His parts are all there, but everybody has found a use for them.
#include "game/play/Level.h"

class Level467 : public MainLevelBase {
    FIELD(TriggerEmitter*, body, head, eye1, eye2, arm1, arm2, nose);
    FIELD(SceneObject*, headpos, eyepos1, eyepos2, nosepos, arm1pos, arm2pos, smile);
    FIELD(std::vector<SceneObject*>, owners);    // who uses the part, in the order above
    FIELD(SoundGroup, _suckPopSFX, _snowStepSFX);

    int _count = 0;

    void OnStart() override {
        Takes(body, {"CustomTag1"}, 51, _snowStepSFX, [this] { ShowAll(std::vector{headpos, arm1pos, arm2pos}); });
        Takes(head, {"CustomTag2"}, 52, _suckPopSFX, [this] {
            ShowAll(std::vector{eyepos1, eyepos2, nosepos});
            AnswerLater(body);
        });
        for (TriggerEmitter* arm : {arm1, arm2}) Takes(arm, {"CustomTag3", "CustomTag4"}, 53, _snowStepSFX);   // either on either side
        for (TriggerEmitter* eye : {eye1, eye2}) Takes(eye, {"CustomTag5", "CustomTag6"}, 53, _snowStepSFX);
        Takes(nose, {"CustomTag7"}, 53, _snowStepSFX);

        TriggerEmitter* parts[] = {body, head, eye1, eye2, arm1, arm2, nose};
        for (size_t i = 0; i < std::size(parts); ++i) {
            auto* dragger = parts[i]->Get<Dragger>();
            dragger->onDragStarted += [owner = owners[i], part = parts[i]] { Answer(owner, part->object->name); };
            dragger->onDragEnded += [owner = owners[i], dragger] { if (!dragger->isActive) AnswerLater(owner); };
        }
    }

    void Takes(TriggerEmitter* part, std::vector<std::string> tags, int order, SoundGroup& sound, std::function<void()> then = {}) {
        for (auto& tag : tags) part->OnEnter(tag, [=, this, &sound](Collider& place) {
            auto* dragger = part->Get<Dragger>();
            if (!dragger->IsDragging || !dragger->isActive) return;
            ++_count;
            sound.Play();
            dragger->CancelDrag(false);
            dragger->isActive = false;
            part->Get<Picture>()->order = order;
            part->object->SetWorldAt(place.object->WorldAt());
            part->object->turn = place.object->turn;
            Hide(place.object);                      // the place is taken
            if (then) then();
            CheckWin();
        });
    }

    void CheckWin() {
        if (_count != 7) return;
        Show(smile);
        Win(1);
    }
};
