/*
 * Scales a row down to a width: 500 needed in 400 gives 0.8.
 */
#include "ui/widgets/ShrinkToWidth.h"

#include "runtime/interface/Layout.h"

void ShrinkToWidth(Node& row, float width) {
    Layout::Rebuild(row);
    const float needed = Layout::PreferredSizeOf(row).x;
    if (needed <= width) return;
    row.SetWidth(needed);
    row.SetScale(width / needed);
}
