/*
 * Builds the view of one tutorial from its config, by copying sample nodes into a common layout
 * node, so that panels, corners and pointers move and shrink together. Setup has to be called
 * after the popup opens, and LateUpdate then keeps the layout with its target. On closing, the
 * content leaves the popup and fades by itself, and the static `leaving` lets the next tutorial
 * take over its darkness.
 */
#include "ui/tutorial/Popup_Tutorial.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <set>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/widgets/NarrowScreenFrame.h"

const Named<Popup_Tutorial, GameState> namedTutorial("Popup_Tutorial");
const Named<Popup_GameMainLoopTutorial, GameState> namedGameMainLoopTutorial("Popup_GameMainLoopTutorial");

namespace {

constexpr float acceptablePositionOffset = 5;
constexpr float FadeDuration = 0.15f;
constexpr Vector2 ScreenEdge{700, 315};  // from its middle; panels that reach it extend beyond the edge of any screen

// Angles run counterclockwise: a hand that points down, turned by 90, points right. None is
// treated like Down.
float AngleOf(TutorialPointer::Dir dir) {  // the sample points down
    switch (dir) {
        case TutorialPointer::Dir::Up:
            return 180;
        case TutorialPointer::Dir::Right:
            return 90;
        case TutorialPointer::Dir::Left:
            return 270;
        default:
            return 0;
    }
}

}  // namespace

void Popup_Tutorial::OnCreated() {
    // If the last tutorial has faded to 0.6, this one starts at 0.6 and the old content goes at
    // once. Otherwise the two dark layers would lie over each other, or the screen would flash
    // between them.
    if (leaving) {
        content->SetAlpha(leaving->Alpha());
        leaving->GetNode().Destroy();
    }
    FadeTo(*content, 1, FadeDuration);
    Input::Appear(GetNode());  // a tap that was meant for the screen below must not end it unread
    OnCloseEvent.Add({*this, &Popup_Tutorial::FadeAway});
}

void Popup_Tutorial::FadeAway() {
    leaving = content;
    // Moved up to the popup's parent, so that it can outlast the popup while it fades.
    content->GetNode().SetParent(*GetNode().Parent());
    content->SetTouchable(false);
    FadeTo(*content, 0, FadeDuration);
    // Destroyed when the fade is over, unless the next tutorial does so earlier.
    content->GetNode().Destroy(FadeDuration);
}

void Popup_Tutorial::Setup(const TutorialConfig& tutorialConfig, Delegate<> newOnTouchCancelClick) {
    // Kept as a copy, because Follow reads it in every frame and the methods below use it as well.
    // Until it is set, the target's name is empty and Follow does nothing.
    config = tutorialConfig;
    Align();
    const std::string& term = config.dialogueLocalizedString;
    Say(term.empty() ? "" : Localized(term), config.dialoguePosition, *dialogueRectTransform, *dialogueText);
    Say(config.neighborhoodMessage, config.dialoguePosition, *ncDialogueTransform, *ncDialogueText);
    AddPanels(config.darkRects, *darkImageSample);
    // Works from the dark rectangles alone, as the other panels are not seen and need no rounded
    // corners.
    RoundOpenings();
    AddPanels(config.noAlphaRects, *noAlphaImageSample);
    for (const TutorialPointer& pointer : config.tutorialPointers) AddPointer(pointer);
    touchCancelSceneNode->SetActive(config.touchCancel);
    onTouchCancelClick = std::move(newOnTouchCancelClick);
}

void Popup_Tutorial::Align() {
    Node& layout = *alignParentRectTransform;
    if (config.align != TutorialConfig::Align::Center) {
        // Both anchors lie on the middle of one edge, x = 0 for the left and x = 1 for the right,
        // so positions count from that edge. A centered layout keeps the anchors it has.
        const Vector2 side{config.align == TutorialConfig::Align::Right ? 1.f : 0.f, 0.5f};
        layout.SetAnchors(side, side);
    }
    // Read after the anchors are set, since the position is relative to them.
    restingPosition = layout.AnchoredPosition();
    targetPosition = config.expectingPosition;
    if (const auto scaled = As<BoardScaled>(GameManager::Instance()->CurrentState())) {
        const bool isAboutBoard = config.align == TutorialConfig::Align::Center;
        // With a board scale of 0.8 and a side scale of 0.5, a centered layout gets 0.8 and one at
        // the side 0.4. If Follow finds a target, it replaces this scale, so it has to come last.
        layout.SetScale(scaled->BoardScale() * (isAboutBoard ? 1 : scaled->SideScale()));
    }
    Follow();
}

// The target may still be on its way, as the menu's buttons are when it opens.
void Popup_Tutorial::Follow() {
    if (config.targetObjectName.empty()) return;
    // The search is repeated in each frame until the object exists, and again if the reference
    // becomes empty.
    if (!target) {
        target = Scenes::FindNode(config.targetObjectName).Get();
        if (!target) return;
        alignParentRectTransform->SetScale(NarrowScreenFrame::ScaleAround(*target));
    }
    // Nothing is moved while the target stands where it was last seen. At first that is the
    // expected position.
    if (!config.hasDynamicPosition || target->WorldPosition() == targetPosition) return;
    targetPosition = target->WorldPosition();
    const float scale = alignParentRectTransform->Scale().x;
    // Keeps the planned distance between layout and target, shrunk by the scale. With an expected
    // x of 100, a base x of 20 and the target at 130, the layout goes to 130 - 80 = 50 at scale 1,
    // and to 130 - 40 = 90 at scale 0.5.
    const Vector3 place = targetPosition - (config.expectingPosition - config.baseAlignPosition) * scale;
    // A difference of up to 5 counts as being in place, and the layout then returns to its resting
    // position.
    if ((place - config.baseAlignPosition).Flat().Length() > acceptablePositionOffset)
        alignParentRectTransform->SetWorldPosition(place);
    else
        alignParentRectTransform->SetAnchoredPosition(restingPosition);
}

void Popup_Tutorial::Say(std::string text, Vector2 position, Node& box, TextAdapter& shown) {
    box.SetActive(!text.empty());
    // Line breaks are written in the text as a backslash and an n. Each pair becomes a real line
    // break, which can't form a new pair, so the loop ends.
    for (std::size_t place; (place = text.find("\\n")) != text.npos;) text.replace(place, 2, "\n");
    shown.SetText(text);
    // Keeps the box within the popup's width. At a width of 1000 and a box of 600 there is room
    // for 200, so an x of 350 becomes 200. A box wider than the popup gets 0 and is centered; a
    // negative room would give clamp an invalid range.
    const float room = std::max((GetNode().Size().x - box.Size().x) / 2, 0.f);  // to each side
    box.SetAnchoredPosition({std::clamp(position.x, -room, room), position.y});
}

void Popup_Tutorial::AddPanels(const std::vector<Rect>& places, const Node& sample) {
    for (const Rect& place : places) {
        Node& panel = sample.Copy(*alignParentRectTransform);
        panel.SetActive(true);
        // A side at or past the screen edge is moved out to twice its distance. A panel at x = 400
        // with width 600 spans 100 to 700. Its right side moves to 1400 and its left side stays at
        // 100, which gives a middle of 750 and a width of 1300.
        const auto reach = [](float side, float edge) { return side < edge ? side : 2 * side; };  // outer sides only
        const float left = -reach(place.width / 2 - place.x, ScreenEdge.x);
        const float right = reach(place.x + place.width / 2, ScreenEdge.x);
        const float bottom = -reach(place.height / 2 - place.y, ScreenEdge.y);
        const float top = reach(place.y + place.height / 2, ScreenEdge.y);
        panel.SetAnchoredPosition({(left + right) / 2, (bottom + top) / 2});
        panel.SetSizeDelta({right - left, top - bottom});
    }
}

// An opening has a corner wherever three of the four quarters around a panel's corner are dark.
void Popup_Tutorial::RoundOpenings() {
    const auto isDark = [this](Vector2 place) {
        return std::ranges::any_of(config.darkRects, [place](const Rect& dark) {
            // A point on the very edge of a rectangle is not inside it, so the checks below look
            // one unit away from the corner.
            return std::abs(place.x - dark.x) < dark.width / 2 && std::abs(place.y - dark.y) < dark.height / 2;
        });
    };
    const std::array<Vector2, 4> quarters = {{{1, 1}, {-1, 1}, {-1, -1}, {1, -1}}};
    // A set, because panels that meet share corners, and each place must get one copy at most.
    std::set<std::pair<float, float>> corners;
    for (const Rect& dark : config.darkRects)
        for (const Vector2 side : quarters)
            corners.emplace(dark.x + side.x * dark.width / 2, dark.y + side.y * dark.height / 2);
    for (const auto [x, y] : corners) {
        const Vector2 place{x, y};
        const auto isOpen = [&](Vector2 quarter) { return !isDark(place + quarter); };
        // Three open quarters are the outer corner of a single panel, two are usually a straight
        // edge, and none is all dark.
        if (std::ranges::count_if(quarters, isOpen) != 1) continue;
        Node& corner = cornerSample->Copy(*alignParentRectTransform);
        corner.SetAnchoredPosition(place);
        // The quarters are listed counterclockwise from the upper right, so the index gives the
        // number of quarter turns. An opening to the upper right is the sample's own case, with
        // angle 0, and one to the upper left has index 1 and gets 90. Changing the order of the
        // list would turn the corners wrongly.
        corner.SetAngle(90 * static_cast<float>(std::ranges::find_if(quarters, isOpen) - quarters.begin()));
    }
}

void Popup_Tutorial::AddPointer(const TutorialPointer& pointer) {
    Node& hand = pointerSample->Copy(*alignParentRectTransform);
    hand.SetActive(true);
    hand.SetAnchoredPosition(pointer.position);
    hand.SetAngle(AngleOf(pointer.dir));
}

void Popup_Tutorial::OnTouchCancel() {
    const std::vector<Ref<Node>> touched = Input::ObjectsAt(Input::Position());
    const auto isPanel = [this](const Ref<Node>& node) { return node->IsWithin(*alignParentRectTransform); };
    // Decided before the callback, which may close the tutorial and take its panels away. The tap
    // is passed on only afterwards.
    const bool goesOn = config.touchGoesOn && std::ranges::none_of(touched, isPanel);
    onTouchCancelClick();
    if (goesOn) Input::PassTapOn();
}

void Popup_Tutorial::Describe(Fields& field) {
    GameState::Describe(field);
    field("content", content);
    field("touchCancelSceneNode", touchCancelSceneNode);
    field("pointerSample", pointerSample);
    field("darkImageSample", darkImageSample);
    field("cornerSample", cornerSample);
    field("noAlphaImageSample", noAlphaImageSample);
    field("dialogueRectTransform", dialogueRectTransform);
    field("dialogueText", dialogueText);
    field("ncDialogueTransform", ncDialogueTransform);
    field("ncDialogueText", ncDialogueText);
    field("alignParentRectTransform", alignParentRectTransform);
    field.Call("OnTouchCancel", &Popup_Tutorial::OnTouchCancel);
}

// This popup is not a TutorialPopup, so the transition controller treats it like an ordinary one.
void Popup_GameMainLoopTutorial::OnCreated() { continueButton->Clicked.Add({*this, &GameState::Close}); }

void Popup_GameMainLoopTutorial::Describe(Fields& field) {
    GameState::Describe(field);
    field("continueButton", continueButton);
}
