/*
 * Defines two groups of development options, one for the clan and one for its chat. Most options
 * call the clan's controllers directly and write the outcome to the log by means of Say and
 * SayFailed. The classes sit in an unnamed namespace, so the constants of type Named are what ties
 * them to the rest of the program.
 */
#include <fmt/format.h>

#include "clan/client/ClanController.h"
#include "clan/game/ClanIntroManager.h"
#include "clan/game/ClanLevelProgressManager.h"
#include "clan/game/ClanLogTag.h"
#include "clan/game/ClanMainPopupManager.h"
#include "clan/game/Keys.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DeviceClock.h"
#include "kit/ValueType.h"

namespace Clan {

namespace {

// The text is captured by value, because the answer arrives long after the option's function has
// returned.
OnSuccess Say(std::string text) {
    return {Clan(), [text] { DebugPro::LogInfo<ClanLogTag>(text); }};
}
// `what` begins the line, so "Leave Team" is logged as "Leave Team Failed :" and then the error.
OnFail SayFailed(std::string what) {
    return {Clan(), [what](const ClanFailureResponse& error) {
                DebugPro::LogError<ClanLogTag>(fmt::format("{} Failed :{}", what, error.ToString()));
            }};
}

void SetMyLevel(int level) {
    // Say would not do here, as its text is fixed before the request is sent. This reads the level
    // from the model when the callback runs: if 5 was asked for and the model holds 7, the log
    // shows 7.
    const auto say = [] {
        DebugPro::LogInfo<ClanLogTag>(fmt::format("User Level Successfully set to {}", Clan().models.me.level));
    };
    Clan().users.UpdateLevel(level, {Clan(), say}, SayFailed("User Level Update"));
}

class ClanDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Clan", 31);
        option("Force Intro", [] { ClanIntroManager::OpenIntroPopup(); }).Closes();
        option("Force Open Main Popup", [] {
            ServiceLocator::Find<ClanMainPopupManager>().OpenClanMainPopup();
        }).Closes();
        option(
            "Join Team",
            [](std::string teamId) {
                // Exactly one kind of outcome is expected per request, so each has its own text:
                // joined at once, waiting to be accepted, or failed.
                Clan().teams.RequestToJoin(teamId, Say("Instantly Joined " + teamId),
                                           Say("Join To " + teamId + " Requested"), SayFailed("Join Team"));
            },
            "teamID")
            .Closes();
        option("Leave My Team",
               [] { Clan().teams.LeaveTeam(Say("Left My Team Successfully"), SayFailed("Leave Team")); });
        option("Refresh My Team",
               [] { Clan().teams.RefreshMyTeam(Say("My Team Refreshed Successfully"), SayFailed("Refresh My Team")); });
        option("Set My Level (Only Incremental)", SetMyLevel, "levelIndex");
        // Takes no level, unlike the option above, and writes nothing to the log itself; the level
        // is left to ClanLevelProgressManager.
        option("Reset My Level", [] { ServiceLocator::Find<ClanLevelProgressManager>().UpdateLevel(); });
    }
};
const Named<ClanDevOptions, DevelopmentOptionsDefinition> named("ClanDevOptions");

class ClanChatDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("ClanChat", 32);
        option(
            "Send Message",
            [](std::string message) {
                Clan().chat.SendMessage(message, Say("Message Sent Successfully"), SayFailed("Sending Message"));
            },
            "message")
            .Closes();
        // The stored end is moved to the present instead of being erased, so there is no time left
        // to wait.
        option("Stop Life Request Timer", [] {
            ClanLifeRequestEndTime.Set(ServiceLocator::Find<DeviceClock>().UtcNow());
        }).Closes();
    }
};
const Named<ClanChatDevOptions, DevelopmentOptionsDefinition> namedChat("ClanChatDevOptions");

}  // namespace

}  // namespace Clan
