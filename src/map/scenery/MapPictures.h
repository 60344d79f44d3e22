#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "kit/Describe.h"
#include "runtime/Math.h"

// How a map is drawn: the sizes and places of its pictures, in units of the map. The town's are in
// assets/map/town.json; tools/map-sizes.mjs measures the pictures. All pictures are flat and drawn for the one angle
// from which the camera looks.
struct MapPictures {
    // With this rotation a picture faces the camera.
    static constexpr Vector3 FacingCamera{30, -45, 0};

    struct Frame {  // shared by pictures that replace each other
        Vector2 size;
        Vector2 pivot;                 // the point that lies on the thing's place
        std::string picture;           // only if there is just one
        std::vector<Vector2> outline;  // of the part that can be touched, from 0 to 1

        void Describe(Fields& field);
    };
    struct Spot {
        float x = 0, z = 0;
        float scale = 1;
        std::string piece;

        Vector3 Place() const { return {x, 0, z}; }
        void Describe(Fields& field);
    };
    struct Look {
        std::string ground, standing;  // either may be missing

        void Describe(Fields& field);
    };
    // Its place is the corner of its foot that is farthest to the left on the screen.
    struct Thing : Spot {
        std::vector<Spot> also;  // further copies of it
        Vector2 foot;            // along x and z
        std::map<std::string, Look> looks;
        Frame ground, standing;

        void Describe(Fields& field);
    };
    struct Piece {
        Vector2 foot;
        std::optional<Frame> ground, standing;

        void Describe(Fields& field);
    };

    std::map<std::string, Thing> things;
    std::map<std::string, Piece> pieces;
    std::vector<Spot> ways, brook, trees, clouds;
    std::vector<Spot> lawns, lawnsBefore;  // after and before the story has restored them
    std::vector<Spot> millBrook;           // including the plants

    void Describe(Fields& field);
};
