#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/Describe.h"

namespace Clan {

// Converts the avatars of teams and players between the server's texts and their pictures.
namespace ClanAvatarsUtilities {

struct Picture {
    std::string name;  // as servers know it
    std::string sprite;

    void Describe(Fields& field);
};
struct TeamAvatarSprites {
    Picture background;
    Picture logo;
};

// Everything that a team can choose from. The first ones replace those that this version of the game does not know.
std::vector<Picture> AllTeamAvatarsBackgroundSprites();
std::vector<Picture> AllTeamAvatarsLogoSprites();

TeamAvatarSprites GetTeamAvatarSpritesFromServerTeamAvatar(std::string_view serverTeamAvatar);
std::string ConvertSpriteNamesToServerAvatarPath(const TeamAvatarSprites& sprites);

// The avatar's sprite, or the default avatar's if the id is unknown.
std::string GetPlayerAvatarSpriteFromServerPlayerAvatar(std::string_view serverPlayerAvatarId);

}  // namespace ClanAvatarsUtilities

}  // namespace Clan
