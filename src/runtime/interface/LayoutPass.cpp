/*
 * Runs the queued layouts, then tells scripts about changed sizes, round after round until both
 * queues are empty. The notices wait until no layout is due. Either step may queue more nodes,
 * which a later round takes up.
 */
#include "runtime/interface/LayoutPass.h"

#include <algorithm>

#include "kit/Log.h"
#include "runtime/interface/Layout.h"
#include "runtime/scene/FrameCalls.h"

namespace {

// Layouts that change each other endlessly must not hold up the frame.
constexpr int MaximumRounds = 20;

int Depth(const Node* node) {
    int depth = 0;
    while ((node = node->Parent().Get())) ++depth;
    return depth;
}

}  // namespace

void LayoutPass::Run() {
    for (int round = 0; !due.empty() || !resized.empty(); ++round) {
        // After rounds 0 to 19, what is still queued stays there for the next call.
        if (round == MaximumRounds) {
            LogWarning("Layouts go on changing each other without end: " +
                       (due.empty() ? resized : due).front()->Path());
            return;
        }
        // Nodes queued while scripts run land in the emptied list, so the loops below never walk
        // over a growing one.
        batch.swap(due);
        // Deeper nodes come first, because the layouts around them depend on their sizes.
        for (Node* node : batch) node->depth = Depth(node);
        std::sort(batch.begin(), batch.end(), [](Node* a, Node* b) { return a->depth > b->depth; });
        for (Node* node : batch) {
            // Cleared first, so that a mark set while the scripts run survives.
            node->layoutDue = false;
            if (node->activeInTree && node->IsLiving()) LayoutScript::ApplyAllOf(*node);
        }
        batch.clear();
        if (!due.empty()) continue;

        batch.swap(resized);
        for (Node* node : batch) {
            if (!node->sizeNoticeDue || !node->activeInTree || !node->IsLiving()) continue;
            node->sizeNoticeDue = false;
            // An index stays usable if OnSizeChanged adds scripts to the node.
            for (std::size_t i = 0; i < node->scripts.size(); ++i) {
                Script& script = *node->scripts[i];
                if (script.toldEnabled && script.IsLiving())
                    RunGuarded(script, "OnSizeChanged", [&script] { script.OnSizeChanged(); });
            }
        }
        batch.clear();
    }
}

// Reads the nodes that it drops, so it must run before their memory is freed.
void LayoutPass::ForgetDestroyed() {
    const auto isDestroyed = [](const Node* node) { return !node->IsLiving(); };
    std::erase_if(due, isDestroyed);
    std::erase_if(resized, isDestroyed);
}
