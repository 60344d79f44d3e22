/*
 * Fills the popups of the event and animates the dog of the win popup. Both popups get their data
 * through Setup, which also starts their countdowns from the event's remaining time. The final
 * prizes are handed on to DogTrainingRewardPresenter, which builds a cell for each reward. The dog
 * needs no call from outside, as its routine begins in Start.
 */
#include "liveops/events/dogtraining/DogTrainingPopups.h"

#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Rig.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace DogTraining {

namespace {

// The dog in the win popup. It jumps for joy again and again.
class DogTrainingLevelWinDogRigbone : public Base {
  public:
    void Describe(Fields& field) override {
        Base::Describe(field);
        field("dogRigbone", dogRigbone);
        field("idleAnimation", idleAnimation);
        field("winAnimation", winAnimation);
        field("initialDelay", initialDelay);
        field("winAnimationDuration", winAnimationDuration);
        field("minDelayBeforeWinAnimation", minDelayBeforeWinAnimation);
        field("maxDelayBeforeWinAnimation", maxDelayBeforeWinAnimation);
    }

  protected:
    void Start() override { StartRoutine(Play()); }

  private:
    // With the default values the dog idles for 0.5 seconds and leaps for 1.3, then idles for 1 to
    // 3 more. So its leaps begin between 2.3 and 4.3 seconds apart. The loop has no end of its
    // own, but it gives up control at both waits.
    Routine Play() {
        dogRigbone->Play(idleAnimation, {.loop = true});
        co_await Seconds(initialDelay);
        while (true) {
            dogRigbone->Play(winAnimation);
            // The wait is a setting and is not taken from the animation. If the two differ, the
            // leap is cut off by the idle animation or the dog rests in its last pose.
            co_await Seconds(winAnimationDuration);
            dogRigbone->Play(idleAnimation, {.loop = true});
            co_await Seconds(Random::Shared().Range(minDelayBeforeWinAnimation, maxDelayBeforeWinAnimation));
        }
    }

    Ref<Rig> dogRigbone;
    std::string idleAnimation = "idle";
    std::string winAnimation = "leap";
    float initialDelay = 0.5f;  // in seconds, as all of them
    float winAnimationDuration = 1.3f;
    float minDelayBeforeWinAnimation = 1;
    float maxDelayBeforeWinAnimation = 3;
};

// These objects tie the types to their names when the program starts. The names are plain strings,
// so renaming a class does not change them.
const Named<DogTrainingLevelWinDogRigbone, Base> namedWinDog("DogTrainingLevelWinDogRigbone");
const Named<DogTrainingRewardPresenter, Base> namedRewards("DogTrainingRewardPresenter");
const Named<Popup_DogTrainingIntro, GameState> namedIntro("Popup_DogTrainingIntro");
const Named<Popup_DogTrainingFinalPrizes, GameState> namedFinalPrizes("Popup_DogTrainingFinalPrizes");

}  // namespace

void DogTrainingRewardPresenter::Setup(const RewardList& rewards) {
    // Destroys the old cells at once, before new ones are requested, so that the grid does not
    // have to hold both sets. The list is cleared afterwards because its references are of no more
    // use.
    for (const Ref<Node>& cell : cells) cell->DestroyNow();
    cells.clear();
    scalableGrid->GetNode().SetScale(1);  // it gets smaller if there are many rewards
    const RewardPresentationFactory factory;
    for (const std::unique_ptr<Reward>& reward : rewards) {
        Node& cell = scalableGrid->GetNewCell();
        cells.emplace_back(cell);
        factory.GenerateRewardPresentation(RewardPresentationType::BottomValue, *reward, cell);
    }
}

void DogTrainingRewardPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("scalableGrid", scalableGrid);
}

void Popup_DogTrainingIntro::Setup(Delegate<> onPlayButtonClick, const BrisquelEventMetaData& event) {
    // Has to be set before OnPlayClick can be called, since that calls the delegate without
    // checking it.
    onPlay = std::move(onPlayButtonClick);
    // The timer gets a function to ask and not a fixed number of seconds, so the event remains the
    // source of the time left.
    remainedTimePresenter->StartTimer({event, &BrisquelEventMetaData::GetRemainedTime});
}

void Popup_DogTrainingIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    // Makes the click handler available by name, beside the fields.
    field.Call("OnPlayClick", &Popup_DogTrainingIntro::OnPlayClick);
}

void Popup_DogTrainingFinalPrizes::Setup(const RewardList& rewards, const BrisquelEventMetaData& event) {
    rewardPresenter->Setup(rewards);
    stageRemainedTimePresenter->StartTimer({event, &BrisquelEventMetaData::GetRemainedTime});
}

void Popup_DogTrainingFinalPrizes::Describe(Fields& field) {
    GameState::Describe(field);
    field("stageRemainedTimePresenter", stageRemainedTimePresenter);
    field("rewardPresenter", rewardPresenter);
}

}  // namespace DogTraining
