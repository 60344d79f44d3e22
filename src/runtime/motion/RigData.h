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
// A picture is drawn in its own file, and its pivot is the point around which it turns. Parts are drawn in their order,
// each with what is in it; a part without a sprite is a joint, for what must lie behind its neighbour. All that clips
// do is counted from how the parts stand at rest, so a figure can be rearranged without touching its clips. Parts that
// exist in the template already are taken from there, and "$" is the rig's own node: an interface needs only clips.

// A value at a time, and how the way to it is eased: [0.6, 0, "OutBack"].
template <class T>
struct ClipKey {
    float time = 0;
    T value{};
    Ease ease = Ease::InOutSine;

    void Describe(Fields& field);
};
template <class T>
using ClipKeys = std::vector<ClipKey<T>>;

// What a part shows, against how it stands at rest.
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
    // Changes of the pose what there are keys for. `weight` fades them in; what `heir` has keys for as well is not
    // weighed, as the heir fades over it.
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
    std::map<std::string, std::map<std::string, std::string>> skins;  // which pictures take the place of which
    std::map<std::string, RigClip, std::less<>> clips;

    void Describe(Fields& field);
};

// Reads each file once.
class RigLibrary {
  public:
    // None, and a line in the log, when it is missing or wrong.
    const RigData* Find(std::string_view path);

  private:
    std::map<std::string, std::unique_ptr<const RigData>, std::less<>> known;
};
