// A snowman who melted apart. His parts are all there, but everybody has found a use for them. Whoever gives the rabbit
// something green instead of its carrot is helped by all of them.
#include "game/play/Level.h"

class Level467 : public MainLevelBase {
    FIELD(TriggerEmitter*, body, head, eye1, eye2, arm1, arm2, nose);
    FIELD(SceneObject*, bodypos, headpos, eyepos1, eyepos2, nosepos, arm1pos, arm2pos, smile, rabbit);
    FIELD(Dragger*, salad);
    FIELD(std::vector<SceneObject*>, owners);    // who uses the part, in the order above
    FIELD(SoundGroup, _suckPopSFX, _snowStepSFX);

    int _count = 0;
    bool _hasSwapped = false, _isSaladNose = false;
    TriggerEmitter* _tapped = nullptr;           // the next tap may say where it goes
    std::map<TriggerEmitter*, SceneObject*> _ownerOf;

    void OnStart() override {
        Takes(body, {"CustomTag1"}, 51, _snowStepSFX, [this] { ShowAll(std::vector{headpos, arm1pos, arm2pos}); });
        Takes(head, {"CustomTag2"}, 52, _suckPopSFX, [this] {
            ShowAll(std::vector{eyepos1, eyepos2, nosepos});
            AnswerLater(body);
            if (_hasSwapped) BringTheRest();
        });
        for (TriggerEmitter* arm : {arm1, arm2}) Takes(arm, {"CustomTag3", "CustomTag4"}, 53, _snowStepSFX);   // either on either side
        for (TriggerEmitter* eye : {eye1, eye2}) Takes(eye, {"CustomTag5", "CustomTag6"}, 53, _snowStepSFX);
        Takes(nose, {"CustomTag7"}, 53, _snowStepSFX);

        TriggerEmitter* parts[] = {body, head, eye1, eye2, arm1, arm2, nose};
        for (size_t i = 0; i < std::size(parts); ++i) {
            TriggerEmitter* part = parts[i];
            _ownerOf[part] = owners[i];
            part->Get<Dragger>()->onDragStarted += [this, part] {
                if (part == nose && _hasSwapped) AskForHead();
                else Answer(_ownerOf[part], part->object->name);
            };
            part->Get<Dragger>()->onDragEnded += [this, part] {
                _tapped = part->Get<Dragger>()->WayFromHome() < 0.1f ? part : nullptr;
                bool isInFace = part != head && Distance(part->object->WorldAt(), headpos->WorldAt()) < 0.9f;
                if (isInFace && headpos->IsShown()) part == nose ? AskForHead() : Answer(head, "poke");
                bool isElsewhere = part->Get<Dragger>()->WayFromHome() > 0.5f && Distance(part->object->WorldAt(), bodypos->WorldAt()) > 1.1f;
                if (part == body && isElsewhere) Answer(bodypos, "poke");
                bool isOnSalad = Distance(part->object->WorldAt(), salad->object->WorldAt()) < 0.6f;
                if (part == nose && isOnSalad && salad->isActive) Swap();        // one for the other
            };
        }
        for (SceneObject* place : {bodypos, headpos, eyepos1, eyepos2, nosepos, arm1pos, arm2pos})
            place->GetOrAdd<Toucher>()->onClick += [this, place] {
                auto* part = std::exchange(_tapped, nullptr);
                if (part && part->Get<Dragger>()->isActive) DragByItself(part->object->WorldAt(), place->WorldAt());
            };
        head->Get<Dragger>()->onDragEnded += [this] {
            Vec2 here = head->object->WorldAt();     // where the head will be, or on the belly that still lies about
            bool isEarly = Distance(here, headpos->WorldAt()) < 0.9f || Distance(here, body->object->WorldAt()) < 1.6f;
            if (bodypos->IsShown() && isEarly) Answer(bodypos, "nose");
        };
        rabbit->Get<Toucher>()->onClick += [this] {  // it has its salad already
            if (_hasSwapped && head->Get<Dragger>()->isActive) AskForHead();
        };
        salad->onDragEnded += [this] {
            Vec2 here = salad->object->WorldAt();
            if (Distance(here, rabbit->WorldAt()) < 0.9f) Swap();
            else if (nosepos->IsShown() && Distance(here, nosepos->WorldAt()) < 0.6f) BecomeNose();
        };
    }

    void Takes(TriggerEmitter* part, std::vector<std::string> tags, int order, SoundGroup& sound, std::function<void()> then = {}) {
        for (auto& tag : tags) part->OnEnter(tag, [=, this, &sound](Collider& place) {
            auto* dragger = part->Get<Dragger>();
            if (!dragger->IsDragging || !dragger->isActive) return;
            dragger->CancelDrag(false);
            dragger->isActive = false;
            Put(part, place.object, order, sound);
            if (then) then();
            CheckWin();
        });
    }

    void Put(TriggerEmitter* part, SceneObject* place, int order, SoundGroup& sound) {
        ++_count;
        sound.Play();
        part->Get<Picture>()->order = order;
        part->object->SetWorldAt(place->WorldAt());
        part->object->turn = place->turn;
        Hide(place);                                 // the place is taken
        AnswerLater(_ownerOf[part]);
    }

    // That's where it would end anyway, and the rabbit keeps its carrot.
    void BecomeNose() {
        _isSaladNose = true;
        salad->isActive = nose->Get<Dragger>()->isActive = false;
        salad->Get<Picture>()->order = 61;
        MoveTo(salad, nosepos->WorldAt(), 0.2f);
        ScaleTo(salad, 0.8f, 0.2f);
        Hide(nosepos);
        _snowStepSFX.Play();
        AnswerLater(rabbit);
        Answer(rabbit, "poke");
        ++_count;
        CheckWin();
    }

    void Swap() {
        _hasSwapped = true;
        salad->isActive = false;
        MoveTo(salad, rabbit->WorldAt() + Vec2{0.75f, -0.1f}, 0.2f);
        bool hasHead = !head->Get<Dragger>()->isActive;
        if (hasHead) BringTheRest();
        else AskForHead();
    }

    void AskForHead() { Say(rabbit, "Something GREEN! You'll get the carrot. Where's his head?"); }

    Task<> BringTheRest() {
        std::vector<TriggerEmitter*> rest;
        for (TriggerEmitter* part : {nose, arm1, arm2, eye1, eye2}) {
            auto* dragger = part->Get<Dragger>();
            if (!dragger->isActive) continue;        // is in its place already
            dragger->CancelDrag(true);
            dragger->isActive = false;
            rest.push_back(part);
        }
        Say(owners[0], "A fair swap! Everybody, help him!");
        co_await Seconds(0.8f);
        for (TriggerEmitter* part : rest) {
            SceneObject* place = part == nose ? nosepos : part == arm1 || part == arm2 ? Free(arm1pos, arm2pos) : Free(eyepos1, eyepos2);
            JumpBy(_ownerOf[part], {0, 0}, 0.4f, 1, 0.4f);
            co_await JumpTo(part, place->WorldAt(), 0.8f, 1, 0.45f);
            Put(part, place, 53, _snowStepSFX);
        }
        CheckWin();
    }

    static SceneObject* Free(SceneObject* one, SceneObject* other) { return one->IsShown() ? one : other; }

    void CheckWin() {
        if (_count != 7) return;
        Show(smile);
        Win(_isSaladNose ? 2 : 3.6f);
        if (!_isSaladNose) SwapBack();
    }

    // Frozen spinach isn't what a rabbit had in mind.
    Task<> SwapBack() {
        co_await Seconds(1.1f);
        Vec2 onNose = nose->object->WorldAt();
        salad->isActive = false;
        salad->Get<Picture>()->order = 61;
        JumpTo(nose, rabbit->WorldAt() + Vec2{0.6f, -0.1f}, 0.8f, 1, 0.6f);
        ScaleTo(salad, 0.8f, 0.6f);
        JumpTo(salad, onNose, 0.8f, 1, 0.6f);
        JumpBy(rabbit, {0, 0}, 0.4f, 1, 0.6f);
        _suckPopSFX.Play();
        co_await Seconds(0.6f);
        Say(rabbit, "Sorry! I've changed my mind.");
    }
};
