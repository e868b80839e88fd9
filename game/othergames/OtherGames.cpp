#include "game/othergames/OtherGames.h"

#include "game/play/LevelManager.h"
#include "game/ui/Links.h"
#include "services/FirebaseManager.h"
#include "services/Settings.h"

COMPONENT(GameButton)
COMPONENT(OurOtherGamesLayout)
COMPONENT(FinalCrossPromoLayout)

namespace {
struct OtherGame {
    FIELD(std::string, cover, title, words);
};
struct OtherGames : SingletonDataAsset<OtherGames> {
    static constexpr const char* FILE = "game/othergames/Games.yaml";
    using Games = std::map<std::string, OtherGame>;
    FIELD(Games, games);
};
}

void GameButton::OnCreate() {
    ButtonBase::OnCreate();
    auto* all = OtherGames::Instance();
    if (!all || !all->games.contains(WordFor(game))) return;
    auto& about = all->games.at(WordFor(game));
    cover->SetState(about.cover);
    titleText->Set(about.title);
    wordsText->Set(about.words);
}

void GameButton::OnClick() {
    ButtonBase::OnClick();
    FirebaseEventManager::SendEvent(event + WordFor(game));
    Links::Open(Settings::Get().links.OfGame(WordFor(game)));
}

Task<> OurOtherGamesLayout::InitializeAndNavigateAsync() {
    auto* games = co_await UIManager::GetUIAsync<OurOtherGamesLayout>();
    co_await games->NavigateFromActiveLayoutAsync();
}

Task<> FinalCrossPromoLayout::InitializeAndNavigateAsync() {
    auto* games = co_await UIManager::GetUIAsync<FinalCrossPromoLayout>();
    co_await games->NavigateFromActiveLayoutAsync();
}

void FinalCrossPromoLayout::OnBackButtonSignalReceived() { LevelManager::ReturnHomepage(); }
