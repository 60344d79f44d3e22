/*
 * Fills a lane's card with name and avatar, and gives the player's card its own background.
 */
#include "liveops/events/racing/RacingLobbyNameCard.h"

#include "kit/ValueType.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/Localization.h"

namespace Racing {

const Named<RacingLobbyNameCard, Base> namedCard("RacingLobbyNameCard");

void RacingLobbyNameCard::Setup(std::string_view name, std::string_view avatarSprite, bool isPlayer) {
    // Only a player without a name is called "You"; all other names, even empty ones of opponents,
    // go through ShownName.
    nameText->SetText(isPlayer && name.empty() ? Localized("Racing/Lobby/You") : ShownName(std::string(name)));
    avatar->SetSprite(avatarSprite);
    // The background is never set back, so a card once used for the player should not be reused
    // for an opponent.
    if (isPlayer) card->SetSprite(playerCardSprite);
}

void RacingLobbyNameCard::Describe(Fields& field) {
    Base::Describe(field);
    field("card", card);
    field("playerCardSprite", playerCardSprite);
    field("avatar", avatar);
    field("nameText", nameText);
}

}  // namespace Racing
