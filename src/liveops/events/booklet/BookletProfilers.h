/*
 * Names the stored values of the three kinds of book. Each key starts with the kind and the
 * event's id, so two events do not share progress. Renaming a key would cut players off from what
 * they have stored.
 */
#pragma once

#include <vector>

#include "economy/shop/OpenPayments.h"
#include "foundation/base/PersistentTypes.h"
#include "liveops/events/booklet/BookletEventMetaData.h"

namespace Booklet {

// What is stored for each book, under its event's id.
struct NewspaperProfiler {
    explicit NewspaperProfiler(const BookletEventMetaData& data) : key("Newspaper_" + data.GetId()) {}

    // Has to stay the first member: the initializers below read it, and members are initialized in
    // order of declaration.
    const std::string key;
    const PersistentBool isBought{key + "_Newspaper_IsBought"};
    const OpenPayments inPayment{key + "_Newspaper_InPayment"};
    const PersistentInt lastVisitedStep{key + "_Newspaper_LastVisitedStep"};  // -1 at first
    const PersistentBool isReadToEnd{key + "_Newspaper_IsReadToEnd"};         // by a player who has bought it
};

struct DiaryProfiler {
    explicit DiaryProfiler(const BookletEventMetaData& data) : key("Diary_" + data.GetId()) {}

    const std::string key;
    const PersistentInt lastBoughtStepIndex{key + "_Diary_Last_Bought_Page_Index"};  // -1 at first
};

struct FaleDoravelProfiler {
    explicit FaleDoravelProfiler(const BookletEventMetaData& data) : key("FaleDoravel_" + data.GetId()) {
        // One flag per step, found by the step's index: for an event "X", the first is
        // "FaleDoravel_X_IsStepVisited_0". Reordering the steps would therefore attach old flags
        // to other poems.
        for (std::size_t step = 0; step < data.steps.size(); ++step)
            isStepVisited.emplace_back(key + "_IsStepVisited_" + std::to_string(step));
    }

    const std::string key;
    const PersistentInt playCount{key + "_PlayCount"};
    const PersistentInt lastVisitedStep{key + "_LastVisitedStep"};  // -1 at first
    std::vector<PersistentBool> isStepVisited;
};

}  // namespace Booklet
