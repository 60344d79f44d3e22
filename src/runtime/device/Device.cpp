/*
 * Decides which texts may be opened as links before a device's own Open sees them. OpenLink relies
 * on IsLink, which judges by the scheme alone.
 */
#include "runtime/device/Device.h"

#include <algorithm>
#include <cctype>

#include "kit/Log.h"

namespace {

// The link's scheme in lower case; empty if the text does not begin with one.
std::string SchemeOf(std::string_view link) {
    std::string scheme(link.substr(0, link.find(':')));
    // Without a colon substr returns the whole text, so equal sizes mean no scheme; ":x" gives an
    // empty one.
    if (scheme.size() == link.size() || scheme.empty()) return {};
    const auto isAllowed = [](unsigned char c) { return std::isalnum(c) || c == '+' || c == '-' || c == '.'; };
    if (!std::isalpha(static_cast<unsigned char>(scheme[0])) || !std::ranges::all_of(scheme, isAllowed)) return {};
    // Lower case lets IsLink recognise "FILE:" as well.
    std::ranges::transform(scheme, scheme.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return scheme;
}

}  // namespace

bool Device::IsLink(std::string_view link) {
    const std::string scheme = SchemeOf(link);
    return !scheme.empty() && scheme != "file";
}

bool Device::OpenLink(const std::string& link) {
    if (link.empty()) return false;
    if (!IsLink(link)) {
        LogWarning("Not opened, because it is a file or not a link: " + link);
        return false;
    }
    return Open(link);
}
