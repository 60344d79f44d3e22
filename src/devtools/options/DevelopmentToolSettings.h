#pragma once

#include "kit/Describe.h"

// Whether this build is for those who make the game.
struct DevelopmentToolSettings {
    static bool AreToolsEnabled();
    void Describe(Fields& field);

    bool isEnabled = false;
};
