#pragma once

#include "editor/EditMode.h"
#include "foundation/platform/Base.h"

class EditModeController;

class EditModeSelectionPanel : public Base {
  public:
    void Setup(EditModeController& newModes);

    void Describe(Fields& field) override;

  private:
    Ref<Node> container;
    Ref<Node> toggleOptionMolde;
    Ref<EditModeController> modes;
};
