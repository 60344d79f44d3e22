#pragma once

#include <string>

#include "kit/Describe.h"
#include "kit/Ptr.h"
#include "runtime/templates/Template.h"

// Names a picture, sound or template in authored data by its path. Pictures and sounds are loaded by path wherever they
// are shown or played.
struct ResourceReference {
    std::string resourcePath;

    void Describe(Fields& field);
};
using ResourceSpriteAsset = ResourceReference;
using ResourceAudioClipAsset = ResourceReference;

struct ResourceSceneNodeAsset : ResourceReference {
    Ptr<const Template> Load() const { return Template::Find(resourcePath); }
};
