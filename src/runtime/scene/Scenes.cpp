/*
 * Forwards the static calls of Scenes to the SceneTree of the one Runtime, which therefore has to
 * exist.
 */
#include "runtime/scene/Scenes.h"

#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"

namespace {

SceneTree& Tree() { return Runtime::Get().Parts().tree; }

}  // namespace

void Scenes::Load(std::string_view name) { Tree().StartLoading(name)->atOnce = true; }
std::shared_ptr<SceneLoading> Scenes::LoadInBackground(std::string_view name) { return Tree().StartLoading(name); }

Ptr<Node> Scenes::Add(std::string_view name) { return Tree().AddScene(name); }
Node& Scenes::AddEmpty(std::string_view name) { return Tree().AddEmptyScene(name); }

void Scenes::Remove(std::string_view name) {
    if (const Ptr<Node> scene = Get(name)) scene->Destroy();
}

Ptr<Node> Scenes::Get(std::string_view name) {
    // A destroyed scene may stay below the root until the frame ends, so IsLiving is asked, too.
    for (Node& scene : Root().Children())
        if (scene.IsLiving() && scene.Name() == name) return scene;
    return nullptr;
}

Node& Scenes::Current() { return Tree().Current(); }
// Within Scenes, plain Keep means this method, hence the leading colons.
void Scenes::Keep(Node& node) { node.SetParent(Tree().Kept(), ::Keep::World); }
Node& Scenes::Root() { return Tree().Root(); }
