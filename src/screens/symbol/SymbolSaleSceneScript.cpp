// Where symbols are sold (scene 46).
#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "scenes/IconList.h"
#include "screens/symbol/PartingScreen.h"
#include "tables/Sound.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

// Confirm adds up what the chosen symbols bring and asks the player; a positive answer takes the
// same symbols on to Sell, which hands them to Leave with the network call for a sale.
class SymbolSaleSceneScript : public PartingScreen {
public:
    SymbolSaleSceneScript()
        : PartingScreen({.kind = IconListKind::SaleSymbol,
                         .weapons = ICONLISTSETTING::SymbolSaleWeapon,
                         .souls = ICONLISTSETTING::SymbolSaleSoul,
                         .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideSymbolSale},
                        {.most = CONSTANT::SymbolBulkSaleMaxNum,
                         .forbids = &SYMBOL::forbidSale,
                         .button = UIElement::IconList::Btn_uiIconList_Departure}) {}

protected:
    IconListSceneScript::Options GetListOptions() override {
        auto options = PartingScreen::GetListOptions();
        options.buttonText = MessageManager::GetMessage(MsgId::UISymbolMenuBtnSymbolSale);
        return options;
    }
    void Confirm(const Symbols& leaving, bool areSomeUsed) override {
        constexpr int Rare = 4;
        // One symbol of rarity 4 or more among all those chosen is enough for the warning.
        const bool isRare = std::ranges::any_of(leaving, [](const auto& symbol) { return symbol->rarity() >= Rare; });
        // Both warnings can apply, and then the one about rarity stands first. If neither does,
        // the text is empty and the Warning variable adds nothing to the message.
        const std::string warning = (isRare ? MessageManager::GetMessage(MsgId::SymbolDialogSaleRarityWarning) : "") +
                                    (areSomeUsed ? MessageManager::GetMessage(MsgId::SymbolDialogSaleUsedWarning) : "");
        // The sum has 64 bits, so many prices may add up past 2147483647: three of 1000000000 give
        // 3000000000.
        int64_t sum = 0;
        for (const auto& symbol : leaving) sum += symbol->price;
        // Made once and handed on to Sell, so that the question and the closing message name the
        // same amount.
        const Variable price("Sulmet", StringUtility::NumberToCommaSeparateStringMax(sum, StringUtility::MaxDigit::Digit9));
        Global::dialogManger().OpenDialog(
            CommonDialogType::ButtonDecidePrev, MessageManager::GetMessage(MsgId::SymbolDialogSaleTitle),
            MessageManager::GetMessageWithVariables(MsgId::SymbolDialogSaleText, {price, {"Warning", warning}}), this, {},
            [this, leaving, price](DialogButton button) {
                // The answer comes after Confirm has returned, so the symbols and the price are
                // captured as copies and not by reference. Any other button sells nothing.
                if (button == DialogButton::Positive) Sell(leaving, price);
            });
    }

private:
    void Sell(const Symbols& leaving, const Variable& price) {
        // The last argument is the message that the sale is done. It holds its own copy of the
        // price, since the parameter is a reference that may not outlast this call.
        Leave(leaving, SymbolNetworkAccess::ExecSymbolSale, SOUNDCUE::SE_Sell, [price] {
            Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::SymbolDialogSaleDoneTitle),
                                              MessageManager::GetMessageWithVariables(MsgId::SymbolDialogSaleDoneText, {price}));
        });
    }
};
SCENE_SCRIPT(SymbolSaleSceneScript);

}  // namespace Orvane
