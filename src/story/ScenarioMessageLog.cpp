/*
 * Turns what has been said into plain log entries and shows them in a dialog's list. A text is
 * cleaned once, when its entry is made: tags go first, then blanks at line starts, and only then
 * may quotation marks be added. `Open` fills the rows from `logData`, oldest first, and `Update`
 * is meant for the frames in which the dialog opens.
 */
#include "story/ScenarioMessageLog.h"

#include "data/MessageManager.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "scenes/Event.h"
#include "story/ScenarioSceneScript.h"
#include "ui/TextColors.h"

namespace Orvane {

using namespace UIElement::Event;

namespace {

constexpr int OpeningMark = 3981, ClosingMark = 3985, Indentation = 3986, LineEnd = 3987;
constexpr int Japanese = 1;

bool IsLineEnd(char letter) { return letter == '\n' || letter == '\r'; }

// One that never ends stays.
std::string RemoveTags(std::string_view text) {
    std::string kept;
    while (!text.empty()) {
        // "Oh<a=1> no" becomes "Oh no". Without a "<", or with one that finds no ">", `end` is
        // npos and the rest is taken as it is.
        const size_t begin = text.find('<'), end = begin == text.npos ? begin : text.find('>', begin);
        if (end == text.npos) return kept.append(text);
        kept.append(text.substr(0, begin));
        text.remove_prefix(end + 1);
    }
    return kept;
}

// Blanks at the start of a line go, with the line ends that follow them.
std::string TrimLineStarts(const std::string& text) {
    constexpr std::string_view wide = "\u3000";
    std::string trimmed;
    bool isAtStart = true;
    for (size_t i = 0; i < text.size();) {
        auto blank = [&](size_t at) {
            // Answers the blank's length in bytes, 0 for none, so it serves as test and as step.
            // Without the cast, std::isspace would be undefined for negative bytes, as UTF-8 text
            // can have.
            return text.compare(at, wide.size(), wide) == 0 ? wide.size() : size_t(at < text.size() && std::isspace(uint8_t(text[at])));
        };
        // A line end starts no run, so empty lines stay. Once a blank has started one, line ends
        // go too, since std::isspace counts them: "\n  \nA" becomes "\nA".
        if (isAtStart && blank(i) && !IsLineEnd(text[i])) {
            while (i < text.size() && blank(i)) i += blank(i);
            isAtStart = false;
            continue;
        }
        isAtStart = IsLineEnd(text[i]);
        trimmed += text[i++];
    }
    return trimmed;
}

// What somebody says stands in quotation marks, its further lines indented.
std::string Quote(std::string text) {
    const std::string lineEnd = MessageManager::GetMessage(LineEnd), indentation = MessageManager::GetMessage(Indentation);
    if (!lineEnd.empty())
        for (size_t at = text.size(); at > 0 && (at = text.rfind(lineEnd, at - 1)) != text.npos;)
            if (at + lineEnd.size() < text.size()) text.insert(at + lineEnd.size(), indentation);
    return MessageManager::GetMessage(OpeningMark) + text + MessageManager::GetMessage(ClosingMark);
}

}  // namespace

ScenarioLogData::ScenarioLogData(LogType type, std::string_view message, std::string subText, uint32_t voiceId)
    : type(type), message(TrimLineStarts(RemoveTags(message))), subText(std::move(subText)), voiceId(voiceId) {
    // The members are meant: the parameter `subText` has been moved from, and the parameter
    // `message` still has its tags.
    if (type == LogType::Speech && !this->subText.empty() && MessageManager::GetLanguage() == Japanese)
        this->message = Quote(std::move(this->message));
}

ScenarioMessageLog::Dialog::Dialog(UISceneBase& scene) : UIPartsBase(scene, AnimGrp_Log_Dialog) { backKeyElementId = Btn_Window_BtnRETURN; }

ScenarioMessageLog::ScenarioMessageLog(ScenarioSceneScript& parent) : ScenarioUIParts(parent), dialog(parent) {}

void ScenarioMessageLog::Open() {
    dialog.Open();
    parent.FillList(VLayout_Content_TextSet, logData.size(), [this](int i) {
        const ScenarioLogData& log = logData[size_t(i)];
        const UIElementObject message = GetElement(TxtLabel_TextSet_Message, i), name = GetElement(TxtLabel_TextSet_Name, i);
        message.SetText(log.message);
        message.GetText()->color = log.type == ScenarioLogData::LogType::Branch ? TextColor::Gain : TextColor::Usual;
        name.SetText(log.subText);
        name.SetActive(!log.subText.empty());
    });
}

// While it opens, its layout settles: the latest entry is to be seen.
void ScenarioMessageLog::Update() {
    // Once the opening animation is over, the position is left to the reader.
    auto* view = GetElement(ScrRect_Window_View).GetComponent<ScrollRect>();
    if (view && !dialog.IsShowAnimationEnd() && dialog.IsShow()) view->SetNormalizedPosition({0, 0});
}

}  // namespace Orvane
