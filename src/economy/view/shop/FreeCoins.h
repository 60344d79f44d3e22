#pragma once

#include <string>
#include <vector>

#include "economy/view/shop/PackagePresenters.h"

// Gives coins for visiting the game's pages on the web, once for each page, when the player comes back.
class FreeCoins : public Base {
  public:
    void Setup(std::string_view newGamePage);
    // The items appear one after another, after the delay. Returns the delay for whatever follows them.
    float Appear(float delay);

    void Describe(Fields& field) override;

  protected:
    void OnFocusChanged(bool focused) override { isAppFocused = focused; }

  private:
    void Visit(std::size_t webPage);
    Routine CollectOnReturn(std::size_t webPage);
    void Collect(std::size_t webPage);

    std::string gamePage;  // where in the game the shop was opened, for analytics
    bool isAppFocused = true;
    std::vector<Ref<SocialMediaPackagePresenter>> socialMediaPackages;  // one for each web page
};
