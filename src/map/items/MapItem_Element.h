#pragma once

#include <string_view>

#include "foundation/base/Completion.h"
#include "foundation/platform/Base.h"
#include "map/Changing.h"

// One thing that a map item shows or hides. It is hidden until its item shows it.
class MapItem_Element : public Base {
  public:
    // Shown for an index of 1 and up; some kinds look different for each. `onFinish` comes once, when the change is
    // done, perhaps inside the call.
    virtual void ShowElementState(int index, Changing changing, Delegate<> onFinish = {}) = 0;

    // Switched together with the element: what of it can be touched.
    Ptr<Node> TouchGraphicSceneNode() const { return touchGraphicSceneNode.Get(); }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

    // By the map's template, whose clips move a child called "element": that is this one for as long.
    void PlayVornhalAnimation(bool fadeIn, int fadeIndex, const Completion& onFinish);
    void SetActiveAll(bool active);

    bool isShowing = false;
    int currentStateIndex = 0;  // shown last

  private:
    void PutBack();

    Ref<Node> touchGraphicSceneNode;
    Ref<Node> fading;  // the template that it is in
    std::string ownName;
    std::size_t ownIndex = 0;
};
