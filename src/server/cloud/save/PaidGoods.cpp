/*
 * Keeps a record of purchases that may not be in a stored save yet, so that they can be added to
 * an older save before it is restored. `Keep` compares the state before and after giving the goods
 * and records the difference under a new id. `AddTo` lets the handlers apply the recorded
 * differences to a save, and `ForgetOnceSaved` drops them after a successful save. The ids under
 * `Contained` tell which purchases a state already includes.
 */
#include "server/cloud/save/PaidGoods.h"

#include <algorithm>
#include <fmt/format.h>
#include <optional>

#include "foundation/base/Guid.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Log.h"
#include "kit/ValueType.h"

namespace {

struct UnsavedPurchase {
    std::string id;
    std::string before, after;  // as in PaidChange

    void Describe(Fields& field) {
        field("id", id);
        field("before", before);
        field("after", after);
    }
};
struct UnsavedPurchases {
    std::vector<UnsavedPurchase> purchases;  // the game contains all of them

    void Describe(Fields& field) { field("purchases", purchases); }
};
const PersistentRecord<UnsavedPurchases> unsaved("UnsavedPurchases");

// Returns nothing if something cannot be read. The player gets what he has paid for all the same.
std::optional<JsonCloudDataStorage> StateOf(const CloudDataHandlers& handlers) {
    JsonCloudDataStorage state;
    try {
        for (const auto& handler : handlers) handler->CollectData(state);
        return state;
    } catch (const std::exception& reason) {
        LogError(fmt::format("Cloud Save | A restored game may lack a purchase: {}", reason.what()));
        return {};
    }
}

}  // namespace

std::int64_t PaidChange::More(std::string_view key) const {
    // Widened first, as the difference of two ints may not fit into an int. A missing value counts
    // as 0: from 100 to 150 is 50.
    return std::int64_t{after.GetInt(key, 0)} - before.GetInt(key, 0);
}

void PaidGoods::Keep(const std::function<void()>& give) {
    KeyValues().Together([&] {
        const std::optional<JsonCloudDataStorage> before = StateOf(handlers);
        give();
        // If the first state could not be read, `give` has still run, but there is nothing to
        // compare with and no record is made.
        const std::optional<JsonCloudDataStorage> after = before ? StateOf(handlers) : std::nullopt;
        if (!after) return;
        const std::string id = NewGuid().substr(0, 8);
        UnsavedPurchases all = unsaved.Get();
        all.purchases.push_back(
            {id, before->DifferentFrom(*after).SerializeData(), after->DifferentFrom(*before).SerializeData()});
        unsaved.Set(all);
        const PersistentString contained(Contained);
        contained.Set(contained.Get() + id + " ");
    });
}

std::string PaidGoods::AddTo(const std::string& text) const {
    const UnsavedPurchases all = unsaved.Get();
    if (all.purchases.empty()) return text;
    JsonCloudDataStorage save;
    save.DeserializeData(text);
    std::string contained = save.GetString(Contained, "");
    for (const auto& [id, before, after] : all.purchases) {
        // Without this, a save that already includes the purchase would get it a second time.
        if (contained.find(id) != std::string::npos) continue;
        PaidChange bought;
        bought.before.DeserializeData(before);
        bought.after.DeserializeData(after);
        for (const auto& handler : handlers) handler->AddPurchase(bought, save);
        contained += id + " ";
    }
    save.Replace(Contained, contained);
    return save.SerializeData();
}

Delegate<> PaidGoods::ForgetOnceSaved() {
    // The list is copied when the delegate is made, not when it runs. If A and B are recorded then
    // and C is bought while the save is under way, only A and B are dropped.
    const auto forget = [saved = unsaved.Get()] {
        UnsavedPurchases all = unsaved.Get();
        std::erase_if(all.purchases, [&](const UnsavedPurchase& one) {
            return std::ranges::count(saved.purchases, one.id, &UnsavedPurchase::id) > 0;
        });
        unsaved.Set(all);
    };
    return {*this, forget};
}
