/*
 * Loads rigs from JSON, keeps them, and works out what a clip's keys say at a given moment. Find
 * fills a RigData through the Describe methods, which name the fields for the reader.
 * PartKeys::ApplyTo looks up each kind of key at a time and mixes the results into a pose that the
 * caller passes in. The lookups rely on keys that are written in order of time.
 */
#include "runtime/motion/RigData.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"
#include "runtime/storage/AssetFile.h"

namespace {

// The last key up to `time`, or the first.
template <class T>
const ClipKey<T>& KeyAt(const ClipKeys<T>& keys, float time) {
    // Needs at least one key. Of several keys with the same time, upper_bound goes past them all,
    // so the last one counts.
    const auto next = std::ranges::upper_bound(keys, time, {}, &ClipKey<T>::time);
    return next == keys.begin() ? keys.front() : *std::prev(next);
}

template <class T>
T ValueAt(const ClipKeys<T>& keys, float time) {
    const ClipKey<T>& key = KeyAt(keys, time);
    const ClipKey<T>* next = &key + 1;
    // Before the first key and after the last, the value stands still. In between, the next key is
    // later than `time`, so the divisor is above zero. With keys [0, 0] and [0.3, -12], time 0.15
    // is half the way, which InOutSine leaves at half: -6.
    if (next == keys.data() + keys.size() || time <= key.time) return key.value;
    return Lerp(key.value, next->value, Eased(next->ease, (time - key.time) / (next->time - key.time)));
}

template <class T>
void Mix(T& value, const ClipKeys<T>& keys, float time, float weight, const ClipKeys<T>* heir) {
    if (keys.empty()) return;
    value = Lerp(value, ValueAt(keys, time), heir && !heir->empty() ? 1 : weight);
}

template <class T>
float EndOf(const ClipKeys<T>& keys) {
    return keys.empty() ? 0 : keys.back().time;
}

}  // namespace

template <class T>
void ClipKey<T>::Describe(Fields& field) {
    field("time", time);
    field("value", value);
    field("ease", ease);
}

float PartKeys::Length() const {
    return std::max(
        {EndOf(move), EndOf(turn), EndOf(scale), EndOf(alpha), EndOf(color), EndOf(visible), EndOf(sprite)});
}

void PartKeys::ApplyTo(PartPose& pose, float time, float weight, const PartKeys* heir) const {
    Mix(pose.move, move, time, weight, heir ? &heir->move : nullptr);
    Mix(pose.turn, turn, time, weight, heir ? &heir->turn : nullptr);
    Mix(pose.scale, scale, time, weight, heir ? &heir->scale : nullptr);
    Mix(pose.alpha, alpha, time, weight, heir ? &heir->alpha : nullptr);
    Mix(pose.color, color, time, weight, heir ? &heir->color : nullptr);
    // Visibility and pictures cannot be mixed, so they switch as soon as the clip has some weight.
    // The pose only points to the picture's name in the keys and must not outlive them.
    if (weight <= 0) return;
    if (!visible.empty()) pose.visible = KeyAt(visible, time).value;
    if (!sprite.empty()) pose.sprite = &KeyAt(sprite, time).value;
}

void PartKeys::Describe(Fields& field) {
    field("move", move);
    field("turn", turn);
    field("scale", scale);
    field("alpha", alpha);
    field("color", color);
    field("visible", visible);
    field("sprite", sprite);
}

void ClipEvent::Describe(Fields& field) {
    field("time", time);
    field("name", name);
}

void RigClip::Describe(Fields& field) {
    field("length", length);
    field("parts", parts);
    field("events", events);
}

void RigPart::Describe(Fields& field) {
    field("name", name);
    field("in", in);
    field("sprite", sprite);
    field("pos", pos);
    field("pivot", pivot);
    field("angle", angle);
    field("scale", scale);
}

void RigData::Describe(Fields& field) {
    field("parts", parts);
    field("skins", skins);
    field("clips", clips);
}

const RigData* RigLibrary::Find(std::string_view path) {
    if (const auto found = known.find(path); found != known.end()) return found->second.get();
    // The entry is made before the file is read. After a failure it stays empty, so later calls
    // return nullptr without reading or logging again.
    std::unique_ptr<const RigData>& kept = known[std::string(path)];
    const std::string file = AssetFile(Runtime::Get().Assets(), std::string(path) + ".json").string();
    const std::optional<std::string> text = ReadFile(file);
    if (!text) {
        LogError(fmt::format("There is no rig file {}", file));
        return nullptr;
    }
    auto data = std::make_unique<RigData>();
    const JsonResult result = FromJson(*text, *data);
    for (const JsonProblem& problem : result.problems)
        LogError(fmt::format("{}:{}: {}: {}", file, JsonLineOf(*text, problem.field), problem.field, problem.message));
    if (!result) return nullptr;
    // A clip without a length lasts until its last key or event: keys up to 0.6 and an event at
    // 0.8 make 0.8.
    for (auto& [name, clip] : data->clips)
        if (clip.length <= 0) {
            for (const auto& [part, keys] : clip.parts) clip.length = std::max(clip.length, keys.Length());
            for (const ClipEvent& event : clip.events) clip.length = std::max(clip.length, event.time);
        }
    kept = std::move(data);
    return kept.get();
}
