// The league's parties as rows: whose, how strong, who is in them and how they are. A row stands in a scene as the fragment
// `RodParty`, and each of its eight places is a copy of `RodPartyIcon`, both below a node `RodTemplates`. The scenes `IconSet` and
// `BonusFlagSet` must be there.
//
//     static constexpr RodPartyElements Party = ROD_PARTY_ELEMENTS;
//
//     parties = std::make_shared<RodPartyList>(*this, Party, {ScrRect_Panelbg_Scrollpanel, VLayout_Viewport_Content}, RodPartyList::Own);
//     parties->onChosen = [this](const RodPartyRow& row) { … };
//     parties->Show(std::move(rows));
#pragma once

#include "data/DataRod.h"
#include "data/Party.h"
#include "ui/lists/UIListView.h"

namespace Orvane {

class BonusFlag;
class UnitIcon;

struct RodPartyElements {
    uint64_t root, button, number, name, rank, strength, strengthRank, count, leader, you, detail, flag, target, missing, missingText;
    std::array<uint64_t, 3> defeats;
    std::array<uint64_t, 2> places, first, firstGround;  // law, chaos
    struct {
        uint64_t root, place, defeat, secret, element, elementIcon, gauge, gaugeFill;
    } icon;
};
// By the names that the fragments give them.
#define ROD_PARTY_ELEMENTS                                                                                                                                \
    {                                                                                                                                                     \
        .root = AnimGrp_RodTemplates_uiRODPartySet01, .button = Btn_RodTemplates_uiRODPartySet01, .number = TxtLabel_uiRODPartySet01_TextSerialNum,       \
        .name = Txt_uiRODPartySet01_TextName, .rank = Txt_uiRODPartySet01_TextRank, .strength = Txt_uiRODPartySet01_TextPowerNum,                         \
        .strengthRank = SAtlas_uiRODPartySet01_IconRank, .count = Txt_uiRODPartySet01_TextPoint01, .leader = Node_uiRODPartySet01_IconTitle,              \
        .you = Node_uiRODPartySet01_IconTitle3, .detail = Btn_uiRODPartySet01_Btni, .flag = Node_uiRODPartySet01_BonusFlagPos,                            \
        .target = SAtlas_uiRODPartySet01_IconTitle2, .missing = CanvasGroup_uiRODPartySet01_NoSet, .missingText = Txt_uiRODPartySet01_Missing,            \
        .defeats = {Node_IconAnnihilatedSet_IconAnnihilated01, Node_IconAnnihilatedSet_IconAnnihilated02, Node_IconAnnihilatedSet_IconAnnihilated03},     \
        .places = {HLayout_setL_Content, HLayout_setR_Content}, .first = {Img_setL_Bg02, Img_setR_Bg02}, .firstGround = {Img_setL_Bg, Img_setR_Bg},       \
        .icon = {Node_RodTemplates_uiRODIconSet01, Node_uiRODIconSet01_Position, Node_uiRODIconSet01_BgDefeat, Node_uiRODIconSet01_BgSecret,              \
                 CanvasGroup_BgSecret_ElementSet, SAtlas_ElementSet_IconElement, Img_uiRODIconSet01_GageBg, Img_GageBg_Gagemask}                          \
    }

// One party of a member, as it stood when the row was made. Lists change what they show otherwise.
struct RodPartyRow {
    RodPartyRow(Data::RodMember member, bool isAttack, int32_t leaderId);

    enum class Target { No, Free, Attacked };

    Data::RodMember member;
    bool isAttack;                              // their party for attacks, else the one for defence
    int number = 0;                             // in the guild's order, from 1
    bool isLeader, isOwn;                       // the guild's leader, who may hide it; the player
    std::shared_ptr<const Data::Party> units;   // none: there is no such party
    std::array<int32_t, 8> totalHp{};           // of law, then of chaos
    std::array<bool, 8> wasDown{};              // they had fallen before what the row tells of
    bool marksLostSides = false;                // with their empty places, when the last one has fallen since
    std::optional<int32_t> count;               // attacks that are left, or defences; none: a hyphen
    int defeats = 0;                            // marks, at most three
    Target target = Target::No;                 // the player may strike it now
    bool isHidden = false;                      // from whoever is no member: only that somebody is there
    bool canBeSeen = true;                      // more closely
    bool isMissing;                             // nobody could fight in it

    const Maybe<NwoRodParty>& GetParty() const { return isAttack ? member->attack_party : member->defense_party; }
    bool IsStanding() const { return GetParty().present && !GetParty().is_extermination; }
    bool IsComplete() const { return IsComplete(GetParty()); }
    static bool IsComplete(const NwoRodParty& party);  // somebody stands on either side
    bool IsEmpty() const;             // nobody does, not even somebody unseen
    bool HasLost(size_t side) const;  // now, and not before
    uint32_t GetFlag() const;         // 0: none that the player may see
};

// One row, wherever it stands.
class RodPartyPanel : public Object {
public:
    RodPartyPanel(UISceneBase& screen, const RodPartyElements& elements, int copy);  // which has been made
    void Show(const RodPartyRow& row, bool isOpponent);

    std::function<void()> onIconClick;

private:
    void MakePlaces();
    void ShowPlace(int place, const RodPartyRow& row, bool isOpponent);
    int GetCopyOfPlace(int place) const { return copy * 10 + place; }
    UIElementObject Get(uint64_t element) const { return screen ? screen->GetElement(element, copy) : UIElementObject(); }

    Ref<UISceneBase> screen;
    const RodPartyElements& elements;
    const int copy;
    std::array<Ref<UnitIcon>, 8> icons;
};

class RodPartyList : public Object {
public:
    enum Side { Own, OwnToo, Opponent };  // one of the others can stand beside the first
    struct Place {
        uint64_t scrollRect, content;
    };
    RodPartyList(UISceneBase& screen, const RodPartyElements& elements, Place place, Side side);

    void Show(std::vector<RodPartyRow> newRows);     // keeps its place, unless it is the first time
    void ScrollTo(int row) { view.SetListPosition(row); }
    const std::vector<RodPartyRow>& GetRows() const { return rows; }

    std::function<void(const RodPartyRow& row)> onChosen;  // by itself or by one of its units
    std::function<void(const RodPartyRow& row)> onDetail;

private:
    void ShowRow(int index, int copy);
    void Tell(const std::function<void(const RodPartyRow&)>& listener, int copy);

    Ref<UISceneBase> screen;
    const RodPartyElements& elements;
    const Side side;
    std::vector<RodPartyRow> rows;
    std::map<int, std::shared_ptr<RodPartyPanel>> panels;  // by their copy
    UIListView view;
    bool isShown = false;
};

}  // namespace Orvane
