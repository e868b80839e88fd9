// Joe wants to dive where there is no water. Alyx cuts onions, and so there are tears enough.
#include "game/play/Level.h"

class LevelD6 : public MainLevelBase {
    FIELD(TriggerEmitter*, hole, bucket, onions);
    FIELD(Dragger*, spade);
    FIELD(SceneObject*, lawn, water, joe, _joeInWater, tear, cloud, rain, bucketful, alyx);
    FIELD(CharacterAnimController*, diver);
    FIELD(SceneObject*, flood);                  // now he cries, too
    FIELD(std::vector<SceneObject*>, alyxFaces);
    FIELD(SoundGroup, _panicSFX, _digSFX, _dripDropSFX, _diveSplashSFX, _screamSFX);

    bool _holeDone = false, _isRaining = false;
    int _totalDrops = 0;
    Vec2 _eye;                                   // where the tears come from

    void OnStart() override {
        _panicSFX.Play();
        _eye = tear->at;
        hole->OnEnter("CustomTag1", [this] {
            if (_holeDone) return;
            _holeDone = true;
            Show(hole->object->Part(0));
            Hide(lawn);
            _digSFX.Play();
        });
        spade->onDragEnded += [this] {           // wherever he digs, the cross says where
            if (!_holeDone && spade->object->WorldAt().y < -2 && spade->object->WorldAt().x < 1.2f) Dig();
        };
        hole->OnEnter("CustomTag2", [this] {
            if (_holeDone) TakeTear();
        });
        // The bucket carries what she cries, and the cloud can cry, too. Either fills the hole at one go.
        hole->OnEnter("CustomTag3", [this] {
            if (_holeDone && bucketful->IsShown()) Fill();
        });
        for (const char* wet : {"CustomTag4", "CustomTag2"}) bucket->OnEnter(wet, [this] {  // Alyx, or one of her tears
            if (bucketful->IsShown() || _totalDrops == 5) return;
            Show(bucketful);
            Say(alyx, "Do I cry THAT much?");
            AnswerLater(bucket);
            AnswerLater(cloud);
            _dripDropSFX.Play();
        });
        bucket->OnEnter("CustomTag5", [this] {   // the cloud, and what it rains
            if (!_isRaining || bucketful->IsShown()) return;
            Show(bucketful);
            AnswerLater(bucket);
            _dripDropSFX.Play();
        });
        onions->OnEnter("CustomTag5", [this] {
            if (!std::exchange(_isRaining, true)) Rain();
        });
    }

    Task<> Dig() {
        co_await MoveTo(spade, hole->object->WorldAt(), 0.2f);
        spade->ResetPosition();
    }

    Task<> TakeTear() {
        Show(water);
        if (++_totalDrops == 1) AnswerLater(hole->object->Part(0));
        if (_totalDrops < 3) Answer(hole->object->Part(0), "poke");
        _dripDropSFX.Play();
        auto* dragger = tear->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = false;
        Hide(tear);
        tear->at = _eye;
        ScaleTo(water, 0.4f + 0.12f * float(_totalDrops), 0.6f);
        if (_totalDrops == 5) {
            Dive();
            co_return;
        }
        co_await Seconds(0.05f);                 // quick hands are back at once
        Show(tear);
        dragger->isActive = true;
    }

    Task<> Rain() {
        Show(rain);
        Say(cloud, "Boohoo! Onions! On my day off!");
        co_await Seconds(1.5f);
        if (!_holeDone) {
            Answer(lawn, "tear");
            co_await Seconds(2.5f);              // time to dig, or to fetch the bucket
        }
        if (_holeDone) Fill();
        else Hide(rain), _isRaining = false;
    }

    void Fill() {
        if (_totalDrops >= 5) return;
        _totalDrops = 5;
        Hide(bucketful);
        Hide(tear);
        Show(water);
        _dripDropSFX.Play();
        ScaleTo(water, 1, 0.6f);
        Dive();
    }

    Task<> Dive() {
        _screamSFX.Play();
        ScaleTo(joe, 0.33f, 1);
        co_await MoveTo(joe, water->WorldAt(), 1);
        _diveSplashSFX.Play();
        ReplaceWith(joe, _joeInWater);
        ReplaceWith(alyxFaces[0], alyxFaces[1]);
        Win(3.4f);
        co_await Seconds(1.2f);
        diver->PlayAnim("crying");
        Show(flood);
        Say(diver, "My EYES! This is ONION water!");
    }
};
