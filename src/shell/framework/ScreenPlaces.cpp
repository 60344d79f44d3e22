/*
 * Answers where the player is by asking the open screens in turn and taking the first useful
 * answer. Port, InShop and InAdverts search popups and then the current screen, each with its own
 * fallback, while LevelType asks the current screen alone. Nothing is cached, so each call gathers
 * the reports anew.
 */
#include "shell/framework/ScreenPlaces.h"

#include "shell/framework/GameManager.h"

namespace {

// The order matters, since callers stop at the first match: popups come before the screen beneath
// them. Without a manager the list is empty and callers use their fallbacks.
std::vector<ScreenPlace> OpenPlaces() {
    std::vector<ScreenPlace> places;
    const Ptr<GameManager> screens = GameManager::Instance();
    if (!screens) return places;
    for (const Ref<GameState>& popup : screens->GetAllPopup<GameState>()) places.push_back(popup->ReportedAs());
    if (const Ptr<GameState> screen = screens->CurrentState()) places.push_back(screen->ReportedAs());
    return places;
}

// The member pointer selects which name to compare, so one search serves both the shop and the
// adverts.
std::string FirstReported(std::string ScreenPlace::* what, std::string otherwise) {
    for (const ScreenPlace& place : OpenPlaces())
        if (!(place.*what).empty()) return place.*what;
    return otherwise;
}

}  // namespace

// A port may be known by its type and still lack an id; the level's type then fills the gap.
ResourcePort ScreenPlaces::Port() {
    for (const ScreenPlace& place : OpenPlaces())
        if (place.port.IsKnown())
            return {place.port.itemType, place.port.itemId.empty() ? LevelType() : place.port.itemId};
    return {"Misc", "NotTracked"};
}

std::string ScreenPlaces::InShop() { return FirstReported(&ScreenPlace::inShop, "MainMenu_Default_"); }
std::string ScreenPlaces::InAdverts() { return FirstReported(&ScreenPlace::inAdverts, "_MainMenu"); }

std::string ScreenPlaces::LevelType() {
    const Ptr<GameManager> screens = GameManager::Instance();
    const Ptr<GameState> screen = screens ? screens->CurrentState() : nullptr;
    if (!screen) return "ResultNone";
    const std::string type = screen->ReportedAs().levelType;
    return type.empty() ? "Campaign" : type;
}
