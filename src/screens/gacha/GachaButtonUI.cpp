/*
 * Fills each copy of the draw button from its server record: the number of draws, the price in
 * tickets, gems or both, and the marks for free, bonus and discount. SetButtonData makes the list
 * as long as the records and calls Fill for each copy. A copy's parts are reached by element id
 * together with the button's index.
 */
#include "screens/gacha/GachaButtonUI.h"

#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "screens/gacha/GachaUtility.h"
#include "tables/Gacha.h"

namespace Orvane {

void GachaButtonUI::SetButtonData(std::span<const NwoGachaButton> buttons) const {
    if (scene) scene->FillList(elements.button, buttons.size(), [&](int button) { Fill(buttons[size_t(button)], button); });
}

// Sets the animation together with the state, so that the two agree.
void GachaButtonUI::SetInteractable(int button, bool isInteractable) const {
    if (!scene) return;
    const UIElementObject element = scene->GetElement(elements.button, button);
    element.SetButtonInteractable(isInteractable);
    element.PlayAnimation(isInteractable ? "Wait" : "Disabled");
}

// Who holds the ticket pays with it.
void GachaButtonUI::Fill(const NwoGachaButton& data, int button) const {
    using Cost = GACHAENUMERATION;
    using StringUtility::MaxDigit;
    // A count of 99 still uses the usual text, and 100 takes the other one.
    constexpr int32_t MostOfUsualText = 99, Unlimited = -1;
    const bool isBoth = GachaUtility::BothCashpointAndTicketType(data.cost_type);
    // A ticket price shows if the cost type asks for it or if the player holds the ticket. A
    // button priced in gems whose ticket the player holds therefore shows the ticket and hides the
    // gems. One of the two prices is always shown, as `isGem` is true whenever `isTicket` is not.
    const bool isTicket = isBoth || data.cost_type == Cost::CostTypeTicketOnly || data.cost_type == Cost::CostTypeAntCoin ||
                          ItemUtility::HasItem(uint32_t(data.ticket_id));
    const bool isGem = isBoth || !isTicket;
    auto element = [&](uint64_t id) { return scene->GetElement(id, button); };
    element(elements.name)
        .SetMessageId(data.total_count > MostOfUsualText ? MsgId::UIGachaSelectTimesSubtractMax : MsgId::UIGachaSelectTimesSubtract,
                      {{"Num", data.total_count}});
    element(elements.ticket).SetActive(isTicket);
    element(elements.ticketIcon).ChangeAtlasSprite(ItemUtility::GetItemTextureName(uint32_t(data.ticket_id)));
    element(elements.ticketNum).SetNumberToText(data.ticket_cost, MaxDigit::Digit9);
    element(elements.gem).SetActive(isGem);
    element(elements.gemNum).SetNumberToText(data.cost, MaxDigit::Digit9);
    element(elements.charge)
        .SetActive(isGem && (data.cost_type == Cost::CostTypePaidCashPoint || data.cost_type == Cost::CostTypePaidCashPointAndTicket));
    // Only prices that are shown count: a ticket cost of 1 with the gems hidden is not free, even
    // if `cost` is 0.
    element(elements.free).SetActive((!isTicket || data.ticket_cost < 1) && (!isGem || data.cost < 1));
    // The count of -1 needs its own test, since it would fail the one for more than 0.
    element(elements.bonus).SetActive(data.bonus_left > 0 || data.bonus_left == Unlimited);
    element(elements.discount).SetActive(data.discount && isGem);
}

}  // namespace Orvane
