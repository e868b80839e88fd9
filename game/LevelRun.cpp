#include "game/LevelRun.h"

LevelRun::LevelRun(const std::string& id, uint64_t seed) {
    Engine::Reset(seed);
    _listening = LevelBase::OnFinished += [this](LevelFinishStatus status, Vec2) { result = status; };
    scene = LoadScene(LevelFile::PathOf(id));
    auto* level = scene->root->Get<LevelBase>();
    if (!level) throw SceneError(LevelFile::PathOf(id) + ": there is no class " + scene->name);

    // A plain label, so that levels that change their question or play with its words find one.
    auto* label = (new Scene("question"))->AddObject("question")->Add<Text>();
    label->object->at = {0, 3.6f};
    label->layer = Layer::Interface;
    label->box = {4.9f, 0.9f};
    level->Initialize(label);
}

LevelRun::~LevelRun() {
    LevelBase::OnFinished -= _listening;
    Engine::Reset();
}

void LevelRun::Frame() { Engine::Frame(1 / 60.0f); }

void LevelRun::Play(const Node& steps, float patience) {
    StepPlayer player(steps);
    while (!result && player.Frame()) Frame();
    for (double end = Time::realNow + patience; !result && Time::realNow < end;) Frame();
}
