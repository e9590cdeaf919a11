// Home notices and polling.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Ant.h"
#include "net/records/Boost.h"
#include "net/records/Gacha.h"
#include "net/records/GranWars.h"
#include "net/records/Notice.h"
#include "net/records/Quest.h"
#include "net/records/Raid.h"
#include "net/records/Rod.h"
#include "net/records/Unit.h"

namespace Orvane {

// The full home notice. Its Replace has every member that ApiHomePolling::Replace has, plus
// timebonus_schedule, timebonus_use_count, first_notice_list, guild_mission_reward_exists and
// review_request.
struct ApiHomeNotice : ApiCore {
    // The enum has no name, so the constant is reached as
    // ApiHomeNotice::ERROR_DATE_HAS_BEEN_CHANGED. Other calls declare the same name with the same
    // 3001 inside their own structs without a clash.
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        bool is_tutorial = false;
        List<uint32_t> readed_character_promotion_id_list;  // uids just watched; null when none were
    };
    // A false or 0 in here reads the same whether the server sent it or the member kept its
    // default. Only the Maybe members can show that nothing came.
    struct Replace {
        Maybe<NwoRaidNotice> raid;
        Maybe<NwoGranWarsNotice> granwars;
        Maybe<NwoRodNotice> rod;
        Maybe<NwoAntNotice> ant;
        Maybe<NwoZenbelNotice> zenbel;
        // Stays 0 until a reply fills it, so it must not drive a timer before then.
        int32_t polling_interval = 0;
        List<NwoBoostInfo> boost_list;
        List<NwoBanner> banner_list;
        List<NwoBanner> global_menu_banner_list;
        Maybe<NwoSidemenuNotice> sidemenu;
        List<uint32_t> maintenance_service_list;
        List<NwoSpecialQuestInfo> special_quest_list;
        bool raid_battle_special = false;
        List<uint32_t> mutual_follow_profile_id_list;
        List<NwoEventSymbol> event_symbol_list;
        List<NwoEventCharacter> event_character_list;
        List<int64_t> timebonus_schedule;
        int32_t timebonus_use_count = 0;
        bool is_update_open_box_gacha_set = false;
        Maybe<NwoGachaDecoration> gacha_decoration;
        // Kept apart from gacha_decoration, so an id can be set while the record is empty, and the
        // other way round.
        uint32_t gacha_decoration_id = 0;
        bool show_gacha_new_mark = false;
        bool shop_notice = false;
        bool is_update_zenbel = false;
        List<NwoFirstNotice> first_notice_list;
        List<NwoBoardMissionNotice> board_mission_notice_list;
        uint32_t shop_decoration_id = 0;
        List<NwoGachaParam> limited_gacha_list;
        bool guild_mission_reward_exists = false;
        bool last_season_guild_mission_reward_exists = false;
        bool review_request = false;
    };
    struct Update {
        List<NwoLoginMessage> login_message;
    };
    // The two sections are separate Maybes, so a reply can carry either one alone. Test each
    // before reading it.
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    // A declared constructor rules out brace-filling the whole call, so create the object first
    // and then set the members of request.
    ApiHomeNotice();

    Request request;
    // Null at first, so test it before reading any section.
    Response* response = nullptr;
};

// The repeated, lighter form of ApiHomeNotice. It has no Request, and its reply brings no new
// value for the five members that only the notice has. The two Replace structs are unrelated
// types, so a change to a shared member has to be made in both.
struct ApiHomePolling : ApiCore {
    struct Replace {
        Maybe<NwoRaidNotice> raid;
        Maybe<NwoGranWarsNotice> granwars;
        Maybe<NwoAntNotice> ant;
        Maybe<NwoZenbelNotice> zenbel;
        Maybe<NwoRodNotice> rod;
        int32_t polling_interval = 0;
        List<NwoBoostInfo> boost_list;
        List<NwoBanner> banner_list;
        List<NwoBanner> global_menu_banner_list;
        Maybe<NwoSidemenuNotice> sidemenu;
        List<uint32_t> maintenance_service_list;
        List<NwoSpecialQuestInfo> special_quest_list;
        bool raid_battle_special = false;
        List<uint32_t> mutual_follow_profile_id_list;
        List<NwoEventSymbol> event_symbol_list;
        List<NwoEventCharacter> event_character_list;
        bool is_update_open_box_gacha_set = false;
        Maybe<NwoGachaDecoration> gacha_decoration;
        uint32_t gacha_decoration_id = 0;
        bool show_gacha_new_mark = false;
        bool shop_notice = false;
        bool is_update_zenbel = false;
        List<NwoBoardMissionNotice> board_mission_notice_list;
        uint32_t shop_decoration_id = 0;
        List<NwoGachaParam> limited_gacha_list;
        bool last_season_guild_mission_reward_exists = false;
    };
    struct Update {
        List<NwoLoginMessage> login_message;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiHomePolling();

    Response* response = nullptr;
};

// Asks for the server's current time and nothing else, with no request members.
struct ApiHomeGetnow : ApiCore {
    struct Replace {
        // Signed 32-bit, unlike the int64_t entries of timebonus_schedule, so widen it before
        // combining the two.
        int32_t now = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiHomeGetnow();

    Response* response = nullptr;
};

// Reports a batch of notice ids in one call. The answer is a bare ResponseCore with no sections,
// so there is no new notice list to read from it.
struct ApiHomeReadfirstnotice : ApiCore {
    struct Request {
        List<uint32_t> notice_ids;
    };
    using Response = ResponseCore;

    ApiHomeReadfirstnotice();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
