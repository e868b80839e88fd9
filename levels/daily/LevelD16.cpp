// The banister is the quickest way down, unless somebody sits at its end. In the end even the teacher takes it.
#include "game/play/Level.h"

class LevelD16 : public MainLevelBase {
    FIELD(Toucher*, student, railTop);
    FIELD(SceneObject*, queue, studentTP, jackSlidingT1, jackSlidingT2, jackSliding, jackAfter, jackSlideHappy, jackSlideFall, teacherSliding);
    FIELD(Dragger*, jack);
    FIELD(TriggerEmitter*, rail);
    FIELD(SoundGroup, _whistleSFX, _slideSFX, _bongSFX, _plopSFX);

    void OnStart() override {
        student->onRelease += [this] { SendStudentAway(); };     // tapped, or pulled off
        for (Toucher* way : {rail->Get<Toucher>(), railTop})
            way->onRelease += [this] {           // who points at the way down, or wipes along it
                if (student->isActive) Answer(student, "jack");
                else if (jack->object->IsShown()) SlideDown();
            };
        jack->onDragEnded += [this] {            // when the way is free, a tap will do
            bool isTaken = student->isActive && jack->object->WorldAt().x > 0.4f;
            bool isOnRail = rail->Get<Collider>()->Overlaps(*jack->Get<Collider>());
            if (!student->isActive || (isOnRail && !isTaken)) SlideDown();  // else he goes back by himself
            else if (Vec2 at = jack->object->WorldAt(); at.x > -1.7f) Answer(at.y > -2.6f ? student->object : queue, "jack");  // and hears why
        };
    }

    Task<> SendStudentAway() {
        student->isActive = false;
        MoveStudent().SetEase(Ease::InQuad);     // slowly enough to be seen
        Say(queue, "No running on the stairs!");
        _slideSFX.Play();
        co_await Seconds(1);
        Hide(student);
    }
    Tween MoveStudent() {
        TurnTo(student, studentTP->WorldTurn(), 1);
        return MoveTo(student, studentTP->WorldAt(), 1);
    }

    // The sign says nothing about sliding.
    Task<> FollowHim() {
        co_await MoveTo(queue, teacherSliding->WorldAt(), 0.7f);
        ReplaceWith(queue, teacherSliding);
        Say(teacherSliding, "Wheeee!");
        _whistleSFX.Play();
        co_await MoveTo(teacherSliding, {0.75f, -1.5f}, 1);
        Say(teacherSliding, "Ahem. You haven't seen that.");
    }

    Task<> SlideDown() {
        Hide(jack);
        Show(jackSliding);
        while (!student->isActive && student->object->IsShown()) co_await NextFrame();  // he is on his way out
        _whistleSFX.Play();
        if (!student->object->IsShown()) {
            co_await MoveTo(jackSliding, jackSlidingT2->WorldAt(), 1.5f);
            _plopSFX.Play();
            ReplaceWith(jackSliding, jackAfter);
            Win(3);
            FollowHim();
            co_return;
        }
        student->SetEnabled(false);              // too late to send him away: nobody falls over thin air
        co_await MoveTo(jackSliding, jackSlidingT1->WorldAt(), 1).SetEase(Ease::Linear);
        _bongSFX.Play();
        ReplaceWith(jackSlideHappy, jackSlideFall);
        MoveStudent();
        TurnTo(jackSliding, 90, 0.8f);
        co_await MoveTo(jackSliding, jackSlidingT2->WorldAt() + Vec2{0, -0.75f}, 0.8f).SetEase(Ease::Linear);
        Answer(queue, "student");
        Fail(1.8f);
    }
};
