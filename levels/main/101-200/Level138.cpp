// A cat wants the fish, and a cook with a big knife guards it. Now and then he has to bend down. And he wears a big hat.
#include "game/play/Level.h"

class Level138 : public MainLevelBase {
    FIELD(SceneObject*, _fire, _handKnife, _bendedChef, _standingChef, _movingAwayChef, _catHappy, _catSad, bones, pot);
    FIELD(SceneObject*, cook, blindCook);
    FIELD(Swiper*, brim);
    FIELD(Dragger*, fish);
    FIELD(Toucher*, _tableKnife, _gas, theft, prowl);
    FIELD(SoundGroup, _valveSFX, _slideSFX, _maleHmSFX, _chopSFX, _splashSFX);

    bool _knifeFallen = false;

    void OnCreate() override {
        _gas->onPress += [this] { TurnOff(); };
        _fire->GetOrAdd<Toucher>()->onPress += [this] {  // it can be blown out as well
            if (_gas->isActive) TurnOff();
        };
        _tableKnife->onPress += [this] {
            _tableKnife->Get<Picture>()->order = 1;
            _knifeFallen = true;
            MoveTo(_tableKnife, {0.3f, -1.8f}, 1);
            _tableKnife->isActive = false;
            _slideSFX.Play();
        };
        brim->onSwiped += [this] {               // over his eyes
            if (!cook->IsShown()) return;
            ReplaceWith(cook, blindCook);
            _slideSFX.Play();
            Say(blindCook, "Where is my knife?");
        };
        fish->onDragStarted += [this] { if (IsWatched()) Chop(); };
        for (Toucher* one : {theft, prowl}) one->onClick += [this] {
            if (!IsWatched()) Snatch();
        };
        fish->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this] { if (!IsWatched()) Feed(4.5f); });
    }

    // As soon as the fire is out he has no eyes for anything else.
    bool IsWatched() const { return cook->IsShown() && _fire->IsShown() && !_knifeFallen; }

    void Chop() {
        fish->CancelDrag(true);
        DoHit(_handKnife, 0.4f);
        _chopSFX.Play();
        Answer(fish, "poke");
    }

    // Who points at the fish, or at the cat, in the right moment has said enough.
    Task<> Snatch() {
        if (IsOver) co_return;
        fish->isActive = false;
        co_await JumpTo(fish, _catSad->WorldAt() + Vec2{-0.3f, 0.3f}, 0.5f, 1, 0.3f);
        Feed(4.5f);
    }

    void Feed(float delay) {
        if (IsOver) return;
        Vec2 floor = _catHappy->WorldAt();
        ReplaceWith(_catSad, _catHappy, true);   // she may have been carried to the fish
        MoveTo(_catHappy, floor, 0.4f);
        ReplaceWith(fish, bones);
        Win(delay);
        TidyUp();
    }

    // A cat leaves no mess. Whoever comes back believes that he has cooked it.
    Task<> TidyUp() {
        co_await Seconds(0.4f);
        bones->Get<Picture>()->order = 2;        // into the pot, not before it
        TurnTo(bones, 70, 0.7f);
        co_await JumpTo(bones, pot->WorldAt() + Vec2{0.1f, 0.62f}, 1.2f, 1, 0.7f);
        _splashSFX.Play();
        Juice::Bounce(pot);
        while (!_standingChef->IsShown() && !_movingAwayChef->IsShown()) co_await NextFrame();
        co_await Seconds(0.3f);
        if (_standingChef->IsShown()) Say(_standingChef, "Fish soup? I'm a genius!");
        else Say(_catHappy, "Burp!");
    }

    Task<> TurnOff() {
        _gas->isActive = false;
        Hide(_fire);
        _valveSFX.Play();
        co_await Seconds(0.75f);
        ReplaceWith(_handKnife, _tableKnife);
        ReplaceWith(_standingChef, _bendedChef);
        _maleHmSFX.Play();
        co_await Seconds(3.5f);
        for (float more = 3; more > 0 && fish->IsDragging; more -= Time::delta) co_await NextFrame();  // a thief may be slow
        ReplaceWith(_bendedChef, _standingChef);
        Show(_fire);
        if (IsOver) co_return;
        if (fish->IsDragging && IsWatched()) Chop();
        if (!_knifeFallen) {
            ReplaceWith(_tableKnife, _handKnife);
            _gas->isActive = true;
            co_return;
        }
        Say(_standingChef, "Where is my knife?");
        co_await Seconds(1.5f);
        ReplaceWith(_standingChef, _movingAwayChef);
        co_await Seconds(0.5f);
        co_await MoveToX(_movingAwayChef, 3.7f, 2.5f);
        Feed(2.5f);
    }
};
