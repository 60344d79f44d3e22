/*
 * Copies what the player has collected between the key-value store of the device and a cloud
 * document. The handlers work three ways: CollectData fills the document for a save, SpreadData
 * writes a restored one back, and AddPurchase puts paid goods into a save. Collecting and
 * spreading have to use the same keys, as these are all that links the two.
 * CreateCloudDataHandlers joins these handlers with those for the map and the player.
 */
#include <fmt/format.h>

#include "economy/Counts.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Log.h"
#include "server/EventValues.h"
#include "server/IUserProfile.h"
#include "server/cloud/RunningSeason.h"
#include "server/cloud/save/PaidGoods.h"
#include "server/profile/UserAvatarReports.h"
#include "server/profile/UserAvatarsManager.h"

// What the player has collected: clothes, avatars and the steps of the season.

namespace {

// --- Clothes and avatars, under the keys of their flags

void Collect(JsonCloudDataStorage& storage, const std::string& key) { storage.SetInt(key, PersistentBool(key).Get()); }

// If one cannot be read, the others are still restored.
void Spread(const JsonCloudDataStorage& storage, const std::string& key) {
    // Only this exception is caught; any other ends the whole restore. Where it is thrown, the
    // flag keeps the value it had on the device.
    try {
        PersistentBool(key).Set(storage.GetInt(key) == 1);
    } catch (const ExpectedCloudDataNotExistsException& reason) {
        LogWarning(fmt::format("Spreading Failed {} - {}", key, reason.what()));
    }
}

// Each look has two flags, collected and applied. Derived classes name the ids, and an id missing
// from Ids is neither saved nor restored.
class OwnedLooksDataHandler : public ICloudDataHandler {
  protected:
    virtual std::vector<std::string> Ids(std::string_view purpose) const = 0;  // which only the log names

    void CollectData(JsonCloudDataStorage& storage) const override {
        for (const std::string& id : Ids("collect")) {
            Collect(storage, UserAvatarData::CollectedKey(id));
            Collect(storage, UserAvatarData::AppliedKey(id));
        }
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        for (const std::string& id : Ids("Spread")) {
            Spread(storage, UserAvatarData::CollectedKey(id));
            Spread(storage, UserAvatarData::AppliedKey(id));
        }
    }
    // The save tells what is worn.
    void AddPurchase(const PaidChange& bought, JsonCloudDataStorage& save) const override {
        // This only sets flags and clears none: a look whose flag is not 1 after the purchase
        // stays as the save has it.
        for (const std::string& id : Ids("add"))
            if (const std::string key = UserAvatarData::CollectedKey(id); bought.after.GetInt(key, 0) == 1)
                save.Replace(key, 1);
    }
};

class CharacterSkinsCloudDataHandler : public OwnedLooksDataHandler {
    struct Skins {
        struct Skin {
            std::string uniqueId;

            void Describe(Fields& field) { field("uniqueId", uniqueId); }
        };
        std::vector<Skin> allCharacterSkinsConfigs;

        void Describe(Fields& field) { field("allCharacterSkinsConfigs", allCharacterSkinsConfigs); }
    };
    std::vector<std::string> Ids(std::string_view) const override {
        Skins skins;
        ReadAsset("configurations/CharacterSkins", &skins, ValueTypeOf<Skins>());
        std::vector<std::string> ids;
        for (const Skins::Skin& skin : skins.allCharacterSkinsConfigs) ids.push_back(skin.uniqueId);
        return ids;
    }
};

class UserAvatarsCloudDataHandler : public OwnedLooksDataHandler {
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        OwnedLooksDataHandler::SpreadData(storage);
        // Until it is told, the server shows others the avatar of the previous player.
        ServerUserAvatarSynchronizer::shouldTryToUpdateServerFromLocal.Set(true);
    }
    std::vector<std::string> Ids(std::string_view purpose) const override {
        std::vector<std::string> ids;
        // Without the manager the list is empty: the avatars are left out, and the other handlers
        // go on.
        if (ServiceLocator::Has<UserAvatarsManager>())
            for (const UserAvatarData& avatar : ServiceLocator::Find<UserAvatarsManager>().AllUserAvatars())
                ids.push_back(avatar.Id());
        else
            LogError(fmt::format("Cloud Save | Trying to {} data while UserAvatarsManager is not registered", purpose));
        return ids;
    }
};

// --- The season

class SeasonPassDataHandler : public ICloudDataHandler {
    static constexpr std::string_view Prefix = "SeasonPass_", Badges = "_EARNED_BADGES_COUNT";

    void CollectData(JsonCloudDataStorage& storage) const override {
        for (const StoredValue& value : RunningSeason::ForCloudSave()) storage.SetInt(value.key, value.number.value());
    }
    // The saved season is restored even if this device does not know it yet, or runs another one by now.
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        std::vector<std::string> keys = storage.Keys();
        std::erase_if(keys, [](const std::string& key) { return !key.starts_with(Prefix); });
        // The name of the season is what stands between prefix and suffix: in
        // SeasonPass_Spring_EARNED_BADGES_COUNT, 37 characters less 11 and 20 leave the 6 of
        // Spring. All seasons are claimed before the first value is written.
        for (const std::string& key : keys)
            if (key.ends_with(Badges))
                EventValues::Claim(key.substr(Prefix.size(), key.size() - Prefix.size() - Badges.size()));
        for (const std::string& key : keys) KeyValues().SetInt(key, storage.GetInt(key, 0));
    }
    // A save that is older than the season leaves it as it is on this device, unless it belongs to another player.
    void AddPurchase(const PaidChange& bought, JsonCloudDataStorage& save) const override {
        // An owner missing from the save reads as an empty id. In a save of this player, a key
        // that it lacks is skipped; in another player's, it is added.
        const bool isOwn = save.GetString("playerId", "") == ServiceLocator::Find<IUserProfile>().GlobalUserId();
        for (const std::string& key : bought.after.Keys()) {
            if (!key.starts_with(Prefix) || (isOwn && !save.Has(key))) continue;
            // Badges add up, everything else is replaced: with 5 badges in the save and 3 more
            // bought, 8 are written, within the limits of AddClamped, while another key takes its
            // value after the purchase.
            const bool isAmount = key.ends_with(Badges);
            save.Replace(key, isAmount ? AddClamped(save.GetInt(key, 0), bought.More(key)) : bought.after.GetInt(key));
        }
    }
};

}  // namespace

void AddCollectionDataHandlers(CloudDataHandlers& handlers) {
    handlers.push_back(std::make_unique<SeasonPassDataHandler>());
    handlers.push_back(std::make_unique<CharacterSkinsCloudDataHandler>());
    handlers.push_back(std::make_unique<UserAvatarsCloudDataHandler>());
}

// The order is also that of collecting and spreading. An exception that leaves one handler stops
// those after it.
CloudDataHandlers CreateCloudDataHandlers() {
    CloudDataHandlers handlers;
    AddMapDataHandlers(handlers);
    AddPlayerDataHandlers(handlers);
    AddCollectionDataHandlers(handlers);
    return handlers;
}
