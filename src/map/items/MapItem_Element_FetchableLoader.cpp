/*
 * Loads an element's template on the first request to show a state, and covers a longer wait with
 * a box. Two things run side by side, the load and the box's clips, and whichever ends last leads
 * on to Instantiate. Until then requests are only remembered; afterwards they go straight to the
 * loaded element.
 */
#include "map/items/MapItem_Element_FetchableLoader.h"

#include <fmt/format.h>

#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "runtime/motion/Rig.h"
#include "runtime/templates/Template.h"

const Named<MapItem_Element_FetchableLoader, MapItem_Element> named("MapItem_Element_FetchableLoader");

namespace {
constexpr float BoxDelay = 0.1f;  // what is already on the device loads within this time and needs no box
}

void MapItem_Element_FetchableLoader::ShowElementState(int index, Changing changing, Delegate<> onFinish) {
    if (loadedMapItemElement) return loadedMapItemElement->ShowElementState(index, changing, std::move(onFinish));
    // Overwritten by each request during loading, so if 1 and then 2 are asked for, the element
    // appears in state 2 only.
    stateIndex = index;
    stateChanging = changing;
    isShowing = index > 0;
    SetActiveAll(isShowing);
    // The exchange lets only the first call start the load and the timer, whatever index it has.
    if (!std::exchange(isLoading, true)) {
        ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync(
            elementData.elementMoldeReference, {*this, [this](const Template&) { OnLoaded(); }},
            {*this, &MapItem_Element_FetchableLoader::OnFailed});
        ServiceLocator::Find<TimeScheduler>().Schedule(BoxDelay, {*this, &MapItem_Element_FetchableLoader::ShowBox});
    }
    onFinish();
}

void MapItem_Element_FetchableLoader::OnFailed() {
    hasAnswer = true;
    loaderPresentationObject->GetNode().SetActive(false);
    DebugPro::LogError<MapLogTag>(
        fmt::format("Failed to load fetchable element, Debug name: {} \n Exception message: it is not available",
                    elementData.elementMoldeReference));
}

// While the box still appears, neither branch applies; OnBoxAppeared then sees isLoaded and opens
// it.
void MapItem_Element_FetchableLoader::OnLoaded() {
    hasAnswer = isLoaded = true;
    if (box == Box::Hidden) Instantiate();
    if (box == Box::Waits) OpenBox();
}

void MapItem_Element_FetchableLoader::ShowBox() {
    // An answer within BoxDelay, whether loaded or failed, means that the box is not shown at all.
    if (hasAnswer) return;
    box = Box::Appears;
    loaderPresentationObject->GetNode().SetActive(true);
    loaderPresentationObject->Play("0", {}, {*this, &MapItem_Element_FetchableLoader::OnBoxAppeared});
}

void MapItem_Element_FetchableLoader::OnBoxAppeared() {
    box = Box::Waits;
    if (isLoaded) return OpenBox();
    loaderPresentationObject->Play("2", {.loop = true});
}

void MapItem_Element_FetchableLoader::OpenBox() {
    box = Box::Opens;
    const auto hide = [this] { loaderPresentationObject->GetNode().SetActive(false); };
    const auto show = [this, hide] {
        // The element is created between clips 3 and 4, so it is already there while the box goes
        // away.
        Instantiate();
        loaderPresentationObject->Play("4", {}, {*this, hide});
    };
    loaderPresentationObject->Play("3", {}, {*this, show});
}

void MapItem_Element_FetchableLoader::Instantiate() {
    const Ptr<const Template> element = Template::Find(elementData.elementMoldeReference);
    if (element) loadedMapItemElement = element->Place<MapItem_Element>(GetNode()).Get();
    if (!loadedMapItemElement) return;
    // Later changes bypass SetActiveAll here, so this touch node would stay active even after the
    // element is hidden.
    if (TouchGraphicSceneNode()) TouchGraphicSceneNode()->SetActive(false);
    // Passes no completion, since the callers were already told while the load was running.
    loadedMapItemElement->ShowElementState(stateIndex, stateChanging);
}

void MapItem_Element_FetchableLoader::Describe(Fields& field) {
    MapItem_Element::Describe(field);
    field("loaderPresentationObject", loaderPresentationObject);
}
