/*
 * Compares the real state of the final prize with the state last shown, which `shown` keeps in
 * persistent flags. UpdateAllVisualsToLastShown has to come first, as it draws the lock as the
 * player last saw it, and UpdateLockVisuals can then play the change. In the reverse order the
 * flag would already be new, and the lock would be hidden at once.
 */
#include "liveops/events/seasonpass/lobby/SeasonPassLobbyFinalPrizePresentation.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/seasonpass/SeasonPassRewardBundle.h"

namespace SeasonPass {

const Named<SeasonPassLobbyFinalPrizePresentation, Base> named("SeasonPassLobbyFinalPrizePresentation");

void SeasonPassLobbyFinalPrizePresentation::Setup(const SeasonPassRewardBundle& newPrize,
                                                  SeasonPassLobbyRewardBundlePresentationProfiler newShown,
                                                  Delegate<> newOnPreview) {
    prize = newPrize;
    shown.emplace(std::move(newShown));
    // Flags that are ahead of the prize are cleared, so that its next unlocking is played again.
    shown->ClearOutdated(newPrize);
    onPreview = std::move(newOnPreview);
}

void SeasonPassLobbyFinalPrizePresentation::UpdateLockVisuals() {
    const bool isUnlocked = prize->IsUnlocked();
    // An unchanged state returns here, so the clip plays once for each unlocking.
    if (isUnlocked == shown->isUnlocked.Get()) return;
    if (isUnlocked) lock->Play("1");
    shown->isUnlocked.Set(isUnlocked);
}

void SeasonPassLobbyFinalPrizePresentation::UpdateClaimVisuals() {
    ShowClaim(prize->IsClaimed());
    shown->isClaimable.Set(prize->IsClaimable());
    shown->isClaimed.Set(prize->IsClaimed());
}

void SeasonPassLobbyFinalPrizePresentation::UpdateAllVisualsToLastShown() {
    lock->GetNode().SetActive(!shown->isUnlocked.Get());
    ShowClaim(prize->IsClaimed());
    // UpdateClaimVisuals leaves the sprite alone, so after a claim the chest opens with the next
    // call of this method.
    chest->SetSprite(prize->IsClaimed() ? openSprite : closedSprite);
}

void SeasonPassLobbyFinalPrizePresentation::ShowClaim(bool isClaimed) {
    checkMark->SetActive(isClaimed);
    previewButton->SetActive(!isClaimed);
    hintText->SetActive(!isClaimed);
}

void SeasonPassLobbyFinalPrizePresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("chest", chest);
    field("closedSprite", closedSprite);
    field("openSprite", openSprite);
    field("lock", lock);
    field("checkMark", checkMark);
    field("previewButton", previewButton);
    field("hintText", hintText);
    field("rewardBubbleTransform", rewardBubbleTransform);
    field.Call("ShowPreview", &SeasonPassLobbyFinalPrizePresentation::ShowPreview);
}

}  // namespace SeasonPass
