#pragma once

#include "clan/client/ModelsContainer.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace Clan {

// A request for lives. It shows how many were given. `newOnHelp` decides what a touch on the help button does. The
// player's own request has a button that leads to his inbox instead.
class LifeRequestMessageBubble : public Base {
  public:
    struct Request {
        std::string messageId = {};  // the number of lives that the player has seen is stored under it; may be empty
        User requester = {};
        int donatedHeartsCount = 0;
        int maxHeartsCount = 1;
        bool canDonate = false;
    };
    void Setup(const Request& newRequest, Delegate<LifeRequestMessageBubble&> newOnHelp);
    const Request& GetRequest() const { return request; }

    void OnDonated(int earnedCoins);  // the player has given a life
    void OnDonationFailed(const std::string& message);

    void OnHelpClick();
    void OnInfoClick() { infoBubble->SetActive(true); }
    void OnGoClick();

    void Describe(Fields& field) override;

  private:
    void FillProgressBar(int shownCount);

    Ref<TextAdapter> requesterNameText;
    Ref<Image> requesterAvatar;
    Ref<Node> onlineFlag;
    Ref<TextAdapter> countText;
    Ref<Image> progressImage;
    Ref<Button> helpButton;
    Ref<Node> helpButtonErrorParent;
    Ref<Node> infoBubble;
    float fillDuration = 0.5f;  // seconds for each life
    Request request;
    Delegate<LifeRequestMessageBubble&> onHelp;
};

}  // namespace Clan
