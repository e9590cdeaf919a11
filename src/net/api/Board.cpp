/*
 * Binds the board mission requests to their fields, paths and codes. Only ApiBoardCurrentinfo has
 * a REPLY, since the other two answer with plain ResponseCore.
 */
#include "net/api/Board.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiBoardCurrentinfo, Request, board_type);
// The mission list is named both here and in Replace, so each section needs its own line.
SECTION(ApiBoardCurrentinfo, Update, board_mission_list, item_list, character_list, character_base_list);
SECTION(ApiBoardCurrentinfo, Insert, item_list, character_list, character_base_list, known_character_id_list, symbol_list,
        known_symbol_id_list);
SECTION(ApiBoardCurrentinfo, Replace, board_mission_list);
REPLY(ApiBoardCurrentinfo, update, insert, replace);
ENDPOINT(ApiBoardCurrentinfo, .path = "/api/board/currentinfo", .code = "2801");

SECTION(ApiBoardConfirmed, Request, board_mission_ids);
ENDPOINT(ApiBoardConfirmed, .path = "/api/board/confirmed", .code = "2802");

SECTION(ApiBoardHiddenrelease, Request, board_mission_ids);
ENDPOINT(ApiBoardHiddenrelease, .path = "/api/board/hiddenrelease", .code = "2803");

}  // namespace Orvane
