/*
 * Keeps the list of avatars and moves each through three stored states: available, collected and
 * applied. The list comes from the authored settings, while the states are kept in persistent
 * values under keys made from the avatar's id. The constructor gives the player the default
 * avatar, repairs states that don't fit together and adds the avatars that everybody has. After
 * that, the methods refuse steps out of order, and applying an avatar takes off the others and
 * tells the listeners. UserAvatarGallery makes further avatars available as the server's
 * configuration says.
 */
#include "server/profile/UserAvatarsManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/DebugPro.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

namespace {

struct UserAvatarLogTag : LogTag {};
const Named<UserAvatarLogTag, LogTag> namedTag("Zoror3.Utility.BrisquelLogging.UserAvatarLogTag");
const Named<SettingsConfigurer<UserAvatarSettings>, AuthoredConfiguration> namedSettings("UserAvatarManagerConfigurer");

std::string TextOf(const UserAvatarData& avatar) {
    return fmt::format("UserAvatar Id: {} | IsAvailable: {} | IsCollected: {} | IsCurrentlyApplied: {}", avatar.Id(),
                       avatar.IsAvailable(), avatar.IsCollected(), avatar.IsCurrentlyApplied());
}
void Log(LogType type, std::string_view message, const UserAvatarData& avatar) {
    DebugPro::Log(TypeOf<UserAvatarLogTag>(), type, fmt::format("{} | {}", message, TextOf(avatar)));
}
void LogError(std::string_view message, const UserAvatarData& avatar) { Log(LogType::ErrorLog, message, avatar); }

// Keeps the order of the list. The pointers lead into the given vector, so they are valid only
// while it lives and isn't resized.
std::vector<const UserAvatarData*> Filtered(const std::vector<UserAvatarData>& avatars,
                                            bool (UserAvatarData::*condition)() const) {
    std::vector<const UserAvatarData*> found;
    for (const UserAvatarData& avatar : avatars)
        if ((avatar.*condition)()) found.push_back(&avatar);
    return found;
}

struct UserAvatarGalleryServerConfigData {
    struct UserAvatarConfig {
        int minBundleVersion = 0;
        int maxBundleVersion = 0;
        std::vector<std::string> avatarsIdsToMakeAvailable;

        void Describe(Fields& field) {
            field("minBundleVersion", minBundleVersion);
            field("maxBundleVersion", maxBundleVersion);
            field("avatarsIdsToMakeAvailable", avatarsIdsToMakeAvailable);
        }
    };
    std::vector<UserAvatarConfig> galleryUserAvatarConfigs;

    void Describe(Fields& field) { field("galleryUserAvatarConfigs", galleryUserAvatarConfigs); }

    // Both ends of a range count, and the first range that fits wins. With the ranges 10 to 20 and
    // 15 to 30, version 20 gets the ids of the first range alone, and version 31 gets none. An
    // entry with both limits at 0 fits only version 0.
    std::vector<std::string> SelectAvatarIdsToMakeAvailable() const {
        const int version = ServiceLocator::Find<Device>().VersionCode();
        const auto isForThis = [version](const UserAvatarConfig& config) {
            return config.minBundleVersion <= version && version <= config.maxBundleVersion;
        };
        const auto found = std::ranges::find_if(galleryUserAvatarConfigs, isForThis);
        return found == galleryUserAvatarConfigs.end() ? std::vector<std::string>() : found->avatarsIdsToMakeAvailable;
    }
};

}  // namespace

// --- One avatar

std::string UserAvatarData::CollectedKey(std::string_view id) {
    // Players' states are stored under this text, for example "CHARACTER_SKIN_IS_COLLECTED_fox".
    // If the text or an avatar's id changes, the state stored before is no longer found.
    return fmt::format("CHARACTER_SKIN_IS_COLLECTED_{}", id);
}
std::string UserAvatarData::AppliedKey(std::string_view id) {
    return fmt::format("CHARACTER_SKIN_IS_CURRENTLY_APPLIED_{}", id);
}
bool UserAvatarData::Read(std::string_view key) { return PersistentBool(key).Get(); }
void UserAvatarData::Write(std::string_view key, bool value) { PersistentBool(key).Set(value); }

void UserAvatarSettings::UserAvatarConfig::Describe(Fields& field) {
    field("uniqueId", uniqueId);
    field("icon", icon);
    field("isAnimal", isAnimal);
}

void UserAvatarSettings::Describe(Fields& field) {
    field("defaultUserAvatarId", defaultUserAvatarId);
    field("allUserAvatarConfigs", allUserAvatarConfigs);
    field("alwaysCollectedUserAvatarIds", alwaysCollectedUserAvatarIds);
}

void UserAvatarLogger::LogInfo(std::string_view message, const UserAvatarData& avatar) {
    Log(LogType::InfoLog, message, avatar);
}

// --- All of them

UserAvatarsManager::UserAvatarsManager() {
    const auto settings = Authored<UserAvatarSettings>();
    // The three names take the members of the config in the order of their declaration. A new
    // member there needs a new name here.
    for (const auto& [id, icon, isAnimal] : settings.allUserAvatarConfigs)
        allUserAvatars.emplace_back(id, icon, isAnimal);
    defaultUserAvatarId = settings.defaultUserAvatarId;
    // Later code uses the default avatar without a check for null, so the game must not go on
    // without it.
    if (!Find(defaultUserAvatarId))
        throw std::runtime_error("allUserAvatarConfigs lacks the default avatar " + defaultUserAvatarId);

    // Must come before the loop below, which then makes the default avatar available as well.
    CollectDefaultUserAvatar(defaultUserAvatarId);
    // Restores the rule that a collected avatar is also available.
    for (UserAvatarData& avatar : allUserAvatars)
        if (avatar.IsCollected()) avatar.SetAvailable(true);
    // Only logs. It runs before the default avatar steps in, so that a missing applied avatar
    // still shows up in the log.
    AnalyzeForWrongStates();
    // An update may have removed the avatar that the player had chosen.
    if (!GetAppliedUserAvatar()) Find(defaultUserAvatarId)->SetCurrentlyApplied(true);
    for (const std::string& id : settings.alwaysCollectedUserAvatarIds) {
        if (IsUserAvatarCollected(id)) continue;
        // CollectUserAvatar refuses an avatar that isn't available, so this comes first. It also
        // logs an unknown id, and the check below keeps that from being logged twice.
        MakeUserAvatarAvailable(id);
        if (Find(id)) CollectUserAvatar(id);
    }
}

void UserAvatarsManager::CollectDefaultUserAvatar(std::string_view id) {
    // Remembers that a default avatar was given, but not which one, so a later change of the
    // default gives nothing here.
    const PersistentBool isHandled("IS_DEFAULT_USER_AVATAR_HANDLED");
    if (isHandled.Get()) return;
    Find(id)->SetCollected(true);
    Find(id)->SetCurrentlyApplied(true);
    // Set last: if the game ends before this, the next start repeats the steps above, which does
    // no harm.
    isHandled.Set(true);
}

void UserAvatarsManager::AnalyzeForWrongStates() const {
    const auto log = [](std::string_view message) { DebugPro::LogError<UserAvatarLogTag>(message); };
    // Looks for the same id among the earlier avatars only, and finds none if the search stops at
    // the avatar itself. With the ids a, b, a, the third one finds the first and is logged, so a
    // pair gives one message.
    for (auto avatar = allUserAvatars.begin(); avatar != allUserAvatars.end(); ++avatar)
        if (std::ranges::find(allUserAvatars.begin(), avatar, avatar->Id(), &UserAvatarData::Id) != avatar)
            log("Duplicate Avatar Id Found | UserAvatarId: " + avatar->Id());
    const auto applied = Filtered(allUserAvatars, &UserAvatarData::IsCurrentlyApplied);
    if (GetAllAvailableUserAvatars().empty()) log("User Has 0 Available avatars");
    if (GetAllCollectedUserAvatars().empty()) log("User Has 0 Collected avatars");
    if (applied.empty()) log("User Has 0 Applied avatars");
    if (applied.size() > 1) log("User Has more than one applied avatar");
    for (const UserAvatarData* avatar : applied)
        if (!avatar->IsCollected()) LogError("Avatar is Applied but it's not Collected.", *avatar);
}

// Gives the first avatar with this id, or null without a log entry. The pointer leads into
// allUserAvatars, so adding to that list could make it invalid.
Ptr<UserAvatarData> UserAvatarsManager::Find(std::string_view id) {
    const auto found = std::ranges::find(allUserAvatars, id, &UserAvatarData::Id);
    return found == allUserAvatars.end() ? nullptr : &*found;
}

Ptr<UserAvatarData> UserAvatarsManager::FindOrLog(std::string_view id) {
    const Ptr<UserAvatarData> found = Find(id);
    if (!found) DebugPro::LogError<UserAvatarLogTag>(fmt::format("UserAvatar Not found - UserAvatarId: {} | ---", id));
    return found;
}

// Meant for ids that this version may not know, such as that of another player's avatar. The
// caller gets an avatar in any case, so he needs no check for null.
const UserAvatarData& UserAvatarsManager::GetUserAvatarById(std::string_view id) const {
    const auto found = std::ranges::find(allUserAvatars, id, &UserAvatarData::Id);
    if (found != allUserAvatars.end()) return *found;
    DebugPro::LogError<UserAvatarLogTag>(
        fmt::format("Trying To Get A UserAvatar by Id which that UserAvatar Doesn't exist in the list of all avatars, "
                    "Falling Back and returning DefaultUserAvatar | APK Version: {} | UserAvatarId: {}",
                    ServiceLocator::Find<Device>().VersionCode(), id));
    // Can't miss, since the constructor throws if the list lacks the default avatar.
    return *std::ranges::find(allUserAvatars, defaultUserAvatarId, &UserAvatarData::Id);
}

// --- Available

std::vector<const UserAvatarData*> UserAvatarsManager::GetAllAvailableUserAvatars() const {
    return Filtered(allUserAvatars, &UserAvatarData::IsAvailable);
}

bool UserAvatarsManager::IsUserAvatarAvailable(std::string_view id) const {
    // An unknown id simply counts as not available, with no error in the log.
    return std::ranges::any_of(
        allUserAvatars, [id](const UserAvatarData& avatar) { return avatar.Id() == id && avatar.IsAvailable(); });
}

void UserAvatarsManager::MakeUserAvatarAvailable(std::string_view id) {
    if (const Ptr<UserAvatarData> avatar = FindOrLog(id)) avatar->SetAvailable(true);
}

void UserAvatarsManager::MakeUserAvatarNotAvailable(std::string_view id) {
    const Ptr<UserAvatarData> avatar = FindOrLog(id);
    if (!avatar) return;
    // Collected avatars must stay available, or the gallery would no longer show something that
    // the player has.
    if (avatar->IsCollected())
        return LogError(
            "Marking userAvatar as Not Available Failed, an collected avatar can't be marked as not available",
            *avatar);
    avatar->SetAvailable(false);
}

// --- Collected

std::vector<const UserAvatarData*> UserAvatarsManager::GetAllCollectedUserAvatars() const {
    return Filtered(allUserAvatars, &UserAvatarData::IsCollected);
}

bool UserAvatarsManager::IsUserAvatarCollected(std::string_view id) const {
    return std::ranges::any_of(
        allUserAvatars, [id](const UserAvatarData& avatar) { return avatar.Id() == id && avatar.IsCollected(); });
}

void UserAvatarsManager::CollectUserAvatar(std::string_view id) {
    const Ptr<UserAvatarData> avatar = FindOrLog(id);
    if (!avatar) return;
    if (!avatar->IsAvailable()) return LogError("Collecting userAvatar Failed, it's not available yet.", *avatar);
    // Only a warning: the state is then written again, which changes nothing.
    if (avatar->IsCollected()) Log(LogType::WarningLog, "Trying to collect a already collected UserAvatar", *avatar);
    avatar->SetCollected(true);
}

void UserAvatarsManager::UnCollectUserAvatar_Debug(std::string_view id) {
    // Leaves the available and applied states as they are. The caller must see to it that the
    // avatar isn't applied.
    if (const Ptr<UserAvatarData> avatar = FindOrLog(id)) avatar->SetCollected(false);
}

// --- Applied

Ptr<const UserAvatarData> UserAvatarsManager::GetAppliedUserAvatar() const {
    const auto applied = Filtered(allUserAvatars, &UserAvatarData::IsCurrentlyApplied);
    // If several are marked as applied, the first in the order of the settings counts.
    return applied.empty() ? nullptr : applied.front();
}

void UserAvatarsManager::ApplyUserAvatar(std::string_view id) {
    const Ptr<UserAvatarData> avatar = FindOrLog(id);
    if (!avatar) return;
    if (!avatar->IsCollected()) return LogError("Applying UserAvatar Failed, it's not collected", *avatar);
    // Otherwise no avatar would be applied if the game ended in between.
    KeyValues().Together([&] {
        // Goes through the whole list, so it also clears up a state in which several avatars were
        // applied.
        for (UserAvatarData& other : allUserAvatars)
            if (other.IsCurrentlyApplied()) other.SetCurrentlyApplied(false);
        avatar->SetCurrentlyApplied(true);
    });
    // Sent after the change, because listeners ask for the applied avatar and must find the new
    // one. It is also sent if the same avatar is applied again.
    Events().Propagate(OnUserAvatarApplied(), this);
}

// Needs UserAvatarsManager to be registered already. It only adds: an avatar that the
// configuration no longer names stays available.
UserAvatarGallery::UserAvatarGallery() {
    const auto config = ServerConfig::Block<UserAvatarGalleryServerConfigData>("userAvatarGalleryServerConfigData");
    for (const std::string& id : config.SelectAvatarIdsToMakeAvailable())
        ServiceLocator::Find<UserAvatarsManager>().MakeUserAvatarAvailable(id);
}
