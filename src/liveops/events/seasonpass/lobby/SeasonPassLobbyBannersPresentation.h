#pragma once

#include "foundation/platform/Base.h"
#include "kit/Signal.h"
#include "ui/TextAdapter.h"

class GameState;

namespace SeasonPass {

class SeasonPassEventController;

// Shows how many players take part in the season's lottery, and a gift code for those with the golden ticket. A season
// may lack either of them.
class SeasonPassLobbyBannersPresentation : public Base {
  public:
    void Setup(SeasonPassEventController& newSeason);

    void Describe(Fields& field) override;

  private:
    void OnPopupClosed(GameState& popup);
    void Refresh();
    void SetupParticipantsSection(int count);

    Ptr<SeasonPassEventController> season;
    Connection closed;
    Ref<Node> participants;
    Ref<Node> giftCode;
    Ref<TextAdapter> giftCodeText;
    Ref<TextAdapter> participantsText;
    Ref<Node> refreshing;  // until the number is there
};

}  // namespace SeasonPass
