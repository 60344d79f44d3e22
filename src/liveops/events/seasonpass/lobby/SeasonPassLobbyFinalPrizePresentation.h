#pragma once

#include "liveops/events/seasonpass/lobby/SeasonPassLobbyRewardBundlePresentation.h"

namespace SeasonPass {

// The chest at the end of the track.
class SeasonPassLobbyFinalPrizePresentation : public Base {
  public:
    void Setup(const SeasonPassRewardBundle& newPrize, SeasonPassLobbyRewardBundlePresentationProfiler newShown,
               Delegate<> newOnPreview);

    void UpdateLockVisuals();
    void UpdateClaimVisuals();
    void UpdateAllVisualsToLastShown();  // only the lock; the chest and its check mark are shown as they are now

    void ShowPreview() { onPreview(); }
    Node& RewardBubbleTransform() const { return *rewardBubbleTransform; }

    void Describe(Fields& field) override;

  private:
    void ShowClaim(bool isClaimed);

    Ptr<const SeasonPassRewardBundle> prize;
    std::optional<SeasonPassLobbyRewardBundlePresentationProfiler> shown;
    Delegate<> onPreview;

    Ref<Image> chest;
    std::string closedSprite;
    std::string openSprite;
    Ref<Rig> lock;  // its clip "1" opens it
    Ref<Node> checkMark;
    Ref<Node> previewButton;
    Ref<Node> hintText;
    Ref<Node> rewardBubbleTransform;
};

}  // namespace SeasonPass
