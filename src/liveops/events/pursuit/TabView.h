#pragma once

#include "liveops/events/pursuit/ClaimOverlayView.h"
#include "liveops/events/pursuit/MissionPursuitController.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace MissionPursuit {

// A tab of the lobby. It is a child of `tabs` in the lobby's template, and brings its button's icon, its title and its
// tutorial along there:
//
//     {"name": "dice", "base": "liveops/pursuit/GameTab"}                            in Popup_MissionPursuitLobby
//     {"stretch": true, "GameTabView": {"icon": "events/mission-pursuit-tab-dice", "tutorialName": "Game", …}, …}
class TabView : public Base {
  public:
    void Setup(MissionPursuitController& newPursuit, ClaimOverlayView& newOverlay);
    const std::string& Icon() const { return icon; }
    virtual bool IsThere(const MissionPursuitController&) const { return true; }
    // Something waits here for the player. It is asked in each frame.
    virtual bool HasNews() const { return false; }
    // When the player first has the tab before him.
    void ShowTutorial();

    void Describe(Fields& field) override;

  protected:
    // In the next frame in which the tab is seen, however often that is said.
    void MarkChanged() { isChanged = true; }
    virtual void Render() = 0;
    virtual void OnSetup() {}
    void Update() override;

    Ptr<MissionPursuitController> pursuit;
    Ref<ClaimOverlayView> overlay;

  private:
    std::string icon;
    std::string tutorialName;  // by which is stored that it was shown in this event
    ExternalTutorialSettings tutorial;
    std::unique_ptr<ExternalTutorialManager> tutorials;  // once it was shown
    bool isChanged = false;
};

}  // namespace MissionPursuit
