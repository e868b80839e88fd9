// Neither number is 20, until one lies on the other.
#include "game/play/Level.h"

class Level181 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sevenTE, _thirteenTE);
    FIELD(Text*, _seven, _thirteen);
    FIELD(std::vector<Toucher*>, _options);
    FIELD(SceneObject*, tarvo);
    FIELD(SoundGroup, _slideSFX);

    bool _isA = false, _isB = false;

    void OnStart() override {
        _sevenTE->OnEnter("CustomTag2", [this](Collider& thirteen) { Add(thirteen.object, _seven, _isA); });
        _thirteenTE->OnEnter("CustomTag1", [this](Collider& seven) { Add(seven.object, _thirteen, _isB); });
        for (size_t i = 0; i < _options.size(); ++i) _options[i]->onClick += [this, i] {
            Vec2 icon = _options[i]->object->WorldAt();
            if (i == 0 ? _isA : _isB) return Win(0, icon);
            Say(tarvo, "That isn't 20. Not yet.");
            Fail(0, icon);
        };
    }

    // The one that is carried goes into the one that stands.
    void Add(SceneObject* carried, Text* sum, bool& isSum) {
        if (!carried->Get<Dragger>()->IsDragging || _isA || _isB) return;
        isSum = true;
        Hide(carried);
        sum->Set("20");
        AnswerLater(sum);
        sum->Get<Dragger>()->isActive = false;
        _slideSFX.Play();
        PunchScale(sum, {0.3f, 0.3f}, 0.5f);
        Say(sum, "Burp! Excuse me.");
    }
};
