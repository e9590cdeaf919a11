/*
 * Plays the reveal of one draw result as a chain of steps: a light grows while the pictures load,
 * up to two cards come in, and new prizes get their message and stars. Show keeps its progress in
 * light, time, tone and isSeen, and Update paints the light from them. Hurry reaches the running
 * steps through hurries and goesOn, which the waiting loops test every frame. All of this is one
 * shared set of fields, so one Show must end before the next begins.
 */
#include "screens/gacha/GachaResultStaging.h"

#include "assets/CharacterResource.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/MessageManager.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "net/records/Unit.h"
#include "scenes/GachaStaging.h"
#include "screens/character/CharacterCard.h"
#include "screens/gacha/GachaLights.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/symbol/SymbolCard.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::GachaStaging;

namespace {

struct Slot {
    uint64_t place, card;
};
// The position in this table is also the id under which SetCard duplicates a card. Prizes beyond
// the second are not shown.
constexpr Slot Slots[] = {{AnimGrp_uiGachaResult02_Cardpos, Node_Cardpos_scaletemp},
                          {AnimGrp_uiGachaResult02_CardposSub, Node_CardposSub_scaletemp}};

// How long a light keeps its secret, and how long the card is seen.
struct Pace {
    float omen, card;
    uint32_t sound;
};
// Indexed directly by the tone handed to Show, so that must be 0, 1 or 2.
constexpr Pace Paces[] = {{0.15f, 0.5f, SOUNDCUE::SE_GachaNormalResult},
                          {0.45f, 0.7f, SOUNDCUE::SE_GachaGoodResult},
                          {1.0f, 1.0f, SOUNDCUE::SE_GachaLuckyChance}};

int GetEarnMessage(const PrizeData& prize) {
    if (prize.character) return MsgId::UIGachaResultEarnCharacter;
    if (!prize.symbol) return 0;
    return Data::Symbol(uint32_t(prize.symbol->symbol_id)).symbolType() == Data::SymbolType::Soul ? MsgId::UIGachaResultEarnSoulSymbol
                                                                                                  : MsgId::UIGachaResultEarnWeaponSymbol;
}

// Who stands in the light; nobody where the client has no picture of them.
std::shared_ptr<const Sprite> GetSilhouette(const std::vector<PrizeData>& prizes) {
    if (prizes.empty() || !prizes[0].character) return nullptr;
    const std::string picture =
        "character/" +
        CharacterResource::GetModelName(RowOrEmpty(Accessor::Character, uint32_t(prizes[0].character->char_id)).partyResourceName);
    return HasPicture(picture) ? GetPicture(picture) : nullptr;
}

}  // namespace

Steps GachaResultStaging::Wait(float seconds) {
    // Tested before each frame, so a touch ends a running wait and skips the later ones of this
    // result.
    for (; !hurries && seconds > 0; seconds -= screen->GetWorld().deltaTime) co_yield nextFrame;
}

Steps GachaResultStaging::Show(GachaResultData result, int newTone) {
    // A touch given to the former result must not hurry this one.
    hurries = isSeen = goesOn = false;
    const size_t count = std::min(result.prizes.size(), std::size(Slots));
    tone = newTone;
    const Pace& pace = Paces[tone];
    std::vector<std::function<bool()>> loading;
    // All places are switched off, not just those in use; otherwise the second card of a former
    // pair would stand beside a single one.
    for (size_t i = 0; i < std::size(Slots); ++i) {
        screen->GetElement(Slots[i].place).SetActive(false);
        if (i < count) loading.push_back(SetCard(result.prizes[i], int(i)));
    }
    screen->GetElement(AnimGrp_uiGachaResult02_NewEffect01).SetActive(false);
    const auto whoComes = GetSilhouette(result.prizes);
    const UIElementObject silhouette = screen->GetElement(Img_uiGachaResult02_Silhouette);
    silhouette.SetVisible(whoComes != nullptr);
    silhouette.ChangeSprite(whoComes);

    // The light grows. A picture that never comes holds nobody up.
    constexpr float Patience = 1;
    // A hurried light is full at once, yet pictures still loading are waited for until Patience
    // runs out. With tone 0 the light is full after 0.15 s, and the other 0.85 s are there for
    // loading alone.
    for (float waited = 0; waited < Patience; waited += screen->GetWorld().deltaTime) {
        const bool isLoading = std::ranges::any_of(loading, [](const auto& isOnItsWay) { return isOnItsWay(); });
        light = hurries ? 1 : Clamp01(waited / pace.omen);
        if (light >= 1 && !isLoading) break;
        co_yield nextFrame;
    }
    // At tone 2 the omen lasts as long as Patience, so the loop can end with the light just below
    // 1.
    light = 1;
    // Update counts the burst of the light from here.
    time = 0;
    SoundManager::Instance().PlaySound(pace.sound);
    for (size_t i = 0; i < count; ++i) {
        const UIElementObject place = screen->GetElement(Slots[i].place);
        const float side = count > 1 ? (i == 0 ? -170.f : 170.f) : 0.f;
        place.SetLocalPos({side, place.GetLocalPos().y, 0});
        place.SetActive(true);
        place.PlayAnimation("In");
    }
    constexpr float ToRead = 0.6f;
    bool tellsNews = false;
    for (size_t i = 0; i < count; ++i) {
        if (!result.prizes[i].isNew) continue;
        // Both cards share one message, so the second news waits until the first could be read.
        // For the first, exchange returns false and nothing is waited for.
        if (std::exchange(tellsNews, true)) {
            auto read = Wait(ToRead);
            co_yield read;
        }
        auto shown = ShowNew(result.prizes[i]);
        co_yield shown;
    }
    // From here Hurry sets goesOn instead of hurries, so a touch leaves the result.
    isSeen = true;
    // At tone 1 a card with news stays 0.7 + 0.6 = 1.3 s, unless a touch ends it.
    for (float left = pace.card + (tellsNews ? ToRead : 0); !goesOn && left > 0; left -= screen->GetWorld().deltaTime) co_yield nextFrame;
}

Steps GachaResultStaging::ShowNew(PrizeData prize) {
    constexpr float BetweenStars = 0.09f;
    const UIElementObject effect = screen->GetElement(AnimGrp_uiGachaResult02_NewEffect01);
    screen->GetElement(TxtLabel_TextSet_Text).SetMessageId(GetEarnMessage(prize));
    const int rarity = std::clamp(prize.rarity(), 0, 6);
    const std::string star = UI::Utility::GetGachaStarName(rarity);
    screen->FillList(AnimGrp_StarSet_Star, size_t(rarity), [&](int i) {
        screen->GetElement(SAtlas_StarSet_Star, i).ChangeAtlasSprite(star);
        screen->GetElement(AnimGrp_StarSet_Star, i).SetVisible(false);
    });
    effect.SetActive(true);
    effect.PlayAnimation("New");
    for (int i = 0; i < rarity; ++i) {
        const UIElementObject one = screen->GetElement(AnimGrp_StarSet_Star, i);
        auto wait = Wait(BetweenStars);
        co_yield wait;
        one.SetVisible(true);
        one.PlayAnimation("In");
    }
}

// Fills one place and hands back a question that Show asks each frame: is the picture still
// loading?
std::function<bool()> GachaResultStaging::SetCard(const PrizeData& prize, int slot) {
    SceneController& scenes = Global::sceneController();
    SceneObject* place = screen->GetObject(Slots[slot].card);
    auto* characters = scenes.FindSceneBase<CharacterCardSceneScript>(SCENES::CharacterCard);
    auto* symbols = scenes.FindSceneBase<SymbolCardSceneScript>(SCENES::SymbolCard);
    // The place may have held another kind of prize before, so character card, symbol card and
    // icon are each cleared, whichever comes now.
    if (characters)
        if (CharacterCard* former = characters->GetDuplicateObject(SceneId, slot)) former->Close();
    if (symbols)
        if (SymbolCard* former = symbols->GetDuplicateObject(SceneId, slot)) former->Close();
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (IconSet* former = icons ? icons->FindIcon(SceneId, slot) : nullptr) former->SetActive(false);
    if (prize.character && characters) {
        Data::Character unit;
        unit.ApplyNwoCharacter(*prize.character);
        CharacterCard& card = characters->Duplicate(place, SceneId, slot);
        card.Setup(&unit);
        card.Open();
        // A card that is gone meanwhile counts as loaded and holds up nobody.
        return [card = Ref(&card)] { return card && card->isLoadingResource; };
    }
    if (prize.symbol && symbols) {
        SymbolCard& card = symbols->Duplicate(place, SceneId, slot);
        card.Setup(uint32_t(prize.symbol->symbol_id));
        card.Open();
        return [card = Ref(&card)] { return card && card->isLoadingResource; };
    }
    if (icons && (prize.item || prize.zenbel)) {  // they have no card
        constexpr float Size = 2;
        IconSet& icon = icons->Duplicate(place, SceneId, slot);
        icon.node.SetLocalScale({Size, Size, 1});
        icon.SetActive(true);
        icon.Setup(prize.item ? ToIconData(Data::DataItemAll(*prize.item, true))
                              : IconData(std::make_shared<Data::Zenbel>(prize.zenbel->zenbel_type_id, prize.zenbel->level)))
            .SetButtonEnabled(false);
    }
    // Icons end here as well, and so does a prize whose scene was not found: there is nothing to
    // wait for.
    return [] { return false; };
}

void GachaResultStaging::Update(float deltaTime) {
    if (!screen) return;
    time += deltaTime;
    const Color color = GachaLights::GetColor(GachaLights::Tone(tone), time);
    // The shaking grows with tone and light: tone 2 at half light gives 2 * 0.5 * 7 = 7 units,
    // tone 0 none.
    const float tremble = isSeen || light >= 1 ? 0 : float(tone) * light * 7;
    auto fade = [](Color one, float alpha) { return Color{one.r, one.g, one.b, alpha}; };
    // Swells with the light, then fades out within a third of a second after the burst.
    const float flash = light < 1 ? light : std::max(0.f, 1 - time * 3);
    screen->GetElement(Img_uiGachaResult02_Tone).SetColor(fade(color, 0.25f + 0.55f * light));
    screen->GetElement(Img_uiGachaResult02_Rays).SetColor(fade(color, light < 1 ? light * 0.4f : 0.55f));
    const UIElementObject spark = screen->GetElement(Img_uiGachaResult02_Spark);
    spark.SetColor(fade(light < 1 ? Lerp(color, Color{}, 0.6f) : Color{}, flash));
    // Both formulas give 1.15 at the moment of the burst, so the spark does not jump in size.
    const float size = light < 1 ? 0.25f + light * 0.9f : 1.15f + time * 5;
    spark.SetLocalScale({size, size, 1});
    const Vector3 place{std::sin(time * 61) * tremble, std::cos(time * 53) * tremble, 0};
    spark.SetLocalPos(place);
    constexpr Color Dark{0.05f, 0.07f, 0.16f, 1};
    const UIElementObject silhouette = screen->GetElement(Img_uiGachaResult02_Silhouette);
    // Unseen for the first third of the light, half there at 0.5, solid from two thirds on, and
    // gone once the light is full.
    silhouette.SetColor(fade(Dark, tone > 0 && light < 1 ? Clamp01(light * 3 - 1) : 0));
    silhouette.SetLocalPos(place * -1);
}

}  // namespace Orvane
