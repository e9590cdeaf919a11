/*
 * Opens the list from which the player picks a unit, symbol or Zenbel for the edited party, and
 * passes the pick to the cache. `ChooseForParty` puts the request together: `MakeChoice` says what
 * is listed and whether removal is offered, `GetStatus` how an icon looks, `TellWhyNot` what is
 * said about one that cannot be taken. They share the `EditPartyDataCache`, whose selected member
 * `PartyTop` sets before it asks for a member, weapon or soul.
 */
#include "screens/party/PartyChoice.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "screens/icons/ChooseIcon.h"
#include "screens/party/EditPartyDataCache.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/quest/QuestUtility.h"
#include "tables/UI.h"

namespace Orvane {

using namespace Data;

// The instance exists from `OnPreAwake` to `OnFinalize` of the party screen, so nothing here may
// run outside that time.
static EditPartyDataCache& Cache() { return *EditPartyDataCache::Instance(); }
// Everything but `Soul` becomes `Weapon`, so members and Zenbels have to be sorted out before this
// is asked.
static SymbolType GetSymbolType(PartyPlace place) { return place == PartyPlace::Soul ? SymbolType::Soul : SymbolType::Weapon; }

static IconStatus GetStatus(const IconData& data) {
    constexpr int InParty = 7415;
    const EditPartyDataCache& cache = Cache();
    const auto party = cache.currentEditParty();
    const auto selected = cache.GetSelectedMember();
    // Without a party or a selected member there is nothing to measure an icon against, so it
    // cannot be picked.
    if (!party || !selected) return {.activate = false};
    if (const auto* unit = GetIf<Character>(data)) {
        const uint32_t quest = LocalData::Instance().temporary->currentSelectedQuestId();
        // A quest's rule does not lock the unit: it stays selectable if its side fits and just
        // carries a caution. With quest 0 no rule is checked.
        const bool isBanned = quest != 0 && !QuestUtility::IsRuleConditionPassed(unit, quest);
        return {.activate = EditPartyUtility::IsSettableCharacter(unit, party->startingSideId),
                .cautionText = isBanned ? UnitIcon::CautionText::DisableBattle : UnitIcon::CautionText::None};
    }
    if (const auto* symbol = GetIf<Symbol>(data)) {
        // A worn symbol is marked with its wearer but not locked for that; `activate` depends on
        // whether the selected unit can equip it.
        const auto wearer = cache.GetTargetSymbolEquipMember(symbol).member;
        return {.activate = EditPartyDataCache::IsEquipableSymbol(symbol, selected->character.get()),
                .isUsing = wearer != nullptr,
                .characterId = wearer ? wearer->uid() : 0};
    }
    // What is neither a unit nor a symbol is treated as a Zenbel, so a further kind of icon needs
    // its own branch above this.
    const auto* zenbel = GetIf<Zenbel>(data);
    return {.activate = EditPartyDataCache::CheckOrganizationZenbel(zenbel, party->startingSideId),
            .isUsing = cache.IsUseZenbel(zenbel),
            .usingText = MessageManager::GetMessage(InParty)};
}

static void TellWhyNot(const IconData& data) {
    constexpr int ForOthers = 8382, MadeFor = 8383;
    if (const auto* unit = GetIf<Character>(data)) return EditPartyUtility::TellOtherSide(*unit);
    const auto* symbol = GetIf<Symbol>(data);
    const auto selected = Cache().GetSelectedMember();
    // A Zenbel gets no explanation, nor does a symbol while the selected slot has no unit, since
    // the text names that unit.
    if (!symbol || !selected || !selected->character) return;
    const std::string who = SymbolUtility::GetEquipConditionString(symbol->uid);
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonClose, MessageManager::GetMessage(ForOthers),
        MessageManager::GetMessageWithVariables(MadeFor, {{"Name", MessageUtility::GetCharacterName(selected->uid())}, {"Who", who}}));
}

static IconChoice MakeChoice(PartyPlace place) {
    constexpr int ChooseCharacter = 3894, ChooseSymbol = 3902;
    using Title = UICOMMONTITLEGUIDESETTINGS;
    // Who stands in a party as it is now, saved or not.
    auto findMembers = [] {
        CharacterUsageChecker::ServerIds members;
        for (const auto& party : Cache().editParties)
            for (const auto& unit : party->GetAllCharacters())
                if (unit) members.insert(uint32_t(unit->serverId));
        return members;
    };
    // Removal is offered also when the slot holds nobody but has a unit it may get back, so that
    // this one can be cleared too.
    if (place == PartyPlace::Member)
        return {.kind = IconListKind::Character,
                .list = {.settingId = ICONLISTSETTING::EditPartyCharacter,
                         .option = IconListOption::DisablePossession,
                         .allowSpecialEffect = true,
                         .usage = {{OrganizedFrame::Party, findMembers}},
                         .iconListType = DataUtility::IconListType::Party},
                .header = MessageManager::GetMessage(ChooseCharacter),
                .titleId = Title::TitleGuideCharacterSelectParty,
                .canRemove = Cache().IsExistCurrentCharacter() || Cache().IsExistCurrentRestoreCharacter()};
    if (place == PartyPlace::Zenbel)
        return {.kind = IconListKind::Zenbel,
                .list = {.settingId = ICONLISTSETTING::EditPartyZenbel, .option = IconListOption::DisablePossession},
                .titleId = Title::TitleGuideZenbelSelectParty,
                .canRemove = Cache().IsExistCurrentZenbel()};
    // Weapons and souls share one request; the list setting and the symbol type tell them apart.
    return {.kind = IconListKind::Symbol,
            .list = {.settingId = place == PartyPlace::Soul ? ICONLISTSETTING::EditPartySoul : ICONLISTSETTING::EditPartyWeapon,
                     .option = IconListOption::PresetSymbol,
                     .symbolType = GetSymbolType(place),
                     .allowSpecialEffect = true},
            .header = MessageManager::GetMessage(ChooseSymbol),
            .titleId = Title::TitleGuideSymbolSelectEquip,
            .canRemove = Cache().IsExistCurrentSymbol(GetSymbolType(place))};
}

void ChooseForParty(PartyPlace place, UISceneBase& screen) {
    IconChoice choice = MakeChoice(place);
    choice.getStatus = GetStatus;
    choice.tellWhyNot = TellWhyNot;
    choice.partyName = Cache().currentEditParty()->name;
    // `place` is captured by value because the pick may come after this function has returned. The
    // cache is fetched anew at that time instead of being held.
    ChooseIcon(std::move(choice), &screen, [place](const IconData& chosen) {
        // The argument just carries the type `T`. The result is null when `chosen` holds another
        // kind, and that null goes on to the setter.
        auto get = [&]<class T>(std::shared_ptr<T>) {
            const auto* found = std::get_if<std::shared_ptr<T>>(&chosen);
            return found ? *found : nullptr;
        };
        if (place == PartyPlace::Member) Cache().SetPartyMember(get(std::shared_ptr<Character>()));
        else if (place == PartyPlace::Zenbel) Cache().SetZenbel(get(std::shared_ptr<Zenbel>()));
        else Cache().SetSymbol(GetSymbolType(place), get(std::shared_ptr<Symbol>()));
    });
}

}  // namespace Orvane
