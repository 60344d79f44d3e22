#pragma once

#include "foundation/base/Authored.h"
#include "shell/framework/GameState.h"
#include "social/ShareSegment.h"

struct ShareMenuSettings {
    std::string shareGifStreamingPath;  // a GIF that is shared with the text; may be empty

    void Describe(Fields& field);
};

// Shares the player's code with friends by one of several apps.
class Popup_ShareMenu : public GameState {
  public:
    // `newOnShared` is told whether the player shared the code. `caller` is the name under which analytics report the
    // place that opened this.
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
