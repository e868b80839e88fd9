// Rubbing makes fire, if the stick has a bow. Bananas are bent, too.
#include "game/play/Level.h"

class Level93 : public MainLevelBase {
    FIELD(Snapper*, banana);
    FIELD(Dragger*, matches, stick);
    FIELD(SceneObject*, bananaPivot, firePivot, smoke, joe, coldJoe, warmJoe, monkey);
    FIELD(SoundGroup, magicSFX, fireSFX, monkeySFX);

    bool _isLeft = false;                        // of the stick is the banana
    int _strokes = 0;

    void OnCreate() override {
        matches->onDragEnded += [this] {
            if (matches->object->WorldAt().y > 0) Say(matches, "Dry by Sunday, with this weather!");
        };
        bananaPivot->Get<TriggerEmitter>()->waitsForDrop = true;  // on its way to the monkey it only passes
        banana->onSnapped += [this](TriggerEmitter*) { Rub(); };
        Dragger* bow = banana->Get<Dragger>();
        bow->onDragStarted += [this] { _strokes = 0, _isLeft = banana->object->WorldAt().x < stick->object->WorldAt().x; };
        bow->onDrag += [this] {                  // or drawn across the stick, to and fro
            Vec2 way = banana->object->WorldAt() - stick->object->WorldAt();
            if (std::abs(way.x) < 0.3f || std::abs(way.y) > 0.9f || _isLeft == (way.x < 0)) return;
            _isLeft = way.x < 0;
            if (++_strokes == 2) Fetch();
        };
        bow->onDragEnded += [this] {
            if (!IsOver && _strokes == 1 && banana->object->WorldAt().y < -1) Fetch();
        };
        stick->onDragEnded += [this] {           // the stick to the bow is as good
            if (IsOver) return;
            Vec2 way = banana->object->WorldAt() - stick->object->WorldAt();
            if (way.x > -0.9f && way.x < 0.6f && std::abs(way.y) < 1) Fetch();
            else Answer(stick, "poke");
        };
    }

    Task<> Fetch() {
        bananaPivot->Get<TriggerEmitter>()->isActive = false;
        banana->Get<Dragger>()->CancelDrag();
        banana->Get<Dragger>()->isActive = stick->isActive = false;
        TurnTo(banana, 40, 0.5f);
        co_await MoveTo(banana, bananaPivot->WorldAt(), 0.5f);  // meanwhile the stick slides home
        Rub();
    }

    Task<> Rub() {
        magicSFX.Play();
        banana->Get<Picture>()->order = -1;
        banana->object->SetParent(bananaPivot);
        Win(5);
        Show(smoke);
        co_await TurnBy(bananaPivot, -30, 0.25f).SetLoops(6, Loop::Yoyo);
        ReplaceWith(smoke, firePivot);
        ScaleTo(firePivot, 0, 0.5f).From();
        ReplaceWith(coldJoe, warmJoe);
        fireSFX.Play();
        co_await Seconds(0.6f);
        banana->Get<Picture>()->order = 6;
        Say(warmJoe, "And NOW I'm hungry!");
        co_await JumpTo(banana, joe->WorldAt() + Vec2{-0.3f, 0.95f}, 0.7f, 1, 0.6f);
        Vec2 palm = monkey->WorldAt();           // somebody up there has smelt it
        co_await JumpTo(monkey, banana->object->WorldAt() + Vec2{-0.35f, 0.2f}, 0.8f, 1, 0.6f);
        monkeySFX.Play();
        banana->object->SetParent(monkey);
        co_await JumpTo(monkey, palm, 0.8f, 1, 0.7f);
        Say(monkey, "Mmm! Warm!");
    }
};
