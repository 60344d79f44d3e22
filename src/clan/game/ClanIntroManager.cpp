#include "clan/game/ClanIntroManager.h"

#include "clan/game/ClanServerConfig.h"
#include "clan/game/Keys.h"
#include "clan/screens/Popup_ClanIntro.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Clan {

ClanIntroManager::ClanIntroManager()
    : task(MainMenuTasksPriorities::ClanIntro, {*this, &ClanIntroManager::IsDue}, {*this, &ClanIntroManager::Show},
           "Clan_INTRO_TASK") {}

// The intro promises coins for the first team. A player who has had them does not see it, even on a new phone.
bool ClanIntroManager::IsDue() const {
    return !hasShownIntro.Get() && !HasReceivedTeamJoiningReward.Get() && ClanUnlocknessUtilities::IsClanUnlocked();
}

void ClanIntroManager::Show(MenuTurn turn) {
    OpenIntroPopup();
    turn.End();
}

void ClanIntroManager::OpenIntroPopup() { GameManager::Instance()->OpenPopup<Popup_ClanIntro>(); }

void ClanIntroManager::OnClanButtonClicked() {
    if (IsDue()) SetIntroAsShown();
}

void ClanIntroManager::SetIntroAsShown() { hasShownIntro.Set(true); }

}  // namespace Clan
