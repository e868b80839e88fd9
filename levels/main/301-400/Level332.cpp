// 8 + 1 = 1 laid out of matches. Three of them put it right, and a cheat does, too.
#include "game/play/Level.h"

class Level332 : public MainLevelBase {
    FIELD(TriggerEmitter*, triggerPlace1, triggerPlace2, triggerPlace3);
    FIELD(Dragger*, specialMatch1, specialMatch2);
    FIELD(std::vector<Dragger*>, matches);   // the others
    FIELD(SceneObject*, equals);
    FIELD(std::vector<SceneObject*>, flames);
    FIELD(CharacterAnimController*, teacher, pupil);
    FIELD(SoundGroup, lightSFX, fireSFX);

    static constexpr size_t LOWER_LEFT_OF_8 = 1, MIDDLE_OF_8 = 4;
    bool succeed = false;
    int _mistakes = 0;
    TriggerEmitter* snappingTransform = nullptr;

    void OnCreate() override {
        Watch(triggerPlace1, "CustomTag1");
        Watch(triggerPlace2, "CustomTag1");
        Watch(triggerPlace3, "CustomTag2");
        for (Dragger* match : matches) match->onDragEnded += [this, match] { Refuse(match); };
        for (Dragger* match : {specialMatch1, specialMatch2}) match->onDragEnded += [this, match] {
            if (!succeed) return Refuse(match);
            Hide(match);
            snappingTransform->Get<Picture>()->SetEnabled(true);
            lightSFX.Play();
            Finish(match == specialMatch2 ? "6 + 1 = 7? That isn't in my book!"
                 : snappingTransform == triggerPlace1 ? "8 - 7 = 1? That isn't in my book!" : "8 - 1 = 7. Just as in my book!");
        };
    }

    void Watch(TriggerEmitter* place, const char* tag) {
        place->Get<Picture>()->SetEnabled(false);
        place->OnEnter(tag, [this, place] {
            succeed = true;
            snappingTransform = place;
        });
        place->OnExit(tag, [this] { succeed = false; });
    }

    void Refuse(Dragger* match) {
        Vec2 at = match->object->WorldAt();
        if (IsOver || Distance(at, match->InitialPosition) < 0.3f) return;
        if (Distance(at, equals->WorldAt()) < 0.5f) return CrossOut(match);
        if (match == matches[MIDDLE_OF_8] && IsBesideSum(match)) return TakeAway(match);
        if (match == matches[MIDDLE_OF_8] && at.x < 1.5f) return ZeroIsEnough();  // not on the way to a 7
        static constexpr std::array WORDS = {"Still wrong!", "Hmm. Count again!", "Now it's even more wrong."};
        Say(teacher, WORDS[size_t(_mistakes++) % WORDS.size()]);
    }

    // Too far from all the others to belong to a number.
    bool IsBesideSum(const Dragger* match) const {
        Vec2 at = match->object->WorldAt();
        float height = std::abs(at.y - equals->WorldAt().y);
        if (Distance(at, triggerPlace2->object->WorldAt()) < 0.5f) return false;  // it's the hat of a 7
        auto isAway = [&](const Dragger* other) { return other == match || Distance(at, other->object->WorldAt()) > 0.6f; };
        return height > 1.05f || (height > 0.5f && std::ranges::all_of(matches, isAway) && isAway(specialMatch1) && isAway(specialMatch2));
    }

    // Without its middle an 8 is a 0.
    void TakeAway(Dragger* match) {
        match->isActive = false;
        MoveToY(match, -3.1f, 0.4f).SetEase(Ease::InQuad);
        lightSFX.Play();
        Finish("0 + 1 = 1? How clever!");
    }

    void ZeroIsEnough() { Say(teacher, "But 0 + 1 IS 1! Put that match down!"); }

    // A match across "=" makes it "not equal", which is true as long as numbers are left on both sides.
    void CrossOut(Dragger* match) {
        if (match == matches[MIDDLE_OF_8]) return ZeroIsEnough();
        if (match != specialMatch1 && match != specialMatch2 && match != matches[LOWER_LEFT_OF_8]) return Say(teacher, "And what is the rest supposed to be?");
        match->isActive = false;
        match->object->SetWorldAt(equals->WorldAt());
        match->object->turn = 60;
        lightSFX.Play();
        Finish("Not equal? That's cheating! And true.");
    }

    void Finish(const char* words) {
        teacher->PlayAnim("surprised");
        pupil->PlayAnim("happy");
        Say(teacher, words);
        BurnDown();
        Win(2);
    }

    // They are matches, after all: a right answer is a bright one.
    Task<> BurnDown() {
        std::vector<SceneObject*> lit;
        for (Dragger* match : matches) lit.push_back(match->object);
        for (Dragger* match : {specialMatch1, specialMatch2})
            if (match->object->IsShown()) lit.push_back(match->object);
        if (snappingTransform && snappingTransform->Get<Picture>()->IsEnabled()) lit.push_back(snappingTransform->object);
        std::ranges::sort(lit, {}, [](SceneObject* match) { return match->WorldAt().x; });
        co_await Seconds(0.4f);
        for (size_t i = 0; i < lit.size(); ++i) {
            float turn = lit[i]->turn * PI / 180;
            flames[i]->SetWorldAt(lit[i]->WorldAt() + Vec2{std::cos(turn), std::sin(turn)} * 0.3f + Vec2{0, 0.1f});
            Show(flames[i]);
            if (i % 4 == 0) fireSFX.Play();
            co_await Seconds(0.06f);
        }
        pupil->PlayAnim("cheering");
    }
};
