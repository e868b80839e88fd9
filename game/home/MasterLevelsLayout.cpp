/*
 * Shows the level reached on the play button and starts it on a tap; the number is read anew at
 * the tap.
 */
#include "game/home/MasterLevelsLayout.h"

#include "game/play/LevelManager.h"

COMPONENT(MasterLevelsLayout)

void MasterLevelsLayout::OnCreate() {
    LayoutBase::OnCreate();
    playButton->onClick += [] { LevelManager::StartLevel(LevelManager::ReachedLevelNo()); };
}

Task<> MasterLevelsLayout::ShowAsync() {
    playButton->Get<Label>()->SetVariable("level", std::to_string(LevelManager::ReachedLevelNo()));
    co_await LayoutBase::ShowAsync();
    masterLevelSlider->Initialize();
}
