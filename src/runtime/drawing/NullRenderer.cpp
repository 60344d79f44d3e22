#include "runtime/drawing/NullRenderer.h"

#include "runtime/drawing/DrawingList.h"

void NullRenderer::Draw(const DrawingList& list) {
    for (const DrawingList::Batch& batch : list.Batches())
        if (batch.indexCount > 0) drawCalls++;
}
