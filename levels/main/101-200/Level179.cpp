// Seven o'clock, seen on a clock that counts to twenty-four. Behind the curtain hangs a sun, but it is made of paper, and the
// moon behind it tells which seven.
#include "game/play/Level.h"

class Level179 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(Toucher*, curtain);
    FIELD(SceneObject*, drawn, dinner, moon, zzz);
    FIELD(Dragger*, lantern);
    FIELD(CharacterAnimController*, traveller);
    FIELD(Text*, digits);
    FIELD(SoundGroup, swishSFX, bellSFX);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            int hour = number >= 100 && number % 100 == 0 ? number / 100 : number;
            if (hour < 24) digits->text = (hour < 10 ? "0" : "") + std::to_string(hour) + ":00";
            if (hour == 19) return void(Eat());
            Say(traveller, hour == 7 ? "Breakfast? Then why am I yawning?" : "The round one says seven. But which seven?");
            Fail(1);
        };
        curtain->onPress += [this] {
            ReplaceWith(curtain, drawn);
            swishSFX.Play();
        };
        lantern->onDragEnded += [this] {
            if (lantern->object->WorldAt().y < -0.9f) MoveTo(lantern, {0.3f, -0.55f}, 0.3f);  // not behind the keys
            if (lantern->WayFromHome() > 0.4f) Answer(moon, "lantern");
            else {                               // a mere touch leaves it on its string
                lantern->ResetPosition();
                Answer(lantern, "poke");
            }
        };
    }

    Task<> Eat() {
        bellSFX.Play();
        ReplaceWith(curtain, drawn);
        Show(dinner);
        traveller->PlayAnim("cheering");
        Say(traveller, "Dinner! I've been tired since breakfast!");
        Win(5);
        if (lantern->WayFromHome() < 0.4f) MoveBy(lantern, {-0.95f, -0.35f}, 0.4f);  // off the moon
        co_await Seconds(2);
        traveller->PlayAnim("sleeping");         // his nose nearly in it
        TurnTo(traveller, -22, 0.5f).SetEase(Ease::OutBounce);
        Show(zzz);
        co_await Seconds(0.6f);
        Say(moon, "Mmh! My breakfast!");         // his day begins now
        co_await JumpTo(dinner, moon->WorldAt() + Vec2{-0.3f, -0.25f}, 0.3f, 1, 0.8f);
        co_await ScaleTo(dinner, 0, 0.8f);
    }
};
