// After the login, whoever the server promotes is introduced (scene 267), one after another, and shown closely.
#include "assets/sound/Voices.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Temporary.h"
#include "scenes/CharacterPromotion.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/common/PictureSlot.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::CharacterPromotion;

// Introduces the listed characters one after another. OnInitialize copies the list, the banner's
// animation starts the first Introduce, and each Introduce fills the page, animates it and opens
// the detail screen, whose onClosed calls Introduce again. The index next alone carries the
// progress from one round to the following. When it reaches the end of the list, Leave marks the
// promotion as played and changes to the home scene.
class CharacterPromotionSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        // A copy is kept, because the rounds go on across animations and another screen, and
        // Introduce holds a reference into it.
        const auto& listed = Data::LocalData::Instance().temporary->characterPromotionList;
        promotions.assign(listed.begin(), listed.end());
        // Hidden until Introduce has filled in the first character, or the page would stand there
        // without its texts during the banner.
        GetElement(AnimGrp_uiCharacterPromotion01_Base).SetActive(false);
    }

    void OnInEventPost() override {
        GetElement(AnimGrp_uiCharacterPromotion01_Banner).PlayAnimation("In", this, [this] { Introduce(); });
    }

private:
    void Introduce() {
        // An empty list ends here too, right after the banner.
        if (next >= promotions.size()) return Leave();
        // The index moves on before the check below, so an invalid entry is passed over and the
        // call to itself comes to an end.
        const Data::CharacterPromotion& promotion = promotions[next++];
        auto unit = std::make_shared<Data::Character>(uint32_t(promotion.rootCharacterId), 1, 1, 0);
        if (!unit->isValid()) return Introduce();
        const CHARACTERBASE line = RowOrEmpty(Accessor::CharacterBase, unit->baseId());
        ShowFigure(0, CanvasGroup_Left_PosLeft, line.evolutionToCharacterId1, promotion.evolutionCharacter1);
        ShowFigure(1, CanvasGroup_Right_PosRight, line.evolutionToCharacterId2, promotion.evolutionCharacter2);
        ShowFigure(2, Img_Base_Pos, unit->uid, promotion.baseCharacter);

        const std::tuple<uint64_t, uint32_t, ArmyId> sides[] = {
            {AnimGrp_uiCharacterPromotion01_Base, unit->uid, ArmyId::Neutral},
            {AnimGrp_uiCharacterPromotion01_Left, line.evolutionToCharacterId1, ArmyId::Law},
            {AnimGrp_uiCharacterPromotion01_Right, line.evolutionToCharacterId2, ArmyId::Chaos}};
        // An evolution that is not set (0) has no row to take an army from, so its side plays the
        // usual one: without evolutionToCharacterId1 the left plays Law. A form that is set plays
        // the army of its own row, whichever side it is on.
        for (const auto& [group, form, usual] : sides)
            GetElement(group).PlayAnimation(
                FateBranchUtility::ArmyIdToGroupId(form ? ArmyId(RowOrEmpty(Accessor::Character, form).army) : usual));

        const std::string epithet = MessageUtility::GetCharacterAnotherName(unit->uid);
        GetElement(Txt_Profile_Name).SetText(unit->name());
        GetElement(TxtLabel_Profile_Epithet).SetText(epithet);
        GetElement(Txt_Profile_Class).SetDownloadMessageId(int(unit->characterClass()->nameId));
        GetElement(SAtlas_Profile_Type).SetActive(unit->fateBranchType() != Data::FateBranchType::None);
        GetElement(SAtlas_Profile_Type).ChangeAtlasSprite(FateBranchUtility::GetTypeBoostMiniIcon(unit->fateBranchType()));
        const std::string voice = MessageManager::GetMessage(int(unit->Row().characterVoicemId), MessageType::Download);
        GetElement(Txt_Profile_Voice).SetMessageId(MsgId::UICharacterPromotionCV, {{"name", voice}});
        const auto elementForms = GetElementForms(*unit);
        // The map has no index, so its keys are copied out for the list, in the order of the
        // Element values.
        std::vector<Element> elements;
        for (const auto& [element, form] : elementForms) elements.push_back(element);
        FillList(SAtlas_Elements_Element, elements.size(), [&](int i) {
            GetElement(SAtlas_Elements_Element, i).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(elements[size_t(i)]));
        });
        // A negative rarity would become a huge count as size_t; it gives no stars instead.
        FillList(Img_Stars_Star, size_t(std::max(unit->minRarity(), 0)), [](int) {});
        CharacterVoiceUtility::Play(promotion.voiceId, CharacterVoiceUtility::VoiceKind::Outgame);
        GetElement(AnimGrp_uiCharacterPromotion01_Base).SetActive(true);
        // The lambda shares ownership of unit, which keeps it alive until the animation has ended
        // and the detail screen is opened.
        GetElement(AnimGrp_uiCharacterPromotion01_Base).PlayAnimation("In", this, [this, unit, elementForms] {
            unit->EquipSkillAutomatically();
            unit->UpdateMinParameter();  // what they begin with
            CharacterDetailSceneScript::Open(unit, this,
                                             {.ownerSceneId = sceneId,
                                              .maxStatusButtonActive = true,
                                              .defaultMaxParameter = true,
                                              .elementForms = elementForms,
                                              .onClosed = [this] { Introduce(); }});
        });
    }

    // The first one of each element. Some have the same one in another element.
    static std::map<Element, uint32_t> GetElementForms(const Data::Character& unit) {
        // try_emplace keeps what is there: if the linked lines have the elements A, B and A, the
        // map gets two entries, and A keeps the root of the first line.
        std::map<Element, uint32_t> forms;
        if (DataUtility::IsCharacterBaseRelationTypeLink(unit.baseId()))
            for (uint32_t base : DataUtility::GetLinkedCharacterBaseIds(unit.baseId())) {
                const uint32_t root = RowOrEmpty(Accessor::CharacterBase, base).evoRootCharacterID;
                forms.try_emplace(Element(RowOrEmpty(Accessor::Character, root).element), root);
            }
        // Without links the character stands for its own element, so the map is not empty and at
        // least one icon is shown.
        if (forms.empty()) forms[unit.element()] = unit.uid;
        return forms;
    }

    void ShowFigure(size_t slot, uint64_t place, uint32_t uid, const Data::CharacterPromotion::Figure& figure) {
        // The figure is captured by value, so the callback does not depend on the caller's entry.
        // A scale of 0 or less leaves the picture at the scale it has, while the position is set
        // in either case.
        pictures[slot].Show(GetObject(place), uid, PictureSlot::Party, [figure](SceneObject* picture) {
            if (!picture) return;
            picture->SetLocalPosition({float(figure.x), float(figure.y), 0});
            if (figure.scale > 0) picture->SetLocalScale({figure.scale, figure.scale, figure.scale});
        });
    }

    void Leave() {
        Data::LocalData::Instance().temporary->isPlayCharacterPromation = true;
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
    }

    std::vector<Data::CharacterPromotion> promotions;
    size_t next = 0;
    // Slot 0 is the left evolution, 1 the right one and 2 the base character. They are members
    // because they are used again for the next character.
    std::array<PictureSlot, 3> pictures;
};
SCENE_SCRIPT(CharacterPromotionSceneScript);

}  // namespace Orvane
