#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "kit/Signal.h"
#include "runtime/scene/Script.h"

// A scene that is being loaded. The progress goes up to 0.9 and stays there until the scene may activate. Then the
// scene replaces all others.
class SceneLoading {
  public:
    float Progress() const { return progress; }
    bool IsDone() const { return progress >= 1; }
    void SetMayActivate(bool value) { mayActivate = value; }
    Signal<> Completed;

  private:
    friend class Scenes;
    friend class SceneTree;
    static constexpr float ReadProgress = 0.9f;  // once its template has been read
    std::string name;
    float progress = 0;
    bool mayActivate = true;
    bool atOnce = false;
};

// Scenes are templates in assets/Scenes, each a node at the top of the tree.
class Scenes {
  public:
    // Replaces all scenes at the beginning of the next frame.
    static void Load(std::string_view name);
    static std::shared_ptr<SceneLoading> LoadInBackground(std::string_view name);

    // Adds a scene to the others, at once. If there is no such template, this is logged and the result is empty.
    static Ptr<Node> Add(std::string_view name);
    static Node& AddEmpty(std::string_view name);
    static void Remove(std::string_view name);
    static Ptr<Node> Get(std::string_view name);
    // The scene that was loaded last.
    static Node& Current();

    // From now on the node stays when scenes are replaced.
    static void Keep(Node& node);

    // The first such script in all loaded scenes.
    template <class T>
    static Ptr<T> Find(Search search = Search::Active) {
        return Root().Find<T>(search);
    }
    static Ptr<Node> FindNode(std::string_view name) { return Root().FindNode(name); }
    static Node& Root();
};
