// Accounts, login, profile and recoveries.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Party.h"
#include "net/records/Player.h"
#include "net/records/Quest.h"
#include "net/records/Unit.h"

namespace Orvane {

// Registers a new player and returns login details for the device. It has two callers, which fill
// in different fields: one sends the name entered, the other comes from the terms agreement and
// sends none.
struct ApiUserCreate : ApiCore {
    // ERROR_NGWORD is 1 in each enum of this header that has it, but in other calls 1 is
    // ERROR_ALREADY_TAKEN_OVER or ERROR_STAMINA_MAX, so the number means nothing without its call.
    enum : int32_t { ERROR_NGWORD = 1, ERROR_GACHA_NO_CACHE = 2 };
    struct Request {
        Text uuid;
        Text name;              // the player name entered; absent on the terms-agreement path
        int32_t month = 0;      // birth month; both callers send 0
        int32_t day = 0;        // birth day; both callers send 0
        uint32_t gender = 0;    // hero chosen in the tutorial; 1 on the terms-agreement path
        Text device_id;
        Text device_token;
        Text language_code;
        Text region;
        // UTC+9 gives 9 and UTC-5 gives -5, hence the signed type. An offset such as UTC+5:30 has
        // no exact value here.
        int32_t localtime = 0;  // whole hours of the device's offset from UTC
        Text tracking_code;     // absent from both callers
        Text device_name;
        Text operating_system;
    };
    struct Replace {
        Text token_key;
        Text skyledge_user;
        Text skyledge_passward;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiUserCreate();

    Request request;
    Response* response = nullptr;
};

// The uuid is the only request field, so it is what names the account, and the reply is a
// session_key. ApiUserLogin has no uuid among its own fields.
struct ApiUserPrelogin : ApiCore {
    enum : int32_t { ERROR_ALREADY_TAKEN_OVER = 1 };
    struct Request {
        Text uuid;
    };
    struct Replace {
        Text session_key;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiUserPrelogin();

    Request request;
    Response* response = nullptr;
};

// Delivers the player's records in a single section. Later calls change parts of them, and their
// update sections reuse the same types, such as NwoUser, NwoCharacter and NwoItem.
struct ApiUserLogin : ApiCore {
    struct Request {
        Text device_id;
        Text device_token;
        Text language_code;
        // Type and id belong together: set both for an interrupted battle, or leave both at 0 when
        // there is none.
        int32_t battle_type = 0;  // kind of the interrupted battle, or 0
        uint32_t battle_id = 0;   // id of the interrupted battle, or 0
        bool is_tutorial = false;
        Text region;
        int32_t localtime = 0;    // whole hours of the device's offset from UTC
        Text device_name;
        Text operating_system;
    };
    struct Replace {
        // Single records in a Maybe can be tested for. Plain numbers and flags start at 0 or
        // false, so such a value may just mean that the field was not sent.
        Maybe<NwoUser> user_data;
        Maybe<NwoUserProfile> user_profile;
        List<NwoCharacter> char_list;
        List<NwoParty> party_list;
        List<NwoFavoriteMorvaCreateSet> morva_create_set_list;
        List<NwoSymbol> symbol_list;
        List<NwoItem> item_list;
        List<NwoQuestInfo> quest_list;
        Maybe<NwoLendCharacterSet> lend_character_set;
        List<NwoCharacterBase> character_base_list;
        List<int32_t> last_play_quest_id_list;
        // Has the same name and int32_t ids as the insert section of ApiTutorialProgress.
        List<int32_t> release_id_list;
        List<uint32_t> clear_chapter_id_list;
        List<uint32_t> read_scenario_id_list;
        List<NwoLendResult> lend_result_list;
        List<NwoLoginBonus> login_bonus_list;
        List<NwoPresent> get_present_list;
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
        List<NwoItem> bond_reward_list;
        Maybe<NwoPushNotice> push_notice_data;
        int32_t vip_days = 0;
        bool show_pass_dialog = false;
        int32_t vip_type = 0;
        Text kitra_app_id;
        Text kitra_secret_key;
        // Expect five entries, the number that the fallback fills in.
        List<int32_t> symbol_transfer_count;  // absent: taken as five zeros
        bool resume_battle = false;
        bool suspend_battle = false;
        bool is_set_skyledge_uuid = false;
        List<uint32_t> stamp_id_list;
        // These two keys are 64 bits wide, while the ant and zenbel tutorial keys further down are
        // uint32_t.
        int64_t tutorial_progress_key = 0;
        int64_t tutorial_progress_key2 = 0;
        List<uint32_t> check_chapter_id_list;
        bool is_shop_age_authentication = false;
        uint32_t ant_tutorial_progress_key = 0;
        List<NwoCharacterPromotion> character_promotion_list;
        List<NwoEventCharacter> event_character_list;
        List<NwoZenbel> zenbel_list;
        uint32_t zenbel_tutorial_progress_key = 0;
        List<int32_t> newly_added_release_id_list;
        uint32_t attribution_id = 0;
        List<int32_t> newly_added_level_release_id_list;
        int32_t using_party_number_quest = 0;
        int32_t using_party_number_raid = 0;
        int32_t using_party_number_ant = 0;
        int32_t using_party_number_rod_attack = 0;
        int32_t using_party_number_rod_defence = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiUserLogin();

    Request request;
    Response* response = nullptr;
};

// No request field is a Maybe, so a value cannot be marked as unchanged. Numbers left alone are 0,
// and the caller has to fill in the current ones to keep them.
struct ApiUserSetprofile : ApiCore {
    enum : int32_t { ERROR_NGWORD = 1, ERROR_ENTERED_GRANWARS = 2 };
    struct Request {
        uint32_t avator_character_id = 0;  // server id of the owned character shown as the player's avatar
        uint32_t first_favorite_user_character_id = 0;   // server id of the first favourite character
        uint32_t second_favorite_user_character_id = 0;  // server id of the second favourite character
        Text profile_comment;
        uint32_t month = 0;
        uint32_t day = 0;
        uint32_t gender = 0;
        uint32_t element = 0;
    };
    struct Update {
        uint32_t avator_character_id = 0;
        uint32_t first_favorite_user_character_id = 0;
        uint32_t second_favorite_user_character_id = 0;
        Text profile_comment;
        // Signed here, while month and day in the request are unsigned, so comparing the two mixes
        // types.
        int32_t birth_month = 0;
        int32_t birth_day = 0;
        uint32_t gender = 0;
        uint32_t element = 0;
        // A profile change can also touch characters, the lent set and parties, so apply these
        // along with the profile fields.
        List<NwoCharacter> update_character_list;
        Maybe<NwoLendCharacterSet> lend_character_set;
        List<NwoParty> party_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserSetprofile();

    Request request;
    Response* response = nullptr;
};

struct ApiUserLending : ApiCore {
    // 3001 lies far outside the small numbers that the other enums in this header use.
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        Maybe<NwoLendCharacterSet> update_lend_character_set;
    };
    struct Update {
        Maybe<NwoLendCharacterSet> lend_character_set;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserLending();

    Request request;
    Response* response = nullptr;
};

// Sends a skyledge_uuid to the server; the takeover execute replies bring one back under the same
// name.
struct ApiUserSetskyledge : ApiCore {
    struct Request {
        Text skyledge_uuid;
    };
    using Response = ResponseCore;

    ApiUserSetskyledge();

    Request request;
    Response* response = nullptr;
};

struct ApiUserRecovery : ApiCore {
    enum : int32_t { ERROR_STAMINA_MAX = 1 };
    struct Request {
        // The default 0 is neither kind, so the caller has to choose one.
        int32_t recovery_type = 0;  // 1 items, 2 paid currency
        List<NwoItem> use_item_list;
    };
    struct Update {
        // The reply covers both sides of the recovery, the player record and the items, so apply
        // the two together.
        Maybe<NwoUser> user_data;
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserRecovery();

    Request request;
    Response* response = nullptr;
};

// Works like ApiUserRecovery but takes a single item_id instead of a list. The id is set on both
// paths: with recovery_type 2 it is 100000001, not 0.
struct ApiUserRaidstaminarecovery : ApiCore {
    enum : int32_t { ERROR_STAMINA_MAX = 1 };
    struct Request {
        int32_t recovery_type = 0;  // 1 items, 2 paid currency
        uint32_t item_id = 0;       // item uid; 100000001 on the paid path
    };
    struct Update {
        Maybe<NwoUser> user_data;
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserRaidstaminarecovery();

    Request request;
    Response* response = nullptr;
};

struct ApiUserFavoritemorvacreateset : ApiCore {
    enum : int32_t { ERROR_NGWORD = 1 };
    struct Request {
        Maybe<NwoFavoriteMorvaCreateSet> update_set_info;
    };
    struct Update {
        Maybe<NwoFavoriteMorvaCreateSet> update_set_info;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserFavoritemorvacreateset();

    Request request;
    Response* response = nullptr;
};

// Both errors have the same values as in ApiUserSetprofile. The name comes back in the update
// section.
struct ApiUserUpdateusername : ApiCore {
    enum : int32_t { ERROR_NGWORD = 1, ERROR_ENTERED_GRANWARS = 2 };
    struct Request {
        Text name;
    };
    struct Update {
        Text name;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserUpdateusername();

    Request request;
    Response* response = nullptr;
};

// Has no Request, so the caller chooses nothing. 1 is ERROR_STAMINA_MAX as in the item recoveries,
// while 2 exists only for this one.
struct ApiUserTimebonusrecovery : ApiCore {
    enum : int32_t { ERROR_STAMINA_MAX = 1, ERROR_USE_TIMEBONUS = 2 };
    struct Update {
        Maybe<NwoUser> user_data;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserTimebonusrecovery();

    Response* response = nullptr;
};

// Names no errors and takes no request fields, unlike ApiUserRecovery, yet its reply can still
// change the item list.
struct ApiUserAntstaminarecovery : ApiCore {
    struct Update {
        Maybe<NwoUser> user_data;
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserAntstaminarecovery();

    Response* response = nullptr;
};

// Nothing can be read from the reply beyond what ResponseCore holds.
struct ApiUserUpdatepassdialog : ApiCore {
    using Response = ResponseCore;

    ApiUserUpdatepassdialog();

    Response* response = nullptr;
};

// The reply returns changed characters but not the gender itself, so the caller has to keep the
// value it sent.
struct ApiUserSetgender : ApiCore {
    struct Request {
        uint32_t gender = 0;
    };
    struct Update {
        List<NwoCharacter> update_character_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiUserSetgender();

    Request request;
    Response* response = nullptr;
};

// Returns two lists of names, kept apart as asset bundles and textures. Either can be empty while
// the other is not.
struct ApiUserUnusedassetlist : ApiCore {
    struct Replace {
        List<Text> assetbundle_name_list;
        List<Text> texture_name_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiUserUnusedassetlist();

    Response* response = nullptr;
};

}  // namespace Orvane
