/*
 * Draws a party as two rows of small icons taken from the pool of IconSetSceneScript, with a mark
 * for each empty place. Initialize makes the icons, so it must run before ChangePartyMember, which
 * fills them or shows the marks instead. Without names for the change of side the view is static:
 * its rows are relabelled and refilled so that the starting side stands below. Otherwise Law keeps
 * the upper row and PartyMemberBase plays the move.
 */
#include "screens/party_set/PartyMemberIconView.h"

#include "core/MsgId.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane {

// The base gets no places, since Initialize and ChangePartyMember are replaced here and its party
// sets stay unused. It is built first and copies its three names, and only then is animCommand
// moved into `groups`.
PartyMemberIconViewBase::PartyMemberIconViewBase(UISceneBase& scene, int duplicateId, const PartyElement& partyElement,
                                                 PartyAnimCommand animCommand)
    : PartyMemberBase(
          scene, duplicateId,
          {.root = partyElement.root, .nodeLaw = partyElement.nodeUpper, .nodeChaos = partyElement.nodeLower, .places = {}, .viewType = {}},
          {animCommand.sideChangeToLaw, animCommand.sideChangeToChaos, animCommand.priority}),
      parts(partyElement),
      groups(std::move(animCommand)) {}

void PartyMemberIconViewBase::Initialize() {
    IconSetSceneScript* pool = IconSetSceneScript::Find();
    if (!pool || !GetParent()) return;
    const uint32_t sceneId = UIElement::Utility::ParseSceneId(parts.root);
    for (size_t row = 0; row < icons.size(); ++row) {
        SceneObject* container = GetElement(row == 0 ? parts.iconContainerUpper : parts.iconContainerLower).GetSceneObject();
        for (Icon& icon : icons[row]) {
            icon.set = &pool->Duplicate(container, sceneId, -1);
            // The mark takes its index from the key of the icon beside it, so both of a place
            // belong together.
            icon.empty = GetParent()->DuplicateObject(parts.emptyIconBase, UIElement::Utility::ConvertKeyToIndex(icon.set->key));
            if (SceneObject* mark = icon.empty.GetSceneObject(); mark && container) mark->SetParent(container, false);
        }
    }
    GetElement(parts.emptyIconButton, UISceneBase::OriginalObject).SetButtonEnabled(false);
    // A static view has to wait for its party, because the starting side decides the order of its
    // rows.
    if (!IsStatic()) SetRows(ArmyId::Law);
}

void PartyMemberIconViewBase::SetRows(ArmyId upper) const {
    for (auto [node, text, side] :
         {std::tuple{parts.nodeUpper, parts.armyTextUpper, upper}, {parts.nodeLower, parts.armyTextLower, ToOppositeSide(upper)}}) {
        GetElement(node).PlayAnimation(side == ArmyId::Law ? groups.baseSetupToLaw : groups.baseSetupToChaos);
        GetElement(text).SetMessageId(side == ArmyId::Law ? MsgId::UICommonArmyLaw : MsgId::UICommonArmyChaos);
    }
}

void PartyMemberIconViewBase::ChangePartyMember(const Data::Party& party) {
    // If a static view shows a party that Law begins, lawRow is 1: the upper row takes sides[1]
    // and the lower one sides[0]. In all other cases Law is above. SwitchArmy below sets the names
    // of the rows to match.
    const size_t lawRow = IsStatic() && party.startingSideId == ArmyId::Law ? 1 : 0;
    for (size_t row = 0; row < icons.size(); ++row)
        for (size_t i = 0; i < icons[row].size(); ++i)
            SetPartyMemberIcon(icons[row][i], party.sides[row == lawRow ? 0 : 1].GetCharacter(int(i)),
                               row == 0 ? groups.baseSetupToLaw : groups.baseSetupToChaos);
    SwitchArmy(party.startingSideId, {}, true);
}

void PartyMemberIconViewBase::SetPartyMemberIcon(const Icon& icon, std::shared_ptr<Data::Character> unit,
                                                 const std::string& baseSetup) const {
    // A character whose uid is 0 counts as an empty place, just like null.
    const bool isThere = unit && unit->uid;
    icon.empty.SetActive(!isThere);
    if (!isThere) icon.empty.PlayAnimation(baseSetup);
    if (!icon.set) return;
    icon.set->SetActive(isThere);
    if (!isThere) return;
    icon.set->Setup(std::move(unit));
    // The type is remembered in the view, so that icons filled after SetIconDisplayType get it as
    // well.
    icon.set->GetUnitIcon().SetDisplayType(displayType);
}

void PartyMemberIconViewBase::SwitchArmy(ArmyId army, std::function<void()> callback, bool silent) {
    SetActive(true);
    if (IsStatic()) return SetRows(army == ArmyId::Law ? ArmyId::Chaos : ArmyId::Law);
    if (army == ArmyId::Law) GetRoot().PlayAnimation(groups.buttonChangeToLaw);
    if (army == ArmyId::Chaos) GetRoot().PlayAnimation(groups.buttonChangeToChaos);
    PartyMemberBase::SwitchArmy(army, std::move(callback), silent);
}

void PartyMemberIconViewBase::SetIconDisplayType(int type) {
    displayType = type;
    for (const auto& row : icons)
        for (const Icon& icon : row)
            if (icon.set) icon.set->GetUnitIcon().SetDisplayType(type);
}

void PartyMemberIconViewBase::SetIconButtonEnabled(bool isEnabled) {
    for (const auto& row : icons)
        for (const Icon& icon : row)
            if (icon.set) icon.set->GetUnitIcon().SetButtonEnabled(isEnabled);
}

void PartyMemberIconViewBase::OnRelease() {
    // With the icons forgotten, a late call to set their type or buttons finds nothing to do.
    icons = {};
    PartyMemberBase::OnRelease();
}

}  // namespace Orvane
