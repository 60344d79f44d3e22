/*
 * Compares the address of a request with the authored entries, which are taken over once, at
 * construction. A match calls one of the two delegates with the authored text before Request
 * returns; otherwise the request and both delegates move on to the real connection.
 */
#include "server/client/MockServerConnection.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/Authored.h"
#include "kit/Log.h"
#include "kit/ValueType.h"

namespace {

struct MockServerConnectionSettings {
    std::vector<MockServerConnection::RequestEntry> requestEntries;

    void Describe(Fields& field) { field("requestEntries", requestEntries); }
};
const Named<SettingsConfigurer<MockServerConnectionSettings>, AuthoredConfiguration> namedSettings(
    "MockServerConnectionConfigurer");
const Named<MockServerConnection, ServerConnection> named("Zoror3.Network.MockServerConnection");

}  // namespace

void MockServerConnection::RequestEntry::Describe(Fields& field) {
    field("url", url);
    field("isActive", isActive);
    field("shouldFaild", shouldFaild);
    field("successMessage", successMessage);
    field("failureMessage", failureMessage);
}

MockServerConnection::MockServerConnection()
    : requestEntries(Authored<MockServerConnectionSettings>().requestEntries) {}

void MockServerConnection::Request(const HTTPRequest& request, Delegate<const std::string&> onSuccess,
                                   Delegate<const std::string&> onFailure) {
    // The first active match wins, so a narrow entry must stand before a wider one: after "/info",
    // an entry for "/info/new" is never reached. An active entry with an empty url matches every
    // request.
    const auto entry = std::ranges::find_if(requestEntries, [&](const RequestEntry& one) {
        return one.isActive && request.url.find(one.url) != std::string::npos;
    });
    if (entry == requestEntries.end()) {
        // The query is left out of the log. Without a '?', find gives npos and substr keeps the
        // whole address.
        LogWarning(fmt::format("Entry for {} is not defined.", request.url.substr(0, request.url.find('?'))));
        return realServerConnection.Request(request, std::move(onSuccess), std::move(onFailure));
    }
    entry->shouldFaild ? onFailure(entry->failureMessage) : onSuccess(entry->successMessage);
}
