/*
 * Copies the text byte by byte and replaces whatever is not plain with its two hex digits.
 */
#include "server/client/UrlEncoded.h"

#include <fmt/format.h>

std::string UrlEncoded(std::string_view text) {
    std::string encoded;
    for (const char character : text) {
        const bool isPlain = (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z') ||
                             (character >= '0' && character <= '9') ||
                             std::string_view("-_.~").find(character) != std::string_view::npos;
        // In UTF-8 "é" becomes "%C3%A9". A char may be signed, so the cast keeps such bytes from
        // being formatted as negative numbers.
        if (isPlain)
            encoded += character;
        else
            encoded += fmt::format("%{:02X}", static_cast<unsigned char>(character));
    }
    return encoded;
}
