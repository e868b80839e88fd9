// A cow that hates mornings kicks whoever milks her at once. First she wants to be stroked, for two seconds.
#include "game/play/Level.h"

class Level449 : public MainLevelBase {
    FIELD(Swiper*, cowBreastSwiper);
    FIELD(Dragger*, sun);
    FIELD(Toucher*, cowToucher);
    FIELD(SceneObject*, cowNormal, cowKicking, bucketMilk, cowCalmFace, cowAngryFace, emilyParent, emilySadFace, emilyHappyFace, queue);
    FIELD(TweenAnimation*, bucket, breastAnimation);
    FIELD(SoundGroup, _angryBullSFX, _cartoonPunchSFX, _slideSFX, _waterSquirtSFX);
    FIELD(float, mousePosThreshold) = 0.016f;        // how far a finger moves that strokes
    FIELD(float, timerMax) = 2;

    Vec2 lastMousePos;
    bool isPressingToHorn = false, canTakeMilk = false, _wasWarned = false, _hasPurred = false, _isPleading = false,
         _wasFromBeside = false;
    float calmTimer = 0, _calmBefore = 0;            // before this stroke
    double _pressedAt = 0, _letGoAt = -10, _movedAt = -10;
    Sound slideLoopResult;

    void OnStart() override {
        _angryBullSFX.Play();
        slideLoopResult = _slideSFX.Start();
        slideLoopResult.SetVolume(0);
        cowBreastSwiper->swipeOptions[0].onSwiped += [this] { Milk(); };
        cowBreastSwiper->GetOrAdd<Toucher>()->onRelease += [this] {
            if (canTakeMilk && cowBreastSwiper->isActive) Milk();    // a friend needn't pull, or may pull sideways
        };
        bucket->Get<Dragger>()->onDragEnded += [this] {
            if (canTakeMilk) Milk();                 // held under her, it fills by itself
        };
        sun->onDragEnded += [this, home = sun->object->WorldAt()] {
            if (Distance(sun->object->WorldAt(), home) > 0.3f) Say(cowToucher, "Nice try. And still nobody has been NICE to me.");
        };
        cowToucher->onPress += [this] {
            isPressingToHorn = true;
            _pressedAt = Time::now;
            if (Time::now - _letGoAt > 2) calmTimer = 0;
            _calmBefore = calmTimer;
            if (!canTakeMilk) slideLoopResult.SetVolume(1);
        };
        cowToucher->onRelease += [this] {
            if (IsOver) return;
            if (calmTimer - _calmBefore > 0.08f) calmTimer += 0.3f;  // a hand that strokes lifts between strokes
            bool isAtUdder = Input::At().y < -1.4f && std::abs(Input::At().x - cowBreastSwiper->object->WorldAt().x) < 0.8f;
            if (canTakeMilk && isAtUdder) Milk();    // a pull may begin on her belly
            else if (canTakeMilk) Say(cowToucher, "And now the milk, please.");
            else if (calmTimer > 0.5f) Say(cowToucher, "Hey! Who said stop?");
            else if (Time::now - _pressedAt > 0.6) Say(cowToucher, "Hmph. If you must touch me, do it properly.");   // a hand that only lies there
            isPressingToHorn = _hasPurred = _isPleading = false;
            _letGoAt = Time::now;                    // she forgets in two seconds
            slideLoopResult.SetVolume(0);
        };
    }

    void OnPhysicsStep() override {
        if (IsOver || canTakeMilk) return;
        bool isFromBeside = !isPressingToHorn && IsStrokedFromBeside();
        if (std::exchange(_wasFromBeside, isFromBeside) && !isFromBeside) calmTimer += 0.3f;
        if (!isPressingToHorn && !isFromBeside) return;
        if (Distance(Input::At(), lastMousePos) > mousePosThreshold) {
            lastMousePos = Input::At();
            _movedAt = Time::now;
        }
        if (Time::now - _movedAt > 0.05) return;     // a slow phone tells of a move only every few steps
        calmTimer += Time::STEP;
        if (calmTimer > 0.6f && !std::exchange(_hasPurred, true)) Say(cowToucher, "Hmm … a bit to the left …");
        if (calmTimer > 1.3f && !std::exchange(_isPleading, true)) Say(cowToucher, "Mmmh … don't stop now …");
        if (calmTimer <= timerMax) return;
        canTakeMilk = true;
        MakeCowCalm();
    }

    // A stroke may begin beside the cow, and Emily, pulled to her, strokes as well as a finger.
    bool IsStrokedFromBeside() const {
        if (Input::Touches().empty() || sun->IsDragging) return false;
        Vec2 from = Input::Touches()[0].startedAt;
        if (from.y < -1.3f && Distance(from, {-1.6f, -2.2f}) > 1) return false;  // the udder, and the things on the floor
        return Input::At().x > -0.6f && std::abs(Input::At().y + 0.6f) < 1;
    }

    void MakeCowCalm() {
        ReplaceWith(cowAngryFace, cowCalmFace);
        AnswerLater(cowBreastSwiper->object);
        AnswerLater(cowToucher);
        slideLoopResult.SetVolume(0);
        Say(cowToucher, "Aaah. GOOD morning!");
    }

    Task<> Milk() {
        if (IsOver) co_return;
        cowBreastSwiper->isActive = false;           // who pulls twice hasn't heard her warning yet
        breastAnimation->Restart();
        co_await Seconds(0.8f);
        cowBreastSwiper->isActive = true;
        if (IsOver) co_return;
        if (canTakeMilk) FillTheBucket();
        else if (calmTimer > 0.6f) Say(cowToucher, "Not yet! You had just begun to stroke me!");
        else if (std::exchange(_wasWarned, true)) CowKick();
        else Say(cowToucher, "No “good morning”? Next time I kick!");
    }

    void FillTheBucket() {
        _waterSquirtSFX.Play();
        Show(bucketMilk);
        bucket->Play();
        ReplaceWith(emilySadFace, emilyHappyFace);
        Show(queue);                                 // word gets round
        ScaleTo(queue, 0.1f, 0.4f).From().SetEase(Ease::OutBack);
        Say(queue, "Good morning! Is this where one gets stroked?");
        Win(2);
    }

    void CowKick() {
        _cartoonPunchSFX.Play();
        ReplaceWith(cowNormal, cowKicking);
        TurnTo(emilyParent, 90, 0.5f);
        MoveBy(emilyParent, {0, -0.2f}, 0.5f);
        Fail(1);
    }
};
