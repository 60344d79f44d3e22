#pragma once

#include <string>
#include <vector>

#include "kit/Describe.h"

// What the server tells about friends, and about players who may become friends.
struct FriendPlayerResponseModel {
    int id = 0;  // the clan's id of the player, as a number
    std::string zelvaneId = {};
    std::string profileName = {};  // may be empty
    int score = 0;
    int level = 0;
    std::string avatar = {};
    std::string teamAvatar = {};
    int helpPoints = 0;
    bool isOnline = false;
    std::string teamName = {};

    void Describe(Fields& field);
};

struct FriendInboxMessageResponseModel {
    int id = 0;
    FriendPlayerResponseModel sender = {};  // without an id there is no sender
    std::string message = {};
    std::string type = {};           // "FriendRequest", "LifeRequest" or "MyLifeRequest", in any letter case
    std::string lockTimestamp = {};  // until then the sender may not ask again; empty when nothing is locked

    void Describe(Fields& field);
};

struct FriendInboxResponseBody {
    std::vector<FriendInboxMessageResponseModel> results;

    void Describe(Fields& field);
};

struct GetFriendsResponseBody {
    std::vector<FriendPlayerResponseModel> friends;

    void Describe(Fields& field);
};

struct FriendSuggestionsResponseBody {
    std::vector<FriendPlayerResponseModel> suggestions;

    void Describe(Fields& field);
};

struct FriendSearchResponseBody {
    struct Links {
        std::string next;
        std::string previous;
        void Describe(Fields& field);
    };
    Links links;
    int count = 0;
    int totalPages = 0;
    std::vector<FriendPlayerResponseModel> results;

    void Describe(Fields& field);
};

struct FriendActionResponseBody {
    std::string detail;  // a text for the player

    void Describe(Fields& field);
};
