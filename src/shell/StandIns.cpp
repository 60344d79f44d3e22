#include "shell/StandIns.h"

#include "ads/AdvertisementPlacementsManagerStandIn.h"
#include "ads/LevelInfoRewaredAdsHandlerStandIn.h"
#include "economy/PiggyBankManagerStandIn.h"
#include "economy/ShopPopupCreatorStandIn.h"
#include "map/TaskManagerStandIn.h"
#include "server/ServerConfigManagerStandIn.h"
#include "server/TimeManagerStandIn.h"
#include "social/NeighborhoodChallengeManagerStandIn.h"
#include "social/ReferralCenterStandIn.h"

struct StandIns::Services {
    ServerConfigManagerStandIn serverConfig;
    TimeManagerStandIn time;
    ShopPopupCreatorStandIn shops;
    PiggyBankManagerStandIn piggyBank;
    TaskManagerStandIn tasks;
    AdvertisementPlacementsManagerStandIn adverts;
    LevelInfoRewaredAdsHandlerStandIn levelInfoAdverts;
    ReferralCenterStandIn referralCenter;
    NeighborhoodChallengeManagerStandIn neighborhoodChallenge;
};

StandIns::StandIns() : services(std::make_unique<Services>()) {
    auto& [serverConfig, time, shops, piggyBank, tasks, adverts, levelInfoAdverts, referralCenter,
           neighborhoodChallenge] = *services;
    for (Service* service : std::initializer_list<Service*>{&serverConfig, &time, &shops, &piggyBank, &tasks, &adverts,
                                                            &levelInfoAdverts, &referralCenter, &neighborhoodChallenge})
        ServiceLocator::Register(*service);
}

StandIns::~StandIns() = default;
