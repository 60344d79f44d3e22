#include "liveops/core/EmptyEvent.h"

#include "liveops/core/LiveEvent.h"

namespace {

struct EmptyEventController : Living {
    explicit EmptyEventController(const EmptyEventMetaData&) {}
    static Standing StandingOf(const EmptyEventMetaData&) { return Standing::Done; }
};

const LiveEvent<EmptyEventMetaData, EmptyEventController> emptyEvent("Zoror3.LiveOps.Foundation.EmptyEventMetaData",
                                                                     "Zoror3.LiveOps.Foundation.EmptyEventRoot");

}  // namespace
