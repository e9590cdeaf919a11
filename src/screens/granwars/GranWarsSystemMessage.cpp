#include "screens/granwars/GranWarsSystemMessage.h"

#include "core/Json.h"

namespace Orvane {

RECORD(GranWarsSystemMessageData, category, priority, effectType, roundNumber, teamId, teamMemberId, postedTeamId, postedTeamMember,
       effectTimeLimit, partyStatus, point, morvaStatus, mainCorePoint, subLawCorePoint, subChaosCorePoint, forceNumber, suppressedPoint);

GranWarsSystemMessageData::GranWarsSystemMessageData(const NwoGranWarsEffectData& effect)
    : effectType(int32_t(effect.effect_type)),
      partyStatus(int32_t(effect.status)),
      morvaStatus(int32_t(effect.status)),
      point(int32_t(effect.party_point)),
      mainCorePoint(int32_t(effect.main_core_point)),
      subLawCorePoint(int32_t(effect.sub_law_core_point)),
      subChaosCorePoint(int32_t(effect.sub_chaos_core_point)),
      suppressedPoint(int32_t(effect.suppressed_point)) {}

std::optional<GranWarsSystemMessageData> GranWarsSystemMessageData::Read(const std::string& json) {
    auto message = JsonMapper::ToObject<GranWarsSystemMessageData>(json);
    if (!message) return {};
    for (int32_t* points :
         {&message->point, &message->mainCorePoint, &message->subLawCorePoint, &message->subChaosCorePoint, &message->suppressedPoint})
        *points = std::clamp(*points, 0, 1000);
    if (message->partyStatus > int32_t(PartyStatus::AllDestroyed) || message->partyStatus < 0) message->partyStatus = 0;
    if (message->morvaStatus > int32_t(MorwaStatus::MainCoreDestroyed) || message->morvaStatus < 0) message->morvaStatus = 0;
    return message;
}

int32_t GranWarsSystemMessageData::GetAllPoint() const {
    return point + mainCorePoint + subLawCorePoint + subChaosCorePoint + suppressedPoint;
}

bool GranWarsSystemMessageData::IsSuppression() const {
    return effectType == int32_t(SystemMessageEffectType::MorvaDestroyAndSuppression) ||
           effectType == int32_t(SystemMessageEffectType::PartyDestroyAndSuppression);
}

void GranWarsSystemMessageData::Apply(GranWarsPlayerData& player) const {
    auto lose = [](uint32_t& left, int32_t points) { left -= std::min(left, uint32_t(std::max(points, 0))); };
    player.battleFinishTime = effectType == int32_t(SystemMessageEffectType::BattleStart) ? effectTimeLimit : 0;
    if (player.isMorwa) {
        if (morvaStatus) player.morvaStatus = MorwaStatus(morvaStatus);
        lose(player.mainCoreRemainPoint, mainCorePoint);
        lose(player.lawCoreRemainPoint, subLawCorePoint);
        lose(player.chaosCoreRemainPoint, subChaosCorePoint);
    } else {
        if (partyStatus) player.partyStatus = PartyStatus(partyStatus);
        lose(player.partyRemainPoint, point);
    }
}

}  // namespace Orvane
