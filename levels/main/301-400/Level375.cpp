// Three cats on a wall, and a question that isn't about their legs. One of them sits near the edge: whoever pushes him off has
// one life less to count.
#include "game/play/Level.h"

class Level375 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, _spokesCat);
    FIELD(Toucher*, _clumsyCat);
    FIELD(std::vector<SceneObject*>, _cats);
    FIELD(SoundGroup, _purrSFX, _fallSFX, _thudSFX);

    bool _hasFallen = false;

    void OnCreate() override {
        _clumsyCat->onClick += [this] { if (!IsOver) Fall(); };
        numberKeyboard->onSubmit += [this](int number) {
            // There are countries where a cat has seven lives.
            if (number == 27 || number == 21 || (_hasFallen && (number == 26 || number == 20))) {
                Celebrate(number);
                return;
            }
            Say(_spokesCat, number == 3 ? "One each? We aren't DOGS!" : number == 9 || number == 7 ? "EACH, please!" : "Count again. We've got time. Lots.");
            Fail(0);
        };
    }

    Task<> Celebrate(int number) {
        Win(_hasFallen ? 0 : 2.8f);
        for (size_t i = 0; i < _cats.size(); ++i)
            if (!_hasFallen || _cats[i] != _clumsyCat->object) JumpBy(_cats[i], {}, 0.5f, 2, 0.9f).SetDelay(0.15f * float(i));
        _purrSFX.Play();
        Say(_spokesCat, number == 26 ? "Nine, eighteen, and his last eight!" : number == 20 ? "Seven, fourteen, and his last six!" : number == 27 ? "Nine, eighteen, twenty-seven!" : "Seven, fourteen, twenty-one!");
        if (_hasFallen) co_return;
        co_await Seconds(1.3);
        Fall();
    }

    // Behind the wall, and up again.
    Task<> Fall() {
        _hasFallen = true;
        _clumsyCat->isActive = false;
        Vec2 place = _clumsyCat->object->WorldAt();
        _clumsyCat->Get<SortingGroup>()->order = -2;
        _fallSFX.Play();
        TurnBy(_clumsyCat, -100, 0.4f);
        ScaleTo(_clumsyCat, 0.65f, 0.4f);            // small enough to be hidden
        co_await MoveBy(_clumsyCat, {0.2f, -1.2f}, 0.4f).SetEase(Ease::InQuad);
        _thudSFX.Play();
        co_await Seconds(0.4);
        _clumsyCat->object->turn = 0;
        ScaleTo(_clumsyCat, 1, 0.4f);
        co_await MoveTo(_clumsyCat, place, 0.4f).SetEase(Ease::OutBack);
        _clumsyCat->Get<SortingGroup>()->order = 1;
        Say(_clumsyCat, "Ouch. One less.");
    }
};
