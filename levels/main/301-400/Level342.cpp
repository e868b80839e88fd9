// A big boy with somebody else's ball. Hero juice works on spiders only, but a spider can pass it on.
#include "game/play/Level.h"

class Level342 : public MainLevelBase {
    FIELD(SceneObject*, bully, bullyEnding, heroBoy, thread, returned, juice);
    FIELD(TriggerEmitter*, spider, boy);
    FIELD(PictureName, spiderGreen);
    FIELD(SoundGroup, _happySFX, _trumpetSFX, throwSFX);

    bool spiderTurned = false, _isRescued = false;
    double _turnedAt = 0;

    void OnCreate() override {
        spider->OnEnter("CustomTag1", [this] { Drink(); });
        for (SceneObject* one : {spider->object, juice}) one->Get<Dragger>()->onDrag += [this] {  // a sip in passing
            if (Distance(spider->object->WorldAt(), juice->WorldAt()) < 0.45f) Drink();
        };
        spider->OnEnter("CustomTag3", [this] { if (spiderTurned) Say(bully, "EEEK! It's got MUSCLES! Show Andy, not me!"); });
        spider->OnEnter("CustomTag2", [this] {           // the juice stands at his feet: one thing after the other
            bool isAtJuice = Distance(spider->object->WorldAt(), juice->WorldAt()) < 0.45f;
            if (spiderTurned && Time::now > _turnedAt + (isAtJuice ? 1 : 0.1)) Rescue();
        });
    }

    void Drink() {
        if (std::exchange(spiderTurned, true)) return;
        _turnedAt = Time::now;
        spider->Get<Picture>()->Become(spiderGreen);
        PunchScale(spider, {0.4f, 0.4f}, 0.6f);
        boy->isActive = true;
        boy->GetOrAdd<Toucher>()->onRelease += [this] {  // who sends Andy to the spider is as right
            if (Input::IsAt(spider, 0.8f)) Rescue();
        };
        _trumpetSFX.Play();
        for (SceneObject* one : {spider->object, boy->object, bully}) AnswerLater(one);
        Say(spider, "Whoa! Who needs a hero?");
    }

    Task<> Rescue() {
        if (std::exchange(_isRescued, true)) co_return;
        ReplaceWith(boy, heroBoy);
        ReplaceWith(bully, bullyEnding);
        Hide(spider);
        _happySFX.Play();
        co_await MoveToX(heroBoy, 0.5f, 1.2f);
        Show(thread);                            // what spiders do with flies
        throwSFX.Play();
        co_await Seconds(0.3f);
        Tweens::Kill(returned);
        co_await JumpTo(returned, {1.35f, -2.3f}, 0.5f, 1, 0.5f);
        Hide(thread);
        Say(bullyEnding, "May I be in your team?");
        Win(1.5f);
    }
};
