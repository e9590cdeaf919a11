/*
 * Ties the Zenbel request and response structs to their server routes through macros, with no
 * logic of its own. For each call, SECTION names the fields of one nested struct, REPLY names the
 * sections its Response holds, and ENDPOINT gives the path and code. A caller fills the request
 * where the call has one, then reads the reply through the response pointer, section by section.
 * The macros see just the names listed here, so a member added in the header has to be added to
 * its list as well.
 */
#include "net/api/Zenbel.h"

#include "net/Endpoint.h"

namespace Orvane {

// There is no Request section for this call or for updateinfo, because neither struct declares any
// parameters to send.
SECTION(ApiZenbelGetroominfo, Update, update_zenbel_list, party_list);
SECTION(ApiZenbelGetroominfo, Replace, zenbel_room, growth_result_list, zenbel_progress_id);
REPLY(ApiZenbelGetroominfo, update, replace);
// The codes 2701 to 2713 are taken in block order, so a further call needs a number outside that
// run.
ENDPOINT(ApiZenbelGetroominfo, .path = "/api/zenbel/getroominfo", .code = "2701");

SECTION(ApiZenbelUpdateinfo, Update, update_zenbel_list, update_zenbel_room, party_list);
SECTION(ApiZenbelUpdateinfo, Replace, growth_result_list, vip_update);
REPLY(ApiZenbelUpdateinfo, update, replace);
// Both version switches are turned off here and for setzenbelslot, while the other endpoints leave
// them at their defaults. The arguments are written as designated initialisers, which C++ accepts
// only in declaration order, so new ones can't be put in at will.
ENDPOINT(ApiZenbelUpdateinfo, .path = "/api/zenbel/updateinfo", .code = "2702", .appVersion = false, .resVersion = false);

SECTION(ApiZenbelSetzenbelslot, Request, slot_data);
SECTION(ApiZenbelSetzenbelslot, Update, update_zenbel_room, update_zenbel_list, party_list);
SECTION(ApiZenbelSetzenbelslot, Replace, zenbel_progress_id, vip_update, growth_result_list);
REPLY(ApiZenbelSetzenbelslot, update, replace);
ENDPOINT(ApiZenbelSetzenbelslot, .path = "/api/zenbel/setzenbelslot", .code = "2703", .appVersion = false, .resVersion = false);

SECTION(ApiZenbelUsegrowthmeteritem, Request, use_item_list);
// The room is listed as zenbel_room here but as update_zenbel_room in the two calls above, so
// these lists can't be copied from one call to another.
SECTION(ApiZenbelUsegrowthmeteritem, Update, zenbel_room, item_list, update_zenbel_list, party_list);
SECTION(ApiZenbelUsegrowthmeteritem, Replace, zenbel_progress_id, vip_update, growth_result_list);
REPLY(ApiZenbelUsegrowthmeteritem, update, replace);
ENDPOINT(ApiZenbelUsegrowthmeteritem, .path = "/api/zenbel/usegrowthmeteritem", .code = "2704");

SECTION(ApiZenbelAllocateskillpoint, Request, target_zenbel_id, attack_point, defense_point, agility_point, special_point);
SECTION(ApiZenbelAllocateskillpoint, Update, update_zenbel, party_list);
REPLY(ApiZenbelAllocateskillpoint, update);
ENDPOINT(ApiZenbelAllocateskillpoint, .path = "/api/zenbel/allocateskillpoint", .code = "2705");

SECTION(ApiZenbelSetability, Request, target_zenbel_id, ability_list, set_item_list);
SECTION(ApiZenbelSetability, Update, update_zenbel, party_list);
REPLY(ApiZenbelSetability, update);
ENDPOINT(ApiZenbelSetability, .path = "/api/zenbel/setability", .code = "2706");

SECTION(ApiZenbelLevellimitup, Request, target_zenbel_id, use_item_list);
SECTION(ApiZenbelLevellimitup, Update, update_zenbel, item_list, party_list);
REPLY(ApiZenbelLevellimitup, update);
ENDPOINT(ApiZenbelLevellimitup, .path = "/api/zenbel/levellimitup", .code = "2707");

SECTION(ApiZenbelSetzenbelname, Request, target_zenbel_id, name);
SECTION(ApiZenbelSetzenbelname, Update, update_zenbel);
REPLY(ApiZenbelSetzenbelname, update);
ENDPOINT(ApiZenbelSetzenbelname, .path = "/api/zenbel/setzenbelname", .code = "2708");

SECTION(ApiZenbelTutorialprogress, Request, zenbel_progress_id);
SECTION(ApiZenbelTutorialprogress, Replace, zenbel_progress_id);
SECTION(ApiZenbelTutorialprogress, Insert, insert_zenbel_list, insert_item_list);
SECTION(ApiZenbelTutorialprogress, Update, update_item_list);
// This is the one call here with three sections, and update_item_list and insert_item_list reach
// the caller in separate ones.
REPLY(ApiZenbelTutorialprogress, replace, insert, update);
ENDPOINT(ApiZenbelTutorialprogress, .path = "/api/zenbel/tutorialprogress", .code = "2709");

SECTION(ApiZenbelBuyenegummy, Request, item_id, num);
SECTION(ApiZenbelBuyenegummy, Insert, item_list);
// The name item_list stands in both Insert and Update, so only the section tells the two lists
// apart.
SECTION(ApiZenbelBuyenegummy, Update, item_list);
REPLY(ApiZenbelBuyenegummy, insert, update);
ENDPOINT(ApiZenbelBuyenegummy, .path = "/api/zenbel/buyenegummy", .code = "2710");

SECTION(ApiZenbelResetskillpoint, Request, target_zenbel_id);
SECTION(ApiZenbelResetskillpoint, Update, update_zenbel, party_list);
REPLY(ApiZenbelResetskillpoint, update);
ENDPOINT(ApiZenbelResetskillpoint, .path = "/api/zenbel/resetskillpoint", .code = "2711");

SECTION(ApiZenbelAlreadyread, Request, target_zenbel_ids);
// The list is called zenbel_list here, without the update_ prefix that the other unit lists and
// single units in Update sections carry.
SECTION(ApiZenbelAlreadyread, Update, zenbel_list);
REPLY(ApiZenbelAlreadyread, update);
ENDPOINT(ApiZenbelAlreadyread, .path = "/api/zenbel/alreadyread", .code = "2712");

SECTION(ApiZenbelAlreadyreadability, Request, target_zenbel_id);
SECTION(ApiZenbelAlreadyreadability, Update, update_zenbel);
REPLY(ApiZenbelAlreadyreadability, update);
ENDPOINT(ApiZenbelAlreadyreadability, .path = "/api/zenbel/alreadyreadability", .code = "2713");

}  // namespace Orvane
