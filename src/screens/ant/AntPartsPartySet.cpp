/*
 * Ties the shared party panel to the courses' top screen: initialising, updating and releasing are
 * handed on to the panel, and a party it shows is reported back through OnChangeParty.
 */
#include "screens/ant/AntPartsPartySet.h"

#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "scenes/AntTop.h"
#include "screens/ant/AntUtility.h"
#include "tables/Scenes.h"

namespace Orvane {

using namespace UIElement::AntTop;

// The usual panel elements with one change, the bonus type of the strength box, made at compile
// time.
static constexpr PartyPanelView::Elements Panel = [] {
    PartyPanelView::Elements elements = PARTY_PANEL_ELEMENTS(Sw_LSet_PartyPanel);
    elements.strength.rewardBonusType = PartyStrengthBox::RewardBonusType::AntCoinGainRate;
    return elements;
}();

AntPartsPartySet::AntPartsPartySet(AntTopSceneScript& top) : UIPartsBase(top, AnimGrp_uiANTTop01_LSet), panel(top, Panel) {
    inAnimationKey = "In_Party";
    outAnimationKey = "Out_Party";
    panel.Listen(top.eventDistributor);
    panel.onShown = [&top](const Data::Party&) { top.OnChangeParty(); };
    OnClick(Btn_PartyNameSet_BtnParty, [] { Global::transitionController().ChangeSceneForBackToCurrent(SCENES::EditParty); });
    OnClick(Btn_PartyPanel_BtnStrength, [] {
        // Without a current party the tap does nothing, since there is nothing to give the detail
        // dialog.
        if (const auto party = Global::localData().currentParty()) AntUtility::OpenStrengthDetailDialog(*party);
    });
    OnClick(Btn_LSet_BtnUsage, [&top] { top.OpenUseRateRankingList(); });
}

void AntPartsPartySet::Initialize() {
    panel.Initialize();
    UIPartsBase::Initialize();
}

}  // namespace Orvane
