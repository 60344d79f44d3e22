#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "kit/Describe.h"
#include "runtime/Math.h"

// How a map is drawn, in units of the map: sizes and places of its pictures. assets/map/town.json says it for the town;
// tools/map-sizes.mjs measures the pictures. All are flat, drawn for the one angle from which the camera looks.
struct MapPictures {
    // Turned so, a picture faces the camera.
    static constexpr Vector3 FacingCamera{30, -45, 0};

    struct Frame {  // of pictures that take each other's place
        Vector2 size;
        Vector2 pivot;                 // lies on the thing's place
        std::string picture;           // of those that have one only
        std::vector<Vector2> outline;  // of what can be touched, from 0 to 1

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
    // Its place is the corner of its foot that is seen as the left end.
    struct Thing : Spot {
        std::vector<Spot> also;  // more of the same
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
    std::vector<Spot> ways, brook, lawns, lawnsBefore, trees, clouds;
    std::vector<Spot> millBrook;  // with what grows there

    void Describe(Fields& field);
};
