#pragma once

#include "foundation/base/Authored.h"
#include "foundation/platform/Base.h"
#include "social/ReferralCenter.h"
#include "ui/menu/MenuTask.h"
#include "ui/menu/Notifier.h"
#include "ui/menu/ReferralCodeEntry.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/tutorial/ExternalTutorialManager.h"

// When the player is reminded that friends can be invited.
struct ReferralReminderSettings {
    int firstTimeRemindingDay = 0;
    int otherTimeRemindingDay = 0;
    int maxRemindingCount = 0;

    void Describe(Fields& field);
};

// The menu's button for invitations, once they are unlocked. Its badge tells that friends have joined, or that a prize
// can be claimed.
class ReferralCenterMainMenuController : public Base {
  public:
    void Setup();
    void Open();
    void ClearNews() { notifier->SetNotify(false, *this); }

    void Describe(Fields& field) override;

  private:
    void ShowIfUnlocked();
    void ShowNews();

    Ref<Notifier> notifier;
    Hears<ReferralCenterUnlockedEvent> unlocked{*this, &ReferralCenterMainMenuController::ShowIfUnlocked};
};

// What the main menu has of invitations: the button, its tutorials, and now and then a reminder.
class ReferralMenu : public ReferralCodeEntry {
  public:
    ReferralMenu();

    void OpenReferralCenter();
    bool CanEnterCode() const override;
    void EnterCode(Completion onFinish) override;

  private:
    void CreateButton(Node& column);
    void Fetch();
    void Open();

    bool IsReminderDue() const;
    void Remind(MenuTurn turn);
    void RestoreMapItems(MenuTurn turn);

    const ReferralReminderSettings settings = Authored<ReferralReminderSettings>();
    WaitingScreenController waiting;
    Ref<ReferralCenterMainMenuController> button;
    std::optional<ExternalTutorialManager> tutorials;
    bool areMapItemsRestored = false;
    MenuTask mapItems;
    MenuTask tutorial;
    MenuTask reminder;
};
