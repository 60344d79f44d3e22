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

    const std::string_view generalName;  // names of stored values and reports begin with it
    const std::string_view folder;
    int rewardManiaDurationInSecond = 0;  // to complete a step and get its extra reward; below 1 there is none
    std::vector<StagedEventStep> steps;
};

struct HerbariumEventMetaData : HerbariumCandyEventMetaData {
    HerbariumEventMetaData() : HerbariumCandyEventMetaData("Herbarium", "liveops/herbarium/") {}
};
struct CandyEventMetaData : HerbariumCandyEventMetaData {
    CandyEventMetaData() : HerbariumCandyEventMetaData("Candy", "liveops/candy/") {}
};

}  // namespace Collection
