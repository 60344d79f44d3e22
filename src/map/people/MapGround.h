#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Signal.h"
#include "runtime/interface/Pointer.h"

// Knows where people can walk on a map: around everything that stands there, and over bridges. It gets the taps that
// hit nothing else.
class MapGround : public Base, public ClickHandler {
  public:
    Signal<Vector3> Tapped;  // with the place

    // The turning points of a way to `to`, or to the nearest place that can be reached. Empty if there is no way.
    std::vector<Vector3> WayBetween(Vector3 from, Vector3 to) const;

    void OnClick(const PointerEvent& event) override;

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    static constexpr float CellSize = 0.5f;  // units
    struct Cell {
        int x = 0, z = 0;
        bool operator==(const Cell&) const = default;
    };
    void FindFreeCells() const;
    void Mark(Vector3 corner, Vector2 foot, float margin, bool isFree) const;
    Cell CellAt(Vector3 place) const;
    Vector3 PlaceOf(Cell cell) const;
    bool Has(Cell cell) const { return cell.x >= 0 && cell.z >= 0 && cell.x < columns && cell.z < rows; }
    bool IsFree(Cell cell) const { return Has(cell) && free[std::size_t(cell.z * columns + cell.x)]; }
    bool IsStraightFree(Vector3 from, Vector3 to) const;
    std::vector<Vector3> Steps(Cell from, Cell to) const;

    Rect area{110, -90, 90, 95};             // of the map, along x and z
    std::vector<std::string> passedThrough;  // things that people can walk through
    bool hasBrook = false;
    int columns = 0, rows = 0;       // of cells
    mutable std::vector<bool> free;  // by rows; computed when it is first needed
};
