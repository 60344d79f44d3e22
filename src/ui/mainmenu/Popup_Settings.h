#pragma once

#include <vector>

#include "runtime/interface/Image.h"
#include "runtime/interface/Toggle.h"
#include "server/cloud/save/CloudSaveMessages.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

class Notification;

// The player's settings, on pages behind tabs.
class Popup_Settings : public GameState, public AccountSettings {
  public:
    void OpenTab(int index);
    void OpenAccountTab() override;

    void OnMusicButtonClick();
    void OnFxButtonClick();
    void OnLanguageSelectionClick();
    void OnSupportButtonClick();
    void OnPrivacyPolicyButtonClick();
    void OnMerchShopButtonClick();
    void OnCreditsButtonClick();
    void OnCinematicClipPlayClick();  // the opening film once more
    void OnGiftCode();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    struct Tab {
        Ref<Image> button;
        Ref<Node> page;

        void Describe(Fields& field);
    };
    void UpdateGui();

    std::vector<Tab> tabs;
    std::string activeTabSprite;
    std::string deActiveTabSprite;
    Ref<Node> musicCrossSceneNode;
    Ref<Node> fxCrossSceneNode;
    Ref<Node> supportButton;
    Ref<Node> merchShopButton;
    Ref<Node> privacyPolicyButton;
    Ref<Node> deleteButton;  // of the account
    Ref<TextAdapter> userIdText;
};

// Shows a switch for each kind of notification that the player may turn off.
class NotificationSettingsController : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void AddSwitch(const Notification& notification);

    Ref<Toggle> switchMolde;  // with its text; inactive, to be copied
    std::vector<Connection> changes;
};
