/*
 * Translates between the server's text for a team avatar and the pictures in the authored
 * settings. The text is two names with a comma between them, the background first. A text that
 * cannot be matched gives the first background and the first logo. Avatars of players are looked
 * up by id in UserAvatarsManager instead.
 */
#include "clan/game/ClanAvatarsUtilities.h"

#include <algorithm>
#include <fmt/format.h>

#include "clan/game/ClanLogTag.h"
#include "foundation/base/Authored.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "server/profile/UserAvatarsManager.h"

namespace Clan {

namespace {

using ClanAvatarsUtilities::Picture;

struct TeamAvatarSettings {
    std::vector<Picture> backgrounds;
    std::vector<Picture> logos;

    void Describe(Fields& field) {
        field("backgrounds", backgrounds);
        field("logos", logos);
    }
};
const Named<SettingsConfigurer<TeamAvatarSettings>, AuthoredConfiguration> namedSettings("TeamAvatarsConfigurer");
const Named<ClanLogTag, LogTag> namedTag("Zoror3.Presentation.ClanLogTag");

// The names come from other players, so one that is not in the list is never used as a path.
const Picture* Find(const std::vector<Picture>& pictures, std::string_view name) {
    // The result points into `pictures`, so the list must outlive it.
    const auto found = std::ranges::find(pictures, name, &Picture::name);
    return found == pictures.end() ? nullptr : &*found;
}

}  // namespace

std::vector<Picture> ClanAvatarsUtilities::AllTeamAvatarsBackgroundSprites() {
    return Authored<TeamAvatarSettings>().backgrounds;
}

std::vector<Picture> ClanAvatarsUtilities::AllTeamAvatarsLogoSprites() { return Authored<TeamAvatarSettings>().logos; }

ClanAvatarsUtilities::TeamAvatarSprites ClanAvatarsUtilities::GetTeamAvatarSpritesFromServerTeamAvatar(
    std::string_view serverTeamAvatar) {
    // Kept in a local variable because the pointers below lead into its lists. The pictures are
    // copied into the result before it goes away.
    const TeamAvatarSettings all = Authored<TeamAvatarSettings>();
    const std::vector<std::string> names = Split(serverTeamAvatar, ",");
    // "blue,star" gives the background "blue" and the logo "star". A text without a comma has no
    // second name, so both pointers stay null; parts after the second are ignored.
    const Picture* const background = names.size() > 1 ? Find(all.backgrounds, names[0]) : nullptr;
    const Picture* const logo = names.size() > 1 ? Find(all.logos, names[1]) : nullptr;
    // Both halves must be known. One known half is not combined with a default one.
    if (background && logo) return {*background, *logo};
    DebugPro::LogException<ClanLogTag>(
        fmt::format("Couldn't Convert Server Team Avatar To Resource Sprites, Returning Defaults | serverTeamAvatar: "
                    "{} | APK Version: {} | Exception: ClanAvatarSpriteNotFoundException",
                    serverTeamAvatar, ServiceLocator::Find<Device>().VersionCode()));
    // Each list needs at least one picture, otherwise at() throws.
    return {all.backgrounds.at(0), all.logos.at(0)};
}

// The reverse of the conversion above. It works only while no picture has a comma in its name.
std::string ClanAvatarsUtilities::ConvertSpriteNamesToServerAvatarPath(const TeamAvatarSprites& sprites) {
    return sprites.background.name + "," + sprites.logo.name;
}

std::string ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(std::string_view serverPlayerAvatarId) {
    return ServiceLocator::Find<UserAvatarsManager>().GetUserAvatarById(serverPlayerAvatarId).Icon();
}

void ClanAvatarsUtilities::Picture::Describe(Fields& field) {
    field("name", name);
    field("sprite", sprite);
}

}  // namespace Clan
