#pragma once

#include "runtime/interface/Control.h"

// A button whose texts and pictures all show its state; one that cannot be used is grey.
class MultipleTargetGraphicButton : public Button {
  protected:
    void ShowState() override;
};
