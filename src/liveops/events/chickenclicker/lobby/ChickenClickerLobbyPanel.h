#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"

namespace ChickenClicker {

class ChickenClickerEventController;

// A panel of the event's lobby. It has its own template, which its tab names.
class ChickenClickerLobbyPanel : public Base {
  public:
    virtual void Setup(ChickenClickerEventController& event) = 0;  // once, when the lobby opens
    // Shows the current data. Called when the panel comes to the front, and after each change, at most once a frame.
    virtual void UpdateData() = 0;
};

class ChickenClickerLobbyPanelSelector : public Base {
  public:
    void Setup(Delegate<> newOnSelect) { onSelect = std::move(newOnSelect); }
    void SetSelected(bool value) { selected->SetActive(value); }
    void Select() { onSelect(); }

    const std::string& Panel() const { return panel; }
    bool NeedsServer() const { return needsServer; }  // without a server the tab is missing

    void Describe(Fields& field) override;

  private:
    Ref<Node> selected;
    std::string panel;  // its template
    bool needsServer = false;
    Delegate<> onSelect;
};

}  // namespace ChickenClicker
