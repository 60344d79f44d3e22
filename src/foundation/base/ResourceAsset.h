#pragma once

#include <string>

#include "foundation/base/AssetReader.h"
#include "kit/Describe.h"

// Names an asset by its path, so that authored data can refer to it without containing it. Pictures, sounds and
// templates have their own kinds in foundation/platform/ResourceAssets.h.
template <class T>
class ResourceAsset {
  public:
    std::string resourcePath;

    void Describe(Fields& field) { field("resourcePath", resourcePath); }
    // A new one each time, or none when there is no such asset.
    std::unique_ptr<T> Load() const { return ::Load<T>(resourcePath); }
};
