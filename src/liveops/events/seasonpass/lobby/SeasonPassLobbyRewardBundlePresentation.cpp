/*
 * Shows one reward of the track and remembers in persistent flags what the player has already seen
 * of it. After Setup, UpdateToLastShownState draws from the flags, and UpdateLockVisuals and
 * UpdateClaimVisuals then move on to the bundle's real state and save it. A change made while the
 * view was away can thus be shown when it returns.
 */
#include "liveops/events/seasonpass/lobby/SeasonPassLobbyRewardBundlePresentation.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/seasonpass/SeasonPassRewardBundle.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace SeasonPass {

const Named<SeasonPassLobbyRewardBundlePresentation, Base> named("SeasonPassLobbyRewardBundlePresentation");

namespace {

// Event "A", name "UNLOCK" and place "3" give "SeasonPass_A_REWARD_PRESENTATION_UNLOCK_3". Saved
// flags are found by this text, so a change to it loses them.
PersistentBool Flag(std::string_view eventId, std::string_view name, std::string_view place) {
    return PersistentBool("SeasonPass_" + std::string(eventId) + "_REWARD_PRESENTATION_" + std::string(name) + "_" +
                          std::string(place));
}

}  // namespace

SeasonPassLobbyRewardBundlePresentationProfiler::SeasonPassLobbyRewardBundlePresentationProfiler(
    std::string_view eventId, std::string_view place)
    : isUnlocked(Flag(eventId, "UNLOCK", place)),
      isClaimable(Flag(eventId, "CLAIMABLE", place)),
      isClaimed(Flag(eventId, "CLAIMED", place)) {}

void SeasonPassLobbyRewardBundlePresentationProfiler::ClearData() const {
    for (const PersistentBool* flag : {&isUnlocked, &isClaimable, &isClaimed}) flag->Set(false);
}

// Flags are lowered here but not raised: a state newly reached must count as unseen until the
// Update methods show it.
void SeasonPassLobbyRewardBundlePresentationProfiler::ClearOutdated(const SeasonPassRewardBundle& bundle) const {
    if (isUnlocked.Get() && !bundle.IsUnlocked()) isUnlocked.Set(false);
    // Checks IsPassed, not IsClaimable, so a passed reward keeps the flag even if it cannot be
    // claimed at present.
    if (isClaimable.Get() && !bundle.IsPassed()) isClaimable.Set(false);
    if (isClaimed.Get() && !bundle.IsClaimed()) isClaimed.Set(false);
}

void SeasonPassLobbyRewardBundlePresentation::Setup(const SeasonPassRewardBundle& newBundle,
                                                    SeasonPassLobbyRewardBundlePresentationProfiler newShown,
                                                    Delegate<> newOnClaim, Delegate<> newOnPreview) {
    bundle = newBundle;
    shown.emplace(std::move(newShown));
    shown->ClearOutdated(newBundle);
    onClaim = std::move(newOnClaim);
    onPreview = std::move(newOnPreview);
    // An empty bundle gets no view and `reward` stays null, hence the test in
    // OverrideRewardPresentation.
    if (!bundle->IsEmpty())
        reward =
            RewardPresentationFactory()
                .GenerateRewardPresentation(RewardPresentationType::BottomValue, bundle->GetReward(), *rewardParent)
                .Get();
}

void SeasonPassLobbyRewardBundlePresentation::OverrideRewardPresentation(const Node& molde) {
    if (reward) reward->SetVisible(false);
    molde.Copy(*rewardParent).SetActive(true);
}

void SeasonPassLobbyRewardBundlePresentation::UpdateToLastShownState() {
    const bool isClaimable = shown->isClaimable.Get();
    ShowClaim(isClaimable, shown->isClaimed.Get(), !isClaimable);
    // The lock is hidden only if its opening has been shown before. Otherwise UpdateLockVisuals
    // still needs it for the clip.
    lock->GetNode().SetActive(!shown->isUnlocked.Get());
}

void SeasonPassLobbyRewardBundlePresentation::UpdateClaimVisuals() {
    const bool isClaimable = bundle->IsClaimable(), isClaimed = bundle->IsClaimed();
    ShowClaim(isClaimable, isClaimed, !isClaimable && !isClaimed);
    if (shown->isClaimable.Get() != isClaimable) shown->isClaimable.Set(isClaimable);
    if (shown->isClaimed.Get() != isClaimed) shown->isClaimed.Set(isClaimed);
}

// Rewards that the player gets without a tap have no button.
void SeasonPassLobbyRewardBundlePresentation::ShowClaim(bool isClaimable, bool isClaimed, bool canPreview) {
    claimButton->SetActive(isClaimable && !bundle->IsAutoClaim());
    checkMark->SetActive(isClaimed);
    previewButton->SetActive(canPreview);
    // Claimed comes first, so a claimed reward gets its own sprite even if `isClaimable` is set
    // too. An unlocked reward that is neither still has the locked sprite.
    card->SetSprite(isClaimed ? claimedSprite : isClaimable ? reachedSprite : lockedSprite);
}

void SeasonPassLobbyRewardBundlePresentation::UpdateLockVisuals() {
    const bool isUnlocked = bundle->IsUnlocked();
    // Without a change there is nothing to play. Locking again saves the flag but plays no clip.
    if (isUnlocked == shown->isUnlocked.Get()) return;
    if (isUnlocked) lock->Play("1");
    shown->isUnlocked.Set(isUnlocked);
}

void SeasonPassLobbyRewardBundlePresentation::OnClaimClick() {
    onClaim();
    // Reads the bundle after `onClaim`, so a claim that succeeded within that call shows its check
    // mark at once.
    UpdateClaimVisuals();
}

void SeasonPassLobbyRewardBundlePresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("card", card);
    field("lockedSprite", lockedSprite);
    field("reachedSprite", reachedSprite);
    field("claimedSprite", claimedSprite);
    field("previewButton", previewButton);
    field("claimButton", claimButton);
    field("lock", lock);
    field("checkMark", checkMark);
    field("rewardParent", rewardParent);
    field("rewardBubbleParent", rewardBubbleParent);
    field.Call("OnClaimClick", &SeasonPassLobbyRewardBundlePresentation::OnClaimClick);
    field.Call("ShowPreview", &SeasonPassLobbyRewardBundlePresentation::ShowPreview);
}

}  // namespace SeasonPass
