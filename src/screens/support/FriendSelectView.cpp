/*
 * Shows what awaits the party, and joins the party panel to the list of helpers. The constructor
 * wires the parts, Initialize fills them, and Update drives both each frame. Whenever the panel
 * shows a party, OnUpdateParty checks it against the quest's rules and passes the result to the
 * button for going alone and to the list. The selected quest's id is read anew each time; with 0
 * there are no rules to pass, and the raid's Morva is shown instead of a quest.
 */
#include "screens/support/FriendSelectView.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "data/DataSupportUser.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "net/records/Quest.h"
#include "scenes/FriendSelect.h"
#include "screens/quest/QuestRules.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Quest.h"

namespace Orvane {

using namespace UIElement::FriendSelect;

static constexpr PartyPanelView::Elements PartyPanel = PARTY_PANEL_ELEMENTS(Sw_uiFriendSelect01_PartyPanel);

// onDecide is copied twice, into the list and into the handler of the button for going alone, so
// it must not be moved into the first of them.
FriendSelectView::FriendSelectView(UISceneBase& scene, std::function<void(std::shared_ptr<Data::SupportCharacter>)> onDecide)
    : UIPartsBase(scene, Canvas_uiFriendSelect01),
      supportMemberSelect(std::make_shared<SupportMemberList>(scene, onDecide)),
      partySelect(std::make_shared<PartyPanelView>(scene, PartyPanel)) {
    isModal = true;
    partySelect->Listen(scene.eventDistributor);
    partySelect->onShown = [this](const Data::Party& party) { OnUpdateParty(party); };
    scene.eventDistributor.AddListenerById(Btn_uiFriendSelect01_BtnNone, [onDecide](UIEvent& event) {
        if (event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn) onDecide(nullptr);
    });
}

void FriendSelectView::Initialize() {
    GetElement(Txt_SupportSet_NoContent).SetMessageId(MsgId::FriendSelectUiNoContent);
    const QUEST& quest = RowOrEmpty(Accessor::Quest, Global::localData().temporary->currentSelectedQuestId());
    // With npcForced at 1 the party cannot go alone, so the button is not offered.
    GetElement(Btn_uiFriendSelect01_BtnNone).SetActive(quest.npcForced != 1);
    SetupQuestTrend();
    ShowBoostCount();
    supportMemberSelect->Initialize();
    supportMemberSelect->SetupSupportUserList(Global::supportUser().supportUserList);
    // Comes last: a party shown by the panel is passed on to the list of helpers, which should be
    // filled by then.
    partySelect->Initialize();
}

void FriendSelectView::Update(float deltaTime) {
    supportMemberSelect->Update(deltaTime);
    partySelect->Update(deltaTime);
}

void FriendSelectView::ShowBoostCount() {
    GetElement(TxtLabel_BtnTogether_Times)
        .SetMessageId(MsgId::QuestConfirmationAdventBoostMagnificationValue1, {{"Num", Global::localData().adventQuestBoostNum()}});
}

void FriendSelectView::OnUpdateParty(const Data::Party& party) {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    // Id 0 passes without asking for rules. For a quest the same party may get two answers: the
    // button is judged with ignoreSupport false, the list with true.
    auto isPassed = [&](bool ignoreSupport) {
        return questId == 0 || QuestUtility::IsRuleConditionPassedParty(&party, questId, ignoreSupport);
    };
    GetElement(Btn_uiFriendSelect01_BtnNone).SetButtonInteractableEx(isPassed(false));
    supportMemberSelect->UpdateParty(party, isPassed(true));
}

void FriendSelectView::OnRelease() {
    supportMemberSelect->Release();
    partySelect->Release();
}

// --- What awaits the party

void FriendSelectView::SetupQuestTrend() {
    const bool isQuest = Global::localData().temporary->currentSelectedQuestId() != 0;
    // Everything is hidden first, because the two methods below switch on just what they need. If
    // they return false, the whole block goes.
    for (uint64_t block : {Node_QuestTypeSet_IconSet, Node_QuestTypeSet_MorvaSet}) GetElement(block).SetActive(false);
    GetElement(Img_QuestTypeSet_IconUnknown).SetActive(false);
    GetElement(Node_uiFriendSelect01_QuestTypeSet).SetActive(isQuest ? ShowQuestTrend() : ShowMorvaTrend());
}

bool FriendSelectView::ShowQuestTrend() const {
    constexpr uint16_t AnyElement = 5;
    constexpr uint64_t Icons[] = {AnimGrp_IconSet_Fire, AnimGrp_IconSet_Water, AnimGrp_IconSet_Air, AnimGrp_IconSet_Earth};
    const QUEST* quest = Accessor::Quest.Find(Global::localData().temporary->currentSelectedQuestId());
    if (!quest) return false;
    // Only a story quest without a special condition shows recommended_min_lv; the others show lv.
    const bool isStory = quest->questType == QUESTENUMERATION::TypeStory && quest->specialQuestCondition == 0;
    GetElement(TxtLabel_QuestTypeSet_TextLevel)
        .SetMessageId(isStory ? MsgId::UIQuestPanelRecomendedLevelForStoryQuest : MsgId::UIQuestPanelRecomendedLevel,
                      {{"Level", isStory ? quest->recommended_min_lv : quest->lv}});
    const std::set<uint16_t> trends(quest->trendList.begin(), quest->trendList.end());
    // The set is sorted, so its last value is the largest, and 0 there means that no element is
    // named. Trends 0, 0, 2 are known; 0, 0, 0 are not, and neither is a list with a 5 in it.
    const bool isKnown = !trends.contains(AnyElement) && *trends.rbegin() != 0;
    GetElement(Node_QuestTypeSet_IconSet).SetActive(isKnown);
    GetElement(Img_QuestTypeSet_IconUnknown).SetActive(!isKnown);
    // Elements count from 1, icons from 0. Trends 1 and 3 light Fire and Air and turn Water and
    // Earth off.
    for (uint16_t i = 0; i < std::size(Icons); ++i) GetElement(Icons[i]).PlayAnimation(trends.contains(uint16_t(i + 1)) ? "On" : "Off");
    return true;
}

bool FriendSelectView::ShowMorvaTrend() const {
    const Data::LocalData& player = Global::localData();
    // Both the id and the details are needed; without them the block stays hidden.
    if (player.temporary->raidTargetMorvaId() == 0 || !player.temporary->raidTargetMorvaDetail) return false;
    const NwoMorvaDetailInfo& morva = *player.temporary->raidTargetMorvaDetail;
    GetElement(TxtLabel_QuestTypeSet_TextLevel)
        .SetMessageId(
            MsgId::UIQuestPanelRecomendedLevel,
            {{"Level", RowOrEmpty(Accessor::MorvaRank, player.temporary->GetMorvaRankFromNwoMorvaDetailInfo()).recommendedLevel}});
    GetElement(Node_QuestTypeSet_MorvaSet).SetActive(true);
    const std::pair<uint64_t, int32_t> cores[] = {{AnimGrp_MorvaSet_Law, morva.sub_law_core_param.element},
                                                  {AnimGrp_MorvaSet_Chaos, morva.sub_chaos_core_param.element},
                                                  {AnimGrp_MorvaSet_Main, morva.main_core_param.element}};
    for (const auto& [icon, element] : cores) {
        constexpr std::string_view Names[] = {"", "Fire", "Water", "Air", "Earth"};
        // The check comes before the element is used as an index into Names. Element 2 plays
        // "Water"; a core that fails the check leaves its icon as it was.
        if (IsValid(Element(element))) GetElement(icon).PlayAnimation(Names[element]);
    }
    return true;
}

}  // namespace Orvane
