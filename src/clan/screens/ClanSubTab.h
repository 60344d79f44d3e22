#pragma once

#include "clan/screens/ClanContentContainer.h"
#include "clan/screens/ClanTabPage.h"

namespace Clan {

// A page within a page, with content of its own.
class ClanSubTab : public Base {
  public:
    void Setup(Delegate<> onSelected);  // and fetches its content
    void SetActivenessState(bool shouldGetActivate);
    void Refresh() { contentContainer->TryRefreshContent(); }
    void RefreshAfterChange() { contentContainer->RefreshAfterChange(); }

    void Describe(Fields& field) override;

  protected:
    virtual ClanContentContainer::Content GetContent() = 0;
    void ShowContent() { contentContainer->UpdateVisualState(); }

  private:
    Ref<ClanTabButton> subTabButton;
    Ref<Node> mainWindow;
    Ref<ClanContentContainer> contentContainer;
};

}  // namespace Clan
