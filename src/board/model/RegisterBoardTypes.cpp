#include "board/model/RegisterBoardTypes.h"

#include "board/model/CompositeCell.h"
#include "board/model/CompositeTile.h"
#include "board/model/attachments/Rope.h"
#include "board/model/attachments/Wall.h"

void RegisterBoardTypes(Types& types) {
    types.Add<CoreGameplayLogTag, LogTag>("Zoror3.Game.Gameplay.CoreGameplayLogTag");

    types.Add<Tile>("Zoror3.Game.Gameplay.Core.Tile");
    types.Add<CompositeTile, Tile>("Zoror3.Game.Gameplay.Core.CompositeTile");
    types.Add<SlaveTile, Tile>("Zoror3.Game.Gameplay.Tiles.SlaveTile");

    types.Add<Cell>("Zoror3.Game.Gameplay.Core.Cell");
    types.Add<CompositeCell, Cell>("Zoror3.Game.Gameplay.Cells.CompositeCell");
    types.Add<SlaveCell, Cell>("Zoror3.Game.Gameplay.Cells.SlaveCell");

    types.Add<CellAttachment>("Zoror3.Game.Gameplay.Core.CellAttachment");
    types.Add<HitableCellAttachment, CellAttachment>("Zoror3.Game.Gameplay.Core.HitableCellAttachment");
    types.Add<Wall, CellAttachment>("Zoror3.Game.Gameplay.CellAttachments.Wall");
    types.Add<Rope, HitableCellAttachment>("Zoror3.Game.Gameplay.CellAttachments.Rope");
}
