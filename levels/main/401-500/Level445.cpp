// It's Sunday: hive and flowers are closed. The sign hangs in front of the hive's door, and no bee works before breakfast.
#include "game/play/Level.h"

class Level445 : public MainLevelBase {
    FIELD(TriggerEmitter*, beehiveTE, beeTE);
    FIELD(SceneObject*, signBoard, honey, bread, beeTransform, beeWithHoney, butterfly, emilyHappyFace, emilySadFace);
    FIELD(std::vector<SceneObject*>, flowerbuds, floweropenings);
    FIELD(Follower*, beeFollower);
    FIELD(Text*, signText);
    FIELD(SoundGroup, _popSFX, _buzzLoopSFX, _positiveEffectSFX);

    bool _beeCanMakeFlower = false, _isServed = false;   // breakfast was ready before her door opened
    int _madeFlowers = 0;
    Vec2 _shown;                                 // where the finger was last
    std::vector<SceneObject*> _asked;            // the buds it has touched: a quick finger shows her all three at once
    Sound buzzLoopResult;

    void OnStart() override {
        beeFollower->isActive = false;
        buzzLoopResult = _buzzLoopSFX.Start();
        buzzLoopResult.SetVolume(0);
        GetOrAdd<ShakeDetector>()->onShake += [this] {   // it only hangs on a nail
            if (!beeTransform->IsShown()) MoveToY(signBoard, -1.9f, 0.5f).SetEase(Ease::OutBounce);
        };
        beehiveTE->OnExit("CustomTag1", [this] { EnableBee(); });
        beehiveTE->OnEnter("CustomTag2", [this] { Serve(); });
        honey->Get<Dragger>()->onDragEnded += [this] {
            if (Distance(honey->WorldAt(), bread->WorldAt()) < 0.5f) Serve();
        };
        beeTE->OnEnter("CustomTag2", [this] { HaveBreakfast(); });
        beeTE->OnEnter("CustomTag3", [this](Collider& bud) {
            if (_beeCanMakeFlower) OpenFlower(bud.object);
            else Say(beeTransform, "Bzz … not before breakfast!");
        });
    }

    void OnFrame() override {
        if (!beeFollower->isActive || Time::delta == 0) return;
        if (Input::IsDown()) {
            _shown = {Input::At().x, std::max(Input::At().y, -3.2f)};  // not behind the buttons
            if (_beeCanMakeFlower) AskFor(Input::At());
            return;
        }
        std::erase_if(_asked, [](SceneObject* bud) { return !bud->IsShown(); });
        if (!_asked.empty()) _shown = BloomOf(_asked[0]);
        beeTransform->SetWorldAt(MoveTowards(beeTransform->WorldAt(), _shown, beeFollower->movementSpeed * Time::delta));
    }

    static Vec2 BloomOf(const SceneObject* bud) { return bud->WorldAt() + Vec2{0, 0.2f}; }

    void AskFor(Vec2 at) {
        for (SceneObject* bud : flowerbuds)
            if (bud->IsShown() && Distance(at, BloomOf(bud)) < 0.75f && !std::ranges::count(_asked, bud)) _asked.push_back(bud);
    }

    void EnableBee() {
        if (!beeTransform->IsShown()) Say(beeTransform, "Bzz? Is it Monday already?");
        signText->Set("OPEN");
        for (SceneObject* who : {beehiveTE->object, signBoard}) AnswerLater(who);
        Show(beeTransform);
        beeFollower->isActive = true;
        buzzLoopResult.SetVolume(1);
        if (std::exchange(_isServed, false)) WaitAndDo(1.2f, [this] { HaveBreakfast(); });
    }

    void Serve() {
        if (beeTransform->IsShown()) return HaveBreakfast();
        _isServed = true;
        Answer(beehiveTE, "honey");
    }

    void HaveBreakfast() {
        if (std::exchange(_beeCanMakeFlower, true)) return;
        Hide(honey);                                 // she takes the whole pot along
        Show(beeWithHoney);
        _popSFX.Play();
        Say(beeTransform, "Slurp! Good morning! Where to, finger?");
        for (SceneObject* bud : flowerbuds) {
            AnswerLater(bud);
            if (beeTE->Get<Collider>()->Overlaps(*bud->Get<Collider>())) OpenFlower(bud);  // she has been waiting on it
        }
    }

    void OpenFlower(SceneObject* bud) {
        size_t i = size_t(std::ranges::find(flowerbuds, bud) - flowerbuds.begin());
        ReplaceWith(flowerbuds[i], floweropenings[i]);
        _positiveEffectSFX.Play();
        if (++_madeFlowers != 3) return;
        Win(4);
        ReplaceWith(emilySadFace, emilyHappyFace);
        MoveTo(butterfly, floweropenings[0]->WorldAt() + Vec2{-0.2f, 0.8f}, 0.6f);
        Say(butterfly, "At last! A table for one, please!");
        WaitAndDo(1.8f, [this] { PickThem(); });
    }

    // It's still Granny's birthday.
    Task<> PickThem() {
        for (size_t i = 0; i < floweropenings.size(); ++i) {
            _popSFX.Play();
            TurnBy(floweropenings[i], 25 - 25 * float(i), 0.4f);
            co_await JumpTo(floweropenings[i], emilyHappyFace->WorldAt() + Vec2{-0.45f + 0.25f * float(i), 0.15f}, 0.6f, 1, 0.35f);
        }
        Say(butterfly, "Waiter! Somebody has taken my table!");
    }
};
