/*
 * Fills the widgets that list guild war teams and their people, so that several screens can share
 * one look. ShowMembers stretches a list to the number of players and hands each row to
 * ShowMember, which writes one player into the copy of the fragment with that row's index.
 * ShowMember takes its sprite names from the small name helpers, while ShowEmblem stands apart and
 * serves teams. Nothing is kept between calls, so a row has to be filled again whenever its player
 * changes.
 */
#include "screens/granwars/GranWarsView.h"

#include "core/MsgId.h"
#include "data/DataGuild.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "screens/guild/GuildView.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/widgets/Utility.h"

namespace Orvane::GranWarsView {

void ShowEmblem(const UIElementObject& place, uint32_t frame, uint32_t emblem, int number) {
    Data::DataGuild guild;
    guild.guildEmblemFrame = frame;
    guild.guildEmblemIcon = emblem;
    constexpr float Size = 120;  // of every emblem
    // The emblem is drawn at 120 and scaled to the width of its place: a place 60 wide gives 0.5.
    // Without a place there is no width to ask for, and the scale stays 1.
    const float scale = place ? place.GetSceneObject()->GetRect().width / Size : 1;
    place.SetLocalScale({scale, scale, 1});
    GuildView::ShowEmblem(place, guild, number);
}

// An empty name tells ShowMember to hide the icon: force 2 gives "Icon_GvG_Echelon01_002", while 0
// and 4 give nothing.
std::string GetEchelonSpriteName(int32_t shownForceNumber) {
    return shownForceNumber >= 1 && shownForceNumber <= 3 ? "Icon_GvG_Echelon01_00" + std::to_string(shownForceNumber) : "";
}

std::string GetFaceName(uint32_t characterId) { return std::string(RowOrEmpty(Accessor::Character, characterId).iconTextureName); }

// Rows are reused, so every element is set or hidden on each call, or the previous player's marks
// would stay. `copy` counts from 0, and the number shown is one higher.
void ShowMember(const UISceneBase& screen, const MemberElements& elements, int copy, const GranWarsPlayerData& player, MemberPlace place,
                bool showsPoints) {
    auto element = [&](uint64_t id) { return screen.GetElement(id, copy); };
    const std::string echelon = place == MemberPlace::Force ? GetEchelonSpriteName(player.forShowForceNumber()) : "";
    element(elements.force).SetActive(!echelon.empty());
    if (!echelon.empty()) element(elements.force).ChangeAtlasSprite(echelon);
    element(elements.inForce).SetNumberToText(player.teamNumber);
    element(elements.number).SetActive(place == MemberPlace::Number);
    element(elements.number).SetNumberToText(copy + 1);
    element(elements.own).SetActive(player.isSelf);
    element(elements.face).ChangeAtlasSprite(GetFaceName(player.playerCharacterID));
    element(elements.fight).SetActive(player.isBattleing());
    element(elements.name).SetText(StringSurrogateUtility::ToNameLine(player.playerName));
    element(elements.rank).SetMessageId(MsgId::UIGuildMemberListMemberPanelSetRank, {{"Rank", player.playerRank}});
    element(elements.partyRank).SetActive(player.partyRank != 0);
    // Rank 0 means no party rank: the icon is hidden above and no sprite name is asked for.
    if (player.partyRank) element(elements.partyRank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(player.partyRank), true));

    element(elements.party).SetActive(showsPoints && !player.isMorwa);
    // Gauges take a share of the full value: 3 of 5 party points fill 0.6, and 5 of 10 main core
    // points fill 0.5.
    element(elements.stars).SetGauge(float(player.partyRemainPoint) / 5);
    element(elements.morva).SetActive(showsPoints && player.isMorwa);
    element(elements.main).SetGauge(float(player.mainCoreRemainPoint) / 10);
    element(elements.law).SetGauge(float(player.lawCoreRemainPoint) / 5);
    element(elements.chaos).SetGauge(float(player.chaosCoreRemainPoint) / 5);
    element(elements.who).SetText(player.mainMorwaCharacterID ? MessageUtility::GetCharacterName(player.mainMorwaCharacterID) : "");
    // A morva counts as crushed by its status alone, anybody else by no longer being alive. Where
    // points are not shown, both look whole.
    const bool isCrushed = player.isMorwa ? player.morvaStatus == MorwaStatus::MainCoreDestroyed : !player.isAlive();
    element(elements.look).GetAnimationController().DelayPlay(showsPoints && isCrushed ? "Crushed" : "Whole");
}

void ShowMembers(UISceneBase& screen, const MemberElements& elements, const GranWarsPlayers& players, MemberPlace place, bool showsPoints) {
    screen.FillList(elements.row, players.size(),
                    [&](int copy) { ShowMember(screen, elements, copy, *players[size_t(copy)], place, showsPoints); });
}

}  // namespace Orvane::GranWarsView
