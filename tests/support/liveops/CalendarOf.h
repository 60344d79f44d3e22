#pragma once

#include "tests/support/TestServices.h"

// The game's assets with only some of the events that take turns without a server. The others are hidden, as they may
// need more than a test has.
//
//     CalendarOf assets({"BoatRace"});
//     ServiceLocator::Replace<AssetReader>(assets);
class CalendarOf : public TestAssets {
  public:
    explicit CalendarOf(std::initializer_list<std::string_view> events) {
        for (const std::string_view event : events) paths.push_back("liveops/local/" + std::string(event));
    }
    std::vector<std::string> List(std::string_view folder) const override {
        return folder == "liveops/local" ? paths : TestAssets::List(folder);
    }

  private:
    std::vector<std::string> paths;
};
