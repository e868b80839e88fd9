// He sleeps in class. Four things give him away, and none of them is that he sleeps.
#include "game/play/Level.h"

class Level629 : public MainLevelBase {
    FIELD(SceneObject*, face1, face2, teacherFace1, teacherFace2, zZz, zZzPos1, zZzPos2, glasses, glassesAnchor,
          glassesBagRef, saliva, towel, eraser, studentHead);
    FIELD(Toucher*, teacherPlace);
    FIELD(Rotator*, headRotator);
    FIELD(Swiper*, drip);
    FIELD(Text*, sum);
    FIELD(SceneObject*, body);
    FIELD(Dragger*, glassesDragger, towelDragger, eraserDragger);
    FIELD(TriggerEmitter*, glassesAnchorEmitter, salivaEmitter, zZzEmitter);
    FIELD(SnapWhenRotating*, headRotateSnapper);
    FIELD(SoundGroup, snoreSFX, wipeSFX, rightSFX, praiseSFX);

    Vec2 towelStartPos, eraserStartPos, _zZzTakenAt;
    Tween zZzSequence;
    Dragger* _zZzDragger = nullptr;
    int taskCounter = 0, _asked = 0;

    void OnCreate() override {
        teacherPlace->onRelease += [this] { Ask(); };
        drip->onSwiped += [this] {               // a finger does it as well
            if (!std::exchange(salivaEmitter->isActive, false)) return;
            wipeSFX.Play();
            Hide(saliva->Parent());
            Done();
        };
        headRotator->onRelease += [this] {
            if (studentHead->turn > headRotator->minAngle + 6) Straighten();  // half way up is meant as all the way
        };
        eraserDragger->onDragEnded += [this] {
            if (!sum->object->IsShown() || Distance(eraser->WorldAt(), sum->object->WorldAt()) > 0.9f) return;
            Hide(sum);
            wipeSFX.Play();
            Say(teacherPlace, "Who rubbed out my sum? Oh well. It was 56.");
        };
        Hide(saliva);
        Hide(glassesAnchor);
        glassesDragger->onDragStarted += [this] {
            Show(glassesAnchor);
            ReplaceWith(glasses->Part(0), glasses->Part(1));
        };
        glassesDragger->onDragEnded += [this] { GlassesOnDragEnd(); };
        for (Dragger* cloth : {towelDragger, eraserDragger}) {   // a sponge likes it wet, too
            cloth->onDragStarted += [this] { Show(saliva); };
            cloth->onDragEnded += [this] { if (salivaEmitter->isActive) Hide(saliva); };
        }
        towelDragger->onDragEnded += [this] {
            if (Distance(towel->WorldAt(), towelStartPos) < 0.05f) Answer(towel, "poke");
        };
        glassesAnchorEmitter->OnEnter("CustomTag1", [this] { PositionTheGlass(); });
        salivaEmitter->OnEnter("CustomTag2", [this] { CleanSaliva(towelDragger, towelStartPos); });
        salivaEmitter->OnEnter("CustomTag3", [this] { CleanSaliva(eraserDragger, eraserStartPos); });
        zZzEmitter->OnEnter("CustomTag3", [this] { CleanZzz(); });
        _zZzDragger = zZz->Get<Dragger>();
        _zZzDragger->onDragStarted += [this] {
            zZzSequence.Kill();
            _zZzTakenAt = Input::At();
        };
        _zZzDragger->onDragEnded += [this] {
            if (!zZzEmitter->isActive) return;
            if (Distance(Input::At(), _zZzTakenAt) > 0.7f) return void(CarryOff());  // the edge of the board is near
            Answer(zZz, "poke");
            Float();
        };
        headRotateSnapper->onSnapped += [this] {
            headRotateSnapper->isActive = false;
            Done();
        };
    }

    void OnStart() override {
        towelStartPos = towel->WorldAt();
        eraserStartPos = eraser->WorldAt();
        snoreSFX.Play();
        Float();
    }

    void OnFrame() override {
        if (Input::Acceleration().x < -0.6f) Straighten();   // it tips over to the other side
    }

    void Straighten() {
        if (!headRotateSnapper->isActive) return;
        headRotator->isActive = false;
        headRotator->RotateToMaxAngle();
        headRotateSnapper->onSnapped();
    }

    void Float() {
        Sequence floating;
        floating.Append(MoveTo(zZz, zZzPos2->WorldAt(), 1.5f)).Append(MoveTo(zZz, zZzPos1->WorldAt(), 1.5f)).SetLoops(FOREVER);
        zZzSequence = floating;
    }

    // The teacher names what still gives him away.
    void Ask() {
        std::vector<const char*> doubts;
        if (glassesAnchorEmitter->isActive) doubts.push_back("Tom? Why can't I see your eyes?");
        if (salivaEmitter->isActive) doubts.push_back("Is that boy dribbling?");
        if (headRotateSnapper->isActive) doubts.push_back("Why is your head so low, Tom? Up with it!");
        if (zZzEmitter->isActive) doubts.push_back("Do I see a zZz in my classroom?");
        if (!doubts.empty()) Say(teacherPlace, doubts[size_t(_asked++) % doubts.size()]);
    }

    void Done() {
        rightSFX.Play();
        if (++taskCounter == 3) WaitAndDo(2.5f, [this] {
            if (taskCounter == 3) Ask();         // she isn't blind
        });
        if (taskCounter != 4) return;
        ReplaceWith(face1, face2);
        ReplaceWith(teacherFace1, teacherFace2);
        praiseSFX.Play();
        Say(teacherFace2, "So attentive! He didn't even blink!");
        Win(4);
        WaitAndDo(2, [this] {
            Answer(body, "poke");                // he knows it in his sleep
            Show(sum);
            sum->Set("7 × 8 = 56");
        });
    }

    Task<> GlassesOnDragEnd() {
        glassesDragger->isActive = false;
        Hide(glassesAnchor);
        if (Distance(glasses->WorldAt(), teacherPlace->object->WorldAt() + Vec2{0, 1}) < 1.2f) Ask();  // she has got some
        if (Distance(glasses->WorldAt(), glassesBagRef->WorldAt()) < 0.05f) Answer(glasses, "poke");
        else co_await MoveTo(glasses, glassesBagRef->WorldAt(), 0.3f);
        ReplaceWith(glasses->Part(1), glasses->Part(0));
        glassesDragger->isActive = true;
    }

    Task<> PositionTheGlass() {
        glassesAnchorEmitter->isActive = false;
        glassesDragger->isActive = false;
        glasses->SetParent(studentHead);
        TurnTo(glasses, glassesAnchor->turn, 0.2f);
        co_await MoveLocalTo(glasses, glassesAnchor->at, 0.2f);
        for (SceneObject* thing : {glasses, glassesAnchor})
            for (Collider* area : thing->GetAll<Collider>()) thing->Remove(area);
        Done();
    }

    Task<> CleanSaliva(Dragger* cloth, Vec2 home) {
        cloth->CancelDrag(false);
        cloth->isActive = false;
        salivaEmitter->isActive = false;
        co_await MoveTo(cloth, saliva->WorldAt(), 0.2f);
        wipeSFX.Play();
        co_await ShakePlace(cloth, 1.5f, {0.2f, 0.2f}, 10, 90, false);
        Hide(saliva->Parent());
        co_await MoveTo(cloth, home, 0.2f);
        cloth->isActive = true;
        Done();
    }

    // Without a sleeper below it, it's only air.
    Task<> CarryOff() {
        zZzEmitter->isActive = _zZzDragger->isActive = false;
        Done();
        co_await ScaleTo(zZz, 0, 0.5f);
        Hide(zZz);
    }

    Task<> CleanZzz() {
        zZzEmitter->isActive = _zZzDragger->isActive = false;
        eraserDragger->CancelDrag(false);
        eraserDragger->isActive = false;
        zZzSequence.Kill();
        co_await MoveTo(eraser, zZz->WorldAt(), 0.2f);
        wipeSFX.Play();
        co_await ShakePlace(eraser, 1.5f, {0.8f, 0.8f}, 10, 90, false);
        Hide(zZz);
        co_await MoveTo(eraser, eraserStartPos, 0.2f);
        eraserDragger->isActive = true;
        Done();
    }
};
