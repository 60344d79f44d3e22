#pragma once

#include <optional>
#include <vector>

#include "runtime/drawing/DrawingList.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Graphic.h"

class Renderer;
class World;

// All visible graphics from back to front, for drawing them and for finding the ones under a touch.
class DrawingOrder {
  public:
    DrawingOrder();

    void Add(Camera& camera) { cameras.push_back(&camera); }
    void Remove(Camera& camera) { std::erase(cameras, &camera); }
    void Add(Canvas& canvas) { canvases.push_back(&canvas); }
    void Remove(Canvas& canvas) { std::erase(canvases, &canvas); }
    const std::vector<Camera*>& Cameras() const { return cameras; }
    Camera& Screen() { return *screen; }  // sees the canvases without a camera of their own

    void FitCanvases();
    void Collect(const Node& root);
    void CollectIfOld(const Node& root);  // for touches between two drawn frames
    // The place on the node's plane that is seen at `point`, which goes from -1 to 1 across the view. None if the plane
    // is seen from its edge.
    static std::optional<Vector2> PlaceOn(const Node& node, const Matrix& view, Vector2 point);
    void Draw(Renderer& renderer);

    struct Hit {
        Node* node;
        const Camera* camera;
    };
    // The touchable graphics under a place of the screen, front to back.
    std::vector<Hit> HitsAt(Vector2 screenPoint) const;

  private:
    // What the nodes above a node decide for it.
    struct Around {
        const Camera* camera;
        const Canvas* canvas = nullptr;
        float alpha = 1;
        int clip = -1;
        bool touchable = true;
        bool isInWorld = false;
    };
    struct Item {
        Graphic* graphic;
        const Camera* camera;
        float alpha;
        int clip;
        bool touchable;
    };
    struct Clip {
        const Node* node;
        int outer;
    };
    struct SortedCanvas {  // a canvas that is drawn behind or in front of the one around it
        const Node* node;
        Around around;
        int order;
    };
    struct Standing {  // an Upright node of a World
        const Node* node;
        Around around;
    };
    void CollectCanvas(const Node& node, const Around& around);
    void CollectWorld(const World& world, Around around);
    void Collect(const Node& node, Around around);
    void CollectInside(const Node& node, Around& around);
    void SetClip(int clip);

    Node screenNode{"Screen"};
    Camera* screen;
    std::vector<Camera*> cameras;
    std::vector<Canvas*> canvases;

    std::vector<Item> items;
    std::vector<Clip> clips;
    std::vector<SortedCanvas> sortedCanvases;
    std::vector<Standing> standing;  // of the world that is collected now
    std::vector<const Node*> standingNodes;
    DrawingList list;
    std::vector<int> clipPath;
    std::vector<int> openClips;
};
