/*
 * Binds the four present calls to their paths and codes and lists their message members from
 * Present.h. List and history only fetch, receive sends ids and gets three kinds of change back,
 * and confirmed sends ids and gets no sections.
 */
#include "net/api/Present.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiPresentList, Replace, present_list);
REPLY(ApiPresentList, replace);
ENDPOINT(ApiPresentList, .path = "/api/present/list", .code = "1201");

SECTION(ApiPresentReceive, Request, target_present_ids, offset_present_id);
SECTION(ApiPresentReceive, Insert, present_list, character_list, character_base_list, symbol_list, item_list, known_character_id_list,
        known_symbol_id_list, insert_present_history_list, stamp_id_list, zenbel_list);
SECTION(ApiPresentReceive, Update, character_list, character_base_list, item_list);
SECTION(ApiPresentReceive, Delete, present_list);
// delete is a C++ keyword and cannot name a member, so the member is delete_ and the pair gives
// the section its real name, "delete".
REPLY(ApiPresentReceive, insert, update, (delete_, "delete"));
ENDPOINT(ApiPresentReceive, .path = "/api/present/receive", .code = "1202");

SECTION(ApiPresentHistory, Replace, present_history_list);
REPLY(ApiPresentHistory, replace);
ENDPOINT(ApiPresentHistory, .path = "/api/present/history", .code = "1203");

SECTION(ApiPresentConfirmed, Request, target_present_ids);
ENDPOINT(ApiPresentConfirmed, .path = "/api/present/confirmed", .code = "1204");

}  // namespace Orvane
