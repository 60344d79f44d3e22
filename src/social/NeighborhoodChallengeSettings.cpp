/*
 * Ties the keys of the designers' settings and of the server's configuration to the members that
 * hold them, and finds the icon for a rank. A Describe passes pairs of key and member to Fields,
 * and a nested struct brings its own Describe, so the nesting of the data follows that of the
 * types. A member can be renamed as long as its key stays the same.
 */
#include "social/NeighborhoodChallengeSettings.h"

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<NeighborhoodChallengeSettings>, AuthoredConfiguration> named(
    "NeighborhoodChallengeConfigurer");

void NeighborhoodChallengeSettings::LevelSelection::Describe(Fields& field) {
    field("normalDifficulty", normalDifficulty);
    field("selectionLevelOffset", selectionLevelOffset);
    field("defaultDifficulty", defaultDifficulty);
    field("levelsDifficulty", levelsDifficulty);
}

void NeighborhoodChallengeSettings::Describe(Fields& field) {
    field("isEnabled", isEnabled);
    field("activationTask", activationTask);
    field("activationLevelIndex", activationLevelIndex);
    field("levelChangingCost", levelChangingCost);
    field("ticketRegenerationDurationInSeconds", ticketRegenerationDurationInSeconds);
    field("levelSelection", levelSelection);
}

std::string NeighborhoodChallengeServerConfig::GetSpecialRewardIconByRank(int targetRank) const {
    // The first entry with the rank wins, so a later duplicate has no effect.
    for (const LeaderboardSpecialRankIcon& icon : specialRankIcons)
        if (icon.rank == targetRank) return icon.spriteAsset.resourcePath;
    return {};
}

void NeighborhoodChallengeServerConfig::LeaderboardSpecialRankIcon::SpriteAsset::Describe(Fields& field) {
    field("resourcePath", resourcePath);
}

void NeighborhoodChallengeServerConfig::LeaderboardSpecialRankIcon::Describe(Fields& field) {
    field("rank", rank);
    field("spriteAsset", spriteAsset);
}

void NeighborhoodChallengeServerConfig::Describe(Fields& field) {
    field("maxTicket", maxTicket);
    field("specialRankIcons", specialRankIcons);
}
