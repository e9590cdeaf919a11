/*
 * Drives the main view of the party screen: it turns touches into changes of the cached parties
 * and keeps the displayed parts in step with them. `isMain` tells whether the view takes input.
 * `LeaveMain` comes before a dialog or an animation, and `EnterMain` afterwards opens the view
 * again and sends what has changed. `EditPartySceneScript` calls `Begin` for the first showing and
 * after a detail, while `RequestOpenDetail` ends the view before one opens.
 */
#include "screens/party/PartyTop.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SentParties.h"
#include "data/SmutFilter.h"
#include "net/GlobalData.h"
#include "net/api/Party.h"
#include "scenes/EditPartyTopSubScene.h"
#include "screens/ant/AntUtility.h"
#include "screens/common/AutoSetDialogSceneScript.h"
#include "screens/party/AutoOrganizer.h"
#include "screens/party/EditPartySceneScript.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/party/PartyChoice.h"
#include "screens/party/PartyDialogs.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

using namespace UIElement::EditPartyTopSubScene;
using Data::LocalData;

namespace {

constexpr uint32_t SwipeSide = 1000006, SwipeUp = 1000013, Dissolved = 1000014, StatusUp = 1007016;

// The callers below test the result for null before they use it.
template <class Screen>
Screen* FindScreen(uint32_t sceneId) {
    return Global::sceneController().FindSceneBase<Screen>(sceneId);
}
PartySetSceneScript* FindPartySets() { return FindScreen<PartySetSceneScript>(SCENES::PartySet); }

}  // namespace

// The cache has to exist by now, since it is dereferenced here; `EditPartySceneScript::OnPreAwake`
// creates it.
PartyTop::PartyTop(EditPartySceneScript& screen, UISceneBase& scene)
    : screen(screen),
      scene(&scene),
      cache(*EditPartyDataCache::Instance()),
      partyChangeUI(scene, cache.selectPartyIndex),
      backGround(scene),
      partyInfo(scene),
      strengthInfo(scene),
      members(scene),
      zenbels(scene, screen.sceneId) {
    members.Initialize();
    members.SetActive(true);
    if (auto* sets = FindPartySets()) sets->SetInterface(this, this, this);
    // The answer may concern another party, so its argument is ignored and the strength is set
    // again for the one on display.
    LocalData::Instance().sentParties->onAnswer.Add(this, [this](int) { strengthInfo.SetPartyStrength(cache.currentEditParty().get()); });
    ListenToTouches();
}

PartyTop::~PartyTop() { members.Release(); }

void PartyTop::ListenToTouches() {
    // Checks `isMain` at the time of the click. Touches during a dialog or an animation are
    // dropped, not kept for later, so a new button that changes the party belongs in here too.
    auto listen = [this](uint64_t button, auto action) {
        scene->eventDistributor.AddClick(button, this, [this, action] {
            if (isMain) action();
        });
    };
    listen(Btn_uipartyTop01_IcomArrowL, [this] { StepParty(SlideType::Sub); });
    listen(Btn_uipartyTop01_IcomArrowR, [this] { StepParty(SlideType::Add); });
    listen(Btn_uipartyTop01_PartyName, [this] { GiveName(); });
    listen(Btn_BottomBtn_BtnAuto, [this] { Organize(); });
    listen(Btn_BottomBtn_BtnChangeset, [this] { ChangeArmy(); });
    listen(Btn_BottomBtn_BtnCopy, [this] { ChooseCopy(); });
    listen(Btn_BottomBtn_BtnRestore, [this] { AskToRestore(); });
    listen(Btn_BottomBtn_BtnDissolve, [this] { Dissolve(); });
    listen(Btn_Strength_Details, [this] {
        // The details come from the stored party in the local data, not from the edited copy that
        // the rest of the view shows.
        const auto& parties = LocalData::Instance().parties;
        if (size_t(cache.selectPartyIndex) < parties.size()) AntUtility::OpenStrengthDetailDialog(*parties[size_t(cache.selectPartyIndex)]);
    });
    for (uint64_t place : {Btn_Zenbel_ZenbelLaw, Btn_Zenbel_ZenbelChaos}) listen(place, [this] { ChooseZenbel(); });
    zenbels.onClickIcon.Add(this, [this](UIEvent&) {
        if (isMain) ChooseZenbel();
    });
    // The member pointers are read at the click, so a label leads to the party in use at that
    // moment. Numbers start at one: 3 leads to index 2, while 0 ends at the first party instead of
    // index -1.
    constexpr std::pair<uint64_t, int32_t GlobalData::*> InUse[] = {{Btn_InUse_Quest, &GlobalData::using_party_number_quest},
                                                                    {Btn_InUse_Raid, &GlobalData::using_party_number_raid},
                                                                    {Btn_InUse_Ant, &GlobalData::using_party_number_ant},
                                                                    {Btn_InUse_RodAttack, &GlobalData::using_party_number_rod_attack},
                                                                    {Btn_InUse_RodDefence, &GlobalData::using_party_number_rod_defence}};
    for (const auto& [label, number] : InUse) listen(label, [this, number] { GoToParty(std::max(GlobalData::Instance().*number - 1, 0)); });
    // Not through `listen`, because the lamps have to be set again even when the touch is ignored.
    for (int i = 0; i < AffectPartyChangeUI::LampNum; ++i)
        scene->eventDistributor.AddClick(Tog_Numbers_Number1 + uint64_t(i), this, [this, i] {
            if (isMain) GoToParty(i);
            partyChangeUI.SetPartyIndex(cache.selectPartyIndex);  // also when it does not lead there
        });
    // Holds a `Ref` and tests it, since the event may come when this object is gone.
    scene->eventDistributor.AddListenerById(Sw_uipartyTop01_Positionparty, [self = Ref(this)](UIEvent& event) {
        if (!self || !self->isMain) return;
        // The types are bit flags: either sideways direction matches the horizontal mask, and what
        // matches neither mask is no swipe for this view.
        const bool isSideways = (event.eventType & UIEventType::SwipeHorizontal) != UIEventType::None;
        if (!isSideways && (event.eventType & UIEventType::SwipeVertical) == UIEventType::None) return;
        SoundManager::Instance().PlaySound(isSideways ? SwipeSide : SwipeUp);
        // A swipe to the left brings the next party, one to the right the one before. A vertical
        // swipe turns to the other army in both directions.
        if (isSideways) self->StepParty(event.eventType == UIEventType::SwipeLeft ? SlideType::Add : SlideType::Sub);
        else self->ChangeArmy();
    });
}

// --- Coming and going

void PartyTop::Begin() {
    // Sets everything anew, not just the members, because the party may have changed while the
    // view was away. `EnterMain` comes last, so touches are taken when all is in place.
    const auto party = cache.currentEditParty();
    if (!party || !scene) return;
    scene->GetElement(Canvas_uipartyTop01).SetActive(true);
    backGround.SetArmy(party->startingSideId, true);
    partyInfo.SetPartyName(party->name);
    partyInfo.SetPartyLabel(*party);
    partyChangeUI.SetPartyIndex(cache.selectPartyIndex);
    Show();
    scene->GetElement(AnimGrp_uipartyTop01).PlayAnimation("In");
    strengthInfo.Open();
    EnterMain();
}

void PartyTop::End() {
    LeaveMain();
    strengthInfo.Close();
    if (scene) scene->GetElement(Canvas_uipartyTop01).SetActive(false);
}

// Redraws what depends on the members. Name, label and background are left to `Begin` and
// `ChangeParty`. It needs a current party, which it does not test for.
void PartyTop::Show() {
    const auto party = cache.currentEditParty();
    members.SetStartPartyMember(*party);
    zenbels.SetZenbelData(party.get());
    partyInfo.SetElementAmount(*party);
    partyInfo.SetRodPartyWarning(*party);
    strengthInfo.SetPartyStrength(party.get());
}

void PartyTop::EnterMain() {
    inputLock = nullptr;
    isMain = true;
    // Most changes are sent here, as dialogs and slides end in this method. It comes before
    // `isDissolution` is cleared, so the flag of a dissolved party still stands while the request
    // is made.
    Save();
    // The exchange takes the mark away with the test, so the effect is played once for each Zenbel
    // that is set. It leaves the main state again until it is over.
    if (std::exchange(cache.isZenbelSet, false) && cache.IsExistCurrentPartyMembers()) PlayStatusUpEffect();
    cache.isDissolution = false;
    scene->GetElement(Btn_BottomBtn_BtnRestore).SetButtonInteractable(cache.currentEditParty()->ExistsRestoreInfo());
}

void PartyTop::Save() {
    // Sends nothing when the party is unchanged, which is why the callers need not check.
    if (cache.ExistDifferentCurrentParty()) Save(cache.selectPartyIndex, {});
}

void PartyTop::Save(int partyIndex, std::function<void(bool)> onFinished) {
    cache.CallApiPartySet(partyIndex, this, std::move(onFinished),
                          [this](int index, const std::string& storedName) { OnForbiddenName(index, storedName); });
}

void PartyTop::OnForbiddenName(int partyIndex, const std::string& storedName) {
    // The server has refused the name, so the copy takes back the stored one; otherwise it would
    // go on differing and be sent again.
    if (const auto party = cache.GetEditParty(partyIndex)) party->name = storedName;
    // The label shows the current party, which need not be the refused one: after a copy, the
    // target is saved while the source is on display.
    partyInfo.SetPartyName(cache.currentEditParty()->name);
    SmutFilter::ShowNGWordDialog();
}

// --- To another party

void PartyTop::StepParty(SlideType type) {
    // A step back is made as `count - 1` steps forward, which avoids negative numbers. With 12
    // parties, index 5 goes to (5 + 11) % 12 = 4 and index 0 to 11; a step forward from 11 gives
    // 0.
    const int count = cache.GetPartyNum(), step = type == SlideType::Add ? 1 : count - 1;
    int index = cache.selectPartyIndex;
    // Passes over parties that are not active. After `count` tries the index is back where it
    // started, so the search ends even if no other party can be shown.
    for (int tries = 0; tries < count; ++tries) {
        index = (index + step) % count;
        if (AffectPartyChangeUI::CheckActive(index)) break;
    }
    ChangeParty(type, index);
}

void PartyTop::GoToParty(int index) {
    // The slide follows the order of the indices: from 5 to 2 it goes backwards, from 2 to 5
    // forwards.
    if (index != cache.selectPartyIndex && AffectPartyChangeUI::CheckActive(index))
        ChangeParty(cache.selectPartyIndex > index ? SlideType::Sub : SlideType::Add, index);
}

void PartyTop::ChangeParty(SlideType type, int index) {
    const auto next = cache.GetEditParty(index);
    if (!next) return;
    // Has to come before `selectPartyIndex` changes, since `Save` and `currentEditParty` work on
    // that index; later, the party left behind would not be sent. The same holds for reading its
    // side.
    Save();
    const ArmyId formerSide = cache.currentEditParty()->startingSideId;
    cache.selectPartyIndex = index;
    partyChangeUI.SetPartyIndex(index);
    partyInfo.SetPartyName(next->name);
    partyInfo.SetElementAmount(*next);
    partyInfo.SetPartyLabel(*next);
    partyInfo.SetRodPartyWarning(*next);
    strengthInfo.SetPartyStrength(next.get());
    // The background moves just when the sides differ, as it already fits otherwise.
    if (next->startingSideId != formerSide) backGround.SetArmy(next->startingSideId, false);
    LeaveMain();
    // The lock lasts until the members have finished sliding, when `EnterMain` releases it.
    // Without that callback the view would stay closed to touches.
    inputLock = EventSystemController::Instance().Lock("PartyTop");
    zenbels.ChangePartyZenbel(type, next);
    members.ChangeParty(type, *next, [this] { EnterMain(); });
}

// The other side begins. That is saved with the next change.
void PartyTop::ChangeArmy() {
    const auto party = cache.currentEditParty();
    const ArmyId side = party->startingSideId = ToOppositeSide(party->startingSideId);
    LeaveMain();
    inputLock = EventSystemController::Instance().Lock("PartyTop");
    backGround.SetArmy(side, false);
    zenbels.SwitchArmy(side, false);
    // Opens the view by hand instead of through `EnterMain`, which would also call `Save`.
    members.SwitchArmy(side, [this] {
        inputLock = nullptr;
        isMain = true;
    });
}

// --- Names and copies

void PartyTop::GiveName() {
    auto* dialogs = FindScreen<PartyNameDialogSceneScript>(SCENES::PartyNameDialog);
    // Serves two cases. A tap on the name renames the party on display; after a copy,
    // `renamePartyIndex` points to the target. With index 0 on display and copied to 3, party 3 is
    // named here and the dialog gets the texts for copies.
    const bool isCopy = cache.renamePartyIndex != EditPartyDataCache::InvalidIndex;
    const int index = isCopy ? cache.renamePartyIndex : cache.selectPartyIndex;
    const auto party = cache.GetEditParty(index);
    if (!dialogs || !party) return;
    LeaveMain();
    // `former` keeps the name from before the dialog, and `party` and `index` stay fixed on the
    // party being named, whichever one is on display.
    auto close = [this, index, party, former = party->name] {
        auto finish = [this](bool) {
            // Taken back whether the name has changed or not; else the next tap on the name would
            // rename the copy again.
            cache.renamePartyIndex = EditPartyDataCache::InvalidIndex;
            EnterMain();
        };
        // An unchanged name needs no request. Otherwise the view opens again when the save has
        // finished, whatever its result.
        if (party->name == former) return finish(true);
        Save(index, finish);
    };
    dialogs->dialog->Open(
        party->name,
        [this, party](const std::string& name) {
            party->name = name;
            // This is again the name of the party on display, which stays as it is when a copy is
            // being named.
            partyInfo.SetPartyName(cache.currentEditParty()->name);
        },
        close, isCopy ? PartyNameDialog::InfoType::PartyCopied : PartyNameDialog::InfoType::PartyDefault);
}

void PartyTop::ChooseCopy() {
    auto* dialogs = FindScreen<PartyCopyDialogSceneScript>(SCENES::PartyCopyDialog);
    if (!dialogs) return;
    LeaveMain();
    dialogs->dialog->Open([this](int index) { CheckCopy(index); }, [this] { EnterMain(); }, PartyCopyDialog::Target::Party,
                          cache.selectPartyIndex, cache.editParties);
}

void PartyTop::CheckCopy(int index) {
    const auto target = cache.GetEditParty(index);
    if (!target) return;
    // Runs directly after the copy and sends the target, not the party on display. The index it
    // leaves behind tells `GiveName`, which follows once the message has been read, whom to name.
    auto save = [this, index] {
        Save(index, {});
        cache.renamePartyIndex = index;
    };
    CopyParty(cache.currentEditParty(), target, MsgId::UIPartyTopCopiedMessage, this, save, [this] { GiveName(); });
}

// --- All of it at once

void PartyTop::Dissolve() {
    LeaveMain();
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonDecidePrev, MsgId::UIPartyTopReset, MsgId::UIPartyTopResetMessage, this,
        [this](DialogButton button) {
            if (button != DialogButton::Positive) return;
            // The change is made and shown while the question closes, and sent by `EnterMain` in
            // the second callback. That one also runs on a refusal, so the view opens again either
            // way.
            cache.currentEditParty()->Dissolution();
            cache.isDissolution = true;
            Show();
            SoundManager::Instance().PlaySound(Dissolved);
        },
        [this](DialogButton) { EnterMain(); });
}

void PartyTop::Organize() {
    auto* dialog = FindScreen<AutoSetDialogSceneScript>(SCENES::AutoSetDialog);
    if (!dialog) return;
    LeaveMain();
    dialog->Open(
        this,
        [this](const auto& elements, CharacterSortType sortType, const auto& fateBranchTypes) {
            constexpr uint32_t FirstParty = 500;
            const bool isTutorial = DataUtility::GetTutorialPhase() == FirstParty;
            std::vector<ArmyId> armies = {ArmyId::Law, ArmyId::Chaos, ArmyId::Neutral};
            // In this phase of the tutorial no Chaos units are put in.
            if (isTutorial) std::erase(armies, ArmyId::Chaos);
            Data::Party& party = *cache.currentEditParty();
            // Any other party also fights quests.
            const bool isForLeague = DataUtility::GetPartyStrengthType() == DataUtility::PartyStrengthType::RodAttack;
            // For league attacks the defending party is handed over as well. The pointer from
            // `get()` holds during the call, because the temporary `shared_ptr` lives until the
            // end of the statement.
            AutoOrganizer::Execute(party, elements, sortType, armies, fateBranchTypes,
                                   isTutorial ? AutoOrganizer::Tutorial : AutoOrganizer::Default,
                                   isForLeague ? EditPartyUtility::FindLeagueDefence(party).get() : nullptr);
            // Shows the result at once; it is sent when the dialog closes and `EnterMain` runs.
            Show();
        },
        [this] { EnterMain(); }, true);
}

// What a Zenbel adds to those beside it.
void PartyTop::PlayStatusUpEffect() {
    LeaveMain();
    inputLock = EventSystemController::Instance().Lock("PartyTop");
    members.PlayStatusUpEffect(*cache.currentEditParty());
    SoundManager::Instance().PlaySound(StatusUp);
    // `EnterMain` has called this after its own `Save`, so the end just releases the lock and sets
    // `isMain`.
    strengthInfo.PlayStatusUpEffect(this, [this] {
        inputLock = nullptr;
        isMain = true;
    });
}

void PartyTop::AskToRestore() {
    const auto party = cache.currentEditParty();
    if (!party->ExistsRestoreInfo()) return;
    const auto lost = party->GetAllRestoreCharacters();
    // Looks for the very same units by server id, not for others of their line, in the other
    // edited parties. One match is enough for the caution to be added to the question.
    const bool isElsewhere = std::ranges::any_of(cache.editParties, [&](const auto& other) {
        return other->number != party->number && other->IsExistCharacter([&](const Data::Character& unit) {
            return unit.isValid() && std::ranges::any_of(lost, [&](const auto& one) { return one && one->serverId == unit.serverId; });
        });
    });
    const std::string caution = isElsewhere ? MessageManager::GetMessage(MsgId::UIPartyTopRestoreMessageCaution) : "";
    LeaveMain();
    // A refusal opens the view here; after a yes, `Restore` does so when the answer has come.
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonDecidePrev, MessageManager::GetMessage(MsgId::UIPartyTopRestoreTitle),
                                      MessageManager::GetMessageWithVariables(MsgId::UIPartyTopRestoreMessage, {{"Caution", caution}}),
                                      this, [this](DialogButton button) { button == DialogButton::Positive ? Restore() : EnterMain(); });
}

void PartyTop::Restore() {
    Save();  // later, it would undo what the server restores
    // The side on display is captured now and put back after the answer, because `Apply` may bring
    // the stored side with it and the background would no longer fit.
    screen.CallApiPartyRestore(cache.selectPartyIndex, this,
                               [this, side = cache.currentEditParty()->startingSideId](const ApiPartyRestore* reply) {
                                   // The answer may list several parties, and each is applied to
                                   // the copy with the same number. If the request has failed, the
                                   // copies stay as they are, but the view is still drawn and
                                   // opened again.
                                   if (reply)
                                       for (const NwoParty& restored : reply->response->update.party_list)
                                           for (const auto& party : cache.editParties)
                                               if (party->number == restored.party_number) party->Apply(restored);
                                   cache.currentEditParty()->startingSideId = side;
                                   Show();
                                   EnterMain();
                               });
}

// --- To the lists

void PartyTop::OnClickPartySetPanel(int duplicateIndex) {
    if (!isMain) return;
    // The panel's index is turned into that of the member first, since the list and the cache work
    // on the selected member. Weapons and souls do the same.
    cache.selectPartyMemberIndex = members.GetPartyMemberIndexFromDuplicateId(duplicateIndex);
    ChooseForParty(PartyPlace::Member, screen);
}
void PartyTop::OnClickWeaponIcon(int duplicateIndex) {
    if (!isMain) return;
    cache.selectPartyMemberIndex = members.GetPartyMemberIndexFromDuplicateId(duplicateIndex);
    ChooseForParty(PartyPlace::Weapon, screen);
}
void PartyTop::OnClickSoulIcon(int duplicateIndex) {
    if (!isMain) return;
    cache.selectPartyMemberIndex = members.GetPartyMemberIndexFromDuplicateId(duplicateIndex);
    ChooseForParty(PartyPlace::Soul, screen);
}
void PartyTop::ChooseZenbel() {
    // Sets no member index. Until the feature is released, a tap explains that instead of opening
    // the list.
    if (GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseZenbel)) ChooseForParty(PartyPlace::Zenbel, screen);
    else QuestUtility::ShowNotSystemReleasedDialog(SYSTEMRELEASEFLAG::ReleaseZenbel);
}

std::shared_ptr<Data::PartyMember> PartyTop::GetPartyMemberForDetail(int duplicateIndex) {
    // Looks on the side that begins, the one on display. Without such a side there is no member to
    // show.
    const Data::Side* side = cache.currentEditParty()->startingSide();
    return side ? side->memberData[size_t(members.GetPartyMemberIndexFromDuplicateId(duplicateIndex))] : nullptr;
}

bool PartyTop::RequestOpenDetail(std::function<void()> openDetail) {
    // Refuses during a dialog or an animation, and `openDetail` is then not run. Otherwise the
    // view ends first, to be brought back by `Begin` when the detail closes.
    if (!isMain) return false;
    End();
    openDetail();
    return true;
}

}  // namespace Orvane
