/*
 * Turns the event's configuration into a timetable and refuses one that cannot be played. The
 * Describe methods tie the fields to their names in the data, and Check then has to run before the
 * steps are relied on, because StateAt looks only at lengths. StateAt keeps nothing between calls:
 * the phase follows from the given time and the configuration alone.
 */
#include "liveops/events/squidgame/SquidGameMetaData.h"

#include <fmt/format.h>
#include <stdexcept>

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "liveops/events/common/OwnPath.h"

namespace SquidGame {

namespace {

constexpr std::size_t VoteOptions = 2;

// The first problem ends the check, because fail throws with the step's index, counted from 0.
void CheckStep(const SquidGameStep& step, std::size_t index) {
    const auto fail = [index](std::string_view why) {
        throw std::invalid_argument(fmt::format("step {}: {}", index, why));
    };
    if (step.eventLength <= 0) fail("'eventLength' is not above 0");  // everybody would be out at once
    if (step.boards.empty()) fail("'boards' is empty");
    if (step.votes.size() < VoteOptions) fail("'votes' has fewer than 2 numbers");
    // A player may have failed any earlier step, so the step at index 3 needs at least 3 packages
    // and the first step needs none.
    if (step.reviveOverStep.size() < index) fail(fmt::format("'reviveOverStep' has fewer than {} packages", index));
    for (const ResourceBoardConfigAsset& board : step.boards)
        if (!ResourceBoardConfigAsset{OwnPath("levels", board.resourcePath)}.Load())
            fail("there is no board " + board.resourcePath);
}

}  // namespace

// If a board were missing, the player would be out for nothing, and would have to pay to come back. So everything is
// checked before the event begins.
void SquidGameMetaData::Check() const {
    if (steps.empty()) throw std::invalid_argument("field 'steps' is empty");
    if (preStep.eventLength < 0) throw std::invalid_argument("field 'preStep' has an 'eventLength' below 0");
    for (std::size_t index = 0; index < steps.size(); ++index) CheckStep(steps[index], index);
}

// A player with exactly maxCoin coins can still join.
bool SquidGameMetaData::InternalCanJoin() const { return Profile().CoinCount() <= maxCoin; }

// Subtracts each phase that is over until the time falls into one. With a pre-step of 100 seconds
// and steps of 50, 120 seconds after originTime gives step 0 with 20 passed and 30 left. Before
// originTime it is the pre-step with a negative 'passed'.
SquidGameState SquidGameMetaData::StateAt(std::int64_t time) const {
    using enum SquidGameState::Phase;
    std::int64_t passed = time - originTime;
    // Captures 'passed' by reference, so that it sees the subtractions made below.
    const auto state = [&passed](SquidGameState::Phase phase, int step, std::int64_t length) {
        return SquidGameState{phase, step, passed, length - passed};
    };
    if (passed < preStep.eventLength) return state(PreStep, -1, preStep.eventLength);
    passed -= preStep.eventLength;
    for (int step = 0; step < std::ssize(steps); ++step) {
        if (passed < steps[step].eventLength) return state(Step, step, steps[step].eventLength);
        passed -= steps[step].eventLength;
    }
    return state(PostStep, -1, postStep.eventLength);
}

void SquidGameMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("originTime", originTime);
    field("maxCoin", maxCoin);
    field("lotteryText", lotteryText);
    field("lotteryRewardText", lotteryRewardText);
    field("infoUrl", infoUrl);
    field("preStep", preStep);
    field("postStep", postStep);
    field("steps", steps);
}

void SquidGamePreStep::Describe(Fields& field) {
    field("eventLength", eventLength);
    field("popupUrl", popupUrl);
    field("popupDescription", popupDescription);
}
void SquidGameStep::Describe(Fields& field) {
    field("eventLength", eventLength);
    field("grandPrize", grandPrize);
    field("votes", votes);
    field("reviveOverStep", reviveOverStep);
    field("rewards", rewards);
    field("boards", boards);
}
void SquidGamePostStep::Describe(Fields& field) {
    field("eventLength", eventLength);
    field("voteTexts", voteTexts);
    field("voteResultTexts", voteResultTexts);
}

}  // namespace SquidGame
