// Megan's school things are in use all over the house.
#include "game/play/Level.h"

// Two jobs can be done in either order: all books into the bag, and the hairband onto Megan's
// head. DropBook swaps bag for bagReady after the last book, and DropHairband swaps meganWaiting
// for meganHeadAfter. Each then looks whether the other's picture is shown, and whoever comes
// second calls SayGoodbye.
class LevelD12 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, books);
    FIELD(SceneObject*, megan, desk, tall, bagReady, meganHeadAfter, meganWaiting, meganStays, sleeper, awake);
    FIELD(Dragger*, hairband);
    FIELD(Picture*, drape);
    FIELD(TriggerEmitter*, bag, head);
    FIELD(SoundGroup, _hairSFX, _popSFX, _bookSFX);

    bool _canPutInBag = false, _canPutOnHead = false;

    void OnStart() override {
        for (Dragger* book : books)
            book->onDragEnded += [this, book] {  // from a little above it falls in
                Vec2 at = book->object->WorldAt();
                // Within 1.1 of the bag counts as in it, even if the trigger wasn't touched.
                if (Distance(at, bag->object->WorldAt()) < 1.1f) _canPutInBag = true;
                // A book let go far from both also goes to DropBook, which leaves it alone because
                // _canPutInBag is false.
                if (_canPutInBag || Distance(at, megan->WorldAt() + Vec2{0, 1}) > 1) DropBook(book);
                else HandOver(book);
            };
        hairband->onDragEnded += [this] { DropHairband(); };
        bag->Get<Dragger>()->onDragEnded += [this] {     // it may come to the books, too
            for (Dragger* book : books)
                if (book->object->IsShown() && bag->Get<Collider>()->Overlaps(*book->Get<Collider>())) {
                    // Overlapping alone isn't enough: DropBook still asks for _canPutInBag, which
                    // the bag's trigger sets.
                    DropBook(book);
                    MoveTo(bag, bag->Get<Dragger>()->InitialPosition, 0.3f);
                }
        };
        bag->OnEnter("CustomTag1", [this] { _canPutInBag = true; });
        bag->OnExit("CustomTag1", [this] { _canPutInBag = false; });
        head->OnEnter("CustomTag2", [this] { _canPutOnHead = true; });
        head->OnExit("CustomTag2", [this] { _canPutOnHead = false; });
    }

    // They are hers, after all.
    Task<> HandOver(Dragger* book) {
        book->isActive = false;
        Answer(megan, "books1");
        co_await JumpTo(book, bag->object->WorldAt() + Vec2{0, 0.3f}, 0.5f, 1, 0.5f);
        // The player never brought this book to the bag, so without this DropBook could turn it
        // away.
        _canPutInBag = true;
        DropBook(book);
    }

    void DropBook(Dragger* book) {
        if (bagReady->IsShown() || !_canPutInBag) return;
        _bookSFX.Play();
        Hide(book);
        AnswerLater(bag);
        if (book == books[2]) {                  // it stood under a leg
            TurnTo(desk, 7, 0.4f).SetEase(Ease::OutBounce);
            AnswerLater(desk);
        }
        if (book == books[0]) {
            MoveBy(tall, {0, -0.42f}, 0.3f).SetEase(Ease::OutBounce);
            AnswerLater(tall);
        }
        PunchScale(bag, {0.1f, 0.1f}, 0.5f, 5);
        // The book just dropped is already hidden and doesn't count. One that is still flying from
        // HandOver does, and keeps the bag open until it lands.
        if (std::ranges::any_of(books, [](Dragger* other) { return other->object->IsShown(); })) return;
        // The bag may have been dragged, so the packed one appears where it lies and slides home
        // from there.
        bagReady->SetWorldAt(bag->object->WorldAt());
        MoveTo(bagReady, bag->Get<Dragger>()->InitialPosition, 0.3f);
        ReplaceWith(bag, bagReady);
        _popSFX.Play();
        if (meganHeadAfter->IsShown()) SayGoodbye();
        else Answer(megan, "hairband");
        AnswerLater(megan);
    }

    void DropHairband() {
        if (!_canPutOnHead) return;
        Hide(hairband);
        drape->SetState("loose");
        Hide(head);
        ReplaceWith(meganWaiting, meganHeadAfter);
        _hairSFX.Play();
        if (bagReady->IsShown()) SayGoodbye();
    }

    // Without his book Dad is awake, and he knows what day it is.
    Task<> SayGoodbye() {
        // The win is announced first; the scene after it takes 1.5 seconds of waiting.
        Win(3.4f);
        co_await Seconds(0.9f);
        ReplaceWith(sleeper, awake);
        Say(awake, "School? But it's SUNDAY!");
        co_await Seconds(0.6f);
        ReplaceWith(meganHeadAfter, meganStays);
    }
};
