#pragma once

#include <map>
#include <optional>
#include <string>

#include "kit/Describe.h"
#include "kit/WebLink.h"

enum class AdType {
    Splash = 0,
    Banner = 1,
    Popup = 2,
    PopupButton = 3,
    InterstitialVideo = 4,
    InterstitialSound = 5,
    RewardedVideo = 6
};

enum class AdPlacementType { ProductPlacement = 0, VoicePlacement = 1, VideoPlacement = 2 };

// One of the maker's own adverts, as the server sends it.
struct Creative {
    int Id = 0;
    AdType Type = AdType::Splash;
    AdPlacementType PlacementType = AdPlacementType::ProductPlacement;
    int CampaignId = 0;
    int ZoneId = 0;
    int Price = 0;
    std::string AssetUrl;
    std::string ClickUrl;
    // The advert's texts, by their purpose. There are none only if the server sent null.
    std::optional<std::map<std::string, std::string>> Config{std::in_place};

    std::string Text(std::string_view option) const;  // such as "PopUpPageTitle"; empty if there is none
    bool HasUsableLink() const { return IsWebLink(ClickUrl); }

    void Describe(Fields& field);
};

// An advert that can be shown or heard, as its file has been downloaded.
struct ActiveAd {
    Creative creative;
    std::string media;  // the name of its sprite, or the path of its sound
};
