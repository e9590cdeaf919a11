/*
 * Fills the log with an entry for each history record and then opens it. Show writes the footer,
 * has the parent make the entries and lays each out through ShowEntry, which compares a record
 * with the one before it. Records of the same time must therefore follow one another in the list,
 * or headings would be repeated.
 */
#include "screens/raid/RaidMorvaLog.h"

#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "scenes/RaidTop.h"

namespace Orvane {

using namespace UIElement::RaidTop;

RaidMorvaLog::RaidMorvaLog(UISceneBase& scene) : UIPartsBase(scene, AnimGrp_uiRaidTop01_LogSet) { Initialize(); }

void RaidMorvaLog::Show(const List<NwoMorvaHistory>& logs, std::string_view playerName, uint32_t morvaCharacterId) {
    constexpr int WhoseMorva = 446;
    GetElement(Txt_LogSet_Footer)
        .SetMessageId(WhoseMorva,
                      {{"PlayerName", std::string(playerName)}, {"MorvaName", MessageUtility::GetCharacterName(morvaCharacterId)}});
    GetParent()->FillList(VLayout_Content_Entry, logs.size(),
                          [&](int i) { ShowEntry(i, logs[size_t(i)], i ? &logs[size_t(i) - 1] : nullptr); });
    GetElement(ScrRect_LogSet_ScrollView).ScrollToTop();
    Open();
}

// The same time is told once, and so is the day.
void RaidMorvaLog::ShowEntry(int index, const NwoMorvaHistory& log, const NwoMorvaHistory* before) {
    auto getDay = [](const NwoMorvaHistory& one) {
        return StringUtility::UnixTimeToDateString(one.speech_date, TimeToStringFormat::yyyyMMdd);
    };
    // With records of 10:00, 10:00 and 10:05 on one day, the first shows date and time, the second
    // neither, and the third its time with the separating line.
    const bool isNewTime = !before || before->speech_date != log.speech_date;
    const bool isNewDay = !before || getDay(*before) != getDay(log);
    GetElement(Node_Entry_DateLine, index).SetActive(isNewDay);
    GetElement(TxtLabel_DateLine_Date, index).SetMessageId(457, {{"Date", getDay(log)}});
    // A new day also means a new time, so the date line and this separator are never shown
    // together.
    GetElement(Img_Comment_Line, index).SetActive(isNewTime && !isNewDay);
    GetElement(TxtLabel_Comment_Time, index).SetActive(isNewTime);
    GetElement(TxtLabel_Comment_Time, index)
        .SetMessageId(MsgId::UIRaidTopHistoryPanelSetTime,
                      {{"Time", StringUtility::UnixTimeToDateString(log.speech_date, TimeToStringFormat::HHmm)}});
    std::vector<Variable> variables;
    for (const auto& [name, value] : log.text_tag_info) variables.emplace_back(name, StringSurrogateUtility::BreakTags(value));
    GetElement(Txt_Entry_Comment, index).SetDownloadMessageId(log.message_id, variables);
}

}  // namespace Orvane
