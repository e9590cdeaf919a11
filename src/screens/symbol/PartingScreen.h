// Where the player chooses symbols to part with. Who derives from it asks once more, with what they are worth, and says how
// they leave:
//
//     void SymbolSaleSceneScript::Confirm(const Symbols& leaving, bool areSomeUsed) {
//         …OpenDialog(…, [this, leaving](DialogButton button) {
//             if (button == DialogButton::Positive) Leave(leaving, SymbolNetworkAccess::ExecSymbolSale, SOUNDCUE::SE_Sell, [] { … });
//         });
//     }
#pragma once

#include "screens/symbol/SymbolListScreen.h"
#include "screens/symbol/SymbolNetworkAccess.h"

namespace Orvane {

struct SYMBOL;

class PartingScreen : public SymbolListScreen {
public:
    void OnClickIcon(int, const IconData&) override { Count(); }
    IconStatus GetStatus(const IconData& data) override;

protected:
    using Symbols = std::vector<std::shared_ptr<Data::Symbol>>;

    struct Parting {
        uint32_t most;             // on both tabs together, by a row of `Constant`
        uint8_t SYMBOL::* forbids;  // what keeps some for ever
        uint64_t button;           // of the list
    };
    PartingScreen(Lists lists, const Parting& parting);

    virtual void Confirm(const Symbols& leaving, bool areSomeUsed) = 0;
    using Send = void (*)(List<int32_t> serverIds, Owner owner, SymbolNetworkAccess::OnFinish onFinish);
    void Leave(const Symbols& leaving, Send send, uint32_t sound, std::function<void()> report);  // once they have gone

    IconListSceneScript::Options GetListOptions() override;
    void OnUpdate() override;

private:
    void Count();
    void Ask();

    const Parting parting;
    Symbols chosen;  // in the order in which they were touched
};

}  // namespace Orvane
