/*
 * Builds the row of stones, places the avatars on them and plays their falls and jumps. The stones
 * have to be made first, because places on them and in the water are worked out from them. The
 * list of avatars is shared by all the animations: whoever falls is taken out at once, so the jump
 * that follows moves only those who are left and closes the gaps in their rows. After a win the
 * view slides along to the new step.
 */
#include "liveops/events/swampquest/lobby/SwampQuestLobbyAvatarsView.h"

#include <algorithm>

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace SwampQuest {

const Named<SwampQuestLobbyAvatarsView, Base> named("SwampQuestLobbyAvatarsView");

void SwampQuestLobbyAvatarsView::CreateStepPoints(int stepsCount) {
    // Makes one stone more than there are steps, since step 0 is the start. With 7 steps the
    // stones are 0 to 7, and stone 7 is copied from lastStepMolde.
    for (int step = 0; step <= stepsCount; ++step) {
        Node& molde = (step < stepsCount ? stepMolde : lastStepMolde)->GetNode();
        SwampQuestLobbyStepPoint& stone = *molde.Copy(GetNode()).Get<SwampQuestLobbyStepPoint>();
        stone.SetVisible(true);
        stone.SetLook(step);
        // Each stone is shifted from the position of its own molde, so lastStepMolde has to stand
        // where it would be as stone 0.
        stone.GetNode().SetPosition(molde.Position() + Vector3(stepDistance * float(step), 0));
        stepPoints.push_back(stone);
    }
    // Moves the avatars behind the new stones in the order of children, or the stones would be
    // drawn over them.
    avatarRoot->SetIndex(GetNode().ChildCount() - 1);
}

void SwampQuestLobbyAvatarsView::CreateAvatarsOnStep(int step, const std::vector<AvatarViewData>& participants) {
    for (const AvatarItem& item : avatars) item.presenter->GetNode().Destroy();
    avatars.clear();
    for (const AvatarViewData& participant : participants) {
        const bool isPlayer = participant.participantId == AvatarViewData::Player;
        SwampQuestAvatarPresenter& made = *avatarMolde->GetNode().Copy(*avatarRoot).Get<SwampQuestAvatarPresenter>();
        made.SetVisible(true);
        made.Setup(isPlayer, participant.avatar);
        made.GetNode().SetScale(isPlayer ? playerScale : botScale);
        Random& chance = Random::Shared();
        const Vector2 jitter{chance.Range(-randomJitterX, randomJitterX), chance.Range(-randomJitterY, randomJitterY)};
        // The jitter is kept with the avatar, so that it stands equally far off its place on each
        // stone. The player has none and stands exactly in his place.
        avatars.push_back({participant.participantId, isPlayer ? Vector2() : jitter, made});
    }
    // A second pass, because the place of a bot depends on how many bots there are, which is known
    // only when the list is complete.
    for (int bot = 0; const AvatarItem& item : avatars) {
        item.presenter->GetNode().SetPosition(GetAvatarPosition(step, item, bot, CountBots()));
        bot += !item.IsPlayer();
    }
    LookAt(step, 0);
}

// --- Where they stand

SwampQuestLobbyStepPoint& SwampQuestLobbyAvatarsView::GetStepPoint(int step) const {
    // A step outside the row gives the nearest stone. There must be at least one stone, or the
    // upper limit of the clamp would be below the lower one.
    return *stepPoints.at(std::clamp(step, 0, static_cast<int>(stepPoints.size()) - 1));
}

int SwampQuestLobbyAvatarsView::CountBots() const {
    return static_cast<int>(std::ranges::count_if(avatars, [](const AvatarItem& item) { return !item.IsPlayer(); }));
}

// The last ones stand in the front row, because they are drawn over the others. Rows further back have more room.
Vector2 SwampQuestLobbyAvatarsView::GetBotOffset(Vector2 area, int botIndex, int botCount) const {
    const int place = botCount - 1 - botIndex;
    // With a first row of 3 and 2 more in each further row, the rows hold 3, 5 and 7. Of 10 bots,
    // the one with index 9 gets place 0 in front, and index 0 gets place 9, the second of two in
    // the third row.
    int row = 0, first = 0, capacity = firstBotRowCount;
    while (place >= first + capacity) {
        first += capacity;
        capacity += additionalBotsPerRow;
        ++row;
    }
    // A row that is not full is still spread over the whole width: 5 bots on a width of 100 stand
    // at -50, -25, 0, 25 and 50. A single bot gets a fixed position, as the division would be by
    // 0.
    const int inRow = std::min(capacity, botCount - first);
    const float width = area.x * botRowUsableWidthPercent;
    return {inRow < 2 ? singleBotXPosition : width / float(inRow - 1) * float(place - first) - width / 2,
            area.y * (firstBotRowYPercent + botRowSpacingPercent * float(row))};
}

Vector2 SwampQuestLobbyAvatarsView::GetAvatarPosition(int step, const AvatarItem& item, int botIndex,
                                                      int botCount) const {
    const SwampQuestLobbyStepPoint& stone = GetStepPoint(step);
    const Vector2 offset =
        item.IsPlayer() ? Vector2(0, stone.Size().y * playerYPercent) : GetBotOffset(stone.Size(), botIndex, botCount);
    return stone.Place() + offset + item.jitter;
}

// Moves the view to a step, with the next step, or the prize, beside it.
void SwampQuestLobbyAvatarsView::LookAt(int step, float seconds) {
    // The half puts the middle between two stones at the centre: with a distance of 400, step 2
    // moves the view to -1000, so that stone 2, at 800 from its molde, ends at -200 and stone 3 at
    // 200.
    const Vector3 place(-stepDistance * (float(step) + 0.5f), GetNode().Position().y);
    // A slide that is still running would otherwise keep moving the view away from the new place.
    StopMotion(GetNode());
    if (seconds > 0)
        MoveTo(GetNode(), place, seconds).SetEase(Ease::InOutSine);
    else
        GetNode().SetPosition(place);
}

// --- Falling and jumping

void SwampQuestLobbyAvatarsView::FallAvatars(const std::vector<int>& participantIds, int step) {
    constexpr float Spread = 6;  // they fall further apart than they stood
    // The condition also starts the fall, which works because erase_if asks it once for each
    // avatar. The presenter destroys its own node later, so it must leave the list now, before a
    // jump could move it.
    std::erase_if(avatars, [&](const AvatarItem& item) {
        const bool falls = std::ranges::count(participantIds, item.participantId) > 0;
        if (falls)
            item.presenter->FallToWaterAndDestroy(GetStepPoint(step).GetRandomWaterPoint() + item.jitter * Spread);
        return falls;
    });
    fallSound->Play(SwampQuestAvatarPresenter::SplashTime);
}

void SwampQuestLobbyAvatarsView::JumpAvatars(int step) {
    // The bots are numbered afresh, so those who are left take new places in the rows after a
    // fall.
    for (int bot = 0; const AvatarItem& item : avatars) {
        item.presenter->JumpTo(GetAvatarPosition(step, item, bot, CountBots()));
        bot += !item.IsPlayer();
    }
    jumpSound->Play(SwampQuestAvatarPresenter::LeapTime);
}

// The fallers are taken by value, because a coroutine keeps its own copy across the waits, while a
// reference might outlast its vector.
Routine SwampQuestLobbyAvatarsView::PlayStepWinAnimation(int fromStep, int toStep, std::vector<int> fallers) {
    if (!fallers.empty()) {
        // They were eliminated at toStep but fall from the stone before it, as they do not manage
        // the jump.
        FallAvatars(fallers, fromStep);
        co_await Seconds(delayBetweenFallAndJump);
    }
    JumpAvatars(toStep);
    LookAt(toStep, viewMoveDuration);
    co_await Seconds(viewMoveDuration);
}

Routine SwampQuestLobbyAvatarsView::PlayLoseAnimation(int currentStep, int targetStep, std::vector<int> fallers) {
    // The player falls first and is out of the list from here on, so the jump at the end moves
    // bots only. The view stays where it is, with the next stone already beside this one.
    FallAvatars({AvatarViewData::Player}, currentStep);
    co_await Seconds(delayBetweenPlayerFallAndBotFall);
    if (!fallers.empty()) {
        FallAvatars(fallers, currentStep);
        co_await Seconds(delayBetweenBotFallAndAliveJump);
    }
    JumpAvatars(targetStep);
}

void SwampQuestLobbyAvatarsView::Describe(Fields& field) {
    Base::Describe(field);
    field("avatarRoot", avatarRoot);
    field("avatarMolde", avatarMolde);
    field("stepMolde", stepMolde);
    field("lastStepMolde", lastStepMolde);
    field("jumpSound", jumpSound);
    field("fallSound", fallSound);
    field("stepDistance", stepDistance);
    field("viewMoveDuration", viewMoveDuration);
    field("playerYPercent", playerYPercent);
    field("firstBotRowYPercent", firstBotRowYPercent);
    field("botRowSpacingPercent", botRowSpacingPercent);
    field("botRowUsableWidthPercent", botRowUsableWidthPercent);
    // Neither of these two may be below 0, nor both be 0, or the search for a row in GetBotOffset
    // would not end.
    field("firstBotRowCount", firstBotRowCount);
    field("additionalBotsPerRow", additionalBotsPerRow);
    field("playerScale", playerScale);
    field("botScale", botScale);
    field("singleBotXPosition", singleBotXPosition);
    field("randomJitterX", randomJitterX);
    field("randomJitterY", randomJitterY);
    field("delayBetweenFallAndJump", delayBetweenFallAndJump);
    field("delayBetweenPlayerFallAndBotFall", delayBetweenPlayerFallAndBotFall);
    field("delayBetweenBotFallAndAliveJump", delayBetweenBotFallAndAliveJump);
}

}  // namespace SwampQuest
