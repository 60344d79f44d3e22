#include "kit/WebLink.h"

#include "kit/Text.h"

bool IsWebLink(std::string_view written) {
    const std::string link = Lowered(written);
    for (const std::string_view scheme : {"http://", "https://"})
        if (link.starts_with(scheme))
            return link.size() > scheme.size() && link.find_first_of("/?#: ", scheme.size()) != scheme.size();
    return false;
}
