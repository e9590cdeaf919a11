/*
 * Shows one Morva, present or only expected, as a sheet of values, parts and skills beside its
 * model, and passes touches on its buttons to the host. Each of the three Set methods calls Open,
 * which clears what the last Morva left, and then adds leader, model and buttons. Drawing runs
 * downwards: Show keeps the sheet and calls ShowForm, that calls ShowPart, and that ShowSkill for
 * each place, so a touch redraws only from its own step down. A forecast also keeps a function in
 * expect that works it out again.
 */
#include "screens/morva/MorvaSituationSceneScript.h"

#include "core/Global.h"
#include "data/BattleOptions.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "net/records/Raid.h"
#include "scenes/MorvaSituation.h"
#include "screens/character/SkillDetailDialogSceneScript.h"
#include "screens/friend/OwnProfile.h"
#include "screens/morva/MorvaModelView.h"
#include "screens/morva/MorvaSheet.h"
#include "screens/result/ReBattleButtons.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "tables/UISprite.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::MorvaSituation;
using Data::LocalDataTogetherOption;

SCENE_SCRIPT(MorvaSituationSceneScript);

namespace {

constexpr uint32_t UnknownIcon = 10000;  // in `Texture`

struct ValueElements {
    uint64_t number, buff;
};
// In the order of Attack, Defense, Agility, since one index reads this table, isRaised and the
// values of a form.
constexpr ValueElements Values[] = {
    {TxtLabel_Attack_Num, Img_Attack_Buff}, {TxtLabel_Defense_Num, Img_Defense_Buff}, {TxtLabel_Agility_Num, Img_Agility_Buff}};

struct PartElements {
    uint64_t button, selected, element, name, rare, buff, hp, gauge, fill;
};
// In the order of MorvaSheet::PartIndex: Sub1 is the law part, Sub2 the chaos part. The index also
// picks the core and becomes selectedPart.
constexpr PartElements Parts[] = {{Btn_Parts_Main, Img_Main_Selected, SAtlas_Main_Element, Txt_Main_Name, Img_Main_Rare, Img_Main_Buff,
                                   TxtLabel_Main_HP, Node_Main_Gauge, Img_Gauge_Fill},
                                  {Btn_Parts_Sub1, Img_Sub1_Selected, SAtlas_Sub1_Element, Txt_Sub1_Name, Img_Sub1_Rare, Img_Sub1_Buff,
                                   TxtLabel_Sub1_HP, Node_Sub1_Gauge, Img_Gauge_Fill_1},
                                  {Btn_Parts_Sub2, Img_Sub2_Selected, SAtlas_Sub2_Element, Txt_Sub2_Name, Img_Sub2_Rare, Img_Sub2_Buff,
                                   TxtLabel_Sub2_HP, Node_Sub2_Gauge, Img_Gauge_Fill_2}};

struct SkillElements {
    uint64_t root, icon, name, element, amount, info;
};
// In the order of the skills of a part, the element blast first.
constexpr SkillElements Skills[] = {
    {Node_Skills_Blast, SAtlas_Blast_Icon, Txt_Blast_Name, SAtlas_Blast_Element, TxtLabel_Element_Num, Btn_Blast_BtnInfo},
    {Node_Skills_Skill1, SAtlas_Skill1_Icon, Txt_Skill1_Name, SAtlas_Skill1_Element, TxtLabel_Element_Num_1, Btn_Skill1_BtnInfo},
    {Node_Skills_Skill2, SAtlas_Skill2_Icon, Txt_Skill2_Name, SAtlas_Skill2_Element, TxtLabel_Element_Num_2, Btn_Skill2_BtnInfo},
    {Node_Skills_Skill3, SAtlas_Skill3_Icon, Txt_Skill3_Name, SAtlas_Skill3_Element, TxtLabel_Element_Num_3, Btn_Skill3_BtnInfo}};

// What stands below, by why it is shown. A label of 0 keeps what it says.
enum : unsigned { MorvaSet = 1, Setting = 2, Confirmation = 4, GranSkill = 8, Together = 16 };
// `shown` joins the bits above: MorvaSet | GranSkill | Confirmation is 1 + 8 + 4 = 13, which
// leaves Setting and Together hidden.
struct Buttons {
    unsigned shown;
    int morvaSetLabel;
};
// Indexed by the number of the ExpectationType, so a new type needs its row at the same position.
constexpr Buttons ButtonsByExpectation[] = {
    {MorvaSet | Together, 3229},                  // Quest
    {MorvaSet | Together, 3229},                  // Raid
    {MorvaSet | GranSkill, 3230},                 // GranWarsIndividual
    {MorvaSet | GranSkill | Confirmation, 3231},  // GranWarsIndividualEntry
    {MorvaSet | GranSkill, 3230},                 // GranWarsBrigade
    {Setting | GranSkill, 0},                     // GranWarsBrigadeChangeSet
    {GranSkill | Confirmation, 0},                // GranWarsBrigadeEntry
    {0, 0},                                       // Favorite
};

// Also of one that is yet undecided.
std::string GetElementIcon(Element element) {
    return element == Element::Indefinite ? UI::Utility::GetTextureSpriteName(UnknownIcon) : UI::Utility::GetElementIconSpriteName(element);
}

// Sets all five buttons, also those to be hidden, so that none is left over from the Morva shown
// before.
void ShowButtons(const UISceneBase& screen, Buttons buttons) {
    const auto show = [&](uint64_t element, unsigned button) { screen.GetElement(element).SetActive(buttons.shown & button); };
    show(AnimGrp_Buttons_BtnMORVASet, MorvaSet);
    show(AnimGrp_Buttons_SettingSet, Setting);
    show(Btn_Buttons_BtnConfirmation, Confirmation);
    show(Btn_Buttons_BtnGranSkill, GranSkill);
    show(Btn_Buttons_ReBattleOrTogether, Together);
    if (buttons.morvaSetLabel) screen.GetElement(TxtLabel_BtnMORVA_Label).SetMessageId(buttons.morvaSetLabel);
    if (buttons.shown & GranSkill) screen.GetElement(AnimGrp_Buttons_BtnGranSkill).PlayAnimation("In");
    if (buttons.shown & Together) screen.GetElement(AnimGrp_Buttons_ReBattleOrTogether).PlayAnimation("In");
}

// Null while that scene is not there; the callers check.
OutGameBottomMenuSceneScript* GetBottomMenu() {
    return Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu);
}

}  // namespace

// Defined here, where the types behind the unique pointers are complete, as creating and deleting
// them requires.
MorvaSituationSceneScript::MorvaSituationSceneScript() = default;
MorvaSituationSceneScript::~MorvaSituationSceneScript() = default;

// --- Its life

void MorvaSituationSceneScript::OnPreAwake() { Needs({SCENES::ActorManager, SCENES::SkillDetailDialog, SCENES::MorvaLoading}); }

void MorvaSituationSceneScript::OnInitialize() {
    // Comes first, as the SetActive at the end of this method must reach the model too.
    model = std::make_unique<MorvaModelView>(*this);
    reBattleButton = std::make_unique<UIButtonTogether>(*this, ReBattleId{Btn_Buttons_ReBattleOrTogether, Btn_Buttons_ReBattleOrTogether});
    OwnProfile::Instance().onAnswer.Add(this, [this] {  // the hero may have another element now
        // Only a forecast has expect; for a Morva that is present it is null and the answer
        // changes nothing.
        if (isOpen && expect) expect();
    });
    OnClick(Btn_BtnMORVASet_BtnMORVA, [this] { Tell(&MorvaSituationHost::onMorvaSet); });
    OnClick(Btn_SettingSet_BtnSetting, [this] { Tell(&MorvaSituationHost::onCurrent); });
    OnClick(Btn_Buttons_BtnConfirmation, [this] { Tell(&MorvaSituationHost::onConfirmation); });
    OnClick(Btn_Buttons_BtnGranSkill, [this] { Tell(&MorvaSituationHost::onGranSkillInfo); });
    // Listens to the events themselves because DisableOn has to count as well as On. The callback
    // redraws the button with whatever option holds after the dialog.
    eventDistributor.AddListenerById(Btn_Buttons_ReBattleOrTogether, [this](UIEvent& event) {  // out of use, it says why
        if (event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn)
            reBattleButton->OpenDialog([this] { ShowTogetherOption(); });
    });
    OnClick(Btn_FormSet_BtnForm, [this] { ShowForm(!isOptionalMorva); });
    for (int i = 0; i < int(std::size(Parts)); ++i) OnClick(Parts[i].button, [this, i] { ShowPart(i); });
    for (int i = 0; i < int(std::size(Skills)); ++i) OnClick(Skills[i].info, [this, i] { OpenSkill(i); });
    // Hidden until one of the Set methods opens it.
    SetActive(false);
}

void MorvaSituationSceneScript::OnUpdate() {
    model->Update();
    // Redrawn only when the number of seconds has changed, not in every frame. Once the time is
    // up, ShowTime clears endDate and this comes to rest.
    if (endDate && GeneralUtility::CalculateTimeDifference(*endDate, false) != shownSeconds) ShowTime();
}

// SetActive and Close may still be called after this, which is why they check the model.
void MorvaSituationSceneScript::OnRelease() { model.reset(); }

// --- Opening and closing

void MorvaSituationSceneScript::SetActive(bool isActive) {
    SetActiveRegisterChilds(isActive);
    // The model is not among the registered children and has to be switched on its own. It is null
    // before OnInitialize and after OnRelease.
    if (model) model->SetActive(isActive);
}

// The common start of the three Set methods. Leader, model and buttons are left to the caller, who
// must set them afterwards; expect and endDate too, as they are cleared here.
void MorvaSituationSceneScript::Open(MorvaSheet newSheet, uint32_t titleTableId, bool hasBottomMenu) {
    isOpen = true;
    SetActive(true);
    // Opened under this scene's id, by which Close later restores what was there before.
    if (auto* menu = GetBottomMenu(); menu && hasBottomMenu) menu->Open(sceneId);
    OpenTitleAndGuide(titleTableId);
    selectedPart = MorvaSheet::Main;
    // Else an answer of OwnProfile would draw the last forecast over the Morva that is opened now.
    expect = nullptr;
    endDate.reset();
    GetElement(TxtLabel_uiMorvaSituation_Time).SetActive(false);
    GetElement(Node_uiMorvaSituation_Record).SetActive(false);
    GetElement(TxtLabel_uiMorvaSituation_PlayerName).SetActive(false);
    GetElement(AnimGrp_uiMorvaSituation_FormSet).SetActive(newSheet.optional.has_value());
    if (newSheet.optional) GetElement(AnimGrp_uiMorvaSituation_FormSet).PlayAnimation("In");
    // Must precede Show, which draws the form that this names.
    isOptionalMorva = false;
    Show(std::move(newSheet));
}

// Replaces the sheet but keeps the chosen form and part, so a refreshed forecast does not throw
// the player back to the first part.
void MorvaSituationSceneScript::Show(MorvaSheet newSheet) {
    sheet = std::make_unique<MorvaSheet>(std::move(newSheet));
    using namespace UI::Utility;
    GetElement(Node_RankSet_ExpectedRank).SetActive(sheet->isExpected);
    GetElement(SAtlas_RankSet_FixedRank).SetActive(!sheet->isExpected);
    // All three icons are set whichever is visible. A Morva that is present has its one rank in
    // both lowestRank and highestRank.
    GetElement(SAtlas_RankSet_FixedRank).ChangeAtlasSprite(GetRankIconSpriteName(sheet->lowestRank, false));
    GetElement(SAtlas_ExpectedRank_Lowest).ChangeAtlasSprite(GetRankIconSpriteName(sheet->lowestRank, false));
    GetElement(SAtlas_ExpectedRank_Highest).ChangeAtlasSprite(GetRankIconSpriteName(sheet->highestRank, false));
    for (size_t i = 0; i < std::size(Values); ++i) GetElement(Values[i].buff).SetActive(sheet->isRaised[i]);
    for (size_t i = 0; i < std::size(Parts); ++i) {
        const MorvaSheet::Core& core = sheet->cores[i];
        GetElement(Parts[i].element).ChangeAtlasSprite(GetElementIcon(core.element));
        GetElement(Parts[i].rare).SetActive(core.isRare);
        // The buff on HP is one for the whole Morva, so all three parts bear the mark or none
        // does.
        GetElement(Parts[i].buff).SetActive(sheet->isHpRaised);
        GetElement(Parts[i].hp).SetText(core.hp);
        // An expected core has no life: its gauge is hidden and its fill set to 0.
        GetElement(Parts[i].gauge).SetActive(core.life.has_value());
        GetElement(Parts[i].fill).SetGauge(core.life.value_or(0));
    }
    ShowForm(isOptionalMorva);
}

void MorvaSituationSceneScript::SetExpectation(const MorvaUnits& law, const MorvaUnits& chaos,
                                               std::shared_ptr<const Data::Character> leader, ExpectationType type,
                                               const NwoRaidDailyBuff* dailyBuff, int32_t totalStageRankExp) {
    // Without a leader there is nothing to forecast, and whatever is on the screen stays.
    if (!leader) return;
    // Only a raid turns experience into a rank; every other type is reckoned with 1, whatever
    // totalStageRankExp says.
    const int32_t stageRank = type == ExpectationType::Raid ? DataUtility::GetMorvaRankFromExp(totalStageRankExp) : 1;
    // They have a menu of their own.
    const bool isEntry = type == ExpectationType::GranWarsIndividualEntry || type == ExpectationType::GranWarsBrigadeEntry;
    Open(MorvaSheet::Expect(law, chaos, *leader, dailyBuff, stageRank), UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaExpectation, !isEntry);
    model->CreateLeaderCharacter(leader->uid, leader->name());
    // Set after Open, which clears it. It holds copies of both groups and of the buff, as the
    // caller's may be gone when it runs, but shares the leader, so a change in that unit shows at
    // the next run. The giant is not created again, only sheet and leader.
    expect = [=, this, buff = dailyBuff ? std::optional(*dailyBuff) : std::nullopt] {
        Show(MorvaSheet::Expect(law, chaos, *leader, buff ? &*buff : nullptr, stageRank));
        model->CreateLeaderCharacter(leader->uid, leader->name());
    };
    // Gray and without rare parts, as it is only expected.
    model->CreateMorvaActor(sheet->GetCharacterId(), true, {});
    ShowButtons(*this, ButtonsByExpectation[size_t(type)]);
    if (ButtonsByExpectation[size_t(type)].shown & Together) ShowTogetherOption();
}

void MorvaSituationSceneScript::SetRaidSituation(const NwoRaidPlateInfo& morva, bool isShowPlayerName) {
    const NwoMorvaDetailInfo& detail = morva.detail_info;
    Open(MorvaSheet::Of(detail), UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaDetail, true);
    // Serves both as the leader's name, if that is a hero, and as the label further down.
    const std::string creator = StringSurrogateUtility::ToNameLine(morva.creator_name);
    model->CreateLeaderCharacter(detail.main_core_character_id, creator);
    model->CreateMorvaActor(sheet->GetCharacterId(), false, {sheet->cores[0].isRare, sheet->cores[1].isRare, sheet->cores[2].isRare});
    // A raid's Morva has no buttons here; this hides those of an earlier forecast.
    ShowButtons(*this, {0, 0});

    GetElement(TxtLabel_uiMorvaSituation_PlayerName).SetActive(isShowPlayerName);
    GetElement(TxtLabel_uiMorvaSituation_PlayerName).SetText(creator);
    constexpr int Defeated = 484, People = 486;
    GetElement(Node_uiMorvaSituation_Record).SetActive(true);
    GetElement(TxtLabel_Record_People).SetMessageId(People, {{"PersonCount", morva.current_room_people}});
    GetElement(TxtLabel_Record_Defeated).SetMessageId(Defeated, {{"PersonCount", morva.defeated_characters_count}});
    GetElement(TxtLabel_uiMorvaSituation_Time).SetActive(true);
    // With no HP left in the main part, endDate stays empty as Open left it, and ShowTime writes
    // that the time is up instead of counting on.
    if (detail.main_core_param.hp) endDate = morva.end_date;
    ShowTime();
}

void MorvaSituationSceneScript::SetGranWarsSituation(const NwoMorvaDetailInfo& morva) {
    Open(MorvaSheet::Of(morva), UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaDetail, true);
    // Without a player's name, the leader goes by the character's own.
    model->CreateLeaderCharacter(morva.main_core_character_id, "");
    model->CreateMorvaActor(sheet->GetCharacterId(), true, {sheet->cores[0].isRare, sheet->cores[1].isRare, sheet->cores[2].isRare});
    // The label id is 0 because the button that bears the label is hidden.
    ShowButtons(*this, {GranSkill | Confirmation, 0});
}

void MorvaSituationSceneScript::Close() {
    // A second call does nothing, so menu and title are given back only once per opening.
    if (!std::exchange(isOpen, false)) return;
    if (auto* menu = GetBottomMenu()) menu->RestoreBeforeScene(sceneId);
    // Back to the giant, so that the next Morva does not open on the leader's side.
    if (model) model->HideLeader();
    endDate.reset();
    SetActive(false);
    // A host without a title of its own has 0 here, and the title stays as it is.
    if (host.titleTableId) OpenTitleAndGuide(host.titleTableId, host.guideTableId);
}

void MorvaSituationSceneScript::OnBackEvent() {
    // Closed first, so that whatever the host opens in onBack is not closed again.
    Close();
    Tell(&MorvaSituationHost::onBack);
}

// The host may put another one in its place meanwhile.
void MorvaSituationSceneScript::Tell(std::function<void()> MorvaSituationHost::* what) const {
    const auto callback = host.*what;
    // A callback may reach into its owner, so it is not called once the owner is gone.
    if (callback && host.owner) callback();
}

// The tabs are borrowed from whatever overrideBottomMenuTab refers to. If that is empty or is no
// IBottomMenuTab, the cast gives null and there are no tabs; GetFirstActiveTabIndex then answers
// 0.
BottomMenuTabs MorvaSituationSceneScript::CreateBottomMenuTabSetting() {
    auto* tabs = dynamic_cast<IBottomMenuTab*>(overrideBottomMenuTab.Get());
    return tabs ? tabs->CreateBottomMenuTabSetting() : nullptr;
}
int MorvaSituationSceneScript::GetFirstActiveTabIndex() {
    auto* tabs = dynamic_cast<IBottomMenuTab*>(overrideBottomMenuTab.Get());
    return tabs ? tabs->GetFirstActiveTabIndex() : 0;
}

// --- What it shows

void MorvaSituationSceneScript::ShowForm(bool newIsOptional) {
    // Falls back to the usual form if the sheet has no other. The flag is therefore true only
    // while sheet->optional holds a value, on which GetSkill relies.
    isOptionalMorva = newIsOptional && sheet->optional;
    const MorvaSheet::Form& form = isOptionalMorva ? *sheet->optional : sheet->usual;
    GetElement(Txt_uiMorvaSituation_Name).SetText(MessageUtility::GetCharacterName(form.parts[MorvaSheet::Main].characterId));
    for (size_t i = 0; i < std::size(Parts); ++i)
        GetElement(Parts[i].name).SetText(MessageUtility::GetCharacterName(form.parts[i].characterId));
    for (size_t i = 0; i < std::size(Values); ++i) GetElement(Values[i].number).SetText(form.values[i]);
    GetElement(AnimGrp_FormSet_BtnForm).PlayAnimation(isOptionalMorva ? "On" : "Off");
    // The skills differ between the forms, so the part that is open is drawn anew. HP and elements
    // are common to both and stay.
    ShowPart(selectedPart);
    // May come before the model is there; it remembers the form and takes it on later.
    model->ChangeForm(isOptionalMorva);
}

// Moves the mark and changes the skills; name and HP of all three parts are always in sight.
void MorvaSituationSceneScript::ShowPart(int part) {
    selectedPart = part;
    for (int i = 0; i < int(std::size(Parts)); ++i) GetElement(Parts[i].selected).SetActive(i == part);
    for (int i = 0; i < int(std::size(Skills)); ++i) ShowSkill(i);
}

// With isOptional the sheet must have its other form, else this reads an empty optional. part and
// place must lie within the tables above.
static const MorvaSheet::Skill& GetSkill(const MorvaSheet& sheet, bool isOptional, int part, int place) {
    return (isOptional ? *sheet.optional : sheet.usual).parts[size_t(part)].skills[size_t(place)];
}

// Known shows everything; OnlyIcon has the skill's icon but the text for unknown ones; Unknown has
// neither icon nor name of its own; Hidden takes the whole place away.
void MorvaSituationSceneScript::ShowSkill(int place) const {
    using Look = MorvaSheet::Skill;
    constexpr int Unknown = 3020;
    const MorvaSheet::Skill& shown = GetSkill(*sheet, isOptionalMorva, selectedPart, place);
    const SkillElements& elements = Skills[place];
    const Data::Skill skill(shown.uid);
    const bool isKnown = shown.look == Look::Known;
    GetElement(elements.root).SetActive(shown.look != Look::Hidden);
    // Goes by the uid and not by the look, which is how OnlyIcon gets its real icon.
    GetElement(elements.icon).ChangeAtlasSprite(shown.uid ? std::string(skill->iconName) : UI::Utility::GetTextureSpriteName(UnknownIcon));
    GetElement(elements.name).SetText(isKnown ? skill.name() : MessageManager::GetMessage(Unknown));
    GetElement(elements.element).SetActive(isKnown);
    // The element is that of the part's core, not one read from the skill.
    GetElement(elements.element).ChangeAtlasSprite(GetElementIcon(sheet->cores[size_t(selectedPart)].element));
    GetElement(elements.amount).SetNumberToText(skill->requiredElementAmount);
    GetElement(elements.info).SetActive(isKnown);
}

void MorvaSituationSceneScript::OpenSkill(int place) const {
    const Data::Skill skill(GetSkill(*sheet, isOptionalMorva, selectedPart, place).uid);
    // In a forecast the skill belongs to the character of the chosen part, in a Morva that is
    // present to that of the main part. It is taken from the usual form even while the other is
    // shown.
    const uint32_t unitId = sheet->usual.parts[size_t(sheet->isExpected ? selectedPart : int(MorvaSheet::Main))].characterId;
    if (!unitId || !skill.IsValid()) return;
    auto unit = std::make_shared<Data::Character>(unitId, 1, 1, 0);
    // Gives the unit the element that the sheet shows for this part, in place of the character's
    // own.
    unit->overwriteElement = sheet->cores[size_t(selectedPart)].element;
    // The function takes copies of unit and skill, so it does not depend on this method still
    // running when the dialog is there.
    OpenOver<SkillDetailDialogSceneScript>(SCENES::SkillDetailDialog, sceneId,
                                           [=](SkillDetailDialogSceneScript& dialog) { dialog.Open(unit, skill); });
}

void MorvaSituationSceneScript::ShowTime() {
    constexpr int TimeLeft = 482;
    shownSeconds = endDate ? GeneralUtility::CalculateTimeDifference(*endDate, false) : 0;
    // With 1 second left the time is still shown; at 0 or below endDate is cleared, which leads to
    // the text for time up and ends the redrawing in OnUpdate.
    if (shownSeconds <= 0) endDate.reset();
    const std::string time = endDate ? StringUtility::SecondsToString(shownSeconds, TimeToStringFormat::HHmm)
                                     : StringUtility::GetTimeUpString(TimeToStringFormat::HHmm);
    GetElement(TxtLabel_uiMorvaSituation_Time).SetMessageId(TimeLeft, {{"Time", time}});
}

// Reads the options afresh at each call: when a forecast with this button opens, and when its
// dialog calls back.
void MorvaSituationSceneScript::ShowTogetherOption() {
    constexpr int Times = 8156;
    reBattleButton->UpdateView(LocalDataTogetherOption::enableOption(), true);
    GetElement(TxtLabel_ReBattleOrTogether_Boost).SetMessageId(Times, {{"Num", Data::LocalData::Instance().adventQuestBoostNum()}});
}

}  // namespace Orvane
