/*
 * Shows and hides the elements of a map item, each kind in its own way: by switching, fading,
 * particles or the clips of a rig. ShowElementState takes the number of a look; numbers above 0
 * are looks, the others stand for the hidden state. Nodes are switched on before anything plays,
 * and a hiding animation runs before they go off. The end of a change is reported through
 * onFinish, at once or by the animation. Callbacks that run later check the state again, since
 * another change may have come in between.
 */
#include <fmt/format.h>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/State_Map.h"
#include "map/items/MapItemGloryShineController.h"
#include "map/items/MapItem_Element.h"
#include "runtime/motion/Particles.h"
#include "runtime/motion/Rig.h"

namespace {

// The kinds of elements, by what they show. Each controls what is on its own node.

class MapItem_Element_SceneNode : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
};

// Fades in and out, but does not change between two looks.
class MapItem_Element_Image : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
};

// Adds no behaviour of its own; as a separate type it can be registered under a separate name
// below.
class MapItem_Element_SpriteRenderer : public MapItem_Element_Image {};

// Fades with a clip for each look, and shines once it has appeared.
class MapItem_Element_MeshRenderer : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;

  private:
    void TryApplyGloryShineEffect(const Completion& onFinish);
};

// Plays particles. When it is hidden, it stays until they are gone.
class MapItem_Element_ParticleSystem : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void End(bool hides);

    Ref<Particles> myParticleSystem;
    // Belongs to the latest change. Update and End both take it out when they call it, so it runs
    // once, and an empty one must be harmless to call.
    Completion finish;
    int change = 0;  // counts the changes, so that the end of an earlier one is ignored
};

// Plays the clips of a rig, which are named after the numbers of the looks: "2" for the second look, "1_2" for the
// change from the first to the second, "2_0" for how the second disappears.
class MapItem_Element_Animation_3D : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;
    void Describe(Fields& field) override;

  private:
    int KnownLook(int index) const;

    Ref<Rig> myAnimation;
};

// The same for figures. After the change to a look they go on with that look's own clip.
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

const Named<MapItem_Element_SceneNode, MapItem_Element> namedSceneNode("MapItem_Element_SceneNode");
const Named<MapItem_Element_Image, MapItem_Element> namedImage("MapItem_Element_Image");
const Named<MapItem_Element_SpriteRenderer, MapItem_Element> namedSprite("MapItem_Element_SpriteRenderer");
const Named<MapItem_Element_MeshRenderer, MapItem_Element> namedMesh("MapItem_Element_MeshRenderer");
const Named<MapItem_Element_ParticleSystem, MapItem_Element> namedParticles("MapItem_Element_ParticleSystem");
const Named<MapItem_Element_Animation_3D, MapItem_Element> namedAnimation("MapItem_Element_Animation_3D");
const Named<MapItem_Element_RigboneAnimation, MapItem_Element> namedFigure("MapItem_Element_RigboneAnimation");
const Named<MapItem_Element_Rigbone, MapItem_Element> namedRigbone("MapItem_Element_Rigbone");

std::string WayBetween(int from, int to) { return fmt::format("{}_{}", from, to); }

}  // namespace

// There is no transition here, so the kind of change is ignored and onFinish runs before the
// method returns.
void MapItem_Element_SceneNode::ShowElementState(int index, Changing, Delegate<> onFinish) {
    isShowing = index > 0;
    SetActiveAll(isShowing);
    onFinish();
}

void MapItem_Element_Image::ShowElementState(int index, Changing changing, Delegate<> onFinish) {
    const int previous = std::exchange(currentStateIndex, index);
    // Taken before SetActiveAll and isShowing change anything, as the fade out depends on how
    // things stood before.
    const bool wasVisible = Visible();
    isShowing = index > 0;
    if (isShowing) SetActiveAll(true);
    // Only the step from hidden to a look fades in. From 1 to 2 both animated cases are passed
    // over, and the change finishes at once below.
    if (changing == Changing::Animated && isShowing && previous <= 0) return PlayVornhalAnimation(true, 0, onFinish);
    if (changing == Changing::Animated && !isShowing && wasVisible) {
        const auto hide = [this, finish = Completion(onFinish)] {
            // The element may have been shown again during the fade, and then it has to stay on.
            // The caller is told of the end in either case.
            if (!isShowing) SetActiveAll(false);
            finish();
        };
        return PlayVornhalAnimation(false, 0, Delegate<>(*this, hide));
    }
    SetActiveAll(isShowing);
    onFinish();
}

void MapItem_Element_MeshRenderer::ShowElementState(int index, Changing changing, Delegate<> onFinish) {
    const int previous = std::exchange(currentStateIndex, index);
    const bool wasVisible = Visible();
    const Completion finish = onFinish;
    isShowing = index > 0;
    if (isShowing) SetActiveAll(true);
    // Unlike the image, this fades in for each animated look, also from 1 to 2, with the number of
    // the new look. The completion goes on to the shine, so the change ends only after that.
    if (changing == Changing::Animated && isShowing) {
        const auto shine = [this, finish] { TryApplyGloryShineEffect(finish); };
        return PlayVornhalAnimation(true, index, Delegate<>(*this, shine));
    }
    if (changing == Changing::Animated && wasVisible) {
        const auto hide = [this, finish] {
            if (!isShowing) SetActiveAll(false);
            finish();
        };
        // Passes the look that is being left: when 2 goes to 0, the fade out is that of 2, since 0
        // is no look.
        return PlayVornhalAnimation(false, previous, Delegate<>(*this, hide));
    }
    // Reached by changes that are not animated, and by hiding something that could not be seen
    // anyway. Neither has to wait.
    SetActiveAll(isShowing);
    finish();
}

void MapItem_Element_MeshRenderer::TryApplyGloryShineEffect(const Completion& onFinish) {
    // The shine controller belongs to the map above and serves one mesh at a time. Without a map
    // or a mesh, or while another mesh shines, the completion is called right away, so that the
    // change does not wait for a shine that will not come.
    const Ptr<State_Map> map = GetNode().FindAbove<State_Map>();
    if (map && map->GetShineController().CanShine(GetNode()))
        map->GetShineController().ApplyGloryShine(GetNode(), onFinish);
    else
        onFinish();
}

void MapItem_Element_ParticleSystem::ShowElementState(int index, Changing, Delegate<> onFinish) {
    finish = onFinish;
    isShowing = index > 0;
    // Makes delayed calls of earlier changes void. If a show is change 1 and a hide follows as
    // change 2, the call of the show finds 2 instead of 1 and does nothing; otherwise it would
    // finish the hide too early.
    ++change;
    if (isShowing) {
        SetActiveAll(true);
        myParticleSystem->Play();
    } else {
        myParticleSystem->Stop();
    }
    if (!Visible()) return End(true);
    DelayCall(Seconds(myParticleSystem->Duration()), [this, thisChange = change] {
        if (thisChange == change) End(!isShowing);
    });
}

void MapItem_Element_ParticleSystem::Update() {
    // The particles may be gone before their duration has passed, and then the change is reported
    // here. The nodes are left alone; switching them off is up to End.
    if (!myParticleSystem->IsAlive()) std::exchange(finish, {})();
}

void MapItem_Element_ParticleSystem::End(bool hides) {
    if (hides) SetActiveAll(false);
    // The callback is taken out before it is called. If it starts another change, the completion
    // stored by that change is not wiped out afterwards.
    std::exchange(finish, {})();
}

void MapItem_Element_ParticleSystem::Describe(Fields& field) {
    MapItem_Element::Describe(field);
    field("myParticleSystem", myParticleSystem);
}

void MapItem_Element_Animation_3D::ShowElementState(int index, Changing changing, Delegate<> onFinish) {
    const int previous = std::exchange(currentStateIndex, index);
    isShowing = index > 0;
    // Any hidden number is written as 0, so going from 2 to -1 also looks for "2_0".
    const std::string way = WayBetween(previous, isShowing ? index : 0);
    if (isShowing) SetActiveAll(true);
    // The clip for the change is used only if it exists and the element can be seen. It is the
    // last thing played: the new look's own clip does not follow it, as it does for figures.
    if (changing == Changing::Animated && Visible() && myAnimation->HasClip(way)) {
        const auto end = [this, finish = Completion(onFinish)] {
            // Asks for the present state, not for the one at the start: a look set while the clip
            // ran keeps the nodes on.
            if (!isShowing) SetActiveAll(false);
            finish();
        };
        return myAnimation->Play(way, {}, {*this, end});
    }
    if (!isShowing) {
        SetActiveAll(false);
        return onFinish();
    }
    const int look = KnownLook(index);
    // Zero means that the rig has neither the wanted clip nor "1", so there is nothing to play.
    if (look == 0) return onFinish();
    myAnimation->Play(std::to_string(look), {}, onFinish);
}

// A game that was restored from a later version may have a look that is missing here. Then the last one is shown.
int MapItem_Element_Animation_3D::KnownLook(int index) const {
    const auto isKnown = [this](int look) { return myAnimation->HasClip(std::to_string(look)); };
    if (isKnown(index)) return index;
    // Counts up from 1 to the first gap. With clips "1", "2" and "4", look 5 becomes 2, although
    // look 4 would have been found directly above.
    int last = 0;
    while (isKnown(last + 1)) ++last;
    return last;
}

void MapItem_Element_Animation_3D::Describe(Fields& field) {
    MapItem_Element::Describe(field);
    field("myAnimation", myAnimation);
}

void MapItem_Element_RigboneAnimation::ShowElementState(int index, Changing changing, Delegate<> onFinish) {
    const int previous = std::exchange(currentStateIndex, index);
    const bool wasShowing = isShowing;
    const Completion finish = onFinish;
    if (index > 0) {
        isShowing = true;
        SetActiveAll(true);
    } else if (!wasShowing) {
        // Hiding what is already hidden must not play a clip or touch the nodes.
        return finish();
    }
    // When hiding, isShowing is still true here. The nodes have to stay on for the clip, and
    // PlayState settles the rest afterwards.
    const std::string way = WayBetween(previous, index);
    if (changing == Changing::Animated && skeletonAnimation->HasClip(way)) {
        const auto goOn = [this, index, finish] {
            // A newer change may have started while this clip ran. Its clip must not be replaced
            // by this older look, but the older caller still gets its completion.
            if (currentStateIndex == index)
                PlayState(index, finish);
            else
                finish();
        };
        skeletonAnimation->Rest();
        return skeletonAnimation->Play(way, {}, {*this, goOn});
    }
    PlayState(index, finish);
}

void MapItem_Element_RigboneAnimation::PlayState(int index, const Completion& onFinish) {
    const std::string clip = std::to_string(index);
    // Asked first for the hidden state too: if the rig has a clip "0", that is played and the
    // nodes stay on. Without one, the element is switched off below.
    if (skeletonAnimation->HasClip(clip)) {
        skeletonAnimation->Rest();
        return skeletonAnimation->Play(clip, {.loop = shouldLoopAnimation}, {*this, [onFinish] { onFinish(); }});
    }
    if (index <= 0) {
        isShowing = false;
        SetActiveAll(false);
    }
    // Reached when there is no clip for the look. The figure is left as it is, and the change
    // counts as finished.
    onFinish();
}

void MapItem_Element_RigboneAnimation::Describe(Fields& field) {
    MapItem_Element::Describe(field);
    field("shouldLoopAnimation", shouldLoopAnimation);
    field("skeletonAnimation", skeletonAnimation, {.formerly = {"skeletonGraphic"}});
}
