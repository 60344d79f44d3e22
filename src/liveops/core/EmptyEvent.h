#pragma once

#include "liveops/core/BrisquelEventMetaData.h"

// Stands in for an event that this game cannot read. It is neither joined nor played. When it ends, the server is told
// that the player is done with it.
struct EmptyEventMetaData : BrisquelEventMetaData {
    EmptyEventMetaData() { eventRootType = "Zoror3.LiveOps.Foundation.EmptyEventRoot"; }
    bool InternalCanJoin() const override { return false; }
};
