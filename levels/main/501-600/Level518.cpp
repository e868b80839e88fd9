// A mummy that no arrow gets through, and the loose end of its bandage.
#include "game/play/Level.h"

class Level518 : public MainLevelBase {
    FIELD(TriggerEmitter*, door);
    FIELD(Dragger*, paper);
    FIELD(Picture*, paperSprite);
    FIELD(Toucher*, crossbow, archer);           // he shoots as well when he is tapped, once it makes sense
    FIELD(std::vector<Toucher*>, bandages);      // pulled anywhere else than at the loose end
    FIELD(CharacterAnimController*, kevin);
    FIELD(SceneObject*, joe, zombie, arrow, mummy, joeHappy, joeAngry, arrowTarget);
    FIELD(SoundGroup, shotSFX, spinSFX, slamSFX, laughSFX);

    bool _isMummyUnwrapped = false, _hasPulled = false;
    Vec2 _arrowStartPos;

    void OnStart() override {
        _arrowStartPos = arrow->WorldAt();
        door->OnEnter("CustomTag1", [this] {
            if (std::exchange(door->isActive, false)) Unwrap();
        });
        crossbow->onPress += [this] { Shoot(); };
        archer->onPress += [this] { if (crossbow->isActive) Shoot(); };
        paper->onDragEnded += [this] {
            if (!door->isActive) return;
            if (crossbow->isActive && Distance(paper->object->WorldAt(), crossbow->object->WorldAt()) < 0.9f) {
                ShootAway();
                return;
            }
            if (std::exchange(_hasPulled, false)) AskForBang();
        };
        paper->onDrag += [this] {                // also who winds it off round the mummy, and ends where he began
            _hasPulled |= Distance(paper->object->WorldAt(), paperSprite->object->WorldAt()) > 1;
        };
        for (Toucher* bandage : bandages)
            bandage->onRelease += [this] {
                if (!door->isActive && crossbow->isActive && Input::At().x > 0.5f) Shoot();     // he's brought to the arrow
                if (!door->isActive || !paper->isActive) return;
                if (door->Get<Collider>()->Contains(Input::At())) MoveTo(paper, Input::At(), 0.3f);
                else if (!Input::IsAt(paperSprite, 1.2f)) AskForBang();
            };
    }

    void OnAfterFrame() override {
        Vec2 way = paperSprite->object->WorldAt() - paper->object->WorldAt();
        paperSprite->object->turn = AngleOf(way);
        paperSprite->SetSize({std::max(0.1f, Length(way)), paperSprite->Size().y});
    }

    Task<> Unwrap() {
        paper->CancelDrag(false);
        paper->isActive = false;
        archer->isActive = true;
        slamSFX.Play();
        co_await Seconds(0.2f);
        spinSFX.Play();
        co_await ScaleToX(mummy, -0.55f, 0.1f).SetEase(Ease::Linear).SetLoops(18, Loop::Yoyo);
        ReplaceWith(mummy, zombie, false);
        _isMummyUnwrapped = true;
        AnswerLater(zombie->Parent());
        AnswerLater(joe);
        MoveToY(paper, -3.1f, 0.5f).SetEase(Ease::InQuad);
        MoveToY(paperSprite, -3.1f, 0.5f).SetEase(Ease::InQuad);
        Say(zombie, "Brrr! Who did that?");
        co_await Seconds(2);
        if (!IsOver && crossbow->isActive) Say(joe, "Is he STILL arrow-proof?");
    }

    void AskForBang() { Say(mummy, "Mph! Too gentle. It takes something with a BANG."); }

    // The loose end, tied to an arrow, finds the door as well.
    Task<> ShootAway() {
        crossbow->isActive = false;
        paper->isActive = false;
        shotSFX.Play();
        MoveTo(paper, door->object->WorldAt(), 0.5f).SetEase(Ease::Linear);
        co_await MoveTo(arrow, door->object->WorldAt(), 0.5f).SetEase(Ease::Linear);
        if (std::exchange(door->isActive, false)) Unwrap();
        co_await Seconds(0.5f);
        arrow->SetWorldAt(_arrowStartPos);       // the next one
        crossbow->isActive = true;
    }

    Task<> Shoot() {
        crossbow->isActive = false;
        if (!door->isActive) co_await Until([this] { return _isMummyUnwrapped; });     // it's still spinning
        shotSFX.Play();
        co_await MoveTo(arrow, arrowTarget->WorldAt(), 0.5f).SetEase(Ease::Linear);
        if (!_isMummyUnwrapped) {
            Say(mummy, "Mph. (Missed.)");
            arrow->SetWorldAt(_arrowStartPos);
            crossbow->isActive = true;
            co_return;
        }
        ReplaceWith(joeAngry, joeHappy, false);
        SceneObject* stand = zombie->Parent();
        arrow->SetParent(stand);
        laughSFX.Play();
        Say(zombie, "Hee hee! That tickles!");
        kevin->PlayAnim("flying");                   // on his back he kicks with all he has
        TurnTo(stand, 90, 1);
        Win(1);
    }
};
