// Four monkeys, and one of them hides something behind his back.
#include "game/play/Level.h"

class Level511 : public MainLevelBase {
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(std::vector<Toucher*>, wrongs);
    FIELD(Toucher*, correct, monkey1);
    FIELD(std::vector<SceneObject*>, lianas);
    FIELD(CharacterAnimController*, king);
    FIELD(SceneObject*, booty);
    FIELD(std::vector<SceneObject*>, secrets);     // what the others have hidden
    FIELD(SoundGroup, monkeySFX, dropSFX);

    std::set<SceneObject*> _pulled;              // so far
    float _way = 0;                              // of the finger, to and fro
    Vec2 _beganAt, _wasAt;
    int _teased = 0;                             // so often the thief was asked
    std::set<Toucher*> _asked;                   // whoever is asked twice is cross
    double _askedAt = 0;

    void OnCreate() override {
        shakeDetector->onShake += [this](auto&&...) { Drop(); };
        for (Toucher* monkey : wrongs) {
            monkey->onPress += [this, monkey] {
                if (IsOver || (_asked.contains(monkey) && Time::now < _askedAt + 0.8)) return;  // a double tap asks once
                _askedAt = Time::now;
                monkeySFX.Play();
                static constexpr const char* denials[] = {"Me? Search me! Ask me again, and you'll see!", "Not me! Ask the others!", "Bananas? I'm on a diet!"};
                bool isFirst = _asked.insert(monkey).second;
                Say(monkey, isFirst ? denials[shakeDetector->isActive ? _asked.size() - 1 : 1] : "I TOLD you!");
                if (!isFirst) Fail(0);
            };
        }
        monkey1->onPress += [this] {             // who doesn't leave him alone makes him lose his grip
            if (++_teased == 3) Drop();
        };
        correct->onPress += [this] { Find(); };
        king->object->GetOrAdd<Toucher>()->onRelease += [this] {     // who takes him to it has found it, too
            if (correct->object->IsShown() && Input::IsAt(booty, 0.8f)) Find();
        };
    }

    void Find() {
        if (IsOver) return;
        king->PlayAnim("cheering");
        JumpTo(booty, king->object->WorldAt() + Vec2{0.55f, 1.1f}, 1, 1, 0.5f);
        Say(king, "MY BANANA!");
        Call();
    }

    void OnFrame() override {
        if (Input::orientation == Orientation::UpsideDown) Drop();   // that shakes him, too
        if (!Input::Touches().empty()) {
            if (Input::Touches().front().phase == TouchPhase::Began) {
                _beganAt = _wasAt = Input::At();
                _way = 0;
            }
            for (SceneObject* liana : lianas)        // a quick wipe goes over several at once
                if (Input::At().y > 0.9f && (liana->at.x - _wasAt.x) * (liana->at.x - Input::At().x) <= 0) _pulled.insert(liana);
            _way += Distance(Input::At(), _wasAt);
            _wasAt = Input::At();
            if (_way - Distance(_wasAt, _beganAt) > 1.5f) Drop();  // shaken by hand
        }
        for (auto& touch : Input::Touches())
            for (SceneObject* liana : lianas)
                if (touch.at.y > 0.9f && std::abs(touch.at.x - liana->at.x) < 0.3f) _pulled.insert(liana);
        if (_pulled.size() == lianas.size() || (_pulled.size() > 1 && Input::Touches().size() > 1)) Drop();   // all at once
    }

    Task<> Call() {
        Win(3);
        co_await Seconds(1.3f);
        king->PlayAnim("happy_idle");
        MoveTo(booty, king->object->WorldAt() + Vec2{0.5f, 1.1f}, 0.3f);      // to his ear
        TurnTo(booty, -15, 0.3f);
        Say(king, "Hello, Mum? I've found my phone!");
    }

    void Drop() {
        if (!std::exchange(shakeDetector->isActive, false)) return;
        ReplaceWith(monkey1, correct, false);
        ShowAll(secrets);
        AnswerLater(king);
        dropSFX.Play();
    }
};
