/*
 * Adds developer options for the Archery and TeamBox contests. Each option looks up its contest by
 * the name in its rules when it is used, and then acts on that controller. The Archery options
 * swap or steer the made-up board that the controller owns, while the TeamBox options go through
 * its Debug_ methods. Without a matching contest an option does nothing and logs nothing.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DebugPro.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/contest/State_TeamBoxLobby.h"
#include "shell/framework/GameManager.h"

namespace Contest {

namespace {

struct TeamBoxLiveOpsLogTag : LogTag {};
const Named<TeamBoxLiveOpsLogTag, LogTag> namedTag("Zoror3.LiveOps.TeamBox.TeamBoxLiveOpsLogTag");

template <class Command>
void WithContest(std::string_view name, const Command& command) {
    // Find comes only after this check, so an option may be used before the manager is registered.
    if (!ServiceLocator::Has<BrisquelLiveOpsManager>()) return;
    // Stops at the first contest with this name; a second one would not be reached.
    for (const Ptr<ContestEventController> contest :
         ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<ContestEventController>())
        if (contest->Data().Rules().name == name) return command(*contest);
}

template <class Command>
void WithMadeUpBoard(const Command& command) {
    // The controller is const here, but a const unique_ptr still gives access to a mutable board,
    // so the command can change it.
    WithContest("Archery", [&command](const ContestEventController& archery) {
        if (archery.madeUpBoard) command(*archery.madeUpBoard);
    });
}

// An open lobby would not show the new badges.
void AddTeamBoxBadges(int count) {
    if (As<State_TeamBoxLobby>(GameManager::Instance()->CurrentState()))
        return DebugPro::LogWarning<TeamBoxLiveOpsLogTag>(
            "Can not change badge count in TeamBox Lobby, please exit the lobby first!");
    // The controller ignores a count of zero or less, and any count while the player cannot earn
    // badges.
    WithContest("TeamBox", [count](ContestEventController& teamBox) { teamBox.Debug_AddBadges(count); });
}

void EndTeamBox(EventLifeTimeStage stage) {
    WithContest("TeamBox", [stage](ContestEventController& teamBox) { teamBox.Debug_End(stage); });
}

class ArcheryDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Archery", 34);
        option("Enable Mock Server", [] {
            WithContest("Archery", [](ContestEventController& archery) {
                // The key contains the contest's id, so contests with different ids do not share a
                // key.
                const std::string key = archery.Data().GetId() + "_MOCK_SERVER_SCORE";
                // Enabling it again replaces the board object with a new one under the same key.
                archery.madeUpBoard = std::make_unique<MadeUpBoard>(archery.Data(), key);
            });
        });
        option("Disable Mock Server",
               [] { WithContest("Archery", [](ContestEventController& archery) { archery.madeUpBoard.reset(); }); });
        option("Reset Mock Server", [] { WithMadeUpBoard([](MadeUpBoard& board) { board.Reset(); }); });
        option("Toggle send Negative", [] { WithMadeUpBoard([](MadeUpBoard& board) { board.ToggleSendNegative(); }); });
    }
};

class TeamBoxDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("TeamBox", 33);
        option("Increase Earned Badges Count", AddTeamBoxBadges, "count");
        option("Finish", [] { EndTeamBox(EventLifeTimeStage::Finished); });
        option("Terminate", [] { EndTeamBox(EventLifeTimeStage::Terminated); });
    }
};

const Named<ArcheryDevOptions, DevelopmentOptionsDefinition> namedArchery("ArcheryDevOptions");
const Named<TeamBoxDevOptions, DevelopmentOptionsDefinition> namedTeamBox("TeamBoxDevOptions");

}  // namespace

}  // namespace Contest
