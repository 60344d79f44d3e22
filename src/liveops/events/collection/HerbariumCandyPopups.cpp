/*
 * Fills the popups of a collection with what its controller says; they read the event and never
 * change it. Setup has to be called after a popup is opened, since it supplies the event that the
 * timers ask. The introduction shows the main prize, and the progress popup shows the stash, the
 * extra reward with its countdown, and a row of steps copied from one template. Rewards are
 * fetched from the step data for display only.
 */
#include "liveops/events/collection/HerbariumCandyPopups.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/collection/HerbariumCandyLiveOpsEventControllerBase.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/rewards/RewardPresentationFactory.h"
#include "ui/widgets/ShrinkToWidth.h"

namespace Collection {

const Named<Popup_HerbariumCandyIntro, GameState> namedIntro("Popup_HerbariumCandyIntro");
const Named<Popup_HerbariumCandyProgress, GameState> namedProgress("Popup_HerbariumCandyProgress");
const Named<HerbariumCandyStep, Base> namedStep("HerbariumCandyStep");

namespace {

RewardList PartsOf(const Reward& reward) {
    // A bundle is split so that each part can be shown by itself. Any other reward is cloned,
    // because the list owns its entries and the caller keeps the original.
    if (const auto bundle = As<DecomposableReward>(reward)) return bundle->Decompose();
    RewardList one;
    one.push_back(reward.Clone());
    return one;
}

}  // namespace

void Popup_HerbariumCandy::Describe(Fields& field) {
    // Derived popups call this method in turn; without that they would lose the timer and the info
    // popup.
    GameState::Describe(field);
    field("eventTimer", eventTimer);
    field("infoPopup", infoPopup);
    field.Call("OpenInfoPopup", &Popup_HerbariumCandy::OpenInfoPopup);
    field.Call("CloseInfoPopup", &Popup_HerbariumCandy::CloseInfoPopup);
}

// --- The introduction

void Popup_HerbariumCandyIntro::Setup(const HerbariumCandyLiveOpsEventControllerBase& newEvent) {
    event = newEvent;
    eventTimer->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
    // The main prize is the normal reward of the last step. There is at least one step, as the
    // controller refuses data without any.
    rewards = PartsOf(*event->EventSteps().back().GetNormalReward());
    for (const std::unique_ptr<Reward>& reward : rewards)
        RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::BottomValue, *reward,
                                                               *mainPrize);
    // Done after the loop, because the width depends on all parts.
    ShrinkToWidth(*mainPrize, mainPrize->Size().x);
}

void Popup_HerbariumCandyIntro::OpenLevelInfo() {
    Close();
    // The level info needs the menu for its callback, so without a menu the popup just closes.
    if (const Ptr<MainMenu> menu = MainMenu::Instance())
        LevelInfoOpener::TryToOpenLevelInfo({*menu, &MainMenu::UpdateGui});
}

void Popup_HerbariumCandyIntro::Describe(Fields& field) {
    Popup_HerbariumCandy::Describe(field);
    field("mainPrize", mainPrize);
    field.Call("OpenLevelInfo", &Popup_HerbariumCandyIntro::OpenLevelInfo);
}

// --- A step

void HerbariumCandyStep::Setup(const StagedEventStep& step, int index, State state) {
    // Kept in the member because OnClick needs it later.
    reward = step.GetNormalReward();
    const bool isPassed = state == State::Passed;
    // A passed step keeps the sheet of the template.
    if (!isPassed) sheet->SetSprite(state == State::Current ? currentSheet : lockedSheet);
    stepNumberTextAdapter->SetText(std::to_string(index + 1));
    find->GetNode().SetActive(isPassed);
    claimedIconTransform->SetActive(isPassed);
    lockIconTransform->SetActive(!isPassed);
    // The pictures repeat if there are more steps than pictures: with 5 of them, index 7 shows
    // number 2. The list must not be empty, or the remainder has no value.
    if (isPassed) find->SetSprite(finds.at(index % finds.size()));
    RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::BottomValue, *reward,
                                                           isPassed ? *claimedItemContainer : *rewardItemContainer);
}

void HerbariumCandyStep::OnClick() {
    const RewardList parts = PartsOf(*reward);
    // A single reward can already be seen on the step, so a step still ahead explains itself with
    // a text. Bundles and passed steps list their contents. The claimed icon serves as the record
    // of the state given to Setup.
    if (parts.size() > 1 || claimedIconTransform->IsActive())
        GameManager::Instance()->OpenPopup<Popup_RewardBubble>(GetNode(), parts);
    else
        GameManager::Instance()->OpenPopup<Popup_RewardBubble>(GetNode(), Localized(bubbleTerm));
}

void HerbariumCandyStep::Describe(Fields& field) {
    Base::Describe(field);
    field("sheet", sheet);
    field("currentSheet", currentSheet);
    field("lockedSheet", lockedSheet);
    field("find", find);
    field("finds", finds);
    field("rewardItemContainer", rewardItemContainer);
    field("claimedItemContainer", claimedItemContainer);
    field("lockIconTransform", lockIconTransform);
    field("claimedIconTransform", claimedIconTransform);
    field("stepNumberTextAdapter", stepNumberTextAdapter);
    field("bubbleTerm", bubbleTerm);
    field.Call("OnClick", &HerbariumCandyStep::OnClick);
}

// --- All steps

void Popup_HerbariumCandyProgress::Setup(const HerbariumCandyLiveOpsEventControllerBase& newEvent) {
    event = newEvent;
    eventTimer->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
    const int items = event->StashedItemsCount(), needed = event->CurrentStep().needingItemCount;
    progressBarText->SetText(fmt::format("{}/{}", items, needed));
    // The bar's offset is taken as the margin on both sides: a parent 400 wide and an offset of 10
    // leave 380.
    const float full = progressBarParentRectTransform->Size().x - 2 * progressBarRectTransform->AnchoredPosition().x;
    // With 15 of 20 items, a full width of 380 becomes 285. The limit matters after the last step,
    // when the stash may hold more than the step needed.
    const Vector2 size(full * std::min(float(items) / float(needed), 1.f), progressBarRectTransform->Size().y);
    ResizeTo(*progressBarRectTransform, size, progressBarAnimationDuration);
    ShowQuickReward();
    ShowSteps();
}

void Popup_HerbariumCandyProgress::ShowQuickReward() {
    maniaReward = event->CurrentStep().GetManiaReward();
    if (maniaReward)
        RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::OnOverValue, *maniaReward,
                                                               *quickReward);
    quickTimer->StartTimer({*this, &Popup_HerbariumCandyProgress::QuickTimeLeft});
    // Called at once so that the box is right from the start. Before Setup there is no
    // maniaReward, so Update hides the box without asking the event.
    Update();
}

TimeSpan Popup_HerbariumCandyProgress::QuickTimeLeft() const {
    // The extra reward cannot outlast the event: with two hours left for the step but 30 minutes
    // for the event, the countdown shows 30 minutes.
    return std::min(event->GetRewardManiaRemainedTime(), event->Data().GetRemainedTime());
}

// The countdown stands still while it is hidden, so it cannot notice that a clock that ran ahead was set right.
void Popup_HerbariumCandyProgress::Update() { quick->SetActive(maniaReward && QuickTimeLeft() > TimeSpan()); }

// Puts the current step into the middle, except near the ends of the row.
void Popup_HerbariumCandyProgress::ShowSteps() {
    using enum HerbariumCandyStep::State;
    Node& row = *steps->Content();
    Ref<Node> current;
    const int count = int(event->EventSteps().size());
    // Once everything is passed, the count equals the number of steps. Holding it at the last
    // index makes sure that the loop finds a current step.
    const int passed = std::min(event->PassedStepsCount(), count - 1);
    for (int i = 0; i < count; ++i) {
        Node& step = progressRewardItemMolde->GetNode().Copy(row);
        step.SetActive(true);
        step.Get<HerbariumCandyStep>()->Setup(event->EventSteps()[i], i,
                                              i < passed    ? Passed
                                              : i == passed ? Current
                                                            : Locked);
        if (i == passed) current = step;
    }
    // The copies change the width of the row, which is read right below, so the layout cannot
    // wait.
    Layout::Rebuild(row);
    const float view = steps->GetNode().Size().x, beyond = row.Size().x - view;
    // The whole row fits into the view, and the division below would have no sensible result.
    if (beyond <= 0) return;
    // Counts all children of the row, not just the copies, and takes them as equally wide. In a
    // row of 1500 with 15 children, the middle of index 7 lies at 750.
    const float middle = row.Size().x * (float(current->Index()) + 0.5f) / float(row.ChildCount());
    steps->SetPosition({0, 0});
    // The place runs from 0 at the left end to 1 at the right. With a view of 500, a middle of 750
    // gives (750 - 250) / 1000 = 0.5, while 150 gives a negative value that becomes 0.
    CountTo(0, std::clamp((middle - view / 2) / beyond, 0.f, 1.f), progressBarAnimationDuration,
            {*steps, [this](float place) { steps->SetPosition({place, 0}); }});
}

void Popup_HerbariumCandyProgress::Describe(Fields& field) {
    Popup_HerbariumCandy::Describe(field);
    field("progressBarParentRectTransform", progressBarParentRectTransform);
    field("progressBarRectTransform", progressBarRectTransform);
    field("progressBarText", progressBarText);
    field("steps", steps);
    field("progressRewardItemMolde", progressRewardItemMolde);
    field("quick", quick);
    field("quickReward", quickReward);
    field("quickTimer", quickTimer);
    field("progressBarAnimationDuration", progressBarAnimationDuration);
}

}  // namespace Collection
