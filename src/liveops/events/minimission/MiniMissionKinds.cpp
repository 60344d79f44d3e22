/*
 * Turns mission definitions into objects that count their own progress. Create looks up a maker by
 * the mission's type number, and the maker builds a class that listens to game events for as long
 * as it lives. Each handler works out how much an event is worth and passes that to Add, which
 * belongs to the base class. Term and Icon choose the title and the picture, and for missions
 * about other live events they depend on what is running at the moment of the call.
 */
#include <array>
#include <optional>

#include "board/engine/GameplayController.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/ColoredBead.h"
#include "economy/GameProfiler.h"
#include "foundation/base/Hears.h"
#include "kit/EnumNames.h"
#include "kit/Text.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/common/DestroyedCount.h"
#include "liveops/events/common/minigame/MiniGameEventController.h"
#include "liveops/events/common/minigame/MiniGameMove.h"
#include "liveops/events/common/missions/OtherEvents.h"
#include "liveops/events/minimission/MiniMission.h"
#include "server/Events.h"

namespace MiniMissions {

namespace {

// --- In levels

class WinLevelMiniMission : public MiniMission {
  public:
    using MiniMission::MiniMission;

  private:
    std::string Term() const override { return "WinLevel/" + std::string(NameOf(definition.winLevelDifficulty)); }
    std::string Icon() const override {
        const DifficultyLevel difficulty = definition.winLevelDifficulty;
        if (difficulty == DifficultyLevel::VeryHard) return "economy/season-badge-very-hard";
        return difficulty == DifficultyLevel::Hard ? "economy/season-badge-hard" : "economy/season-badge-normal";
    }
    // The difficulty is noted at the start, because OnEnded compares it but takes only the result
    // from its own event.
    void OnStarted(const LevelStartedEvent& level) { played = level.controller->CurrentDifficulty(); }
    void OnEnded(const LevelEndedEvent& ended) {
        // The condition becomes 1 or 0. The difficulty must match exactly: a win on a VeryHard
        // level adds nothing to a Hard mission.
        Add(ended.result == LevelResult::Win && played == definition.winLevelDifficulty);
    }

    DifficultyLevel played = DifficultyLevel::Normal;
    Hears<LevelStartedEvent> levelStarted{*this, &WinLevelMiniMission::OnStarted};
    Hears<LevelEndedEvent> levelEnded{*this, &WinLevelMiniMission::OnEnded};
};

// Dirty beads do not count. If the mission names no colour, all clean beads count.
class CollectColorMiniMission : public MiniMission {
  public:
    using MiniMission::MiniMission;

  private:
    bool IsAnyColor() const { return definition.collectColor == TileColor::None; }
    std::string Term() const override { return "CollectColor/" + std::string(NameOf(definition.collectColor)); }
    std::string Icon() const override {
        // A mission for any colour shows the yellow bead.
        return "board/bead-" + Lowered(NameOf(IsAnyColor() ? TileColor::Yellow : definition.collectColor));
    }
    // Gives 1 for a tile that counts and 0 for any other. A clean bead without a colour component
    // still counts when any colour will do, but never for a named colour.
    int Worth(const Tile& tile) const {
        const Ptr<const ColoredBead> bead = As<ColoredBead>(tile);
        if (!bead || !bead->IsClean()) return 0;
        const Ptr<TileColorComponent> colored = bead->componentCache.colorComponent;
        return IsAnyColor() || (colored && colored->color == definition.collectColor);
    }
    void OnEnded(const LevelEndedEvent& ended) {
        // The whole count is added in one go at the end, so beads from a level that was not won
        // give nothing.
        if (ended.result == LevelResult::Win) Add(destroyed.Get());
    }

    DestroyedCount destroyed{{*this, &CollectColorMiniMission::Worth}};
    Hears<LevelEndedEvent> levelEnded{*this, &CollectColorMiniMission::OnEnded};
};

// --- What the player owns. What comes back with a stored game is neither earned nor spent.

class BalanceMiniMission : public MiniMission {
  protected:
    // The derived class picks the balance by passing its signal; the base does the listening.
    BalanceMiniMission(const Parameters& parameters, Signal<int, int>& changes)
        : MiniMission(parameters), change(changes.Connect(*this, &BalanceMiniMission::OnChange)) {}

  private:
    // Turns a change of the balance into progress. The change is negative when the balance falls,
    // so the derived class decides by the sign which direction counts.
    virtual int Counted(int gained) const = 0;
    void OnChange(int before, int now) {
        // Loading a stored game can move the balance from 0 to 500 at once; the flag keeps such a
        // jump out of the progress.
        if (!isLoading) Add(Counted(now - before));
    }
    void OnLoading() { isLoading = true; }
    void OnLoaded() { isLoading = false; }

    bool isLoading = false;
    Connection change;
    Hears<CloudServiceDataLoadStartedEvent> loading{*this, &BalanceMiniMission::OnLoading};
    Hears<CloudServiceDataLoadFinishedEvent> loaded{*this, &BalanceMiniMission::OnLoaded};
};

class CollectCoinMiniMission : public BalanceMiniMission {
  public:
    explicit CollectCoinMiniMission(const Parameters& parameters)
        : BalanceMiniMission(parameters, Profile().OnCoinCountChange) {}

  private:
    std::string Term() const override { return "CollectCoin"; }
    std::string Icon() const override { return "ui/coin"; }
    // From 100 to 130 coins gives 30. Spending reaches Add as a negative number.
    int Counted(int gained) const override { return gained; }
};

class MiniMissionConsumeStars : public BalanceMiniMission {
  public:
    explicit MiniMissionConsumeStars(const Parameters& parameters)
        : BalanceMiniMission(parameters, Profile().OnStarCountChange) {}

  private:
    std::string Term() const override { return "ConsumeStars"; }
    std::string Icon() const override { return "ui/star"; }
    // From 5 to 3 stars is a change of -2 and gives 2. Stars gained reach Add as a negative
    // number.
    int Counted(int gained) const override { return -gained; }
};

// --- Other live events. If no event of the kind is running, the title speaks of all of them.

template <class Event>
std::string NameOfRunning() {
    // The result is empty if nothing is running, which WithName and the icons take as the general
    // case.
    const Ptr<Event> event = Running<Event>();
    return event ? event->GeneralName() : "";
}

// Skips games whose time is over: they may still be played to their end, perhaps beside the next one.
std::string NameOfMiniGame() {
    // The first game that is not over gives the name, even if others follow.
    for (const auto& game : ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<MiniGameEventController>())
        if (!game->Data().IsOver()) return std::string(game->Name());
    return "";
}

std::string WithName(const std::string& term, const std::string& name) {
    // "WinMiniGame" and "MasterMind" give "WinMiniGame/MasterMind"; an empty name leaves
    // "WinMiniGame" without a slash.
    return name.empty() ? term : term + "/" + name;
}

class WinMiniGameMiniMission : public MiniMission {
  public:
    using MiniMission::MiniMission;

  private:
    std::string Term() const override { return WithName("WinMiniGame", NameOfMiniGame()); }
    std::string Icon() const override {
        const std::string game = NameOfMiniGame();
        if (game == "GnomeTreasure") return "events/treasure-dig-button";
        return game == "MasterMind" ? "events/color-order-button" : "economy/trophy-gold";
    }
    // winCount is treated as a total, so only the distance to it is added: at progress 2, a count
    // of 3 adds 1, and hearing 3 again adds 0.
    void OnWon(const MiniGameWinEvent& won) { Add(won.winCount - Progress()); }

    Hears<MiniGameWinEvent> gameWon{*this, &WinMiniGameMiniMission::OnWon};
};

class PassLiveOpsStepMiniMission : public MiniMission {
  public:
    using MiniMission::MiniMission;

  private:
    std::string Term() const override { return WithName("PassLiveOpsStep", NameOfRunning<StepCollection>()); }
    std::string Icon() const override {
        const std::string collection = NameOfRunning<StepCollection>();
        if (collection == "Herbarium") return "events/herbarium-button";
        return collection == "Candy" ? "events/candy-button" : "economy/medal-3";
    }
    void OnPassed() { Add(1); }

    Hears<OnHerbariumCandyRewardGivingFinished> passed{*this, &PassLiveOpsStepMiniMission::OnPassed};
};

// Steps that were passed before the mission began count, too; those of a later season are added.
class PassSeasonPassStepMiniMission : public MiniMission {
  public:
    using MiniMission::MiniMission;

  private:
    // Null while no season pass is registered, so callers have to check before they use it.
    static Ptr<const RunningSeasonPass> Season() {
        if (!ServiceLocator::Has<RunningSeasonPass>()) return nullptr;
        return ServiceLocator::Find<RunningSeasonPass>();
    }
    std::string Term() const override {
        return WithName("PassSeasonPassStep", !Season() ? "" : Season()->IsMini() ? "MiniSeasonPass" : "SeasonPass");
    }
    std::string Icon() const override { return "economy/step-number"; }
    void CatchUp() override {
        if (!Season()) return;
        const int passed = Season()->PassedStepsCount();
        // The first time, the mission's own progress is the starting point: 5 passed steps at
        // progress 3 add 2. After that the last count seen is used, so 7 steps add 2 more. If the
        // count drops to 0 for another season, the difference is negative once, and the next step
        // adds 1 again.
        const int before = lastPassedStepCount.value_or(Progress());
        lastPassedStepCount = passed;
        Add(passed - before);
    }

    // Empty until CatchUp first finds a season. It is not stored, so a new object starts from
    // Progress() again.
    std::optional<int> lastPassedStepCount;
    Hears<SeasonPassChangedEvent> changed{*this, &PassSeasonPassStepMiniMission::CatchUp};
};

class ArcheryMiniMission : public MiniMission {
  public:
    using MiniMission::MiniMission;

  private:
    std::string Term() const override { return "ArcheryBadge"; }
    std::string Icon() const override { return "events/archery-badge"; }
    void OnEarned(const ArcheryBadgesEarnedEvent& earned) { Add(earned.EarnedCount); }

    Hears<ArcheryBadgesEarnedEvent> badgesEarned{*this, &ArcheryMiniMission::OnEarned};
};

// Gives all classes the same function signature, so that their makers fit into one array.
template <std::derived_from<MiniMission> T>
std::unique_ptr<MiniMission> Make(const MiniMission::Parameters& parameters) {
    return std::make_unique<T>(parameters);
}

// By MiniMissionType.
constexpr std::array Makers = {&Make<WinLevelMiniMission>,        &Make<CollectCoinMiniMission>,
                               &Make<CollectColorMiniMission>,    &Make<WinMiniGameMiniMission>,
                               &Make<PassLiveOpsStepMiniMission>, &Make<PassSeasonPassStepMiniMission>,
                               &Make<ArcheryMiniMission>,         &Make<MiniMissionConsumeStars>};

}  // namespace

// The type is a plain number from the settings and may lie outside the enum. With eight makers, 0
// to 7 are known, while -1 and 8 are not. A new type needs its maker at the position of its enum
// value.
bool MiniMission::IsKnown(const MiniMissionDefinition& definition) {
    return definition.missionType >= 0 && definition.missionType < std::ssize(Makers);
}

std::unique_ptr<MiniMission> MiniMission::Create(const Parameters& parameters) {
    // An unknown type gives null instead of the exception that at() would throw, so the caller
    // must be ready for a missing mission.
    return IsKnown(parameters.definition) ? Makers.at(parameters.definition.missionType)(parameters) : nullptr;
}

}  // namespace MiniMissions
