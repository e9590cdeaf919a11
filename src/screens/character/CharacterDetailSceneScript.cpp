/*
 * Shows one unit in detail over another screen: values, skills, profile, bond, Morva and destiny
 * bonus. Open settles which object is meant and borrows the screen, Show stores it, and OnOpen
 * fills the pages through ShowAll; a change of form or of the highest-values toggle runs through
 * ShowForm into OnOpen again. Two pointers carry the state: original is the form as it was handed
 * in, used for ownership, the lock and the server, while unit is what the pages show, either the
 * same object or a raised copy. OnClosed empties both, so whatever can run later has to check them
 * first.
 */
#include "screens/character/CharacterDetailSceneScript.h"

#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/CharacterProfile.h"
#include "data/CharacterTimeLimitedBoost.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "engine/ui/Input.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "scenes/CharacterDetail.h"
#include "screens/character/CharacterCard.h"
#include "screens/character/SimpleSkillDetail.h"
#include "screens/character/SkillDetail.h"
#include "screens/fate/FateBranchSceneScript.h"
#include "screens/growth/DestinyBonusProduction.h"
#include "screens/icons/IconListSceneScript.h"
#include "screens/quest/BiographyQuests.h"
#include "screens/quest/QuestPartsBiographyCharacterList.h"
#include "screens/quest/QuestProgress.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/event/MultiTouchController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/CustomButton.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::CharacterDetail;
using Data::Character, Data::CharacterDestinyBonus;

SCENE_SCRIPT(CharacterDetailSceneScript);

namespace {

constexpr uint64_t Stars[] = {Img_Stars_Star1, Img_Stars_Star2, Img_Stars_Star3, Img_Stars_Star4, Img_Stars_Star5, Img_Stars_Star6};
// The position in this row is also the index given to GetElementFromIndex, so the order here has
// to follow that function.
constexpr uint64_t ElementButtons[] = {Btn_Elements_Fire, Btn_Elements_Water, Btn_Elements_Air, Btn_Elements_Earth};
// Step i lights up once the bond is above i + 1: none at bond 1, the first two at bond 3, all
// three from bond 4.
constexpr uint64_t BondSteps[] = {Img_Steps_Step1, Img_Steps_Step2, Img_Steps_Step3};

// Works on a copy, because the unit handed in may be the very object that the player's local data
// holds, and raising that one would change it everywhere.
std::shared_ptr<Character> MakeHighest(const Character& unit) {
    auto highest = std::make_shared<Character>();
    highest->Copy(unit);
    highest->EquipSkillAutomatically();
    highest->UpdateMaxParameter();
    return highest;
}

// Only from where characters are looked after: elsewhere the player would lose a result, or what they were choosing. The
// profile's list would even lie over the roads.
bool CanLeaveForFateBranch(uint32_t ownerSceneId) {
    constexpr uint32_t From[] = {SCENES::CharacterStrengthen,   SCENES::CharacterList, SCENES::CharacterGoodBye, SCENES::FateBranch,
                                 SCENES::CharacterForFriendUse, SCENES::EditParty,     SCENES::EditRaidPreset};
    const auto* roads = Global::sceneController().FindSceneBase<FateBranchSceneScript>(SCENES::FateBranch);
    // Both refusals come before the look at the current scene, since that scene may well be in the
    // list while the page or the icon list above it forbids leaving. A screen that isn't found
    // refuses nothing.
    if (roads && roads->GetCurrentPage() == FatePage::TypeBoost) return false;
    const auto* list =
        ownerSceneId == SCENES::IconList ? Global::sceneController().FindSceneBase<IconListSceneScript>(ownerSceneId) : nullptr;
    if (list && list->ownerSceneId == SCENES::CommonHeader) return false;
    return std::ranges::find(From, Global::sceneController().currentSceneId) != std::end(From);
}

// What an event makes of it as long as that runs.
Data::CharacterTimeLimitedBoost GetEventBoost(const Character& unit) {
    Data::CharacterTimeLimitedBoost boost;
    // A growth id of 0 means that no event is running: OnOpen then leaves the event toggle off and
    // ShowEvent hides it.
    boost.eventCharacterGrowrhId = DataUtility::GetBonusIconVisible(unit.baseId(), 0).growthId;
    return boost;
}

std::string_view ToText(ArmyId army) { return army == ArmyId::Law ? "Law" : army == ArmyId::Chaos ? "Chaos" : "Neutral"; }

}  // namespace

// --- Coming and going

void CharacterDetailSceneScript::Open(Unit unit, Owner owner, Settings settings) {
    // The owner is copied for the first callback and moved into the second, so these two lines
    // can't change places.
    settings.onOpened = Promised(owner, std::move(settings.onOpened));
    settings.onClosed = Promised(std::move(owner), std::move(settings.onClosed));
    if (!unit || !unit->isValid()) return;
    // A copy gives way to the unit that it was made of, but another form of it does not.
    if (const Unit own = Data::LocalData::Instance().GetOwnCharacter(unit->serverId); own && unit->serverId != 0 && own->uid == unit->uid)
        unit = own;
    using Self = CharacterDetailSceneScript;
    // The loading belongs to nobody, so it doesn't depend on the caller. Whether the screen is
    // open is asked only once it has arrived, as another call may have opened it by then; a
    // request that finds it open is dropped and the unit on show stays.
    Borrow<Self>(SceneId, Owner::Nobody(), [unit = std::move(unit), settings = std::move(settings)](Self& screen) {
        if (!screen.IsOpened()) screen.Show(unit, settings);
    });
}

// The card and both kinds of skill panel are duplicated out of these scenes. The methods that use
// them still check the result of FindSceneBase and leave their part out when it is null.
void CharacterDetailSceneScript::OnPreAwake() { Needs({SCENES::CharacterCard, SCENES::SkillDetail, SCENES::SimpleSkillDetail}); }

void CharacterDetailSceneScript::OnInitialize() {
    SetPage(Canvas_uiCharacterDetail01);
    AddTab(Tog_Tabs_Status, Node_Window_StatusPage);
    AddTab(Tog_Tabs_Skill, Node_Window_SkillPage);
    AddTab(Tog_Tabs_Info, Node_Window_InfoPage);
    AddTab(Tog_Tabs_Morva, Node_Window_MorvaPage);
    AddTab(Tog_Tabs_Destiny, Node_Window_DestinyPage);
    parameters.emplace(*this, ParameterPanel::Elements PARAMETER_PANEL_ELEMENTS);
    lock.emplace(*this, Btn_Window_Lock);
    whole = std::make_shared<DialogPartsBase>(*this, Canvas_uiWholeImage, 0, Btn_uiWholeImage_Close);
    whole->OnClick(Btn_uiWholeImage_Close, [this] {
        // moved adds up the way of the fingers over the picture. Below 15 the touch counts as a
        // tap and closes; a longer drag that happens to end on the button doesn't. Reset undoes
        // the Allow of OpenWholeImage, and only when the closing is through.
        constexpr float Tremble = 15;
        if (moved < Tremble) whole->Close(this, [] { Global::multiTouchController().Reset(); });
    });

    GetElement(Btn_uiCharacterDetail01_CardContent).SetCustomButtonLongPressEnable(true);
    // A tap and a long press both open the picture. If one touch should bring both events,
    // OpenWholeImage ignores the second because the picture is already showing.
    eventDistributor.AddListenerById(Btn_uiCharacterDetail01_CardContent, [this](UIEvent& event) {
        if (event.eventType == UIEventType::PressLong || event.eventType == UIEventType::On) OpenWholeImage();
    });
    // Any event other than On counts as switched off. The action is copied into the listener,
    // since the lambda given here is gone when OnInitialize ends.
    auto onToggle = [this](uint64_t toggle, auto action) {
        eventDistributor.AddListenerById(toggle, [action](UIEvent& event) { action(event.eventType == UIEventType::On); });
    };
    // The raised copy can't be lowered again, so unit is made anew from original. This goes
    // through ShowForm and so also returns to the status tab.
    onToggle(Tog_Window_Max, [this](bool isOn) {
        isHighest = isOn;
        ShowForm(original);
    });
    // Only the values depend on this toggle; the other pages can stay as they are.
    onToggle(Tog_Side_Event, [this](bool isOn) {
        withEvent = isOn;
        ShowValues();
    });
    onToggle(Tog_MorvaPage_Optional, [this](bool isOn) {
        isOptionalMorva = isOn;
        ShowMorva();
    });
    for (int i = 0; i < int(std::size(ElementButtons)); ++i)
        OnClick(ElementButtons[i], [this, i] { ChangeElement(GetElementFromIndex(i)); });
    OnClick(Btn_InfoPage_BtnFate, [this] { GoToFateBranch(); });
}

void CharacterDetailSceneScript::Show(Unit shown, const Settings& settings) {
    ownerSceneId = settings.ownerSceneId;
    original = std::move(shown);
    // A unit of the player keeps the skills it has. Others are given theirs here, on the object
    // handed in and not on a copy, before MakeHighest may copy it.
    if (!DataUtility::IsOwnCharacter(uint32_t(original->serverId))) original->EquipSkillAutomatically();
    isHighest = settings.defaultMaxParameter;
    unit = isHighest ? MakeHighest(*original) : original;
    onOpened = settings.onOpened;
    elementForms = settings.elementForms;
    GetElement(Tog_Window_Max).SetActive(settings.maxStatusButtonActive);
    GetElement(Tog_Window_Max).ToggleSilently(settings.defaultMaxParameter);
    // The card is duplicated and set up before the page opens. ShowForm later reuses the pointer
    // and skips the card if there is none.
    if (auto* cards = Global::sceneController().FindSceneBase<CharacterCardSceneScript>(SCENES::CharacterCard)) {
        card = &cards->Duplicate(GetObject(Node_uiCharacterDetail01_Card), SceneId, 0);
        card->Setup(unit.get());
        card->Open();
    }
    // Comes last, because OnOpen reads unit, elementForms and onOpened, which must all be in place
    // by then.
    OpenDetail(UICOMMONTITLEGUIDESETTINGS::TitleGuideDetailCharacter, settings.onClosed);
}

// The form is taken by value on purpose: the toggle passes original itself, which is then safely
// moved back into its own place. OnOpen is called directly to refill the pages; onOpened was
// emptied at the first opening, so the caller isn't told twice.
void CharacterDetailSceneScript::ShowForm(Unit form) {
    original = std::move(form);
    unit = isHighest ? MakeHighest(*original) : original;
    if (card) card->Setup(unit.get());
    ChangeTab(Status);
    OnOpen();
}

void CharacterDetailSceneScript::ChangeElement(Element element) {
    const auto form = elementForms.find(element);
    // Nothing happens for an element without a form, on a closed screen, or for the form that is
    // already shown.
    if (form == elementForms.end() || !unit || form->second == unit->uid) return;
    // The other form is shown as a newcomer, at level 1 and without potential, not with the growth
    // of the unit it replaces. If the highest values are switched on, ShowForm raises it
    // afterwards.
    const auto beginner = std::make_shared<Character>(form->second, 1, 1, 0);
    beginner->EquipSkillAutomatically();
    beginner->UpdateMinParameter();
    ShowForm(beginner);
}

void CharacterDetailSceneScript::ShowElements() const {
    // With a single form there is nothing to choose, so the row appears from two forms on.
    // Elements without a form lose their button, and the form on show is tinted gold.
    GetElement(HLayout_uiCharacterDetail01_Elements).SetActive(elementForms.size() > 1);
    for (int i = 0; i < int(std::size(ElementButtons)); ++i) {
        const auto form = elementForms.find(GetElementFromIndex(i));
        GetElement(ElementButtons[i]).SetActive(form != elementForms.end());
        if (form != elementForms.end())
            GetElement(ElementButtons[i]).SetColor(form->second == unit->uid ? Color{1, 0.85f, 0.48f, 1} : Color{1, 1, 1, 1});
    }
}

void CharacterDetailSceneScript::OnOpen() {
    isOptionalMorva = false;
    // The event's gain is counted from the start if one is running. It has to be settled before
    // ShowAll, because ShowValues reads withEvent.
    withEvent = GetEventBoost(*unit).eventCharacterGrowrhId != 0;
    GetElement(Tog_Side_Event).ToggleSilently(withEvent);
    GetElement(Tog_MorvaPage_Optional).ToggleSilently(false);
    ShowAll();
    for (const uint64_t list : {ScrRect_SkillPage_ScrollView, ScrRect_MorvaPage_Skills}) GetElement(list).ScrollToTop();
    // Emptied before the call, so that it runs once per Show even if the callback itself leads
    // back here. By this time all pages are filled.
    if (const auto callback = std::exchange(onOpened, nullptr)) callback();
}

void CharacterDetailSceneScript::OnClosed() {
    // The pictures are let go with the page. With both units null OnUpdate stops its minute count,
    // and answers that arrive later find nothing to refresh.
    for (PictureSlot* slot : {&wholePicture, &morvaPicture, &forms[0], &forms[1]}) slot->Clear();
    original = unit = nullptr;
}

void CharacterDetailSceneScript::OnUpdate() {
    constexpr float Minute = 60;
    DetailScene::OnUpdate();
    // Time is counted only while a unit is shown. Each full minute the values are written again,
    // which renews the remaining time of an event and takes its gain away once it has ended.
    // ShowEvent sets the counter back.
    if (unit && (sinceEventShown += GetWorld().deltaTime) >= Minute) ShowValues();
    if (whole->IsShow()) MoveWholeImage();
}

void CharacterDetailSceneScript::OnTabChanged(int tab) {
    // A unit that may not become a Morva gets a notice in place of the page. The next line also
    // hides that notice on every other tab.
    if (tab == Morva && unit) GetElement(Node_Window_MorvaPage).SetActive(!unit->Row().morvaChangeRestriction);
    GetElement(Node_Window_NoMorvaPage).SetActive(tab == Morva && unit && unit->Row().morvaChangeRestriction);
    if (tab == Destiny && unit) CheckDestinyBonus();
}

// --- What it shows

void CharacterDetailSceneScript::ShowAll() {
    GetElement(Txt_Window_Name).SetText(unit->name());
    GetElement(TxtLabel_Window_Epithet).SetText(MessageUtility::GetCharacterAnotherName(unit->uid));
    for (int i = 0; i < int(std::size(Stars)); ++i) GetElement(Stars[i]).SetActive(i < unit->rarity);
    // The lock takes original, since unit may be a raised copy that the player doesn't own as
    // such.
    lock->Show(original.get());
    ShowElements();
    ShowValues();
    ShowSkills();
    ShowAbout();
    ShowBond();
    ShowMorva();
    ShowDestiny();
}

void CharacterDetailSceneScript::ShowValues() {
    const Data::CharacterTimeLimitedBoost boostOfEvent = GetEventBoost(*unit);
    // With the toggle off the gains are 0, so the panel shows the bare values through the same
    // call.
    const auto gain = [&](StatusType type) { return withEvent ? boostOfEvent.GetStatusValue(type) : 0; };
    parameters->Show(unit.get(), nullptr,
                     {gain(StatusType::HP), gain(StatusType::Attack), gain(StatusType::Defense), gain(StatusType::Agility)});
    parameters->ShowExp(unit->nowLevelExpPercent, unit->nowLevelExpPercent);
    // In gold what it can come to, and in green what others of its line add to.
    constexpr int AtItsHighest = 3293, WithDestiny = 7453;
    if (const int look = isHighest ? AtItsHighest : unit->destinyBonus.isEnabled ? WithDestiny : 0)
        for (const uint64_t value : {TxtLabel_Hp_Now, TxtLabel_Attack_Now, TxtLabel_Defence_Now, TxtLabel_Agility_Now})
            GetElement(value).SetMessageId(look, {{"Text", GetElement(value).GetTextString()}});
    // The level turns gold at its maximum even when the other values are shown as they are.
    if (isHighest || unit->isMaxLevel())
        GetElement(TxtLabel_Level_Now).SetMessageId(AtItsHighest, {{"Text", GetElement(TxtLabel_Level_Now).GetTextString()}});
    const CHARACTERCLASS characterClass = *unit->characterClass().operator->();
    GetElement(SAtlas_Class_ClassIcon).ChangeAtlasSprite(characterClass.iconTextureName);
    GetElement(TxtLabel_Class_ClassName).SetDownloadMessageId(int(characterClass.nameId));
    GetElement(SAtlas_Army_ArmyIcon).ChangeAtlasSprite(UI::Utility::GetLargeArmyIconSpriteName(unit->armyId()));
    GetElement(TxtLabel_Army_ArmyName).SetText(ToText(unit->armyId()));
    const std::string boost = FateBranchUtility::GetBoostLevelStrNoPercent(unit->fateBranchTypeBoostLevel);
    GetElement(Node_Side_Boost).SetActive(!boost.empty());
    GetElement(SAtlas_Boost_BoostIcon).ChangeAtlasSprite(FateBranchUtility::GetTypeBoostIcon(unit->fateBranchType()));
    GetElement(TxtLabel_Boost_BoostLevel).SetText(boost);
    ShowEvent();
}

// For as long as an event makes it stronger.
void CharacterDetailSceneScript::ShowEvent() {
    // Set back before the early return below. Otherwise a unit without an event would pass the
    // minute once and then have its values rewritten every frame.
    sinceEventShown = 0;
    const Data::CharacterTimeLimitedBoost boost = GetEventBoost(*unit);
    GetElement(Tog_Side_Event).SetActive(boost.eventCharacterGrowrhId != 0);
    if (!boost.eventCharacterGrowrhId) return;
    GetElement(TxtLabel_Event_EventText).SetText(boost.GetAbilityDescription(*unit));
    const auto marks = DataUtility::GetBonusIconVisible(unit->baseId(), 0);
    const std::pair<uint64_t, bool> icons[] = {
        {Img_EventMarks_Drop, marks.drop}, {Img_EventMarks_MorvaBonus, marks.morva}, {Img_EventMarks_Rod, marks.rod}};
    for (const auto& [icon, isShown] : icons) GetElement(icon).SetActive(isShown);
    // An end date of 0 means that none is known, and the remaining time is hidden.
    GetElement(Node_Event_EventTime).SetActive(marks.endDate != 0);
    if (marks.endDate) GetElement(TxtLabel_EventTime_EventEnd).SetText(ShopUtility::GetRemainText(marks.endDate));
}

// The element blast first, then the others from the last to the first.
void CharacterDetailSceneScript::ShowSkills() {
    constexpr size_t Most = 4;
    auto* cards = Global::sceneController().FindSceneBase<SkillDetailSceneScript>(SCENES::SkillDetail);
    std::vector<Data::Skill> shown;
    // Invalid skills don't use up a place. With A, B, C, D and the blast equipped in that order,
    // the blast, D, C and B are shown and A is left out. The blast grows with the ability level,
    // the others with the level of the unit.
    for (const Data::Skill& skill : unit->equippedSkills | std::views::reverse)
        if (skill.IsValid() && shown.size() < Most)
            shown.push_back(skill.type() == SkillType::ElementBlast ? skill.LevelUpByAbilityLevel(unit->abilityLevel)
                                                                    : skill.LevelUp(unit->level));
    // The places have to exist before the panels are put into them by index below.
    FillList(Node_Skills_Place, shown.size(), [](int) {});
    if (!cards) return;
    // The list only grows, so the pointers to panels made for a unit with more skills are kept.
    skills.resize(std::max(skills.size(), shown.size()));
    for (size_t i = 0; i < shown.size(); ++i) {
        skills[i] = &cards->Duplicate(GetObject(Node_Skills_Place, int(i)), SceneId, int(i));
        skills[i]->Apply(shown[i], *unit);
        skills[i]->Open();
    }
}

void CharacterDetailSceneScript::ShowAbout() const {
    const Data::CharacterProfile profile(unit->uid);
    GetElement(Txt_InfoPage_Explain).SetText(profile.explanation);
    const std::pair<uint64_t, std::string> facts[] = {{TxtLabel_Facts_Species, profile.species},
                                                      {TxtLabel_Facts_Limited, profile.availability},
                                                      {TxtLabel_Facts_Relation, profile.relation},
                                                      {TxtLabel_Facts_Voice, profile.voiceActor},
                                                      {TxtLabel_Facts_Illustrator, profile.illustrator}};
    // A fact without text loses its whole label, so no empty line is left.
    for (const auto& [element, text] : facts) {
        GetElement(element).SetActive(!text.empty());
        GetElement(element).SetText(text);
    }
}

// How close the player and this line have come, and which of its own stories that has opened.
void CharacterDetailSceneScript::ShowBond() {
    const uint32_t line = unit->relatedBaseId();
    const NwoCharacterBase* known = Data::LocalData::Instance().GetCharacterBase(line);
    // A line that the player has no record of counts as bond 1 with 0 points. The lookup below
    // holds a negative bond at 0, as the cast would otherwise make a huge row number of it.
    const int32_t bond = known ? known->bond : 1, points = known ? known->bond_point : 0;
    const auto required = int32_t(RowOrEmpty(Accessor::CharacterBaseGrowth, uint32_t(std::max(bond, 0))).requiredExp);
    GetElement(TxtLabel_Bond_BondPoints).SetText(std::to_string(points) + " / " + std::to_string(required));
    // Reckoned in whole thousandths and rounded down: 50 of 120 points gives 416, a gauge of
    // 0.416. The wider type keeps the product from overflowing, and without required points the
    // gauge stays at 0 instead of dividing by zero.
    GetElement(Img_Gauge_Fill).SetGauge(required > 0 ? float(int64_t(points) * 1000 / required) * 0.001f : 0);
    for (int i = 0; i < int(std::size(BondSteps)); ++i)
        GetElement(BondSteps[i]).SetColor(bond > i + 1 ? Color{1, 1, 1, 1} : Color{1, 1, 1, 0.25f});

    using Biography = QuestBiographyCharacterListPanel;
    constexpr int Law = QuestUtility::FateBranchQuestIndex, Chaos = Law + 1;
    auto quests = QuestUtility::GetBiographyQuestIds(unit->baseId());
    // Some lines keep their last two quests the other way round. Swapping the ids once lets
    // everything below go by the Law and Chaos positions.
    if (Biography::IsFateBranchQuestOrderReverse(unit->baseId(), quests[Law])) std::swap(quests[Law], quests[Chaos]);
    std::vector<int> told;  // not everybody has all five
    for (int i = 0; i < int(quests.size()); ++i)
        if (quests[size_t(i)]) told.push_back(i);
    // i is the row on the screen, number the place of the story. If story 1 is missing, told holds
    // 0, 2, 3, 4, and row 1 shows story 2, so anything that asks about the story has to use
    // number.
    FillList(Node_Biographies_Quest, told.size(), [&](int i) {
        const int number = told[size_t(i)];
        GetElement(AnimGrp_Quest_Side, i).SetActive(number >= Law);
        if (number >= Law) GetElement(AnimGrp_Quest_Side, i).PlayAnimation(Biography::GetArmyAnimationName(unit->baseId(), number == Law));
        const uint32_t quest = quests[size_t(number)];
        // The earlier stories are released one by one, each by its number; the two of the sides
        // share one condition for the line.
        const bool isReleased =
            number < Law ? QuestUtility::IsBiographyQuestReleased(line, number) : QuestUtility::IsFateBranchQuestReleased(line);
        GetElement(Img_Quest_Closed, i).SetActive(!isReleased);
        GetElement(Img_Quest_Open, i).SetActive(isReleased);
        GetElement(Img_Quest_Open, i).SetColor({1, 1, 1, QuestUtility::IsPlayableBiographyQuest(quest) ? 1 : 0.35f});
        GetElement(Img_Quest_Clear, i).SetActive(QuestUtility::IsClearedQuest(quest));
    });
    const bool isOpen = FateBranchUtility::IsFateBranchedCharacterBase(unit->baseId()) &&
                        !RowOrEmpty(Accessor::CharacterBase, unit->baseId()).disallowFateBranch;
    const std::string whyNot = isOpen ? "" : Data::CharacterProfile(unit->uid).noFateBranch;
    // A stated reason rules the branch out, and only the player's own unit can take it.
    const bool canBranch = whyNot.empty() && DataUtility::IsOwnCharacter(uint32_t(original->serverId));
    GetElement(TxtLabel_InfoPage_NoFate).SetText(whyNot);
    // If the branch isn't open yet, the button stays and GoToFateBranch explains the conditions in
    // a dialog. That leaves no screen, so CanLeaveForFateBranch matters only once it is open.
    GetElement(Btn_InfoPage_BtnFate).SetActive(canBranch && (!isOpen || CanLeaveForFateBranch(ownerSceneId)));
    GetElement(TxtLabel_BtnFate_TextFate).SetMessageId(isOpen ? MsgId::FateBranchToFateBranchButton : MsgId::FateBranchBranchCheck);
}

// --- The Morva that it can become

void CharacterDetailSceneScript::ShowMorva() {
    // A restricted unit looks up id 0 and is treated like one without a Morva.
    const uint32_t first = unit->Row().morvaChangeRestriction ? 0 : unit->morvaId();
    const MORVA row = RowOrEmpty(Accessor::Morva, first);
    // The optional Morva has a row of its own, which the first row names. Without one the toggle
    // is hidden.
    const uint32_t shape = isOptionalMorva ? RowOrEmpty(Accessor::Morva, row.optional_morva).baseCharacterUid : row.baseCharacterUid;
    GetElement(Tog_MorvaPage_Optional).SetActive(row.optional_morva != 0);
    GetElement(TxtLabel_MorvaPage_MorvaName).SetText(shape ? MessageUtility::GetCharacterName(shape) : "");
    GetElement(Node_List_Blast).SetActive(shape != 0);
    // Without a shape the former picture and list have to be emptied here, or those of the unit
    // shown before would remain.
    if (!shape) {
        morvaPicture.Clear();
        return FillList(Node_List_Place, 0, {});
    }
    morvaPicture.Show(GetObject(Node_MorvaPage_Whole), shape, PictureSlot::Whole);
    auto morva = std::make_shared<Character>(shape, 1, 1, 0);
    // The Morva takes on the element of the unit that becomes it, in place of its own.
    morva->overwriteElement = unit->element();
    morva->EquipSkillAutomatically();
    std::vector<Data::Skill> others;
    for (const Data::Skill& skill : morva->equippedSkills) {
        if (!skill.IsValid()) continue;
        auto* cards = Global::sceneController().FindSceneBase<SkillDetailSceneScript>(SCENES::SkillDetail);
        if (skill.type() != SkillType::ElementBlast) others.push_back(skill);
        else if (cards) {
            // The blast panel comes from the same scene as those of ShowSkills, which use the
            // numbers 0 to 3, so it needs a number outside that range.
            constexpr int OwnNumber = 6;
            morvaBlast = &cards->Duplicate(GetObject(Node_List_Blast), SceneId, OwnNumber);
            morvaBlast->Apply(skill, *morva);
            morvaBlast->Open();
        }
    }
    FillList(Node_List_Place, others.size(), [](int) {});
    auto* lines = Global::sceneController().FindSceneBase<SimpleSkillDetailSceneScript>(SCENES::SimpleSkillDetail);
    if (!lines) return;
    morvaSkills.resize(std::max(morvaSkills.size(), others.size()));
    for (size_t i = 0; i < others.size(); ++i) {
        morvaSkills[i] = &lines->Duplicate(GetObject(Node_List_Place, int(i)), SceneId, int(i));
        morvaSkills[i]->ApplySkillData(morva, others[i]);
        morvaSkills[i]->Open();
    }
}

// --- Destiny: what both further forms of the line give it

void CharacterDetailSceneScript::ShowDestiny() {
    const bool hasBonus = RowOrEmpty(Accessor::CharacterBase, unit->baseId()).destinyBonus != 0;
    GetElement(TxtLabel_DestinyPage_NoBonus).SetActive(!hasBonus);
    GetElement(Node_DestinyPage_Forms).SetActive(hasBonus);
    if (!hasBonus) return;
    const CharacterDestinyBonus& bonus = unit->destinyBonus;
    // Holds one place for each further form, null where the form isn't there. The place stays the
    // same either way, so i also fits formIds and forms.
    const DestinyBonusUtility::EvolutionCharacters known = FindForms();
    const CHARACTERBASE& line = RowOrEmpty(Accessor::CharacterBase, unit->baseId());
    const uint32_t formIds[] = {line.evolutionToCharacterId1, line.evolutionToCharacterId2};
    FillList(CanvasGroup_Pair_Form, known.size(), [&](int i) {
        constexpr int NotOwned = 7447, Level = 7449;
        constexpr uint64_t Balls[] = {Img_Potential_Ball1_1, Img_Potential_Ball2_1, Img_Potential_Ball3_1, Img_Potential_Ball4_1};
        constexpr uint64_t Gains[] = {Img_Gains_Gain1, Img_Gains_Gain2, Img_Gains_Gain3, Img_Gains_Gain4};
        const Character* form = known[size_t(i)].get();
        const int32_t potential = form ? form->potential : 0;
        GetElement(CanvasGroup_Pair_Form, i).PlayAnimation(form ? "Possession" : "Unowned");
        // The label gives the level of a form that is there. For a missing one it says so, but
        // only where IsShowNotPossessedText allows it.
        GetElement(TxtLabel_Form_Level, i).SetActive(form || IsShowNotPossessedText());
        if (form) GetElement(TxtLabel_Form_Level, i).SetMessageId(Level, {{"Level", form->level}});
        else GetElement(TxtLabel_Form_Level, i).SetMessageId(NotOwned);
        GetElement(SAtlas_Form_Type, i).SetActive(form && form->fateBranchType() != Data::FateBranchType::None);
        if (form) GetElement(SAtlas_Form_Type, i).ChangeAtlasSprite(FateBranchUtility::GetTypeBoostIcon(form->fateBranchType()));
        for (uint64_t row : {HLayout_Form_Potential, HLayout_Form_Gains}) GetElement(row, i).SetActive(form != nullptr);
        // A potential of 2 colours the first two balls. The gains beside them light up as far, but
        // only while the bonus is enabled. A missing form counts as potential 0.
        for (int32_t step = 0; step < int32_t(std::size(Balls)); ++step) {
            GetElement(Balls[step], i).SetColor(step < potential ? Color{1, 0.85f, 0.48f, 1} : Color{1, 1, 1, 0.2f});
            GetElement(Gains[step], i).SetColor(bonus.isEnabled && step < potential ? Color{1, 1, 1, 1} : Color{1, 1, 1, 0.2f});
        }
        // A missing form is still pictured, by the id that the table gives for it.
        if (const uint32_t shown = form ? form->uid : formIds[i]) forms[i].Show(GetObject(Node_Form_Picture, i), shown, PictureSlot::Party);
    });
    constexpr int NotActive = 7446, BonusLevel = 7444;
    const std::string most = unit->destinyBonusLevel >= CharacterDestinyBonus::LevelMax() ? "MAX" : std::to_string(unit->destinyBonusLevel);
    GetElement(TxtLabel_BonusLevel_Text)
        .SetText(bonus.isEnabled ? MessageManager::GetMessage(BonusLevel) + " " + most : MessageManager::GetMessage(NotActive));
    const std::tuple<int, int32_t, int32_t> values[] = {{131, unit->characterHp(), bonus.hp},
                                                        {134, unit->characterAttack(), bonus.attack},
                                                        {135, unit->characterDefence(), bonus.defense},
                                                        {137, unit->characterAgility(), bonus.agility}};
    FillList(Node_Values_Row, std::size(values), [&](int i) {
        const auto& [name, total, gain] = values[size_t(i)];
        GetElement(TxtLabel_Row_Name, i).SetMessageId(name);
        // The total already contains an enabled bonus, so it is taken off for the first column:
        // 1200 with a gain of 150 reads 1050 and +150. While the bonus is off the total stands
        // alone.
        GetElement(TxtLabel_Row_Without, i).SetText(std::to_string(bonus.isEnabled ? total - gain : total));
        GetElement(TxtLabel_Row_Bonus, i).SetText(bonus.isEnabled ? "+" + std::to_string(gain) : "");
    });
}

// The player's own ones, another player's, or how far nobody's can come.
DestinyBonusUtility::EvolutionCharacters CharacterDetailSceneScript::FindForms() const {
    if (DataUtility::IsOwnCharacter(uint32_t(original->serverId))) return DestinyBonusUtility::GetEvolutionCharacter(unit->uid, true);
    // Another player's forms can't be looked up locally, so they are rebuilt from the id, level
    // and potential that the unit carries. An id of 0 leaves its place null.
    const CharacterDestinyBonus::EvolutionCharacter theirs[] = {original->destinyBonus.evolutionCharacter1,
                                                                original->destinyBonus.evolutionCharacter2};
    DestinyBonusUtility::EvolutionCharacters found;
    for (size_t i = 0; i < std::size(theirs); ++i)
        if (theirs[i].id) found[i] = std::make_shared<Character>(theirs[i].id, theirs[i].level, 1, theirs[i].potential);
    // One form found is enough to show what the unit really has. The table's forms, raised to
    // their highest, step in only when there is none and the highest values are asked for.
    if (found[0] || found[1] || !isHighest) return found;
    const CHARACTERBASE& line = RowOrEmpty(Accessor::CharacterBase, unit->baseId());
    const uint32_t forms[] = {line.evolutionToCharacterId1, line.evolutionToCharacterId2};
    for (size_t i = 0; i < std::size(forms); ++i)
        if (forms[i]) found[i] = MakeHighest(Character(forms[i], 1, 1, 0));
    return found;
}

// Where others' characters are shown, or those to come, nobody misses a form.
bool CharacterDetailSceneScript::IsShowNotPossessedText() const {
    constexpr uint32_t OfOthers[] = {SCENES::PrePlayersBattle,   SCENES::PlayersBattlePartyInfo, SCENES::AntBattleResult,
                                     SCENES::CharacterPromotion, SCENES::GachaChoiceList,        SCENES::RodTop,
                                     SCENES::RodBattlePhase,     SCENES::RodBattleResult,        SCENES::RodPreBattle,
                                     SCENES::RodGuildParty,      SCENES::UseRateRankingList};
    // The screen that opened this one decides; if it gave no id, the current scene does.
    const uint32_t scene = ownerSceneId ? ownerSceneId : Global::sceneController().currentSceneId;
    // Friends are chosen here beside units of the player, so the owner of the unit settles it and
    // not the scene.
    if (scene == SCENES::FriendSelect) return DataUtility::IsOwnCharacter(uint32_t(original->serverId));
    return std::ranges::find(OfOthers, scene) == std::end(OfOthers);
}

// The bonus waits until the player has looked: then it begins, with a staging.
void CharacterDetailSceneScript::CheckDestinyBonus() {
    constexpr int32_t IsWaiting = 1;
    if (!original || !DataUtility::IsOwnCharacter(uint32_t(original->serverId))) return;
    const uint32_t base = original->baseId();
    // Read before the request and passed on to the staging as they were, whatever the renewal
    // changes in between.
    const int32_t level = DestinyBonusUtility::GetDestinyBonusLevelFromBaseId(base),
                  status = DestinyBonusUtility::GetDestinyBonusStatusFromBaseId(base);
    // isAsking is set only when the bonus is really waiting, since the second half isn't evaluated
    // otherwise. It blocks a second request when the tab is opened again before the answer; both
    // the answer and the failure clear it.
    if (status != IsWaiting || std::exchange(isAsking, true)) return;
    ApiCharacterDisplayeddestinybonus api;
    api.request.character_base_id = int32_t(base);
    Global::networkManager().Connect(
        api, this,
        [this, base, level, status](ApiCharacterDisplayeddestinybonus& done) {
            isAsking = false;
            if (done.Result() != ApiCore::SUCCESS) return;
            // The screen may have closed while the server answered, so original is checked here
            // and unit again after the staging.
            if (original) original->RenewDestinyBonus();
            DestinyBonusProductionSceneScript::OpenDestinyBonusProduction(base, level, status, this, [this] {
                if (unit) ShowAll();
            });
        },
        [this] { isAsking = false; });
}

void CharacterDetailSceneScript::GoToFateBranch() {
    if (!original) return;
    if (!FateBranchUtility::IsFateBranchedCharacterBase(original->baseId()))
        return QuestUtility::ShowBiographyQuestConditionDialog(original->baseId());
    // Held as a reference that can be tested, because the scene may be gone by the time this page
    // has closed.
    const Ref roads(Global::sceneController().FindSceneBase<FateBranchSceneScript>(SCENES::FateBranch));
    if (roads && Global::sceneController().currentSceneId == SCENES::FateBranch) {
        // If the roads lie right beneath, no scene change is needed: they show the unit once this
        // page is out of the way. Its server id is kept because OnClosed empties original, and the
        // unit is looked up again at that moment.
        page->WhenClosed(this, [roads, chosen = original->serverId] {
            if (roads) roads->Show(Data::LocalData::Instance().GetOwnCharacter(chosen));
        });
        // The list is told before the page closes, so that it doesn't come back over the roads.
        if (auto* list = Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList)) list->StayClosed();
        return page->Close();
    }
    if (!Global::transitionController().CanChangeTo(SCENES::FateBranch)) return;
    // The choice has to be stored before the change of scene, as this screen hands nothing else
    // over.
    Data::Temporary& left = *Data::LocalData::Instance().temporary;
    left.currentSelectedBiographyCharacterId = original->baseId();
    left.currentSelectedBiographyCharacterUserId = original->serverId;
    Global::transitionController().ChangeSceneForBackToCurrent(SCENES::FateBranch);
}

// --- The whole picture

void CharacterDetailSceneScript::OpenWholeImage() {
    if (!unit || whole->IsShow()) return;
    Global::multiTouchController().Allow();
    // Zoom, place and finger state start afresh, or the picture would open as the last one was
    // left.
    scale = 1;
    fingersApart = moved = 0;
    GetObject(Node_uiWholeImage_Picture)->Place([](Placement& place) { place.scale = {1, 1, 1}, place.position = {}; });
    wholePicture.Show(GetObject(Node_uiWholeImage_Picture), unit->uid, PictureSlot::Whole);
    whole->Open();
}

void CharacterDetailSceneScript::MoveWholeImage() {
    constexpr float Largest = 2;
    const std::vector<Touch>& touches = GetInput(GetWorld()).touches;
    // Lifting one of two fingers ends the pinch. The next one then measures from its own distance
    // and from the scale reached so far.
    if (touches.size() < 2) fingersApart = 0;
    if (touches.empty()) {
        // Once all fingers are off, the next touch can count as a tap again.
        moved = 0;
        return;
    }
    SceneObject& picture = *GetObject(Node_uiWholeImage_Picture);
    const SceneObject& screen = *picture.GetParent();
    Vector2 way;
    if (touches.size() == 1) {
        // Converting both ends of the movement and subtracting gives the way in the units of the
        // picture's parent, so the picture keeps pace with the finger at any screen size.
        way = ToLocal(screen, touches[0].position) - ToLocal(screen, touches[0].position - touches[0].delta);
    } else {
        const float apart = (touches[1].position - touches[0].position).Length();
        // The first frame of a pinch notes distance and scale as its base. At least 1 is noted, as
        // the distance is divided by below.
        if (fingersApart <= 0) {
            fingersApart = std::max(apart, 1.0f);
            scaleBefore = scale;
        }
        // Measured against the start and not the last frame: fingers going from 200 to 300 apart
        // turn scale 1 into 1.5, and 500 apart would give 2.5 but is held at 2.
        scale = std::clamp(scaleBefore * apart / fingersApart, 1.0f, Largest);
    }
    for (const Touch& touch : touches) moved += touch.delta.Length();
    // Half of what the scale adds to the size: at 1.5 a picture 1000 wide can move 250 to either
    // side, and at scale 1 not at all.
    const Vector2 room = picture.GetRect().Size() * ((scale - 1) / 2);  // so that it never leaves its place
    picture.Place([&](Placement& place) {
        place.scale = {scale, scale, 1};
        // The limits also apply during a pinch, so shrinking draws a picture that was pushed aside
        // back towards the middle.
        place.position = {std::clamp(place.position.x + way.x, -room.x, room.x), std::clamp(place.position.y + way.y, -room.y, room.y), 0};
    });
}

}  // namespace Orvane
