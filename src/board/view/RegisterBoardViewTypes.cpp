#include "board/view/RegisterBoardViewTypes.h"

#include "board/view/BoardBursts.h"
#include "board/view/BoardPresentationInputController.h"
#include "board/view/BorderPresentationHandler.h"
#include "board/view/MoldeDatabases.h"
#include "board/view/ports/HitPresentationHandler.h"
#include "board/view/ports/PortStandIns.h"
#include "board/view/ports/PresentationDestructionHandler.h"
#include "board/view/ports/SwappingPresentationHandlerImp.h"
#include "kit/Type.h"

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
    types.Add<CellPresenter, Base>("Zoror3.Presentation.Gameplay.Cells.CellPresenter");
    types.Add<CellAttachmentPresenter, Base>("Zoror3.Presentation.Gameplay.CellAttachments.CellAttachmentPresenter");
}

void RegisterPorts(Types& types) {
    const std::string ports = "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.";
    types.Add<SwappingPresentationHandlerImp, Base>(ports + "SwappingPresentationHandlerImp");
    types.Add<HitPresentationHandler, Base>(ports + "HitPresentationHandler");
    types.Add<PresentationDestructionHandler, Base>(ports + "PresentationDestructionHandler");
    types.Add<PortStandIns, Base>(ports + "PortStandIns");
}

}  // namespace

void RegisterBoardViewTypes(Types& types) {
    RegisterBoard(types);
    RegisterPieces(types);
    RegisterPorts(types);
}
