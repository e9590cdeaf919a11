/*
 * Carries server replies over into the singletons that hold the player's state: `LocalData` with
 * its temporary part, `QuestList`, `PlayerStatus` and `DataSupportUser`. The login reply touches
 * the most of them, and there the quests must be applied before the tips are updated. The home
 * notice and polling replies are ignored when they bring nothing. The login, quest and support
 * list functions use the response at once, so they may be called only when there is one.
 */
#include "data/LoginData.h"

#include "core/Advertise.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/DataSupportUser.h"
#include "data/ErrorReport.h"
#include "data/LocalData.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "data/TipsContainer.h"
#include "net/GlobalData.h"
#include "net/api/Home.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/User.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"

namespace Orvane::Global {

using Data::PlayerStatus;
using Data::QuestList;

void ApplyLocalDataByApiUserLogin(const ApiUserLogin& api) {
    const ApiUserLogin::Replace& reply = api.response->replace;
    Data::LocalData& local = Data::LocalData::Instance();
    if (reply.user_data.present) local.ApplyUserData(reply.user_data);
    local.ApplyPartiesByNetworkPartyList(reply.party_list);
    local.ApplyLendResultList(reply.lend_result_list, true);
    // A null list leaves the earlier rewards in place, unlike `symbolTransferCount` below, where
    // null turns into five zeros.
    if (reply.bond_reward_list != nullptr) local.bondRewardList = reply.bond_reward_list;
    local.ApplyLoginBonusList(reply.login_bonus_list, true);
    local.ApplyNwoFavoriteMorvaCreateSet(reply.morva_create_set_list);
    local.isSetSkyledgeUuid = reply.is_set_skyledge_uuid;
    local.canResumesBattle = reply.resume_battle;
    local.isSuspendedBattle = reply.suspend_battle;
    local.isShopAgeAuthentication = reply.is_shop_age_authentication;
    local.symbolTransferCount = reply.symbol_transfer_count;
    if (local.symbolTransferCount == nullptr) local.symbolTransferCount = {0, 0, 0, 0, 0};

    Data::Temporary& temporary = *local.temporary;
    // Emptied first, so promotions from an earlier login do not linger when this reply has none.
    // `isPlayCharacterPromation` goes back to false only together with a new list.
    temporary.characterPromotionList = {};
    if (reply.character_promotion_list != nullptr) {
        temporary.characterPromotionList =
            std::vector<Data::CharacterPromotion>(reply.character_promotion_list.begin(), reply.character_promotion_list.end());
        temporary.isPlayCharacterPromation = false;
    }

    QuestList& quests = Singleton<QuestList>::Instance();
    quests.MargeQuestInfo();
    quests.ApplyNwoQuestInfo(reply.quest_list);
    if (reply.check_chapter_id_list != nullptr) quests.shownChapterTitleList = reply.check_chapter_id_list;
    if (TipsContainer* tips = transitionController().tipsContainer.get()) tips->Update();  // some depend on the quests

    Singleton<PlayerStatus>::Instance().MergeReleasesAtLogin(reply.newly_added_release_id_list, reply.newly_added_level_release_id_list);
    // The guilds come inside the profile, so a reply without one leaves both the guild list and
    // the user in the error reports as they were.
    if (reply.user_profile.present) {
        local.ApplyGuildList(reply.user_profile.participating_guild_list);
        ErrorReport::SetUserProfile(reply.user_profile);
    }
}

// The boost list, the schedule and the use count are replaced together or not at all.
void ApplyBoostInfoByApiHomeNotice(const ApiHomeNotice& api) {
    PlayerStatus& status = Singleton<PlayerStatus>::Instance();
    if (!api.response || !api.response->replace.present) return;
    status.boostInfoList = api.response->replace.boost_list;
    status.timeBonusSchedule = api.response->replace.timebonus_schedule;
    status.timeBonusUseCount = api.response->replace.timebonus_use_count;
}

// For the screen that tells what a quest has brought.
template <class Api>
static void KeepQuestResult(const Api& api) {
    Data::LocalData& player = localData();
    // `insert` and `replace` are independent. Where one is absent, what it would have set keeps
    // its value from the quest before.
    if (const auto& insert = api.response->insert; insert.present) {
        Singleton<PlayerStatus>::Instance().insertClearedChapterId = insert.chapter_id;
        player.temporary->questResultNewItemList = insert.item_list;
        player.temporary->questResultNewSymbolList = insert.symbol_list;
    }
    // The result is assigned as a whole, so a member not named here falls back to its default
    // instead of keeping an older value.
    if (const auto& replace = api.response->replace; replace.present)
        player.temporary->questResult = {.first_clear_bonus_item_list = replace.first_clear_bonus_item_list,
                                         .potentialup_character_id = replace.potentialup_character_id};
}

void ApplyQuestResult(const ApiQuestRead& api) { KeepQuestResult(api); }

void ApplyQuestResult(const ApiQuestFinish& api) {
    KeepQuestResult(api);
    if (!api.response->replace.present) return;
    // The type comes from the quest that is selected now, not from the reply, so the selection
    // must not change before this has run. Types other than biography and story send no milestone.
    const uint8_t type = RowOrEmpty(Accessor::Quest, localData().temporary->currentSelectedQuestId()).questType;
    if (type == QUESTENUMERATION::TypeBiography) advertise().SendToken(Milestone::CLEAR_BIOGRAPHY);
    if (type == QUESTENUMERATION::TypeStory) advertise().SendToken(Milestone::CLEAR_STORY);
}

// Polling renews the boost list alone; the time bonus schedule and its use count stay as the last
// home notice left them.
void ApplyBoostInfoByApiHomePolling(const ApiHomePolling& api) {
    if (api.response && api.response->replace.present) Singleton<PlayerStatus>::Instance().boostInfoList = api.response->replace.boost_list;
}

// Quest and raid lists end in the same collection, which is not told which of the two a list came
// from.
void ApplyLocalDataByApiQuestSupportList(const ApiQuestSupportlist& api) {
    Singleton<Data::DataSupportUser>::Instance().ApplySupportUserList(api.response->replace.support_user_list);
}
void ApplyLocalDataByApiRaidSupportList(const ApiRaidSupportlist& api) {
    Singleton<Data::DataSupportUser>::Instance().ApplySupportUserList(api.response->replace.support_user_list);
}

}  // namespace Orvane::Global
