#pragma once

#include <memory>

#include "ads/view/service/AdvertisementPlayer.h"

// One of the networks that the server wants the game to ask.
struct AdvertisementPlayerData {
    void Describe(Fields& field);

    std::string playerType;  // the full name of its class
    bool isEnable = false;
    bool shouldInitializeOnApplicationStart = false;
    int chance = 0;
    int priority = 0;  // the lowest is asked first
    int dailyMaxPlaysCount = 0;
    AdvertisementPlayerPlatformData platformData;
};

struct AdvertisementPlayersDataContainer {
    void Describe(Fields& field);

    std::string choosingPolicyType;  // the full name of its class
    std::vector<AdvertisementPlayerData> adPlayers;
};

struct EnabledAdvertisementPlayer {
    std::shared_ptr<AdvertisementPlayer> player;
    AdvertisementPlayerData data;
};
using EnabledAdvertisementPlayers = std::vector<EnabledAdvertisementPlayer>;

// Decides which networks are asked for an advert, and in which order.
class AdvertisementPlayerChoosingPolicy {
  public:
    virtual ~AdvertisementPlayerChoosingPolicy() = default;
    virtual EnabledAdvertisementPlayers Resort(EnabledAdvertisementPlayers players) const = 0;
    virtual void HandleAdvertisementPlayerUsedSuccessfully(const AdvertisementPlayer& player) const {}

    // Makes the policy of that name or, if there is none, the one that goes by priority.
    static std::unique_ptr<AdvertisementPlayerChoosingPolicy> Create(const std::string& policyType);
};
