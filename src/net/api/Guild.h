// Guilds.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Guild.h"
#include "net/records/Item.h"
#include "net/records/Rod.h"
#include "net/records/Unit.h"

namespace Orvane {

// Sets the pattern for the calls below: the caller fills request, and the answer is read through
// response, whose sections sit in Maybe so that a missing section differs from one holding empty
// lists.
struct ApiGuildCreate : ApiCore {
    // Error numbers have meaning only within their own struct: 2 is a rejected introduction here
    // but a missing guild in ApiGuildLeave. The enums are unscoped and convert silently to
    // int32_t, so a constant taken from the wrong struct still compiles.
    enum : int32_t { ERROR_NGWORD_GUILD_NAME = 1, ERROR_NGWORD_GUILD_INTRODUCTION = 2 };
    struct Request {
        Text guild_name;
        int32_t picture_id = 0;
        int32_t frame_id = 0;
        Text introduction;
        int32_t active_hours_type = 0;
        int32_t play_style_type = 0;
        int32_t event_type = 0;
        // An int32_t and not a bool, like the filter of the same name in ApiGuildSearch, which
        // runs from 0 to 3.
        int32_t auto_accept = 0;
    };
    struct Replace {
        Maybe<NwoGuildBoardMissionNotice> mission_board_notice;
    };
    struct Insert {
        Maybe<NwoGuildData> guild_data;
    };
    // The two sections are independent, so test each one before reading it; finding replace says
    // nothing about insert.
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Insert> insert;
    };

    ApiGuildCreate();

    Request request;
    // Starts out null, so check it before reading any section.
    Response* response = nullptr;
};

// Takes no input, hence no Request struct and no request member.
struct ApiGuildParticipatinglist : ApiCore {
    // Insert and Update hold the same kind of list but stay separate types, which keeps added
    // items apart from changed ones.
    struct Insert {
        List<NwoItem> item_list;
    };
    struct Update {
        List<NwoItem> item_list;
    };
    struct Replace {
        List<NwoGuildData> guild_list;
        // Separate from the item_list of Insert and Update; code that merges items should not
        // assume the three lists are interchangeable.
        List<NwoItem> get_transferred_items;
        Maybe<NwoRodNotice> rod;
        Maybe<NwoGuildBoardMissionNotice> mission_board_notice;
        List<NwoRodSeasonBattleResultNotice> rod_season_battle_result_notice_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiGuildParticipatinglist();

    Response* response = nullptr;
};

struct ApiGuildMemberlist : ApiCore {
    // The same name is 3 in ApiGuildLeave and 4 in ApiGuildExpel and ApiGuildDelegateleader, so
    // compare against the constant of the call that was made.
    enum : int32_t { ERROR_GUILD_MEMBER_EMPTY = 1 };
    struct Request {
        int32_t guild_id = 0;
        int32_t page_number = 0;  // page to return, 0 for the first
        bool is_all = false;      // true: every member in one reply
    };
    struct Replace {
        List<NwoGuildMember> guild_member_list;
        // The list may hold just one page, so its length is no substitute for this count. Being a
        // plain integer, it also reads 0 when nothing was filled in.
        int32_t guild_member_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildMemberlist();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildParticipate : ApiCore {
    // A full guild and a full pending queue are separate failures, 3 and 4, so a message for one
    // does not fit the other.
    enum : int32_t {
        ERROR_DUPLICATE_GUILD = 1,
        ERROR_GUILD_NOT_FOUND = 2,
        ERROR_GUILD_MEMBER_FULL = 3,
        ERROR_GUILD_MEMBER_PENDING_FULL = 4,
        ERROR_ROD_IS_MATCHING = 5
    };
    struct Request {
        int32_t guild_id = 0;
    };
    // Carries both the list of guilds and a single guild; the single one is in Maybe and has to be
    // tested on its own, even when the list has entries.
    struct Replace {
        List<NwoGuildData> guild_list;
        Maybe<NwoGuildData> guild_data;
        Maybe<NwoGuildBoardMissionNotice> mission_board_notice;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildParticipate();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildSearch : ApiCore {
    // The numeric filters start at 0 and the texts are default-constructed, so a field left
    // untouched is still sent as a value and not as an absent filter.
    struct Request {
        int32_t active_hours_type = 0;  // active-hours filter; the search dialog offers every value, 0 included
        int32_t play_style_type = 0;    // play-style filter, 0 to 5
        int32_t event_type = 0;         // event-style filter, 0 to 2
        Text guild_name;
        Text display_id;
        int32_t auto_accept = 0;        // join-acceptance filter, 0 to 3
    };
    struct Replace {
        // Kept under its own name and not as guild_list, so search hits are not mistaken for the
        // guild list that participate, leave and dissolve return.
        List<NwoGuildData> guild_search_result;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildSearch();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildLeave : ApiCore {
    // A leader gets error 1 here; ApiGuildDelegateleader and ApiGuildDissolve are the calls that
    // deal with that role.
    enum : int32_t {
        ERROR_TARGET_IS_LEADER = 1,
        ERROR_GUILD_NOT_FOUND = 2,
        ERROR_GUILD_MEMBER_EMPTY = 3,
        ERROR_GRANWARS_GUILD_TEAM_ENTRY = 4
    };
    struct Request {
        int32_t guild_id = 0;
    };
    struct Replace {
        // A list, not a single record: after leaving, the caller takes the guild list from here
        // and gets no guild_data.
        List<NwoGuildData> guild_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildLeave();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildUpdateinfo : ApiCore {
    // The introduction error is 3 here but 2 in ApiGuildCreate, so the two forms cannot share one
    // number-to-message table.
    enum : int32_t { ERROR_GUILD_NOT_FOUND = 1, ERROR_PERMISSION_DENIED = 2, ERROR_NGWORD_GUILD_INTRODUCTION = 3 };
    // Every field has a default and none is wrapped in Maybe, so the request cannot mark a field
    // as unchanged. Fill in the current values first: setting just introduction would leave
    // picture_id, frame_id and the rest at 0.
    struct Request {
        int32_t guild_id = 0;
        int32_t picture_id = 0;
        int32_t frame_id = 0;
        Text introduction;
        int32_t active_hours_type = 0;
        int32_t play_style_type = 0;
        int32_t event_type = 0;
        int32_t auto_accept = 0;
    };
    struct Replace {
        Maybe<NwoGuildData> guild_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildUpdateinfo();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildParticipatependinglist : ApiCore {
    enum : int32_t { ERROR_GUILD_NOT_FOUND = 1, ERROR_PERMISSION_DENIED = 2 };
    struct Request {
        int32_t guild_id = 0;
        int32_t page_number = 0;
    };
    struct Replace {
        List<NwoGuildPendingMember> guild_participate_pending_list;
        int32_t guild_participate_pending_count = 0;
        // Counts members, not applicants; the applicant total is guild_participate_pending_count.
        int32_t guild_member_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildParticipatependinglist();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildParticipateaccept : ApiCore {
    // A full guild is 4 here and 3 in ApiGuildParticipate, although ERROR_ROD_IS_MATCHING is 5 in
    // both.
    enum : int32_t {
        ERROR_GUILD_NOT_FOUND = 1,
        ERROR_PERMISSION_DENIED = 2,
        ERROR_PENDING_USER_NOT_FOUND = 3,
        ERROR_GUILD_MEMBER_FULL = 4,
        ERROR_ROD_IS_MATCHING = 5
    };
    struct Request {
        int32_t guild_id = 0;
        // Names the applicant by user id; left at 0, it does not stand for everyone, since
        // rejecting all applicants has its own call.
        int32_t pending_user_id = 0;
    };
    struct Replace {
        List<NwoGuildPendingMember> guild_participate_pending_list;
        int32_t guild_participate_pending_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildParticipateaccept();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildParticipatereject : ApiCore {
    // The first three numbers agree with ApiGuildParticipateaccept, but that call goes on to 4 and
    // 5, which have no meaning here.
    enum : int32_t { ERROR_GUILD_NOT_FOUND = 1, ERROR_PERMISSION_DENIED = 2, ERROR_PENDING_USER_NOT_FOUND = 3 };
    struct Request {
        int32_t guild_id = 0;
        int32_t pending_user_id = 0;
    };
    struct Replace {
        List<NwoGuildPendingMember> guild_participate_pending_list;
        int32_t guild_participate_pending_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildParticipatereject();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildParticipatecancel : ApiCore {
    // The applicant may have been accepted before the cancel arrives; that case is reported as 3,
    // apart from never having applied, which is 1.
    enum : int32_t { ERROR_NOT_PENDING_MEMBER = 1, ERROR_GUILD_NOT_FOUND = 2, ERROR_APPROVED_MEMBER = 3 };
    struct Request {
        int32_t guild_id = 0;
    };
    struct Replace {
        List<NwoGuildData> guild_list;
        Maybe<NwoGuildData> guild_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildParticipatecancel();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildExpel : ApiCore {
    // The team entry error is 5 here, 4 in ApiGuildLeave and 3 in ApiGuildDissolve.
    enum : int32_t {
        ERROR_GUILD_NOT_FOUND = 1,
        ERROR_PERMISSION_DENIED = 2,
        ERROR_NOT_MEMBER = 3,
        ERROR_GUILD_MEMBER_EMPTY = 4,
        ERROR_GRANWARS_GUILD_TEAM_ENTRY = 5
    };
    struct Request {
        int32_t guild_id = 0;
        int32_t member_user_id = 0;
    };
    struct Replace {
        List<NwoGuildMember> guild_member_list;
        int32_t guild_member_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildExpel();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildDelegateleader : ApiCore {
    enum : int32_t { ERROR_GUILD_NOT_FOUND = 1, ERROR_PERMISSION_DENIED = 2, ERROR_NOT_MEMBER = 3, ERROR_GUILD_MEMBER_EMPTY = 4 };
    struct Request {
        int32_t guild_id = 0;
        int32_t new_leader_user_id = 0;
    };
    // Besides the member list this returns guild_data, which ApiGuildExpel does not, so cached
    // guild details can be renewed along with the members.
    struct Replace {
        List<NwoGuildMember> guild_member_list;
        int32_t guild_member_count = 0;
        Maybe<NwoGuildData> guild_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildDelegateleader();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildDissolve : ApiCore {
    // Permission denied is 2 in every guild call that has it, whereas the guild-not-found number
    // varies between 1 and 2.
    enum : int32_t { ERROR_GUILD_NOT_FOUND = 1, ERROR_PERMISSION_DENIED = 2, ERROR_GRANWARS_GUILD_TEAM_ENTRY = 3 };
    struct Request {
        int32_t guild_id = 0;
    };
    struct Replace {
        List<NwoGuildData> guild_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildDissolve();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildReceivemorvarescue : ApiCore {
    enum : int32_t {
        ERROR_NOT_MEMBER = 1,
        ERROR_OUT_OF_TERM_EVENT = 2,
        ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME = 3,
        ERROR_ALREADY_MORVA_DEFEATED = 4,
        ERROR_RECEIVED_MORVA_CREATOR = 5,
        ERROR_RECEIVED_MY_RESCUE = 6,
        ERROR_DISCOVERED_MORVA = 7
    };
    // The ids are unsigned here, while guild_id is int32_t in the other requests. Assigning a
    // negative value wraps: -1 becomes 4294967295.
    struct Request {
        uint32_t guild_id = 0;
        uint32_t morva_id = 0;
        uint32_t profile_id = 0;
    };
    using Response = ResponseCore;

    ApiGuildReceivemorvarescue();

    Request request;
    Response* response = nullptr;
};

// Takes just the guild, where ApiGuildParticipatereject also needs one applicant's id; both return
// the same pending list and count.
struct ApiGuildParticipatebulkreject : ApiCore {
    enum : int32_t { ERROR_GUILD_NOT_FOUND = 1, ERROR_PERMISSION_DENIED = 2, ERROR_PENDING_USER_NOT_FOUND = 3 };
    struct Request {
        int32_t guild_id = 0;
    };
    struct Replace {
        List<NwoGuildPendingMember> guild_participate_pending_list;
        int32_t guild_participate_pending_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildParticipatebulkreject();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildInfo : ApiCore {
    enum : int32_t { ERROR_GUILD_NOT_FOUND = 1 };
    struct Request {
        int32_t guild_id = 0;
    };
    struct Replace {
        Maybe<NwoGuildData> guild_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGuildInfo();

    Request request;
    Response* response = nullptr;
};

struct ApiGuildMissionboard : ApiCore {
    // The first two numbers are local to the boards, and 3001 stands well away from them, so do
    // not use these values as indexes into a small table.
    enum : int32_t { ERROR_BOARD_EXPIRE = 1, ERROR_NOT_AFFILIATION = 2, ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    // Characters and their bases come in separate lists, and the known and stamp lists hold bare
    // ids, not records, so each needs its own handling.
    struct Insert {
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
        List<uint32_t> stamp_id_list;
        List<NwoZenbel> zenbel_list;
    };
    // Covers three of the eight kinds in Insert; symbols, known ids, stamps and zenbel have no
    // update list.
    struct Update {
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Replace {
        // The three dates default to 0, so a 0 alone does not prove that a date was received.
        int64_t start_date = 0;
        int64_t end_date = 0;
        int64_t member_join_date = 0;
        List<NwoGuildMissionBoard> board_mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiGuildMissionboard();

    Response* response = nullptr;
};

// Has the same shape as ApiGuildMissionboard, but its nested structs are distinct C++ types: a
// function taking ApiGuildMissionboard::Insert will not accept this one, and shared handling needs
// a template or an overload.
struct ApiGuildLasttimemissionboard : ApiCore {
    enum : int32_t { ERROR_BOARD_EXPIRE = 1, ERROR_NOT_AFFILIATION = 2, ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Insert {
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
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Replace {
        int64_t start_date = 0;
        int64_t end_date = 0;
        int64_t member_join_date = 0;
        List<NwoGuildMissionBoard> board_mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiGuildLasttimemissionboard();

    Response* response = nullptr;
};

}  // namespace Orvane
