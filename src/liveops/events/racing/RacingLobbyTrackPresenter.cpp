/*
 * Builds the lobby's track from the leaderboard and drives vehicles from their stored places to
 * their present ones. Show clears the old nodes, fixes the number of lanes, and then copies
 * chests, cards and vehicles from their moldes. Positions are calculated from left to right and
 * mirrored only when they are applied. Vehicles with something to show wait for one common
 * routine, which sets them all off together.
 */
#include "liveops/events/racing/RacingLobbyTrackPresenter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/racing/RacingEventController.h"
#include "runtime/interface/ReadingOrder.h"

namespace Racing {

namespace {

// Indexed by lane, so the player is always red. A lane beyond the list makes at() throw.
constexpr std::array Colors = {"red", "blue", "green", "purple", "yellow"};
constexpr int ChestPictures = 3;

// Races go in the direction in which the player's language is read.
Vector2 PlaceAt(float x, float y) { return {ReadingOrder::IsFromTheRight() ? -x : x, y}; }

}  // namespace

const Named<RacingLobbyTrackPresenter, Base> namedTrack("RacingLobbyTrackPresenter");

void RacingLobbyTrackPresenter::Show(const RacingEventController& race) {
    // A waiting ProgressMove refers to vehicles that the next line destroys, so it has to stop
    // first.
    StopRoutines();
    while (racersRoot->ChildCount() > 0) racersRoot->ChildAt(0).DestroyNow();
    const std::vector<Racer> racers = race.stages.GetLeaderboard();
    // Has to be set before chests and racers are placed, as LaneHeight and HeightOf divide by it.
    lanes = std::max(int(racers.size()), fewestLanes);
    course->SetSprite(courseSprite + std::to_string(lanes));
    if (planet) planet->SetSprite(planetSprite + std::to_string(std::min(race.stages.Index() + 1, ChestPictures)));
    ShowChests(race);
    ShowRacers(race);
}

void RacingLobbyTrackPresenter::ShowRacers(const RacingEventController& race) {
    std::vector<Racer> racers = race.stages.GetLeaderboard();
    // The leaderboard comes by place; here the racers are handled by lane, beginning with the
    // player.
    std::ranges::sort(racers, {}, &Racer::lane);
    const int goal = race.stages.Goal();
    const float path = finishX - startX;
    std::vector<std::function<void()>> moves;
    for (const Racer& racer : racers) {
        const float y = HeightOf(racer.lane);
        RacingLobbyNameCard& card = *nameCardMolde->GetNode().Copy(*racersRoot).Get<RacingLobbyNameCard>();
        card.GetNode().SetPosition(PlaceAt(cardX, y));
        card.Setup(race.stages.GetName(racer.lane), race.stages.GetAvatar(racer.lane), racer.lane == 0);
        card.SetVisible(true);

        RacingLobbyVehicle& vehicle = *vehicleMolde->GetNode().Copy(*racersRoot).Get<RacingLobbyVehicle>();
        vehicle.SetVisible(true);
        vehicle.Setup(Colors.at(racer.lane), racer.progress);
        // Shrinks a vehicle to its lane, but enlarges it by 1.3 at most. With a lane of 76, a
        // height of 100 gives 0.76, and a height of 50 would give 1.52 and is held at 1.3.
        vehicle.GetNode().SetScale(std::min(LaneHeight() / vehicle.GetNode().Size().y, 1.3f));

        // A racer without steps is at the start: his stored place is from an earlier stage.
        const PersistentDouble lastX(fmt::format("{}_Racing_Lobby_Player{}LastProgressX", race.stored.key, racer.lane));
        // The goal must not be zero. On a track from -380 to 380 with a goal of 10, five steps
        // lead to 0.
        const float to = startX + path * float(racer.progress) / float(goal);
        const float from = racer.progress > 0 ? std::clamp(float(lastX.Get(startX)), startX, finishX) : startX;
        vehicle.GetNode().SetPosition(PlaceAt(from, y));
        // Turns the distance back into steps: from -228 to 0 on that track is 228 / 760 * 10 = 3.
        // Rounding absorbs the small errors of the stored value.
        const int gained = int(std::lround((to - from) / path * float(goal)));
        const auto drive = [&vehicle, lastX, to, gained, isAtGoal = racer.progress >= goal] {
            // Stored only when the drive begins, so a lobby closed during the delay shows the same
            // drive next time. The value is not mirrored and stays valid if the reading direction
            // changes.
            lastX.Set(to);
            vehicle.DriveTo(PlaceAt(to, 0).x, gained, isAtGoal);
        };
        if (gained != 0)  // a lost run of wins takes the player back
            moves.push_back(drive);
        else
            lastX.Set(to);
    }
    if (!moves.empty()) StartRoutine(ProgressMove(std::move(moves)));
}

Routine RacingLobbyTrackPresenter::ProgressMove(std::vector<std::function<void()>> moves) {
    co_await Seconds(delayBeforeMove);
    for (const std::function<void()>& move : moves) move();
    // Played once for all, with the set-off time of the molde from which every vehicle was copied.
    driveSound->Play(vehicleMolde->SetOffTime());
}

// Each chest stands in the lane of the racer who would get it now. If there is only one winner, each stage has a
// picture of its own for the chest.
void RacingLobbyTrackPresenter::ShowChests(const RacingEventController& race) {
    const std::vector<Racer> racers = race.stages.GetLeaderboard();
    const std::vector<RacingStageRewardsData>& rewards = race.stages.Rewards();
    // A chest needs a winning place, a racer and a reward: three winners but two racers make two
    // chests.
    const int places = int(std::min({std::size_t(race.rules.winners), racers.size(), rewards.size()}));
    for (int place = 1; place <= places; ++place) {
        // With several winners, place 2 has picture 2. With one winner, the stage at index 1 has
        // picture 2, and stages from index 2 on share picture 3.
        const int picture = race.rules.winners > 1 ? place : std::min(race.stages.Index() + 1, ChestPictures);
        const bool isOpen = race.stored.GetPrize(race.stages.Index(), place).isClaimed.Get();
        const std::unique_ptr<Reward> prize = rewards[place - 1].freeRewardBundle.GetReward();
        RacingLobbyChestPresenter& chest = *chestMolde->GetNode().Copy(*racersRoot).Get<RacingLobbyChestPresenter>();
        chest.GetNode().SetPosition(PlaceAt(chestX, HeightOf(racers[place - 1].lane)));
        // Chests shrink to fit the lane but are never enlarged.
        chest.GetNode().SetScale(std::min(LaneHeight() / chest.GetNode().Size().y, 1.f));
        chest.SetVisible(true);
        chest.Setup(fmt::format("{}{}{}", chestSprite, picture, isOpen ? "-open" : ""),
                    As<DecomposableReward>(*prize)->Decompose());
    }
}

void RacingLobbyTrackPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("fewestLanes", fewestLanes);
    field("courseSprite", courseSprite);
    field("chestSprite", chestSprite);
    field("planetSprite", planetSprite);
    field("lanesHeight", lanesHeight);
    field("startX", startX);
    field("finishX", finishX);
    field("cardX", cardX);
    field("chestX", chestX);
    field("delayBeforeMove", delayBeforeMove);
    field("course", course);
    // Looks without planets leave this unset, which is why Show tests it before use.
    field("planet", planet, {.optional = true});
    field("racersRoot", racersRoot);
    field("nameCardMolde", nameCardMolde);
    field("vehicleMolde", vehicleMolde);
    field("chestMolde", chestMolde);
    field("driveSound", driveSound);
}

}  // namespace Racing
