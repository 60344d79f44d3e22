#pragma once

#include "liveops/core/BrisquelEventMetaData.h"

// Stands in for an event that this game cannot read. It is not joined and not played; at its end the server hears that
// the player is done with it.
struct EmptyEventMetaData : BrisquelEventMetaData {
    EmptyEventMetaData() { eventRootType = "Zoror3.LiveOps.Foundation.EmptyEventRoot"; }
    bool InternalCanJoin() const override { return false; }
};
