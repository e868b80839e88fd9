// A clown whose jokes are older than the boy. Cake and presents don't help, a balloon takes him away.
#include "levels/FloatingThings.h"

// The balloon may go to the boy, who then floats off in FloatAway, or to the clown, who is carried
// away by SendOff; either one wins. Triggers catch a balloon that is held there, while the drag
// handlers judge where it was let go and what it passed on the way. The clown meanwhile bobs and
// tells jokes. The balloon must be the first entry of animatingDraggerObjects, since the code
// finds it by position.
class Level611 : public MainLevelBase {
    FIELD(TriggerEmitter*, boyTE, clownTE);
    FIELD(SceneObject*, boySadFace, boySmileFace, clawnTransform, boyTransform, boyBalloon, clownBalloon, tent, boySmileFaceShadow, jokerShadow);
    FIELD(std::vector<Dragger*>, animatingDraggerObjects);  // the balloon first
    FIELD(Dragger*, boy);
    FIELD(SoundGroup, floatSFX);

    Task<> _passing;
    bool _isAtAndy = false, _wasAtAndy = false, _wasAtClown = false;

    void OnStart() override {
        for (Dragger* item : animatingDraggerObjects) FloatUntilHeld(item);
        boy->onDragEnded += [this] {             // he may come to the balloon, too
            Dragger* balloon = animatingDraggerObjects.front();
            // Less than 0.3 from home was hardly a move, so it gets no reply.
            if (IsOver || boy->WayFromHome() < 0.3f) return;
            Vec2 lift = balloon->object->WorldAt(), head = boy->object->WorldAt() + Vec2{0, 2.3f};
            bool isThere = Distance(Input::At(), lift) < 1.2f || Distance(head, lift) < 1.2f;  // or below its string
            if (balloon->object->IsShown() && isThere) return void(FloatAway(balloon->object));
            // Let go on one of the other things, he answers to that thing's name, and the return
            // skips the clown's remark.
            for (Dragger* item : animatingDraggerObjects)
                if (item != balloon && Input::IsAt(item, 1)) return Answer(boy, item->object->name);
            if (!IsOver) Say(clawnTransform, "Running away? I know a joke about that!");
        };
        // One round takes three seconds, half a second up, half a second down and two of rest, and
        // it repeats until SendOff kills it.
        Sequence()
            .Append(MoveBy(clawnTransform, {0, 0.3f}, 0.5f).SetEase(Ease::OutSine))
            .Append(MoveBy(clawnTransform, {0, -0.3f}, 0.5f).SetEase(Ease::OutSine))
            .Wait(2)
            .SetLoops(FOREVER);
        TellJokes();
        // On its way to the clown it may pass him.
        boyTE->OnEnter("CustomTag1", [this](Collider& balloon) { _passing = Aim(balloon.object); });
        // Aim looks at this flag again after its wait, so a balloon that only brushes past is not
        // his.
        boyTE->OnExit("CustomTag1", [this] { _isAtAndy = false; });
        Dragger* lift = animatingDraggerObjects.front();
        // Both flags describe a single drag; left standing, they would let an old visit count for
        // the next one.
        lift->onDragStarted += [this] { _wasAtAndy = _wasAtClown = false; };
        lift->onDrag += [this, lift] {
            // The |= keeps a visit once it has happened, however far the balloon is taken
            // afterwards.
            _wasAtAndy |= Distance(lift->object->WorldAt(), boy->object->WorldAt() + Vec2{0, 1.2f}) < 1;
            _wasAtClown |= Distance(lift->object->WorldAt(), clawnTransform->WorldAt() + Vec2{0, 1.2f}) < 1;
        };
        for (Dragger* item : animatingDraggerObjects)
            item->onDragEnded += [this, item, lift] {
                Vec2 at = item->object->WorldAt();
                bool isAbove = item == lift && Distance(at, boy->object->WorldAt() + Vec2{0, 3.1f}) < 0.7f;
                // At x 0.3 the sky is divided: let go at (-1, 0) after passing the boy it lifts
                // him, at (1, 0) after passing the clown it takes the clown.
                bool isLifted = item == lift && _wasAtAndy && at.y > -0.5f && at.x < 0.3f;   // fetched, and up in one go
                // A trigger may have used up the balloon during this same drag, hence the look at
                // whether it is still shown.
                if ((_isAtAndy || isAbove || isLifted) && item->object->IsShown()) FloatAway(item->object);  // where a balloon belongs
                else if (item == lift && _wasAtClown && at.y > -0.5f && at.x > 0.3f && !IsOver) SendOff(item->object);
                else if (item != lift && Distance(at, boy->object->WorldAt() + Vec2{0, 3}) < 0.8f) Answer(boy, item->object->name);  // to hang from the parachute
            };
        clownTE->OnEnter("CustomTag1", [this](Collider& balloon) {
            if (!IsOver) SendOff(balloon.object);
        });
    }

    Task<> TellJokes() {
        constexpr std::array JOKES{"Why did the banana see the doctor? It wasn't peeling well!", "What's brown and sticky? A stick!",
                                   "What do you call a fish without an eye? Fsh!", "Why can't a nose be 12 inches long? It would be a foot!",
                                   "What did one wall say to the other? See you at the corner!", "Why do bees hum? They've forgotten the words!",
                                   "What has four wheels and flies? A dustcart!"};
        // The first joke comes after 2 seconds, the others 5.5 apart. With seven jokes, i = 7
        // starts again at the first.
        for (size_t i = 0;; ++i) {
            co_await Seconds(i ? 5.5f : 2.0f);
            // Asked after the wait, because the level may have been won in the meantime.
            if (IsOver) co_return;
            Say(clawnTransform, JOKES[i % JOKES.size()]);
        }
    }

    Task<> Aim(SceneObject* balloon) {
        _isAtAndy = true;
        co_await Seconds(0.35f);
        if (_isAtAndy) FloatAway(balloon);
    }

    Task<> FloatAway(SceneObject* balloon) {
        // Aim, the balloon's release and the boy's release can all lead here, and one balloon may
        // set off more than one of them.
        if (IsOver) co_return;
        _isAtAndy = false;
        // He must not be dragged any more once he flies, and the rise should begin from his own
        // place.
        boy->isActive = false;
        MoveTo(boy, boy->InitialPosition, 0.3f);
        Hide(balloon);
        Show(boyBalloon);
        ReplaceWith(boySadFace, boySmileFace);
        floatSFX.Play();
        Win(3);
        Say(clawnTransform, "Wait! I know 400 more!");
        JumpBy(tent, {3.2f, 0}, 0.3f, 6, 2).SetDelay(1);     // now or never
        Hide(boySmileFaceShadow);
        co_await TurnBy(boyTransform, 20, 0.5f).SetEase(Ease::OutSine);
        MoveLocalBy(boyTransform, {-0.4f, 1.9f}, 2).SetEase(Ease::InOutSine);  // not out of the picture: we want to see him happy
    }

    // It helps just as much when he is the one who goes.
    Task<> SendOff(SceneObject* balloon) {
        Hide(balloon);
        Show(clownBalloon);
        Hide(jokerShadow);
        ReplaceWith(boySadFace, boySmileFace);
        floatSFX.Play();
        Win(2.6f);
        // The endless bobbing from OnStart moves the same object and would disturb the ascent.
        Tweens::Kill(clawnTransform);
        co_await MoveBy(clawnTransform, {0.5f, 1.9f}, 1.6f).SetEase(Ease::InOutSine);
        Say(clawnTransform, "And do you know the one about the balloooon …");
    }
};
