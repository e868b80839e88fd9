// Dolls in dolls in dolls. The big question is only big when somebody makes it so.
#include "game/play/Level.h"

class Level645 : public MainLevelBase {
    FIELD(Toucher*, toucherMatrushka);
    FIELD(Pincher*, pincherPoint);
    FIELD(std::vector<SceneObject*>, matrushkaTopAndBottom, matrushkaTopTransforms, matrushkaBottomTransforms, matrushkaTopTargetPos, matrushkaBottomTargetPos);
    FIELD(Vec2, matrushkaMoveYOffset) = {0, 0.25f};
    FIELD(SceneObject*, prize, hood, idea);
    FIELD(CharacterAnimController*, professor);
    FIELD(SoundGroup, openSFX, growSFX, popSFX);

    int _matrushkaCounter = 0;
    float _grown = 0;                            // the question mark, from 0 to 1
    bool _isHeld = false, _isSpreading = false;
    Vec2 _heldAt;
    float _left = 0;                             // where the mark begins
    float _heldSize = 1;                         // each pull goes on where the last one ended

    void OnCreate() override {
        pincherPoint->onPressed += [this] {
            growSFX.Play();
            _heldAt = Input::At();
            _heldSize = std::max(1.f, pincherPoint->object->scale.x);
            _left = pincherPoint->object->at.x - MarkWidth();
            _isHeld = true;
        };
        pincherPoint->onReleased += [this] {
            _isHeld = false;
            if (!IsOver) Say(professor, _grown > 0.15f ? "It's growing! Go on!" : "Such a little mark. For such a BIG question?");
        };
        pincherPoint->onPinch += [this](float amount) { Grow(amount); };
        toucherMatrushka->onRelease += [this] { if (toucherMatrushka->isActive) MatrushkaActivision(); };
    }

    float MarkWidth() const { return 0.1f * pincherPoint->object->scale.x; }    // half of it

    void Grow(float amount) {
        _grown = amount;
        pincherPoint->object->at.x = _left + MarkWidth();    // beside the word, not over it
        if (amount > 0.8f && !IsOver) Open();
    }

    // One finger can pull it longer, too.
    void OnFrame() override {
        bool wasSpreading = std::exchange(_isSpreading, Input::Touches().size() == 2);
        if (_isSpreading && !wasSpreading && !_isHeld && !IsOver) Answer(professor, "poke");   // something is to be big, but what?
        if (!_isHeld || IsOver || Time::delta == 0 || Input::Touches().size() != 1) return;
        Vec2& size = pincherPoint->object->scale;
        float pulled = std::min(_heldSize + Distance(Input::At(), _heldAt) * 0.6f, pincherPoint->scaleMax);
        if (pulled <= size.x) return;
        size = {pulled, pulled};
        Grow((pulled - pincherPoint->scaleMin) / (pincherPoint->scaleMax - pincherPoint->scaleMin));
    }

    // The last doll was in there.
    Task<> Open() {
        Win(3);
        prize->SetWorldAt(pincherPoint->object->WorldAt());
        ReplaceWith(pincherPoint, prize);
        openSFX.Play();
        co_await JumpTo(prize, {1.4f, -0.25f}, 0.5f, 1, 0.6f);
        co_await Seconds(0.3f);
        popSFX.Play();
        MoveLocalBy(hood, {0, 0.95f}, 0.3f).SetEase(Ease::OutBack);
        MoveLocalBy(idea, {0, 0.6f}, 0.3f).SetEase(Ease::OutBack);
        professor->PlayAnim("cheering");
        Say(professor, "The answer was in the question!");
    }

    Task<> MatrushkaActivision() {
        toucherMatrushka->isActive = false;
        Hide(toucherMatrushka->object->Part(0));
        openSFX.Play();
        int counter = _matrushkaCounter++;
        if (counter > 0) co_await MoveLocalBy(matrushkaTopAndBottom[size_t(counter)], matrushkaMoveYOffset, 0.3f);
        SendThePartsToTargets(size_t(counter));
        co_await Seconds(0.3f);
        if (_matrushkaCounter <= 3) toucherMatrushka->isActive = true;
        else Say(professor, "Empty! So the big question remains.");
    }

    void SendThePartsToTargets(size_t counter) {
        MoveTo(matrushkaTopTransforms[counter], matrushkaTopTargetPos[counter]->WorldAt(), 0.3f);
        MoveTo(matrushkaBottomTransforms[counter], matrushkaBottomTargetPos[counter]->WorldAt(), 0.3f);
    }
};
