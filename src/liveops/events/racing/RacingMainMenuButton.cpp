/*
 * Drives the race's button in the main menu. Start looks up the running race and begins two
 * routines that go on side by side: one redraws the button once a second, the other tells once
 * what the last level has brought. The redraw switches the claim, start, timer and rate objects,
 * and the other works on the icon, the notification and the reporter.
 */
#include "kit/ValueType.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/racing/RacingEventController.h"
#include "runtime/interface/Control.h"
#include "runtime/motion/Tween.h"

namespace Racing {

namespace {

// The race's button. While a stage runs it shows the player's place, and otherwise what he can do. Each time the menu
// opens, it shows how far the last level has brought him.
class RacingMainMenuButton : public EventMainMenuButton {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void Jump();
    Routine KeepUpToDate();
    void ShowState();
    bool IsSeen() const { return GameManager::Instance()->IsInTopPopup(GetNode()); }
    Routine ShowLastLevel();
    void ShowNotificationObject(int progress);
    Routine ShowReport();

    Ptr<RacingEventController> race;
    Ref<Node> mainIconObject;
    Ref<Node> rateObject;
    Ref<TextAdapter> rateText;
    Ref<Node> claimButtonObject;
    Ref<Node> startStageButtonObject;
    Ref<Node> timerObject;
    Ref<Node> notificationObject;  // "+1"
    Ref<TextAdapter> notificationText;
    Ref<Node> reporterObject;  // takes the icon's place to say that one step is left
    Ref<Node> reporterBubbleSceneNode;
};

const Named<RacingMainMenuButton, EventMainMenuButton> named("RacingMainMenuButton");

}  // namespace

void RacingMainMenuButton::Start() {
    race = Running<RacingEventController>();  // there is never more than one race at a time
    // Without a race there is no click handler and no routine, so the methods that these start can
    // use the race without a check.
    if (!race) return;
    GetNode().Get<Button>()->Clicked.Add({*this, &RacingMainMenuButton::Jump});
    StartRoutine(KeepUpToDate());
    if (race->stages.server.IsConnected()) StartRoutine(ShowLastLevel());
}

void RacingMainMenuButton::Jump() {
    // A second tap within the 0.4 seconds of a jump first brings the old one to its end, so that
    // two sequences don't pull at the same scale.
    StopMotion(GetNode(), Ending::Completing);
    Sequence().Then(ScaleTo(GetNode(), 1.2f, 0.2f)).Then(ScaleTo(GetNode(), 1, 0.2f));
}

// The opponents race on while the menu is open.
Routine RacingMainMenuButton::KeepUpToDate() {
    while (true) {
        ShowState();
        co_await Seconds(1);
    }
}

void RacingMainMenuButton::ShowState() {
    const RacingStageHandler& stages = race->stages;
    // A prize to claim goes before everything else. Exactly one of the claim, start and timer
    // objects is on. While a stage runs and no prize waits, CanStart is false, so the timer shows
    // together with the place.
    const bool isClaimable = stages.CheckAnyClaimableStage();
    const bool isRunning = !isClaimable && stages.State() == StageState::StageStarted;
    claimButtonObject->SetActive(isClaimable);
    startStageButtonObject->SetActive(!isClaimable && stages.CanStart());
    timerObject->SetActive(!isClaimable && !stages.CanStart());
    rateObject->SetActive(isRunning);
    // GetRate is empty only in StageIdle, which isRunning rules out.
    if (isRunning) rateText->SetText(std::to_string(*stages.GetRate()));
}

// Popups that open with the menu would hide it.
Routine RacingMainMenuButton::ShowLastLevel() {
    co_await Until([this] { return IsSeen(); });
    // The report goes before the number: close to the end, the progress is taken but not shown.
    const int progress = race->stages.TakeLastProgress();
    if (race->stages.IsCloseToEnd())
        co_await ShowReport();
    else if (progress > 0)
        ShowNotificationObject(progress);
}

void RacingMainMenuButton::ShowNotificationObject(int progress) {
    notificationText->SetText("+" + std::to_string(progress));
    notificationObject->SetActive(true);
    // The place must be read before the node goes to zero. The motion also ends at zero, so a
    // second call would take zero for the place; Start leads here at most once.
    const Vector3 place = notificationObject->Position();
    notificationObject->SetPosition({});
    Sequence()
        .Wait(0.5f)
        .Then(MoveTo(*notificationObject, place, 1.5f))
        .Wait(1)
        .Then(MoveTo(*notificationObject, {}, 1.5f))
        .OnComplete({*this, [this] { notificationObject->SetActive(false); }});
}

Routine RacingMainMenuButton::ShowReport() {
    mainIconObject->SetActive(false);
    reporterObject->SetActive(true);
    reporterObject->SetScale(0);
    reporterBubbleSceneNode->SetScale(0);
    co_await ScaleTo(*reporterObject, 1, 0.4f).Ended();
    co_await PunchScale(*reporterObject, 0.15f, 0.4f, 0, 0).Ended();
    co_await Seconds(1);
    // A popup may have opened in the 1.8 seconds since the start (0.4 + 0.4 + 1), and would hide
    // the bubble.
    co_await Until([this] { return IsSeen(); });
    co_await ScaleTo(*reporterBubbleSceneNode, 1, 0.4f).Ended();
    co_await Seconds(3);
    co_await ScaleTo(*reporterBubbleSceneNode, 0, 0.4f).Ended();
    co_await ScaleTo(*reporterObject, 0, 0.4f).Ended();
    reporterObject->SetActive(false);
    mainIconObject->SetActive(true);
}

void RacingMainMenuButton::Describe(Fields& field) {
    EventMainMenuButton::Describe(field);
    field("mainIconObject", mainIconObject);
    field("rateObject", rateObject);
    field("rateText", rateText);
    field("claimButtonObject", claimButtonObject);
    field("startStageButtonObject", startStageButtonObject);
    field("timerObject", timerObject);
    field("notificationObject", notificationObject);
    field("notificationText", notificationText);
    field("reporterObject", reporterObject);
    field("reporterBubbleSceneNode", reporterBubbleSceneNode);
}

}  // namespace Racing
