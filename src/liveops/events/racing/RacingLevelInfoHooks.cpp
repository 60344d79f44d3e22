/*
 * Fills the race's hooks on a level's information. Setup keeps the race, switches between content
 * and connection notice, and calls the virtual Show only with a connection. Each kind of hook
 * overrides Show or OnClick for its own case. The state is read once during Setup, so a hook
 * doesn't follow later changes.
 */
#include "liveops/events/racing/RacingLevelInfoHooks.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/racing/RacingEventController.h"

namespace Racing {

const Named<RacingLevelInfoHook, HookItem> named("RacingLevelInfoHook");
const Named<RacingLevelInfoRow, Base> namedRow("RacingLevelInfoRow");
const Named<RacingLevelInfoClaimHook, RacingLevelInfoHook> namedClaim("RacingLevelInfoClaimHook");
const Named<RacingLevelInfoStartHook, RacingLevelInfoHook> namedStart("RacingLevelInfoStartHook");
const Named<RacingLevelInfoLeaderBoardHook, RacingLevelInfoHook> namedPlaces("RacingLevelInfoLeaderBoardHook");

void RacingLevelInfoHook::Setup(RacingEventController& newRace) {
    // Must come first, as Show and OnClick both reach everything through this pointer.
    race = newRace;
    const bool isConnected = race->stages.server.IsConnected();
    contentSceneNode->SetActive(isConnected);
    connectionSceneNode->SetActive(!isConnected);
    if (isConnected) Show();
}

void RacingLevelInfoHook::OnClick() { race->lobby.OpenLobby(); }
void RacingLevelInfoStartHook::OnClick() { race->lobby.OpenMatchMaking(); }

void RacingLevelInfoClaimHook::Show() {
    // Needs a place to exist, since the result is used without a test.
    const int place = *race->stages.GetRate();
    userRateTextAdapter->SetText(std::to_string(place));
    userAvatarImage->SetSprite(race->stages.GetAvatar(0));
    // A place beyond the list keeps the picture that the template already has.
    if (place <= int(gradeSprites.size())) rateNumberBackImage->SetSprite(gradeSprites[place - 1]);
}

void RacingLevelInfoRow::Setup(const RacingStageHandler& stages, const Racer& racer, int place, bool hasPrize) {
    // Places count from 1, and the list needs at least one picture. With three pictures, place 2
    // takes index 1 and place 5 takes index 2, the last.
    rateBackImage->SetSprite(gradeSprites[std::min(std::size_t(place), gradeSprites.size()) - 1]);
    rateTextAdapter->SetText(std::to_string(place));
    avatarImage->SetSprite(stages.GetAvatar(racer.lane));
    scoreTextAdapter->SetText(std::to_string(racer.progress));
    playerRowBack->SetActive(racer.lane == 0);
    finishedObject->SetActive(hasPrize);
}

// Adds rows without removing earlier ones, so it expects to run once for each hook.
void RacingLevelInfoLeaderBoardHook::Show() {
    const int goal = race->stages.Goal();
    neededWinsTextAdapter->SetText(std::to_string(goal));
    int place = 0, winners = 0;
    for (const Racer& racer : race->stages.GetLeaderboard()) {
        // The copies become siblings of the finish line, which lets its index place it among them.
        Node& row = rowMolde->GetNode().Copy(*captionTransform->Parent());
        row.SetActive(true);
        // The count goes up on the left of the condition, so it advances for every racer. A good
        // place alone is not enough: with three winners, a racer in second place who is short of
        // the goal has no prize yet.
        const bool hasPrize = ++place <= race->rules.winners && racer.progress >= goal;
        row.Get<RacingLevelInfoRow>()->Setup(race->stages, racer, place, hasPrize);
        winners += hasPrize;
    }
    // The index is the number of rows that belong above the line: 2 with two winners, 0 while
    // nobody has reached the goal.
    captionTransform->SetIndex(winners);
}

void RacingLevelInfoHook::Describe(Fields& field) {
    HookItem::Describe(field);
    field("contentSceneNode", contentSceneNode);
    field("connectionSceneNode", connectionSceneNode);
    // The method is virtual, so this one entry also leads to the start hook's own OnClick.
    field.Call("OnClick", &RacingLevelInfoHook::OnClick);
}

void RacingLevelInfoClaimHook::Describe(Fields& field) {
    RacingLevelInfoHook::Describe(field);
    field("userRateTextAdapter", userRateTextAdapter);
    field("userAvatarImage", userAvatarImage);
    field("rateNumberBackImage", rateNumberBackImage);
    field("gradeSprites", gradeSprites);
}

void RacingLevelInfoRow::Describe(Fields& field) {
    Base::Describe(field);
    field("rateBackImage", rateBackImage);
    field("rateTextAdapter", rateTextAdapter);
    field("avatarImage", avatarImage);
    field("scoreTextAdapter", scoreTextAdapter);
    field("playerRowBack", playerRowBack);
    field("finishedObject", finishedObject);
    field("gradeSprites", gradeSprites);
}

void RacingLevelInfoLeaderBoardHook::Describe(Fields& field) {
    RacingLevelInfoHook::Describe(field);
    field("neededWinsTextAdapter", neededWinsTextAdapter);
    field("captionTransform", captionTransform);
    field("rowMolde", rowMolde);
}

}  // namespace Racing
