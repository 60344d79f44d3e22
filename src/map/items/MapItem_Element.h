#pragma once

#include <string_view>

#include "foundation/base/Completion.h"
#include "foundation/platform/Base.h"
#include "map/Changing.h"

// One thing that a map item shows or hides. It is hidden until its item shows it.
class MapItem_Element : public Base {
  public:
    // Shows the element if the index is 1 or more; some kinds look different for each index. `onFinish` is called once,
    // when the change is done, perhaps before this returns.
    virtual void ShowElementState(int index, Changing changing, Delegate<> onFinish = {}) = 0;

    // Takes the touches for the element. It is shown and hidden together with it.
    Ptr<Node> TouchGraphicSceneNode() const { return touchGraphicSceneNode.Get(); }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

    // Fades with the clips of the map's fade template: FadeIn and FadeOut, or for a certain look FadeIn2 and so on.
    // They move a child called "element", so this element becomes that child until the fade ends.
    void PlayVornhalAnimation(bool fadeIn, int fadeIndex, const Completion& onFinish);
    void SetActiveAll(bool active);

    bool isShowing = false;
    int currentStateIndex = 0;  // shown last

  private:
    void PutBack();

    Ref<Node> touchGraphicSceneNode;
    Ref<Node> fading;  // the fade that the element is in
    std::string ownName;
    std::size_t ownIndex = 0;
};
