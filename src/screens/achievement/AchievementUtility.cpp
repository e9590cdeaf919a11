#include "screens/achievement/AchievementUtility.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Ordered.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "tables/Accessor.h"
#include "tables/Achievement.h"
#include "tables/Character.h"
#include "tables/Sound.h"

namespace Orvane {
namespace {

std::string GetProgressText(const ACHIEVEMENT& row, const NwoAchievement& told) {
    if (!row.isNumerator)
        return MessageManager::GetMessageWithVariables(MsgId::UICommonNumSlashMaxNum, {{"Num", told.progress}, {"MaxNum", told.threshold}});
    constexpr int Units[] = {0, 7217, 7218, 7219, 7220};  // wins, people, points, times
    const size_t unit = RowOrEmpty(Accessor::AchievementCategory, row.category).unitType;
    return std::to_string(told.progress) + MessageManager::GetMessage(unit < std::size(Units) ? Units[unit] : 0);
}

std::string GetDescription(const ACHIEVEMENT& row, const NwoAchievement& told) {
    std::vector<Variable> variables;
    for (const auto& [name, value] : told.text_tag_info) {
        std::string text(value);
        if (name == "CharacterName" && row.parameters[0] != 0) {
            const uint32_t root = RowOrEmpty(Accessor::CharacterBase, uint32_t(row.parameters[0])).evoRootCharacterID;
            if (std::string known = MessageUtility::GetCharacterAnotherFullName(root); !known.empty()) text = std::move(known);
        }
        variables.emplace_back(name, std::move(text));
    }
    return MessageManager::GetDownloadMessageWithVariables(int(row.descriptionMessageId), variables);
}

std::string GetDateText(TermType term, const NwoAchievement& told) {
    constexpr int Until = 17, ClaimBy = 18, ReceivedAt = 19;
    struct {
        int64_t time;
        int message;
        TimeToStringFormat format;
    } date{};
    const bool isDaily = term == TermType::Daily;
    const auto deadline = isDaily ? TimeToStringFormat::HHmm : TimeToStringFormat::yyyyMMddHHmm;
    switch (told.state) {
        case AchievementData::Completed: date = {told.receipt_time_limit, isDaily ? Until : ClaimBy, deadline}; break;
        case AchievementData::InProgress: date = {told.challenge_time_limit, Until, deadline}; break;
        case AchievementData::Received: date = {told.received_time, ReceivedAt, TimeToStringFormat::yyyyMMddHHmm}; break;
    }
    if (date.time <= 0) return {};
    return MessageManager::GetMessageWithVariables(date.message, {{"Date", StringUtility::UnixTimeToDateString(date.time, date.format)}});
}

std::vector<uint32_t> GetIds(const std::vector<AchievementData>& list, const std::function<bool(const AchievementData&)>& isMeant) {
    std::vector<uint32_t> ids;
    for (const AchievementData& one : list)
        if (isMeant(one)) ids.push_back(one.uid);
    return ids;
}

// Each item once, with all that came of it.
std::string ListItems(const List<NwoItem>& items) {
    constexpr int Line = 25;
    OrderedMap<uint32_t, int64_t> sums;
    for (const NwoItem& item : items) sums[item.item_id] += item.num;
    std::string text;
    for (const auto& [id, num] : sums)
        text += MessageManager::GetMessageWithVariables(Line, {{"ItemName", ItemUtility::GetItemName(id)},
                                                               {"ItemNum", ItemUtility::NumberToCommaSeparateMax(id, num)},
                                                               {"Unit", ItemUtility::GetUnitsOfItem(id)}}) +
                "\n";
    return text;
}

void ShowReceived(const std::string& lines) {
    constexpr int Header = 20, Introduction = 21;
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_RewardGet);
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(Header),
                                      MessageManager::GetMessage(Introduction) + "\n" + lines, Owner::Nobody(), {}, {},
                                      {.useScroll = true});
}

}  // namespace

AchievementData::AchievementData(const NwoAchievement& told)
    : uid(told.achievement_id), state(told.state), progress(told.progress), threshold(told.threshold), isNew(told.is_new) {
    const ACHIEVEMENT row = RowOrEmpty(Accessor::Achievement, uid);
    termType = TermType(row.termType);
    trophy = row.trophy;
    sort = row.sortId;
    item = Data::DataItemAll(row.itemId, row.itemNum, 1);
    progressText = GetProgressText(row, told);
    description = GetDescription(row, told);
    date = GetDateText(termType, told);
}

std::vector<uint32_t> AchievementInformation::completedIds() const {
    return GetIds(achievementData, [](const AchievementData& one) { return one.state == AchievementData::Completed; });
}
std::vector<uint32_t> AchievementInformation::newIds() const {
    return GetIds(achievementData, [](const AchievementData& one) { return one.isNew; });
}
bool AchievementInformation::isAllComplete() const {
    return std::ranges::all_of(achievementData, [](const AchievementData& one) { return one.state == AchievementData::Received; });
}

void AchievementUtility::ConvertToAchievementInformations(const List<NwoAchievement>& told, AchievementInformations& known) {
    std::set<TermType> firstTold;  // with nothing to bring up to date, each notice stands for itself
    for (const NwoAchievement& one : told) {
        AchievementData data(one);
        if (data.termType < TermType::Daily || data.termType > TermType::Limited) continue;
        const auto [information, isFirst] = known.try_emplace(data.termType);
        if (isFirst) firstTold.insert(data.termType);
        auto& list = information->second.achievementData;
        const auto before = firstTold.contains(data.termType) ? list.end() : std::ranges::find(list, data.uid, &AchievementData::uid);
        if (before == list.end()) list.push_back(std::move(data));
        else *before = std::move(data);
    }
    for (auto& [term, information] : known)
        std::ranges::stable_sort(information.achievementData, {},
                                 [](const AchievementData& one) { return std::pair(one.state, one.sort); });
}

int AchievementUtility::GetTermTypeMessageId(TermType term) {
    return term >= TermType::Daily && term <= TermType::Limited ? int(term) + 1 : -1;
}

void AchievementUtility::ShowReceivedItems(const Maybe<ApiAchievementReceived::Replace>& received) {
    if (received.present && received.reward_item_list.present) ShowReceived(ListItems(received.reward_item_list));
}

void AchievementUtility::ShowBulkreceivedItems(const Maybe<ApiAchievementBulkreceived::Replace>& received) {
    constexpr int Group = 6966;
    if (!received.present) return;
    std::string text;
    for (const auto& [term, items] : {std::pair{TermType::Daily, &received.daily_reward_item_list},
                                      {TermType::Accumulation, &received.permanently_reward_item_list},
                                      {TermType::Limited, &received.limited_reward_item_list}})
        if (!items->empty())
            text += "\n" +
                    MessageManager::GetMessageWithVariables(Group, {{"TypeName", MessageManager::GetMessage(GetTermTypeMessageId(term))}}) +
                    "\n" + ListItems(*items);
    ShowReceived(text);
}

}  // namespace Orvane
