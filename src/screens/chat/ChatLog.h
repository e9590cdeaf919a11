// What has been said in a room, as balloons in a list that scrolls. It begins at the first unread message, stays where
// its reader is, and follows new ones while its end is seen.
#pragma once

#include "chat/SkyledgeChatController.h"
#include "ui/layout/FlexScrollController.h"

namespace Orvane {

class ScrollRect;

enum class ChatTab { All, Talk, System, GranWarsSystem };
enum class ChatLineKind { Mine, Theirs, System, Ally, Foe, Help, Share, Unread, Count };

// A kind's template, and what there is in it. `said` is as large as the text needs.
struct ChatLineElements {
    uint64_t line = 0, said = 0, text = 0, time = 0;
    uint64_t balloon = 0, stamp = 0, name = 0, face = 0;
    uint64_t answer = 0;  // a button for all but the one who asks
};

// Of the fragment `ChatLine`; `ENDING` is that of its constants.
#define CHAT_LINE_ELEMENTS(NAME, ENDING)                                                                                             \
    {Node_Content_##NAME, Node_##NAME##_Said, Txt_Said_Text##ENDING, Txt_Said_Time##ENDING, Img_Said_Balloon##ENDING, \
     SAtlas_Said_Stamp##ENDING, Txt_##NAME##_Name, SAtlas_##NAME##_Face}

class ChatLog : public Object {
public:
    struct Elements {
        uint64_t view, content;
        std::array<ChatLineElements, size_t(ChatLineKind::Count)> lines;
    };
    ChatLog(UISceneBase& scene, const Elements& elements);

    static std::string GetShownText(const ChatMessage& message);  // without tags and bad words
    void Enter(DateTime newReadTime, std::vector<ChatMessage> messages);  // what stands there
    void Add(std::vector<ChatMessage> messages);                         // what comes
    void Leave();                                                        // tells what has been read, and is empty
    void SetTab(ChatTab next);
    void Update(float deltaTime);

    void SetOpen(bool open);  // only what is seen counts as read
    std::function<void(DateTime time)> onRead;  // two seconds after the latest of them
    void TellReading() { readTimer = 0; }       // now
    std::function<void(const ChatMessage& message)> onNews;  // of the server's own

    const ChatMessage* GetMessage(int copy) const;  // that a copy shows
    int CountUnread() const;                        // talk and stamps
    const ChatMessage* GetLast() const;             // of those, and of news
    static std::string GetStampSpriteName(const ChatMessage& message);  // empty: there is no such stamp

private:
    struct Line {
        ChatMessage message;
        ChatLineKind kind;
        std::string text;  // as it is shown
        Vector2 size;      // of what is said; none: not measured yet
    };
    struct Senders {
        bool hasOwn = false, hasOthers = false;
    };
    Senders Append(std::vector<ChatMessage> messages);
    static ChatLineKind GetKind(const ChatMessage& message);
    bool IsOfTab(const ChatMessage& message) const;
    FlexScrollListItem MakeItem(int index);
    void Fill(int index, const UIElementObject& copy);
    int MarkUnread();  // where the first of them stands; -1: there is none
    void ScrollTo(int entry);
    bool IsAtEnd() const;

    Ref<UISceneBase> scene;
    Elements elements;
    Ref<FlexScrollController> list;
    Ref<ScrollRect> view;
    std::vector<Line> lines;
    ChatTab tab = ChatTab::Talk;
    DateTime readTime;
    float readTimer = -1;  // until that is told; below 0: it has been
    bool isOpen = false, hasMark = false;
};

}  // namespace Orvane
