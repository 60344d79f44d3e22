/*
 * Moves the player's own state between the running game and a JSON save document. Each handler
 * writes its part in CollectData and puts it back in SpreadData under the same keys, so a key must
 * change in both methods at once. The handlers share no members and use different keys, so each
 * part of the document has one owner. GeneralDataHandler also overrides AddPurchase, which changes
 * a save document and leaves the game alone. AddPlayerDataHandlers appends one handler of each
 * class to the caller's list.
 */
#include <fmt/format.h>

#include "analytics/ResourcePlace.h"
#include "clan/game/Keys.h"
#include "economy/BoostersManager.h"
#include "economy/Counts.h"
#include "economy/GameProfiler.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Numbers.h"
#include "server/Events.h"
#include "server/client/AskedFor.h"
#include "server/client/UserCohortAssignmentManager.h"
#include "server/client/UserProfileManager.h"
#include "server/cloud/save/PaidGoods.h"
#include "server/profile/ProfileNameSynchronizers.h"
#include "shell/data/DataManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/tutorial/ExternalTutorialManager.h"
#include "ui/tutorial/TutorialManager.h"

// What the player owns, who he is and which tutorials he has seen.

namespace {

DataManager& Data() { return ServiceLocator::Find<DataManager>(); }

std::string KeyOf(std::string_view prefix, int index) { return fmt::format("{}{}", prefix, index); }

class GeneralDataHandler : public ICloudDataHandler {
    // Bounds the loops that save, restore and add purchases. The index is cast to Booster and to
    // PowerUp and is also part of the key, as in "booster_2", so the order of both enums belongs
    // to the format of the save.
    static constexpr int KindsOfBoosters = 3;  // and of power-ups

    const PersistentLong lastGetLifeTime{"LastGetLifeTime"};
    const PersistentInt purchaseCount{"purchaseCount"};
    const PersistentInt telegramReward{"telegram_follow_free_coin"};
    const PersistentInt instagramReward{"instagram_follow_free_coin"};
    const PersistentInt surveyReward{"survey_free_coin"};
    const PersistentInt rubikaReward{"rubika_follow_free_coin"};
    const PersistentBool teamJoiningReward{"Clan_Has_Joined_A_Team_Before"};
    // The ids travel together with the coins and boosters, so that a save names the purchases
    // whose amounts are already in it.
    const PersistentString containedPurchases{PaidGoods::Contained};

    void CollectData(JsonCloudDataStorage& storage) const override {
        storage.SetInt("coin", Profile().CoinCount());
        storage.SetInt("star", Profile().StarCount());
        storage.SetInt("key", Profile().KeyCount());
        storage.SetInt("lastUnlockedLevel", Profile().LastUnlockedLevel());
        storage.SetInt("privacyPolicyCheck", Profile().IsPrivacyPolicyChecked());
        storage.SetInt("life", Profile().LifeCount());
        // Goes into the save as decimal text, which SpreadData parses back into a 64-bit number.
        storage.SetString("lastGetLifeTime", fmt::to_string(lastGetLifeTime.Get()));
        storage.SetInt("purchaseCount", purchaseCount.Get());
        storage.SetInt("telegramReward", telegramReward.Get());
        storage.SetInt("instagramReward", instagramReward.Get());
        storage.SetInt("surveyReward", surveyReward.Get());
        storage.SetInt("rubikaReward", rubikaReward.Get());
        storage.SetInt("teamJoiningReward", teamJoiningReward.Get());
        storage.SetString(PaidGoods::Contained, containedPurchases.Get());
        for (int i = 0; i < KindsOfBoosters; ++i) {
            storage.SetInt(KeyOf("booster_", i), Boosters().GetBoosterCount(Booster(i)));
            storage.SetInt(KeyOf("powerup_", i), Profile().GetPowerupCount(PowerUp(i)));
        }
    }
    // Overwrites the values on this device with those of the save; nothing is added up here. The
    // two events enclose all the changes, so a listener can tell a restore from ordinary play.
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        EventManager& events = Events();
        events.Propagate(CloudServiceDataLoadStartedEvent());
        // Needs a name: a temporary object would be gone before the first setter below runs.
        const ResourcePlace from({"Misc", "CloudService"});
        Profile().SetCoinCount(storage.GetInt("coin"));
        Profile().SetStarCount(storage.GetInt("star"));
        Profile().SetKeyCount(storage.GetInt("key"));
        Profile().SetLastUnlockedLevel(storage.GetInt("lastUnlockedLevel"));
        Profile().SetPrivacyPolicyChecked(storage.GetInt("privacyPolicyCheck") == 1);
        Profile().SetLifeCount(storage.GetInt("life"));
        const std::string lifeTime = storage.GetString("lastGetLifeTime");
        // Text that is not a number leaves the time of this device as it is.
        if (const auto time = ToNumber<std::int64_t>(lifeTime)) lastGetLifeTime.Set(*time);
        purchaseCount.Set(storage.GetInt("purchaseCount", 0));
        telegramReward.Set(storage.GetInt("telegramReward"));
        instagramReward.Set(storage.GetInt("instagramReward"));
        surveyReward.Set(storage.GetInt("surveyReward", 0));
        // A save without this key, or without the one for joining a team, leaves the mark of this
        // device in place. The survey's reward and the purchase count above fall back to 0
        // instead.
        rubikaReward.Set(storage.GetInt("rubikaReward", rubikaReward.Get()));
        teamJoiningReward.Set(storage.GetInt("teamJoiningReward", teamJoiningReward.Get()) == 1);
        // The amounts now come from the save, so the ids must as well. If the save names none, the
        // list becomes empty, and the purchases of this device count as missing from the restored
        // game.
        containedPurchases.Set(storage.GetString(PaidGoods::Contained, ""));
        for (int i = 0; i < KindsOfBoosters; ++i) {
            Boosters().SetBoosterCount(Booster(i), storage.GetInt(KeyOf("booster_", i)));
            Profile().SetPowerUpCount(PowerUp(i), storage.GetInt(KeyOf("powerup_", i)));
        }
        events.Propagate(CloudServiceDataLoadFinishedEvent());
    }
    // Adds what a purchase brought to the amounts in a save. If the save holds 500 coins and the
    // purchase brought 1000, the save then holds 1500. The list of ids under PaidGoods::Contained
    // is not changed here.
    void AddPurchase(const PaidChange& bought, JsonCloudDataStorage& save) const override {
        std::vector<std::string> amounts = {"coin", "star", "key", "life", "purchaseCount"};
        for (int i = 0; i < KindsOfBoosters; ++i)
            for (const char* kind : {"booster_", "powerup_"}) amounts.push_back(KeyOf(kind, i));
        // An amount that the save does not have stays absent, so SpreadData still treats it as
        // missing.
        for (const std::string& key : amounts)
            if (save.Has(key)) save.Replace(key, AddClamped(save.GetInt(key), bought.More(key)));
    }
};

class UserInfoDataHandler : public ICloudDataHandler {
    const PersistentString profileName{"CachedUserName"};
    const AskedFor<bool> ownTeam{"Clan_AskedForOwnTeam"};

    void CollectData(JsonCloudDataStorage& storage) const override {
        storage.SetString("playerCohort", Cohorts().AssignedCohortID());
        storage.SetString("playerId", User().GlobalUserId());
        storage.SetString("profileName", profileName.Get());
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        Cohorts().SetAssignedCohortID(storage.GetString("playerCohort"));
        // Must be compared before SetGlobalUserID stores it below; after that the two ids would no
        // longer differ.
        const std::string player = storage.GetString("playerId");
        if (player != User().GlobalUserId())  // another player's requests for lives do not make him wait
            for (const PersistantDateTime* wait : {&Clan::ClanLifeRequestEndTime, &Clan::FriendsLifeRequestEndTime})
                wait->Set({});
        User().SetGlobalUserID(player);
        ownTeam.Settle();  // he may have founded his team on another device, and paid for it there
        // Older saves have no name. Then the name that the player chose on this phone stays, and is sent to the
        // servers.
        const std::string saved = storage.GetString("profileName", "");
        if (!saved.empty()) profileName.Set(saved);
        // Read after the name from the save may have been stored, so it covers both that name and
        // one chosen here. If both are empty, the two synchronizers are told not to send anything.
        const bool isNamed = !profileName.Get().empty();
        ServerUserProfileNameSynchronizer::shouldTryToUpdateServerFromLocal.Set(isNamed);
        JavaQuillmarkServerUserProfileNameSynchronizer::shouldTryToUpdateServerFromLocal.Set(isNamed);
    }
};

class TutorialDataHandler : public ICloudDataHandler {
    struct Saved {
        const char* key;
        int tutorial;
    };
    // Pairs the key in the save with the number by which TutorialManager knows the tutorial. The
    // numbers have gaps, so they cannot be derived from the position in this table.
    static constexpr Saved all[] = {
        {"tutorialMapStart", 0},    {"tutorialMapTask", 1},   {"tutorialMapItem", 2},
        {"tutorialMapItemOkay", 3}, {"tutorialPlayLevel", 4}, {"tutorialMapItemUserSelect", 22},
        {"tutorialSpinner", 27},
    };
    // The tutorials of the neighbourhood challenge are saved under their positions in the sequence.
    static std::vector<std::pair<std::string, int>> OfTheChallenge() {
        ExternalTutorialSettings challenge;
        ReadAsset("configurations/NeighborhoodChallengeTutorials", &challenge, ValueTypeOf<ExternalTutorialSettings>());
        std::vector<std::pair<std::string, int>> tutorials;
        // The size before the insertion is the position: a sequence of 31 and 35 gives the key
        // ending in 0 for tutorial 31 and the one ending in 1 for tutorial 35. The order of the
        // sequence is therefore part of the format of the save.
        for (const int tutorial : challenge.tutorialSequence)
            tutorials.emplace_back(KeyOf("tutorialNeghborhoodChallenge_", int(tutorials.size())), tutorial);
        return tutorials;
    }
    static PersistentInt Shown(int tutorial) { return PersistentInt(TutorialManager::TutorialShowedString(tutorial)); }

    void CollectData(JsonCloudDataStorage& storage) const override {
        // Only a stored 1 counts as shown; any other value is saved as 0.
        for (const auto& [key, tutorial] : all) storage.SetInt(key, Shown(tutorial).Get() == 1);
        for (const auto& [key, tutorial] : OfTheChallenge()) storage.SetInt(key, Shown(tutorial).Get() == 1);
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        for (const auto& [key, tutorial] : all) Shown(tutorial).Set(storage.GetInt(key));
        // Saves that lack the challenge's tutorials mark them as not shown.
        for (const auto& [key, tutorial] : OfTheChallenge()) Shown(tutorial).Set(storage.GetInt(key, 0));
    }
};

class MiscDataHandler : public ICloudDataHandler {
    struct Saved {
        const char* key;
        const char* timer;
    };
    // The first name is the key in the save, the second the key under which DataManager keeps the
    // time.
    static constexpr Saved all[] = {{"MenuAdTimerKey", "MainMenu_AdButton"},
                                    {"taskMenuAdTimerKey", "TaskMenu_AdButton"},
                                    {"LuckySpinnerTimerKey", "MainMenu_LuckySpinner"}};

    void CollectData(JsonCloudDataStorage& storage) const override {
        for (const auto& [key, timer] : all) storage.SetString(key, fmt::to_string(Data().GetSavedTimeForKey(timer)));
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        // A timer that the save lacks is set to "-1", so the time of this device does not survive
        // the restore.
        for (const auto& [key, timer] : all) Data().SetSavedTimeForKey(timer, storage.GetString(key, "-1"));
    }
};

// The neighbourhood challenge: its level, and the tickets that are left.
class NCDataHandler : public ICloudDataHandler {
    static constexpr int None = -1;  // another level will be drawn
    const PersistentInt selectedLevel{"NeighborhoodChallengeSelectedLevel"};
    const PersistentBool isLevelWon{"NeighborhoodChallengeSelectedLevelIsWon"};

    // The tickets refill while the game runs, so a value that is only put into the store would be overwritten.
    static NCTicket& Tickets() { return Challenge().Ticket(); }

    void CollectData(JsonCloudDataStorage& storage) const override {
        // A level that is won is not worth returning to, so it is saved as None. Level 12 gives 12
        // while it is open and -1 once it is won; a level that was never drawn gives -1, too.
        storage.SetInt("NCSelectedLevelIndex", isLevelWon.Get() ? None : selectedLevel.Get(None));
        storage.SetInt("NCLife", Tickets().CurrentValue());
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        selectedLevel.Set(storage.GetInt("NCSelectedLevelIndex", None));
        // The save holds either a level that is still open or None, so the mark of a win on this
        // device must not stay.
        isLevelWon.Set(false);
        // A save without tickets gives the player the full number.
        Tickets().SetValue(storage.GetInt("NCLife", Tickets().MaxValue()));
    }
};

}  // namespace

// The list owns the handlers, and whoever walks through it calls them in this order.
void AddPlayerDataHandlers(CloudDataHandlers& handlers) {
    handlers.push_back(std::make_unique<GeneralDataHandler>());
    handlers.push_back(std::make_unique<UserInfoDataHandler>());
    handlers.push_back(std::make_unique<TutorialDataHandler>());
    handlers.push_back(std::make_unique<MiscDataHandler>());
    handlers.push_back(std::make_unique<NCDataHandler>());
}
