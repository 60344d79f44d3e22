/*
 * Assigns each edit mode its tools and makes sure that those of the current mode run. Start
 * requests that all tools be switched off, SetMode swaps the old ones for the new, and Update asks
 * again for any that are still inactive. Activation and deactivation are only requests to the
 * systems executer, so the current mode can be ahead of what is really active.
 */
#include "editor/EditModeController.h"

#include "editor/EditorController.h"
#include "editor/modes/ArtifactEditingController.h"
#include "editor/modes/BalloonEditingController.h"
#include "editor/modes/BlanketEditingController.h"
#include "editor/modes/GrassSackEditingController.h"
#include "editor/modes/ItemEditingController.h"
#include "editor/modes/LemonadeTrayEditingController.h"
#include "editor/modes/MushroomEditingController.h"
#include "editor/modes/PortalEditingController.h"
#include "editor/modes/RandomItemPlacingController.h"
#include "editor/modes/RiverEditingController.h"
#include "editor/modes/StitchBoxEditingController.h"
#include "editor/modes/TableClothEditingController.h"
#include "editor/modes/TileSourceCreatorEditingController.h"
#include "editor/modes/ValueEditingControllers.h"
#include "editor/modes/VaseEditingController.h"
#include "kit/EnumNames.h"

// Makes one list entry for each type named, in that order. Each result is dereferenced, so the
// editor must already have all these systems.
template <class... Controllers>
std::vector<Ref<EditorGameplaySystem>> EditModeController::Find() const {
    return {*editorController.GetSystem<Controllers>()...};
}

std::vector<Ref<EditorGameplaySystem>> EditModeController::ControllersOf(EditMode mode) const {
    switch (mode) {
        case EditMode::None:
            return {};
        case EditMode::General:
            return Find<ItemEditingController>();
        case EditMode::River:
            return Find<RiverEditingController>();
        case EditMode::Portal:
            return Find<PortalEditingController>();
        case EditMode::Artifact:
            // The mushroom tool belongs to two modes. A change between Artifact and Mushroom
            // therefore requests its deactivation and activation in the same frame, and Update
            // brings it back.
            return Find<ArtifactEditingController, MushroomEditingController>();
        case EditMode::Mushroom:
            return Find<MushroomEditingController>();
        case EditMode::RandomPlacing:
            return Find<RandomItemPlacingController>();
        case EditMode::VacuumCleaner:
            return Find<VacuumCleanerEditingController>();
        case EditMode::TableCloth:
            return Find<TableClothEditingController>();
        case EditMode::GrassSack:
            return Find<GrassSackEditingController>();
        case EditMode::TileSourceCreator:
            return Find<TileSourceCreatorEditingController>();
        case EditMode::Balloon:
            return Find<BalloonEditingController>();
        case EditMode::StitchBox:
            return Find<StitchBoxEditingController>();
        case EditMode::EightBall:
            return Find<EightBallEditingController>();
        case EditMode::LemonadeTray:
            return Find<LemonadeTrayEditingController>();
        case EditMode::Blanket:
            return Find<BlanketEditingController>();
        case EditMode::Vase:
            return Find<VaseEditingController>();
    }
    // Reached only with a value outside the enum. Without a default case, compilers can warn when
    // a new mode has no entry here.
    return {};
}

void EditModeController::Start() {
    // The argument only selects the enum. No mode is left out, so a tool used by two modes is
    // simply requested twice.
    for (const auto& [mode, name] : NamesOf(EditMode()))
        for (const Ref<EditorGameplaySystem>& controller : ControllersOf(mode))
            editorController.SystemController().RequestDeactivation(*controller);
}

// From the next frame on, the new tools get the clicks. In that one frame, the old tools still get them, too.
void EditModeController::SetMode(EditMode mode) {
    // Choosing the current mode again sends no requests and does not raise Changed.
    if (mode == currentEditMode) return;
    GameplaySystemsExecuter& systems = editorController.SystemController();
    for (const Ref<EditorGameplaySystem>& controller : CurrentControllers()) systems.RequestDeactivation(*controller);
    // Must stand between the two loops: CurrentControllers goes by this value, so it gives the old
    // tools before and the new ones after.
    currentEditMode = mode;
    for (const Ref<EditorGameplaySystem>& controller : CurrentControllers()) systems.RequestActivation(*controller);
    // Raised last, so that listeners who ask for the current mode get the new one.
    editorController.Changed.Raise();
}

// If a mode is left and entered again within one frame, its tools end up inactive. They are activated again here.
void EditModeController::Update(float) {
    GameplaySystemsExecuter& systems = editorController.SystemController();
    for (const Ref<EditorGameplaySystem>& controller : CurrentControllers())
        if (!systems.IsActive(*controller)) systems.RequestActivation(*controller);
}
