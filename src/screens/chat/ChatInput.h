// Where the player writes, and the dialog in which they choose a stamp.
#pragma once

#include "chat/SkyledgeChatController.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class InputField;

class ChatInput : public Object {
public:
    struct Elements {
        uint64_t column, send, openStamps;
        uint64_t dialog, animated, close, stamp, picture, previous, next, page;  // the fragment `StampChoice`
    };
    ChatInput(UISceneBase& scene, const Elements& elements);

    // Answers whether the message may stand; the callback hears whether it has arrived.
    std::function<bool(ChatMessageType type, const std::string& message, std::function<void(bool hasArrived)> callback)> send;
    void Recognise(const ChatMessage& message);  // one of the player's own stands in the room
    void Clear();                                // for another room
    void CloseStamps();

private:
    struct Returned {
        std::string text;
        DateTime since;  // when it was sent first: older ones are others, whatever they say
    };
    static std::string Join(const std::vector<Returned>& texts);
    void SendText();
    void TakeBack(const Returned& lost);
    void SendStamp(int slot);
    void ShowStamps();
    void TurnPage(int by);
    int CountPages() const;

    Ref<UISceneBase> scene;
    Elements elements;
    Ref<InputField> field;
    std::shared_ptr<DialogPartsBase> stamps;
    int page = 0;
    std::vector<Returned> returned;  // texts that did not arrive: they stand in the field until something else does
    int rooms = 0;
};

#define CHAT_INPUT_ELEMENTS                                                                                                            \
    {                                                                                                                                  \
        .column = Img_ChatColumn_Column, .send = Btn_ChatColumn_BtnSend, .openStamps = Btn_ChatColumn_BtnStamp,                        \
        .dialog = Canvas_uiDialogStamp01, .animated = AnimGrp_uiDialogStamp01_Dialogset, .close = Btn_Dialogset_BtnCLOSURE,            \
        .stamp = Btn_Stamps_Stamp, .picture = SAtlas_Stamp_Picture, .previous = Btn_Dialogset_BtnPreviousPage,                         \
        .next = Btn_Dialogset_BtnNextPage, .page = TxtLabel_Dialogset_TextPageNum                                                      \
    }

}  // namespace Orvane
