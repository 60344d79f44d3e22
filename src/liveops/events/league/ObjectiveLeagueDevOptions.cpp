/*
 * Gives developers the same group of commands for each of the three leagues. A command keeps no
 * pointer to a league: WithLeague looks it up by name on each run, and without a match nothing
 * happens. The commands then work on the controller, by resetting it, by setting or clearing its
 * madeUpBoard, or by changing the score the way a won level does.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"

namespace ObjectiveLeague {

namespace {

using League = ObjectiveLeagueEventController;

// The league that a group of commands is for. Commands are plain functions, so its name is a template parameter.
struct LeagueName {
    // Room for 15 characters and the closing zero, at which the comparison in WithLeague stops.
    // "VivivuviZove" takes 12; a name that is too long does not compile.
    char text[16];
};

// Runs the command on the first league with this name only, as the return ends the search.
template <LeagueName name, class Command>
void WithLeague(const Command& command) {
    if (!ServiceLocator::Has<BrisquelLiveOpsManager>()) return;
    for (const Ptr<League> league : ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<League>())
        if (league->Stored().name == name.text) return command(*league);
}

std::unique_ptr<MadeUpBoard> MakeUpBoard(const League& league) {
    return std::make_unique<MadeUpBoard>(league.Data(), league.Data().GetId() + "_MOCK_SERVER_SCORE");
}

void ChangeScoreOf(League& league, int change) {
    if (change < 0 && league.Stored().isJoined.Get())
        return DebugPro::LogError<LiveOpsLogTag>(
            "The score cannot be lowered once the player has joined. Reset the league first!");
    // ChangeScore ignores a league that has not started, so this has to come first. If the league
    // is closed or surely over, the score still stays as it is.
    league.StartEvent();
    league.ChangeScore(change);
}

template <LeagueName name>
class ObjectiveLeagueDevOptions : public DevelopmentOptionsDefinition {
  protected:
    void DescribeLeague(DevOptions& option) const {
        option("Reset", [] { WithLeague<name>([](League& league) { league.Debug_Reset(); }); });
        option("Use Mock Server",
               [] { WithLeague<name>([](League& league) { league.madeUpBoard = MakeUpBoard(league); }); });
        option("Use Real Server", [] { WithLeague<name>([](League& league) { league.madeUpBoard.reset(); }); });
        // Without a made-up board in use, this resets a temporary one built from the same data and
        // key, and the league stays with the real server.
        option("Reset Mock Server", [] {
            WithLeague<name>([](const League& league) {
                league.madeUpBoard ? league.madeUpBoard->Reset() : MakeUpBoard(league)->Reset();
            });
        });
        option("Toggle send Negative", [] {
            WithLeague<name>([](const League& league) {
                if (league.madeUpBoard) league.madeUpBoard->ToggleSendNegative();
            });
        });
        option(
            "Change Score",
            [](int change) { WithLeague<name>([change](League& league) { ChangeScoreOf(league, change); }); },
            "change");
        // Turned into a change from the stored score: with 30 stored, 50 adds 20, while 10 means
        // -20, which is refused once the player has joined.
        option(
            "Set Score",
            [](int score) {
                WithLeague<name>(
                    [score](League& league) { ChangeScoreOf(league, score - league.Stored().score.Get()); });
            },
            "score");
    }
};

// The text has to equal the name in the league's LeagueLook. Otherwise the commands still appear,
// but do nothing.
class DevodOvozivDevOptions : public ObjectiveLeagueDevOptions<LeagueName{"DevodOvoziv"}> {
    void Describe(DevOptions& option) override {
        option.Group("Fiery Sprint", 38);
        DescribeLeague(option);
    }
};
class VivivuviZoveDevOptions : public ObjectiveLeagueDevOptions<LeagueName{"VivivuviZove"}> {
    void Describe(DevOptions& option) override {
        option.Group("Electric Show", 38);
        DescribeLeague(option);
    }
};
class DizudaRiroDevOptions : public ObjectiveLeagueDevOptions<LeagueName{"DizudaRiro"}> {
    void Describe(DevOptions& option) override {
        option.Group("Bumper Crop", 37);
        DescribeLeague(option);
    }
};

const Named<DevodOvozivDevOptions, DevelopmentOptionsDefinition> namedFierySprint("DevodOvozivDevOptions");
const Named<VivivuviZoveDevOptions, DevelopmentOptionsDefinition> namedElectricShow("VivivuviZoveDevOptions");
const Named<DizudaRiroDevOptions, DevelopmentOptionsDefinition> namedBumperCrop("DizudaRiroDevOptions");

}  // namespace

}  // namespace ObjectiveLeague
