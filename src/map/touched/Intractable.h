#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "foundation/platform/ResourceAssets.h"
#include "map/touched/Clickable.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"

// Reacts to a tap on the Clickable on the same node. Its state is stored and survives a restart.
class Intractable : public Base {
  public:
    int CurrentStateIndex() const { return currentStateIndex; }

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    virtual void InternalClickUp() = 0;
    virtual void InternalLoadState() {}
    void SaveState(int state);

  private:
    std::string GetStateKey() const;

    int index = -1;  // unique on its map
    int defaultStateIndex = 0;
    int currentStateIndex = 0;
    Connection clicks;
};

// Switches things on and off.
class Intractable_SceneNode : public Intractable {
  public:
    void ChangeState(bool state);

    void Describe(Fields& field) override;

  protected:
    void InternalClickUp() override;
    void InternalLoadState() override { ShowState(); }

  private:
    void ShowState();

    std::vector<Ref<Node>> effectObjects;
};

// A figure that goes on to its next state with each tap, and from the last one to the first.
class Intractable_Rigbone : public Intractable {
  public:
    struct RigboneAnimationSequence {
        std::string fromAnimationClipName;  // plays first, as the change to the state
        std::string toAnimationClipName;    // follows it

        void Describe(Fields& field);
    };

    void Describe(Fields& field) override;

  protected:
    void InternalClickUp() override;
    void InternalLoadState() override;

  private:
    void PlaySecond();
    void End() { animationIsPlaying = false; }

    std::vector<RigboneAnimationSequence> animationsSequence;
    Ref<Rig> skeletonAnimation;
    bool animationIsPlaying = false;
};

// Plays one of its sounds, never two at a time.
class Intractable_OneShotSound : public Intractable {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalClickUp() override;

  private:
    std::vector<ResourceAudioClipAsset> sounds;
    float volume = 0.5f;
    Ref<SoundSource> soundSource;
    double playsUntil = 0;
};
