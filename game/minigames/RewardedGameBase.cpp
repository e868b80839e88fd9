/*
 * Runs a visit to a toy. Play starts a Turn, which costs an advertisement, lets the derived class
 * act in Gamble, shows the prize and then brings the buttons back or ends the visit. Win notes the
 * prize twice, in _reward for the popup and in Owed as a debt. ShowReward settles that debt, and
 * so do Close and OnHidden, so a player who leaves in the middle of a turn is still paid.
 */
#include "game/minigames/RewardedGameBase.h"

#include "game/play/LevelManager.h"
#include "game/shop/Owed.h"
#include "puzzle/Answers.h"
#include "services/FirebaseManager.h"

// The reference points into the settings' own list. Win copies the reward, so _reward does not
// depend on it.
const Reward& RewardedGameBase::GetRandomReward() {
    auto& rewards = RewardedGameSettings::Instance()->rewards;
    return rewards[size_t(PickRandomIndexWithProbability(rewards, [](auto& reward) { return reward.Probability; }))];
}

// It grows from whatever scale the thing has now, so callers set the scale to zero first or have
// used Vanish, which shrinks a thing but does not hide it.
Tween RewardedGameBase::Appear(Thing thing, float seconds) {
    thing->Show();
    return ScaleTo(thing, 1, seconds).SetEase(Ease::OutBack, 3);
}
Tween RewardedGameBase::Vanish(Thing thing, float seconds) { return ScaleTo(thing, 0, seconds).SetEase(Ease::InBack, 3); }

Task<> RewardedGameBase::FlyToCenter(SceneObject* prize) {
    Vec2 start = prize->WorldAt();
    TurnTo(prize, 0, 0.8f);
    ScaleTo(prize, prize->scale * 2.5f, 0.8f).SetEase(Ease::InCubic);
    // The bow leans towards the middle of the screen: a prize at (-2, 1) passes (-1.6, 2.2) on its
    // way to (0, 0.3), one on the right goes the other way.
    co_await MoveAlong(prize, {start + Vec2{start.x < 0 ? 0.4f : -0.4f, 1.2f}, {0, 0.3f}}, 0.8f).SetEase(Ease::InOutSine);
    prize->Hide();
}

void RewardedGameBase::OnCreate() {
    LayoutBase::OnCreate();
    GetOrAdd<Answering>();                       // whoever is poked minds it, as in a level
    if (actionButton) actionButton->onClick += [this] { Play(); };
    for (auto* button : {skipButton, continueButton}) button->onClick += [this] { Close(); };
}

Task<> RewardedGameBase::ShowAsync() {
    SetVisible(true);                            // the stage is there at once, and its things come by themselves
    Tweens::Kill(this);
    _turnCount = 0;
    popup->Hide();
    for (Thing button : {Thing(skipButton), Thing(continueButton)}) button->scale = {};
    ResetConfigs();
    ShowButtons(2);
    co_return;
}

// Makers try them without advertisements.
Task<> RewardedGameBase::ShowExampleAsync() {
    RewardedGamesManager::IsRewardedAdReady = [] { return true; };
    RewardedGamesManager::ShowRewardedAd = [](auto onComplete) { onComplete(AdManager::RewardedAdResult::Rewarded); };
    return LayoutBase::ShowExampleAsync();
}

void RewardedGameBase::OnHidden() {
    _turn.Cancel();
    // A turn cancelled during an advertisement never gets to the line that clears this, and Close
    // would refuse to work on the next visit.
    _isWatching = false;
    StopBouncing();
    Owed::Pay(Debt::Turn);
}

// The answer to an advertisement may come a moment after it; until then the toy stays.
void RewardedGameBase::Close() {
    if (_isWatching) return;
    Owed::Pay(Debt::Turn);
    LevelManager::StartNextLevel();
}

// Turns.

void RewardedGameBase::Play(int place) {
    // Clicks during a running turn are dropped, so one turn cannot start a second advertisement.
    if (!_turn.IsRunning()) _turn = Turn(place);
}

Task<bool> RewardedGameBase::WatchAdvertisement() {
    // The callback and this task share the answer, because OnHidden may cancel the task before the
    // advertisement has replied.
    auto result = std::make_shared<std::optional<AdManager::RewardedAdResult>>();
    _isWatching = true;
    RewardedGamesManager::ShowRewardedAd([this, result](AdManager::RewardedAdResult answer) {
        *result = answer;
        if (answer == AdManager::RewardedAdResult::Rewarded) Win(GetRandomReward());  // until the turn itself says what it brings
    });
    co_await Until([result] { return result->has_value(); });
    _isWatching = false;
    co_return *result == AdManager::RewardedAdResult::Rewarded;
}

Task<> RewardedGameBase::Turn(int place) {
    if (!co_await WatchAdvertisement()) co_return;
    std::string name = NameOf(typeid(*this));
    FirebaseEventManager::SendEvent("c_rewarded_" + name.substr(0, name.rfind("Layout")));
    // This comes before Gamble, since toys read TurnCount() there and expect 1 in the first turn.
    // A turn whose advertisement brought no reward has returned above and is not counted.
    ++_turnCount;
    // The bounce scales the same button as Vanish does, so it has to stop first.
    StopBouncing();
    if (actionButton) Vanish(actionButton);
    Vanish(skipButton);
    co_await Gamble(place);
    co_await ShowReward();

    // With maxRewardCount at 3 the third turn is the last; at 0 only the supply of advertisements
    // ends the visit. When none is ready the toy closes by itself, otherwise a last turn leaves
    // the continue button waiting.
    bool isLast = maxRewardCount > 0 && _turnCount >= maxRewardCount, isOver = !RewardedGamesManager::IsRewardedAdReady();
    if (isLast || isOver) Appear(continueButton);
    if (isOver) co_return Close();
    co_await Vanish(popupHolder, 0.35f);
    popup->Hide();
    if (!isLast) ShowButtons();
}

void RewardedGameBase::ShowButtons(float after) {
    OnReady();
    Appear(skipButton).SetDelay(after);
    if (!actionButton) return;
    Appear(actionButton);
    // The bounce begins with a wait of half a second, just as long as Appear takes, so the two do
    // not pull at the scale together.
    _bounce = BounceButton();
}

// The button crouches, jumps and lands, again and again.
Tween RewardedGameBase::BounceButton() {
    return Sequence()
        .Wait(0.5f)
        .Append(ScaleTo(actionButton, {1.06f, 0.75f}, 0.25f))
        .Append(ScaleTo(actionButton, {0.95f, 1.2f}, 0.25f))
        .Join(JumpBy(actionButton, {}, 0.4f, 1, 0.35f))
        .Append(ScaleTo(actionButton, {1.06f, 0.8f}, 0.15f))
        .Append(ScaleTo(actionButton, 1, 0.25f))
        .Wait(2.5f)
        .Belong(actionButton)
        .SetLoops(FOREVER);
}

void RewardedGameBase::StopBouncing() {
    if (!_bounce.IsActive()) return;
    _bounce.Rewind();                            // back to where it stands
    _bounce.Kill();
}

// Prizes.

void RewardedGameBase::Win(const Reward& reward) {
    _reward = reward;
    Owed::Set(Debt::Turn, reward.Amount);
}

Task<> RewardedGameBase::ShowReward() {
    // Only from 100 bulbs on are there coins and the jackpot sound. A prize of 50 reads WONDERFUL!
    // but gets stars and the tada.
    bool isGreat = _reward.Amount >= 100;
    praise->Set(isGreat ? "JACKPOT!" : _reward.Amount >= 50 ? "WONDERFUL!" : _reward.Amount >= 30 ? "GREAT!" : "YEAH!");
    rewardImage->Become(_reward.Sprite);
    rewardTmp->Set("+" + std::to_string(_reward.Amount));
    popupHolder->scale = {};
    popup->Show();
    FadeTo(shade, 0, 0.25f).From();
    confetti->Play();                            // it needs a moment to come up
    Audio::Play("whoosh");
    co_await Appear(popupHolder);
    Audio::Play(isGreat ? "jackpot" : "tada");
    (isGreat ? prizeCoins : prizeStars)->Play();
    PunchScale(rewardImage, {0.25f, 0.25f}, 0.8f, 5);
    Owed::Pay(Debt::Turn);
    co_await Seconds(3);
}
