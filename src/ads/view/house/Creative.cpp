/*
 * Finds an advert's texts by key and ties its members to the key names in the server's JSON.
 */
#include "ads/view/house/Creative.h"

#include "kit/ValueType.h"

std::string Creative::Text(std::string_view option) const {
    // A config of null gives the same empty text as a missing key.
    if (!Config) return {};
    const auto found = Config->find(std::string(option));
    return found == Config->end() ? std::string() : found->second;
}

void Creative::Describe(Fields& field) {
    field("id", Id);
    field("ad_type", Type);
    field("ad_placement_type", PlacementType);
    field("campaign_id", CampaignId);
    field("zone_id", ZoneId);
    field("price", Price);
    field("asset_url", AssetUrl);
    field("click_url", ClickUrl);
    field("config", Config);
}
