#include "foundation/base/NameSelectionValidator.h"

#include "foundation/base/ScenorEx.h"
#include "kit/Text.h"

bool NameSelectionValidator::IsSelectedNameValid(std::string_view name, std::size_t minimumValidLength) {
    const std::string_view trimmed = Trimmed(name);
    return ScenorEx::HasContent(trimmed, minimumValidLength) && ScenorEx::IsLetterOrDigit(trimmed);
}
