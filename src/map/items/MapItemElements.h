#pragma once

#include "map/items/MapItem_Element.h"

class Particles;
class Rig;

// The kinds of elements, by what they show. Each drives what stands on its own node.

class MapItem_Element_SceneNode : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
};

// Fades when it appears and when it goes; between two looks it stays as it is.
class MapItem_Element_Image : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
};

class MapItem_Element_SpriteRenderer : public MapItem_Element_Image {};

// Fades by a clip for each look, and shines when it has appeared.
class MapItem_Element_MeshRenderer : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;

  private:
    void TryApplyGloryShineEffect(const Completion& onFinish);
};

// Is there for as long as its particles.
class MapItem_Element_ParticleSystem : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void End(bool hides);

    Ref<Particles> myParticleSystem;
    Completion finish;
    int change = 0;  // counts them, so that an earlier one ends nothing
};

// Plays the clips of a rig, which are called by the looks' numbers: "2" for the second, "1_2" for the way there, "2_0"
// for how it goes.
class MapItem_Element_Animation_3D : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
    void Describe(Fields& field) override;

  private:
    Ref<Rig> myAnimation;
};

// The same for figures: after the way to a look they go on with the look's own clip.
class MapItem_Element_RigboneAnimation : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
    void Describe(Fields& field) override;

  private:
    void PlayState(int index, const Completion& onFinish);

    Ref<Rig> skeletonAnimation;
    bool shouldLoopAnimation = false;
};

class MapItem_Element_Rigbone : public MapItem_Element_RigboneAnimation {};
