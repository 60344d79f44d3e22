/*
 * Asks to join a team and settles the coins that go with the player's first one. TryJoiningTeam
 * turns the outcomes into events. TryToGiveReward first deals with a team the player has founded,
 * which costs coins, and then with the reward for joining. Both share
 * HasReceivedTeamJoiningReward, so a founder who pays does not get the reward as well.
 */
#include "clan/game/ClanJoiningHandler.h"

#include "analytics/ResourcePlace.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/game/Events.h"
#include "clan/game/Keys.h"
#include "clan/screens/ClanPopup.h"
#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/Rewards.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Text.h"
#include "ui/rewards/RewardGiving.h"

namespace Clan {

void ClanJoiningHandler::TryJoiningTeam(const std::string& teamId, Delegate<> onRequestedToJoin, OnFail onFail) {
    ClanController& clan = ServiceLocator::Find<ClanController>();
    EventManager& events = Events();
    // Copied into all three callbacks, since any of them may be the one that ends the waiting.
    // Each ends it first, before listeners or the caller react.
    const ClanWaiting waiting;
    clan.teams.RequestToJoin(teamId,
                             {clan,
                              [waiting, &events] {
                                  waiting.End();
                                  events.Propagate(OnTeamInstantlyJoinedEvent());
                              }},
                             {clan,
                              [waiting, &events, onRequestedToJoin] {
                                  waiting.End();
                                  events.Propagate(OnTeamJoinRequestSentEvent());
                                  onRequestedToJoin();
                              }},
                             {clan, [waiting, onFail](const ClanFailureResponse& error) {
                                  waiting.End();
                                  onFail(error);
                              }});
}

// A team that its leader has left to the player is his own, too, but he has not founded it.
bool ClanJoiningHandler::IsInOwnTeam() {
    const ModelsContainer& models = ServiceLocator::Find<ClanController>().models;
    const std::string name = OwnTeamName.Open();
    // Without a saved name, being the owner is enough. Otherwise the names must match apart from
    // blanks at the ends: "Foxes " equals "Foxes".
    const bool isSame = name.empty() || Trimmed(name) == Trimmed(models.myTeam.name);  // keyboards add a blank
    return models.me.Is(models.myTeam.ownerId) && isSame;
}

void ClanJoiningHandler::PayForOwnTeam() {
    // The three changes belong together. If the coins were taken but OwnTeam stayed open, the next
    // TryToGiveReward would charge for the same team again.
    KeyValues().Together([] {
        Profile().ChangeCoin(-ClanServerConfig::Current().createTeamCoinCost, "Clan");
        HasReceivedTeamJoiningReward.Set(true);
        OwnTeam.Settle();
    });
    // Sent after the changes, so that the screens show the new number of coins.
    Events().Propagate(UpdateGUIEvent());
}

void ClanJoiningHandler::TryToGiveReward() {
    // Has to come before the check of the reward: PayForOwnTeam sets that flag, so a founder stops
    // there. If the team turns out not to be his own, the matter is closed without payment and he
    // can still get the reward for joining.
    if (OwnTeam.Open()) {
        if (IsInOwnTeam())
            PayForOwnTeam();
        else
            OwnTeam.Settle();
    }
    if (HasReceivedTeamJoiningReward.Get()) return;
    EventManager& events = Events();
    const ResourcePlace from({"Clan", "Join_Reward"});
    CoinReward coins;
    coins.count = ClanServerConfig::Current().teamJoiningCoinRewardAmount;
    const auto tell = [&events] { events.Propagate(OnClanJoinRewardShownEvent()); };
    // The flag is handed over together with the coins instead of being set here, so that the two
    // stay connected.
    Rewards::Give(coins, {HasReceivedTeamJoiningReward.To(true)}, {events, tell}, {.delayBeforeClosing = 1});
}

}  // namespace Clan
