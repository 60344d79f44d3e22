#pragma once

class Node;

// Lays out a row that data fill, and makes it smaller where what lies in it needs more than that width.
void ShrinkToWidth(Node& row, float width);
