#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/Describe.h"

namespace Clan {

// The avatars of teams and players, as servers write them, and their pictures.
namespace ClanAvatarsUtilities {

struct Picture {
    std::string name;  // for servers
    std::string sprite;

    void Describe(Fields& field);
};
struct TeamAvatarSprites {
    Picture background;
    Picture logo;
};

// All that a team can choose from. The first ones stand for those that this version of the game does not know.
std::vector<Picture> AllTeamAvatarsBackgroundSprites();
std::vector<Picture> AllTeamAvatarsLogoSprites();

TeamAvatarSprites GetTeamAvatarSpritesFromServerTeamAvatar(std::string_view serverTeamAvatar);
std::string ConvertSpriteNamesToServerAvatarPath(const TeamAvatarSprites& sprites);

// A sprite; the default avatar's for an unknown id.
std::string GetPlayerAvatarSpriteFromServerPlayerAvatar(std::string_view serverPlayerAvatarId);

}  // namespace ClanAvatarsUtilities

}  // namespace Clan
