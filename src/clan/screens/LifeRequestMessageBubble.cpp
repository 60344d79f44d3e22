/*
 * Draws one request for lives and animates its progress bar as lives are given. Setup stores the
 * request and starts the bar at the count last shown, which is kept on the device for requests
 * with a message id. A touch on the help button goes to the owner's callback, and the bubble
 * expects OnDonated or OnDonationFailed as the answer. Setup and OnDonated share FillProgressBar,
 * which draws the count, moves the bar and stores what was shown.
 */
#include "clan/screens/LifeRequestMessageBubble.h"

#include <algorithm>
#include <fmt/format.h>

#include "clan/game/ClanAvatarsUtilities.h"
#include "clan/game/ClanErrorUtilities.h"
#include "clan/screens/ClanAnimatedErrorText.h"
#include "clan/screens/Popup_ClanMain.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/ButtonEx.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "social/view/InboxManager.h"

namespace Clan {

namespace {
// One stored number for each message. Callers check for an empty id first, since all requests
// without one would share the same key.
PersistentInt ShownCount(const std::string& messageId) {
    return PersistentInt("LIFE_EXCHANGE_MESSAGE_KEY_" + messageId);
}
}  // namespace

const Named<LifeRequestMessageBubble, Base> named("LifeRequestMessageBubble");

void LifeRequestMessageBubble::Setup(const Request& newRequest, Delegate<LifeRequestMessageBubble&> newOnHelp) {
    request = newRequest;
    onHelp = std::move(newOnHelp);
    if (requesterNameText) requesterNameText->SetText(request.requester.profileName);
    requesterAvatar->SetSprite(
        ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(request.requester.avatar));
    onlineFlag->SetActive(request.requester.isOnline);
    if (helpButton) ButtonEx::SetInteractable(*helpButton, request.canDonate);
    // Without an id nothing was stored, so the present count serves as the shown one and the bar
    // stands still.
    FillProgressBar(request.messageId.empty() ? request.donatedHeartsCount : ShownCount(request.messageId).Get());
}

// Fills the bar from where it stood when the player last saw this request. On a hidden page it stays there, as he would
// not see it move.
void LifeRequestMessageBubble::FillProgressBar(int shownCount) {
    const int count = request.donatedHeartsCount;
    // The lower bound of 1 keeps a maximum of 0 from dividing by zero. The text below still prints
    // the maximum as it came.
    const auto amount = [this](int hearts) { return float(hearts) / float(std::max(request.maxHeartsCount, 1)); };
    countText->SetText(fmt::format("{}/{}", count, request.maxHeartsCount));
    // The start is set at once and only the rest is animated: with 3 of 5 given and 1 seen before,
    // the bar jumps to 0.2 and then runs to 0.6, while the text reads 3/5 from the start.
    progressImage->SetFillAmount(amount(shownCount));
    // Leaving here on a hidden page also skips the storing below, so a later Setup starts from the
    // same old count.
    if (shownCount == count || !IsActive()) return;
    FillTo(*progressImage, amount(count), fillDuration * float(count)).SetEase(Ease::Linear);
    if (!request.messageId.empty()) ShownCount(request.messageId).Set(count);
}

void LifeRequestMessageBubble::OnHelpClick() {
    // Locked before the callback runs, so a second touch can't send another life. Only a failure
    // or a new Setup unlocks it.
    ButtonEx::SetInteractable(*helpButton, false);
    onHelp(*this);
}

void LifeRequestMessageBubble::OnDonated(int earnedCoins) {
    const int before = request.donatedHeartsCount;
    // Counted here without waiting for new data from the server. 4 of 5 becomes 5 and the bar
    // moves from 0.8 to 1; at 5 of 5 the count stays, so nothing moves.
    request.donatedHeartsCount = std::min(before + 1, request.maxHeartsCount);
    FillProgressBar(before);
    if (earnedCoins <= 0) return;
    Template::Find("Moldes/clan/HelpCoin")
        ->Place<ClanAnimatedErrorText>(*helpButtonErrorParent)
        ->Setup(fmt::format("+{}", earnedCoins));
}

void LifeRequestMessageBubble::OnDonationFailed(const std::string& message) {
    ButtonEx::SetInteractable(*helpButton, true);
    ClanErrorUtilities::ShowAnimatedError(message, *helpButtonErrorParent);
}

void LifeRequestMessageBubble::OnGoClick() {
    // The clan popup may not be open, in which case only the inbox is opened.
    if (const auto clan = GameManager::Instance()->GetPopup<Popup_ClanMain>()) clan->Close();
    ServiceLocator::Find<InboxManager>().OpenInboxTab();
}

void LifeRequestMessageBubble::Describe(Fields& field) {
    Base::Describe(field);
    field("requesterNameText", requesterNameText, {.optional = true});
    field("requesterAvatar", requesterAvatar);
    field("onlineFlag", onlineFlag);
    field("countText", countText);
    field("progressImage", progressImage);
    field("helpButton", helpButton, {.optional = true});
    field("helpButtonErrorParent", helpButtonErrorParent, {.optional = true});
    field("infoBubble", infoBubble, {.optional = true});
    field("fillDuration", fillDuration);
    field.Call("OnHelpClick", &LifeRequestMessageBubble::OnHelpClick);
    field.Call("OnInfoClick", &LifeRequestMessageBubble::OnInfoClick);
    field.Call("OnGoClick", &LifeRequestMessageBubble::OnGoClick);
}

}  // namespace Clan
