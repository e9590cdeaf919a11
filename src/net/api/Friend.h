// Follows and support players.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Guild.h"
#include "net/records/Player.h"

namespace Orvane {

// Asks for one page of follows. The page number goes out in request, and the answer is read
// through response, where follow_count stands apart from follow_list; the size of a page's list
// should not be taken for the count.
struct ApiFriendGetfollowlist : ApiCore {
    struct Request {
        int32_t page_number = 0;
    };
    struct Replace {
        List<NwoFriendProfile> follow_list;
        int32_t follow_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiFriendGetfollowlist();

    Request request;
    // Null until a reply is attached, so test it, and then the optional replace inside it, before
    // reading the list.
    Response* response = nullptr;
};

struct ApiFriendGetfollowerlist : ApiCore {
    struct Request {
        int32_t page_number = 0;
    };
    struct Replace {
        List<NwoFriendProfile> follower_list;
        int32_t follower_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiFriendGetfollowerlist();

    Request request;
    Response* response = nullptr;
};

struct ApiFriendSearch : ApiCore {
    // These values belong to this request alone: 1 here is the player's own id, while 1 in
    // ApiFriendFollow is a player already followed.
    enum : int32_t { ERROR_OWN_PROFILE_ID = 1, ERROR_NONEXISTENT_PROFILE_ID = 2 };
    struct Request {
        uint32_t profile_id = 0;
    };
    struct Replace {
        // Optional within an optional group: replace can be present with no profile in it, so both
        // levels need a test.
        Maybe<NwoFriendProfile> profile_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiFriendSearch();

    Request request;
    Response* response = nullptr;
};

struct ApiFriendFollow : ApiCore {
    enum : int32_t { ERROR_ALREADY_FOLLOW = 1, ERROR_FOLLOW_EXCESS = 2, ERROR_TARGET_FOLLOWER_LIMIT = 3 };
    struct Request {
        uint32_t profile_id = 0;
    };
    struct Replace {
        Maybe<NwoFriendProfile> profile_data;
        int32_t follow_count = 0;
    };
    // Guild records travel in a group of their own, so either this group or replace can be present
    // without the other.
    struct Update {
        List<NwoGuildData> guild_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiFriendFollow();

    Request request;
    Response* response = nullptr;
};

// Has the same Request and Replace fields as ApiFriendFollow, but no Update group and no error
// values of its own.
struct ApiFriendRemove : ApiCore {
    struct Request {
        uint32_t profile_id = 0;
    };
    struct Replace {
        Maybe<NwoFriendProfile> profile_data;
        int32_t follow_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiFriendRemove();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
