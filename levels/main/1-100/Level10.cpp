// The television stays dark. Behind the bookshelf the plug has fallen out. Or put something on top of it: then there is
// something on television.
#include "game/play/Level.h"

class Level10 : public MainLevelBase {
    FIELD(Toucher*, plugToucher, cableWrong, socket);
    FIELD(Dragger*, bookShelfDragger);
    FIELD(Swiper*, cableSwiper);
    FIELD(std::vector<Dragger*>, loose);     // what fits on top of a television
    FIELD(SceneObject*, tv, remote, cableCorrect, tvOn);
    FIELD(SoundGroup, slideSFX, tvSFX);

    Vec2 _takenFrom;                         // a loose thing, or the finger on the shelf

    void OnCreate() override {
        bookShelfDragger->onDragStarted += [this] {
            slideSFX.Play();
            _takenFrom = Input::At();
        };
        bookShelfDragger->onDragEnded += [this] {
            Vec2 at = Input::At() - tv->WorldAt();
            bool isPushedAside = at.y < 0.6f && std::abs(Input::At().y - _takenFrom.y) < 0.3f;  // and no book carried
            if (std::abs(at.x) < 1.2f && at.y > -0.2f && !isPushedAside) return GiveBook();
            float way = bookShelfDragger->WayFromHome();
            if (way == 0) Answer(bookShelfDragger, "poke");
            else if (way < 1.1f) Say(bookShelfDragger, "Further! Something tickles my back.");
        };
        for (Dragger* thing : loose) {
            thing->onDragStarted += [this, thing] { _takenFrom = thing->object->WorldAt(); };
            thing->onDragEnded += [this, thing] {  // the shelf may stand behind the television: a tap puts nothing on it
                if (Distance(thing->object->WorldAt(), _takenFrom) > 0.3f) PutOnTop(thing->object);
            };
        }
        plugToucher->onClick += [this] { PassLevel(); };
        for (Toucher* other : {cableWrong, socket}) other->onPress += [this] {  // who has found the plug may also take these
            if (!IsOver && IsSocketFree()) PassLevel();
        };
        tv->Get<Toucher>()->onRelease += [this] {    // pulled to its plug or to the socket
            bool isThere = Input::IsAt(socket, 1) || Input::IsAt(plugToucher, 1);
            if (!IsOver && IsSocketFree() && isThere) PassLevel();
        };
        cableSwiper->onSwiped += [this] { PassLevel(); };
    }

    bool IsSocketFree() const { return bookShelfDragger->WayFromHome() > 0.7f; }

    // Who pulls any of the books to the television gets the loose one.
    void GiveBook() {
        Dragger* book = loose[2];
        book->object->SetWorldAt(Input::At());
        bookShelfDragger->ResetPosition();
        PutOnTop(book->object);
    }

    void PutOnTop(SceneObject* thing) {
        Vec2 above = thing->WorldAt() - tv->WorldAt();
        float lowest = thing == remote ? 0.45f : -1.3f;  // before the screen the remote only clicks
        if (IsOver || std::abs(above.x) > 1.6f || above.y < lowest) return;
        thing->SetParent(nullptr);
        thing->Get<Picture>()->order = 8;
        float height = thing->Get<Picture>()->Size().y;
        MoveTo(thing, tv->WorldAt() + Vec2{std::clamp(above.x, -0.7f, 0.5f), 0.68f + height / 2}, 0.2f);
        Answer(tv, "globe");
        Win(1);
    }

    void PassLevel() {
        ReplaceWith(cableWrong, cableCorrect);
        Show(tvOn);
        tvSFX.Play();
        WaitAndDo(0.7f, [this] { Say(tv, "And now: three hours of adverts!"); });
        WaitAndDo(2.1f, [this] { Say(bookShelfDragger, "We told you."); });
        Win(3.2f);
    }
};
