/*
 * Loads two rule configurations into the ConfigurationManager and registers its own factories with
 * the ServiceLocator, where BoardDrawing looks for them, so it has to be built before a board is
 * read.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "board/model/factories/MainCellAtttachmentFactory.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/AuthoredConfiguration.h"

// What building and playing a board needs from the service registry.
struct BoardFactories : Living {
    BoardFactories() {
        for (const char* name : {"LevelContinuingSystem", "LevelScoringSystem"})
            configurations.emplace_back(Load<AuthoredConfiguration>(std::string("configurations/") + name))
                ->RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
        ServiceLocator::Register(tiles);
        ServiceLocator::Register(cells);
        ServiceLocator::Register(attachments);
    }

    std::vector<std::unique_ptr<AuthoredConfiguration>> configurations;  // the ones that the rules need
    bool isDoubleRainbowActive = false;
    // The lambda reads the flag each time it is called, so a test can change it after
    // construction.
    MainTileFactory tiles{{*this, [this] { return isDoubleRainbowActive; }}};
    MainCellFactory cells;
    MainCellAtttachmentFactory attachments;
};
