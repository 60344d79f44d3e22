/*
 * Holds the rules of the dice game: throwing, keeping dice, paying to throw again and counting
 * points. Each action takes a copy of the stored record, checks it, changes it and hands it to
 * Save, which stores it and tells the listeners. Roll starts a turn, ReRoll and the lock methods
 * work within it, and SubmitScore ends it. A throw's values are drawn first and the movement is
 * baked for them, so the record is complete before OnRoll starts the show.
 */
#include "liveops/events/pursuit/DiceGameViewable.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include "economy/Events.h"
#include "economy/view/Purchase.h"
#include "kit/Random.h"
#include "liveops/events/pursuit/MissionPursuitGameEvent.h"

namespace MissionPursuit {

namespace {

// Points that are made while no period is running count for no board.
std::string ScoreKey() {
    const Ptr<MissionPursuitGameEvent> period = MissionPursuitGameEvent::Active();
    return period ? period->Data().GetId() : "none";
}

float Degrees(float sine, float cosine) {
    const float degrees = std::atan2(sine, cosine) * (180 / std::numbers::pi_v<float>);
    // atan2 gives -180 to 180 degrees, which is brought to 0 to 360: a sine of -1 with a cosine of
    // 0 gives -90, so 270.
    return degrees < 0 ? degrees + 360 : degrees;
}

// The angles of a rotation about z, then x, then y. If the die's z axis points up or down, turning about z is the same
// as turning about y, so z is 0.
Vector3 RotationOf(const DicePose& pose) {
    const auto& [x, y, z] = pose.axes;
    // The length of the z axis as seen from above. Near 0, z[0] and z[2] are too small to give a
    // direction, so the turn about y is then read from the x axis.
    const float level = std::hypot(z[0], z[2]);
    if (level < 0.001f) return {Degrees(-z[1], 0), Degrees(-x[2], x[0]), 0};
    return {Degrees(-z[1], level), Degrees(z[0], z[2]), Degrees(x[1], y[1])};
}

int SumOf(const std::vector<DiceRecord>& dices) {
    return std::accumulate(dices.begin(), dices.end(), 0,
                           [](int sum, const DiceRecord& dice) { return sum + dice.value; });
}

void Move(std::vector<DiceRecord>& from, std::size_t place, std::vector<DiceRecord>& to) {
    // The die must be copied before erase closes the gap, or `place` would mean the next one. It
    // goes to the end of the other list, so indices in both lists may change.
    to.push_back(from.at(place));
    from.erase(from.begin() + static_cast<std::ptrdiff_t>(place));
}

}  // namespace

DicePose PoseOf(const DiceRecord& dice) {
    const auto toDice = [](Vector3 from) { return DiceVector{from.x, from.y, from.z}; };
    const Matrix place = Matrix::Placing(dice.position, dice.rotation, {1, 1, 1});
    const DicePose pose{toDice(place.position), {toDice(place.x), toDice(place.y), toDice(place.z)}};
    // The numbers on the die are rearranged so that its stored value is on top, whatever the
    // rotation says. A value outside 1 to 6 is shown as the nearest of these.
    return pose.Renumbered(pose.TopValue(), std::clamp(dice.value, 1, 6));
}

void DiceGameViewable::Save(const DiceGameRecord& turn) {
    // Stored before the signal, so listeners that call Turn() get the new record.
    stored.dice.Set(turn);
    Changed.Raise();
}

// --- Throws

bool DiceGameViewable::CanRoll() const {
    const DiceGameRecord turn = Turn();
    return !turn.isPlaying && turn.dicesCount >= turn.diceMultiplier;
}

void DiceGameViewable::Roll() {
    if (!CanRoll()) return;
    DiceGameRecord turn = Turn();
    turn.isPlaying = true;
    // The first throw counts as well: with a maxReRolls of 3, two more throws are left after it.
    turn.reRollTurn = 1;
    turn.lockedDices.clear();
    turn.dicesCount -= turn.diceMultiplier;
    Throw(turn, turn.diceMultiplier);
    OnRoll.Raise(thrown);
}

DiceRollerBakeOptions DiceGameViewable::TrayFor(std::size_t count) {
    constexpr float DicesInSmallestTray = 6;
    // The area grows with the number of dice, so each side grows with its root: 24 dice give
    // sqrt(24 / 6) = 2, a tray twice as wide and deep. Up to 6 dice share the smallest one.
    const float size = std::max(1.f, std::sqrt(static_cast<float>(count) / DicesInSmallestTray));
    const DiceRollerBakeOptions smallest;
    return {.dices = {}, .width = smallest.width * size, .depth = smallest.depth * size};
}

void DiceGameViewable::Throw(DiceGameRecord& turn, std::size_t count) {
    // The size allows for the locked dice, though only the `count` thrown ones are baked.
    DiceRollerBakeOptions options = TrayFor(count + turn.lockedDices.size());
    Random& random = Random::Shared();
    for (std::size_t i = 0; i < count; ++i) options.dices.push_back(random.Range(1, 7));
    thrown = DiceRollerBaker::Bake(options, random);
    turn.currentDices.clear();
    for (std::size_t i = 0; i < count; ++i) {
        // The last frame is where the die comes to rest. Its pose is stored, so the tray can be
        // drawn later without the throw.
        const DicePose& pose = thrown.frames[i].back();
        const auto& [x, y, z] = pose.position;
        turn.currentDices.push_back({.value = options.dices[i], .position = {x, y, z}, .rotation = RotationOf(pose)});
    }
    Save(turn);
}

void DiceGameViewable::ToggleMultiplier() {
    if (data.diceMultipliers.empty()) return;
    DiceGameRecord turn = Turn();
    const auto current = std::ranges::find(data.diceMultipliers, turn.diceMultiplier);
    // A multiplier that is not in the list counts as the last one and leads back to the front:
    // with 1, 3 and 5, 3 becomes 5, while 5 and 2 become 1. The test for end() comes first because
    // stepping beyond it is not allowed.
    const bool isLast = current == data.diceMultipliers.end() || current + 1 == data.diceMultipliers.end();
    turn.diceMultiplier = std::max(isLast ? data.diceMultipliers.front() : *(current + 1), 1);
    Save(turn);
}

bool DiceGameViewable::CouldReRoll() const { return ReRollsLeft() > 0 && !Turn().currentDices.empty(); }

int DiceGameViewable::ReRollsLeft() const {
    const DiceGameRecord turn = Turn();
    return turn.isPlaying ? std::max(data.maxReRolls - turn.reRollTurn, 0) : 0;
}

int DiceGameViewable::GetReRollPrice() const {
    // Depends on the dice still on the table, so keeping or returning a die can change the price.
    // A negative price counts as 0.
    return std::max(data.reRollPriceOverCount.GetValue(static_cast<int>(Turn().currentDices.size())), 0);
}

void DiceGameViewable::ReRoll() {
    if (!CouldReRoll()) return;
    const auto updateCoins = [] { Events().Propagate(UpdateGUIEvent()); };
    // Handed to Pay instead of being run here, and it reads the turn anew when it runs. If Pay
    // returns false, OnRoll is not raised.
    const auto throwAgain = [this] {
        DiceGameRecord turn = Turn();
        // Dice kept before this throw can no longer go back; UnlockDice refuses them.
        for (DiceRecord& dice : turn.lockedDices) dice.isLocked = true;
        ++turn.reRollTurn;
        Throw(turn, turn.currentDices.size());
    };
    if (!Purchase::Pay(GetReRollPrice(), "mission-pursuit-re-roll", throwAgain, "MissionPursuit", {*this, updateCoins}))
        return;
    updateCoins();
    OnRoll.Raise(thrown);
}

// --- Dice that are kept

void DiceGameViewable::LockDice(std::size_t place) {
    DiceGameRecord turn = Turn();
    if (!turn.isPlaying || place >= turn.currentDices.size()) return;
    Move(turn.currentDices, place, turn.lockedDices);
    Save(turn);
}

void DiceGameViewable::UnlockDice(std::size_t place) {
    DiceGameRecord turn = Turn();
    if (!turn.isPlaying || place >= turn.lockedDices.size() || turn.lockedDices[place].isLocked) return;
    // The die still has its position and rotation, so it lies where it was before it was kept.
    Move(turn.lockedDices, place, turn.currentDices);
    Save(turn);
}

// --- Points

int DiceGameViewable::GetSubmitScore() const {
    const DiceGameRecord turn = Turn();
    return SumOf(turn.currentDices) + SumOf(turn.lockedDices);
}

int DiceGameViewable::GetScore() const {
    const DiceGameRecord turn = Turn();
    const auto score = turn.scores.find(ScoreKey());
    return score == turn.scores.end() ? 0 : score->second;
}

int DiceGameViewable::SubmitScore() {
    DiceGameRecord turn = Turn();
    if (!turn.isPlaying) return 0;
    // Must be counted before the lists are cleared below. A 4 and a 2 on the table and a kept 6
    // make 12.
    const int points = GetSubmitScore();
    // A period without an entry starts from 0.
    turn.scores[ScoreKey()] += points;
    turn.isPlaying = false;
    turn.reRollTurn = 0;
    turn.currentDices.clear();
    turn.lockedDices.clear();
    Save(turn);
    if (const Ptr<MissionPursuitGameEvent> period = MissionPursuitGameEvent::Active()) period->score.Send();
    return points;
}

}  // namespace MissionPursuit
