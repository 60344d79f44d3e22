#pragma once

#include <array>
#include <memory>
#include <string>

#include "economy/PlayerServices.h"
#include "foundation/base/AssetReader.h"
#include "kit/Type.h"

// A player with the game's own prices. What he owns is in the store.
//
//     TestServices services;
//     TestPlayer player;
//     player->profiler.SetCoinCount(100);
class TestPlayer {
  public:
    struct Owned {
        LifeManager& lifeManager;
        GameProfiler& profiler;
        BoostersManager& boosters;
        LevelSessionProfiler& levelSession;
    };
    const Owned* operator->() const { return &owned; }

  private:
    struct Configurations {
        Configurations() {
            for (auto& [name, configuration] : all) {
                configuration = Load<AuthoredConfiguration>(std::string("configurations/") + name);
                configuration->RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
            }
        }
        std::array<std::pair<const char*, std::unique_ptr<AuthoredConfiguration>>, 2> all = {
            {{"GameProfiler", nullptr}, {"BoosterManager", nullptr}}};
    };

    Configurations configurations;
    PlayerServices services;
    const Owned owned{*services.lifeManager, *services.profiler, *services.boosters, *services.levelSession};
};
