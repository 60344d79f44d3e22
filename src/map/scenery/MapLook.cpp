/*
 * Builds the visible parts of a thing from the map's picture data when its nodes are created.
 * MapPlace sets the position and names the thing; looks and lights below it read that name, find
 * the same entry and add child nodes for every copy of the thing. Names that are not in the data
 * are logged and leave the node without pictures. Those children are placed in world coordinates,
 * because the copies lie apart from the MapPlace node.
 */
#include "map/scenery/MapLook.h"

#include <fmt/format.h>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "map/State_Map.h"
#include "map/scenery/MapPictures.h"
#include "runtime/interface/Mesh.h"
#include "runtime/interface/Pointer.h"
#include "runtime/interface/TouchArea.h"

const Named<MapPlace, Base> namedPlace("MapPlace");
const Named<MapLight, Base> namedLight("MapLight");
const Named<MapLook, Base> namedLook("MapLook");

namespace {

// Needs a State_Map above the node. The result points into that map's own data and is null, after
// an error is logged, if the name is unknown.
const MapPictures::Thing* Find(const Node& node, const std::string& thing) {
    const MapPictures& pictures = node.FindAbove<State_Map>()->Pictures();
    const auto found = pictures.things.find(thing);
    if (found != pictures.things.end()) return &found->second;
    DebugPro::LogError<MapLogTag>(fmt::format("{}: the map's pictures have no thing '{}'", node.Path(), thing));
    return nullptr;
}

// The thing's own place comes first, followed by its further copies.
std::vector<Vector3> PlacesOf(const MapPictures::Thing& thing) {
    std::vector<Vector3> places{thing.Place()};
    for (const MapPictures::Spot& spot : thing.also) places.push_back(spot.Place());
    return places;
}

Node& AddPicture(Node& parent, std::string_view name, const MapPictures::Frame& frame, Vector3 place) {
    Node& node = parent.AddChild(name);
    node.SetPivot(frame.pivot);
    node.SetSize(frame.size);
    node.SetWorldPosition(place);
    return node;
}

}  // namespace

void MapPlace::OnCreated() {
    const MapPictures::Thing* found = Find(GetNode(), thing);
    if (!found) return;
    GetNode().SetWorldRotation(MapPictures::FacingCamera);
    // A thing's place is a corner of its foot, so half the foot leads to the middle: place (10, 0,
    // 4) and foot (6, 2) give (13, 0, 5).
    GetNode().SetWorldPosition(found->Place() + Vector3(found->foot.x / 2, 0, found->foot.y / 2));
}

void MapPlace::Describe(Fields& field) {
    Base::Describe(field);
    field("thing", thing);
}

void MapLight::OnCreated() {
    const MapPictures::Thing* thing = Find(GetNode(), GetNode().FindAbove<MapPlace>()->Thing());
    if (!thing) return;
    for (const Vector3& place : PlacesOf(*thing)) {
        // Moving the pivot shifts the light's middle by `at` from the place. With size 3 and at
        // (1.5, 0.6) the pivot is (0, 0.3), so the middle lies (0.5 - 0) * 3 = 1.5 and (0.5 - 0.3)
        // * 3 = 0.6 away. Size must not be 0.
        const MapPictures::Frame frame{{size, size}, Vector2(0.5f, 0.5f) - at / size, {}, {}};
        Node& node = AddPicture(GetNode(), "light", frame, place);
        const Vector3 before{0.1f, 0, -0.1f};  // in front of the thing itself
        node.AddScript<Upright>().Set({before, before + Vector3(thing->foot.x, 0, 0)}, size / 2);
        Image& light = node.AddScript<Image>();
        light.SetSprite(sprite);
        light.SetColor(color);
        light.SetAdditive(true);
        // Otherwise the glow could take touches meant for what lies behind it.
        light.SetTouchable(false);
    }
}

void MapLight::Describe(Fields& field) {
    Base::Describe(field);
    field("sprite", sprite);
    field("at", at);
    field("size", size);
    field("color", color);
}

void MapLook::OnCreated() {
    const std::string& name = look.empty() ? GetNode().Name() : look;
    const MapPictures::Thing* thing = Find(GetNode(), GetNode().FindAbove<MapPlace>()->Thing());
    const auto shown = thing ? thing->looks.find(name) : decltype(thing->looks.end()){};
    // The null test must come first: without a thing, `shown` is an empty iterator that may not be
    // compared with the end of a real map.
    if (!thing || shown == thing->looks.end()) {
        DebugPro::LogError<MapLogTag>(
            fmt::format("{}: its thing has no look '{}' in the map's pictures", GetNode().Path(), name));
        return;
    }
    for (const Vector3& place : PlacesOf(*thing)) {
        if (!shown->second.ground.empty()) {
            Image& ground = AddPicture(GetNode(), "ground", thing->ground, place).AddScript<Image>();
            ground.SetSprite(shown->second.ground);
            ground.SetTouchable(false);
        }
        if (shown->second.standing.empty()) continue;
        Node& standing = AddPicture(GetNode(), "standing", thing->standing, place);
        // These points follow the two sides of the foot that face the camera: from the left corner
        // to the nearest one, then to the right one.
        standing.AddScript<Upright>().Set({{}, {thing->foot.x, 0, 0}, {thing->foot.x, 0, thing->foot.y}}, 0);
        Mesh& picture = standing.AddScript<Mesh>();
        picture.SetSprite(shown->second.standing);
        picture.SetTouchable(false);
        // Only a look below a PressHandler gets a touch area, one for each standing copy. The
        // picture itself takes no touches, so its outline alone decides what counts as a hit.
        if (!GetNode().FindAbove<PressHandler>()) continue;
        Node& touched = standing.AddChild("touched");
        touched.AddScript<TouchArea>().SetOutline(thing->standing.outline);
        touched.Stretch();
    }
}

void MapLook::Describe(Fields& field) {
    Base::Describe(field);
    field("look", look);
}
