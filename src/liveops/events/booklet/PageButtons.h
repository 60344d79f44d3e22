#pragma once

#include "foundation/platform/Base.h"

namespace Booklet {

// The buttons for turning pages. In Persian, which is read from right to left, they change places.
class PageButtons : public Base {
  public:
    enum class Show { AtOnce, Animated };
    void Offer(bool hasNext, bool hasPrevious, Show how);
    Node& Next() const { return *nextButton; }

    static void ShowButton(Node& button, bool isShown, Show how);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<Node> nextButton;
    Ref<Node> previousButton;
};

}  // namespace Booklet
