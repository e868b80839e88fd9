// A seesaw with boxes of different weights. It must be level when a box is let go, or has fallen where it was let go.
#include "game/play/Level.h"

class Level5 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, draggers);
    FIELD(TriggerEmitter*, leftSnap, rightSnap, bottomSnap);
    FIELD(SceneObject*, seesaw);
    FIELD(std::vector<SceneObject*>, leftSnapPoints, rightSnapPoints, bottomSnapPoints);
    using Weights = OrvaloSerializedDictionary<Collider*, int>;
    FIELD(Weights, boxWeightDictionary);
    FIELD(SoundGroup, slideSFX);

    // Places for boxes, each with the one that rests there.
    using Places = std::vector<std::pair<SceneObject*, Collider*>>;
    Places _leftDict, _rightDict, _bottomDict;
    Places* _takenFrom = nullptr;

    void OnCreate() override {
        Bind(leftSnap, leftSnapPoints, _leftDict);
        Bind(rightSnap, rightSnapPoints, _rightDict);
        Bind(bottomSnap, bottomSnapPoints, _bottomDict);
        for (Dragger* box : draggers) {
            box->onDragStarted += [box] { Tweens::Kill(box); };
            box->onDragEnded += [this, box] {
                UpdateSeesaw(true);
                if (auto* place = PlaceOf(box)) Put(box, place);
                else MoveToY(box, bottomSnapPoints[0]->WorldAt().y, 0.5f).SetEase(Ease::InQuad);
            };
        }
    }

    SceneObject* PlaceOf(const Dragger* box) const {
        for (const Places* places : {&_leftDict, &_rightDict, &_bottomDict})
            for (auto& [point, resting] : *places)
                if (resting && resting->object == box->object) return point;
        return nullptr;
    }

    static void Put(Thing box, SceneObject* place) {
        box->SetParent(place);
        box->at = {};
        box->turn = 0;
    }

    void Bind(TriggerEmitter* area, const std::vector<SceneObject*>& points, Places& places) {
        for (SceneObject* point : points) places.emplace_back(point, nullptr);
        // A side that swings up when a box is taken from it must not tear it from the finger again.
        area->OnEnter("CustomTag1", [this, &places](Collider& box) {
            if (!box.Get<Dragger>()->IsDragging || _takenFrom != &places) SnapIn(places, box);
        });
        area->OnStay("CustomTag1", [this, &places](Collider& box) {
            if (Tweens::IsMoving(box.object)) SnapIn(places, box);
        });
        area->OnExit("CustomTag1", [this, &places](Collider& box) { SnapOut(places, box); });
    }

    void SnapIn(Places& places, Collider& box) {
        bool isFalling = Tweens::IsMoving(box.object);
        for (auto& [point, resting] : places) {
            if (resting) continue;
            resting = &box;
            if (!_takenFrom && box.Get<Dragger>()->IsDragging) break;  // taken before it had a place
            Tweens::Kill(box.object);
            box.Get<Dragger>()->CancelDrag();
            Put(box.object, point);
            break;
        }
        UpdateSeesaw(isFalling);
    }

    void SnapOut(Places& places, Collider& box) {
        for (auto& [point, resting] : places) {
            if (resting != &box) continue;
            resting = nullptr;
            _takenFrom = &places;
            box.object->SetParent(nullptr);
        }
        UpdateSeesaw(false);
    }

    int Weight(const Places& places) const {
        int sum = 0;
        for (auto& [point, box] : places)
            if (auto* weight = box ? boxWeightDictionary.Find(box) : nullptr) sum += *weight;
        return sum;
    }

    void UpdateSeesaw(bool checkWin) {
        int left = Weight(_leftDict), right = Weight(_rightDict);
        float turn = left > right ? 20 : left < right ? -20 : 0;
        if (seesaw->turn != turn || turn == 0) slideSFX.Play();
        seesaw->turn = turn;
        if (turn != 0 || !checkWin) return;
        for (Dragger* box : draggers) box->Get<Picture>()->SetState("happy");
        if (left == 0) Answer(seesaw, "bottomSnap");
        Win(0);
    }
};
