// A driver for the blue team. His clothes and a fish bowl are dyed in another room, and travel there through the vents.
#include "levels/master/Vents.h"

class LevelM49 : public Vents {
public:
    CLASS_ENUM(ViewColor, Gray, Green, Blue, Orange)

private:
    struct Views {
        FIELD(SceneObject*, greenView, blueView, orangeView) = nullptr;
        void ChangeColor(ViewColor newColor) {
            greenView->SetShown(newColor == ViewColor::Green);
            blueView->SetShown(newColor == ViewColor::Blue);
            orangeView->SetShown(newColor == ViewColor::Orange);
        }
    };
    struct ManCloth {
        FIELD(SceneObject*, draggingClothParent, clothesStartPoint, clothesEndPoint) = nullptr;
        FIELD(Views, views);
        FIELD(ViewColor, clothesCurrentColor) = ViewColor::Green;
        bool isAnimating = false;
        void ChangeColor(ViewColor newColor) { views.ChangeColor(clothesCurrentColor = newColor); }
    };
    struct Man {
        FIELD(TriggerEmitter*, manTE, manHeadTE) = nullptr;
        FIELD(Toucher*, manToucher) = nullptr;
        FIELD(SceneObject*, grayView, placedHelmet) = nullptr;
        FIELD(Views, views);
        FIELD(ViewColor, ManWearingClothColor) = ViewColor::Green;
        void ChangeColor(ViewColor newColor) {
            views.ChangeColor(ManWearingClothColor = newColor);
            grayView->SetShown(newColor == ViewColor::Gray);
        }
    };
    struct PaintBucket {
        FIELD(ViewColor, changingColor) = ViewColor::Blue;
        FIELD(TriggerEmitter*, bucketTE) = nullptr;
    };
    struct ManHelmet {
        FIELD(SceneObject*, helmetParentTransform, transparentView, eyePlace) = nullptr;
        FIELD(Views, views);
        ViewColor currentColor = ViewColor::Gray;
        bool CanHelmetSnapped() const { return currentColor == ViewColor::Blue && eyePlace->IsShown(); }
        void ChangeColor(ViewColor newColor) {
            views.ChangeColor(currentColor = newColor);
            Hide(transparentView);
        }
    };
    FIELD(TriggerEmitter*, aquariumTE, engineOilTE);
    FIELD(Swiper*, bowlPull);
    FIELD(SceneObject*, dipper, aquariumPouringEffect, DroppedFish, bowl, racer, rival);
    FIELD(PaintBucket, blueBucket, greenBucket, orangeBucket);
    FIELD(ManCloth, _manCloth);
    FIELD(ManHelmet, _manHelmet);
    FIELD(Man, man);
    FIELD(SoundGroup, waterSFX, undressSFX, dressSFX, dipSFX, winSFX);

    bool isManWeared = true, manWearedCorrectColor = false, manWearedHelmet = false;

    void OnStart() override {
        OpenVents();
        aquariumTE->OnEnter("CustomTag1", [this](Collider& net) { EmptyBowl(net); });
        bowlPull->onSwiped += [this] { Answer(dipper, "poke"); };  // it can get the fish out
        bowl->Get<Toucher>()->onRelease += [this] {
            if (Input::IsAt(dipper, 0.9f)) DragByItself(dipper->WorldAt(), bowl->WorldAt());
        };
        man.manToucher->onRelease += [this] {    // tapped, or his clothes pulled off
            auto* there = Input::TopmostAt(Input::At());
            bool wantsHelmet = there && there->tag == "CustomTag4";  // pulled to it, so it comes to him
            if (isManWeared && !IsOver && !wantsHelmet) Undress();
        };
        man.manTE->OnEnter("CustomTag3", [this](Collider& clothes) {
            if (isManWeared || _manCloth.isAnimating || !clothes.Get<Dragger>()->IsDragging) return;
            isManWeared = true;
            man.ChangeColor(_manCloth.clothesCurrentColor);
            Hide(_manCloth.draggingClothParent);
            manWearedCorrectColor = _manCloth.clothesCurrentColor == ViewColor::Blue;
            dressSFX.Play();
            CheckWin();
        });
        for (auto* place : {man.manHeadTE, man.manTE})  // he knows where it belongs
            place->OnEnter("CustomTag4", [this](Collider& helmet) {
                if (!_manHelmet.CanHelmetSnapped() || std::exchange(manWearedHelmet, true)) return;
                Hide(&helmet);
                Show(man.placedHelmet);
                dressSFX.Play();
                CheckWin();
            });
        for (auto* bucket : {&blueBucket, &greenBucket, &orangeBucket}) {
            bucket->bucketTE->OnEnter("CustomTag3", [this, bucket] {
                _manCloth.ChangeColor(bucket->changingColor);
                dipSFX.Play();
            });
            bucket->bucketTE->OnEnter("CustomTag4", [this, bucket] {
                _manHelmet.ChangeColor(bucket->changingColor);
                dipSFX.Play();
            });
        }
        engineOilTE->OnEnter("CustomTag4", [this] {
            if (_manHelmet.currentColor != ViewColor::Blue) return;
            Show(_manHelmet.eyePlace);
            dipSFX.Play();
        });
    }

    Task<> EmptyBowl(Collider& net) {
        Hide(&net);
        Show(aquariumPouringEffect);
        waterSFX.Play();
        co_await Seconds(1);
        Hide(aquariumPouringEffect);
        Hide(bowl);
        Show(_manHelmet.helmetParentTransform);
        Show(DroppedFish);
    }

    Task<> Undress() {
        isManWeared = false;
        manWearedCorrectColor = false;
        SceneObject* clothes = _manCloth.draggingClothParent;
        clothes->at = _manCloth.clothesStartPoint->at;
        clothes->scale = {1, 1};
        Show(clothes);
        _manCloth.isAnimating = true;
        _manCloth.ChangeColor(man.ManWearingClothColor);
        man.ChangeColor(ViewColor::Gray);
        undressSFX.Play();
        co_await MoveLocalTo(clothes, _manCloth.clothesEndPoint->at, 0.5f).SetEase(Ease::Linear);
        clothes->Get<Dragger>()->UpdateAutoResetPosition();
        _manCloth.isAnimating = false;
    }

    void CheckWin() {
        if (manWearedCorrectColor && bowl->IsShown()) Say(bowl, "It's round. Like a head.");  // as a helmet is
        if (!manWearedCorrectColor || !manWearedHelmet) return;
        winSFX.Play();
        Show(racer);                             // stops before him, and he sits in it
        MoveLocalToX(racer, -0.55f, 0.8f).SetEase(Ease::OutCubic);
        Hide(DroppedFish);
        Show(rival);                             // somebody else has found a team, too
        MoveLocalToX(rival, 1.65f, 0.9f).SetEase(Ease::OutCubic).SetDelay(0.9f);
        Win(2.4f);
    }
};
