#include "game/LevelRun.h"

#include "engine/touch/RandomHand.h"
#include "game/play/GameplayLayout.h"
#include "game/play/LevelManager.h"

LevelRun::LevelRun(const std::string& id, uint64_t seed) {
    Engine::Reset(seed);
    _listening = LevelBase::OnFinished += [this](LevelFinishStatus status, Vec2) { result = status; };
    scene = LoadLevel(id);
    auto [type, number] = AllLevelsInfoAsset::SplitLevelTypeAndIDNo(id);
    LevelManager::CurrentLevelType = type;
    LevelManager::CurrentLevelNo = number;
    LevelManager::CurrentLevelID = id;
    auto loading = UIManager::GetUIAsync<GameplayLayout>();
    GameplayLayout* gameplay = *loading.Handle()->value;
    gameplay->Init();
    gameplay->SetVisible(true);
    scene->root->Get<LevelBase>()->Initialize(gameplay->QuestionTmp());
}

LevelRun::~LevelRun() {
    LevelBase::OnFinished -= _listening;
    LevelManager::CurrentLevelType = LevelType::Main;
    Engine::Reset();
}

void LevelRun::Frame() { Engine::Frame(1 / 60.0f); }

void LevelRun::Play(const Node& steps, float patience) {
    StepPlayer player(steps);
    while (!result && player.Frame()) Frame();
    for (double end = Time::realNow + patience; !result && Time::realNow < end;) Frame();
}

void LevelRun::PlayOut() {
    for (double end = Time::realNow + 1.4; result && Time::realNow < end;) Frame();
}

void LevelRun::PlayAtRandom(float seconds, uint64_t seed) {
    RandomHand hand(*scene, seed);
    for (double end = Time::realNow + seconds; !result && Time::realNow < end;) {
        hand.Frame();
        Frame();
    }
}
