// A symbol closely: its card and what it is worth, its ability and bonuses, whom it is for, and what it costs to make it or to
// raise it. It stands in a scene as the fragment `SymbolSheet`:
//
//     uiSymbolCreation02  Canvas, SymbolSheet  order:70
//
//     const SymbolSheet sheet{*this, SYMBOL_SHEET_ELEMENTS};
//     sheet.ShowToRaise(*symbol);
#pragma once

#include "data/Symbol.h"
#include "screens/common/PriceBar.h"

namespace Orvane {

// "124", "+15%", "+0.1".
std::string GetSymbolValueText(StatusType type, int32_t value);

// Tells what is missing to make a symbol (from level 0) or to raise it; false: nothing is.
bool ExplainShortage(const Data::Symbol& symbol, int32_t level);

// The places of its bonuses are copies of one: `Slot  Node  SymbolOption`.
struct OptionBonusElements {
    uint64_t slot, icon, value;
};
void MakeOptionBonusIcons(UISceneBase& scene, const OptionBonusElements& elements, const Data::Symbol::OptionBonuses& bonuses);

// Whom it is for, if not for everyone: the fragment `SymbolLimit`.
struct EquipmentLimitElements {
    uint64_t root, icon, description, className;
};
void ShowEquipmentLimit(const UISceneBase& scene, const EquipmentLimitElements& elements, uint32_t symbolUid);

class SymbolSheet {
public:
    struct Elements {
        struct Row {
            StatusType type;
            uint64_t root, now, after;
            bool isRare = false;  // seen only where there is some
        };
        uint64_t card, levelNow, levelAfter;
        std::array<Row, 7> rows;
        uint64_t ability, latent;
        OptionBonusElements options;
        EquipmentLimitElements limit;
        struct Fragments {
            uint64_t icon, needed, held, wild, wildIcon, wildNum;
        } fragments;
        PriceBar::Elements price;
    };
    SymbolSheet(UISceneBase& scene, const Elements& elements) : scene(&scene), elements(elements), price(scene, elements.price) {}

    void ShowToMake(uint32_t symbolUid) const;
    void ShowToRaise(const Data::Symbol& symbol) const;  // beside each value what the next level makes of it

private:
    void ShowCard(uint32_t symbolUid) const;
    void ShowValues(const Data::Symbol& symbol, const Data::Symbol* raised) const;
    void ShowPrice(const Data::Symbol& symbol, int32_t level, uint32_t useWildFragment) const;

    Ref<UISceneBase> scene;
    Elements elements;
    PriceBar price;
};

#define EQUIPMENT_LIMIT_ELEMENTS(ROOT) {ROOT, SAtlas_EquipLimit_Icon, TxtLabel_EquipLimit_Description, Txt_EquipLimit_ClassName}

// By the names that the fragment gives them.
#define SYMBOL_SHEET_ELEMENTS                                                                                                                    \
    {                                                                                                                                            \
        .card = Node_uiSymbolCreation02_CardPos, .levelNow = TxtLabel_Level_Now, .levelAfter = TxtLabel_Level_After,                             \
        .rows = {{{StatusType::HP, Node_Values_Hp, TxtLabel_Hp_Now, TxtLabel_Hp_After},                                                          \
                  {StatusType::Attack, Node_Values_Attack, TxtLabel_Attack_Now, TxtLabel_Attack_After},                                          \
                  {StatusType::Defense, Node_Values_Defense, TxtLabel_Defense_Now, TxtLabel_Defense_After},                                      \
                  {StatusType::Agility, Node_Values_Agility, TxtLabel_Agility_Now, TxtLabel_Agility_After},                                      \
                  {StatusType::CriticalRateBoost, Node_Values_Critical, TxtLabel_Critical_Now, TxtLabel_Critical_After, true},                   \
                  {StatusType::BadConditionResistanceRateBoost, Node_Values_Resistance, TxtLabel_Resistance_Now, TxtLabel_Resistance_After, true}, \
                  {StatusType::ElementGainValue, Node_Values_ElementGain, TxtLabel_ElementGain_Now, TxtLabel_ElementGain_After, true}}},         \
        .ability = TxtLabel_Ability_Text, .latent = Txt_Ability_Latent, .options = {Node_Options_Slot, SAtlas_Slot_Icon, TxtLabel_Slot_Value},   \
        .limit = EQUIPMENT_LIMIT_ELEMENTS(Node_About_EquipLimit),                                                                                \
        .fragments = {SAtlas_Fragments_Icon, Txt_Fragments_Needed, Txt_Fragments_Held, Node_Fragments_Wild, SAtlas_Wild_WildIcon, Txt_Wild_Num}, \
        .price = PRICE_BAR_ELEMENTS(Btn_Footer_BtnDECIDE)                                                                                        \
    }

}  // namespace Orvane
