#pragma once

#include "clan/screens/TeamRow.h"

namespace Clan {

// Shows everything about a team except for its members.
class TeamInfoSection : public Base {
  public:
    void Show(const Team& team);

    void Describe(Fields& field) override;

  private:
    Ref<TeamAvatarImage> teamAvatarImage;
    Ref<TextAdapter> nameText;
    Ref<TextAdapter> descriptionText;
    Ref<TextAdapter> membersCountText;
    Ref<TextAdapter> typeText;
    Ref<TextAdapter> scoreText;
    Ref<TextAdapter> minimumLevelText;
    Ref<TextAdapter> helpPointsText;
    Ref<Text> teamIdText;
};

}  // namespace Clan
