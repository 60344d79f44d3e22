#pragma once

#include <vector>

#include "clan/client/ModelsContainer.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace Clan {

// A row in a ranking. The first places have pictures of their own.
class RankedRow : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void SetupRank(const std::string& newRank, bool shouldHighlight);

  private:
    std::vector<std::string> specialRanksIcons = {"menu/rank-1", "menu/rank-2", "menu/rank-3"};  // for the first places
    std::string usualRankIcon = "menu/rank-other";
    Ref<Image> specialIconImage;
    Ref<TextAdapter> rank;
    Ref<Node> highlighterOverlay;
};

// A member of a team.
class MemberRow : public RankedRow {
  public:
    void Setup(const User& member, const Team& memberTeam, const User& me, int newRank);

    void Describe(Fields& field) override;

  private:
    Ref<Image> avatar;
    Ref<TextAdapter> profileName;
    Ref<TextAdapter> level;
    Ref<TextAdapter> helpPoints;
    Ref<Node> leaderFlag;
};

}  // namespace Clan
