// Four rockets that are to start together. Whose fuse is longest must be lit first.
#include "game/play/Level.h"

class LevelM31 : public MainLevelBase {
    FIELD(TriggerEmitter*, matchTriggerEmitter);
    FIELD(Dragger*, matchDragger);
    FIELD(CharacterAnimController*, grandpa);
    FIELD(SceneObject*, eighty, fifth, cheese);
    FIELD(std::vector<Collider*>, correctOrder);
    FIELD(std::vector<SceneObject*>, rockets);   // in the right order, too
    FIELD(std::vector<Line*>, fuses);
    FIELD(SoundGroup, fuseSFX, missSFX, startSFX, bangSFX);

    size_t _next = 0, _before = 0;               // and what it was when the match was taken
    Vec2 _flame;                                 // where it was a frame ago
    float _way = 0;                              // and how it moved, to the left or right
    std::map<Line*, Tween> _burning;

    void OnStart() override {
        for (Line* fuse : fuses) Unroll(*fuse);
        matchTriggerEmitter->OnEnter("CustomTag1", [this](Collider& fuse) {
            if (matchDragger->IsDragging) Light(fuse);
        });
        matchDragger->onDragStarted += [this] {
            _way = 0;
            _before = _next;
        };
        matchDragger->onDrag += [this] { LightInPassing(); };
        for (size_t i = 0; i < fuses.size(); ++i)
            fuses[i]->Get<Toucher>()->onRelease += [this, i] {   // the fuse may come to the match, too
                if (!correctOrder[i]->IsOn()) return;
                if (Input::IsAt(matchTriggerEmitter, 0.6f)) Light(*correctOrder[i]);
                else if (Input::IsAt(correctOrder[i], 0.4f)) Answer(matchDragger, "poke");  // the end is right
            };
        // Nobody passes a fuse too closely, but where the match is let go, a bit beside will do.
        matchDragger->onDragEnded += [this, home = matchDragger->object->WorldAt()] {
            LightAt(matchTriggerEmitter->object->WorldAt());
            if (_next != _before) matchDragger->object->SetWorldAt(home);   // at once, for quick fingers
        };
    }

    void LightAt(Vec2 flame) {
        for (Collider* fuse : correctOrder)
            if (fuse->IsOn() && Distance(fuse->object->WorldAt(), flame) < 0.5f) return Light(*fuse);
    }

    // All in one stroke: the fuses where the match turns back are meant, and not those on the way.
    void LightInPassing() {
        Vec2 flame = matchTriggerEmitter->object->WorldAt();
        float step = flame.x - _flame.x;
        if (step * _way < 0) LightAt(_flame);
        if (step != 0) _way = step;
        _flame = flame;
    }

    void Light(Collider& fuse) {
        if (IsOver) return;
        fuse.SetEnabled(false);
        FadeTo(fuse.Get<Drawable>(), 1, 0.2f);
        fuseSFX.Play();
        auto number = size_t(std::find(correctOrder.begin(), correctOrder.end(), &fuse) - correctOrder.begin());
        if (number != _next++) {
            Start(number, 0.8f);
            missSFX.Play();
            Say(grandpa, "Too early! All together!");
            Fail(1.8f);
        } else if (_next == correctOrder.size()) {
            startSFX.Play();
            for (size_t i = 0; i < rockets.size(); ++i) Start(i, 0.5f);
            grandpa->PlayAnim("cheering");
            WaitAndDo(1.3f, [this] { Show(eighty); });
            WaitAndDo(2, [this] { LeaveCellar(); });
            Win(3.4f);
        } else {
            Burn(number, 0.1f, 45);              // slowly enough for the others
            TurnBy(rockets[number], 5, 0.07f).SetLoops(FOREVER, Loop::Yoyo);   // it can hardly wait
            AnswerLater(fuses[number]);
            if (_next == 1) Say(grandpa, "Ooh, that one takes long!");
        }
    }

    Task<> LeaveCellar() {
        ReplaceWith(cheese, fifth);
        startSFX.Play();
        grandpa->PlayAnim("surprised");
        Say(grandpa, "My cheese!");
        co_await MoveBy(fifth, {0, 9}, 1.8f).SetEase(Ease::InQuad);
        Hide(fifth);
    }

    // As many points as it takes to burn from one to the next.
    static void Unroll(Line& fuse) {
        std::vector<Vec2> bends = std::exchange(fuse.line, {});
        for (size_t i = 0; i + 1 < bends.size(); ++i)
            for (float t = 0; t < 1; t += 0.05f)
                fuse.line.push_back(OnCurve(bends[i ? i - 1 : 0], bends[i], bends[i + 1], bends[std::min(i + 2, bends.size() - 1)], t));
        fuse.isCurved = false;
    }

    // The flame eats the fuse, up to so much of it.
    Tween Burn(size_t number, float rest, float seconds) {
        Line* fuse = fuses[number];
        Collider* flame = correctOrder[number];
        _burning[fuse].Kill();
        auto length = float(fuse->line.size());
        return _burning[fuse] = Animate(flame, length, std::max(length * rest, 1.0f), seconds, [fuse, flame](float left) {
                   fuse->line.resize(size_t(left));
                   flame->object->SetWorldAt(fuse->line.back());
               }).SetEase(Ease::Linear);
    }

    Task<> Start(size_t number, float burning) {
        SceneObject* rocket = rockets[number];
        co_await Burn(number, 0, burning);
        Hide(fuses[number]);
        Hide(correctOrder[number]);
        co_await MoveBy(rocket, {0, 1.9f - rocket->WorldAt().y + Random::Range(-0.6f, 0.2f)}, 0.8f).SetEase(Ease::InQuad);
        Hide(rocket->Part(0));
        Show(rocket->Part(1));
        bangSFX.Play();
    }
};
