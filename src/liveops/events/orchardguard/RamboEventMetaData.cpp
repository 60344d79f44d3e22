/*
 * Holds the rules of the package ladders: which step a score has reached, how far along the ladder
 * it lies, and whether a ladder is usable at all. It also decides who may join, and describes the
 * configured fields.
 */
#include "liveops/events/orchardguard/RamboEventMetaData.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"

namespace Rambo {

int ObjectiveOfferLevel::GetCurrentStepIndex(float score) const {
    // Searches from the top, which relies on rising scores. With steps at 0, 3 and 6, a score of 4
    // gives index 1. Step 0 is the fallback and its score isn't compared.
    for (int index = static_cast<int>(steps.size()) - 1; index > 0; --index)
        if (static_cast<float>(steps[index].score) <= score) return index;
    return 0;
}

float ObjectiveOfferLevel::FractionAt(float score) const {
    // From 0 to 10, a score of 4 gives 0.4. Check rules out a range of zero, which would divide by
    // zero.
    return std::clamp((score - float(minScore)) / float(maxScore - minScore), 0.f, 1.f);
}

void ObjectiveOfferLevel::Check() const {
    if (steps.empty()) throw std::invalid_argument("a ladder has no 'steps'");
    if (maxScore <= minScore) throw std::invalid_argument("the 'maxScore' of a ladder is not above its 'minScore'");
}

bool RamboEventMetaData::InternalCanJoin() const {
    return Profile().PurchaseCount() > 0 ? activateForConverted : activateForNotConverted;
}

void RamboEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("activateForConverted", activateForConverted);
    field("activateForNotConverted", activateForNotConverted);
    field("convertedLevels", convertedLevels);
    field("notConvertedLevels", notConvertedLevels);
    field("coinsPerTab", coinsPerTab);
    field("maxCoins", maxCoins);
}

void ObjectiveOfferLevel::Describe(Fields& field) {
    field("minScore", minScore);
    field("maxScore", maxScore);
    field("steps", steps);
}

void ObjectiveOfferStep::Describe(Fields& field) {
    field("score", score);
    field("text", text);
    field("loseForceShow", loseForceShow);
    field("reachForceShow", reachForceShow);
    field("package", package);
}

}  // namespace Rambo
