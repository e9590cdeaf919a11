/*
 * Binds the development requests to their field names, URL paths and four-digit codes. SECTION
 * names the members of one nested struct, REPLY lists the sections of the answer, and ENDPOINT
 * gives the path and code. Members are written out by name, so one added in the header has to be
 * added to its SECTION as well.
 */
#include "net/api/AntDebug.h"

#include "net/Endpoint.h"

namespace Orvane {

// The path follows the type name in lower case: ApiAntdebugBattlereset becomes
// antdebug/battlereset.
ENDPOINT(ApiAntdebugBattlereset, .path = "/debug/api/antdebug/battlereset", .code = "2601");

SECTION(ApiAntdebugScorereset, Request, event_id);
SECTION(ApiAntdebugScorereset, Update, user_data, User_event_info, User_ranking_reward);
REPLY(ApiAntdebugScorereset, update);
// The one endpoint here that passes changesPlayer = false, even though its reply has an Update
// section.
ENDPOINT(ApiAntdebugScorereset, .path = "/debug/api/antdebug/scorereset", .code = "2602", .changesPlayer = false);

SECTION(ApiAntdebugBattleinfo, Replace, party_member, enemy_party_member, use_bonus_card_index, high_adjusted_value, low_adjusted_value,
        correction_value, search_strength_value);
REPLY(ApiAntdebugBattleinfo, replace);
ENDPOINT(ApiAntdebugBattleinfo, .path = "/debug/api/antdebug/battleinfo", .code = "2603");

SECTION(ApiAntdebugBonuscardselect, Request, bonus_card_id, specified_type);
// Has no REPLY, because its Response is plain ResponseCore without sections to list.
ENDPOINT(ApiAntdebugBonuscardselect, .path = "/debug/api/antdebug/bonuscardselect", .code = "2604");

SECTION(ApiAntdebugTutorialskip, Insert, item_list);
SECTION(ApiAntdebugTutorialskip, Update, item_list);
SECTION(ApiAntdebugTutorialskip, Replace, ant_tutorial_progress_key);
REPLY(ApiAntdebugTutorialskip, insert, update, replace);
ENDPOINT(ApiAntdebugTutorialskip, .path = "/debug/api/antdebug/tutorialskip", .code = "2605");

SECTION(ApiAntdebugCorrectionflag, Request, correction_flag);
ENDPOINT(ApiAntdebugCorrectionflag, .path = "/debug/api/antdebug/correctionflag", .code = "2606");

ENDPOINT(ApiAntdebugRecoverycountreset, .path = "/debug/api/antdebug/recoverycountreset", .code = "2607");

SECTION(ApiAntdebugStaminaconsumptioninvalidflag, Replace, stamina_consumption_invalid_flag);
REPLY(ApiAntdebugStaminaconsumptioninvalidflag, replace);
ENDPOINT(ApiAntdebugStaminaconsumptioninvalidflag, .path = "/debug/api/antdebug/staminaconsumptioninvalidflag", .code = "2608");

SECTION(ApiAntdebugGetpresetlist, Replace, preset_list);
REPLY(ApiAntdebugGetpresetlist, replace);
ENDPOINT(ApiAntdebugGetpresetlist, .path = "/debug/api/antdebug/getpresetlist", .code = "2609");

SECTION(ApiAntdebugMatchingreservation, Request, select_preset_id, enemy_preset_id);
ENDPOINT(ApiAntdebugMatchingreservation, .path = "/debug/api/antdebug/matchingreservation", .code = "2610");

SECTION(ApiTestantGetlist, Replace, preset_list);
REPLY(ApiTestantGetlist, replace);
// The path starts with /api/ instead of /debug/api/, and the code leaves the 26xx run used above.
ENDPOINT(ApiTestantGetlist, .path = "/api/testant/getlist", .code = "9901");

SECTION(ApiTestantBattlestart, Request, own_preset_id, enemy_preset_id);
SECTION(ApiTestantBattlestart, Replace, own_party, enemy_party);
REPLY(ApiTestantBattlestart, replace);
ENDPOINT(ApiTestantBattlestart, .path = "/api/testant/battlestart", .code = "9902");

}  // namespace Orvane
