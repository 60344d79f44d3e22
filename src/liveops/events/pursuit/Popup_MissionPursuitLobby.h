#pragma once

#include "liveops/events/pursuit/TabView.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace MissionPursuit {

// The button that leads to a tab.
class TabButtonView : public Base {
  public:
    void Setup(TabView& newTab, Delegate<> newOnClick);
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    Ref<TabView> tab;
    Delegate<> onClick;
    Ref<Image> icon;
    Ref<Node> selected;
    Ref<Node> news;
};

// The event's lobby: its tabs, and what the player has.
class Popup_MissionPursuitLobby : public GameState {
  public:
    void Setup(MissionPursuitController& newPursuit);
    void OpenTab(TabView& opened);
    void OnInfoClick();

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    bool IsOutdated() const;
    void OpenAnew();

    Ptr<MissionPursuitController> pursuit;
    Ref<TabView> current;
    bool wasPlayOver = false;  // when it opened

    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<TextAdapter> badgesText;
    Ref<TextAdapter> dicesText;
    Ref<TextAdapter> coinsText;
    Ref<Node> tabs;
    Ref<Node> tabButtons;
    Ref<TabButtonView> tabButtonMolde;  // inactive
    Ref<ClaimOverlayView> overlay;
};

// The same after the end of play, with nothing but the boards.
class Popup_MissionPursuitFinish : public Popup_MissionPursuitLobby {};

}  // namespace MissionPursuit
