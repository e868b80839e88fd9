// A man among geese. They come nearer for as long as he runs, and waddle home whenever he stands.
#include "game/play/Level.h"

class Level416 : public MainLevelBase {
    FIELD(TriggerEmitter*, _guy);
    FIELD(std::vector<SceneObject*>, _zombies);  // geese by now
    FIELD(SceneObject*, _sadFace, _happyFace, hostess);
    FIELD(Dragger*, bread);
    FIELD(SoundGroup, _zombieSFX, _screamSFX);
    FIELD(float, zombieSpeed) = 1.2f;

    bool dragging = false;
    static constexpr float MAN_SPEED = 1.8f;
    Vec2 _manWas;
    size_t _stops = 0;
    std::vector<Vec2> _homes;                    // of the geese

    void OnStart() override {
        _manWas = _guy->object->WorldAt();
        for (SceneObject* goose : _zombies) _homes.push_back(goose->WorldAt());
        auto* dragger = _guy->Get<Dragger>();
        dragger->onDragStarted += [this] {
            _zombieSFX.Play();
            dragging = true;
            for (SceneObject* goose : _zombies) {
                goose->scale = {1, 1};
                goose->turn = 0;
            }
        };
        dragger->onDragEnded += [=, this] {
            dragging = false;
            if (!dragger->isActive || IsOver) return;
            if (_guy->object->WorldAt().y > -0.2f) MoveToY(_guy, 0.6f, 0.5f);  // on the doorstep
            else Pretend();
        };
        bread->onDragEnded += [this] {           // laid before them, or somewhere else
            if (bread->WayFromHome() < 0.3f || Distance(bread->object->WorldAt(), _guy->object->WorldAt()) < 1) return;
            Answer(std::ranges::min(_zombies, {}, [this](SceneObject* goose) { return Distance(goose->WorldAt(), bread->object->WorldAt()); }), "bread");
        };
        _guy->OnEnter("CustomTag2", [=, this] {
            if (IsOver) return;
            dragging = dragger->isActive = false;
            dragger->CancelDrag(false);
            Welcome();
        });
        _guy->OnEnter("CustomTag1", [=, this](Collider& goose) {
            if (IsOver) return;
            dragging = dragger->isActive = false;
            _screamSFX.Play();
            Say(goose.object, "HONK! Got you!");
            Fail(0);
        });
    }

    // Safe at last. Whose house is it, by the way?
    Task<> Welcome() {
        Win(2.5f);
        ReplaceWith(_sadFace, _happyFace, false);
        Say(_guy, "Phew!");
        co_await Seconds(1);
        Show(hostess);
        _zombieSFX.Play();
        ReplaceWith(_happyFace, _sadFace, false);
        Say(hostess, "HONK! Tea?");
        co_await MoveBy(hostess, {0, 0.6f}, 0.3f);
    }

    // Who, they? After him?
    void Pretend() {
        constexpr std::array WORDS{"What? We're smelling the tulips.", "La la la …", "Lovely weather, isn't it?"};
        constexpr std::array POSES{-55.0f, 180.0f, 30.0f};
        if (Distance(_zombies[0]->WorldAt(), _homes[0]) > 0.05f) {
            Say(_zombies[_stops % 4], WORDS[_stops % 3]);
            _zombies[_stops % 4]->turn = POSES[_stops % 3];
        } else Answer(_guy, "poke");
        ++_stops;
        for (SceneObject* goose : _zombies) goose->scale = {-1, 1};  // with their backs to him
    }

    // However fast the finger is, he runs at his own pace.
    void OnAfterFrame() override {
        if (IsOver) return;
        Vec2 way = _guy->object->WorldAt() - _manWas;
        float step = std::min(Length(way), MAN_SPEED * Time::delta);
        _manWas += Normalized(way) * step;
        _guy->object->SetWorldAt(_manWas);
        bool isRunning = dragging && step > 0.001f;
        for (size_t i = 0; i < _zombies.size(); ++i) {
            Vec2 goal = isRunning ? _manWas : _homes[i], to = goal - _zombies[i]->WorldAt();
            _zombies[i]->SetWorldAt(_zombies[i]->WorldAt() + Normalized(to) * std::min(Length(to), zombieSpeed * Time::delta));
        }
    }
};
