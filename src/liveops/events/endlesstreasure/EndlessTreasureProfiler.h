/*
 * Holds the storage keys and stored values of one event, built from its id so that events with
 * different ids keep separate progress.
 */
#pragma once

#include "economy/shop/OpenPayments.h"
#include "foundation/base/PersistentTypes.h"
#include "liveops/events/endlesstreasure/EndlessTreasureEventMetaData.h"

namespace EndlessTreasure {

// What is stored for the event, under its id.
struct EndlessTreasureProfiler {
    explicit EndlessTreasureProfiler(const EndlessTreasureEventMetaData& data)
        : key("EndlessTreasure_" + data.GetId()) {}

    // Must stay the first member: the initialisers below read it, and members are initialised in
    // declaration order.
    const std::string key;
    const std::string isConvertedKey{key + "_EndlessTreasure_Is_Converted_User"};
    const PersistentInt boughtSteps{key + "_EndlessTreasure_Last_Bought_Package_Index"};
    const OpenPayments inPayment{key + "_EndlessTreasure_InPayment"};
};

}  // namespace EndlessTreasure
