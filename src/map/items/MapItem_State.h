#pragma once

#include <string>
#include <vector>

#include "foundation/base/Completion.h"
#include "foundation/platform/Base.h"
#include "map/Changing.h"

class MapItem_Element;
class MapItem_UserSelect;

// An item that the story restores step by step. State 0 is its not being there, 1 and up are its looks.
class MapItem_State : public Base {
  public:
    // Shows what is stored; once, when the map opens and all its items are known.
    virtual void Init() = 0;
    // `onFinish` comes once, when the change is done. Nothing is stored by it.
    virtual void ShowState(int stateIndex, Changing changing, Delegate<> onFinish = {}) = 0;
    virtual void Save(int stateIndex) = 0;

    int GetItemId() const { return itemId; }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    int itemId = 0;
};

// One with elements of its own.
class MapItem_State_Single : public MapItem_State {
  public:
    void Init() override;
    void ShowState(int stateIndex, Changing changing, Delegate<> onFinish = {}) override;
    void Save(int stateIndex) override;

    int InitIndex() const { return initIndex; }
    int StoredState() const;  // by default the first one
    bool IsSeen() const;      // any of its elements

    void Describe(Fields& field) override;

  private:
    void ShowStateWithDynamicLoading(int stateIndex, Changing changing, const Delegate<>& onFinish);

    std::vector<Ref<MapItem_Element>> mapItem_Elements;
    std::vector<std::string> mapItem_ElementsPaths;  // templates that take their place, there only while it is shown
    std::vector<Ref<MapItem_Element>> currentElements;
    int initIndex = 1;
};

// Several that change one after the other. What is stored under its own id waits for those that were never changed.
class MapItem_State_Group : public MapItem_State {
  public:
    void Init() override;
    void ShowState(int stateIndex, Changing changing, Delegate<> onFinish = {}) override;
    void Save(int stateIndex) override;
    void Describe(Fields& field) override;

  private:
    std::vector<Ref<MapItem_State_Single>> mapItem_State_Singles;
};

// Looks as the player's choice for another item says: the single of that option carries the state, the others are
// hidden. What is stored under its own id waits for the map's next opening.
class MapItem_State_Related : public MapItem_State {
  public:
    void Init() override;
    void ShowState(int stateIndex, Changing changing, Delegate<> onFinish = {}) override;
    void Save(int stateIndex) override;

    void UpdateSelectedState(int newSelectedIndex);  // the player has chosen another option
    void HideCurrentState(bool hide);                // while he chooses
    void SetRelatedStateStep(int stateStep);
    int SelectedStateIndex() const { return selectedStateIndex; }
    bool HaveAnyActive() const { return haveAnyActive; }  // one of its singles has been seen

    void Describe(Fields& field) override;

  private:
    int StoredOption() const;
    void FindOption();
    Ptr<MapItem_State_Single> Single(int option) const;
    void InternalSave(int selectedIndex, int stateStep);

    std::vector<Ref<MapItem_State_Single>> mapItem_States;
    Ref<MapItem_UserSelect> relatedSelector;
    int selectedStateIndex = -1;
    bool haveAnyActive = false;
};
