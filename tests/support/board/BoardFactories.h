#pragma once

#include <optional>

#include "board/engine/RegisterEngineTypes.h"
#include "board/model/RegisterBoardTypes.h"
#include "board/model/factories/MainCellAtttachmentFactory.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"
#include "foundation/base/AuthoredConfiguration.h"

// What building and playing a board needs of the service registry.
struct BoardFactories {
    BoardFactories() {
        RegisterBoardTypes(Types::All());
        RegisterEngineTypes(Types::All());
        configurations.emplace("configurations").RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
        ServiceLocator::Register(tiles);
        ServiceLocator::Register(cells);
        ServiceLocator::Register(attachments);
    }

    std::optional<VornhalConfigurationMaster> configurations;
    bool isDoubleRainbowActive = false;
    MainTileFactory tiles{[this] { return isDoubleRainbowActive; }};
    MainCellFactory cells;
    MainCellAtttachmentFactory attachments;
};
