// Neither number is 20, until one lies on the other.
#include "game/play/Level.h"

class Level181 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sevenTE, _thirteenTE);
    FIELD(Text*, _seven, _thirteen, belly);
    FIELD(std::vector<Toucher*>, _options, numbers);
    FIELD(SceneObject*, tarvo, nothing);
    FIELD(SoundGroup, _slideSFX);

    bool _isA = false, _isB = false;
    SceneObject* _eaten = nullptr;
    std::string _before;                         // what the eater was

    void OnStart() override {
        _sevenTE->OnEnter("CustomTag2", [this](Collider& thirteen) {
            if (thirteen.Get<Dragger>()->IsDragging) Add(thirteen.object, _seven, _isA);
        });
        _thirteenTE->OnEnter("CustomTag1", [this](Collider& seven) {
            if (seven.Get<Dragger>()->IsDragging) Add(seven.object, _thirteen, _isB);
        });
        for (size_t i = 0; i < numbers.size(); ++i) numbers[i]->onRelease += [this, i] {  // 20 itself is an answer, too, tapped or pulled to its button
            if (!IsOver && (i == 0 ? _isA : _isB)) Escape(i == 0 ? _seven : _thirteen, _options[i]->object->WorldAt());
            else if (Input::IsAt(_options[1 - i], 1) ||  // brought to the button below the other
                     Distance(_seven->object->WorldAt(), _thirteen->object->WorldAt()) < 1.7f)  // or flicked towards it
                Join(i);
        };
        for (size_t i = 0; i < _options.size(); ++i) _options[i]->onRelease += [this, i] {
            auto* other = _options[1 - i];       // both held at once, or one pulled onto the other: the two together
            if (other->IsPressing || Input::IsAt(other, 1)) Join(i);
        };
        for (size_t i = 0; i < _options.size(); ++i) _options[i]->onClick += [this, i] {
            if (IsOver) return;
            Vec2 icon = _options[i]->object->WorldAt();
            if (i == 0 ? _isA : _isB) return void(Escape(i == 0 ? _seven : _thirteen, icon));
            if (_options[1 - i]->IsPressing) return;  // the finger that stays longer answers
            if (_eaten) Say(belly, "I'm in here! I've been eaten!");
            else Say(tarvo, "That isn't 20. Not yet.");
            Fail(0, icon);
        };
    }

    void Join(size_t i) { i == 0 ? Add(_seven->object, _thirteen, _isB) : Add(_thirteen->object, _seven, _isA); }

    // The one that is carried goes into the one that stands.
    void Add(SceneObject* carried, Text* sum, bool& isSum) {
        if (_isA || _isB) return;
        isSum = true;
        Hide(carried);
        _eaten = carried;
        _before = sum->text;
        sum->Set("20");
        AnswerLater(sum);
        sum->Get<Dragger>()->isActive = false;
        _slideSFX.Play();
        ScaleTo(sum, Vec2{1.75f, 1.2f}, 0.5f).SetEase(Ease::OutBack);  // fat, and in its 0 one sees why
        belly->Set(carried->Get<Text>()->text);
        belly->object->SetWorldAt(sum->object->WorldAt() + Vec2{0.58f, -0.05f});
        Show(belly);
        Say(sum, "Burp! Excuse me.");
    }

    Task<> Escape(Text* sum, Vec2 icon) {        // it didn't like it in there
        Win(4, icon);
        co_await ShakePlace(sum, 0.7f, {0.12f, 0.08f});
        Hide(belly);
        sum->object->scale = {1, 1};
        sum->Set(_before);
        _eaten->SetWorldAt(sum->object->WorldAt());
        Show(_eaten);
        _slideSFX.Play();
        Say(sum, "Hey! Come back! We were twenty!");
        float side = sum == _seven ? 4.5f : -4.5f;
        JumpTo(_eaten, {side, -1.5f}, 0.9f, 3, 1.5f);
        co_await Seconds(0.7f);
        co_await JumpTo(sum, {side, -1.5f}, 0.9f, 4, 1.5f);
        Show(nothing);
        Say(tarvo, "Now it's zero!");
    }
};
