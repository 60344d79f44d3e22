#include "economy/view/DynamicDifficultyMainMenuPopup.h"

#include "board/engine/DynamicDifficultyManager.h"
#include "economy/Events.h"
#include "economy/Rewards.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/rewards/RewardGiving.h"

namespace {

bool IsRewardAvailable() {
    return ServiceLocator::Has<DynamicDifficultyManager>() &&
           ServiceLocator::Find<DynamicDifficultyManager>().IsInfiniteLifeRewardAvailableToGive();
}

void GiveReward(MenuTurn turn) {
    auto& difficulty = ServiceLocator::Find<DynamicDifficultyManager>();
    auto& events = ServiceLocator::Find<EventManager>();
    const auto seconds = difficulty.GetAndConsumeRemainedInfiniteLifeToGiveDuration().count();
    InfiniteLifeReward lives(static_cast<int>(seconds));
    events.Propagate(DynamicDifficultyRewardGivingStartedEvent());
    Rewards::Give(lives, {}, {difficulty, [turn] { turn.GoOn(); }}, {.delayBeforeClosing = 1});
    events.Propagate(DynamicDifficultyRewardGivingFinishedEvent());
}

}  // namespace

DynamicDifficultyMainMenuPopup::DynamicDifficultyMainMenuPopup()
    : task(MainMenuTasksPriorities::DynamicDifficultyTask, {*this, IsRewardAvailable}, {*this, GiveReward},
           "DynamicDifficultyTask") {}
