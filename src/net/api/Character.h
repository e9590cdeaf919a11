// Characters.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Party.h"
#include "net/records/Player.h"
#include "net/records/Unit.h"

namespace Orvane {

// Holds the data of the requests that change the player's characters: branching, strengthening,
// locking, marking and releasing. The caller fills in request, and the result comes through
// response, which is null until a reply is there. Changed records arrive in an optional Update
// section, and removed characters in Delete. Two kinds of id occur, both int32_t: a
// character_base_id and the server id of one owned character. The compiler will not notice if they
// are swapped.
struct ApiCharacterBifurcation : ApiCore {
    // Here 1 concerns an item, while in ApiCharacterGoodbye the same number is ERROR_FAVORITE, so
    // a code means something only together with its request type.
    enum : int32_t { ERROR_USE_ITEM = 1, ERROR_RELEASE = 2 };
    struct Request {
        int32_t character_base_id = 0;
        int32_t user_character_id = 0;  // server id of the player's character that branches
        int32_t bifurcation = 0;
    };
    struct Update {
        // A single record beside character_list below, so a reader of changed characters has to
        // take in both.
        Maybe<NwoCharacter> character_info;
        List<NwoCharacter> character_list;
        List<NwoParty> party_list;
        List<NwoFavoriteMorvaCreateSet> morva_create_set_list;
        Maybe<NwoLendElementCharacter> lend_element_character;
        List<NwoCharacterBase> character_base_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiCharacterBifurcation();

    Request request;
    Response* response = nullptr;
};

struct ApiCharacterLevelup : ApiCore {
    struct Request {
        int32_t target_user_character_id = 0;  // server id of the character
        // Holds whole NwoItem records, so one request can spend several kinds of item at once.
        List<NwoItem> use_item_list;
        bool is_tutorial = false;
    };
    struct Update {
        Maybe<NwoCharacter> character_info;
        List<NwoItem> item_list;
    };
    struct Replace {
        int32_t success_type = 0;  // 0: plain
        // 64 bits wide, unlike the 32-bit progress keys of the player-versus-player requests;
        // storing it in an int32_t could cut it off.
        int64_t tutorial_progress_key = 0;
        int64_t tutorial_progress_key2 = 0;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiCharacterLevelup();

    Request request;
    Response* response = nullptr;
};

// Takes its material in one of two ways. With a character, material_user_character_id holds its id
// and potentialup_type stays 0; with an item, the id stays 0 and the type is set.
struct ApiCharacterPotentialup : ApiCore {
    struct Request {
        int32_t target_user_character_id = 0;    // server id of the character
        int32_t material_user_character_id = 0;  // server id of a material character, else 0
        int32_t potentialup_type = 0;            // type of a material item, else 0
    };
    struct Update {
        Maybe<NwoCharacter> character_info;
        List<NwoCharacter> character_list;
        List<NwoItem> item_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoParty> party_list;
    };
    struct Delete {
        // Has the same name as the record in Update but sits in the opposite section: this
        // character is to be removed, that one refreshed.
        Maybe<NwoCharacter> character_info;
    };
    struct Insert {
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Delete> delete_;
        Maybe<Insert> insert;
    };

    ApiCharacterPotentialup();

    Request request;
    Response* response = nullptr;
};

// Needs only the target's id, so the caller cannot choose what is spent; the changed items come
// back in item_list.
struct ApiCharacterAbilityup : ApiCore {
    struct Request {
        int32_t target_user_character_id = 0;  // server id of the character
    };
    struct Update {
        Maybe<NwoCharacter> character_info;
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiCharacterAbilityup();

    Request request;
    Response* response = nullptr;
};

struct ApiCharacterRarelityup : ApiCore {
    struct Request {
        int32_t target_user_character_id = 0;  // server id of the character
    };
    struct Update {
        Maybe<NwoCharacter> character_info;
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiCharacterRarelityup();

    Request request;
    Response* response = nullptr;
};

// Releases several characters in one request. Parties and items can change along with it, so the
// caller applies Update and Insert as well as Delete.
struct ApiCharacterGoodbye : ApiCore {
    enum : int32_t { ERROR_FAVORITE = 1 };
    struct Request {
        List<int32_t> target_user_character_id_list;  // server ids of the characters to release
    };
    struct Delete {
        // Called character_info_list here but character_list in Update, so removed and changed
        // characters differ in name as well as in section.
        List<NwoCharacter> character_info_list;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoItem> item_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoParty> party_list;
    };
    struct Insert {
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Delete> delete_;
        Maybe<Update> update;
        Maybe<Insert> insert;
    };

    ApiCharacterGoodbye();

    Request request;
    Response* response = nullptr;
};

// Sends no wanted state, only the id, so the caller must read the lock from the returned character
// and not assume it.
struct ApiCharacterChangelock : ApiCore {
    struct Request {
        int32_t target_user_character_id = 0;  // server id of the character
    };
    struct Update {
        Maybe<NwoCharacter> character_info;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiCharacterChangelock();

    Request request;
    Response* response = nullptr;
};

struct ApiCharacterAlreadyread : ApiCore {
    struct Request {
        // Server ids, not base ids: two owned characters with the same base are marked separately.
        List<int32_t> target_user_character_ids;  // server ids of characters whose new mark is cleared
    };
    struct Update {
        List<NwoCharacter> character_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiCharacterAlreadyread();

    Request request;
    Response* response = nullptr;
};

// Works on a base and not on an owned character, so the reply holds NwoCharacterBase records and
// no NwoCharacter.
struct ApiCharacterDisplayeddestinybonus : ApiCore {
    struct Request {
        int32_t character_base_id = 0;
    };
    struct Update {
        List<NwoCharacterBase> character_base_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiCharacterDisplayeddestinybonus();

    Request request;
    Response* response = nullptr;
};

// One base can stand behind several owned characters, so the reply has room for a list of them
// beside the base records and the items.
struct ApiCharacterTypeboost : ApiCore {
    struct Request {
        int32_t character_base_id = 0;
        List<NwoItem> item_list;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiCharacterTypeboost();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
