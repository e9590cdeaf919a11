// Both guilds' parties in a match. The player strikes one of the other guild's, or looks at them more closely.
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/RodBattlePhase.h"
#include "scenes/RodTop.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "screens/rod/RodPartyList.h"
#include "screens/rod/RodTopSceneScript.h"

namespace Orvane {

using namespace UIElement::RodBattlePhase;

namespace {

constexpr RodPartyElements Party = ROD_PARTY_ELEMENTS;

class PartsRodBattlePhase : public UIPartsBase {
public:
    explicit PartsRodBattlePhase(RodBattlePhaseSceneScript& match)
        : UIPartsBase(match, AnimGrp_uiRODBattle_uiRODBrigadeParty01), match(match), model(*match.model) {
        inAnimationKey = "In_Party", outAnimationKey = "Out_Party";
        // While the lists are hidden nothing is drawn; OnOpen calls Setup anyway, so a change that
        // came meanwhile shows up then.
        model.updateView.Add(this, [this] {
            if (IsShow()) Setup();
        });
        model.switchList.Add(this, [this] { SwitchList(); });
        OnClick(Btn_uiRODBrigadeParty01_BtnUpdate, [this] {
            sinceLook = 0;
            Refresh();
        });
        OnClick(Btn_PartySetL_BtnBattleLog, [this] { OpenLog(); });
    }

    // The time counts on in every phase, but only a running battle is looked at again. A wish for
    // news in requestViewUpdate is kept, not dropped, until CanLook allows it and no other
    // connection is active: one that comes two seconds after a look waits about three more.
    void Update(float deltaTime) override {
        sinceLook += deltaTime;
        if (model.GetPhase() != RodPhase::Battle || match.isPreviousResultMode) return;
        GetElement(Btn_uiRODBrigadeParty01_BtnUpdate).SetButtonInteractable(CanLook());
        if (!model.requestViewUpdate || !CanLook() || Global::transitionController().IsActiveConnecting()) return;
        sinceLook = 0;
        Refresh();
    }

protected:
    void OnOpen() override {
        // The lists are made at the first opening and kept. Setup has to come before the
        // scrolling, which searches the rows that Setup hands over; later openings don't scroll,
        // so the player finds the lists where they were left.
        const bool isFirst = !own;
        if (isFirst) {  // with what it borrows
            own = MakeList(RodPartyList::Own, {ScrRect_Panelbg_Scrollpanel, VLayout_Viewport_Content});
            opponent = MakeList(RodPartyList::Opponent, {ScrRect_Panelbg_Scrollpanel_1, VLayout_Viewport_Content_1});
            opponent->onChosen = [this](const RodPartyRow& row) { Choose(row); };
        }
        Setup();
        if (isFirst) ScrollToPlayer();
    }
    void OnClose() override { MarkSituation(false); }

private:
    std::shared_ptr<RodPartyList> MakeList(RodPartyList::Side side, RodPartyList::Place place) {
        auto list = std::make_shared<RodPartyList>(match, Party, place, side);
        list->onDetail = [this, side](const RodPartyRow& row) { OpenDetail(row, side == RodPartyList::Opponent); };
        return list;
    }

    // --- What is seen

    void Setup() {
        const bool isBattle = model.GetPhase() == RodPhase::Battle && !match.isPreviousResultMode;
        // The two lists show opposite parties. Without defenseView the player's guild shows those
        // for attacks against the other guild's for defence; with it, the reverse. A guild that is
        // null leaves its list as it was.
        if (model.playerGuild)
            ShowGuild(*own, *model.playerGuild, !model.defenseView, TxtLabel_TextSet_TextSurvival, TxtLabel_TextSet_TextResurrection);
        if (model.enemyGuild)
            ShowGuild(*opponent, *model.enemyGuild, model.defenseView, TxtLabel_TextSet_TextSurvival_1,
                      TxtLabel_TextSet_TextResurrection_1);
        GetElement(Btn_PartySetL_BtnBattleLog).SetButtonInteractable(model.logCount > 0);
        GetElement(Btn_uiRODBrigadeParty01_BtnUpdate).SetButtonInteractable(isBattle && CanLook());
        // A side plays Defense when its being the left one equals defenseView. With defenseView
        // true the left gives true == true, Defense, and the right false == true, Attack; with
        // false they swap.
        for (uint64_t side : {AnimGrp_uiRODBrigadeParty01_PartySetL, AnimGrp_uiRODBrigadeParty01_PartySetR})
            GetElement(side).PlayAnimation((side == AnimGrp_uiRODBrigadeParty01_PartySetL) == model.defenseView ? "Defense" : "Attack");
        MarkSituation(model.defenseView);

        const int32_t notice = FindNotice(isBattle);
        GetElement(CanvasGroup_uiRODBrigadeParty01_NoSet).SetActive(notice != 0);
        if (notice) GetElement(Txt_NoSet_Text).SetMessageId(notice);
    }

    // Why nobody can be struck now; 0: somebody can.
    int32_t FindNotice(bool isBattle) const {
        if (match.isPreviousResultMode || model.GetPhase() == RodPhase::Aggregate) return MsgId::UIRodBattlePhaseAfterBattleMessage;
        if (!isBattle) return MsgId::UIRodBattlePhaseBeforeBattleMessage;
        if (!model.GetUserMember()) return MsgId::UIRodBattlePhaseNoMemberMessage;
        // The rows leave out empty parties, so a player with nobody in the attack party counts as
        // having none. The defence view needs no such notice, as nobody is struck from it.
        return std::ranges::none_of(own->GetRows(), &RodPartyRow::isOwn) && !model.defenseView ? MsgId::UIRodBattlePhaseNoAttackParty : 0;
    }

    static void MarkSituation(bool isOn) {
        if (const auto* lobby = RodTopSceneScript::Find())
            lobby->GetElement(UIElement::RodTop::AnimGrp_BtnSet01_BtnSituation).PlayAnimation(isOn ? "On" : "Wait");
    }

    // Those that stand come first, each in the guild's order.
    void ShowGuild(RodPartyList& list, const Data::RodGuild& guild, bool isAttack, uint64_t survivors, uint64_t revivals) {
        Data::RodMembers members = guild.members;
        std::ranges::stable_sort(
            members, {}, [&](const auto& one) { return isAttack ? one->attack_party_sort_priority : one->defense_party_sort_priority; });
        std::vector<RodPartyRow> rows;
        for (const auto& member : members) {
            if (!isAttack && !member->defense_selection) continue;
            RodPartyRow row(member, isAttack, guild.info.leader_id);
            if (row.IsEmpty()) continue;
            // Numbered after the empty ones are skipped and before the fallen move down: if the
            // first of three has fallen, the list reads 2, 3, 1.
            row.number = int(rows.size()) + 1;
            row.count = isAttack ? member->remaining_attack_count : member->defense_count;
            // The party's present fall counts on top of the guild's revivals: one revival and a
            // party that is down again make 2, one that stands keeps 1.
            row.defeats = int(guild.revivals) + !row.IsStanding();
            row.canBeSeen = !(&list == opponent.get() && row.isHidden);
            // A mark needs a standing defender and a player who could strike now, so it vanishes
            // from the whole list once the player's attacks are used up.
            if (&list == opponent.get() && !isAttack && row.IsStanding() && CanAttack())
                row.target = member->in_battle ? RodPartyRow::Target::Attacked : RodPartyRow::Target::Free;
            rows.push_back(std::move(row));
        }
        const auto standing = std::ranges::count_if(rows, &RodPartyRow::IsStanding);
        GetElement(survivors).SetMessageId(MsgId::UIRodBattlePhaseSurvaival, {{"num", standing}, {"max", rows.size()}});
        GetElement(revivals).SetText(isAttack || !guild.revivals ? ""
                                                                 : MessageManager::GetMessageWithVariables(
                                                                       MsgId::UIRodBattlePhaseResurrection, {{"num", guild.revivals}}));
        std::ranges::stable_partition(rows, &RodPartyRow::IsStanding);
        list.Show(std::move(rows));
    }

    void ScrollToPlayer() {
        const auto& rows = own->GetRows();
        const auto row = std::ranges::find_if(rows, &RodPartyRow::isOwn);
        own->ScrollTo(row == rows.end() ? 0 : int(row - rows.begin()));
    }

    void SwitchList() {
        // A second call is ignored until In_Party has ended. The test for the lists comes first,
        // so a call before the first opening doesn't set isSwitching, which nothing would then
        // clear.
        if (!own || std::exchange(isSwitching, true)) return;
        GetRoot().PlayAnimation("Out_Party", this, [this] {
            // Flipped once Out_Party has ended. The rows are other parties now, so the old places
            // mean nothing and both lists are scrolled anew, after Setup has filled them.
            model.defenseView = !model.defenseView;
            Setup();
            ScrollToPlayer();
            opponent->ScrollTo(0);
            GetRoot().PlayAnimation("In_Party", this, [this] { isSwitching = false; });
        });
    }

    // --- News

    bool CanLook() const { return sinceLook >= 5 && !isLooking; }

    void Refresh() {
        // Held until the second answer, because the log is asked for only after the match. The
        // wish is cleared before asking, so one that arrives meanwhile survives for the next look.
        isLooking = true;
        model.requestViewUpdate = false;
        model.CallApiGuildMatchingInfo([this] {
            model.CallApiRodBattlelog({}, [this] {
                isLooking = false;
                GetElement(Btn_PartySetL_BtnBattleLog).SetButtonInteractable(model.logCount > 0);
            });
        });
    }

    void OpenLog() {
        // Shares isLooking with Refresh: a tap while a look is on its way does nothing, and no
        // look starts while the log is read.
        if (std::exchange(isLooking, true)) return;
        auto read = [this] {
            model.CallApiRodBattlelog({.allLog = true}, [this] {
                isLooking = false;
                // The player may have left the lists while the answer was on its way; then the
                // state stays.
                if (IsShow()) match.ChangeState(RodBattlePhaseState::Log);
            });
        };
        if (model.GetPhase() == RodPhase::Battle && !match.isPreviousResultMode) model.CallApiGuildMatchingInfo(read);
        else read();
    }

    // --- Whom the player strikes

    bool CanAttack() const {
        const Data::RodMember member = model.GetUserMember();
        return member && model.GetPhase() == RodPhase::Battle && !match.isPreviousResultMode && member->remaining_attack_count > 0 &&
               member->attack_party.present && !member->attack_party.is_extermination;
    }

    void Refuse(std::string text) {
        Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose,
                                          MessageManager::GetMessage(MsgId::UIRodPreBattleAttackErrorDialogTitle), std::move(text));
    }

    void Choose(const RodPartyRow& row) {
        // These cases pass in silence; those further down tell the player why. With defenseView
        // the other guild's rows are its attack parties, which can't be struck.
        if (model.GetPhase() != RodPhase::Battle || match.isPreviousResultMode || model.defenseView || isLooking || !IsShowAnimationEnd())
            return;
        const Data::RodMember member = model.GetUserMember();
        if (!member || !member->attack_party.present) return;  // which stands over the lists
        auto refuse = [this](int32_t message) { Refuse(MessageManager::GetMessage(message)); };
        // The order decides what is told: without attacks left, a fallen target still gives the
        // message about attacks.
        if (member->remaining_attack_count <= 0) return refuse(MsgId::UIRodPreBattleZeroErrorDialogBody);
        if (!row.IsStanding()) return refuse(MsgId::UIRodPreBattleEnemyDieErrorDialogBody);
        if (member->attack_party.is_extermination) return refuse(MsgId::UIRodPreBattleDieErrorDialogBody);
        if (row.member->in_battle) {
            const auto attacker = model.playerGuild->Find(row.member->user_id_in_battle);
            return Refuse(MessageManager::GetMessageWithVariables(
                MsgId::UIRodBattlePhaseAlreadyAttackedInfo,
                {{"Name", attacker ? StringSurrogateUtility::ToNameLine(attacker->user_name) : ""}}));
        }
        // Set before the state changes, since StatePreBattle asks the model for its target as it
        // begins.
        model.targetUserId = row.member->user_id;
        match.ChangeState(RodBattlePhaseState::SubScenePreBattle);
    }

    // It takes the place of the lists, which keep theirs.
    void OpenDetail(const RodPartyRow& row, bool isOpponent) {
        if (!IsShowAnimationEnd() || isLooking || RodGuildPartySceneScript::IsOpened()) return;
        match.SetActiveRegisterChilds(false);
        RodGuildPartySceneScript::OpenPartyInfo({row.member, row.isAttack, isOpponent}, this,
                                                [this] { match.SetActiveRegisterChilds(true); });
    }

    RodBattlePhaseSceneScript& match;
    RodBattlePhase& model;
    std::shared_ptr<RodPartyList> own, opponent;
    // Begins at the five that CanLook asks for, so the first look needn't wait.
    float sinceLook = 5;     // seconds
    bool isLooking = false;  // an answer is on its way
    bool isSwitching = false;
};

}  // namespace

void AddRodPartyLists(RodBattlePhaseSceneScript& match) { match.AddParts<PartsRodBattlePhase>(RodBattlePhaseParts::Main); }

}  // namespace Orvane
