// The session with the game server: where it is, the keys of the next request, and the records that
// replies left for screens. A soft restart leaves all of it as it is.
#pragma once

#include "core/Singleton.h"
#include "net/records/Party.h"
#include "net/records/Player.h"
#include "net/records/Raid.h"

namespace Orvane {

class HomeMissionAllDataList;
struct NwoAchievement;
struct NwoBoardMissionNotice;
struct NwoCashPurchase;
struct NwoCashPurchaseItemset;
struct NwoLoginMessage;
struct NwoPresent;
struct NwoPresentHistory;
struct ResponseCore;

class GlobalData : public Singleton<GlobalData> {
public:
    GlobalData();
    ~GlobalData();
    GlobalData(const GlobalData&) = delete;

    // --- Servers and versions
    std::string base_url;  // the service's start-up host
    std::string url;       // of every other endpoint; empty until the service has started
    std::string res_url;
    void LoadServerUrl();
    void SaveServerUrl(const std::string& address) const;  // among the preferences, for whoever looks after the device

    const std::string& app_version();
    const std::string& res_version() const { return resVersion; }
    void SetResVersion(const std::string& version);  // another one than the current waits for the soft restart
    std::string new_res_version;
    bool resVersionChange() const { return !new_res_version.empty(); }
    void UpdateResVersion();
    std::string server_revision = "unknown", table_revision = "unknown", asset_revision = "unknown";
    int64_t server_time = 0;  // when the service started
    List<uint32_t> maintenance_service_list;
    uint32_t terms_version = 0;
    bool storeReviewFlag = false;

    // --- Web pages
    std::string weburl_help, weburl_credit, weburl_terms, weburl_rights_expression, weburl_inquiry, weburl_id_registration,
        weburl_transactions, weburl_forget_password, weburl_acquired_point, weburl_forget_tolmekid, weburl_official_site, weburl_support,
        weburl_privacy_policy, weburl_wiki, weburl_evaluation, weburl_maintenance, weburl_home_notice_button, weburl_store;

    // --- Who plays. Keys: never log them.
    std::string uuid;
    std::string token_key;    // of the account
    std::string session_key;  // of this login
    Text auth_key;            // made of both
    Text retrans_key;         // the next request carries it, so that the server knows one that was sent twice
    std::string skyledge_user, skyledge_passward, skyledge_uuid;  // of the chat
    std::string tolmek_id;

    // Takes from any reply what all replies carry. Achievements are shown now, or kept for the gacha's end.
    void UpdateResponse(const ResponseCore& reply, bool cacheAchievement);
    List<NwoAchievement> cacheAchievementList;

    // --- The player
    Maybe<NwoUser> user_data;
    Maybe<NwoUserProfile> user_profile;
    std::string GetUserName() const;
    List<NwoCharacter> char_list;
    List<NwoCharacterBase> character_base_list;
    List<NwoSymbol> symbol_list;
    List<uint32_t> known_character_id_list, known_symbol_id_list;
    List<NwoEventSymbol> event_symbol_list;
    List<NwoEventCharacter> event_character_list;
    List<uint32_t> stamp_id_list;
    Maybe<NwoPushNotice> push_notice;
    Maybe<NwoLendCharacterSet> lend_character_set;
    List<uint32_t> mutual_follow_profile_id_list;

    int32_t vip_days = 0;
    int64_t vip_received_server_time = 0;
    void SetVipDays(int32_t days);
    uint32_t GetVipDaysLeft() const { return uint32_t(std::max(vip_days, 0)); }
    int32_t vip_type = 0;
    bool show_pass_dialog = false;

    List<NwoParty> party_list;
    int32_t using_party_number_quest = 0, using_party_number_raid = 0, using_party_number_ant = 0, using_party_number_rod_attack = 0,
            using_party_number_rod_defence = 0;
    List<NwoFavoriteMorvaCreateSet> favorite_morva_create_set_list;

    // --- Progress
    List<int32_t> release_id_list;  // features that the player has opened
    bool IsUnlockFlag(int32_t release) const { return std::ranges::count(release_id_list, release) > 0; }
    List<uint32_t> release_flag_list;
    List<uint32_t> clear_chapter_id_list;
    List<uint32_t> read_scenario_id_list;
    List<NwoQuestInfo> quest_list;
    List<NwoSpecialQuestInfo> special_quest_list;
    List<int32_t> last_play_quest_id_list;

    // --- The battle that runs
    uint32_t battle_id = 0;
    int32_t continue_key = 0;
    List<NwoQuestWave> quest_wave;
    Maybe<NwoParty> battle_member;
    bool isDefenseSituation = false;

    // --- Raids
    Maybe<NwoRaidEventInfo> raid_event_info;
    Maybe<NwoRaidDailyBuff> raid_daily_buff;
    List<NwoRaidPlateInfo> normal_morva_list, rescue_morva_list;
    Maybe<NwoRaidPlateInfo> challenge_morva, transform_morva_data;
    List<NwoMorvaHistory> log_list;
    bool exist_previewhistory = false;
    Maybe<NwoRaidRankingInfo> raid_ranking_info;
    int32_t next_suppression_bonus = 0;
    Maybe<NwoMorvaCreatorData> creator_result;
    List<NwoMorvaSuppressionData> entrant_result;
    Maybe<NwoMorvaDetailInfo> battle_morva_data;
    List<NwoMorvaRankingReward> reward_list;
    List<NwoRaidSpecialMission> update_mission_list;

    // --- Presents, shops, gacha, notices
    List<NwoPresent> present_list;
    List<NwoPresentHistory> present_history_list;  // newest first
    bool currentPurchaseIsPackage = false;
    List<NwoCashPurchase> cash_purchase_list, cash_purchase_list_for_package;
    List<NwoCashPurchaseItemset> itemset_list, itemset_list_for_package;
    std::string autoResetShopItemEndDate;
    uint32_t gacha_decoration_id = 0, shop_decoration_id = 0;
    bool show_gacha_new_mark = false;
    bool isUpdateOpenBoxGachaSet = false, isOneChance = false;
    int32_t currentBoxStep = 0, currentBoxStepMax = 0, currentBoxNo = 0, currentRemainPrize = 0, luckyChanceRemain = 0;
    std::string ant_box_gacha_detail;
    List<NwoBoardMissionNotice> board_mission_notice_list;
    std::shared_ptr<HomeMissionAllDataList> homeMissionData;  // the boards that the home screen has fetched
    List<NwoLoginMessage> login_message_list;

private:
    std::string appVersion;
    std::string resVersion;
};

}  // namespace Orvane
