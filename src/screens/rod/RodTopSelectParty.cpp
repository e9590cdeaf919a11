// With which parties the player goes into the league: both in small on the lobby, and where they are chosen.
#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "scenes/RodTop.h"
#include "screens/friend/OwnProfile.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/party_set/UnitPanel.h"
#include "screens/rod/BonusFlag.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "screens/rod/RodSelectPartySceneScript.h"
#include "screens/rod/RodTopSceneScript.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/parts/OpenOver.h"

namespace Orvane {

using namespace UIElement::RodTop;
using State = RodTopSceneScript::State;
using Parts = RodTopSceneScript::Parts;

namespace {

// The element ids one party panel needs. Show pairs places[n] with the n-th unit of
// GetAllCharacters, so the order of the places decides in which frame a unit stands: the Law
// frames come first, then the Chaos frames.
struct UseElements {
    uint64_t name, strengthCaption, strength, flag, startsLaw, startsChaos;
    uint64_t places[2 * Data::Side::MemberCapacity];
};
// Indexed by the "use" that Show gets: 0 is the attack party, 1 the defence party. The copy
// numbers of frames, icons and flags are worked out from the same index, so the two rows cannot be
// swapped on their own.
constexpr UseElements Uses[] = {{Txt_AttackSet_AttackPartyName,
                                 TxtLabel_AttackSet_StrengthCaption,
                                 TxtLabel_AttackSet_AttackPartyStrength,
                                 Node_AttackSet_AttackBonusFlag,
                                 Img_Law_AttackStartsLaw,
                                 Img_Chaos_AttackStartsChaos,
                                 {Node_Law_AttackLaw1, Node_Law_AttackLaw2, Node_Law_AttackLaw3, Node_Law_AttackLaw4,
                                  Node_Chaos_AttackChaos1, Node_Chaos_AttackChaos2, Node_Chaos_AttackChaos3, Node_Chaos_AttackChaos4}},
                                {Txt_DefenceSet_DefencePartyName,
                                 TxtLabel_DefenceSet_StrengthCaption2,
                                 TxtLabel_DefenceSet_DefencePartyStrength,
                                 Node_DefenceSet_DefenceBonusFlag,
                                 Img_Law_DefenceStartsLaw,
                                 Img_Chaos_DefenceStartsChaos,
                                 {Node_Law_DefenceLaw1, Node_Law_DefenceLaw2, Node_Law_DefenceLaw3, Node_Law_DefenceLaw4,
                                  Node_Chaos_DefenceChaos1, Node_Chaos_DefenceChaos2, Node_Chaos_DefenceChaos3, Node_Chaos_DefenceChaos4}}};

// Both parties in small.
class RodTopPartsPartySet : public UIPartsBase {
public:
    explicit RodTopPartsPartySet(RodTopSceneScript& lobby) : UIPartsBase(lobby, AnimGrp_WaitSet_PartySet), lobby(lobby) {
        // A hidden panel can ignore the answer, since OnOpen reads everything afresh.
        OwnProfile::Instance().onAnswer.Add(this, [this] {  // the hero may look different now
            if (IsShow()) OnOpen();
        });
    }

protected:
    // Party numbers come from the session, but the bonus flags come from the lobby's rodInfo. Both
    // panels are filled anew each time, whichever of the two has changed.
    void OnOpen() override {
        const GlobalData& session = GlobalData::Instance();
        const auto attack = Find(session.using_party_number_rod_attack), defence = Find(session.using_party_number_rod_defence);
        const NwoRodPartyBase& choice = lobby.rodInfo.partyInfo;
        // Comparing takes both parties. If either is missing, a default result stands in for it.
        const auto defenders = attack && defence ? EditPartyUtility::FindDefenders(*attack, *defence) : EditPartyUtility::Defenders();
        // Only the attack panel is given the other party to compare with, so units that stand in
        // both are marked there and not among the defenders.
        Show(0, attack.get(), choice.attack_party_bonus, defence.get());
        Show(1, defence.get(), choice.defense_party_bonus, nullptr);
        // The two notes exclude each other: once the attack is blocked, the milder one about
        // shared units stays hidden.
        GetElement(Node_AttackSet_AttackIsShared).SetActive(defenders.isAny && !defenders.isBlocked);
        GetElement(Node_AttackSet_AttackIsBlocked).SetActive(defenders.isBlocked);
        GetElement(Txt_AttackIsShared_NoPartyText).SetMessageId(MsgId::UIRodTopPartyNoSet);
        GetElement(Txt_AttackIsBlocked_NoPartyText2).SetMessageId(MsgId::UIRodTopPartyNoSet2);
    }

private:
    // Party numbers count from 1, so number 1 is parties[0]. Number 0 gives index -1, which is out
    // of range and yields null, as does a number beyond the list.
    static std::shared_ptr<const Data::Party> Find(int32_t number) {
        const auto& parties = Global::localData().parties;
        return ListUtility::IsInRange(parties, number - 1) ? parties[size_t(number - 1)] : nullptr;
    }

    // A null party is a regular case: it leaves the name empty, the strength 0, both starting
    // marks off and the unit list empty, so every frame is drawn as vacant.
    void Show(int use, const Data::Party* party, uint32_t flag, const Data::Party* defence) const {
        const UseElements& elements = Uses[use];
        GetElement(elements.name).SetText(party ? party->name : "");
        GetElement(elements.strengthCaption).SetMessageId(MsgId::UIRodTopPartySetStrength);
        GetElement(elements.strength).SetNumberToText(party ? party->GetPartyStrength(false) : 0, true);
        GetElement(elements.startsLaw).SetActive(party && party->startingSideId == ArmyId::Law);
        GetElement(elements.startsChaos).SetActive(party && party->startingSideId == ArmyId::Chaos);
        const auto units = party ? party->GetAllCharacters() : std::vector<std::shared_ptr<Data::Character>>();
        // Both panels copy the same frame, so the copy number must differ between them. With eight
        // places each, the attack party has copies 0 to 7 and the defence party 8 to 15; place 2
        // of the defence party is copy 10. Places beyond the end of the unit list get null.
        for (int place = 0; place < int(std::size(elements.places)); ++place)
            ShowUnit(use * int(std::size(elements.places)) + place, elements.places[place],
                     size_t(place) < units.size() ? units[size_t(place)] : nullptr, flag, defence);
        // Flags take the numbers 200 and 201, clear of the unit icons, which end at 115. If the
        // flag scene is not there, the panel goes without its flag.
        if (auto* flags = Global::sceneController().FindSceneBase<BonusFlagSetSceneScript>(SCENES::BonusFlagSet))
            flags->Duplicate(lobby.GetObject(elements.flag), SceneId, 200 + use).SetupWithEffectCheck(flag, units);
    }

    // Fills one frame. The copy number that made the frame also addresses the elements inside it,
    // so each GetElement here has to pass it.
    void ShowUnit(int copy, uint64_t place, const std::shared_ptr<Data::Character>& unit, uint32_t flag, const Data::Party* defence) const {
        const UIElementObject frame = lobby.DuplicateObject(AnimGrp_PartySet_PartyIcon, copy);
        frame.SetActive(true);
        frame.SetParent(place, false);
        // A unit object may exist and still not be valid; such a place counts as empty too.
        const bool isThere = unit && unit->isValid();
        GetElement(AnimGrp_PartyIcon_Empty, copy).SetActive(!isThere);
        GetElement(TxtLabel_Empty_EmptyCaption, copy).SetMessageId(MsgId::UICommonEmpty);
        GetElement(Node_PartyIcon_Mark3, copy).SetActive(isThere && defence && DataUtility::InParty(*defence, *unit));
        GetElement(Txt_Mark3_NoAttackText, copy).SetMessageId(MsgId::UIRodTopPartyNoAttackText);
        IconSetSceneScript* icons = IconSetSceneScript::Find();
        // By now the frame, its empty caption and its mark are set, so without the icon scene only
        // the picture is lacking.
        if (!icons) return;
        const UIElementObject holder = GetElement(Node_PartyIcon_Holder, copy);
        constexpr int FirstIcon = 100;  // others of the lobby come before
        IconSet& icon = icons->Duplicate(holder.GetSceneObject(), SceneId, FirstIcon + copy);
        // Set before the return below, so that an icon left from an earlier, fuller party is
        // hidden when its place is now empty.
        icon.SetActive(isThere);
        if (!isThere) return;
        FitInto(holder, icon.node);
        UnitIcon& shown = icon.GetUnitIcon();
        shown.Setup(unit);
        shown.SetDisplayType(int(UnitIcon::StatusText::Level));
        shown.SetSpecialIcon();
        shown.SetRodSpecialIcon();
        shown.SetBonusFlagEffect(flag);
        shown.SetButtonEnabled(false);  // all of it leads to where parties are chosen
    }

    RodTopSceneScript& lobby;
};

// The state in which parties are chosen. The choosing itself happens in a scene of its own, which
// this state opens, hides behind the guild's parties, saves and closes. That scene is looked up
// anew at each use, as it may not be there.
class RodTopStateSelectParty : public UIStateBase {
public:
    explicit RodTopStateSelectParty(RodTopSceneScript& lobby) : UIStateBase(lobby), lobby(lobby) {}

    void OnBegin() override {
        lobby.selectedPartyTab = 0;
        lobby.onPartyTab = [this](int tab) { OpenTab(tab); };
        if (auto* choice = FindChoice()) choice->Open(lobby.rodInfo);
        TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRodBattlePrepareTimePhaseId);
    }
    void OnEnd() override {
        // The handler captures this state, so it must not outlast it.
        lobby.onPartyTab = nullptr;
        RodGuildPartySceneScript::CloseGuildParty();
        if (auto* choice = FindChoice()) choice->Close();
    }
    bool OnUIEvent(UIEvent& event) override {
        lobby.DeliverCommonUIEvents(event);
        return true;
    }

    // What was chosen is stored first: the lobby shows what the server knows.
    void OnBackEvent() override {
        // An open guild list gets the back button first. Saving and leaving start only when it has
        // nothing to go back from.
        if (RodGuildPartySceneScript::GoBack()) return;
        auto* choice = FindChoice();
        if (choice)
            choice->Save(this, [this](bool isSaved) {
                // After a failed save the player stays here with the choice still open.
                if (isSaved) Leave();
            });
        else Leave();
    }

private:
    static RodSelectPartySceneScript* FindChoice() {
        return Global::sceneController().FindSceneBase<RodSelectPartySceneScript>(SCENES::RodSelectParty);
    }

    void Leave() {
        // Saving answers later, and the lobby may have changed state meanwhile. Leaving then would
        // override that change.
        if (lobby.GetNextState() != State::SelectParty) return;
        // Read and cleared in one step, and ahead of the test below, so that it is cleared even
        // when isBeforeMockBattle alone decides. Left set, it would send a later visit to the mock
        // battle as well.
        const bool isForMockBattle = std::exchange(Global::localData().temporary->isRodMockBattleToEditParty, false);
        if (lobby.isBeforeMockBattle || isForMockBattle) lobby.ChangeState(State::MockBattle);
        else lobby.ChangeToFirstState(false);
    }

    // The player's own parties, or all of the guild's.
    void OpenTab(int tab) {
        auto* choice = FindChoice();
        // The exchange stores the new tab and drops a tap on the tab already open. Without the
        // choice scene it is not reached, and the stored tab stays as it was.
        if (!choice || std::exchange(lobby.selectedPartyTab, tab) == tab) return;
        if (tab == 0) return RodGuildPartySceneScript::CloseGuildParty();
        // The guild's parties open only once the own ones are hidden. If the player taps tab 1 and
        // then tab 0 before that, selectedPartyTab is 0 again when this callback runs, and the own
        // parties are shown instead.
        choice->SetSeen(false, this, [this] {
            if (lobby.GetNextState() != State::SelectParty) return;
            if (auto* choice = FindChoice(); choice && lobby.selectedPartyTab == 0)
                return choice->SetSeen(true);  // they have thought better of it
            RodGuildPartySceneScript::OpenGuildParty(lobby.rodInfo, this, [this] {
                if (lobby.GetNextState() != State::SelectParty) return;
                // Without this reset the tab would still count as 1, and the next tap on the
                // guild's tab would be dropped as a repetition.
                lobby.selectedPartyTab = 0;
                if (auto* choice = FindChoice()) choice->SetSeen(true);
            });
        });
    }

    RodTopSceneScript& lobby;  // owns it
};

}  // namespace

void AddRodSelectParty(RodTopSceneScript& lobby) {
    // The small panels are registered here but are not among the parts of the state below, which
    // has the choice scene in their place.
    lobby.AddParts<RodTopPartsPartySet>(Parts::PartySet);
    lobby.AddState<RodTopStateSelectParty>(State::SelectParty, {Parts::Header, Parts::Chat});
}

}  // namespace Orvane
