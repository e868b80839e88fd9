// A cat in a bag, and a word about her that should not be followed.
#include "game/play/Level.h"

class Level159 : public MainLevelBase {
    FIELD(TriggerEmitter*, _cat);
    FIELD(Dragger*, sack);
    FIELD(SceneObject*, teddy, duck);
    FIELD(CharacterAnimController*, keeper, aunt);
    FIELD(SoundGroup, _meowSFX, _popSFX);

    void OnStart() override {
        auto* cat = _cat->Get<Dragger>();
        auto isDeeper = [=] { return cat->object->WorldAt().y < cat->InitialPosition.y - 0.2f; };
        _cat->OnExit("CustomTag1", [=, this] {
            if (!isDeeper()) Tell();
        });
        cat->onDragEnded += [=, this] {
            if (!IsOver && isDeeper()) Say(_cat, "It's stuffy down there. And I know something!");
        };
        Obey();
    }

    // The longer nobody does it, the harder it gets for those who forbid it.
    Task<> Obey() {
        co_await Seconds(5);
        if (!IsOver) Say(aunt, "Just one little peek?");
        co_await Seconds(3.5f);
        if (!IsOver) Say(keeper, "No! Although …");
        co_await Seconds(3.5f);
        if (!IsOver) Say(_cat, "Psst! I know something about him!");
        co_await Seconds(3);
        if (IsOver) co_return;
        Say(keeper, "About ME? What is it?");
        co_await Seconds(2);
        Tell();
    }

    // She wasn't the secret. She knows it.
    Task<> Tell() {
        if (IsOver) co_return;
        Win(5.2f);
        _meowSFX.Play();
        for (Dragger* dragger : {_cat->Get<Dragger>(), sack}) {
            dragger->CancelDrag();
            dragger->isActive = false;
        }
        MoveTo(sack, sack->InitialPosition, 0.4f);
        _cat->Get<Picture>()->order = 7;
        co_await JumpTo(_cat, {1.05f, -2.3f}, 1, 1, 0.5f);
        Say(_cat, "He sleeps with a teddy!");
        co_await Seconds(0.9f);
        Show(teddy);
        _popSFX.Play();
        JumpTo(teddy, {-0.8f, -2.5f}, 1.6f, 1, 0.7f);
        keeper->PlayAnim("guilty");
        co_await Seconds(1);
        Say(_cat, "And she sleeps with a duck!");  // a bag is deep
        Show(duck);
        _popSFX.Play();
        JumpTo(duck, {1.75f, -3}, 1.6f, 1, 0.7f);
        aunt->PlayAnim("guilty");
    }
};
