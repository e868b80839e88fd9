// Dinner by candlelight, with one match. What it has lit can light the other one, and shows who else sits at the table.
#include "game/play/Level.h"

// Each wick waits for a flame to touch it and decides by the flame's tag whether it catches. The
// match works once, and after that only a flame with the second tag can light a wick. Both ways
// end in Light, which counts the flames in _cnt, brightens the room and wins at the second.
class LevelD1 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _candleTEs);
    FIELD(std::vector<SceneObject*>, _candleFires);
    FIELD(Picture*, _match);
    FIELD(PictureName, _matchOff);
    FIELD(Shape*, darkness);
    FIELD(SceneObject*, joe, mary, joeWaiting, joeInLove, maryWaiting, maryInLove, hearts, moth, eyes, granny);
    FIELD(SoundGroup, _igniteSFX, _matchOutSFX);

    bool _matchOn = true;
    int _cnt = 0;

    void OnStart() override {
        for (size_t i = 0; i < _candleTEs.size(); ++i) {
            _candleTEs[i]->onTriggerEnter2D += [this, i](Collider& flame) {
                // A spent match fails here on _matchOn and then has no second tag to save it, so
                // it ends at the return below.
                if (flame.HasTag("CustomTag1") && _matchOn) {
                    _matchOutSFX.Play();
                    Hide(flame.object);
                    Hide(_candleTEs[i]);
                    _match->Become(_matchOff);
                    AnswerLater(_match->object->Parent());
                    _matchOn = false;
                } else if (!flame.HasTag("CustomTag2")) {
                    return;
                }
                Light(i);
            };
        }
    }

    void Light(size_t candle) {
        _igniteSFX.Play();
        Show(_candleFires[candle]);
        AnswerLater(_candleTEs[candle]->object->Parent());
        for (SceneObject* guest : {joe, mary}) AnswerLater(guest);
        // _cnt is still the old count here: the first flame finds 0 and leaves the darkness at
        // 0.25, the next one clears it.
        FadeTo(darkness, _cnt ? 0 : 0.25f, 0.4f);
        MoveTo(moth, _candleFires[candle]->WorldAt() + Vec2{0, 0.5f}, 1);
        if (++_cnt == 1) {
            ReplaceWith(eyes, granny);
            Say(granny, "Don't mind me! I always come along.");
        }
        // Tested for exactly 2, so that a further touch can't win again.
        if (_cnt != 2) return;
        for (TriggerEmitter* wick : _candleTEs) {            // two candles for two
            auto* candle = wick->object->Parent()->Get<Dragger>();
            // The winning candle is probably still in a finger, so the drag ends before the candle
            // goes home.
            candle->CancelDrag();
            candle->ResetPosition();
        }
        ReplaceWith(joeWaiting, joeInLove);
        ReplaceWith(maryWaiting, maryInLove);
        Show(hearts);
        Say(granny, "At last! Now I can see everything!");
        Win(2);
    }
};
