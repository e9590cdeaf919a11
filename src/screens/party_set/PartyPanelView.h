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
    void ShowCurrentIndex() const;  // among all parties
    // Of the side that begins, or of both.
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex, int sides = 1) const;

    std::function<void(const Data::Party&)> onShown;  // whenever another one is shown, or it has changed
    std::function<void()> onChange;                   // the player has chosen another one

protected:
    void OnRelease() override;

    // Which one it is: the current party, unless a screen shows another one.
    virtual std::shared_ptr<Data::Party> GetParty() const;
    virtual int GetPartyIndex() const;
    virtual void SetPartyIndex(int index);
    virtual void LoadPartyIndex();
    virtual void SavePartyIndex();  // the server learns it
    virtual bool CanChooseParty(int) const { return true; }  // others are passed over
    virtual bool CanChangeSide() const;
    virtual void OnSideChanged() {}
    virtual void ShowStrength(const Data::Party& party) const;
    virtual void ShowMember(PartySet& set, const Data::PartyMember& member) const { set.SetupPartyMember(member); }

    const Elements& elements;
    PartySet::ViewType viewType = PartySet::ViewType::FriendSelect;
    int firstPanel = 0;  // each panel of a screen has eight numbers of its own

private:
    class Zenbel;

    void SetupPartySet();
    void UpdatePartyMember(const Data::Party& party);
    void ArmyChange();
    void PartyChange(int next);
    void OnSwipe(UIEventType type);

    std::array<std::array<std::shared_ptr<PartySet>, MemberNum>, SideNum> partySets;  // the side that begins comes first
    std::shared_ptr<PartyZenbelBase> partyZenbel;
    UI::Common::UIAnimationQueue animationQueue;
    EditPartyIndex editPartyIndex;
};

// By the names that the fragment gives them.
#define PARTY_PANEL_ELEMENTS(ROOT) PARTY_PANEL_ELEMENTS_OF(ROOT, )
// In a scene with several: of the one whose constants end like this.
#define PARTY_PANEL_ELEMENTS_OF(ROOT, N)                                                                                                               \
    {                                                                                                                                                  \
        .root = ROOT, .arrowLeft = Btn_PartyNameSet_IconArrowL##N, .arrowRight = Btn_PartyNameSet_IconArrowR##N, .ball = Tog_Balls_Ball##N,            \
        .change = Btn_PartyPanel_BtnChange##N, .name = Txt_PartyNameSet_PartyName##N, .members = AnimGrp_PartyPanel_Members##N,                        \
        .groundLaw = Img_PartyPanel_GroundLaw##N, .groundChaos = Img_PartyPanel_GroundChaos##N,                                                        \
        .slots = {{{Node_Front1_Position##N, SAtlas_Front1_BoostIcon##N}, {Node_Front2_Position##N, SAtlas_Front2_BoostIcon##N},                       \
                   {Node_Front3_Position##N, SAtlas_Front3_BoostIcon##N}, {Node_Front4_Position##N, SAtlas_Front4_BoostIcon##N}},                      \
                  {{Node_Back1_Position##N, SAtlas_Back1_BoostIcon##N}, {Node_Back2_Position##N, SAtlas_Back2_BoostIcon##N},                           \
                   {Node_Back3_Position##N, SAtlas_Back3_BoostIcon##N}, {Node_Back4_Position##N, SAtlas_Back4_BoostIcon##N}}},                         \
        .sideNames = {{SAtlas_FrontSet_Side##N, TxtLabel_FrontSet_SideText##N}, {SAtlas_BackSet_Side##N, TxtLabel_BackSet_SideText##N}},               \
        .zenbel = {AnimGrp_PartyPanel_ZenbelSet##N, Node_ZenbelSet_Law##N, Node_ZenbelSet_Chaos##N, TxtLabel_Law_Name##N, TxtLabel_Chaos_Name##N,      \
                   Node_Law_Icon##N, Node_Chaos_Icon##N},                                                                                              \
        .zenbelFront = Node_ZenbelSet_FrontPlace##N, .zenbelBack = Node_ZenbelSet_BackPlace##N,                                                        \
        .strength = {.strengthNum = TxtLabel_BtnStrength_StrengthNum##N, .boostPanel = Node_BtnStrength_BoostSet##N,                                   \
                     .boostNum = TxtLabel_BoostSet_BoostNum##N, .boostIcon = Img_BoostSet_BoostIcon##N,                                                \
                     .rewardPanel = Node_BtnStrength_RewardSet##N, .rewardNum = TxtLabel_RewardSet_RewardNum##N,                                       \
                     .rankIcon = SAtlas_BtnStrength_Rank##N, .rewardBonusType = PartyStrengthBox::RewardBonusType::RaidScore,                          \
                     .rewardText = TxtLabel_RewardSet_RewardText##N, .rewardIconSpecial = Img_RewardSet_Special##N,                                    \
                     .rewardIconSpecial2 = Img_RewardSet_Special2##N, .rewardIconCame = Img_RewardSet_Came##N}                                         \
    }

}  // namespace Orvane
