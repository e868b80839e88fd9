// A dragon that breathes fire, and a lake that can be lifted.
#include "game/play/Level.h"

class Level235 : public MainLevelBase {
    FIELD(SceneObject*, dragon, fire, dragonMouth, _brave, _burnt);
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
        lake->OnEnter("CustomTag2", [this] { isLakeOnDragon = true; });
        lake->OnExit("CustomTag2", [this] { isLakeOnDragon = false; });
    }

    Task<> Act() {
        isDragonFiring = true;
        ReplaceWith(dragonFaces[0], dragonFaces[1]);
        co_await Seconds(2);
        if (isLakeOnDragon) {
            co_await Drink();
            co_return;
        }
        _dragonSFX.Play();
        fire->turn = AngleOf(fire->WorldAt() - hero->object->WorldAt());  // the flame is drawn to the left
        co_await ScaleTo(fire, 1.25f, 0.5f).SetEase(Ease::OutBack);
        if (!isHeroSafe) {
            hero->Get<Dragger>()->isActive = false;
            ReplaceWith(_brave, _burnt);
            Say(hero, "Hot! Is there no water around here?");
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
        co_await Seconds(1);
        Win(0);
    }
};
