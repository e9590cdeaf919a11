// How teams and their people are shown, wherever the guild war lists them.
#pragma once

#include "data/GranWarsRoundData.h"
#include "ui/element/UISceneBase.h"

namespace Orvane::GranWarsView {

// Each place of a screen has a number of its own. The scene `EmblemSet` must be there.
void ShowEmblem(const UIElementObject& place, uint32_t frame, uint32_t emblem, int number);
constexpr int GetTeamText(uint32_t teamNumber) { return teamNumber == 1 ? 2897 : 2898; }
std::string GetEchelonSpriteName(int32_t shownForceNumber);  // empty from the fourth on
std::string GetFaceName(uint32_t characterId);

// The fragment `WarMember`.
struct MemberElements {
    uint64_t row, look, own, force, inForce, number, face, fight, name, partyRank, party, stars, morva, main, law, chaos, info, rank, who;
};
#define WAR_MEMBER_ELEMENTS(PARENT, ROW, KIND)                                                                                              \
    {                                                                                                                                       \
        Btn_##PARENT##_##ROW, AnimGrp_##PARENT##_##ROW, Node_##ROW##_Own_##KIND, SAtlas_##ROW##_Force_##KIND, TxtLabel_Force_InForce_##KIND,  \
            TxtLabel_##ROW##_Number_##KIND, SAtlas_Face_Picture_##KIND, Node_##ROW##_Fight_##KIND, Txt_##ROW##_Name_##KIND,                  \
            SAtlas_##ROW##_PartyRank_##KIND, Node_##ROW##_Party_##KIND, Img_Party_Stars_##KIND, Node_##ROW##_Morva_##KIND,                   \
            Img_Morva_Main_##KIND, Img_Morva_Law_##KIND, Img_Morva_Chaos_##KIND, Btn_##ROW##_BtnInfo_##KIND, TxtLabel_##ROW##_Rank_##KIND,   \
            TxtLabel_Morva_Who_##KIND                                                                                                       \
    }

enum class MemberPlace { Number, Force };  // what stands before them: their row, or their force and place in it
void ShowMember(const UISceneBase& screen, const MemberElements& elements, int copy, const GranWarsPlayerData& player, MemberPlace place,
                bool showsPoints);
void ShowMembers(UISceneBase& screen, const MemberElements& elements, const GranWarsPlayers& players, MemberPlace place, bool showsPoints);

}  // namespace Orvane::GranWarsView
