/*
 * Gives developers a menu group that pushes a running pursuit along by hand: a day ahead, a
 * mission completed, badges or dice changed, made-up boards put in place or removed. The options
 * reach the pursuit through WithRunning and work on the same objects that the game uses, such as
 * its lobby and tabs. The made-up boards also go to the periods of the dice game.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/pursuit/MissionPursuitController.h"
#include "liveops/events/pursuit/MissionPursuitGameEvent.h"

namespace MissionPursuit {

namespace {

using Pursuit = MissionPursuitController;

// The event's clock reports the new day within a second.
void NextDay(const Pursuit& pursuit) {
    constexpr std::int64_t DayLength = 24 * 3600;
    const PersistentLong& offset = pursuit.lobby.clock.offset;
    // The shift adds up: choosing the option twice moves the offset by 172800 seconds.
    offset.Set(offset.Get() + DayLength);
}

// Each board gets made-up rivals and a score of its own.
void SetMock(bool isMock) {
    const auto set = [isMock](std::unique_ptr<MadeUpBoard>& board, const BrisquelEventMetaData& event) {
        // The event's id is part of the key, so the pursuit and each period keep separate made-up
        // scores. Enabling twice replaces the board with a new one.
        board = isMock ? std::make_unique<MadeUpBoard>(event, "_mock_" + event.GetId() + "_score") : nullptr;
    };
    WithRunning<Pursuit>([&set](Pursuit& pursuit) {
        set(pursuit.leaderboardTab.madeUpBoard, pursuit.lobby.data);
        for (const Ptr<MissionPursuitGameEvent> period : MissionPursuitGameEvent::All())
            set(period->madeUpBoard, period->Data());
    });
}

void GiveDice(int count) {
    WithRunning<Pursuit>([count](Pursuit& pursuit) { pursuit.lobby.ChangeDices(count); });
}

class MissionPursuitDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Mission Pursuit", 40);
        option("Next Day", [] { WithRunning<Pursuit>(NextDay); });
        option(
            "Complete Mission",
            [](int index) {
                // The index is a place among the shown missions, not among all missions of the
                // day.
                WithRunning<Pursuit>([index](Pursuit& pursuit) { pursuit.missionTab.Shown().at(index)->Complete(); });
            },
            "index")
            .Closes();
        option(
            "Change Badges",
            [](int amount) {
                WithRunning<Pursuit>([amount](Pursuit& pursuit) { pursuit.lobby.ChangeBadges(amount); });
            },
            "amount")
            .Closes();
        option("Give Dice", GiveDice, "count").Closes();
        option("Give Dice 10", [] { GiveDice(10); }).Closes();
        option("Enable Mock Behaviour", [] { SetMock(true); }).Closes();
        option("Disable Mock Behaviour", [] { SetMock(false); }).Closes();
    }
};

const Named<MissionPursuitDevOptions, DevelopmentOptionsDefinition> named("MissionPursuitDevOptions");

}  // namespace

}  // namespace MissionPursuit
