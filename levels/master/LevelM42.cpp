// Twelve boards in the colours of a shirt. Who wears it stands on her head.
#include "game/play/Level.h"

class LevelM42 : public MainLevelBase {
    FIELD(Color, red, blue, green);
    FIELD(std::vector<Toucher*>, touchers);
    FIELD(SceneObject*, acrobat);
    FIELD(CharacterAnimController*, emily);
    FIELD(SoundGroup, paintSFX, winSFX);

    std::vector<Drawable*> _spriteRenderers;
    Drawable* _held = nullptr;                   // the board on which a finger lies
    Vec2 _from;                                  // where it came down
    bool _isDrawing = false;

    void OnStart() override {
        for (Toucher* tile : touchers) {
            auto* board = _spriteRenderers.emplace_back(tile->Get<Drawable>());
            tile->onPress += [this, board] {
                _held = board;
                _from = Input::At();
                _isDrawing = false;
            };
            tile->onRelease += [this, board] {
                if (_held == board) _held = nullptr;
                if (IsOver || _isDrawing) return;
                Color& color = board->color;
                color = color == red ? blue : color == blue ? green : color == green ? red : color;
                paintSFX.Play();
                CheckWin();
            };
        }
    }

    // A finger drawn on over other boards paints them like the first. One that only slips doesn't.
    void OnFrame() override {
        if (IsOver || Time::delta == 0) return;
        if (IsPhoneTurned() && HasStripes(blue, red, green)) return CheckWin();   // also when it is turned afterwards
        if (!_held) return;
        for (auto& touch : Input::Touches())
            for (Drawable* board : _spriteRenderers) {
                if (Distance(touch.at, _from) < 0.7f || board == _held || !board->WorldBounds().Contains(touch.at)) continue;
                _isDrawing = true;
                if (board->color == _held->color) continue;
                board->color = _held->color;
                paintSFX.Play();
                CheckWin();
            }
    }

    bool HasStripes(Color top, Color middle, Color bottom) const {
        for (size_t i = 0; i < 12; ++i)
            if (_spriteRenderers[i]->color != (i < 4 ? top : i < 8 ? middle : bottom)) return false;
        return true;
    }

    static bool IsPhoneTurned() { return Input::Acceleration().y > 0.5f; }  // then she stands upright, and so do her stripes

    void CheckWin() {
        if (HasStripes(blue, red, green) && !IsPhoneTurned()) return Say(acrobat, "But I'm green on top!");
        if (!HasStripes(green, red, blue) && !HasStripes(blue, red, green)) return;
        winSFX.Play();
        TurnTo(acrobat, 0, 0.5f).SetEase(Ease::OutBack);
        MoveBy(acrobat, {0, -1.75f}, 0.5f);
        float ends = touchers[0]->object->at.y + touchers[8]->object->at.y;
        for (Toucher* board : touchers) MoveToY(board, ends - board->object->at.y, 0.7f).SetEase(Ease::InOutBack);   // the wall turns over with her
        emily->PlayAnim("dizzy");                // she has got used to it
        WaitAndDo(0.6f, [this] { Say(emily, "Help! Everything is upside down!"); });
        Win(1.8f);
    }
};
