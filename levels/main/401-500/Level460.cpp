// A full moon makes a werewolf. With the knot of a balloon the moon is one, too, and it flies away. Pricked it does as well.
#include "game/play/Level.h"

// Turns the moon into a balloon that flies off, which changes the werewolf back. There are two
// ways: the knot is brought to the moon, or the moon is pricked. Each starts its own flight and
// then calls LetFly, which closes the moon to further input and plays the shared ending. OnFrame
// keeps the knot on the balloon while that is carried about.
class Level460 : public MainLevelBase {
    FIELD(ZaffiAnimController*, _zaffi);
    FIELD(DrZaradAnimController*, _drZarad);
    FIELD(TriggerEmitter*, _moon);
    FIELD(SceneObject*, _moonImage, _moonPiece, _werewolf, _flamelessExplosion, _balloon);
    FIELD(Dragger*, _baloonPieceBottom, razor);
    FIELD(SoundGroup, _wolfPainSFX, _slideWhistleSFX, _suckPopSFX, _femaleSighSFX, _hissSFX);

    bool _isPinched = false;
    Vec2 _balloonHome, _knotBelow;

    void OnStart() override {
        _zaffi->PlayAnim("level228_zaffi_scared");
        _wolfPainSFX.Play();
        _baloonPieceBottom->onDragStarted += [this] {
            // Away from the balloon, the knot isn't squeezed when the balloon shrinks below.
            _baloonPieceBottom->object->SetParent(object);
            _hissSFX.Play();
            ScaleTo(_balloon, {0.7f, 0.75f}, 1);
        };
        _baloonPieceBottom->onPositionReset += [this] { ScaleTo(_balloon, 1, 0.3f); };
        _moon->Get<Pincher>()->onPinch += [this](float size) {
            // Speaks once at either end of the pinch. The flag is released between 0.3 and 0.7, so
            // trembling fingers near 0 or 1 don't repeat the line.
            if (size == 0 && !std::exchange(_isPinched, true)) Say(_moon, "Squeak! I'm holding my tummy in already!");
            if (size == 1 && !std::exchange(_isPinched, true)) Say(_moon, "Squeak! Even MORE? I'll burst!");
            if (size > 0.3f && size < 0.7f) _isPinched = false;
        };
        // The whole balloon can be carried about, too, with its knot.
        _balloonHome = _balloon->WorldAt();
        // Measured while both are still at home; OnFrame adds it to wherever the balloon is.
        _knotBelow = _baloonPieceBottom->object->WorldAt() - _balloonHome;
        _moon->OnEnter("Object", [this] {
            ReplaceWith(_baloonPieceBottom, _moonPiece);
            MoveBy(_moon, {0, 10}, 4).SetEase(Ease::InSine).SetDelay(1);  // time to see that it's a balloon now
            MoveAlong(_balloon, {{-0.4f, 1.4f}, {-2, 0.4f}, {-0.9f, -0.6f}, {-4, 2.5f}}, 1.4f);
            LetFly("A knot? Then I'm a BALLOON! Wheee!");
        });
        _moon->OnEnter("CustomTag1", [this] { Prick(); });
        razor->onDrag += [this] {                    // a cut right through
            // Checked along the drag and not just at its end. LetFly clears isActive before its
            // first wait, so the next bit of the same cut does nothing.
            if (_moon->isActive && Distance(razor->object->WorldAt(), _moon->object->WorldAt()) < 0.6f) Prick();
        };
    }

    void OnFrame() override {
        // With the balloon at home the knot is left alone, or it could never be pulled off. The
        // small margin allows for rounding.
        if (!_moon->isActive || Distance(_balloon->WorldAt(), _balloonHome) <= 0.001f) return;
        _baloonPieceBottom->object->SetWorldAt(_balloon->WorldAt() + _knotBelow);
    }

    void Prick() {
        _hissSFX.Play();
        MoveAlong(_moon, {{-0.9f, 0.2f}, {-1.8f, 1.4f}, {-0.4f, 1.9f}, {0.9f, 0.3f}, {0.2f, -0.9f}, {-1.2f, 0.6f}, {1, 6}}, 2.6f);
        LetFly("PFFFFFFFFFFT!");
        // After LetFly, which has ended the drag by then; otherwise finger and tween would both
        // move the razor.
        MoveTo(razor, razor->InitialPosition, 0.6f);
    }

    Task<> LetFly(const char* moonSays) {
        _moon->isActive = _moon->Get<Pincher>()->isActive = false;
        for (Dragger* held : {_balloon->Get<Dragger>(), razor}) {
            held->CancelDrag(held == razor);
            held->isActive = false;
        }
        _slideWhistleSFX.Play();
        ScaleTo(_moonImage, {0.5f, 1}, 2).SetEase(Ease::InSine);
        Say(_moon, moonSays);
        co_await Seconds(1.8f);
        Say(_werewolf, "Hey! My moon!");
        // Together with the wait before, 2.6 seconds, as long as the flight in Prick: he changes
        // when the pricked moon is gone.
        co_await Seconds(0.8f);
        Show(_flamelessExplosion);
        ReplaceWith(_werewolf, _drZarad);
        _suckPopSFX.Play();
        _drZarad->PlayAnim("level228_drzanth_surprised");
        _zaffi->PlayAnim("level228_zaffi_relieved");
        _femaleSighSFX.Play(0.2f);
        co_await Seconds(1.5f);
        _drZarad->PlayAnim("happy_idle");
        Say(_drZarad, "Woof! … I mean: good evening.");
        Win(1.2f);
    }
};
