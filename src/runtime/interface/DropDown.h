/*
 * Declares a control that keeps strings and the index of the chosen one, and shows the strings as
 * temporary rows while it is open.
 */
#pragma once

#include <string>
#include <vector>

#include "runtime/interface/Control.h"
#include "runtime/interface/Text.h"
#include "runtime/interface/Toggle.h"

// One of several options. A touch opens `list`, in which `row` is repeated for each of them.
class DropDown : public Control, public ClickHandler {
  public:
    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> value);
    int Value() const { return value; }
    void SetValue(int index, Notice notice = Notice::Tell);
    Signal<int> Changed;

    bool IsOpen() const;
    void Open();
    void Close();

    void OnClick(const PointerEvent& event) override;
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnDisabled() override;

  private:
    void ShowValue();

    std::vector<std::string> options;
    // An index into `options`; SetOptions makes it 0 when there are none.
    int value = 0;
    Ref<Text> label;
    Ref<Node> list;
    // The template for the rows; OnCreated hides it.
    Ref<Node> row;
    // The copies made by Open. Close destroys them and empties this.
    std::vector<Ref<Node>> rows;
    Reaction changed;
};
