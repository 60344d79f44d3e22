/*
 * Picks target squares by walking priority buckets from the lowest number up until enough are
 * found. Each bucket pools the candidates of the rules whose condition holds at that moment, and a
 * random chooser draws from these groups. The constructor adds two rules without a real condition,
 * so they back up whatever is added through AddTargetingData.
 */
#include "board/engine/RocketTargetFinder.h"

#include "board/engine/GameplayCondition.h"
#include "board/engine/GameplayController.h"
#include "board/engine/GroupBasedRandomChooser.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/TargetFinders.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/TableCloth.h"
#include "kit/Type.h"

namespace {

bool IsTableCloth(const Tile& tile) {
    // A slave tile is judged by its master, so every square that a table cloth covers with slaves
    // counts as table cloth.
    const Ptr<const SlaveTile> slave = As<SlaveTile>(tile);
    return TypeOf<TableClothMainTile>().IsClassOf(slave ? slave->Master() : tile);
}

}  // namespace

RocketTargetFinder::RocketTargetFinder(GameplayController& gameplayController)
    : gameplayController(gameplayController) {
    LevelMemory& memory = gameplayController.Memory();
    const auto& always = memory.New<AlwaysTrueGamepleplayCondition>();
    AddTargetingData(99, memory.New<SpecificTileTypeFinder>(TypeOf<ColoredBead>(), true, TypeExclusionChecker()),
                     always);
    AddTargetingData(100, memory.New<EmptyCellFinder>(), always);
}

void RocketTargetFinder::AddTargetingData(int priority, const TargetFinder& targetFinder,
                                          const GameplayCondition& condition) {
    // The bucket keeps references, so the finder and the condition must live as long as this
    // object.
    rocketTargetingDataBuckets[priority].push_back({targetFinder, condition});
}

std::vector<Ptr<CellStack>> RocketTargetFinder::FindTargets(int totalNeeded) const {
    std::vector<Ptr<CellStack>> targets;
    for (const auto& [priority, bucket] : rocketTargetingDataBuckets) {
        // With 5 needed and 2 found in earlier buckets, this one is asked for 3. Once nothing is
        // missing, later buckets are not even searched.
        const int missing = totalNeeded - static_cast<int>(targets.size());
        if (missing <= 0) break;
        GroupBasedRandomChooser<Ptr<CellStack>> randomChooser(gameplayController.GetRandom());
        for (const auto& [targetFinder, condition] : bucket)
            if (condition.IsSatisfied(gameplayController)) randomChooser.AddGroup(CandidatesOf(targetFinder));
        // A square can match rules in several buckets, so those already taken are kept out of this
        // draw.
        for (Ptr<CellStack> target : targets) randomChooser.Exclude(target);
        const std::vector<Ptr<CellStack>> chosen = randomChooser.Choose(missing);
        targets.insert(targets.end(), chosen.begin(), chosen.end());
    }
    return targets;
}

std::vector<Ptr<CellStack>> RocketTargetFinder::CandidatesOf(const TargetFinder& targetFinder) const {
    std::vector<Ptr<CellStack>> candidates;
    targetFinder.Find(gameplayController.GetGameBoard(), candidates);
    std::erase_if(candidates, [](Ptr<CellStack> cellStack) {
        // Squares without tiles have no top tile to ask for, so that check must come first. They
        // stay candidates, which the rule for empty squares relies on.
        return QueryUtilities::HasAnyTile(*cellStack) && IsTableCloth(QueryUtilities::TopTile(*cellStack));
    });
    return candidates;
}
