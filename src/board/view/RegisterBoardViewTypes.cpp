/*
 * Adds the classes of the board's view to the table of types, each under a full dotted name and
 * with the class that it builds on. RegisterBoardViewTypes is the way in and splits the work into
 * the board itself, the views of the pieces, and the handlers behind the model's ports. The last
 * part of every name equals the name of its class, but the compiler doesn't compare the two, so
 * renaming a class leaves its text as it was. Some classes have no include of their own here and
 * come in through another header, so an include that looks unused may still be needed.
 */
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
#include "board/view/pieces/CakeTilePresenter.h"
#include "board/view/pieces/CatTilePresenter.h"
#include "board/view/pieces/ChickenNestTilePresenter.h"
#include "board/view/pieces/ClimberTilePresenter.h"
#include "board/view/pieces/ColoredBeadTilePresenter.h"
#include "board/view/pieces/CompassTilePresenter.h"
#include "board/view/pieces/DuckTilePresenter.h"
#include "board/view/pieces/EightBallTilePresenter.h"
#include "board/view/pieces/FireflyJarPresenter.h"
#include "board/view/pieces/GasCylinderTilePresenter.h"
#include "board/view/pieces/HoneyTilePresenter.h"
#include "board/view/pieces/HoseTilePresenter.h"
#include "board/view/pieces/IceMakerTilePresenter.h"
#include "board/view/pieces/JamJarTilePresenter.h"
#include "board/view/pieces/LadyBugElementPresenter.h"
#include "board/view/pieces/LemonadeTrayTilePresenter.h"
#include "board/view/pieces/MailboxTilePresenter.h"
#include "board/view/pieces/MoleTilePresenter.h"
#include "board/view/pieces/RabbitTilePresenter.h"
#include "board/view/pieces/RockWithGemTilePresenter.h"
#include "board/view/pieces/RocketBoxTilePresenter.h"
#include "board/view/pieces/RootsTilePresenter.h"
#include "board/view/pieces/StitchBoxTilePresenter.h"
#include "board/view/pieces/TableClothTilePresenter.h"
#include "board/view/pieces/TileSourceCreatorPresenter.h"
#include "board/view/pieces/VacuumCleanerTilePresenter.h"
#include "board/view/pieces/VaseTilePresenter.h"
#include "board/view/ports/BalloonRopePresentationHandler.h"
#include "board/view/ports/BeachBallActivationPresentationHandlerImp.h"
#include "board/view/ports/BlanketPresentationHandlerImp.h"
#include "board/view/ports/BuoyantMovementPortImp.h"
#include "board/view/ports/ButterflyMovementPresentationHandlerImp.h"
#include "board/view/ports/CatManagementSystemPresentationPort.h"
#include "board/view/ports/ChickenNestPresentationHandlerImp.h"
#include "board/view/ports/CompassPresentHandlerImp.h"
#include "board/view/ports/DuckPresentationHandlerImp.h"
#include "board/view/ports/GardenGenerationPresentationHandlerImp.h"
#include "board/view/ports/GrassSackOpeningPresentationPort.h"
#include "board/view/ports/HitPresentationHandler.h"
#include "board/view/ports/HoneyExpansionPresentationHandlerImp.h"
#include "board/view/ports/HosePresentationHandlerImp.h"
#include "board/view/ports/IceMakerPresentationHandlerImp.h"
#include "board/view/ports/IvyExpansionPresentationHandlerImp.h"
#include "board/view/ports/LadyBugPresentationHandler.h"
#include "board/view/ports/LemonadeTrayPresentationHandler.h"
#include "board/view/ports/MailboxPresentationHandlerImp.h"
#include "board/view/ports/MolePresentationHandlerImp.h"
#include "board/view/ports/PresentationDestructionHandler.h"
#include "board/view/ports/RabbitPresentationHandlerImp.h"
#include "board/view/ports/RiverMovementPresentationHandlerImp.h"
#include "board/view/ports/RockWithGemPresentationHandlerImp.h"
#include "board/view/ports/RocketActivationPresentationHandlerImp.h"
#include "board/view/ports/RootsPresentationHandlerImp.h"
#include "board/view/ports/StitchBoxPresentationHandlerImp.h"
#include "board/view/ports/SwappingPresentationHandlerImp.h"
#include "board/view/ports/TableClothPresentationHandlerImp.h"
#include "board/view/ports/VacuumCleanerActivationPresentationHandlerImp.h"
#include "board/view/ports/VasePresentationHandlerImp.h"
#include "kit/Type.h"
#include "runtime/templates/Reaction.h"

namespace {

// The prefix ends in a dot because the class name is joined on directly:
// "Zoror3.Presentation.Gameplay." and "BoardBursts" give
// "Zoror3.Presentation.Gameplay.BoardBursts". It is a std::string because two literals can't be
// added with a plus.
void RegisterBoard(Types& types) {
    const std::string gameplay = "Zoror3.Presentation.Gameplay.";
    types.Add<BoardPresenterNew, Base>(gameplay + "BoardPresenterNew");
    types.Add<BoardPresentationInputController, Base>(gameplay + "BoardPresentationInputController");
    types.Add<CellStackPresenter, Base>(gameplay + "CellStackPresenter");
    types.Add<TileStackPresenter, Base>(gameplay + "TileStackPresenter");
    types.Add<TilePresenterFactory, Base>(gameplay + "TilePresenterFactory");
    // The names of the three databases also stand in MoldeDatabases.cpp, so a change has to be
    // made in both places. Adding a type here doesn't yet make its database available: each one
    // enters the ServiceLocator in OnCreated, when an object of it is created.
    types.Add<GameTileMoldeDatabase, Base>(gameplay + "GameTileMoldeDatabase");
    types.Add<GameCellAttachmentMoldeDatabase, Base>(gameplay + "GameCellAttachmentMoldeDatabase");
    types.Add<CellMoldeDatabase, Base>(gameplay + "CellMoldeDatabase");
    types.Add<BorderPresentationHandler, Base>(gameplay + "BorderPresentationHandler");
    // PiecePresenter looks this one up as a service as soon as a piece with a burst in its
    // template is hit.
    types.Add<BoardBursts, Base>(gameplay + "BoardBursts");
}

// The second class in each call tells two groups apart. Views of whole tiles build on
// TilePresenter, directly or through another view. Smaller parts, such as a letter or a flower,
// build on Base, although their names share the prefix of the tiles.
void RegisterPieces(Types& types) {
    const std::string tiles = "Zoror3.Presentation.Gameplay.Tiles.";
    // This stands first because most of the calls below name it as their parent. It is also the
    // class that GameTileMoldeDatabase takes from a template's node, and it serves on its own for
    // kinds that need no special view.
    types.Add<TilePresenter, Base>(tiles + "TilePresenter");
    types.Add<BalloonTiedTilePresenter, TilePresenter>(tiles + "BalloonTiedTilePresenter");
    types.Add<BaseSandTilePresenter, TilePresenter>(tiles + "BaseSandTilePresenter");
    // Not a view of a tile, in spite of the prefix, so its parent is Base.
    types.Add<BasketInfo, Base>(tiles + "BasketInfo");
    types.Add<BeachBallColorPresenter, Base>(tiles + "BeachBallColorPresenter");
    types.Add<BeachBallTilePresenter, TilePresenter>(tiles + "BeachBallTilePresenter");
    // The name ends like that of a whole tile's view, but this class builds on Base. With
    // TilePresenter as its parent it would be listed as something it isn't.
    types.Add<BlanketRopeTilePresenter, Base>(tiles + "BlanketRopeTilePresenter");
    types.Add<BlanketTilePresenter, TilePresenter>(tiles + "BlanketTilePresenter");
    // There is no include named after this class. Its declaration arrives through one of the other
    // headers.
    types.Add<ButterflyTilePresenter, TilePresenter>(tiles + "ButterflyTilePresenter");
    types.Add<CakeTilePresenter, TilePresenter>(tiles + "CakeTilePresenter");
    types.Add<CatTilePresenter, TilePresenter>(tiles + "CatTilePresenter");
    types.Add<ChickenNestTilePresenter, TilePresenter>(tiles + "ChickenNestTilePresenter");
    types.Add<ColoredBeadTilePresenter, TilePresenter>(tiles + "ColoredBeadTilePresenter");
    types.Add<CompassTilePresenter, TilePresenter>(tiles + "CompassTilePresenter");
    types.Add<DuckTilePresenter, TilePresenter>(tiles + "DuckTilePresenter");
    types.Add<EightBallTilePresenter, TilePresenter>(tiles + "EightBallTilePresenter");
    types.Add<FireflyJarPresenter, TilePresenter>(tiles + "FireflyJarPresenter");
    types.Add<GasCylinderTilePresenter, TilePresenter>(tiles + "GasCylinderTilePresenter");
    types.Add<HoneyTilePresenter, TilePresenter>(tiles + "HoneyTilePresenter");
    types.Add<HoseTilePresenter, TilePresenter>(tiles + "HoseTilePresenter");
    // The one view here that builds on another special view. Its parent is added in the line
    // above, and the two should keep this order so that a parent is known before its child.
    types.Add<HoseHeadTilePresenter, HoseTilePresenter>(tiles + "HoseHeadTilePresenter");
    types.Add<IceMakerElementPresenter, Base>(tiles + "IceMakerElementPresenter");
    types.Add<IceMakerTilePresenter, TilePresenter>(tiles + "IceMakerTilePresenter");
    types.Add<JamJarTilePresenter, TilePresenter>(tiles + "JamJarTilePresenter");
    // The element and the tile that follows are two separate types: this one has Base as its
    // parent, the next has TilePresenter. The same pairing appears for the ice maker, the lemonade
    // tray, the mailbox and the vase.
    types.Add<LadyBugElementPresenter, Base>(tiles + "LadyBugElementPresenter");
    types.Add<LadyBugTilePresenter, TilePresenter>(tiles + "LadyBugTilePresenter");
    types.Add<LemonadeTrayTileElementPresenter, Base>(tiles + "LemonadeTrayTileElementPresenter");
    types.Add<LemonadeTrayTilePresenter, TilePresenter>(tiles + "LemonadeTrayTilePresenter");
    types.Add<MailboxLetterPresenter, Base>(tiles + "MailboxLetterPresenter");
    types.Add<MailboxTilePresenter, TilePresenter>(tiles + "MailboxTilePresenter");
    types.Add<MoleTilePresenter, TilePresenter>(tiles + "MoleTilePresenter");
    types.Add<RabbitTilePresenter, TilePresenter>(tiles + "RabbitTilePresenter");
    types.Add<RockWithGemTilePresenter, TilePresenter>(tiles + "RockWithGemTilePresenter");
    types.Add<RocketBoxTilePresenter, TilePresenter>(tiles + "RocketBoxTilePresenter");
    types.Add<RootsTilePresenter, TilePresenter>(tiles + "RootsTilePresenter");
    types.Add<StitchBoxTilePresenter, TilePresenter>(tiles + "StitchBoxTilePresenter");
    types.Add<TableClothTilePresenter, TilePresenter>(tiles + "TableClothTilePresenter");
    types.Add<VacuumCleanerTilePresenter, TilePresenter>(tiles + "VacuumCleanerTilePresenter");
    types.Add<VaseFlowerPresenter, Base>(tiles + "VaseFlowerPresenter");
    types.Add<VaseTilePresenter, TilePresenter>(tiles + "VaseTilePresenter");
    // This adds a method and not a type. It goes into the table of reactions under the bare name
    // "Burst", without the prefix that the types have, so the name has to be unique among all
    // reactions and not only among those of the tiles.
    Reactions::Add("Burst", &ThrownElementPresenter::Burst);
    // From here on the names are written out, because these classes lie outside the prefix for
    // tiles: in Cells, in CellAttachments or directly in Gameplay. Using `tiles` for them would
    // give them different names.
    types.Add<CellPresenter, Base>("Zoror3.Presentation.Gameplay.Cells.CellPresenter");
    types.Add<CellAttachmentPresenter, Base>("Zoror3.Presentation.Gameplay.CellAttachments.CellAttachmentPresenter");
    // The parent is CellAttachmentPresenter, which is added just before.
    // GameCellAttachmentMoldeDatabase asks a template's node for that class, so this view can take
    // its place there.
    types.Add<TileSourceCreatorPresenter, CellAttachmentPresenter>(
        "Zoror3.Presentation.Gameplay.CellAttachments.TileSourceCreatorPresenter");
    types.Add<CollectableTileAttachmentPresentation, Base>(
        "Zoror3.Presentation.Gameplay.CollectableTileAttachmentPresentation");
    // A rocket in flight has a view of its own that builds directly on Base, so it has none of
    // what a TilePresenter offers.
    types.Add<SeekingRocketPresenter, Base>("Zoror3.Presentation.Gameplay.SeekingRocketPresenter");
}

// All of these have Base as their parent, so their order doesn't matter. Whatever interfaces they
// implement for the model are not mentioned in these calls: a class that also answers to a port
// still gets only this one line.
void RegisterPorts(Types& types) {
    const std::string ports = "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.";
    types.Add<BalloonRopePresentationHandler, Base>(ports + "BalloonRopePresentationHandler");
    types.Add<BeachBallActivationPresentationHandlerImp, Base>(ports + "BeachBallActivationPresentationHandlerImp");
    types.Add<BlanketPresentationHandlerImp, Base>(ports + "BlanketPresentationHandlerImp");
    types.Add<BuoyantMovementPortImp, Base>(ports + "BuoyantMovementPortImp");
    types.Add<ButterflyMovementPresentationHandlerImp, Base>(ports + "ButterflyMovementPresentationHandlerImp");
    types.Add<CatManagementSystemPresentationPort, Base>(ports + "CatManagementSystemPresentationPort");
    types.Add<ChickenNestPresentationHandlerImp, Base>(ports + "ChickenNestPresentationHandlerImp");
    // The class is spelled with "Present" where its neighbors have "Presentation". The text
    // follows the class, so the two have to stay alike.
    types.Add<CompassPresentHandlerImp, Base>(ports + "CompassPresentHandlerImp");
    types.Add<DuckPresentationHandlerImp, Base>(ports + "DuckPresentationHandlerImp");
    types.Add<GardenGenerationPresentationHandlerImp, Base>(ports + "GardenGenerationPresentationHandlerImp");
    types.Add<GrassSackOpeningPresentationPort, Base>(ports + "GrassSackOpeningPresentationPort");
    // Some of the names end in Imp and others don't. The text copies the class in each case, and
    // the ending has no effect on how the type is added.
    types.Add<HitPresentationHandler, Base>(ports + "HitPresentationHandler");
    types.Add<HoneyExpansionPresentationHandlerImp, Base>(ports + "HoneyExpansionPresentationHandlerImp");
    types.Add<HosePresentationHandlerImp, Base>(ports + "HosePresentationHandlerImp");
    types.Add<IceMakerPresentationHandlerImp, Base>(ports + "IceMakerPresentationHandlerImp");
    types.Add<IvyExpansionPresentationHandlerImp, Base>(ports + "IvyExpansionPresentationHandlerImp");
    types.Add<LadyBugPresentationHandler, Base>(ports + "LadyBugPresentationHandler");
    types.Add<LemonadeTrayPresentationHandler, Base>(ports + "LemonadeTrayPresentationHandler");
    types.Add<MailboxPresentationHandlerImp, Base>(ports + "MailboxPresentationHandlerImp");
    types.Add<MolePresentationHandlerImp, Base>(ports + "MolePresentationHandlerImp");
    // Not to be confused with PresentationDestructionUtility, which is a namespace of free
    // functions and so has no type to add.
    types.Add<PresentationDestructionHandler, Base>(ports + "PresentationDestructionHandler");
    types.Add<RabbitPresentationHandlerImp, Base>(ports + "RabbitPresentationHandlerImp");
    types.Add<RiverMovementPresentationHandlerImp, Base>(ports + "RiverMovementPresentationHandlerImp");
    types.Add<RockWithGemPresentationHandlerImp, Base>(ports + "RockWithGemPresentationHandlerImp");
    types.Add<RocketActivationPresentationHandlerImp, Base>(ports + "RocketActivationPresentationHandlerImp");
    types.Add<RootsPresentationHandlerImp, Base>(ports + "RootsPresentationHandlerImp");
    types.Add<StitchBoxPresentationHandlerImp, Base>(ports + "StitchBoxPresentationHandlerImp");
    types.Add<SwappingPresentationHandlerImp, Base>(ports + "SwappingPresentationHandlerImp");
    types.Add<TableClothPresentationHandlerImp, Base>(ports + "TableClothPresentationHandlerImp");
    // The name is split from its prefix only by the length of the line. It is joined in the same
    // way as the others.
    types.Add<VacuumCleanerActivationPresentationHandlerImp, Base>(ports +
                                                                   "VacuumCleanerActivationPresentationHandlerImp");
    types.Add<VasePresentationHandlerImp, Base>(ports + "VasePresentationHandlerImp");
}

}  // namespace

// Each group receives the same table and adds to it. No class has a parent from another group, so
// the three calls don't depend on each other's order. Within RegisterPieces the order does count,
// as parents stand before their children there. A new class belongs in the group whose prefix fits
// its name.
void RegisterBoardViewTypes(Types& types) {
    RegisterBoard(types);
    RegisterPieces(types);
    RegisterPorts(types);
}
