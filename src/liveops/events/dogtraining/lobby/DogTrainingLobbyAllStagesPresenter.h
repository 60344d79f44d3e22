#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"
#include "ui/TextAdapter.h"
#include "ui/widgets/Bubbles.h"

namespace DogTraining {

class DogTrainingStagesHandler;
struct DogTrainingStage;

enum class StageColorType { IsPassed = 0, IsNotReached = 1, IsActive = 2 };

struct StageColor {
    StageColorType colorType{};
    Color color;

    void Describe(Fields& field);
};

// One stage on the course, with the chest that holds its reward.
class DogTrainingLobbyStagePresenter : public Base {
  public:
    void Setup(bool isActiveStage, const DogTrainingStage& newStage, int index);
    Node& DogRigbonePlaceHolder() const { return *dogRigbonePlaceHolder; }
    void OnChestClick();

    void Describe(Fields& field) override;

  private:
    Ptr<const DogTrainingStage> stage;
    std::vector<StageColor> stagesColors;
    Ref<Image> stageElementToColorize;
    Ref<TextAdapter> numberText;
    Ref<Node> passedStageSign;
    Ref<Node> dogRigbonePlaceHolder;
    Ref<Image> chest;
    std::string openChest;
};

// A bar for the wins that a stage needs, with a number every few wins.
class DogTrainingLobbyProgressBar : public Base {
  public:
    void Setup(float progressAmount, int totalNeedWinsCount, int gapAmountForShowingWinsCount);
    void Describe(Fields& field) override;

  private:
    Ref<Node> progressBarPointMolde;
    Ref<Node> pointsContainer;
    Ref<Image> slider;
    Ref<TextAdapter> totalNeedWinsCountText;
};

// The course from its first to its last stage, and the dog that goes along it.
class DogTrainingLobbyAllStagesPresenter : public Base {
  public:
    void Setup(const DogTrainingStagesHandler& newStages);
    void PresentStages(int stageToShowAsActive);
    void PlaceDogOn(int stage);
    void PlayDogJumpAnimation(int from, int to);

    void Describe(Fields& field) override;

  private:
    Vector3 GetDogPositionFor(int stage) const;

    Ptr<const DogTrainingStagesHandler> stages;
    std::vector<Ref<DogTrainingLobbyStagePresenter>> stagePresenters;
    Ref<Node> stageMolde;
    Ref<Node> course;  // the stages have to fit into its width
    float stageDistance = 200;
    Ref<DogTrainingLobbyProgressBar> progressBar;
    Ref<ProgressBarBubble> progressBarBubble;
    Ref<Rig> dogRigbone;
    Ref<SoundSource> jumpSound;
    std::string idleAnimation = "idle";
    std::string jumpAnimation = "leap";
    float dogJumpAnimationDelay = 0.26f;  // in seconds, as the following
    float dogJumpAnimationDuration = 0.66f;
};

}  // namespace DogTraining
