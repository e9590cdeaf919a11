/*
 * Lets the player leaf through the parties and choose which side begins. Arrows, balls, swipes and
 * the change button lead to PartyChange or ArmyChange, which write the choice into the player's
 * data at once and queue an animation. Halfway through it UpdateParty redraws everything from that
 * data and reports the party to the owner. While the queue is playing, further changes are
 * refused. Initialize has to run first, since it borrows the member panels and creates the Zenbel
 * that UpdateParty uses.
 */
#include "screens/support/PartySelect.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "scenes/FriendSelect.h"
#include "screens/party_set/PartyMemberView.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "screens/party_set/PartyStrengthBox.h"
#include "screens/quest/BoostEffects.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::FriendSelect;

// The first row is whichever side begins, not a fixed army. Slots[1][2], for example, is the third
// member of the side that waits.
static constexpr struct {
    uint64_t place, boostIcon;
} Slots[PartySelect::SideNum][PartySelect::MemberNum] = {
    {{Node_Front1_Position, SAtlas_Front1_BoostIcon}, {Node_Front2_Position, SAtlas_Front2_BoostIcon},
     {Node_Front3_Position, SAtlas_Front3_BoostIcon}, {Node_Front4_Position, SAtlas_Front4_BoostIcon}},
    {{Node_Back1_Position, SAtlas_Back1_BoostIcon}, {Node_Back2_Position, SAtlas_Back2_BoostIcon},
     {Node_Back3_Position, SAtlas_Back3_BoostIcon}, {Node_Back4_Position, SAtlas_Back4_BoostIcon}}};

// The side that begins stands in front.
class SupportPartyZenbel : public PartyZenbelBase {
public:
    explicit SupportPartyZenbel(UISceneBase& scene)
        : PartyZenbelBase(scene, SceneId,
                          {AnimGrp_PartyPanel_ZenbelSet, Node_ZenbelSet_Law, Node_ZenbelSet_Chaos, TxtLabel_Law_Name, TxtLabel_Chaos_Name, Node_Law_Icon,
                           Node_Chaos_Icon},
                          {"To_Front", "To_Inside", "Priority", "Move_R", "In_L", "Move_L", "In_R"}) {}

protected:
    void ChangePriority() override {
        const bool isLaw = currentSide == ArmyId::Law;
        // The two places are only marks whose positions are copied. If Law is the current side it
        // takes the front and Chaos the back; otherwise it is the other way round.
        GetElement(Node_ZenbelSet_Law).SetPos(GetElement(isLaw ? Node_ZenbelSet_FrontPlace : Node_ZenbelSet_BackPlace).GetPos());
        GetElement(Node_ZenbelSet_Chaos).SetPos(GetElement(isLaw ? Node_ZenbelSet_BackPlace : Node_ZenbelSet_FrontPlace).GetPos());
    }
};

PartySelect::PartySelect(UISceneBase& scene, std::function<void(const Data::Party&)> onUpdateParty)
    : UIPartsBase(scene, Sw_uiFriendSelect01_PartyPanel), onUpdateParty(std::move(onUpdateParty)) {
    // The index is read at the press, not when the handler is made. At party 0 the left arrow asks
    // for -1, and PartyChange turns that into the last party.
    auto change = [this](int step) { PartyChange(Global::localData().currentPartyIndex + step); };
    OnClick(Btn_PartyNameSet_IconArrowL, [change] { change(-1); });
    OnClick(Btn_PartyNameSet_IconArrowR, [change] { change(1); });
    OnClick(Tog_Balls_Ball, [this](int copy) {
        PartyChange(copy);
        ShowCurrentIndex();  // also when it may not change now
    });
    OnClick(Btn_PartyPanel_BtnChange, [this] { ArmyChange(); });
    scene.eventDistributor.AddListenerById(Sw_uiFriendSelect01_PartyPanel, [this](UIEvent& event) { OnSwipe(event.eventType); });
}

// A quest for one side only decides which one begins.
bool PartySelect::CanChangeSide() const { return DataUtility::GetQuestEntryArmyId(Global::localData().currentSelectedQuestId()) == ArmyId::All; }

void PartySelect::Initialize() {
    Data::LocalData& player = Global::localData();
    SetupPartySet();
    GetParent()->FillList(Tog_Balls_Ball, player.parties.size(),
                          [this](int i) { GetElement(Tog_Balls_Ball, i).SetToggleInteractable(!DataUtility::IsQuestTutorial()); });
    GetElement(Btn_PartyPanel_BtnChange).SetActive(CanChangeSide());
    // Must exist before UpdateParty below, which uses it without a check.
    partyZenbel = std::make_shared<SupportPartyZenbel>(*GetParent());
    editPartyIndex.Initialize();
    const int32_t index = editPartyIndex.GetPartyIndex();
    // The remembered index may no longer fit. With four parties 3 is kept, while 4 or -1 becomes
    // 0. The test for negative values comes first, because as size_t they would be huge.
    player.SetCurrentPartyIndex(index >= 0 && size_t(index) < player.parties.size() ? index : 0, false);
    UpdateParty();
}

void PartySelect::SetupPartySet() {
    auto* scene = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet);
    // Without that scene the panels stay empty, and the methods that use them skip each empty one.
    if (!scene || !scene->IsInitialized()) return;
    // The cast yields null if the owning screen does not implement IUsingDetailPartySet.
    scene->SetInterface(GetParent(), nullptr, dynamic_cast<IUsingDetailPartySet*>(GetParent()));
    // The copies are numbered through both sides: 0 to 3 for the side that begins, 4 to 7 for the
    // other.
    for (int side = 0; side < SideNum; ++side)
        for (int i = 0; i < MemberNum; ++i)
            partySets[size_t(side)][size_t(i)] = scene->Duplicate(side * MemberNum + i, GetElement(Slots[side][i].place), PartySet::ViewType::FriendSelect);
}

// --- What it shows

void PartySelect::UpdateParty() {
    const auto party = Global::localData().currentParty();
    if (!party) return;
    const ArmyId only = DataUtility::GetQuestEntryArmyId(Global::localData().currentSelectedQuestId());
    // This is written into the party itself and replaces the side the player had chosen. It has to
    // happen before the members are shown, because they are placed by the side that begins.
    if (only == ArmyId::Law || only == ArmyId::Chaos) party->startingSideId = only;
    UpdatePartyMember(*party);

    const bool isLaw = party->startingSideId == ArmyId::Law;
    auto showSide = [this](uint64_t mark, uint64_t text, ArmyId side) {
        GetElement(mark).PlayAnimation(side == ArmyId::Law ? "Law" : "Chaos");
        GetElement(text).SetText(MessageUtility::ArmyIdToMessage(side, false));
    };
    showSide(AnimGrp_FrontSet_Side, TxtLabel_FrontSet_SideText, party->startingSideId);
    showSide(AnimGrp_BackSet_Side, TxtLabel_BackSet_SideText, party->backupSideId());
    partyZenbel->SetZenbelData(party.get());
    GetElement(Img_PartyPanel_GroundLaw).SetActive(isLaw);
    GetElement(Img_PartyPanel_GroundChaos).SetActive(!isLaw);
    GetElement(Txt_PartyNameSet_PartyName).SetText(party->name);
    GetElement(Btn_PartyPanel_BtnChange).GetAnimationController().Skip(isLaw ? "Push_In_Law" : "Push_In_Chaos");
    ShowCurrentIndex();
    static constexpr PartyStrengthBox Strength{
        .strengthNum = TxtLabel_BtnStrength_StrengthNum, .boostPanel = Node_BtnStrength_BoostSet, .boostNum = TxtLabel_BoostSet_BoostNum,
        .boostIcon = Img_BoostSet_BoostIcon, .rewardPanel = Node_BtnStrength_RewardSet, .rewardNum = TxtLabel_RewardSet_RewardNum,
        .rankIcon = SAtlas_BtnStrength_Rank, .rewardBonusType = PartyStrengthBox::RewardBonusType::RaidScore,
        .rewardText = TxtLabel_RewardSet_RewardText, .rewardIconSpecial = Img_RewardSet_Special, .rewardIconSpecial2 = Img_RewardSet_Special2,
        .rewardIconCame = Img_RewardSet_Came};
    Strength.Show(*this, *party);
    // Reported at the end, when the party's side is settled and the panel already shows it.
    onUpdateParty(*party);
}

void PartySelect::ShowCurrentIndex() const {
    const Data::LocalData& player = Global::localData();
    // Set silently, because a press on a ball leads back to this method through its handler.
    for (int i = 0; i < int(player.parties.size()); ++i) GetElement(Tog_Balls_Ball, i).ToggleSilently(i == player.currentPartyIndex);
}

void PartySelect::UpdatePartyMember(const Data::Party& party) {
    const uint32_t questId = Global::localData().currentSelectedQuestId();
    for (int side = 0; side < SideNum; ++side) {
        // Slot row 0 takes the side that begins and row 1 the other, so after a change of sides
        // the same panels are simply filled anew.
        const Data::Side* source = party.GetSideById(side == 0 ? party.startingSideId : party.backupSideId());
        // A missing side fills nothing, and a side with fewer than four members fills only as many
        // panels.
        for (size_t i = 0; source && i < std::min<size_t>(MemberNum, source->memberData.size()); ++i) {
            const auto& set = partySets[size_t(side)][i];
            if (!set) continue;
            const Data::PartyMember& member = *source->memberData[i];
            set->SetupPartyMember(member);
            const UIElementObject icon = GetElement(Slots[side][i].boostIcon);
            const std::string picture = UI::Utility::GetBoostEffectIconSpriteName(QuestUtility::GetAffectBoostEffect(questId, member.character.get()));
            // No picture name means that the quest boosts nothing for this member: its icon is
            // hidden and the sprite left untouched.
            icon.SetActive(!picture.empty());
            if (picture.empty()) continue;
            icon.ChangeAtlasSprite(picture);
            icon.PlayAnimation("Wait");
        }
    }
}

void PartySelect::UpdateZenbelData() {
    // The Zenbel exist only after Initialize, and this may be called from outside before that.
    if (partyZenbel) partyZenbel->SetZenbelData(Global::localData().currentParty().get());
}

std::shared_ptr<Data::PartyMember> PartySelect::GetPartyMemberForDetail(int duplicateIndex) const {
    const auto party = Global::localData().currentParty();
    const Data::Side* side = party ? party->startingSide() : nullptr;
    // Panel i was filled from member i of the beginning side, so the position of the matching
    // panel also finds the member. If none matches, the result is null.
    for (size_t i = 0; side && i < std::min<size_t>(MemberNum, side->memberData.size()); ++i)
        if (partySets[0][i] && partySets[0][i]->duplicateId() == duplicateIndex) return side->memberData[i];
    return nullptr;
}

// --- Changing it

void PartySelect::ArmyChange() {
    const auto party = Global::localData().currentParty();
    // The button and the swipe both end here, so a second press during the animation is dropped
    // instead of turning the sides back.
    if (!party || !partyZenbel || animationQueue.IsPlaying() || !CanChangeSide()) return;
    party->startingSideId = party->backupSideId();
    UIAnimationController& members = GetElement(AnimGrp_PartyPanel_Members).GetAnimationController();
    GetElement(Btn_PartyPanel_BtnChange).PlayAnimation(party->startingSideId == ArmyId::Law ? "Push_In_Law" : "Push_In_Chaos");
    // The members are exchanged between the two animations: Change_Start plays with the old order,
    // then UpdateParty fills the panels, and Change_End shows the new one.
    animationQueue.EnqueueAnimationData(&members, {"Change_Start"}, this, [this] { UpdateParty(); });
    animationQueue.EnqueueAnimationData(&members, {"Change_End"}, this);
    partyZenbel->SwitchArmy(party->startingSideId, false);
}

// Beyond the last party stands the first one. It still comes from the side to which the player went.
void PartySelect::PartyChange(int next) {
    Data::LocalData& player = Global::localData();
    const int count = int(player.parties.size()), before = player.currentPartyIndex;
    // With three parties, -1 becomes 2 and 3 becomes 0. With a single party both lead back to 0,
    // which equals the current index, so nothing happens.
    const int index = next < 0 ? count - 1 : next >= count ? 0 : next;
    if (index == before || !partyZenbel || animationQueue.IsPlaying()) return;
    // Set before anything is queued, because UpdateParty and the Zenbel below both fetch the
    // current party and must get the new one.
    player.SetCurrentPartyIndex(index, false);
    UIAnimationController& members = GetElement(AnimGrp_PartyPanel_Members).GetAnimationController();
    // The direction compares with next, not with the wrapped index. From party 2 of three, a step
    // right asks for 3 and lands on 0, yet 2 < 3 still plays Move_L and then In_R.
    animationQueue.EnqueueAnimationData(&members, {before < next ? "Move_L" : "Move_R"}, this, [this] { UpdateParty(); });
    animationQueue.EnqueueAnimationData(&members, {before < next ? "In_R" : "In_L"}, this);
    partyZenbel->ChangePartyZenbel(before < next ? SlideType::Sub : SlideType::Add, player.currentParty());
}

void PartySelect::OnSwipe(UIEventType type) {
    if (DataUtility::IsQuestTutorial()) return;
    const int current = Global::localData().currentPartyIndex;
    if (type == UIEventType::SwipeLeft || type == UIEventType::SwipeRight) {
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_cursormove);
        // A swipe to the left goes forward like the right arrow, one to the right goes back.
        PartyChange(current + (type == UIEventType::SwipeLeft ? 1 : -1));
    } else if ((type == UIEventType::SwipeUp || type == UIEventType::SwipeDown) && CanChangeSide()) {
        // CanChangeSide was already asked above, though ArmyChange asks again, so that no sound is
        // heard in a quest that is for one side only.
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_partychange);
        ArmyChange();
    }
}

void PartySelect::OnRelease() {
    // The counterpart of Initialize, which reads the remembered index from the same object.
    editPartyIndex.SavePartyIndex();
    partySets = {};
    // Null if the screen is released before it was ever initialized.
    if (partyZenbel) partyZenbel->Release();
}

}  // namespace Orvane
