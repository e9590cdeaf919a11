/*
 * Fills the elements of a symbol sheet, either for a symbol still to be made or for one to be
 * raised a level. Both ways run through ShowCard, ShowValues and ShowPrice; raising also passes a
 * second symbol, one level higher, to compare with. The free functions for value texts, bonus
 * icons and equipment limits work on elements that the caller names, so they need no sheet.
 * ExplainShortage reads its costs from the same symbol methods as ShowPrice, so for the same level
 * both go by the same costs.
 */
#include "screens/symbol/SymbolSheet.h"

#include "core/DialogManager.h"
#include "core/Format.h"
#include "core/Global.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/SymbolUtility.h"
#include "screens/symbol/SymbolCard.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "ui/TextColors.h"
#include "ui/parts/OpenOver.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

std::string GetSymbolValueText(StatusType type, int32_t value) {
    const std::string plus = MessageManager::GetMessage(MsgId::UICommonPlus);
    switch (type) {
        case StatusType::CriticalRateBoost:
        case StatusType::BadConditionResistanceRateBoost:
            // The value is in tenths of a percent and the division drops the rest: 150 and 155
            // both give +15%.
            return plus + std::to_string(value / 10) + MessageManager::GetMessage(MsgId::UICommonPercent);
        // The value is in thousandths and keeps up to three decimals: 100 gives +0.1.
        case StatusType::ElementGainValue: return plus + Format("{0:0.###}", {float(value) / 1000});
        default: return std::to_string(value);
    }
}

bool ExplainShortage(const Data::Symbol& symbol, int32_t level) {
    using namespace StringUtility;
    const uint32_t fragment = symbol.Row().fragment;
    // Wild fragments count towards raising but not towards making, so at level 0 the symbol's own
    // fragments must cover the cost.
    const int64_t own = ItemUtility::GetItemCount(fragment), wild = level > 0 ? SymbolUtility::GetWildSymbolFragmentCount(symbol.uid) : 0;
    const int64_t sulmet = ItemUtility::GetGameCurrency(), fragmentCost = symbol.GetCostFragment(level),
                  sulmetCost = symbol.GetCostSulmet(level);
    if (own + wild >= fragmentCost && sulmet >= sulmetCost) return false;
    constexpr struct {
        int fragments, sulmet, both;
    } Make{MsgId::SymbolDialogCreationErrorNotEnoughSource, MsgId::SymbolDialogCreationErrorNotEnoughMoney,
           MsgId::SymbolDialogCreationErrorNotEnoughMoneySource},
        Raise{MsgId::SymbolDialogBuildErrorNotEnoughSource, MsgId::SymbolDialogBuildErrorNotEnoughMoney,
              MsgId::SymbolDialogBuildErrorNotEnoughMoneySource};
    const auto& texts = level > 0 ? Raise : Make;
    // With enough fragments of its own, what is missing can only be sulmet, or the check above
    // would have returned. For example, 30 own and no wild ones against a cost of 50 choose the
    // text about fragments if there is enough sulmet, and the one about both if there is not.
    const int text = own >= fragmentCost ? texts.sulmet : sulmet < sulmetCost ? texts.both : texts.fragments;
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::SymbolErrorHeader),
        MessageManager::GetMessageWithVariables(text, {{"Num", NumberToCommaSeparateStringMax(own, MaxDigit::Digit6)},
                                                       {"Cost", NumberToCommaSeparateString(fragmentCost)},
                                                       {"MoneyNum", NumberToCommaSeparateStringMax(sulmet, MaxDigit::Digit9)},
                                                       {"MoneyCost", NumberToCommaSeparateString(sulmetCost)},
                                                       {"Name", ItemUtility::GetItemName(fragment)}}),
        Owner::Nobody(), {}, {}, {.ignoreRichText = true});
    return true;
}

void MakeOptionBonusIcons(UISceneBase& scene, const OptionBonusElements& elements, const Data::Symbol::OptionBonuses& bonuses) {
    scene.FillList(elements.slot, bonuses.size(), [&](int i) {
        const Data::SymbolOptionBonus& bonus = bonuses[size_t(i)];
        // An invalid bonus hides its copy instead of being skipped, so the index of a copy stays
        // the index of its bonus. The copy is switched on again when a valid bonus takes that
        // place.
        scene.GetElement(elements.slot, i).SetActive(bonus.IsValid());
        if (!bonus.IsValid()) return;
        scene.GetElement(elements.icon, i).ChangeAtlasSprite(RowOrEmpty(Accessor::SymbolOptionBonus, bonus.uid).Iconfile);
        scene.GetElement(elements.value, i).SetText(bonus.ToStr());
    });
}

void ShowEquipmentLimit(const UISceneBase& scene, const EquipmentLimitElements& elements, uint32_t symbolUid) {
    constexpr std::string_view SharedClassIcon = "ui_card_class92";  // stands for several classes, so its name is needed
    const CHARACTERCLASS characterClass = RowOrEmpty(Accessor::CharacterClass, SymbolUtility::GetEquipCharacterClass(symbolUid));
    const ArmyId army = SymbolUtility::GetEquipArmyType(symbolUid);
    const Element element = SymbolUtility::GetEquipElement(symbolUid);
    // A single icon stands for the limit: the army goes before the element, and the element before
    // the class.
    const std::string icon = army != ArmyId::All        ? UI::Utility::GetLargeArmyIconSpriteName(army)
                             : element != Element::None ? UI::Utility::GetElementIconSpriteName(element)
                                                        : std::string(characterClass.iconTextureName);
    // Without an icon there is no limit to show, so the whole part is hidden, though its elements
    // are still filled below.
    scene.GetElement(elements.root).SetActive(!icon.empty());
    scene.GetElement(elements.icon).ChangeAtlasSprite(icon);
    scene.GetElement(elements.description).SetMessageId(SymbolUtility::GetEquipmentLimitDescriptionMessageId(symbolUid));
    scene.GetElement(elements.className).SetActive(icon == SharedClassIcon);
    scene.GetElement(elements.className).SetText(characterClass.name);
}

void SymbolSheet::ShowToMake(uint32_t symbolUid) const {
    const Data::Symbol symbol(symbolUid);
    ShowCard(symbolUid);
    ShowValues(symbol, nullptr);
    // The price is that of level 0, and no wild fragments are offered because making does not take
    // them.
    ShowPrice(symbol, 0, 0);
}

void SymbolSheet::ShowToRaise(const Data::Symbol& symbol) const {
    // A separate symbol with the next level and the same bonuses serves for comparison. The one
    // passed in is not changed.
    Data::Symbol raised;
    raised.Renew(symbol.uid, symbol.level + 1, symbol.optionBonus);
    ShowCard(symbol.uid);
    ShowValues(symbol, &raised);
    // The price belongs to the present level, from which the symbol is raised, and not to the
    // level it reaches.
    ShowPrice(symbol, symbol.level, symbol.PayFragment().useWildFragment);
}

void SymbolSheet::ShowCard(uint32_t symbolUid) const {
    // The sheet does not own the scene. Once the scene is gone, this and the other Show methods do
    // nothing.
    if (!scene) return;
    // The callback captures the scene, the place and the id instead of this, so it does not depend
    // on the sheet, which may be a local object of the caller.
    Borrow<SymbolCardSceneScript>(SCENES::SymbolCard, scene.Get(),
                                  [scene = scene.Get(), place = elements.card, symbolUid](SymbolCardSceneScript& cards) {
                                      SymbolCard& card = cards.Duplicate(scene->GetObject(place), scene->sceneId, 0);
                                      card.Setup(symbolUid);
                                      card.Open();
                                  });
}

void SymbolSheet::ShowValues(const Data::Symbol& symbol, const Data::Symbol* raised) const {
    if (!scene) return;
    const int32_t highest = Accessor::SymbolConstant[SYMBOLCONSTANT::SymbolLevelMax].value;
    // An empty text hides its element, which is how the lines below leave out what does not apply.
    // Any other text shows it again, so a sheet can be filled repeatedly.
    auto show = [this](uint64_t id, const std::string& text) {
        const UIElementObject element = scene->GetElement(id);
        element.SetActive(!text.empty());
        element.SetText(text);
    };
    show(elements.levelNow, std::to_string(symbol.level));
    // At level 4 of 10 this reads "5 / 10". At the highest level, or without a raised symbol, it
    // is hidden.
    show(elements.levelAfter, raised && symbol.level < highest ? std::to_string(raised->level) + " / " + std::to_string(highest) : "");
    for (const Elements::Row& row : elements.rows) {
        // Without a raised symbol both values are equal, so the second column stays hidden. It
        // also stays hidden for a value that the next level does not increase.
        const int32_t now = symbol.status.GetTotalValue(row.type), after = raised ? raised->status.GetTotalValue(row.type) : now;
        // The present value is coloured as a headline if at least one valid bonus acts on the same
        // status.
        const bool hasBonus =
            std::ranges::any_of(symbol.optionBonus, [&](const auto& bonus) { return bonus.IsValid() && bonus.status == row.type; });
        scene->GetElement(row.root).SetActive(!row.isRare || now > 0);
        show(row.now, GetSymbolValueText(row.type, now));
        scene->GetElement(row.now).SetColor(hasBonus ? TextColor::Headline : TextColor::Usual);
        show(row.after, after > now ? GetSymbolValueText(row.type, after) : "");
    }
    scene->GetElement(elements.ability).SetText(symbol.abilityText());
    scene->GetElement(elements.latent).SetActive(symbol.HasLatentAbility());
    MakeOptionBonusIcons(*scene, elements.options, symbol.optionBonus);
    ShowEquipmentLimit(*scene, elements.limit, symbol.uid);
}

void SymbolSheet::ShowPrice(const Data::Symbol& symbol, int32_t level, uint32_t useWildFragment) const {
    if (!scene) return;
    using enum StringUtility::MaxDigit;
    // The names are bound by position, so they must follow the order of the members in
    // Elements::Fragments. All six have the same type, and the compiler would not notice if two
    // were swapped.
    const auto& [icon, needed, held, wild, wildIcon, wildNum] = elements.fragments;
    const uint32_t fragment = symbol.Row().fragment;
    scene->GetElement(icon).ChangeAtlasSprite(ItemUtility::GetItemTextureName(fragment));
    scene->GetElement(held).SetNumberToText(ItemUtility::GetItemCount(fragment), Digit6);
    scene->GetElement(needed).SetText("/ " + StringUtility::NumberToCommaSeparateStringMax(symbol.GetCostFragment(level), Digit6));
    // With no wild fragments to use, their part is hidden; the icon and number below are set all
    // the same.
    scene->GetElement(wild).SetActive(useWildFragment > 0);
    scene->GetElement(wildIcon).ChangeAtlasSprite(ItemUtility::GetItemTextureName(SymbolUtility::GetWildSymbolFragmentId(symbol.uid)));
    scene->GetElement(wildNum).SetMessageId(MsgId::UISymbolCreation02OmnipotentSetMAXunitcount, {{"Num", useWildFragment}});
    price.Show(symbol.GetCostSulmet(level), true);
}

}  // namespace Orvane
