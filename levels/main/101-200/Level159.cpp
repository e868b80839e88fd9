// A cat in a bag, and a word about her that should not be followed. What she knows makes somebody else want to hide in there.
#include "game/play/Level.h"

class Level159 : public MainLevelBase {
    FIELD(TriggerEmitter*, _cat);
    FIELD(Dragger*, sack, shy, fish);
    FIELD(SceneObject*, teddy, duck, cap);
    FIELD(CharacterAnimController*, keeper, aunt);
    FIELD(SoundGroup, _meowSFX, _popSFX);

    bool _isOut = false, _isHidden = false;

    void OnStart() override {
        auto* cat = _cat->Get<Dragger>();
        auto isDeeper = [=] {                    // and not out at the side
            Vec2 way = cat->object->WorldAt() - cat->InitialPosition;
            return way.y < -0.2f && std::abs(way.x) < 1;
        };
        _cat->OnExit("CustomTag1", [=, this] {
            if (!isDeeper()) Tell();
        });
        cat->onDragEnded += [=, this] {
            if (!_isOut && isDeeper()) Say(_cat, "It's stuffy down there. And I know something!");
            else if (cat->object->WorldAt().y > cat->InitialPosition.y + 0.4f || cat->WayFromHome() > 0.8f) Tell();  // the rest of the way she jumps
        };
        for (Dragger* one : {sack, shy}) one->onDragEnded += [this] {
            Vec2 way = shy->object->WorldAt() - sack->object->WorldAt() + Vec2{0, 0.6f};
            if (_isOut && (Length(way) < 1.5f || (std::abs(way.x) < 0.8f && way.y > 0))) HideKeeper();
        };
        fish->onDragEnded += [this] {            // a bait is held above her
            Vec2 way = fish->object->WorldAt() - _cat->object->WorldAt();
            if (!_isOut && std::abs(way.x) < 1 && way.y > 0.9f) Answer(_cat, "fish");
        };
        shy->onDragEnded += [this] {             // behind the curtain, for instance
            if (!_isHidden && shy->WayFromHome() > 0.5f) Answer(sack, "_cat");
        };
        GetOrAdd<ShakeDetector>()->onShake += [this] { Tell(); };
        shy->isActive = false;
        Obey();
    }

    // The longer nobody does it, the harder it gets for those who forbid it.
    Task<> Obey() {
        co_await Seconds(5);
        if (!_isOut) Say(aunt, "Just one little peek?");
        co_await Seconds(3.5f);
        if (!_isOut) Say(keeper, "No! Although …");
        co_await Seconds(3.5f);
        if (!_isOut) Say(_cat, "Psst! I know something about him!");
        co_await Seconds(3);
        if (_isOut) co_return;
        Say(keeper, "About ME? What is it?");
        co_await Seconds(2);
        Tell();
    }

    // She wasn't the secret. She knows it.
    Task<> Tell() {
        if (std::exchange(_isOut, true)) co_return;
        _meowSFX.Play();
        auto* cat = _cat->Get<Dragger>();
        cat->CancelDrag();
        cat->isActive = false;
        _cat->Get<Picture>()->order = 7;
        MoveTo(sack, sack->InitialPosition, 0.4f);
        co_await JumpTo(_cat, {1.05f, -2.3f}, 1, 1, 0.5f);
        Say(_cat, "He sleeps with a teddy!");
        co_await Seconds(0.9f);
        Show(teddy);
        _popSFX.Play();
        JumpTo(teddy, {0.1f, -3.1f}, 1.6f, 1, 0.7f);
        keeper->PlayAnim("guilty");
        shy->isActive = true;                    // who has an idea needn't wait until he asks
        co_await Seconds(1.2f);
        if (_isHidden) co_return;
        cat->UpdateAutoResetPosition();
        cat->isActive = true;
        for (SceneObject* one : {sack->object, shy->object, _cat->object}) AnswerLater(one);
        Say(keeper, "How embarrassing! Hide me!");
        co_await Seconds(4);
        if (_isHidden) co_return;
        Say(_cat, "And she sleeps with a duck!");  // a bag is deep
        Show(duck);
        _popSFX.Play();
        JumpTo(duck, {1.75f, -3}, 1.6f, 1, 0.7f);
        aunt->PlayAnim("guilty");
        co_await Seconds(3);
        HideKeeper();
    }

    // Somebody has to guard the bag.
    Task<> HideKeeper() {
        if (std::exchange(_isHidden, true)) co_return;
        Win(4);
        Vec2 post = shy->InitialPosition;
        for (Dragger* dragger : {shy, sack, _cat->Get<Dragger>()}) {
            dragger->CancelDrag();
            dragger->isActive = false;
        }
        MoveTo(sack, sack->InitialPosition, 0.2f);
        co_await JumpTo(shy, sack->InitialPosition + Vec2{0, 0.2f}, 1.2f, 1, 0.6f);
        _popSFX.Play();
        Juice::Bounce(sack);
        co_await JumpTo(_cat, post + Vec2{0, 0.75f}, 1, 1, 0.6f);
        Show(cap);
        _meowSFX.Play();
        Say(_cat, "Don't let the policeman out of the bag!");
    }
};
