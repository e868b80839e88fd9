// He stands on air and doesn't fall, because it's a film, and nobody has pressed play. The button lies beyond the picture.
#include "game/play/Level.h"

class LevelD40 : public MainLevelBase {
    FIELD(Pincher*, scenePincher);
    FIELD(Toucher*, playerToucher);
    FIELD(Dragger*, anvil);
    FIELD(SceneObject*, playButtonView, pauseButtonView, manHappy, manFalling, animatingClauds, staticClauds, fly, mattress);
    FIELD(CharacterAnimController*, stander);
    FIELD(SoundGroup, shrinkSFX, playSFX, fallSFX, boingSFX);

    bool _isLookingCloser = false;
    int _taps = 0;                               // on the film, as if that started it
    Vec2 _pressedAt;

    void OnStart() override {
        playerToucher->isActive = false;
        stander->DisableAnimator();              // a paused film doesn't breathe
        scenePincher->onPinch += [this](float pinch) {
            _isLookingCloser = pinch > 0.98f;
            if (pinch > 0.5f || !scenePincher->isActive) return;  // the rest goes by itself
            shrinkSFX.Play();
            scenePincher->isActive = false;
            playerToucher->isActive = true;
            ScaleTo(scenePincher, scenePincher->scaleMin, 0.25f);
        };
        scenePincher->onReleased += [this] {
            bool isCloser = std::exchange(_isLookingCloser, false);
            if (!scenePincher->isActive) return;
            if (scenePincher->object->scale.x <= 0.98f) return Answer(fly, "scenePincher");
            bool isPulled = Distance(Input::At(), _pressedAt) > 0.8f;  // to see what lies beyond
            if (isCloser || isPulled || ++_taps % 3 == 0) Answer(fly, "poke");
        };
        playerToucher->onRelease += [this] { Play(); };      // pulled is as good as tapped
        scenePincher->onPressed += [this] {
            _pressedAt = Input::At();
            Play();                              // a tap on a film starts it, too
        };
        anvil->onDragEnded += [this] {           // heavy enough to press it
            Vec2 button = playerToucher->object->WorldAt(), way = button - anvil->object->WorldAt();
            if (!playerToucher->isActive || std::abs(way.x) > 0.8f || way.y > 0.6f) return;
            anvil->CancelDrag();
            MoveTo(anvil, button, 0.05f + 0.1f * Length(way)).SetEase(Ease::InQuad).OnComplete([this] { Play(); });
        };
    }

    void Play() {
        if (!playerToucher->isActive) return;
        playerToucher->isActive = false;
        playSFX.Play();
        fallSFX.Play(0.3f);
        ReplaceWith(playButtonView, pauseButtonView);
        ReplaceWith(manHappy, manFalling);
        ReplaceWith(staticClauds, animatingClauds);
        Show(mattress);
        MoveLocalBy(manFalling, {0, -4.3f}, 1).SetEase(Ease::InQuad).SetLoops(FOREVER, Loop::Yoyo);
        WaitAndDo(1, [this] {
            boingSFX.Play();
            Hide(animatingClauds);
            Show(staticClauds);
        });
        WaitAndDo(2.1f, [this] { Say(fly, "Bzz! Best film of the year!"); });
        Win(3.8f);
    }
};
