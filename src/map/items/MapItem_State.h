#pragma once

#include <string>
#include <vector>

#include "foundation/base/Completion.h"
#include "foundation/platform/Base.h"
#include "map/Changing.h"

class MapItem_Element;
class MapItem_UserSelect;

// An item that the story restores step by step. In state 0 it is not there; the states from 1 on are its looks.
class MapItem_State : public Base {
  public:
    // Shows the stored state. Called once, when the map opens and all its items are known.
    virtual void Init() = 0;
    // `onFinish` is called once, when the change is done. The state is not stored.
    virtual void ShowState(int stateIndex, Changing changing, Delegate<> onFinish = {}) = 0;
    virtual void Save(int stateIndex) = 0;

    int GetItemId() const { return itemId; }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    int itemId = 0;
};

// An item with elements of its own.
class MapItem_State_Single : public MapItem_State {
  public:
    void Init() override;
    void ShowState(int stateIndex, Changing changing, Delegate<> onFinish = {}) override;
    void Save(int stateIndex) override;

    int InitIndex() const { return initIndex; }
    int StoredState() const;  // by default the initial one
    bool IsSeen() const;      // whether any of its elements is visible

    void Describe(Fields& field) override;

  private:
    void ShowStateWithDynamicLoading(int stateIndex, Changing changing, const Delegate<>& onFinish);

    std::vector<Ref<MapItem_Element>> mapItem_Elements;
    std::vector<std::string> mapItem_ElementsPaths;  // templates of elements that exist only while they are shown
    std::vector<Ref<MapItem_Element>> currentElements;
    int initIndex = 1;
};

// Several items that change one after another. If a state is stored under the group's own id, the items that were never
// changed take it over when the map opens.
class MapItem_State_Group : public MapItem_State {
  public:
    void Init() override;
    void ShowState(int stateIndex, Changing changing, Delegate<> onFinish = {}) override;
    void Save(int stateIndex) override;
    void Describe(Fields& field) override;

  private:
    std::vector<Ref<MapItem_State_Single>> mapItem_State_Singles;
};

// An item whose look depends on the player's choice for another item: the single of the chosen option has the state,
// and the others are hidden. A state that is stored under its own id is applied when the map next opens.
class MapItem_State_Related : public MapItem_State {
  public:
    void Init() override;
    void ShowState(int stateIndex, Changing changing, Delegate<> onFinish = {}) override;
    void Save(int stateIndex) override;

    void UpdateSelectedState(int newSelectedIndex);  // the player has chosen another option
    void HideCurrentState(bool hide);                // while he chooses
    void SetRelatedStateStep(int stateStep);
    int SelectedStateIndex() const { return chosenOption; }  // the option, not its state
    bool HaveAnyActive() const { return haveAnyActive; }     // whether one of its singles was ever shown

    void Describe(Fields& field) override;

  private:
    int StoredOption() const;
    void LoadOption();  // unless it is known
    Ptr<MapItem_State_Single> Single(int option) const;
    void InternalSave(int selectedIndex, int stateStep);

    std::vector<Ref<MapItem_State_Single>> mapItem_States;
    Ref<MapItem_UserSelect> relatedSelector;
    int chosenOption = -1;  // of `relatedSelector`
    bool haveAnyActive = false;
};
