#pragma once

#include "board/mechanics/GameplayInitializer.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/base/Hears.h"

namespace SeasonPass {

class SeasonPassEventController;

// Those with the golden ticket get more special pieces with each rainbow, and a meter that shows it.
class SeasonPassGameplayHandler : public Living {
  public:
    explicit SeasonPassGameplayHandler(SeasonPassEventController& season) : season(season) {}

    void PermitBonusExplosiveTiles();  // also in a level that is played already

  private:
    Ptr<GameplayState> LevelWithBonus() const;
    void AddBonusExplosiveTiles();
    void AdaptRainbowGenerationPresentation();

    SeasonPassEventController& season;
    Hears<GameplayInitializationFinishedEvent> levelMade{*this, &SeasonPassGameplayHandler::AddBonusExplosiveTiles};
    Hears<LevelPresentationInitializedEvent> levelShown{*this,
                                                        &SeasonPassGameplayHandler::AdaptRainbowGenerationPresentation};
};

}  // namespace SeasonPass
