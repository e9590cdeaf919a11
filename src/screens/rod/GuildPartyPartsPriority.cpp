/*
 * Edits the order in which the parties defend. Each opening builds order from the guild's members;
 * the buttons change this working copy alone, and the rows are redrawn from it. Save sends the
 * whole order, and the members take over their new priorities once the server has accepted it. The
 * list draws into numbered copies, so the copy of a pressed button has to be turned into an index
 * before order is touched.
 */
#include "core/Global.h"
#include "net/NetworkManager.h"
#include "net/api/Rod.h"
#include "scenes/RodGuildParty.h"
#include "screens/rod/GuildPartyParts.h"
#include "screens/rod/RodGuildPartySceneScript.h"

namespace Orvane {

using namespace UIElement::RodGuildParty;

static constexpr RodPartyElements Party = ROD_PARTY_ELEMENTS;
// Copy 3 in the list carries party panel 2003.
constexpr int FirstPanel = 2000;  // of the copies that stand in the rows

GuildPartyPartsPriority::GuildPartyPartsPriority(RodGuildPartySceneScript& screen)
    : UIPartsBase(screen, AnimGrp_uiRODParties_uiRODDialogPriority01), screen(screen) {
    OnClick(Btn_Panelpriority_BtnUP, [this](int copy) { Apply(copy, &RodDefenceOrder::Raise); });
    OnClick(Btn_Panelpriority_BtnDOWN, [this](int copy) { Apply(copy, &RodDefenceOrder::Lower); });
    OnClick(Btn_Panelpriority_BtnRESET, [this](int copy) { Apply(copy, &RodDefenceOrder::Reset); });
    OnClick(Btn_uiRODDialogPriority01_BtnDECIDE, [this] { Save(); });
    OnClick(Btn_uiRODPartySet01_Btni, [this](int copy) {
        // The same button exists in other copies of the party template. Numbers below 2000 are not
        // from these rows and give -1, as does a press while this part is not shown.
        const int index = copy >= FirstPanel && IsShow() ? list->GetListIndex(copy - FirstPanel) : -1;
        // Plain screen would name the constructor's parameter, which the lambda does not capture.
        if (index >= 0 && size_t(index) < order->places.size()) this->screen.ShowDetail({order->places[size_t(index)].member, false});
    });
}

// What was not saved is forgotten.
void GuildPartyPartsPriority::OnOpen() {
    const bool isFirst = !list;
    if (isFirst)
        list = std::make_shared<UIListView>(
            screen, UIListView::Ids{ScrRect_uiRODDialogPriority01_ScrollView, VLayout_Viewport_Content_2, Node_Content_Panelpriority},
            [this](int index, int copy) { ShowRow(index, copy); });
    // ShowRow reads order, so it has to be filled before the list gets its items.
    order.emplace(screen.guild->members);
    list->SetItemNum(int(order->places.size()), !isFirst);
}

void GuildPartyPartsPriority::Apply(int copy, Change change) {
    const int index = list->GetListIndex(copy);
    // A copy that holds no row at present has no index.
    if (index < 0) return;
    ((*order).*change)(size_t(index));
    // The whole list is redrawn, since one change can alter the numbers and buttons of other rows
    // too.
    list->RedrawListView();
}

void GuildPartyPartsPriority::ShowRow(int index, int copy) {
    if (index < 0 || size_t(index) >= order->places.size()) return;
    const RodDefenceOrder::Place& place = order->places[size_t(index)];
    // Looking up a new copy makes an empty entry, which is filled once; later the same panel is
    // given whatever place the copy shows then.
    auto& panel = panels[copy];
    if (!panel) {
        const UIElementObject made = screen.DuplicateObject(Party.root, FirstPanel + copy);
        made.SetActive(true);
        made.SetParentCopy(Node_Panelpriority_PartyPos, copy);
        panel = std::make_shared<RodPartyPanel>(screen, Party, FirstPanel + copy);
    }
    RodPartyRow row(place.member, false, screen.guild->info.leader_id);
    row.isMissing = !row.IsComplete();
    row.canBeSeen = row.GetParty().present;
    panel->Show(row, false);
    GetElement(TxtLabel_uiRODPartySet01_TextSerialNum, FirstPanel + copy).SetActive(false);  // the priority stands beside it
    // Priority 0 means none: it shows a dash and leaves nothing to reset.
    GetElement(TxtLabel_Number_TextNumber, copy).SetText(place.priority ? std::to_string(place.priority) : "-");
    GetElement(Btn_Panelpriority_BtnUP, copy).SetButtonInteractable(order->CanRise(place));
    GetElement(Btn_Panelpriority_BtnDOWN, copy).SetButtonInteractable(order->CanFall(place));
    GetElement(Btn_Panelpriority_BtnRESET, copy).SetButtonInteractable(place.priority > 0);
}

void GuildPartyPartsPriority::Save() {
    ApiRodDefensepriority api;
    List<NwoRodDefensePriority> priorities(std::vector<NwoRodDefensePriority>{});
    // Places without a priority are sent too, with their 0.
    for (const auto& [member, priority] : order->places) priorities.push_back({member->user_id, priority});
    api.request.defense_priority_list = std::move(priorities);
    // The places are captured by value, because order may be edited or rebuilt before the answer
    // comes; the members then get what was sent.
    Global::networkManager().Connect(api, this, [this, places = order->places](ApiRodDefensepriority& done) {
        // On failure the members keep their old priorities and this part stays open.
        if (done.Result() != ApiCore::SUCCESS) return false;
        for (const auto& [member, priority] : places) member->defense_priority = priority;
        if (IsShow()) screen.ChangeState(RodGuildPartySceneScript::State::Main);  // else the player has gone on
        return true;
    });
}

}  // namespace Orvane
