#include "screens/party/PartyChoice.h"

#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Temporary.h"
#include "scenes/EditParty.h"
#include "screens/icons/IconListSceneScript.h"
#include "screens/party/EditPartyDataCache.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/quest/QuestUtility.h"
#include "tables/UI.h"

namespace Orvane {

using namespace Data;

static EditPartyDataCache& Cache() { return *EditPartyDataCache::Instance(); }
static SymbolType GetSymbolType(PartyChoice::Choice choice) { return choice == PartyChoice::Choice::Soul ? SymbolType::Soul : SymbolType::Weapon; }

std::shared_ptr<IconListModule> PartyChoice::MakeModule() {
    auto make = [this](IconListKind kind, IconListSettings settings) { return std::make_shared<IconListModule>(kind, this, std::move(settings)); };
    auto makeSymbols = [&](uint32_t settingId) {
        return make(IconListKind::Symbol, {.settingId = settingId, .option = IconListOption::PresetSymbol, .symbolType = GetSymbolType(choice)});
    };
    // Who stands in a party as it is now, saved or not.
    auto findMembers = [] {
        CharacterUsageChecker::ServerIds members;
        for (const auto& party : Cache().editParties)
            for (const auto& unit : party->GetAllCharacters())
                if (unit) members.insert(uint32_t(unit->serverId));
        return members;
    };
    switch (choice) {
        case Choice::Weapon: return makeSymbols(ICONLISTSETTING::EditPartyWeapon);
        case Choice::Soul: return makeSymbols(ICONLISTSETTING::EditPartySoul);
        case Choice::Zenbel: return make(IconListKind::Zenbel, {.settingId = ICONLISTSETTING::EditPartyZenbel, .option = IconListOption::DisablePossession});
        default:
            return make(IconListKind::Character, {.settingId = ICONLISTSETTING::EditPartyCharacter,
                                                  .option = IconListOption::DisablePossession,
                                                  .allowSpecialEffect = true,
                                                  .usage = {{OrganizedFrame::Party, findMembers}}});
    }
}

void PartyChoice::Open(Choice what) {
    constexpr int ChooseCharacter = 3894, ChooseSymbol = 3902;
    choice = what;
    std::shared_ptr<IconListModule>& module = modules[choice];
    if (!module) module = MakeModule();
    const EditPartyDataCache& cache = Cache();
    const bool isTaken = what == Choice::Member   ? cache.IsExistCurrentCharacter() || cache.IsExistCurrentRestoreCharacter()
                         : what == Choice::Zenbel ? cache.IsExistCurrentZenbel()
                                                  : cache.IsExistCurrentSymbol(GetSymbolType(what));
    IconListSceneScript::Load(this, [this, module, isTaken](IconListSceneScript& list) {
        if (choice != Choice::Zenbel) list.SetHeaderText(MessageManager::GetMessage(choice == Choice::Member ? ChooseCharacter : ChooseSymbol));
        list.SetPartyNameActive(true, Cache().currentEditParty()->name);
        list.Open(UIElement::EditParty::SceneId, [this] { screen.Choose(Choice::None); }, {module},
                  {.removeButton = isTaken ? IconListSceneScript::RemoveButton::Active : IconListSceneScript::RemoveButton::Disactive});
    });
}

// The party is there again in the same frame, with what it is worth now.
void PartyChoice::OnClickIcon(int, const IconData& data) {
    auto get = [&]<class T>(std::shared_ptr<T>) {
        const auto* chosen = std::get_if<std::shared_ptr<T>>(&data);
        return chosen ? *chosen : nullptr;
    };
    if (choice == Choice::Member) Cache().SetPartyMember(get(std::shared_ptr<Character>()));
    else if (choice == Choice::Zenbel) Cache().SetZenbel(get(std::shared_ptr<Zenbel>()));
    else Cache().SetSymbol(GetSymbolType(choice), get(std::shared_ptr<Symbol>()));
    IconListSceneScript::Load(this, [](IconListSceneScript& list) { list.Close(); });
    screen.Choose(Choice::None);
}

IconStatus PartyChoice::GetStatus(const IconData& data) {
    constexpr int InParty = 7415;
    const EditPartyDataCache& cache = Cache();
    const auto party = cache.currentEditParty();
    const auto selected = cache.GetSelectedMember();
    if (!party || !selected) return {.activate = false};
    if (const auto* unit = GetIf<Character>(data)) {
        const uint32_t quest = LocalData::Instance().temporary->currentSelectedQuestId();
        const bool isBanned = quest != 0 && !QuestUtility::IsRuleConditionPassed(unit, quest);
        return {.activate = EditPartyUtility::IsSettableCharacter(unit, party->startingSideId),
                .cautionText = isBanned ? UnitIcon::CautionText::DisableBattle : UnitIcon::CautionText::None};
    }
    if (const auto* symbol = GetIf<Symbol>(data)) {
        const auto wearer = cache.GetTargetSymbolEquipMember(symbol).member;
        return {.activate = EditPartyDataCache::IsEquipableSymbol(symbol, selected->character.get()),
                .isUsing = wearer != nullptr,
                .characterId = wearer ? wearer->uid() : 0};
    }
    const auto* zenbel = GetIf<Zenbel>(data);
    return {.activate = EditPartyDataCache::CheckOrganizationZenbel(zenbel, party->startingSideId),
            .isUsing = cache.IsUseZenbel(zenbel),
            .usingText = MessageManager::GetMessage(InParty)};
}

}  // namespace Orvane
