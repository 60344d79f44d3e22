#include "liveops/core/LiveEvent.h"

#include <map>
#include <stdexcept>

namespace {

std::map<std::string, const LiveEventKind*, std::less<>>& Kinds() {
    static std::map<std::string, const LiveEventKind*, std::less<>> kinds;
    return kinds;
}

}  // namespace

LiveEventKind::LiveEventKind(std::string_view rootType, const Type& dataType, const LiveEventOptions& options)
    : options(options), dataType(dataType) {
    if (!Kinds().emplace(rootType, this).second)
        throw std::logic_error("Two live events have the type " + std::string(rootType));
}

const LiveEventKind* LiveEventKind::Find(const BrisquelEventMetaData& event) {
    const std::string& rootType = event.eventRootType;
    const auto found = Kinds().find(rootType.substr(0, rootType.find(',')));
    return found != Kinds().end() && TypeOf(event).IsA(found->second->dataType) ? found->second : nullptr;
}
