#include "kit/WebLink.h"

bool IsWebLink(std::string_view link) {
    for (const std::string_view scheme : {"http://", "https://"})
        if (link.starts_with(scheme))
            return link.size() > scheme.size() && link.find_first_of("/?#: ", scheme.size()) != scheme.size();
    return false;
}
