/*
 * Plays the popup in which claimed missions yield points and a bar carries them past the chests.
 * RefreshRewards compares the event's total with the bar's target and starts a count if they
 * differ; each step of it goes through SetRewardProgress, which updates chests, bar and text
 * together. The chests therefore follow the points shown, not the total already reached. The
 * placing of the chests and FillAmountAt share one even spacing, so a change to one needs the same
 * change in the other.
 */
#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/minimission/Popup_MiniMissionBase.h"

namespace MiniMissions {

namespace {

// A mission whose points rise from its row when it is claimed.
class InspectorMiniMissionItem : public MiniMissionItem {
  public:
    void PlayClaimAnimation(Delegate<> onPlayed) override {
        // Ends a run that is still under way before the place is read below. A place read halfway
        // would be taken for the resting place, and putBack would leave the points there.
        StopMotion(*claimedPoints, Ending::Completing);
        claimedPoints->SetActive(true);
        const Vector3 place = claimedPoints->AnchoredPosition();
        // Runs after this method has returned, so it holds the place and the delegate by value.
        const auto putBack = [this, place, onPlayed] {
            claimedPoints->SetActive(false);
            claimedPoints->SetAnchoredPosition(place);
            claimedPoints->SetScale(1);
            onPlayed();
        };
        // The last run left the points faded, and putBack does not restore that.
        claimedPoints->Get<CanvasGroup>()->SetAlpha(1);
        FadeTo(*claimedPoints->Get<CanvasGroup>(), claimAnimationFade, claimAnimationDuration).SetEase(Ease::InQuad);
        ScaleTo(*claimedPoints, claimAnimationScale, claimAnimationDuration);
        // All three motions last equally long, so it is enough for this one to report the end.
        MoveTo(*claimedPoints, place + Vector3(0, claimAnimationHeight), claimAnimationDuration, Space::Anchored)
            .OnComplete({*this, putBack});
    }

    void Describe(Fields& field) override {
        MiniMissionItem::Describe(field);
        field("pointsText", pointsText);
        field("claimedPoints", claimedPoints);
        field("claimedPointsText", claimedPointsText);
        field("claimAnimationScale", claimAnimationScale);
        field("claimAnimationHeight", claimAnimationHeight);
        field("claimAnimationFade", claimAnimationFade);
        field("claimAnimationDuration", claimAnimationDuration);
    }

  protected:
    void Render() override {
        MiniMissionItem::Render();
        pointsText->SetText(std::to_string(Points()));
        // The sign is always written: 5 becomes "+5", while pointsText shows "5".
        claimedPointsText->SetText(fmt::format("{:+}", Points()));
    }

  private:
    Ref<TextAdapter> pointsText;
    Ref<Node> claimedPoints;  // inactive
    Ref<TextAdapter> claimedPointsText;
    float claimAnimationScale = 1.25f;
    float claimAnimationHeight = 30;
    float claimAnimationFade = 0;
    float claimAnimationDuration = 0.4f;
};

class InspectorMiniMissionRewardChest : public MiniMissionRewardChest {
  public:
    void Setup(MiniMissionEventController& newEvent, int newReward) override {
        MiniMissionRewardChest::Setup(newEvent, newReward);
        requiredPointsText->SetText(std::to_string(event->Data().rewards.at(reward).requiredPoints));
    }
    void SetState(MiniMissionRewardState newState) override {
        MiniMissionRewardChest::SetState(newState);
        // The price is of no use once the reward has been claimed.
        requiredPoints->SetActive(newState != MiniMissionRewardState::Claimed);
    }

    void Describe(Fields& field) override {
        MiniMissionRewardChest::Describe(field);
        field("requiredPoints", requiredPoints);
        field("requiredPointsText", requiredPointsText);
    }

  private:
    Ref<Node> requiredPoints;
    Ref<TextAdapter> requiredPointsText;
};

// A bar for the points of claimed missions leads past the chests, which can be opened once it reaches them.
class Popup_Inspector : public Popup_MiniMissionBase {
  public:
    void Describe(Fields& field) override {
        Popup_MiniMissionBase::Describe(field);
        field("rewardProgressFill", rewardProgressFill);
        field("progressText", progressText);
        field("rewardProgressAnimationDuration", rewardProgressAnimationDuration);
    }

  protected:
    // Nothing waits for the animation, so the delegate is empty.
    void PlayClaim(int place) override { Row(place).PlayClaimAnimation({}); }
    void RefreshRewards() override;

  private:
    float FillAmountAt(float points) const;
    void SetRewardProgress(float points);

    std::optional<int> targetPoints;  // to which the bar is moving; none before it is first shown
    float shownRewardPoints = 0;
    Tween progress;

    Ref<Image> rewardProgressFill;
    Ref<TextAdapter> progressText;
    float rewardProgressAnimationDuration = 0.5f;
};

const Named<InspectorMiniMissionItem, Base> namedInspectorMiniMissionItem("InspectorMiniMissionItem");
const Named<InspectorMiniMissionRewardChest, Base> namedInspectorMiniMissionRewardChest(
    "InspectorMiniMissionRewardChest");
const Named<Popup_Inspector, GameState> named("Popup_Inspector");

void Popup_Inspector::RefreshRewards() {
    const int points = Event().TotalClaimedPoints();
    // The first time, the bar stands at the total at once, without a count.
    if (!targetPoints) {  // the popup opens
        const float count = static_cast<float>(ChestsCount());
        for (int reward = 0; reward < ChestsCount(); ++reward) {
            // Four chests stand at 0.25, 0.5, 0.75 and 1 of the width, so the last one is at the
            // bar's end.
            const Vector2 place{static_cast<float>(reward + 1) / count, 0.5f};
            Chest(reward).GetNode().SetAnchors(place, place);
        }
        shownRewardPoints = static_cast<float>(points);
    } else if (*targetPoints != points) {
        // The new count starts from the points shown, so a claim during a count bends its course
        // without a jump.
        progress.Stop();
        progress = CountTo(shownRewardPoints, static_cast<float>(points), rewardProgressAnimationDuration,
                           {*this, &Popup_Inspector::SetRewardProgress})
                       .SetRealTime();
    }
    targetPoints = points;
    // Needed even if the points are unchanged, since a chest may have been claimed in the
    // meantime.
    SetRewardProgress(shownRewardPoints);
}

// The chests are evenly spaced, however many points they need.
float Popup_Inspector::FillAmountAt(float points) const {
    // Counts the chests the bar has passed, while from holds the points the last of them needed.
    // The rewards must be in rising order of points.
    float passed = 0;
    float from = 0;
    for (const MiniMissionRewardData& reward : Event().Data().rewards) {
        const float to = static_cast<float>(reward.requiredPoints);
        // With two chests at 10 and 30 points, 20 points give (1 + 10 / 20) / 2 = 0.75, and
        // exactly 10 give 0.5, the first chest's place. The divisor cannot be zero here: points
        // from 0 up have reached from but not to.
        if (points < to) return (passed + (points - from) / (to - from)) / static_cast<float>(ChestsCount());
        ++passed;
        from = to;
    }
    // Points beyond the last chest leave the bar full.
    return 1;
}

// A chest can be claimed once the bar has come to it.
void Popup_Inspector::SetRewardProgress(float points) {
    shownRewardPoints = points;
    int maxPoints = 0;
    for (int reward = 0; reward < ChestsCount(); ++reward) {
        const int required = Event().Data().rewards[reward].requiredPoints;
        maxPoints = std::max(maxPoints, required);
        // The event counts a claim at once, but the bar takes time. While it grows from 10 to 30,
        // a chest for 30 points is shown as locked until the end, and a tap shows its contents.
        const bool isStillAhead = points < static_cast<float>(required);
        const MiniMissionRewardState state = Event().GetRewardState(reward);
        Chest(reward).SetState(
            state == MiniMissionRewardState::Claimable && isStillAhead ? MiniMissionRewardState::Locked : state);
    }
    // Without chests, or if none needs points, there is no scale for bar and text, so both are
    // left as they are.
    if (maxPoints == 0) return;
    rewardProgressFill->SetFillAmount(FillAmountAt(points));
    // The count passes through fractions, so it is rounded: 19.6 of 30 reads "20/30".
    progressText->SetText(fmt::format("{}/{}", std::lrint(points), maxPoints));
}

}  // namespace

}  // namespace MiniMissions
