#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "economy/RewardReceivers.h"
#include "foundation/base/Authored.h"
#include "foundation/base/EventManager.h"

// A round picture that players can show beside their names.
class UserAvatarData {
  public:
    UserAvatarData(std::string id, std::string icon, bool isAnimal)
        : id(std::move(id)), icon(std::move(icon)), isAnimal(isAnimal) {}

    const std::string& Id() const { return id; }
    const std::string& Icon() const { return icon; }  // a sprite
    bool IsAnimal() const { return isAnimal; }        // animals suit the name of any made-up opponent

    bool IsAvailable() const { return isAvailable; }  // may be shown and earned in this run
    void SetAvailable(bool value) { isAvailable = value; }
    // These are stored.
    bool IsCollected() const { return Read(CollectedKey(id)); }
    void SetCollected(bool value) { Write(CollectedKey(id), value); }
    bool IsCurrentlyApplied() const { return Read(AppliedKey(id)); }
    void SetCurrentlyApplied(bool value) { Write(AppliedKey(id), value); }

    // Cloud saves use the same keys.
    static std::string CollectedKey(std::string_view id);
    static std::string AppliedKey(std::string_view id);

  private:
    static bool Read(std::string_view key);
    static void Write(std::string_view key, bool value);

    std::string id;
    std::string icon;
    bool isAnimal;
    bool isAvailable = false;
};

// All avatars of the game, in the order in which they are shown: assets/configurations/UserAvatarManager.json.
struct UserAvatarSettings {
    struct UserAvatarConfig {
        std::string uniqueId;
        std::string icon;
        bool isAnimal = false;

        void Describe(Fields& field);
    };
    std::string defaultUserAvatarId;
    std::vector<UserAvatarConfig> allUserAvatarConfigs;
    std::vector<std::string> alwaysCollectedUserAvatarIds;

    void Describe(Fields& field);
};

// The player shows another avatar, or the same one again.
struct OnUserAvatarApplied : GameEvent {};

// Knows which avatars there are, which the player has and which one he shows. A call that is refused is logged and
// changes nothing.
class UserAvatarsManager : public UserAvatarReceiver {
  public:
    UserAvatarsManager();

    // Also for avatars of other players. For an id that this version of the game does not know, it returns the default
    // avatar.
    const UserAvatarData& GetUserAvatarById(std::string_view id) const;
    const std::vector<UserAvatarData>& AllUserAvatars() const { return allUserAvatars; }

    std::vector<const UserAvatarData*> GetAllAvailableUserAvatars() const;
    bool IsUserAvatarAvailable(std::string_view id) const;
    void MakeUserAvatarAvailable(std::string_view id);
    void MakeUserAvatarNotAvailable(std::string_view id);  // refused if the player has it

    std::vector<const UserAvatarData*> GetAllCollectedUserAvatars() const;
    bool IsUserAvatarCollected(std::string_view id) const;
    void CollectUserAvatar(std::string_view id) override;  // refused unless it is available
    void UnCollectUserAvatar_Debug(std::string_view id);

    Ptr<const UserAvatarData> GetAppliedUserAvatar() const;
    void ApplyUserAvatar(std::string_view id);  // refused unless the player has it

  private:
    Ptr<UserAvatarData> Find(std::string_view id);
    Ptr<UserAvatarData> FindOrLog(std::string_view id);
    void CollectDefaultUserAvatar(std::string_view id);
    void AnalyzeForWrongStates() const;

    std::vector<UserAvatarData> allUserAvatars;
    std::string defaultUserAvatarId;
};

namespace UserAvatarLogger {
void LogInfo(std::string_view message, const UserAvatarData& avatar);
}

// Makes the avatars available that the server has chosen for this version of the game.
struct UserAvatarGallery {
    UserAvatarGallery();
};
