/*
 * Fetches the level menu and navigates to it from the active layout.
 */
#include "game/ui/LevelMenuLayout.h"

Task<> LevelMenuLayout::InitializeAndNavigateAsync(bool, bool) {
    auto* layout = co_await UIManager::GetUIAsync<LevelMenuLayout>();
    co_await layout->NavigateFromActiveLayoutAsync();
}
