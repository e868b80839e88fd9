// A candle without a match. The stove only glows, but oil and water make a flame.
#include "game/play/Level.h"

class LevelM10 : public LevelBase {
    FIELD(TriggerEmitter*, _pan, _fire, _cake);
    FIELD(SceneObject*, _stoveFire, _happyFace, _oil, _smokes, _candleFire, _burningCandle, _animatedOil, _animatedWater);
    FIELD(Toucher*, _stoveBtn);
    FIELD(Color, _oilColor);
    FIELD(SoundGroup, switchSFX, pourSFX, fireSFX, igniteSFX, cheerSFX);

    bool _canAddWater = false, _boilOil = false, _oilInPan = false;

    void OnStart() override {
        _stoveBtn->onClick += [this] {
            _stoveBtn->isActive = false;
            Show(_stoveFire);
            switchSFX.Play();
            _boilOil = true;
            HeatOil();
        };
        _pan->OnEnter("CustomTag1", [this](Collider& bottle) { PourOil(bottle); });
        _pan->OnEnter("CustomTag2", [this](Collider& water) {
            if (_canAddWater) PourWater(water);
        });
        _fire->OnEnter("CustomTag3", [this] {
            Show(_candleFire);
            _cake->isActive = true;
            igniteSFX.Play();
        });
        _cake->OnEnter("CustomTag3", [this](Collider& candle) {
            ReplaceWith(&candle, _burningCandle);
            Show(_happyFace);
            cheerSFX.Play();
            Win(1);
        });
    }

    Task<> PourOil(Collider& bottle) {
        _pan->isActive = false;
        ReplaceWith(&bottle, _animatedOil);
        pourSFX.Play();
        co_await Seconds(1.5f);
        ReplaceWith(_animatedOil, _oil);
        _pan->isActive = true;
        _oilInPan = true;
        HeatOil();
    }

    Task<> HeatOil() {
        if (!_boilOil || !_oilInPan) co_return;
        co_await Seconds(2);
        ColorTo(_oil->Get<Drawable>(), _oilColor, 5);
        Show(_smokes);
        _canAddWater = true;
    }

    Task<> PourWater(Collider& water) {
        _canAddWater = false;
        ReplaceWith(&water, _animatedWater);
        pourSFX.Play();
        co_await Seconds(1.5f);
        ReplaceWith(_animatedWater, _fire->object);
        Hide(_smokes);
        fireSFX.Play();
    }
};
