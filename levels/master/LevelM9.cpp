// One apple is not ten. Eaten by the right man, its seed makes a whole tree of them.
#include "game/play/Level.h"

// Turns a single apple into ten, which must all be picked to win. The apple leaves its tree by a
// tap, a shake or a swipe, and the man can eat it once his phone is dragged away. Eat spits out
// the seed and sets _canRain, Rain then swaps the seedling for the young tree, and Pick counts
// down its apples. Eat and Rain are tasks that may overlap, and meet through _isEating and
// _canRain.
class LevelM9 : public MainLevelBase {
    FIELD(SceneObject*, smallCloud, young, _fallingApple, _rain, _spittingHead, _eatingHand, _seedGrow, _face1, _face2, _face3, _aTarget1, _aTarget2);
    FIELD(CharacterAnimController*, joe);
    FIELD(Dragger*, _phone, _apple);
    FIELD(TriggerEmitter*, _man, _cloud);
    FIELD(Toucher*, _tree, _fallenApple);
    FIELD(Swiper*, picking);
    FIELD(std::vector<Toucher*>, _apples);
    FIELD(Text*, _number);
    FIELD(SoundGroup, fallSFX, eatSFX, spitSFX, growSFX, rainSFX, pickSFX);

    int _totalCount = 10;
    bool _isEating = false, _canRain = false;

    void OnStart() override {
        _fallenApple->onClick += [this] {
            Hide(_fallenApple);
            if (HasFreeHands()) {                // whoever thought of that may pick it for him
                Eat();
                return;
            }
            Say(_man, "That was the only one!");
            Fail(1.2f);
        };
        _tree->onClick += [this] { DropApple(); };
        picking->onSwiped += [this] {            // pulled off its twig, and perhaps straight into his mouth
            _tree->isActive = _fallenApple->isActive = picking->isActive = false;
            Startle();
        };
        // Stay rather than enter, so an apple held there while he still has the phone is eaten
        // once his hands are free.
        _man->OnStay("CustomTag1", [this](Collider& apple) {
            if (!HasFreeHands()) return;
            Hide(&apple);
            Eat();
        });
        _cloud->OnEnter("CustomTag2", [this] { Rain(); });
        for (SceneObject* cloud : {_cloud->object, smallCloud})
            cloud->Get<Dragger>()->onDragEnded += [this, cloud] {
                for (SceneObject* plant : {_seedGrow, _tree->object})
                    if (plant->IsShown() && !_rain->IsShown() && std::abs(cloud->WorldAt().x - plant->WorldAt().x) < 1 && cloud->WorldAt().y < 1.4f) Answer(plant, cloud->name);
            };
        _phone->onDragEnded += [this] { if (HasFreeHands()) AnswerLater(_man); };
        _apple->onDragStarted += [this] { _apple->UpdateAutoResetPosition(); };  // wherever it lay
        _apple->onDragEnded += [this] {
            // Home was moved to where this drag began, so a way under 0.1 means that the apple
            // hardly moved. While the tree is active it still hangs there, and a tap is no bite.
            if (!_tree->isActive && _apple->WayFromHome() < 0.1f) {  // tapped on the ground
                if (!HasFreeHands()) return Answer(_man, "apple");
                Hide(_apple);
                Eat();
                return;
            }
            Vec2 at = _apple->object->WorldAt() - _man->object->WorldAt();
            // Measured from the man's own position: an apple let go 0.3 beside and 1.2 above it
            // slides to half a unit left and half a unit up.
            if (!HasFreeHands() && std::abs(at.x) < 0.65f && at.y > 0.7f && at.y < 1.9f) {
                MoveTo(_apple, _man->object->WorldAt() + Vec2{-0.5f, 0.5f}, 0.2f);  // not over his face
                Answer(_man, "apple");
            }
            if (at.x > 0.9f && Distance(_apple->object->WorldAt(), _seedGrow->WorldAt()) < 1.4f) Say(_apple, "Not whole! First somebody must eat me.");
        };
        for (Toucher* apple : _apples)
            apple->onPress += [this, apple] { Pick(apple); };
        GetOrAdd<ShakeDetector>()->onShake += [this] {
            // Between the drop and the grown tree a shake does nothing, so the apple can't be
            // dropped twice.
            if (_tree->isActive) DropApple();
            else if (IsGrown())
                for (Toucher* apple : _apples) Pick(apple);
        };
    }

    void OnFrame() override {                    // one stroke may pick many
        if (!IsGrown()) return;
        for (const Touch& touch : Input::Touches())
            for (Toucher* apple : _apples)
                if (Distance(touch.at, apple->object->WorldAt()) < 0.3f) Pick(apple);
    }

    bool IsGrown() const { return young->IsShown() && young->scale.x > 0.95f; }

    void Pick(Toucher* apple) {
        // A press, a stroke over several frames and a shake can all reach the same apple, and one
        // already hidden must not count again.
        if (!apple->object->IsShown()) return;
        _number->Set(std::to_string(--_totalCount));
        Hide(apple);
        pickSFX.Play();
        if (_totalCount > 0) return;
        joe->PlayAnim("cheering");
        Win(3.4f);
        WaitAndDo(0.9f, [this] {                 // he only wanted to try one
            joe->PlayAnim("eating");
            eatSFX.Play();
            _number->Set("1");
            Say(_man, "Munch … Oops. Nine.");
        });
    }

    // The phone counts as put away from 0.1 off its home, so a mere tap on it frees no hands.
    bool HasFreeHands() const { return _phone->WayFromHome() >= 0.1f; }

    Task<> DropApple() {
        PunchScale(_tree, {0.1f, 0.1f}, 0.5f, 0, 0.1f);
        // Switched off before the first wait, as the fall takes over a second; _apple can be taken
        // again only when it has landed.
        _tree->isActive = _fallenApple->isActive = picking->isActive = _apple->isActive = false;
        Startle();
        co_await MoveTo(_fallingApple, _aTarget1->WorldAt(), 0.6f).SetEase(Ease::InExpo);
        fallSFX.Play();
        co_await JumpTo(_fallingApple, _aTarget2->WorldAt(), 0.6f, 1, 0.5f);
        _apple->isActive = true;
    }

    // It may begin while he still has the seed in his mouth.
    Task<> Rain() {
        _cloud->isActive = false;
        for (SceneObject* cloud : {_cloud->object, smallCloud}) cloud->Get<Dragger>()->ResetPosition();  // not over the apples
        Show(_rain);
        rainSFX.Play();
        // Eat sets _canRain after 2 + 1 seconds, so a rain that begins 1 second into it waits 2
        // more. _isEating is never set back, but by then _canRain is true and nothing waits.
        if (_isEating) co_await Until([this] { return _canRain; });
        if (_canRain) {
            Show(young);
            Hide(_seedGrow);
            growSFX.Play();
            co_return;
        }
        Say(_man, "Rain on nothing? Thanks!");
        co_await Seconds(2);
        Hide(_rain);
        _cloud->isActive = true;
    }

    Task<> Startle() {
        co_await Seconds(0.6f);
        ReplaceWith(_face1, _face2);
        co_await Seconds(1);
        // Eat may run meanwhile and swaps faces as well, so the calm face returns only if the
        // startled one is still on.
        if (_face2->IsShownItself()) ReplaceWith(_face2, _face1);
    }

    Task<> Eat() {
        _isEating = true;
        Show(_eatingHand);
        ReplaceWith(_face1, _face3);
        eatSFX.Play();
        co_await Seconds(2);
        ReplaceWith(_face3, _spittingHead);
        Hide(_face3->Parent());
        spitSFX.Play();
        co_await Seconds(1);
        Hide(_eatingHand);
        Show(_face1->Parent());
        ReplaceWith(_spittingHead, _face1);
        Show(_seedGrow);
        _canRain = true;
    }
};
