// A man in a hurry: creased trousers, a crooked tie, and an iron.
#include "game/play/Level.h"

class Level208 : public MainLevelBase {
    FIELD(Swiper*, _tieBad);
    FIELD(SceneObject*, _tieGood, _pantTableWrinkleLeft, _pantTableWrinkleRight, _pantGood, _faceSad, _faceHappy, bride);
    FIELD(TriggerEmitter*, _table, _iron, _man);
    FIELD(Dragger*, _pantTable);
    FIELD(PictureName, _ironUp, _ironDown);
    FIELD(SoundGroup, _popSFX, _ironSFX);

    void OnStart() override {
        auto* iron = _iron->Get<Dragger>();
        _iron->Get<Collider>()->SetEnabled(false);
        _tieBad->onSwiped += [this] {
            ReplaceWith(_tieBad, _tieGood);
            _popSFX.Play();
            if (_pantGood->IsShown()) Leave();
            else Say(_man, "Straight! But it's still chilly.");
        };
        _table->OnEnter("CustomTag1", [this](Collider& trousers) {
            ReplaceWith(trousers.object, _pantTable);
            _iron->Get<Collider>()->SetEnabled(true);
            AnswerLater(_table);
            AnswerLater(_iron);
            _popSFX.Play();
        });
        iron->onDrag += [this] { _iron->Get<Picture>()->Become(_ironDown); };
        iron->onDragEnded += [this] { _iron->Get<Picture>()->Become(_ironUp); };
        _iron->OnEnter("CustomTag2", [this] { Smooth(_pantTableWrinkleRight); });
        _iron->OnEnter("CustomTag3", [this] { Smooth(_pantTableWrinkleLeft); });
        _man->OnEnter("CustomTag4", [this](Collider& trousers) {
            if (!_pantTable->isActive) return;
            ReplaceWith(trousers.object, _pantGood);
            _popSFX.Play();
            if (_tieGood->IsShown()) return Leave();
            AnswerLater(_man);
            Answer(_man, "poke");
        });
    }

    void Smooth(SceneObject* wrinkle) {
        Hide(wrinkle);
        _ironSFX.Play();
        if (_pantTableWrinkleLeft->IsShown() || _pantTableWrinkleRight->IsShown()) return;
        _pantTable->isActive = true;
        AnswerLater(_pantTable);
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
