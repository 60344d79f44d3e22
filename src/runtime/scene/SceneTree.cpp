/*
 * Keeps the scenes below one root and changes them at set points of the frame. Nodes and scripts
 * given to RemoveAtEndOfFrame are only listed until RemoveDestroyed makes their last callbacks and
 * takes them out. DestroyDue destroys those whose delay is over. A loading goes from StartLoading
 * through AdvanceLoading to Replace, which swaps all scenes except the kept node.
 */
#include "runtime/scene/SceneTree.h"

#include "runtime/scene/FrameCalls.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"

SceneTree::SceneTree() : root(std::make_unique<Node>("")) {
    root->isTreeRoot = true;
    root->activeInTree = true;
}

SceneTree::~SceneTree() = default;

void SceneTree::Close() {
    for (Node& scene : root->Children()) scene.Destroy();
    RemoveDestroyed();
}

void SceneTree::DestroyLater(Ref<Node> node, Ref<Script> script, float delay) {
    delayed.push_back({node, script, Time::Now() + delay});
}

void SceneTree::DestroyDue() {
    for (std::size_t i = 0; i < delayed.size();) {
        if (delayed[i].due > Time::Now()) {
            ++i;
            continue;
        }
        // Copied and erased first, because Destroy may run code that adds to the list. The next
        // entry moves to place i, so i stays as it is.
        const Delayed due = delayed[i];
        delayed.erase(delayed.begin() + i);
        if (due.node) due.node->Destroy();
        if (due.script) due.script->Destroy();
    }
}

void SceneTree::RemoveDestroyed() {
    RuntimeParts& parts = Runtime::Get().Parts();
    while (!destroyedScripts.empty() || !destroyedNodes.empty()) {
        // OnDestroyed may destroy further scripts. They are removed here, too, before their nodes may be deleted below.
        while (!destroyedScripts.empty())
            for (Script* script : std::exchange(destroyedScripts, {})) RemoveScript(*script);

        // A node below another destroyed one is removed together with it.
        std::vector<Node*> topmost = std::exchange(destroyedNodes, {});
        std::erase_if(topmost, [](const Node* node) {
            for (const Node* above = node->parent; above; above = above->parent)
                if (above->destroyed) return true;
            return false;
        });
        for (Node* node : topmost) {
            node->leaving = true;
            node->UpdateActiveInTree();
            CallOnDestroyed(*node);
        }
        parts.calls.ForgetDestroyed();
        parts.layouts.ForgetDestroyed();
        for (Node* node : topmost) node->Detach();
    }
}

// Children come before their parent. Clearing created lets OnDestroyed come once at most, and only
// to scripts that had OnCreated.
void SceneTree::CallOnDestroyed(Node& node) {
    for (Node& child : node.Children()) CallOnDestroyed(child);
    for (std::size_t i = 0; i < node.scripts.size(); ++i) {
        Script& script = *node.scripts[i];
        if (std::exchange(script.created, false))
            RunGuarded(script, "OnDestroyed", [&script] { script.OnDestroyed(); });
    }
}

void SceneTree::RemoveScript(Script& script) {
    // The script is already marked as destroyed, so one that was told it is enabled gets
    // OnDisabled here, before OnDestroyed.
    script.TellState();
    if (std::exchange(script.created, false)) RunGuarded(script, "OnDestroyed", [&script] { script.OnDestroyed(); });
    RuntimeParts& parts = Runtime::Get().Parts();
    parts.calls.ForgetDestroyed();
    Node& node = *script.node;
    std::erase_if(node.scripts, [&script](const auto& own) { return own.get() == &script; });
    // Rebuilt from the remaining scripts, because two may share a role: with roles 3 and 2,
    // removing the first leaves 2.
    node.roles = 0;
    for (const auto& own : node.scripts) node.roles |= own->roles;
}

Ptr<Node> SceneTree::AddScene(std::string_view name) {
    const Ptr<const Template> scene = Template::Find("Scenes/" + std::string(name));
    const Ptr<Node> added = scene ? scene->Place(*root) : nullptr;
    if (added) current = *added;
    return added;
}

Node& SceneTree::AddEmptyScene(std::string_view name) {
    Node& added = root->AddChild(name);
    current = added;
    return added;
}

// Without a present scene, the last living one is taken, as the loop does not break. The kept node
// does not count. If none is left, an empty scene is made, so there is a result in any case.
Node& SceneTree::Current() {
    if (!current)
        for (Node& scene : root->Children())
            if (scene.IsLiving() && &scene != kept.Get()) current = scene;
    return current ? *current : AddEmptyScene("Scene");
}

Node& SceneTree::Kept() {
    if (!kept) kept = root->AddChild("Kept");
    return *kept;
}

// The list and the caller share the object, so loading goes on even if the caller drops it.
std::shared_ptr<SceneLoading> SceneTree::StartLoading(std::string_view name) {
    auto started = std::make_shared<SceneLoading>();
    started->name = name;
    loading.push_back(started);
    return started;
}

// The template is read in one frame and the scenes are replaced in a later one, so that a progress bar is seen full.
void SceneTree::AdvanceLoading() {
    for (std::size_t i = 0; i < loading.size();) {
        const std::shared_ptr<SceneLoading> scene = loading[i];
        // Asked before progress is raised below. A background loading thus finds its template in
        // one frame and activates in the next at the earliest, while atOnce does both in one.
        const bool isRead = scene->progress >= SceneLoading::ReadProgress;
        const Ptr<const Template> source = Template::Find("Scenes/" + scene->name);
        if (source) scene->progress = SceneLoading::ReadProgress;
        if (source && !(scene->mayActivate && (isRead || scene->atOnce))) {
            ++i;
            continue;
        }
        // Also reached without a template: then the loading is dropped and Completed is not
        // raised. Erased before Replace, whose listeners may start another loading.
        loading.erase(loading.begin() + i);
        if (source) Replace(*scene, *source);
    }
}

// If the scene cannot be made, that is logged and the player keeps the present scenes.
void SceneTree::Replace(SceneLoading& scene, const Template& source) {
    std::unique_ptr<Node> made = source.Make();
    if (!made) return;
    std::vector<Ref<Node>> old;
    for (Node& loaded : root->Children())
        if (&loaded != kept.Get()) old.push_back(loaded);
    for (const Ref<Node>& loaded : old)
        if (loaded) loaded->DestroyNow();
    // Set before the scene is added, so code that runs during the adding finds it as the current
    // one.
    current = *made;
    root->AddChild(std::move(made));
    scene.progress = 1;
    scene.Completed.Raise();
}
