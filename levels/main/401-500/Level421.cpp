// A row that can be read in both directions. A mouse has hung her picture in front of the line that counts.
#include "game/play/Level.h"

class Level421 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drZaradAnimController);
    FIELD(NumberKeyboard*, _numberKeyboard);
    FIELD(Text*, lines4);
    FIELD(SceneObject*, mouse, tower);
    FIELD(Dragger*, art);
    FIELD(std::vector<SceneObject*>, copies);
    FIELD(SoundGroup, popSFX);

    void OnStart() override {
        _drZaradAnimController->PlayAnim("level22_blackboard");
        art->onDragEnded += [this] {             // nobody can type through a picture
            if (art->object->WorldAt().y < -0.7f) MoveTo(art, {-1.6f, 1.7f}, 0.4f).SetEase(Ease::OutBack);
        };
        _numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number == 5) {
                lines4->Set("1 = 5");
                Win(3.6f);
                if (art->object->WorldAt().y < 1.2f) MoveTo(art, {0.75f, 1.7f}, 0.4f);   // he needs room
                Multiply();
                return;
            }
            bool isWritten = (number > 0 && number < 4) || number == 6 || number == 7;
            Say(_drZaradAnimController, isWritten ? "But I've already written it!" : "Equal is equal. In both directions.");
            Fail(0);
        };
    }

    // Who has one cheese now has five. And who is one …
    Task<> Multiply() {
        co_await Seconds(0.4f);
        for (SceneObject* cheese : tower->Parts()) {
            Show(cheese);
            popSFX.Play();
            co_await Seconds(0.15f);
        }
        Say(mouse, "FIVE cheeses!");
        co_await Seconds(1);
        for (SceneObject* copy : copies) {
            Show(copy);
            popSFX.Play();
            JumpBy(copy, {0, 0}, 0.3f, 1, 0.3f);
            co_await Seconds(0.2f);
        }
        Say(_drZaradAnimController, "Equal is equal. Oh dear.");
    }
};
