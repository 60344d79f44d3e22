#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/Math.h"
#include "runtime/motion/Ease.h"

class Fields;

// A figure or an animated piece of interface, as its author writes it: assets/figures/cat.json
//
//     {"parts": [
//        {"name": "body", "sprite": "cat/body"},
//        {"name": "head", "in": "body", "sprite": "cat/head", "pos": [0, 80], "pivot": [0.5, 0.1]},
//        {"name": "eyes", "in": "head", "sprite": "cat/eyes", "pos": [0, 30]}],
//      "skins": {"winter": {"cat/head": "cat/head-with-hat"}},
//      "clips": {
//        "nod": {
//          "parts": {
//            "head": {"turn": [[0, 0], [0.3, -12], [0.6, 0, "OutBack"]]},
//            "eyes": {"sprite": [[0, "cat/eyes"], [0.3, "cat/eyes-shut"], [0.4, "cat/eyes"]]}},
//          "events": [[0.3, "squeak"]]}}}
//
// Each picture has a file of its own, and a part turns around its pivot. Parts are drawn in their order, each together
// with the parts in it. A part without a sprite is a joint, which helps where something must lie behind its neighbour.
// Everything in a clip is measured from how the parts stand at rest, so a figure can be rearranged without touching its
// clips. If the template has a node with a part's name, that node is used. "$" is the rig's own node. So an interface
// needs only clips.

// A value at a time, and the ease with which it is reached: [0.6, 0, "OutBack"].
template <class T>
struct ClipKey {
    float time = 0;
    T value{};
    Ease ease = Ease::InOutSine;

    void Describe(Fields& field);
};
template <class T>
using ClipKeys = std::vector<ClipKey<T>>;

// How a part differs from how it stands at rest.
struct PartPose {
    Vector2 move;
    float turn = 0;
    Vector2 scale{1, 1};
    float alpha = 1;
    Color color = Color::White;
    bool visible = true;
    const std::string* sprite = nullptr;

    bool operator==(const PartPose&) const = default;
};

struct PartKeys {
    ClipKeys<Vector2> move;
    ClipKeys<float> turn;
    ClipKeys<Vector2> scale;
    ClipKeys<float> alpha;
    ClipKeys<Color> color;
    ClipKeys<bool> visible;
    ClipKeys<std::string> sprite;

    float Length() const;
    // Changes those values of the pose for which there are keys. `weight` fades them in. `heir` is the clip that takes
    // over: values for which it has keys, too, are applied in full, because the heir fades in over them.
    void ApplyTo(PartPose& pose, float time, float weight, const PartKeys* heir = nullptr) const;
    void Describe(Fields& field);
};

struct ClipEvent {
    float time = 0;
    std::string name;

    void Describe(Fields& field);
};

struct RigClip {
    float length = 0;  // by default that of its longest part
    std::map<std::string, PartKeys> parts;
    std::vector<ClipEvent> events;

    void Describe(Fields& field);
};

struct RigPart {
    std::string name;
    std::string in;  // the part that it hangs on
    std::string sprite;
    Vector2 pos;
    Vector2 pivot{0.5f, 0.5f};
    float angle = 0;
    Vector2 scale{1, 1};

    void Describe(Fields& field);
};

struct RigData {
    std::vector<RigPart> parts;
    std::map<std::string, std::map<std::string, std::string>> skins;  // for each skin, which pictures replace which
    std::map<std::string, RigClip, std::less<>> clips;

    void Describe(Fields& field);
};

// Reads each file once.
class RigLibrary {
  public:
    // If the file is missing or wrong, this is logged and the result is nullptr.
    const RigData* Find(std::string_view path);

  private:
    std::map<std::string, std::unique_ptr<const RigData>, std::less<>> known;
};
