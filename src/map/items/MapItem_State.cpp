/*
 * Shows stored state numbers on the map through three kinds of item. A single item passes the
 * number to its elements, a group passes it to several singles one after another, and a related
 * item passes it to the one single that matches the option chosen in a selector. Items register
 * with the manager when created and show their stored state in Init. For singles and groups,
 * showing and saving are separate steps, while a related item saves as it shows. A group or
 * related item can also have a pending number under its own id, which Init hands down to its
 * singles.
 */
#include "map/items/MapItem_State.h"

#include <algorithm>
#include <exception>
#include <fmt/format.h>

#include "analytics/PlayerFigures.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "map/items/MapItemManager.h"
#include "map/items/MapItem_Element.h"
#include "map/items/MapItem_UserSelect.h"
#include "runtime/templates/Template.h"

const Named<MapItem_State, Base> namedState("MapItem_State");
const Named<MapItem_State_Single, MapItem_State> namedSingle("MapItem_State_Single");
const Named<MapItem_State_Group, MapItem_State> namedGroup("MapItem_State_Group");
const Named<MapItem_State_Related, MapItem_State> namedRelated("MapItem_State_Related");

void MapItem_State::OnCreated() { MapItems().RegisterMapItem_State(*this); }

void MapItem_State::Describe(Fields& field) {
    Base::Describe(field);
    field("itemId", itemId, {.formerly = {"index"}});
}

// --- Single

int MapItem_State_Single::StoredState() const { return MapItems().GetStateItemStateIndex(*this, initIndex); }

void MapItem_State_Single::Init() {
    const int stateIndex = StoredState();
    // An exception is logged and kept here, so that one broken item does not stop the manager's
    // loop over the others.
    try {
        ShowState(stateIndex, Changing::AtOnce);
    } catch (const std::exception& failure) {
        const TaskFigures& tasks = ServiceLocator::Find<TaskFigures>();
        DebugPro::LogException<MapLogTag>(fmt::format(
            "Map Item state single ShowState Error \n Name : {} \n Exception Error : {} \n State Index : {} "
            "Current Day: {} \n Last Task ID: {}",
            GetNode().Name(), failure.what(), stateIndex, tasks.CurrentDay(), tasks.LastTaskOfDay()));
    }
}

void MapItem_State_Single::ShowState(int stateIndex, Changing changing, Delegate<> onFinish) {
    // Paths take precedence: if there are both paths and placed elements, the placed ones are not
    // touched.
    if (!mapItem_ElementsPaths.empty()) return ShowStateWithDynamicLoading(stateIndex, changing, onFinish);
    if (mapItem_Elements.empty()) return onFinish();
    // Only the last element carries onFinish, so the caller is told once, when that element is
    // done.
    for (const Ref<MapItem_Element>& element : mapItem_Elements)
        element->ShowElementState(stateIndex, changing, element == mapItem_Elements.back() ? onFinish : Delegate<>());
}

void MapItem_State_Single::ShowStateWithDynamicLoading(int stateIndex, Changing changing, const Delegate<>& onFinish) {
    // Elements are placed on the first state other than 0 and reused for later ones. A template
    // that cannot be found is passed over.
    if (stateIndex != 0 && currentElements.empty())
        for (const std::string& path : mapItem_ElementsPaths)
            if (const Ptr<const Template> element = Template::Find(path))
                if (const Ptr<MapItem_Element> placed = element->Place<MapItem_Element>(GetNode()))
                    currentElements.push_back(*placed);
    if (currentElements.empty()) return onFinish();
    // A copy, because the member list is cleared below and the loop still needs the elements.
    const std::vector<Ref<MapItem_Element>> shown = currentElements;
    // Cleared before they have finished hiding, so a new state asked for meanwhile places fresh
    // elements and does not reuse ones about to be destroyed.
    if (stateIndex == 0) currentElements.clear();
    for (const Ref<MapItem_Element>& element : shown) {
        const Delegate<> told = element == shown.back() ? onFinish : Delegate<>();
        if (stateIndex != 0) {
            element->ShowElementState(stateIndex, changing, told);
            continue;
        }
        // Runs when the element has finished hiding: the caller is told first, then the node is
        // destroyed if it still exists.
        const auto remove = [gone = Ref<Node>(element->GetNode()), finish = Completion(told)] {
            finish();
            if (gone) gone->Destroy();
        };
        element->ShowElementState(0, changing, {*this, remove});
    }
}

// With paths, elements that are not placed yet or are already on their way out do not count.
bool MapItem_State_Single::IsSeen() const {
    const auto& elements = mapItem_ElementsPaths.empty() ? mapItem_Elements : currentElements;
    return std::ranges::any_of(elements, [](const Ref<MapItem_Element>& element) { return element->Visible(); });
}

void MapItem_State_Single::Save(int stateIndex) { MapItems().SetStateItemStateIndex(*this, stateIndex); }

void MapItem_State_Single::Describe(Fields& field) {
    MapItem_State::Describe(field);
    field("mapItem_Elements", mapItem_Elements, {.optional = true});
    field("mapItem_ElementsPaths", mapItem_ElementsPaths);
    field("initIndex", initIndex);
}

// --- Group

void MapItem_State_Group::Init() {
    const int pending = MapItems().GetStateItemStateIndex(*this, -1);
    // Here -1 means that nothing is stored for the group itself, so the singles keep their own
    // states.
    if (pending == -1) return;
    for (const Ref<MapItem_State_Single>& single : mapItem_State_Singles) {
        // Only singles still at their initial state take the group's number. With 2 pending and an
        // initial state of 0, a single at 0 becomes 2 and one at 1 stays at 1. As the number is
        // also saved, the single's own Init leads to the same state whichever of the two runs
        // first.
        if (single->StoredState() != single->InitIndex()) continue;
        single->ShowState(pending, Changing::AtOnce);
        single->Save(pending);
    }
}

void MapItem_State_Group::ShowState(int stateIndex, Changing changing, Delegate<> onFinish) {
    const Completion finish = onFinish;
    // Single i starts i times Stagger seconds after the call, so the first has no added delay and
    // the change runs along the group.
    for (std::size_t i = 0; i < mapItem_State_Singles.size(); ++i)
        DelayCall(Seconds(float(i) * Stagger), [this, i, stateIndex, changing, finish] {
            const bool isLast = i + 1 == mapItem_State_Singles.size();
            const auto tell = [finish] { finish(); };
            mapItem_State_Singles[i]->ShowState(stateIndex, changing, isLast ? Delegate<>(*this, tell) : Delegate<>());
        });
}

// Writes to the singles only; the group's own number, which Init reads, is left alone.
void MapItem_State_Group::Save(int stateIndex) {
    for (const Ref<MapItem_State_Single>& single : mapItem_State_Singles) single->Save(stateIndex);
}

void MapItem_State_Group::Describe(Fields& field) {
    MapItem_State::Describe(field);
    field("mapItem_State_Singles", mapItem_State_Singles);
}

// --- Related

int MapItem_State_Related::StoredOption() const { return MapItems().GetUserSelectItemSelectedIndex(*relatedSelector); }

void MapItem_State_Related::LoadOption() {
    // Keeps an option already in memory even if the store has a newer one, so UpdateSelectedState
    // can still find the single that is shown now.
    if (chosenOption == -1) chosenOption = StoredOption();
}

Ptr<MapItem_State_Single> MapItem_State_Related::Single(int option) const {
    // With three states, options 0 to 2 are valid; -1, for no choice, and 3 both give null.
    if (option < 0 || option >= int(mapItem_States.size())) return nullptr;
    return mapItem_States[std::size_t(option)].Get();
}

void MapItem_State_Related::Init() {
    chosenOption = StoredOption();
    // Without a choice there is no single to show, so a pending number stays stored for a later
    // Init.
    if (chosenOption == -1) return;
    const int pending = MapItems().GetStateItemStateIndex(*this, -1);
    if (pending == -1) return;
    ShowState(pending, Changing::AtOnce);
    // Clears the pending number once a single has taken it, so it is not applied again over later
    // changes. If the option matches no single, it is kept.
    if (Single(chosenOption)) MapItems().SetStateItemStateIndex(*this, -1);
}

void MapItem_State_Related::ShowState(int stateIndex, Changing changing, Delegate<> onFinish) {
    chosenOption = StoredOption();
    const Ptr<MapItem_State_Single> single = Single(chosenOption);
    if (!single) {
        DebugPro::LogException<MapLogTag>(
            fmt::format("Map Item state Related Error (Show State) \n Name : {} \n Exception Error : {} \n Selected "
                        "State Index : {}",
                        GetNode().Name(), "there is no such option", chosenOption));
        // The caller is told even after an error, so that whatever waits for the change can go on.
        return onFinish();
    }
    single->ShowState(stateIndex, changing, std::move(onFinish));
    InternalSave(chosenOption, stateIndex);
    // State 0 does not clear the flag: it records that something has been shown, not that it is
    // visible now.
    haveAnyActive |= stateIndex >= 1;
}

void MapItem_State_Related::Save(int stateIndex) {
    chosenOption = StoredOption();
    InternalSave(chosenOption, stateIndex);
}

void MapItem_State_Related::InternalSave(int selectedIndex, int stateStep) {
    // Keeps at most one single at a state other than 0. With three states, option 1 and step 2,
    // the stored numbers become 0, 2, 0.
    for (int i = 0; i < int(mapItem_States.size()); ++i) Single(i)->Save(i == selectedIndex ? stateStep : 0);
}

void MapItem_State_Related::UpdateSelectedState(int newSelectedIndex) {
    // Before anything has been shown, a new choice changes nothing on the map; ShowState reads the
    // choice from the store later.
    if (!haveAnyActive) return;
    LoadOption();
    const Ptr<MapItem_State_Single> old = Single(chosenOption), chosen = Single(newSelectedIndex);
    if (!old || !chosen) return;
    if (newSelectedIndex != chosenOption) old->ShowState(0, Changing::AtOnce);
    // Hiding the old single did not save, so its step can still be read here. It has to be read
    // before InternalSave sets it to 0: going from option 0 at step 2 to option 1 shows option 1
    // at step 2.
    const int step = old->StoredState();
    chosen->ShowState(step, Changing::AtOnce);
    chosenOption = newSelectedIndex;
    InternalSave(newSelectedIndex, step);
}

void MapItem_State_Related::HideCurrentState(bool hide) {
    LoadOption();
    const Ptr<MapItem_State_Single> single = Single(chosenOption);
    if (!single) return;
    // Hiding shows state 0 without saving it, so the stored state is still there to return to.
    if (!hide) return single->ShowState(single->StoredState(), Changing::AtOnce);
    // Singles can become visible through their own Init, without ShowState here, so their elements
    // are checked as well.
    haveAnyActive |=
        std::ranges::any_of(mapItem_States, &MapItem_State_Single::IsSeen, &Ref<MapItem_State_Single>::operator*);
    if (haveAnyActive) single->ShowState(0, Changing::AtOnce);
}

// Uses the option already in memory, so Init or another method that loads it has to run first.
// Unlike ShowState, it saves only the chosen single and leaves the stored states of the others
// alone.
void MapItem_State_Related::SetRelatedStateStep(int stateStep) {
    const Ptr<MapItem_State_Single> single = Single(chosenOption);
    if (single) {
        single->ShowState(stateStep, Changing::AtOnce);
        return single->Save(stateStep);
    }
    DebugPro::LogError<MapLogTag>(
        fmt::format("Map Item Related Set State Step Error, SceneNode Name: {} - State Step: {}, SelectedIndex: {}, "
                    "Exception: {} \n Stack: {}",
                    GetNode().Name(), stateStep, chosenOption, "there is no such option", "none"));
}

void MapItem_State_Related::Describe(Fields& field) {
    MapItem_State::Describe(field);
    field("mapItem_States", mapItem_States);
    field("relatedSelector", relatedSelector);
}
