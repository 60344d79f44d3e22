#include "shell/LoadingServices.h"

#include "ads/view/house/ProductPlacementServices.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "ui/transitions/GameTransitionManager.h"

LoadingServices::Difficulty::Difficulty()
    : manager(ServerConfig::Block<DynamicDifficultyConfig>("dynamicDifficulty"),
              Question<bool>(Transitions(), &GameTransitionManager::IsInCampaign)) {}

LoadingServices::SponsoredButton::SponsoredButton() {
    ServiceLocator::Find<ProductPlacementServices>().popUp.RegisterMainMenuButton();
}
