/*
 * Ties the five friend requests to their server endpoints. For each request type, SECTION names
 * the fields of one nested struct, REPLY names the groups its Response can carry, and ENDPOINT
 * gives the path and code. The macros see just the names listed here, so a field added to a struct
 * in the header has to be added to its SECTION as well.
 */
#include "net/api/Friend.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiFriendGetfollowlist, Request, page_number);
SECTION(ApiFriendGetfollowlist, Replace, follow_list, follow_count);
REPLY(ApiFriendGetfollowlist, replace);
// The code is text, which keeps the leading zero; as a number literal, 0701 would be octal and
// mean 449.
ENDPOINT(ApiFriendGetfollowlist, .path = "/api/friend/getfollowlist", .code = "0701");

SECTION(ApiFriendGetfollowerlist, Request, page_number);
SECTION(ApiFriendGetfollowerlist, Replace, follower_list, follower_count);
REPLY(ApiFriendGetfollowerlist, replace);
ENDPOINT(ApiFriendGetfollowerlist, .path = "/api/friend/getfollowerlist", .code = "0702");

SECTION(ApiFriendSearch, Request, profile_id);
SECTION(ApiFriendSearch, Replace, profile_data);
REPLY(ApiFriendSearch, replace);
ENDPOINT(ApiFriendSearch, .path = "/api/friend/search", .code = "0703");

SECTION(ApiFriendFollow, Request, profile_id);
SECTION(ApiFriendFollow, Replace, profile_data, follow_count);
SECTION(ApiFriendFollow, Update, guild_list);
REPLY(ApiFriendFollow, replace, update);
ENDPOINT(ApiFriendFollow, .path = "/api/friend/follow", .code = "0704");

SECTION(ApiFriendRemove, Request, profile_id);
SECTION(ApiFriendRemove, Replace, profile_data, follow_count);
REPLY(ApiFriendRemove, replace);
ENDPOINT(ApiFriendRemove, .path = "/api/friend/remove", .code = "0705");

}  // namespace Orvane
