// A space dog without mouth and nose. A mouth comes with something to eat, and a nose with something to smell.
#include "game/play/Level.h"

class Level386 : public MainLevelBase {
    FIELD(AstroDogAnimController*, _astro);
    FIELD(Toucher*, _bag);
    FIELD(Dragger*, _kraker, _rock, _flower);
    FIELD(SceneObject*, _krakerPos, _mouth, _nose, crumbs, paw);
    FIELD(Dragger*, clownNose, lipstick);
    FIELD(SceneObject*, kiss);
    FIELD(Toucher*, boneEnd);                // what sticks out of the bag
    FIELD(SceneObject*, saucer);             // speaks for him as long as he can't
    FIELD(TriggerEmitter*, _mouthTE, _noseTE);
    FIELD(SoundGroup, _trashSFX, _alienVoiceSFX, _alienSniffSFX, _honkSFX);

    Tween _jump;
    bool _isOpen = false;                    // the bag

    void OnStart() override {
        _astro->PlayAnim("level222_astrodog_idle");
        _bag->onPress += [this] { Rummage(); };
        _bag->onRelease += [this] {
            _bag->isActive = false;
            HandOver();
        };
        boneEnd->onRelease += [this] { HandOver(); };
        boneEnd->onPress += [this] { Rummage(); };
        _rock->onDragStarted += [this] {
            _flower->isActive = true;
            AnswerLater(_flower);
        };
        _rock->onDragEnded += [this] { _flower->object->Get<Picture>()->order = 5; };  // it may come to rest behind the flower, not on it
        _kraker->onDragStarted += [this] { _jump.Kill(); };       // who catches it has it
        Comment(_kraker, "To his face! Where a mouth would be.");
        Comment(_flower, "To his face! Where one would smell it.");
        Comment(_rock, "He isn't THAT hungry.");
        Comment(clownNose, "Nearly! But can he SMELL with it?");
        Comment(lipstick, "Nearly! But can he EAT with it?");
        clownNose->onDragEnded += [this] { if (IsAtFace(clownNose)) Wear(clownNose); };
        lipstick->onDragEnded += [this] { if (IsAtFace(lipstick) && !_mouth->IsShown()) Paint(); };
        _mouthTE->OnEnter("Object", [this] { Eat(); });
        _noseTE->OnEnter("Object2", [this](Collider& flower) {
            Give(_noseTE, _nose, _alienSniffSFX);
            _flower->CancelDrag(false);
            _flower->isActive = false;
            MoveTo(flower.object, paw->WorldAt(), 0.3f);         // he keeps it
        });
    }

    void Eat() {
        if (_mouth->IsShown()) return;
        Give(_mouthTE, _mouth, _alienVoiceSFX);
        ReplaceWith(_kraker, crumbs);
        Hide(kiss);
    }

    // Straight from the bag to his face, or into his hands.
    void HandOver() {
        if (IsOver || !Input::IsAt(_mouthTE, 1.8f)) return;
        _jump.Kill();
        Eat();
    }

    bool IsAtFace(Dragger* thing) const { return !IsOver && Distance(thing->object->WorldAt(), _astro->object->WorldAt() + Vec2{0, 2}) < 2; }

    // A clown's nose is one for a moment.
    Task<> Wear(Dragger* nose) {
        nose->isActive = false;
        nose->CancelDrag(false);
        _honkSFX.Play();
        co_await MoveTo(nose, _nose->WorldAt(), 0.15f);
        co_await Seconds(1.6f);
        _honkSFX.Play();
        co_await JumpTo(nose, nose->InitialPosition, 1.2f, 1, 0.6f);
        nose->isActive = true;
    }

    Task<> Paint() {
        Show(kiss);
        co_await Seconds(2.4f);
        Hide(kiss);
    }

    void Comment(Dragger* thing, const char* words) {
        thing->onDragEnded += [this, thing, words] {
            bool isTaken = !thing->object->IsShown() || !thing->isActive || (thing == _flower && _nose->IsShown())
                || (thing == _rock && (std::abs(thing->object->WorldAt().x) > 1.2f || thing->object->WorldAt().y < -1.8f));  // only put aside
            if (!IsOver && IsAtFace(thing) && !isTaken) Say(saucer, words);
        };
    }

    Task<> Rummage() {
        if (std::exchange(_isOpen, true)) co_return;
        _trashSFX.Play();
        ShakePlace(_bag, 0.5f, {0.01f, 0.01f}, 10, 90);
        co_await Seconds(0.5f);
        _kraker->object->Get<Picture>()->order = 8;
        _kraker->isActive = true;
        _jump = JumpTo(_kraker, _krakerPos->WorldAt(), 1, 1, 1);
    }

    void Give(TriggerEmitter* place, SceneObject* part, const SoundGroup& sound) {
        place->isActive = false;
        Show(part);
        sound.Play();
        if (!_nose->IsShown()) return Say(_astro, "Yum! But it smells of nothing.");
        if (!_mouth->IsShown()) return Say(saucer, _kraker->isActive ? "Now he smells that bone!" : "Now he smells the lunch in the bag!");
        _astro->PlayAnim("level279_astrodog_happy");
        WaitAndDo(0.8f, [this] { Say(_astro, "Sniff … is that ME?"); });
        WaitAndDo(2.2f, [this] {
            Say(saucer, "Yes. Bye!");
            MoveBy(saucer, {3, 2}, 1).SetEase(Ease::InBack);
        });
        Win(3.4f);
    }
};
