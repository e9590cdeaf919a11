// Achievements.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Unit.h"

namespace Orvane {

// Has no `Request`, unlike the other endpoints in this header: the call has no parameters of its
// own.
struct ApiAchievementCurrentinfo : ApiCore {
    // The codes are scoped to the struct, so each endpoint declares its own, even where name and
    // value are the same.
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        List<NwoAchievement> achievement_list;
        // Starts at 0, so the value alone does not tell a real count of 0 from one that was not
        // filled in.
        uint32_t gold_trophy = 0;
        uint32_t silver_trophy = 0;
        uint32_t copper_trophy = 0;
    };
    struct Response : ResponseCore {
        // The part can be missing from a reply, so test for it before reading its fields.
        Maybe<Replace> replace;
    };

    ApiAchievementCurrentinfo();

    // Null at first, so check it before use.
    Response* response = nullptr;
};

// Claims one achievement by its id. The reply is split by effect, with new records in `Insert` and
// changed ones in `Update`, and each part can be missing without the others.
struct ApiAchievementReceived : ApiCore {
    // The time limit error is 1, far from the 3001 of the date error, so a test by range would
    // miss it.
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001, ERROR_RECEIPT_TIME_LIMIT_EXCEEDED = 1 };
    struct Request {
        uint32_t achievement_id = 0;
    };
    struct Insert {
        List<NwoAchievement> achievement_list;
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        // Plain ids instead of records, the form that `InsertKnownCharacterId` takes one at a
        // time.
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
        List<uint32_t> stamp_id_list;
        List<NwoZenbel> zenbel_list;
    };
    // Has no symbol, known id, stamp or zenbel lists: those arrive through `Insert` alone.
    struct Update {
        List<NwoAchievement> achievement_list;
        uint32_t gold_trophy = 0;
        uint32_t silver_trophy = 0;
        uint32_t copper_trophy = 0;
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Replace {
        List<NwoItem> reward_item_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiAchievementReceived();

    Request request;
    Response* response = nullptr;
};

// Claims several achievements in one call. `Insert` and `Update` carry the same fields as in
// `ApiAchievementReceived`, so a field added to one probably belongs in the other too.
struct ApiAchievementBulkreceived : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001, ERROR_RECEIPT_TIME_LIMIT_EXCEEDED = 1 };
    struct Request {
        List<uint32_t> achievement_ids;
    };
    struct Insert {
        List<NwoAchievement> achievement_list;
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
        List<uint32_t> stamp_id_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Update {
        List<NwoAchievement> achievement_list;
        uint32_t gold_trophy = 0;
        uint32_t silver_trophy = 0;
        uint32_t copper_trophy = 0;
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    // Takes the place of the single `reward_item_list`; code that shows the rewards of both calls
    // has to read different fields.
    struct Replace {
        List<NwoItem> daily_reward_item_list;
        List<NwoItem> limited_reward_item_list;
        List<NwoItem> permanently_reward_item_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiAchievementBulkreceived();

    Request request;
    Response* response = nullptr;
};

// `Response` is only another name for `ResponseCore`, so a reply brings no parts, and success or
// failure is all there is to handle.
struct ApiAchievementConfirmed : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        List<uint32_t> achievement_ids;
    };
    using Response = ResponseCore;

    ApiAchievementConfirmed();

    Request request;
    Response* response = nullptr;
};

// Sends a room type and gets no parts back. It is the only endpoint in this header that declares
// `ERROR_NOT_AFFILIATION`.
struct ApiAchievementChatcount : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001, ERROR_NOT_AFFILIATION = 3002 };
    struct Request {
        uint32_t chat_room_type = 0;
    };
    using Response = ResponseCore;

    ApiAchievementChatcount();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
