/*
 * Binds the four party calls to their paths and codes and lists the members of their request and
 * reply sections from Party.h. Set and restore answer with an update section, setuse and
 * userateranking with a replace section, and no call here has both. The member lists must stay in
 * step with the header.
 */
#include "net/api/Party.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiPartySet, Request, party_no, side_priority, update_party_info, dissolution, remove_member_index_list);
SECTION(ApiPartySet, Update, party_info);
REPLY(ApiPartySet, update);
ENDPOINT(ApiPartySet, .path = "/api/party/set", .code = "0301");

SECTION(ApiPartySetuse, Request, party_no, use);
// All three party numbers come back whichever single use was changed.
SECTION(ApiPartySetuse, Replace, using_party_number_quest, using_party_number_raid, using_party_number_ant);
REPLY(ApiPartySetuse, replace);
ENDPOINT(ApiPartySetuse, .path = "/api/party/setuse", .code = "0302");

SECTION(ApiPartyUserateranking, Request, ranking_type, ranking_id);
SECTION(ApiPartyUserateranking, Replace, use_rate_ranking_set);
REPLY(ApiPartyUserateranking, replace);
ENDPOINT(ApiPartyUserateranking, .path = "/api/party/userateranking", .code = "0303");

SECTION(ApiPartyRestore, Request, party_no);
SECTION(ApiPartyRestore, Update, party_list, character_list, morva_create_set_list, lend_element_character_list, character_base_list);
REPLY(ApiPartyRestore, update);
ENDPOINT(ApiPartyRestore, .path = "/api/party/restore", .code = "0304");

}  // namespace Orvane
