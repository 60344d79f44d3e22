/*
 * Turns game events into analytics events and passes them to AnalyticsManager. Most handlers are
 * stateless: a call comes in, one event goes out. The others remember something between calls,
 * such as the extra moves bought in this level, whether the level was made easier, or whether a
 * look at the lost board may still be reported. That state is set by an earlier event of the same
 * level, so the handlers depend on the order in which the game tells them things.
 */
#include "analytics/adapters/GameplayAnalyticsHandlers.h"

#include <bit>

#include "analytics/AnalyticsInitializer.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "analytics/PlayerEvents.h"
#include "analytics/ReferralEvents.h"
#include "board/engine/DynamicDifficultyManager.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "economy/GameProfiler.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "server/client/UserProfileManager.h"
#include "shell/framework/GameManager.h"

namespace {

// Match ids count steps of 100 ns from the year 1601 on.
constexpr std::int64_t SecondsFrom1601To1970 = 11'644'473'600;
// One second is 10,000,000 steps of 100 ns.
constexpr std::int64_t StepsPerSecond = 10'000'000;

// The tenth power of two; later levels aren't reported.
constexpr int LastReferralStep = 1024;

// Every power-up other than the hammer and the broom is reported as "hand".
std::string_view PowerUpNameOf(PowerUp powerUp) {
    return powerUp == PowerUp::Hammer ? "hammer" : powerUp == PowerUp::Broom ? "sweeper" : "hand";
}

// A lost heart is reported as a change of -1 to the heart balance.
void LoseHeart() { AnalyticsManager::SendEvent(AnalyticsData_Sink_Source(-1, "heart")); }

}  // namespace

void MatchAnalyticsHandler::OnLevelStarted(const LevelStartedEvent& started) {
    // The seconds are moved to the older starting year before they are scaled, so the Unix time 0
    // would give 116,444,736,000,000,000.
    AnalyticsManager::SetMatchId((UtcNow().UnixSeconds() + SecondsFrom1601To1970) * StepsPerSecond);
    // A start without a controller still gets its match id, but no move count.
    if (!started.controller) return;
    const auto moves =
        started.controller->GetSystem<LevelStoppingSystem>()->FindStoppingCondition<MovementStopCondition>();
    // Only levels that stop after a number of moves have this condition. The condition is passed
    // along with its member rather than a plain number.
    if (moves) AnalyticsManager::SetMoveCount({*moves, &MovementStopCondition::RemainingMovements});
}

void GlobalLevelEntriesAnalyticsHandler::HandleLevelStart(int level) {
    // Counts from zero for each level, so that the win and give-up events don't include moves
    // bought in an earlier one.
    extraMoveRetriesCount = 0;
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Start(level));
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelStartWithDoubleBomb(int level) {
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_DoubleBomb(level));
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelStartWithRainbow(int level) {
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Rainbow(level));
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelStartWithTNTRainbow(int level) {
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_TNTRainbow(level));
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelAbort(int level) {
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Abort(level));
    // The heart is a second event, sent after the abort and only if this attempt costs one.
    if (ShouldDecrementHeart()) LoseHeart();
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelWin(int score, int level) {
    // A win after two bought continuations reports 2 here.
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Win(score, extraMoveRetriesCount, level));
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelEnded(int) {
    AnalyticsManager::SendEvent(AnalyticsData_Snapshot_Result());
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelLose(int level) {
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Lose(level));
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelGaveUp(int level) {
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_GiveUp(extraMoveRetriesCount, level));
    if (ShouldDecrementHeart()) LoseHeart();
}
void GlobalLevelEntriesAnalyticsHandler::HandleLevelRetry(int level) {
    // The retry event carries the lost heart itself, as 1 or 0, so no separate heart event follows
    // as it does after giving up.
    const int lostHeartsCount = ShouldDecrementHeart() ? 1 : 0;
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Retry(extraMoveRetriesCount, lostHeartsCount, level));
}
void GlobalLevelEntriesAnalyticsHandler::HandleContinueWithExtraMove(int boughtExtraMoveCost, int level) {
    // Remembered for the event that ends the level; the event below carries only the cost.
    ++extraMoveRetriesCount;
    AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Continue_Extra_Move(boughtExtraMoveCost, level));
}

bool ChallengeLevelSpecificLevelEntriesAnalyticsHandler::ShouldSendEvent() const {
    // The cast gives null on any other screen, and then nothing is sent.
    const auto screen = As<CampaignGameplayState>(GameManager::Instance()->CurrentState());
    return screen && screen->IsChallengeLevel();
}

void DynamicDifficultySpecificLevelEntriesAnalyticsHandler::OnLevelStarted() {
    // Assigned at every start, so a level without help clears what the last one left. The manager
    // is looked up only if it is registered, and a factor of exactly 1 counts as no help.
    isLevelEasier = ServiceLocator::Has<DynamicDifficultyManager>() &&
                    ServiceLocator::Find<DynamicDifficultyManager>().EffectiveRainbowAddValueFactor() > 1;
}

void ReferralAnalyticsHandler::OnLevelScored() {
    const int level = GetCampaignLastLevelNumber();
    // A power of two has a single bit set: 64 is reported and 65 isn't, while 2048 fails the
    // limit. Level 0 has no bit set and is skipped.
    const bool isStep = level <= LastReferralStep && std::has_single_bit(unsigned(level));
    if (isStep && User().ReferredPlayer()) AnalyticsManager::SendEvent(AnalyticsData_Referral_GameProgress(level));
}

void NeighbourHoodAnalyticsHandler::OnLevelChanged(const NCLevelChangedEvent& changed) {
    // The reported number is one above the previous level: 0 is sent as
    // "Neighbourhood:ChangeLevel:1".
    AnalyticsManager::SendEvent(Fact("Neighbourhood:ChangeLevel:" + std::to_string(changed.previousLevel + 1)));
}
void NeighbourHoodAnalyticsHandler::OnTicketBought() {
    // The event's value is the player's score at this moment, not the ticket's price.
    const int score = Challenge().UserInfo().score;
    AnalyticsManager::SendEvent(Fact("Neighbourhood:TicketBuy", float(score)));
}

void MiscellaneousGameplayAnalyticsHandler::OnShuffle() { AnalyticsManager::SendEvent(AnalyticsData_Ingame_Blocked()); }

void GameplayPurchaseAnalyticsHandler::OnSuccess(const PowerUpPurchaseSucceededEvent& bought) {
    // The event tells only which power-up was bought, so the price is looked up in the profile.
    const int cost = Profile().GetPowerupPrice(bought.powerUp);
    AnalyticsManager::SendEvent(AnalyticsData_InGame_PowerUp_Success(cost, PowerUpNameOf(bought.powerUp)));
}
void GameplayPurchaseAnalyticsHandler::OnFailure(const PowerUpPurchaseFailedEvent& offer) {
    AnalyticsManager::SendEvent(AnalyticsData_InGame_PowerUp_Failed(PowerUpNameOf(offer.powerUp)));
}
void GameplayPurchaseAnalyticsHandler::OnOpened(const PowerUpPurchaseOpenedEvent& offer) {
    AnalyticsManager::SendEvent(AnalyticsData_InGame_PowerUp_Popup(PowerUpNameOf(offer.powerUp)));
}
void GameplayPurchaseAnalyticsHandler::OnClosed(const PowerUpPurchaseClosedEvent& offer) {
    AnalyticsManager::SendEvent(AnalyticsData_InGame_PowerUp_Close(PowerUpNameOf(offer.powerUp)));
}

// The server's switch is read once, here; a change to it later doesn't reach this handler.
BoardPreviewAnalyticsHandler::BoardPreviewAnalyticsHandler()
    : isActive(ServerConfig::Block<GameOverServerConfig>("gameOverServerConfigData").isBoardPreviewActivate) {}

void BoardPreviewAnalyticsHandler::OnLevelEnded(const LevelEndedEvent& ended) {
    if (!isActive || ended.result != LevelResult::Lose) return;
    // Lets one click through. Since this is set only when the feature is active, OnPreviewClicked
    // needs no check of its own.
    isAcceptToSendPreviewClickedEvent = true;
    AnalyticsManager::SendEvent(AnalyticsData_BoardPreview_LoseLevelShown());
}
void BoardPreviewAnalyticsHandler::OnPreviewClicked() {
    // Reads and clears the flag in one step, so a second click sends nothing until the next loss.
    if (std::exchange(isAcceptToSendPreviewClickedEvent, false))
        AnalyticsManager::SendEvent(AnalyticsData_BoardPreview_PreviewGameBoardClicked());
}
// Runs for continuing with extra moves, whether they came from an advert or not.
void BoardPreviewAnalyticsHandler::OnContinue() {
    if (isActive) AnalyticsManager::SendEvent(AnalyticsData_BoardPreview_ResumeLevelWithExtraMove());
}

AnalyticsStoreTracker::AnalyticsStoreTracker() {
    if (!Authored<AnalyticsSettings>().isEnabled) return;  // a new store is reported once analytics is on again
    const PersistentString stored("StoreTracker_StoreName");
    const PersistentBool storeSwitchEventSent("StoreSwitchEventSent");
    const std::string current(ServiceLocator::Find<StoreFunctionalityManager>().StoreName());
    const std::string previous = stored.Get();
    // Stored before the checks below, so that the next start compares with the current store even
    // if nothing is sent now.
    stored.Set(current);
    // The first run has no earlier name to compare. A player who goes from store A to B is
    // reported with A as the previous store; going on to C sends nothing, as the flag is already
    // set.
    if (previous.empty() || previous == current || storeSwitchEventSent.Get()) return;
    storeSwitchEventSent.Set(true);
    AnalyticsManager::SendEvent(AnalyticsData_Flag_StoreSwitched(previous));
}
