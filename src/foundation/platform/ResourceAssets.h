#pragma once

#include <string>

#include "kit/Describe.h"
#include "kit/Ptr.h"
#include "runtime/templates/Template.h"

// Pictures, sounds and templates that authored data names by their paths. Pictures and sounds are asked for by path
// wherever they are shown and played.
struct ResourceReference {
    std::string resourcePath;

    void Describe(Fields& field);
};
using ResourceSpriteAsset = ResourceReference;
using ResourceAudioClipAsset = ResourceReference;

struct ResourceSceneNodeAsset : ResourceReference {
    Ptr<const Template> Load() const { return Template::Find(resourcePath); }
};
