#pragma once

#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/ResourceAssets.h"
#include "runtime/interface/Control.h"
#include "runtime/motion/Rig.h"
#include "ui/rewards/BaseRewardPresentation.h"

namespace SeasonPass {

class SeasonPassRewardBundle;

// How a reward looked when the player was last in the lobby. The next visit starts from there.
struct SeasonPassLobbyRewardBundlePresentationProfiler {
    // The place is "3_FREE", "3_PREMIUM" or "_FINAL_REWARD".
    SeasonPassLobbyRewardBundlePresentationProfiler(std::string_view eventId, std::string_view place);
    void ClearData() const;
    // Clears what is not true of the bundle. This happens if another player came further on this phone, before the
    // present one restored his game.
    void ClearOutdated(const SeasonPassRewardBundle& bundle) const;

    PersistentBool isUnlocked;
    PersistentBool isClaimable;
    PersistentBool isClaimed;
};

// One reward of a step. It shows a lock, a button to claim it, or a check mark.
class SeasonPassLobbyRewardBundlePresentation : public Base {
  public:
    void Setup(const SeasonPassRewardBundle& newBundle, SeasonPassLobbyRewardBundlePresentationProfiler newShown,
               Delegate<> newOnClaim, Delegate<> newOnPreview);
    void OverrideRewardPresentation(const Node& molde);  // another picture in place of the reward's own

    void UpdateToLastShownState();
    void UpdateClaimVisuals();
    void UpdateLockVisuals();

    void OnClaimClick();
    void ShowPreview() { onPreview(); }
    Node& RewardBubbleParent() const { return *rewardBubbleParent; }

    void Describe(Fields& field) override;

  private:
    void ShowClaim(bool isClaimable, bool isClaimed, bool canPreview);

    Ptr<const SeasonPassRewardBundle> bundle;
    std::optional<SeasonPassLobbyRewardBundlePresentationProfiler> shown;
    Delegate<> onClaim;
    Delegate<> onPreview;

    Ref<Image> card;
    std::string lockedSprite;
    std::string reachedSprite;
    std::string claimedSprite;
    Ref<Node> previewButton;
    Ref<Node> claimButton;
    Ref<Rig> lock;  // its clip "1" opens it
    Ref<Node> checkMark;
    Ref<Node> rewardParent;
    Ref<Node> rewardBubbleParent;
    Ref<BaseRewardPresentation> reward;
};

}  // namespace SeasonPass
