/*
 * Turns one of the map's lists of spots into scenery when the node is created. Flat pieces become
 * entries that Draw paints in the order of the list; standing pieces become child nodes with an
 * Upright and an Image, unless this is the sky, where they are painted like the flat ones. A piece
 * may have both parts. Draw looks up sprites only when they are first needed and keeps them in the
 * entries.
 */
#include <fmt/format.h>
#include <string>
#include <vector>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "map/State_Map.h"
#include "map/scenery/MapPictures.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/interface/Graphic.h"
#include "runtime/interface/Image.h"
#include "runtime/scene/Runtime.h"

namespace {

// Many pieces of one kind that the player cannot touch, such as lawns, ways or trees. This script draws everything that
// lies on the ground. Standing pieces have nodes of their own, so that people can walk around them.
class MapScenery : public Graphic {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void Draw(DrawingList& list, const Matrix& world, const Paint& paint) override;

  private:
    const std::vector<MapPictures::Spot>* Spots(const MapPictures& map) const;
    void AddStanding(const MapPictures::Spot& spot, const MapPictures::Piece& piece);

    std::string pieces;     // which of the map's lists
    std::string kind;       // if the name of a piece begins with this,
    std::string otherKind;  // that part is replaced by this
    bool isSky = false;     // standing pieces float above everything, in the order of the list

    struct Drawn {
        std::string picture;
        // Null until the entry is first in view; not owned here.
        const Sprite* sprite = nullptr;
        // Relative to this script's node; Draw puts the node's own matrix in front.
        Matrix place;
        Rect rect;
    };
    std::vector<Drawn> drawn;
};

const Named<MapScenery, Graphic> named("MapScenery");

}  // namespace

// The result points into the map's data, not to a copy. It is null for an unknown name, which
// OnCreated reports.
const std::vector<MapPictures::Spot>* MapScenery::Spots(const MapPictures& map) const {
    if (pieces == "ways") return &map.ways;
    if (pieces == "brook") return &map.brook;
    if (pieces == "lawns") return &map.lawns;
    if (pieces == "lawnsBefore") return &map.lawnsBefore;
    if (pieces == "trees") return &map.trees;
    if (pieces == "clouds") return &map.clouds;
    if (pieces == "millBrook") return &map.millBrook;
    return nullptr;
}

void MapScenery::OnCreated() {
    touchable = false;
    const MapPictures& map = GetNode().FindAbove<State_Map>()->Pictures();
    const std::vector<MapPictures::Spot>* spots = Spots(map);
    if (!spots)
        return DebugPro::LogError<MapLogTag>(
            fmt::format("{}: the field 'pieces' names an unknown list '{}'", GetNode().Path(), pieces));
    for (const MapPictures::Spot& spot : *spots) {
        // With kind "oak" and otherKind "pine", the piece "oakTall" becomes "pineTall". Every name
        // starts with an empty string, so without the first test an empty kind would put otherKind
        // in front of all names.
        const bool isOther = !kind.empty() && spot.piece.starts_with(kind);
        const std::string name = isOther ? otherKind + spot.piece.substr(kind.size()) : spot.piece;
        const auto piece = map.pieces.find(name);
        if (piece == map.pieces.end()) {
            DebugPro::LogError<MapLogTag>(
                fmt::format("{}: the map's pictures have no piece '{}'", GetNode().Path(), name));
            // One unknown piece costs only its own spot; the rest of the list is still built.
            continue;
        }
        const auto addDrawn = [&](const MapPictures::Frame& frame) {
            // The rectangle is laid out so that the pivot falls on the origin: pivot (0.5, 0.25)
            // and size (4, 8) give the corner (-2, -2). It stays unscaled, as the matrix holds the
            // spot's scale.
            const Vector2 corner = -(frame.pivot * frame.size);
            drawn.push_back({frame.picture,
                             nullptr,
                             Matrix::Placing(spot.Place(), MapPictures::FacingCamera, Vector3(1, 1, 1) * spot.scale),
                             {corner.x, corner.y, frame.size.x, frame.size.y}});
        };
        // Added before a standing part in the sky, so that the standing part is painted over it.
        if (piece->second.ground) addDrawn(*piece->second.ground);
        if (!piece->second.standing) continue;
        if (isSky)
            addDrawn(*piece->second.standing);
        else
            AddStanding(spot, piece->second);
    }
}

// The piece must have a standing frame, which OnCreated checks before the call.
void MapScenery::AddStanding(const MapPictures::Spot& spot, const MapPictures::Piece& piece) {
    const MapPictures::Frame& frame = *piece.standing;
    Node& node = GetNode().AddChild(spot.piece);
    node.SetPivot(frame.pivot);
    node.SetSize(frame.size);
    // A local position, so standing pieces follow this node just as the painted ones do through
    // the world matrix.
    node.SetPosition(spot.Place());
    node.SetRotation(MapPictures::FacingCamera);
    node.SetScale(spot.scale);
    // The foot is scaled here by hand, apart from the node's own scale: foot (3, 1) at scale 2
    // gives the points (0, 0), (6, 0) and (6, 2) along x and z.
    const Vector2 foot = piece.foot * spot.scale;
    node.AddScript<Upright>().Set({{}, {foot.x, 0, 0}, {foot.x, 0, foot.y}}, frame.size.x * spot.scale);
    Image& image = node.AddScript<Image>();
    image.SetSprite(frame.picture);
    // The colour is taken over once, on creation; nothing here passes later changes on to the
    // child.
    image.SetColor(GetColor());
    image.SetTouchable(false);
}

void MapScenery::Draw(DrawingList& list, const Matrix& world, const Paint& paint) {
    for (Drawn& one : drawn) {
        const Matrix place = world * one.place;
        // Tested before the lookup, so a piece that never comes into view never asks for its
        // sprite.
        if (list.IsHidden(place, one.rect)) continue;
        // If no sprite is found, the pointer stays null: nothing is painted for the entry, and the
        // next Draw asks again.
        if (!one.sprite) one.sprite = Runtime::Get().Sprites().Find(one.picture);
        if (one.sprite) list.DrawSprite(place, *one.sprite, one.rect, paint);
    }
}

void MapScenery::Describe(Fields& field) {
    // Keeps the fields of Graphic in the description beside those of this script.
    Graphic::Describe(field);
    field("pieces", pieces);
    field("kind", kind);
    field("otherKind", otherKind);
    field("isSky", isSky);
}
