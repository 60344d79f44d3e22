#include "runtime/interface/DrawingOrder.h"

#include <algorithm>
#include <optional>

#include "runtime/drawing/Renderer.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/interface/StableSort.h"
#include "runtime/scene/FrameCalls.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Time.h"
#include "runtime/scene/World.h"

namespace {

bool Shows(const Node& node, const Matrix& view, Vector2 point) {
    const std::optional<Vector2> place = DrawingOrder::PlaceOn(node, view, point);
    return place && node.LocalRect().Contains(*place);
}

}  // namespace

DrawingOrder::DrawingOrder() : screen(&screenNode.AddScript<Camera>()) {
    screen->SetSize(315);  // half the height of a canvas
}

void DrawingOrder::CollectIfOld(const Node& root) {
    if (Runtime::IsDrawingRequested()) Collect(root);
}

std::optional<Vector2> DrawingOrder::PlaceOn(const Node& node, const Matrix& view, Vector2 point) {
    const Matrix seen = view * node.World();
    const float a = seen.x.x, b = seen.y.x, c = seen.x.y, d = seen.y.y;
    const float area = a * d - b * c;
    if (area == 0) return {};  // seen from its edge, or scaled to nothing
    const Vector2 from = point - seen.position.Flat();
    return Vector2{(d * from.x - b * from.y) / area, (a * from.y - c * from.x) / area};
}

void DrawingOrder::FitCanvases() {
    for (std::size_t i = 0; i < canvases.size(); ++i) canvases[i]->FitToCamera();
}

void DrawingOrder::Collect(const Node& root) {
    items.clear();
    clips.clear();
    StableSort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->Depth() < b->Depth(); });
    StableSort(canvases.begin(), canvases.end(),
               [](auto* a, auto* b) { return a->SortingOrder() < b->SortingOrder(); });
    const auto collectCanvases = [this](const Camera& camera) {
        for (const Canvas* canvas : canvases)
            if (canvas->IsLiving() && canvas->IsTop() && &canvas->SeenBy() == &camera)
                CollectCanvas(canvas->GetNode(), {&camera, canvas});
    };
    for (const Camera* camera : cameras) {
        if (!camera->IsLiving()) continue;
        Collect(root, {camera});
        collectCanvases(*camera);
    }
    collectCanvases(*screen);
}

// Canvases inside this one that have a sorting order are collected after it. Those that belong behind it are then moved
// before it in the list, so that they are drawn first.
void DrawingOrder::CollectCanvas(const Node& node, const Around& around) {
    const std::size_t firstSorted = sortedCanvases.size(), firstItem = items.size();
    Around inside = around;
    CollectInside(node, inside);
    const std::size_t ownEnd = items.size();
    StableSort(sortedCanvases.begin() + firstSorted, sortedCanvases.end(),
               [](auto& a, auto& b) { return a.order < b.order; });
    const std::size_t endSorted = sortedCanvases.size();
    std::size_t behindEnd = ownEnd;
    for (std::size_t i = firstSorted; i < endSorted; ++i) {
        const SortedCanvas canvas = sortedCanvases[i];
        CollectCanvas(*canvas.node, canvas.around);
        if (canvas.order < 0) behindEnd = items.size();
    }
    sortedCanvases.resize(firstSorted);
    std::rotate(items.begin() + firstItem, items.begin() + ownEnd, items.begin() + behindEnd);
}

// Everything Upright is set aside until all that lies on the ground has been collected.
void DrawingOrder::CollectWorld(const World& world, Around around) {
    around.camera = &world.SeenBy();
    around.isInWorld = true;
    const std::size_t first = standing.size();
    for (const auto& child : world.GetNode().children) Collect(*child, around);
    standingNodes.clear();
    for (std::size_t i = first; i < standing.size(); ++i) standingNodes.push_back(standing[i].node);
    for (const int place : world.BackToFront(standingNodes)) {
        Standing one = standing[first + std::size_t(place)];
        one.around.isInWorld = false;
        CollectInside(*one.node, one.around);
    }
    standing.resize(first);
}

void DrawingOrder::Collect(const Node& node, Around around) {
    if (!node.active || node.destroyed) return;
    if (node.roles & Script::Stands && around.isInWorld) {
        standing.push_back({&node, around});
        return;
    }
    if (node.roles & Script::HasCanvas)
        if (const Ptr<Canvas> canvas = node.Get<Canvas>(); canvas && canvas->IsEnabled()) {
            if (!around.canvas || canvas->IsTop()) return;  // it is collected separately, for its own camera
            around.canvas = canvas.Get();
            if (canvas->SortingOrder() == 0) return CollectCanvas(node, around);
            sortedCanvases.push_back({&node, around, canvas->SortingOrder()});
            return;
        }
    CollectInside(node, around);
}

void DrawingOrder::CollectInside(const Node& node, Around& around) {
    if (node.roles) {
        if (node.roles & Script::Groups)
            if (const Ptr<CanvasGroup> group = node.Get<CanvasGroup>(); group && group->IsEnabled()) {
                around.alpha *= group->Alpha();
                around.touchable = around.touchable && group->IsTouchable();
            }
        if (node.roles & Script::Draws && (around.canvas || around.camera->Sees(node.layer)))
            for (const auto& script : node.scripts)
                if (script->roles & Script::Draws && script->toldEnabled && !script->destroyed)
                    items.push_back({static_cast<Graphic*>(script.get()), around.camera, around.alpha, around.clip,
                                     around.touchable});
        if (node.roles & Script::HoldsWorld)
            if (const Ptr<World> world = node.Get<World>(); world && world->IsEnabled())
                return CollectWorld(*world, around);
        if (node.roles & Script::Clips)
            if (const Ptr<ClipArea> clip = node.Get<ClipArea>(); clip && clip->IsEnabled()) {
                clips.push_back({&node, around.clip});
                around.clip = static_cast<int>(clips.size()) - 1;
            }
    }
    for (const auto& child : node.children) Collect(*child, around);
}

void DrawingOrder::SetClip(int clip) {
    clipPath.clear();
    for (int i = clip; i >= 0; i = clips[i].outer) clipPath.push_back(i);
    std::reverse(clipPath.begin(), clipPath.end());
    const auto [open, wanted] = std::mismatch(openClips.begin(), openClips.end(), clipPath.begin(), clipPath.end());
    for (auto i = open; i != openClips.end(); ++i) list.PopClip();
    openClips.erase(open, openClips.end());
    for (auto i = wanted; i != clipPath.end(); ++i) {
        list.PushClip(clips[*i].node->World(), clips[*i].node->LocalRect());
        openClips.push_back(*i);
    }
}

void DrawingOrder::Draw(Renderer& renderer) {
    list.Clear();
    const Camera* camera = nullptr;
    int clip = -1;
    for (const Item& item : items) {
        if (item.camera != camera) {
            clip = -1;
            SetClip(clip);
            camera = item.camera;
            list.SetView(camera->View());
        }
        if (item.clip != clip) {
            clip = item.clip;
            SetClip(clip);
        }
        Graphic& graphic = *item.graphic;
        const Node& node = graphic.GetNode();
        Color color = graphic.color * graphic.tint * Color{1, 1, 1, item.alpha};
        if (graphic.grey) color.r = color.g = color.b = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
        if (color.a <= 0) continue;
        if (const std::optional<Rect> bounds = graphic.Bounds(); bounds && list.IsHidden(node.World(), *bounds))
            continue;
        RunGuarded(graphic, "Draw", [&] {
            graphic.Draw(list, node.World(), {.color = color, .additive = graphic.additive, .grey = graphic.grey});
        });
    }
    SetClip(-1);
    list.DropHidden();
    Runtime::Get().Sprites().LoadPixels(list, Time::RealDelta());
    renderer.Clear(Color::Black);
    renderer.Draw(list);
}

std::vector<DrawingOrder::Hit> DrawingOrder::HitsAt(Vector2 screenPoint) const {
    std::vector<Hit> hits;
    const Vector2 inView = Camera::ScreenToView(screenPoint) * 2 - Vector2{1, 1};
    const Camera* camera = nullptr;
    Matrix view;
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        Node& node = item->graphic->GetNode();
        if (!item->touchable || !item->graphic->touchable || !node.IsLiving()) continue;
        if (item->camera != camera) {
            camera = item->camera;
            view = camera->View();
        }
        const std::optional<Vector2> place = PlaceOn(node, view, inView);
        if (!place || !item->graphic->Covers(*place)) continue;
        bool clipped = false;
        for (int i = item->clip; i >= 0 && !clipped; i = clips[i].outer) clipped = !Shows(*clips[i].node, view, inView);
        if (!clipped) hits.push_back({&node, camera});
    }
    return hits;
}
