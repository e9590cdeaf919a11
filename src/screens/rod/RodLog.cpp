/*
 * Shows the battles of the match as a log in pages, with a button that steps through all battles,
 * attacks and defences. PartsRodLog reads battleLog from the model it shares with the match; a
 * change of filter has the model ask the server again and then fills the list anew. An entry holds
 * two party panels, made once for each copy of the entry and reused for other battles. StateRodLog
 * handles the way out and has the log read once more before the main state returns.
 */
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/RodBattlePhase.h"
#include "screens/common/PageButtons.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "screens/rod/RodPartyList.h"

namespace Orvane {

using namespace UIElement::RodBattlePhase;

namespace {

constexpr RodPartyElements Party = ROD_PARTY_ELEMENTS;
constexpr int PageSize = 20;
constexpr int FirstParty = 2000;  // copies of the parties, beyond those of the lists
// These values go out as battleType, are compared with battle_type in the replies and index Names,
// so their order matters.
enum Filter { All, Attacks, Defences, FilterCount };

// One battle as its own guild sees it: its party on the left, whoever struck.
class PartsRodLog : public UIPartsBase {
public:
    // `model` is a reference, so match.model has to exist before this part is made.
    explicit PartsRodLog(RodBattlePhaseSceneScript& match)
        : UIPartsBase(match, AnimGrp_uiRODBattle_Log),
          match(match),
          model(*match.model),
          pages(match, PAGE_BUTTONS_ELEMENTS(HLayout_LogPanelSet_Pageset, Pageset), this, [this](int page) { ShowPage(page); }) {
        OnClick(Btn_LogPanelSet_BtnSort, [this] { ChangeFilter(); });
    }

protected:
    void OnOpen() override {
        model.isLog = true;
        filter = All;
        Fill();
    }
    void OnClose() override { model.isLog = false; }

private:
    void Fill() {
        constexpr int Names[] = {MsgId::UIRodBattleLogTypeAll, MsgId::UIRodBattleLogTypeAttack, MsgId::UIRodBattleLogTypeDefense};
        GetElement(TxtLabel_BtnSort_TextSort).SetMessageId(Names[filter]);
        GetElement(TxtLabel_LogPanelSet_TextNumber).SetMessageId(MsgId::UIRodBattleLogNum, {{"num", model.logCount}});
        if (!entries)
            entries.emplace(match, UIListView::Ids{ScrRect_Log_LogList, VLayout_Viewport_LogContent, Node_LogContent_Entry},
                            [this](int index, int copy) { ShowEntry(index, copy); });
        ShowPage(0);
    }

    // The page is set before the items, because ShowEntry finds its battle through
    // pages.GetPage(). With 45 battles page 2 gets clamp(45 - 40, 0, 20) = 5 entries.
    void ShowPage(int page) {
        const int count = int(model.battleLog.size());
        pages.Show(page, PageButtons::Count(count, PageSize));
        entries->SetItemNum(std::clamp(count - page * PageSize, 0, PageSize));
    }

    void ChangeFilter() {
        // One request at a time. The callback lifts this even if the log has been closed
        // meanwhile, and then skips only the fill.
        if (std::exchange(isAsking, true)) return;
        filter = Filter((filter + 1) % FilterCount);
        auto read = [this] {
            model.CallApiRodBattlelog({.battleType = filter, .allLog = true}, [this] {
                isAsking = false;
                if (IsShow()) Fill();
            });
        };
        if (model.GetPhase() == RodPhase::Battle && !match.isPreviousResultMode) model.CallApiGuildMatchingInfo(read);
        else read();
    }

    void ShowEntry(int index, int copy) {
        constexpr int PointsOfAWholeParty = 8;
        // Index 3 on page 2 is battle 43, both counted from 0.
        const size_t place = size_t(pages.GetPage() * PageSize + index);
        if (place >= model.battleLog.size()) return;
        const NwoRodBattleHistory& battle = model.battleLog[place];
        const bool isAttack = battle.battle_type == Attacks;
        GetElement(Txt_Entry_TextDateTime, copy)
            .SetText(StringUtility::UnixTimeToDateString(battle.created_at, TimeToStringFormat::MMddHHmm));
        GetElement(TxtLabel_Entry_Kind, copy).SetMessageId(isAttack ? MsgId::UIRodBattleLogTypeAttack : MsgId::UIRodBattleLogTypeDefense);
        GetElement(TxtLabel_Entry_TextPoint, copy).SetMessageId(MsgId::UIRodBattleLogPoint, {{"point", battle.defeat_point}});
        // An attack with 8 points shows the text, one with 7 does not, and a defence never does.
        GetElement(Txt_Entry_TextCompleteVictory, copy).SetActive(isAttack && battle.defeat_point >= PointsOfAWholeParty);
        ShowParty(battle, isAttack, true, Node_Entry_MySet, copy);
        ShowParty(battle, !isAttack, false, Node_Entry_OpponentSet, copy);
    }

    void ShowParty(const NwoRodBattleHistory& battle, bool isAttacker, bool isOwnGuild, uint64_t parent, int copy) {
        const auto& guild = isOwnGuild ? model.playerGuild : model.enemyGuild;
        const uint32_t userId = isAttacker ? battle.attack_user_id : battle.defense_user_id;
        const Data::RodMember known = guild ? guild->Find(userId) : nullptr;
        // A copy, since the party of this battle replaces the member's present one below; written
        // into the guild's shared record it would show up wherever that is used.
        auto member = known ? std::make_shared<NwoRodGuildMember>(*known) : std::make_shared<NwoRodGuildMember>();
        member->user_id = userId;
        if (!known) member->user_name = model.GetGuildMemberName(userId);  // they have left since
        NwoRodParty party = isAttacker ? battle.attack_party : battle.defense_party;
        const auto& defeated = isAttacker ? battle.attack_defeated_numbers : battle.defense_defeated_numbers;
        Data::Complete(party);
        (isAttacker ? member->attack_party : member->defense_party) = party;

        // Two numbers for each entry: copy 3 gets 2006 for the player's guild and 2007 for the
        // other.
        const int number = FirstParty + 2 * copy + !isOwnGuild;
        auto& panel = panels[number];
        if (!panel) {
            // The root is duplicated and placed before the panel is made, as the panel's
            // constructor already hangs its icons under this copy.
            const UIElementObject root = match.DuplicateObject(Party.root, number);
            root.SetActive(true);
            root.SetParentCopy(parent, copy);
            panel = std::make_shared<RodPartyPanel>(match, Party, number);
        }
        RodPartyRow row(member, isAttacker, guild ? guild->info.leader_id : -1);
        row.canBeSeen = false;
        row.marksLostSides = true;
        // The defeated numbers count from 1, so a 6 marks wasDown[5]. The panel disables the icon
        // of such a place but leaves out the defeat mark, which is for those at 0 hp who are not
        // listed.
        for (size_t place = 0; place < row.wasDown.size(); ++place) row.wasDown[place] = std::ranges::count(defeated, int(place) + 1) > 0;
        panel->Show(row, !isOwnGuild);
    }

    RodBattlePhaseSceneScript& match;
    RodBattlePhase& model;
    PageButtons pages;
    std::optional<UIListView> entries;
    std::map<int, std::shared_ptr<RodPartyPanel>> panels;  // by their copy
    Filter filter = All;
    bool isAsking = false;
};

struct StateRodLog : UIStateBase {
    explicit StateRodLog(RodBattlePhaseSceneScript& match) : UIStateBase(match), match(match) {}

    // The lists want the latest news, and know of a log by all its battles.
    void OnBackEvent() override {
        // A second press does nothing while the reading goes on; the flag is cleared just before
        // the state changes.
        if (std::exchange(isLeaving, true)) return;
        auto leave = [this] {
            isLeaving = false;
            match.ChangeState(RodBattlePhaseState::Main);
        };
        auto read = [this, leave] { match.model->CallApiRodBattlelog({}, leave); };
        if (match.model->GetPhase() == RodPhase::Battle && !match.isPreviousResultMode) match.model->CallApiGuildMatchingInfo(read);
        else read();
    }

    RodBattlePhaseSceneScript& match;
    bool isLeaving = false;
};

}  // namespace

void AddRodLog(RodBattlePhaseSceneScript& match) {
    match.AddState<StateRodLog>(RodBattlePhaseState::Log);
    match.AddParts<PartsRodLog>(RodBattlePhaseParts::Log);
}

}  // namespace Orvane
