#include "screens/common/ActiveCharacterSceneScript.h"

#include "assets/CharacterResource.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "engine/ui/Graphics.h"
#include "scenes/ActiveCharacter.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::ActiveCharacter;

SCENE_SCRIPT(ActiveCharacterSceneScript);

namespace {

struct Elements {
    uint64_t button, position, aura, auraTarget;
};
constexpr Elements ElementsOf[] = {
    {Btn_uiComActiveCharacter01_characterLSet, Node_characterLSet_PositioncharacterL, RImg_Charaaura_CharaauraPicture_2, Node_characterLSet_PositioncharacterL_1},
    {Btn_uiComActiveCharacter01_characterL2Set, Node_characterL2Set_PositioncharacterL2, RImg_Charaaura_CharaauraPicture_3, Node_characterL2Set_PositioncharacterL2_1},
    {Btn_uiComActiveCharacter01_characterCenterSet, Node_characterCenterSet_PositioncharacterCenter, RImg_Charaaura_CharaauraPicture_4, Node_characterCenterSet_PositioncharacterCenter_1},
    {Btn_uiComActiveCharacter01_characterRSet, Node_characterRSet_PositioncharacterR, RImg_Charaaura_CharaauraPicture, Node_characterRSet_PositioncharacterR_1},
    {Btn_uiComActiveCharacter01_characterR2Set, Node_characterR2Set_PositioncharacterR2, RImg_Charaaura_CharaauraPicture_1, Node_characterR2Set_PositioncharacterR2_1},
};
const Elements& Of(CharacterSide side) { return ElementsOf[size_t(side)]; }

bool IsRight(CharacterSide side) { return side == CharacterSide::Right || side == CharacterSide::RightTop; }
constexpr CharacterSide Sides[] = {CharacterSide::Left, CharacterSide::LeftTop, CharacterSide::Center, CharacterSide::Right, CharacterSide::RightTop};

}  // namespace

void ActiveCharacterSceneScript::OnInitialize() {
    GetElement(Img_uiComActiveCharacter01_BgBlack).SetActive(false);
    for (Side side : Sides) Hide(side);
    for (Side side : {Side::Left, Side::Right})
        OnClick(Of(side).button, [this, side] {
            auto* screen = dynamic_cast<IClickActiveCharacter*>(listener.Get());
            if (screen && At(side).characterUid) screen->OnReaction(side, At(side).characterUid);
        });
}

void ActiveCharacterSceneScript::Hide(Side side) {
    const Elements& elements = Of(side);
    for (uint64_t id : {elements.button, elements.aura, elements.auraTarget}) GetElement(id).SetActive(false);
    At(side).isShown = false;
}

void ActiveCharacterSceneScript::LoadResource(Side side, const std::string& picture, std::function<void()> onLoaded) {
    Place& place = At(side);
    if (place.picture == picture) return onLoaded();
    place.picture = picture;
    Global::resourceSystem().RequestAsset(
        this, picture, [this, side, picture, number = ++place.load, onLoaded = std::move(onLoaded)](std::shared_ptr<Asset> asset, const std::string&) {
            if (number != At(side).load) return;
            if (SceneObject* object = GetObject(Of(side).position)) {
                // A picture that was delivered stands still; those whom the client knows itself are alive.
                const bool lives = !asset && LivingFigure::Show(*object, CharacterResource::GetModelName(picture), IsRight(side));
                Image& image = object->GetOrAdd<Image>();
                image.sprite = lives ? nullptr : CharacterResource::GetPictureOf(asset, picture);
                image.keepsAspect = true;
                image.catchesTouches = false;
                image.SetEnabled(image.sprite != nullptr);
            }
            onLoaded();
        });
}

void ActiveCharacterSceneScript::PlayIn(Side side, Owner owner, std::function<void()> onEnd) {
    At(side).isShown = true;
    const UIElementObject button = GetElement(Of(side).button);
    button.SetActive(true);
    button.PlayAnimation("In", std::move(owner), std::move(onEnd));
}

void ActiveCharacterSceneScript::PlayOut(Side side, std::function<void()> onEnd) {
    At(side).isShown = false;
    GetElement(Of(side).button).PlayAnimation("Out", this, [this, side, onEnd = std::move(onEnd)] {
        if (!At(side).isShown) Hide(side);
        if (onEnd) onEnd();
    });
}

void ActiveCharacterSceneScript::OnCutInCharacter(Side side, uint32_t uid, bool canBeTouched, Owner owner, std::function<void()> onEnd) {
    const std::string picture(RowOrEmpty(Accessor::Character, uid).topResourceName);
    if (uid == 0 || picture.empty()) return;
    for (Side other : Sides)
        if (other != side && IsRight(other) == IsRight(side) && At(other).characterUid) {
            Hide(other);
            At(other).characterUid = 0;
        }
    At(side).characterUid = uid;
    LoadResource(side, picture, [=, this, onEnd = std::move(onEnd)] {
        GetElement(Of(side).button).SetButtonEnabled(canBeTouched);
        PlayIn(side, owner, onEnd);
    });
}

void ActiveCharacterSceneScript::Reload(Side side, uint32_t uid) {
    const std::string picture(RowOrEmpty(Accessor::Character, uid).topResourceName);
    if (uid == 0 || picture.empty()) return;
    At(side).characterUid = uid;
    LoadResource(side, picture, [] {});
}

void ActiveCharacterSceneScript::OnClose() {
    for (Side side : Sides)
        if (At(side).isShown) PlayOut(side);
}

void ActiveCharacterSceneScript::BringToFront(Side side) const {
    if (SceneObject* object = GetObject(Of(side).button)) object->SetSiblingIndex(int(object->GetParent()->GetChildren().size()) - 1);
}

void ActiveCharacterSceneScript::JumpUp(uint32_t uid) {
    for (Side side : Sides)
        if (uid && At(side).characterUid == uid) return JumpUp(side);
}

void ActiveCharacterSceneScript::JumpUp(Side side) {
    BringToFront(side);
    GetElement(Of(side).button).PlayAnimation("Jump");
    if (SceneObject* object = GetObject(Of(side).position))
        if (auto* figure = object->GetBelow<LivingFigure>()) figure->Play("Win");
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_ButtonTapDefault);
}

void ActiveCharacterSceneScript::SwitchCenterCharacter(bool activeCenter) {
    GetElement(Of(Side::Left).button).PlayAnimation(activeCenter ? "In_center" : "Out_center");
}

bool ActiveCharacterSceneScript::PlayBattleMorvaCutIn(bool isLeft, uint32_t uid, Owner owner, std::function<void()> onEnd) {
    const std::string picture(RowOrEmpty(Accessor::Character, uid).wholeResourceName);
    if (uid == 0 || picture.empty()) return false;
    const Side side = isLeft ? Side::LeftTop : Side::RightTop;
    LoadResource(side, picture, [=, this, onEnd = std::move(onEnd)] {
        GetElement(Of(side).aura).SetActive(true);
        GetElement(Of(side).button).SetButtonEnabled(false);
        PlayIn(side, owner, onEnd);
    });
    return true;
}

void ActiveCharacterSceneScript::HideBattleMovaCutIn(bool isLeft, Owner owner, std::function<void()> onEnd) {
    PlayOut(isLeft ? Side::LeftTop : Side::RightTop, Owned(std::move(owner), std::move(onEnd)));
}

}  // namespace Orvane
