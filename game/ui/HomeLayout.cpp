/*
 * Starts the reached level from the play button, and sets the type to Main in OnShown.
 */
#include "game/ui/HomeLayout.h"

#include "game/LevelManager.h"

void HomeLayout::OnCreate() {
    LayoutBase::OnCreate();
    playButton->onClick += [] { LevelManager::StartReachedLevel(); };
}
void HomeLayout::OnShown() { LevelManager::SetLevelType(LevelType::Main); }
