#pragma once

#include <string>

#include "foundation/base/AssetReader.h"
#include "kit/Describe.h"

// Names an asset by its path, so that authored data can refer to it without holding it. The runtime's own kinds
// (pictures, sounds, templates) have theirs beside what they load.
template <class T>
class ResourceAsset {
  public:
    std::string resourcePath;

    void Describe(Fields& field) { field("resourcePath", resourcePath); }
    // A new one each time, or none when there is no such asset.
    std::unique_ptr<T> Load() const { return ::Load<T>(resourcePath); }
};
