// An elephant, a mountain, and something very big that is very far away. Whoever is dragged into the distance gets small, too,
// and whoever comes near is a giant.
#include "game/play/Level.h"

class Level415 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Toucher*, _sun, rim);              // what peeps out counts, too
    FIELD(Dragger*, veil);
    FIELD(std::vector<Dragger*>, walkers);       // the elephant first
    FIELD(SceneObject*, sunglasses, jet);
    FIELD(SoundGroup, hmmSFX, giggleSFX);

    std::vector<float> _homes;
    bool _wasGiant = false;                      // the ant

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level117_mirsa_thinking");
        hmmSFX.Play();
        for (Dragger* walker : walkers) _homes.push_back(walker->object->WorldAt().y);
        walkers[0]->onDragEnded += [this] {
            if (IsOver) return;
            if (walkers[0]->object->scale.x < 0.22f) Say(walkers[1], "Ha! And who's the biggest NOW?");
            else if (walkers[0]->object->scale.x < 0.6f) Say(_mirsaAnimController, "Oh! Far away is small!");
            else if (walkers[0]->WayFromHome() > 0.1f) Say(walkers[0], "Thank you! But I'm only near.");
        };
        walkers[1]->onDragEnded += [this] {
            float size = walkers[1]->object->scale.x;
            walkers[1]->letGo = size > 0.9f ? WhenLetGo::Stay : WhenLetGo::Home;  // on the grass, not in the air
            if (IsOver) return;
            bool isCompared = Distance(walkers[1]->object->WorldAt(), walkers[0]->object->WorldAt()) < 1.4f;
            if (isCompared && size < 2.5f) Say(walkers[1], "In my family I'm the tall one.");
            if (size < 2.5f || std::exchange(_wasGiant, true)) return;
            AnswerLater(walkers[1]);
            Say(walkers[1], "Now I'M the biggest! Tap me!");
        };
        for (Toucher* one : {_sun, rim}) one->onPress += [this] {
            if (IsOver || IsPeeping()) return;
            _mirsaAnimController->PlayStandardAnim("level117_mirsa_happy");
            Say(_sun, "A million earths fit into me!");
            Win(5.4f);
            giggleSFX.Play();
            Come();
        };
    }

    // Who only hit it by chance gets to see whom.
    bool IsPeeping() {
        if (veil->WayFromHome() > 0.3f) return false;
        MoveTo(veil, {0.5f, 1.9f}, 0.5f).SetEase(Ease::OutSine);
        Say(_sun, "Peekaboo! Did you mean ME?");
        return true;
    }

    // As it would look from a bit nearer. Somebody had been so sure, and finds no room beside it.
    Task<> Come() {
        for (Dragger* walker : walkers) {
            walker->CancelDrag(false);
            walker->isActive = false;
        }
        Tweens::Kill(jet);
        MoveBy(jet, {5, 5}, 1.6f).SetEase(Ease::InSine);         // too hot for it
        ScaleTo(_sun, 8.5f, 1.6f).SetEase(Ease::InOutSine);
        MoveTo(_sun, {1.1f, 0}, 1.6f);
        co_await Seconds(0.6f);
        MoveTo(walkers[0], {-2.1f, -1.2f}, 1);
        MoveTo(walkers[1], {-0.35f, -1.75f}, 1);
        co_await Seconds(0.6f);
        Show(sunglasses);
        co_await Seconds(0.8f);
        Say(walkers[0], "Sniff. I thought it was ME.");
        co_await Seconds(1.3f);
        Say(walkers[1], "Me, too.");
        co_await Seconds(1.2f);
        Say(_sun, "But I haven't got a trunk!");
    }

    void OnFrame() override {
        for (size_t i = 0; i < walkers.size(); ++i) {
            float away = walkers[i]->object->WorldAt().y - _homes[i];
            float size = std::clamp(std::exp(-0.9f * away), 0.15f, i == 0 ? 1.5f : 6.0f);
            walkers[i]->object->scale = {size, size};
        }
    }
};
