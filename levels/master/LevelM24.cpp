// A sum of matches that lacks three of them. Some sums are true only when they are read from the other side.
#include "game/play/Level.h"

class LevelM24 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, lineDraggers);
    FIELD(std::vector<TriggerEmitter*>, equationTEs);
    FIELD(std::vector<SceneObject*>, number);
    FIELD(SceneObject*, otherSide);
    FIELD(CharacterAnimController*, yotto);
    FIELD(SoundGroup, placeSFX, wrongSFX, rightSFX);

    std::map<Dragger*, TriggerEmitter*> _placed;
    int _mistakes = 0;

    void OnCreate() override {
        for (Dragger* match : lineDraggers) {
            auto* middle = match->object->Part(0)->Get<Collider>();
            middle->SetEnabled(false);           // places take only what is carried
            match->onDrag += [this, match, middle] {
                if (_placed.contains(match)) {       // out of its place, so that it isn't taken back at once
                    Vec2 away = match->object->WorldAt() - _placed[match]->object->WorldAt();
                    if (std::abs(away.x) > 0.6f || std::abs(away.y) > 1) TakeAway(match);
                }
                middle->SetEnabled(!_placed.contains(match));
            };
            match->onDragEnded += [this, match, middle] {
                middle->SetEnabled(false);
                TakeAway(match);
            };
        }
        for (TriggerEmitter* place : equationTEs)
            place->OnEnter("CustomTag1", [this, place](Collider& middle) { Place(place, middle.object->Parent()); });
    }

    Task<> Place(TriggerEmitter* place, SceneObject* match) {
        auto* dragger = match->Get<Dragger>();
        if (!dragger->IsDragging) co_return;
        place->isActive = false;
        dragger->CancelDrag();
        dragger->isActive = false;
        _placed[dragger] = place;
        placeSFX.Play();
        TurnTo(match, place->object->turn, 0.2f);
        if (_placed.size() == 3) {
            for (Dragger* each : lineDraggers) each->isActive = false;
            Judge();
        }
        co_await MoveTo(match, place->object->WorldAt(), 0.2f);
        if (_placed.size() < 3) dragger->isActive = true;    // it may be taken away again
        OpenPlaces();
    }

    void TakeAway(Dragger* match) {
        if (_placed.erase(match)) OpenPlaces();
    }

    // A second match fits below one that lies between two numbers, and makes an equal sign of it. A third one strikes it out.
    void OpenPlaces() {
        auto isTaken = [this](TriggerEmitter* place) { return std::ranges::any_of(_placed, [&](auto& each) { return each.second == place; }); };
        for (TriggerEmitter* place : equationTEs) {
            place->isActive = !isTaken(place);
            for (auto* first = FirstOf(place); first; first = FirstOf(first)) place->isActive &= isTaken(first);
        }
    }

    static TriggerEmitter* FirstOf(TriggerEmitter* place) { return place->object->Parent()->Get<TriggerEmitter>(); }

    void Judge() {
        std::map<std::string, int> matches;      // in each gap
        for (auto [match, place] : _placed) {
            while (auto* first = FirstOf(place)) place = first;
            ++matches[place->object->name];
        }
        int left = matches["EqualSign1"], right = matches["EqualSign4"];
        bool isMirrored = left == 1 && right == 2;
        bool isRight = isMirrored || (left == 2 && right == 1) || left == 3 || right == 3;   // 3 ≠ 85 is true as well
        if (isRight) {
            Celebrate(isMirrored);
            return;
        }
        wrongSFX.Play();
        Answer(yotto, "number");
        ++_mistakes == 3 ? Fail(1.5f) : void(TakeBack());
    }

    // He is so glad that everything catches fire, and bows so deeply that it goes out.
    Task<> Celebrate(bool isMirrored) {
        Win(isMirrored ? 5 : 3.2f);
        if (isMirrored) {
            wrongSFX.Play();
            yotto->PlayAnim("thinking");
            co_await JumpTo(yotto, otherSide->WorldAt(), 0.3f, 4, 1);
            Answer(yotto, "EqualSign3");
            co_await Seconds(0.8f);
        }
        rightSFX.Play();
        yotto->PlayAnim("cheering");
        for (SceneObject* match : number) {
            match->Part(0)->turn = -match->turn;     // flames point up
            Show(match->Part(0));
            co_await Seconds(0.05f);
        }
        co_await Seconds(0.3f);
        if (!isMirrored) Answer(yotto, "fire");
        yotto->PlayAnim("blowing");
        TurnBy(yotto, isMirrored ? 35 : -35, 0.4f).SetEase(Ease::OutQuad).SetLoops(2, Loop::Yoyo);
        for (SceneObject* match : number) {
            ScaleTo(match->Part(0), 0, 0.4f);
            ColorTo(match->Get<Drawable>(), {0.35f, 0.3f, 0.3f, 1}, 0.4f);
        }
    }

    Task<> TakeBack() {
        co_await Seconds(1);
        _placed.clear();
        for (Dragger* match : lineDraggers) {
            match->ResetPosition();
            match->isActive = true;
        }
        OpenPlaces();
    }
};
