/*
 * Copies the server's reply about the league into values that screens can keep, and holds the
 * rules for results still to be told and for campaign bonuses.
 */
#include "screens/rod/RodInfo.h"

#include "core/Global.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/PlayerStatus.h"
#include "data/Temporary.h"
#include "tables/System.h"

namespace Orvane {

RodInfo::RodInfo(const ApiRodEventinfo::Replace& reply)
    : eventInfo(reply.event_info),
      partyInfo(reply.party_info),
      guildInfo(reply.guild_info),
      opponentGuildInfo(reply.opponent_guild_info),
      bannerList(reply.banner_list),
      rewardResult(reply.reward_result),
      previousScheduleId(reply.previous_schedule_id),
      battleRetired(reply.is_retired),
      specialCharacterIds(reply.special_character_base_id_list),
      exposeDate(reply.special_character_expose_date),
      seasonBattleIndividualPoint(int32_t(reply.season_battle_individual_point)),
      seasonBattleGuildPoint(int32_t(reply.season_battle_guild_point)),
      seasonBattleIndividualRewardList(reply.rod_season_battle_individual_reward),
      seasonBattleGuildRewardList(reply.rod_season_battle_guild_reward),
      seasonBattleRankingExist(reply.season_ranking_exist) {
    // A reply without a change leaves the saved flag alone, so an earlier change that has not been
    // told yet is not lost.
    if (!reply.bonus_set_changed) return;
    Data::LocalSave::SetBool(Data::LocalSaveKey::BonusSetChanged, true);
    Data::LocalSave::Save();
}

// A missing guild or member list keeps the last count instead of setting it to 0.
void RodInfo::UpdateGuild(const Maybe<NwoRodGuild>& guild) {
    if (guild.present && guild.guild_member_list != nullptr) memberCount = guild.guild_member_list.size();
}

// Results count as the same by schedule_id, so a reply that repeats one still waiting adds
// nothing.
void KeepRodResult(const Maybe<NwoRodRewardResult>& result) {
    auto& untold = Global::localData().temporary->untoldRodResults;
    const auto isSame = [&](const auto& known) { return known->result.schedule_id == result.result.schedule_id; };
    if (result.present && std::ranges::none_of(untold, isSame)) untold.push_back(std::make_shared<NwoRodRewardResult>(result));
}

// The order of the campaigns decides, not that of `effects`, and nothing is added up: with 500 and
// then 200 the answer is 500, which is 50 percent.
int32_t GetRodCampaign(std::initializer_list<uint32_t> effects) {
    for (const NwoBoostInfo& campaign : Singleton<Data::PlayerStatus>::Instance().boostInfoList)
        if (campaign.boost_category == ENUMERATION::BoostCategoryRod)
            for (const NwoBoostEffect& effect : campaign.boost_effect_list)
                if (std::ranges::count(effects, uint32_t(effect.boost_effect_category)) > 0) return effect.magnification;
    return 0;
}

}  // namespace Orvane
