/*
 * Keeps the live places as a linked list, so they must end in the reverse order of their start.
 */
#include "analytics/ResourcePlace.h"

#include <utility>

namespace {

const ResourcePlace* innermost = nullptr;

}  // namespace

ResourcePlace::ResourcePlace(ResourcePort port) : port(std::move(port)), outer(std::exchange(innermost, this)) {}
ResourcePlace::~ResourcePlace() { innermost = outer; }

// Walks outwards and skips places without an area.
Ptr<const ResourcePort> ResourcePlace::Current() {
    for (const ResourcePlace* place = innermost; place; place = place->outer)
        if (place->port.IsKnown()) return &place->port;
    return nullptr;
}
