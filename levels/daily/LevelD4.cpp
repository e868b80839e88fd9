// Life gives Pierre lemons. With water and a pitcher they become lemonade; the tap's handle has become a door knob.
#include "levels/daily/CollectingLevel.h"

class LevelD4 : public CollectingLevel {
    FIELD(Toucher*, cabinetClosed);
    FIELD(TriggerEmitter*, squeezer, faucet, pitcherFound, pitcherLemonade);
    FIELD(SceneObject*, knob, knob1, cabinetOpened, lemonJuice, blueFaucetDone, dry, water, tap, idle, drinking, pierre, falling, puddle);
    FIELD(Snapper*, pitcherSnapper);
    FIELD(Dragger*, pitcherWater, spoon);
    FIELD(std::vector<SceneObject*>, pierreFaces);
    FIELD(SoundGroup, _metalSFX, _waterLoopSFX, _cabinetSFX, _squirtSFX, _drinkSFX, _mergeSFX);

    Sound waterLoopResult;
    bool _isFilling = false;

    void OnCreate() override {
        CollectingLevel::OnCreate();
        cabinetClosed->onPress += [this] {
            ReplaceWith(cabinetClosed, cabinetOpened);
            _cabinetSFX.Play();
            if (Input::IsAt(knob1, 0.4f)) PullOff();
        };
        squeezer->OnEnter("CustomTag1", [this](Collider& lemon) { Squeeze(lemon.object); });
        faucet->OnEnter("CustomTag2", [this](Collider& handle) {
            _metalSFX.Play();
            waterLoopResult = _waterLoopSFX.Start();
            inventory->RemoveTool(handle.object);
            Show(blueFaucetDone);
            ReplaceWith(dry, water);
            AnswerLater(tap);
        });
        spoon->onDragEnded += [this] { Answer(spoon, "poke"); };
        pitcherSnapper->onSnapped += [this](TriggerEmitter*) { Fill(); };
        auto* pitcher = pitcherSnapper->Get<TriggerEmitter>();
        pitcher->OnEnter("CustomTag3", [this, pitcher](Collider& juice) {
            if (IsOneHeld(&juice, pitcher)) PourIn(juice.object);
        });
        pitcher->OnEnter("CustomTag5", [this, pitcher](Collider& juice) {
            if (pitcher->Get<Dragger>()->IsDragging) PourIn(juice.object);
        });
        for (TriggerEmitter* any : {pitcherFound, pitcher, pitcherWater->Get<TriggerEmitter>()})
            any->OnEnter("CustomTag1", [this](Collider& lemon) {  // not in one piece
                if (lemon.Get<Dragger>()->IsDragging) Answer(squeezer, "poke");
            });
        pitcherFound->OnEnter("CustomTag3", [this](Collider& juice) {
            PourIn(juice.object);
            Hide(pitcherFound);
            inventory->AddTool(pitcherSnapper);
        });
        pitcherWater->Get<TriggerEmitter>()->OnEnter("CustomTag3", [this](Collider& juice) {
            if (!IsOneHeld(&juice, pitcherWater)) return;
            Mix();
        });
        pitcherWater->Get<TriggerEmitter>()->OnEnter("CustomTag5", [this] {  // the glass that still stands by the sink
            if (!pitcherWater->IsDragging) return;
            Hide(lemonJuice);
            Mix();
        });
        pitcherLemonade->OnEnter("CustomTag4", [this] {
            Hide(pitcherLemonade);
            ReplaceWith(idle, drinking);
            ReplaceWith(pierreFaces[0], pierreFaces[1]);
            _drinkSFX.Play();
            Toast();
        });
    }

    // Who pulls on at the knob has it in his hand.
    Task<> PullOff() {
        Vec2 from = Input::At();
        co_await Until([from] { return !Input::IsDown() || Distance(Input::At(), from) > 0.5f; });
        if (Input::IsDown() && knob->IsShown()) Input::HandOver(*knob);
    }

    // Life isn't finished with him.
    Task<> Toast() {
        Win(2.8f);
        falling->Get<TweenAnimation>()->Kill();
        Answer(pierre, "idle");
        co_await Seconds(1.1f);
        falling->Get<Picture>()->order = 12;     // this time not past him
        falling->SetWorldAt(pierre->WorldAt() + Vec2{0, 5});
        co_await MoveTo(falling, pierre->WorldAt() + Vec2{0, 2.25f}, 0.5f).SetEase(Ease::InQuad);
        _squirtSFX.Play();
        Answer(pierre, "falling");
        PunchScale(pierre, {0.1f, -0.12f}, 0.5f);
    }

    void Mix() {
        inventory->RemoveAll();
        inventory->AddTool(pitcherLemonade);
        Say(idle, "Mmm! Is that … for me?");
        _mergeSFX.Play();
    }

    void Squeeze(SceneObject* lemon) {
        _squirtSFX.Play();
        Hide(squeezer);
        inventory->RemoveTool(lemon);
        Show(lemonJuice);
        MoveBy(lemonJuice, {0, 0.05f}, 0.1f).SetLoops(2, Loop::Yoyo);
    }

    // Before the water, why not?
    void PourIn(SceneObject* juice) {
        inventory->RemoveTool(juice);
        Hide(juice);
        Show(puddle);
        _mergeSFX.Play();
        if (!_isFilling) Say(pitcherSnapper, "Too sour without water!");
        AnswerLater(pierre);
    }

    Task<> Fill() {
        SceneObject* pitcher = pitcherSnapper->object;
        _isFilling = true;
        co_await MoveBy(pitcher, {0, 0.05f}, 0.5f).SetLoops(4, Loop::Yoyo);
        Vec2 underTheTap = pitcher->WorldAt();
        if (puddle->IsShown()) co_return Mix();
        inventory->RemoveTool(pitcher);
        inventory->AddTool(pitcherWater);
        _mergeSFX.Play();
        pitcherWater->object->SetWorldAt(underTheTap);
        pitcherWater->ResetPosition();
    }
};
