/*
 * Lets the player choose which characters and symbols to lend to friends, one character for each
 * place. On entry the plan is read from the last known set and drawn on duplicated party panels.
 * Choosing, clearing and automatic filling change only the plan and redraw it. The set goes to the
 * server when the screen is left. The plan stays empty if the party panels were not found, which
 * is why several methods check it first.
 */
#include "screens/friend/CharacterForFriendUseSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SymbolUtility.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "scenes/CharacterForFriendUse.h"
#include "screens/common/AutoSetDialogSceneScript.h"
#include "screens/icons/ChooseIcon.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CharacterForFriendUse;
using Data::Character, Data::Symbol, Data::SymbolType;

SCENE_SCRIPT(CharacterForFriendUseSceneScript);

// The index is the slot: panel i stands at Places[i] and shows plan->slots[i], so the order here
// must match that of the plan.
constexpr uint64_t Places[] = {Node_All_Place, Node_Fire_Place, Node_Water_Place, Node_Air_Place, Node_Earth_Place};

// What the server has not answered yet counts before what it has. Its request lets go of it in the end.
using SentSet = std::weak_ptr<const NwoLendCharacterSet>;

// --- Coming and going

void CharacterForFriendUseSceneScript::OnPreAwake() { Needs({SCENES::PartySet, SCENES::IconSet}); }

void CharacterForFriendUseSceneScript::OnInEventPreStart() {
    auto* sets = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet);
    // Without the panels the plan is never made, so OnOutEventPre sends nothing and the buttons
    // get no handlers.
    if (!sets) return;
    sets->SetInterface(this, this, this);
    for (size_t i = 0; i < panels.size(); ++i) panels[i] = sets->Duplicate(int(i), GetElement(Places[i]), PartySet::ViewType::FriendUse);
    // Coming back before the server has answered would otherwise show the old set, since
    // GlobalData may not have the new one yet.
    const auto sent = Singleton<SentSet>::Instance().lock();
    plan.emplace().Read(sent ? *sent : GlobalData::Instance().lend_character_set);
    // The handlers are set after the plan exists, so what they call may use it unchecked.
    OnClick(Btn_uiFriendRental01_BtnReset, [this] { AskToClear(); });
    OnClick(Btn_uiFriendRental01_BtnAuto, [this] { FillAutomatically(); });
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuidePartySupport);
    Show();
}

// Sends the whole set each time the screen is left, whether or not something was changed.
void CharacterForFriendUseSceneScript::OnOutEventPre() {
    if (!plan) return;
    const auto sent = std::make_shared<const NwoLendCharacterSet>(plan->ToSet());
    Singleton<SentSet>::Instance() = sent;
    ApiUserLending api;
    api.request.update_lend_character_set = *sent;
    // The callback does nothing but hold sent: while the request keeps it, the weak pointer can be
    // locked, and afterwards it expires. The request belongs to nobody, because this screen is
    // going away.
    Global::networkManager().Connect(api, Owner::Nobody(), [sent](ApiUserLending&) {});
}

void CharacterForFriendUseSceneScript::OnBackEvent() { Global::transitionController().ChangeScene(SCENES::CharacterCustomize); }

void CharacterForFriendUseSceneScript::Show() {
    for (size_t i = 0; i < panels.size(); ++i) panels[i]->SetupPartyMember(plan->slots[i]);
}

std::shared_ptr<Data::PartyMember> CharacterForFriendUseSceneScript::GetPartyMemberForDetail(int slot) {
    // Hands out a new PartyMember, so assigning other members to it does not alter the plan.
    return plan ? std::make_shared<Data::PartyMember>(plan->slots.at(size_t(slot))) : nullptr;
}

// --- Choosing

void CharacterForFriendUseSceneScript::AskToReplace(std::function<void()> then) {
    // then runs only on a yes; any other answer leaves the plan as it was.
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, MsgId::CharacterForFriendUseHaveRentBonusHeader,
                                                 MsgId::CharacterForFriendUseHaveRentBonusMessage, this, {},
                                                 [then = std::move(then)](DialogButton button) {
                                                     if (button == DialogButton::Positive) then();
                                                 });
}

void CharacterForFriendUseSceneScript::OnClickPartySetPanel(int slot) {
    if (!plan) return;
    // Only an occupied slot needs the question, since choosing there can displace a character that
    // is already lent.
    if (plan->slots[size_t(slot)].character) AskToReplace([this, slot] { ChooseUnit(size_t(slot)); });
    else ChooseUnit(size_t(slot));
}

void CharacterForFriendUseSceneScript::ChooseUnit(size_t slot) {
    std::vector<IconData> units;
    // Only characters that the plan admits to this slot are offered.
    for (const auto& [id, unit] : Global::localData().characters)
        if (plan->MayStand(slot, *unit)) units.push_back(unit);
    // Collects the ids from the plan whenever it is called, so the marks follow the present plan
    // and not the set last sent.
    auto getLent = [this] {
        CharacterUsageChecker::ServerIds ids;
        for (const Data::PartyMember& member : plan->slots)
            if (member.character) ids.insert(uint32_t(member.character->serverId));
        return ids;
    };
    ChooseIcon({.kind = IconListKind::Character,
                .list = {.settingId = ICONLISTSETTING::CharacterForFriendUseCharacter,
                         .items = std::move(units),
                         .allowSpecialEffect = true,
                         .usage = {{OrganizedFrame::Support, getLent}},
                         .iconListType = DataUtility::IconListType::Support},
                .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideCharacterSelectSupport,
                .canRemove = plan->slots[slot].character != nullptr},
               this, [this, slot](const IconData& chosen) {
                   // A choice that holds no character means removal, and the slot is given null.
                   // The list offers that only for an occupied slot.
                   const auto* unit = std::get_if<std::shared_ptr<Character>>(&chosen);
                   plan->SetUnit(slot, unit ? *unit : nullptr);
                   Show();
               });
}

void CharacterForFriendUseSceneScript::ChooseSymbol(size_t slot, SymbolType type) {
    if (!plan) return;
    // A copy of the pointer, captured below, keeps the character alive for the checks while the
    // list is open.
    const std::shared_ptr<Character> unit = plan->slots[slot].character;
    if (!unit)
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecide, MsgId::CharacterForFriendUseMessageTitle,
                                                            MsgId::CharacterForFriendUsePealeseSelectCharacter);
    // Gives each symbol two marks: whether this slot's character can equip it, and which lent
    // character has it now. Data that is no symbol keeps the default status.
    auto getStatus = [this, unit, type](const IconData& data) {
        IconStatus status;
        const auto* symbol = GetIf<Symbol>(data);
        if (!symbol) return status;
        status.activate = SymbolUtility::CheckCharacterCanEquipThisSymbol(symbol->uid, unit.get());
        for (Data::PartyMember& member : plan->slots) {
            // Compares the objects themselves, so a second symbol of the same kind is not marked
            // as used. All slots are searched, the one being changed included.
            if (GetSymbolOf(member, type).get() != symbol) continue;
            status.isUsing = true;
            status.characterId = member.uid();
        }
        return status;
    };
    const bool isWeapon = type == SymbolType::Weapon;
    ChooseIcon({.kind = IconListKind::Symbol,
                .list = {.settingId = isWeapon ? ICONLISTSETTING::CharacterForFriendUseWeapon : ICONLISTSETTING::CharacterForFriendUseSoul,
                         .symbolType = type,
                         .allowSpecialEffect = true},
                .getStatus = getStatus,
                .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideSymbolSelectEquip,
                .canRemove = GetSymbolOf(plan->slots[slot], type) != nullptr},
               this, [this, slot, type](const IconData& chosen) {
                   // As with characters, a choice without a symbol takes the present one off.
                   const auto* symbol = std::get_if<std::shared_ptr<Symbol>>(&chosen);
                   plan->SetSymbol(slot, type, symbol ? *symbol : nullptr);
                   Show();
               });
}

void CharacterForFriendUseSceneScript::AskToClear() {
    const std::string line = MessageManager::GetMessage(MsgId::UICommonNewLine);
    // Two line breaks leave an empty line between the question and the warning about the bonus.
    // Here the warning is part of the question, so AskToReplace is not needed.
    const std::string text = MessageManager::GetMessage(MsgId::CharacterForFriendUseConfirmResetBody) + line + line +
                             MessageManager::GetMessage(MsgId::CharacterForFriendUseHaveRentBonusMessage);
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonDecidePrev,
                                      MessageManager::GetMessage(MsgId::CharacterForFriendUseConfirmResetHeader), text, this, {},
                                      [this](DialogButton button) {
                                          if (button != DialogButton::Positive) return;
                                          // Empties only the plan; the server learns of it when
                                          // the screen is left.
                                          plan->Clear();
                                          Show();
                                      });
}

void CharacterForFriendUseSceneScript::FillAutomatically() {
    // Kept as a function because it runs either at once or after the player has agreed to replace
    // what is there.
    auto ask = [this] {
        OpenOver<AutoSetDialogSceneScript>(SCENES::AutoSetDialog, sceneId, [this](AutoSetDialogSceneScript& dialog) {
            auto fill = [this](const std::vector<Element>&, CharacterSortType sortType,
                               const std::vector<Data::FateBranchType>& branchTypes) {
                // The chosen elements are ignored; only the sorting and the branch types reach the
                // plan.
                plan->Fill(sortType, branchTypes);
                Show();
            };
            dialog.Open(this, fill, {}, false);
        });
    };
    // One occupied slot is enough to ask first, as filling works on the plan as a whole.
    if (plan->IsEmpty()) ask();
    else AskToReplace(ask);
}

}  // namespace Orvane
