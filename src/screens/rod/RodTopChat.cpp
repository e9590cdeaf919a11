// The latest word of the guild's chat, in the header of the league.
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/RodTop.h"
#include "screens/chat/ChatSceneScript.h"
#include "screens/guild/GuildView.h"
#include "screens/rod/RodTopSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"
#include "tables/Scenes.h"

namespace Orvane {

using namespace UIElement::RodTop;

namespace {

// Nothing tells this part of a new message: Update asks the chat scene for its last one on every
// call and Show puts it up for a few seconds. The scene is looked up afresh each time and no
// pointer to it is kept, so a chat that is not there just means that nothing happens.
class RodTopPartsChat : public UIPartsBase {
public:
    explicit RodTopPartsChat(RodTopSceneScript& lobby) : UIPartsBase(lobby), guild(lobby.rodInfo.guildInfo) {}

    // The chat below the lobby hears the room, also what the server says there of the league.
    void Initialize() override {
        GetElement(Btn_uiRODHeader01_BtnChat).SetButtonInteractable(false);
        ShowUnread(0);
        ChatSceneScript* chat = Find();
        if (!chat || !guild.present) return;
        // The button stays off until the room has been entered. The chat is looked up again in the
        // callback because it may be gone or not signed in by then. Guild 42 gets the room "G42".
        chat->WaitSkyledge(this, [this] {
            ChatSceneScript* signedIn = Find();
            if (!signedIn || !signedIn->CheckSkyledgeInitialize()) return;
            signedIn->InChatRoom("G" + std::to_string(guild.guild_id), guild.guild_name);
            GetElement(Btn_uiRODHeader01_BtnChat).SetButtonInteractable(true);
        });
    }

    void Update(float deltaTime) override {
        const ChatSceneScript* chat = Find();
        if (!chat || !chat->ready()) return;
        ShowUnread(chat->GetUnreadChatNum());
        // The key tells a new message from the one already shown; without it the bubble would
        // start again on every frame.
        if (const ChatMessage* last = chat->GetLastChatInfo(); last && last->key != shownKey) Show(*last);
        // Time runs only while it is above zero, so "Out" plays once: with 0.01 s left and a frame
        // of 0.03 s it falls to -0.02, and the next frame stops at the first test.
        if (secondsLeft > 0 && (secondsLeft -= deltaTime) <= 0) GetElement(AnimGrp_uiRODHeader01_Chat).PlayAnimation("Out");
    }

private:
    static ChatSceneScript* Find() { return Global::sceneController().FindSceneBase<ChatSceneScript>(SCENES::Chat); }

    void ShowUnread(int count) {
        GetElement(Img_BtnChat_IconUnread).SetActive(count > 0);
        GetElement(TxtLabel_IconUnread_TextUnread).SetNumberToText(count);
    }

    void Show(const ChatMessage& message) {
        constexpr float Seconds = 6;
        // Remembered before the test for empty text, so that a message with nothing to show is
        // passed over once and not tried on every frame.
        shownKey = message.key;
        const std::string stamp = message.type == ChatMessageType::Stamp ? ChatLog::GetStampSpriteName(message) : "";
        const std::string text = message.type == ChatMessageType::Stamp ? GetStampText(message) : ChatLog::GetShownText(message);
        if (text.empty()) return;
        GetElement(Txt_Chat_Name).SetText(StringSurrogateUtility::ToNameLine(message.userName));
        GuildView::ShowLines(GetElement(Txt_Chat_Text), StringUtility::ReplaceString(text, "\n", " "));
        GetElement(AnimGrp_Chat_Stamp).SetActive(!stamp.empty());
        GetElement(SAtlas_Stamp_StampImage).ChangeAtlasSprite(stamp);
        // A message that comes while the bubble is still up changes its text and restarts the six
        // seconds, without a second "In".
        if (secondsLeft <= 0) {
            GetElement(AnimGrp_uiRODHeader01_Chat).SetActive(true);
            GetElement(AnimGrp_uiRODHeader01_Chat).PlayAnimation("In");
        }
        if (!stamp.empty()) GetElement(AnimGrp_Chat_Stamp).PlayAnimation("In_Stamp");
        secondsLeft = Seconds;
    }
    static std::string GetStampText(const ChatMessage& message) {
        // A stamp's message is its id in decimal digits.
        auto word = [](int32_t id) { return MessageManager::GetMessage(id, MessageType::Download); };
        return word(RowOrEmpty(Accessor::Stamp, uint32_t(std::strtoul(message.message.c_str(), nullptr, 10))).name) +
               word(Accessor::Chat[CHAT::SimpleStampText].textId);
    }

    const Maybe<NwoRodGuildInfo>& guild;
    std::string shownKey;
    float secondsLeft = 0;
};

}  // namespace

void AddRodChat(RodTopSceneScript& lobby) { lobby.AddParts<RodTopPartsChat>(RodTopSceneScript::Parts::Chat); }

}  // namespace Orvane
