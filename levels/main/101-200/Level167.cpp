// Three winners on a podium whose steps can be pulled up.
#include "game/play/Level.h"

// Lets the three steps be pulled directly or by dragging whoever stands on them, and ends when
// their heights are clearly in order. Both ways meet in the onStretch callback, which stores the
// new height, calls Check and then picks a remark. Steps and heights are indexed in the order
// second, first, third, so 1 belongs to the winner. If the order is right but too close,
// AskForMore speaks up after a pause.
class Level167 : public MainLevelBase {
    FIELD(std::vector<Stretcher*>, _platforms);
    FIELD(std::vector<SceneObject*>, _kid1Faces, _kid2Faces);
    FIELD(Dragger*, first, second, third);
    FIELD(SoundGroup, _pushSFX, _boingSFX);

    static constexpr float DIFFERENCE_OFFSET = 0.12f;
    std::array<float, 3> _ySizes{};
    std::array<double, 3> _heardAt{-9, -9, -9};

    void OnStart() override {
        Dragger* winners[]{second, first, third};
        for (size_t i = 0; i < 3; ++i) winners[i]->onDrag += [this, i, who = winners[i]->object, feet = winners[i]->object->at.y - _platforms[i]->Size.y] {
            Stretcher* step = _platforms[i];     // who is lifted takes his step along
            // feet is the constant gap between his height and the step's. If he starts at 2 on a
            // step of 1, feet is 1; dragged to 2.6 he makes the step 1.6, but with a maximum of
            // 1.5 he is put back to 2.5.
            step->Size.y = std::clamp(who->at.y - feet, step->minSize.y, step->maxSize.y);
            step->Get<Picture>()->SetSize(step->Size);
            who->at.y = feet + step->Size.y;
            // The size was set by hand, so the callback is called by hand too, to store the height
            // and run Check.
            step->onStretch(step->Size);
        };
        for (Dragger* one : winners)             // swapping places is everybody's first idea
            for (Dragger* other : winners)
                if (one != other) one->onDragEnded += [this, other] {
                    if (!IsOver && std::abs(Input::At().x - other->object->at.x) < 0.8f) Say(other->object, "That's MY box!");
                };
        for (size_t i = 0; i < 3; ++i) {
            _ySizes[i] = _platforms[i]->Size.y;
            _platforms[i]->onStretch += [this, i](Vec2 size) {
                if (std::abs(size.y - std::exchange(_ySizes[i], size.y)) < 0.001f) return;
                Check();
                object->GetOrAdd<TimerBehaviour>()->StartTimer(0.8f, [this] { AskForMore(); });
                // Sound and remark come at most once in three seconds for each step. Check stands
                // above this, so a win isn't held up. The start value of -9 lets the first pull be
                // heard at once.
                if (Time::now < _heardAt[i] + 3) return;
                _heardAt[i] = Time::now;
                _pushSFX.Play();
                if (IsOver) return;
                if (i == 1) Say(first->object, size.y > std::max(_ySizes[0], _ySizes[2]) ? "Yes! Higher than everybody!" : "I won! Higher!");
                else if (i == 2) Say(third->object, size.y < std::min(_ySizes[0], _ySizes[1]) ? "I'm fine down here." : "I'm only third!");
                else if (size.y >= _ySizes[1]) Say(second->object, "Lower than him, please!");
                else if (size.y > _ySizes[2]) Say(second->object, "Second! I'm not last!");
                else Say(third->object, "I'm only third!");      // he stands higher than she does
            };
        }
    }

    // The order is right already, only one can hardly see it.
    void AskForMore() {
        if (IsOver || _ySizes[1] <= _ySizes[0] || _ySizes[0] <= _ySizes[2]) return;
        // With first at 1.5 and second at 1.4 the upper gap is 0.1, under the 0.12 that Check
        // wants, so he asks; otherwise the lower gap is the small one.
        if (_ySizes[1] <= _ySizes[0] + DIFFERENCE_OFFSET) Say(first->object, "I won! Higher!");
        else Say(third->object, "I'm only third!");
    }

    void Check() {
        if (IsOver || _ySizes[1] <= _ySizes[0] + DIFFERENCE_OFFSET || _ySizes[0] <= _ySizes[2] + DIFFERENCE_OFFSET) return;
        ReplaceWith(_kid1Faces[0], _kid1Faces[1]);
        ReplaceWith(_kid2Faces[0], _kid2Faces[1]);
        Boing();
    }

    // He has asked for it.
    Task<> Boing() {
        Win(3.4f);
        co_await Seconds(0.7f);
        for (Stretcher* step : _platforms) step->isActive = false;
        for (Dragger* winner : {first, second, third}) {
            winner->CancelDrag();
            winner->isActive = false;
        }
        _boingSFX.Play();
        Say(_kid1Faces[1], "Not THAT high!");
        // Both places are read before anybody jumps, since each is the other's goal. The first
        // jump lasts 1.7 seconds; the second starts after 0.6 and lands at 1.1, so the lower place
        // is empty when the winner comes down.
        Vec2 top = first->object->WorldAt(), left = second->object->WorldAt();
        JumpTo(first, left, 5, 1, 1.7f);
        co_await Seconds(0.6f);
        co_await JumpTo(second, top, 0.4f, 1, 0.5f);  // nobody leaves such a place empty
        Say(_kid2Faces[1], "First!");
        co_await Seconds(0.6f);
        ReplaceWith(_kid1Faces[1], _kid1Faces[0]);
    }
};
