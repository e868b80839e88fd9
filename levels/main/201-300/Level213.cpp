// Three wedding guests and a lawn sprinkler. They stop for ice cream only, and go on when it's gone.
#include "game/play/Level.h"

class Level213 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, humans, targets);
    FIELD(SceneObject*, _rain, _ice, chapel, spire, sprinkler);
    FIELD(Dragger*, stop, iceDragger);
    FIELD(Toucher*, thumb);
    FIELD(SoundGroup, _dolapSFX, _impactSFX, _slurpSFX);

    int totalHumans = 0;
    int _sprays = 0, _forgivenSpray = 0;
    bool _isCovered = false, _haveSeenSign = false;
    SceneObject* _licker = nullptr;              // who came last to the ice cream
    std::vector<Tween> _walks;

    void OnStart() override {
        Sprinkle();
        stop->onDragStarted += [this] { _isCovered = false; };
        stop->onDragEnded += [this] {            // a good lid, for one shower
            Vec2 away = stop->object->WorldAt() - sprinkler->WorldAt();
            if (std::abs(away.x) > 0.6f || std::abs(away.y) > 1.3f) {
                if (HasSign() && stop->object->WorldAt().y > -1.45f) MoveToY(stop, -1.45f, 0.2f);  // down to where they walk
                return;
            }
            _isCovered = true;
            Hide(_rain);
            MoveTo(stop, sprinkler->WorldAt() + Vec2{0, 0.3f}, 0.15f);
            Say(sprinkler, "Hey! Who turned off the light?");
        };
        iceDragger->onDragEnded += [this] {      // above their heads or at their feet it still comes to their noses
            bool isOnTable = Distance(_ice->WorldAt(), iceDragger->InitialPosition) < 0.3f;
            float y = _ice->WorldAt().y;
            if (!_licker && !isOnTable && (y > -1.3f || y < -2.4f)) MoveToY(_ice, std::clamp(y, -2.2f, -1.3f), 0.2f);
        };
        thumb->onPress += [this] { Hide(_rain); };
        thumb->onRelease += [this] { if (!IsOver) Answer(sprinkler, "poke"); };  // also to whoever wants to take it away
        for (size_t i = 0; i < humans.size(); ++i) {
            SceneObject* human = humans[i];
            auto* guest = human->Parts()[0];
            auto* person = guest->GetInParts<CharacterAnimController>()[0];
            _walks.push_back(MoveAlong(human, {targets[0]->WorldAt(), targets[1]->WorldAt()}, 10, PathKind::Straight).SetEase(Ease::Linear));
            _walks[i].OnComplete([this, human] { Arrive(human); });
            Vec2 place = person->object->at;
            auto* trigger = guest->Get<TriggerEmitter>();
            trigger->OnEnter("CustomTag2", [this, person] { StopWalking(person->object); });
            trigger->OnEnter("CustomTag1", [this, i, human, person, place](Collider& ice) {
                if (human->WorldAt().x > 0.9f) WaitAndDo(1.5f, [&ice] { Hide(ice.object); });  // safe, and nothing left of it
                MoveLocalTo(person, place - Vec2{0.55f * float(i), 0}, 0.3f);  // they queue
                if (!std::exchange(_licker, person->object)) Say(_licker, "Ooh! Strawberry!");
                _walks[i].Pause();
                person->PlayAnim("hungry");
            });
            trigger->OnExit("CustomTag1", [this, i, person, place] {
                if (IsOver) return;
                MoveLocalTo(person, place, 0.3f);
                _walks[i].Play();
                person->PlayAnim("walk");
            });
            trigger->OnEnter("CustomTag4", [this, person] {
                if (!stop->IsDragging && !_isCovered && !std::exchange(_haveSeenSign, true)) RunOver(person->object);
            });
            trigger->OnEnter("CustomTag3", [guest] { Hide(guest); });
        }
    }

    Task<> Sprinkle() {
        while (true) {
            ++_sprays;
            bool hasLid = _isCovered;
            if (hasLid) ShakePlace(stop, 1, {0.08f, 0.08f}, 10, 90, false);
            else if (thumb->IsPressing) Say(sprinkler, "Hey! Who turned off the light?");
            else Show(_rain);
            co_await Seconds(1);
            Hide(_rain);
            if (hasLid && _isCovered) ShootOff();
            if (_licker && _ice->IsShown() && !IsOver) EatUp();
            co_await Seconds(4);
            co_await ScaleToY(sprinkler, 0.6f, 0.9f);  // it takes a breath, so that all can see what comes
            ScaleToY(sprinkler, 1, 0.1f);
        }
    }

    bool HasSign() const { return stop->WayFromHome() > 0.5f; }

    void RunOver(SceneObject* guest) {
        Say(guest, "Nothing can stop love!");
        TurnTo(stop, -80, 0.4f).SetEase(Ease::OutBounce);
        MoveToY(stop, -2.9f, 0.4f).SetEase(Ease::InQuad);
    }

    void ShootOff() {
        _isCovered = stop->isActive = false;
        _haveSeenSign = true;
        _impactSFX.Play();
        MoveBy(stop, {0.5f, 9}, 1.1f);
        TurnBy(stop, 900, 1.1f);
        Say(sprinkler, "Pfff! Nobody stops ME!");
    }

    // It lasts as long as the rain. Who takes it away in time is as good.
    void EatUp() {
        for (Tween& walk : _walks)
            if (walk.IsActive() && !walk.IsPlaying()) {
                _slurpSFX.Play();
                Hide(_ice);
                return Say(_licker, "All gone! Where were we going?");
            }
    }

    void Arrive(SceneObject* human) {
        Hide(human);
        _dolapSFX.Play();
        if (++totalHumans != 3) return _ice->IsShown() && _licker ? Say(chapel, "Darling? Are you coming?") : void();
        Say(chapel, _licker ? "I do! Is there more ice cream?" : "Nothing can stop love!");
        Win(1.8f);
        Show(spire);
        ScaleTo(spire, 0, 0.5f).From().SetEase(Ease::OutBack);
    }

    void StopWalking(SceneObject* guest) {
        if (IsOver) return;
        // Who stopped them has the right idea, and only let them go a little late.
        if (_licker && (totalHumans == 2 || _forgivenSpray == 0 || _forgivenSpray == _sprays)) {
            _forgivenSpray = _sprays;
            return Say(guest, "Eek! A drop! Hurry up!");
        }
        for (Tween& walk : _walks) walk.Kill();
        for (SceneObject* human : humans)
            for (auto* person : human->GetInParts<CharacterAnimController>()) person->PlayAnim("wet");
        _impactSFX.Play();
        Say(guest, HasSign() ? "We saw the sign. But we're in love!" : "My dress! Why did nobody stop us?");
        Fail(0.5f);
    }
};
