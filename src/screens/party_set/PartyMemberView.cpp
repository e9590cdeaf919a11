/*
 * Shows the members and Zenbels of a party and moves them when the side or the party changes.
 * PartyMemberBase fills one party set for each place and plays the change of side;
 * PartyMemberControllerBase holds two such views and slides the spare one in; PartyZenbelBase has
 * a single view, which leaves and returns with new data. Index 0 means Law and 1 Chaos. Initialize
 * must run before members are shown. While members move, `change` holds a lock of the
 * EventSystemController, which the end of the animation or OnRelease lets go.
 */
#include "screens/party_set/PartyMemberView.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/StringUtility.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

// The one in front is drawn last.
static void PutInFront(const UIElementObject& front, const UIElementObject& behind) {
    if (SceneObject* object = behind.GetSceneObject()) object->SetSiblingIndex(0);
    // INT_MAX stands for the last place, so the number of siblings need not be known.
    if (SceneObject* object = front.GetSceneObject()) object->SetSiblingIndex(INT_MAX);
}

// --- The members

PartyMemberBase::PartyMemberBase(UISceneBase& scene, int duplicateId, const Element& element, AnimCommand animCommand)
    : UIPartsBase(scene, element.root, duplicateId), element(element), animCommand(std::move(animCommand)) {
    // The original is part of the scene already; any other view needs its copy of the root before
    // its elements can be used.
    if (duplicateId != UISceneBase::OriginalObject) scene.DuplicateObject(element.root, duplicateId);
}

void PartyMemberBase::Initialize() {
    constexpr int DuplicateIdOffset = 100;
    auto* scene = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet);
    // Without a ready scene the places stay null, and the other methods pass over them.
    if (!scene || !scene->IsInitialized()) return;
    // Each view has a range of 100 ids, so those of two views do not meet. For view 1, the third
    // place of Chaos gets 1 * 100 + 1 * 4 + 2 = 106.
    for (int side = 0; side < SideNum; ++side)
        for (int i = 0; i < MemberNum; ++i)
            partySets[size_t(side)][size_t(i)] = scene->Duplicate(duplicateIndex * DuplicateIdOffset + side * MemberNum + i,
                                                                  GetElement(element.places[size_t(side)][size_t(i)]), element.viewType);
}

void PartyMemberBase::ChangePartyMember(const Data::Party& party) {
    for (size_t side = 0; side < partySets.size(); ++side)
        for (size_t i = 0; i < std::min<size_t>(MemberNum, party.sides[side].memberData.size()); ++i)
            if (partySets[side][i]) partySets[side][i]->SetupPartyMember(*party.sides[side].memberData[i]);
    // A new party appears with its starting side already in front, so the change is silent and
    // needs no callback.
    SwitchArmy(party.startingSideId, {}, true);
}

// Any army but Law and Chaos is ignored, and then the callback is not called either.
void PartyMemberBase::SwitchArmy(ArmyId army, std::function<void()> callback, bool silent) {
    if (army != ArmyId::Law && army != ArmyId::Chaos) return;
    currentSide = army;
    const size_t front = army == ArmyId::Law ? 0 : 1;
    const std::string& group = front == 0 ? animCommand.sideChangeToLaw : animCommand.sideChangeToChaos;
    // The side that goes behind is shaded at once, while the one that comes forward loses its
    // shade only on arrival. On a change to Law, shades[1] goes on now and shades[0] goes off in
    // `arrive`.
    GetElement(element.shades[1 - front]).SetActive(true);
    auto arrive = [this, front, callback = std::move(callback)] {
        GetElement(element.shades[front]).SetActive(false);
        if (callback) callback();
    };
    // Nothing is left to wait for here, so no lock is taken, and the order and the callback follow
    // directly.
    if (silent) {
        GetRoot().PlayAnimation(group);
        GetRoot().GetAnimationController().Skip();
        ChangePriority();
        return arrive();
    }
    change = EventSystemController::Instance().Lock("PartyMember");
    // The order of drawing changes when this animation ends, which need not be the moment at which
    // the move itself ends.
    GetRoot().PlayAnimation(animCommand.priority, this, [this] { ChangePriority(); });
    GetRoot().PlayAnimation(group, this, [this, arrive = std::move(arrive)] {
        // The lock goes before the callback runs, so that the callback can start another move with
        // a lock of its own.
        change = nullptr;
        arrive();
    });
}

void PartyMemberBase::ChangePriority() const {
    const bool isLaw = currentSide == ArmyId::Law;
    PutInFront(GetElement(isLaw ? element.nodeLaw : element.nodeChaos), GetElement(isLaw ? element.nodeChaos : element.nodeLaw));
}

// Gives the place within a row and not the side: both 102 and 106 give 2. An unknown id gives 0,
// the same as the first place.
int PartyMemberBase::GetPartyMemberIndexFromDuplicateId(int duplicateId) const {
    for (const auto& side : partySets)
        for (size_t i = 0; i < side.size(); ++i)
            if (side[i] && side[i]->duplicateId() == duplicateId) return int(i);
    return 0;
}

void PartyMemberBase::OnRelease() {
    partySets = {};
    // A view released in the middle of a move must not leave the lock behind.
    change = nullptr;
}

// --- One party after the other

void PartyMemberControllerBase::Initialize() {
    constexpr int Spare = 1;
    currentParty = CreateMember(UISceneBase::OriginalObject);
    spareParty = CreateMember(Spare);  // a copy of what is still empty
    // The party sets come in only after the copy is made; otherwise the spare would carry copies
    // of those of the original.
    currentParty->Initialize();
    spareParty->Initialize();
    spareParty->SetActive(false);
}

// For Add the next party waits on the right and everything moves left; otherwise it waits on the
// left and everything moves right.
void PartyMemberControllerBase::ChangeParty(SlideType type, const Data::Party& nextParty, std::function<void()> endCallback) {
    const bool isAdd = type == SlideType::Add;
    spareParty->SetActive(true);
    spareParty->GetRoot().SetParent(isAdd ? element.nodePosRight : element.nodePosLeft, false);
    // After an earlier change the current view still hangs at the side it came from, so it has to
    // be put into the centre before the next move.
    currentParty->GetRoot().SetParent(element.nodePosCenter, false);
    // Filled before the animation starts, so that the new party slides in complete.
    spareParty->ChangePartyMember(nextParty);
    change = EventSystemController::Instance().Lock("PartyMember");
    GetRoot().PlayAnimation(isAdd ? "Move_L" : "Move_R", this, [this, endCallback = std::move(endCallback)] {
        change = nullptr;
        currentParty->SetActive(false);
        // The swap comes before the callback, which thus finds the new party as currentParty. The
        // old view becomes the spare for the next change.
        std::swap(currentParty, spareParty);
        if (endCallback) endCallback();
    });
}

void PartyMemberControllerBase::OnRelease() {
    change = nullptr;
    // Both are still null if the controller is released before Initialize.
    if (currentParty) currentParty->Release();
    if (spareParty) spareParty->Release();
}

// --- Their Zenbel

PartyZenbelBase::PartyZenbelBase(UISceneBase& scene, uint32_t sceneId, const Element& element, AnimCommand animCommand)
    : UIPartsBase(scene, element.root), element(element), animCommand(std::move(animCommand)) {
    for (uint64_t name : {element.nameLaw, element.nameChaos}) GetElement(name).SetText("");
    // The pool may come before or after the first party. SetZenbelData keeps the Zenbels in
    // `zenbels` and both ways end in ShowIcons, so whichever is later fills the icons.
    IconSetSceneScript::Load(this, [this, sceneId](IconSetSceneScript& pool) {
        // `this->element` is the member; the constructor's parameter of the same name may be gone
        // by the time this runs.
        const std::array places{GetElement(this->element.zenbelPosLaw), GetElement(this->element.zenbelPosChaos)};
        for (size_t side = 0; side < places.size(); ++side) {
            IconSet& icon = pool.Duplicate(places[side].GetSceneObject(), sceneId, -1);
            FitInto(places[side], icon.node);
            icons[side] = &icon.GetItemIcon();
            icons[side]->onClick.Add(this, [this](UIEvent& event) { onClickIcon(event); });
        }
        ShowIcons();
    });
}

void PartyZenbelBase::ShowIcons() {
    for (size_t side = 0; side < icons.size(); ++side)
        if (icons[side]) icons[side]->Setup(zenbels[side]);
}

// Null leaves everything as it is. A side without a Zenbel gets an empty name.
void PartyZenbelBase::SetZenbelData(const Data::Party* party) {
    if (!party) return;
    for (size_t side = 0; side < zenbels.size(); ++side) {
        zenbels[side] = party->sides[side].zenbel;
        const std::string name = zenbels[side] ? zenbels[side]->name() : "";
        GetElement(side == 0 ? element.nameLaw : element.nameChaos).SetText(StringSurrogateUtility::ToNameLine(name));
    }
    ShowIcons();
    SwitchArmy(party->startingSideId, true);
}

void PartyZenbelBase::SwitchArmy(ArmyId army, bool silent) {
    if (army != ArmyId::Law && army != ArmyId::Chaos) return;
    GetRoot().PlayAnimation(army == ArmyId::Law ? animCommand.sideChangeToLaw : animCommand.sideChangeToChaos);
    // Must be set before ChangePriority runs, which reads it to decide who stands in front.
    currentSide = army;
    if (!silent) return GetRoot().PlayAnimation(animCommand.priority, this, [this] { ChangePriority(); });
    GetRoot().GetAnimationController().Skip();
    ChangePriority();
}

void PartyZenbelBase::ChangePriority() {
    const bool isLaw = currentSide == ArmyId::Law;
    PutInFront(GetElement(isLaw ? element.nodeLaw : element.nodeChaos), GetElement(isLaw ? element.nodeChaos : element.nodeLaw));
}

// The old Zenbels move off first, the data is exchanged when that animation ends, and a second
// animation brings the new ones in. The callback shares ownership of nextParty, so the party lives
// until then. If it is null, the old Zenbels come back.
void PartyZenbelBase::ChangePartyZenbel(SlideType type, std::shared_ptr<Data::Party> nextParty) {
    const bool isAdd = type == SlideType::Add;
    GetRoot().PlayAnimation(isAdd ? animCommand.partyChangeToLeft : animCommand.partyChangeToRight, this,
                            [this, isAdd, nextParty = std::move(nextParty)] {
                                SetZenbelData(nextParty.get());
                                GetRoot().PlayAnimation(isAdd ? animCommand.partyChangeEndToLeft : animCommand.partyChangeEndToRight);
                            });
}

}  // namespace Orvane
