#pragma once

#include "kit/Signal.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace ChickenClicker {

// The event's lobby: at the top what the player has, at the bottom the tabs, and in between the panel of one tab.
class State_ChickenClickerLobby : public GameState {
  public:
    void Setup(ChickenClickerEventController& newEvent);  // right after it was opened

    void SetPanel(int index);
    template <class Panel>
    Ptr<Panel> GetPanel() const {
        for (const Page& page : pages)
            if (const Ptr<Panel> found = As<Panel>(*page.panel)) return found;
        return nullptr;
    }

    void OnShopClick();
    void Back() override { Leave({}); }
    ScreenPlace ReportedAs() const override { return {.port = {"ChickenClicker"}}; }

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    struct Page {
        Ref<ChickenClickerLobbyPanelSelector> tab;
        Ref<ChickenClickerLobbyPanel> panel;
    };
    void AddPages();
    void MarkChanged() { hasChanged = true; }
    void UpdateData();
    void ShowEggParticle(std::int64_t eggs);
    void LeaveUnlessTimeIsKnown();
    void Leave(std::string_view why);  // a term that is shown once the player is on the map

    Ptr<ChickenClickerEventController> event;
    Ref<TextAdapter> eggsText;
    Ref<TextAdapter> wheatsText;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> panels;
    Ref<Node> tabs;
    Ref<Node> eggParticle;

    std::vector<Page> pages;
    int shownPage = 0;
    float sinceEvaluation = 0;
    bool hasChanged = true;
    bool asksForTime = false;
    bool isClosing = false;
    Connection dataChanged;
    Connection rewarded;
};

}  // namespace ChickenClicker
