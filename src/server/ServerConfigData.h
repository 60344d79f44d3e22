#pragma once

#include <cstdint>
#include <vector>

// The server's document, which tunes features and switches them. Its names are the server's; a block that it leaves out
// has the values given here.

struct ServerLevelConfig {
    int levelIndex = 0;
    int maxMove = 0;
};

struct GameOverServerConfigData {
    bool isBoardPreviewActivate = false;
};

struct ServerConfigData {
    struct Config {
        std::vector<ServerLevelConfig> serverLevelsConfig;  // other numbers of moves for some levels
        GameOverServerConfigData gameOverServerConfigData;
    };

    std::int64_t serverTimeUtc = 0;
    Config config;
};
