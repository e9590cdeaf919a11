// The party that fights: its eight members, their Zenbel, and what it is worth. The player chooses another one, and which of its
// sides begins. It stands in a scene as the fragment `PartyPanel`:
//
//     PartyPanel  PartyPanel  top left 644x434+14+200
//
//     using namespace UIElement::FriendSelect;
//     static constexpr PartyPanelView::Elements Panel = PARTY_PANEL_ELEMENTS(Sw_uiFriendSelect01_PartyPanel);
#pragma once

#include "screens/party/EditPartyIndex.h"
#include "screens/party_set/PartyMemberView.h"
#include "screens/party_set/PartyStrengthBox.h"
#include "ui/animation/UIAnimationQueue.h"

namespace Orvane {

class PartyPanelView : public UIPartsBase {
public:
    static constexpr int SideNum = 2, MemberNum = 4;

    struct Elements {
        uint64_t root, arrowLeft, arrowRight, ball, change, name, members, groundLaw, groundChaos;
        struct Slot {
            uint64_t place, boostIcon;
        } slots[SideNum][MemberNum];
        struct SideName {
            uint64_t mark, text;
        } sideNames[SideNum];
        PartyZenbelBase::Element zenbel;
        uint64_t zenbelFront, zenbelBack;  // their places
        PartyStrengthBox strength;
    };

    PartyPanelView(UISceneBase& scene, const Elements& elements);
    void Listen(UIEventDistributor& events);  // to what the player does

    void Initialize() override;  // once the panels of its members can be borrowed
    void Update(float) override { animationQueue.Update(); }
    void UpdateParty();
    void UpdateZenbelData();
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) const;

    std::function<void(const Data::Party&)> onShown;  // whenever another one is shown, or it has changed
    std::function<void()> onChange;                   // the player has chosen another one

protected:
    void OnRelease() override;  // the server learns which one it is

private:
    class Zenbel;

    void SetupPartySet();
    void ShowCurrentIndex() const;
    void UpdatePartyMember(const Data::Party& party);
    void ArmyChange();
    void PartyChange(int next);
    void OnSwipe(UIEventType type);
    bool CanChangeSide() const;

    const Elements& elements;
    std::array<std::array<std::shared_ptr<PartySet>, MemberNum>, SideNum> partySets;  // the side that begins comes first
    std::shared_ptr<PartyZenbelBase> partyZenbel;
    UI::Common::UIAnimationQueue animationQueue;
    EditPartyIndex editPartyIndex;
};

// By the names that the fragment gives them.
#define PARTY_PANEL_ELEMENTS(ROOT)                                                                                                                           \
    {                                                                                                                                                        \
        .root = ROOT, .arrowLeft = Btn_PartyNameSet_IconArrowL, .arrowRight = Btn_PartyNameSet_IconArrowR, .ball = Tog_Balls_Ball,                           \
        .change = Btn_PartyPanel_BtnChange, .name = Txt_PartyNameSet_PartyName, .members = AnimGrp_PartyPanel_Members,                                       \
        .groundLaw = Img_PartyPanel_GroundLaw, .groundChaos = Img_PartyPanel_GroundChaos,                                                                    \
        .slots = {{{Node_Front1_Position, SAtlas_Front1_BoostIcon}, {Node_Front2_Position, SAtlas_Front2_BoostIcon},                                         \
                   {Node_Front3_Position, SAtlas_Front3_BoostIcon}, {Node_Front4_Position, SAtlas_Front4_BoostIcon}},                                        \
                  {{Node_Back1_Position, SAtlas_Back1_BoostIcon}, {Node_Back2_Position, SAtlas_Back2_BoostIcon},                                             \
                   {Node_Back3_Position, SAtlas_Back3_BoostIcon}, {Node_Back4_Position, SAtlas_Back4_BoostIcon}}},                                           \
        .sideNames = {{SAtlas_FrontSet_Side, TxtLabel_FrontSet_SideText}, {SAtlas_BackSet_Side, TxtLabel_BackSet_SideText}},                                 \
        .zenbel = {AnimGrp_PartyPanel_ZenbelSet, Node_ZenbelSet_Law, Node_ZenbelSet_Chaos, TxtLabel_Law_Name, TxtLabel_Chaos_Name, Node_Law_Icon,            \
                   Node_Chaos_Icon},                                                                                                                         \
        .zenbelFront = Node_ZenbelSet_FrontPlace, .zenbelBack = Node_ZenbelSet_BackPlace,                                                                    \
        .strength = {.strengthNum = TxtLabel_BtnStrength_StrengthNum, .boostPanel = Node_BtnStrength_BoostSet, .boostNum = TxtLabel_BoostSet_BoostNum,       \
                     .boostIcon = Img_BoostSet_BoostIcon, .rewardPanel = Node_BtnStrength_RewardSet, .rewardNum = TxtLabel_RewardSet_RewardNum,              \
                     .rankIcon = SAtlas_BtnStrength_Rank, .rewardBonusType = PartyStrengthBox::RewardBonusType::RaidScore,                                   \
                     .rewardText = TxtLabel_RewardSet_RewardText, .rewardIconSpecial = Img_RewardSet_Special, .rewardIconSpecial2 = Img_RewardSet_Special2,  \
                     .rewardIconCame = Img_RewardSet_Came}                                                                                                   \
    }

}  // namespace Orvane
