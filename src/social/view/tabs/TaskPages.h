#pragma once

#include "foundation/platform/Base.h"

// The album and the news, as pages over the town's tasks. Their buttons stand beside the popup; a second touch, or one
// on the popup's own buttons there, closes the page.
class TaskPages : public Base {
  public:
    // To a tasks popup that has just opened.
    static void AddTo(Node& tasksPopup);

    void ToggleAlbum() { Toggle(*albumPage); }
    void ToggleNews() { Toggle(*newsPage); }

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void Toggle(Node& page);
    void Close();

    Ref<Node> albumPage;
    Ref<Node> newsPage;
};
