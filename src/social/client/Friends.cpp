/*
 * Ties the members of the friend messages to their JSON keys. The quoted names are the format
 * agreed with the server, so a member can be renamed freely but its key cannot.
 */
#include "social/client/Friends.h"

#include "kit/ValueType.h"

// Inbox senders, friends, suggestions and search results all use this type, so a key changed here
// changes in all four answers.
void FriendPlayerResponseModel::Describe(Fields& field) {
    field("id", id);
    field("zelvane_id", zelvaneId);
    field("profile_name", profileName);
    field("score", score);
    field("level", level);
    field("avatar", avatar);
    field("team_avatar", teamAvatar);
    field("help_points", helpPoints);
    field("is_online", isOnline);
    field("team_name", teamName);
}

void FriendInboxMessageResponseModel::Describe(Fields& field) {
    field("id", id);
    field("sender", sender);
    field("message", message);
    field("type", type);
    field("lock_timestamp", lockTimestamp);
}

void FriendInboxResponseBody::Describe(Fields& field) { field("results", results); }

void GetFriendsResponseBody::Describe(Fields& field) { field("friends", friends); }

void FriendSuggestionsResponseBody::Describe(Fields& field) { field("suggestions", suggestions); }

// FriendsService::SearchPlayers asks for further pages by number and does not follow these links.
void FriendSearchResponseBody::Links::Describe(Fields& field) {
    field("next", next);
    field("previous", previous);
}

void FriendSearchResponseBody::Describe(Fields& field) {
    field("links", links);
    field("count", count);
    field("total_pages", totalPages);
    field("results", results);
}

void FriendActionResponseBody::Describe(Fields& field) { field("detail", detail); }
