/*
 * Draws the card of a symbol from its id alone. Setup fills in stars, name, marks and frame at
 * once, while LoadPicture may have to wait for the art. As a card can be set up again during that
 * wait, each load has a number, and only the latest may touch the card.
 */
#include "screens/symbol/SymbolCard.h"

#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "data/MessageUtility.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Pictures.h"
#include "scenes/SymbolCard.h"
#include "tables/Accessor.h"
#include "tables/Symbol.h"
#include "tables/UISprite.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::SymbolCard;

SCENE_SCRIPT(SymbolCardSceneScript);

namespace {

constexpr uint64_t Stars[] = {SAtlas_Stars_Star1, SAtlas_Stars_Star2, SAtlas_Stars_Star3,
                              SAtlas_Stars_Star4, SAtlas_Stars_Star5, SAtlas_Stars_Star6};
// In the same order as isShown in ShowMarks, which pairs the two by position. A new mark must take
// the same place in both.
constexpr uint64_t Marks[] = {Img_Marks_EventBoost,   Img_Marks_ExperienceBoost, Img_Marks_AntBonus,
                              Img_Marks_AntCoinBoost, Img_Marks_MorvaBonus,      Img_Marks_RaidScoreBoost};

}  // namespace

SymbolCard::SymbolCard(UISceneBase& scene, int duplicateIndex)
    : SubParts(scene, CanvasGroup_SymbolCardPool_uiSymbolCard01, duplicateIndex) {}

void SymbolCard::Setup(uint32_t symbolUid) {
    constexpr uint32_t SpecialRarity = 1000;
    const SYMBOL& row = RowOrEmpty(Accessor::Symbol, symbolUid);
    // A rarity of 4 lights the first four stars. Each star, lit or not, gets the sprite that
    // belongs to the rarity.
    for (int i = 0; i < int(std::size(Stars)); ++i) {
        GetElement(Stars[i]).SetActive(i < row.rarelity);
        GetElement(Stars[i]).ChangeAtlasSprite(UI::Utility::GetCardStarName(row.rarelity));
    }
    SetName(MessageUtility::GetSymbolName(symbolUid));
    ShowMarks(symbolUid);
    const UISYMBOLCARDSPRITE look = UI::Utility::GetSymbolCardSpriteSetting(symbolUid);
    GetElement(SAtlas_uiSymbolCard01_Background).ChangeAtlasSprite(look.spriteBackgrond);
    GetElement(SAtlas_uiSymbolCard01_Frame).ChangeAtlasSprite(look.spriteFrame);
    const bool isWeapon = Data::Symbol(symbolUid).symbolType() == Data::SymbolType::Weapon;  // all of a kind are of one material
    const UISYMBOLCARDSPRITE& kind = Accessor::UISymbolCardSprite[isWeapon ? UISYMBOLCARDSPRITE::Weapon : UISYMBOLCARDSPRITE::Soul];
    // The frame's sprite comes from the symbol's own setting, but its material from the row of its
    // kind, weapon or soul.
    GetElement(SAtlas_uiSymbolCard01_Frame)
        .SetAtlasSpriteMaterial(std::make_shared<Look>(Look{std::string(kind.materialFrame), {}, nullptr}));
    GetElement(Img_uiSymbolCard01_SpecialRarity).SetActive(row.specialRarelityPattern == SpecialRarity);
    LoadPicture(symbolUid);
}

void SymbolCard::SetName(std::string_view name) const { GetElement(TxtLabel_NamePlate_Name).SetText(name); }
void SymbolCard::SetIsFragment(bool isFragment) const { GetElement(Img_uiSymbolCard01_Fragment).SetActive(isFragment); }

// Has to follow Setup, which decides each of the marks anew.
void SymbolCard::DisableSpecialEffect() const {
    for (uint64_t mark : Marks) GetElement(mark).SetActive(false);
}

void SymbolCard::ShowMarks(uint32_t symbolUid) const {
    const Data::Symbol symbol(symbolUid);
    const bool isActive = SymbolUtility::IsActiveLimitedAbility(symbolUid);
    // The boosts count only while the limited ability is active. The two bonuses from the status
    // do not depend on it.
    const bool isShown[] = {isActive && SymbolUtility::IsEventGainRateBoost(symbolUid),
                            isActive && SymbolUtility::IsExpGainRateBoost(symbolUid),
                            symbol.status.hasAntBonus,
                            isActive && SymbolUtility::IsAntCoinGainRateBoost(symbolUid),
                            symbol.status.hasMorvaBonus,
                            isActive && SymbolUtility::IsRaidScoreGainRateBoost(symbolUid)};
    for (size_t i = 0; i < std::size(Marks); ++i) GetElement(Marks[i]).SetActive(isShown[i]);
}

void SymbolCard::LoadPicture(uint32_t symbolUid) {
    const SYMBOLICON icon = RowOrEmpty(Accessor::SymbolIcon, RowOrEmpty(Accessor::Symbol, symbolUid).iconId);
    isLoadingResource = true;
    // If a first symbol asks as number 1 and a second as 2, the late picture of the first finds 1
    // != 2 and changes nothing, so isLoadingResource stays true until the second has come.
    auto show = [this, symbolUid, icon, number = ++load](std::shared_ptr<const Sprite> picture) {
        if (number != load) return;
        isLoadingResource = false;
        constexpr int Weapon = 3496, Soul = 3497;
        const bool isWeapon = Data::Symbol(symbolUid).symbolType() == Data::SymbolType::Weapon,
                   isBig = !isWeapon && icon.bigCardSprite == 1;
        // At most one of the two pictures is active, and without a picture neither is. These tests
        // must stand before the sprite is moved away below.
        GetElement(Img_uiSymbolCard01_Art).SetActive(picture && !isBig);
        GetElement(Img_uiSymbolCard01_BigArt).SetActive(picture && isBig);
        GetElement(isBig ? Img_uiSymbolCard01_BigArt : Img_uiSymbolCard01_Art).ChangeSprite(std::move(picture));
        GetElement(TxtLabel_uiSymbolCard01_Type).SetMessageId(isWeapon ? Weapon : Soul);
    };
    const std::string name(icon.cardSpriteName);
    // With no name, or with a picture that is already there, nothing is requested and loading has
    // ended before this returns.
    if (name.empty() || HasPicture(name)) return show(name.empty() ? nullptr : GetPicture(name));
    Global::resourceSystem().RequestAsset(this, name, [show](std::shared_ptr<Asset> asset, const std::string&) {
        const auto loaded = std::dynamic_pointer_cast<SpriteAsset>(asset);
        // An asset that is missing or no sprite still calls show with null, which ends the loading
        // and hides the art.
        show(loaded ? loaded->sprite : nullptr);
    });
}

}  // namespace Orvane
