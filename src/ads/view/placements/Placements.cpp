/*
 * Builds the game's ten advert placements from the server's settings, and decides for each when it
 * may offer an advert and what a watched one gives. Game events reach the On... methods, which
 * raise stored counts held by Occasions. IsConditionSatisfied compares such a count with the
 * number needed, and Give hands out the reward, if there is one, and starts the count anew. Where
 * the reward belongs to a single level, Give only marks the count as used, and a later level event
 * settles it. The two time-based placements go by the time since the last reward instead, and the
 * two spinner ones add no condition of their own.
 */
#include "ads/view/placements/Placements.h"

#include <algorithm>
#include <limits>

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/LevelContinuingSystem.h"
#include "board/engine/LevelEndingSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "economy/BoostersManager.h"
#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/LevelSessionProfiler.h"
#include "economy/LifeManager.h"
#include "economy/RewardConversionUtility.h"
#include "economy/Rewards.h"
#include "kit/Random.h"
#include "kit/ValueType.h"
#include "shell/data/DataManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/Events.h"
#include "ui/popups/Popup_RewardConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

using enum AdvertisementPlacementType;

// Counts something that has to happen several times before each advert.
class Occasions {
  public:
    // The count is stored under key, so it outlasts a run of the game, and a changed key would
    // lose what a player has gathered. With needed at 0 or less, AreEnough holds from the start,
    // even after Use.
    Occasions(std::string_view key, int needed) : soFar(key), needed(needed) {}

    // After Use the count is taken as 0 although the stored number is still there, so one full
    // count can't open a second offer in the same level. With 3 needed and 3 stored, this is true
    // before Use and false after it.
    bool AreEnough() const { return (isUsed ? 0 : soFar.Get()) >= needed; }
    void Add() const {
        // Stops at the largest int, because one more would be a signed overflow, which is
        // undefined.
        if (soFar.Get() < std::numeric_limits<int>::max()) soFar.Set(soFar.Get() + 1);
    }
    void BeginAnew() const { soFar.Set(0); }

    // For rewards that only help in the current level. If the game ends before Settle is called, the offer is open
    // again.
    void Use() { isUsed = true; }
    // Call it before Add when the same event does both: the other way round, the new occasion
    // would be wiped out together with the old ones. The exchange clears the mark, so a second
    // call changes nothing.
    void Settle() {
        if (std::exchange(isUsed, false)) BeginAnew();
    }

  private:
    PersistentInt soFar;
    int needed;
    bool isUsed = false;
};

class LifePopup : public PlacementOf<LifePopupAdPlacement> {
  public:
    // The base class keeps only the AdPlacementConfig part of config, so anything more has to be
    // copied here. The max keeps a negative setting from taking lives away.
    explicit LifePopup(const AdPlacementConfigs::LifePopup& config)
        : PlacementOf("LifePopup", Rewarded, page_names::heart_popup, config),
          lives(std::max(config.livesToGiveCount, 0)),
          zeroLives("LifePopup_ZeroLivesSoFar", config.totalNeededZeroLives) {}

    // Counts the moments when the last life goes, not each life lost. With the default of 3, the
    // offer can open when the lives run out for the third time since the last reward.
    void OnLifeConsumed(int livesLeft) override {
        if (livesLeft == 0) zeroLives.Add();
    }

  protected:
    // The lives are looked at again, because the count stays full even when the player has got new
    // lives in the meantime.
    bool IsConditionSatisfied() const override { return Profile().LifeCount() < 1 && zeroLives.AreEnough(); }
    void Give(const EmptyArgument&) override {
        Profile().AddLifeCount(lives);
        zeroLives.BeginAnew();
    }

  private:
    int lives;
    Occasions zeroLives;
};

class TicketsPopup : public PlacementOf<TicketsPopupAdPlacement> {
  public:
    // The name and the key say TicketPopup, unlike the class. Both are part of stored keys, so
    // they have to stay as they are for counts to carry on.
    explicit TicketsPopup(const AdPlacementConfigs::TicketsPopup& config)
        : PlacementOf("TicketPopup", Rewarded, page_names::ticket_popup, config),
          tickets(std::max(config.ticketsToGiveCount, 0)),
          zeroTickets("TicketPopup_TotalZeroTicketsSoFar", config.totalNeededZeroTickets) {}

    void OnTicketsConsumed(int ticketsLeft) override {
        if (ticketsLeft == 0) zeroTickets.Add();
    }

  protected:
    // Like LifePopup, but with the default of 1 the first time without tickets is enough.
    bool IsConditionSatisfied() const override { return Ticket().CurrentValue() < 1 && zeroTickets.AreEnough(); }
    void Give(const EmptyArgument&) override {
        Ticket().AddValue(tickets);
        zeroTickets.BeginAnew();
    }

  private:
    static RegenerativeValue& Ticket() { return Challenge().Ticket(); }

    int tickets;
    Occasions zeroTickets;
};

class LevelInfo : public PlacementOf<LevelInfoAdPlacement> {
  public:
    explicit LevelInfo(const AdPlacementConfigs::LevelInfo& config)
        : PlacementOf("LevelInfo", Rewarded, page_names::levelInfo_popup, config),
          startsSinceWin("LevelInfo_TotalContinueLossesSoFar", config.totalNeededContinueLoses) {}

    // Counts campaign levels begun since the last win, although the stored key speaks of losses.
    // Settle comes first, so that after a used reward the level now starting counts as 1: a stored
    // 3 becomes 0, then 1.
    void OnLevelBegun() override {
        if (!Transitions().IsInCampaign()) return;
        startsSinceWin.Settle();
        startsSinceWin.Add();
    }
    // A win outside the campaign leaves the count alone, as starts there aren't counted either.
    void OnLevelEnded(LevelResult result) override {
        if (result == LevelResult::Win && Transitions().IsInCampaign()) startsSinceWin.BeginAnew();
    }

  protected:
    // No offer is made while the player has a booster selected or an infinite one running,
    // whatever the count says.
    bool IsConditionSatisfied() const override {
        const BoostersManager& boosters = Boosters();
        return !boosters.IsAnyInfiniteBoosterAvailable() && !boosters.IsAnySelected() && startsSinceWin.AreEnough() &&
               (Transitions().IsInCampaign() || Transitions().IsInMap());
    }
    // The reward is reserved here, and the level takes it when it starts.
    void Give(const LevelInfoAdPlacementArgument& argument) override {
        // A player without any unlocked power-up gets a booster even if he asked for a power-up.
        // This also keeps kinds from being empty when the random index is drawn from its size.
        std::vector<std::string> kinds = UnlockedPowerUps();
        const bool isForBooster = argument.isForBooster || kinds.empty();
        if (isForBooster) kinds = {"DoubleBombBoosterReward", "RainbowBoosterReward", "TntRainbowBoosterReward"};
        std::unique_ptr<Reward> reward = SelectableReward{kinds[Random::Shared().Index(kinds.size())], 1}.GetReward();
        // The handler must match the kind really drawn, so it goes by the local isForBooster and
        // not by the one in argument. The type is read from reward here, before the popup takes
        // the reward over.
        LevelSessionProfiler& session = ServiceLocator::Find<LevelSessionProfiler>();
        (isForBooster ? session.BoostersReservedRewardsHandler : session.PowerUpsReservedRewardsHandler)
            .AddReservedReward(TypeOf(*reward));
        // The count is not cleared yet: the next campaign level does that in OnLevelBegun.
        startsSinceWin.Use();

        const Popup_ConfirmBox::ConfirmPopupTexts texts{
            Localized("UI/LevelInfo/YouGotARewardForThisLevel",
                      Localized(isForBooster ? "UI/General/Booster" : "UI/General/Powerup")),
            Localized("UI/General/Ok")};
        // Holds its own copy of the delegate, since argument may be gone when the popup closes.
        // The bool is ignored, so either value leads on to OnRewardConfirmed.
        const auto start = [onRewardConfirmed = argument.OnRewardConfirmed](bool) { onRewardConfirmed(); };
        // If the popup can't be opened, nobody would call start, and the caller would wait for its
        // confirmation in vain. So it is called directly.
        if (!GameManager::Instance()->OpenPopup<Popup_RewardConfirmBox>(std::move(reward), texts, true,
                                                                        Delegate<bool>(Transitions(), start)))
            start(true);
    }

  private:
    // The buttons of the others only tell when they will be unlocked.
    static std::vector<std::string> UnlockedPowerUps() {
        const GameProfiler& profile = Profile();
        std::vector<std::string> unlocked;
        // The comparison is one level early: a power-up with unlock level 10 counts as unlocked
        // once LastUnlockedLevel() is 9.
        for (const auto& [powerUp, name] : NamesOf(PowerUp()))
            if (profile.LastUnlockedLevel() >= profile.GetPowerupUnlockLevel(powerUp) - 1)
                unlocked.push_back(RewardConversionUtility::GetPowerUpRewardTypeFromPowerUpIndex(powerUp).FullName());
        return unlocked;
    }

    Occasions startsSinceWin;
};

class LuckySpinner : public PlacementOf<LuckySpinnerAdvertisementPlacement> {
  public:
    explicit LuckySpinner(const AdPlacementConfig& config)
        : PlacementOf("LuckySpinner", Rewarded, page_names::lucky_spinner, config) {}

  protected:
    // The reward is whatever the caller put into useSpinner, which runs before Give returns.
    void Give(const LuckySpinnerAdvertisementPlacementArgument& argument) override { argument.useSpinner(); }
};

// Has no Give of its own, so the inherited empty one is used and a watched advert brings no reward
// from here.
class LuckySpinnerNative : public PlacementOf<LuckySpinnerNativeAdvertisementPlacement> {
  public:
    explicit LuckySpinnerNative(const AdPlacementConfig& config)
        : PlacementOf("NativeAdLuckySpinner", NativeAd, page_names::native_lucky_spiner, config) {}
};

class ContinuingWithExtraMoves : public PlacementOf<ContinuingWithExtraMovesAdPlacement> {
  public:
    explicit ContinuingWithExtraMoves(const AdPlacementConfigs::ContinueWithExtraMove& config)
        : PlacementOf("ContinueWithExtraMove", Rewarded, page_names::result_lose, config),
          extraMoves(std::max(config.extraMoves, 0)),
          levelLosses("ContinueWithExtraMove_LevelLossesSoFar", config.totalNeededLosses) {}

    int ExtraMovesForContinuing() const override { return extraMoves; }
    // Every end of a level settles a used offer, but only a loss counts. With 5 needed, a player
    // who used the offer and then loses goes from 5 to 0 and then to 1; if he wins, he stays at 0.
    void OnLevelEnded(LevelResult result) override {
        levelLosses.Settle();
        if (result == LevelResult::Lose) levelLosses.Add();
    }

  protected:
    bool IsConditionSatisfied() const override { return levelLosses.AreEnough(); }
    // If the player has left the level, he gets the offer again with the next loss. The same is true if he went on for
    // coins and has won.
    void Give(const GameplayControllerArgument& argument) override {
        // Without a running level, or with its goals already reached, there is nothing to
        // continue. Use is skipped as well, so the count stays full and the offer remains open.
        if (!argument.gameplayController) return;
        if (argument.gameplayController->GetSystem<LevelStoppingSystem>()->GoalsAreReached()) return;
        argument.gameplayController->GetSystem<LevelContinuingSystem>()->ContinueLevelWithExtraMoves(extraMoves);
        levelLosses.Use();
    }

  private:
    int extraMoves;
    Occasions levelLosses;
};

class DoublingLevelCoinReward : public PlacementOf<DoublingLevelCoinRewardAdPlacement> {
  public:
    explicit DoublingLevelCoinReward(const AdPlacementConfigs::DoubleLevelReward& config)
        : PlacementOf("DoublingLevelCoin", Rewarded, page_names::result_win, config),
          levelWins("DoublingLevelCoin_LevelWinsSoFar", config.totalNeededWins) {}

    void OnLevelEnded(LevelResult result) override {
        if (result == LevelResult::Win && Transitions().IsInCampaign()) levelWins.Add();
    }

  protected:
    // The campaign is checked here too, because a full count is still there when the player wins a
    // level elsewhere.
    bool IsConditionSatisfied() const override { return levelWins.AreEnough() && Transitions().IsInCampaign(); }
    void Give(const WonLevelArgument& argument) override {
        // While the level still exists, its ending system doubles the reward. Otherwise the coins
        // named in the argument are paid out directly.
        if (argument.gameplayController)
            argument.gameplayController->GetSystem<LevelEndingSystem>()->DoubleTheLevelReward();
        else
            CoinReward(argument.coins).Apply();
        levelWins.BeginAnew();
    }

  private:
    Occasions levelWins;
};

// Never right after the game has started.
class MapEnteringInterstitial : public PlacementOf<MapEnteringInterstitialAdPlacement> {
  public:
    explicit MapEnteringInterstitial(const AdPlacementConfigs::MapEnteringInterstitial& config)
        : PlacementOf("LevelToMapInterstitial", Interstitial, page_names::main_menu, config),
          transitions("LevelToMapInterstitial_TransitionsSoFar", config.totalNeededTransitions) {}

    void OnMapEnteredAgain() override {
        // This mark lives only in memory, while the count is stored. If 5 transitions are stored
        // and the game is started anew, the condition fails until the map is entered again, which
        // makes 6 and sets the mark.
        isAtLeastOneTransitionToMapIHappened = true;
        transitions.Add();
    }

  protected:
    bool IsConditionSatisfied() const override {
        return transitions.AreEnough() && isAtLeastOneTransitionToMapIHappened;
    }
    void Give(const EmptyArgument&) override { transitions.BeginAnew(); }

  private:
    Occasions transitions;
    bool isAtLeastOneTransitionToMapIHappened = false;
};

template <class T>
class TimeBased : public PlacementOf<T> {
  public:
    // name and timeKey must differ between placements, or they would share their daily count or
    // their resting time.
    TimeBased(std::string_view name, std::string_view timeKey, page_names page,
              const AdPlacementConfigs::TimeBased& config)
        : PlacementOf<T>(name, Rewarded, page, config), timeKey(timeKey), config(config) {}

    RewardList Rewards() const override { return RewardConversionUtility::GetRewards(config.rewards); }
    // Leaves out IsConditionSatisfied, which is only the time check here. A button can thus tell
    // that it is merely resting. The this-> is needed because the base class depends on T.
    bool AreConditionsElseThanTimeSatisfied() const override { return this->AreGeneralConditionsSatisfied(); }
    TimeSpan GetRemainingTimeTillNextPossibleAvailability() const override {
        const DataManager& data = ServiceLocator::Find<DataManager>();
        const std::int64_t passed = data.GetTimeFromLastSave(timeKey);
        // A saved time of 0 stands for no reward so far. Both cases return zero, which means ready
        // now.
        if (data.GetSavedTimeForKey(timeKey) == 0 || passed < 0) return {};  // the clock may have run ahead
        // With a gap of 7200 seconds, 1800 passed leave 5400. After 8000 the difference is -800,
        // and the max turns it into zero.
        return std::max<TimeSpan>(std::chrono::seconds(config.availabilityGapDuration - passed), {});
    }

  protected:
    bool IsConditionSatisfied() const override { return GetRemainingTimeTillNextPossibleAvailability() <= TimeSpan(); }
    void Give(const EmptyArgument&) override {
        // The rest begins with the reward, not with the moment the advert was offered.
        ServiceLocator::Find<DataManager>().SaveServerTimeForKey(timeKey);
        ComplexReward(Rewards()).Apply();
    }

  private:
    std::string timeKey;
    AdPlacementConfigs::TimeBased config;
};

}  // namespace

// Inside this struct a plain LifePopup means the nested settings, so :: picks the placement class
// of the same name. LuckySpinner and others without such a namesake do without it.
std::vector<std::unique_ptr<BrisquelAdvertisementPlacement>> AdPlacementConfigs::CreatePlacements() const {
    std::vector<std::unique_ptr<BrisquelAdvertisementPlacement>> all;
    all.push_back(std::make_unique<::LifePopup>(lifePopupConfig));
    all.push_back(std::make_unique<::TicketsPopup>(ticketsPopupConfig));
    all.push_back(std::make_unique<::LevelInfo>(levelInfoConfig));
    all.push_back(std::make_unique<LuckySpinner>(luckySpinnerConfig));
    all.push_back(std::make_unique<LuckySpinnerNative>(luckySpinnerNativeAdConfig));
    all.push_back(std::make_unique<ContinuingWithExtraMoves>(continueWithExtraMoveConfig));
    all.push_back(std::make_unique<DoublingLevelCoinReward>(doubleLevelRewardConfig));
    all.push_back(std::make_unique<::MapEnteringInterstitial>(mapEnteringInterstitalConfig));
    // Both time-based placements share one class. Their interface type, name, time key and
    // settings keep them apart.
    all.push_back(std::make_unique<::TimeBased<MainMenuAdPlacement>>("MainMenu_Ad", "MainMenu_AdButton",
                                                                     page_names::main_menu, mainMenuConfig));
    all.push_back(std::make_unique<::TimeBased<TaskPopupAdPlacement>>("TaskMenu_Ad", "TaskMenu_AdButton",
                                                                      page_names::task_page, taskPopupAdConfig));
    return all;
}

// The base's Describe has to be called by hand, as this one hides it. Without the call,
// maxPlaysInDay and availabilityLevel would be missed. The other settings below follow the same
// pattern.
void AdPlacementConfigs::LifePopup::Describe(Fields& field) {
    AdPlacementConfig::Describe(field);
    field("livesToGiveCount", livesToGiveCount);
    field("totalNeededZeroLives", totalNeededZeroLives);
}
void AdPlacementConfigs::TicketsPopup::Describe(Fields& field) {
    AdPlacementConfig::Describe(field);
    field("ticketsToGiveCount", ticketsToGiveCount);
    field("totalNeededZeroTickets", totalNeededZeroTickets);
}
void AdPlacementConfigs::LevelInfo::Describe(Fields& field) {
    AdPlacementConfig::Describe(field);
    field("totalNeededContinueLoses", totalNeededContinueLoses);
}
void AdPlacementConfigs::ContinueWithExtraMove::Describe(Fields& field) {
    AdPlacementConfig::Describe(field);
    field("extraMoves", extraMoves);
    field("totalNeededLosses", totalNeededLosses);
}
void AdPlacementConfigs::DoubleLevelReward::Describe(Fields& field) {
    AdPlacementConfig::Describe(field);
    field("totalNeededWins", totalNeededWins);
}
void AdPlacementConfigs::MapEnteringInterstitial::Describe(Fields& field) {
    AdPlacementConfig::Describe(field);
    field("totalNeededTransitions", totalNeededTransitions);
}
void AdPlacementConfigs::TimeBased::Describe(Fields& field) {
    AdPlacementConfig::Describe(field);
    field("availabilityGapDuration", availabilityGapDuration);
    field("rewards", rewards);
}

// The strings are the keys of the settings and must match the data letter for letter, including
// mapEnteringInterstitalConfig as it is spelled here.
void AdPlacementConfigs::Describe(Fields& field) {
    field("lifePopupConfig", lifePopupConfig);
    field("ticketsPopupConfig", ticketsPopupConfig);
    field("levelInfoConfig", levelInfoConfig);
    field("luckySpinnerConfig", luckySpinnerConfig);
    field("luckySpinnerNativeAdConfig", luckySpinnerNativeAdConfig);
    field("continueWithExtraMoveConfig", continueWithExtraMoveConfig);
    field("doubleLevelRewardConfig", doubleLevelRewardConfig);
    field("mapEnteringInterstitalConfig", mapEnteringInterstitalConfig);
    field("mainMenuConfig", mainMenuConfig);
    field("taskPopupAdConfig", taskPopupAdConfig);
}
