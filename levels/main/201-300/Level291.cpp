// A horse with a wish, and a star that has to fall first. Twice, as an owl has the same wish and is quicker.
#include "game/play/Level.h"

class Level291 : public MainLevelBase {
    FIELD(Dragger*, star);
    FIELD(SceneObject*, startMinPos, starSwiped, owl, owlHorn, rainbow);
    FIELD(Dragger*, cone);
    FIELD(std::vector<SceneObject*>, _horseFaces);
    FIELD(SoundGroup, _magicSFX);

    bool _isOwlServed = false;
    float _height = 0;                           // that the star has reached: who pulls it down again makes it fall, too

    void OnCreate() override {
        star->onDragStarted += [this] { _height = star->object->WorldAt().y; };
        star->onDrag += [this] { _height = std::max(_height, star->object->WorldAt().y); };
        star->onDragEnded += [this] {
            float height = _height, enough = startMinPos->WorldAt().y;
            if (IsOver) return;
            if (height < enough) {
                if (height > enough - 1.6f) Say(star, "Higher! From here I'd only trip.");
                return;
            }
            star->CancelDrag(false);
            std::exchange(_isOwlServed, true) ? Grant() : void(ServeOwl());
        };
        cone->onDragEnded += [this] {
            if (!IsOver && Distance(cone->object->WorldAt(), _horseFaces[0]->WorldAt()) < 1.8f) Dress();
        };
    }

    Tween Fall() {
        Hide(star);
        starSwiped->SetWorldAt({-1.6f, 1.6f});
        Show(starSwiped);
        _magicSFX.Play();
        return MoveBy(starSwiped, {3.2f, -1.9f}, 0.9f).OnComplete([this] { Hide(starSwiped); });
    }

    Task<> ServeOwl() {
        co_await Fall();
        Show(owlHorn);
        ScaleTo(owlHorn, 0, 0.4f).From().SetEase(Ease::OutBack);
        Say(owl, "Hoo! My wish was quicker!");
        star->object->SetWorldAt(starSwiped->WorldAt());
        Show(star);
        star->ResetPosition();
        co_await Seconds(2);
        if (IsOver) co_return;                   // somebody was quick with the star
        if (!star->IsDragging) Say(_horseFaces[0], "Neigh! Again! I'm ready now!");
        co_await Seconds(14);
        if (!IsOver && !star->IsDragging) Grant();     // the owl isn't like that
    }

    void Grant() {
        Fall();
        ReplaceWith(_horseFaces[0], _horseFaces[1]);
        Win(3.2f);
        Sneeze();
    }

    Task<> Sneeze() {                            // unicorns do it like this
        co_await Seconds(0.9f);
        Say(_horseFaces[1], "Ah … ah …");
        co_await Seconds(0.8f);
        Say(_horseFaces[1], "ATCHOO!");
        PunchScale(_horseFaces[1], {0.1f, -0.1f}, 0.4f);
        _magicSFX.Play();
        Show(rainbow);
        co_await ScaleTo(rainbow, 0, 0.4f).From().SetEase(Ease::OutBack);
    }

    // It was worth a try.
    Task<> Dress() {
        cone->CancelDrag();
        cone->isActive = false;
        Vec2 forehead = _horseFaces[0]->WorldAt() + Vec2{-0.72f, 0.95f};
        TurnTo(cone, 22, 0.2f);
        co_await MoveTo(cone, forehead, 0.2f);
        Say(_horseFaces[0], "Neigh! Do I look real?");
        co_await Seconds(1.5f);
        Say(owl, "Hoo hoo hoo! Happy birthday!");
        TurnTo(cone, 0, 0.5f);
        cone->isActive = true;
        cone->ResetPosition();
    }
};
