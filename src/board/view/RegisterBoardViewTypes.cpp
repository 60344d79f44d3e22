#include "board/view/RegisterBoardViewTypes.h"

#include "board/view/BoardBursts.h"
#include "board/view/BoardPresentationInputController.h"
#include "board/view/BorderPresentationHandler.h"
#include "board/view/CollectableTileAttachmentPresentation.h"
#include "board/view/MoldeDatabases.h"
#include "board/view/pieces/BalloonTiedTilePresenter.h"
#include "board/view/pieces/BaseSandTilePresenter.h"
#include "board/view/pieces/BeachBallTilePresenter.h"
#include "board/view/pieces/BlanketTilePresenter.h"
#include "board/view/pieces/CatTilePresenter.h"
#include "board/view/pieces/ColoredBeadTilePresenter.h"
#include "board/view/pieces/CompassTilePresenter.h"
#include "board/view/pieces/CountdownPresenters.h"
#include "board/view/pieces/CreaturePresenters.h"
#include "board/view/pieces/GivingPresenters.h"
#include "board/view/pieces/HoseTilePresenters.h"
#include "board/view/pieces/LadyBugElementPresenter.h"
#include "board/view/pieces/MailboxTilePresenter.h"
#include "board/view/pieces/MoleTilePresenter.h"
#include "board/view/pieces/RocketBoxTilePresenter.h"
#include "board/view/pieces/RootsTilePresenter.h"
#include "board/view/pieces/StitchBoxTilePresenter.h"
#include "board/view/pieces/SweetPresenters.h"
#include "board/view/pieces/TableClothTilePresenter.h"
#include "board/view/pieces/ThrowerPresenters.h"
#include "board/view/pieces/TileSourceCreatorPresenter.h"
#include "board/view/pieces/VacuumCleanerTilePresenter.h"
#include "board/view/pieces/VaseTilePresenter.h"
#include "board/view/ports/BalloonRopePresentationHandler.h"
#include "board/view/ports/CatManagementSystemPresentationPort.h"
#include "board/view/ports/CreaturePorts.h"
#include "board/view/ports/GivingPorts.h"
#include "board/view/ports/GrowthPorts.h"
#include "board/view/ports/HitPresentationHandler.h"
#include "board/view/ports/MachinePorts.h"
#include "board/view/ports/PresentationDestructionHandler.h"
#include "board/view/ports/RocketActivationPresentationHandlerImp.h"
#include "board/view/ports/SewnPorts.h"
#include "board/view/ports/SwappingPresentationHandlerImp.h"
#include "board/view/ports/TableClothPresentationHandlerImp.h"
#include "board/view/ports/ThrowingPorts.h"
#include "kit/Type.h"
#include "runtime/templates/Reaction.h"

namespace {

void RegisterBoard(Types& types) {
    const std::string gameplay = "Zoror3.Presentation.Gameplay.";
    types.Add<BoardPresenterNew, Base>(gameplay + "BoardPresenterNew");
    types.Add<BoardPresentationInputController, Base>(gameplay + "BoardPresentationInputController");
    types.Add<CellStackPresenter, Base>(gameplay + "CellStackPresenter");
    types.Add<TileStackPresenter, Base>(gameplay + "TileStackPresenter");
    types.Add<TilePresenterFactory, Base>(gameplay + "TilePresenterFactory");
    types.Add<GameTileMoldeDatabase, Base>(gameplay + "GameTileMoldeDatabase");
    types.Add<GameCellAttachmentMoldeDatabase, Base>(gameplay + "GameCellAttachmentMoldeDatabase");
    types.Add<CellMoldeDatabase, Base>(gameplay + "CellMoldeDatabase");
    types.Add<BorderPresentationHandler, Base>(gameplay + "BorderPresentationHandler");
    types.Add<BoardBursts, Base>(gameplay + "BoardBursts");
}

void RegisterPieces(Types& types) {
    types.Add<TilePresenter, Base>("Zoror3.Presentation.Gameplay.Tiles.TilePresenter");
    types.Add<CakeTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.CakeTilePresenter");
    types.Add<FireflyJarPresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.FireflyJarPresenter");
    types.Add<RockWithGemTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.RockWithGemTilePresenter");
    types.Add<MailboxTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.MailboxTilePresenter");
    types.Add<MailboxLetterPresenter, Base>("Zoror3.Presentation.Gameplay.Tiles.MailboxLetterPresenter");
    types.Add<VaseTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.VaseTilePresenter");
    types.Add<VaseFlowerPresenter, Base>("Zoror3.Presentation.Gameplay.Tiles.VaseFlowerPresenter");
    types.Add<GasCylinderTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.GasCylinderTilePresenter");
    types.Add<EightBallTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.EightBallTilePresenter");
    types.Add<BalloonTiedTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.BalloonTiedTilePresenter");
    types.Add<BaseSandTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.BaseSandTilePresenter");
    types.Add<BeachBallTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.BeachBallTilePresenter");
    types.Add<BeachBallColorPresenter, Base>("Zoror3.Presentation.Gameplay.Tiles.BeachBallColorPresenter");
    types.Add<CatTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.CatTilePresenter");
    types.Add<ColoredBeadTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.ColoredBeadTilePresenter");
    types.Add<CompassTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.CompassTilePresenter");
    types.Add<BlanketTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.BlanketTilePresenter");
    types.Add<BlanketRopeTilePresenter, Base>("Zoror3.Presentation.Gameplay.Tiles.BlanketRopeTilePresenter");
    types.Add<RootsTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.RootsTilePresenter");
    types.Add<StitchBoxTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.StitchBoxTilePresenter");
    types.Add<TableClothTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.TableClothTilePresenter");
    types.Add<BasketInfo, Base>("Zoror3.Presentation.Gameplay.Tiles.BasketInfo");
    types.Add<VacuumCleanerTilePresenter, TilePresenter>(
        "Zoror3.Presentation.Gameplay.Tiles.VacuumCleanerTilePresenter");
    types.Add<RocketBoxTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.RocketBoxTilePresenter");
    types.Add<HoseTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.HoseTilePresenter");
    types.Add<HoseHeadTilePresenter, HoseTilePresenter>("Zoror3.Presentation.Gameplay.Tiles.HoseHeadTilePresenter");
    types.Add<MoleTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.MoleTilePresenter");
    types.Add<CellPresenter, Base>("Zoror3.Presentation.Gameplay.Cells.CellPresenter");
    types.Add<CellAttachmentPresenter, Base>("Zoror3.Presentation.Gameplay.CellAttachments.CellAttachmentPresenter");
    types.Add<TileSourceCreatorPresenter, CellAttachmentPresenter>(
        "Zoror3.Presentation.Gameplay.CellAttachments.TileSourceCreatorPresenter");
    types.Add<CollectableTileAttachmentPresentation, Base>(
        "Zoror3.Presentation.Gameplay.CollectableTileAttachmentPresentation");
}

void RegisterCreatures(Types& types) {
    types.Add<ButterflyTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.ButterflyTilePresenter");
    types.Add<LadyBugTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.LadyBugTilePresenter");
    types.Add<LadyBugElementPresenter, Base>("Zoror3.Presentation.Gameplay.Tiles.LadyBugElementPresenter");
    types.Add<RabbitTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.RabbitTilePresenter");
    types.Add<DuckTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.DuckTilePresenter");
}

void RegisterThrowers(Types& types) {
    types.Add<HoneyTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.HoneyTilePresenter");
    types.Add<JamJarTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.JamJarTilePresenter");
    types.Add<IceMakerTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.IceMakerTilePresenter");
    types.Add<LemonadeTrayTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.LemonadeTrayTilePresenter");
    types.Add<ChickenNestTilePresenter, TilePresenter>("Zoror3.Presentation.Gameplay.Tiles.ChickenNestTilePresenter");
    types.Add<IceMakerElementPresenter, Base>("Zoror3.Presentation.Gameplay.Tiles.IceMakerElementPresenter");
    types.Add<LemonadeTrayTileElementPresenter, Base>(
        "Zoror3.Presentation.Gameplay.Tiles.LemonadeTrayTileElementPresenter");
    Reactions::Add("Burst", &ThrownElementPresenter::Burst);
}

void RegisterPorts(Types& types) {
    const std::string ports = "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.";
    types.Add<SwappingPresentationHandlerImp, Base>(ports + "SwappingPresentationHandlerImp");
    types.Add<HitPresentationHandler, Base>(ports + "HitPresentationHandler");
    types.Add<PresentationDestructionHandler, Base>(ports + "PresentationDestructionHandler");
}

// Single mechanics
void RegisterMechanicPorts(Types& types) {
    const std::string ports = "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.";
    types.Add<ChickenNestPresentationHandlerImp, Base>(ports + "ChickenNestPresentationHandlerImp");
    types.Add<GardenGenerationPresentationHandlerImp, Base>(ports + "GardenGenerationPresentationHandlerImp");
    types.Add<IceMakerPresentationHandlerImp, Base>(ports + "IceMakerPresentationHandlerImp");
    types.Add<LemonadeTrayPresentationHandler, Base>(ports + "LemonadeTrayPresentationHandler");
    types.Add<DuckPresentationHandlerImp, Base>(ports + "DuckPresentationHandlerImp");
    types.Add<MailboxPresentationHandlerImp, Base>(ports + "MailboxPresentationHandlerImp");
    types.Add<VasePresentationHandlerImp, Base>(ports + "VasePresentationHandlerImp");
    types.Add<RockWithGemPresentationHandlerImp, Base>(ports + "RockWithGemPresentationHandlerImp");
    types.Add<RabbitPresentationHandlerImp, Base>(ports + "RabbitPresentationHandlerImp");
    types.Add<BuoyantMovementPortImp, Base>(ports + "BuoyantMovementPortImp");
    types.Add<ButterflyMovementPresentationHandlerImp, Base>(ports + "ButterflyMovementPresentationHandlerImp");
    types.Add<LadyBugPresentationHandler, Base>(ports + "LadyBugPresentationHandler");
    types.Add<RiverMovementPresentationHandlerImp, Base>(ports + "RiverMovementPresentationHandlerImp");
    types.Add<MolePresentationHandlerImp, Base>(ports + "MolePresentationHandlerImp");
    types.Add<CatManagementSystemPresentationPort, Base>(ports + "CatManagementSystemPresentationPort");
    types.Add<VacuumCleanerActivationPresentationHandlerImp, Base>(ports +
                                                                   "VacuumCleanerActivationPresentationHandlerImp");
    types.Add<HosePresentationHandlerImp, Base>(ports + "HosePresentationHandlerImp");
    types.Add<BeachBallActivationPresentationHandlerImp, Base>(ports + "BeachBallActivationPresentationHandlerImp");
    types.Add<BlanketPresentationHandlerImp, Base>(ports + "BlanketPresentationHandlerImp");
    types.Add<StitchBoxPresentationHandlerImp, Base>(ports + "StitchBoxPresentationHandlerImp");
    types.Add<CompassPresentHandlerImp, Base>(ports + "CompassPresentHandlerImp");
    types.Add<RocketActivationPresentationHandlerImp, Base>(ports + "RocketActivationPresentationHandlerImp");
    types.Add<SeekingRocketPresenter, Base>("Zoror3.Presentation.Gameplay.SeekingRocketPresenter");
    types.Add<TableClothPresentationHandlerImp, Base>(ports + "TableClothPresentationHandlerImp");
    types.Add<GrassSackOpeningPresentationPort, Base>(ports + "GrassSackOpeningPresentationPort");
    types.Add<HoneyExpansionPresentationHandlerImp, Base>(ports + "HoneyExpansionPresentationHandlerImp");
    types.Add<IvyExpansionPresentationHandlerImp, Base>(ports + "IvyExpansionPresentationHandlerImp");
    types.Add<BalloonRopePresentationHandler, Base>(ports + "BalloonRopePresentationHandler");
    types.Add<RootsPresentationHandlerImp, Base>(ports + "RootsPresentationHandlerImp");
}

}  // namespace

void RegisterBoardViewTypes(Types& types) {
    RegisterBoard(types);
    RegisterPieces(types);
    RegisterCreatures(types);
    RegisterThrowers(types);
    RegisterPorts(types);
    RegisterMechanicPorts(types);
}
