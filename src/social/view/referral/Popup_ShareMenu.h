#pragma once

#include "foundation/base/Authored.h"
#include "shell/framework/GameState.h"
#include "social/ShareSegment.h"

struct ShareMenuSettings {
    std::string shareGifStreamingPath;  // of a moving picture that goes along; empty: none

    void Describe(Fields& field);
};

// Shares the player's code with friends by one of several apps.
class Popup_ShareMenu : public GameState {
  public:
    // Told whether he did. From a place that gives nothing for it there is no caller.
    void Setup(const std::string& referralCode, std::string_view caller, bool isRewarded, Delegate<bool> newOnShared);

    void ShareOnWhatsapp();
    void ShareOnTelegram();
    void ShareOnInstagram();
    void GeneralShare();
    void Back() override;

    void Describe(Fields& field) override;

  private:
    struct Channel;
    void ShareOn(const Channel& channel);

    std::string shareDescription;  // a term with places for the code and for the game's page
    Ref<Node> rewardHintBoxObject;
    std::string text;
    std::string callerName;
    Delegate<bool> onShared;
};

class ReferralShareMenu : public ShareMenu {
  public:
    void Open(const std::string& code, const ShareSegment& caller, bool isRewarded, Delegate<bool> onShared) override;
};
