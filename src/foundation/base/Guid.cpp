#include "foundation/base/Guid.h"

#include <fmt/format.h>
#include <random>

std::string NewGuid() {
    std::random_device chance;
    const unsigned parts[] = {chance(), chance(), chance(), chance()};
    // The fixed bits mark it as a random identifier.
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", parts[0], parts[1] >> 16, parts[1] & 0xfff,
                       0x8000 | (parts[2] >> 18), parts[2] & 0xffff, parts[3]);
}
