/*
 * Keeps the node tree: ownership, order, the active state, and the end of nodes and scripts. A
 * parent owns its children, and each child points back to it, so a move passes ownership from
 * Detach to Insert. Changes are first made complete in the tree and only then told to scripts,
 * which may change the tree again. Destroying ends the lives of a whole subtree at once, while its
 * removal is left to the scene tree at the end of the frame.
 */
#include "runtime/scene/Node.h"

#include <algorithm>
#include <stdexcept>

#include "kit/Log.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"

Node::Node(std::string_view name) : name(name) {}
Node::~Node() = default;

// The tree's root is left out of the path unless it is the node asked for.
std::string Node::Path() const { return parent && !parent->isTreeRoot ? parent->Path() + "/" + name : name; }

void Node::SetLayer(int value) {
    if (value < 0 || value > 31) throw std::out_of_range("A layer is a number from 0 to 31");
    layer = static_cast<std::uint8_t>(value);
    Runtime::RequestDrawing();
}

void Node::SetActive(bool value) {
    if (active == value) return;
    active = value;
    // Marked whether the node appears or vanishes, because a parent that lays out its children
    // must close or open the gap in both cases.
    MarkLayout();
    UpdateActiveInTree();
}

// The whole subtree gets its new state before any of its scripts is told, because scripts may change the tree again.
void Node::UpdateActiveInTree() {
    // A node outside the tree has no parent and so counts as inactive, whatever its own flag says.
    const bool value = active && !leaving && (isTreeRoot || (parent && parent->activeInTree));
    if (value == activeInTree) return;
    std::vector<Script*> told;
    SetActiveInTree(value, told);
    if (!leaving) Runtime::RequestDrawing();  // a node that is leaving is no longer drawn anyway
    // All scripts hear of their creation before any hears of its state, so a script told of its
    // state can rely on the others in the subtree.
    if (value)
        for (Script* script : told) script->TellCreated();
    for (Script* script : told) script->TellState();
}

void Node::SetActiveInTree(bool value, std::vector<Script*>& told) {
    // Set first, because MarkLayout passes over nodes that are not active in the tree.
    activeInTree = value;
    // The size changed while the node was inactive, and the notice was held back until now.
    if (value && sizeNoticeDue) Runtime::Get().Parts().layouts.AddResized(*this);
    if (value && roles & Script::LaysOut) MarkLayout();
    for (const auto& script : scripts) told.push_back(script.get());
    // A child switched off by its own flag stays inactive with all below it, so the walk stops
    // there.
    for (const auto& child : children)
        if (child->active && child->activeInTree != value) child->SetActiveInTree(value, told);
}

Node& Node::AddChild(std::string_view childName) { return AddChild(std::make_unique<Node>(childName)); }

Node& Node::AddChild(std::unique_ptr<Node> child) {
    Node& added = *child;
    Insert(std::move(child));
    added.UpdateActiveInTree();
    return added;
}

void Node::Insert(std::unique_ptr<Node> child) {
    child->parent = this;
    children.push_back(std::move(child));
    Node& added = *children.back();
    if (!IsLiving()) added.EndLives();  // a child of a destroyed node is destroyed, too
    // Needs the parent set above. It shifts the position along with the anchors, so the anchored
    // position is what survives a change of parent.
    added.FollowParent();
    added.MarkMoved();
    MarkChildrenChanged();
}

std::unique_ptr<Node> Node::Detach() {
    std::vector<std::unique_ptr<Node>>& siblings = parent->children;
    const auto place = siblings.begin() + Index();
    // Ownership is taken out before the erase, which would otherwise delete the node. The node
    // must have a parent.
    std::unique_ptr<Node> self = std::move(*place);
    siblings.erase(place);
    parent = nullptr;
    return self;
}

void Node::SetParent(Node& newParent, Keep keep) {
    if (!parent) throw std::logic_error(name + " is not in the tree yet: give it to AddChild");
    if (newParent.IsWithin(*this)) throw std::logic_error(Path() + " cannot be put below itself");
    if (!IsLiving()) {
        LogWarning(Path() + " is not given a new parent, because it is destroyed");
        return;
    }
    // Read before the move, since afterwards these would be worked out from the new parent.
    const Vector3 place = WorldPosition(), turn = WorldRotation(), stretch = WorldScale();
    parent->MarkChildrenChanged();
    newParent.Insert(Detach());
    if (keep == Keep::World) {
        SetWorldRotation(turn);
        const Vector3 outer = newParent.WorldScale();
        // Nothing can make up for a parent scaled to 0, so the scale becomes 0 instead of dividing
        // by it. A world scale of 2 below a parent of 4 gives 0.5.
        const auto ratio = [](float inner, float around) { return around == 0 ? 0 : inner / around; };
        SetScale({ratio(stretch.x, outer.x), ratio(stretch.y, outer.y), ratio(stretch.z, outer.z)});
        SetWorldPosition(place);
    }
    // Comes last, so that scripts told of a new state find the node in its final place.
    UpdateActiveInTree();
}

void Node::MarkChildrenChanged() {
    Runtime::RequestDrawing();
    MarkLayout();
}

void Node::MarkLayout() {
    // Climbs from the node through an unbroken chain of parents that lay out, and stops at the
    // first that does not. The node itself need not lay out, so a plain child still marks its
    // parent. `layoutDue` keeps a node from being added twice.
    for (Node* node = this; node && (node == this || node->roles & Script::LaysOut); node = node->parent)
        if (node->roles & Script::LaysOut && !node->layoutDue && node->activeInTree) {
            node->layoutDue = true;
            Runtime::Get().Parts().layouts.Add(*node);
        }
}

std::size_t Node::Index() const {
    if (!parent) return 0;
    const auto& siblings = parent->children;
    return std::find_if(siblings.begin(), siblings.end(), [this](const auto& node) { return node.get() == this; }) -
           siblings.begin();
}

void Node::SetIndex(std::size_t index) {
    if (!parent) return;
    std::vector<std::unique_ptr<Node>>& siblings = parent->children;
    const auto from = siblings.begin() + Index();
    // An index past the end means the last place.
    const auto to = siblings.begin() + std::min(index, siblings.size() - 1);
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    parent->MarkChildrenChanged();
}

bool Node::IsWithin(const Node& other) const {
    for (const Node* node = this; node; node = node->parent)
        if (node == &other) return true;
    return false;
}

void Node::Destroy(float delay) {
    if (!IsLiving()) return;
    if (!parent) throw std::logic_error(name + " is not in the tree and belongs to whoever made it");
    SceneTree& tree = Runtime::Get().Parts().tree;
    // Until the delay has passed the node lives on as before.
    if (delay > 0) return tree.DestroyLater(*this, nullptr, delay);
    destroyed = true;
    EndLives();
    tree.RemoveAtEndOfFrame(*this);
    parent->MarkChildrenChanged();
}

void Node::DestroyNow() {
    if (!parent || parent == &Runtime::Get().Parts().tree.Limbo()) return;
    if (!destroyed) Destroy();
    // Set before the update, which therefore makes the node inactive and tells its scripts while
    // it still hangs below its old parent.
    leaving = true;
    UpdateActiveInTree();
    Runtime::Get().Parts().tree.Limbo().Insert(Detach());
}

void Node::EndLives() {
    EndLife();
    // Scripts and children end but stay in their lists, so a walk under way keeps valid entries.
    for (const auto& script : scripts) script->End();
    for (const auto& child : children) child->EndLives();
}

void Node::AddScript(std::unique_ptr<Script> script) {
    Script& added = *script;
    added.node = this;
    roles |= added.roles;
    scripts.push_back(std::move(script));
    // A script that joins a destroyed node ends at once, as its node has.
    if (!IsLiving()) added.End();
    Runtime::RequestDrawing();
    // On an inactive node the script is told later, when UpdateActiveInTree reaches it.
    if (activeInTree) {
        added.TellCreated();
        added.TellState();
    }
}

Ptr<Node> Node::FindNode(std::string_view nodeName) const {
    // Searches level by level, so that the nearest node wins.
    std::vector<const Node*> level{this}, below;
    while (!level.empty()) {
        below.clear();
        for (const Node* node : level)
            for (const auto& child : node->children) {
                // Passing over a destroyed child also leaves out everything below it.
                if (child->destroyed) continue;
                if (child->name == nodeName) return *child;
                below.push_back(child.get());
            }
        std::swap(level, below);
    }
    return nullptr;
}
