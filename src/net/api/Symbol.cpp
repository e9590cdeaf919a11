/*
 * Describes the symbol calls to the network layer: request fields, reply sections, path and code.
 * The calls fall into two groups, those that make, change or remove the player's symbols, and
 * those that ask guild members for items and give them. Replies describe changes by section, so
 * the caller applies what was deleted, inserted, updated or replaced to its own data. Field and
 * section names follow the header and have to change with it.
 */
#include "net/api/Symbol.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiSymbolCreate, Request, symbol_id);
SECTION(ApiSymbolCreate, Insert, symbol_data, known_symbol_id);
SECTION(ApiSymbolCreate, Update, after_item_list);
REPLY(ApiSymbolCreate, insert, update);
// The code is text, so its leading zero is kept; as a bare number, 0801 would not even compile,
// since 8 is not an octal digit.
ENDPOINT(ApiSymbolCreate, .path = "/api/symbol/create", .code = "0801");

SECTION(ApiSymbolBuild, Request, user_symbol_id, is_overwrite_bonus, is_tutorial);
SECTION(ApiSymbolBuild, Update, symbol_data, after_item_list);
SECTION(ApiSymbolBuild, Replace, tutorial_progress_key, tutorial_progress_key2);
REPLY(ApiSymbolBuild, update, replace);
ENDPOINT(ApiSymbolBuild, .path = "/api/symbol/build", .code = "0802");

SECTION(ApiSymbolDisassembly, Request, user_symbol_id_list);
SECTION(ApiSymbolDisassembly, Delete, user_symbol_id_list);
SECTION(ApiSymbolDisassembly, Insert, after_item_list);
SECTION(ApiSymbolDisassembly, Update, after_item_list, party_list, lend_character_list);
// delete is a C++ keyword, so the member is delete_ and the plain word is given beside it. The
// inner parentheses keep the pair together as one macro argument; without them the comma would
// split it in two.
REPLY(ApiSymbolDisassembly, (delete_, "delete"), insert, update);
ENDPOINT(ApiSymbolDisassembly, .path = "/api/symbol/disassembly", .code = "0803");

SECTION(ApiSymbolLock, Request, user_symbol_id, is_lock);
SECTION(ApiSymbolLock, Update, symbol_data);
REPLY(ApiSymbolLock, update);
ENDPOINT(ApiSymbolLock, .path = "/api/symbol/lock", .code = "0804");

SECTION(ApiSymbolSale, Request, user_symbol_id_list);
SECTION(ApiSymbolSale, Delete, user_symbol_id_list);
SECTION(ApiSymbolSale, Insert, after_item_list);
// Same sections and fields as ApiSymbolDisassembly, so a change to how removed symbols are
// reported belongs in both.
SECTION(ApiSymbolSale, Update, after_item_list, party_list, lend_character_list);
REPLY(ApiSymbolSale, (delete_, "delete"), insert, update);
ENDPOINT(ApiSymbolSale, .path = "/api/symbol/sale", .code = "0805");

SECTION(ApiSymbolMyrecruit, Replace, recruit_limit, my_recruit_list);
REPLY(ApiSymbolMyrecruit, replace);
ENDPOINT(ApiSymbolMyrecruit, .path = "/api/symbol/myrecruit", .code = "0806");

SECTION(ApiSymbolOtherrecruit, Replace, other_recruit_list);
REPLY(ApiSymbolOtherrecruit, replace);
ENDPOINT(ApiSymbolOtherrecruit, .path = "/api/symbol/otherrecruit", .code = "0807");

SECTION(ApiSymbolRecruit, Request, item_id);
// Repeats the fields of ApiSymbolMyrecruit, so the player's own list is renewed by this reply
// without a second call.
SECTION(ApiSymbolRecruit, Replace, recruit_limit, my_recruit_list);
REPLY(ApiSymbolRecruit, replace);
ENDPOINT(ApiSymbolRecruit, .path = "/api/symbol/recruit", .code = "0808");

SECTION(ApiSymbolTransfer, Request, recruit_id, num);
SECTION(ApiSymbolTransfer, Insert, item_list);
SECTION(ApiSymbolTransfer, Update, item_list);
SECTION(ApiSymbolTransfer, Replace, other_recruit_list, symbol_transfer_count);
REPLY(ApiSymbolTransfer, insert, update, replace);
ENDPOINT(ApiSymbolTransfer, .path = "/api/symbol/transfer", .code = "0809");

SECTION(ApiSymbolHistory, Request, page_no);
SECTION(ApiSymbolHistory, Replace, history_count, history_list);
REPLY(ApiSymbolHistory, replace);
ENDPOINT(ApiSymbolHistory, .path = "/api/symbol/history", .code = "0810");

SECTION(ApiSymbolConfirmed, Request, user_symbol_ids);
SECTION(ApiSymbolConfirmed, Replace, symbol_list);
REPLY(ApiSymbolConfirmed, replace);
ENDPOINT(ApiSymbolConfirmed, .path = "/api/symbol/confirmed", .code = "0811");

SECTION(ApiSymbolCreationlist, Replace, can_creation_symbols);
REPLY(ApiSymbolCreationlist, replace);
// Takes no request fields, and the one reply field is a list of ids rather than records.
ENDPOINT(ApiSymbolCreationlist, .path = "/api/symbol/creationlist", .code = "0812");

}  // namespace Orvane
