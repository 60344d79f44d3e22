/*
 * A badge image that remembers the pair of pictures it was last given, so that callers can read
 * the choice back from it.
 */
#pragma once

#include "clan/game/ClanAvatarsUtilities.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

namespace Clan {

// A team's badge: a background with an emblem on it.
class TeamAvatarImage : public Base {
  public:
    void SetupBasedFromServerResponse(std::string_view serverTeamAvatar);
    void SetImageFromAvatarSprites(const ClanAvatarsUtilities::TeamAvatarSprites& newSprites);
    // Refers to the member, so the next change of the badge shows through it.
    const ClanAvatarsUtilities::TeamAvatarSprites& GetAvatarSprites() const { return sprites; }

    void Describe(Fields& field) override;

  private:
    Ref<Image> backgroundImage;
    Ref<Image> logoImage;
    ClanAvatarsUtilities::TeamAvatarSprites sprites;
};

}  // namespace Clan
