// Twins who want exactly the same on their side of the table.
#include "game/play/Level.h"

class LevelD28 : public MainLevelBase {
    FIELD(SceneObject*, pouringWaterAnim, fly, fatFly, twinLeft, twinRight);
    FIELD(Snapper*, meatBallSnapper, leafSnapper);
    FIELD(std::vector<Snapper*>, ballsLeft, leavesRight);  // any of them will do
    FIELD(TriggerEmitter*, rightGlassTE);
    FIELD(Dragger*, glassDragger);
    FIELD(std::vector<SceneObject*>, unequalLiquids, equalLiquids, sadFaces, happyFaces);
    FIELD(SoundGroup, _giggleSFX, _fillSFX, _plopSFX);

    bool _meatBallSnapped = false, _leafSnapped = false, _waterSnapped = false;

    void OnStart() override {
        ballsLeft.push_back(meatBallSnapper);
        leavesRight.push_back(leafSnapper);
        for (Snapper* ball : ballsLeft) ball->onSnapped += [this](TriggerEmitter*) { Finish(_meatBallSnapped, ballsLeft, twinRight); };
        for (Snapper* leaf : leavesRight) leaf->onSnapped += [this](TriggerEmitter*) { Finish(_leafSnapped, leavesRight, twinLeft); };
        rightGlassTE->OnEnter("CustomTag1", [this] { Pour(); });
        // His on her side of the table, or hers on his.
        glassDragger->onDragEnded += [this] { if (glassDragger->object->WorldAt().x > -0.3f) Pour(); };
        rightGlassTE->Get<Dragger>()->onDragEnded += [this] {
            if (!rightGlassTE->isActive || rightGlassTE->object->WorldAt().x > 0.3f) return;
            Answer(glassDragger, "poke");
            Pour();
        };
    }

    void Finish(bool& task, const std::vector<Snapper*>& food, Thing pleased) {
        task = true;
        for (Snapper* piece : food) AnswerLater(piece);
        AnswerLater(pleased);
        _plopSFX.Play();
        CheckWin();
    }

    Task<> Pour() {
        if (!std::exchange(rightGlassTE->isActive, false)) co_return;
        glassDragger->isActive = false;
        Hide(glassDragger);
        Show(pouringWaterAnim);
        co_await Seconds(0.5f);
        _fillSFX.Play();
        co_await Seconds(1);
        glassDragger->ResetPosition();
        Show(glassDragger);
        Hide(pouringWaterAnim);
        _waterSnapped = true;
        for (Thing glass : {Thing(glassDragger), Thing(rightGlassTE)}) AnswerLater(glass);
        for (SceneObject* liquid : unequalLiquids) Hide(liquid);
        for (SceneObject* liquid : equalLiquids) Show(liquid);
        CheckWin();
    }

    void CheckWin() {
        if (!_meatBallSnapped || !_leafSnapped || !_waterSnapped) return;
        for (SceneObject* face : sadFaces) Hide(face);
        for (SceneObject* face : happyFaces) Show(face);
        Finale();
    }

    // There is one thing left that only one of them can have.
    Task<> Finale() {
        _giggleSFX.Play();
        Win(6);
        fly->Get<TweenAnimation>()->Kill();
        co_await MoveTo(fly, {-1.35f, 0.62f}, 0.7f);
        Answer(twinRight, "fly");
        co_await Seconds(1.5f);
        co_await MoveTo(fly, {1.35f, 0.62f}, 0.5f);
        Answer(twinLeft, "fly");
        co_await Seconds(1.3f);
        Show(fatFly);                            // so that each of them has one
        co_await MoveTo(fatFly, {-1.35f, 0.7f}, 0.9f);
        Answer(twinLeft, "fatFly");
    }
};
