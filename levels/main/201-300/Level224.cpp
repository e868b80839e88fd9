// Six cats to find. Not all of them are alive, and the one that is only comes out for a ball of wool.
#include "game/play/Level.h"

class Level224 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _items);
    FIELD(std::vector<SceneObject*>, _circles);
    FIELD(TriggerEmitter*, hideout);
    FIELD(SceneObject*, ball, dog);
    FIELD(SoundGroup, _markSFX, _meowSFX);

    size_t _count = 0;

    void OnStart() override {
        hideout->OnEnter("CustomTag1", [this] { ComeOut(); });
        for (size_t i = 0; i < _items.size(); ++i) {
            _items[i]->onPress += [this, i] {
                _items[i]->isActive = false;
                Show(_circles[i]);
                _markSFX.Play();
                if (++_count < _items.size()) return;
                Say(_items[3], "Meow! One of us is a dog's.");
                Win(3.4f);
                WaitAndDo(1.3f, [this] { LeaveDog(); });
            };
        }
    }

    void LeaveDog() {                            // the shadow joins the others
        Hide(_circles[4]);
        Tweens::Kill(_items[4]);
        MoveTo(_items[4], {4, -3.05f}, 1.8f).SetEase(Ease::InQuad);
        Say(dog, "Hey! My shadow!");
    }

    void ComeOut() {
        SceneObject* cat = _items[3]->object;
        Hide(hideout);
        Show(cat);
        JumpBy(cat, {0, 0}, 0.5f, 1, 0.4f);
        _meowSFX.Play();
        Say(cat, "WOOL!");
    }
};
