#include "foundation/base/AssetReader.h"

#include <fmt/format.h>

#include "kit/Json.h"
#include "kit/Log.h"

bool ReadAsset(std::string_view path, void* value, const ValueType& type) {
    const std::optional<std::string> text = ServiceLocator::Find<AssetReader>().ReadText(path);
    if (!text) return false;
    const JsonResult result = ReadJson(*text, value, type);
    if (!result) LogError(fmt::format("{}:\n{}", path, result.Text()));
    return result.parsed;
}
