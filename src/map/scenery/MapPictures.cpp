/*
 * Pairs the fields of the map's drawing data with their names, one struct at a time, so that the
 * whole tree can be walked from MapPictures down. A name has to agree with the data that uses it.
 */
#include "map/scenery/MapPictures.h"

#include "kit/ValueType.h"

void MapPictures::Frame::Describe(Fields& field) {
    field("size", size);
    field("pivot", pivot);
    field("picture", picture);
    field("outline", outline);
}

void MapPictures::Spot::Describe(Fields& field) {
    field("x", x);
    field("z", z);
    field("scale", scale);
    field("piece", piece);
}

void MapPictures::Look::Describe(Fields& field) {
    field("ground", ground);
    field("standing", standing);
}

void MapPictures::Thing::Describe(Fields& field) {
    // Thing's Describe hides the one it inherits, so the place, scale and piece are listed only
    // because of this call. They stand on the same level as the thing's own fields.
    Spot::Describe(field);
    field("also", also);
    field("foot", foot);
    field("looks", looks);
    field("ground", ground);
    field("standing", standing);
}

void MapPictures::Piece::Describe(Fields& field) {
    field("foot", foot);
    field("ground", ground);
    field("standing", standing);
}

void MapPictures::Describe(Fields& field) {
    field("things", things);
    field("pieces", pieces);
    field("ways", ways);
    field("brook", brook);
    field("lawns", lawns);
    field("lawnsBefore", lawnsBefore);
    field("trees", trees);
    field("clouds", clouds);
    field("millBrook", millBrook);
}
