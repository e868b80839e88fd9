// Six cats to find. Not all of them are alive.
#include "game/play/Level.h"

class Level224 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _items);
    FIELD(std::vector<SceneObject*>, _circles);
    FIELD(SoundGroup, _markSFX);

    size_t _count = 0;

    void OnStart() override {
        for (size_t i = 0; i < _items.size(); ++i) {
            _items[i]->onPress += [this, i] {
                _items[i]->isActive = false;
                Show(_circles[i]);
                _markSFX.Play();
                if (++_count < _items.size()) return;
                Say(_items[3], "Meow! One of us is a dog's.");
                Win(1);
            };
        }
    }
};
