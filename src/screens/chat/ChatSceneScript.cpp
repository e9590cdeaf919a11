/*
 * Runs the chat window around one room: it signs in to the service when the scene starts, dresses
 * the window for the kind of chat and reports how the player left. Open loads the scene, waits for
 * the sign-in and only then enters the room and shows the window. The ways out of an open window
 * meet in OnClosed, which passes `end` on. Expulsion is noticed by asking at intervals or through
 * the server's news; both paths share room->isReadingKept, which holds back read times and keeps
 * the player from being told twice.
 */
#include "screens/chat/ChatSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/MsgId.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Guild.h"
#include "scenes/Chat.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/UIComponents.h"

namespace Orvane {

using namespace UIElement::Chat;

SCENE_SCRIPT(ChatSceneScript);

namespace {

// The entries stand in the order of ChatLineKind and must follow it when a kind is added. The
// empty ending for Mine yields Txt_Said_Text, and _1 for Theirs yields Txt_Said_Text_1. Elements
// left out stay 0, as in Unread, which has nothing but its line.
constexpr ChatLog::Elements LogElements = {
    .view = ScrRect_Log_ScrollView,
    .content = Node_Viewport_Content,
    .lines = {{
        CHAT_LINE_ELEMENTS(Mine, ),
        CHAT_LINE_ELEMENTS(Theirs, _1),
        {Node_Content_System, Node_System_Said, Txt_Said_Text_2, Txt_Said_Time_2},
        {Node_Content_Ally, Node_Ally_Said, Txt_Said_Text_3, Txt_Said_Time_3},
        {Node_Content_Foe, Node_Foe_Said, Txt_Said_Text_4, Txt_Said_Time_4},
        {.line = Node_Content_Help, .said = Node_Help_Said, .text = Txt_Said_Text_5, .time = Txt_Said_Time_5, .answer = Btn_Help_BtnHelp},
        {.line = Node_Content_Share,
         .said = Node_Share_Said,
         .text = Txt_Said_Text_6,
         .time = Txt_Said_Time_6,
         .answer = Btn_Share_BtnYield},
        {Node_Content_Unread},
    }},
};
// What the server adds to its messages.
struct CallForHelp {
    uint32_t morvaRescueGuildId = 0, morvaRescueMorvaId = 0, morvaRescueUserProfileId = 0;
    std::string morvaRescueMorvaName, morvaRescueMorvaRank;
};
struct Expulsion {
    uint32_t profileId = 0;
};

// The member pointer picks the column: &CHAT::titleId gives a row's title, &CHAT::textId its body,
// both as numbers of downloaded messages.
std::string GetPhrase(uint32_t CHAT::* text, uint32_t row) {
    return MessageManager::GetMessage(int(Accessor::Chat[row].*text), MessageType::Download);
}

// Null when the common UI is not this menu, so callers test it.
OutGameBottomMenuSceneScript* GetBottomMenu() { return UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>(); }

}  // namespace

RECORD(CallForHelp, morvaRescueGuildId, morvaRescueMorvaId, morvaRescueUserProfileId, morvaRescueMorvaName, morvaRescueMorvaRank);
RECORD(Expulsion, profileId);

// --- Coming

void ChatSceneScript::Open(ChatVisit visit, uint32_t ownerSceneId, Owner owner, std::function<void(ChatEnd)> onClosed) {
    constexpr int NoService = 8996;
    auto tell = Promised(std::move(owner), std::move(onClosed), ChatEnd::Left);
    auto leave = [tell](ChatEnd how) {
        Global::sceneController().UnloadScene(SceneId);
        tell(how);
    };
    OpenOver<ChatSceneScript>(SceneId, ownerSceneId, [=, lock = EventSystemController::Instance().Lock("Chat")](ChatSceneScript& chat) {
        chat.WaitSkyledge(&chat, [&chat, visit, leave, lock]() mutable {
            // The lock travels through both callbacks and so spans the loading and the wait for
            // the sign-in. This callback gives up its hold first, whether a dialog or the chat
            // comes next.
            lock = nullptr;
            if (!chat.CheckSkyledgeInitialize())
                return Global::dialogManger().OpenErrorDialogByMessageId(
                    ErrorDialogType::ButtonClose, MsgId::SkyledgeChatErrorDialogTitle, MsgId::SkyledgeChatErrorDialog, Owner::Nobody(), {},
                    [leave](DialogButton) { leave(ChatEnd::Left); }, {NoService, "", 0});
            chat.onReturnEvent = leave;
            chat.InChatRoom(visit.room);
            chat.OnBeginUI(visit.type);
            if (!visit.guild) return;
            // Has to follow InChatRoom, which resets guildName to its empty default when it is
            // given the room alone.
            chat.guildName = visit.guild->guildName;
            chat.guildPanel->Show(*visit.guild, visit.members);
        });
    });
}

void ChatSceneScript::WaitSkyledge(Owner owner, std::function<void()> callback) {
    // Once the answer is known the callback runs at once, within this call. It runs after a failed
    // sign-in too, so the caller has to ask CheckSkyledgeInitialize.
    if (signIn != SignIn::Waiting) return callback();
    signInAnswered.Add(std::move(owner), std::move(callback));
}

void ChatSceneScript::OnInitialize() {
    room = std::make_shared<ChatRoom>(*this, LogElements, ChatInput::Elements CHAT_INPUT_ELEMENTS);
    room->log.onNews = [this](const ChatMessage& news) { CheckExpulsion(news); };
    guildPanel = std::make_shared<ChatGuildPanel>(*this);
    guildPanel->Initialize();
    window = std::make_shared<DialogPartsBase>(*this, Canvas_uiGuildChat01);
    window->CloseOnClick(Btn_MainFrame_BtnCloses);
    window->CloseOnClick(Btn_uiGuildChat01_BtnScreenTouch);
    const std::pair<uint64_t, ChatTab> tabs[] = {
        {Tog_TabSet_ToggleTab01, ChatTab::All}, {Tog_TabSet_ToggleTab02, ChatTab::Talk}, {Tog_TabSet_ToggleTab03, ChatTab::System}};
    for (const auto& [toggle, tab] : tabs) OnClick(toggle, [this, tab] { SetTab(tab); });
    OnClick(Btn_Share_BtnYield, [this] { AskToDonate(); });
    OnClick(Btn_Help_BtnHelp, [this](int copy) { AnswerCall(copy); });

    room->skyledge.Initialize(this, [this](bool isSignedIn) {
        // Set before the waiting callbacks run, because they look at it. During maintenance the
        // answer comes inside Initialize itself, before anyone waits; later callers then find
        // Failed and go straight on.
        signIn = isSignedIn ? SignIn::Done : SignIn::Failed;
        signInAnswered.Take()();
    });
}

void ChatSceneScript::OnBeginUI(ChatType type) {
    // An open window keeps its kind; a call with another type changes nothing until it has been
    // closed.
    if (window->IsShow()) return;
    const bool isGuild = type == ChatType::GuildChat, hasTabs = type != ChatType::FriendChat;
    // True when the kind differs from the one shown last, not just the first time. GuildChat
    // opened twice in a row keeps the chosen tab; with GvGChat in between, it starts at Talk
    // again.
    const bool isFirst = std::exchange(currentChatType, type) != type;
    // Clears what an earlier visit left, such as Expelled, since closing by button or back key
    // does not set it.
    end = ChatEnd::Left;
    // RodChat counts as a guild's room. The other kinds are cast by number, so both enums must
    // number them alike.
    room->countedAs = type == ChatType::RodChat ? ChatRoomType::Guild : ChatRoomType(type);
    GetElement(Node_uiGuildChat01_BgBlack).SetActive(!isGuild);
    GetElement(Btn_uiGuildChat01_BtnScreenTouch).SetActive(!isGuild);
    GetElement(Btn_MainFrame_BtnCloses).SetActive(!isGuild);
    GetElement(Node_MainFrame_TabSet).SetActive(hasTabs);
    GetElement(TxtLabel_MainFrame_TextPeriod)
        .SetText(GetPhrase(&CHAT::titleId, type == ChatType::FriendChat ? CHAT::FriendChatTitle
                                           : type == ChatType::GvGChat  ? CHAT::GvGChatTitle
                                                                        : CHAT::GuildChatTitle));
    if (isFirst) {
        // The toggles stand in the order of ChatTab, so Talk, which is 1, selects the second of
        // them, ToggleTab02. SetTab then brings the log into line.
        UIToggleMulti(*this, {Tog_TabSet_ToggleTab01, Tog_TabSet_ToggleTab02, Tog_TabSet_ToggleTab03}).SetValue(int(ChatTab::Talk));
        SetTab(ChatTab::Talk);
    }
    if (auto* menu = GetBottomMenu()) menu->Open(sceneId);
    OpenTitleAndGuide(isGuild ? UICOMMONTITLEGUIDESETTINGS::TitleGuideGuildChat : 0, 0, true);
    window->Open();
    window->WhenClosed(this, [this] { OnClosed(); });
    room->SetOpen(true);
}

// --- While it is there

void ChatSceneScript::OnUpdate() {
    constexpr float Pause = 3;
    const float time = GetWorld().deltaTime;
    room->Update(time);
    // The time is subtracted only if the first two tests let it through, so the countdown rests
    // while the window is closed or the room is not a guild's. It starts at 0, so the first open
    // frame asks at once, and then about every 3 seconds.
    if (!IsOpen() || room->countedAs != ChatRoomType::Guild || (untilMembershipIsChecked -= time) > 0) return;
    untilMembershipIsChecked = Pause;
    AskForExpulsion([this](bool isExpelled) {  // whoever was put out before it was said can read of it no more
        if (isExpelled) TellExpulsion();
    });
}

void ChatSceneScript::SetTab(ChatTab tab) {
    // The wars' chat has system lines of its own, so the same toggle selects another filter there.
    room->log.SetTab(tab == ChatTab::System && currentChatType == ChatType::GvGChat ? ChatTab::GranWarsSystem : tab);
}

void ChatSceneScript::AskToDonate() {
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonDecidePrev, GetPhrase(&CHAT::titleId, CHAT::ShareDialog),
                                      GetPhrase(&CHAT::textId, CHAT::ShareDialog), this, {}, [this](DialogButton button) {
                                          if (button == DialogButton::Positive) Leave(ChatEnd::ToSymbolDonation);
                                      });
}

void ChatSceneScript::AnswerCall(int copy) {
    if (Global::networkManager().HasRequestApi<ApiGuildReceivemorvarescue>()) return;  // else the player is asked twice
    const ChatMessage* message = room->log.GetMessage(copy);
    // Empty if the copy shows no message or its option does not parse as a call; the click then
    // does nothing.
    const auto call = message ? JsonMapper::ToObject<CallForHelp>(message->messageOption) : std::nullopt;
    if (!call) return;
    ApiGuildReceivemorvarescue api;
    api.request.guild_id = call->morvaRescueGuildId;
    api.request.morva_id = call->morvaRescueMorvaId;
    api.request.profile_id = call->morvaRescueUserProfileId;
    // The call is copied into the callback, because the answer comes after this method's locals
    // are gone.
    Global::networkManager().Connect(api, window->WhileOpen(), [this, call = *call](ApiGuildReceivemorvarescue& done) {
        if (done.Result() != ApiCore::SUCCESS) return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose);
        // The names come out of a chat message, so tags in them are broken before they enter the
        // dialog's text.
        const std::vector<Variable> variables{{"MorvaName", StringSurrogateUtility::BreakTags(call.morvaRescueMorvaName)},
                                              {"MorvaRank", StringSurrogateUtility::BreakTags(call.morvaRescueMorvaRank)}};
        Global::dialogManger().OpenDialog(
            CommonDialogType::ButtonDecidePrev, GetPhrase(&CHAT::titleId, CHAT::RescueDialog),
            MessageManager::GetDownloadMessageWithVariables(int(Accessor::Chat[CHAT::RescueDialog].textId), variables), this, {},
            [](DialogButton button) {
                if (button != DialogButton::Positive) return;
                // Set before the change of scene, so that it is already there when the next one
                // starts.
                Global::localData().temporary->chatToSaveRaidBattle = true;
                Global::transitionController().ChangeScene(SCENES::RaidTop);
            });
    });
}

// Who was named may have come back since.
void ChatSceneScript::CheckExpulsion(const ChatMessage& news) {
    const auto expulsion = JsonMapper::ToObject<Expulsion>(news.messageOption);
    // The exchange stands last, so news about others leaves the flag alone. If it was already
    // false, a check is under way or the player has been told, and nothing more is asked.
    if (!expulsion || expulsion->profileId != GlobalData::Instance().user_profile.profile_id || !std::exchange(room->isReadingKept, false))
        return;
    AskForExpulsion([this](bool isExpelled) {
        // Restored before either branch: TellExpulsion does nothing while it is false, and
        // TellReading could not store the time that was held back.
        room->isReadingKept = true;
        if (isExpelled) TellExpulsion();
        else room->log.TellReading();
    });
}

void ChatSceneScript::AskForExpulsion(std::function<void(bool)> callback) {
    room->skyledge.GetIsChatExpulsion(this, [this, from = room->skyledge.roomName, callback = std::move(callback)](bool isExpelled) {
        // An answer for a room left meanwhile is dropped. The flag CheckExpulsion lowered does not
        // stay down then, as ChatRoom::Enter raises it for the new room.
        if (from == room->skyledge.roomName) callback(isExpelled);
    });
}

void ChatSceneScript::TellExpulsion() {
    // The checks go on while the dialog is up, so a second positive answer ends here. The flag
    // stays false afterwards, and no read time is sent until another room is entered.
    if (!std::exchange(room->isReadingKept, false)) return;
    const std::string text = MessageManager::GetMessageWithVariables(MsgId::SkyledgeChatErrorExpel,
                                                                     {{"GUILDNAME", StringSurrogateUtility::BreakTags(guildName)}});
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::SkyledgeChatErrorExpel_Header), text,
                                      this, {}, [this](DialogButton) { Leave(ChatEnd::Expelled); });
}

// --- Going

void ChatSceneScript::Leave(ChatEnd how) {
    // Set before closing, because OnClosed reads it.
    end = how;
    window->Close();
}

void ChatSceneScript::OnClosed() {
    // The room is only hidden, not left: OnUpdate goes on feeding its log, so unread messages are
    // still counted.
    room->SetOpen(false);
    guildPanel->Close();
    RestoreTitleAndGuide();
    if (auto* menu = GetBottomMenu()) menu->RestoreBeforeSceneWithoutCloseAnime(sceneId);
    // Called through a copy, since the callback may unload this scene or replace onReturnEvent
    // while it runs. Without one, GuildChat goes to the home scene and the other kinds just stay
    // loaded.
    if (const auto callback = onReturnEvent) callback(end);
    else if (currentChatType == ChatType::GuildChat)
        Global::transitionController().ChangeScene(SCENES::HomeNavi, {}, TransitionController::FadeOutAtStart);
}

void ChatSceneScript::OnRelease() {
    // Leaves the room and logs out of the service, which closing the window does not do.
    room->Release();
    guildPanel->Release();
    window->Release();
}

}  // namespace Orvane
