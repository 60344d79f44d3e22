/*
 * Fills a bubble for one reward, puts it above the touched node and closes it when the track
 * around that node moves. Setup decides between three looks: the message with a preview button,
 * with the parts of the reward, or alone. The order of its steps matters, because Place needs the
 * size that the bubble gets from its content when the layout is rebuilt.
 */
#include "liveops/events/seasonpass/lobby/Popup_SeasonPassLobbyBubblePresentation.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "runtime/interface/ScrollView.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/rewards/RewardPresentationFactory.h"
#include "ui/rewards/RewardScenarioPlayer.h"
#include "ui/widgets/ShrinkToWidth.h"

namespace SeasonPass {

const Named<Popup_SeasonPassLobbyBubblePresentation, GameState> named("Popup_SeasonPassLobbyBubblePresentation");

void Popup_SeasonPassLobbyBubblePresentation::Setup(std::string_view message, const Reward& newReward,
                                                    const Node& anchor, bool isCycling,
                                                    Delegate<> newOnPreviewFinished) {
    // The bubble keeps its own copy, since OnPreviewClick needs the reward after Setup has
    // returned.
    reward = newReward.Clone();
    onPreviewFinished = std::move(newOnPreviewFinished);
    messageText->SetText(message);
    // A reward that cannot be decomposed leaves `parts` empty and so shows neither a preview nor
    // parts.
    if (const Ptr<const DecomposableReward> bundle = As<DecomposableReward>(*reward)) parts = bundle->Decompose();
    // The first part alone decides whether there is a preview.
    const bool hasPreview = !parts.empty() && parts.front()->GetComponent<RewardPresentationPreviewScenarioComponent>();
    previewButton->SetActive(hasPreview);
    if (hasPreview || parts.size() < 2)
        rewardParent->SetActive(false);
    else
        ShowParts(isCycling);
    Layout::Rebuild(*bubble);
    Place(anchor);
    Popup_RewardBubble::LetTouchesThrough(*this, anchor);
    if (const Ptr<ScrollView> view = anchor.FindAbove<ScrollView>()) StartRoutine(CloseWithMoving(*view->Content()));
}

// The track may still be coming to rest from the swipe that led to the reward. ScrollView::Moved would not do here: the
// lobby disables the view while it moves the track itself.
Routine Popup_SeasonPassLobbyBubblePresentation::CloseWithMoving(Ref<Node> track) {
    co_await Seconds(0.3f);
    // The track can be destroyed during the wait. Its place is noted only afterwards, so earlier
    // movement does not count.
    if (!track) co_return;
    co_await Until([track, place = track->Position()] { return track && track->Position() != place; });
    Close();
}

void Popup_SeasonPassLobbyBubblePresentation::ShowParts(bool isCycling) {
    const RewardPresentationFactory factory;
    // Parts without a view are skipped, so `partViews` can be shorter than `parts`.
    for (const std::unique_ptr<Reward>& part : parts)
        if (const auto view =
                factory.GenerateRewardPresentation(RewardPresentationType::OnOverValue, *part, *rewardParent))
            partViews.push_back(*view);
    if (!isCycling) return ShrinkToWidth(*rewardParent, rewardParent->Size().x);
    // A single view needs no cycling, and with none at all Cycle would take a remainder by zero.
    if (partViews.size() > 1) StartRoutine(Cycle());
}

Routine Popup_SeasonPassLobbyBubblePresentation::Cycle() {
    for (std::size_t current = 0;; current = (current + 1) % partViews.size()) {
        for (std::size_t i = 0; i < partViews.size(); ++i) partViews[i]->SetVisible(i == current);
        partViews[current]->UpdatePresentingValue();
        co_await Seconds(1);
    }
}

// Places the bubble above what was touched, but not beyond the edges of the screen.
void Popup_SeasonPassLobbyBubblePresentation::Place(const Node& anchor) {
    const Rect touched = anchor.LocalRect();
    bubble->SetWorldPosition(anchor.World() * Vector3(touched.Center().x, touched.Top()));
    const Vector2 screen = GetNode().Size(), size = bubble->Size();
    // How far the bubble may move from the middle of the screen to either side: a screen of 1080
    // and a bubble of 400 give 340. A bubble wider than the screen gets 0, as std::clamp must not
    // have a lower bound above the upper one.
    const float room = std::max((screen.x - size.x) / 2, 0.f);
    const Vector3 place = bubble->Position();
    const float x = std::clamp(place.x, -room, room);
    bubble->SetPosition({x, std::min(place.y, screen.y / 2 - size.y * (1 - bubble->Pivot().y))});
    // Moves the tail against the shift of the bubble, so that it still points at what was touched:
    // if x goes from 500 to 340, the tail moves by 160.
    tail->SetAnchoredPosition(tail->AnchoredPosition() + Vector3(place.x - x, 0));
}

void Popup_SeasonPassLobbyBubblePresentation::OnPreviewClick() {
    PreviewRewardScenarioPlayer::PlayScenariosFor(*reward, onPreviewFinished);
}

void Popup_SeasonPassLobbyBubblePresentation::Describe(Fields& field) {
    GameState::Describe(field);
    field("bubble", bubble);
    field("tail", tail);
    field("messageText", messageText);
    field("rewardParent", rewardParent);
    field("previewButton", previewButton);
    field.Call("OnPreviewClick", &Popup_SeasonPassLobbyBubblePresentation::OnPreviewClick);
}

}  // namespace SeasonPass
