#pragma once

#include "board/mechanics/GameplayInitializer.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/base/Hears.h"
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "liveops/events/seasonpass/SeasonPassProfiler.h"

class RainbowGenerationSystem;

namespace SeasonPass {

// Gives players with the golden ticket more special pieces with each rainbow, and a meter that shows this.
class SeasonPassGameplayHandler : public Living {
  public:
    SeasonPassGameplayHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored)
        : data(data), stored(stored) {}

    void PermitBonusExplosiveTiles();  // also in a level that has already begun

  private:
    Ptr<GameplayState> LevelWithBonus() const;
    Ptr<RainbowGenerationSystem> Rainbows() const;  // of that level; there is none in the first levels
    void AddBonusExplosiveTiles();
    void AdaptRainbowGenerationPresentation();

    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler& stored;
    Hears<GameplayInitializationFinishedEvent> levelMade{*this, &SeasonPassGameplayHandler::AddBonusExplosiveTiles};
    Hears<LevelPresentationInitializedEvent> levelShown{*this,
                                                        &SeasonPassGameplayHandler::AdaptRainbowGenerationPresentation};
};

}  // namespace SeasonPass
