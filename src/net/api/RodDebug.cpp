/*
 * Gives four debug battle calls their path and code, and lists the fields of each request and
 * reply section by name. Three calls also name the sections of their reply in a REPLY line. The
 * names must stay in step with the structs in the header, so renaming or adding a field means
 * editing both.
 */
#include "net/api/RodDebug.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiRoddebugBattlestart, Request, own_preset_id, own_bonus_id, enemy_preset_id, enemy_bonus_id);
SECTION(ApiRoddebugBattlestart, Replace, own_party, enemy_party);
REPLY(ApiRoddebugBattlestart, replace);
ENDPOINT(ApiRoddebugBattlestart, .path = "/debug/api/roddebug/battlestart", .code = "3001");

SECTION(ApiRoddebugRodpresetlist, Replace, preset_list);
REPLY(ApiRoddebugRodpresetlist, replace);
ENDPOINT(ApiRoddebugRodpresetlist, .path = "/debug/api/roddebug/rodpresetlist", .code = "3002");

SECTION(ApiRoddebugRodpresetbattlestart, Request, own_preset_id, own_bonus_id, opponent_preset_id, opponent_bonus_id, use_battle_data);
SECTION(ApiRoddebugRodpresetbattlestart, Replace, own_party, enemy_party);
REPLY(ApiRoddebugRodpresetbattlestart, replace);
ENDPOINT(ApiRoddebugRodpresetbattlestart, .path = "/debug/api/roddebug/rodpresetbattlestart", .code = "3003");

// No REPLY line follows, because this call's Response is the bare ResponseCore, which adds no
// sections.
SECTION(ApiRoddebugRodpresetbattlefinish, Request, opponent_preset_id, log);
ENDPOINT(ApiRoddebugRodpresetbattlefinish, .path = "/debug/api/roddebug/rodpresetbattlefinish", .code = "3004");

}  // namespace Orvane
