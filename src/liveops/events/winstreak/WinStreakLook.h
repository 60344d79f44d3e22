#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/Describe.h"
#include "kit/Type.h"

namespace WinStreak {

struct WinStreakStep {
    int neededWinsCount = 0;  // in a row
    std::string stepIcon;
    std::vector<std::string> tileTypes;  // the pieces with which a level begins

    std::vector<const Type*> Tiles() const;
    void Describe(Fields& field);
};

// One of the two looks in which the event comes: the hound's trail, or the magic hat.
struct WinStreakLook {
    // By the name that the server uses, alone or within a full one: "Some.Namespace.MagicHatFactory, Some.Assembly".
    // Throws for any other name.
    static const WinStreakLook& Find(std::string_view factoryType);

    std::string PathOf(std::string_view name) const { return std::string(folder) + std::string(name); }
    // The steps as designed, by rising wins. A piece that no level can begin with is logged and left out.
    std::vector<WinStreakStep> ReadSteps() const;

    std::string_view factory;
    std::string_view folder;
    std::string_view introShownKey;
    std::string_view analyticsType;
};

}  // namespace WinStreak
