/*
 * Runs the world map: the popup with its places, the journey to another map, and the menu button
 * that opens it. Setup hides the current place under the pointer and shows the other unlocked
 * ones. A tap starts the pointer's movement and the animations of the old and the new place
 * together; when the pointer arrives, GoThere changes the map.
 */
#include "map/world/Popup_WorldMap.h"

#include <algorithm>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/world/WorldMapTutorial.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameManager.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<WorldMapPlace, Base> namedWorldMapPlace("WorldMapPlace");
const Named<WorldMapButtonController, Base> namedWorldMapButtonController("WorldMapButtonController");
const Named<Popup_WorldMap, GameState> named("Popup_WorldMap");

namespace {

constexpr float StartDelay = 0.5f;  // seconds until the places show themselves
constexpr float TravelTime = 1.3f;

}  // namespace

void WorldMapPlace::SetOnButtonClickListener(Delegate<WorldMapPlace&> onClickAction) {
    button->Clicked.Add({*this, [this, onClickAction] {
                             // Checked at the time of the tap, so a handler added once follows
                             // each later change.
                             if (canClick) onClickAction(*this);
                         }});
}

void WorldMapPlace::PlayAnimation(std::string_view clip, Delegate<> onAnimationFinished) {
    canClick = false;
    animationPlayer->Play(clip, {}, {*this, [this, onAnimationFinished] {
                                         // Taps are allowed again before the callback runs, so a
                                         // callback that starts another clip can block them anew.
                                         canClick = true;
                                         onAnimationFinished();
                                     }});
}

void WorldMapPlace::Describe(Fields& field) {
    Base::Describe(field);
    field("placeMapId", placeMapId);
    field("button", button);
    field("animationPlayer", animationPlayer);
}

void Popup_WorldMap::Setup(std::string_view currentMapId) {
    const auto here = std::ranges::find(mapPlaces, currentMapId, [](const auto& place) { return place->PlaceMapId(); });
    // If the id matches no place, currentPlace stays empty: each unlocked place is shown and the
    // pointer is not moved.
    if (here != mapPlaces.end()) currentPlace = *here;
    for (const Ref<WorldMapPlace>& place : mapPlaces) {
        place->SetOnButtonClickListener({*this, &Popup_WorldMap::OnWorldMapPlaceClicked});
        const bool isKnown = Maps().IsMapUnlocked(place->PlaceMapId());
        place->GetNode().SetActive(isKnown && place != currentPlace);
        if (place->GetNode().IsActive())
            DelayCall(Seconds(StartDelay), [this, place] {
                if (place != currentPlace) place->PlayAnimation("start");  // otherwise it is already disappearing
            });
    }
    if (currentPlace) mapPlacePointer->SetWorldPosition(currentPlace->GetNode().WorldPosition());
}

void Popup_WorldMap::OnWorldMapPlaceClicked(WorldMapPlace& clickedPlace) {
    // Nothing here sets isMapChanging back, so the first tap on another place decides the journey
    // and later ones are ignored.
    if (isMapChanging || currentPlace.Get() == &clickedPlace) return;
    isMapChanging = true;
    MoveTo(*mapPlacePointer, clickedPlace.GetNode().WorldPosition(), TravelTime, Space::World)
        .SetEase(Ease::OutQuart)
        .OnComplete({*this, &Popup_WorldMap::GoThere});
    if (currentPlace) {
        // Setup has hidden this place, so it must be active before its clip plays.
        currentPlace->GetNode().SetActive(true);
        currentPlace->PlayAnimation("appear");
    }
    // Set at once and not on arrival: GoThere reads the destination from here, and the delayed
    // "start" clip of Setup leaves this place alone. The old place must have been handled before.
    currentPlace = clickedPlace;
    // The place is switched off only after its clip, as it would otherwise vanish at once.
    clickedPlace.PlayAnimation("disappear",
                               {clickedPlace, [&clickedPlace] { clickedPlace.GetNode().SetActive(false); }});
}

void Popup_WorldMap::GoThere() { Transitions().GoToMap<CloudTransitionEffect>(currentPlace->PlaceMapId()); }

void Popup_WorldMap::Describe(Fields& field) {
    GameState::Describe(field);
    field("mapPlaces", mapPlaces);
    field("mapPlacePointer", mapPlacePointer);
}

// Runs when the button's script is enabled and again when the main menu comes to the front, so a
// newly unlocked map is noticed.
void WorldMapButtonController::ShowButton() { button->SetActive(WorldMapTutorial::HasSeveralMaps()); }

void WorldMapButtonController::OpenWorldMap() {
    WorldMapTutorial::Hide();
    const MapManager& maps = Maps();
    // The popup needs a current map for its pointer, so outside a map only the tutorial is hidden.
    if (maps.IsInMap()) GameManager::Instance()->OpenPopup<Popup_WorldMap>(maps.CurrentMapId());
}

void WorldMapButtonController::Describe(Fields& field) {
    Base::Describe(field);
    field("button", button);
    field.Call("OpenWorldMap", &WorldMapButtonController::OpenWorldMap);
}
