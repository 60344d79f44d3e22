#pragma once

#include "analytics/ResourcePlace.h"
#include "foundation/platform/Base.h"
#include "kit/Signal.h"

// The names under which analytics report a screen. Where one is empty, the screen below counts.
struct ScreenPlace {
    // Reported with every change of coins, lives and the like while the screen is open. Instead of an empty id, the
    // level's type is reported.
    ResourcePort port = {};
    std::string inShop = {};     // begins the names of what the main shop sells above this screen: "LifePopup_Default_"
    std::string inAdverts = {};  // ends the names of adverts that it offers: "_LifePopup"
    std::string levelType = {};  // of the level that it shows, or of those that are played from it: "Campaign"
};

// The base of every screen and popup. Each has a template of its own name, which GameManager opens:
//
//     GameManager::Instance()->OpenPopup<Popup_Life>(onPurchase);
//
// The template's root fills the screen ("stretch": true) and shows nothing itself: the dimming background that popups
// share becomes its first child, behind the popup's own content.
class GameState : public Base {
  public:
    virtual void Back();  // the back key, or a tap beside the popup; closes it unless overridden
    void Close();

    // Called when the screen opens and closes, for screens that have an animation of their own.
    virtual void PlayOpenAnimation() {}
    virtual void PlayCloseAnimation() {}
    virtual void StopRunningAnimation() {}

    bool WantsBackground() const { return hasClickableBackgroundPanel || hasNonClickableBackground; }
    bool IsBackgroundClickable() const { return !hasNonClickableBackground; }

    virtual ScreenPlace ReportedAs() const { return {}; }

    Signal<> OnCloseEvent;  // just before it is destroyed

    void Describe(Fields& field) override;

  private:
    bool hasClickableBackgroundPanel = true;  // a tap on the background backs out of the popup
    bool hasNonClickableBackground = false;   // the background only keeps touches away from what lies below
};
