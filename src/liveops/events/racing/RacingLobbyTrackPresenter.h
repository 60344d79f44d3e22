#pragma once

#include "liveops/events/racing/RacingLobbyChestPresenter.h"
#include "liveops/events/racing/RacingLobbyNameCard.h"
#include "liveops/events/racing/RacingLobbyVehicle.h"
#include "runtime/sound/SoundSource.h"

namespace Racing {

class RacingEventController;

// The track, with a lane for each participant. The player has the first one. Vehicles start where they were last seen.
class RacingLobbyTrackPresenter : public Base {
  public:
    void Show(const RacingEventController& race);

    void Describe(Fields& field) override;

  private:
    void ShowRacers(const RacingEventController& race);
    void ShowChests(const RacingEventController& race);
    float LaneHeight() const { return lanesHeight / float(lanes); }
    float HeightOf(int lane) const { return lanesHeight / 2 - LaneHeight() * (float(lane) + 0.5f); }
    Routine ProgressMove(std::vector<std::function<void()>> moves);

    int lanes = 1;
    int fewestLanes = 1;  // the fewest for which there is a picture
    std::string courseSprite;
    std::string chestSprite;
    std::string planetSprite;  // one for each stage, if the look has any
    float lanesHeight = 380;
    float startX = -380;
    float finishX = 380;
    float cardX = -530;
    float chestX = 488;
    float delayBeforeMove = 0.9f;  // until the screen can be seen

    Ref<Image> course;
    Ref<Image> planet;
    Ref<Node> racersRoot;  // made anew each time
    Ref<RacingLobbyNameCard> nameCardMolde;
    Ref<RacingLobbyVehicle> vehicleMolde;
    Ref<RacingLobbyChestPresenter> chestMolde;
    Ref<SoundSource> driveSound;  // of all vehicles together
};

}  // namespace Racing
