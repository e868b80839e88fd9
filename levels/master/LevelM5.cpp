// Four animals have hidden the pieces of a puzzle where nobody sees them: on something of the same colour.
#include "game/play/Level.h"

class LevelM5 : public MainLevelBase {
    struct PuzzleObject {
        FIELD(Vec2, bigScale) = {1, 1};
        FIELD(SceneObject*, puzzleTransform, PlacedPiece, DraggingPiece, DraggingObjectView);
        FIELD(Dragger*, PuzzleDragger);
        FIELD(Picture*, FirstObjectView);
    };
    FIELD(TriggerEmitter*, greenPiecePlaceTE, yellowPiecePlaceTE, whitePiecePlaceTE, pinkPiecePlaceTE);
    FIELD(PuzzleObject, greenPiece, yellowPiece, pinkPiece, whitePiece);
    FIELD(SceneObject*, whitePieceDraggingView, cat, catPiece, catPlace);
    FIELD(std::vector<SceneObject*>, friends);
    FIELD(SoundGroup, growSFX, placeSFX);

    bool _isCaught = false;
    bool greenPiecePlaced = false, whitePiecePlaced = false, yellowPiecePlaced = false, pinkPiecePlaced = false;

    void OnStart() override {
        for (auto* piece : {&greenPiece, &yellowPiece, &pinkPiece, &whitePiece}) {
            piece->PuzzleDragger->onDragStarted += [this, piece] {
                if (piece != &whitePiece) {
                    piece->FirstObjectView->SetEnabled(false);
                    Show(piece->DraggingObjectView);
                } else {
                    Show(whitePieceDraggingView);
                }
                ScaleTo(piece->puzzleTransform, piece->bigScale, 0.4f);
                growSFX.Play();
                size_t owner = piece == &greenPiece ? 0 : piece == &yellowPiece ? 1 : piece == &pinkPiece ? 2 : 3;
                Answer(friends[owner], "frame");
            };
            piece->PuzzleDragger->onDragEnded += [piece] { Tweens::Kill(piece->puzzleTransform); };
        }
        Take(greenPiecePlaceTE, "CustomTag1", greenPiece, greenPiecePlaced);
        Take(yellowPiecePlaceTE, "CustomTag2", yellowPiece, yellowPiecePlaced);
        Take(pinkPiecePlaceTE, "CustomTag3", pinkPiece, pinkPiecePlaced);
        Take(whitePiecePlaceTE, "CustomTag4", whitePiece, whitePiecePlaced);
    }

    void Take(TriggerEmitter* place, const char* tag, PuzzleObject& piece, bool& isPlaced) {
        place->waitsForDrop = true;              // its Snapper is there for who taps the piece, and then the place
        place->OnEnter(tag, [this, place, &piece, &isPlaced] {
            if (isPlaced) return;
            isPlaced = true;
            piece.PuzzleDragger->CancelDrag();
            piece.PuzzleDragger->isActive = false;
            TurnTo(piece.puzzleTransform, 0, 0.1f);
            MoveTo(piece.puzzleTransform, place->object->WorldAt(), 0.1f).OnComplete([&piece] { ReplaceWith(piece.DraggingPiece, piece.PlacedPiece); });
            ScaleTo(piece.puzzleTransform, piece.bigScale, 0.4f);
            placeSFX.Play();
            if (!greenPiecePlaced || !whitePiecePlaced || !yellowPiecePlaced || !pinkPiecePlaced) return;
            Confess();
        });
    }

    // One piece is still missing, and everybody looks at the cat.
    Task<> Confess() {
        auto* suspect = cat->Get<Toucher>();
        suspect->isActive = true;
        for (auto* one : {cat, catPlace}) one->Get<Toucher>()->onPress += [this] { _isCaught = true; };
        for (auto* friendly : friends) JumpBy(friendly, {}, 0.5f, 3, 1.2f);
        Say(friends[2], "Oink! One is still missing. Who's that quiet over there?");
        for (float waited = 0; !_isCaught && waited < 6; waited += 0.1f) co_await Seconds(0.1f);
        suspect->isActive = false;
        Win(2.8f);
        JumpBy(cat, {}, 0.7f, 1, 0.5f);          // what she was sitting on
        Show(catPiece);
        Answer(cat, "frame");
        co_await Seconds(1.2f);
        ScaleTo(catPiece, 1, 0.6f);
        co_await JumpTo(catPiece, catPlace->WorldAt(), 0.5f, 1, 0.6f);
        Hide(catPlace);
        placeSFX.Play();
    }
};
