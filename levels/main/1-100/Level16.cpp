// Tap the animals in the order that the question shows, until it doesn't. They also go from small to big, in real life,
// which they show at the end.
#include "game/play/Level.h"

class Level16 : public MainLevelBase {
    FIELD(Toucher*, submit);
    FIELD(Vec2, labelOffset);
    FIELD(std::vector<Toucher*>, emojis);
    FIELD(std::vector<SceneObject*>, labels, correctOrder, realSizes);
    FIELD(SceneObject*, spray, mouse, elephant);

    std::vector<SceneObject*> _currentOrder;
    bool _hide = false;
    double _chosenAt = 0;
    Tween _fright;

    // The pictures of the right order stand in the question.
    std::string FormatQuestion(const std::string& text) override {
        std::string order;
        for (SceneObject* emoji : correctOrder) order += _hide ? "? " : "<picture=" + emoji->Get<Picture>()->picture + ">";
        return Filled(text, "emojiOrder", order);
    }

    void OnCreate() override {
        submit->isActive = false;
        for (Toucher* emoji : emojis) emoji->onClick += [this, emoji] { Choose(emoji); };
        submit->onClick += [this] {
            if (_currentOrder == correctOrder) {
                ShowRealSizes();
                Win(3.2f);
            } else {
                Answer(submit, "emojis");
                Fail(0);
            }
        };
    }

    void ShowRealSizes() {
        HideAll(labels);
        Hide(submit);
        for (size_t i = 0; i < correctOrder.size(); ++i) {
            correctOrder[i]->Get<Picture>()->order = 10 - int(i);
            MoveTo(correctOrder[i], realSizes[i]->WorldAt(), 0.6f);
            ScaleTo(correctOrder[i], realSizes[i]->scale, 0.6f).SetEase(Ease::OutBack);
        }
        Show(spray);
        Sting(correctOrder.front(), correctOrder.back());
    }

    // The smallest against the biggest.
    Task<> Sting(SceneObject* bee, SceneObject* whale) {
        co_await Seconds(1);
        bee->Get<Picture>()->order = 20;
        co_await MoveTo(bee, whale->WorldAt() + Vec2{1.1f, 0.9f}, 0.7f).SetEase(Ease::InBack);
        Say(whale, "Ouch! Who was that?");
        JumpBy(whale, {}, 0.7f, 1, 0.5f);
    }

    // A second tap takes it back, unless it is a double one.
    void Choose(Toucher* emoji) {
        bool isTwitch = !_currentOrder.empty() && _currentOrder.back() == emoji->object && Time::now - _chosenAt < 0.4;
        if (isTwitch) return;
        _chosenAt = Time::now;
        if (!std::exchange(_hide, true)) UpdateQuestion();
        if (std::erase(_currentOrder, emoji->object) == 0) {
            _currentOrder.push_back(emoji->object);
            Answer(emoji, "poke");
            if (emoji->object == mouse && !_fright.IsActive()) _fright = JumpBy(elephant, {}, 0.3f, 2, 0.6f);  // big, but not brave
        }
        HideAll(labels);
        for (size_t i = 0; i < _currentOrder.size(); ++i) {
            labels[i]->SetWorldAt(_currentOrder[i]->WorldAt() + labelOffset);
            Show(labels[i]);
        }
        submit->isActive = _currentOrder.size() == correctOrder.size();
    }
};
