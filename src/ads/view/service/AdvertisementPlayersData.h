#pragma once

#include <memory>

#include "ads/view/service/AdvertisementPlayer.h"

// A network among those that the server wants to be asked.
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

    std::string choosingPolicyType;  // likewise
    std::vector<AdvertisementPlayerData> adPlayers;
};

struct EnabledAdvertisementPlayer {
    std::shared_ptr<AdvertisementPlayer> player;
    AdvertisementPlayerData data;
};
using EnabledAdvertisementPlayers = std::vector<EnabledAdvertisementPlayer>;

// Which networks are asked for an advert, and which one first.
class AdvertisementPlayerChoosingPolicy {
  public:
    virtual ~AdvertisementPlayerChoosingPolicy() = default;
    virtual EnabledAdvertisementPlayers Resort(EnabledAdvertisementPlayers players) const = 0;
    virtual void HandleAdvertisementPlayerUsedSuccessfully(const AdvertisementPlayer& player) const {}

    // That of the name, or by priority.
    static std::unique_ptr<AdvertisementPlayerChoosingPolicy> Create(const std::string& policyType);
};
