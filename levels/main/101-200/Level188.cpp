// A girl on an iceberg, and an aerial frozen into it. Somebody hears her as soon as the sun has freed it.
#include "game/play/Level.h"

class Level188 : public MainLevelBase {
    FIELD(Dragger*, _sun, _cloud);
    FIELD(TriggerEmitter*, _sunEmitter);
    FIELD(std::vector<SceneObject*>, _icePieces, _ufoTargetPos);
    FIELD(SceneObject*, _water, _ufo, _betty, _signal, ferry, castaway);
    FIELD(std::vector<float>, _waterLevels);
    FIELD(Picture*, _light);
    FIELD(SoundGroup, _meltSFX, _slideSFX, _spaceShipSFX, _wooshSFX);

    int step = -1;

    void OnCreate() override {
        for (SceneObject* piece : _icePieces)
            MoveLocalBy(piece, {0, -0.25f}, Random::Range(1.0f, 1.5f)).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        _sunEmitter->onTriggerExit2D += [this](Collider&) { _sun->isActive = true; };
        _cloud->onDragEnded += [this, home = _cloud->object->at] {
            if (step >= 0) return;
            if (Distance(_cloud->object->WorldAt(), _sun->object->WorldAt()) < 0.45f) {
                if (Distance(_cloud->object->at, home) > 0.1f) Answer(_sun, "poke");  // still in front of it
                return;
            }
            _sun->isActive = true;
            Answer(_sun, "_cloud");
            AnswerLater(_sun);
        };
        _sun->onDragEnded += [this, home = _sun->object->at] {
            Vec2 at = _sun->object->WorldAt();
            if (step < 0 && at.y > -0.3f && std::abs(at.x) > 1 && Distance(at, home) > 0.5f) Answer(_sun, "_cloud");  // beside Betty
        };
        _sunEmitter->OnEnter("CustomTag1", [this](Collider& piece) { Melt(piece); });
    }

    Task<> Melt(Collider& area) {
        SceneObject* piece = area.object;
        _meltSFX.Play();
        area.SetEnabled(false);
        MoveToY(piece, -5, 3);
        ++step;
        int melted = step;
        _slideSFX.Play();
        if (melted < int(_waterLevels.size())) co_await MoveToY(_water, _waterLevels[melted], 1);
        Hide(piece);
        if (melted == 1) co_await Fetch();
        else if (step == 0) Answer(castaway, "_sun");    // one block is left
    }

    Task<> Fetch() {
        Show(_signal);
        _spaceShipSFX.Play();
        co_await MoveToX(_ufo, _ufoTargetPos[0]->WorldAt().x, 1).SetEase(Ease::OutBack, 1.4f);
        FadeTo(_light, 1, 0.75f).SetLoops(2, Loop::Yoyo);
        co_await Seconds(0.5f);
        ScaleTo(_betty, 0, 1.5f);
        TurnBy(_betty, -360, 0.75f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Restart);
        _wooshSFX.Play();
        Win(3.2f);
        co_await MoveTo(_betty, _ufo->WorldAt(), 1.5f);
        Say(ferry, "Toot? Did somebody call?");
        MoveToX(_ufo, _ufoTargetPos[1]->WorldAt().x, 1).SetEase(Ease::InBack, 1.2f);
    }
};
