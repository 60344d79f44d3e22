#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "kit/As.h"
#include "kit/Living.h"
#include "kit/Ptr.h"
#include "kit/Ref.h"
#include "runtime/Math.h"

class NodeList;
class Script;

enum class Search { Active, Everything };  // Active skips inactive nodes
enum class Keep { Local, World };          // which place stays the same under a new parent

// One object in the tree that makes up the world and the interface. It has a place, scripts and ordered children.
//
// Any callback may change the tree, even while the tree is being walked. A destroyed node reads as absent at once and
// is no longer drawn, touched or called. Its memory stays valid until the end of the frame.
class Node final : public Living {
  public:
    explicit Node(std::string_view name);
    ~Node() override;

    const std::string& Name() const { return name; }
    void SetName(std::string_view value) { name = value; }
    const std::string& Tag() const { return tag; }
    void SetTag(std::string_view value) { tag = value; }
    int Layer() const { return layer; }  // 0 to 31; cameras choose the layers that they see
    void SetLayer(int value);
    std::string Path() const;  // "Game/Canvas/Popup_Shop/closeButton"

    // The node's own flag. The node is only active in the tree if all nodes above it are active, too.
    bool IsActive() const { return active; }
    void SetActive(bool value);
    bool IsActiveInTree() const { return activeInTree; }

    // Tree
    Ptr<Node> Parent() const { return parent; }
    NodeList Children() const;
    std::size_t ChildCount() const { return children.size(); }
    Node& ChildAt(std::size_t index) const { return *children.at(index); }
    Node& AddChild(std::string_view childName);
    Node& AddChild(std::unique_ptr<Node> child);
    void SetParent(Node& newParent, Keep keep = Keep::Local);
    std::size_t Index() const;  // among its siblings
    void SetIndex(std::size_t index);
    bool IsWithin(const Node& other) const;  // is `other` or lies below it

    // Copies the node with everything below it. The copy becomes the last child of `newParent`.
    Node& Copy(Node& newParent) const;
    // Removes the node at the end of this frame, or of the frame in which `delay` seconds of game time have passed.
    void Destroy(float delay = 0);
    // Like Destroy, but the node also leaves its parent and becomes inactive at once, so that child counts and layouts
    // no longer include it.
    void DestroyNow();

    // Scripts, by class or interface
    template <class T, class... Args>
    T& AddScript(Args&&... args) {
        auto script = std::make_unique<T>(std::forward<Args>(args)...);
        T& added = *script;
        AddScript(std::unique_ptr<Script>(std::move(script)));
        return added;
    }
    void AddScript(std::unique_ptr<Script> script);
    const std::vector<std::unique_ptr<Script>>& Scripts() const { return scripts; }
    template <class T>
    Ptr<T> Get() const;  // on this node
    template <class T>
    Ptr<T> Find(Search search = Search::Active) const;  // on this node, else the first below it, depth first
    template <class T>
    std::vector<Ref<T>> FindAll(Search search = Search::Active) const;
    template <class T>
    Ptr<T> FindAbove() const;  // on this node, else on the nearest node above that has one
    // The nearest node of that name below this one, inactive ones included.
    Ptr<Node> FindNode(std::string_view nodeName) const;

    // Place in the parent. Rotations are turns about z, then x, then y, in degrees.
    Vector3 Position() const { return position; }
    void SetPosition(Vector3 value);
    Vector3 Rotation() const { return rotation; }
    void SetRotation(Vector3 degrees);
    float Angle() const { return rotation.z; }
    void SetAngle(float degrees) { SetRotation({rotation.x, rotation.y, degrees}); }
    Vector3 Scale() const { return scale; }
    void SetScale(Vector3 value);
    void SetScale(float value) { SetScale(Vector3(value, value, value)); }

    // Place in the world
    const Matrix& World() const;  // takes local places to the world
    Vector3 WorldPosition() const { return World().position; }
    void SetWorldPosition(Vector3 value);
    Vector3 WorldRotation() const;
    void SetWorldRotation(Vector3 degrees);
    Vector3 WorldScale() const;  // along the node's own axes

    // Rectangle. The anchors are two points of the parent, from 0 to 1, that the node's lower left and upper right
    // corners follow. If both are the same point, the node keeps its size. The node's position is that of its pivot,
    // which is a point of the node from 0 to 1.
    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);  // keeps anchored position and size delta
    Vector2 Pivot() const { return pivot; }
    void SetPivot(Vector2 value);
    Vector3 AnchoredPosition() const { return position - Vector3(anchorPoint); }  // of the pivot, from the anchors
    void SetAnchoredPosition(Vector3 value);
    Vector2 SizeDelta() const { return sizeDelta; }  // how much larger it is than the space between its anchors
    void SetSizeDelta(Vector2 value);
    Vector2 Size() const { return size; }
    void SetSize(Vector2 value);  // keeps the anchors
    void SetWidth(float value) { SetSize({value, size.y}); }
    void SetHeight(float value) { SetSize({size.x, value}); }
    void Stretch();     // fills the parent and follows its size
    void MarkLayout();  // has its layout redone, and those above that depend on it
    Rect LocalRect() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }

  private:
    friend class NodeList;
    friend class Script;
    friend class SceneTree;
    friend class LayoutPass;
    friend class NodeCopier;
    friend class DrawingOrder;

    std::unique_ptr<Node> Detach();
    void Insert(std::unique_ptr<Node> child);
    void UpdateActiveInTree();
    void SetActiveInTree(bool value, std::vector<Script*>& told);
    void EndLives();
    void MarkMoved();
    void MarkSizeChanged();
    void MarkChildrenChanged();
    void FollowParent();  // works out place and size from the parent's rectangle
    template <class T>
    void AppendAll(Search search, std::vector<Ref<T>>& found) const;

    std::string name;
    std::string tag;
    Node* parent = nullptr;
    std::vector<std::unique_ptr<Node>> children;
    std::vector<std::unique_ptr<Script>> scripts;

    Vector3 position;
    Vector3 rotation;
    Vector3 scale{1, 1, 1};
    Vector2 anchorMin{0.5f, 0.5f};
    Vector2 anchorMax{0.5f, 0.5f};
    Vector2 pivot{0.5f, 0.5f};
    Vector2 sizeDelta;
    Vector2 size;
    Vector2 anchorPoint;  // where the pivot would be, in the parent, at an anchored position of 0

    mutable Matrix world;
    mutable bool worldIsOld = true;  // if so, it is old for all nodes below, too
    bool active = true;
    bool activeInTree = false;
    bool isTreeRoot = false;
    bool destroyed = false;  // true only for the node that was destroyed itself, not for those below it
    bool leaving = false;    // the node is being removed and never becomes active again
    bool sizeNoticeDue = false;
    bool layoutDue = false;
    std::uint16_t depth = 0;  // in the tree; only up to date while layouts are sorted
    std::uint8_t layer = 0;
    std::uint8_t roles = 0;  // of all its scripts, see Script::Role
};

// A node's children in their order. Nodes may be added and removed while the list is being walked.
class NodeList {
  public:
    class Iterator {
      public:
        Node& operator*() const { return *node->children[index]; }
        Iterator& operator++() {
            ++index;
            return *this;
        }
        bool operator!=(std::nullptr_t) const { return index < node->children.size(); }

      private:
        friend class NodeList;
        explicit Iterator(const Node& node) : node(&node) {}
        const Node* node;
        std::size_t index = 0;
    };
    explicit NodeList(const Node& node) : node(node) {}
    Iterator begin() const { return Iterator(node); }
    std::nullptr_t end() const { return nullptr; }

  private:
    const Node& node;
};

inline NodeList Node::Children() const { return NodeList(*this); }

#include "runtime/scene/Script.h"  // the templates above need both classes
