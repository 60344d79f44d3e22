/*
 * Counts a list's batches as draw calls, empty ones included.
 */
#include "runtime/drawing/NullRenderer.h"

#include "runtime/drawing/DrawingList.h"

void NullRenderer::Draw(const DrawingList& list) { drawCalls += int(list.Batches().size()); }
