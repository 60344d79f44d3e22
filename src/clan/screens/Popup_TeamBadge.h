#pragma once

#include "clan/screens/ClanPopup.h"
#include "clan/screens/TeamAvatarImage.h"

namespace Clan {

// Where a team's badge is put together.
class Popup_TeamBadge : public ClanPopup {
  public:
    using Sprites = ClanAvatarsUtilities::TeamAvatarSprites;

    void Setup(const Sprites& current, Delegate<const Sprites&> newOnAvatarConfirmation);

    void MoveBackground(int step);  // on to the next one or back, round and round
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
