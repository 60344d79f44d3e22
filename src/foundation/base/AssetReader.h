#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/ValueType.h"

// Authored data: one JSON object a file, found by its path below assets/, without extension.
class AssetReader : public virtual Service {
  public:
    virtual std::optional<std::string> ReadText(std::string_view path) const = 0;
    // The paths of the assets directly in the folder, sorted.
    virtual std::vector<std::string> List(std::string_view folder) const = 0;
};

// Returns false when there is no such asset. A field that cannot be read keeps its default and is logged with its file.
bool ReadAsset(std::string_view path, void* value, const ValueType& type);

// A new object with the asset's values, or nullptr when there is no such asset. If T has virtual functions, the asset
// may name a derived class under "$type".
template <class T>
std::unique_ptr<T> Load(std::string_view path) {
    std::unique_ptr<T> asset;
    if constexpr (std::is_polymorphic_v<T>) {
        ReadAsset(path, &asset, ValueTypeOf<std::unique_ptr<T>>());
    } else {
        asset = std::make_unique<T>();
        if (!ReadAsset(path, asset.get(), ValueTypeOf<T>())) asset.reset();
    }
    return asset;
}
