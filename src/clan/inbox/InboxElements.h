#pragma once

#include "clan/client/ModelsContainer.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace Clan {

// Lives from other players, which the player can take.
class ClanDonationInboxElement : public Base {
  public:
    void Setup(const Donation& donation, Delegate<> newOnDonationConsumeRequested);
    Vector3 TouchedPlace() const { return touchedPlace; }
    static void PlayReceivedDonationsAnimation(Vector3 place, int receivedDonationsCount);
    void ShowAnimatedError(const std::string& error);
    void OnConsumeClick();

    void Describe(Fields& field) override;

  private:
    Ref<Node> donorsAvatarsContainer;
    Ref<Image> donorAvatarMolde;  // inactive, to be copied
    Ref<TextAdapter> donorsMainText;
    Ref<TextAdapter> totalAvailableLivesAmountText;
    Ref<Node> consumeButton;
    Ref<Node> errorParent;
    Vector3 touchedPlace;  // kept from the touch, as popups move while others open and close above them
    Delegate<> onDonationConsumeRequested;
};

// A message with a button.
class ClanMessageInboxElement : public Base {
  public:
    void Setup(Delegate<> newOnClick) { onClick = std::move(newOnClick); }
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onClick;
};

}  // namespace Clan
