// Arrows go through slime without a word. Unless they come by a burning torch.
#include "game/play/Level.h"

class LevelD5 : public MainLevelBase {
    FIELD(SceneObject*, _arrowTarget, _litHolder, _slimeAngry, _slimeScared, _slimeFire, _slime, stand, _happyFace, _sadFace, emily, toasted, slimeHungry);
    FIELD(Toucher*, _crossBow);
    FIELD(Dragger*, marshmallows, dragon);
    FIELD(TriggerEmitter*, _shotArrow, _fire, _holder);
    FIELD(SoundGroup, _arrowSFX, _fireLoopSFX, _splashSFX, _fireAttackSFX, _igniteSFX, _popSFX, _monsterPainSFX);

    Sound fireLoopResult;
    bool canShoot = true, isLit = false, isArrowBurning = false, isWoodBurning = false;
    Vec2 _takenAt;

    void OnCreate() override {
        _crossBow->onClick += [this] { Shoot(); };
        auto* held = _shotArrow->Get<Dragger>();
        held->onDragStarted += [this] { _takenAt = _shotArrow->object->WorldAt(); };
        held->onDrag += [this] {                 // lit by hand
            if (IsAtFire(_shotArrow->object)) {
                if (isWoodBurning) Light();
                else if (isArrowBurning) LightWood();
            }
            if (Distance(_shotArrow->object->WorldAt(), _holder->object->WorldAt()) < 0.8f) {
                if (isLit) Light();
                else if (isArrowBurning) LightTorch();
            }
            if (_litHolder->Part(0)->IsShown() && Distance(_shotArrow->object->WorldAt(), _litHolder->WorldAt()) < 0.8f) Light();
            if (!isArrowBurning && Distance(_shotArrow->object->WorldAt(), dragon->object->WorldAt()) < 0.8f) {
                _fireAttackSFX.Play();
                Light();
            }
        };
        held->onDragEnded += [this] {            // tapped, drawn back with the string, or pushed off
            if (std::abs(_shotArrow->object->WorldAt().y - _takenAt.y) < 0.8f) Shoot();
        };
        _holder->Get<Dragger>()->onDragEnded += [this] {
            if (isLit && Distance(_holder->object->WorldAt(), stand->WorldAt()) < 1.2f) {    // not in passing, on its way to the slime
                ReplaceWith(_holder, _litHolder->Part(0));
                _popSFX.Play();
                AnswerLater(stand);
                return;
            }
            if (!isLit || isArrowBurning || Distance(_holder->object->WorldAt(), _shotArrow->object->WorldAt()) > 1.2f) return;
            Light();
            Say(_holder, "Crackle! A hot tip for you.");
        };
        auto* standing = _litHolder->Part(0)->Get<Dragger>();
        standing->onDrag += [this, standing] {   // taken out of the stand again
            if (!_slimeAngry->IsShown() || Distance(standing->object->WorldAt(), _slime->WorldAt()) > 0.9f) return;
            standing->CancelDrag();
            standing->ResetPosition();
            canShoot = false;
            ChaseAway();
        };
        dragon->onDragEnded += [this] {          // brought to what he could light
            bool isAtArrow = !isArrowBurning && canShoot && Distance(dragon->object->WorldAt(), _shotArrow->object->WorldAt()) < 1.2f;
            bool isAtSweets = Distance(dragon->object->WorldAt(), marshmallows->object->WorldAt()) < 0.7f;
            if (!isAtArrow && !isAtSweets) {
                if (Distance(dragon->object->WorldAt(), _slime->WorldAt()) < 1.2f) Answer(dragon, "poke");
                return;
            }
            _fireAttackSFX.Play();
            if (isAtArrow) Light();
            else Show(toasted);
            Answer(emily, isAtArrow ? "dragon" : "marshmallows");
        };
        marshmallows->onDrag += [this] {
            bool isSneezedOn = !toasted->IsShown() && Distance(marshmallows->object->WorldAt(), dragon->object->WorldAt()) < 0.9f;
            if (isSneezedOn) _fireAttackSFX.Play();
            if (isSneezedOn || IsAtTorch() || (isWoodBurning && IsAtFire(marshmallows->object))) Show(toasted);
        };
        marshmallows->onDragEnded += [this] {
            Vec2 at = marshmallows->object->WorldAt();
            if (toasted->IsShown() && _slimeAngry->IsShown() && Distance(at, _slime->WorldAt()) < 0.95f) Invite();
            if (Distance(at, dragon->object->WorldAt()) > 0.9f && !IsAtTorch() && !IsAtFire(marshmallows->object)) return;
            Answer(emily, toasted->IsShown() ? "marshmallows" : "_fire");
        };
        _shotArrow->onTriggerEnter2D += [this](Collider& other) {
            if (other.HasTag("Object")) Light();
            if (other.HasTag("CustomTag3") && isArrowBurning) ChaseAway();
        };
        _fire->OnEnter("CustomTag4", [this] {
            _fireAttackSFX.Play();
            LightWood();
        });
        _holder->OnEnter("CustomTag1", [this] {
            if (isWoodBurning) LightTorch();
            else if (isLit) LightWood();
        });
        _holder->OnEnter("CustomTag4", [this] {  // one sneeze is enough
            if (isLit) return;
            _fireAttackSFX.Play();
            LightTorch();
        });
        _holder->OnEnter("CustomTag3", [this] {  // without any arrow
            if (!isLit || !_slimeAngry->IsShown()) return;
            canShoot = false;
            ChaseAway();
        });
    }

    bool IsAtTorch() const {                     // the marshmallows
        SceneObject* torch = _litHolder->Part(0)->IsShown() ? _litHolder : _holder->object;
        return isLit && Distance(marshmallows->object->WorldAt(), torch->WorldAt()) < 0.9f;
    }

    bool IsAtFire(SceneObject* thing) const { return Distance(thing->WorldAt(), _fire->object->WorldAt()) < 1.3f; }

    void LightWood() {
        Show(_fire->object->Part(0));
        isWoodBurning = true;
        AnswerLater(_fire);
        fireLoopResult.Stop();                   // each sneeze would start one more
        fireLoopResult = _fireLoopSFX.Start();
    }

    void LightTorch() {
        Show(_holder->object->Part(0));
        isLit = true;
        AnswerLater(_holder);
        _igniteSFX.Play();
    }

    void Light() {
        if (std::exchange(isArrowBurning, true)) return;
        Show(_shotArrow->object->Part(0));
        _igniteSFX.Play();
    }

    Task<> Shoot() {
        if (!canShoot) co_return;
        canShoot = _shotArrow->Get<Dragger>()->isActive = false;
        _arrowSFX.Play();
        SceneObject* arrow = _shotArrow->object;
        co_await MoveTo(arrow, _arrowTarget->WorldAt(), 1);
        if (!isArrowBurning) {
            _splashSFX.Play();
            co_await FadeTo(arrow->Get<Picture>(), 0, 0.5f);
        }
        if (isArrowBurning) {                    // perhaps only since it is in him
            Hide(arrow);
            ChaseAway();
            co_return;
        }
        arrow->at = {0.6f, 0};
        FadeTo(arrow->Get<Picture>(), 1, 0.01f);
        canShoot = _shotArrow->Get<Dragger>()->isActive = true;
    }

    void Invite() {                              // kinder than any arrow
        canShoot = false;
        ReplaceWith(_slimeAngry, slimeHungry);
        ReplaceWith(_sadFace, _happyFace);
        _popSFX.Play();
        MoveTo(marshmallows, {1.2f, -0.75f}, 0.4f);      // out of his face
        Say(_slime, "Did you say BARBECUE?");
        Win(3);
    }

    Task<> ChaseAway() {
        if (IsOver || !_slimeAngry->IsShown()) co_return;
        if (std::exchange(canShoot, false)) Hide(_shotArrow);    // thrown by hand
        ReplaceWith(_slimeAngry, _slimeScared);
        Show(_slimeFire);
        _monsterPainSFX.Play();
        co_await Seconds(1);
        _slime->tilt = {0, 180};
        ReplaceWith(_sadFace, _happyFace);
        co_await MoveToX(_slime, 4, 1);
        Show(toasted);                           // he ran right past them
        Answer(emily, "_slime");
        Win(3.6f);
        co_await Seconds(1.2f);
        Hide(_slimeFire);                        // and off he was, as far as the next bush
        _slime->tilt = {};
        ReplaceWith(_slimeScared, slimeHungry);
        co_await MoveToX(_slime, 2.05f, 0.6f).SetEase(Ease::OutBack);
        Say(_slime, "Did you say BARBECUE?");
    }
};
