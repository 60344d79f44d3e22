#pragma once

#include "clan/client/ModelsContainer.h"
#include "clan/screens/TeamAvatarImage.h"
#include "ui/TextAdapter.h"

namespace Clan {

std::string MembersCountText(int membersCount);  // "7/30"

// A team in a list. A touch opens the popup about it.
class TeamRow : public Base {
  public:
    void Setup(const Team& team);
    void OnClick();

    void Describe(Fields& field) override;

  private:
    Ref<TeamAvatarImage> teamAvatarImage;
    Ref<TextAdapter> teamNameText;
    Ref<TextAdapter> membersCountText;
    std::string teamId;
};

}  // namespace Clan
