/*
 * Connects a look's button with its number, its click handler and its icon. An icon that belongs
 * to a downloadable look is shown once that look's template has loaded, with a placeholder until
 * then.
 */
#include "map/selector/SelectableItemButtonController.h"

#include <fmt/format.h>

#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "map/items/FetchableMapItemElements.h"
#include "runtime/templates/Template.h"

const Named<SelectableItemButtonController, Base> named("SelectableItemButtonController");

void SelectableItemButtonController::Init(int newIndex, Delegate<int> onClick) {
    index = newIndex;
    onClickCallBack = std::move(onClick);
}

void SelectableItemButtonController::LoadIcon(const FetchableMapItemElementData& data) {
    // Set before the request, so it cannot cover an icon that arrives at once. If loading fails,
    // the placeholder stays and the error is logged.
    SetIcon(loadingItemIcon);
    // A look's icon is downloaded together with the look.
    const auto show = [this, icon = data.iconReference](const Template&) { SetIcon(icon); };
    // Both handlers keep their own icon reference, since they may run after data has gone.
    const auto report = [icon = data.iconReference] {
        DebugPro::LogError<MapLogTag>(
            fmt::format("Failed to load icon, Debug name: {} \n Exception message: it is not available", icon));
    };
    ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync(data.elementMoldeReference, {*this, show},
                                                                    {*this, report});
}

void SelectableItemButtonController::Describe(Fields& field) {
    Base::Describe(field);
    field("lockObject", lockObject);
    field("highlightObject", highlightObject);
    field("iconImage", iconImage);
    field("loadingItemIcon", loadingItemIcon);
    field.Call("Click", &SelectableItemButtonController::Click);
}
