#pragma once

#include "clan/screens/ClanPopup.h"
#include "clan/screens/TeamAvatarImage.h"

namespace Clan {

// Lets the player put together a team's badge.
class Popup_TeamBadge : public ClanPopup {
  public:
    using Sprites = ClanAvatarsUtilities::TeamAvatarSprites;

    void Setup(const Sprites& current, Delegate<const Sprites&> newOnAvatarConfirmation);

    void MoveBackground(int step);  // to the next one or back; after the last comes the first
    void MoveLogo(int step);
    void OnOkClick();

    void Describe(Fields& field) override;

  private:
    void Show();

    Ref<TeamAvatarImage> currentSelectedAvatarSprites;
    const std::vector<ClanAvatarsUtilities::Picture> allBackgroundSprites =
        ClanAvatarsUtilities::AllTeamAvatarsBackgroundSprites();
    const std::vector<ClanAvatarsUtilities::Picture> allLogoSprites = ClanAvatarsUtilities::AllTeamAvatarsLogoSprites();
    std::size_t selectedBackgroundIndex = 0;
    std::size_t selectedLogoIndex = 0;
    Delegate<const Sprites&> onAvatarConfirmation;
};

}  // namespace Clan
