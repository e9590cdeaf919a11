// How the server has found the rival of a course's battle, while one is agreed on.
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/MessageUtility.h"
#include "debug/DebugMenu.h"
#include "net/NetworkManager.h"
#include "net/api/AntDebug.h"
#include "scenes/DebugBattleAntCheck.h"
#include "screens/boot/TransitionUtility.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::DebugBattleAntCheck;

namespace {

// An index past the end takes the last value, so a list with a single value serves for both: {500}
// gives 500 at 0 and at 1. An empty list gives 0.
uint32_t Nth(const List<uint32_t>& strengths, size_t index) {
    return strengths.empty() ? 0 : strengths[std::min(index, strengths.size() - 1)];
}

// The second value of symbols is the corrected one.
int32_t GetStrength(const NwoAntPartyMember& member, size_t ofSymbols) {
    // The character's own strength is the first value in either case; only the symbols differ.
    // With 1000 for the character, {200, 150} for the soul and {300} for the weapon, index 0 gives
    // 1500 and index 1 gives 1450.
    return int32_t(Nth(member.character.strength_value_list, 0) + Nth(member.soul_symbol.strength_value_list, ofSymbols) +
                   Nth(member.weapon_symbol.strength_value_list, ofSymbols));
}

}  // namespace

// Shows a single reply of the server: both parties with their strengths, then the range that was
// searched and the rival that was found.
class DebugBattleAntCheckSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        OnClick(Btn_Match_OnExit, [] {
            // While battle data exists, the exit leads on into the battle instead of back out of
            // the tool.
            if (Global::battleData()) TransitionUtility::ChangeBattleScene({}, TransitionController::BattleFadeOut);
            else LeaveTool();
        });
        Global::networkManager().Connect(ApiAntdebugBattleinfo(), this, [this](ApiAntdebugBattleinfo& api) {
            // A successful reply can still come without a match, so both are checked before Setup
            // reads it.
            if (api.Result() == ApiCore::SUCCESS && api.response->replace.present) Setup(api.response->replace);
            else GetElement(Txt_matchingPower_Value).SetText("No battle");
        });
    }

private:
    void Setup(const ApiAntdebugBattleinfo::Replace& match) {
        // These point into the reply, and the callback below holds them by reference, so the
        // panels must be filled before Setup returns.
        std::vector<const NwoAntPartyMember*> members;
        // Panels are numbered through both sides, law first and then chaos.
        for (const auto* side : {&match.party_member.law, &match.party_member.chaos})
            for (const NwoAntPartyMember& member : *side) members.push_back(&member);
        FillList(Node_PartyContent_playerPanel, members.size(), [&](int i) {
            const NwoAntPartyMember& member = *members[size_t(i)];
            // A member without a character keeps its panel and its strengths but has no name.
            const auto unit = uint32_t(member.character.char_id);
            GetElement(Txt_playerPanel_CharacterName, i).SetText(unit ? MessageUtility::GetCharacterAnotherFullName(unit) : "");
            GetElement(Txt_playerPanel_CharacterPowerNum, i).SetText(std::to_string(GetStrength(member, 1)));
            GetElement(Txt_playerPanel_CharacterPowerBeforNum, i).SetText(std::to_string(GetStrength(member, 0)));
        });
        const NwoAntParty& rival = match.enemy_party_member;
        GetElement(Txt_matchingPower_Value).SetText(std::to_string(match.search_strength_value));
        GetElement(Txt_matchingUnder_Value).SetText(std::to_string(match.low_adjusted_value));
        GetElement(Txt_matchingOver_Value).SetText(std::to_string(match.high_adjusted_value));
        // The rival's values are shown as the server sent them; nothing is recalculated here.
        GetElement(Txt_enemyPower_Value).SetText(std::to_string(rival.correction_strength_value));
        GetElement(Txt_enemyPowerBefor_Value).SetText(std::to_string(rival.strength_value));
        GetElement(Txt_enemyPowerRatio_Value).SetText(std::to_string(rival.correction_value) + "%");
    }
};
SCENE_SCRIPT(DebugBattleAntCheckSceneScript);

}  // namespace Orvane
