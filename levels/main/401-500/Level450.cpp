// Knights march to the dragon's barbecue with sausages on their lances. The blue one on the horse has ice cream on his.
// Whoever else is stopped gets nothing to eat. Then somebody comes who ought to know better.
#include "game/play/Level.h"

class Level450 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, soldiers);
    FIELD(std::vector<CharacterAnimController*>, eaters);
    FIELD(std::vector<Picture*>, snacks);            // the last one is the ice cream
    FIELD(Toucher*, blueHorseman, snowman);
    FIELD(CharacterAnimController*, rider);
    FIELD(SceneObject*, flame, snow, puddle, dragon, dragonTarget, dragonCloseMouth, dragonOpenMouth);
    FIELD(SoundGroup, _hornTrumpetSFX, _slideSFX, _dragonSFX, _hiccupSFX);

    bool _done = false, _isMarching = false, _hasArrived = false, _isSnowmanSafe = false;
    std::vector<SceneObject*> _stopped;              // of those with sausages

    void OnStart() override {
        _hornTrumpetSFX.Play();
        blueHorseman->onPress += [this] {
            Say(blueHorseman, "Whoa! Right, I'm the pudding!");
            if (std::exchange(_done, true)) return;
            Tweens::Kill(blueHorseman);
            MoveToX(blueHorseman, -1.9f, 0.5f);      // out of the heat
            rider->PlayAnim("surprised");
            if (_stopped.size() == eaters.size()) NobodyComes();
            else SendOthersOn();                     // stopped by mistake, before it was clear who is meant
            SendSnowman();
        };
        snowman->onPress += [this] { SaveSnowman(); };
        for (size_t i = 0; i < eaters.size(); ++i) soldiers[i]->Get<Toucher>()->onPress += [this, i] {
            bool isForSnowman = snowman->object->IsShown() && Input::IsAt(snowman, 0.9f);
            if (isForSnowman && !_isSnowmanSafe) SaveSnowman();      // he hops along among them
            else StopOrGo(soldiers[i], eaters[i]);
        };
        March();
    }

    Task<> March() {
        for (int i = 0; i < 40 && !_done; ++i) co_await Seconds(0.1f);  // time to look around
        if (_done) co_await Seconds(0.5f);
        _isMarching = true;
        for (size_t i = 0; i < eaters.size(); ++i) if (!IsStopped(soldiers[i])) Walk(soldiers[i], eaters[i]);
        if (!_done) Walk(blueHorseman->object, rider);
    }

    void SaveSnowman() {
        if (_hasArrived || std::exchange(_isSnowmanSafe, true)) return;
        Tweens::Kill(snowman);
        MoveToX(snowman, -2.2f, 0.4f);
        Say(snowman, "Too warm for me? But I've brought a carrot!");
    }

    Task<> SendSnowman() {
        co_await Seconds(1);
        Show(snowman);
        JumpTo(snowman, {-1.1f, snowman->object->WorldAt().y}, 0.12f, 7, 3);
        Say(snowman, "A barbecue? Wait for me!");
    }

    void Walk(SceneObject* soldier, CharacterAnimController* person) {
        if (person != rider) person->PlayAnim("walk");
        MoveToX(soldier, object->WorldAt().x, _done ? 3.2f : 4).SetEase(Ease::Linear).OnComplete([this] { Arrive(); });
    }

    bool IsStopped(SceneObject* soldier) const { return soldier == blueHorseman->object ? _done : std::ranges::count(_stopped, soldier) > 0; }

    void SendOthersOn() {
        WaitAndDo(0.9f, [this] {
            if (!_stopped.empty()) StopOrGo(_stopped[0], eaters[_stopped[0] == soldiers[0] ? 0 : 1]);
        });
    }

    // A sausage that doesn't get to the fire stays raw. Once the right one has stopped, nobody else does.
    void StopOrGo(SceneObject* soldier, CharacterAnimController* person) {
        if (_hasArrived) return;
        bool wasStopped = std::erase(_stopped, soldier) > 0;
        if (wasStopped || _done) {
            Say(soldier, "Sausage first!");
            if (wasStopped && _isMarching) Walk(soldier, person);
            if (_done) SendOthersOn();
            return;
        }
        _stopped.push_back(soldier);
        Tweens::Kill(soldier);
        person->PlayAnim("surprised");
        Say(soldier, "ME? But my sausage is still RAW!");
        Arrive();                                    // the others may have been waiting for him
    }

    // Hunger is stronger than any stop sign.
    Task<> NobodyComes() {
        co_await Seconds(0.8f);
        Say(dragon, "Hello? I've lit the fire for NOBODY?");
        co_await Seconds(2.5f);
        if (_stopped.size() < eaters.size()) co_return;
        Say(soldiers[0], "My tummy is rumbling. I'm going!");
        co_await Seconds(1.5f);
        while (!_stopped.empty()) {
            SceneObject* hungry = _stopped.back();
            _stopped.pop_back();
            Walk(hungry, hungry == soldiers[0] ? eaters[0] : eaters[1]);
        }
    }

    Task<> Arrive() {
        for (SceneObject* soldier : soldiers)        // whoever was sent on again comes a bit later
            if (!IsStopped(soldier) && soldier->WorldAt().x < object->WorldAt().x - 0.1f) co_return;
        if (std::exchange(_hasArrived, true)) co_return;
        _slideSFX.Play();
        for (auto* knight : eaters) knight->PlayAnim("happy_idle");
        MoveToX(dragon, dragonTarget->WorldAt().x, 0.5f);
        ReplaceWith(dragonCloseMouth, dragonOpenMouth);
        ScaleTo(flame, 1.35f, 1).SetDelay(0.6f);
        _dragonSFX.Play(0.6f);
        float burning = 1.7f;
        if (!_done) {                                // until the fire comes the ice cream can be saved
            co_await Seconds(0.6f);
            burning -= 0.6f;
        }
        bool isRight = _done && _stopped.empty();
        if (isRight) Win(6);
        else Fail(2.8f);
        co_await Seconds(burning);
        ScaleTo(flame, 0.01f, 0.3f);
        for (size_t i = 0; i < eaters.size(); ++i) {
            bool isRaw = IsStopped(soldiers[i]);
            if (!isRaw) snacks[i]->SetState("grilled");
            eaters[i]->PlayAnim(isRaw ? "crying" : "cheering");
            if (isRaw) Say(soldiers[i], "Everybody eats. And mine is RAW!");
        }
        if (isRight) {
            if (!_isSnowmanSafe) {
                Tweens::Kill(snowman);
                snowman->object->SetWorldAt({std::max(snowman->object->WorldAt().x, -2.0f), snowman->object->WorldAt().y});
                puddle->SetWorldAt(snowman->object->WorldAt());
                ReplaceWith(snowman, puddle);
                Say(puddle, "Lovely and warm here.");
            }
            ServePudding();
        } else if (!_done) {
            snacks.back()->SetState("melted");
            rider->PlayAnim("crying");
        }
    }

    // Ice cream is new to a dragon.
    Task<> ServePudding() {
        rider->PlayAnim("happy");
        co_await MoveToX(blueHorseman, -0.1f, 0.7f);
        co_await JumpTo(snacks.back(), dragon->WorldAt() + Vec2{-0.9f, 0.3f}, 0.6f, 1, 0.4f);
        Hide(snacks.back());
        co_await Seconds(0.3f);
        Show(snow);
        ReplaceWith(dragonOpenMouth, dragonCloseMouth);
        _hiccupSFX.Play();
        Say(dragon, "Brrr! … Hic! … Oh.");
        co_await Seconds(1.2f);                  // good for him, whatever has become of him
        ReplaceWith(puddle, snowman);
        ScaleTo(snowman, 1.5f, 0.5f).SetEase(Ease::OutBack);
        Say(snowman, "Best barbecue EVER!");
    }
};
