/*
 * Plays the task popup's advert when the button is pressed and removes the button's node once
 * OnWatched is called. Availability is asked again at the press, because it may have changed since
 * the button appeared.
 */
#include "map/story/TaskPopupAdsButtonPresenter.h"

#include "ads/AdvertisementPlacementsManager.h"
#include "economy/Events.h"
#include "foundation/base/EventManager.h"
#include "kit/ValueType.h"

const Named<TaskPopupAdsButtonPresenter, Base> named("TaskPopupAdsButtonPresenter");

bool TaskPopupAdsButtonPresenter::IsAvailable() {
    // The check for the manager comes first, so Find is not reached when none is registered.
    return ServiceLocator::Has<AdvertisementPlacementsManager>() &&
           ServiceLocator::Find<AdvertisementPlacementsManager>().IsAvailable<TaskPopupAdPlacement>();
}

void TaskPopupAdsButtonPresenter::OnClick() {
    if (IsAvailable())
        ServiceLocator::Find<AdvertisementPlacementsManager>().Play<TaskPopupAdPlacement>(
            {}, {*this, &TaskPopupAdsButtonPresenter::OnWatched}, {});
}

void TaskPopupAdsButtonPresenter::OnWatched() {
    // Destroy comes last, because this presenter goes with its node.
    ServiceLocator::Find<EventManager>().Propagate(UpdateGUIEvent());
    GetNode().Destroy();
}

void TaskPopupAdsButtonPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("OnClick", &TaskPopupAdsButtonPresenter::OnClick);
}
