#pragma once

#include <string>
#include <vector>

#include "economy/view/shop/PackagePresenters.h"

// Coins for those who look at a page of the game's elsewhere and come back, once for each page.
class FreeCoins : public Base {
  public:
    void Setup(std::string_view newGamePage);
    // One after another, from then on. Gives back when the next thing may follow.
    float Appear(float delay);

    void Describe(Fields& field) override;

  protected:
    void OnFocusChanged(bool focused) override { isAppFocused = focused; }

  private:
    void Visit(std::size_t page);
    Routine CollectOnReturn(std::size_t page);
    void Collect(std::size_t page);

    std::string gamePage;
    bool isAppFocused = true;
    std::vector<Ref<SocialMediaPackagePresenter>> socialMediaPackages;  // one a page
};
