/*
 * Fills the settings panel's lists, connects its buttons to the viewer and prints what is set as a
 * summary. The constructor connects the controls once; Show later gathers the actors on the field,
 * and the actor lists offer names whose positions are indices into that same vector. Apply reads
 * the inputs when it is pressed and writes to the viewer's actor handler, target selector or
 * branch overwriter, and Reset takes the values back there. The settings live in those objects, so
 * the summary is rebuilt from them after each such press. The stage list has no such buttons and
 * acts as soon as its choice changes.
 */
#include "debug/viewer/BattleActorViewerUISetting.h"

#include "assets/BattleResources.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CutIns.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/graphics/FieldProxy.h"
#include "debug/DebugWidgets.h"
#include "debug/viewer/BattleActorViewer.h"
#include "engine/EnumNames.h"
#include "scenes/BattleActorViewer.h"
#include "tables/Battle.h"
#include "ui/element/UISceneBase.h"

namespace Orvane::Battle::Graphic {

using namespace UIElement::BattleActorViewer;

namespace {

// Show gives these three lists the same names in the same order, so GetActor can look up a choice
// from any of them in the one actors vector.
constexpr uint64_t ActorLists[] = {Img_setting_targetDropdown, Img_setting_singleScapegoatDropdown, Img_setting_teamScapegoatDropdown};
// The position in Rare and Broken is the part number handed to the handler, so both arrays must
// keep the same length and order.
constexpr uint64_t Rare[] = {Tog_setting_rarityByPart0, Tog_setting_rarityByPart1, Tog_setting_rarityByPart2};
constexpr uint64_t Broken[] = {Tog_setting_brokenByPart0, Tog_setting_brokenByPart1, Tog_setting_brokenByPart2};

template <class Names>
void Offer(Dropdown& dropdown, const Names& names) {
    dropdown.options.assign(names.begin(), names.end());
    dropdown.SetValueSilently(0);
}

}  // namespace

BattleActorViewerUISetting::BattleActorViewerUISetting(UISceneBase& screen, BattleActorViewer& viewer) : screen(screen), viewer(viewer) {
    ListenToActorSettings();
    ListenToScapegoats();
    ListenToBranches();
    ListenToFields();
    screen.OnClick(Btn_setting_HideSetting, [this] { Hide(); });
}

void BattleActorViewerUISetting::Show() {
    isShown = true;
    // A name is added only when AddOnce has taken the actor, which keeps names and actors at equal
    // indices. A name without its actor would shift every later choice onto somebody else.
    actors.clear();
    std::vector<std::string> names;
    for (TeamId teamId : {TeamId::Player, TeamId::Enemy})
        for (const auto& actor : viewer.direction().actorContainer->GetActorsOnField(teamId))
            if (AddOnce(actors, actor.Get())) names.push_back(ActorParameterHandler::NameOf(*actor));
    for (uint64_t list : ActorLists) Offer(GetDropdown(list), names);
    // The option's text is the field's asset name, so its position among the options becomes the
    // value: a name that stands third gives 2. Without a field the choice stays as it was.
    if (Dropdown& fields = GetDropdown(Img_setting_fieldDropdown); viewer.direction().field)
        fields.SetValueSilently(int(std::ranges::find(fields.options, viewer.direction().field->assetName) - fields.options.begin()));
    UpdateText();
    for (uint64_t element : {Node_canvasRoot_setting, Txt_canvasRoot_Summary}) screen.GetElement(element).SetActive(true);
}

void BattleActorViewerUISetting::Hide() {
    isShown = false;
    for (uint64_t element : {Node_canvasRoot_setting, Txt_canvasRoot_Summary}) screen.GetElement(element).SetActive(false);
    // Called last, so that whoever listens finds isShown already false and the panel switched off.
    if (onHidden) onHidden();
}

// --- Its controls

Dropdown& BattleActorViewerUISetting::GetDropdown(uint64_t element) const { return *screen.GetElement(element).GetComponent<Dropdown>(); }
bool BattleActorViewerUISetting::IsOn(uint64_t element) const { return screen.GetElement(element).GetToggle()->IsOn(); }

// The option's index is cast straight to the enum, so this suits only lists whose options follow
// the enum's values from 0 without gaps.
template <class Enum>
Enum BattleActorViewerUISetting::GetChoice(uint64_t element) const {
    return Enum(GetDropdown(element).GetValue());
}

int32_t BattleActorViewerUISetting::GetNumber(uint64_t element) const {
    return ParseNumber<int32_t>(screen.GetElement(element).GetComponent<InputField>()->GetText()).value_or(0);
}

BattleActor* BattleActorViewerUISetting::GetActor(uint64_t element) const {
    // A negative value becomes a huge size_t and fails the same bounds check as one past the end.
    // Before the first Show the vector is empty, so the result is null.
    const auto index = size_t(GetDropdown(element).GetValue());
    return index < actors.size() ? actors[index].Get() : nullptr;
}

void BattleActorViewerUISetting::Listen(uint64_t button, std::function<void()> action) {
    // The text is refreshed after the action, so it shows the new state; this happens even if the
    // action found no actor and changed nothing.
    screen.OnClick(button, [this, action = std::move(action)] {
        action();
        UpdateText();
    });
}

// --- On single actors

void BattleActorViewerUISetting::ListenToActorSettings() {
    ActorParameterHandler& handler = viewer.actorHandler;
    // Joins an Apply button, which acts on the actor chosen at the time of the press, with a Reset
    // button, which calls the handler without naming an actor. The button actions outlive this
    // function: set and takeBack are copied into them, while handler may be held by reference
    // because it is the viewer's member and not a local.
    const auto listen = [&](uint64_t apply, uint64_t reset, auto set, void (ActorParameterHandler::*takeBack)()) {
        Listen(apply, [this, set] {
            if (BattleActor* actor = GetActor(Img_setting_targetDropdown)) set(*actor);
        });
        Listen(reset, [&handler, takeBack] { (handler.*takeBack)(); });
    };
    // first(n) keeps entries 0 to n - 1, so MaxPlusOne itself is not offered and the remaining
    // indices can go through GetChoice.
    Offer(GetDropdown(Img_setting_badConditionDropdown), NamesOf<BadConditionType>().first(size_t(BadConditionType::MaxPlusOne)));
    listen(
        Btn_setting_ApplyBadCondition, Btn_setting_ResetBadCondition,
        [&, this](BattleActor& actor) { handler.SetBadCondition(actor, GetChoice<BadConditionType>(Img_setting_badConditionDropdown)); },
        &ActorParameterHandler::ResetBadCondition);
    Offer(GetDropdown(Img_setting_statusEffectDropdown), NamesOf<ActorStatusEffect::Type>().first(size_t(ActorStatusEffect::Type::Max)));
    listen(
        Btn_setting_ApplyStatusEffect, Btn_setting_ResetStatusEffect,
        [&, this](BattleActor& actor) {
            handler.SetStatusEffect(actor, GetChoice<ActorStatusEffect::Type>(Img_setting_statusEffectDropdown));
        },
        &ActorParameterHandler::ResetStatusEffect);
    listen(
        Btn_setting_ApplyDirectionPattern, Btn_setting_ResetDirectionPattern,
        [&, this](BattleActor& actor) { handler.SetDirectionPattern(actor, GetNumber(Img_setting_directionPattern)); },
        &ActorParameterHandler::ResetDirectionPattern);
    listen(
        Btn_setting_ApplySkillDirectionPattern, Btn_setting_ResetSkillDirectionPattern,
        [&, this](BattleActor& actor) { handler.SetSkillDirectionPattern(actor, GetNumber(Img_setting_skillDirectionPattern)); },
        &ActorParameterHandler::ResetSkillDirectionPattern);
    listen(
        Btn_setting_ApplyMorvaPartRarity, Btn_setting_ResetMorvaPartRarity,
        [&, this](BattleActor& actor) {
            // Every part is written on each Apply, also those whose toggles were not touched.
            for (size_t part = 0; part < std::size(Rare); ++part)
                handler.SetMorvaPartVisible(actor, int(part), IsOn(Rare[part]), IsOn(Broken[part]));
        },
        &ActorParameterHandler::ResetMorvaPartVisible);

    // Those that last need no times.
    Dropdown& effects = GetDropdown(Img_setting_commonEffectDropdown);
    Offer(effects, NamesOf<CommonEffectType>().first(size_t(CommonEffectType::Num)));
    effects.onValueChanged.Add(this, [this](int type) {
        const auto* resource = viewer.direction().effect->GetCommonEffectResource();
        const bool lasts =
            resource && IsValid(CommonEffectType(type)) && resource->GetEffectResource(CommonEffectType(type)).loop.isEnabled;
        // Only the colour changes: Apply still reads both fields and passes them on. A missing
        // resource or an invalid type counts as not lasting and leaves the fields white.
        for (uint64_t field : {Img_setting_commonEffectPlayCount, Img_setting_commonEffectPlaySecond})
            screen.GetElement(field).SetColor(lasts ? Color{0.5f, 0.5f, 0.5f, 1} : Color{1, 1, 1, 1});
    });
    listen(
        Btn_setting_ApplyCommonEffect, Btn_setting_ResetCommonEffect,
        [&, this](BattleActor& actor) {
            const auto type = GetChoice<CommonEffectType>(Img_setting_commonEffectDropdown);
            // Read apart from GetNumber, which yields whole numbers only. strtof takes the leading
            // number, so "1.5" gives 1.5 and text without one gives 0.
            const std::string& seconds = screen.GetElement(Img_setting_commonEffectPlaySecond).GetComponent<InputField>()->GetText();
            if (IsValid(type))
                handler.SetCommonEffect(actor, type, GetNumber(Img_setting_commonEffectPattern),
                                        GetNumber(Img_setting_commonEffectPlayCount), std::strtof(seconds.c_str(), nullptr));
        },
        &ActorParameterHandler::ResetCommonEffect);
}

// --- Who takes blows for others, if it can guard

void BattleActorViewerUISetting::ListenToScapegoats() {
    // The pointer to member picks single or team, so one pair of actions serves both kinds.
    const auto listen = [this](uint64_t apply, uint64_t reset, uint64_t list, Ref<BattleActor> TargetSelector::Scapegoats::* scapegoat) {
        Listen(apply, [this, list, scapegoat] {
            BattleActor* actor = GetActor(list);
            // The actor qualifies if the "Stay" state of its graph accepts "Guard". If the actor,
            // the graph or the state is missing, nothing is written and the earlier scapegoat
            // remains.
            const StateGraph::State* stay = actor && actor->fsm.graph ? actor->fsm.graph->Find("Stay") : nullptr;
            if (stay && stay->Accepts("Guard"))
                viewer.targetSelector.Of(actor->isRightSide() ? TeamId::Enemy : TeamId::Player).*scapegoat = actor;
        });
        Listen(reset, [this, scapegoat] {
            // Clears this kind on both sides, whichever actor the list shows; the other kind is
            // kept.
            for (auto& side : viewer.targetSelector.scapegoats) side.*scapegoat = nullptr;
        });
    };
    listen(Btn_setting_ApplySingleScapegoat, Btn_setting_ResetSingleScapegoat, Img_setting_singleScapegoatDropdown,
           &TargetSelector::Scapegoats::single);
    listen(Btn_setting_ApplyTeamScapegoat, Btn_setting_ResetTeamScapegoat, Img_setting_teamScapegoatDropdown,
           &TargetSelector::Scapegoats::team);
}

// --- Where state graphs turn

void BattleActorViewerUISetting::ListenToBranches() {
    Offer(GetDropdown(Img_setting_conditionDropdown), GetBranchConditions());
    // The names before Fire are cut off, so index 0 means Fire and is no longer the enum's value.
    // That is why the choice is read with GetElementFromIndex and not with GetChoice.
    Offer(GetDropdown(Img_setting_elementDropdown), NamesOf<Element>().subspan(size_t(Element::Fire)));
    GetDropdown(Img_setting_conditionDropdown).onValueChanged.Add(this, [this](int) { ShowBranchValue(); });
    // The list was filled before the listener was added, so the inputs for the first condition
    // must be set up by hand.
    ShowBranchValue();
    Listen(Btn_setting_ApplyBranchOverwritten, [this] {
        const std::string_view condition = GetBranchConditions().at(size_t(GetDropdown(Img_setting_conditionDropdown).GetValue()));
        // All three values are stored, those of hidden inputs too; the kind of condition decides
        // which one GetBranchText prints. Applying the same condition again replaces its entry.
        viewer.direction().directionBranchOverwriter->overwritten[condition] = {
            IsOn(Tog_setting_isMatched), GetNumber(Img_setting_hitCount),
            GetElementFromIndex(GetDropdown(Img_setting_elementDropdown).GetValue())};
    });
    Listen(Btn_setting_ResetBranchOverwritten, [this] { viewer.direction().directionBranchOverwriter->overwritten.Clear(); });
}

void BattleActorViewerUISetting::ShowBranchValue() {
    const std::string_view condition = GetBranchConditions().at(size_t(GetDropdown(Img_setting_conditionDropdown).GetValue()));
    const bool isNumber = DirectionBranchOverwriter::ComparesNumber(condition),
               isElement = DirectionBranchOverwriter::ComparesElement(condition);
    screen.GetElement(Img_setting_hitCount).SetActive(isNumber);
    screen.GetElement(Img_setting_elementDropdown).SetActive(isElement);
    // The toggle is for conditions that compare neither a number nor an element.
    screen.GetElement(Tog_setting_isMatched).SetActive(!isNumber && !isElement);
}

std::string BattleActorViewerUISetting::GetBranchText() const {
    std::string text;
    for (const auto& [condition, setting] : viewer.direction().directionBranchOverwriter->overwritten) {
        // One line for each overwritten condition: one that compares numbers and holds 3 ends in
        // ":3", one that is merely matched in ":True".
        text += std::string(condition) + ":";
        if (DirectionBranchOverwriter::ComparesNumber(condition)) text += std::to_string(setting.value);
        else if (DirectionBranchOverwriter::ComparesElement(condition)) text += NameOf(setting.elementType);
        else text += setting.isMatched ? "True" : "False";
        text += "\r\n";
    }
    return text;
}

// --- The stage

void BattleActorViewerUISetting::ListenToFields() {
    Dropdown& fields = GetDropdown(Img_setting_fieldDropdown);
    // Several rows may share a file name, so a name is added only if it is not yet among the
    // options; empty names are skipped.
    for (const BATTLEFIELD& row : Accessor::BattleField)
        if (std::string name(row.fileName.View()); !name.empty() && std::ranges::find(fields.options, name) == fields.options.end())
            fields.options.push_back(name);
    // Set before the listener is added, so that filling the list does not change the stage.
    fields.SetValueSilently(0);
    fields.onValueChanged.Add(this, [this, &fields](int index) { viewer.SetField(fields.options[size_t(index)]); });
}

void BattleActorViewerUISetting::UpdateText() const {
    screen.GetElement(Txt_canvasRoot_Summary)
        .SetText(GetBranchText() + viewer.actorHandler.GenerateText() + viewer.targetSelector.GenerateText());
}

}  // namespace Orvane::Battle::Graphic
