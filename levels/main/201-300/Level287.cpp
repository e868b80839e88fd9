// Four animals sing a tune that wants to be repeated. Then two of them change places: what counts is who sings, not where.
#include "game/play/Level.h"

class Level287 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _offButtons, _onButtons);
    FIELD(Toucher*, _watchBtn);
    FIELD(CharacterAnimController*, conductor, fans);
    FIELD(SceneObject*, slipper, ownSlipper);
    FIELD(SoundGroup, _firstSFX, _secondSFX, _thirdSFX, _fourthSFX, laSFX, bonkSFX);

    static constexpr std::array<size_t, 5> stepList = {3, 1, 4, 4, 2};
    size_t curStep = 0;
    bool isWatched = false;
    int _wrong = 0;
    bool _mayRestart = false;                    // after a wrong or an early note the tune may go on, or begin again
    bool _hasSung = false;                       // the neighbour

    void OnCreate() override {
        for (size_t i = 0; i < _offButtons.size(); ++i)
            for (Toucher* singer : {_offButtons[i], _onButtons[i]}) singer->onClick += [this, i] { Tap(i + 1); };  // twice in a wink, too
        for (size_t singer : {1, 4}) _offButtons[singer - 1]->onRelease += [this, singer] { if (IsSentHome(singer)) ChangePlaces(); };
        _watchBtn->onClick += [this] { PlaySequence(); };
    }

    bool IsSentHome(size_t singer) const {       // those two have changed places, and may be pulled back
        if ((singer != 1 && singer != 4) || !_watchBtn->isActive || !isWatched) return false;
        return !Input::IsAt(_offButtons[singer - 1], 1.2f);
    }

    void Tap(size_t singer) {
        if (IsSentHome(singer)) return;
        if (_watchBtn->isActive || isWatched) Repeat(singer);
        else if (curStep + 1 < stepList.size() && singer == stepList[curStep]) ++curStep, _mayRestart = true;  // quick ears sing along
        else Say(conductor, "First listen!");
    }

    void Sing(size_t singer, bool isLit) {
        if (!isLit) return ReplaceWith(_onButtons[singer - 1], _offButtons[singer - 1]);
        SoundGroup* voices[] = {&_secondSFX, &_fourthSFX, &_firstSFX, &_thirdSFX};
        voices[singer - 1]->Play();
        ReplaceWith(_offButtons[singer - 1], _onButtons[singer - 1]);
    }

    Task<> PlaySequence() {
        curStep = 0;                             // who listens again begins again, and may err as often
        _wrong = 0;
        _watchBtn->isActive = isWatched = false;
        for (size_t i = 0; i < stepList.size(); ++i) {
            if (i > 0 && stepList[i] == stepList[i - 1]) co_await Seconds(0.5f);
            Sing(stepList[i], true);
            isWatched = i + 1 == stepList.size();  // whoever knows it by now may begin
            co_await Seconds(1);
            Sing(stepList[i], false);
        }
        for (size_t sung = 0; sung != curStep; co_await Seconds(1.2f)) sung = curStep;  // not in the middle of his tune
        if (IsOver) co_return;
        co_await ChangePlaces();
        Say(conductor, "Hey! Who said you may change places?");
        _watchBtn->isActive = true;
    }

    Task<> ChangePlaces() {
        Vec2 left = _offButtons[0]->object->WorldAt(), right = _offButtons[3]->object->WorldAt();
        for (size_t singer : {0, 3}) {
            Vec2 seat = singer == 0 ? right : left;
            _onButtons[singer]->object->SetWorldAt(seat);
            JumpTo(_offButtons[singer], seat, singer == 0 ? 0.9f : 0.4f, 1, 0.6f);
        }
        co_await Seconds(0.6f);
    }

    // He knows the tune by heart, and wants the last note for himself. The dog has something to throw, too.
    Task<> SingAlong() {
        fans->PlayAnim("singing");
        laSFX.Play();
        Say(fans, "And the last note is MINE! Laaa!");
        co_await Seconds(1.4f);
        if (IsOver) co_return;
        ownSlipper->SetWorldAt(_offButtons[1]->object->WorldAt());
        Show(ownSlipper);
        TurnBy(ownSlipper, 400, 0.5f);
        co_await JumpTo(ownSlipper, fans->object->WorldAt() + Vec2{0, 1.2f}, 0.8f, 1, 0.5f);
        bonkSFX.Play();
        JumpTo(ownSlipper, {1.2f, -3.2f}, 0.4f, 1, 0.4f);
        if (IsOver) co_return;
        fans->PlayAnim("annoyed");
        Say(fans, "Ouch! All right, then YOU sing it.");
    }

    // The neighbour can't hold back any longer.
    Task<> Encore() {
        Win(2.2f);
        co_await Seconds(0.5f);
        conductor->PlayAnim("clapping");
        fans->PlayAnim("singing");
        JumpTo(fans, {0, -1.25f}, 1.2f, 1, 0.6f);  // onto the stage
        Say(fans, "La-la-laaa! Again!");
        for (size_t singer = 1; singer <= 4; ++singer) {
            Sing(singer, true);
            co_await Seconds(0.25f);
        }
    }

    Task<> ThrowSlipper(size_t singer) {
        SceneObject* target = _offButtons[singer - 1]->object;
        slipper->SetWorldAt({1.95f, -2.3f});
        Show(slipper);
        TurnBy(slipper, 400, 0.6f);
        co_await JumpTo(slipper, target->WorldAt() + Vec2{0, 0.5f}, 1, 1, 0.35f);
        ShakeTurn(target, 0.5f, 25);
        co_await JumpTo(slipper, {target->WorldAt().x + 0.5f, -4}, 0.5f, 1, 0.5f);
        Hide(slipper);
    }

    Task<> Repeat(size_t singer) {
        if (!isWatched) Say(conductor, "First listen!");
        // What counts is the tap. A singer is soon free for the next one.
        if (isWatched && !IsOver) {
            if (std::exchange(_mayRestart, false) && singer != stepList[curStep] && singer == stepList[0]) curStep = 0;
            if (singer != stepList[curStep]) {   // twice he only throws something, and the tune goes on
                ThrowSlipper(singer);
                _mayRestart = true;
                if (++_wrong < 3) Say(fans, _wrong == 1 ? "Not you!" : "WRONG! I know it by heart!");
                else {
                    Say(fans, "Now I've got a headache.");
                    Fail(0.8f);
                }
            } else if (++curStep == stepList.size()) Encore();
            else if (curStep + 1 == stepList.size() && !std::exchange(_hasSung, true)) SingAlong();
        }
        Sing(singer, true);
        co_await Seconds(0.25f);
        if (!IsOver) Sing(singer, false);
    }
};
