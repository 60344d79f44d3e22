/*
 * Shows and hides an element together with its touch node, and can play a fade by placing the
 * element inside a temporary fade node. PlayVornhalAnimation swaps that node into the element's
 * place, and PutBack undoes the swap when the clip ends or when another fade starts first.
 */
#include "map/items/MapItem_Element.h"

#include <fmt/format.h>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/State_Map.h"
#include "runtime/motion/Rig.h"
#include "runtime/templates/Template.h"

const Named<MapItem_Element, Base> named("MapItem_Element");

void MapItem_Element::OnCreated() {
    // An element that was told to show before this runs stays visible.
    if (!isShowing) SetActiveAll(false);
}

void MapItem_Element::SetActiveAll(bool active) {
    if (touchGraphicSceneNode) touchGraphicSceneNode->SetActive(active);
    SetVisible(active);
}

void MapItem_Element::PlayVornhalAnimation(bool fadeIn, int fadeIndex, const Completion& onFinish) {
    PutBack();  // out of a fade that has not ended yet
    // The element has to stand beneath a State_Map, which names the fade template.
    const Ptr<const Template> fade = Template::Find(GetNode().FindAbove<State_Map>()->FadeMolde());
    const Ptr<Node> placed = fade ? fade->Place(*GetNode().Parent()) : nullptr;
    const Ptr<Rig> rig = placed ? placed->Get<Rig>() : nullptr;
    if (!rig) return onFinish();

    ownName = GetNode().Name();
    ownIndex = GetNode().Index();
    fading = *placed;
    placed->SetWorldPosition(GetNode().WorldPosition());
    placed->SetIndex(ownIndex);
    GetNode().SetParent(*placed, Keep::World);
    GetNode().SetName("element");
    std::string clip = fadeIn ? "FadeIn" : "FadeOut";
    // Index 2 plays "FadeIn2" if the rig has that clip and "FadeIn" if not; 0 and 1 use the plain
    // clip.
    if (fadeIndex >= 2 && rig->HasClip(clip + std::to_string(fadeIndex))) clip += std::to_string(fadeIndex);
    const auto end = [this, onFinish, ended = Ref<Node>(*placed)] {
        // After a newer fade has begun, the end of this one must not undo it, but its caller is
        // still told.
        if (fading == ended) PutBack();
        onFinish();
    };
    rig->Play(clip, {}, {*this, end});
}

void MapItem_Element::PutBack() {
    if (!fading) return;
    Node& ended = *fading;
    fading = nullptr;
    ended.Get<Rig>()->Rest();
    // The element has to leave the fade node before that node is destroyed, or it would be
    // destroyed as its child.
    GetNode().SetParent(*ended.Parent(), Keep::World);
    GetNode().SetIndex(ownIndex);
    GetNode().SetName(ownName);
    ended.DestroyNow();
}

void MapItem_Element::Describe(Fields& field) {
    Base::Describe(field);
    field("touchGraphicSceneNode", touchGraphicSceneNode, {.optional = true});
}
