#pragma once

#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"
#include "ui/level/HookContainer.h"

namespace Racing {

class RacingEventController;
class RacingStageHandler;
struct Racer;

// The row of a participant, with his place.
class RacingLevelInfoRow : public Base {
  public:
    void Setup(const RacingStageHandler& stages, const Racer& racer, int place, bool hasPrize);

    void Describe(Fields& field) override;

  private:
    Ref<Image> rateBackImage;
    Ref<TextAdapter> rateTextAdapter;
    Ref<Image> avatarImage;
    Ref<TextAdapter> scoreTextAdapter;
    Ref<Node> playerRowBack;                // marks the player's own
    Ref<Node> finishedObject;               // marks a participant whose prize is certain
    std::vector<std::string> gradeSprites;  // from the first place on; the last one is for all others
};

// What the race shows on a level's information. A tap leads to the lobby. Without a connection, it only says so.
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

// Shows that the prize of the last stage is waiting.
class RacingLevelInfoClaimHook : public RacingLevelInfoHook {
  public:
    void Describe(Fields& field) override;

  protected:
    void Show() override;

  private:
    Ref<TextAdapter> userRateTextAdapter;
    Ref<Image> userAvatarImage;
    Ref<Image> rateNumberBackImage;
    std::vector<std::string> gradeSprites;  // from the first place on
};

// Shows that a stage can be started.
class RacingLevelInfoStartHook : public RacingLevelInfoHook {
  public:
    void OnClick() override;
};

// Shows all participants and how far they are, with the finish line below those who have won a prize.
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
