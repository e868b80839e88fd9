// A ring of little lamps around a wheel or a machine: its parts, in their order.
#pragma once
#include "engine/Engine.h"

class SpinLights : public Component {
public:
    CLASS_ENUM(LightMode, Off, On, Random, Spin, Flash)  // Random: twinkling, Spin: a light that runs round
    FIELD(LightMode, defaultMode) = LightMode::Random;
    FIELD(float, minOffDuration) = 1;
    FIELD(float, maxOffDuration) = 2;
    FIELD(float, minOnDuration) = 0.25f;
    FIELD(float, maxOnDuration) = 0.5f;
    FIELD(float, spinOnDuration) = 0.25f;
    FIELD(float, spinTotalDuration) = 1;     // of one round
    FIELD(float, flashOffDuration) = 0.25f;
    FIELD(float, flashOnDuration) = 0.5f;
    FIELD(Color, onColor) = Color::Hex(0xFFF9D6);
    FIELD(Color, offColor) = Color::Hex(0xD9A441);

    void OnShown() override;
    void OnFrame() override;
    void SetMode(LightMode newMode);

private:
    struct Lamp { Drawable* lamp; bool isOn; float left; };  // left: seconds until it changes
    float NextSpell(const Lamp& lamp) const;
    std::vector<Lamp> _lamps;
    LightMode _mode = LightMode::Off;
};
