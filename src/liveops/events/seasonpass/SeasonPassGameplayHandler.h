#pragma once

#include "board/mechanics/GameplayInitializer.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/base/Hears.h"
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "liveops/events/seasonpass/SeasonPassProfiler.h"

class RainbowGenerationSystem;

namespace SeasonPass {

// Those with the golden ticket get more special pieces with each rainbow, and a meter that shows it.
class SeasonPassGameplayHandler : public Living {
  public:
    SeasonPassGameplayHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored)
        : data(data), stored(stored) {}

    void PermitBonusExplosiveTiles();  // also in a level that is played already

  private:
    Ptr<GameplayState> LevelWithBonus() const;
    Ptr<RainbowGenerationSystem> Rainbows() const;  // of that level; the first ones have none
    void AddBonusExplosiveTiles();
    void AdaptRainbowGenerationPresentation();

    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler& stored;
    Hears<GameplayInitializationFinishedEvent> levelMade{*this, &SeasonPassGameplayHandler::AddBonusExplosiveTiles};
    Hears<LevelPresentationInitializedEvent> levelShown{*this,
                                                        &SeasonPassGameplayHandler::AdaptRainbowGenerationPresentation};
};

}  // namespace SeasonPass
