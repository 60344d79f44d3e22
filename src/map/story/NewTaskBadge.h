#pragma once

#include "foundation/platform/Base.h"

// On the tasks' button, while the player has not looked at what the last task has opened.
class NewTaskBadge : public Base {
  public:
    static void SetUnseen(bool isUnseen);

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    Ref<Node> badge;
};
