#include "devtools/story/ScenarioPlayer.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/TimeScheduler.h"
#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/selector/Popup_MapItemSelector.h"
#include "map/story/DoneTask.h"
#include "map/story/MapStateScenarioPlayer.h"
#include "map/story/Popup_DialogueBox.h"
#include "map/story/TaskManager.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameManager.h"
#include "social/view/tabs/SocialAlbumTab.h"

const Named<ScenarioPlayerPanel, Base> named("ScenarioPlayerPanel");

void ScenarioPlayer::Start(Delegate<const TaskConfig&> newOnTaskStart) {
    if (isPlaying) return;
    if (!Maps().IsInMap()) return LogError("You are not in Map.");
    onTaskStart = std::move(newOnTaskStart);
    isPlaying = true;
    ScheduleInteraction();
    StartDoingATask();
}

void ScenarioPlayer::Stop() {
    SetPlayingSpeed(1);
    isPlaying = false;
}

void ScenarioPlayer::StartDoingATask() {
    if (!isPlaying) return;
    const TaskManager& tasks = Tasks();
    if (tasks.CurrentTasksList().empty() || tasks.CurrentTasksList().front()->id == tasks.LastTaskId()) return Stop();
    const TaskConfig& task = *tasks.CurrentTasksList().front();
    std::vector<ScenarioItem> story = DoTask(task);
    LogInfo(fmt::format("Starting task{}", task.id));
    onTaskStart(task);
    ServiceLocator::Find<MapStateScenarioPlayer>().PlaySteps(std::to_string(task.id), std::move(story),
                                                             {*this, &ScenarioPlayer::StartDoingATask});
}

// The delay is real time, whatever the speed.
void ScenarioPlayer::ScheduleInteraction() {
    const auto answer = [this] {
        if (!isPlaying) return;
        SetPlayingSpeed(playingSpeed);
        ProcessOneInteraction();
        ScheduleInteraction();
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(interactionDelay * GetPlayingSpeed(), {*this, answer});
}

void ScenarioPlayer::ProcessOneInteraction() const {
    const GameManager& screens = *GameManager::Instance();
    const auto selector = screens.GetPopup<Popup_MapItemSelector>();
    if (selector && selector->IsUserInteractionPossible()) {
        selector->OnSelectableItemButtonClicked(itemIndexToChoose);
        selector->OnConfirmClick(false);
    } else if (const auto dialogue = screens.GetPopup<Popup_DialogueBox>()) {
        dialogue->OnButtonClick();
    } else if (const auto picture = screens.GetPopup<Popup_SocialAlbumPicturePresenter>()) {
        picture->Back();
    }
}

void ScenarioPlayer::SetPlayingSpeed(float speed) {
    playingSpeed = speed;
    Time::SetScale(speed);
}

float ScenarioPlayer::GetPlayingSpeed() { return Time::Scale(); }

void ScenarioPlayerPanel::OnCreated() {
    SetPlayingSpeed(ScenarioPlayer::GetPlayingSpeed());
    SetInteractionDelay(scenarioPlayer.GetInteractionDelay());
}

void ScenarioPlayerPanel::StartPlaying() { scenarioPlayer.Start({*this, &ScenarioPlayerPanel::UpdateInfo}); }

void ScenarioPlayerPanel::UpdateInfo(const TaskConfig& task) {
    infoText->SetText(fmt::format("Current Task: {}", task.id));
}

void ScenarioPlayerPanel::Exit() {
    StopPlaying();
    GetNode().Destroy();
}

void ScenarioPlayerPanel::SetPlayingSpeed(float speed) {
    scenarioPlayer.SetPlayingSpeed(speed);
    speedText->SetText(fmt::format("Speed {}", speed));
}

void ScenarioPlayerPanel::SetInteractionDelay(float seconds) {
    scenarioPlayer.SetInteractionDelay(seconds);
    delayText->SetText(fmt::format("Delay {}", seconds));
}

void ScenarioPlayerPanel::ToggleVisibility() { controls->SetActive(!controls->IsActive()); }

void ScenarioPlayerPanel::Describe(Fields& field) {
    Base::Describe(field);
    field("controls", controls);
    field("infoText", infoText);
    field("speedText", speedText);
    field("delayText", delayText);
    field.Call("StartPlaying", &ScenarioPlayerPanel::StartPlaying);
    field.Call("StopPlaying", &ScenarioPlayerPanel::StopPlaying);
    field.Call("Exit", &ScenarioPlayerPanel::Exit);
    field.Call("SetPlayingSpeed", &ScenarioPlayerPanel::SetPlayingSpeed);
    field.Call("SetInteractionDelay", &ScenarioPlayerPanel::SetInteractionDelay);
    field.Call("SetItemIndexToChoose", &ScenarioPlayerPanel::SetItemIndexToChoose);
    field.Call("ToggleVisibility", &ScenarioPlayerPanel::ToggleVisibility);
}
