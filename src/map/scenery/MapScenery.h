#pragma once

#include <string>
#include <vector>

#include "map/scenery/MapPictures.h"
#include "runtime/interface/Graphic.h"

struct Sprite;

// Many pieces of one kind that nobody touches: lawns, ways, trees. All that lies on the ground is drawn by this one
// script; what stands has nodes of its own, so that people can walk around it.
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
    std::string kind;       // what the names of the pieces begin with there,
    std::string otherKind;  // and what is shown instead
    bool isSky = false;     // what stands floats above all, in the list's order

    struct Drawn {
        std::string picture;
        const Sprite* sprite = nullptr;
        Matrix place;
        Rect rect;
    };
    std::vector<Drawn> drawn;
};
