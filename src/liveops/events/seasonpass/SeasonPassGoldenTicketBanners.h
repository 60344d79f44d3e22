#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Signal.h"

class GameState;

namespace SeasonPass {

class SeasonPassEventController;

// The banner's script.
class SeasonPassGoldenTicketBanner : public Base {
  public:
    void OnClick() { Clicked(); }
    Delegate<> Clicked;

    void Describe(Fields& field) override;
};

// Shows banners for the golden ticket on some of the game's popups, as long as the player has no ticket.
class SeasonPassGoldenTicketBanners : public Living {
  public:
    explicit SeasonPassGoldenTicketBanners(SeasonPassEventController& season);
    ~SeasonPassGoldenTicketBanners() override { Remove(); }

    void Remove();

  private:
    struct SeasonPassBannerData {
        std::string targetGameStateType;  // the popup's class
        std::string goldenTicketBannerMolde;

        void Describe(Fields& field);
    };
    struct Settings {
        std::vector<SeasonPassBannerData> seasonPassBanners;

        void Describe(Fields& field) { field("seasonPassBanners", seasonPassBanners); }
    };
    void OnOpened(GameState& popup);
    void Place(const std::string& molde, GameState& popup);

    SeasonPassEventController& season;
    std::vector<SeasonPassBannerData> places;
    std::vector<Ref<Node>> banners;  // several while the shop lies above a level's information
    Connection opened;
};

}  // namespace SeasonPass
