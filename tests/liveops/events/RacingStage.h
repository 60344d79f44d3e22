/*
 * Sets up a whole game with one race in it, for tests that play by events and by the clock.
 * RaceData is the race as the server would send it, and Changed and RaceOf make variants of it by
 * replacing text. RacingStage registers the settings, builds the services that use them, lets the
 * server answer with the race and opens the main menu, which starts it. Tests then win, lose, earn
 * badges or claim, and read the outcome from the handler of the stages.
 */
#pragma once

#include <fmt/format.h>

#include "foundation/base/Provided.h"
#include "liveops/events/racing/RacingEventController.h"
#include "server/client/URLRepositoryService.h"
#include "server/profile/UserAvatarsManager.h"
#include "server/profile/UserProfileNameManager.h"
#include "tests/liveops/events/SeasonPassStage.h"

// Two stages of two and three wins. The first one has three opponents: one keeps up with the player for ten minutes,
// one arrives after half an hour, and one is slow.
inline const std::string RaceData = R"({
    "id": "9", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000, "configVersion": 1,
    "clientEventType": "Zoror3.LiveOps.Racing.Data.RacingEventMetaData",
    "eventRootType": "Zoror3.LiveOps.Racing.Game.BoatRaceEventRoot",
    "racingTitle": {"localizedStrings": [{"languageCode": "en", "value": "Boat race"}, {"languageCode": "fa", "value": "مسابقه قایق‌رانی"}]},
    "racingStages": [
        {"neededWinsCount": 2, "racingAllowedHoursWithoutWin": 20, "rewards": [
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 100}, {"reward": "KeyReward", "count": 1}]}},
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 50}]}},
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 20}]}}]},
        {"neededWinsCount": 3, "rewards": [
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 1000}]}},
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 500}]}},
            {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 200}]}}]}],
    "stageBotConfigs": [
        {"botConfigs": [{"planNumberMin": 1, "planNumberMax": 1}, {"planNumberMin": 2, "planNumberMax": 2},
                        {"planNumberMin": 3, "planNumberMax": 3}]},
        {"botConfigs": [{"planNumberMin": 2, "planNumberMax": 3}]}],
    "racingBotPlanConfigs": [
        {"planNumber": 1, "type": 1, "data": [{"passedTimeMinutes": 10, "winsFactorBasedOnTime": 1},
                                              {"passedTimeMinutes": 6000, "winsFactorBasedOnTime": 1}]},
        {"planNumber": 2, "type": 0, "data": [{"passedTimeMinutes": 10, "winsFactorBasedOnTime": 1},
                                              {"passedTimeMinutes": 30, "winsFactorBasedOnTime": 9}]},
        {"planNumber": 3, "type": 0, "data": [{"passedTimeMinutes": 6000, "winsFactorBasedOnTime": 9}]}]})";

// Replaces the first match and leaves later ones alone: "neededWinsCount": 2 changes to 4 in the
// first stage only. The old text must occur, spaces and line breaks included, because
// std::string::replace throws if find has found nothing.
inline std::string Changed(std::string text, std::string_view from, std::string_view to) {
    return text.replace(text.find(from), from.size(), to);
}
// The first "BoatRace" is the one in eventRootType, so "KartingRace" turns it into
// KartingRaceEventRoot. The title "Boat race" is written with a space and stays.
inline std::string RaceOf(std::string_view kind) { return Changed(RaceData, "BoatRace", kind); }

// A start of the game while the server reports a race in this stage. Without a connection to the server, the race goes
// by the device's clock.
struct RacingStage : SeasonPassStage {
    explicit RacingStage(KeyValueStore& owned, const std::string& race = RaceData,
                         EventLifeTimeStage stage = EventLifeTimeStage::Activated, Show show = Show::Nothing)
        : SeasonPassStage(owned, show) {
        // The settings must be registered before the managers are built, which is why the managers
        // are optionals filled here.
        avatarSettings->RegisterSelf(configurations);
        avatars.emplace();
        serverAddresses->RegisterSelf(configurations);
        urls.emplace();
        names.emplace();
        // The answer has to be in place before the menu opens, since that is when the game takes
        // up the race.
        Answer(stage, race);
        OpenMainMenu();
    }
    bool IsRunning() { return bool(liveOps.Find<Racing::RacingEventController>()); }
    // Needs a race that is running; a test that is not sure asks IsRunning first.
    Racing::RacingEventController& Race() { return *liveOps.Find<Racing::RacingEventController>(); }
    Racing::RacingStageHandler& Stages() { return Race().stages; }

    // A stage cannot start without opponents. Here no server has to be asked, so they are found
    // before FindBots returns and the stage can start in the same call. The result is false if no
    // stage may start, for example while one is running or a prize is unclaimed.
    bool Start() {
        Stages().FindBots({*manager, [this](bool isFound) { hasFound = isFound; }});
        return Stages().StartStage();
    }
    // A lost level is told in three steps, in the order in which a player goes through them: it
    // costs something, it ends, and he gives up.
    void Lose() {
        Events().Propagate(LevelStartResourceConsumingEvent());
        Events().Propagate(LevelEndedEvent(LevelResult::Lose));
        Events().Propagate(LevelGaveUpEvent());
    }
    void Earn(int badges) { Events().Propagate(SeasonPassBadgeEarnedGameEvent(badges)); }
    // Marking the prize as claimed and taking the rewards belong together; a test that compares
    // coins needs both.
    void Claim() {
        Stages().ClaimRewards({});
        TakeRewards();
    }
    int Coins() { return (*player)->profiler.CoinCount(); }

    // The racers and their wins in the order of their places: "player 2, Tom 1, …".
    std::string Places() {
        // Follows the order of the leaderboard. Lane 0 belongs to the player; an opponent whose
        // name is empty leaves just a blank before his wins.
        std::string places;
        for (const Racing::Racer& racer : Stages().GetLeaderboard())
            places += fmt::format("{}{} {}", places.empty() ? "" : ", ",
                                  racer.lane == 0 ? "player" : Stages().GetName(racer.lane), racer.progress);
        return places;
    }

    // Empty until a search has given its result.
    std::optional<bool> hasFound;
    std::unique_ptr<AuthoredConfiguration> avatarSettings =
        Load<AuthoredConfiguration>("configurations/UserAvatarManager");
    std::optional<Provided<UserAvatarsManager>> avatars;
    std::unique_ptr<AuthoredConfiguration> serverAddresses =
        Load<AuthoredConfiguration>("configurations/URLRepository");
    std::optional<Provided<URLRepositoryService>> urls;
    // The settings are declared before the managers, so the managers are destroyed first and do
    // not outlive what they were built from.
    std::optional<Provided<UserProfileNameManager>> names;
};
