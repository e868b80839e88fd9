// A cat loses all her hair when she is stroked. Rolled over it, she gets it back.
#include "game/play/Level.h"

class Level99 : public MainLevelBase {
    FIELD(Toucher*, catToucher);
    FIELD(TriggerEmitter*, catTriggerEmitter);
    FIELD(SceneObject*, quiff);                  // not all of it finds its old place
    FIELD(std::vector<SceneObject*>, tufts, furs);   // what lies around; what she has on again, bit by bit
    FIELD(SoundGroup, catSFX, hairSFX);

    static constexpr int LEAF_COUNT = 17;
    static constexpr float CLUMP = 0.25f;        // how far hair reaches for hair
    int _counter = 0;
    Tween _catTween;
    Sound _purr;

    static constexpr size_t FIRST = 6;           // tufts that fly while she is still stroked
    float _stroked = 0;                          // seconds; many short strokes count like a long one
    Vec2 _finger, _home;

    void OnCreate() override {
        _home = catToucher->object->WorldAt();
        catToucher->onPress += [this] {
            _purr = catSFX.Start();
            if (_stroked == 0) Say(catToucher, "Prrrr …");
            _catTween = ShakePlace(catToucher, 0.2f, {0.05f, 0.05f}, 10, 90).SetLoops(FOREVER, Loop::Yoyo);
        };
        catToucher->onRelease += [this] {
            _catTween.Kill();
            _purr.Stop();
        };
        catTriggerEmitter->Get<Dragger>()->onDragEnded += [this] {   // she sits down where there's room
            Vec2 at = catTriggerEmitter->object->WorldAt();
            if (IsOver) return;
            MoveTo(catTriggerEmitter, {std::clamp(at.x, -1.6f, 1.6f), std::clamp(at.y, -1.8f, _home.y)}, 0.3f).SetEase(Ease::InQuad);
            Answer(catTriggerEmitter, "poke");
        };
        catTriggerEmitter->OnEnter("CustomTag1", [this](Collider& tuft) { Gather(tuft.object); });
        for (SceneObject* tuft : tufts) {
            auto* dragger = tuft->Get<Dragger>();
            dragger->onDragEnded += [this, tuft, dragger] {  // tapped, it flies back to her
                if (dragger->WayFromHome() > 0.3f || !catTriggerEmitter->isActive) return;
                MoveTo(tuft, catTriggerEmitter->object->WorldAt(), 0.3f).OnComplete([this, tuft] { if (tuft->IsShown()) Gather(tuft); });
            };
        }
    }

    void OnFrame() override {
        if (Time::delta == 0) return;            // fingers on a popup stroke nobody
        if (Input::IsDown() && catTriggerEmitter->isActive && catTriggerEmitter->object->IsShown()) Clump(Input::At());
        Vec2 before = std::exchange(_finger, Input::At());
        bool isOnCat = Input::IsDown() && Distance(_finger, _home) < 1.2f;     // a stroke may begin beside her
        if (!(catToucher->IsPressing || isOnCat) || _stroked >= 3) return;
        bool isNew = Input::Touches().empty() || Input::Touches().front().phase == TouchPhase::Began;
        _stroked += std::max(Time::delta, isNew ? 0.2f : 0.35f * Distance(_finger, before));  // quick hands get there, too, and who pats her
        for (size_t i = 0; i < FIRST && _stroked > 0.4f * float(i + 1); ++i) Shed(tufts[i]);
        if (_stroked >= 3) Moult();
    }

    void Shed(SceneObject* tuft) {
        if (tuft->IsShown()) return;
        Show(tuft);
        MoveTo(tuft, catToucher->object->WorldAt(), 0.5f).From().SetEase(Ease::OutQuad);
    }

    Task<> Moult() {
        catTriggerEmitter->isActive = false;     // until her hair has flown off
        ReplaceWith(catToucher, catTriggerEmitter);
        _purr.Stop();
        for (SceneObject* tuft : tufts) Shed(tuft);
        co_await Seconds(0.6f);
        catTriggerEmitter->isActive = true;
    }

    // What a finger sweeps together hangs together, wherever it began.
    void Clump(Vec2 finger) {
        for (SceneObject* tuft : tufts) {
            Vec2 way = tuft->WorldAt() - finger;
            if (float far = Length(way); tuft->IsShown() && far > CLUMP && far < 0.6f) tuft->SetWorldAt(finger + way * (CLUMP / far));
        }
    }

    void Gather(SceneObject* tuft) {
        Hide(tuft);
        for (SceneObject* other : tufts)
            if (other->IsShown() && Distance(other->WorldAt(), tuft->WorldAt()) < 2 * CLUMP) Gather(other);
        hairSFX.Play();
        size_t dressed = size_t(++_counter) * furs.size() / LEAF_COUNT;
        for (size_t i = 0; i < dressed; ++i) Show(furs[i]);
        if (_counter < LEAF_COUNT) return;
        catToucher->isActive = false;
        catToucher->object->SetWorldAt(catTriggerEmitter->object->WorldAt());
        ReplaceWith(catTriggerEmitter, catToucher, true);
        ScaleTo(catToucher, 1.15f, 0.3f).SetEase(Ease::OutBack);  // fluffier than before
        Show(quiff);
        JumpTo(catToucher, _home, 0.5f, 1, 0.5f);
        Answer(catToucher, "poke");
        Win(2);
    }
};
