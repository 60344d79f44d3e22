/*
 * Adds a group of season commands to the development options. Commands look up the running season
 * through WithSeason at the moment they are used, so none of them holds on to a season that has
 * ended. Those that change the number of badges go through ChangeBadges, which refuses while the
 * lobby is open. The others replay stories, show rewards and offers, mark tickets as bought, or
 * reset and finish the season.
 */
#include <fmt/format.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/RewardPresentationComponents.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/SeasonPassLiveopsLogTag.h"
#include "liveops/events/seasonpass/lobby/State_SeasonPassLobby.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/rewards/RewardScenarioPlayer.h"
#include "ui/transitions/GameTransitionManager.h"

namespace SeasonPass {

namespace {

// Without a season a command does nothing.
template <class Command>
void WithSeason(Command command) {
    if (const auto season = Running<SeasonPassEventController>()) command(*season);
}

// Takes the method to call as a pointer, so that adding badges and setting their number share the
// check for an open lobby. A refusal changes nothing and only logs a warning.
void ChangeBadges(void (SeasonPassBadgeEarningManager::*change)(int), int count) {
    WithSeason([change, count](SeasonPassEventController& season) {
        if (season.lobby.Shown())
            return DebugPro::LogWarning<SeasonPassLiveopsLogTag>(
                "Can not change badge count in season pass lobby, please exit the lobby first!");
        (season.badges.*change)(count);
    });
}

// Then the map is loaded again, without what the story has changed.
void Play(const ResourceScenarioConfig& story) {
    MapScenarios& map = ServiceLocator::Find<MapScenarios>();
    map.PlayScenario(story, {map, [] { Transitions().GoToLastMap<DarkInTransitionEffect>(); }}, false);
}

// Options pass whole numbers, so any value but 0 for the second one means the premium story. For
// example, 3 and 1 look for the premium story of step 3, and 3 and 0 for its free one.
void PlayStepStory(int stepIndex, int isGoldenTicketPurchased) {
    WithSeason([=](const SeasonPassEventController& season) {
        const StepScenarioType type = isGoldenTicketPurchased ? StepScenarioType::Premium : StepScenarioType::Free;
        std::vector<Ptr<const SeasonPassStepScenarioData>> fitting;
        for (const SeasonPassStepScenarioData& story : season.data.stepScenarios)
            if (story.stepIndex == stepIndex && story.type == type) fitting.push_back(story);
        // Step and type must lead to exactly one story. With none or several, nothing is played
        // and the log says which of the two it was.
        if (fitting.size() == 1) return Play(fitting.front()->rewardScenario);
        DebugPro::LogError<SeasonPassLiveopsLogTag>(
            fmt::format("Season Pass Dev Tools Scenario Player | {} Potential Scenario Found With Specified Conditions",
                        fitting.empty() ? "No" : "More Than One"));
    });
}

// Only the first part of the reward is checked, and a reward that can't be decomposed has no
// story. The parts are destroyed on return, so the result is a plain yes or no and not the
// component.
template <class Story>
bool HasStory(const Reward& reward) {
    const Ptr<const DecomposableReward> bundle = As<DecomposableReward>(reward);
    const RewardList parts = bundle ? bundle->Decompose() : RewardList();
    return !parts.empty() && parts.front()->GetComponent<Story>();
}

void PreviewReward(int stepIndex) {
    WithSeason([stepIndex](SeasonPassEventController& season) {
        // The index counts from 0, and at() throws for a step that doesn't exist. Only the premium
        // reward of the step is used.
        const Reward& reward = season.steps.GetSteps().at(stepIndex).PremiumRewardBundle.GetReward();
        // Without a preview story the command does nothing. With one, the lobby's opening is
        // passed along as the callback of the player.
        if (HasStory<RewardPresentationPreviewScenarioComponent>(reward))
            PreviewRewardScenarioPlayer::PlayScenariosFor(reward, {season.lobby, &SeasonPassLobbyHandler::OpenLobby});
    });
}

void ShowRewardAsClaimed(int stepIndex) {
    WithSeason([stepIndex](const SeasonPassEventController& season) {
        const Reward& reward = season.steps.GetSteps().at(stepIndex).PremiumRewardBundle.GetReward();
        // Needs a claim story, which is a different component from the one that PreviewReward asks
        // for.
        if (HasStory<RewardPresentationClaimScenarioComponent>(reward))
            Rewards::Show(reward, {}, {.delayBeforeClosing = 1});
    });
}

// Puts the stored values back to their start, then the losses, the steps and what the lobby
// remembers about each reward. The season itself keeps running.
void ClearData() {
    WithSeason([](const SeasonPassEventController& season) {
        const SeasonPassProfiler& stored = season.stored;
        for (const PersistentInt* value : {&stored.earnedBadges, &stored.owedSteps, &stored.lastShownBadges})
            value->Set(0);
        // These hold an index or a cycle, where 0 could be a real one, so they go back to -1 and
        // not to 0.
        for (const PersistentInt* value : {&stored.lastOfferCycle, &stored.lastBoughtOffer, &stored.lastShownScenario})
            value->Set(-1);
        for (const PersistentBool* value :
             {&stored.isGoldenTicketPurchased, &stored.isIntroShown, &stored.areAllStepsShown, &stored.isLotteryShown,
              &stored.areStatisticsSent})
            value->Set(false);
        stored.offersStart.Set({});
        season.badges.Debug_ForgetLosses();
        // Runs after the stored values are cleared, so the steps find no badges and no ticket.
        season.steps.Reset();
        const std::string id = season.data.GetId();
        // Each step has two records, one for each side: step 0 gives the keys "0_FREE" and
        // "0_PREMIUM". The final reward belongs to no step and has a key of its own below.
        for (int step = 0; step < std::ssize(season.steps.GetSteps()); ++step)
            for (const char* side : {"_FREE", "_PREMIUM"})
                SeasonPassLobbyRewardBundlePresentationProfiler(id, std::to_string(step) + side).ClearData();
        SeasonPassLobbyRewardBundlePresentationProfiler(id, "_FINAL_REWARD").ClearData();
    });
}

void Finish() {
    WithSeason([](SeasonPassEventController& season) { season.finishing.Debug_Finish(); });
}

class SeasonPassDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        using Season = SeasonPassEventController;
        using Badges = SeasonPassBadgeEarningManager;
        option.Group("SeasonPass", 21);
        option("Log EarnedBadges Count", [] {
            WithSeason([](const Season& season) {
                DebugPro::LogInfo<SeasonPassLiveopsLogTag>(
                    fmt::format("Earned Badges Count is {}", season.badges.EarnedBadgesCount()));
            });
        });
        option(
            "Go to step",
            [](int step) {
                // NeededBadgesCount is a running total, so this sets the total at which the step
                // is just passed. With totals 5, 12 and 20, step 1 sets 12 badges, and the player
                // then works towards step 2 with none of its badges yet.
                WithSeason([step](const Season& season) {
                    ChangeBadges(&Badges::Debug_SetEarnedBadgesCount,
                                 season.steps.GetSteps().at(step).NeededBadgesCount);
                });
            },
            "stepIndex");
        option("Skip Animation", [] {
            WithSeason([](const Season& season) {
                // Shown() gives nothing while the lobby is closed, and the command then has no
                // effect.
                if (const auto lobby = season.lobby.Shown()) lobby->Debug_UpdateVisualsImmediately();
            });
        });
        // This goes the way of a normal gain, with the maximum and the earned event, while the
        // next command writes the total directly and can also lower it.
        option(
            "Increase Earned Badges Count", [](int count) { ChangeBadges(&Badges::IncreaseEarnedBadgesCount, count); },
            "count");
        option(
            "Set Earned Badges Count", [](int count) { ChangeBadges(&Badges::Debug_SetEarnedBadgesCount, count); },
            "count");
        option(
            "Set Lose level count",
            [](int count) { WithSeason([count](const Season& season) { season.badges.Debug_SetLoseCount(count); }); },
            "loseCount");
        option("Force Show Extra Golden Ticket",
               [] { WithSeason([](Season& season) { season.ticket.Debug_ForceShowExtraGoldenTicketOffer(); }); });
        option("Mark Golden Ticket Purchased", [] {
            WithSeason([](Season& season) {
                season.MarkGoldenTicketAsPurchased();
                // The mark of the last story shown goes back to -1, the same value that ClearData
                // gives it. The command for the extra ticket does this too.
                season.stored.lastShownScenario.Set(-1);
            });
        });
        option("Mark Extra Golden Ticket Purchased", [] {
            WithSeason([](Season& season) {
                season.ticket.Debug_MarkGoldenTicketWithStepPassingAsPurchased();
                season.stored.lastShownScenario.Set(-1);
            });
        });
        option("Force Play Intro Scenario", [] {
            WithSeason([](const Season& season) { Play(season.data.introScenario); });
        }).Closes();
        option("Force Play Step Scenario", PlayStepStory, "stepIndex", "isGoldenTicketPurchased").Closes();
        option("Show Step Reward Preview Scenario", PreviewReward, "stepIndex").Closes();
        option("Show Step Reward Claim Scenario", ShowRewardAsClaimed, "stepIndex").Closes();
        option(
            "Force Show Special Offer",
            [](int cycle) {
                // The cycle comes from the tester and not from the stored offer data.
                WithSeason([cycle](Season& season) { season.specialOffers.Debug_ForceShowSpecialOffer(cycle); });
            },
            "cycleIndex")
            .Closes();
        option("Clear Data", ClearData);
        option("Finish", Finish);
        // Does the same as the command above it.
        option("Terminate", Finish);
    }
};

// Everything else here is local to the file, so this constant is the only thing that makes the
// commands known by name.
const Named<SeasonPassDevOptions, DevelopmentOptionsDefinition> named("SeasonPassDevOptions");

}  // namespace

}  // namespace SeasonPass
