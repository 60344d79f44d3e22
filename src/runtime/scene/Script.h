#pragma once

#include <cstdint>
#include <functional>

#include "kit/Describe.h"
#include "kit/Living.h"
#include "runtime/scene/Node.h"
#include "runtime/scene/Routine.h"

// Gives a node its behaviour. The calls come in this order: OnCreated, OnEnabled, then the code that made the node
// calls its setters, then Start once before the first Update, and later OnDisabled and OnDestroyed. On a node that is
// not active yet, OnCreated, OnEnabled and Start wait until it is, so setters must also work before them. In
// constructors there is no node yet.
//
// An exception in any of these calls is logged with the node's path, and the frame goes on.
class Script : public virtual Living {
  public:
    Script() = default;
    Script(const Script&) = delete;
    Script& operator=(const Script&) = delete;

    Node& GetNode() const { return *node; }
    bool HasNode() const { return bool(node); }  // false in constructors

    // A disabled script gets no frame calls; its routines go on.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    bool IsActive() const { return enabled && node && node->IsActiveInTree(); }

    // Removes only this script; Node::Destroy removes the whole object.
    void Destroy(float delay = 0);
    bool IsDestroyed() const { return destroyed; }

    // Lists the fields that templates may set. A derived class calls its base's Describe first.
    virtual void Describe(Fields& field);

    // Runs the routine up to its first wait at once. It ends for good, without going on, when its node is deactivated
    // or destroyed. If the node is inactive, the routine is not started and an error is logged.
    RunningRoutine StartRoutine(Routine routine);
    void StopRoutines();
    // DelayCall(Frames(0), f) calls at once; DelayCall(Seconds(0), f) on a later frame.
    void DelayCall(Frames wait, std::function<void()> call);
    void DelayCall(Seconds wait, std::function<void()> call);

  protected:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void Start() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  // children first; all references to the object already read as absent

    virtual void Update() {}
    virtual void LateUpdate() {}   // after all motion
    virtual void FixedUpdate() {}  // every 0.02 s of game time

    virtual void OnSizeChanged() {}  // after layout, before drawing
    virtual void OnFocusChanged(bool focused) {}
    virtual void OnPauseChanged(bool paused) {}
    virtual void OnQuit() {}

    // What kind of script this is, so that the tree need not ask for its class. Set in constructors.
    enum Role : std::uint8_t {
        Draws = 1,
        Groups = 2,
        Clips = 4,
        HasCanvas = 8,
        LaysOut = 16,
        HoldsWorld = 32,
        Stands = 64
    };
    std::uint8_t roles = 0;

  private:
    void TellCreated();
    void TellState();  // calls OnEnabled or OnDisabled if the state has changed
    void End();

    friend class Node;
    friend class Runtime;
    friend class SceneTree;
    friend class FrameCalls;
    friend class RoutineRunner;
    friend class LayoutPass;
    friend class DrawingOrder;

    Ptr<Node> node;
    bool enabled = true;
    bool destroyed = false;
    bool created = false;      // OnCreated was called, and OnDestroyed was not
    bool toldEnabled = false;  // OnEnabled was called, and OnDisabled was not since then
    bool started = false;
    bool hasRoutines = false;
    std::uint8_t listed = 0;  // in which lists of FrameCalls it is, a bit for each
};

template <class T>
Ptr<T> Node::Get() const {
    for (const auto& script : scripts)
        if (!script->IsDestroyed())
            if (Ptr<T> found = As<T>(*script)) return found;
    return nullptr;
}

template <class T>
Ptr<T> Node::Find(Search search) const {
    if (Ptr<T> own = Get<T>()) return own;
    for (const auto& child : children)
        if (!child->destroyed && (child->active || search == Search::Everything))
            if (Ptr<T> found = child->Find<T>(search)) return found;
    return nullptr;
}

template <class T>
void Node::AppendAll(Search search, std::vector<Ref<T>>& found) const {
    for (const auto& script : scripts)
        if (!script->IsDestroyed())
            if (Ptr<T> own = As<T>(*script)) found.push_back(*own);
    for (const auto& child : children)
        if (!child->destroyed && (child->active || search == Search::Everything)) child->AppendAll(search, found);
}

template <class T>
std::vector<Ref<T>> Node::FindAll(Search search) const {
    std::vector<Ref<T>> found;
    AppendAll(search, found);
    return found;
}

template <class T>
Ptr<T> Node::FindAbove() const {
    for (const Node* node = this; node; node = node->parent)
        if (Ptr<T> found = node->Get<T>()) return found;
    return nullptr;
}
