#pragma once

class Node;

// Lays out a row that is filled with data, and shrinks it if its content is wider than `width`.
void ShrinkToWidth(Node& row, float width);
