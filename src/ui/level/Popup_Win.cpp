/*
 * Shows the coins and the star of a won level and offers the player a way to get more.
 * InternalSetup runs inside Popup_WinBase::Setup; it puts the coins in the bottom row, lowers the
 * counters by what has yet to fly there, and opens the active share offer if there is one. Two
 * frames later Offer picks an advert, a passive share or neither. An advert or share that doubles
 * the coins ends in ShowDoubledCoins, which moves levelCoinReward and the coin counter on
 * together.
 */
#include "ui/level/Popup_Win.h"

#include "ads/AdvertisementPlacementsManager.h"
#include "board/engine/GameplayController.h"
#include "board/engine/LevelEndingSystem.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/ReferralCenter.h"
#include "ui/level/Popup_EndGameActiveShareSegment.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

const Named<Popup_Win, Popup_WinBase> named("Popup_Win");

namespace {

// Null covers both a segment that does not exist and one that is not available, so callers need a
// single check.
template <class Segment>
Ptr<Segment> AvailableShareSegment() {
    const Ptr<Segment> segment = Referrals().GetSegment<Segment>();
    return segment && segment->IsAvailable() ? segment : nullptr;
}

}  // namespace

void Popup_Win::InternalSetup() {
    levelCoinReward.count = Score();
    if (Score() > 0) CreateRewardPresentationAtBottom(levelCoinReward, 0);  // some levels pay none
    // Popup_WinBase lowers the counter only for coins that join others in the row, so the first
    // coins are held back here. A score of 0 changes nothing.
    HoldCoinsBack(levelCoinReward.count);
    if (const Ptr<HudElement> stars = GetHudPresentationController().TryGetHudElement(HudType::Star))
        stars->Counter().SetDelta(-1);  // until the star has flown there
    const bool hasActiveShare = OfferActiveShare();
    // Events load their badges, which come a moment later. Two of them leave no room for an offer.
    DelayCall(Frames(2), [this, hasActiveShare] { Offer(hasActiveShare); });
}

// Only the difference is held back in addition. Going from 50 to 100 lowers the counter by another
// 50, which makes 100 in all, the amount that will fly there.
void Popup_Win::UpdateLevelCoinReward(int amount) {
    const int more = amount - levelCoinReward.count;
    levelCoinReward.count = amount;
    if (const Ptr<BaseRewardPresentation> coins = TryFindBottomRewardPresentation(levelCoinReward))
        coins->UpdatePresentingValue();
    HoldCoinsBack(more);
}

// Until the coins have flown to their counter, it shows what the player had before. Other rewards do the same.
void Popup_Win::HoldCoinsBack(int coins) {
    if (const Ptr<HudElement> counter = GetHudPresentationController().TryGetHudElement(HudType::Coin))
        counter->Counter().AddDelta(-coins);
}

// Lets the star fly into its counter, which has held it back.
void Popup_Win::CollectStar() {
    const Ptr<HudElement> stars = GetHudPresentationController().TryGetHudElement(HudType::Star);
    if (!stars || !star) return;
    constexpr float Duration = 1.1f;
    star->Setup(*stars, 1);
    star->MoveToHud(Duration);
    // The star shrinks to the height of its counter: 40 against 160 gives a scale of 0.25. It
    // takes as long as the flight, so both end together.
    ScaleTo(star->GetNode(), stars->HudPosition().Size().y / star->GetNode().Size().y, Duration);
}

// At most one of the two offers is shown, and the advert goes first. An active share rules out
// only the passive one, not the advert.
void Popup_Win::Offer(bool hasActiveShare) {
    const bool hasRoom = GetHookContainer().HookCounts() <= 1;
    const bool hasAdvert = hasRoom && Adverts().IsAvailable<DoublingLevelCoinRewardAdPlacement>();
    parrotAdvertisementHolder->SetVisible(hasAdvert);
    if (hasAdvert)
        parrotAdvertisementHolder->SetupForWin(Localized("Message/Advertisement/WatchVideoForDoubleReward"),
                                               {*this, &Popup_Win::PlayDoublingAdvert});

    const bool hasShare =
        hasRoom && !hasAdvert && !hasActiveShare && AvailableShareSegment<EndGamePassiveShareSegment>();
    catShareSegmentHolder->SetVisible(hasShare);
    if (hasShare) catShareSegmentHolder->Setup({*this, &Popup_Win::SharePassively});
}

void Popup_Win::PlayDoublingAdvert() {
    auto& adverts = Adverts();
    // The popup may be gone when the advert ends, so the lambda holds a Ref and checks it. The
    // coins are copied at the click, because without the popup they are shown on their own as a
    // reward.
    const auto show = [popup = Ref(*this), coins = FinalLevelScore()] {
        if (popup) return popup->ShowDoubledCoins();
        Rewards::Show(CoinReward(coins), {}, {.delayBeforeClosing = 1});
    };
    adverts.Play<DoublingLevelCoinRewardAdPlacement>(WonLevelArgument(gameplayController, FinalLevelScore()),
                                                     {adverts, show}, {});
}

// Nothing is multiplied here: the final score must already include the extra coins when this is
// called.
void Popup_Win::ShowDoubledCoins() {
    UpdateLevelCoinReward(FinalLevelScore());
    parrotAdvertisementHolder->SetVisible(false);
    Popup_ConfirmBox::Tell(Localized("Message/Advertisement/RewardGetDouble"));
}

void Popup_Win::SharePassively() {
    const auto onShared = [this](const Reward& reward) {
        // Only a DoubleCoinReward changes the coins shown, but the offer disappears after any
        // reward.
        if (As<DoubleCoinReward>(reward)) ShowDoubledCoins();
        catShareSegmentHolder->SetVisible(false);
    };
    // Offer shows the button only after it has found this segment, so it is not checked again.
    Referrals().GetSegment<EndGamePassiveShareSegment>()->Share({*this, onShared}, {});
}

// The offer opens above this popup, and closes once something was shared.
bool Popup_Win::OfferActiveShare() {
    const Ptr<EndGameActiveShareSegment> segment = AvailableShareSegment<EndGameActiveShareSegment>();
    if (!segment) return false;
    const auto share = [this, segment] { segment->Share({*this, &Popup_Win::OnSharedActively}, {}); };
    GameManager::Instance()->OpenPopup<Popup_EndGameActiveShareSegment>(segment->reward.GetReward()->count,
                                                                        Delegate<>(*this, share));
    return true;
}

// Closes the offer first if it is still open, then shows the reward with this popup's counters. An
// EmptyReward shows nothing.
void Popup_Win::OnSharedActively(const Reward& reward) {
    if (const auto offer = GameManager::Instance()->GetPopup<Popup_EndGameActiveShareSegment>()) offer->Close();
    if (!As<EmptyReward>(reward)) Rewards::Show(reward, {}, {.hud = GetHudPresentationController()});
}

// Asks the system anew on each call, unlike Score(), which keeps the number given to Setup.
int Popup_Win::FinalLevelScore() const { return gameplayController->GetSystem<LevelEndingSystem>()->FinalLevelScore(); }

void Popup_Win::Describe(Fields& field) {
    Popup_WinBase::Describe(field);
    field("parrotAdvertisementHolder", parrotAdvertisementHolder);
    field("catShareSegmentHolder", catShareSegmentHolder);
    field("star", star);
    field.Call("CollectStar", &Popup_Win::CollectStar);
}
