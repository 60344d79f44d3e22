/*
 * Plays clips on several tracks and writes the result to the nodes. Data finds the file when it is
 * first needed and builds the nodes that are missing; Play and Queue turn a name into a Playing
 * through Make. While something goes on, Step advances each track, shows the pose and then makes
 * the calls gathered in `pendingCalls`. ShowPose builds the pose of all parts anew from the
 * tracks, and Show writes only what differs from the last pose, relative to each value's rest.
 * Signals and completion calls wait for the end of Step, because they may start or stop clips
 * themselves.
 */
#include "runtime/motion/Rig.h"

#include <cmath>
#include <fmt/format.h>

#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Tween.h"
#include "runtime/motion/Tweens.h"
#include "runtime/scene/FrameCalls.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Reaction.h"

const Named<Rig, Script> named("Runtime.Rig");

namespace {

// Values read back from a node may differ a little from those set. Without some tolerance the rig
// would take its own value for a new rest, and the parts would drift.
constexpr float Near = 0.001f;

bool IsNear(Vector3 a, Vector3 b) { return (a - b).Length() < Near; }
bool IsNearNumber(float a, float b) { return std::abs(a - b) < Near; }

}  // namespace

// Hands the completion calls that are still open to Tweens, which can make them when the rig is
// gone. `before` needs no look: its call was taken out when its clip ended or was dropped.
Rig::~Rig() {
    const auto tellLater = [](const Delegate<>& onComplete) {
        if (onComplete) Tweens::HandleOf(Tweens::Current().Add(TweenState::Kind::Call)).OnComplete(onComplete);
    };
    for (const PendingCall& pending : pendingCalls) tellLater(pending.onComplete);
    for (const Track& track : tracks) {
        tellLater(track.current.onComplete);
        for (const Playing& queued : track.queue) tellLater(queued.onComplete);
    }
}

void Rig::Describe(Fields& field) {
    Script::Describe(field);
    field("file", file);
    field("clip", clip);
    field("loop", loop);
    field("skin", skin);
}

void Rig::OnEnabled() {
    // Builds the nodes even if there is no clip to play.
    Data();
    if (!clip.empty() && PlayingClip().empty()) Play(clip, {.loop = loop});
}

void Rig::SetFile(std::string_view path) {
    if (path == file) return;
    // Must come first: the tracks point into the old data and hold places in `parts`, and the old
    // parts are needed to go back to rest. The nodes already built stay in the tree.
    Rest();
    file = path;
    data = nullptr;
    parts.clear();
}

const RigData* Rig::Data() {
    if (data || file.empty()) return data;
    // Set before BuildParts, which comes back here through Part and SetSkin and must then find the
    // data in place. A file that is not found is looked for again at the next call.
    data = Runtime::Get().Parts().rigs.Find(file);
    if (data) BuildParts();
    return data;
}

void Rig::BuildParts() {
    for (const RigPart& part : data->parts) {
        // A node that is there already is kept as it is, so a second rig file or a scene can bring
        // its own.
        if (GetNode().FindNode(part.name)) continue;
        // Looks among the nodes made so far, so a part has to come after the one it is in.
        const Ptr<Node> above = part.in.empty() ? Ptr<Node>(GetNode()) : GetNode().FindNode(part.in);
        if (!above) {
            LogError(fmt::format("{}: part {} is in {}, but there is no part {} before it", file, part.name, part.in,
                                 part.in));
            continue;
        }
        Node& node = above->AddChild(part.name);
        node.SetPivot(part.pivot);
        node.SetPosition(part.pos);
        node.SetAngle(part.angle);
        node.SetScale({part.scale.x, part.scale.y, 1});
        if (part.sprite.empty()) continue;
        Image& image = node.AddScript<Image>();
        image.SetTouchable(false);
        image.SetSprite(part.sprite);
        image.SetNativeSize();
    }
    if (data->skins.empty()) return;
    // Binds each image, so that SetSkin also reaches those that no clip moves.
    for (const Ref<Image>& image : GetNode().FindAll<Image>(Search::Everything))
        PartIndex(&image->GetNode() == &GetNode() ? "$" : image->GetNode().Name());
    // A copy, because SetSkin takes a view and assigns to `skin` itself.
    if (!skin.empty()) SetSkin(std::string(skin));
}

// Places in `parts` stay valid until SetFile, as entries are only added at the end; a pointer to
// an entry would not survive that. An unknown part gets an entry without a node, so its error is
// logged once and ShowPose passes over it.
std::size_t Rig::PartIndex(const std::string& name) {
    const auto known = std::ranges::find(parts, name, &BoundPart::name);
    if (known != parts.end()) return std::size_t(known - parts.begin());
    BoundPart& part = parts.emplace_back();
    part.name = name;
    if (const Ptr<Node> node = Part(name))
        part.node = *node;
    else
        LogError(fmt::format("{}: {} has no part {}", file, GetNode().Path(), name));
    return parts.size() - 1;
}

Ptr<Node> Rig::Part(std::string_view name) {
    Data();
    return name == "$" ? Ptr<Node>(GetNode()) : GetNode().FindNode(name);
}

bool Rig::HasClip(std::string_view name) { return Data() && data->clips.contains(name); }

float Rig::LengthOf(std::string_view name) { return HasClip(name) ? data->clips.find(name)->second.length : 0; }

// Adds the tracks up to `index`, which may move all of them: references to a track from before the
// call must not be used after it. A negative index means track 0.
Rig::Track& Rig::GetTrack(int index) {
    const std::size_t place = std::size_t(std::max(index, 0));
    if (place >= tracks.size()) tracks.resize(place + 1);
    return tracks[place];
}

Rig::Playing Rig::Make(std::string_view name, const ClipOptions& options, Delegate<> onComplete) {
    Playing made;
    if (!HasClip(name)) {
        LogError(fmt::format("{} of {} has no clip {}", file, GetNode().Path(), name));
        // With no signal, only the completion call is made, in the next step. The Playing that is
        // returned has no clip, by which Play and Queue know to leave the track alone.
        pendingCalls.push_back({nullptr, {}, std::move(onComplete)});
        KeepMoving();
        return made;
    }
    made.name = name;
    made.clip = &data->clips.find(name)->second;
    made.options = options;
    made.onComplete = std::move(onComplete);
    for (const auto& [part, keys] : made.clip->parts) made.keys.emplace_back(PartIndex(part), &keys);
    return made;
}

void Rig::Play(std::string_view name, const ClipOptions& options, Delegate<> onComplete) {
    Playing next = Make(name, options, std::move(onComplete));
    if (!next.clip) return;
    Track& track = GetTrack(options.track);
    for (Playing& queued : track.queue) Drop(queued);
    track.queue.clear();
    Begin(track, std::move(next));
    // Shows the start now instead of at the next step.
    ShowPose();
}

// Only puts the clip in line; Advance starts it. On a track where nothing plays, the next step
// already counts as the end of the clip before.
void Rig::Queue(std::string_view name, float delay, const ClipOptions& options, Delegate<> onComplete) {
    Playing next = Make(name, options, std::move(onComplete));
    if (!next.clip) return;
    next.delay = delay;
    GetTrack(options.track).queue.push_back(std::move(next));
    KeepMoving();
}

void Rig::Begin(Track& track, Playing next) {
    // Has to happen before the move, so that the call is told as interrupted and does not fade out
    // along with the clip.
    Drop(track.current);
    track.before = next.options.fade > 0 ? std::move(track.current) : Playing();
    track.current = std::move(next);
    track.current.startedAt = ::Time::Now();
    KeepMoving();
}

void Rig::Drop(Playing& playing) {
    // A clip that is over has had its calls. For the others the exchange empties `onComplete`, so
    // it cannot be made a second time.
    if (!playing.clip || playing.isOver) return;
    pendingCalls.push_back({&Rig::ClipInterrupted, playing.name, std::exchange(playing.onComplete, {})});
    KeepMoving();
}

void Rig::Clear(int index) {
    Track& track = GetTrack(index);
    for (Playing& queued : track.queue) Drop(queued);
    track.queue.clear();
    // Before `isOver` is set, since Drop passes over clips that are over.
    Drop(track.current);
    track.current.isOver = true;
}

void Rig::ClearAll() {
    for (std::size_t i = 0; i < tracks.size(); ++i) Clear(int(i));
}

void Rig::Rest() {
    ClearAll();
    // Without tracks every pose is the default one, which is rest. The interrupted calls are in
    // `pendingCalls` and do not need the tracks.
    tracks.clear();
    ShowPose();
}

// Unlike GetTrack it adds no track. For one on which nothing has been played it returns an entry
// without a clip, with an empty name and time 0.
const Rig::Playing* Rig::Current(int track) const {
    const bool isPlaying =
        track >= 0 && std::size_t(track) < tracks.size() && !tracks[std::size_t(track)].current.isOver;
    return isPlaying ? &tracks[std::size_t(track)].current : nullptr;
}

const std::string& Rig::PlayingClip(int track) const {
    static const std::string none;
    const Playing* playing = Current(track);
    return playing ? playing->name : none;
}

float Rig::Time(int track) const {
    const Playing* playing = Current(track);
    return playing ? playing->time : 0;
}

void Rig::SetTime(float seconds, int track) {
    if (!Current(track)) return;
    // Once the clip has had its first step, events that are jumped over are not told, because Run
    // counts from the time it finds here.
    GetTrack(track).current.time = seconds;
    ShowPose();
}

void Rig::SetSpeed(float value) { speed = value; }

void Rig::KeepMoving() {
    // Connects at most once, however many clips start. During Step `isConnected` is still true, so
    // callbacks do not connect again.
    if (!std::exchange(isConnected, true)) motion = Runtime::Get().MotionStep.Connect(*this, &Rig::Step);
}

void Rig::Step() {
    for (Track& track : tracks) Advance(track);
    ShowPose();
    // After the loop over the tracks, as a callback may call Play and so make `tracks` grow. What
    // goes on is asked only afterwards, to include the clips started here.
    MakePendingCalls();
    isConnected = !pendingCalls.empty() || std::ranges::any_of(tracks, &Track::GoesOn);
    if (!isConnected) motion.Disconnect();
}

void Rig::Advance(Track& track) {
    const float passed = float(::Time::Now() - std::exchange(track.lastNow, ::Time::Now()));
    Playing& now = track.current;
    // `lastNow` may be old, or 0 on a new track, so a clip gets no more time than since its start.
    // Started at 10.02 between steps at 10.00 and 10.04, it moves on by 0.02, not 0.04.
    const float sinceStart = std::min(passed, float(::Time::Now() - now.startedAt));
    const bool isFree = !now.clip || now.isOver || Run(now, sinceStart * speed * now.options.speed);
    // Fades run in real seconds, whatever the speed of the clip or the rig.
    now.faded += sinceStart;
    if (now.Weight() >= 1) track.before = {};
    // The clip that fades out only moves on in time; it tells no events and makes no calls.
    if (track.before.clip) track.before.time += sinceStart * speed * track.before.options.speed;

    if (!track.queue.empty()) {
        Playing& next = track.queue.front();
        // Before `isDue` is set, so the delay starts to count in the step after the clip's end.
        // With a delay of 0 the next clip starts in that same step.
        if (next.isDue) next.delay -= passed;
        // Stays set once it is true, so the delay runs on while a loop goes into its next round.
        next.isDue |= isFree;
        if (next.isDue && next.delay <= 0) {
            Playing started = std::move(next);
            track.queue.erase(track.queue.begin());
            Begin(track, std::move(started));
        }
    }
}

// True if the clip has come to its end, even if it loops and begins again.
bool Rig::Run(Playing& playing, float seconds) {
    const float length = playing.clip->length;
    // TellEvents leaves out its lower limit, so the first run starts at -1 to include events at 0.
    const float from = playing.hasBegun ? playing.time : -1;
    playing.hasBegun = true;
    playing.time += seconds;
    if (playing.time < length) {
        TellEvents(*playing.clip, from, playing.time);
        return false;
    }
    TellEvents(*playing.clip, from, length);
    if (playing.options.loop) {
        // A clip of length 1 at 0.9 that moves on by 0.3 tells the events after 0.9 up to 1, goes
        // to 0.2 and tells those from 0 to 0.2. With length 0 there is nothing to wrap, and fmod
        // would return no number.
        playing.time = length > 0 ? std::fmod(playing.time, length) : 0;
        if (length > 0) TellEvents(*playing.clip, -1, playing.time);
        if (playing.onComplete) pendingCalls.push_back({nullptr, playing.name, std::exchange(playing.onComplete, {})});
        return true;
    }
    // The clip stays on its track at its last moment, so ShowPose goes on applying it until
    // another one replaces it.
    playing.time = length;
    playing.isOver = true;
    pendingCalls.push_back({&Rig::ClipEnded, playing.name, std::exchange(playing.onComplete, {})});
    return true;
}

void Rig::TellEvents(const RigClip& played, float from, float to) {
    for (const ClipEvent& event : played.events)
        if (event.time > from && event.time <= to) pendingCalls.push_back({&Rig::EventHappened, event.name, {}});
}

void Rig::MakePendingCalls() {
    const std::size_t count = pendingCalls.size();  // callbacks may interrupt clips, which is told in the next frame
    for (std::size_t i = 0; i < count; ++i) {
        // Moved out and reached by index, because a callback may add calls and so move the whole
        // list.
        const PendingCall pending = std::move(pendingCalls[i]);
        // Emptied outright, as a delegate may keep its call when moved from, and the destructor
        // hands on whatever it still finds here.
        pendingCalls[i].onComplete = {};
        RunGuarded(*this, "An event or a listener", [&] {
            if (pending.signal == &Rig::EventHappened && pending.name.find('.') != std::string::npos) {
                Reaction reaction;
                Reaction::FromText(pending.name, reaction);
                if (const std::string problem = reaction.Bind(GetNode(), GetNode()); !problem.empty())
                    throw std::invalid_argument(problem);
                reaction();
            }
            if (pending.signal) (this->*pending.signal).Raise(pending.name);
        });
        // Guarded apart from the signal, so that a listener that throws does not take the
        // completion call with it.
        RunGuarded(*this, "A completion call", [&] { pending.onComplete(); });
    }
    pendingCalls.erase(pendingCalls.begin(), pendingCalls.begin() + std::ptrdiff_t(count));
}

void Rig::ShowPose() {
    // Starts from rest each time, so a part that no track moves any more goes back by itself.
    poses.assign(parts.size(), PartPose());
    for (const Track& track : tracks) {
        const Playing& now = track.current;
        const float weight = now.Weight();
        // The old clip comes first with what is left of the weight: 0.1 seconds into a fade of
        // 0.4, the new one has 0.25 and the old one 0.75. It is also given the keys that the new
        // clip has for the same part, or null.
        for (const auto& [part, keys] : track.before.keys) {
            const auto heir = std::ranges::find(now.keys, part, [](const auto& entry) { return entry.first; });
            keys->ApplyTo(poses[part], track.before.time, 1 - weight, heir == now.keys.end() ? nullptr : heir->second);
        }
        for (const auto& [part, keys] : now.keys) keys->ApplyTo(poses[part], now.time, weight);
    }
    for (std::size_t i = 0; i < parts.size(); ++i)
        if (parts[i].node && poses[i] != parts[i].shown) Show(parts[i], poses[i]);
}

// Poses are relative to rest. With rest 10 and a move of 5 the node is set to 15; at a move of 7
// it still has 15, so rest stays 10 and it gets 17. Had other code put it at 30, rest would become
// 30 and the result 37.
void Rig::Show(BoundPart& part, const PartPose& pose) {
    Node& node = *part.node;
    // Stored before anything is written, since ShowSprite reads the new pose from `part.shown`.
    const PartPose shown = std::exchange(part.shown, pose);
    if (pose.move != shown.move) {
        part.place.set = part.place.Find(node.AnchoredPosition(), IsNear) + pose.move;
        node.SetAnchoredPosition(part.place.set);
    }
    if (pose.turn != shown.turn) {
        part.angle.set = part.angle.Find(node.Angle(), IsNearNumber) + pose.turn;
        node.SetAngle(part.angle.set);
    }
    if (pose.scale != shown.scale) {
        part.scale.set = part.scale.Find(node.Scale(), IsNear) * Vector3(pose.scale, 1);
        node.SetScale(part.scale.set);
    }
    if (pose.visible != shown.visible) {
        // A clip can hide a part, but cannot show one that is inactive at rest.
        part.visible.set = part.visible.Find(node.IsActive(), std::equal_to<>()) && pose.visible;
        node.SetActive(part.visible.set);
    }
    if (pose.sprite != shown.sprite) ShowSprite(part);

    const Ptr<Graphic> graphic = node.Get<Graphic>();
    if (pose.color != shown.color && graphic) {
        // Alpha is kept out of the colour, as it has a rest of its own below.
        part.color.set = part.color.Find(graphic->GetColor().WithAlpha(1), std::equal_to<>()) * pose.color.WithAlpha(1);
        graphic->SetColor(part.color.set.WithAlpha(graphic->Alpha()));
    }
    if (pose.alpha == shown.alpha) return;
    const Ptr<CanvasGroup> group = node.Get<CanvasGroup>();
    if (!group && !graphic) return;
    // A group takes precedence over the part's own graphic. A rest of 0.8 and a pose of 0.5 give
    // 0.4.
    part.alpha.set = part.alpha.Find(group ? group->Alpha() : graphic->Alpha(), IsNearNumber) * pose.alpha;
    group ? group->SetAlpha(part.alpha.set) : graphic->SetAlpha(part.alpha.set);
}

void Rig::ShowSprite(BoundPart& part) {
    const Ptr<Image> image = part.node ? part.node->Get<Image>() : nullptr;
    if (!image) return;
    // Rest is the picture before any skin, so changing from one skin to another does not build on
    // the first.
    const std::string& rest = part.sprite.Find(image->SpritePath(), std::equal_to<>());
    part.sprite.set = part.shown.sprite ? *part.shown.sprite : rest;
    // The skin replaces pictures by their path, those set by a clip too. One that it does not list
    // stays as it is.
    if (const auto worn = data->skins.find(skin); worn != data->skins.end())
        if (const auto other = worn->second.find(part.sprite.set); other != worn->second.end())
            part.sprite.set = other->second;
    image->SetSprite(part.sprite.set);
}

bool Rig::SetSkin(std::string_view name) {
    // On failure the present skin stays on.
    if (!Data() || (!name.empty() && !data->skins.contains(std::string(name)))) return false;
    skin = name;
    for (BoundPart& part : parts) ShowSprite(part);
    return true;
}
