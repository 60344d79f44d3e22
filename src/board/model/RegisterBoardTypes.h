#pragma once

class Types;

// Names every kind of tile, cell, attachment and item, as level data calls them.
void RegisterBoardTypes(Types& types);
