// Quests.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Player.h"
#include "net/records/Quest.h"
#include "net/records/Unit.h"

namespace Orvane {

// Opens a quest battle with a party chosen by number. The reply supplies the battle_id and
// continue_key that the later battle calls ask for.
struct ApiQuestStart : ApiCore {
    // The same fifteen names and values are repeated in ApiQuestMorvastart, ApiQuestRestart and
    // ApiQuestMorvarestart, so an edit to one belongs in all four. The low numbers hold only for
    // these calls: ERROR_CHARACTER_POSSESSION_LIMIT is 7 here but 1 in ApiQuestSupportlist.
    enum : int32_t {
        ERROR_QUEST_START = 1,
        ERROR_QUEST_START_STAMINA = 2,
        ERROR_QUEST_RELEASE_DATE = 3,
        ERROR_QUEST_RULE = 4,
        ERROR_QUEST_START_USE_ITEM = 5,
        ERROR_INVALID_PARTY = 6,
        ERROR_CHARACTER_POSSESSION_LIMIT = 7,
        ERROR_SYMBOL_POSSESSION_LIMIT = 8,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 9,
        ERROR_QUEST_EXPIRED = 10,
        ERROR_QUEST_START_USE_STAMINA_INCREASE = 11,
        ERROR_QUEST_START_USE_STAMINA_DECREASE = 12,
        ERROR_ZENBEL_POSSESSION_LIMIT = 13,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001,
        ERROR_RETRANS_KEY = 4001
    };
    struct Request {
        int32_t quest_id = 0;
        int32_t party_no = 0;
        // Without any support both this and npc_id are 0, which is also what an untouched request
        // holds.
        int32_t support_profile_id = 0;   // profile id of the support player (0 without one)
        int32_t support_element = 0;
        uint32_t npc_id = 0;              // quest NPC used as support (0 without one)
        bool is_tutorial = false;
        int32_t enemy_pattern_index = 0;  // enemy pattern; 0 from the quest screens
        int32_t use_stamina = 0;
        // Called side_priority in ApiQuestMorvastart and ApiPartySet, so code that fills these
        // requests cannot share one member name.
        int32_t start_side_priority = 0;
        bool auto_restart_flag = false;
        int32_t boost_count = 0;          // boost count; 0 when the quest is not boosted
    };
    struct Replace {
        uint32_t battle_id = 0;
        // The same record type that ApiQuestBattledata returns, so one reader can serve both
        // replies.
        List<NwoQuestWave> battle_wave;
        List<int32_t> last_play_quest_id_list;
        // Needed by ApiQuestBattlecontinue. Store it with the battle_id, since ApiQuestBattledata
        // does not return it.
        int32_t continue_key = 0;
        // Only this opening call reports a party number. The other three have no such member.
        int32_t using_party_number_quest = 0;
    };
    struct Update {
        Maybe<NwoUser> user_data;
        List<NwoItem> item_list;
    };
    struct Insert {
        List<uint32_t> quest_event_id_list;
    };
    // Three independent Maybes. The new battle is in replace, while the player's changed data is
    // in update, so handling only one of them loses the other.
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
        Maybe<Insert> insert;
    };

    ApiQuestStart();

    Request request;
    Response* response = nullptr;
};

// Fetches the waves of a battle that already has an id, without opening a new one.
struct ApiQuestBattledata : ApiCore {
    enum : int32_t { ERROR_BATTLE_ID = 1 };
    struct Request {
        int32_t battle_id = 0;
    };
    struct Replace {
        List<NwoQuestWave> battle_wave;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiQuestBattledata();

    Request request;
    Response* response = nullptr;
};

// Ends a battle that was not won. Unlike ApiQuestFinish it has no reward lists.
struct ApiQuestRetire : ApiCore {
    struct Request {
        uint32_t battle_id = 0;
        Maybe<NwoQuestLog> battle_log;  // null when the player declined to resume the battle at start-up
        bool withdraw = false;
        // Declining to resume sends 3 with battle_log left null. The default 0 is none of the
        // listed values, so set this every time.
        int32_t process = 0;            // 1 lost, 2 resigned, 3 declined to resume
    };
    // One optional quest record here, where ApiQuestFinish has a list of them.
    struct Update {
        Maybe<NwoQuestInfo> quest_info;
        uint32_t battle_id = 0;
    };
    struct Insert {
        List<uint32_t> quest_event_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Insert> insert;
    };

    ApiQuestRetire();

    Request request;
    Response* response = nullptr;
};

// Ends a won battle and returns everything it changed. Update and Insert hold records to be merged
// into the player's data, while Replace holds the results of this one battle.
struct ApiQuestFinish : ApiCore {
    enum : int32_t { ERROR_ALREADY_FINISHED = 1 };
    struct Request {
        uint32_t battle_id = 0;
        // The order is part of the message, so build the list front side first and leave no enemy
        // out.
        List<NwoEnemyDestroy> enemy_destroy_list;  // every enemy of every wave, front side first
        Maybe<NwoQuestLog> battle_log;
    };
    struct Update {
        Maybe<NwoUser> user_data;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoQuestInfo> quest_list;
        uint32_t battle_id = 0;
        // Insert has an item_list too. Both have to be applied, or some of the items go missing.
        List<NwoItem> item_list;
        Maybe<NwoTowerInfo> tower_info;
    };
    struct Replace {
        Maybe<NwoUserProfile> user_profile;
        List<int32_t> clear_mission_list;
        bool is_complete_mission_set = false;
        // Drops, first clear bonuses, boost items and bond rewards come in four separate lists, so
        // a full reward total has to add up all four.
        List<NwoItem> drop_item_list;
        List<NwoItem> first_clear_bonus_item_list;
        List<NwoItem> boost_item_list;
        List<NwoItem> bond_reward_list;
        // 0 is the default and so stands for no character.
        uint32_t potentialup_character_id = 0;
        Maybe<NwoQuestInfo> after_quest_data;
        List<uint32_t> new_quest_id_list;
        List<NwoCharacterGetBondPoint> character_get_bond_point_list;
        // A single optional record for the support, kept out of character_get_bond_point_list. It
        // can be empty, so test it before use.
        Maybe<NwoCharacterGetBondPoint> support_character_get_bond_point;
        Maybe<NwoSupportUserSimple> support_user_data;
        bool is_restartable = false;
        List<NwoZenbelMeterConsumeResult> zenbel_meter_consume_result;
        uint32_t bulk_start_boost_count = 0;
        // Separate from tower_reward_item, and either one can be empty while the other is set.
        Maybe<NwoItem> first_time_tower_reward_item;
        Maybe<NwoItem> tower_reward_item;
    };
    // Matches ApiQuestRead::Insert member for member, but C++ treats them as two types. Shared
    // handling needs a template or two copies.
    struct Insert {
        List<NwoQuestInfo> quest_list;
        List<int32_t> release_id_list;
        // A single id, unlike the lists around it, with 0 when none was set.
        uint32_t chapter_id = 0;
        List<uint32_t> quest_event_id_list;
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
        Maybe<Insert> insert;
    };

    ApiQuestFinish();

    Request request;
    Response* response = nullptr;
};

// Completes a quest that has no battle: the request names the quest itself, and no battle_id
// appears on either side.
struct ApiQuestRead : ApiCore {
    // Here 1 and 2 have other meanings than in ApiQuestStart, so look a code up in the struct of
    // the call that returned it.
    enum : int32_t { ERROR_QUEST_STORY = 1, ERROR_QUEST_RELEASE = 2 };
    struct Request {
        int32_t quest_id = 0;
        bool skip_flag = false;
    };
    // Has no user_data, unlike the Update of ApiQuestFinish, so the player record must not be
    // expected from this call.
    struct Update {
        Maybe<NwoQuestInfo> quest_info;
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
    };
    struct Insert {
        List<NwoQuestInfo> quest_list;
        List<int32_t> release_id_list;
        uint32_t chapter_id = 0;
        List<uint32_t> quest_event_id_list;
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
        List<NwoZenbel> zenbel_list;
    };
    // All four members also exist in ApiQuestFinish::Replace with the same types. The battle-only
    // results are absent.
    struct Replace {
        List<NwoItem> first_clear_bonus_item_list;
        Maybe<NwoQuestInfo> after_quest_data;
        List<uint32_t> new_quest_id_list;
        uint32_t potentialup_character_id = 0;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Insert> insert;
        Maybe<Replace> replace;
    };

    ApiQuestRead();

    Request request;
    Response* response = nullptr;
};

// Fetches the support players to choose from for one quest.
struct ApiQuestSupportlist : ApiCore {
    // The possession limits are 1 to 4 here but 7, 8, 9 and 13 in ApiQuestStart, so the numbers
    // cannot be compared across the two calls.
    enum : int32_t {
        ERROR_CHARACTER_POSSESSION_LIMIT = 1,
        ERROR_SYMBOL_POSSESSION_LIMIT = 2,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 3,
        ERROR_ZENBEL_POSSESSION_LIMIT = 4,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001
    };
    struct Request {
        int32_t quest_id = 0;
        bool is_tutorial = false;
    };
    struct Replace {
        List<NwoSupportUser> support_user_list;
        // 64-bit and 0 until a reply sets it.
        int64_t last_lottery_at = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiQuestSupportlist();

    Request request;
    Response* response = nullptr;
};

// Opens a battle from two explicit character lists instead of a party number. It has the same
// errors as ApiQuestStart and gives back the same kind of battle_id and continue_key.
struct ApiQuestMorvastart : ApiCore {
    enum : int32_t {
        ERROR_QUEST_START = 1,
        ERROR_QUEST_START_STAMINA = 2,
        ERROR_QUEST_RELEASE_DATE = 3,
        ERROR_QUEST_RULE = 4,
        ERROR_QUEST_START_USE_ITEM = 5,
        ERROR_INVALID_PARTY = 6,
        ERROR_CHARACTER_POSSESSION_LIMIT = 7,
        ERROR_SYMBOL_POSSESSION_LIMIT = 8,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 9,
        ERROR_QUEST_EXPIRED = 10,
        ERROR_QUEST_START_USE_STAMINA_INCREASE = 11,
        ERROR_QUEST_START_USE_STAMINA_DECREASE = 12,
        ERROR_ZENBEL_POSSESSION_LIMIT = 13,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001,
        ERROR_RETRANS_KEY = 4001
    };
    struct Request {
        int32_t quest_id = 0;
        // Takes server ids, not party slots, so the slot numbering of remove_member_index_list
        // does not apply here.
        List<int32_t> law_party_character_uid_list;    // server ids of the characters on the law side (army 1)
        List<int32_t> chaos_party_character_uid_list;  // server ids of the characters on the chaos side (army 2)
        int32_t side_priority = 0;
        bool is_tutorial = false;
        int32_t use_stamina = 0;
        bool auto_restart_flag = false;
        int32_t boost_count = 0;
    };
    struct Replace {
        uint32_t battle_id = 0;
        List<NwoQuestWave> battle_wave;
        List<int32_t> last_play_quest_id_list;
        // Has no counterpart in ApiQuestStart. Test it before use, as it can be empty even when
        // the waves have arrived.
        Maybe<NwoMorvaDetailInfo> battle_morva_data;
        int32_t continue_key = 0;
    };
    // Has no item_list, unlike ApiQuestStart::Update.
    struct Update {
        Maybe<NwoUser> user_data;
    };
    struct Insert {
        List<uint32_t> quest_event_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
        Maybe<Insert> insert;
    };

    ApiQuestMorvastart();

    Request request;
    Response* response = nullptr;
};

// Carries on a battle, identified by its continue_key and not by its battle_id.
struct ApiQuestBattlecontinue : ApiCore {
    enum : int32_t { ERROR_SHORTAGE_ITEM = 1 };
    struct Request {
        int32_t continue_key = 0;
    };
    struct Update {
        // Keep this key in place of the one that was sent, so that a second continue in the same
        // battle uses the latest one.
        int32_t continue_key = 0;
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiQuestBattlecontinue();

    Request request;
    Response* response = nullptr;
};

// Fetches the quests on offer together with the special quests, banners and towers.
struct ApiQuestGetlist : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        bool is_tutorial = false;
    };
    struct Replace {
        List<NwoQuestInfo> quest_list;
        List<NwoSpecialQuestInfo> special_quest_list;
        List<NwoBanner> banner_list;
        List<int32_t> biography_quest_character_base_id_list;
        // One id beside the list above, with 0 when none was set.
        int32_t biography_quest_shortcut_character_base_id = 0;
        List<NwoTowerInfo> tower_info_list;
    };
    // The ids come on their own here, whereas ApiQuestFinish sends them in the same Insert as its
    // new quests.
    struct Insert {
        List<int32_t> release_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Insert> insert;
    };

    ApiQuestGetlist();

    Request request;
    Response* response = nullptr;
};

// Reports one event id. There is no section to read back, so any local record of it is up to the
// caller.
struct ApiQuestReadspecialscenario : ApiCore {
    struct Request {
        int32_t event_id = 0;
    };
    using Response = ResponseCore;

    ApiQuestReadspecialscenario();

    Request request;
    Response* response = nullptr;
};

// Works like ApiQuestReadspecialscenario but reports a chapter id.
struct ApiQuestCheckchapter : ApiCore {
    struct Request {
        uint32_t chapter_id = 0;
    };
    using Response = ResponseCore;

    ApiQuestCheckchapter();

    Request request;
    Response* response = nullptr;
};

// Takes no request members. Its list has the same name and type as the one in ApiQuestGetlist, so
// be sure which reply is being read.
struct ApiQuestSpecialquesthistory : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        List<NwoSpecialQuestInfo> special_quest_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiQuestSpecialquesthistory();

    Response* response = nullptr;
};

// Opens a new battle from an earlier one. The request needs only the old battle_id and the options
// that can differ, not the quest, party or support.
struct ApiQuestRestart : ApiCore {
    enum : int32_t {
        ERROR_QUEST_START = 1,
        ERROR_QUEST_START_STAMINA = 2,
        ERROR_QUEST_RELEASE_DATE = 3,
        ERROR_QUEST_RULE = 4,
        ERROR_QUEST_START_USE_ITEM = 5,
        ERROR_INVALID_PARTY = 6,
        ERROR_CHARACTER_POSSESSION_LIMIT = 7,
        ERROR_SYMBOL_POSSESSION_LIMIT = 8,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 9,
        ERROR_QUEST_EXPIRED = 10,
        ERROR_QUEST_START_USE_STAMINA_INCREASE = 11,
        ERROR_QUEST_START_USE_STAMINA_DECREASE = 12,
        ERROR_ZENBEL_POSSESSION_LIMIT = 13,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001,
        ERROR_RETRANS_KEY = 4001
    };
    struct Request {
        uint32_t battle_id = 0;
        bool is_tutorial = false;
        int32_t enemy_pattern_index = 0;  // 0 from the re-battle
        int32_t use_stamina = 0;
        bool auto_restart_flag = false;
        int32_t boost_count = 0;
    };
    struct Replace {
        // The id of the battle just opened. Take this one for later calls and not the id sent in
        // the request.
        uint32_t battle_id = 0;
        List<NwoQuestWave> battle_wave;
        List<int32_t> last_play_quest_id_list;
        int32_t continue_key = 0;
    };
    struct Update {
        Maybe<NwoUser> user_data;
        List<NwoItem> item_list;
    };
    // Has no insert section, unlike ApiQuestStart, so shared code must not expect
    // quest_event_id_list here.
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiQuestRestart();

    Request request;
    Response* response = nullptr;
};

// The counterpart of ApiQuestRestart for battles opened by ApiQuestMorvastart. Neither character
// list is sent again, and there is no enemy_pattern_index.
struct ApiQuestMorvarestart : ApiCore {
    enum : int32_t {
        ERROR_QUEST_START = 1,
        ERROR_QUEST_START_STAMINA = 2,
        ERROR_QUEST_RELEASE_DATE = 3,
        ERROR_QUEST_RULE = 4,
        ERROR_QUEST_START_USE_ITEM = 5,
        ERROR_INVALID_PARTY = 6,
        ERROR_CHARACTER_POSSESSION_LIMIT = 7,
        ERROR_SYMBOL_POSSESSION_LIMIT = 8,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 9,
        ERROR_QUEST_EXPIRED = 10,
        ERROR_QUEST_START_USE_STAMINA_INCREASE = 11,
        ERROR_QUEST_START_USE_STAMINA_DECREASE = 12,
        ERROR_ZENBEL_POSSESSION_LIMIT = 13,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001,
        ERROR_RETRANS_KEY = 4001
    };
    struct Request {
        uint32_t battle_id = 0;
        bool is_tutorial = false;
        int32_t use_stamina = 0;
        bool auto_restart_flag = false;
        int32_t boost_count = 0;
    };
    struct Replace {
        uint32_t battle_id = 0;
        List<NwoQuestWave> battle_wave;
        List<int32_t> last_play_quest_id_list;
        // Sent again with every restart, so data kept from the first battle should be replaced by
        // this.
        Maybe<NwoMorvaDetailInfo> battle_morva_data;
        int32_t continue_key = 0;
    };
    // Holds the player record alone, while ApiQuestRestart also returns items.
    struct Update {
        Maybe<NwoUser> user_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiQuestMorvarestart();

    Request request;
    Response* response = nullptr;
};

// Fetches the ids most used in one quest.
struct ApiQuestUsedranking : ApiCore {
    struct Request {
        int32_t quest_id = 0;
    };
    // Three plain id lists that nothing ties together by index, so do not assume equal lengths.
    struct Replace {
        List<uint32_t> character_id_list;
        List<uint32_t> weapon_symbol_id_list;
        List<uint32_t> soul_symbol_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiQuestUsedranking();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
