// Progress of the tutorial.
#pragma once

#include "net/ApiCore.h"

namespace Orvane {

struct ApiTutorialProgress : ApiCore {
    struct Request {
        uint32_t progress_id = 0;
        uint32_t scenario_condition_id = 0;  // of the skipped scenario, else 0
        // The default 0 is neither of the two values, so the caller has to set this each time.
        // 4294967295 is the largest uint32_t.
        uint32_t skip_flag = 0;              // 1 skipped, else 4294967295
    };
    struct Replace {
        int64_t tutorial_progress_key = 0;
        int64_t tutorial_progress_key2 = 0;
    };
    struct Insert {
        // Comes in its own section, so a reply can bring ids without keys, or keys without ids.
        List<int32_t> release_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Insert> insert;
    };

    ApiTutorialProgress();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
