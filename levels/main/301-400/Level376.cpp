// An apple with such good manners that he never gets on the bus.
#include "game/play/Level.h"

class Level376 : public LevelBase {
    FIELD(std::vector<Toucher*>, _pears);
    FIELD(Toucher*, _apple);
    FIELD(std::vector<SceneObject*>, _seats);   // who sits there comes in sight one after the other, the apple last
    FIELD(SceneObject*, _bus);
    FIELD(SoundGroup, _buttonSFX, _slideSFX);

    std::vector<int> _activePearIndexes;
    int _timesPolite = 0;

    void OnStart() override {
        for (int i = 0; i < int(_pears.size()); ++i) {
            _activePearIndexes.push_back(i);
            _pears[size_t(i)]->onPress += [this, i] {
                _buttonSFX.Play();
                Board(_pears[size_t(i)]);
                std::erase(_activePearIndexes, i);
            };
        }
        _apple->onPress += [this] {
            if (_activePearIndexes.empty()) {
                _buttonSFX.Play();
                Board(_apple);
                MoveBy(_bus, {-7, 0}, 3).SetEase(Ease::InQuad).SetDelay(0.5f);
                Win(0);
                return;
            }
            _slideSFX.Play();
            Toucher* pear = _pears[size_t(_activePearIndexes[size_t(Random::Range(0, int(_activePearIndexes.size())))])];
            Vec2 place = pear->object->WorldAt();
            pear->object->SetWorldAt(_apple->object->WorldAt());
            _apple->object->SetWorldAt(place);
            constexpr std::array LINES{"After you, madam!", "No, no, I insist!", "Ladies first!", "Please, go ahead!"};
            Say(_apple, LINES[size_t(_timesPolite++) % LINES.size()]);
        };
    }

    void Board(Toucher* fruit) {
        Hide(fruit);
        Show(*std::find_if(_seats.begin(), _seats.end(), [](SceneObject* seat) { return !seat->IsShown(); }));
    }
};
