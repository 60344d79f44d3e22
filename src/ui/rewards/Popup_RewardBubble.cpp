/*
 * Shows rewards or words in a bubble that points at a node. Both forms of Setup fill in the
 * content and then call PointAt, which shrinks the bubble to fit, places it above or below the
 * target and keeps it on the screen. LetTouchesThrough cuts the cover down to the target, and
 * starts a routine that closes the bubble at a touch elsewhere.
 */
#include "ui/rewards/Popup_RewardBubble.h"

#include <algorithm>

#include "economy/RewardAggregator.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "ui/rewards/RewardPresentationFactory.h"
#include "ui/widgets/ShrinkToWidth.h"

namespace {
constexpr float Margin = 8;  // keeps the bubble's edge visible at the edge of the screen
constexpr float Shadow = 3;  // height of the shadow below the bubble; the upper edge has none
}  // namespace

const Named<Popup_RewardBubble, GameState> named("Popup_RewardBubble");

void Popup_RewardBubble::Setup(const Node& target, const RewardList& rewardsToShow) {
    // Cloned, as the caller keeps its list and the presentations refer to the rewards while the
    // bubble is open.
    rewards = RewardAggregator::CloneRewards(rewardsToShow);
    const RewardPresentationFactory factory;
    for (const std::unique_ptr<Reward>& reward : rewards)
        factory.GenerateRewardPresentation(RewardPresentationType::OnOverValue, *reward, *container);
    PointAt(target);
}

void Popup_RewardBubble::Setup(const Node& target, std::string_view words) {
    wordsText->GetNode().SetActive(true);
    wordsText->SetText(words);
    PointAt(target);
}

void Popup_RewardBubble::LetTouchesThrough(GameState& bubble, const Node& target) {
    Node& cover = *bubble.GetNode().FindNode("background");
    // With both anchors in one point, the size below is absolute and not relative to the parent.
    cover.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    // Converts the target's size to the bubble's units: 100 units at scale 2 become 400 in a
    // bubble at scale 0.5.
    cover.SetSize(target.Size() * (target.WorldScale().x / bubble.GetNode().WorldScale().x));
    cover.SetWorldPosition(target.World() * Vector3(target.LocalRect().Center()));
    bubble.StartRoutine(CloseWithTouchElsewhere(bubble));
}

// Takes the Ref by value, since the routine goes on after its caller has returned.
Routine Popup_RewardBubble::CloseWithTouchElsewhere(Ref<GameState> bubble) {
    const auto isTouchedElsewhere = [bubble] {
        if (!Input::WentDown(0)) return false;
        const std::vector<Ref<Node>> touched = Input::ObjectsAt(Input::Position());
        // Only the first object hit decides, and a touch that hits nothing counts as elsewhere.
        return touched.empty() || !touched.front()->IsWithin(bubble->GetNode());
    };
    co_await Until(isTouchedElsewhere);
    bubble->Close();
}

void Popup_RewardBubble::PointAt(const Node& target) {
    const Vector2 frame = container->Parent()->Size();
    ShrinkToWidth(*container, frame.x);
    const float scale = container->Scale().x;
    const Vector2 size = container->Size() * scale;
    const Rect touched = target.LocalRect();
    container->SetWorldPosition(target.World() * Vector3(touched.Center().x, touched.Top()));
    // Heights count from the middle of the frame: at y 300, with height 200 and pivot 0, the top
    // is at 500, too high for a frame of 960.
    if (container->Position().y + size.y * (1 - container->Pivot().y) > frame.y / 2) {  // no room above
        container->SetPivot({0.5f, 1 - container->Pivot().y});
        container->SetWorldPosition(target.World() * Vector3(touched.Center().x, touched.y));
        tail->SetAnchors({0.5f, 1}, {0.5f, 1});
        // Mirrors the tail to the upper edge, less the shadow: 5 units above the lower anchor
        // becomes 3 - 5 = -2 at the upper one.
        tail->SetAnchoredPosition(Vector3(0, Shadow) - tail->AnchoredPosition());
        tail->SetAngle(-tail->Angle());
    }
    const Vector3 place = container->Position();
    // A frame of 600 and a bubble of 400 leave 92 to each side. The lower limit of 0 keeps the
    // range for clamp valid and centres a bubble that is too wide.
    const float room = std::max((frame.x - size.x) / 2 - Margin, 0.f);
    const float x = std::clamp(place.x, -room, room);
    container->SetPosition({x, place.y});
    // Moves the tail back by what the bubble was shifted, so that it still points at the target. A
    // shift of 58 is 116 in a container at scale 0.5.
    tail->SetAnchoredPosition(tail->AnchoredPosition() + Vector3((place.x - x) / scale, 0));
}

void Popup_RewardBubble::Describe(Fields& field) {
    GameState::Describe(field);
    field("wordsText", wordsText);
    field("container", container);
    field("tail", tail);
}
