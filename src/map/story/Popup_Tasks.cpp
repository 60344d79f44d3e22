#include "map/story/Popup_Tasks.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <numeric>

#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "analytics/StoryEvents.h"
#include "devtools/options/DevelopmentToolSettings.h"
#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "map/story/MapStateScenarioPlayer.h"
#include "map/story/StoryMenu.h"
#include "map/story/StorySkipper.h"
#include "map/story/TaskManager.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/transitions/TransitionEffectController.h"
#include "ui/tutorial/TutorialManager.h"

const Named<TaskInfoPresenter, Base> namedRow("TaskInfoPresenter");
const Named<Popup_Tasks, GameState> named("Popup_Tasks");

namespace {

constexpr float StarFlight = 0.7f;  // seconds
constexpr float FillSpeed = 0.15f;  // of the whole bar, per second
constexpr int FirstSkippableDay = 3;
constexpr int LastTaskOfDayOne = 19;
// The id of a task, and the tutorial that follows its story.
constexpr std::array TutorialsAfterTasks = {std::pair(1, 4), std::pair(2, 72), std::pair(3, 73)};
constexpr int LastTaskBeforeLooks = 5, TutorialOnLooks = 22;

int StarsForTheDay() {
    const TaskManager::TaskList left = Tasks().GetAllTasksOfCurrentDay();
    return std::accumulate(left.begin(), left.end(), 0,
                           [](int stars, const TaskConfig* task) { return stars + task->requiremnetStars; });
}

bool IsThere(TasksPage page) {
    return page == TasksPage::Tasks || !ServiceLocator::Find<TasksPopupPages>().MoldesOf(page).empty();
}

bool CanCompleteTheDay() {
    const TaskManager::TaskList& current = Tasks().CurrentTasksList();
    return Tasks().CurrentDay() >= FirstSkippableDay && Profile().StarCount() >= StarsForTheDay() && !current.empty() &&
           current.front()->id != Tasks().LastTaskOfDay();
}

// This tutorial comes only once, and points at no button. So touches are blocked until it opens: whoever began a level
// before that would never see it.
void ExplainLooks() {
    Popup_TouchDisabler& touchDisabler = *GameManager::Instance()->OpenPopup<Popup_TouchDisabler>();
    const Delegate<> unblock(touchDisabler, &GameState::Close);
    if (!Tutorials().CheckThenShowTutorial(TutorialOnLooks, MenuReturnDuration, {}, unblock)) unblock();
}

// Reports the end of the first day, and shows new players what they can do next.
void OnStoryEnded(int taskId) {
    if (taskId == LastTaskOfDayOne) AnalyticsManager::SendEvent(AnalyticsData_DayOne_End());
    if (!ServiceLocator::Has<TutorialManager>()) return;
    if (taskId == LastTaskBeforeLooks) return ExplainLooks();
    const auto found = std::ranges::find(TutorialsAfterTasks, taskId, &std::pair<int, int>::first);
    if (found != TutorialsAfterTasks.end()) Tutorials().CheckThenShowTutorial(found->second, MenuReturnDuration);
}

void KeepStory(int taskId, const std::vector<ScenarioItem>& story) {
    MapStateScenarioPlayer& player = ServiceLocator::Find<MapStateScenarioPlayer>();
    const auto play = [&player, taskId, story] {
        player.PlaySteps(std::to_string(taskId), story, {player, [taskId] { OnStoryEnded(taskId); }});
    };
    ServiceLocator::Find<StoryMenu>().Keep({player, play});
}

}  // namespace

void TaskInfoPresenter::Setup(const TaskConfig& task, Delegate<TaskInfoPresenter&> onDoneClick) {
    taskConfig = &task;
    OnDoneClick = std::move(onDoneClick);
    // Testers tell the tasks apart by their ids.
    const std::string name = task.GetLocalizedTaskName();
    labelText->SetText(DevelopmentToolSettings::AreToolsEnabled() ? fmt::format("{} : {}", name, task.id) : name);
    requrementStarsCountText->SetText(std::to_string(task.requiremnetStars));
    iconImage->SetSprite(task.iconSpriteResource.resourcePath);
}

void TaskInfoPresenter::OnDoneButtonClick() { OnDoneClick(*this); }

void TaskInfoPresenter::PlayDoneAnimation() {
    ScaleTo(*doButtonSceneNode, 0, 0.15f).SetEase(Ease::InQuad);
    doneGraphic->SetActive(true);
    doneGraphic->SetScale(0);
    ScaleTo(*doneGraphic, 1, 0.35f).SetDelay(0.1f).SetEase(Ease::OutBack);
}

void TaskInfoPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("starTransform", starTransform);
    field("labelText", labelText);
    field("requrementStarsCountText", requrementStarsCountText);
    field("iconImage", iconImage);
    field("doneGraphic", doneGraphic);
    field("doButtonSceneNode", doButtonSceneNode);
    field.Call("OnDoneButtonClick", &TaskInfoPresenter::OnDoneButtonClick);
}

void Popup_Tasks::Setup(Delegate<Outcome> newOnOutcome) {
    onOutcome = std::move(newOnOutcome);
    AnalyticsManager::SendEvent(AnalyticsData_TaskAction_ManagerOpen());
    starCountText->SetText(std::to_string(Profile().StarCount()));
    UpdateTasks();
    ShowProgress(Tasks().GetDoneTaskProgressValue());
    SetupGifts();
    SetupTabs();
}

void Popup_Tasks::SetupTabs() {
    int count = 0;
    for (int page = 0; page < int(tabButtons.size()); ++page) {
        const Ref<Button>& button = tabButtons[std::size_t(page)];
        const bool isThere = IsThere(TasksPage(page));
        button->GetNode().SetActive(isThere);
        button->Clicked.Add({*this, [this, page] { OpenPage(TasksPage(page)); }});
        const std::string& mark = ServiceLocator::Find<TasksPopupPages>().MarkOf(TasksPage(page));
        if (const Ptr<const Template> molde = mark.empty() ? nullptr : Template::Find(mark))
            molde->Place(button->GetNode());
        count += isThere;
    }
    tabs->SetActive(count > 1);
    OpenPage(TasksPage::Tasks);
}

void Popup_Tasks::OpenPage(TasksPage page) {
    if (!IsThere(page)) return;
    Node& opened = *pages.at(std::size_t(page));
    dayText->SetText(Localized(titles.at(std::size_t(page)), Tasks().CurrentDay()));
    if (opened.ChildCount() == 0)
        for (const std::string& path : ServiceLocator::Find<TasksPopupPages>().MoldesOf(page))
            if (const Ptr<const Template> molde = Template::Find(path)) molde->Place(opened);
    for (std::size_t i = 0; i < pages.size(); ++i) {
        const bool isOpen = pages[i].Get() == &opened;
        pages[i]->SetActive(isOpen);
        tabButtons.at(i)->GetNode().SetScale(isOpen ? 1.12f : 0.88f);
    }
    for (Node& content : opened.Children())
        if (const Ptr<TasksPopupPage> told = content.Get<TasksPopupPage>()) told->OnPageOpened();
}

void Popup_Tasks::UpdateTasks() {
    const TaskManager::TaskList& current = Tasks().CurrentTasksList();
    const bool isOver = current.size() == 1 && current.front()->id == Tasks().LastTaskId();
    noMoreTasks->SetActive(isOver);
    const Ptr<const Template> molde = Template::Find("Moldes/map/TaskInfoPresenter");
    if (!isOver && molde)
        for (const TaskConfig* task : current)
            molde->Place<TaskInfoPresenter>(*taskInfosParentTransform)->Setup(*task, {*this, &Popup_Tasks::OnDoClick});
    AddOtherRows();
    const bool canComplete = CanCompleteTheDay();
    completeAllDayTasksButton->SetActive(canComplete);
    if (canComplete) {  // the list ends above the button
        Node& list = *taskInfosParentTransform->Parent();
        list.SetHeight(list.Size().y - completeAllDayTasksButton->Size().y);
    }
    completeAllDayTasksButtonStarCountText->SetText(std::to_string(StarsForTheDay()));
}

void Popup_Tasks::AddOtherRows() {
    std::vector<std::string> moldes = ServiceLocator::Find<TasksPopupPages>().MoldesOf(TasksPage::Tasks);
    moldes.insert(moldes.begin(), "Moldes/map/TaskPopupAdsButton");
    moldes.emplace_back("Moldes/ads/TasksCampaign");
    moldes.emplace_back("Moldes/ads/TasksBanner");
    for (const std::string& path : moldes)
        if (const Ptr<const Template> molde = Template::Find(path)) molde->Place(*taskInfosParentTransform);
}

void Popup_Tasks::SetupGifts() {
    for (const DayGiftData& gift : Tasks().GetCurrentDayConfig().giftsData) {
        const float progress = Tasks().GetProgressValueFor(Tasks().Task(gift.task));
        if (progress <= Tasks().GetDoneTaskProgressValue()) continue;
        const Ptr<const Template> molde =
            Template::Find(progress < 1 ? "Moldes/map/DayGift" : "Moldes/map/EndOfDayGift");
        if (!molde) continue;
        Node& icon = *molde->Place(*giftsParent);
        icon.SetAnchors({progress, 0.5f}, {progress, 0.5f});
        const auto showRewards = [&icon, &gift] {
            GameManager::Instance()->OpenPopup<Popup_RewardBubble>(icon, gift.GetRewards());
        };
        icon.Find<Button>()->Clicked.Add({icon, showRewards});
    }
}

void Popup_Tasks::ShowProgress(float value) {
    sliderFill->SetFillAmount(value);
    progressPercentText->SetText(Localized("Misc/Percent", int(value * 100)));
}

void Popup_Tasks::LeaveForStars() {
    std::exchange(onOutcome, {})(Outcome::NeedsStars);
    Back();
}

void Popup_Tasks::OnDoClick(TaskInfoPresenter& row) {
    for (const int tutorial : DoTaskTutorials)
        if (ServiceLocator::Has<TutorialManager>()) Tutorials().CheckAndHideTutorial(tutorial);
    const TaskConfig& task = row.Task();
    if (Profile().StarCount() < task.requiremnetStars) {
        AnalyticsManager::SendEvent(AnalyticsData_TaskAction_Failed(task.taskString, task.id));
        return Popup_ConfirmBox::Tell(Localized("Message/Tasks/NotEnoughStar"), {*this, &Popup_Tasks::LeaveForStars});
    }
    std::exchange(onOutcome, {})(Outcome::DoesTask);
    if (const auto opened = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>()) touchDisabler = *opened;
    // Nothing can be touched until the window closes by itself.
    closeButton->SetInteractable(false);
    completeAllDayTasksButton->Get<Button>()->SetInteractable(false);
    for (const Ref<Button>& other : taskInfosParentTransform->FindAll<Button>())
        if (!other->GetNode().IsWithin(row.GetNode())) other->SetInteractable(false);
    DoneTask done = PayForTask(task);
    KeepStory(task.id, done.story);
    AnalyticsManager::SendEvent(AnalyticsData_TaskAction_Done(task.taskString, task.id));
    starCountText->SetText(std::to_string(Profile().StarCount()));
    const float progress = Tasks().GetDoneTaskProgressValue();
    // After the day's last task there is no progress, as the next day has begun. The bar fills to the end instead.
    StartRoutine(Celebrate(row, std::move(done.gift), progress > 0 ? progress : 1));
}

Routine Popup_Tasks::Celebrate(TaskInfoPresenter& row, RewardList gift, float progress) {
    const Ref<TaskInfoPresenter> doneRow = row;
    starMover->SetActive(true);
    MoveTo(*starMover, row.StarTransform().WorldPosition(), StarFlight, Space::World).SetEase(Ease::InOutQuad);
    co_await Seconds(StarFlight);
    starMover->SetActive(false);
    doneRow->PlayDoneAnimation();
    co_await Seconds(0.5f);
    const float filled = sliderFill->FillAmount();
    CountTo(filled, progress, std::max(progress - filled, 0.f) / FillSpeed, {*this, &Popup_Tasks::ShowProgress});
    co_await Seconds(1);
    if (touchDisabler) touchDisabler->Close();
    const auto play = [this] { StartRoutine(PlayStory()); };
    if (gift.empty())
        play();
    else
        Rewards::Show(gift, {*this, play}, {.delayBeforeClosing = 1});
}

// A message may have come meanwhile. Below the story, nobody could close it. If it leads the player away, the screen
// darkens, and the story waits for the next menu.
Routine Popup_Tasks::PlayStory() {
    while (GameManager::Instance()->CurrentPopup() != this || Scenes::Find<BaseTransitionEffectController>())
        co_await Frames(1);
    StoryMenu& menu = ServiceLocator::Find<StoryMenu>();
    Close();
    menu.PlayKept();
}

void Popup_Tasks::CompleteAllCurrentDayTasks() {
    StorySkipper& skipper = ServiceLocator::Find<StorySkipper>();
    const auto gifts = std::make_shared<RewardList>();
    const auto showGifts = [gifts] {
        const auto tellOfSuccess = [] {
            const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/SkipScenario/Success"),
                                                            Localized("UI/General/Nice")};
            GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true);
        };
        Rewards::Show(*gifts, {ServiceLocator::Find<StorySkipper>(), tellOfSuccess});
    };
    *gifts = skipper.SkipScenariosOfTasksRange({skipper, showGifts});
}

void Popup_Tasks::Back() {
    AnalyticsManager::SendEvent(AnalyticsData_TaskAction_ManagerClose());
    std::exchange(onOutcome, {})(Outcome::Left);
    GameState::Back();
}

void Popup_Tasks::Describe(Fields& field) {
    GameState::Describe(field);
    field("closeButton", closeButton);
    field("tabs", tabs);
    field("tabButtons", tabButtons);
    field("pages", pages);
    field("titles", titles);
    field("dayText", dayText);
    field("progressPercentText", progressPercentText);
    field("starCountText", starCountText);
    field("sliderFill", sliderFill);
    field("giftsParent", giftsParent);
    field("starMover", starMover);
    field("taskInfosParentTransform", taskInfosParentTransform);
    field("noMoreTasks", noMoreTasks);
    field("completeAllDayTasksButton", completeAllDayTasksButton);
    field("completeAllDayTasksButtonStarCountText", completeAllDayTasksButtonStarCountText);
    field.Call("CompleteAllCurrentDayTasks", &Popup_Tasks::CompleteAllCurrentDayTasks);
    field.Call("LeaveForStars", &Popup_Tasks::LeaveForStars);
}
