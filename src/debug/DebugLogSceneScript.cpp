// What the game logs, newest first. A line that is tapped shows its whole text below.
#include "core/DateTime.h"
#include "core/FilteredLog.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/Singleton.h"
#include "core/Unicode.h"
#include "data/StringUtility.h"
#include "debug/DebugMenu.h"
#include "engine/Clock.h"
#include "engine/EnumNames.h"
#include "engine/LogHistory.h"
#include "engine/ui/Controls.h"
#include "scenes/DebugLog.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/lists/UIListView.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::DebugLog;

// The page keeps its own `lines` and asks the history each frame whether the count has moved.
// Filter then picks the lines whose level is ticked into `shown`, and the list draws its rows from
// there. `shown` points into `lines`, so whatever replaces `lines` must call Filter before a row
// is drawn or tapped.
class DebugLogSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        backKey = Global::inputBackKeyController().Hold(GetElement(Btn_rootObject_closeButton));
        AddWayBack(*this, Btn_rootObject_closeButton, [this] {
            // The back key is let go before the scene that held it is unloaded.
            backKey.reset();
            Global::sceneController().UnloadScene(sceneId);
        });
        OnClick(Btn_lines_line, [this](int copy) {
            const int row = list->GetListIndex(copy);
            // The tap names a copy of the row, and the list tells which row that copy shows. The
            // index is checked because `shown` is rebuilt whenever the log or a toggle changes.
            if (row >= 0 && row < int(shown.size())) GetElement(TxtLabel_wholeText_message).SetText(WriteWhole(*shown[size_t(row)]));
        });
        list = std::make_unique<UIListView>(
            *this, UIListView::Ids{ScrRect_rootObject_logView, VLayout_logViewport_lines, Btn_lines_line},
            [this](int row, int copy) { GetElement(TxtLabel_line_lineText, copy).SetText(WriteShort(*shown[size_t(row)])); });
        for (const auto& [toggle, level] : Toggles)
            if (Toggle* control = GetElement(toggle).GetToggle()) {
                // Warnings and errors start ticked. Info starts ticked only if at least one of
                // Kinds is let through. It is set silently, and before the listener is there,
                // because Filter runs once for all of them at the end.
                control->SetOnSilently(level != LogLevel::Info || !std::ranges::all_of(Kinds, Debug::IsDisableFilter));
                control->onValueChanged.Add(this, [this](bool) { Filter(false); });
            }
        if (auto* kinds = GetElement(Img_rootObject_kinds).GetComponent<Dropdown>())
            kinds->onValueChanged.Add(this, [this](int choice) { TurnKind(choice); });
        ShowKinds();
        Filter(false);
    }

    // Once a frame, however much is logged.
    void OnUpdate() override {
        const LogHistory& history = Singleton<LogHistory>::Instance();
        const uint64_t now = history.GetCount();
        // The new count is stored and compared with the old one in one step, so a frame in which
        // nothing was logged costs no copy of the lines.
        if (std::exchange(count, now) == now) return;
        // From here the pointers in `shown` are stale until Filter has rebuilt them.
        lines = history.GetLines();
        Filter(true);
    }

private:
    // Filter uses a line's level as an index into this table, so the rows must stay in the order
    // of LogLevel's values.
    static constexpr std::pair<uint64_t, LogLevel> Toggles[] = {{Tog_rootObject_logToggle, LogLevel::Info},
                                                                {Tog_rootObject_warningToggle, LogLevel::Warning},
                                                                {Tog_rootObject_errorToggle, LogLevel::Error}};

    // What is logged of some things only while somebody wants to know.
    static constexpr LogFilter Kinds[] = {LogFilter::Network, LogFilter::Resource, LogFilter::Scene, LogFilter::Sound};

    // Choice 0 is the heading "Log more", so the kinds begin at 1: choice 2 switches Kinds[1],
    // Resource.
    void TurnKind(int choice) {
        if (choice < 1) return;
        const LogFilter kind = Kinds[choice - 1];
        const bool isWanted = Debug::IsDisableFilter(kind);
        isWanted ? Debug::EnableFilter(kind) : Debug::DisableFilter(kind);
        // A kind that was just switched on also ticks Info, or its Info lines would be filtered
        // out here.
        if (Toggle* info = GetElement(Tog_rootObject_logToggle).GetToggle(); info && isWanted) info->SetOn(true);
        ShowKinds();
    }
    // The texts carry each kind's state, so they are written anew after every switch. Going back
    // to entry 0 shows the heading again and makes a second choice of the same kind count as a
    // change.
    void ShowKinds() {
        auto* list = GetElement(Img_rootObject_kinds).GetComponent<Dropdown>();
        if (!list) return;
        list->options = {"Log more"};
        for (LogFilter kind : Kinds) list->options.push_back(std::string(NameOf(kind)) + (Debug::IsDisableFilter(kind) ? ": off" : ": on"));
        list->SetValueSilently(0);
    }

    // Walks `lines` backwards, since they are stored oldest first and shown newest first. A level
    // whose toggle is missing from the scene is left out like one that is not ticked.
    void Filter(bool keepsPlace) {
        shown.clear();
        for (auto line = lines.rbegin(); line != lines.rend(); ++line)
            if (const Toggle* toggle = GetElement(Toggles[size_t(line->level)].first).GetToggle(); toggle && toggle->IsOn())
                shown.push_back(&*line);
        // Comes last, because the rows are written from `shown`.
        list->SetItemNum(int(shown.size()), keepsPlace);
    }

    // Only a colour that its kind gives the line holds here, not what somebody has written.
    static std::string WriteText(std::string_view text) {
        using StringSurrogateUtility::BreakTags;
        constexpr std::string_view Begin = "<color=#", End = "</color>";
        // In "<color=#ff0000>Hi</color>" the first '>' is at 14, so `inner` is 15, where "Hi"
        // begins. Without a '>' the sum npos + 1 wraps to 0, which means no colour, as does a text
        // that begins otherwise.
        const size_t inner = text.starts_with(Begin) ? text.find('>') + 1 : 0, end = text.find(End);
        if (inner == 0 || end == text.npos) return BreakTags(text);
        // Only the opening tag and the first closing tag stay as they are; the text within and
        // after them goes through BreakTags.
        return std::string(text.substr(0, inner)) + BreakTags(text.substr(inner, end - inner)) + std::string(End) +
               BreakTags(text.substr(end + End.size()));
    }
    // The offset is asked for the line's own time, so a line keeps its hour when the clocks
    // change. The names open a colour that the "</color>" after them closes, and they too stand in
    // the order of LogLevel.
    static std::string Write(const LogLine& line) {
        static constexpr std::string_view names[] = {"<color=black>Log", "<color=yellow>Warning", "<color=red>Error"};
        return DateTime{line.time + Clock::LocalOffset(line.time)}.ToString("MM/dd HH:mm:ss") + ": " +
               std::string(names[size_t(line.level)]) + "</color> : " + WriteText(line.text);
    }
    // Also who has logged it.
    static std::string WriteWhole(const LogLine& line) { return Write(line) + "\n" + StringSurrogateUtility::BreakTags(NameCallers(line)); }
    // Counts in code points, so that the cut can't split a character of several bytes. The tags
    // count too: time, level and separators take 43 for an Info line, which leaves 57 for its
    // text.
    static std::string WriteShort(const LogLine& line) {
        constexpr size_t Most = 100;
        const std::u32string text = Unicode::Decode(Write(line));
        return text.size() <= Most ? Unicode::Encode(text) : Unicode::Encode(text.substr(0, Most)) + "......";
    }

    std::vector<LogLine> lines;  // oldest first
    uint64_t count = 0;          // of all that there were
    // Newest first; points into `lines`.
    std::vector<const LogLine*> shown;
    std::unique_ptr<UIListView> list;
    std::shared_ptr<void> backKey;
};
SCENE_SCRIPT(DebugLogSceneScript);

}  // namespace Orvane
