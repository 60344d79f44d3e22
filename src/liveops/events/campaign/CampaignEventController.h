/*
 * Holds a campaign's data, its stored state and its two ways into the popup, the intro and the
 * menu button. The fields build on each other and are initialised in the order of their
 * declaration, so that order must stay.
 */
#pragma once

#include "liveops/core/LiveEvent.h"
#include "liveops/events/campaign/CampaignProfiler.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/OwnPath.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Campaign {

// Opens a page outside the game, and gives a reward for the first few times.
class CampaignEventController : public Living {
  public:
    explicit CampaignEventController(const CampaignEventMetaData& data);
    static Standing StandingOf(const CampaignEventMetaData& data);

    const CampaignEventMetaData& Data() const { return data; }

    bool CanOpenLink() const;
    void OpenLink();

  private:
    void Show(MenuTurn turn);

    // Only a reference, so the data must outlive the controller.
    const CampaignEventMetaData& data;
    const CampaignProfiler stored{data};
    const std::string folder = OwnPath("liveops/campaign", data.configurationMasterPath);

    // The two settings use different keys, so the mark of one is not taken for that of the other.
    Intro intro{
        MainMenuTasksPriorities::CampaignMainMenuIntroPopupTask,
        data.shouldOpenPopupInEachSession ? Often::EachRun(stored.key) : Often::Once(stored.key + "_Is_Intro_Shown"),
        {*this, &CampaignEventController::Show}};
    EventButton button{MainMenuButtonsSettings::Campaign, folder + "/MainMenuButton", data, {intro, &Intro::Open}};
};

}  // namespace Campaign
