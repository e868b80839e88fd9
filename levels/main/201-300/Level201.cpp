// A cat behind the very words that tell the player to look for her.
#include "game/play/Level.h"

class Level201 : public MainLevelBase {
    FIELD(TrickyPlaceSetter*, setter);
    FIELD(Toucher*, _cat);
    FIELD(Dragger*, milk);
    FIELD(Picture*, _mask);
    FIELD(Collider*, question);                  // all of it can be pulled at, until the words are off
    FIELD(SoundGroup, _slideSFX, _meowSFX);

    void OnCreate() override {
        setter->OnPlaced += [this] {
            _slideSFX.Play();
            _cat->object->SetWorldAt(_mask->object->WorldAt());
            _cat->object->SetWorldZ(_mask->object->WorldZ() + 0.1f);
            auto* picture = _cat->Get<Picture>();        // between the question's card and the words
            picture->layer = _mask->layer;
            picture->order = _mask->order;
            _cat->onPress += [this] { ComeDown(); };     // also when she is to be carried to her milk
            auto* words = _mask->Get<Dragger>();
            words->onDragEnded += [this, words] {    // pushed only a little aside, or up, they would hide her again
                Vec2 at = _mask->object->WorldAt(), cat = _cat->object->WorldAt();
                if (Distance(at, words->InitialPosition) < 0.3f) return;
                question->SetEnabled(false);
                if (at.y > cat.y + 0.3f || Distance(at, cat) < 1.2f) MoveTo(_mask, {at.x, 1.9f}, 0.4f);
            };
            milk->onDragEnded += [this] {        // she has only drunk half of it
                if (milk->object->WorldAt().y < _cat->object->WorldAt().y - 1.4f) return;
                ComeDown();
                MoveTo(milk, milk->InitialPosition, 0.6f);
            };
            Show(_cat);
        };
    }

    void ComeDown() {
        if (IsOver) return;
        _meowSFX.Play();
        Win(0, _cat->object->WorldAt());
        JumpTo(_cat, {-1.1f, -0.95f}, 1, 1, 0.6f);
        ScaleTo(_cat, 3, 0.6f);
    }
};
