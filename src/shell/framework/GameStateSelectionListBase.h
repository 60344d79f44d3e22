#pragma once

#include "kit/ValueType.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"

template <class T>
class GameStateSelectionListBase;

// One of the values to choose from. Its control calls OnSelect.
template <class T>
class SelectionItemBase : public Base {
  public:
    virtual void OnSelect() {
        if (const Ptr<GameStateSelectionListBase<T>> list =
                GetNode().template FindAbove<GameStateSelectionListBase<T>>())
            list->Select(*this);
    }

    T data = {};
};

// A popup in which the player chooses one of several values. The callback is told whether he confirmed, and the
// selected value.
template <class T>
class GameStateSelectionListBase : public GameState {
  public:
    // A callback that is set up several times is still called once.
    GameStateSelectionListBase& SetupCallback(const Delegate<bool, T>& callback) {
        callbackFunc.Remove(callback);
        callbackFunc.Add(callback);
        return *this;
    }

    // Selects every item whose value fits, one after another, so the last one stays selected.
    template <class Predicate>
    void SetSelected(Predicate fits) {
        for (Node& child : scroller->Content()->Children())
            if (const Ptr<SelectionItemBase<T>> item = child.Find<SelectionItemBase<T>>(Search::Everything))
                if (fits(item->data)) item->OnSelect();
    }
    void Select(SelectionItemBase<T>& item) {
        if (selected) Tint(*selected, itemColorDefault);
        selected = item;
        Tint(item, itemColorSelected);
    }

    virtual void OnConfirm(bool isOk) {
        callbackFunc.Raise(isOk, selected ? selected->data : T{});
        GameState::Back();
    }
    void Back() override { OnConfirm(false); }

    void Describe(Fields& field) override {
        GameState::Describe(field);
        field("itemColorDefault", itemColorDefault);
        field("itemColorSelected", itemColorSelected);
        field("scroller", scroller);
    }

  private:
    static void Tint(SelectionItemBase<T>& item, Color color) {
        if (const Ptr<Image> image = item.GetNode().template Find<Image>(Search::Everything)) image->SetColor(color);
    }

    Color itemColorDefault = Color::White;
    Color itemColorSelected{0, 1, 0, 1};
    Ref<SelectionItemBase<T>> selected;
    Ref<ScrollView> scroller;  // its content's children are the items
    Signal<bool, T> callbackFunc;
};
