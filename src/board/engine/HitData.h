#pragma once

#include "board/model/HitCause.h"
#include "kit/Ptr.h"

class CellStack;
class HitableCellAttachment;
class TileStack;

// Hits that were asked for and are to be applied, now or after a delay in seconds.

struct TileStackHitData {
    Ptr<TileStack> tileStack;
    HitCause hitCause;
    HitType hitType;
};

struct DelayedTileStackHitData {
    float delay;
    TileStackHitData tileHitData;
};

struct CellStackHitData {
    Ptr<CellStack> cellStack;
    HitType hitType;
};

struct DelayedCellStackHitData {
    float delay;
    CellStackHitData hitData;
};

struct CellAttachmentHitData {
    Ptr<HitableCellAttachment> cellAttachment;
};

struct DelayedCellAttachmentHitData {
    float delay;
    CellAttachmentHitData hitData;
};
