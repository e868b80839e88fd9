// A seesaw with boxes of different weights, one of them a 9 that stands on its head. What is let go falls on what lies below it,
// and when it lies, both sides must weigh the same. Who tilts the phone, or shakes it, empties the plank.
#include "game/play/Level.h"

class Level5 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, draggers);
    FIELD(SceneObject*, seesaw, guest);
    FIELD(std::vector<SceneObject*>, leftSnapPoints, rightSnapPoints, bottomSnapPoints);
    using Weights = OrvaloSerializedDictionary<Collider*, int>;
    FIELD(Weights, boxWeightDictionary);
    FIELD(SoundGroup, slideSFX);

    std::map<SceneObject*, SceneObject*> _boxes;  // by the place where each lies, or falls to
    float _turn = 20, _tilted = 0;           // in degrees, and for so many seconds

    void OnCreate() override {
        for (Dragger* dragger : draggers) {
            SceneObject* box = dragger->object;
            GiveTo(PlaceBelow(box), box);
            box->at = {};
            dragger->onDragStarted += [box] { Tweens::Kill(box); };
            dragger->onDrag += [this, box] {     // a mere tap leaves it where it lies
                if (_boxes.contains(box->Parent()) && Length(box->at) > 0.15f) PickUp(box);
            };
            dragger->onDragEnded += [this, box] {
                if (_boxes.contains(box->Parent()) && Length(box->at) <= 0.15f) {
                    box->at = {};
                    UpdateSeesaw(true);
                    return;
                }
                if (!_boxes.contains(box->Parent())) GiveTo(PlaceBelow(box), box);
                MoveLocalTo(box, {}, 0.3f).SetEase(Ease::InQuad).OnComplete([this] {
                    UpdateSeesaw(true);
                    if (IsOver || _turn == 0) return;
                    if (Weight(leftSnapPoints) + Weight(rightSnapPoints) == 15) Say(draggers[0], "Me, a six? Look at my face!");
                    else Answer(seesaw, _turn > 0 ? "leftSnapPoints" : "rightSnapPoints");
                });
            };
        }
        GetOrAdd<ShakeDetector>()->onShake += [this] { SlideOff(); };
    }

    void OnFrame() override {
        _tilted = std::abs(Input::Acceleration().x) > 0.3f ? _tilted + Time::delta : 0;
        if (_tilted > 0.3f) SlideOff();
    }

    void SlideOff() {
        for (Dragger* dragger : draggers) {
            SceneObject* box = dragger->object;
            if (IsOver || dragger->IsDragging || !box->Parent()->IsInside(seesaw)) continue;
            Tweens::Kill(box);
            PickUp(box);
            GiveTo(NearestFree(bottomSnapPoints, box->WorldAt()), box);
            JumpLocalTo(box, {}, 1, 1, 0.7f).OnComplete([this, box] {
                box->at = {};
                UpdateSeesaw(true);
            });
            Answer(box, "tilt");
        }
    }

    // The nearest free place on the plank, or on the grass when the box is well below it, or a fourth on its side.
    SceneObject* PlaceBelow(const SceneObject* box) const {
        Vec2 here = box->WorldAt(), middle = seesaw->WorldAt(), slope = seesaw->ToWorld({1, 0}) - middle;
        bool isAbove = here.y > middle.y - 0.75f + (here.x - middle.x) * slope.y / slope.x;
        SceneObject* onPlank = isAbove ? NearestFree(here.x < middle.x ? leftSnapPoints : rightSnapPoints, here) : nullptr;
        return onPlank ? onPlank : NearestFree(bottomSnapPoints, here);
    }

    SceneObject* NearestFree(const std::vector<SceneObject*>& places, Vec2 here) const {
        SceneObject* nearest = nullptr;
        for (SceneObject* place : places)
            if (!_boxes.contains(place) && (!nearest || Distance(place->WorldAt(), here) < Distance(nearest->WorldAt(), here)))
                nearest = place;
        return nearest;
    }

    void GiveTo(SceneObject* place, SceneObject* box) {
        _boxes[place] = box;
        box->SetParent(place);
        box->turn = 0;
    }

    void PickUp(SceneObject* box) {
        _boxes.erase(box->Parent());
        box->SetParent(nullptr);
        box->turn = 0;
        UpdateSeesaw(false);
    }

    int Weight(const std::vector<SceneObject*>& places) const {
        int sum = 0;
        for (SceneObject* place : places) {
            auto box = _boxes.find(place);
            if (box == _boxes.end() || box->second->at != Vec2{}) continue;  // none, or still in the air
            if (auto* weight = boxWeightDictionary.Find(box->second->Get<Collider>())) sum += *weight;
        }
        return sum;
    }

    void UpdateSeesaw(bool checkWin) {
        int left = Weight(leftSnapPoints), right = Weight(rightSnapPoints);
        float turn = left > right ? 20 : left < right ? -20 : 0;
        if (std::exchange(_turn, turn) != turn) {
            slideSFX.Play();
            TurnTo(seesaw, turn, 0.2f);
        }
        bool isStill = std::ranges::all_of(draggers, [](Dragger* box) { return box->object->at == Vec2{}; });  // none in a hand or in the air
        if (turn != 0 || !checkWin || !isStill) return;
        SetFaces("happy");
        if (left == 0) Answer(seesaw, "bottomSnapPoints");
        Win(3.6f);
        Visit();
    }

    void SetFaces(const char* mood) {
        for (Dragger* box : draggers) box->Get<Picture>()->SetState(mood);
    }

    // A butterfly sits down on the left end, and they were so well balanced!
    Task<> Visit() {
        for (Dragger* box : draggers) box->isActive = false;
        TurnTo(draggers[0], 180, 0.5f).SetEase(Ease::OutBack);   // on its feet at last: a nine!
        co_await Seconds(0.8f);
        Show(guest);
        bool isTaken = _boxes.contains(leftSnapPoints[0]);
        co_await MoveTo(guest, seesaw->ToWorld({-2, isTaken ? 1.2f : 0.4f}), 0.8f).SetEase(Ease::InOutSine);
        guest->SetParent(seesaw);
        SetFaces("worried");
        slideSFX.Play();
        TurnTo(seesaw, 22, 0.15f);
        for (SceneObject* place : rightSnapPoints)
            if (_boxes.contains(place)) JumpLocalBy(_boxes[place], {0, 0}, 2.2f, 1, 0.9f);
        Say(guest, "Sorry. I had a big breakfast.");
    }
};
