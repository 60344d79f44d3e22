#include "board/view/ports/PortStandIns.h"

#include <tuple>

#include "board/engine/IGameplayController.h"
#include "board/view/ports/MechanicPortStandIns.h"
#include "board/view/ports/TurnPortStandIns.h"

struct PortStandIns::Ports {
    std::tuple<HintingStandIn, ShufflingStandIn, ComboStandIn, GoalGatheringStandIn, TouchStandIn,
               RainbowActivationStandIn, RainbowGenerationStandIn, BeachBallStandIn, PowerUpStandIn, TilePlacerStandIn,
               ExtraMoveStandIn, LevelEndingStandIn, FinalScoreStandIn, WinSequenceStandIn, VaseStandIn,
               RockWithGemStandIn, MailboxStandIn, CompassStandIn, StitchBoxStandIn, RocketBoxStandIn, MoleStandIn,
               HoseStandIn, BlanketStandIn, VacuumingStandIn, VacuumCleanerStandIn, TableClothStandIn,
               TableClothRemovingStandIn, ArtifactRocketStandIn, GrassSackStandIn, CatStandIn, CatBeadStandIn,
               RabbitDestructionStandIn, RabbitMovementStandIn, RabbitHintStandIn, ButterflyStandIn, LadyBugStandIn,
               IvyStandIn, RootsGrowStandIn, RootsDestructionStandIn, HoneyStandIn, LemonadeTrayStandIn,
               IceMakerStandIn, GardenStandIn, ChickenNestStandIn, DuckStandIn, DuckMovementStandIn, BuoyantStandIn,
               RiverStandIn>
        all;
};

PortStandIns::PortStandIns() : ports(std::make_unique<Ports>()) {}
// Defaulted here, where Ports is complete, because a unique_ptr can't delete an incomplete type.
PortStandIns::~PortStandIns() = default;

void PortStandIns::AddTo(IGameplayController& gameplayController) {
    const auto add = [&](auto& port) {
        // A port answers through its clock, so it gets one before the controller can call it.
        port.AnswerThrough(*this);
        gameplayController.AddPresentationHandler(port);
    };
    // The fold runs from left to right, so the ports are added in the order of the tuple.
    std::apply([&](auto&... port) { (add(port), ...); }, ports->all);
}
