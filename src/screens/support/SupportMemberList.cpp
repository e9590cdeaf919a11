/*
 * Gathers the helpers for the selected quest and draws one row for each that is shown.
 * SetupSupportUserList sorts them by element into supportMemberDict, and ChangeSupportMemberData
 * hands one of these groups to the base list. A SupportMemberSet draws its entry in Apply and
 * keeps there the verdict on the quest's rules, which Update later joins with the side and the
 * verdict on the party, both stored by UpdateParty, to switch the row's button. Apply must
 * therefore have run for the entry shown before its button is judged. Presses go back through
 * OnPanelEvent or the unit's icon to onPress.
 */
#include "screens/support/SupportMemberList.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "net/records/Player.h"
#include "scenes/FriendSelect.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/quest/QuestRules.h"
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "tables/System.h"
#include "tables/UISprite.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::FriendSelect;
using Data::SupportCharacter;

// The elements of one symbol slot in a row, so that ShowSymbol can serve the weapon and the soul
// with the same code. The ground shows emptyTexture while the slot holds no symbol.
struct SymbolIcon {
    uint64_t button, ground, symbol, level, drop, morvaScore, morvaBattle;
    uint32_t emptyTexture;
};
static constexpr SymbolIcon WeaponIcon{
    Btn_FriendPanelSet_Weapon, SAtlas_Weapon_Ground,  SAtlas_Weapon_Symbol,   TxtLabel_Weapon_Level,
    Node_Marks_Drop,           Node_Marks_MorvaScore, Node_Marks_MorvaBattle, TEXTURE::FriendSelectWeaponBGNone},
    SoulIcon{Btn_FriendPanelSet_Soul, SAtlas_Soul_Ground,      SAtlas_Soul_Symbol,       TxtLabel_Soul_Level,
             Node_Marks_Drop_1,       Node_Marks_MorvaScore_1, Node_Marks_MorvaBattle_1, TEXTURE::FriendSelectSoulBGNone};

// Clicks, toggles and the usable state of the tabs are all set by loops over this table.
// SetupSupportUserList also drops each group whose element is missing here.
static constexpr std::pair<Element, uint64_t> Tabs[] = {{Element::Fire, Tog_Tabs_Fire},
                                                        {Element::Water, Tog_Tabs_Water},
                                                        {Element::Air, Tog_Tabs_Air},
                                                        {Element::Earth, Tog_Tabs_Earth},
                                                        {Element::All, Tog_Tabs_All}};

// Row 2 has the number 0x8002. Initialize and InitializedPanel must reckon it alike, or the click
// of the icon finds nothing to attach to.
constexpr int FirstIcon = 0x8000;  // of the rows, which come later than the icons that the pool numbers by itself

// Looked up anew at each call and not kept, so the answer follows the quest that is selected at
// that moment.
static const QUEST& SelectedQuest() { return RowOrEmpty(Accessor::Quest, Global::localData().temporary->currentSelectedQuestId()); }

// An invalid helper counts like none. If GetPartyStrength(true) gives 9000 and the helper with
// both symbols is worth 2500, the result is 11500.
uint32_t GetStrengthWith(const Data::Party& party, const SupportCharacter* support) {
    if (!support || !support->isValid()) return party.GetPartyStrength(false);
    const Data::PartyMember& helper = *support->memberData;
    return party.GetPartyStrength(true) +
           DataUtility::GetStrengthFromCharacter(helper.character.get(), helper.weaponSymbol.get(), helper.soulSymbol.get());
}

// --- One of them

void SupportMemberSet::Initialize(UISceneBase& parent, int duplicateIndex) {
    // Both are set before the early return: a row that gets no icon can still show its texts and
    // symbols, and ShowIcon then does nothing.
    screen = &parent;
    copy = duplicateIndex;
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    SceneObject* place = parent.GetObject(Node_FriendPanelSet_IconPosition, copy);
    if (!icons || !place) return;
    constexpr float IconSize = 120;
    IconSet& icon = icons->Duplicate(place, SceneId, FirstIcon + copy);
    // Fits the icon to the height of its place: a height of 90 gives 90 / 120 = 0.75, used for
    // width and height alike.
    const float scale = place->GetRect().height / IconSize;
    icon.node.SetLocalScale({scale, scale, 1});
    unitIcon = &icon.GetUnitIcon();
    unitIcon->isVisibleLockIcon = false;
}

// The verdict comes before the drawing, because ShowIcon reads it for its caution. Without a valid
// helper the row stays as it was, the earlier verdict included.
void SupportMemberSet::Apply(const SupportMemberData& data) {
    if (!screen || !data.supportCharacter || !data.supportCharacter->isValid()) return;
    const SupportCharacter& support = *data.supportCharacter;
    const Data::Character& unit = *support.memberData->character;
    const auto party = Global::localData().currentParty();
    const QUEST& quest = SelectedQuest();
    // Two things are asked: the unit itself must fit the quest's rule, and the party together with
    // this helper must be strong enough. A required strength of 0 asks for nothing; with another
    // value the test fails when there is no current party.
    isRuleConditionPassed =
        QuestUtility::IsRuleConditionPassed(&unit, quest.uid) &&
        (quest.requiredStrengthValue == 0 || (party && GetStrengthWith(*party, &support) > quest.requiredStrengthValue));

    const std::string secondName = MessageUtility::GetCharacterAnotherName(unit.uid);
    Get(Txt_CharacterSet_SecondName).SetActive(!secondName.empty());
    Get(Txt_CharacterSet_SecondName).SetText(secondName);
    Get(Txt_CharacterSet_Name).SetText(unit.name());
    ShowUser(data);
    ShowSymbol(WeaponIcon, support.memberData->weaponSymbol.get());
    ShowSymbol(SoulIcon, support.memberData->soulSymbol.get());
    ShowIcon(support);
}

// The caution tells only of this helper's own verdict. The side and the verdict on the rest of the
// party change the button but not the icon, so a row can be out of use without a caution.
void SupportMemberSet::ShowIcon(const SupportCharacter& support) {
    if (!unitIcon) return;
    unitIcon->Setup(support.memberData->character);
    unitIcon->SetDisplayType(int(UnitIcon::StatusText::Level));
    unitIcon->SetCautionText(isRuleConditionPassed ? UnitIcon::CautionText::None : UnitIcon::CautionText::DisableBattle);
    unitIcon->SetSpecialIcon();
}

// What only those have whom somebody lends.
void SupportMemberSet::ShowUser(const SupportMemberData& data) const {
    const Data::Character& unit = *data.supportCharacter->memberData->character;
    const NwoSupportUser* user = data.user.get();
    Get(Node_CharacterSet_NpcSet).SetActive(!user);
    Get(Node_CharacterSet_FriendSet).SetActive(user);
    Get(Btn_uiquestfriend01_FriendPanelSet).PlayAnimation(user ? "Friend_Panel" : "NPC_Panel");
    // The count is tested before it falls: a potential of 2 gives 2 > 0, 1 > 0, 0 > 0 and -1 > 0,
    // which lights the first two. The quest's own helpers start from 0 and show no star.
    int stars = user ? unit.potential : 0;
    for (uint64_t star : {Img_Stars_Potential1, Img_Stars_Potential2, Img_Stars_Potential3, Img_Stars_Potential4})
        Get(star).SetActive(stars-- > 0);
    const bool hasBonus = user && unit.destinyBonus.isEnabled, isMost = unit.destinyBonusLevel == Data::CharacterDestinyBonus::LevelMax();
    Get(Node_CharacterSet_DestinyBonus).SetActive(hasBonus);
    // One of these two labels is always active and the other is not, so the highest level is told
    // without its number.
    Get(TxtLabel_DestinyBonus_Most).SetActive(isMost);
    Get(TxtLabel_DestinyBonus_Level).SetActive(!isMost);
    Get(TxtLabel_DestinyBonus_Level).SetNumberToText(unit.destinyBonusLevel);
    // What follows reads the lender, whom the quest's own helpers do not have.
    if (!user) return;
    Get(Txt_FriendSet_PlayerName).SetText(StringSurrogateUtility::ToNameLine(user->name));
    Get(TxtLabel_FriendSet_PlayerRank).SetMessageId(MsgId::FriendSelectUiQuestFriend01FriendRank, {{"Rank", user->rank}});
    Get(SAtlas_FriendSet_Follow).ChangeAtlasSprite(UI::Utility::GetFriendStateSpriteName(user->follow_state));
}

// Draws one slot. As a row is used for one entry after another, an empty slot must also take back
// what the last symbol left: its picture, its level, the marks and the ground.
void SupportMemberSet::ShowSymbol(const SymbolIcon& icon, const Data::Symbol* symbol) const {
    for (uint64_t part : {icon.symbol, icon.level}) Get(part).SetActive(symbol);
    // An empty slot gets default values here, but they cannot light a mark, since each mark below
    // also asks for a symbol.
    const auto visible = symbol ? SymbolUtility::GetBonusIconVisible(symbol->uid) : SymbolUtility::BonusIconVisible();
    const bool isActive = symbol && SymbolUtility::IsActiveLimitedAbility(symbol->uid);
    const bool raisesDrops = isActive && SymbolUtility::IsEventGainRateBoost(symbol->uid);
    Get(icon.drop).SetActive(raisesDrops && visible.drop);
    // The drop mark goes before the score mark. A symbol that raises both does not show the score,
    // even if visible.drop keeps the drop mark hidden.
    Get(icon.morvaScore).SetActive(isActive && !raisesDrops && SymbolUtility::IsRaidScoreGainRateBoost(symbol->uid) && visible.raidScore);
    Get(icon.morvaBattle).SetActive(symbol && symbol->status.hasMorvaBonus && visible.morvaBonus);
    Get(icon.ground)
        .ChangeAtlasSprite(symbol ? UI::Utility::GetSymbolBackGroundName(symbol) : UI::Utility::GetTextureSpriteName(icon.emptyTexture));
    if (!symbol) return;
    Get(icon.symbol).ChangeAtlasSprite(symbol->iconSpriteName());
    Get(icon.level).SetMessageId(MsgId::FriendSelectUiQuestFriend01CharaLv, {{"Level", symbol->level}});
    Get(icon.button).PlayAnimation("On");
}

// Called again and again by Update, apart from the drawing, so that a change of party reaches the
// button without a new Apply. An entry without a helper leaves the button alone.
void SupportMemberSet::UpdateButtonInteractable(const SupportMemberData& data, ArmyId side, bool isRuleConditionPassedParty) {
    if (!screen || !data.supportCharacter) return;
    const ArmyId army = data.supportCharacter->armyId;
    // A neutral helper fits either side, another one only its own. If the party's side is Law,
    // helpers of Law and neutral ones pass this part, and both verdicts must still hold.
    const bool isInteractable = (army == ArmyId::Neutral || army == side) && isRuleConditionPassed && isRuleConditionPassedParty;
    const UIElementObject button = Get(Btn_uiquestfriend01_FriendPanelSet);
    // Compared first, so that the button is touched only when its state really changes and not at
    // each Update.
    if (button.GetButton() && button.GetButton()->IsInteractable() != isInteractable) button.SetButtonInteractableEx(isInteractable);
}

// --- All of them

SupportMemberList::SupportMemberList(UISceneBase& scene, std::function<void(std::shared_ptr<SupportCharacter>)> onPress)
    : ReusingListBase(scene, VLayout_Viewport_uiquestfriend01, Btn_uiquestfriend01_FriendPanelSet), onPress(std::move(onPress)) {
    for (const auto& [element, tab] : Tabs) OnClick(tab, [this, element] { ChangeSupportMemberData(element); });
}

void SupportMemberList::InitializedPanel(int panel) {
    // The three buttons of a row share one handler, which tells them apart by uniqueId and finds
    // the entry by the duplicate index.
    for (uint64_t button : {Btn_uiquestfriend01_FriendPanelSet, Btn_FriendPanelSet_Weapon, Btn_FriendPanelSet_Soul})
        GetParent()->eventDistributor.AddListenerByDuplicateIndex(button, panel, [this](UIEvent& event) { OnPanelEvent(event); });
    // The face is held for its details; otherwise it belongs to the panel.
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    // This finds the icon only if Initialize has made it for the same row before. The entry is
    // asked for at the press and not here, because the row may show somebody else by then.
    if (IconSet* icon = icons ? icons->FindIcon(SceneId, FirstIcon + panel) : nullptr)
        icon->GetUnitIcon().onClick.Add(this, [this, panel](UIEvent&) { onPress(GetData(panel).supportCharacter); });
}

// A short press on one of the three buttons chooses the helper. A long one opens the details of a
// symbol, and on the panel itself does nothing.
void SupportMemberList::OnPanelEvent(const UIEvent& event) {
    const auto support = GetData(event.index).supportCharacter;
    if (!support || !support->isValid()) return;
    if (event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn) return onPress(support);
    if (event.eventType != UIEventType::PressLong || event.uniqueId == Btn_uiquestfriend01_FriendPanelSet) return;
    const auto symbol = event.uniqueId == Btn_FriendPanelSet_Weapon ? support->memberData->weaponSymbol : support->memberData->soulSymbol;
    // Details open only over a screen that implements IUsingDetail. It is given the opening as a
    // callback and hears through ClosedDetail when the details return. The callback holds the
    // symbol itself, so the symbol stays alive even if the list is filled anew meanwhile.
    auto* host = dynamic_cast<IUsingDetail*>(GetParent());
    if (!symbol || !host) return;
    host->RequestOpenDetail([symbol, host, screen = GetParent()] {
        SymbolPossessionDetailSceneScript::Open(symbol, screen, {.onReturn = [host] { host->ClosedDetail(); }});
    });
}

// Begins from nothing each time. The quest's own helpers are offered first and so stand before the
// lent ones in each group.
void SupportMemberList::SetupSupportUserList(const List<NwoSupportUser>& users) {
    supportMemberDict.clear();
    auto offer = [this](std::shared_ptr<SupportCharacter> support, std::shared_ptr<const NwoSupportUser> user) {
        // The element is read before the support is moved away, since C++17 evaluates the object
        // of a member call before its arguments. Letting in only valid helpers is what allows the
        // drawing to read their member and character.
        if (support->isValid()) supportMemberDict[support->element].push_back({std::move(support), std::move(user)});
    };
    for (uint32_t npc : SelectedQuest().npcIdList) {
        // A 0 in the quest's list names nobody.
        if (npc == 0) continue;
        auto member = std::make_shared<Data::PartyMember>();
        auto support = std::make_shared<SupportCharacter>();
        member->ApplyQuestNPCCharacter(npc);
        support->SetForNpc(npc, std::move(member));
        offer(std::move(support), nullptr);
    }
    for (const NwoSupportUser& source : users) {
        // One copy of the lender is shared by all the entries made from it, so they do not depend
        // on the list that was passed in. A player who lends three units gives three entries.
        const auto user = std::make_shared<const NwoSupportUser>(source);
        for (const NwoSupportCharacter& lent : user->support_character_list) {
            auto member = std::make_shared<Data::PartyMember>();
            auto support = std::make_shared<SupportCharacter>();
            member->ApplyNwoSupportCharacter(lent, user->name);
            // The element comes from the lender's record and decides the tab; the unit itself is
            // not asked for it.
            support->SetForOtherPlayer(user->profile_id, Element(lent.element), std::move(member));
            offer(std::move(support), user);
        }
    }
    // Must come before the tabs and the first choice. A group without a tab could otherwise be
    // opened with no tab lit, or keep the notice of an empty list hidden.
    std::erase_if(supportMemberDict,
                  [](const auto& group) { return std::ranges::count(Tabs, group.first, &std::pair<Element, uint64_t>::first) == 0; });
    UpdateElementTab();
    // The tab for all goes first if it has a group, or if there is no group at all, which then
    // shows an empty list. Otherwise the lowest element in the order of the map is opened.
    const bool hasAll = supportMemberDict.empty() || supportMemberDict.contains(Element::All);
    ChangeSupportMemberData(hasAll ? Element::All : supportMemberDict.begin()->first);
    GetElement(Txt_SupportSet_NoContent).SetActive(supportMemberDict.empty());
}

// Serves both the first choice and a click on a tab, hence the silent toggles. An element without
// a group gives an empty list.
void SupportMemberList::ChangeSupportMemberData(Element element) {
    currentElement = element;
    for (const auto& [one, tab] : Tabs) GetElement(tab).ToggleSilently(one == element);
    const auto group = supportMemberDict.find(element);
    Apply(group != supportMemberDict.end() ? group->second : std::vector<SupportMemberData>(), true);
}

// The elements that the quest's rule admits: those of its first condition that names any.
static bool IsMatchQuestRuleConditionElement(Element element) {
    const MATCHCONDITION* rule = Accessor::MatchCondition.Find(SelectedQuest().ruleCondition);
    // The tab for all is never shut by a rule. A quest without a condition, or with one that has
    // no row, shuts none of the others.
    if (element == Element::All || SelectedQuest().ruleCondition == 0 || !rule) return true;
    // A multiple rule holds the ids of further conditions. The search ends at the first that
    // concerns elements or at a 0, whichever comes first. If only 9 concerns elements, {7, 9, 0}
    // passes over 7 and judges by 9, while {7, 0, 9} stops at the 0 and admits each element.
    if (rule->category == ENUMERATION::MatchCategoryMultiple) {
        const auto& parts = rule->conditions;
        const auto part = std::ranges::find_if(parts, [](uint32_t id) {
            return id == 0 || RowOrEmpty(Accessor::MatchCondition, id).category == ENUMERATION::MatchCategoryElement;
        });
        if (part == parts.end() || *part == 0) return true;
        rule = Accessor::MatchCondition.Find(*part);
    }
    // A condition of another category shuts no tab. One of elements has two places, and a match in
    // either is enough.
    return rule->category != ENUMERATION::MatchCategoryElement || rule->conditions[0] == uint32_t(element) ||
           rule->conditions[1] == uint32_t(element);
}

// A tab needs both a helper and the rule's consent: if the rule names only Water, Fire stays shut
// however many helpers it has.
void SupportMemberList::UpdateElementTab() const {
    for (const auto& [element, tab] : Tabs)
        GetElement(tab).SetToggleInteractable(supportMemberDict.contains(element) && IsMatchQuestRuleConditionElement(element));
}

// The side and the verdict reach the buttons at the next Update. The rows' own verdicts depend on
// the party only through the required strength, so only a quest that has one needs them reached
// again.
void SupportMemberList::UpdateParty(const Data::Party& party, bool isRuleConditionPassedIgnoreSupport) {
    currentSide = party.startingSideId;
    isRuleConditionPassedParty = isRuleConditionPassedIgnoreSupport;
    if (SelectedQuest().requiredStrengthValue != 0) Reapplication();
}

void SupportMemberList::Update(float) {
    for (int i = 0; i < int(panels.size()); ++i)
        panels[size_t(i)].UpdateButtonInteractable(GetData(i), currentSide, isRuleConditionPassedParty);
}

}  // namespace Orvane
