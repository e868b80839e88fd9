// Nine fruits in three columns, and a lift that runs on rows of three. He'd rather have pizza.
#include "game/play/Level.h"

class Level444 : public MainLevelBase {
    struct Fruit {
        FIELD(SceneObject*, fruitImage) = nullptr;
        FIELD(int, row, col);
    };
    FIELD(SceneObject*, girl, boy, heart, salad);
    FIELD(CharacterAnimController*, waiting);
    FIELD(std::vector<Fruit>, items1, items2, items3);
    FIELD(std::vector<Swiper*>, allFruits, slices);
    FIELD(SceneObject*, pizza);
    FIELD(SoundGroup, _slideSFX, _suckPopSFX, _birdSFX, _liftSFX);

    std::array<Fruit*, 9> _fruits{};                 // of the swipers, three of a kind after each other
    std::array<bool, 3> _done{};
    Fruit* _tapped = nullptr;
    int lowestRow = 0, maxRow = 2;
    float _floor = 0, _bottom = 0;
    std::array<int, 3> _sliceRows{1, 1, 0};
    bool _isDelivered = false;

    void OnStart() override {
        _bottom = girl->WorldAt().y;
        _fruits = {&items1[0], &items2[1], &items3[2], &items2[0], &items3[0], &items1[2], &items1[1], &items3[1], &items2[2]};
        for (size_t k = 0; k < allFruits.size(); ++k) {
            allFruits[k]->Get<Toucher>()->onClick += [this, k] { Tapped(*_fruits[k]); };
            // A long swipe goes on to the next floor.
            for (size_t up : {0, 4}) allFruits[k]->swipeOptions[up].onSwiped += [this, k] { SwipedUp(*_fruits[k], true); };
            for (size_t down : {1, 5}) allFruits[k]->swipeOptions[down].onSwiped += [this, k] { SwipedDown(*_fruits[k]); };
            for (size_t side : {2, 3}) {
                allFruits[k]->swipeOptions[side].onSwiped += [this, k] {
                    Juice::Shake(allFruits[k]->object);
                    Say(allFruits[k], "Only up and down. Like the lift!");
                };
            }
        }
        for (size_t i = 0; i < slices.size(); ++i) {
            slices[i]->swipeOptions[0].onSwiped += [this, i] { SlidePizza(i, -1); };
            slices[i]->swipeOptions[1].onSwiped += [this, i] { SlidePizza(i, 1); };
            slices[i]->swipeOptions[3].onSwiped += [this, i] { SlidePizza(i, -1, true); };
            slices[i]->swipeOptions[4].onSwiped += [this, i] { SlidePizza(i, 1, true); };
            slices[i]->swipeOptions[2].dragSize = 1.1f - slices[i]->object->WorldAt().x;  // handed over, out of the board
            slices[i]->swipeOptions[2].onSwiped += [this] { BringPizza(); };
        }
    }

    static float HeightOf(int row) { return 0.85f - 1.3f * float(row); }

    void SlidePizza(size_t i, int by, bool goesOn = false) {
        if (_isDelivered) return;
        int& row = _sliceRows[i];
        bool isAway = std::abs(Input::Touches().front().startedAt.y - HeightOf(row)) > 0.9f;
        if (goesOn && !isAway) return;
        if (!goesOn && isAway) by = -by;         // the empty place next to it was pulled over it
        if (row + by < 0 || row + by > maxRow) {
            Juice::Shake(slices[i]->object);
            return;
        }
        row += by;
        _slideSFX.Play();
        MoveToY(slices[i], HeightOf(row), 0.15f);
        if (std::ranges::count(_sliceRows, row) == 3) BringPizza();
    }

    Task<> BringPizza() {
        if (std::exchange(_isDelivered, true)) co_return;
        Win(3.6f);
        co_await Seconds(0.3f);
        for (Swiper* slice : slices) Hide(slice);
        ReplaceWith(salad, pizza);
        _suckPopSFX.Play();
        Tweens::Kill(girl);
        co_await MoveToY(girl, boy->WorldAt().y, 0.9f);
        _birdSFX.Play();
        Show(heart);
        waiting->PlayAnim("loving");
        Say(boy, "PIZZA! I love you!");
        co_await Seconds(1.2f);
        Say(girl, "Me, or the pizza?");
    }

    Fruit* GetSwipedObject(int column, int rowToSwap) {
        for (Fruit& fruit : column == 0 ? items1 : column == 1 ? items2 : items3)
            if (fruit.row == rowToSwap) return &fruit;
        return nullptr;
    }

    void Swap(Fruit& swiped, int by) {
        _tapped = nullptr;
        Fruit* partner = GetSwipedObject(swiped.col, swiped.row + by);
        if (!partner) return;
        Vec2 at = swiped.fruitImage->WorldAt();
        swiped.fruitImage->SetWorldAt(partner->fruitImage->WorldAt());
        partner->fruitImage->SetWorldAt(at);
        partner->row -= by;
        swiped.row += by;
        Check();
    }

    // Two neighbours that are tapped one after the other change places, too.
    void Tapped(Fruit& fruit) {
        const Touch& touch = Input::Touches().front();
        if (Distance(touch.startedAt, touch.at) > 0.25f) return;  // it was swiped
        Fruit* first = std::exchange(_tapped, &fruit);
        if (!first || first->row < lowestRow || first->col != fruit.col || std::abs(first->row - fruit.row) != 1) return;
        SwipedDown(first->row < fruit.row ? *first : fruit);
    }

    void SwipedUp(Fruit& swiped, bool playerMoved) {
        if (swiped.row - 1 < lowestRow) {
            if (playerMoved) Juice::Shake(swiped.fruitImage);
            return;
        }
        if (playerMoved) _slideSFX.Play();
        Swap(swiped, -1);
    }

    void SwipedDown(Fruit& swiped) {
        if (swiped.row + 1 > maxRow) {
            Juice::Shake(swiped.fruitImage);
            return;
        }
        _slideSFX.Play();
        Swap(swiped, 1);
    }

    Task<> Check() {
        co_await Seconds(0.5f);
        for (size_t triple = 0; triple < 3; ++triple) {
            Fruit** three = &_fruits[triple * 3];
            int row = three[0]->row;
            if (_done[triple] || three[1]->row != row || three[2]->row != row) continue;
            _done[triple] = true;
            _suckPopSFX.Play();
            for (size_t i = 0; i < 3; ++i) DisableFruit(*three[i], allFruits[triple * 3 + i], lowestRow == 0 ? row : 0);
            ++lowestRow;
        }
        float floor = float(std::ranges::count(_done, true));
        if (floor == std::exchange(_floor, floor)) co_return;
        _liftSFX.Play();                         // one floor for each row
        AnswerLater(girl);
        Tweens::Kill(girl);
        Tween ride = MoveToY(girl, _bottom + (boy->WorldAt().y - _bottom) * floor / 3, 0.8f);
        if (floor < 3) {
            Say(boy, floor == 1 ? "You're getting closer!" : "One more floor!");
            co_return;
        }
        co_await ride;
        Show(heart);
        Show(salad);
        waiting->PlayAnim("loving");
        Say(girl, "I've brought fruit salad!");
        _birdSFX.Play();
        co_await Seconds(1.5f);
        Hide(heart);
        waiting->PlayAnim("disgusted");
        AnswerLater(boy);
        Say(boy, "FRUIT? Haven't you got any pizza?");
        co_await Seconds(1.1f);
        _liftSFX.Play();
        MoveToY(girl, _bottom, 1.1f).SetEase(Ease::InOutQuad);
        Say(girl, "Going DOWN!");
        co_await Seconds(0.9f);
        for (Swiper* slice : slices) {
            Show(slice);
            _suckPopSFX.Play();
            ScaleTo(slice, 0.1f, 0.3f).From().SetEase(Ease::OutBack);
            co_await Seconds(0.12f);
        }
        co_await Seconds(14);                     // she manages it without us, too
        BringPizza();
    }

    // What is cleared makes room by going to the top.
    void DisableFruit(Fruit& fruit, Swiper* swiper, int swipeTimes) {
        fruit.fruitImage->Get<Picture>()->SetEnabled(false);
        for (int i = 0; i < swipeTimes; ++i) SwipedUp(fruit, false);
        swiper->isActive = false;
        swiper->Get<Collider>()->SetEnabled(false);
    }
};
