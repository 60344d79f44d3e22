/*
 * Defines a tile that carries an ordered list of item types with optional colours. The list is
 * fixed on construction, and afterwards only the colours of rocket boxes and cat beads can be set.
 */
#pragma once

#include <vector>

#include "board/model/TileColor.h"
#include "board/model/kinds/LingeringTile.h"

// A forward declaration is enough, as only pointers and references to Type are used here.
class Type;

// One piece that a duck releases when it goes.
struct DuckItem {
    // Not owned, and compared by address, so the Type must outlive the item.
    const Type* Item;
    TileColor Color = TileColor::None;

    friend bool operator==(const DuckItem&, const DuckItem&) = default;
};

// Swims on the river and carries items.
class Duck : public LingeringTile {
  public:
    explicit Duck(const std::vector<const Type*>& childTilesTypes);

    const std::vector<DuckItem>& GetChildItems() const { return duckItems; }
    // Throws std::out_of_range for an index past the last item.
    const DuckItem& GetChildItemAtIndex(std::size_t index) const { return duckItems.at(index); }
    void SetRocketBoxColor(TileColor color);
    void SetCatColoredBeadColor(TileColor color);

    void IncrementWaitingTurns() { ++waitedTurnsCount; }
    int TurnsWaited() const { return waitedTurnsCount; }
    void ResetWaiting() { waitedTurnsCount = 0; }

    bool ShouldGetReadyForGeneration() const { return CurrentLevel() < 1; }

  private:
    void SetColorOf(const Type& item, TileColor color);

    std::vector<DuckItem> duckItems;
    int waitedTurnsCount = 0;
};
