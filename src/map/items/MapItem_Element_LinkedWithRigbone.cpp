/*
 * Plays an animated change on a separate figure placed beside the element, then hands over to the
 * element itself. ShowElementState removes the earlier figure, hides the element by its alpha, and
 * runs up to two clips before FadeIntoElement brings the alpha back. Changes that are not
 * animated, or whose figure cannot be made, set the final look directly. The member `current`
 * tells the latest figure from older ones whose callbacks may still arrive.
 */
#include <string>

#include "kit/ValueType.h"
#include "map/items/MapItem_Element.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Rig.h"
#include "runtime/motion/Tween.h"
#include "runtime/templates/Template.h"

namespace {

// A separate figure plays its changes, and then fades into the element.
class MapItem_Element_LinkedWithRigbone : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;

    void Describe(Fields& field) override;

  private:
    Ptr<Rig> MakeFigure();
    void FadeIntoElement(Node& figure);

    static constexpr const char* linkedRigboneMainDirectory = "Moldes/LinkedRigboneElements/";
    std::string linkedRigboneName;  // a template in that directory
    bool fadeAfterAnimationEnd = true;
    // If false, the figure stays after its clips until the next change destroys it.
    bool deleteRigboneAfterAnimationEnd = true;
    float fadingDuration = 0.5f;
    Vector3 myRigboneLocalPosition;
    Ref<CanvasGroup> element;
    Ref<Node> current;  // the figure that plays
};

const Named<MapItem_Element_LinkedWithRigbone, MapItem_Element> named("MapItem_Element_LinkedWithRigbone");

}  // namespace

Ptr<Rig> MapItem_Element_LinkedWithRigbone::MakeFigure() {
    const Ptr<const Template> molde = Template::Find(linkedRigboneMainDirectory + linkedRigboneName);
    const Ptr<Node> placed = molde ? molde->Place(*GetNode().Parent()) : nullptr;
    if (!placed) return nullptr;
    placed->SetPosition(myRigboneLocalPosition);
    current = *placed;
    // Can be null even though a figure was placed; `current` is already set by then, so the next
    // change still removes it.
    return placed->Find<Rig>();
}

void MapItem_Element_LinkedWithRigbone::ShowElementState(int index, Changing changing, Delegate<> onFinish) {
    isShowing = index > 0;
    if (current) current->DestroyNow();  // the figure of an earlier change
    StopMotion(*element);
    const Ptr<Rig> figure = changing == Changing::Animated ? MakeFigure() : nullptr;
    if (!figure) {
        // An interrupted change may have left the alpha at 0 or part way through a fade.
        element->SetAlpha(1);
        SetActiveAll(isShowing);
        return onFinish();
    }
    // Active even on the way to state 0; the element is hidden only once the figure is done.
    SetActiveAll(true);
    element->SetAlpha(0);
    const auto end = [this, finish = Completion(onFinish), played = current] {
        // Only the latest figure, if it still exists, may change the element; an outdated one just
        // reports that it has finished.
        if (played && played == current) {
            if (!isShowing) SetActiveAll(false);
            FadeIntoElement(*played);
        }
        finish();
    };
    // For index 2 the clips are "0_2", the way into the state, and then "2", the state itself. A
    // clip that the figure lacks is skipped.
    const std::string way = "0_" + std::to_string(index), state = std::to_string(index);
    const auto goOn = [figure = Ref<Rig>(*figure), state, finish = Completion(Delegate<>(*this, end))] {
        if (figure && figure->HasClip(state))
            figure->Play(state, {.loop = true}, {*figure, [finish] { finish(); }});
        else
            finish();
    };
    if (figure->HasClip(way))
        figure->Play(way, {}, {*this, goOn});
    else
        goOn();
}

void MapItem_Element_LinkedWithRigbone::FadeIntoElement(Node& figure) {
    // When hiding, or with fading turned off, the duration is 0 and the alphas are set without a
    // visible fade.
    const float duration = fadeAfterAnimationEnd && isShowing ? fadingDuration : 0;
    FadeTo(*element, 1, duration);
    if (const Ptr<CanvasGroup> group = figure.Get<CanvasGroup>()) FadeTo(*group, 0, duration);
    // Waits for the length of the fade, so that the figure can be seen fading out.
    if (deleteRigboneAfterAnimationEnd) figure.Destroy(duration);
}

void MapItem_Element_LinkedWithRigbone::Describe(Fields& field) {
    MapItem_Element::Describe(field);
    field("linkedRigboneName", linkedRigboneName);
    field("fadeAfterAnimationEnd", fadeAfterAnimationEnd);
    field("deleteRigboneAfterAnimationEnd", deleteRigboneAfterAnimationEnd);
    field("fadingDuration", fadingDuration);
    field("myRigboneLocalPosition", myRigboneLocalPosition);
    field("element", element);
}
