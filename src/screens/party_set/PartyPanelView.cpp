/*
 * Shows one party in two rows, the side that begins in front and the other behind, and lets the
 * player slide to another party or swap the sides. Arrows, balls and swipes lead to PartyChange or
 * ArmyChange, which alter the data first, then queue the animations and hand UpdateParty to the
 * queue as the redraw. UpdateParty does nothing until Initialize has made partyZenbel, so that
 * pointer also tells whether the panel is ready. Which party is meant is asked through the virtual
 * getters, so that a derived screen can show another one.
 */
#include "screens/party_set/PartyPanelView.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "data/SentParties.h"
#include "data/Temporary.h"
#include "screens/friend/OwnProfile.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "screens/quest/BoostEffects.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

// The side that begins stands in front.
class PartyPanelView::Zenbel : public PartyZenbelBase {
public:
    // The seven names fill AnimCommand by position: two for the change of sides, the priority,
    // then the two pairs for the change of party. All are plain strings, so a swapped pair would
    // still compile.
    Zenbel(UISceneBase& scene, const Elements& elements)
        : PartyZenbelBase(scene, scene.sceneId, elements.zenbel, {"To_Front", "To_Inside", "Priority", "Move_R", "In_L", "Move_L", "In_R"}),
          elements(elements) {}

protected:
    // The places come from two marker nodes of the layout: with Chaos as the current side,
    // nodeChaos goes to zenbelFront and nodeLaw to zenbelBack.
    void ChangePriority() override {
        const bool isLaw = currentSide == ArmyId::Law;
        GetElement(element.nodeLaw).SetPos(GetElement(isLaw ? elements.zenbelFront : elements.zenbelBack).GetPos());
        GetElement(element.nodeChaos).SetPos(GetElement(isLaw ? elements.zenbelBack : elements.zenbelFront).GetPos());
    }

private:
    // A reference, as in the view itself, so the table must outlive both. A static constexpr one
    // does.
    const Elements& elements;
};

PartyPanelView::PartyPanelView(UISceneBase& scene, const Elements& elements) : UIPartsBase(scene, elements.root), elements(elements) {
    // Either answer may come before Initialize has run. UpdateParty then returns at once, since
    // partyZenbel is still null.
    Global::localData().sentParties->onAnswer.Add(this, [this](int) { UpdateParty(); });
    OwnProfile::Instance().onAnswer.Add(this, [this] { UpdateParty(); });  // the hero may look different now
}

void PartyPanelView::Listen(UIEventDistributor& events) {
    auto change = [this](int step) { PartyChange(GetPartyIndex() + step); };
    events.AddClick(elements.arrowLeft, this, [change] { change(-1); });
    events.AddClick(elements.arrowRight, this, [change] { change(1); });
    // The copy number of a ball is the index of its party, because Initialize fills the list with
    // one ball for each party.
    events.AddClick(elements.ball, this, [this](int copy) {
        PartyChange(copy);
        ShowCurrentIndex();  // also when it may not change now
    });
    events.AddClick(elements.change, this, [this] { ArmyChange(); });
    events.AddListenerById(elements.root, [this](UIEvent& event) { OnSwipe(event.eventType); });
}

// --- Which one it is

std::shared_ptr<Data::Party> PartyPanelView::GetParty() const { return Global::localData().currentParty(); }
int PartyPanelView::GetPartyIndex() const { return Global::localData().currentPartyIndex; }
void PartyPanelView::SetPartyIndex(int index) { Global::localData().SetCurrentPartyIndex(index, false); }

// A stored index need not fit the present list: with five parties 4 is kept, while 5 or -1 becomes
// 0.
void PartyPanelView::LoadPartyIndex() {
    editPartyIndex.Initialize();
    const int32_t index = editPartyIndex.GetPartyIndex();
    SetPartyIndex(index >= 0 && size_t(index) < Global::localData().parties.size() ? index : 0);
}
void PartyPanelView::SavePartyIndex() { editPartyIndex.SavePartyIndex(); }

// A quest for one side only decides which one begins.
bool PartyPanelView::CanChangeSide() const {
    return DataUtility::GetQuestEntryArmyId(Global::localData().temporary->currentSelectedQuestId()) == ArmyId::All;
}

// The order matters: the balls must exist before UpdateParty toggles them by index, partyZenbel
// must be set or UpdateParty returns early, and the index must be loaded or the wrong party is
// drawn first.
void PartyPanelView::Initialize() {
    SetupPartySet();
    GetParent()->FillList(elements.ball, Global::localData().parties.size(), [](int) {});
    GetElement(elements.change).SetActive(CanChangeSide());
    partyZenbel = std::make_shared<Zenbel>(*GetParent(), elements);
    LoadPartyIndex();
    UpdateParty();
}

// The panels are borrowed from the PartySet scene. If that is not ready, partySets stays full of
// null pointers, which UpdatePartyMember and GetPartyMemberForDetail step over.
void PartyPanelView::SetupPartySet() {
    auto* scene = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet);
    if (!scene || !scene->IsInitialized()) return;
    scene->SetInterface(GetParent(), nullptr, dynamic_cast<IUsingDetailPartySet*>(GetParent()));
    // Row 0 gets the numbers firstPanel to firstPanel + 3 and row 1 the next four: with firstPanel
    // 8, the third panel of the back row is 8 + 1 * 4 + 2 = 14.
    for (int side = 0; side < SideNum; ++side)
        for (int i = 0; i < MemberNum; ++i)
            partySets[size_t(side)][size_t(i)] =
                scene->Duplicate(firstPanel + side * MemberNum + i, GetElement(elements.slots[side][i].place), viewType);
}

// --- What it shows

void PartyPanelView::UpdateParty() {
    const auto party = GetParty();
    if (!party || !partyZenbel) return;
    // A quest for one side overwrites the starting side in the party itself, not just on the
    // screen. It has to happen before anything below reads startingSideId or backupSideId.
    const ArmyId only = DataUtility::GetQuestEntryArmyId(Global::localData().temporary->currentSelectedQuestId());
    if (only == ArmyId::Law || only == ArmyId::Chaos) party->startingSideId = only;
    UpdatePartyMember(*party);

    const bool isLaw = party->startingSideId == ArmyId::Law;
    // Index 0 is the front row and 1 the back row, whichever army stands there, in the same order
    // as sideNames, slots and partySets.
    const std::array sides{party->startingSideId, party->backupSideId()};
    for (size_t i = 0; i < sides.size(); ++i) {
        GetElement(elements.sideNames[i].mark).ChangeAtlasSprite(UI::Utility::GetArmyIconSpriteName(sides[i]));
        GetElement(elements.sideNames[i].text).SetText(MessageUtility::ArmyIdToMessage(sides[i], false));
    }
    partyZenbel->SetZenbelData(party.get());
    GetElement(elements.groundLaw).SetActive(isLaw);
    GetElement(elements.groundChaos).SetActive(!isLaw);
    GetElement(elements.name).SetText(party->name);
    GetElement(elements.change).GetAnimationController().Skip(isLaw ? "Push_In_Law" : "Push_In_Chaos");
    ShowCurrentIndex();
    ShowStrength(*party);
    // Comes last, so that a listener finds the whole panel already up to date.
    if (onShown) onShown(*party);
}

void PartyPanelView::ShowStrength(const Data::Party& party) const { elements.strength.Show(*this, party); }

void PartyPanelView::ShowCurrentIndex() const {
    for (int i = 0; i < int(Global::localData().parties.size()); ++i) {
        GetElement(elements.ball, i).ToggleSilently(i == GetPartyIndex());
        GetElement(elements.ball, i).SetToggleInteractable(CanChooseParty(i) && !DataUtility::IsQuestTutorial());
    }
}

// Rows go by who begins, not by army: if Chaos starts, row 0 shows Chaos. A missing side leaves
// its row as it was, and a side with fewer than four entries leaves the rest untouched. Entries of
// memberData must not be null, though their character may be.
void PartyPanelView::UpdatePartyMember(const Data::Party& party) {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    for (int side = 0; side < SideNum; ++side) {
        const Data::Side* source = party.GetSideById(side == 0 ? party.startingSideId : party.backupSideId());
        for (size_t i = 0; source && i < std::min<size_t>(MemberNum, source->memberData.size()); ++i) {
            const auto& set = partySets[size_t(side)][i];
            if (!set) continue;
            const Data::PartyMember& member = *source->memberData[i];
            ShowMember(*set, member);
            const UIElementObject icon = GetElement(elements.slots[side][i].boostIcon);
            const std::string picture =
                UI::Utility::GetBoostEffectIconSpriteName(QuestUtility::GetAffectBoostEffect(questId, member.character.get()));
            // An empty name means that the unit has no boost in this quest. The icon is switched
            // off then, and no sprite is looked up.
            icon.SetActive(!picture.empty());
            if (picture.empty()) continue;
            icon.ChangeAtlasSprite(picture);
            icon.PlayAnimation("Wait");
        }
    }
}

void PartyPanelView::UpdateZenbelData() {
    if (partyZenbel) partyZenbel->SetZenbelData(GetParty().get());
}

// Finds the member by the number of its panel, so it works for any firstPanel. The row index goes
// straight into partySets, so sides must not exceed SideNum. Gives null for an unknown number or
// when there is no party.
std::shared_ptr<Data::PartyMember> PartyPanelView::GetPartyMemberForDetail(int duplicateIndex, int sides) const {
    const auto party = GetParty();
    for (int row = 0; party && row < sides; ++row) {
        const Data::Side* side = row == 0 ? party->startingSide() : party->backupSide();
        for (size_t i = 0; side && i < std::min<size_t>(MemberNum, side->memberData.size()); ++i)
            if (partySets[size_t(row)][i] && partySets[size_t(row)][i]->duplicateId() == duplicateIndex) return side->memberData[i];
    }
    return nullptr;
}

// --- Changing it

void PartyPanelView::ArmyChange() {
    const auto party = GetParty();
    if (!party || !partyZenbel || animationQueue.IsPlaying() || !CanChangeSide()) return;
    // The data turns at once, while the panels are redrawn by the callback queued with
    // Change_Start. Code that runs in between already sees the new starting side.
    party->startingSideId = party->backupSideId();
    UIAnimationController& members = GetElement(elements.members).GetAnimationController();
    GetElement(elements.change).PlayAnimation(party->startingSideId == ArmyId::Law ? "Push_In_Law" : "Push_In_Chaos");
    animationQueue.EnqueueAnimationData(&members, {"Change_Start"}, this, [this] { UpdateParty(); });
    animationQueue.EnqueueAnimationData(&members, {"Change_End"}, this);
    partyZenbel->SwitchArmy(party->startingSideId, false);
    OnSideChanged();
}

// Beyond the last party stands the first one. It still comes from the side to which the player went.
void PartyPanelView::PartyChange(int next) {
    // Going back is written as count - 1 steps forward, which is the same modulo count and never
    // makes the index negative. The test for an empty list must stay ahead of the divisions below.
    const int count = int(Global::localData().parties.size()), before = GetPartyIndex(), step = next < before ? count - 1 : 1;
    if (!count || !partyZenbel || animationQueue.IsPlaying()) return;
    // With five parties, going back from 0 gives (-1 + 5) % 5 = 4. If 4 may not be chosen, the
    // step of 4 leads to (4 + 4) % 5 = 3. The tries are limited to count, so the search ends even
    // if no party can be chosen.
    int index = (next + count) % count;
    for (int tries = 0; tries < count && !CanChooseParty(index); ++tries) index = (index + step) % count;
    if (index == before) return;
    // Must precede onChange and the GetParty call below, which are both meant to see the new
    // party.
    SetPartyIndex(index);
    UIAnimationController& members = GetElement(elements.members).GetAnimationController();
    animationQueue.EnqueueAnimationData(&members, {before < next ? "Move_L" : "Move_R"}, this, [this] { UpdateParty(); });
    animationQueue.EnqueueAnimationData(&members, {before < next ? "In_R" : "In_L"}, this);
    if (onChange) onChange();
    partyZenbel->ChangePartyZenbel(before < next ? SlideType::Sub : SlideType::Add, GetParty());
}

void PartyPanelView::OnSwipe(UIEventType type) {
    // The queue is checked here as well as in the two methods below, so that a swipe during an
    // animation makes no sound.
    if (DataUtility::IsQuestTutorial() || animationQueue.IsPlaying()) return;
    if (type == UIEventType::SwipeLeft || type == UIEventType::SwipeRight) {
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_cursormove);
        PartyChange(GetPartyIndex() + (type == UIEventType::SwipeLeft ? 1 : -1));
    } else if ((type == UIEventType::SwipeUp || type == UIEventType::SwipeDown) && CanChangeSide()) {
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_partychange);
        ArmyChange();
    }
}

// A screen that is left before the party was there has nothing to say about it.
void PartyPanelView::OnRelease() {
    // The borrowed panels are let go even if Initialize never ran. The index is saved only after
    // that point, because without Initialize it was never loaded and would overwrite the stored
    // one.
    partySets = {};
    if (!partyZenbel) return;
    SavePartyIndex();
    partyZenbel->Release();
}

}  // namespace Orvane
