#pragma once

#include <string>

#include "map/items/MapItem_Element.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Rig.h"

// Its changes are played by a figure of their own, which then fades into the element as it stands.
class MapItem_Element_LinkedWithRigbone : public MapItem_Element {
  public:
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;

    void Describe(Fields& field) override;

  private:
    Ptr<Rig> MakeFigure();
    void FadeIntoElement(Node& figure);

    static constexpr const char* linkedRigboneMainDirectory = "Moldes/LinkedRigboneElements/";
    std::string linkedRigboneName;  // a template there
    bool fadeAfterAnimationEnd = true;
    bool deleteRigboneAfterAnimationEnd = true;
    float fadingDuration = 0.5f;
    Vector3 myRigboneLocalPosition;
    Ref<CanvasGroup> element;
    Ref<Node> current;  // the figure that plays
};
