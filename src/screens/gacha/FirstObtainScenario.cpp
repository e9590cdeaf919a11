/*
 * Gathers the stories of newly obtained characters from all results, then plays them one after
 * another as a coroutine that waits frame by frame until the current one has ended.
 */
#include "screens/gacha/FirstObtainScenario.h"

#include "core/Global.h"
#include "core/Ordered.h"
#include "core/Promised.h"
#include "data/Enumerations.h"
#include "net/records/Unit.h"
#include "story/ScenarioPlayer.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane {

Steps PlayFirstObtainScenarios(std::vector<GachaResultData> results) {
    // A set, so two prizes that lead to the same story add it once. An `eventId` of 0 means no
    // story.
    OrderedSet<uint32_t> stories;
    for (const GachaResultData& result : results)
        for (const PrizeData& prize : result.prizes)
            if (prize.character && prize.isNew)
                if (const uint32_t story = RowOrEmpty(Accessor::Character, uint32_t(prize.character->char_id)).eventId) stories.Add(story);
    for (uint32_t story : stories) {
        auto isPlaying = std::make_shared<bool>(true);
        // Also when the story is given up.
        const auto ended = Promised(isPlaying, [playing = isPlaying.get()] { *playing = false; });
        // A story that does not start is passed over, and the loop goes on to the next without
        // waiting.
        if (!Global::scenarioPlayer().PlayOnCurrentScene(story, PlayTiming::Gacha, true, {.owner = isPlaying, .end = ended})) continue;
        while (*isPlaying) co_yield nextFrame;
    }
}

}  // namespace Orvane
