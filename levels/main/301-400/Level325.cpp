// Three houses in a row, and a number plate that has lost one of its nails.
#include "game/play/Level.h"

class Level325 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, digit, letter);
    FIELD(std::vector<SceneObject*>, post, plates);
    FIELD(Toucher*, hanging);
    FIELD(CharacterAnimController*, postman);
    FIELD(SoundGroup, rustleSFX);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number != 9) {
                Say(postman, number == 6 ? "A 6? Between 8 and 10?" : "I've rung there already. Wrong house!");
                return Fail(0);
            }
            TurnTo(digit, 180, 0.5f).SetEase(Ease::OutBack);
            postman->PlayAnim("cheering");
            JumpTo(letter, {0, -1.3f}, 0.8f, 1, 0.6f);
            Say(postman, "Nine! After four years!");
            Win(4.5f);
            Deliver();
        };
        hanging->onRelease += [this] { GoRound(); };
        letter->Get<Dragger>()->onDragEnded += [this] {  // who has found the number may deliver, too
            Vec2 at = letter->WorldAt();
            bool isDelivered = std::abs(at.x) < 0.95f && at.y > -1.6f;
            if (isDelivered && !IsOver && numberSelector->CurrentValue() == 9) numberSelector->onSubmit(9);
        };
    }

    // All of it, up to his cap. The last letter hits the neighbours.
    Task<> Deliver() {
        co_await Seconds(1.1f);
        for (size_t i = 0; i < post.size(); ++i) {
            Vec2 place = post[i]->WorldAt();
            post[i]->SetWorldAt({place.x, 4});
            Show(post[i]);
            MoveTo(post[i], place, 0.4f).SetEase(Ease::InQuad);
            if (i % 3 == 0) rustleSFX.Play();
            co_await Seconds(0.07f);
        }
        postman->PlayAnim("surprised");
        co_await Seconds(0.4f);
        co_await TurnTo(plates[1], 180, 0.5f).SetEase(Ease::OutBack);
        Say(postman, "And who lives at 01?");
    }

    // Once round its last nail, and upside down it takes a rest.
    Task<> GoRound() {
        hanging->isActive = false;
        Answer(hanging, "poke");
        co_await TurnTo(hanging, 180, 0.4f);
        postman->PlayAnim("surprised");
        co_await Seconds(0.8f);
        Say(postman, "Wait! What was that?");
        co_await Seconds(0.4f);
        postman->PlayAnim("confused");
        co_await TurnTo(hanging, 360, 0.5f).SetEase(Ease::OutBack);
        hanging->object->turn = 0;
        hanging->isActive = true;
    }
};
