/*
 * Ties the general party panel to this screen's panel element and routes its events through a
 * distributor of its own.
 */
#include "screens/raid/RaidPartySelect.h"

#include "scenes/RaidTop.h"

namespace Orvane {

using namespace UIElement::RaidTop;

static constexpr PartyPanelView::Elements Panel = PARTY_PANEL_ELEMENTS(Sw_PartySet_PartyPanel);

RaidPartySelect::RaidPartySelect(UISceneBase& scene) : PartyPanelView(scene, Panel) { Listen(events); }

}  // namespace Orvane
