/*
 * Fills the clan's rows in the inbox and passes their taps on. A donation's row gets its data and
 * callback from Setup. A tap on it remembers the button's place and calls back, and the one who
 * handles it answers on the row with an error, or above the inbox with the lives received. The row
 * for messages only passes its tap on.
 */
#include "clan/inbox/InboxElements.h"

#include <fmt/format.h>

#include "clan/game/ClanAvatarsUtilities.h"
#include "clan/game/ClanErrorUtilities.h"
#include "clan/screens/ClanAnimatedErrorText.h"
#include "foundation/platform/TextEx.h"
#include "kit/ValueType.h"
#include "runtime/templates/Template.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/widgets/ShrinkToWidth.h"

namespace Clan {

const Named<ClanDonationInboxElement, Base> namedDonation("ClanDonationInboxElement");
const Named<ClanMessageInboxElement, Base> namedMessage("ClanMessageInboxElement");

void ClanDonationInboxElement::Setup(const Donation& donation, Delegate<> newOnDonationConsumeRequested) {
    onDonationConsumeRequested = std::move(newOnDonationConsumeRequested);
    donorsMainText->SetText(
        Localized("Clan/Inbox/Donation/DonationMessage", TextEx::AsWritten(donation.lastDonorName)));
    // The list has one entry for each life, so a donor who has given two is in it twice. Two lives
    // from one donor and one from another make "3" and three avatars.
    totalAvailableLivesAmountText->SetText(std::to_string(donation.donors.size()));
    for (const User& donor : donation.donors) {
        // Copies are added and none are removed, so an element should be set up once.
        Node& avatar = donorAvatarMolde->GetNode().Copy(*donorsAvatarsContainer);
        avatar.SetActive(true);
        avatar.Get<Image>()->SetSprite(ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(donor.avatar));
    }
    // Has to follow the loop, as the avatars must be there before they can be fitted to the
    // container's width.
    ShrinkToWidth(*donorsAvatarsContainer, donorsAvatarsContainer->Size().x);
}

void ClanDonationInboxElement::OnConsumeClick() {
    // Stored before the callback, which reads it at once to know where the animation is to start.
    touchedPlace = consumeButton->WorldPosition();
    onDonationConsumeRequested();
}

// Plays above the inbox, as its elements are made anew meanwhile.
void ClanDonationInboxElement::PlayReceivedDonationsAnimation(Vector3 place, int receivedDonationsCount) {
    Node& screen = GameManager::Instance()->GetCanvas().GetNode();
    // Uses the animated error text for good news too: three lives show as "+3". Its parent is the
    // canvas, so the place has to be in world coordinates.
    const auto lives = Template::Find("Moldes/clan/inbox/ReceivedLives")->Place<ClanAnimatedErrorText>(screen);
    lives->GetNode().SetWorldPosition(place);
    lives->Setup(fmt::format("+{}", receivedDonationsCount));
}

void ClanDonationInboxElement::ShowAnimatedError(const std::string& error) {
    ClanErrorUtilities::ShowAnimatedError(error, *errorParent);
}

void ClanDonationInboxElement::Describe(Fields& field) {
    Base::Describe(field);
    field("donorsAvatarsContainer", donorsAvatarsContainer);
    field("donorAvatarMolde", donorAvatarMolde);
    field("donorsMainText", donorsMainText);
    field("totalAvailableLivesAmountText", totalAvailableLivesAmountText);
    field("consumeButton", consumeButton);
    field("errorParent", errorParent);
    // Makes the method callable by this name from the authored element, so the name must stay the
    // same on both sides.
    field.Call("OnConsumeClick", &ClanDonationInboxElement::OnConsumeClick);
}

void ClanMessageInboxElement::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("OnClick", &ClanMessageInboxElement::OnClick);
}

}  // namespace Clan
