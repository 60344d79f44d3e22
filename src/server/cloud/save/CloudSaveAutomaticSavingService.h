#pragma once

#include <utility>

#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "map/story/TaskManager.h"
#include "server/cloud/save/CloudSaveService.h"
#include "ui/Events.h"

// Saves automatically whenever the player has done something that he would not want to lose.
class CloudSaveAutomaticSavingService : public virtual Service {
  public:
    explicit CloudSaveAutomaticSavingService(CloudSaveService& cloudSave) : cloudSave(cloudSave) {}

  private:
    void OnMapEntered(const MapEnteredEvent& event) {
        if (!event.FirstEntering) Save();
    }
    // The player chooses the look of what he has restored during the story that follows the task.
    void OnTaskDone() {
        isStoryNew = true;
        Save();
    }
    void OnMenuInFront() {
        if (std::exchange(isStoryNew, false)) Save();
    }
    void Save();

    CloudSaveService& cloudSave;
    bool isStoryNew = false;  // it may have changed the map since the last save
    Hears<TaskDoneEvent> taskDone{*this, &CloudSaveAutomaticSavingService::OnTaskDone};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &CloudSaveAutomaticSavingService::OnMenuInFront};
    Hears<PurchaseSuccessEvent> purchased{*this, &CloudSaveAutomaticSavingService::Save};
    Hears<MapEnteredEvent> mapEntered{*this, &CloudSaveAutomaticSavingService::OnMapEntered};
};
