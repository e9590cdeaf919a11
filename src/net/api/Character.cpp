/*
 * Binds the character requests to their fields, paths and codes. For each type, SECTION lines name
 * the members of the nested structs, REPLY lists the sections of the answer, and ENDPOINT closes
 * the group. Every answer here has an Update section, and some add Replace, Insert or Delete. A
 * member left out of its SECTION is not named anywhere else in this code, so header and list have
 * to change together.
 */
#include "net/api/Character.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiCharacterBifurcation, Request, character_base_id, user_character_id, bifurcation);
SECTION(ApiCharacterBifurcation, Update, character_info, character_list, party_list, morva_create_set_list, lend_element_character,
        character_base_list);
REPLY(ApiCharacterBifurcation, update);
// Keep the code quoted: as a bare number 0901 would not compile, because a leading 0 means octal
// and 9 is no octal digit.
ENDPOINT(ApiCharacterBifurcation, .path = "/api/character/bifurcation", .code = "0901");

SECTION(ApiCharacterLevelup, Request, target_user_character_id, use_item_list, is_tutorial);
SECTION(ApiCharacterLevelup, Update, character_info, item_list);
// Both progress keys are listed although a plain level-up may have no use for them; the request's
// is_tutorial tells the cases apart.
SECTION(ApiCharacterLevelup, Replace, success_type, tutorial_progress_key, tutorial_progress_key2);
REPLY(ApiCharacterLevelup, update, replace);
ENDPOINT(ApiCharacterLevelup, .path = "/api/character/levelup", .code = "0902");

SECTION(ApiCharacterPotentialup, Request, target_user_character_id, material_user_character_id, potentialup_type);
SECTION(ApiCharacterPotentialup, Update, character_info, character_list, item_list, character_base_list, party_list);
SECTION(ApiCharacterPotentialup, Delete, character_info);
SECTION(ApiCharacterPotentialup, Insert, item_list);
// The pair gives the section a name apart from its member: delete is a C++ keyword, so the member
// is called delete_ while the section keeps the name "delete".
REPLY(ApiCharacterPotentialup, update, (delete_, "delete"), insert);
ENDPOINT(ApiCharacterPotentialup, .path = "/api/character/potentialup", .code = "0903");

SECTION(ApiCharacterAbilityup, Request, target_user_character_id);
SECTION(ApiCharacterAbilityup, Update, character_info, item_list);
REPLY(ApiCharacterAbilityup, update);
ENDPOINT(ApiCharacterAbilityup, .path = "/api/character/abilityup", .code = "0904");

SECTION(ApiCharacterRarelityup, Request, target_user_character_id);
SECTION(ApiCharacterRarelityup, Update, character_info, item_list);
REPLY(ApiCharacterRarelityup, update);
ENDPOINT(ApiCharacterRarelityup, .path = "/api/character/rarelityup", .code = "0905");

SECTION(ApiCharacterGoodbye, Request, target_user_character_id_list);
SECTION(ApiCharacterGoodbye, Delete, character_info_list);
SECTION(ApiCharacterGoodbye, Update, character_list, item_list, character_base_list, party_list);
SECTION(ApiCharacterGoodbye, Insert, item_list);
// Delete comes first here but second for ApiCharacterPotentialup; in both cases the order is that
// of the members in Response.
REPLY(ApiCharacterGoodbye, (delete_, "delete"), update, insert);
ENDPOINT(ApiCharacterGoodbye, .path = "/api/character/goodbye", .code = "0906");

SECTION(ApiCharacterChangelock, Request, target_user_character_id);
// The changed character is the whole answer, and the caller learns the new lock state from it.
SECTION(ApiCharacterChangelock, Update, character_info);
REPLY(ApiCharacterChangelock, update);
ENDPOINT(ApiCharacterChangelock, .path = "/api/character/changelock", .code = "0907");

SECTION(ApiCharacterAlreadyread, Request, target_user_character_ids);
SECTION(ApiCharacterAlreadyread, Update, character_list);
REPLY(ApiCharacterAlreadyread, update);
ENDPOINT(ApiCharacterAlreadyread, .path = "/api/character/alreadyread", .code = "0908");

SECTION(ApiCharacterDisplayeddestinybonus, Request, character_base_id);
SECTION(ApiCharacterDisplayeddestinybonus, Update, character_base_list);
REPLY(ApiCharacterDisplayeddestinybonus, update);
ENDPOINT(ApiCharacterDisplayeddestinybonus, .path = "/api/character/displayeddestinybonus", .code = "0909");

SECTION(ApiCharacterTypeboost, Request, character_base_id, item_list);
// Brings full lists, as the request names a character_base_id and not one single character.
SECTION(ApiCharacterTypeboost, Update, character_list, character_base_list, item_list);
REPLY(ApiCharacterTypeboost, update);
ENDPOINT(ApiCharacterTypeboost, .path = "/api/character/typeboost", .code = "0910");

}  // namespace Orvane
