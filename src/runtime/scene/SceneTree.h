#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "runtime/scene/Node.h"
#include "runtime/scene/Scenes.h"

class Template;

// Holds the root of the tree, the destroyed nodes and scripts that are removed at the end of the frame, and the scenes
// that are being loaded.
class SceneTree {
  public:
    SceneTree();
    ~SceneTree();

    void Close();  // destroys all scenes

    Node& Root() { return *root; }

    void RemoveAtEndOfFrame(Node& destroyed) { destroyedNodes.push_back(&destroyed); }
    void RemoveAtEndOfFrame(Script& destroyed) { destroyedScripts.push_back(&destroyed); }
    void DestroyLater(Ref<Node> node, Ref<Script> script, float delay);
    void DestroyDue();
    void RemoveDestroyed();
    Node& Limbo() { return limbo; }  // holds nodes that left their parent before the end of the frame

    std::shared_ptr<SceneLoading> StartLoading(std::string_view name);
    void AdvanceLoading();
    Ptr<Node> AddScene(std::string_view name);
    Node& AddEmptyScene(std::string_view name);
    Node& Current();
    Node& Kept();

  private:
    struct Delayed {
        Ref<Node> node;
        Ref<Script> script;
        double due;
    };
    void CallOnDestroyed(Node& node);
    void RemoveScript(Script& script);
    void Replace(SceneLoading& scene, const Template& source);

    std::unique_ptr<Node> root;
    Node limbo{"Destroyed"};
    std::vector<Delayed> delayed;
    std::vector<Node*> destroyedNodes;
    std::vector<Script*> destroyedScripts;
    std::vector<std::shared_ptr<SceneLoading>> loading;
    Ref<Node> current;
    Ref<Node> kept;
};
