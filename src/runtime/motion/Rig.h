#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "kit/Signal.h"
#include "runtime/motion/RigData.h"
#include "runtime/scene/Script.h"

struct ClipOptions {
    int track = 0;  // clips on higher tracks are applied over those on lower ones
    bool loop = false;
    float fade = 0;  // seconds in which it takes over from the clip before
    float speed = 1;
};

// Plays clips on the nodes below its own. The pictures and clips come from a file, see RigData. At the end of a clip
// everything stays as the clip has left it. With the next clip, whatever that one does not move goes back to rest. If
// other code has changed a value in between, the new value is its rest from then on.
//
// Every completion call comes exactly once: at the end of the clip (of the first round, if it loops), or in the next
// frame if the clip was replaced, does not exist or has lost its rig. Clips go on while their node is inactive.
class Rig : public Script {
  public:
    ~Rig() override;

    void SetFile(std::string_view path);
    bool HasClip(std::string_view clip);
    float LengthOf(std::string_view clip);  // seconds; 0 for one that does not exist

    // Starts the clip at once and shows how it begins.
    void Play(std::string_view clip, const ClipOptions& options = {}, Delegate<> onComplete = {});
    // Starts the clip `delay` seconds after the present one has ended, or has come to the end of its loop.
    void Queue(std::string_view clip, float delay, const ClipOptions& options = {}, Delegate<> onComplete = {});
    void Clear(int track = 0);  // stops the track; the parts stay as they are
    void ClearAll();
    void Rest();  // stops all tracks and puts the parts back to rest

    const std::string& PlayingClip(int track = 0) const;  // empty if none is playing
    float Time(int track = 0) const;                      // into the clip
    void SetTime(float seconds, int track = 0);
    void SetSpeed(float value);  // of the whole rig

    // False if the file has no such skin. With an empty name the parts show their own pictures.
    bool SetSkin(std::string_view name);
    const std::string& Skin() const { return skin; }
    Ptr<Node> Part(std::string_view name);

    // Raised with the name of the clip or the event. An event that is written as a reaction ("$.OnHit") also calls that
    // method; "$" is the rig's node.
    Signal<std::string> EventHappened;
    Signal<std::string> ClipEnded;
    Signal<std::string> ClipInterrupted;

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;

  private:
    // A value at rest, and the value that the rig has set last. If it is a different one now, other code has changed
    // it, and that is the new rest.
    template <class T>
    struct Resting {
        T rest{}, set{};
        bool isKnown = false;

        template <class IsSame>
        const T& Find(const T& now, IsSame isSame) {
            if (!isKnown || !isSame(now, set)) rest = now;
            isKnown = true;
            return rest;
        }
    };
    struct BoundPart {
        std::string name;
        Ref<Node> node;
        PartPose shown;
        Resting<Vector3> place, scale;
        Resting<float> angle, alpha;
        Resting<Color> color;
        Resting<std::string> sprite;
        Resting<bool> visible;
    };
    struct Playing {
        std::string name;  // empty when there is none
        const RigClip* clip = nullptr;
        std::vector<std::pair<std::size_t, const PartKeys*>> keys;  // by the part's place in `parts`
        ClipOptions options;
        Delegate<> onComplete;
        double startedAt = 0;
        float time = 0;
        float faded = 0;
        bool hasBegun = false;
        bool isOver = false;
        float delay = 0;  // while it is queued
        bool isDue = false;

        float Weight() const { return options.fade > 0 ? std::min(1.f, faded / options.fade) : 1; }
    };
    struct Track {
        Playing current;
        Playing before;  // while the current one fades over it
        std::vector<Playing> queue;
        double lastNow = 0;

        bool GoesOn() const { return (current.clip && !current.isOver) || before.clip || !queue.empty(); }
    };
    struct PendingCall {  // made once all clips have advanced
        Signal<std::string> Rig::* signal;
        std::string name;
        Delegate<> onComplete;
    };

    const RigData* Data();
    void BuildParts();
    std::size_t PartIndex(const std::string& name);
    Track& GetTrack(int index);
    const Playing* Current(int track) const;
    Playing Make(std::string_view name, const ClipOptions& options, Delegate<> onComplete);
    void Begin(Track& track, Playing next);
    void Drop(Playing& playing);
    void KeepMoving();
    void Step();
    void Advance(Track& track);
    bool Run(Playing& playing, float seconds);
    void TellEvents(const RigClip& played, float from, float to);
    void MakePendingCalls();
    void ShowPose();
    void Show(BoundPart& part, const PartPose& pose);
    void ShowSprite(BoundPart& part);

    std::string file;
    std::string clip;  // played when it is enabled
    bool loop = true;
    std::string skin;

    const RigData* data = nullptr;
    std::vector<BoundPart> parts;
    std::vector<Track> tracks;
    std::vector<PartPose> poses;
    std::vector<PendingCall> pendingCalls;
    float speed = 1;
    bool isConnected = false;
    Connection motion;  // only while something moves
};
