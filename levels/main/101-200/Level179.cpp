// Seven o'clock, seen on a clock that counts to twenty-four. Behind the curtain, the moon tells which seven.
#include "game/play/Level.h"

class Level179 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(Toucher*, curtain);
    FIELD(SceneObject*, drawn, dinner);
    FIELD(CharacterAnimController*, traveller);
    FIELD(Text*, digits);
    FIELD(SoundGroup, swishSFX, bellSFX);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            int hour = number >= 100 && number % 100 == 0 ? number / 100 : number;
            if (hour < 24) digits->text = (hour < 10 ? "0" : "") + std::to_string(hour) + ":00";
            ReplaceWith(curtain, drawn);
            if (hour == 19) return Eat();
            Say(traveller, hour == 7 ? "Breakfast? Then why is it so dark?" : "The round one says seven. But which seven?");
            Fail(1);
        };
        curtain->onPress += [this] {
            ReplaceWith(curtain, drawn);
            swishSFX.Play();
        };
    }

    void Eat() {
        bellSFX.Play();
        Show(dinner);
        traveller->PlayAnim("cheering");
        Say(traveller, "Dinner! I've been tired since breakfast!");
        Win(1.5f);
    }
};
