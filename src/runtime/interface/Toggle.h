#pragma once

#include <vector>

#include "runtime/interface/Control.h"

class ToggleGroup;

enum class Notice { Tell, Silent };  // whether listeners are told when code sets a value

// A control that is on or off. `mark` is shown while it is on.
class Toggle : public Control, public ClickHandler {
  public:
    bool IsOn() const { return on; }
    void SetOn(bool value, Notice notice = Notice::Tell);
    Signal<bool> Changed;

    void SetGroup(Ptr<ToggleGroup> value);

    void OnClick(const PointerEvent& event) override;
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnDestroyed() override;

  private:
    friend class ToggleGroup;
    void ShowMark();

    bool on = false;
    Ref<Node> mark;
    Ref<ToggleGroup> group;
    Reaction changed;
};

// At most one of its toggles is on. A touch can only switch that one off if `mayBeOff` is set.
class ToggleGroup : public Script {
  public:
    Ptr<Toggle> Chosen() const;

    void Describe(Fields& field) override;

  private:
    friend class Toggle;
    void SwitchedOn(Toggle& toggle, Notice notice);
    void Remove(const Toggle& toggle);

    std::vector<Ref<Toggle>> toggles;
    bool mayBeOff = false;
};
