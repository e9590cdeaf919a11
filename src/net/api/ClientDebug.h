// What only a development server answers.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Guild.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Player.h"
#include "net/records/Quest.h"
#include "net/records/Raid.h"
#include "net/records/Unit.h"

namespace Orvane {

// Shows the shape the other requests share: Request holds what is sent, the nested section structs
// hold what can come back, and Response groups those sections. Types with nothing to send leave
// out Request and its member.
struct ApiClientdebugAddcharacter : ApiCore {
    // The enum is unscoped inside the struct, so the names belong to this request and the values
    // are reused by others. A 1 means a bad character id here but a bad item category in
    // ApiClientdebugAdditem, so read an error value together with the type of the request that got
    // it.
    enum : int32_t { ERROR_INVALID_CHARACTER_ID = 1, ERROR_INVALID_LEVEL = 2, ERROR_INVALID_RARELITY = 3 };
    struct Request {
        uint32_t character_id = 0;
        int32_t level = 0;
        // exp is unsigned while level is signed. Assigning a negative number wraps, so -1 would be
        // stored as 4294967295.
        uint32_t exp = 0;
        int32_t potential = 0;
        int32_t ability = 0;
        int32_t rarelity = 0;
        bool is_lock = false;
        int32_t boost_level = 0;
    };
    // Insert and Update are distinct types even where their members look alike, and in other
    // requests their fields differ. Code written for one doesn't accept the other unless it is a
    // template.
    struct Insert {
        Maybe<NwoCharacter> character_info;
        List<NwoCharacterBase> character_base_list;
        // The 0 is the starting value, so a 0 read from here can't by itself show whether an id
        // was ever filled in.
        uint32_t known_character_id = 0;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Response : ResponseCore {
        // Both sections are wrapped in Maybe separately, so the presence of one says nothing about
        // the other. Check each before reading its lists.
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    // Declared without a body, so a definition has to exist outside the header. A new request type
    // needs its ENDPOINT entry in ClientDebug.cpp along with this declaration.
    ApiClientdebugAddcharacter();

    Request request;
    // The pointer starts null, so test it before use. It is a raw pointer and this struct declares
    // no destructor, so destroying the pointer member does not free the Response it points to.
    Response* response = nullptr;
};

// Takes the same settings as ApiClientdebugAddcharacter except for character_id, as no single
// character is chosen. It defines no error values of its own.
struct ApiClientdebugAddcharacterall : ApiCore {
    struct Request {
        int32_t level = 0;
        uint32_t exp = 0;
        int32_t potential = 0;
        int32_t ability = 0;
        int32_t rarelity = 0;
        bool is_lock = false;
        int32_t boost_level = 0;
    };
    struct Insert {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiClientdebugAddcharacterall();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugAdditem : ApiCore {
    enum : int32_t { ERROR_INVALID_ITEM_CATEGORY = 1, ERROR_INVALID_ITEM_ID = 2 };
    struct Request {
        uint32_t item_id = 0;
        // The count is unsigned, so this field can't express taking items away: -5 would turn into
        // 4294967291.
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

    ApiClientdebugAdditem();

    Request request;
    Response* response = nullptr;
};

// There is no Request and no request member here, so generic code can't assume that every request
// type has one.
struct ApiClientdebugAdditemall : ApiCore {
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

    ApiClientdebugAdditemall();

    Response* response = nullptr;
};

struct ApiClientdebugAddsymbol : ApiCore {
    enum : int32_t { ERROR_INVALID_SYMBOL_ID = 1 };
    struct Request {
        uint32_t symbol_id = 0;
        int32_t level = 0;
        bool is_lock = false;
        // Each entry is a NwoSymbolOptionBonus record, not an id, and the list starts empty. It is
        // separate from is_remove_bonus, so the two fields can be set independently of each other.
        List<NwoSymbolOptionBonus> option_bonus_list;
        bool is_remove_bonus = false;
    };
    struct Insert {
        Maybe<NwoSymbol> symbol_data;
        uint32_t known_symbol_id = 0;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
    };

    ApiClientdebugAddsymbol();

    Request request;
    Response* response = nullptr;
};

// Aliasing Response to ResponseCore keeps the name Response usable on this type even though the
// answer adds no sections. Should it ever gain one, the alias has to become a derived struct and
// ClientDebug.cpp needs a REPLY line.
struct ApiClientdebugLoginbonusagain : ApiCore {
    using Response = ResponseCore;

    ApiClientdebugLoginbonusagain();

    Response* response = nullptr;
};

struct ApiClientdebugChangebond : ApiCore {
    enum : int32_t { ERROR_INVALID_ID = 1 };
    struct Request {
        uint32_t character_base_id = 0;
        uint32_t bond_value = 0;
    };
    struct Insert {
        Maybe<NwoCharacterBase> character_base_info;
        // These entries exist only in Insert. Code that reads just Update after a bond change sees
        // the character base but misses the quests that came with it.
        List<NwoQuestInfo> quest_info_list;
    };
    struct Update {
        Maybe<NwoCharacterBase> character_base_info;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiClientdebugChangebond();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugQuestrelease : ApiCore {
    enum : int32_t { ERROR_INVALID_QUEST_ID = 1, ERROR_ALREADY_RELEASE_QUEST = 2 };
    struct Request {
        uint32_t quest_id = 0;
    };
    struct Insert {
        List<NwoQuestInfo> quest_info_list;
        // Release ids are signed, while the chapter and event ids beside them are unsigned. Keep
        // the element types apart when copying, as a comparison between the two converts the
        // signed value.
        List<int32_t> release_id_list;
        List<uint32_t> chapter_id_list;
        List<uint32_t> quest_event_id_list;
    };
    struct Update {
        List<NwoQuestInfo> quest_info_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiClientdebugQuestrelease();

    Request request;
    Response* response = nullptr;
};

// Both sections hold quests only, so unlike ApiClientdebugQuestrelease this reply has no place for
// release, chapter or event ids.
struct ApiClientdebugQuestallrelease : ApiCore {
    struct Insert {
        List<NwoQuestInfo> quest_info_list;
    };
    struct Update {
        List<NwoQuestInfo> quest_info_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiClientdebugQuestallrelease();

    Response* response = nullptr;
};

// Sends the same two fields as ApiClientdebugAdditem and uses the same error values, but each
// section holds one optional item instead of a list.
struct ApiClientdebugUpdateitem : ApiCore {
    enum : int32_t { ERROR_INVALID_ITEM_CATEGORY = 1, ERROR_INVALID_ITEM_ID = 2 };
    struct Request {
        uint32_t item_id = 0;
        uint32_t num = 0;
    };
    struct Insert {
        Maybe<NwoItem> item_data;
    };
    struct Update {
        Maybe<NwoItem> item_data;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiClientdebugUpdateitem();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugUpdateparameter : ApiCore {
    enum : int32_t { ERROR_INVALID_USER_CHARACTER_ID = 1, ERROR_INVALID_LEVEL = 2, ERROR_INVALID_RARELITY = 3 };
    struct Request {
        // The character is named by user_character_id here, while the request that adds one uses
        // character_id. The two are separate fields with separate error names, so don't pass one
        // for the other without checking which id you hold.
        uint32_t user_character_id = 0;
        int32_t level = 0;
        uint32_t exp = 0;
        int32_t potential = 0;
        int32_t ability = 0;
        int32_t rarelity = 0;
        int32_t boost_level = 0;
    };
    // Changed characters can arrive singly in character_info or in character_list. There is no
    // Insert for this request, so Update is the only section to read.
    struct Update {
        Maybe<NwoCharacter> character_info;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiClientdebugUpdateparameter();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugUpdatestamina : ApiCore {
    struct Request {
        uint32_t update_stamina = 0;
    };
    struct Update {
        Maybe<NwoUser> user_data;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiClientdebugUpdatestamina();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugUpdatemorvaenddate : ApiCore {
    enum : int32_t { ERROR_INVALID_TIME = 1, ERROR_ALREADY_MORVA_DEFEATED = 2 };
    struct Request {
        // This id is 64 bits and signed, unlike the 32-bit ids in the other requests. Passing it
        // through a uint32_t would cut off anything above 4294967295, so 4294967296 would become
        // 0.
        int64_t morva_id = 0;
        // Signed, so the field can hold a negative number of minutes such as -30 as well as a
        // positive one.
        int32_t change_minute = 0;
    };
    using Response = ResponseCore;

    ApiClientdebugUpdatemorvaenddate();

    Request request;
    Response* response = nullptr;
};

// Replace is the only section, and it holds the flags as plain numbers. Nothing is sent, so no
// Request is declared.
struct ApiClientdebugReleaseflaginfo : ApiCore {
    struct Replace {
        List<uint32_t> release_flag_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugReleaseflaginfo();

    Response* response = nullptr;
};

struct ApiClientdebugUpdatereleaseflag : ApiCore {
    // An empty list has its own error value, 2, apart from 1 for an undefined flag. The request's
    // list starts empty, so fill it before sending.
    enum : int32_t { ERROR_UNDEFINED_FLAG = 1, ERROR_EMPTY_FLAG_LIST = 2 };
    struct Request {
        List<uint32_t> update_release_flag_list;
    };
    struct Replace {
        List<uint32_t> release_flag_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugUpdatereleaseflag();

    Request request;
    Response* response = nullptr;
};

// Rank and total experience are two independent fields that both start at 0. Setting only one
// sends the other as 0 unless the caller fills it in.
struct ApiClientdebugUpdateplayerrank : ApiCore {
    struct Request {
        uint32_t update_player_rank = 0;
        uint32_t update_total_exp = 0;
    };
    struct Update {
        Maybe<NwoUser> user_data;
    };
    struct Replace {
        Maybe<NwoUserProfile> user_profile;
    };
    struct Insert {
        List<int32_t> release_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
        Maybe<Insert> insert;
    };

    ApiClientdebugUpdateplayerrank();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugUpdateachievementprogress : ApiCore {
    struct Request {
        // Holds numbers, while the list of the same name in Replace holds NwoAchievement records.
        // The two can't be assigned to one another.
        List<uint32_t> achievement_list;
    };
    struct Replace {
        List<NwoAchievement> achievement_list;
        uint32_t gold_trophy = 0;
        uint32_t silver_trophy = 0;
        uint32_t copper_trophy = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugUpdateachievementprogress();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugUpdateboardmissionprogress : ApiCore {
    struct Request {
        List<uint32_t> board_mission_ids;
        // One state goes with the whole list of ids. Giving two missions different states
        // therefore takes two requests.
        uint32_t mission_state = 0;
    };
    struct Insert {
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
    };
    struct Update {
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Replace {
        List<NwoBoardMission> board_mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiClientdebugUpdateboardmissionprogress();

    Request request;
    Response* response = nullptr;
};

// Returns the same four fields as ApiClientdebugUpdateachievementprogress, but its Replace is a
// type of its own. A shared handler has to be a template or take the fields one by one.
struct ApiClientdebugResetachievementprogress : ApiCore {
    struct Replace {
        List<NwoAchievement> achievement_list;
        uint32_t gold_trophy = 0;
        uint32_t silver_trophy = 0;
        uint32_t copper_trophy = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugResetachievementprogress();

    Response* response = nullptr;
};

struct ApiClientdebugResetboardmissionprogress : ApiCore {
    struct Replace {
        List<NwoBoardMission> board_mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugResetboardmissionprogress();

    Response* response = nullptr;
};

// The character base is optional in both Insert and Update, so look in both sections for it. The
// id lists come with Insert only.
struct ApiClientdebugUpdatepreparebifurcation : ApiCore {
    enum : int32_t { ERROR_INVALID_CHARACTER_BASE_UID = 1, ERROR_ALREADY_RELEASE_QUEST = 2 };
    struct Request {
        uint32_t character_base_uid = 0;
    };
    struct Insert {
        List<NwoQuestInfo> quest_info_list;
        List<int32_t> release_id_list;
        List<uint32_t> chapter_id_list;
        List<uint32_t> quest_event_id_list;
        Maybe<NwoCharacterBase> character_base_info;
    };
    struct Update {
        List<NwoQuestInfo> quest_info_list;
        Maybe<NwoCharacterBase> character_base_info;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiClientdebugUpdatepreparebifurcation();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugAdduservip : ApiCore {
    struct Request {
        int32_t vip_type = 0;
    };
    using Response = ResponseCore;

    ApiClientdebugAdduservip();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugChangesupportreward : ApiCore {
    struct Request {
        uint32_t bond_value = 0;
        uint32_t exp = 0;
    };
    using Response = ResponseCore;

    ApiClientdebugChangesupportreward();

    Request request;
    Response* response = nullptr;
};

// Sets a count for one achievement per request, unlike ApiClientdebugUpdateachievementprogress,
// which takes a list and no count. The reply still carries a list and the three trophy numbers.
struct ApiClientdebugUpdateachievementcount : ApiCore {
    enum : int32_t { ERROR_INVALID_ID = 1 };
    struct Request {
        uint32_t achievement_id = 0;
        uint32_t count = 0;
    };
    struct Replace {
        List<NwoAchievement> achievement_list;
        uint32_t gold_trophy = 0;
        uint32_t silver_trophy = 0;
        uint32_t copper_trophy = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugUpdateachievementcount();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugUpdateboardmissioncount : ApiCore {
    enum : int32_t { ERROR_INVALID_ID = 1 };
    struct Request {
        uint32_t board_mission_id = 0;
        uint32_t count = 0;
    };
    struct Replace {
        List<NwoBoardMission> board_mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugUpdateboardmissioncount();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugCharacterpromotionallredisplay : ApiCore {
    using Response = ResponseCore;

    ApiClientdebugCharacterpromotionallredisplay();

    Response* response = nullptr;
};

// Two separate lists of numbers come back. Nothing in the types ties their lengths together, so
// check both sizes before pairing entries by index.
struct ApiClientdebugGetloginbonuslist : ApiCore {
    struct Replace {
        List<uint32_t> login_bonus_id_list;
        List<uint32_t> login_bonus_title_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugGetloginbonuslist();

    Response* response = nullptr;
};

struct ApiClientdebugDropallitems : ApiCore {
    using Response = ResponseCore;

    ApiClientdebugDropallitems();

    Response* response = nullptr;
};

struct ApiClientdebugUpdateloginbonuscount : ApiCore {
    enum : int32_t { ERROR_INVALID_ID = 1 };
    struct Request {
        uint32_t login_bonus_id = 0;
        uint32_t count = 0;
    };
    using Response = ResponseCore;

    ApiClientdebugUpdateloginbonuscount();

    Request request;
    Response* response = nullptr;
};

// The ids start as an empty list and there are no error values declared for this request, so any
// problem with them has no named code here.
struct ApiClientdebugDailyitemspecification : ApiCore {
    struct Request {
        List<uint32_t> item_id_list;
    };
    using Response = ResponseCore;

    ApiClientdebugDailyitemspecification();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugSetloginbonuscharacter : ApiCore {
    enum : int32_t { ERROR_INVALID_LOGIN_BONUS_ID = 1, ERROR_INVALID_CHARACTER_ID = 1 };
    struct Request {
        uint32_t login_bonus_id = 0;
        uint32_t character_id = 0;
    };
    struct Replace {
        // Starts as false, so it reads as a refusal until a reply fills it in. Check that replace
        // is present before relying on the value.
        bool accept = false;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugSetloginbonuscharacter();

    Request request;
    Response* response = nullptr;
};

// All eight fields are unsigned and start at 0. A caller that sets only the type id therefore
// sends a level and a level limit of 0 as well.
struct ApiClientdebugGetnewzenbel : ApiCore {
    struct Request {
        uint32_t zenbel_type_id = 0;
        uint32_t level = 0;
        uint32_t level_limit = 0;
        uint32_t add_exp = 0;
        uint32_t attack_point = 0;
        uint32_t defense_point = 0;
        uint32_t agility_point = 0;
        uint32_t special_point = 0;
    };
    using Response = ResponseCore;

    ApiClientdebugGetnewzenbel();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugForceusezenbelgrowthitem : ApiCore {
    struct Request {
        // Counted in seconds by its name and unsigned, so it can't hold a negative step: -60 would
        // become 4294967236.
        uint32_t advance_second = 0;
    };
    using Response = ResponseCore;

    ApiClientdebugForceusezenbelgrowthitem();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugSetzenbeltutorialflag : ApiCore {
    struct Request {
        bool tutorial_finish_flag = false;
    };
    using Response = ResponseCore;

    ApiClientdebugSetzenbeltutorialflag();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugGetallzenbel : ApiCore {
    struct Request {
        uint32_t level = 0;
        uint32_t level_limit = 0;
    };
    using Response = ResponseCore;

    ApiClientdebugGetallzenbel();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugSetzenbelability : ApiCore {
    struct Request {
        uint32_t zenbel_id = 0;
        // Holds full NwoZenbelAbility records rather than ids, for the one zenbel named by
        // zenbel_id. An empty list is what a fresh request starts with.
        List<NwoZenbelAbility> ability_list;
    };
    using Response = ResponseCore;

    ApiClientdebugSetzenbelability();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugGetgachastepupinfo : ApiCore {
    struct Request {
        uint32_t stepup_set_id = 0;
    };
    struct Replace {
        // The limit and the two position values are signed and start at 0, so a default Replace
        // looks the same as one reporting 0 for all three. Test Maybe, not the numbers, to see
        // whether data arrived.
        int32_t round_limit = 0;
        int32_t round_count = 0;
        int32_t step = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugGetgachastepupinfo();

    Request request;
    Response* response = nullptr;
};

// Sends the round count and the step together, so changing one means supplying the other too, for
// instance from an earlier ApiClientdebugGetgachastepupinfo reply. Otherwise the unset field goes
// out as 0.
struct ApiClientdebugChangegachastepupinfo : ApiCore {
    struct Request {
        uint32_t stepup_set_id = 0;
        int32_t round_count = 0;
        int32_t step = 0;
    };
    struct Replace {
        int32_t round_count = 0;
        int32_t step = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugChangegachastepupinfo();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugAddsymbolall : ApiCore {
    enum : int32_t { ERROR_INVALID_SYMBOL_ID = 1 };
    struct Replace {
        // The symbols arrive as a whole list under Replace, while ApiClientdebugAddsymbol returns
        // its single symbol under Insert. The two replies need separate handling.
        List<NwoSymbol> symbol_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugAddsymbolall();

    Response* response = nullptr;
};

struct ApiClientdebugAdditemversion : ApiCore {
    enum : int32_t { ERROR_INVALID_SYMBOL_ID = 1 };
    struct Replace {
        List<NwoCharacter> char_list;
        List<NwoSymbol> symbol_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugAdditemversion();

    Response* response = nullptr;
};

// Takes the same character_base_uid as ApiClientdebugUpdatepreparebifurcation, but declares only
// the first of its two error values and has no character base in Insert.
struct ApiClientdebugReleasebifurcation : ApiCore {
    enum : int32_t { ERROR_INVALID_CHARACTER_BASE_UID = 1 };
    struct Request {
        uint32_t character_base_uid = 0;
    };
    struct Insert {
        List<NwoQuestInfo> quest_info_list;
        List<uint32_t> quest_event_id_list;
    };
    struct Update {
        List<NwoQuestInfo> quest_info_list;
        Maybe<NwoCharacterBase> character_base_info;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiClientdebugReleasebifurcation();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugQuestconsumptionsuppressflag : ApiCore {
    struct Request {
        // Signed and starting at 0, and sent even when the caller leaves it alone, so set it on
        // purpose. The reply holds a single flag and does not repeat the type it belongs to.
        int32_t quest_type = 0;
    };
    struct Replace {
        bool consumption_suppress_flag = false;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugQuestconsumptionsuppressflag();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugAddcharacterbulk : ApiCore {
    enum : int32_t { ERROR_INVALID_CHARACTER_ID = 1, ERROR_INVALID_LEVEL = 2, ERROR_INVALID_RARELITY = 3 };
    struct Request {
        // The remaining fields are single values for the whole list, so characters that need
        // different levels have to go in separate requests.
        List<uint32_t> character_ids;
        int32_t level = 0;
        uint32_t exp = 0;
        int32_t potential = 0;
        int32_t ability = 0;
        int32_t rarelity = 0;
        bool is_lock = false;
        int32_t boost_level = 0;
    };
    struct Insert {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiClientdebugAddcharacterbulk();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugUpdateguildmissionprogress : ApiCore {
    // The same names carry other numbers in ApiClientdebugGuildmissionboard: ERROR_NOT_AFFILIATION
    // is 3 here but 1 there. Use the constant of the request that was sent and not a bare number.
    enum : int32_t { ERROR_INVALID_ID = 1, ERROR_BOARD_EXPIRE = 2, ERROR_NOT_AFFILIATION = 3 };
    struct Request {
        uint32_t board_id = 0;
        uint32_t board_mission_index = 0;
        uint32_t progress = 0;
    };
    struct Replace {
        // NwoGuildBoardMission is one mission on a board, whereas NwoGuildMissionBoard in the next
        // two requests is the board. The names differ only in word order and are easily swapped.
        Maybe<NwoGuildBoardMission> mission;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugUpdateguildmissionprogress();

    Request request;
    Response* response = nullptr;
};

struct ApiClientdebugGuildmissionboard : ApiCore {
    enum : int32_t { ERROR_NOT_AFFILIATION = 1, ERROR_BOARD_EXPIRE = 2 };
    struct Replace {
        // Despite the name board_mission_list, the elements are NwoGuildMissionBoard records. In
        // ApiClientdebugResetboardmissionprogress a list with the same name holds NwoBoardMission.
        List<NwoGuildMissionBoard> board_mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugGuildmissionboard();

    Response* response = nullptr;
};

struct ApiClientdebugSetguildmissionboard : ApiCore {
    enum : int32_t { ERROR_INVALID_ID = 1, ERROR_BOARD_EXPIRE = 2, ERROR_NOT_AFFILIATION = 3 };
    struct Request {
        // A list of numbers goes out and full board records come back in Replace, so the reply
        // can't be compared with the request element by element without picking the id out of each
        // record.
        List<uint32_t> guild_mission_board_uids;
    };
    struct Replace {
        List<NwoGuildMissionBoard> board_mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugSetguildmissionboard();

    Request request;
    Response* response = nullptr;
};

// Only reads as a list of missions; to change one, ApiClientdebugUpdateraidmissionprogress takes
// an index and a progress value, and its reply holds one mission instead of this list.
struct ApiClientdebugRaidmission : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    struct Replace {
        List<NwoRaidSpecialMission> mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugRaidmission();

    Response* response = nullptr;
};

struct ApiClientdebugUpdateraidmissionprogress : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    struct Request {
        // Unsigned and 0 by default, so a request left unfilled still names index 0 and can't be
        // told apart from one that means it.
        uint32_t mission_index = 0;
        uint32_t progress = 0;
    };
    struct Update {
        Maybe<NwoRaidSpecialMission> mission;
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Insert {
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
    };
    struct Response : ResponseCore {
        // Apply both sections: update can hold the changed mission with altered items and
        // characters, and insert the records that are new. known_character_id_list is in Insert
        // alone.
        Maybe<Update> update;
        Maybe<Insert> insert;
    };

    ApiClientdebugUpdateraidmissionprogress();

    Request request;
    Response* response = nullptr;
};

// Returns a full mission_list like ApiClientdebugRaidmission, with the same single error value,
// but through a Replace type of its own. There is no field to limit the reset to one mission.
struct ApiClientdebugResetraidmissionprogress : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    struct Replace {
        List<NwoRaidSpecialMission> mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiClientdebugResetraidmissionprogress();

    Response* response = nullptr;
};

}  // namespace Orvane
