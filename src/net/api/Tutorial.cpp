/*
 * Binds the tutorial progress call to its path and code, with a reply that can hold a replace and
 * an insert section.
 */
#include "net/api/Tutorial.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiTutorialProgress, Request, progress_id, scenario_condition_id, skip_flag);
SECTION(ApiTutorialProgress, Replace, tutorial_progress_key, tutorial_progress_key2);
SECTION(ApiTutorialProgress, Insert, release_id_list);
REPLY(ApiTutorialProgress, replace, insert);
ENDPOINT(ApiTutorialProgress, .path = "/api/tutorial/progress", .code = "2101");

}  // namespace Orvane
