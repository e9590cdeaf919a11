/*
 * Lets a player enter the war alone, with a party or as a Morva, and also serves the team's choice
 * of a Morva preset and the preview of an entered one. Choose leads to Enter, which leads to the
 * preparation of the next page. That page gets its entryType before ChangeState, because it acts
 * on it when it opens. The Morva pages draw nothing themselves: they hand a host full of callbacks
 * to the scene they sit in, and the answers go out through the screen or SetForTeam.
 */
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "scenes/GranWarsCommonMenu.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsChoicePages.h"
#include "screens/granwars/GranWarsMainSceneScript.h"
#include "screens/morva/MorvaMemberSelectSceneScript.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "tables/Scenes.h"
#include "tables/UI.h"

namespace Orvane {

using namespace UIElement::GranWarsCommonMenu;
using Page = GranWarsPageType;
using Type = GranWarsBattleType;

GranWarsSetSelfBattleTypePage::GranWarsSetSelfBattleTypePage(GranWarsMainSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGvGapplication04), screen(screen) {
    OnClick(Btn_uiGvGapplication04_BtnCharacter, [this] { Choose(Type::Party); });
    OnClick(Btn_uiGvGapplication04_BtnMrv, [this] { Choose(Type::Morva); });
}

void GranWarsSetSelfBattleTypePage::OnOpen() {
    screen.OpenTitleMessage(MessageManager::GetMessage(MsgId::GranWarsFightHeaderSeleteBattleType));
    // With no recommendation neither mark is shown, as None equals neither type.
    GetElement(Node_BtnCharacter_TextRecommend_0).SetActive(recommendedType == Type::Party);
    GetElement(Node_BtnMrv_TextRecommend_1).SetActive(recommendedType == Type::Morva);
}

void GranWarsSetSelfBattleTypePage::Choose(Type type) {
    // A question comes only when the choice goes against a recommendation: with Morva recommended,
    // a tap on Morva enters at once, while a tap on the party asks first. Any answer but yes
    // leaves the page as it is.
    if (recommendedType == Type::None || recommendedType == type) return Enter(type);
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, MsgId::GranwarsDialogCheckChangeTitle,
                                                 MsgId::GranwarsConfirmToEntryNotRecommendType, this, [this, type](DialogButton button) {
                                                     if (button == DialogButton::Positive) Enter(type);
                                                 });
}

void GranWarsSetSelfBattleTypePage::Enter(Type type) {
    // An entry that exists must be withdrawn before another can be made. A yes below only cancels:
    // the type chosen here is not remembered, and the player is led back to the common menu to
    // choose again.
    if (screen.uiData.entryType == GranWarsEntry::NotEntry) return type == Type::Party ? EnterWithParty() : EnterAsMorva();
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonYesNo, type == Type::Party ? MsgId::GranwarsDialogEntryConditionsTitle : MsgId::GranwarsDialogDecideTitle,
        MsgId::GranwarsChangeTeamInSingleEntering, this, [this](DialogButton button) {
            if (button == DialogButton::Positive) screen.CancelEntry();
        });
}

static bool HasUnit(const Data::Side& side) {
    // One valid member is enough for a side. Empty places are passed over, and a side without
    // members fails.
    return std::ranges::any_of(side.memberData, [](const auto& member) { return member && member->isValid(); });
}
// Other members do not count here: a Morva side is fit once the leader's place is filled.
static bool HasLeader(const Data::Side& side) { return side.GetCharacter(Data::Party::MorvaLeaderIndex) != nullptr; }

// Whoever has nothing to enter with may go and make it, and come back.
static void AskToOrganize(int question, uint32_t scene, Owner owner) {
    // Shared by both ways of entering, which differ in the question and in the scene where the
    // lack can be mended.
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, MsgId::GranwarsDialogEntryConditionsTitle, question, owner,
                                                 [scene](DialogButton button) {
                                                     if (button == DialogButton::Positive)
                                                         Global::transitionController().ChangeSceneForBackToCurrent(scene);
                                                 });
}

void GranWarsSetSelfBattleTypePage::EnterWithParty() {
    auto* page = screen.GetPage<GranWarsSelectParty>(Page::SelectParty);
    if (!page) return;
    // The page is filled while it is still closed. The old list is cleared first, or a second
    // visit would add the parties again.
    page->entryType = GranWarsEntry::Self;
    page->currentPartyNumber = 1;
    page->parties.clear();
    // A party with a side that has no unit becomes a null and is not dropped, so the others keep
    // their places: of three parties with an unfit second, the list is party, null, party.
    for (const auto& party : Global::localData().parties)  // copies: a side changed for the war stays as it was elsewhere
        page->parties.push_back(party && std::ranges::all_of(party->sides, HasUnit) ? std::make_shared<Data::Party>(*party) : nullptr);
    // True also when the player has no parties at all, so an empty list asks the same question.
    if (std::ranges::none_of(page->parties, [](const auto& party) { return party != nullptr; }))
        return AskToOrganize(191, SCENES::EditParty, this);
    screen.ChangeState(Page::SelectParty);
}

void GranWarsSetSelfBattleTypePage::EnterAsMorva() {
    auto* page = screen.GetPage<GranWarsMorwaPresetPage>(Page::MorvaPreSetSelect);
    if (!page) return;
    // One preset with a leader on each of its sides is enough to go on.
    const bool isReady = std::ranges::any_of(Global::localData().morvaPresetList,
                                             [](const auto& preset) { return preset && std::ranges::all_of(preset->sides, HasLeader); });
    if (!isReady) return AskToOrganize(192, SCENES::EditRaidPreset, this);
    page->entryType = GranWarsEntry::Self;
    screen.ChangeState(Page::MorvaPreSetSelect);
}

// --- Among the Morva

void GranWarsMorwaPresetPage::OnOpen() {
    auto* select = dynamic_cast<MorvaMemberSelectSceneScript*>(GetParent());
    // Without an entryType the page cannot tell whom it chooses for, so it sets up nothing.
    if (!select || entryType == GranWarsEntry::NotEntry) return;
    // The host is moved away when the selection opens, so each callback has to be set before that
    // call.
    MorvaMemberSelectHost host{.owner = this, .usingDetail = &screen, .onBack = [this] { screen.Back(); }};
    host.onGranSkillClick = [this](MemberSelectData& data) { screen.OpenGranSkillOf(data.GetLeaderCharacter().get()); };
    host.onBackExpectation = [this] {  // it had a title of its own
        screen.OpenTitleMessage(MessageManager::GetMessage(entryType == GranWarsEntry::Self ? MsgId::GranWarsFightHeaderSeleteBattleType
                                                                                            : MsgId::GranWarsFightHeaderEntryInfo));
    };
    // Alone, the choice enters the war at once. For a team, below, it sets the member's Morva.
    if (entryType == GranWarsEntry::Self) {
        host.onDecide = [this](int presetIndex, std::shared_ptr<Data::Party> party) {
            // The selection counts from 0 and the server's presets from 1: index 0 is sent as
            // number 1.
            const auto number = uint32_t(presetIndex + 1);
            // Number and party are copied into the question's callback, because they are gone from
            // here by the time the player answers.
            Ask(1280, [=, this] { screen.EnterAlone({uint32_t(Type::Morva), number, number, uint32_t(party->startingSideId)}); });
        };
        return select->OpenGranWarsIndividual(std::move(host));
    }
    host.onDecide = [this](int, std::shared_ptr<Data::Party> party) {
        // Here the number comes from the party itself, and isEntry says whether the player's way
        // of fighting changes with it.
        Ask(1280, [=, this] { SetForTeam(uint32_t(party->number), uint32_t(party->startingSideId), isEntry); });
    };
    const auto& presets = screen.uiData.morvaPartyList;
    // The list is held by reference, so it is searched as it stands at the tap, not as it was when
    // the page opened.
    host.onDecideCurrent = [this, &presets](int number) {
        // Indexed by the battle type's own value, which must therefore lie between 0 and 2. A
        // further type needs a further question, in the same order as the enum.
        constexpr int Questions[] = {MsgId::GranwarsChangeCurrentCheckDialog, MsgId::GranwarsPartyChangeCurrentCheckDialog,
                                     MsgId::GranwarsMorvaChangeCurrentCheckDialog};  // by how the player fights now
        const auto preset = std::ranges::find(presets, uint32_t(number), &NwoGranWarsOrganizeMorvaParty::morva_party_number);
        // A preset that is not in the list falls back to the side of Law, so that the request
        // still names a side.
        const uint32_t leaderArmy = preset != presets.end() ? preset->leader_army : uint32_t(ArmyId::Law);
        Ask(Questions[int(screen.uiData.currentEntryBattleType)], [=, this] { SetForTeam(uint32_t(number), leaderArmy, false); });
    };
    // Turns the preset's number into its place in the list: with numbers 1, 2, 3 and the current
    // one 3, the place is 2. If it is not found, the first is shown.
    const auto current =
        std::ranges::find(presets, screen.uiData.currentSelectMorwaindex, &NwoGranWarsOrganizeMorvaParty::morva_party_number);
    select->OpenGranWarsBrigade(std::move(host), presets, current != presets.end() ? int(current - presets.begin()) : 0, !isEntry);
}

void GranWarsMorwaPresetPage::OnClose() {
    if (auto* select = dynamic_cast<MorvaMemberSelectSceneScript*>(GetParent())) select->CloseAll();
}

void GranWarsMorwaPresetPage::Ask(int question, std::function<void()> onYes) {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, MsgId::GranwarsDialogCheckChangeTitle, question, this,
                                                 [onYes = std::move(onYes)](DialogButton button) {
                                                     if (button == DialogButton::Positive) onYes();
                                                 });
}

void GranWarsMorwaPresetPage::SetForTeam(uint32_t preset, uint32_t leaderArmy, bool changesType) {
    ApiGranwarsentryperiodSetmorva api;
    api.request = {preset, leaderArmy, changesType};
    // The reply is applied even if the page has been closed meanwhile, since the server has made
    // the change. Going back depends on the page still being open, or it would take the player off
    // some other page.
    GranWars::Connect<ApiGranwarsentryperiodSetmorva>(api, this, [this, page = WhileOpen()](ApiGranwarsentryperiodSetmorva& done) {
        screen.uiData.Apply(*done.response);
        if (page.IsAlive()) screen.Back();
    });
}

// --- What would come of one

void GranWarsMorvaInfoPage::Initialize() {
    // Hides the scene until the page has something to show in it.
    if (auto* situation = dynamic_cast<MorvaSituationSceneScript*>(GetParent())) situation->SetActive(false);
}

void GranWarsMorvaInfoPage::OnOpen() {
    auto* situation = dynamic_cast<MorvaSituationSceneScript*>(GetParent());
    const auto leader = party ? party->GetMorvaLeader() : nullptr;
    // OpenMorvaInfo sets the party before the page opens. Without a party or its leader nothing is
    // filled in.
    if (!situation || !leader) return;
    auto unitsOf = [this](ArmyId side) {
        MorvaUnits units;
        for (const auto& member : party->GetSideById(side)->memberData) units.push_back(member->character);
        return units;
    };
    MorvaSituationHost host{.owner = this, .onBack = [this] { screen.Back(); }};
    host.onGranSkillInfo = [this, leader] { screen.OpenGranSkillOf(leader->character.get()); };
    host.onConfirmation = [this] { screen.OpenParty(*party); };
    // The host's onMorvaSet serves here to withdraw the entry, not to set a Morva. It stays unset
    // for anybody else's, so a comrade's entry cannot be cancelled from this page.
    if (isOwnEntry)
        host.onMorvaSet = [this] {
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, MsgId::GranwarsDialogDecideEnterTitle,
                                                         MsgId::GranwarsDialogCancelSelfBattle, this, [this](DialogButton button) {
                                                             if (button == DialogButton::Positive) screen.CancelEntry();
                                                         });
        };
    // The host goes in first, so the callbacks are there when the units are shown.
    situation->host = std::move(host);
    situation->SetExpectation(unitsOf(ArmyId::Law), unitsOf(ArmyId::Chaos), leader->character,
                              isOwnEntry ? ExpectationType::GranWarsIndividualEntry : ExpectationType::GranWarsBrigadeEntry);
    if (!isOwnEntry) screen.OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaPreview);  // a comrade's, too
}

void GranWarsMorvaInfoPage::OnClose() {
    if (auto* situation = dynamic_cast<MorvaSituationSceneScript*>(GetParent())) situation->Close();
}

}  // namespace Orvane
