// Neither number is 20, until one lies on the other.
#include "game/play/Level.h"

class Level181 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sevenTE, _thirteenTE);
    FIELD(Text*, _seven, _thirteen);
    FIELD(std::vector<Toucher*>, _options);
    FIELD(SceneObject*, tarvo);
    FIELD(SoundGroup, _slideSFX);

    bool _isA = false, _isB = false;
    SceneObject* _eaten = nullptr;
    std::string _before;                         // what the eater was

    void OnStart() override {
        _sevenTE->OnEnter("CustomTag2", [this](Collider& thirteen) { Add(thirteen.object, _seven, _isA); });
        _thirteenTE->OnEnter("CustomTag1", [this](Collider& seven) { Add(seven.object, _thirteen, _isB); });
        for (size_t i = 0; i < _options.size(); ++i) _options[i]->onClick += [this, i] {
            Vec2 icon = _options[i]->object->WorldAt();
            if (i == 0 ? _isA : _isB) return void(Escape(i == 0 ? _seven : _thirteen, icon));
            Say(tarvo, "That isn't 20. Not yet.");
            Fail(0, icon);
        };
    }

    // The one that is carried goes into the one that stands.
    void Add(SceneObject* carried, Text* sum, bool& isSum) {
        if (!carried->Get<Dragger>()->IsDragging || _isA || _isB) return;
        isSum = true;
        Hide(carried);
        _eaten = carried;
        _before = sum->text;
        sum->Set("20");
        AnswerLater(sum);
        sum->Get<Dragger>()->isActive = false;
        _slideSFX.Play();
        PunchScale(sum, {0.3f, 0.3f}, 0.5f);
        Say(sum, "Burp! Excuse me.");
    }

    Task<> Escape(Text* sum, Vec2 icon) {        // it didn't like it in there
        Win(3, icon);
        co_await ShakePlace(sum, 0.7f, {0.12f, 0.08f});
        sum->Set(_before);
        _eaten->SetWorldAt(sum->object->WorldAt());
        Show(_eaten);
        _slideSFX.Play();
        Say(sum, "Hey! Come back! We were twenty!");
        JumpTo(_eaten, {sum == _seven ? 4.5f : -4.5f, -1.5f}, 0.9f, 3, 1.8f);
    }
};
