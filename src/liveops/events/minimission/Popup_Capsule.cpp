/*
 * Plays the stage popup in which claiming a mission shoots down its duck. ShowStage covers the
 * screen with snow and starts SwitchOver, which after a pause puts up the ducks, the rows and the
 * guns of the shown stage. A claim runs from the row's shot through the duck's fall to OnDuckDown,
 * which moves on to the event's current stage when no fall is pending. These steps end at
 * different times, so each carries the number of the view it began in and does nothing once that
 * is out of date.
 */
#include <algorithm>
#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/minimission/Popup_MiniMissionBase.h"
#include "runtime/interface/ReadingOrder.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/motion/Rig.h"

namespace MiniMissions {

namespace {

// There are three looks, numbered from 1. The stages take them in turn.
int LookOf(int stage) { return stage % 3 + 1; }

// A mission with a water pistol, which is fired when the mission is claimed.
class CapsuleMiniMissionItem : public MiniMissionItem {
  public:
    void SetupGuns(int stage) {
        // Stages 0, 1 and 2 get skins "1", "2" and "3", and stage 3 gets "1" again.
        gun->SetSkin(std::to_string(LookOf(stage)));
        gun->Play("idle", {.loop = true});
    }
    void PlayClaimAnimation(Delegate<> onPlayed) override {
        gun->Play("shoot", {}, std::move(onPlayed));
        // Queued behind the shot, so that the gun returns to its resting loop.
        gun->Queue("idle", 0, {.loop = true});
    }

    void Describe(Fields& field) override {
        MiniMissionItem::Describe(field);
        field("gun", gun);
    }

  private:
    Ref<Rig> gun;
};

// A reward with a mark for each mission of its stage.
class CapsuleMiniMissionRewardChest : public MiniMissionRewardChest {
  public:
    void Setup(MiniMissionEventController& newEvent, int newReward) override {
        MiniMissionRewardChest::Setup(newEvent, newReward);
        // There may be more rewards than stages. Those beyond the last stage have no missions to
        // mark.
        if (reward >= event->StagesCount()) return;
        for (std::size_t mission = 0; mission < event->MissionsOf(reward).size(); ++mission)
            missionIndicatorMolde->Copy(*missionIndicators).SetActive(true);
    }
    void SetState(MiniMissionRewardState newState) override {
        MiniMissionRewardChest::SetState(newState);
        // Goes by the marks that Setup made, in the order of the missions. A reward without a
        // stage has none, so its missions are never asked for.
        for (std::size_t mission = 0; mission < missionIndicators->ChildCount(); ++mission)
            missionIndicators->ChildAt(mission).ChildAt(0).SetActive(
                event->MissionsOf(reward).at(mission)->IsClaimed());
    }

    void Describe(Fields& field) override {
        MiniMissionRewardChest::Describe(field);
        field("missionIndicators", missionIndicators);
        field("missionIndicatorMolde", missionIndicatorMolde);
    }

  private:
    Ref<Node> missionIndicators;
    Ref<Node> missionIndicatorMolde;  // inactive; its child is the mark
};

// Shows a duck on television for each mission. Once all ducks of a stage have fallen, the next stage comes on.
class Popup_Capsule : public Popup_MiniMissionBase {
  public:
    // Selects the stage that is already shown.
    void TvButton() { SelectStage(ShownStage()); }

    void Describe(Fields& field) override {
        Popup_MiniMissionBase::Describe(field);
        field("stagePicture", stagePicture);
        field("snow", snow);
        field("ducksParent", ducksParent);
        field("duckMolde", duckMolde);
        field("rewardsScroll", rewardsScroll);
        field("tvTransitionDuration", tvTransitionDuration);
        field.Call("TvButton", &Popup_Capsule::TvButton);
    }

  protected:
    void ShowStage() override;
    void PlayClaim(int place) override;

  private:
    Routine SwitchOver();
    void ShowDucks();
    void PlayDuckDeath(int place, int view);
    void OnDuckDown(int view);

    std::vector<Ref<Rig>> ducks;
    RunningRoutine transition;
    int views = 0;  // how many times a stage was shown; ducks shot in an earlier view are ignored
    // Claims in this view whose ducks are not down yet.
    int playingDeathsCount = 0;

    Ref<Image> stagePicture;
    Ref<Node> snow;
    Ref<Node> ducksParent;
    Ref<Rig> duckMolde;  // inactive
    Ref<ScrollView> rewardsScroll;
    float tvTransitionDuration = 0.45f;
};

const Named<CapsuleMiniMissionItem, Base> namedItem("CapsuleMiniMissionItem");
const Named<CapsuleMiniMissionRewardChest, Base> namedChest("CapsuleMiniMissionRewardChest");
const Named<Popup_Capsule, GameState> named("Popup_Capsule");

void Popup_Capsule::ShowStage() {
    // Makes callbacks from the earlier view stale. They will not lower the count any more, so it
    // has to start from 0 as well.
    ++views;
    playingDeathsCount = 0;
    ducksParent->SetActive(false);
    snow->SetActive(true);
    // Only one switch may run, or an earlier one would clear the snow too soon.
    transition.Stop();
    transition = StartRoutine(SwitchOver());
}

Routine Popup_Capsule::SwitchOver() {
    co_await RealSeconds(tvTransitionDuration);
    snow->SetActive(false);
    // At least 1, so that a single chest does not lead to a division by zero. With five chests,
    // stage 2 scrolls to 2 / 4 = 0.5; stages past the last chest stay at 1.
    const float lastChest = static_cast<float>(std::max(ChestsCount() - 1, 1));
    const float part = std::min(static_cast<float>(ShownStage()) / lastChest, 1.f);
    rewardsScroll->SetPosition({part, 1});
    ShowDucks();
    ShowMissions();
    // Every row has to be a CapsuleMiniMissionItem, as the result of the cast is used directly.
    for (std::size_t place = 0; place < Event().MissionsOf(ShownStage()).size(); ++place)
        As<CapsuleMiniMissionItem>(Row(static_cast<int>(place)))->SetupGuns(ShownStage());
}

void Popup_Capsule::ShowDucks() {
    stagePicture->SetSprite(fmt::format("events/capsule-stage-{}", LookOf(ShownStage())));
    ducksParent->SetActive(true);
    // Ducks are reused from stage to stage and only ever added; the loop below hides those that
    // this stage does not need.
    const auto& missions = Event().MissionsOf(ShownStage());
    while (ducks.size() < missions.size()) ducks.emplace_back(*duckMolde->GetNode().Copy(*ducksParent).Get<Rig>());
    const float room = ducksParent->Size().x / static_cast<float>(missions.size());
    for (std::size_t place = 0; place < ducks.size(); ++place) {
        Rig& duck = *ducks[place];
        duck.GetNode().SetActive(place < missions.size() && !missions[place]->IsClaimed());
        if (!duck.GetNode().IsActive()) continue;
        // Each duck stands in the middle of its share. A width of 300 and three missions give 50,
        // 150 and 250, or the reverse when reading from the right.
        const float x = room * (static_cast<float>(place) + 0.5f);
        duck.GetNode().SetAnchoredPosition({ReadingOrder::IsFromTheRight() ? ducksParent->Size().x - x : x, 0});
        // Only shrinks: a duck 125 wide in a room of 100 gets 0.8, and one 80 wide keeps 1.
        duck.GetNode().SetScale(std::min(room / duck.GetNode().Size().x, 1.f));
        duck.SetSkin(std::to_string(LookOf(ShownStage())));
        duck.Play("rise");
        duck.Queue("sway", 0, {.loop = true});
    }
}

void Popup_Capsule::PlayClaim(int place) {
    // Counted before the shot, so that another duck landing meanwhile does not switch the stage
    // under this one.
    ++playingDeathsCount;
    Row(place).PlayClaimAnimation({*this, [this, place, view = views] { PlayDuckDeath(place, view); }});
}

void Popup_Capsule::PlayDuckDeath(int place, int view) {
    if (view == views) ducks.at(place)->Play("fall", {}, {*this, [this, view] { OnDuckDown(view); }});
}

void Popup_Capsule::OnDuckDown(int view) {
    // The view is checked first, so that a stale duck leaves the new view's count alone. With two
    // claims under way, the first landing leaves 1 and returns; the second reaches 0 and goes on.
    if (view != views || --playingDeathsCount > 0) return;
    const int next = Event().CurrentStage();
    // Stays here if the event has not moved on or its current stage has no missions to show.
    if (next != ShownStage() && !Event().MissionsOf(next).empty()) SelectStage(next);
}

}  // namespace

}  // namespace MiniMissions
