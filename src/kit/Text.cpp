#include "kit/Text.h"

#include <utf8proc.h>

std::string RepairUtf8(std::string_view text) {
    std::string repaired;
    std::size_t kept = 0;
    for (std::size_t i = 0; i < text.size();) {
        if (static_cast<unsigned char>(text[i]) < 0x80) {
            ++i;
            continue;
        }
        utf8proc_int32_t character;
        const auto* start = reinterpret_cast<const utf8proc_uint8_t*>(text.data() + i);
        const utf8proc_ssize_t length =
            utf8proc_iterate(start, static_cast<utf8proc_ssize_t>(text.size() - i), &character);
        if (length > 0) {
            i += static_cast<std::size_t>(length);
            continue;
        }
        repaired.append(text, kept, i - kept).append("\uFFFD");
        ++i;
        while (i < text.size() && (static_cast<unsigned char>(text[i]) & 0xC0) == 0x80) ++i;
        kept = i;
    }
    return repaired.append(text, kept);
}
