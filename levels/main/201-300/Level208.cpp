// A man in a hurry: creased trousers, a crooked tie, and an iron. But no belt.
#include "game/play/Level.h"

class Level208 : public MainLevelBase {
    FIELD(Swiper*, _tieBad, _tieGood);
    FIELD(Toucher*, _pantGood);
    FIELD(SceneObject*, _pantTableWrinkleLeft, _pantTableWrinkleRight, _faceSad, _faceHappy, belt, bride);
    FIELD(TriggerEmitter*, _table, _iron, _man);
    FIELD(Dragger*, _pantTable);
    FIELD(PictureName, _ironUp, _ironDown);
    FIELD(SoundGroup, _popSFX, _ironSFX);

    bool _isSlipping = false;

    void OnStart() override {
        auto* iron = _iron->Get<Dragger>();
        _tieBad->onSwiped += [this] {
            if (_isSlipping) return Tie();
            ReplaceWith(_tieBad, _tieGood);
            _popSFX.Play();
            Say(_man, "Straight! But it's still chilly.");
        };
        _tieGood->onSwiped += [this] { _isSlipping ? Tie() : Say(_man, "Leave it! It's straight!"); };
        for (Swiper* tie : {_tieBad, _tieGood}) tie->Get<Toucher>()->onClick += [this] { Tie(); };
        _pantGood->onPress += [this] {           // pulled up, for a moment
            if (!_isSlipping) return;
            MoveLocalToY(_pantGood, 0.44f, 0.25f).OnComplete([this] { Slip(); });
            Say(_man, "They won't stay! I need something long and thin!");
        };
        _table->OnEnter("CustomTag1", [this](Collider& trousers) {
            ReplaceWith(trousers.object, _pantTable);
            AnswerLater(_table);
            AnswerLater(_iron);
            _popSFX.Play();
        });
        iron->onDrag += [this] { _iron->Get<Picture>()->Become(_ironDown); };
        iron->onDragEnded += [this] { _iron->Get<Picture>()->Become(_ironUp); };
        _iron->OnEnter("CustomTag1", [](Collider& trousers) {
            if (trousers.Get<Dragger>()->IsDragging) Answer(trousers.object, "_iron");  // brought to it in the air
        });
        _iron->OnEnter("CustomTag2", [this] { Smooth(_pantTableWrinkleRight); });
        _iron->OnEnter("CustomTag3", [this] { Smooth(_pantTableWrinkleLeft); });
        _man->OnEnter("CustomTag4", [this](Collider& trousers) {
            if (!_pantTable->isActive) return;
            ReplaceWith(trousers.object, _pantGood);
            _popSFX.Play();
            AnswerLater(_man);
            Answer(_man, "poke");
            _isSlipping = true;
            WaitAndDo(0.5f, [this] { Slip(); });
            WaitAndDo(14, [this] { Tie(); });     // the taxi hoots, and he has an idea
        });
    }

    void Smooth(SceneObject* wrinkle) {
        Hide(wrinkle);
        _ironSFX.Play();
        if (_pantTableWrinkleLeft->IsShown() || _pantTableWrinkleRight->IsShown()) return;
        _pantTable->isActive = true;
        AnswerLater(_pantTable);
    }

    void Slip() {
        if (_isSlipping) MoveLocalToY(_pantGood, 0.17f, 0.3f).SetEase(Ease::OutBounce);
    }

    // What hangs round his neck is long and thin.
    void Tie() {
        if (!std::exchange(_isSlipping, false)) return;
        Hide(_tieBad);
        ReplaceWith(_tieGood, belt);
        _popSFX.Play();
        MoveLocalToY(_pantGood, 0.44f, 0.25f);
        Leave();
    }

    void Leave() {
        ReplaceWith(_faceSad, _faceHappy);
        Say(_man, "Off to my wedding!");
        Win(3.2f);
        WaitAndDo(1.2f, [this] {
            Show(bride);
            MoveToX(bride, 1.2f, 0.6f).OnComplete([this] { Say(bride, "There you are! The cake is gone!"); });
        });
    }
};
