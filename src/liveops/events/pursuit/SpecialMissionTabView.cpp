/*
 * Lists the event's missions and the one of the day, and lets the player claim them. The model's
 * Changed signal only marks the tab, and the next visible frame rebuilds all rows from the model.
 * A claim runs from the row through OnClaim() to the model, and then to the overlay with the
 * badges and the place where they start.
 */
#include "kit/ValueType.h"
#include "liveops/events/pursuit/PursuitMissionView.h"
#include "liveops/events/pursuit/TabView.h"
#include "runtime/templates/Template.h"

namespace MissionPursuit {

namespace {

// The missions that last as long as the event, and the special one of the day.
class SpecialMissionTabView : public TabView {
  public:
    bool HasNews() const override { return pursuit->specialMissionTab.HasNews(); }

    void Describe(Fields& field) override;

  protected:
    void OnSetup() override {
        changed = pursuit->specialMissionTab.Changed.Connect(*this, &SpecialMissionTabView::MarkChanged);
    }
    void Render() override;
    void Update() override;

  private:
    void Add(MissionViewable& mission, Node& list);
    void OnClaim(MissionViewable& mission);

    Connection changed;
    Ref<Node> daily;  // hidden if there is no such mission
    Ref<Node> dailyMission;
    Ref<Node> dayTimer;
    Ref<TextAdapter> dayTimerText;
    Ref<Node> missionList;
};

const Named<SpecialMissionTabView, Base> namedSpecialMissionTabView("MissionPursuit.SpecialMissionTabView");

void SpecialMissionTabView::Render() {
    // The loop ends only because DestroyNow() removes the child at once. A delayed removal would
    // leave the count as it is.
    for (const Ref<Node>& list : {dailyMission, missionList})
        while (list->ChildCount() > 0) list->ChildAt(0).DestroyNow();
    const Ptr<MissionViewable> ofTheDay = pursuit->specialMissionTab.DailyMission();
    daily->SetActive(bool(ofTheDay));
    if (ofTheDay) Add(*ofTheDay, *dailyMission);
    for (const Ref<MissionViewable>& mission : pursuit->specialMissionTab.InOrder()) Add(*mission, *missionList);
}

// The click keeps a reference to the mission, not a copy. The rows therefore have to be rebuilt
// after the model has replaced the daily mission.
void SpecialMissionTabView::Add(MissionViewable& mission, Node& list) {
    Template::Find("liveops/pursuit/PursuitMissionView")
        ->Place<PursuitMissionView>(list)
        ->Setup(mission, {*this, [this, &mission] { OnClaim(mission); }});
}

void SpecialMissionTabView::OnClaim(MissionViewable& mission) {
    // Position and badges are read before the claim, since claiming a daily mission from an
    // earlier day replaces it with today's and destroys the object behind `mission`.
    const Vector3 start = GetNode().FindNode(mission.Id())->WorldPosition();
    const int badges = mission.Badges();
    pursuit->specialMissionTab.Claim(mission);
    overlay->Claim("badge", badges, start);
}

void SpecialMissionTabView::Update() {
    TabView::Update();
    // The timer is hidden while a completed mission from an earlier day still waits to be claimed.
    dayTimer->SetActive(pursuit->specialMissionTab.IsDailyRunning());
    dayTimerText->SetText(pursuit->lobby.GetDayRemainedText());
}

void SpecialMissionTabView::Describe(Fields& field) {
    TabView::Describe(field);
    field("daily", daily);
    field("dailyMission", dailyMission);
    field("dayTimer", dayTimer);
    field("dayTimerText", dayTimerText);
    field("missionList", missionList);
}

}  // namespace

}  // namespace MissionPursuit
