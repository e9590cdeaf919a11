/*
 * Handles the text field and the stamp dialog of a chat, and sends both through the `send`
 * callback. A text leaves the field when it is sent; if it is refused or lost, it goes into
 * `returned` and back into the field. As long as the field equals the joined `returned` texts,
 * they count as unchanged and are sent again one by one. `rooms` is raised with each change of
 * room, so that late answers from an earlier one do not touch the field.
 */
#include "screens/chat/ChatInput.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Unicode.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"

namespace Orvane {
namespace {

constexpr int StampsPerPage = 12;

// Narrow letters count once, all others twice.
std::string CutToLimit(std::string_view text) {
    // The limit is a width: 510 narrow letters or 255 wide ones.
    constexpr int Most = 510;
    // Whole code points are counted and cut, so the end never falls inside a letter of several
    // bytes.
    const std::u32string letters = Unicode::Decode(text);
    size_t end = 0;
    for (int size = 0; end < letters.size(); ++end) {
        const char32_t letter = letters[end];
        // Narrow are the ASCII letters from the space on and the half-width forms from U+FF61 to
        // U+FF9F.
        size += (letter >= 0x20 && letter < 0x80) || (letter >= 0xFF61 && letter < 0xFFA0) ? 1 : 2;
        // Leaves before `end` moves on, so the letter that goes beyond is left out: at 509, a wide
        // one would make 511.
        if (size > Most) break;
    }
    return Unicode::Encode(letters.substr(0, end));
}

}  // namespace

ChatInput::ChatInput(UISceneBase& screen, const Elements& ids)
    : scene(&screen), elements(ids), stamps(std::make_shared<DialogPartsBase>(screen, ids.dialog, ids.animated, ids.close)) {
    field = screen.GetElement(ids.column).GetComponent<InputField>();
    field->onValueChanged.Add(this, [this](const std::string& typed) {
        const std::string text = StringSurrogateUtility::StripSurrogate(typed);
        scene->GetElement(elements.send).SetButtonInteractable(!text.empty());
        field->SetText(text);
    });
    field->onEndEdit.Add(this, [this](const std::string& text) {
        field->SetText(CutToLimit(text));
        // Editing also ends when the field merely loses its focus. Only Enter sends.
        if (!std::ranges::count(GetInput(scene->GetWorld()).pressedKeys, Key::Enter)) return;
        SendText();
        if (field->GetText().empty()) field->Focus();  // else a dialog tells why it may not stand
    });
    // The field starts empty, and the button is otherwise updated only when its text changes.
    screen.GetElement(ids.send).SetButtonInteractable(false);
    screen.eventDistributor.AddClick(ids.send, this, [this] { SendText(); });
    screen.eventDistributor.AddClick(ids.openStamps, this, [this] {
        ShowStamps();
        stamps->Open();
    });
    stamps->OnClick(ids.stamp, [this](int slot) { SendStamp(slot); });
    // A screen whose stamps need no pages gives 0 for these two.
    if (ids.previous) stamps->OnClick(ids.previous, [this] { TurnPage(-1); });
    if (ids.next) stamps->OnClick(ids.next, [this] { TurnPage(1); });
}

static DateTime Now() { return SkyledgeChatController::ParseTime(SkyledgeChatController::NowText()); }

// Once for all that are lost together.
static void TellLoss() {
    struct Told {
        std::weak_ptr<void> dialog;
    };
    auto& told = Singleton<Told>::Instance();
    if (told.dialog.lock()) return;
    auto dialog = std::make_shared<int>();
    // Only the callback below keeps this token alive once the function has returned. While it
    // lives, further losses open no second dialog; a button, or the end of the callback, makes
    // room for the next.
    told.dialog = dialog;
    Global::dialogManger().OpenErrorDialogByMessageId(ErrorDialogType::ButtonClose, MsgId::SkyledgeChatErrorDialogTitle,
                                                      MsgId::SkyledgeChatErrorDialog, Owner::Nobody(), {},
                                                      [&told, dialog](DialogButton) { told.dialog.reset(); });
}

// "a" and "b" become "a b". The cut is the same as for typed text, so the result can be compared
// with the field.
std::string ChatInput::Join(const std::vector<Returned>& texts) {
    std::string all;
    for (const Returned& one : texts) all += (all.empty() ? "" : " ") + one.text;
    return CutToLimit(all);
}

// The field is empty at once. What has not arrived comes back, and is sent again as it was unless the player changes it.
// Whoever has left meanwhile hears of it, too.
void ChatInput::SendText() {
    const std::string text = CutToLimit(field->GetText());
    if (text.empty() || !send) return;
    std::vector<Returned> texts = std::exchange(returned, {});
    // An unchanged field keeps the separate texts and their first times. Anything else is one new
    // text, sent now.
    if (text != Join(texts)) texts = {{text, Now()}};
    // The search does the sending: it goes on while texts are accepted and stops at the first
    // refusal. If the second of three is refused, the first is on its way and the other two stay.
    const auto refused = std::ranges::find_if(texts, [this](const Returned& one) {
        return !send(ChatMessageType::Talk, one.text, [self = Ref(this), one, room = rooms](bool hasArrived) {
            if (hasArrived) return;
            // By the time of the answer this object may be gone or its room left. The loss is then
            // told without putting the text back.
            if (self && self->field && room == self->rooms) self->TakeBack(one);
            TellLoss();
        });
    });
    returned.assign(refused, texts.end());
    field->SetText(Join(returned));
}

void ChatInput::TakeBack(const Returned& lost) {
    field->Unfocus();  // Enter would send it again behind the dialog
    // What the player has typed meanwhile must not be overwritten, so it becomes a returned text
    // itself, ahead of the lost one.
    if (field->GetText() != Join(returned)) returned = {{field->GetText(), Now()}};
    returned.push_back(lost);
    field->SetText(Join(returned));
}

// Its answer got lost, and it had arrived.
void ChatInput::Recognise(const ChatMessage& message) {
    const auto found =
        std::ranges::find_if(returned, [&](const Returned& one) { return one.text == message.message && message.time >= one.since; });
    if (found == returned.end()) return;
    // Compared before the text is erased. If the player has changed the field, it stays as they
    // wrote it.
    const bool isAsItWas = field->GetText() == Join(returned);
    returned.erase(found);
    if (isAsItWas) field->SetText(Join(returned));
}

void ChatInput::Clear() {
    ++rooms;
    returned.clear();
    field->SetText("");
    CloseStamps();
}

void ChatInput::CloseStamps() {
    if (stamps->IsShow()) stamps->Close();
}

void ChatInput::SendStamp(int slot) {
    const auto& owned = GlobalData::Instance().stamp_id_list;
    // Slot 3 on page 2 is stamp 2 * 12 + 3 = 27, as pages count from 0.
    const size_t index = size_t(slot + page * StampsPerPage);
    stamps->Close();
    if (index >= owned.size() || !send) return;
    // A lost stamp is only reported; unlike a text, it is not kept for another try.
    send(ChatMessageType::Stamp, std::to_string(owned[index]), [](bool hasArrived) {
        if (!hasArrived) TellLoss();
    });
}

// Rounds up: 25 stamps need 3 pages. Without stamps there is still one, which keeps the upper
// bound in TurnPage from falling below 0.
int ChatInput::CountPages() const {
    return std::max(1, (int(GlobalData::Instance().stamp_id_list.size()) + StampsPerPage - 1) / StampsPerPage);
}

void ChatInput::TurnPage(int by) {
    page = std::clamp(page + by, 0, CountPages() - 1);
    ShowStamps();
}

void ChatInput::ShowStamps() {
    const auto& owned = GlobalData::Instance().stamp_id_list;
    const size_t first = size_t(page * StampsPerPage);
    // The sizes are unsigned, so `first` is limited before it is subtracted. With 25 stamps page 2
    // starts at 24 and fills one slot; a page beyond the end fills none.
    scene->FillList(elements.stamp, std::min(owned.size() - std::min(first, owned.size()), size_t(StampsPerPage)), [&](int slot) {
        scene->GetElement(elements.picture, slot).ChangeAtlasSprite(RowOrEmpty(Accessor::Stamp, owned[first + size_t(slot)]).icon_name);
    });
    scene->GetElement(elements.previous).SetActive(page > 0);
    scene->GetElement(elements.next).SetActive(page + 1 < CountPages());
    scene->GetElement(elements.page).SetActive(CountPages() > 1);
    scene->GetElement(elements.page).SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", page + 1}, {"MaxNum", CountPages()}});
}

}  // namespace Orvane
