/*
 * Two components that check the current day once, when they start, and show something on the map
 * accordingly. One shows an item during set periods, the other brings up a related item from a
 * certain day on. A day that changes later is not noticed until a component starts anew.
 */
#include <algorithm>
#include <string>
#include <vector>

#include "analytics/PlayerFigures.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/items/MapItem_State.h"
#include "runtime/templates/Template.h"

namespace {

// Something that stands on the map only on some days of its restoration.
class MapItem_Periodic : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    struct Period {
        int startDay = 0, endDay = 0;  // both days are included
        void Describe(Fields& field);
    };
    // Parent of the item that is placed from `itemPath`.
    Ref<Node> itemPositionHolder;
    std::vector<Period> activePeriods;
    std::string itemPath;  // its template, used if there is no `myItem`
    Ref<Node> myItem;
};

// From a certain day on, shows a related item that the story should have shown by then.
class MapItem_State_Related_Debuger : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<MapItem_State_Related> myRelated;
    int dayToActive = 0;
    int stateStep = 1;
};

const Named<MapItem_Periodic, Base> namedPeriodic("MapItem_Periodic");
const Named<MapItem_State_Related_Debuger, Base> namedDebuger("MapItem_State_Related_Debuger");

int CurrentDay() { return ServiceLocator::Find<TaskFigures>().CurrentDay(); }

}  // namespace

void MapItem_Periodic::Start() {
    // Hidden first, so that an item left active in the scene is not seen outside its periods.
    if (myItem) myItem->SetActive(false);
    const int day = CurrentDay();
    // With startDay 3 and endDay 5, the days 3, 4 and 5 match; a period that ends before it starts
    // matches no day.
    const auto isNow = [day](const Period& period) { return period.startDay <= day && day <= period.endDay; };
    // An empty list of periods also ends here, so the item stays hidden.
    if (std::ranges::none_of(activePeriods, isNow)) return;
    if (myItem) return myItem->SetActive(true);
    // An unknown template leaves the place empty without an error here.
    if (const Ptr<const Template> item = Template::Find(itemPath)) myItem = item->Place(*itemPositionHolder).Get();
}

void MapItem_Periodic::Period::Describe(Fields& field) {
    field("startDay", startDay);
    field("endDay", endDay);
}

void MapItem_Periodic::Describe(Fields& field) {
    Base::Describe(field);
    field("itemPositionHolder", itemPositionHolder);
    field("activePeriods", activePeriods);
    field("itemPath", itemPath);
    field("myItem", myItem, {.optional = true});
}

void MapItem_State_Related_Debuger::Start() {
    // Leaves the related item alone if it has already shown something, so a later state is not put
    // back to stateStep.
    if (CurrentDay() < dayToActive || myRelated->HaveAnyActive()) return;
    // SetRelatedStateStep uses the option held in memory and does not read the store, so Init has
    // to fetch it first.
    if (myRelated->SelectedStateIndex() == -1) myRelated->Init();
    myRelated->SetRelatedStateStep(stateStep);
}

void MapItem_State_Related_Debuger::Describe(Fields& field) {
    Base::Describe(field);
    field("myRelated", myRelated);
    field("dayToActive", dayToActive);
    field("stateStep", stateStep);
}
