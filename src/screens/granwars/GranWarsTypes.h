// What the screens of the guild war say to each other.
#pragma once

#include "engine/Event.h"

namespace Orvane {

enum class GranWarsEntry { NotEntry, Team, Self };
enum class GranWarsBattleType { None, Party, Morva };  // as a member fights, or wishes to

// Whoever stands at the screen's edge, for the lobby and the fight alike (scene 178).
struct GranWarsCommonEvents {
    enum class Button { Back, WatchState, Ranking, RewardList, BattleState, BothTeamInformation, Block, Chat };
    enum class BottomMenu { None, OnlyReturn, CommonMenuInEntryPhase, CommonMenu, Strategy, Fight, Result };

    Event<const std::string&> onUpdateHeaderText, onUpdateHeaderTipText;
    Event<Button> onClickCommonButton;
    Event<BottomMenu> onSwitchBottomPageState;
    Event<bool, uint32_t> onSwitchChatVisiable;  // with the team's number
    Event<bool> onSwitchBlockScreen;
    Event<const std::vector<uint32_t>&> onUpdateMorwaGranSkillList;
};

}  // namespace Orvane
