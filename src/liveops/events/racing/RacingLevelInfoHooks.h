#pragma once

#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"
#include "ui/level/HookContainer.h"

namespace Racing {

class RacingEventController;
class RacingStageHandler;
struct Racer;

// One who takes part, with his place.
class RacingLevelInfoRow : public Base {
  public:
    void Setup(const RacingStageHandler& stages, const Racer& racer, int rate, bool isAtGoal);

    void Describe(Fields& field) override;

  private:
    Ref<Image> rateBackImage;
    Ref<TextAdapter> rateTextAdapter;
    Ref<Image> avatarImage;
    Ref<TextAdapter> scoreTextAdapter;
    Ref<Node> playerRowBack;                // marks the player's own
    Ref<Node> finishedObject;               // marks one whose prize nobody can take any more
    std::vector<std::string> gradeSprites;  // the first place's first; the last one stands for all others
};

// A tap on any of them leads to the lobby. One that opens without a connection only says so.
class RacingLevelInfoHook : public HookItem {
  public:
    void Setup(RacingEventController& newRace);
    virtual void OnClick();

    void Describe(Fields& field) override;

  protected:
    virtual void Show() {}

    Ptr<RacingEventController> race;

  private:
    Ref<Node> contentSceneNode;
    Ref<Node> connectionSceneNode;
};

// The prize of the last stage waits.
class RacingLevelInfoClaimHook : public RacingLevelInfoHook {
  public:
    void Describe(Fields& field) override;

  protected:
    void Show() override;

  private:
    Ref<TextAdapter> userRateTextAdapter;
    Ref<Image> userAvatarImage;
    Ref<Image> rateNumberBackImage;
    std::vector<std::string> gradeSprites;  // the first place's first
};

// A stage can be started.
class RacingLevelInfoStartHook : public RacingLevelInfoHook {
  public:
    void OnClick() override;
};

// Who takes part, who is how far, and under those who are there the finish line.
class RacingLevelInfoLeaderBoardHook : public RacingLevelInfoHook {
  public:
    void Describe(Fields& field) override;

  protected:
    void Show() override;

  private:
    Ref<TextAdapter> neededWinsTextAdapter;
    Ref<Node> captionTransform;  // the finish line, among the rows
    Ref<RacingLevelInfoRow> rowMolde;
};

}  // namespace Racing
