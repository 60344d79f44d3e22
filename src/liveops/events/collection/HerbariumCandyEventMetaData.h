#pragma once

#include "liveops/core/BrisquelEventMetaData.h"
#include "ui/menu/StagedEventStep.h"

namespace Collection {

struct HerbariumCandyEventMetaData : BrisquelEventMetaData {
    HerbariumCandyEventMetaData(std::string_view generalName, std::string_view folder)
        : generalName(generalName), folder(folder) {}

    bool InternalCanJoin() const override;
    void ThrowIfUnsound(int reachedStep) const;
    std::string Look(std::string_view part) const { return std::string(folder).append(part); }
    void Describe(Fields& field) override;

    const std::string_view generalName;  // begins all that is stored and reported
    const std::string_view folder;
    int rewardManiaDurationInSecond = 0;  // how long who is quick has for a step; below 1 nobody gets more
    std::vector<StagedEventStep> steps;
};

struct HerbariumEventMetaData : HerbariumCandyEventMetaData {
    HerbariumEventMetaData() : HerbariumCandyEventMetaData("Herbarium", "liveops/herbarium/") {}
};
struct CandyEventMetaData : HerbariumCandyEventMetaData {
    CandyEventMetaData() : HerbariumCandyEventMetaData("Candy", "liveops/candy/") {}
};

}  // namespace Collection
