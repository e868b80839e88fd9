/*
 * Ties the next button to the next level; Init navigates here from the active layout.
 */
#include "game/ui/LevelSucceedLayout.h"

#include "game/LevelManager.h"

void LevelSucceedLayout::OnCreate() {
    LayoutBase::OnCreate();
    nextButton->onClick += [] { LevelManager::StartNextLevel(); };
}
Task<> LevelSucceedLayout::Init(bool) { co_await NavigateFromActiveLayoutAsync(); }
