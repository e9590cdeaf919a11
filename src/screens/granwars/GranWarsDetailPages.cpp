/*
 * Fills two views that the war's lists open: a party of two sides with its health and equipment,
 * and a list of gran skills. Both draw on data that their opener sets beforehand, the party
 * through SetPartyData and the skills through granSkills. Rows are copies made by FillList, and
 * the copy's number decides which member, icon or skill card belongs there. Leaving a party or the
 * skill list is handed back through the callbacks onCancelParty and onReturn.
 */
#include "screens/granwars/GranWarsDetailPages.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/Character.h"
#include "data/GranSkill.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "scenes/GranSkillListDialog.h"
#include "scenes/GranWarsPartyContent.h"
#include "screens/character/SkillDetail.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsPartyContent;
namespace Skills = UIElement::GranSkillListDialog;

class GranWarsPartyContentSceneScript : public UISceneBase, public IUsingDetail {};
SCENE_SCRIPT(GranWarsPartyContentSceneScript);
class GranSkillListDialogSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranSkillListDialogSceneScript);

GranWarsPartyContentPage::GranWarsPartyContentPage(UISceneBase&, UISceneBase& scene) : UIPartsBase(scene, Canvas_uiGvGFormationParty) {
    OnClick(Btn_uiGvGFormationParty_FormationPartyBtn, [this] {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, MsgId::GranwarsDialogDecideEnterTitle,
                                                     MsgId::GranwarsDialogCancelSelfBattle, this, [this](DialogButton button) {
                                                         // A copy is called, since OnClose empties
                                                         // onCancelParty and the cancelling may close this
                                                         // page while it still runs.
                                                         if (const auto cancel = onCancelParty; cancel && button == DialogButton::Positive)
                                                             cancel();
                                                     });
    });
}

// Law on the left, Chaos on the right.
void GranWarsPartyContentPage::SetPartyData(const Data::Party& party, bool showRealHp) {
    constexpr size_t Places = 4;
    GetParent()->FillList(Node_Units_CharaPanel, 2 * Places, [&](int copy) {
        // Copies alternate between the sides, two to a place: copy 4 is Law's place 2 and copy 5
        // is Chaos's place 2.
        const Data::Side* side = party.GetSideById(copy % 2 == 0 ? ArmyId::Law : ArmyId::Chaos);
        const size_t place = size_t(copy / 2);
        // A missing side, a list shorter than four and an empty place all end as null, and the
        // panel stays blank.
        const auto member = side && place < side->memberData.size() ? side->memberData[place] : nullptr;
        const bool isThere = member && member->isValid();
        for (uint64_t part : {Node_CharaPanel_Icon, Node_CharaPanel_IconWeaponpos, Node_CharaPanel_IconSoulpos})
            GetElement(part, copy).SetActive(isThere);
        GetElement(TxtLabel_CharaPanel_CharaText, copy).SetText(isThere ? member->character->name() : "");
        // Texts and gauge are reset before the early return, so an empty place does not keep the
        // values of a member shown there earlier.
        GetElement(TxtLabel_CharaPanel_LvText, copy).SetText("");
        GetElement(TxtLabel_CharaPanel_HPText, copy).SetText("");
        GetElement(Img_HPGage_Gagemask, copy).SetGauge(0);
        if (!isThere) return;
        const Data::Character& unit = *member->character;
        // The server's total goes before the computed one when it is above 0. At least 1 is kept,
        // as it divides below: 300 left of 1200 gives a gauge of 0.25. Without showRealHp left
        // equals total and the gauge is full.
        const int32_t total = std::max(1, unit.totalHpFromServer > 0 ? unit.totalHpFromServer : unit.totalHp()),
                      left = showRealHp ? unit.hp : total;
        GetElement(TxtLabel_CharaPanel_LvText, copy)
            .SetText(MessageManager::GetMessage(MsgId::GranWarsPartyLevelTitle) + std::to_string(unit.level));
        GetElement(TxtLabel_CharaPanel_HPText, copy)
            .SetText(MessageManager::GetMessage(MsgId::UICharacterStrengthenParameterHp) + " " + std::to_string(left));
        GetElement(Img_HPGage_Gagemask, copy).SetGauge(float(left) / float(total));
        // Icons are told apart by number, three to a copy: copy 2 has 6 for the character, 7 for
        // the weapon and 8 for the soul. Another icon per member would need a wider step, or the
        // numbers would collide.
        auto show = [&](uint64_t place, int icon, IconData data) {
            IconSetSceneScript::Show(GetElement(place, copy), icon, std::move(data));
            IconSet& set = *IconSetSceneScript::Find()->FindIcon(SceneId, icon);
            set.GetIcon(set.currentViewType).SetButtonEnabled(true);  // they can be looked at more closely
        };
        show(Node_CharaPanel_Icon, 3 * copy, member->character);
        show(Node_CharaPanel_IconWeaponpos, 3 * copy + 1, member->weaponSymbol);
        show(Node_CharaPanel_IconSoulpos, 3 * copy + 2, member->soulSymbol);
    });
}

// onCancelParty decides here whether the button is seen, so it must be set before the page opens.
// OnClose empties it, so it has to be set again for the next opening.
void GranWarsPartyContentPage::OnOpen() { GetElement(Btn_uiGvGFormationParty_FormationPartyBtn).SetActive(bool(onCancelParty)); }

GranSkillListDialogPage::GranSkillListDialogPage(UISceneBase&, UISceneBase& scene)
    : DialogPartsBase(scene, Skills::Canvas_uiGvGapplication05, Skills::AnimGrp_uiGvGapplication05_GranSkillset,
                      Skills::Btn_GranSkillset_BtnDenialCenter) {
    // onReturn must be set before this can be touched, for calling an empty std::function throws.
    OnClick(Skills::Btn_GranSkillset_BtnDenialCenter, [this] { onReturn(); });
}

void GranSkillListDialogPage::OnOpen() {
    // A 0 stands for no skill. These are taken out of the list itself first, so the empty text,
    // the number of rows and the cards below agree: {12, 0, 7} gives two rows.
    std::erase(granSkills, 0u);
    GetElement(Skills::TxtLabel_GranSkillset_NonMrvText).SetActive(granSkills.empty());
    GetParent()->FillList(Skills::Node_Content_Skill, granSkills.size(), [](int) {});
    GetElement(Skills::ScrRect_GranSkillset_View).ScrollToTop();
    Borrow<SkillDetailSceneScript>(SCENES::SkillDetail, this, [this](SkillDetailSceneScript& cards) {
        for (int i = 0; i < int(granSkills.size()); ++i) {
            // The row and its card share the index i, so the rows have to be filled before the
            // cards are placed in them.
            SkillDetail& card = cards.Duplicate(GetElement(Skills::Node_Content_Skill, i).GetSceneObject(), GetParent()->sceneId, i);
            card.ApplyGranSkill(Data::GranSkill(granSkills[size_t(i)]));
            card.Open();
        }
    });
}

}  // namespace Orvane
