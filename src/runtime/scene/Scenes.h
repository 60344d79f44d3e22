#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "kit/Signal.h"
#include "runtime/scene/Script.h"

// A scene on its way. It goes up to 0.9, waits there until it may activate, and then replaces the others.
class SceneLoading {
  public:
    float Progress() const { return progress; }
    bool IsDone() const { return progress >= 1; }
    void SetMayActivate(bool value) { mayActivate = value; }
    Signal<> Completed;

  private:
    friend class Scenes;
    friend class SceneTree;
    static constexpr float Held = 0.9f;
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

    // Beside the others, at once; none, and a line in the log, when there is no such template.
    static Ptr<Node> Add(std::string_view name);
    static Node& AddEmpty(std::string_view name);
    static void Remove(std::string_view name);
    static Ptr<Node> Get(std::string_view name);
    // The one that was loaded last.
    static Node& Current();

    // Stays when scenes are replaced.
    static void Keep(Node& node);

    // The first in all loaded scenes.
    template <class T>
    static Ptr<T> Find(Search search = Search::Active) {
        return Root().Find<T>(search);
    }
    static Ptr<Node> FindNode(std::string_view name) { return Root().FindNode(name); }
    static Node& Root();
};
