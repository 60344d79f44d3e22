/*
 * Answers the game's questions about a desktop computer with SDL, the environment and system
 * calls. Most answers have a fallback: if the system gives none, the caller gets a usable folder,
 * language or resolution instead of an error. The folders and the id are derived from the
 * `installed` record.
 */
#include "runtime/device/DesktopDevice.h"

#include <SDL.h>
#include <cstdlib>
#include <ctime>
#include <fmt/format.h>
#include <fstream>
#include <ifaddrs.h>
#include <memory>
#include <net/if.h>
#include <netinet/in.h>

#include "kit/Log.h"

namespace fs = std::filesystem;

namespace {

constexpr float UsualDotsPerInch = 96;

// Memory that SDL hands over must go back through SDL_free, not delete or free.
struct FreeBySDL {
    void operator()(void* memory) const { SDL_free(memory); }
};
template <class T>
using FromSDL = std::unique_ptr<T, FreeBySDL>;

// The FNV-1a hash of a text, which is the same in every build.
std::uint64_t FnvHash(std::string_view text, std::uint64_t start) {
    for (const unsigned char c : text) start = (start ^ c) * 0x100000001b3;
    return start;
}

}  // namespace

// SDL creates the folder if needed and returns null if it cannot; then the working directory
// serves.
fs::path DesktopDevice::DataFolder() const {
    const FromSDL<char> path(SDL_GetPrefPath(installed.company.c_str(), installed.appId.c_str()));
    return path ? fs::path(path.get()) : fs::current_path();
}

fs::path DesktopDevice::CacheFolder() const {
    // A variable that is set but empty counts as not set, otherwise the path would be relative.
    if (const char* cache = std::getenv("XDG_CACHE_HOME"); cache && *cache) return fs::path(cache) / installed.appId;
    if (const char* home = std::getenv("HOME"); home && *home) return fs::path(home) / ".cache" / installed.appId;
    return fs::temp_directory_path() / installed.appId;
}

// The machine's own id is private, so the game gets one that is made from it.
std::string DesktopDevice::Id() const {
    std::string machine;
    // If the file cannot be read, `machine` stays empty and the id is made from appId alone.
    std::getline(std::ifstream("/etc/machine-id"), machine);
    const std::string both = installed.appId + machine;
    // Two different starting values give two hashes of 64 bits, together 32 hex digits. Changing
    // the values, the order or appId changes the id of an existing installation.
    return fmt::format("{:016x}{:016x}", FnvHash(both, 0xcbf29ce484222325), FnvHash(both, 0x84222325cbf29ce4));
}

std::string DesktopDevice::Language() const {
    const FromSDL<SDL_Locale> locales(SDL_GetPreferredLocales());
    // SDL lists the preferred language first and ends the list with an entry whose language is
    // null.
    return locales && locales.get()->language ? locales.get()->language : "en";
}

std::chrono::minutes DesktopDevice::UtcOffset(std::chrono::sys_seconds at) const {
    const std::time_t time = std::chrono::system_clock::to_time_t(at);
    std::tm local{};
    localtime_r(&time, &local);
    // The offset belongs to the time asked about, so summer time is included. 12600 seconds give
    // 210 minutes.
    return std::chrono::duration_cast<std::chrono::minutes>(std::chrono::seconds(local.tm_gmtoff));
}

float DesktopDevice::DotsPerInch() const {
    float dots = 0;
    // Asks for the diagonal resolution of the first display.
    return SDL_GetDisplayDPI(0, &dots, nullptr, nullptr) == 0 && dots > 0 ? dots : UsualDotsPerInch;
}

bool DesktopDevice::IsOnline() const {
    if (installed.hasServerHere) return true;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return true;  // then only a request can tell
    // Frees the whole list on every way out of the loop.
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> all(first, &freeifaddrs);
    for (const ifaddrs* one = first; one; one = one->ifa_next) {
        // Loopback is left out because it is there without a network.
        const bool isUp = (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
        if (!isUp || !one->ifa_addr) continue;
        if (one->ifa_addr->sa_family == AF_INET) return true;
        // A computer gives itself link-local IPv6 addresses even when no router answers, so they
        // prove nothing.
        if (one->ifa_addr->sa_family == AF_INET6 &&
            !IN6_IS_ADDR_LINKLOCAL(&reinterpret_cast<const sockaddr_in6*>(one->ifa_addr)->sin6_addr))
            return true;
    }
    return false;
}

std::string DesktopDevice::Clipboard() const {
    const FromSDL<char> text(SDL_GetClipboardText());
    return text ? text.get() : "";
}

bool DesktopDevice::SetClipboard(const std::string& text) { return SDL_SetClipboardText(text.c_str()) == 0; }

bool DesktopDevice::Open(const std::string& link) {
    if (SDL_OpenURL(link.c_str()) == 0) return true;
    // The reason must be read before another SDL call can replace it.
    LogWarning(fmt::format("{} cannot be opened: {}", link, SDL_GetError()));
    return false;
}
