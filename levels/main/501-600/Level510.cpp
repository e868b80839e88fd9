// A lock that wants to see a home: a roof on top, a wall below. Every other sign is somebody else's home.
#include "game/play/Level.h"

class Level510 : public MainLevelBase {
    FIELD(SceneObject*, doorClosed, doorOpen, lightOff, lightOn, handleOnWall, alexSus, alexHappy, alex, alexTarget);
    FIELD(TriggerEmitter*, handleHolder, dog);
    FIELD(Dragger*, handle);
    FIELD(SceneObject*, dogBone);
    FIELD(Toucher*, topShape, bottomShape);
    FIELD(std::vector<PictureName>, allShapes);
    struct Neighbour {
        FIELD(PictureName, picture);
        FIELD(std::string, says);
    };
    FIELD(std::vector<Neighbour>, neighbours);   // by the upper shape, then by the lower
    FIELD(Picture*, window);
    FIELD(SoundGroup, clickSFX, handleSFX, openSFX, slamSFX);

    size_t _curShapeTop = 2, _curShapeBottom = 1;
    bool _isHandlePlaced = false;

    void OnStart() override {
        Bind(topShape, _curShapeTop, bottomShape);
        Bind(bottomShape, _curShapeBottom, topShape);
        dog->OnEnter("CustomTag2", [this](Collider& bone) { Swap(bone.object); });
        handleHolder->OnEnter("CustomTag1", [this] { ScrewOn(); });
        handle->onDragEnded += [this] {          // anywhere on the door
            Vec2 way = handle->object->WorldAt() - doorClosed->WorldAt();
            std::abs(way.x) < 1 && std::abs(way.y) < 1.3f ? ScrewOn() : Answer(doorClosed, "poke");
        };
    }

    void ScrewOn() {
        if (std::exchange(_isHandlePlaced, true)) return;
        AnswerLater(doorClosed);
        ReplaceWith(handle, handleOnWall, false);
        handleSFX.Play();
        CheckDoorOpen();
    }

    void Swap(SceneObject* bone) {
        ReplaceWith(bone, dogBone, false);
        AnswerLater(dog);
        AnswerLater(handle);
        Say(dog, "Woof! Deal!");
        JumpTo(handle, Vec2{0.45f, -3.1f}, 0.3f, 1, 0.3f).OnComplete([this] {
            handle->UpdateAutoResetPosition();
            handle->isActive = true;
        });
    }

    void Bind(Toucher* button, size_t& shape, Toucher* other) {
        button->onRelease += [this, &shape, other] {  // tapped, or swiped; one sign pulled onto the other: they change places
            if (IsOver) return;
            if (other->Get<Collider>()->Contains(Input::At())) std::swap(_curShapeTop, _curShapeBottom);
            else shape = (shape + 1) % allShapes.size();
            ShowShapes();
        };
    }

    void ShowShapes() {
        topShape->object->Parts()[1]->Get<Picture>()->Become(allShapes[_curShapeTop]);
        bottomShape->object->Parts()[1]->Get<Picture>()->Become(allShapes[_curShapeBottom]);
        clickSFX.Play();
        LookOut();
        CheckDoorOpen();
    }

    // Whoever lives behind such a sign.
    void LookOut() {
        const Neighbour& neighbour = neighbours[_curShapeTop * allShapes.size() + _curShapeBottom];
        window->object->SetShown(!neighbour.says.empty());
        if (neighbour.says.empty()) return;
        window->Become(neighbour.picture);
        Tweens::Kill(window);
        window->object->scale = {0.2f, 0.2f};
        ScaleTo(window, 1, 0.25f).SetEase(Ease::OutBack);
        Say(window, neighbour.says);
    }

    Task<> CheckDoorOpen() {
        if (_curShapeBottom != 0 || _curShapeTop != 1) co_return;
        if (!_isHandlePlaced) {
            Say(doorClosed, "Right! And now my handle.");
            co_return;
        }
        Win(4.9f);
        ReplaceWith(lightOff, lightOn, false);
        ReplaceWith(alexSus, alexHappy, false);
        co_await TurnTo(handleOnWall, -40, 0.4f);
        ReplaceWith(doorClosed, doorOpen, false);
        Hide(handleOnWall);
        Hide(handleHolder);
        openSFX.Play();
        co_await MoveTo(dog, alexTarget->WorldAt() + Vec2{0, 0.25f}, 0.5f);    // he is faster
        co_await Seconds(0.2f);
        ReplaceWith(doorOpen, doorClosed, false);
        Hide(dog);
        slamSFX.Play();
        Say(alex, "Hey! That's MY home!");
        co_await Seconds(1.4f);
        ReplaceWith(doorClosed, doorOpen, false);
        Show(dog);
        openSFX.Play();
        Say(dog, "Woof! Wipe your feet!");
        co_await Seconds(0.9f);
        ScaleTo(alex, 0.75f, 1);
        co_await MoveTo(alex, alexTarget->WorldAt(), 1);
        Hide(alex);
    }
};
