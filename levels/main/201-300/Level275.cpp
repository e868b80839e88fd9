// A llama with something to say, and a man with an umbrella in front of his face. When it rains he needs it elsewhere.
#include "game/play/Level.h"

class Level275 : public MainLevelBase {
    FIELD(Toucher*, cloud, lama);
    FIELD(Picture*, cloudSpriteRenderer);
    FIELD(SceneObject*, spit, splat, spitTarget1, spitTarget2, annoyingFace, scaredFace, arm1, arm2, rain, bird, joker, overHead, sky);
    FIELD(Snapper*, snapper);
    FIELD(std::vector<Color>, colors);
    FIELD(SoundGroup, _rainSFX, _thunderSFX, _spitSFX);

    bool _isCloudReady = false, _isHelpful = false;  // somebody has held the umbrella over him before the rain
    size_t _colorIndex = 0;
    Sound rainSoundLoopResult;
    Vec2 _spitStart;

    void OnCreate() override {
        snapper->isActive = false;
        _spitStart = spit->WorldAt();
        Hide(spit);
        snapper->Get<Dragger>()->onDragEnded += [this] {
            if (snapper->isActive && !_isCloudReady) return Lift();  // in the rain he takes any help
            Vec2 way = snapper->object->WorldAt() - snapper->Get<Dragger>()->InitialPosition;
            if (_isCloudReady || Length(way) < 0.5f) return;
            if (way.y > 0.3f) _isHelpful = true;
            Say(annoyingFace, way.y > 0.3f ? "Up there? But it isn't raining!" : "Spit on my umbrella, then!");
        };
        cloud->onClick += [this] { Darken(); };
        snapper->onSnapped += [this](TriggerEmitter*) { Lift(); };
        lama->onRelease += [this] { Spit(); };           // pulled at the man or his umbrella, too
    }

    void OnStart() override {
        RemindLater(1);
    }

    void RemindLater(float seconds) {
        WaitAndDo(seconds, [this] {
            if (lama->isActive && (_colorIndex == 0 || _isCloudReady)) Say(lama, "On Tuesday he laughed at my neck!");
        });
    }

    void Lift() {
        _isCloudReady = true;
        snapper->Get<Dragger>()->isActive = false;
        ReplaceWith(arm1, arm2);
        TurnTo(snapper->object->Parts()[0], 0, 0.2f);
        MoveTo(snapper, overHead->WorldAt(), 0.2f);
        RemindLater(4);                          // it's her turn now
    }

    void Darken() {
        cloudSpriteRenderer->color = colors[_colorIndex++];
        _thunderSFX.Play();
        if (_colorIndex != colors.size()) return;
        cloud->isActive = false;
        Show(rain);
        for (SceneObject* who : {bird, sky, joker}) AnswerLater(who);
        rainSoundLoopResult = _rainSFX.Start();
        snapper->isActive = true;
        Say(annoyingFace, "Rain! My hair! Somebody hold up my umbrella!");
        WaitAndDo(7, [this] {
            if (!_isCloudReady) Say(annoyingFace, "Over my head, please! Over my HEAD!");
        });
        if (_isHelpful) WaitAndDo(1.2f, [this] {
            if (!_isCloudReady && !snapper->Get<Dragger>()->IsDragging) Lift();
        });
    }

    Task<> Spit() {
        lama->isActive = false;
        Show(spit);
        _spitSFX.Play();
        bool isFree = _isCloudReady;
        co_await MoveTo(spit, (isFree ? spitTarget2 : spitTarget1)->WorldAt(), isFree ? 0.5f : 0.25f).SetEase(Ease::Linear);
        lama->isActive = true;
        if (!isFree) {
            Hide(spit);
            spit->SetWorldAt(_spitStart);
            Say(annoyingFace, "Haha! Missed!");
            co_return;
        }
        lama->isActive = false;
        ReplaceWith(annoyingFace, scaredFace);
        Say(lama, "That was for Tuesday.");
        Win(3.4f);
        co_await Seconds(1.4f);
        Say(lama, "And that's for YOU. You poked me!");
        co_await Seconds(0.7f);
        spit->SetWorldAt(_spitStart);
        _spitSFX.Play();
        MoveTo(spit, {0, 0.3f}, 0.3f);
        co_await ScaleTo(spit, 4, 0.3f);
        ReplaceWith(spit, splat);                // right onto the screen
        ScaleTo(splat, 0.4f, 0.15f).From().SetEase(Ease::OutBack);
        MoveBy(splat, {0, -0.8f}, 2.5f).SetEase(Ease::InQuad);
    }
};
