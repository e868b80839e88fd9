// An apple with such good manners that he never gets on the bus. There is always one more lady.
#include "game/play/Level.h"

class Level376 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _pears);       // the last one hasn't joined the queue yet
    FIELD(Toucher*, _apple);
    FIELD(std::vector<SceneObject*>, _riders);  // how they look in the bus; the apple is the last
    FIELD(std::vector<Vec2>, _seats);
    FIELD(SceneObject*, _bus, _driver, politeDriver);
    FIELD(SoundGroup, _buttonSFX, _slideSFX, _hornSFX);

    std::vector<int> _activePearIndexes;
    size_t _aboard = 0, _timesPolite = 0;

    void OnStart() override {
        Hurry();
        for (int i = 0; i < int(_pears.size()); ++i) {
            _activePearIndexes.push_back(i);
            _pears[size_t(i)]->onPress += [this, i] {
                Board(_pears[size_t(i)], _riders[size_t(i)]);
                std::erase(_activePearIndexes, i);
            };
        }
        _apple->onPress += [this] {
            if (!_activePearIndexes.empty()) {
                LetGoFirst();
                return;
            }
            Depart();
        };
    }

    // Politeness knows no end.
    Task<> Depart() {
        Win(4);
        Board(_apple, _riders.back());
        Say(_riders.back(), "After you, driver!");
        co_await Seconds(1.3);
        ReplaceWith(_driver, politeDriver, false);
        _slideSFX.Play();
        co_await Seconds(0.4);
        MoveBy(_bus, {-7, 0}, 3).SetEase(Ease::InQuad);
        co_await Seconds(1);
        Say(politeDriver, "Thank … HEY! My bus!");
    }

    Task<> Hurry() {
        constexpr std::array LINES{"HONK! Last call!", "HONK! I've got a timetable!", "HONK! I can see you, apple!"};
        for (size_t i = 0;; ++i) {
            co_await Seconds(9);
            if (IsOver) co_return;
            _hornSFX.Play();
            Say(_driver, LINES[i % LINES.size()]);
        }
    }

    void Board(Toucher* fruit, SceneObject* rider) {
        _buttonSFX.Play();
        Hide(fruit);
        rider->at = _seats[_aboard++];
        Show(rider);
    }

    void LetGoFirst() {
        _slideSFX.Play();
        // Whoever hides comes out only when nobody else is waiting.
        int waiting = std::max(int(_activePearIndexes.size()) - (_activePearIndexes.back() == int(_pears.size()) - 1), 1);
        Toucher* pear = _pears[size_t(_activePearIndexes[size_t(Random::Range(0, waiting))])];
        Vec2 place = pear->object->WorldAt();
        pear->object->SetWorldAt(_apple->object->WorldAt());
        _apple->object->SetWorldAt(place);
        if (pear == _pears.back()) {
            Say(_apple, "Oh! One more lady! After you!");
            return;
        }
        constexpr std::array LINES{"After you, madam!", "No, no, I insist!", "Ladies first!", "Please, go ahead!"};
        if (++_timesPolite % 4 == 0) Say(_driver, "HONK! Is he coming or not?");
        else Say(_apple, LINES[_timesPolite % LINES.size()]);
    }
};
