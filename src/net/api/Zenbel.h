// Zenbel units.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Party.h"
#include "net/records/Unit.h"

namespace Orvane {

// Takes no parameters and brings back the room, the units, the parties and the growth results
// together. The room sits in Replace here, whereas the later calls that return one put it in
// Update.
struct ApiZenbelGetroominfo : ApiCore {
    // The enum is unscoped but nested, so each call can declare the same name and value without a
    // clash. Compare a result with the enum of the call that was made.
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Update {
        List<NwoZenbel> update_zenbel_list;
        List<NwoParty> party_list;
    };
    struct Replace {
        Maybe<NwoZenbelRoom> zenbel_room;
        List<NwoZenbelGrowthResult> growth_result_list;
        // Not wrapped in Maybe, so a 0 may be a value that was sent or just this default; the
        // field alone can't tell which.
        uint32_t zenbel_progress_id = 0;
    };
    struct Response : ResponseCore {
        // Each section is optional on its own, so test update and replace separately before
        // reading either one.
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiZenbelGetroominfo();

    // Starts out null, so code that may run before a reply has been stored must check it first.
    Response* response = nullptr;
};

// Differs from getroominfo in that it declares no date error, returns no progress id and adds
// vip_update. The room moves from Replace to Update.
struct ApiZenbelUpdateinfo : ApiCore {
    struct Update {
        List<NwoZenbel> update_zenbel_list;
        Maybe<NwoZenbelRoom> update_zenbel_room;
        List<NwoParty> party_list;
    };
    struct Replace {
        List<NwoZenbelGrowthResult> growth_result_list;
        // Reads false when nothing has set it, so false doesn't prove that the reply carried the
        // flag.
        bool vip_update = false;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiZenbelUpdateinfo();

    Response* response = nullptr;
};

// Sends a single slot but can get back the whole room, the units and the parties, so the caller
// should refresh from the reply and not just from the slot it sent.
struct ApiZenbelSetzenbelslot : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        // Starts empty, so it has to be filled before the call for the request to hold a slot at
        // all.
        Maybe<NwoZenbelRoomSlot> slot_data;
    };
    struct Update {
        Maybe<NwoZenbelRoom> update_zenbel_room;
        List<NwoZenbel> update_zenbel_list;
        List<NwoParty> party_list;
    };
    struct Replace {
        uint32_t zenbel_progress_id = 0;
        bool vip_update = false;
        List<NwoZenbelGrowthResult> growth_result_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiZenbelSetzenbelslot();

    Request request;
    Response* response = nullptr;
};

// Changes to items, room, units and parties can all arrive in one Update. Apply them together, or
// the item counts and the units shown will belong to different moments.
struct ApiZenbelUsegrowthmeteritem : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        // Holds full item records, not bare ids as set_item_list in setability does.
        List<NwoItem> use_item_list;
    };
    struct Update {
        Maybe<NwoZenbelRoom> zenbel_room;
        List<NwoItem> item_list;
        List<NwoZenbel> update_zenbel_list;
        List<NwoParty> party_list;
    };
    struct Replace {
        uint32_t zenbel_progress_id = 0;
        bool vip_update = false;
        List<NwoZenbelGrowthResult> growth_result_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiZenbelUsegrowthmeteritem();

    Request request;
    Response* response = nullptr;
};

// The four points are totals, so all four need filling, even those that don't change. With attack
// at 10 and 5 more to add, send 15, and send the present totals for the other three. A field left
// at its default 0 asks for a total of 0, not for no change.
struct ApiZenbelAllocateskillpoint : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        uint32_t target_zenbel_id = 0;  // the Zenbel's server id
        uint32_t attack_point = 0;      // total after the allocation, not the increase
        uint32_t defense_point = 0;     // total after the allocation, not the increase
        uint32_t agility_point = 0;     // total after the allocation, not the increase
        uint32_t special_point = 0;     // total after the allocation, not the increase
    };
    struct Update {
        Maybe<NwoZenbel> update_zenbel;
        List<NwoParty> party_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiZenbelAllocateskillpoint();

    Request request;
    Response* response = nullptr;
};

// Carries abilities and items in one request for one unit, and the reply returns that unit as a
// single record rather than a list.
struct ApiZenbelSetability : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        uint32_t target_zenbel_id = 0;
        List<NwoZenbelAbility> ability_list;
        // Plain numbers without a quantity, unlike the NwoItem lists used by the calls that spend
        // items.
        List<uint32_t> set_item_list;
    };
    struct Update {
        Maybe<NwoZenbel> update_zenbel;
        List<NwoParty> party_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiZenbelSetability();

    Request request;
    Response* response = nullptr;
};

// The reply pairs the unit with item_list, so both the raised unit and the item changes can be
// taken from the same Update.
struct ApiZenbelLevellimitup : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        uint32_t target_zenbel_id = 0;
        List<NwoItem> use_item_list;
    };
    struct Update {
        Maybe<NwoZenbel> update_zenbel;
        List<NwoItem> item_list;
        List<NwoParty> party_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiZenbelLevellimitup();

    Request request;
    Response* response = nullptr;
};

// Has no party_list in its reply, so nothing in it refreshes party data after a rename.
struct ApiZenbelSetzenbelname : ApiCore {
    // This call alone here adds a second code. The value 1 has this meaning only within this
    // struct, so other calls must not be tested against it.
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001, ERROR_NGWORD = 1 };
    struct Request {
        uint32_t target_zenbel_id = 0;
        Text name;
    };
    struct Update {
        Maybe<NwoZenbel> update_zenbel;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiZenbelSetzenbelname();

    Request request;
    Response* response = nullptr;
};

// The progress id goes out in the request and comes back in Replace. Take the stored value from
// the reply, since the two fields are separate and may differ.
struct ApiZenbelTutorialprogress : ApiCore {
    struct Request {
        uint32_t zenbel_progress_id = 0;
    };
    struct Replace {
        uint32_t zenbel_progress_id = 0;
    };
    struct Insert {
        // Units can arrive only under Insert in this call; its Update section has room for items
        // alone.
        List<NwoZenbel> insert_zenbel_list;
        List<NwoItem> insert_item_list;
    };
    struct Update {
        List<NwoItem> update_item_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiZenbelTutorialprogress();

    Request request;
    Response* response = nullptr;
};

// Both sections use the same type and the same field name. Read both, because looking at just one
// would miss the items delivered in the other.
struct ApiZenbelBuyenegummy : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        uint32_t item_id = 0;
        // Defaults to 0, so the caller has to set the amount as well as item_id.
        uint32_t num = 0;
    };
    struct Insert {
        List<NwoItem> item_list;
    };
    struct Update {
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiZenbelBuyenegummy();

    Request request;
    Response* response = nullptr;
};

// Only the unit id is sent, with no point values, so the resulting points must be read from the
// returned unit.
struct ApiZenbelResetskillpoint : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        uint32_t target_zenbel_id = 0;
    };
    struct Update {
        Maybe<NwoZenbel> update_zenbel;
        List<NwoParty> party_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiZenbelResetskillpoint();

    Request request;
    Response* response = nullptr;
};

// Works on many units in one request, and the reply holds a list to match. The next call takes one
// id and returns at most one unit.
struct ApiZenbelAlreadyread : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        List<uint32_t> target_zenbel_ids;  // server ids of the Zenbel units whose new mark is cleared
    };
    struct Update {
        List<NwoZenbel> zenbel_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiZenbelAlreadyread();

    Request request;
    Response* response = nullptr;
};

// Kept apart from alreadyread, with its own route and code, so sending one doesn't stand in for
// the other.
struct ApiZenbelAlreadyreadability : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        uint32_t target_zenbel_id = 0;
    };
    struct Update {
        Maybe<NwoZenbel> update_zenbel;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiZenbelAlreadyreadability();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
