// An empty lipstick, a girl with strawberries, and a butterfly that is the best make-up for eyes.
#include "game/play/Level.h"

class Level429 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(PelvaAnimController*, _pelvaAnimController, _pelvaAnimControllerReclection);
    FIELD(TriggerEmitter*, _pelvaEyes, _pelvaMouth);
    FIELD(std::vector<SceneObject*>, lids, lips, wings);  // hers and those in the mirror
    FIELD(Toucher*, _shelfClosed);
    FIELD(SceneObject*, _shelfOpen, _copyingStrawberry, moth, mirror);
    FIELD(Dragger*, _strawberryDragger, bowl);
    FIELD(std::vector<Dragger*>, brushes);       // for ladies who don't paint with the whole strawberry
    FIELD(SoundGroup, _eatSFX, _stickySFX, _whistleSFX);

    bool _eyesDone = false, _mouthDone = false;

    void OnStart() override {
        _eatSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level206_mirsa_eating");
        Both("level206_pelva_sad");
        _shelfClosed->onPress += [this] { ReplaceWith(_shelfClosed, _shelfOpen, false); };
        _pelvaEyes->OnEnter("Object", [this](Collider& paint) {
            if (IsOver) return;
            if (paint.object == moth) {
                SitDown();
            } else {
                paint.Get<Dragger>()->CancelDrag(true);
                ShowAll(lids);
            }
            _pelvaEyes->isActive = false;
            _eyesDone = true;
            AnswerLater(_pelvaAnimController);
            _whistleSFX.Play();
            if (_mouthDone) Success();
            else Say(_pelvaAnimController, "And now the lips!");
        });
        _pelvaMouth->OnEnter("Object2", [this] {
            if (IsOver || _mouthDone) return;
            Hide(_strawberryDragger);            // eaten
            ShowAll(lips);
            _mouthDone = true;
            AnswerLater(_pelvaAnimController);
            _stickySFX.Play();
            if (_eyesDone) Success();
            else Say(_pelvaAnimController, "Mmh! And now the eyes!");
        });
        for (Dragger* thing : {_strawberryDragger, moth->Get<Dragger>()}) {
            thing->onDragEnded += [this, thing] {    // her picture can't be made up
                if (Distance(thing->object->WorldAt(), mirror->WorldAt()) < 0.9f) Answer(mirror, "drop");
            };
        }
        // Only now a part of the bowl: parts don't come to a mouth that is pulled to them.
        bowl->onDragStarted += [this, berry = _strawberryDragger->object] {
            if (berry->Parent() == bowl->object->Parent()) berry->SetParent(bowl->object);  // and not on a brush
        };
        for (Dragger* brush : brushes) {
            brush->onDragStarted += [this, brush, own = brush->object->tag] {
                if (_mouthDone) brush->object->tag = own;  // clean again
            };
            brush->onDragEnded += [this, brush] { Dip(brush); Invite(brush); };
            brush->onDrag += [this, brush, wasAtBerry = false, wasAtMoth = false]() mutable {    // dipped, and led on in one go
                if (std::exchange(wasAtBerry, IsAt(brush, _strawberryDragger->object)) && !wasAtBerry) Dip(brush, 2);
                if (std::exchange(wasAtMoth, IsAt(brush, moth)) && !wasAtMoth) Invite(brush, 2);
            };
            _strawberryDragger->onDragEnded += [this, brush] { Dip(brush); };
        }
    }

    // The mirror stands between her and her picture.
    void OnAfterFrame() override {
        if (!_strawberryDragger->IsDragging) return Hide(_copyingStrawberry);
        Show(_copyingStrawberry);
        Vec2 at = _strawberryDragger->object->WorldAt();
        _copyingStrawberry->SetWorldAt({0.15f - (at.x + 0.85f) * 0.8f + 0.85f, at.y * 0.85f + 0.1f});
    }

    static bool IsAt(Dragger* brush, SceneObject* thing, float reach = 0.6f) {
        return thing->IsShown() && brush->object->IsShown() && Distance(brush->object->WorldAt(), thing->WorldAt()) <= reach;
    }

    void Dip(Dragger* brush, float reach = 0.6f) {
        SceneObject* berry = _strawberryDragger->object;
        if (berry->IsInside(brush->object) || !IsAt(brush, berry, reach)) return;
        berry->SetParent(brush->object);
        if (brush->IsDragging) berry->SetWorldAt(brush->object->WorldAt() + Vec2{0, 0.2f});
        brush->object->tag = "Object2";
        _stickySFX.Play();
        Answer(_pelvaAnimController, "berry");
    }

    // The butterfly comes along on the brush.
    void Invite(Dragger* brush, float reach = 0.6f) {
        if (_eyesDone || moth->IsInside(brush->object) || !IsAt(brush, moth, reach)) return;
        moth->SetParent(brush->object);
        moth->SetWorldAt(brush->object->WorldAt());
        Answer(_pelvaAnimController, "moth");
    }

    void Both(const char* clip) {
        _pelvaAnimController->PlayStandardAnim(clip);
        _pelvaAnimControllerReclection->PlayStandardAnim(clip);
    }

    void SitDown() {
        Hide(moth);
        ShowAll(wings);
    }

    Task<> Success() {
        Both("level206_pelva_smile");
        Win(4);
        for (Dragger* brush : brushes) brush->ResetPosition();
        bowl->ResetPosition();
        if (moth->IsShown()) {                   // painted lids look like a flower to it
            co_await MoveTo(moth, _pelvaEyes->object->WorldAt(), 0.8f);
            SitDown();
        }
        Say(_pelvaAnimController, "Ready! … It tickles.");
        co_await Seconds(1.6f);                  // off it goes, and leaves some of its colour behind
        HideAll(wings);
        for (SceneObject* lid : lids) lid->Get<Drawable>()->color = Color::Hex(0xFF822D);
        ShowAll(lids);
        moth->SetWorldAt(_pelvaEyes->object->WorldAt());
        Show(moth);
        MoveAlong(moth, {{0.3f, 0.3f}, {-0.6f, 1}, {0.2f, 1.5f}}, 1.2f);
    }
};
