/*
 * Defines the two contests, Archery and TeamBox, as data for code that they share. Each has
 * constant rules, a metadata type that returns those rules and names the fields to read, and a
 * LiveEvent object that joins this type to its controller. Shared code reaches the differences
 * through the virtual methods Rules and ServerUpdateRateInMinutes. The name in the rules also
 * begins the keys of stored values and of texts, so changing it would cut players off from their
 * stored progress.
 */
#include "kit/ValueType.h"
#include "liveops/events/contest/ArcheryEventController.h"
#include "liveops/events/contest/TeamBoxEventController.h"
#include "server/ServerConfigManager.h"
#include "ui/menu/MainMenuTasksPriorities.h"

// All contests.
namespace Contest {

namespace {

// --- Players against each other, for wins in a row, with milestones on the way

constexpr ContestRules archery{.name = "Archery",
                               .folder = "liveops/archery",
                               .buttonPlace = MainMenuButtonsSettings::Archery,
                               .introPriority = MainMenuTasksPriorities::ArcheryIntroTask,
                               .endPriority = MainMenuTasksPriorities::ArcheryFinishTask,
                               .rivals = Rivals::Players,
                               .rewardsWinsInARow = true,
                               .beginsWithALevel = true};

// The constructor switches the challenge difficulty on before any field is read. The update rate
// is part of this event's own data, whereas the team contest takes it from the server's
// configuration.
struct ArcheryEventMetaData : ContestEventMetaData {
    ArcheryEventMetaData() { badgeEarningFormula.hasChallengeDifficulty = true; }
    const ContestRules& Rules() const override { return archery; }
    int ServerUpdateRateInMinutes() const override { return serverUpdateRateInMinutes; }
    void Describe(Fields& field) override {
        ContestEventMetaData::Describe(field);
        // The data says "playersReward" here but "playersRewards" for the team contest. Both fill
        // playersPrizes, so the two names must not be made alike without changing the data.
        field("playersReward", playersPrizes);
        field("introData", intro);
        field("serverUpdateRateInMinutes", serverUpdateRateInMinutes);
    }

    int serverUpdateRateInMinutes = 0;
};

const LiveEvent<ArcheryEventMetaData, ArcheryEventController> archeryEvent(
    "Zoror3.LiveOps.Archery.Data.ArcheryEventMetaData", "Zoror3.LiveOps.Archery.Game.ArcheryEventRoot");

// --- Teams against each other, and their players

constexpr ContestRules teamBox{.name = "TeamBox",
                               .folder = "liveops/teambox",
                               .buttonPlace = MainMenuButtonsSettings::TeamBox,
                               .introPriority = MainMenuTasksPriorities::TeamBoxIntroTask,
                               .endPriority = MainMenuTasksPriorities::TeamBoxFinishTask,
                               .rivals = Rivals::Teams};

struct TeamBoxServerConfig {
    // Ten minutes hold unless the configuration brings another number.
    int serverUpdateRateInMinutes = 10;

    void Describe(Fields& field) { field("serverUpdateRateInMinutes", serverUpdateRateInMinutes); }
};

struct TeamBoxEventMetaData : ContestEventMetaData {
    const ContestRules& Rules() const override { return teamBox; }
    int ServerUpdateRateInMinutes() const override {
        // The block is looked up at each call and no copy is kept in the event's data.
        return ServerConfig::Block<TeamBoxServerConfig>("teamBoxServerConfig").serverUpdateRateInMinutes;
    }
    void Describe(Fields& field) override {
        ContestEventMetaData::Describe(field);
        // The parts of the introduction are separate fields here, while the archery contest reads
        // them together from "introData".
        field("introDescription", intro.introDescription);
        field("introScenario", intro.introScenario);
        field("playersRewards", playersPrizes);
        field("teamsRewards", teamsPrizes);
    }
};

const LiveEvent<TeamBoxEventMetaData, TeamBoxEventController> teamBoxEvent(
    "Zoror3.LiveOps.TeamBox.Data.TeamBoxEventMetaData", "Zoror3.LiveOps.TeamBox.Game.TeamBoxEventRoot");

}  // namespace

}  // namespace Contest
