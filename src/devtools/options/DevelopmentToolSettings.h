#pragma once

#include "kit/Describe.h"

// Whether this build is for developers.
struct DevelopmentToolSettings {
    static bool AreToolsEnabled();
    void Describe(Fields& field);

    bool isEnabled = false;
};
