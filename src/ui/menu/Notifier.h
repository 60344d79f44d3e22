#pragma once

#include <vector>

#include "foundation/platform/Base.h"

// A badge that says that something new waits behind a button. It is shown as long as anybody asks for it.
class Notifier : public Base {
  public:
    void SetNotify(bool notify, const Living& applicator);

    void Describe(Fields& field) override;

  private:
    Ref<Node> notifyObject;
    std::vector<LifeWatch> notifyRequests;  // those who ask for it
};
