#include "economy/view/DynamicDifficultyMainMenuPopup.h"

#include "analytics/ResourcePlace.h"
#include "board/engine/DynamicDifficultyManager.h"
#include "economy/Events.h"
#include "economy/Rewards.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/rewards/RewardGiving.h"

namespace {

bool IsRewardAvailable() {
    return ServiceLocator::Has<DynamicDifficultyManager>() &&
           ServiceLocator::Find<DynamicDifficultyManager>().infiniteLifeToGive.Get() > 0;
}

void GiveReward(MenuTurn turn) {
    auto& difficulty = ServiceLocator::Find<DynamicDifficultyManager>();
    InfiniteLifeReward lives(difficulty.infiniteLifeToGive.Get());
    const ResourcePlace from({"Misc", "DynamicDifficulty"});
    Rewards::Give(lives, {difficulty.infiniteLifeToGive.To(0)}, {difficulty, [turn] { turn.GoOn(); }},
                  {.delayBeforeClosing = 1});
}

}  // namespace

DynamicDifficultyMainMenuPopup::DynamicDifficultyMainMenuPopup()
    : task(MainMenuTasksPriorities::DynamicDifficultyTask, {*this, IsRewardAvailable}, {*this, GiveReward},
           "DynamicDifficultyTask") {}
