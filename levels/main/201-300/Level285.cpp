// A girl who finds dirt on her face, but only in the mirror.
#include "game/play/Level.h"

// Adds up how far the tissue is rubbed over the mirror and fades the dirt as it goes, until RUB is
// reached and the clean face takes its place. The trigger's OnEnter sets the starting point in
// _last, and OnStay hands each further step to Rub. Soap only leads to Lather, an interlude that
// leaves _rubbed alone. After the win, Leave plays the farewell of the girl and her reflection,
// which are two separate figures.
class Level285 : public MainLevelBase {
    FIELD(TriggerEmitter*, tissue);
    FIELD(SceneObject*, cleanFace, beard, beardInMirror, duck, duckInMirror);
    FIELD(Dragger*, soap);
    FIELD(Picture*, dirtyFace);
    FIELD(CharacterAnimController*, betty, other);
    FIELD(SoundGroup, _wipeSFX);

    static constexpr float RUB = 2;              // how far the tissue has to go over the glass
    Vec2 _last;
    float _rubbed = 0;

    void OnCreate() override {
        tissue->OnEnter("CustomTag1", [this] {
            // Without a fresh start, the way from where the tissue last left the glass would count
            // as rubbing.
            _last = tissue->object->WorldAt();
            if (tissue->Get<Dragger>()->IsDragging && !IsOver) _wipeSFX.Play();
        });
        tissue->Get<Dragger>()->onDragEnded += [this] {
            bool isThere = Distance(tissue->object->WorldAt(), dirtyFace->object->WorldAt()) < 1.6f;
            if (!IsOver && isThere && _rubbed > 0.3f) Say(betty, "It's getting better! Go on!");
        };
        soap->onDragEnded += [this] {
            if (!IsOver && Distance(soap->object->WorldAt(), beard->WorldAt()) < 1) Lather();
        };
        tissue->OnStay("CustomTag1", [this] { Rub(); });
    }

    // It washes everything but the dirt away.
    Task<> Lather() {
        // No second lather can begin while this one runs, or its beard would be hidden too early
        // by the first.
        soap->isActive = false;
        soap->ResetPosition();
        _wipeSFX.Play();
        Show(beard);
        Show(beardInMirror);
        Say(betty, "Ho ho ho! … Still dirty.");
        co_await Seconds(2.5f);
        Hide(beard);
        Hide(beardInMirror);
        soap->isActive = true;
    }

    void Rub() {
        Vec2 at = tissue->object->WorldAt();
        // The exchange returns the old place and stores the new one, so each step counts once.
        _rubbed += Distance(at, std::exchange(_last, at));
        if (IsOver || !tissue->Get<Dragger>()->IsDragging) return;
        // After a distance of 1 the alpha is 0.65, and close to RUB it is about 0.3, so the dirt
        // stays visible until it is replaced.
        dirtyFace->SetAlpha(1 - 0.7f * _rubbed / RUB);  // what is left shows that it goes on
        if (_rubbed < RUB) return;
        _wipeSFX.Play();
        tissue->Get<Dragger>()->CancelDrag(false);
        tissue->Get<Dragger>()->ResetPosition();
        ReplaceWith(dirtyFace, cleanFace);
        betty->PlayAnim("cheering");
        other->PlayAnim("cheering");
        Say(betty, "Clean! And I've washed eleven times!");
        Win(4.8f);
        Leave();
    }

    Task<> Leave() {                             // one of them is a bit late
        co_await Seconds(1.4f);
        betty->PlayAnim("walk");
        betty->object->scale.x = -1;
        // Only betty moves; her reflection stays behind until it shrinks below.
        co_await MoveBy(betty, {-3.3f, 0}, 0.9f).SetEase(Ease::Linear);
        Say(other, "Hey! Wait for me!");
        co_await Seconds(0.4f);
        co_await ScaleTo(other, 0, 0.6f);
        Tweens::Kill(duck);                      // at last a free mirror
        co_await JumpTo(duck, {1.8f, -1.82f}, 0.4f, 1, 0.3f);
        Show(duckInMirror);
        ScaleTo(duckInMirror, 0, 0.3f).From().SetEase(Ease::OutBack);
        Answer(duck, "poke");
    }
};
