#pragma once

#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/Hears.h"
#include "map/items/MapItem_UserSelect.h"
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
    void Save();
    void Send();

    CloudSaveService& cloudSave;
    Hears<TaskDoneEvent> taskDone{*this, &CloudSaveAutomaticSavingService::Save};
    Hears<LookChosenEvent> lookChosen{*this, &CloudSaveAutomaticSavingService::Save};
    Hears<PurchaseSuccessEvent> purchased{*this, &CloudSaveAutomaticSavingService::Save};
    Hears<MapEnteredEvent> mapEntered{*this, &CloudSaveAutomaticSavingService::OnMapEntered};
    bool isSaving = false;
    bool mustSaveAgain = false;  // something has happened since this save began
};
