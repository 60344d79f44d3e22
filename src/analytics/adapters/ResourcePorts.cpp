/*
 * Keeps a list of the places that are open and names the last of them as the source of each
 * resource change it sends. Opening and closing edit the list and note when they come out of
 * order; the list is repaired as soon as a base place is on top. Sending only reads the list, and
 * a current ResourcePlace goes before it.
 */
#include "analytics/adapters/ResourcePorts.h"

#include <algorithm>
#include <array>

#include "analytics/AnalyticsManager.h"
#include "analytics/ResourcesEvent.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

namespace {

struct AnalyticsEvents {
    bool isResourcesEventsSendingEnable = false;

    void Describe(Fields& field) { field("isResourcesEventsSendingEnable", isResourcesEventsSendingEnable); }
};

// Below these nothing else is open.
bool IsBase(const ResourcePort& port) {
    // Both parts must match, so "MidLevel" with another item id does not count as a base.
    static const std::array<ResourcePort, 4> bases = {
        {{"MainMenu", "Default"}, {"Lobby", "Default"}, {"MidLevel", "Campaign"}, {"MidLevel", "Neighbour"}}};
    return std::ranges::find(bases, port) != bases.end();
}

}  // namespace

void ResourcesAnalyticsPortController::OpenPort(const ResourcePort& port) {
    if (std::ranges::find(openPorts, port) != openPorts.end()) isRecoveryNeeded = true;
    openPorts.push_back(port);
    TryToRecoverPortsIfNeeded();
}

void ResourcesAnalyticsPortController::ClosePort(const ResourcePort& port) {
    if (openPorts.empty() || openPorts.back() != port) isRecoveryNeeded = true;
    // Removes every equal entry, so a place that was opened twice is gone after one close.
    std::erase(openPorts, port);
    TryToRecoverPortsIfNeeded();
}

void ResourcesAnalyticsPortController::TryToRecoverPortsIfNeeded() {
    // The flag stays set until a base is on top. With MainMenu, Shop, Clan open, closing Shop sets
    // it and leaves MainMenu, Clan; opening Lobby then drops both and keeps Lobby alone.
    if (!isRecoveryNeeded || openPorts.empty() || !IsBase(openPorts.back())) return;
    isRecoveryNeeded = false;
    openPorts.erase(openPorts.begin(), openPorts.end() - 1);
}

void ResourcesAnalyticsPortController::SendResourcesAnalytics(std::string_view currency, float amount) const {
    if (amount == 0 || !IsServerResourcesAnalyticsEnabled()) return;
    const ResourcePort screen = openPorts.empty() ? ResourcePort{"Misc", "NotTracked"} : openPorts.back();
    const Ptr<const ResourcePort> said = ResourcePlace::Current();
    const ResourcePort& place = said ? *said : screen;
    AnalyticsManager::SendEvent(AnalyticsData_ResourcesEvent(place.itemType, place.itemId, currency, amount));
}

bool ResourcesAnalyticsPortController::IsServerResourcesAnalyticsEnabled() {
    return ServerConfig::Block<AnalyticsEvents>("analyticsEvents").isResourcesEventsSendingEnable;
}
