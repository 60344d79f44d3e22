#pragma once

#include "clan/screens/ClanPopup.h"

namespace Clan {

// Asks whether the player really wants to leave his team.
class Popup_LeaveTeam : public ClanPopup {
  public:
    void OverrideMessageText(const std::string& message) { messageText->SetText(message); }
    void TryLeaveTeam();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<TextAdapter> messageText;
};

// Asks the team's owner whether he really wants to remove a member.
class Popup_KickPlayerFromTeam : public ClanPopup {
  public:
    void Setup(const std::string& newPlayerIdToKick, const std::string& playerNameToKick,
               Delegate<> newOnKickConfirmed);
    void TryKick();

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> areYouSureText;
    std::string playerIdToKick;
    Delegate<> onKickConfirmed;
};

}  // namespace Clan
