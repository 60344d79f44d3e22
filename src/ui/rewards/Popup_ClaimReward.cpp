/*
 * Presents rewards as a timed chain: a box opens, the rewards come out one by one, then fly to
 * their counters while the popup fades and closes. Setup prepares the HUD, the list and the grid,
 * and StartPresenting then leads through OnAllPresented, StartClosing and OnFaded to Close. The
 * lists rewards and shown belong together by index. A counter found for a reward is lowered by its
 * count at first, and gets that back from the flying pieces or, if none were sent, in OnClosed.
 */
#include "ui/rewards/Popup_ClaimReward.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/RewardAggregator.h"
#include "economy/Rewards.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Log.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Rig.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/LocalText.h"
#include "shell/framework/Localization.h"
#include "shell/framework/PopupBackgroundPanel.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/rewards/RewardPresentationFactory.h"
#include "ui/rewards/RewardScenarioPlayer.h"
#include "ui/widgets/MultipleTargetGraphicButton.h"
#include "ui/widgets/ScalableGridLayout.h"

const Named<Popup_ClaimReward, GameState> named("Popup_ClaimReward");

namespace {

constexpr float flightOfLastPiece = 3;  // seconds after the popup has faded, with room to spare

// Replaces each bundle by the rewards in it.
RewardList Decomposed(RewardList rewards) {
    // Goes one level deep: what Decompose returns is taken as it is. The order is kept, and the
    // rewards of a bundle stand where the bundle stood.
    RewardList simple;
    for (std::unique_ptr<Reward>& reward : rewards)
        if (const Ptr<const DecomposableReward> bundle = As<DecomposableReward>(*reward))
            std::ranges::move(bundle->Decompose(), std::back_inserter(simple));
        else
            simple.push_back(std::move(reward));
    return simple;
}

// If lives are full after a gift, nobody can tell how many of its lives were added.
bool AreLivesFull() {
    const GameProfiler& player = Profile();
    return player.LifeCount() >= player.GetMaxLifeCount();
}

// Counters are out of view if another popup hides or darkens them, or if a story hides the menu.
bool IsInView(const HudPresentationController& hud) {
    const Ptr<const GameState> owner = hud.GetNode().FindAbove<GameState>();
    if (!owner) return true;
    const Ptr<const CanvasGroup> group = owner->GetNode().Get<CanvasGroup>();
    // An owner whose group takes no touches counts as hidden. One without a group goes on to the
    // check of the popups.
    if (group && !group->IsTouchable()) return false;
    // Relies on the order of the list: what comes before the owner counts as lying over it. Claim
    // popups are passed over, so their own background does not make a counter count as hidden.
    for (const Ref<GameState>& popup : GameManager::Instance()->GetAllPopup<GameState>()) {
        if (popup.Get() == owner) return true;
        if (popup->WantsBackground() && !As<Popup_ClaimReward>(*popup)) return false;
    }
    return true;
}

// `except` may itself cover the counters that are looked for, so then covered ones count, too.
Ptr<HudPresentationController> FindHudInView(Ptr<const HudPresentationController> except = {}) {
    for (const Ref<HudPresentationController>& hud : Scenes::Root().FindAll<HudPresentationController>())
        if (hud.Get() != except && IsInView(*hud) && (except || !hud->IsCovered())) return *hud;
    return nullptr;
}

// Removes the counters after the last piece has arrived, but not while the next popup needs them.
void RemoveLater(HudPresentationController& standByHud) {
    auto& later = ServiceLocator::Find<TimeScheduler>();
    const auto removeUnlessNeeded = [&standByHud] {
        // The next popup may have taken over this HUD in ChooseHud, so the whole wait starts
        // again.
        if (GameManager::Instance()->GetPopup<Popup_ClaimReward>()) return RemoveLater(standByHud);
        const auto remove = [&standByHud] { standByHud.GetNode().Destroy(); };
        if (FindHudInView(standByHud)) return remove();  // it looks the same as the one in view
        FadeTo(*standByHud.GetNode().Get<CanvasGroup>(), 0, 0.4f).OnComplete({standByHud, remove});
    };
    // Drops a removal that is already waiting for this HUD, so that the three seconds count from
    // the latest call.
    later.UnSchedule(standByHud);
    // Bound to the HUD and not to the popup, which may be gone by then.
    later.Schedule(flightOfLastPiece, {standByHud, removeUnlessNeeded});
}

}  // namespace

void Popup_ClaimReward::Setup(RewardList rewardsToPresent, const RewardShowing& newShowing, Delegate<> onComplete) {
    showing = newShowing;
    // Called however the popup closes.
    OnCloseEvent.Add({*this, [this, onComplete] { OnClosed(onComplete); }});
    ShowTitle();
    // Has to come before PlaceRewards, which looks up the counters in this HUD.
    ChooseHud();
    rewards = Decomposed(std::move(rewardsToPresent));
    // Done after the bundles are unpacked, so that their contents are aggregated with the loose
    // rewards.
    if (showing.isAggregated) rewards = RewardAggregator::AggregateRewards(rewards);
    PlaceRewards();
    StartPresenting();
}

void Popup_ClaimReward::ShowTitle() {
    const TitleConfig& title = showing.isPurchase ? purchaseTitle : defaultTitle;
    titleText->SetText(Localized(title.titleTerm));
    titleText->SetArc(static_cast<float>(title.titleArcDegree.GetValue()));
    subTitleText->SetText(showing.subtitle.GetValue());
}

void Popup_ClaimReward::ChooseHud() {
    // The HUD stays null then: PlaceRewards lowers no counter, and StartClosing lets the rewards
    // shrink away.
    if (!showing.fliesToHud) return;
    // A HUD named by the caller comes first, then one in view. If there is neither, a new one is
    // placed on the canvas.
    hud = showing.hud ? showing.hud : Ref(FindHudInView().Get());
    Node& screen = GameManager::Instance()->GetCanvas().GetNode();
    if (!hud) {
        const Ptr<const Template> molde = defaultHudPresentationControllerMolde.Load();
        if (!molde) return;
        hud = molde->Place<HudPresentationController>(screen).Get();
        if (!hud) return;
        CanvasGroup& group = hud->GetNode().AddScript<CanvasGroup>();
        // Starts invisible, as the fade at the end of this method brings it in, and takes no
        // touches, as it will lie over other things.
        group.SetAlpha(0);
        group.SetTouchable(false);
    }
    // Only a HUD directly on the canvas is a stand-by one. Any other belongs to a screen, and must
    // not be raised, faded or removed here.
    if (hud->GetNode().Parent() != screen) return;
    standByHud = hud;  // may belong to the popup before, and be fading out already
    hud->GetNode().SetIndex(screen.ChildCount() - 1);
    // A fade begun by RemoveLater may still be running, and would end by destroying the HUD that
    // is needed again.
    StopMotion(hud->GetNode());
    FadeTo(*hud->GetNode().Get<CanvasGroup>(), 1, popupFadeDuration);
}

void Popup_ClaimReward::PlaceRewards() {
    // The layouts are sorted by size, so the first with enough room is the tightest: of layouts
    // for 3, 6 and 9, four rewards get the one for 6.
    const auto fitting = std::ranges::find_if(presentingLayouts, [this](const PresentingLayoutConfig& layout) {
        return static_cast<std::size_t>(layout.supportedRewardsCount) >= rewards.size();
    });
    if (fitting == presentingLayouts.end())
        LogError(fmt::format("No Layout could be found for rewardsCount: {}", rewards.size()));
    // Too many rewards still get the last layout, so there must be at least one.
    ScalableGridLayout& grid = *(fitting != presentingLayouts.end() ? *fitting : presentingLayouts.back()).grid;
    grid.SetVisible(true);
    for (const std::unique_ptr<Reward>& reward : rewards) {
        // Added before anything is skipped, so that shown[i] belongs to rewards[i] even without a
        // counter.
        Shown& added = shown.emplace_back(Shown{.place = grid.GetNewCell()});
        if (!hud || As<InfiniteReward>(*reward) || (As<LifeReward>(*reward) && AreLivesFull())) continue;
        added.counter = hud->TryGetHudElement(TypeOf(*reward)).Get();
        // The player owns the reward already: after a gift of 50, a counter at 150 shows 100 until
        // the pieces come in.
        if (added.counter) added.counter->Counter().AddDelta(-reward->count);
    }
}

// A Sequence and not a routine: the rewards must arrive even if the popup is hidden for a while.
void Popup_ClaimReward::StartPresenting() {
    rig->Play("open", {.track = 1});
    Sequence presenting;
    presenting.Wait(rewardAppearDelay).Call({*this, &Popup_ClaimReward::OpenBox});
    for (std::size_t i = 0; i < rewards.size(); ++i)
        presenting.Call({*this, [this, i] { Appear(i); }}).Wait(betweenRewardAppearDelay);
    const float appearing = static_cast<float>(rewards.size()) * betweenRewardAppearDelay;
    // Counted from OpenBox, which runs at the same moment as the first Appear. With a confirmation
    // the button ends the wait, so no time for reading is added.
    const float showingTitle = titleAppearDelay + (showing.needsConfirmation ? 0 : popupClosingDelay);
    // Waits for the last reward's move and for the title, whichever takes longer. With the default
    // times and no confirmation, one reward leaves 0.3 + 0.7 - 0.2 = 0.8 seconds; three leave 0.4,
    // so the 0.5 of the move decides.
    presenting.Wait(std::max(rewardsMoveDuration, showingTitle - appearing));
    presenting.OnComplete({*this, &Popup_ClaimReward::OnAllPresented});
}

void Popup_ClaimReward::OpenBox() {
    colorPaperEffectObject->SetActive(true);
    FadeTo(*rewardBox->Get<Graphic>(), 0, rewardBoxFadeDuration).SetDelay(0.3f);
    // A sequence of its own, since a wait in the main one would hold up the rewards.
    Sequence().Wait(titleAppearDelay).Call({*this, [this] {
                                                titleObject->SetActive(true);
                                                rig->Play("title", {.track = 2});
                                            }});
}

void Popup_ClaimReward::Appear(std::size_t index) {
    const auto presentation = RewardPresentationFactory().GenerateRewardPresentation(
        RewardPresentationType::ClaimRewardPopup, *rewards[index], *shown[index].place);
    // The place stays empty then. StartClosing passes over it and leaves its counter set, so
    // OnClosed adds the amount.
    if (!presentation) return;
    shown[index].presentation = *presentation;
    Node& node = presentation->GetNode();
    const auto shift = [this] {
        return Random::Shared().Range(-rewardAppearPositionOffset, rewardAppearPositionOffset);
    };
    // Starts at the box, shifted at random on both axes so that the rewards do not all leave from
    // one point. World coordinates are needed because the node belongs to a grid cell elsewhere.
    node.SetWorldPosition(rewardBox->WorldPosition() + Vector3(shift(), shift()));
    MoveTo(node, {}, rewardsMoveDuration).SetEase(Ease::OutCubic);
    presentation->StartAppearAnimation(0.5f, rewardsMoveDuration, Ease::OutBack);
}

void Popup_ClaimReward::OnAllPresented() {
    // From here the popup waits for OnCloseConfirmationClick, without a time limit.
    if (showing.needsConfirmation)
        closeConfirmationButton->GetNode().SetActive(true);
    else
        StartClosing();
}

void Popup_ClaimReward::StartClosing() {
    // A second call would send the pieces again and add the amounts twice.
    if (std::exchange(isClosing, true)) return;
    closeConfirmationButton->SetInteractable(false);
    for (Shown& one : shown) {
        if (!one.presentation) continue;
        if (hud)
            one.presentation->StartCollectingRewardEffect(*hud);
        else
            one.presentation->StartDisappearingEffect();
        one.counter = {};  // the flying pieces add the amount instead
    }
    DimBelow();
    FadeTo(*canvasGroup, 0, popupFadeDuration).SetEase(Ease::InSine).OnComplete({*this, &Popup_ClaimReward::OnFaded});
}

// The background fades with this popup, and only then moves to the next one. Until then a copy darkens what lies behind
// that one, which would light up otherwise.
void Popup_ClaimReward::DimBelow() {
    const GameManager& screens = *GameManager::Instance();
    for (const Ref<GameState>& popup : screens.GetAllPopup<GameState>()) {
        // Takes the first other popup that wants a background, as one copy is enough.
        if (popup.Get() == this || !popup->WantsBackground()) continue;
        standByBackground = screens.BackgroundPanel()->GetNode().Copy(popup->GetNode());
        // The first child lies behind the popup's own content.
        standByBackground->SetIndex(0);
        Graphic& dimming = *standByBackground->Get<Graphic>();
        // Read before it is set to 0, as the copy has to reach the darkness of the original. It
        // does so in the time in which this popup fades out.
        const float alpha = dimming.Alpha();
        dimming.SetAlpha(0);
        FadeTo(dimming, alpha, popupFadeDuration);
        return;
    }
}

void Popup_ClaimReward::OnFaded() {
    // The wait for the pieces starts now and not after delayBeforeClosing. OnClosed asks again,
    // which then has no effect.
    UpdateHudLater();
    Sequence().Wait(showing.delayBeforeClosing).OnComplete({*this, &Popup_ClaimReward::Close});
}

void Popup_ClaimReward::OnClosed(const Delegate<>& onComplete) {
    // The real background is free for the next popup now, and both together would darken it twice.
    if (standByBackground) standByBackground->Destroy();
    for (std::size_t i = 0; i < shown.size(); ++i)  // rewards of which no piece was sent
        if (shown[i].counter) shown[i].counter->Counter().AddDelta(rewards[i]->count);
    // Takes effect only if the popup was closed before it had faded.
    UpdateHudLater();
    // The caller's delegate is not called here but handed on with the rewards.
    ClaimRewardScenarioPlayer::PlayScenariosFor(rewards, onComplete);
}

// Updates the counters once all pieces have arrived, which may be long after the popup has closed.
void Popup_ClaimReward::UpdateHudLater() {
    if (std::exchange(isHudUpdated, true)) return;
    // The lambda holds the events and not this popup, which may be gone when it runs.
    auto& events = Events();
    const auto update = [&events] { events.Propagate(UpdateGUIEvent()); };
    // Without a HUD no pieces fly, so there is nothing to wait for.
    if (!hud) return update();
    auto& later = ServiceLocator::Find<TimeScheduler>();
    later.Schedule(flightOfLastPiece, {events, update});
    if (standByHud) RemoveLater(*standByHud);
}

void Popup_ClaimReward::TitleConfig::Describe(Fields& field) {
    field("titleTerm", titleTerm);
    field("titleArcDegree", titleArcDegree);
}

void Popup_ClaimReward::PresentingLayoutConfig::Describe(Fields& field) {
    field("supportedRewardsCount", supportedRewardsCount);
    field("grid", grid);
}

void Popup_ClaimReward::Describe(Fields& field) {
    GameState::Describe(field);
    field("defaultTitle", defaultTitle);
    field("purchaseTitle", purchaseTitle);
    field("presentingLayouts", presentingLayouts);
    field("defaultHudPresentationControllerMolde", defaultHudPresentationControllerMolde);
    field("canvasGroup", canvasGroup);
    field("colorPaperEffectObject", colorPaperEffectObject);
    field("rewardBox", rewardBox);
    field("titleObject", titleObject);
    field("titleText", titleText);
    field("subTitleText", subTitleText);
    field("closeConfirmationButton", closeConfirmationButton);
    field("rig", rig);
    field("rewardAppearDelay", rewardAppearDelay);
    field("betweenRewardAppearDelay", betweenRewardAppearDelay);
    field("rewardsMoveDuration", rewardsMoveDuration);
    field("rewardBoxFadeDuration", rewardBoxFadeDuration);
    field("titleAppearDelay", titleAppearDelay);
    field("popupClosingDelay", popupClosingDelay);
    field("popupFadeDuration", popupFadeDuration);
    field("rewardAppearPositionOffset", rewardAppearPositionOffset);
    field.Call("OnCloseConfirmationClick", &Popup_ClaimReward::OnCloseConfirmationClick);
}
