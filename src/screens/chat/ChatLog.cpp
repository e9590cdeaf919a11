/*
 * Keeps the messages of one room and shows those of the chosen tab in a scrolling list. `lines`
 * holds what was accepted, whatever the tab, and list items refer to it by index, with -1 for the
 * unread mark; so lines are only appended, or cleared together with the list. Enter fills the log
 * for a room, Add brings what comes later, and Leave empties it. `readTime` is the border between
 * read and unread: it moves on as messages are shown or the player writes, and Update reports it
 * through `onRead` when `readTimer` runs out.
 */
#include "screens/chat/ChatLog.h"

#include "assets/sound/SoundManager.h"
#include "core/Json.h"
#include "data/MessageManager.h"
#include "data/SmutFilter.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "engine/ui/TextLayout.h"
#include "screens/chat/ChatSkyledgeInterface.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Guild.h"
#include "tables/Sound.h"

namespace Orvane {
namespace {

constexpr int TimeFormat = 3962;
constexpr int DisplayNodes = 16;  // a tall screen shows so many
constexpr float Spacing = 10, ReadDelay = 2;
constexpr Vector2 StampSize{150, 140};

struct GranWarsNews {
    int32_t category = 0;
};

ChatLineKind GetKindOfNews(const std::string& option) {
    constexpr int FirstAttack = 3, FirstDefence = 6, End = 9;
    // An option that cannot be parsed counts as category 0, and so as a plain system line.
    // Categories 3 to 5 are the ally's, 6 to 8 the foe's.
    const int category = JsonMapper::ToObject<GranWarsNews>(option).value_or(GranWarsNews()).category;
    if (category < FirstAttack || category >= End) return ChatLineKind::System;
    return category < FirstDefence ? ChatLineKind::Ally : ChatLineKind::Foe;
}

bool IsFromServer(const ChatMessage& message) {
    return message.type == ChatMessageType::System || message.type == ChatMessageType::GranWarsSystem ||
           message.type == ChatMessageType::RodCommand;
}

bool IsOwn(const ChatMessage& message) { return message.userNo == GetOwnUserNo(); }

std::string GetTimeText(DateTime time) {
    return StringUtility::ReplaceString(time.ToString(MessageManager::GetMessage(TimeFormat)), "_", " ");
}

}  // namespace

RECORD(GranWarsNews, category);

ChatLog::ChatLog(UISceneBase& screen, const Elements& ids) : scene(&screen), elements(ids) {
    SceneObject& window = *screen.GetObject(ids.view);
    std::vector<FlexScrollController::NodeType> types;
    // The kind of a line later indexes `elements.lines` and is the node type in the list, so the
    // order here must be that of ChatLineKind. A missing template keeps its place with height 0.
    for (const ChatLineElements& line : ids.lines) {
        const SceneObject* object = screen.GetObject(line.line);
        types.push_back({line.line, object ? object->GetRect().height : 0});
        if (SceneObject* said = screen.GetObject(line.said))  // it grows away from its corner
            said->Place([size = said->GetRect().Size()](Placement& place) {
                // Moves the pivot into the anchor without moving the box. At a width of 200, a
                // pivot of 0.5 and an anchor of 0, the position goes 100 to the left and the left
                // edge stays where it was.
                place.position += Vector3((place.anchorMin - place.pivot) * size);
                place.pivot = place.anchorMin;
            });
    }
    view = window.Get<ScrollRect>();
    list = &window.Add<FlexScrollController>();
    list->Init(screen, *screen.GetObject(ids.content), std::move(types), DisplayNodes, Spacing);
    list->updateNode = [this](int index, const UIElementObject& copy) {
        // The unread mark has no line behind it.
        if (index >= 0) Fill(index, copy);
    };
}

// --- What there is to show

ChatLineKind ChatLog::GetKind(const ChatMessage& message) {
    // News from the server gets its kind from the type, or from its option. The types left to the
    // default are told apart by sender.
    switch (message.type) {
        case ChatMessageType::System:
        case ChatMessageType::RodCommand: return ChatLineKind::System;
        case ChatMessageType::Share: return ChatLineKind::Share;
        case ChatMessageType::Rescue: return ChatLineKind::Help;
        case ChatMessageType::GranWarsSystem: return GetKindOfNews(message.messageOption);
        default: return IsOwn(message) ? ChatLineKind::Mine : ChatLineKind::Theirs;
    }
}

bool ChatLog::IsOfTab(const ChatMessage& message) const {
    using enum ChatMessageType;
    // A shared message belongs to no tab but All.
    switch (tab) {
        case ChatTab::All: return true;
        case ChatTab::Talk: return message.type == Talk || message.type == Stamp;
        case ChatTab::System: return message.type == System || message.type == Rescue || message.type == RodCommand;
        case ChatTab::GranWarsSystem: return message.type == GranWarsSystem;
    }
    return false;
}

// Expects an empty log. The player's own messages are looked through before anything is marked,
// since whatever came before them counts as read.
void ChatLog::Enter(DateTime newReadTime, std::vector<ChatMessage> messages) {
    readTime = newReadTime;
    for (const ChatMessage& message : messages) {
        if (!IsOwn(message) || message.time <= readTime) continue;
        readTime = message.time;  // whoever answers has read, also when a kill has kept that from being told
        // 0 lets the next Update with time passed report it, without the usual delay.
        readTimer = 0;
    }
    Append(std::move(messages));
    // Goes to the first unread entry, or to the end if there is none.
    ScrollTo(MarkUnread());
}

void ChatLog::Add(std::vector<ChatMessage> messages) {
    constexpr uint32_t NewSound = SOUNDCUE::SE_NewChat, SentSound = SOUNDCUE::SE_SendChat;
    // Asked before the new entries are added, because they change the height on which the answer
    // rests.
    const bool follows = IsAtEnd();
    const auto [hasOwn, hasOthers] = Append(std::move(messages));
    if (hasOwn) {
        // Takes the later time, so that a clock behind the newest message cannot make read ones
        // unread again.
        readTime = std::max(readTime, SkyledgeChatController::ParseTime(SkyledgeChatController::NowText()));
        readTimer = 0;  // at once
        // Takes away the old mark, since everything up to now is read.
        MarkUnread();
    } else if (!follows && !hasMark) {
        // The reader is further up, so a mark shows where the new ones begin. One that is already
        // there stays at the first of them.
        MarkUnread();
    }
    if (hasOwn || follows) ScrollTo(-1);
    if (isOpen && hasOthers) SoundManager::Instance().PlaySound(NewSound);
    if (isOpen && hasOwn) SoundManager::Instance().PlaySound(SentSound);
}

void ChatLog::Leave() {
    // The timer starts at no more than ReadDelay, so twice that surely runs it out. A pending time
    // is told before the room's data is gone; without one, nothing happens.
    Update(2 * ReadDelay);
    lines.clear();
    list->InitList();
    hasMark = false;
    readTime = {};
}

// Turns messages into lines and gives those of the current tab to the list in one go. It reports
// whose messages were accepted, so that Add can choose the sound and where to scroll.
ChatLog::Senders ChatLog::Append(std::vector<ChatMessage> messages) {
    Senders senders;
    std::vector<FlexScrollListItem> items;
    for (ChatMessage& message : messages) {
        Line line{std::move(message), {}, {}, {}};
        line.text = GetShownText(line.message);
        // Comes before the filter below, because a command may have no text and is then not shown.
        if (line.message.type == ChatMessageType::RodCommand) RodBattlePhaseSceneScript::NotifyRodSystemCommand();
        const bool isCommand = line.text.empty() && IsFromServer(line.message);  // for the game alone
        line.kind = GetKind(line.message);
        // A kind without a template on this screen is dropped here, so MakeItem can rely on having
        // one.
        if (isCommand || !elements.lines[size_t(line.kind)].line) continue;
        (IsOwn(line.message) ? senders.hasOwn : senders.hasOthers) = true;
        lines.push_back(std::move(line));
        // The index is that of the line just added, not its place in the tab.
        if (IsOfTab(lines.back().message)) items.push_back(MakeItem(int(lines.size()) - 1));
        // The listener gets a copy and not the element in `lines`, which moves when the vector
        // grows.
        if (onNews && lines.back().message.type == ChatMessageType::System) onNews(ChatMessage(lines.back().message));
    }
    list->AddList(items);
    return senders;
}

void ChatLog::SetTab(ChatTab next) {
    // The same tab again keeps the scroll position and the mark.
    if (std::exchange(tab, next) == next) return;
    std::vector<FlexScrollListItem> items;
    for (int i = 0; i < int(lines.size()); ++i)
        if (IsOfTab(lines[size_t(i)].message)) items.push_back(MakeItem(i));
    list->InitList();
    list->AddList(items);
    // The list was emptied, and the mark with it. It has to be found anew among the entries of
    // this tab.
    MarkUnread();
    ScrollTo(-1);
}

// Its text is measured once, in the template.
FlexScrollListItem ChatLog::MakeItem(int index) {
    Line& line = lines[size_t(index)];
    const ChatLineElements& ids = elements.lines[size_t(line.kind)];
    const Vector2 usual = scene->GetObject(ids.said)->GetRect().Size();
    // A size of zero means not yet measured. Changing tabs makes new items but uses the stored
    // size.
    if (line.size == Vector2()) {
        TextGraphic& text = *scene->GetElement(ids.text).GetText();
        // What the balloon needs around its text, taken from the template.
        const Vector2 margin = usual - text.GetSceneObject()->GetRect().Size();
        text.SetText(line.text);
        const Vector2 size = text.LayOut().size + margin;
        // No wider than the template and no lower. With a template of 400 by 60, a text that needs
        // 250.3 by 90.2 with its margin gets 252 by 91.
        line.size = line.message.type == ChatMessageType::Stamp
                        ? StampSize
                        : Vector2{std::min(std::ceil(size.x) + 1, usual.x), std::max(std::ceil(size.y), usual.y)};
    }
    // The last value is the height beyond the template's, 31 in that example.
    return {int(line.kind), index, line.size.y - usual.y};
}

// Nodes are used again for other lines, so each part is set or cleared every time; otherwise a
// stamp could remain beside a text. Filling a node while the log is open is also what makes its
// message read.
void ChatLog::Fill(int index, const UIElementObject& shown) {
    const Line& line = lines[size_t(index)];
    const ChatMessage& message = line.message;
    const ChatLineElements& ids = elements.lines[size_t(line.kind)];
    // A kind may lack some parts. Their id is 0, and an empty object takes their place.
    auto element = [&, copy = shown.GetDuplicateIndex()](uint64_t id) { return id ? scene->GetElement(id, copy) : UIElementObject(); };
    const bool isStamp = message.type == ChatMessageType::Stamp;
    const std::string stamp = isStamp ? GetStampSpriteName(message) : "";
    if (SceneObject* said = element(ids.said).GetSceneObject()) said->SetSize(line.size);
    element(ids.balloon).SetActive(!isStamp);
    element(ids.text).SetText(isStamp ? "" : line.text);
    element(ids.stamp).SetActive(!stamp.empty());
    element(ids.stamp).ChangeAtlasSprite(stamp);
    element(ids.name).SetText(StringSurrogateUtility::ToNameLine(message.userName));
    element(ids.face).ChangeAtlasSprite(
        RowOrEmpty(Accessor::Character, uint32_t(std::strtoul(message.userIconID.c_str(), nullptr, 10))).iconTextureName);
    element(ids.time).SetText(GetTimeText(message.time));
    element(ids.answer).SetActive(!IsOwn(message));
    if (!isOpen || message.time <= readTime) return;
    readTime = message.time;
    // Every newer message starts the delay again, so scrolling through many of them leads to one
    // report instead of many.
    readTimer = ReadDelay;
}

std::string ChatLog::GetStampSpriteName(const ChatMessage& message) {
    // The text of a stamp message is the stamp's id. Text that is no number gives 0.
    return std::string(RowOrEmpty(Accessor::Stamp, uint32_t(std::strtoul(message.message.c_str(), nullptr, 10))).icon_name);
}

// --- What has been read

int ChatLog::MarkUnread() {
    // Runs backwards, so that a removal does not shift entries still to be visited. The old mark
    // has to go first: its index of -1 would reach outside `lines` in the search below.
    for (int i = list->Count(); hasMark && i-- > 0;)
        if (list->GetItem(i).listIndex < 0) list->RemoveList(i);
    // Goes back from the newest entry to the last one read. With five entries, two of them unread,
    // `first` is 3.
    int first = list->Count();
    while (first > 0 && lines[size_t(list->GetItem(first - 1).listIndex)].message.time > readTime) --first;
    // No mark if all or none are unread, as it would part nothing.
    hasMark = first > 0 && first < list->Count();
    if (hasMark) list->InsertList(first, {int(ChatLineKind::Unread), -1});
    // After an insertion this is the place of the mark itself, so scrolling there shows it on top.
    // -1 means that nothing is unread.
    return first < list->Count() ? first : -1;
}

void ChatLog::SetOpen(bool open) {
    if (std::exchange(isOpen, open) == open) return;
    if (!open) return Update(2 * ReadDelay);  // told now
    // While the log was closed, Fill counted nothing as read, so what is in view has to be filled
    // once more.
    list->Redraw();
    ScrollTo(MarkUnread());
}

void ChatLog::Update(float deltaTime) {
    // Below 0 nothing is waiting. The timer stays there after a report, so each time is told once.
    if (readTimer < 0) return;
    readTimer -= deltaTime;
    if (readTimer < 0 && onRead) onRead(readTime);
}

// Counts over all tabs, but only talk and stamps: news does not add to the number.
int ChatLog::CountUnread() const {
    return int(std::ranges::count_if(lines, [&](const Line& line) {
        return (line.message.type == ChatMessageType::Talk || line.message.type == ChatMessageType::Stamp) && line.message.time > readTime;
    }));
}

std::string ChatLog::GetShownText(const ChatMessage& message) {
    std::string text = message.message;
    // If there is nothing but blanks, the search gives npos, and npos + 1 is 0, so the whole text
    // goes. Append then takes such a message from the server for a command.
    text.erase(text.find_last_not_of(" \t\r\n") + 1);
    text = StringSurrogateUtility::BreakTags(text);
    // Only what players write passes the word filter.
    return message.type == ChatMessageType::Talk ? SmutFilter::Instance().NgWordHide(text, SmutFilter::Words) : text;
}

const ChatMessage* ChatLog::GetLast() const {
    // Leans on the order of ChatMessageType: types after Stamp are passed over. The pointer leads
    // into `lines` and holds only until they change.
    for (const Line& line : lines | std::views::reverse)
        if (line.message.type <= ChatMessageType::Stamp) return &line.message;
    return nullptr;
}

const ChatMessage* ChatLog::GetMessage(int copy) const {
    // The unread mark and a copy without an entry have no line, and give null.
    const int index = list->GetLogIndex(copy);
    return index >= 0 && index < int(lines.size()) ? &lines[size_t(index)].message : nullptr;
}

// --- Where its reader is

// Close to the newest ones: those that come are followed.
bool ChatLog::IsAtEnd() const {
    const float whole = scene->GetObject(elements.content)->GetRect().height;
    // The height from the top of the last entry but one to the end. With 1000 in all and that top
    // at 850 it is 150, so a position up to 0.15 counts as the end. Up to two entries always do.
    const float lastTwo = whole - (list->Count() > 2 ? list->GetTop(list->Count() - 2) : 0);
    return view->velocity.y <= 0 && (whole <= 0 || view->GetNormalizedPosition().y <= lastTwo / whole);
}

// An entry comes to the top of the view; -1: the last one is seen.
void ChatLog::ScrollTo(int entry) {
    const float beyond = scene->GetObject(elements.content)->GetRect().height - view->GetSceneObject()->GetRect().height;
    // Everything fits, so the content stays at the top.
    if (beyond <= 0) return view->SetNormalizedPosition({0, 1});
    // The position runs from 1 at the top to 0 at the end. With 1000 of content in a view of 400,
    // 600 lie beyond; an entry at 150 gives 0.75, and one past 600 is held at 0.
    view->SetNormalizedPosition({0, entry < 0 ? 0 : 1 - std::min(list->GetTop(entry) / beyond, 1.f)});
}

}  // namespace Orvane
