/*
 * Keeps the server's last reply about the raid event and draws the header of the raid screens from
 * it: the stage rank with its gauge, the event's name and whom the daily buff favours. A screen
 * gets the header through Find, and the type it passes to Open decides which parts are seen.
 * Replies are copied into the fields first and drawn afterwards, so a later redraw needs no new
 * request. The event's name and the daily buff take turns in one place, which ties their
 * visibility together.
 */
#include "screens/raid/RaidCommonSceneScript.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MorvaDailyBuff.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "net/api/Raid.h"
#include "scenes/RaidCommon.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::RaidCommon;

SCENE_SCRIPT(RaidCommonSceneScript);

RaidCommonSceneScript* RaidCommonSceneScript::Find() {
    // A header that is loaded but not yet initialized counts as absent, because Open and Close use
    // the page that OnInitialize creates.
    auto* header = Global::sceneController().FindSceneBase<RaidCommonSceneScript>(SceneId);
    return header && header->IsInitialized() ? header : nullptr;
}

std::string RaidCommonSceneScript::GetBuffSprite(const NwoRaidDailyBuff& buff) {
    // The army is asked first, so a buff that names both an army and an element shows the army's
    // icon.
    if (const auto army = Data::MorvaDailyBuff::GetSubjectedArmy(&buff)) return UI::Utility::GetArmyIconSpriteName(*army);
    const auto element = Data::MorvaDailyBuff::GetSubjectedElement(&buff);
    return element ? UI::Utility::GetElementIconSpriteName(*element) : "";
}

void RaidCommonSceneScript::OnInitialize() {
    page = std::make_shared<UIPartsBase>(*this, AnimGrp_uiRaidHeader01);
    page->Initialize();
    GetElement(Txt_PlayerBoard_TextPlayerName).SetText(StringSurrogateUtility::DeleteCrLf(Global::localData().userData().name));
    // Until a reply comes, rank and event are drawn from the fields' initial values;
    // SetApiRaidGeteventinfoResponse draws both again.
    ShowStageRank();
    ShowEvent();
}

void RaidCommonSceneScript::Open(Type type) {
    const bool isForMorva = type == Type::Change || type == Type::Ranking;
    GetElement(Node_uiRaidHeader01_MorvaCore).SetActive(isForMorva);
    GetElement(TxtLabel_MorvaCore_TextNum).SetNumberToText(ItemUtility::GetItemCount(ITEMSTACK::MorvaCore), true);
    // Screens other than Change hide the buff. On Change it shows at once if no event is named;
    // with an event neither branch runs, and the shared place stays as it was.
    if (type != Type::Change) SetDailyBuffActive(false);
    else if (eventInfoData.event_name.empty()) SetDailyBuffActive(true);
    page->Open();
}

void RaidCommonSceneScript::Close() { page->Close(); }

// --- What the server says

void RaidCommonSceneScript::SetApiRaidGeteventinfoResponse(const ApiRaidGeteventinfo& api) {
    // A failed or empty reply leaves the fields and the display with what was heard before.
    if (!api.response || !api.response->replace.present) return;
    const auto& reply = api.response->replace;
    eventInfoData = reply.raid_event_info;
    dailyBuffData = reply.raid_daily_buff;
    totalStageRankExp = reply.total_stage_rank_exp;
    raidSpecialMissions = reply.special_mission_list;
    isWeeklyMission = reply.is_weekly_mission;
    ShowStageRank();
    ShowEvent();
}

std::string RaidCommonSceneScript::GetEventEndTime() const {
    return StringUtility::UnixTimeToDateString(eventInfoData.end_date, TimeToStringFormat::yyyyMMddHHmmss);
}

std::vector<uint32_t> RaidCommonSceneScript::UpdateSpecialMissions() {
    std::vector<uint32_t> accomplished;
    // The session's list is emptied as it is taken, so news count once: a second call without
    // fresh news answers an empty list.
    for (const NwoRaidSpecialMission& news : std::exchange(GlobalData::Instance().update_mission_list, nullptr)) {
        auto known = std::ranges::find(raidSpecialMissions, news.mission_id, &NwoRaidSpecialMission::mission_id);
        // News of a mission that the last reply did not list are dropped, and do not appear in the
        // answer either.
        if (known == raidSpecialMissions.end()) continue;
        // The state only decides what is answered; of the stored mission nothing but the progress
        // changes.
        if (news.state == 1) accomplished.push_back(news.mission_id);
        known->progress = news.progress;
    }
    return accomplished;
}

// --- What is shown

void RaidCommonSceneScript::ShowStageRank() {
    const auto rank = uint32_t(DataUtility::GetMorvaRankFromExp(totalStageRankExp));
    const MORVASTAGERANK& row = RowOrEmpty(Accessor::MorvaStageRank, rank);
    GetElement(SAtlas_PlayerBoard_IconRank).ChangeAtlasSprite(UI::Utility::GetMorvaStageRankIconName(rank));
    GetElement(TxtLabel_PlayerBoard_TextRank).SetText(UI::Utility::GetMorvaStageRankName(rank));
    GetElement(Node_PlayerBoard_Next).SetActive(!row.isMaxStageRank);
    // The highest rank has no next row to measure against, so gauge and number are left untouched.
    if (row.isMaxStageRank) return;
    // If this rank begins at 1000 and the next at 1500, an experience of 1200 leaves 300 and fills
    // the gauge to 200 / 500 = 0.4.
    const int64_t next = RowOrEmpty(Accessor::MorvaStageRank, rank + 1).userRankMin, first = row.userRankMin;
    const int64_t left = next - totalStageRankExp, all = next - first;
    // The second condition also keeps the division below from a zero or negative span, as when the
    // next row's threshold is not above this one's. The gauge is then full and no number is shown.
    const bool isReached = left <= 0 || all <= 0;
    GetElement(Img_Gauge_Fill).SetGauge(isReached ? 1 : std::clamp(float(totalStageRankExp - first) / float(all), 0.0f, 1.0f));
    if (isReached) GetElement(TxtLabel_Next_TextNum).SetMessageId(MsgId::UICommonMinus);
    else GetElement(TxtLabel_Next_TextNum).SetNumberToText(left);
}

void RaidCommonSceneScript::ShowEvent() {
    const std::string buff = GetBuffSprite(dailyBuffData);
    GetElement(Node_uiRaidHeader01_EventInfo).SetActive(!eventInfoData.event_name.empty());
    GetElement(TxtLabel_EventInfo_TextName).SetText(eventInfoData.event_name);
    // Both places get the same icon, since either the event or the daily buff may be the one that
    // is seen.
    for (uint64_t icon : {SAtlas_EventInfo_IconBuff, SAtlas_DailyBuff_IconBuff}) {
        GetElement(icon).SetActive(!buff.empty());
        GetElement(icon).ChangeAtlasSprite(buff);
    }
}

void RaidCommonSceneScript::SetTitleName(std::string_view title) {
    if (title.empty()) return ShowEvent();
    // A title needs the node even if no event is named, when ShowEvent would have hidden it.
    GetElement(Node_uiRaidHeader01_EventInfo).SetActive(true);
    GetElement(TxtLabel_EventInfo_TextName).SetText(title);
    GetElement(SAtlas_EventInfo_IconBuff).SetActive(false);
}

void RaidCommonSceneScript::SetDailyBuffActive(bool isActive) {
    // Asking for the buff is not enough: if it favours nobody it stays hidden, and the event keeps
    // the place.
    const bool isShown = isActive && !GetBuffSprite(dailyBuffData).empty();
    GetElement(Node_uiRaidHeader01_DailyBuff).SetActive(isShown);
    // Without an event the node is left alone, so hiding the buff neither brings up an empty name
    // nor touches a title set by SetTitleName.
    if (!eventInfoData.event_name.empty()) GetElement(Node_uiRaidHeader01_EventInfo).SetActive(!isShown);  // they share a place
}

void RaidCommonSceneScript::SetBoostCount(int nowCount, int maxCount) {
    GetElement(TxtLabel_DailyBuff_TextNum)
        .SetMessageId(MsgId::UIMorvaMemberSelectBoostCount, {{"NowCount", nowCount}, {"MaxCount", maxCount}});
}

}  // namespace Orvane
