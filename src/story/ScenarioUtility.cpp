/*
 * Finds a quest's story ids by reading its event list and checking each id against its condition
 * row. The list without zeros is built first, the search by timing and wave filters it, and the
 * list for replays repeats that search once per timing. Nothing is kept between calls, and only
 * the hero lookup depends on the player's profile.
 */
#include "story/ScenarioUtility.h"

#include "data/Enumerations.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenario.h"

namespace Orvane::ScenarioUtility {

bool IsValidId(uint32_t scenarioId) { return scenarioId != 0 && Accessor::ScenarioCondition.HasUIDRecord(scenarioId); }

std::vector<uint32_t> GetScenarioIdListInQuest(uint32_t questId) {
    std::vector<uint32_t> ids;
    for (uint32_t id : RowOrEmpty(Accessor::Quest, questId).eventId)
        if (id) ids.push_back(id);
    return ids;
}

uint32_t GetPlayableScenarioIdInQuest(uint32_t questId, PlayTiming timing, int32_t waveCount) {
    for (uint32_t id : GetScenarioIdListInQuest(questId)) {
        const SCENARIOCONDITION* story = Accessor::ScenarioCondition.Find(id);
        // The first fit in the quest's own order wins. With waveCount -1 a row of any wave fits;
        // with 2 only a row whose waveCount is 2.
        if (story && story->timing == int(timing) && (waveCount == NotBattleTiming || story->waveCount == waveCount)) return id;
    }
    return 0;
}

std::vector<uint32_t> GetRecollectionScenarioIdListInQuest(uint32_t questId) {
    std::vector<uint32_t> ids;
    for (PlayTiming timing : {PlayTiming::StartQuest, PlayTiming::FinishQuest, PlayTiming::ScenarioOnly}) {
        // A quest whose battleType is not 0 gives at most two ids, start before finish.
        if (timing == PlayTiming::ScenarioOnly && RowOrEmpty(Accessor::Quest, questId).battleType != 0) continue;
        if (const uint32_t id = GetPlayableScenarioIdInQuest(questId, timing)) ids.push_back(id);
    }
    return ids;
}

uint32_t GetHeroActorId(uint32_t baseActorId) {
    using Actor = SCENARIOCHARACTER;
    constexpr uint32_t Pairs[][2] = {{Actor::EP2_Hero, Actor::EP2_Heroine},
                                     {Actor::EP2_Hero_newyear, Actor::EP2_Heroine_newyear},
                                     {Actor::EP2_Hero_law, Actor::EP2_Heroine_law},
                                     {Actor::EP2_Hero_chaos, Actor::EP2_Heroine_chaos}};
    const auto& profile = GlobalData::Instance().user_profile;
    for (const auto& [hero, heroine] : Pairs)
        if (profile != nullptr && (baseActorId == hero || baseActorId == heroine)) return profile.gender == 1 ? hero : heroine;
    return baseActorId;
}

}  // namespace Orvane::ScenarioUtility
