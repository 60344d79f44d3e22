/*
 * Lets the player hold a finger on a map item, try its looks and keep one. A long press opens the
 * selector popup, whose callbacks preview options with ShowElement and at the end Save the last
 * one or return to the stored one. Showing and saving are separate steps: lastSelectedItem is what
 * was last shown, MapItems() holds what was chosen. Both steps are passed on to followers, while
 * related state items are hidden during the choice and updated after it. A group hands one option
 * to several singles.
 */
#include "map/items/MapItem_UserSelect.h"

#include <fmt/format.h>
#include <ranges>

#include "analytics/AnalyticsManager.h"
#include "analytics/MapEvents.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "map/MapManager.h"
#include "map/State_Map.h"
#include "map/items/MapItemBounceController.h"
#include "map/items/MapItemManager.h"
#include "map/items/MapItem_Element.h"
#include "map/items/MapItem_State.h"
#include "map/selector/Popup_MapItemSelector.h"
#include "map/touched/Intractable.h"
#include "runtime/templates/Template.h"
#include "shell/framework/GameManager.h"

const Named<MapItem_UserSelect, Base> namedUserSelect("MapItem_UserSelect");
const Named<MapItem_UserSelect_Single, MapItem_UserSelect> namedMapItem_UserSelect_Single("MapItem_UserSelect_Single");
const Named<MapItem_UserSelect_Group, MapItem_UserSelect> namedMapItem_UserSelect_Group("MapItem_UserSelect_Group");

namespace {

constexpr float PointerDelay = 0.05f;  // seconds until the pointer appears under a resting finger
constexpr float ChoiceDelay = 0.15f;   // seconds from then until the choice opens

Ref<GameState> TopPopup() { return GameManager::Instance()->CurrentPopup().Get(); }

// Whether the camera is still moving to an item that was held before.
bool IsChoiceOpening() {
    const Ptr<Popup_MapItemSelector> choice = GameManager::Instance()->GetPopup<Popup_MapItemSelector>();
    return choice && !choice->IsUserInteractionPossible();
}

}  // namespace

void MapItem_UserSelect::OnCreated() { MapItems().RegisterMapItem_UserSelect(*this); }

void MapItem_UserSelect::Describe(Fields& field) {
    Base::Describe(field);
    field("itemId", itemId, {.formerly = {"index"}});
    field("iconResourceSprites", iconResourceSprites);
}

// --- Single

std::vector<Ref<MapItem_UserSelect_Single>> MapItem_UserSelect_Single::Followers() const {
    // ShowElement and Save call themselves on each follower, so the links must not lead back to an
    // item already passed, or the calls would not end.
    std::vector<Ref<MapItem_UserSelect_Single>> followers;
    if (myRelatedUserSelect && myRelatedUserSelect.Get() != this) followers.push_back(myRelatedUserSelect);
    for (const Ref<MapItem_UserSelect_Single>& follower : myRelatedUserSelects | std::views::reverse)
        if (follower) followers.push_back(follower);
    return followers;
}

std::vector<Ref<MapItem_State_Related>> MapItem_UserSelect_Single::RelatedStates() const {
    std::vector<Ref<MapItem_State_Related>> states;
    for (const Ref<MapItem_State_Related>& state : {myRelatedState, myRelatedState2})
        if (state) states.push_back(state);
    return states;
}

void MapItem_UserSelect_Single::OnCreated() {
    MapItem_UserSelect::OnCreated();
    // Init leaves the first showing of a follower to its parent, so this mark has to be set before
    // the items are initialised.
    for (const Ref<MapItem_UserSelect_Single>& follower : Followers()) follower->haveParent = true;
}

void MapItem_UserSelect_Single::UpdateFetchableMapItemElementsData() {
    fetchableElementsData =
        MapItems().FetchableElements().GetUserSelectFetchableElements(Maps().CurrentMapId(), GetItemId());
}

void MapItem_UserSelect_Single::Init() {
    lastSelectedItem = MapItems().GetUserSelectItemSelectedIndex(*this);
    // MakeElement looks up downloaded options in this data, so it has to be there before
    // ShowStored.
    UpdateFetchableMapItemElementsData();
    if (!haveParent) ShowStored();
}

// If the chosen look no longer exists in the game, the first one is shown, so that a restored item does not disappear.
void MapItem_UserSelect_Single::ShowStored() {
    ShowElement(MapItems().GetUserSelectItemSelectedIndex(*this), Changing::AtOnce);
    // Option -1 stays hidden, and 0 has nothing to fall back to. The fallback is shown but not
    // saved: with 4 stored and no element for it, lastSelectedItem becomes 0 and 4 stays stored.
    if (lastSelectedItem > 0 && !Shown()) ShowElement(0, Changing::AtOnce);
}

Ptr<const FetchableMapItemElementData> MapItem_UserSelect_Single::TryGetFetchableElementData(int option) const {
    // Downloaded options are numbered on from the authored ones. With 3 icons, option 5 gives
    // place 2, the third downloaded element, and option 2 gives -1, so no data.
    const int place = option - TotalNormalItems();
    if (place < 0 || place >= int(fetchableElementsData.size())) return nullptr;
    return fetchableElementsData[std::size_t(place)];
}

// The option must not be negative, since it serves as an index. Paths bound the authored options,
// but downloaded ones start at the number of icons, so an item with paths needs as many paths as
// icons.
Ptr<MapItem_Element> MapItem_UserSelect_Single::MakeElement(int option) {
    if (option < int(mapItem_ElementsPaths.size())) {
        const Ptr<const Template> element = Template::Find(mapItem_ElementsPaths[std::size_t(option)]);
        return element ? element->Place<MapItem_Element>(GetNode()) : nullptr;
    }
    if (const Ptr<const FetchableMapItemElementData> data = TryGetFetchableElementData(option))
        return MapItems().FetchableElements().CreateFetchableMapItemWithLoader(GetNode(), *data);
    DebugPro::LogError<MapLogTag>(fmt::format(
        "try to show element with index of {} that doesn't exists in {} user select.", option, GetNode().Name()));
    return nullptr;
}

// Without paths, the elements stand ready and the chosen one is switched on; an option beyond them
// is made as a downloaded one. With paths, the element is made here and the previous one
// destroyed. For option -1 everything is switched off, nothing is made and onFinish is called at
// once.
void MapItem_UserSelect_Single::ShowElement(int option, Changing changing, Delegate<> onFinish) {
    lastSelectedItem = option;
    if (currentElement) {
        currentElement->ShowElementState(0, Changing::AtOnce);
        currentElement->GetNode().Destroy();
        currentElement = nullptr;
    }
    const bool isAuthored = mapItem_ElementsPaths.empty() && option < int(mapItem_Elements.size());
    for (int i = 0; i < int(mapItem_Elements.size()); ++i)
        if (!isAuthored || i != option) mapItem_Elements[std::size_t(i)]->ShowElementState(0, Changing::AtOnce);
    if (option >= 0 && !isAuthored) currentElement = MakeElement(option).Get();
    const Ref<MapItem_Element> shown =
        isAuthored && option >= 0 ? mapItem_Elements[std::size_t(option)] : currentElement;
    // Followers get no onFinish, so the caller hears only when this item's own change is done.
    for (const Ref<MapItem_UserSelect_Single>& follower : Followers()) follower->ShowElement(option, changing);
    if (!shown) return onFinish();
    shown->ShowElementState(1, changing, std::move(onFinish));
}

Ptr<MapItem_Element> MapItem_UserSelect_Single::Shown() const {
    if (currentElement) return *currentElement;
    const bool isAuthored = lastSelectedItem >= 0 && lastSelectedItem < int(mapItem_Elements.size());
    return isAuthored ? mapItem_Elements[std::size_t(lastSelectedItem)].Get() : nullptr;
}

// Only the visibility changes. The element and lastSelectedItem stay, so UnHide has nothing to
// rebuild.
void MapItem_UserSelect_Single::Hide() {
    if (const Ptr<MapItem_Element> shown = Shown()) shown->SetVisible(false);
}
void MapItem_UserSelect_Single::UnHide() {
    if (const Ptr<MapItem_Element> shown = Shown()) shown->SetVisible(true);
}

void MapItem_UserSelect_Single::Save(int option) {
    MapItems().SetUserSelectItemSelectedIndex(*this, option);
    for (const Ref<MapItem_UserSelect_Single>& follower : Followers()) follower->Save(option);
}

// --- Touches

void MapItem_UserSelect_Single::OnPress(const PointerEvent& event) {
    holding = true;
    // The routine keeps the number of its press. If the finger lifts and comes down again during a
    // wait, holding is true again, but the old routine finds presses one higher and ends.
    StartRoutine(AwaitLongPress(event.position, ++presses));
}

// Under a resting finger the pointer appears after 0.05 seconds and the choice opens after 0.2.
// The conditions are tested again after each wait, because the touch and the popups can change
// meanwhile.
Routine MapItem_UserSelect_Single::AwaitLongPress(Vector2 position, int press) {
    const Ref<GameState> top = TopPopup();
    co_await Seconds(PointerDelay);
    if (press != presses || !holding || IsChoiceOpening()) co_return;
    ShowPointer(position);
    co_await Seconds(ChoiceDelay);
    if (press != presses || !holding || !(TopPopup() == top)) co_return;  // a story may have begun meanwhile
    OpenSelector();
    // The press is used up, so lifting the finger does not count as a tap in OnRelease.
    holding = false;
}

void MapItem_UserSelect_Single::OnLeave(const PointerEvent&) {
    holding = false;
    HidePointer();
}

void MapItem_UserSelect_Single::OnRelease(const PointerEvent&) {
    HidePointer();
    // A press that is still held here was a tap and gets a bounce. The flag is cleared even when
    // the selector is in front and there is no bounce.
    if (std::exchange(holding, false) && !As<Popup_MapItemSelector>(GameManager::Instance()->CurrentPopup())) Bounce();
}

void MapItem_UserSelect_Single::ShowPointer(Vector2 position) {
    const State_Map& map = *GetNode().FindAbove<State_Map>();
    const Camera& camera = map.GetWorld().SeenBy();
    Rig& pointer = map.GetPointer();
    pointer.GetNode().SetActive(true);
    pointer.GetNode().SetWorldPosition(camera.ScreenToWorld(position) + camera.Forward() * 10);
    pointer.Play("1");
}

void MapItem_UserSelect_Single::HidePointer() {
    Rig& pointer = GetNode().FindAbove<State_Map>()->GetPointer();
    if (!pointer.GetNode().IsActive()) return;
    pointer.Rest();
    pointer.GetNode().SetActive(false);
}

void MapItem_UserSelect_Single::OpenSelector() {
    AnalyticsManager::SendEvent(AnalyticsData_Map_SelectObject(
        std::to_string(GetItemId()), MapItems().GetUserSelectItemSelectedIndex(*this), false));
    // Previews do not reach the related states, so they are hidden until OnDecided gives them the
    // final option.
    for (const Ref<MapItem_State_Related>& state : RelatedStates()) state->HideCurrentState(true);
    Bounce();
    const Ptr<MapItem_Element> shown = Shown();
    if (const auto lights = shown ? shown->GetNode().Get<Intractable_SceneNode>() : nullptr) lights->ChangeState(false);
    // Refreshed before the popup opens, because TotalItems counts these elements.
    UpdateFetchableMapItemElementsData();
    MapItemSelectorOpener::OpenAndSetup(*this, true, {*this, &MapItem_UserSelect_Single::OnOptionChosen},
                                        {*this, &MapItem_UserSelect_Single::OnDecided});
}

void MapItem_UserSelect_Single::OnOptionChosen(int option) {
    ShowElement(option, Changing::AtOnce);
    Bounce();
}

// With 1 stored and 3 previewed, confirming saves 3. Cancelling finds the two different, and
// ShowStored puts 1 back on the map and into lastSelectedItem. The related states are told last in
// both cases, because only then is lastSelectedItem final.
void MapItem_UserSelect_Single::OnDecided(bool isConfirmed) {
    if (isConfirmed) {
        Save(lastSelectedItem);
        AnalyticsManager::SendEvent(
            AnalyticsData_Map_ChangeObject(std::to_string(GetItemId()), lastSelectedItem, false));
        Events().Propagate(LookChosenEvent(), this);
    } else if (MapItems().GetUserSelectItemSelectedIndex(*this) != lastSelectedItem) {
        ShowStored();
    }
    for (const Ref<MapItem_State_Related>& state : RelatedStates()) state->UpdateSelectedState(lastSelectedItem);
}

void MapItem_UserSelect_Single::Bounce() {
    if (!canBounce) return;
    // Direct followers bounce along; followers of followers are not collected.
    std::vector<Ref<Node>> bouncing{GetNode()};
    for (const auto& state : RelatedStates()) bouncing.push_back(state->GetNode());
    for (const auto& follower : Followers()) bouncing.push_back(follower->GetNode());
    GetNode().FindAbove<State_Map>()->GetBounceController().DoBounce(bouncing);
}

void MapItem_UserSelect_Single::Describe(Fields& field) {
    MapItem_UserSelect::Describe(field);
    field("costs", costs);
    field("mapItem_Elements", mapItem_Elements, {.optional = true});
    field("mapItem_ElementsPaths", mapItem_ElementsPaths);
    field("myRelatedState", myRelatedState, {.optional = true});
    field("myRelatedState2", myRelatedState2, {.optional = true});
    field("myRelatedUserSelect", myRelatedUserSelect, {.optional = true});
    field("myRelatedUserSelects", myRelatedUserSelects, {.optional = true});
    field("canBounce", canBounce);
}

// --- Group

void MapItem_UserSelect_Group::Init() {
    // Singles with a choice of their own keep it. With 2 stored for the group and 0, -1 and -1 for
    // its singles, the first stays at 0 and the others show and store 2.
    const int option = MapItems().GetUserSelectItemSelectedIndex(*this);
    if (option == -1) return;
    for (const Ref<MapItem_UserSelect_Single>& single : mapItem_UserSelect_Singles) {
        if (MapItems().GetUserSelectItemSelectedIndex(*single) != -1) continue;
        single->ShowElement(option, Changing::AtOnce);
        single->Save(option);
    }
}

// The singles start one after another: three of them at 0, 1 and 2 times Stagger. Only the last
// one carries the completion, so onFinish follows its change. With AtOnce, all are told before the
// method returns.
void MapItem_UserSelect_Group::ShowElement(int option, Changing changing, Delegate<> onFinish) {
    const Completion finish = onFinish;
    for (std::size_t i = 0; i < mapItem_UserSelect_Singles.size(); ++i) {
        const auto show = [this, i, option, changing, finish] {
            const bool isLast = i + 1 == mapItem_UserSelect_Singles.size();
            const auto tell = [finish] { finish(); };
            mapItem_UserSelect_Singles[i]->ShowElement(option, changing,
                                                       isLast ? Delegate<>(*this, tell) : Delegate<>());
        };
        if (changing == Changing::AtOnce)
            show();
        else
            DelayCall(Seconds(float(i) * Stagger), show);
    }
}

void MapItem_UserSelect_Group::Save(int option) {
    MapItems().SetUserSelectItemSelectedIndex(*this, option);
    // This replaces the singles' earlier choices, so Init has nothing to fill in afterwards.
    for (const Ref<MapItem_UserSelect_Single>& single : mapItem_UserSelect_Singles) single->Save(option);
}

void MapItem_UserSelect_Group::Describe(Fields& field) {
    MapItem_UserSelect::Describe(field);
    field("mapItem_UserSelect_Singles", mapItem_UserSelect_Singles);
}
