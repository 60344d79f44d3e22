/*
 * Spreads dirt within a match: if a match created in this frame has a dirty bead in one of its
 * stacks, the clean beads on top of its stacks become dirty too.
 */
#include "board/mechanics/ColoredBeadDirtyingSystem.h"

#include <algorithm>

#include "board/model/kinds/ColoredBead.h"

ColoredBeadDirtyingSystem::ColoredBeadDirtyingSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController), createdMatchesData(GetFrameData<CreatedMatchesData>()) {
    SleepUnlessWritten(createdMatchesData);
}

void ColoredBeadDirtyingSystem::Update(float dt) {
    const auto hasDirtyBead = [](Ptr<TileStack> tileStack) {
        const Ptr<ColoredBead> bead = QueryUtilities::FindTile<ColoredBead>(tileStack);
        return bead && bead->IsDirty();
    };
    for (const Match& match : createdMatchesData.data) {
        // The whole match is searched before a bead changes, so the place of the dirty bead in the
        // list does not matter.
        if (std::ranges::none_of(match.tileStacks, hasDirtyBead)) continue;
        for (Ptr<TileStack> tileStack : match.tileStacks) {
            // The cast below needs a bead on top.
            if (!QueryUtilities::HasTileOnTop<ColoredBead>(tileStack)) continue;
            ColoredBead& bead = *As<ColoredBead>(tileStack->Top());
            if (bead.IsClean()) bead.SetDirtinessState(DirtinessState::Dirty);
        }
    }
}
