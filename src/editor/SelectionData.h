#pragma once

#include "board/engine/BlackBoardData.h"
#include "board/model/Vectors.h"

// The squares that were clicked since the last frame, in the order of the clicks.
struct SelectionData : BlackBoardData {
    RecordList<IntVector2> leftClickedCellStacks{*this};
    RecordList<IntVector2> rightClickedCellStacks{*this};
};
