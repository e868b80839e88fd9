// A big boy with somebody else's ball. Hero juice works on spiders only, but a spider can pass it on.
#include "game/play/Level.h"

class Level342 : public MainLevelBase {
    FIELD(SceneObject*, bully, bullyEnding, heroBoy);
    FIELD(TriggerEmitter*, spider, boy);
    FIELD(PictureName, spiderGreen);
    FIELD(SoundGroup, _happySFX, _trumpetSFX);

    bool spiderTurned = false;

    void OnCreate() override {
        spider->OnEnter("CustomTag1", [this] {
            if (std::exchange(spiderTurned, true)) return;
            spider->Get<Picture>()->Become(spiderGreen);
            PunchScale(spider, {0.4f, 0.4f}, 0.6f);
            boy->isActive = true;
            _trumpetSFX.Play();
            for (SceneObject* one : {spider->object, boy->object, bully}) AnswerLater(one);
            Say(spider, "Whoa! Who needs a hero?");
        });
        spider->OnEnter("CustomTag3", [this] { if (spiderTurned) Say(bully, "EEEK! It's got MUSCLES! Show Andy, not me!"); });
        spider->OnEnter("CustomTag2", [this] { if (spiderTurned) Rescue(); });
    }

    Task<> Rescue() {
        ReplaceWith(boy, heroBoy);
        ReplaceWith(bully, bullyEnding);
        Hide(spider);
        _happySFX.Play();
        co_await MoveToX(heroBoy, 0.5f, 2);
        Say(bullyEnding, "May I be in your team?");
        Win(0);
    }
};
