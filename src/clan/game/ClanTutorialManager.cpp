/*
 * Starts a page's tutorial when the player switches to its tab, with settings that are authored as
 * data for each page. The chat is the exception: it can also be explained by the event that tells
 * that the joining reward has been seen.
 */
#include "clan/game/ClanTutorialManager.h"

#include "clan/game/Keys.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

namespace Clan {

// Each settings type has its own configurer name, by which the authored data refers to it, so keep
// the name if the type is renamed.
const Named<SettingsConfigurer<ClanJoinATeamTutorials>, AuthoredConfiguration> namedJoinATeam(
    "ClanJoinATeamTutorialHandlerConfigurer");
const Named<SettingsConfigurer<ClanCreateTeamTutorials>, AuthoredConfiguration> namedCreateTeam(
    "ClanCreateTeamTutorialHandlerConfigurer");
const Named<SettingsConfigurer<ClanChatTutorials>, AuthoredConfiguration> namedChat(
    "ClanChatTutorialHandlerConfigurer");

ClanTutorialManager::ClanTutorialManager()
    : joinATeam(Authored<ClanJoinATeamTutorials>()),
      createTeam(Authored<ClanCreateTeamTutorials>()),
      chat(Authored<ClanChatTutorials>()) {}

// Runs at each switch of tabs, so it is left to TryStartTutorials whether there is still something
// to explain.
void ClanTutorialManager::OnTabSwitched(const OnClanTabSwitched& event) {
    if (event.CurrentTab == "CreateTeamTab") createTeam.TryStartTutorials();
    if (event.CurrentTab == "JoinATeamTab") joinATeam.TryStartTutorials();
    // If the player still gets his gift, it is shown above the chat, which is explained afterwards.
    if (event.CurrentTab == "ChatTab" && HasReceivedTeamJoiningReward.Get()) ExplainChat();
}

void ClanTutorialManager::ExplainChat() { chat.TryStartTutorials(); }

}  // namespace Clan
