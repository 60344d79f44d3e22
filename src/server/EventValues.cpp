#include "server/EventValues.h"

#include <cctype>
#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "server/IUserProfile.h"

namespace {

// The prefix for stored values of players who are not playing on this phone now.
constexpr std::string_view Away = "Away/";
// The event's id and this suffix make the key that stores to which player the event's values belong.
constexpr std::string_view Owner = "_Player";
// Whoever played here before the first restore. Values without an owner are his: earlier versions did not store one.
const PersistentString firstPlayer("EventValues_FirstPlayer");

// One id may be part of another: "2_r-1" is also found in "12_r-10". So no digit may stand next to it.
bool IsOf(const std::string& event, std::string_view key) {
    const std::size_t start = key.find(event);
    const auto isDigitAt = [key](std::size_t place) {
        return place < key.size() && std::isdigit(static_cast<unsigned char>(key[place]));
    };
    return !isDigitAt(start - 1) && !isDigitAt(start + event.size());
}

}  // namespace

void EventValues::Claim(const std::string& event) {
    // An incomplete id would match keys that do not belong to the event.
    if (event.empty() || event.front() == '_' || event.back() == '_') return;
    const std::string player = ServiceLocator::Find<IUserProfile>().GlobalUserId();
    const PersistentString owner(event + std::string(Owner));
    if (owner.Get() == player) return;
    const std::string former = owner.Get(firstPlayer.Get());
    KeyValueStore& store = KeyValues();
    store.Together([&] {
        const std::string own = fmt::format("{}{}/", Away, player);
        const bool isHis = former.empty() || former == player;
        const std::vector<std::string> keys = isHis ? std::vector<std::string>() : store.KeysWith(event);
        for (const std::string& key : keys)
            if (!key.starts_with(Away) && IsOf(event, key))
                store.Rename(key, fmt::format("{}{}/{}", Away, former, key));
        for (const std::string& key : keys)
            if (key.starts_with(own) && IsOf(event, key)) store.Rename(key, key.substr(own.size()));
        owner.Set(player);
    });
}

void EventValues::ClaimAll(const std::string& formerPlayer) {
    if (firstPlayer.Get().empty()) firstPlayer.Set(formerPlayer);
    for (const std::string& key : KeyValues().KeysWith(Owner))
        if (key.ends_with(Owner) && !key.starts_with(Away)) Claim(key.substr(0, key.size() - Owner.size()));
}
