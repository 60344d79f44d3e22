#pragma once

#include "tests/support/TestServices.h"

// The game's assets with some of the events that come round without a server. The others, which may need more than a
// test has, stay away.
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
