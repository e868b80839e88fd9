// A television that is too wide for its table. The table pulls out, and then it has a leg too few.
#include "game/play/Level.h"

class Level632 : public MainLevelBase {
    FIELD(Swiper*, tvTableSwiper);
    FIELD(TriggerEmitter*, bookPlaceTE);
    FIELD(SceneObject*, handle1, shortTvTable, longTvTable, angryGirl, happyGirl, film, set, cat);
    FIELD(std::vector<SceneObject*>, placingBooks, volumes);  // as they lie there, and those that are tied together
    FIELD(CharacterAnimController*, fan);
    FIELD(SoundGroup, pullSFX, bookSFX, cheerSFX);

    int placedBookNumber = 0;
    bool allBooksPlaced = false, tvTableStreched = false;

    void OnCreate() override {
        bookPlaceTE->OnEnter("CustomTag1", [this](Collider& book) {
            if (std::ranges::find(volumes, book.object) == volumes.end()) {
                Place(book.object);
                if (tvTableStreched && !allBooksPlaced) Say(longTvTable, "I'm slipping!");
                return;
            }
            Hide(set);                       // they are tied together
            for (SceneObject* volume : volumes) Place(volume);
            if (!allBooksPlaced) Say(tvTableStreched ? longTvTable : shortTvTable, "Nearly! One more book!");
        });
        bookPlaceTE->OnEnter("CustomTag2", [](Collider& popcorn) { Say(popcorn.object, "Crunch! I'm not a leg, I'm a snack!"); });
        tvTableSwiper->swipeOptions[0].onSwiped += [this] { PullOut(); };
        tvTableSwiper->swipeOptions[1].onSwiped += [this] { Answer(shortTvTable, "poke"); };  // any other way: there is more in it
        shortTvTable->Get<Toucher>()->onClick += [this] {    // the handle may be tapped, too
            if (Input::IsAt(handle1, 0.4f)) PullOut();
        };
    }

    void PullOut() {
        if (std::exchange(tvTableStreched, true)) return;
        tvTableSwiper->isActive = false;
        ReplaceWith(shortTvTable, longTvTable);
        pullSFX.Play();
        if (!allBooksPlaced) {
            Say(longTvTable, "Help! This end has no leg!");
            fan->ShowMood("shocked", 1.5f);
        }
        CheckWin();
    }

    void Place(SceneObject* book) {
        if (allBooksPlaced) return;
        Hide(book);
        book->Get<Collider>()->SetEnabled(false);
        SceneObject* flat = placingBooks[size_t(std::ranges::find(volumes, book) - volumes.begin())];  // the diary is the last
        flat->at.y = 0.2f * float(placedBookNumber);
        Show(flat);
        bookSFX.Play();
        if (++placedBookNumber < 5) return;
        bookPlaceTE->isActive = false;
        allBooksPlaced = true;
        if (!tvTableStreched) Answer(shortTvTable, "poke");
        CheckWin();
    }

    void CheckWin() {
        if (!allBooksPlaced || !tvTableStreched) return;
        TurnTo(longTvTable, 0, 0.2f);
        Show(film);
        JumpTo(cat, {0.4, 0.5}, 0.6f, 1, 0.5f);
        ReplaceWith(angryGirl, happyGirl);
        cheerSFX.Play();
        Win(4);
        WaitAndDo(0.9f, [this] { Answer(film, "books"); });      // somebody has read what lies under the table
        WaitAndDo(2.4f, [this] {
            fan->ShowMood("shocked", 1.5f);
            Answer(fan, "film");
        });
    }
};
