/*
 * Draws a team's badge as two layers. A badge in the server's form is first turned into sprites
 * and then takes the same path as one chosen by the player.
 */
#include "clan/screens/TeamAvatarImage.h"

#include "kit/ValueType.h"

namespace Clan {

const Named<TeamAvatarImage, Base> named("TeamAvatarImage");

void TeamAvatarImage::SetupBasedFromServerResponse(std::string_view serverTeamAvatar) {
    SetImageFromAvatarSprites(ClanAvatarsUtilities::GetTeamAvatarSpritesFromServerTeamAvatar(serverTeamAvatar));
}

void TeamAvatarImage::SetImageFromAvatarSprites(const ClanAvatarsUtilities::TeamAvatarSprites& newSprites) {
    // Kept whole, because the images get only the sprites, while GetAvatarSprites has to return
    // the names as well.
    sprites = newSprites;
    backgroundImage->SetSprite(sprites.background.sprite);
    logoImage->SetSprite(sprites.logo.sprite);
}

void TeamAvatarImage::Describe(Fields& field) {
    Base::Describe(field);
    field("backgroundImage", backgroundImage);
    field("logoImage", logoImage);
}

}  // namespace Clan
