/*
 * Fills a dialog with the skills, status effects and symbols of one battle character, or with the
 * status alone. Show arranges the layout and calls Apply, which writes the contents and ends in
 * ShowPage, where the counts gathered on the way decide between a list and its empty notice. For a
 * Morva, the part toggles call Apply again for another part while the dialog stays open. The
 * character shown is held by plain pointer until the dialog closes, so it must live that long.
 */
#include "battle_view/BattleDetailsSceneScript.h"
#include "battle/actors/Character.h"

#include "assets/CharacterResource.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle_view/hud/CharacterPanel.h"
#include "data/EffectDescription.h"
#include "data/GranSkill.h"
#include "data/MessageManager.h"
#include "data/PartyMember.h"
#include "scenes/BattleDetails.h"
#include "screens/character/SkillDetail.h"
#include "screens/symbol/SymbolDetail.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/LivingFigure.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::BattleDetails;

SCENE_SCRIPT(BattleDetailsSceneScript);

namespace {

// A nothing of 0 marks a page without an empty notice; ShowPage then shows its view whatever the
// count.
struct Page {
    uint64_t tab, view, nothing;
};
// These index both Pages and counts, so their order must match the rows of Pages.
enum { Skills, Status, Symbols };
constexpr Page Pages[] = {{Tog_Tabs_SkillTab, ScrRect_Window_Skills, 0},
                          {Tog_Tabs_StatusTab, ScrRect_Window_Status, Txt_Window_NoStatus},
                          {Tog_Tabs_SymbolTab, ScrRect_Window_Symbols, Txt_Window_NoSymbols}};

struct Part {
    uint64_t toggle, element, name, rare;
};
constexpr Part Parts[] = {{Tog_Parts_Part1, SAtlas_Part1_Element, TxtLabel_Part1_Name, Img_Part1_Rare},
                          {Tog_Parts_Part2, SAtlas_Part2_Element, TxtLabel_Part2_Name, Img_Part2_Rare},
                          {Tog_Parts_Part3, SAtlas_Part3_Element, TxtLabel_Part3_Name, Img_Part3_Rare}};

}  // namespace

void BattleDetailsSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, AnimGrp_uiBattleDetails_Root, 0, Btn_Window_Return);
    for (int i = 0; i < int(std::size(Pages)); ++i) OnClick(Pages[i].tab, [this, i] { ShowPage(i); });
    for (size_t i = 0; i < std::size(Parts); ++i)
        OnClick(Parts[i].toggle, [this, i] {
            // The pointer is null once the dialog has closed, and the size is tested because a
            // Morva may have fewer parts than there are toggles. The pointer itself stays on the
            // character given to Show.
            if (shown && shown->isMorva() && i < shown->team.morva->parts.size()) Apply(shown->team.morva->parts[i]->character);
        });
}

void BattleDetailsSceneScript::Show(Battle::Character& character, bool showsStatusOnly) {
    shown = &character;
    isStatusOnly = showsStatusOnly;
    GetElement(Node_Beside_Window)
        .SetParent(!isStatusOnly         ? Node_Root_Beside
                   : character.isMorva() ? Node_Root_BesideParts
                                         : Node_Root_Alone,
                   false);
    GetElement(HLayout_Window_Tabs).SetActive(!isStatusOnly);
    GetElement(CanvasGroup_Window_Title).SetActive(isStatusOnly);
    GetElement(Tog_Tabs_SymbolTab).SetActive(!character.isMorva());
    GetElement(VLayout_Root_Parts).SetActive(character.isMorva());
    GetElement(CanvasGroup_Root_Person).SetActive(!character.isMorva() && !isStatusOnly);
    if (character.isMorva()) ShowParts(character);
    else if (!isStatusOnly) ShowPerson(character);
    // Must be set before Apply, which finishes by showing this page.
    page = isStatusOnly ? Status : Skills;
    Apply(character);

    // Clearing the pointer also makes a picture that arrives after closing fail its comparison in
    // ShowPerson.
    dialog->closeCallback = [this] { shown = nullptr; };
    dialog->Open();
}

// Switches the pages that are not chosen off and gives the chosen one either its view or its
// notice: Symbols with a count of 0 hides the list and shows the text. The counts must be up to
// date by then, which is why Apply calls this last.
void BattleDetailsSceneScript::ShowPage(int newPage) {
    page = newPage;
    for (int i = 0; i < int(std::size(Pages)); ++i) {
        const bool isEmpty = Pages[i].nothing && counts[size_t(i)] == 0;
        GetElement(Pages[i].tab).ToggleSilently(i == page);
        GetElement(Pages[i].view).SetActive(i == page && !isEmpty);
        GetElement(Pages[i].nothing).SetActive(i == page && isEmpty);
    }
}

void BattleDetailsSceneScript::ShowPerson(const Battle::Character& character) {
    GetElement(Txt_CharacterName_Name).SetText(character.name());
    const std::string anotherName = character.anotherName();
    GetElement(Node_CharacterName_CharacterAnotherName).SetActive(!anotherName.empty());
    GetElement(TxtLabel_CharacterAnotherName_AnotherName).SetText(anotherName);

    SceneObject* place = GetObject(Node_CharacterNode_Picture);
    // The picture of the character shown before has to go first, since the callback below takes an
    // existing Whole as a sign that the work is done.
    if (SceneObject* former = place ? place->Find("Whole") : nullptr) former->Destroy();
    // Where a living figure can be shown, the still picture is not requested.
    if (!place || LivingFigure::Show(*place, CharacterResource::GetModelName(character.data->Row().wholeResourceName), false)) return;
    CharacterResource{character.data->uid}.RequestWholeTexture(this, [this, place, of = shown](std::shared_ptr<const Sprite> picture) {
        // The load may finish after the dialog has moved on to somebody else, so the character is
        // compared with the one requested. Opening the same character twice can leave two requests
        // under way, and the search for Whole lets just the first add its picture.
        if (of == shown && !place->Find("Whole")) CharacterResource::CreateWholeTextureObject(std::move(picture), place);
    });
}

void BattleDetailsSceneScript::ShowParts(const Battle::Character& character) const {
    const auto& parts = character.team.morva->parts;
    for (size_t i = 0; i < std::size(Parts); ++i) {
        const UIElementObject toggle = GetElement(Parts[i].toggle);
        toggle.SetActive(i < parts.size());
        // Surplus toggles are hidden and skipped, as there is no part to read for them.
        if (i >= parts.size()) continue;
        toggle.ToggleSilently(int(i) == character.morvaPart->partIndex());
        GetElement(Parts[i].element).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(parts[i]->character.data->element()));
        GetElement(Parts[i].name).SetText(parts[i]->character.name());
        GetElement(Parts[i].rare).SetActive(parts[i]->isRare());
    }
}

// With a status-only dialog the skills and symbols are left as they were, which does no harm
// because ShowPage then stays on the status.
void BattleDetailsSceneScript::Apply(Battle::Character& character) {
    const std::string anotherName = character.anotherName();
    GetElement(TxtLabel_Title_Name).SetText(character.name() + (anotherName.empty() ? "" : ", " + anotherName));
    ApplyStatus(character);
    if (!isStatusOnly) {
        ApplySkills(character);
        ApplySymbols(character);
    }
    for (const Page& each : Pages) GetElement(each.view).ScrollToTop();
    ShowPage(page);
}

// The callback holds the character by reference, so it has to be alive whenever the borrowed cards
// become available.
void BattleDetailsSceneScript::ApplySkills(Battle::Character& character) {
    Borrow<SkillDetailSceneScript>(SCENES::SkillDetail, this, [this, &character](SkillDetailSceneScript& cards) {
        constexpr int SkillCountMax = 5;
        int count = 0;
        // Hands out cards by running number, so count is both the next index and the number in
        // use.
        auto next = [&]() -> SkillDetail& {
            SkillDetail& card = cards.Duplicate(GetObject(VLayout_Viewport_SkillList), SceneId, count++);
            card.Open();
            return card;
        };
        if (character.team.granSkill) next().ApplyGranSkill(Data::GranSkill(character.team.granSkill->uid));
        // Goes from the last skill to the first within the five cards. With a gran skill and 6
        // skills, the cards show the gran skill and then skills 5, 4, 3 and 2; without it, 5 down
        // to 1.
        for (size_t i = character.skills.size(); i-- > 0 && count < SkillCountMax;) next().ApplyByInitialData(*character.skills[i]);
        // Closes cards left over from a character with more skills, going on until no duplicate
        // has that number.
        for (int i = count; SkillDetail* unused = cards.GetDuplicateObject(SceneId, i); ++i) unused->Close();
    });
}

void BattleDetailsSceneScript::ApplyStatus(const Battle::Character& character) {
    constexpr uint32_t Raised = 24000, Lowered = 24001;
    std::vector<Battle::UI::DataBuff> buffs = Battle::UI::GenerateBuffList(character);
    // Has to come before the count is taken, so that buffs without an icon neither get a row nor
    // keep the empty notice away.
    std::erase_if(buffs, [](const auto& buff) { return buff.GetSpriteName().empty(); });
    counts[Status] = int(buffs.size());
    StatusEffectDescriptionGenerator texts;
    FillList(Node_StatusList_StatusRow, buffs.size(), [&](int i) {
        const Battle::UI::DataBuff& buff = buffs[size_t(i)];
        const UIElementObject name = GetElement(TxtLabel_StatusRow_Name, i), description = GetElement(TxtLabel_StatusRow_Description, i);
        const UIElementObject turns = GetElement(TxtLabel_StatusRow_Turns, i), icon = GetElement(SAtlas_StatusRow_Icon, i);
        GetElement(TxtLabel_Icon_Count, i).SetActive(buff.isCounterEnabled());
        GetElement(TxtLabel_Icon_Count, i).SetNumberToText(buff.overlapCount);
        if (Battle::StatusEffect* effect = buff.statusEffect) {
            constexpr int OfCard = 7258, OfFlag = 8007;
            // The card is tested first, so an effect matching both triggers gets the card's
            // suffix. With neither, 0 means no suffix.
            const int origin = effect->IsSourceFactorTriggerTypeMatched(FactorTriggerType::BonusCardActivate)   ? OfCard
                               : effect->IsSourceFactorTriggerTypeMatched(FactorTriggerType::BonusFlagActivate) ? OfFlag
                                                                                                                : 0;
            name.SetText(texts.GenerateName(*effect) + (origin ? MessageManager::GetMessage(origin) : ""));
            description.SetText(texts.GenerateDescription(*effect));
            // Shows what is left: a duration of 3 with 1 turn elapsed reads 2. The row is filled
            // in any case and then hidden if the effect does not show its turns.
            turns.SetText(std::to_string(effect->durationTurn - effect->turnElapsed) + MessageManager::GetMessage(MsgId::UICommonUnitTurn));
            turns.SetVisible(effect->isEnabledDurationTurnAtDetail());
            icon.ChangeAtlasSprite(buff.GetSpriteName());
        } else {  // what an Ant course makes of its unit
            // The text gives the distance from 100: a rate of 130 counts as raised with 30, a rate
            // of 80 as lowered with 20. Exactly 100 counts as raised with 0.
            const bool isRaised = buff.antRate >= 100;
            name.SetMessageId(isRaised ? 7188 : 7221);
            description.SetMessageId(isRaised ? 7189 : 7222, {{"Rate", std::abs(buff.antRate - 100)}});
            turns.SetVisible(false);
            icon.ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(isRaised ? Raised : Lowered));
        }
    });
}

void BattleDetailsSceneScript::ApplySymbols(const Battle::Character& character) {
    std::vector<std::shared_ptr<Data::Symbol>> worn;
    if (character.memberData) worn = {character.memberData->weaponSymbol, character.memberData->soulSymbol};
    std::erase_if(worn, [](const auto& symbol) { return !symbol || !symbol->isValid(); });
    // Counted outside the callback, so ShowPage has the number even if the cards come later.
    counts[Symbols] = int(worn.size());
    // The list is captured by value because the callback may outlast this call. Both cards are
    // filled from the front: with a soul symbol alone, it takes the first card and the second gets
    // null, which replaces what an earlier character left there.
    Borrow<SymbolDetailSceneScript>(SCENES::SymbolDetail, this, [this, worn](SymbolDetailSceneScript& cards) {
        for (size_t i = 0; i < 2; ++i)
            cards.Duplicate(GetObject(VLayout_Viewport_SymbolList), SceneId, int(i)).Apply(i < worn.size() ? worn[i] : nullptr);
    });
}

}  // namespace Orvane
