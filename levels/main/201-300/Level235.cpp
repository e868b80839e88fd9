// A dragon that breathes fire, and a lake that can be lifted.
#include "game/play/Level.h"

class Level235 : public MainLevelBase {
    FIELD(SceneObject*, dragon, fire, dragonMouth, _brave, _burnt, hotDuck, teapot);
    FIELD(CharacterAnimController*, princess);
    FIELD(Dragger*, maiden);
    FIELD(std::vector<SceneObject*>, dragonFaces, smokes);
    FIELD(TriggerEmitter*, hero, lake);
    FIELD(SoundGroup, _dragonSFX, _putFireSFX);

    bool isHeroSafe = true, isDragonFiring = false, isLakeOnDragon = false;
    Tween _bob;

    void OnStart() override {
        _bob = MoveToY(dragon, 0.5f, 0.5f).SetEase(Ease::InOutQuad).SetLoops(FOREVER, Loop::Yoyo);
        hero->OnStay("CustomTag1", [this] {
            isHeroSafe = false;
            if (!isDragonFiring && !IsOver) Act();
        });
        hero->OnExit("CustomTag1", [this] { isHeroSafe = true; });
        for (Dragger* one : {maiden, hero->Get<Dragger>()})  // she may come, or he be tapped, while the dragon has his drink
            one->onDragEnded += [this] {
                if (isLakeOnDragon && !isDragonFiring && !IsOver) Act();
            };
        lake->OnEnter("CustomTag2", [this] {
            isLakeOnDragon = true;
            if (isDragonFiring) return;
            PunchScale(lake, {-0.25f, -0.25f}, 0.6f);
            Answer(dragon, "lake");
        });
        lake->OnExit("CustomTag2", [this] { isLakeOnDragon = false; });
    }

    // Over him, in the way of the flame, or before the knight who hides in it.
    bool IsLakeBetween() const {
        Vec2 mouth = dragonMouth->WorldAt(), way = hero->object->WorldAt() - mouth, pond = lake->object->WorldAt() - mouth;
        float along = std::clamp(Dot(pond, way) / std::max(Dot(way, way), 0.01f), 0.0f, 1.0f);
        return isLakeOnDragon || Distance(pond, way * along) < 0.95f;
    }

    // It's on its way, in somebody's hand.
    Task<> WaitForWater() {
        while (lake->Get<Dragger>()->IsDragging && !IsLakeBetween()) co_await Seconds(0.05f);
    }

    Task<> Act() {
        isDragonFiring = true;
        ReplaceWith(dragonFaces[0], dragonFaces[1]);
        co_await Seconds(2);
        co_await WaitForWater();
        if (IsLakeBetween()) {
            co_await Drink();
            co_return;
        }
        _dragonSFX.Play();
        fire->turn = AngleOf(fire->WorldAt() - hero->object->WorldAt());  // the flame is drawn to the left
        co_await ScaleTo(fire, 1.25f, 0.5f).SetEase(Ease::OutBack);
        co_await WaitForWater();
        if (!isHeroSafe && IsLakeBetween()) {    // just in time
            ScaleTo(fire, 0, 0.3f);
            co_await Drink();
            co_return;
        }
        if (!isHeroSafe) {
            hero->Get<Dragger>()->isActive = false;
            ReplaceWith(_brave, _burnt);
            bool isLakeMoved = Distance(lake->object->WorldAt(), lake->Get<Dragger>()->InitialPosition) > 0.3f;
            Say(hero, isLakeMoved ? "Hot! Give HIM the water, not me!" : "Hot! Is there no water around here?");
            Fail(0);
            co_return;
        }
        co_await ScaleTo(fire, 0, 0.3f).SetEase(Ease::Linear);
        isDragonFiring = false;
        ReplaceWith(dragonFaces[1], dragonFaces[0]);
    }

    Task<> Drink() {
        _putFireSFX.Play();
        auto* dragger = lake->Get<Dragger>();
        dragger->isActive = false;
        dragger->CancelDrag();
        _bob.Kill();
        MoveTo(lake, dragonMouth->WorldAt(), 1);
        co_await ScaleTo(lake, 0, 1);
        _putFireSFX.Play();
        ReplaceWith(dragonFaces[1], dragonFaces[0]);
        for (SceneObject* smoke : smokes) Show(smoke);
        hero->object->GetInParts<CharacterAnimController>()[0]->PlayAnim("cheering");
        Win(5);
        hotDuck->SetWorldAt(dragonMouth->WorldAt());
        Show(hotDuck);
        co_await JumpTo(hotDuck, {-0.9f, -2.9f}, 0.7f, 1, 0.9f);
        Say(hotDuck, "I'm moving to another pond!");
        MoveBy(hotDuck, {-3, 0}, 2.6f).SetEase(Ease::InQuad);
        co_await Seconds(1.2f);
        Show(teapot);                            // she has waited for hot steam, not for a knight
        co_await JumpTo(teapot, dragonMouth->WorldAt() + Vec2{-0.25f, 0}, 0.8f, 1, 0.7f);
        _putFireSFX.Play();
        princess->PlayAnim("cheering");
        Say(princess, "Tea's ready!");
    }
};
