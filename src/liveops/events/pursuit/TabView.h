#pragma once

#include "liveops/events/pursuit/ClaimOverlayView.h"
#include "liveops/events/pursuit/MissionPursuitController.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace MissionPursuit {

// A tab of the lobby. It is a child of `tabs` in the lobby's template. Its own template says which icon its button has
// and which tutorial it shows:
//
//     {"name": "dice", "base": "liveops/pursuit/GameTab"}                            in Popup_MissionPursuitLobby
//     {"stretch": true, "GameTabView": {"icon": "events/mission-pursuit-tab-dice", "tutorialName": "Game", …}, …}
class TabView : public Base {
  public:
    void Setup(MissionPursuitController& newPursuit, ClaimOverlayView& newOverlay);
    const std::string& Icon() const { return icon; }
    virtual bool IsThere(const MissionPursuitController&) const { return true; }
    // Whether something waits here for the player. This is called in each frame.
    virtual bool HasNews() const { return false; }
    // Shows the tutorial if the player sees the tab for the first time.
    void ShowTutorial();

    void Describe(Fields& field) override;

  protected:
    // Has Render() called once in the next frame in which the tab is visible, no matter how often this is called.
    void MarkChanged() { isChanged = true; }
    virtual void Render() = 0;
    virtual void OnSetup() {}
    void Update() override;

    Ptr<MissionPursuitController> pursuit;
    Ref<ClaimOverlayView> overlay;

  private:
    std::string icon;
    std::string tutorialName;  // part of the key that stores whether it was shown in this event
    ExternalTutorialSettings tutorial;
    std::unique_ptr<ExternalTutorialManager> tutorials;  // set when the tab is first in front
    bool isChanged = false;
};

}  // namespace MissionPursuit
