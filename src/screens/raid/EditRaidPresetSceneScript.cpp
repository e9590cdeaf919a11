/*
 * Lets the player edit the raid presets: their members, leading side, name and order of view.
 * RaidPresetCache holds the presets and the current index, and nearly every action changes it
 * first and then redraws members, name, side and giant from it. Edits stay in the cache until the
 * preset is left, renamed or copied to, or the screen is left. Input counts only while IsFree
 * holds, that is, when the page has finished appearing and no member animation runs. Other scenes
 * that cover the page are entered through CloseFor and left through Open.
 */
#include "screens/raid/EditRaidPresetSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SmutFilter.h"
#include "data/Temporary.h"
#include "scenes/EditRaidPreset.h"
#include "screens/common/AutoSetDialogSceneScript.h"
#include "screens/friend/OwnProfile.h"
#include "screens/icons/ChooseIcon.h"
#include "screens/morva/GiantView.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "screens/party/AutoOrganizer.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/party/PartyDialogs.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::EditRaidPreset;

SCENE_SCRIPT(EditRaidPresetSceneScript);

namespace {

// Lamps are addressed as Tog_Lamps_Number1 plus an index from 0 to 7, so their element ids have to
// follow one another.
constexpr uint64_t LampNum = 8;
enum Sound : uint32_t { SwipeSide = 1000006, SwipeUp = 1000013, Dissolved = 1000014 };

// Null if the scene is not there, which the buttons' handlers take as a reason to do nothing.
template <class Screen>
Screen* Find(uint32_t sceneId) {
    return Global::sceneController().FindSceneBase<Screen>(sceneId);
}

// Tells the shared party controller which elements of this page to use. The base class does the
// sliding and switching, and gets its member views from CreateMember.
class Members : public PartyMemberControllerBase {
public:
    explicit Members(UISceneBase& scene)
        : PartyMemberControllerBase(scene, {.root = AnimGrp_uiRaidPreset01_Positionparty,
                                            .nodePosCenter = Node_Positionparty_PositionCenter,
                                            .nodePosRight = Node_Positionparty_PositionRight,
                                            .nodePosLeft = Node_Positionparty_PositionLeft}) {}

protected:
    std::shared_ptr<PartyMemberBase> CreateMember(int duplicateId) override {
        // Law comes before Chaos in both the places and the shades, with slots 1 to 4 in order.
        // Mixing them up would show units on the wrong side or in the wrong slot.
        const PartyMemberBase::Element element{
            .root = AnimGrp_PositionCenter_Party,
            .nodeLaw = Node_Party_LawSet,
            .nodeChaos = Node_Party_ChaosSet,
            .places = {{{Node_LawSet_Slot1, Node_LawSet_Slot2, Node_LawSet_Slot3, Node_LawSet_Slot4},
                        {Node_ChaosSet_Slot1, Node_ChaosSet_Slot2, Node_ChaosSet_Slot3, Node_ChaosSet_Slot4}}},
            .viewType = PartySet::ViewType::EditRaidPreset,
            .shades = {Img_LawSet_Shade, Img_ChaosSet_Shade}};
        return std::make_shared<PartyMemberBase>(*GetParent(), duplicateId, element,
                                                 PartyMemberBase::AnimCommand{"To_Law", "To_Chaos", "Priority"});
    }
};

}  // namespace

// Defined here and not left to the header, since a unique_ptr can only destroy a type that is
// fully known.
EditRaidPresetSceneScript::EditRaidPresetSceneScript() = default;
EditRaidPresetSceneScript::~EditRaidPresetSceneScript() = default;

// --- Coming and going

void EditRaidPresetSceneScript::OnPreAwake() {
    // Made this early because OnInitialize already counts its presets for the lamps.
    dataCache = std::make_unique<RaidPresetCache>();
    // Every scene that Find looks for later is in this list. One taken out would make its button
    // do nothing, or break the entrance in the case of PartySet.
    Needs({SCENES::IconSet, SCENES::PartySet, SCENES::IconList, SCENES::AutoSetDialog, SCENES::PartyCopyDialog, SCENES::PartyNameDialog,
           SCENES::ActorManager, SCENES::MorvaSituation});
}

void EditRaidPresetSceneScript::OnInitialize() {
    page = std::make_shared<UIPartsBase>(*this, AnimGrp_uiRaidPreset01);
    page->Initialize();
    giant = std::make_unique<GiantView>(*this, Node_uiRaidPreset01_Giant);
    OwnProfile::Instance().onAnswer.Add(this, [this] {  // the hero may look different now
        if (page->IsShow()) Show();                     // what covers it may show a giant of its own
    });
    // Wraps a button's action so that IsFree is asked at the moment of the click, not when the
    // listener is added. A click during a slide is dropped, not kept for later.
    auto listen = [this](uint64_t button, auto action) {
        OnClick(button, [this, action] {
            if (IsFree()) action();
        });
    };
    listen(Btn_Numbers_IcomArrowL, [this] { ChangePreset(SlideType::Sub, dataCache->currentPartyIndex - 1); });
    listen(Btn_Numbers_IcomArrowR, [this] { ChangePreset(SlideType::Add, dataCache->currentPartyIndex + 1); });
    listen(Btn_BottomBtn_BtnChangeset, [this] { ChangeSide(); });
    listen(Btn_BottomBtn_BtnAuto, [this] { Organize(); });
    listen(Btn_BottomBtn_BtnCopy, [this] { ChooseCopy(); });
    listen(Btn_BottomBtn_BtnDissolve, [this] { Dissolve(); });
    listen(Btn_uiRaidPreset01_PresetName, [this] { GiveName(dataCache->currentPartyIndex, {}); });
    listen(Btn_uiRaidPreset01_BtnForecast, [this] { OpenExpectation(); });
    for (uint64_t i = 0; i < LampNum; ++i) {
        // With 5 presets, lamps 0 to 4 are shown and 5 to 7 are hidden. The number is read only
        // here.
        GetElement(Tog_Lamps_Number1 + i).SetActive(i < dataCache->parties.size());
        // Not wrapped in listen: GoToPreset has to run even when the page is busy, to set the
        // lamps right again.
        OnClick(Tog_Lamps_Number1 + i, [this, i] { GoToPreset(int(i)); });
    }
    eventDistributor.AddListenerById(Sw_uiRaidPreset01_Positionparty, [this](UIEvent& event) {
        // The event type is a set of flags, so the masks tell first whether it is a swipe at all
        // and then its direction. A vertical swipe changes the side.
        const bool isSideways = (event.eventType & UIEventType::SwipeHorizontal) != UIEventType::None;
        if (!IsFree() || (event.eventType & UIEventType::SwipeAll) == UIEventType::None) return;
        SoundManager::Instance().PlaySound(isSideways ? SwipeSide : SwipeUp);
        // Swiping left brings the next preset, like the right arrow. The other sideways swipe
        // brings the one before.
        if (!isSideways) ChangeSide();
        else if (event.eventType == UIEventType::SwipeLeft) ChangePreset(SlideType::Add, dataCache->currentPartyIndex + 1);
        else ChangePreset(SlideType::Sub, dataCache->currentPartyIndex - 1);
    });
}

// The members must exist before Open, since Show uses them without a check. Until then IsFree is
// false for want of them.
void EditRaidPresetSceneScript::OnInEventPreStart() {
    members = std::make_shared<Members>(*this);
    members->Initialize();
    Find<PartySetSceneScript>(SCENES::PartySet)->SetInterface(this, this, this);
    Open();
}

void EditRaidPresetSceneScript::OnUpdate() { giant->Update(); }

void EditRaidPresetSceneScript::OnBackEvent() {
    if (!IsFree()) return;
    // Without a remembered caller, which is 0, the way back leads to CharacterCustomize.
    const uint32_t caller = Global::localData().GetSceneBackTarget(sceneId);
    Global::transitionController().ChangeScene(caller ? caller : SCENES::CharacterCustomize, {}, TransitionController::Fade);
}

// Also those presets that the server could not take before.
void EditRaidPresetSceneScript::OnOutEventPre() {
    UISceneBase::OnOutEventPre();
    dataCache->SaveAll();
    Global::localData().SetCurrentRaidPresetIndex(dataCache->currentPartyIndex, true);
}

void EditRaidPresetSceneScript::OnRelease() {
    // The screen may be released before it was ever entered, and then there are no members.
    if (members) members->Release();
    giant = nullptr;
}

// --- What is seen

bool EditRaidPresetSceneScript::IsFree() const { return page->IsShowAnimationEnd() && members && !members->IsOnChangeAnimation(); }

// Used on entry and on each return from a scene that covered the page. The cache is refreshed
// first because Show reads everything from it.
void EditRaidPresetSceneScript::Open() {
    dataCache->Refresh();
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuidePartyMorva);
    page->Open();
    giant->SetActive(true);
    Show();
}

// The giant is not part of the page's closing animation and is switched off at once. What comes
// next is handed to the page's Close, so that it follows the closing.
void EditRaidPresetSceneScript::CloseFor(std::function<void()> next) {
    giant->SetActive(false);
    page->Close(this, std::move(next));
}

// Redraws the whole preset without a slide, for when its content may have changed under the same
// index. ChangePreset and ChangeSide animate the members instead.
void EditRaidPresetSceneScript::Show() {
    members->SetStartPartyMember(*dataCache->currentParty());
    ShowName();
    ShowLeadingSide(true);
    ShowMorva();
}

void EditRaidPresetSceneScript::ShowName() {
    GetElement(Txt_PresetName_Name).SetText(dataCache->currentParty()->name);
    // A preset beyond the lamps lights the last one: index 9 gives min(9, 7), so lamp 7. It is
    // toggled silently because this only shows the choice and does not make one.
    GetElement(Tog_Lamps_Number1 + std::min(uint64_t(dataCache->currentPartyIndex), LampNum - 1)).ToggleSilently(true);
}

// Silently means straight to the end pose, even for the side already shown, as a page that has
// just opened needs. Otherwise nothing plays unless the side differs: from a Law preset to a Chaos
// one, the leader mark plays "Chaos" and the button "Push_In_Chaos".
void EditRaidPresetSceneScript::ShowLeadingSide(bool silently) {
    const ArmyId side = dataCache->currentParty()->startingSideId;
    if (!silently && side == shownSide) return;
    shownSide = side;
    const std::string name = side == ArmyId::Law ? "Law" : "Chaos";
    for (const auto& [element, group] :
         {std::pair(AnimGrp_uiRaidPreset01_Leader, name), {AnimGrp_BottomBtn_BtnChangeset, "Push_In_" + name}}) {
        GetElement(element).PlayAnimation(group);
        // Skips the group that the line above has just started, so the order matters.
        if (silently) GetElement(element).GetAnimationController().Skip(group);
    }
}

// Grey, since it is only expected. Without a leader, or with one side alone, nothing comes of them.
void EditRaidPresetSceneScript::ShowMorva() {
    const bool isReady = dataCache->IsAllowCreateDecide();
    GetElement(Btn_uiRaidPreset01_BtnForecast).SetButtonInteractable(isReady);
    // Leaving here also protects the next line, which reads the leader's character without a
    // check. IsAllowCreateDecide must therefore stay false while there is no leader.
    if (!isReady) return giant->Remove();
    giant->Show(RowOrEmpty(Accessor::Morva, dataCache->currentParty()->GetMorvaLeader()->character->morvaId()).baseCharacterUid,
                {.isGray = true});
}

// --- To another preset or side

void EditRaidPresetSceneScript::GoToPreset(int index) {
    const int current = dataCache->currentPartyIndex;
    // The direction follows the indexes: from 2 to 5 slides as Add, from 2 to 0 as Sub.
    if (index != current && IsFree()) ChangePreset(current > index ? SlideType::Sub : SlideType::Add, index);
    // Also when nothing changed. The touch may have moved the lamps already, and this puts the
    // light back on the current preset.
    ShowName();
}

void EditRaidPresetSceneScript::ChangePreset(SlideType type, int index) {
    // Sends the preset that is being left, so it has to come before the index moves on. Afterwards
    // the old index is gone.
    dataCache->CallApiPresetSet(dataCache->currentPartyIndex);
    // From the first preset, the left arrow passes -1 unchecked, so the range is a matter for this
    // call. That is why everything below reads currentParty and not the index.
    dataCache->SetAdjustPartyIndex(index);
    members->ChangeParty(type, *dataCache->currentParty(), {});
    ShowName();
    ShowLeadingSide(false);
    ShowMorva();
}

void EditRaidPresetSceneScript::ChangeSide() {
    const auto& preset = dataCache->currentParty();
    // Turned around in the cache before anything is drawn, since ShowLeadingSide compares the
    // preset's side with the one shown. Nothing is sent yet.
    preset->startingSideId = ToOppositeSide(preset->startingSideId);
    members->SwitchArmy(preset->startingSideId, {});
    ShowLeadingSide(false);
    ShowMorva();
}

// --- Who belongs to it

void EditRaidPresetSceneScript::OnClickPartySetPanel(int duplicateIndex) {
    if (!IsFree()) return;
    // The panel knows only the id of its duplicate, which is translated into a slot of the side in
    // front. It is stored first because ChooseMember and its callbacks read the slot from the
    // cache.
    dataCache->selectCharacterIndex = members->GetPartyMemberIndexFromDuplicateId(duplicateIndex);
    ChooseMember();
}

// Opens the list of characters for the slot in selectCharacterIndex and puts the answer there. The
// callbacks read the cache each time they are called, so slot and preset must not change while the
// list is open.
void EditRaidPresetSceneScript::ChooseMember() {
    constexpr int Header = 3904;
    // Collects the units of all presets, not only of this one, so that the list can mark who is
    // used anywhere. A unit in several presets counts once, and empty slots are passed over.
    auto findMembers = [this] {
        CharacterUsageChecker::ServerIds members;
        for (const auto& preset : dataCache->parties)
            for (const auto& unit : preset->GetAllCharacters())
                if (unit) members.insert(uint32_t(unit->serverId));
        return members;
    };
    auto getStatus = [this](const IconData& data) -> IconStatus {
        const auto* unit = GetIf<Data::Character>(data);
        if (!unit) return {.activate = false};
        // The restriction matters only in the leader's slot. The same unit may stand in any other
        // slot if its side allows it.
        const bool cannotLead = dataCache->selectCharacterIndex == Data::Party::MorvaLeaderIndex && unit->Row().morvaChangeRestriction;
        // Two reasons can bar a unit, and each is told in its own way: a caution on the icon for
        // one who cannot lead, and tellWhyNot for one of the wrong side.
        return {.activate = !cannotLead && EditPartyUtility::IsSettableCharacter(unit, dataCache->currentParty()->startingSideId),
                .cautionText = cannotLead ? UnitIcon::CautionText::DisableMorvaLeader : UnitIcon::CautionText::None};
    };
    Global::localData().temporary->cacheRaidPreset = dataCache->currentParty();
    ChooseIcon({.kind = IconListKind::Character,
                .list = {.settingId = ICONLISTSETTING::EditRaidPreset,
                         .option = IconListOption::DisablePossession,
                         .allowSpecialEffect = true,
                         .usage = {{OrganizedFrame::Morva, findMembers}},
                         .iconListType = DataUtility::IconListType::Morva},
                .getStatus = getStatus,
                .tellWhyNot =
                    [this](const IconData& data) {
                        const auto* unit = GetIf<Data::Character>(data);  // who cannot lead says so on the icon
                        if (unit && !EditPartyUtility::IsSettableCharacter(unit, dataCache->currentParty()->startingSideId))
                            EditPartyUtility::TellOtherSide(*unit);
                    },
                .header = MessageManager::GetMessage(Header),
                .partyName = dataCache->currentParty()->name,
                .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideCharacterSelectParty,
                .canRemove = dataCache->currentMember()->character != nullptr},
               this, [this](const IconData& chosen) {
                   // A choice that holds no character gives null, which empties the slot.
                   const auto* unit = std::get_if<std::shared_ptr<Data::Character>>(&chosen);
                   dataCache->SetCharacter(unit ? *unit : nullptr);
               });
}

std::shared_ptr<Data::PartyMember> EditRaidPresetSceneScript::GetPartyMemberForDetail(int duplicateIndex) {
    // Duplicates show the leading side, so the slot is looked up there and not on the side behind.
    return dataCache->currentParty()->startingSide()->memberData[size_t(members->GetPartyMemberIndexFromDuplicateId(duplicateIndex))];
}

bool EditRaidPresetSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // False tells the caller that the detail will not open, and openDetail is then dropped.
    if (!IsFree()) return false;
    CloseFor(std::move(openDetail));
    return true;
}

void EditRaidPresetSceneScript::ClosedDetail() { Open(); }

void EditRaidPresetSceneScript::OpenExpectation() {
    auto* situation = Find<MorvaSituationSceneScript>(SCENES::MorvaSituation);
    if (!situation) return;
    // The scene may be gone by the time the page has closed, so it is held by a Ref and asked
    // again. If it is gone, the page is opened once more, or the player would be left with an
    // empty screen.
    CloseFor([this, situation = Ref(situation)] {
        if (!situation) return Open();
        const Data::Party& preset = *dataCache->currentParty();
        auto unitsOf = [&](ArmyId side) {
            MorvaUnits members;
            // Empty slots go along as null, so each unit keeps its position.
            for (const auto& member : preset.GetSideById(side)->memberData) members.push_back(member->character);
            return members;
        };
        // Set before the expectation is shown, so that the way back to this page is already known.
        situation->host = {.owner = this, .onBack = [this] { Open(); }};
        // Law always comes first here, whichever side leads. The leader can be read because the
        // button works only when a Morva can come of the preset.
        situation->SetExpectation(unitsOf(ArmyId::Law), unitsOf(ArmyId::Chaos), preset.GetMorvaLeader()->character,
                                  ExpectationType::Favorite);
    });
}

// --- The preset as a whole

void EditRaidPresetSceneScript::ChooseCopy() {
    constexpr int Copied = 6778;
    auto* dialogs = Find<PartyCopyDialogSceneScript>(SCENES::PartyCopyDialog);
    if (!dialogs) return;
    auto copyTo = [this](int index) {
        // Sends the copy once naming has ended. If the name is left as it was, GiveName sends
        // nothing itself, and this call alone brings the copied members to the server.
        auto name = [this, index] { GiveName(index, [this, index] { dataCache->CallApiPresetSet(index); }); };
        CopyParty(dataCache->currentParty(), dataCache->parties.at(size_t(index)), Copied, this, {}, name);
    };
    dialogs->dialog->Open(copyTo, {}, PartyCopyDialog::Target::Morva, dataCache->currentPartyIndex, dataCache->parties);
}

// The server may refuse a name. The preset then keeps the one that it had.
void EditRaidPresetSceneScript::GiveName(int index, std::function<void()> onEnd) {
    using enum PartyNameDialog::InfoType;
    auto* dialogs = Find<PartyNameDialogSceneScript>(SCENES::PartyNameDialog);
    if (!dialogs) return;
    // Keeps the preset itself, so the callbacks go on meaning the same one even if the current
    // index changes.
    const auto preset = dataCache->parties.at(size_t(index));
    auto rename = [preset](const std::string& name) {
        if (!name.empty()) preset->name = name;
    };
    // The former name is taken now, before the dialog can call rename. If "A" becomes "B" and is
    // refused, the preset is "A" again.
    auto save = [this, index, preset, former = preset->name, onEnd] {
        auto finish = [this, onEnd](bool) {
            ShowName();
            if (onEnd) onEnd();
        };
        // An unchanged name needs no request, but onEnd still has to run for a copy.
        if (preset->name == former) return finish(true);
        dataCache->CallApiPresetSet(index, this, finish, [preset, former] {
            preset->name = former;
            SmutFilter::ShowNGWordDialog();
        });
    };
    // Another index than the current one comes from copying, and the dialog then says so.
    dialogs->dialog->Open(preset->name, rename, save, index == dataCache->currentPartyIndex ? MorvaDefault : MorvaCopied);
}

void EditRaidPresetSceneScript::Organize() {
    auto* dialog = Find<AutoSetDialogSceneScript>(SCENES::AutoSetDialog);
    if (!dialog) return;
    // Fills both sides of the current preset in the cache, then redraws all of it, since any slot
    // may have changed. It is sent later, with the change of preset or on leaving.
    auto fill = [this](const auto& elements, CharacterSortType sortType, const auto& fateBranchTypes) {
        AutoOrganizer::Execute(*dataCache->currentParty(), elements, sortType, {ArmyId::Law, ArmyId::Chaos, ArmyId::Neutral},
                               fateBranchTypes, AutoOrganizer::Zodiatial | AutoOrganizer::SkipSymbol);
        Show();
    };
    dialog->Open(this, fill, {}, true);
}

void EditRaidPresetSceneScript::Dissolve() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, MsgId::UIPartyTopReset, MsgId::UIPartyTopResetMessage,
                                                 this, [this](DialogButton button) {
                                                     // Only a clear yes empties the preset. Show then
                                                     // also takes away the giant, as there is no leader
                                                     // left.
                                                     if (button != DialogButton::Positive) return;
                                                     dataCache->currentParty()->Dissolution();
                                                     Show();
                                                     SoundManager::Instance().PlaySound(Dissolved);
                                                 });
}

}  // namespace Orvane
