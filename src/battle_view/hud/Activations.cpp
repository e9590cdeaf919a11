/*
 * Stages the moments at which soul symbols, a Zenbel, a bonus card, a flag or a guild war skill
 * take effect in battle. The three classes borrow figures from other scenes, mostly as copies hung
 * into nodes of the battle screen, and play the animations there. For symbols the order matters:
 * Add registers cards, IsLoading tells whether they are still being read, Slide brings a team's
 * cards in, and sliding out forgets them. BonusActivation remembers what it has put up, so that
 * Hide takes away the right thing.
 */
#include "battle_view/hud/Activations.h"

#include "assets/sound/SoundManager.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/PartyMember.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "scenes/BattleUI.h"
#include "screens/ant/BonusCard.h"
#include "screens/granwars/GranSkillDialogSceneScript.h"
#include "screens/rod/BonusFlag.h"
#include "screens/symbol/SymbolCard.h"
#include "screens/zenbel/ZenbelAnimationSet.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "tables/ZenbelAbility.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {

constexpr uint32_t SymbolsAppear = 1001045, SymbolsAwake = 1001046, ZenbelHelps = 1007000, CardIsPlayed = 1006011, FlagIsRaised = 1008002;

// May be null, so each caller checks before it uses the scene.
template <class Scene>
Scene* Find(uint32_t sceneId) {
    return Global::sceneController().FindSceneBase<Scene>(sceneId);
}

// The copies from 100 and from 200 keep the cards of both teams apart, which share one pool and
// one SceneId.
struct SymbolSide {
    uint64_t root, card, holder, name;
    std::array<uint64_t, 4> places;
    int firstCopy;
    float scale;  // of a card in its place
};
// Of reads this by ToIndex of the TeamId, so the rows have to stay in that order.
constexpr SymbolSide SymbolSides[] = {  // by team
    {AnimGrp_uiBattlePowers_OwnSymbols,
     AnimGrp_OwnSymbols_OwnCard,
     Node_OwnCard_Picture,
     Txt_OwnCard_Name,
     {Node_OwnSymbols_Place1, Node_OwnSymbols_Place2, Node_OwnSymbols_Place3, Node_OwnSymbols_Place4},
     100,
     0.73f},
    {AnimGrp_uiBattlePowers_TheirSymbols,
     AnimGrp_TheirSymbols_TheirCard,
     Node_TheirCard_Picture,
     Txt_TheirCard_Name,
     {Node_TheirSymbols_Place1, Node_TheirSymbols_Place2, Node_TheirSymbols_Place3, Node_TheirSymbols_Place4},
     200,
     0.6f}};
const SymbolSide& Of(TeamId side) { return SymbolSides[ToIndex(side)]; }

}  // namespace

// --- Soul symbols

SymbolActivation::SymbolActivation(BattleUISceneScript& screen) : screen(screen) {
    // Each place gets its copy of the card in advance: 100 to 103 for the first side, 200 to 203
    // for the second. Places and originals are hidden, and Slide shows only the places that Add
    // has filled.
    for (const SymbolSide& side : SymbolSides) {
        for (int i = 0; i < int(side.places.size()); ++i) {
            screen.DuplicateObject(side.card, side.firstCopy + i).SetParentCopy(side.places[size_t(i)], UISceneBase::OriginalObject);
            screen.GetElement(side.places[size_t(i)]).SetActive(false);
        }
        screen.GetElement(side.card).SetActive(false);
    }
}

// Enemies fill their places from the right.
void SymbolActivation::Add(const Character& owner) {
    auto* pool = Find<SymbolCardSceneScript>(SCENES::SymbolCard);
    const auto& symbol = owner.memberData->soulSymbol;
    // Three enemies with the indices 0 to 2 get 0 + 1, 1 + 1 and 2 + 1, so place 0 stays empty.
    // The player's members keep their own index.
    const int place = owner.memberIndex + (owner.team.isPlayerTeam() ? 0 : 4 - int(owner.team.membersOnField.size()));
    // Whoever has no symbol or no place among the four is left out quietly, and Slide then has no
    // card for them.
    if (!pool || !symbol || place < 0 || place >= 4) return;
    const SymbolSide& side = Of(owner.team.id);
    const int copy = side.firstCopy + place;
    const UIElementObject holder = screen.GetElement(side.holder, copy);
    holder.SetLocalScale({side.scale, side.scale, 1});
    // Takes the same copy number as its holder; IsLoading finds the card again by it.
    SymbolCard& card = pool->Duplicate(holder.GetSceneObject(), SceneId, copy);
    card.Setup(symbol->uid);
    card.DisableSpecialEffect();
    card.Open();
    screen.GetElement(side.name, copy).SetText(owner.name());
    // Slide and IsLoading know only the cards in this list, so it is filled last, when the card is
    // set up.
    cards.push_back({owner.team.id, place});
}

bool SymbolActivation::IsLoading() const {
    auto* pool = Find<SymbolCardSceneScript>(SCENES::SymbolCard);
    // Without the pool nothing counts as loading, so nobody waits for cards that cannot come.
    return pool && std::ranges::any_of(cards, [&](const Card& one) {
               const SymbolCard* card = pool->GetDuplicateObject(SceneId, Of(one.side).firstCopy + one.place);
               return card && card->isLoadingResource;
           });
}

void SymbolActivation::Fade(bool isIn, std::function<void()> onEnd) {
    const UIElementObject dark = screen.GetElement(AnimGrp_uiBattlePowers_Dark);
    if (isIn) SoundManager::Instance().PlaySound(SymbolsAppear);
    dark.SetActive(true);
    // The dark has to stay active until Out has run, and is switched off only then. onEnd comes
    // after that, in both directions.
    dark.PlayAnimation(isIn ? "In" : "Out", Owner::Nobody(), [dark, isIn, onEnd = std::move(onEnd)] {
        if (!isIn) dark.SetActive(false);
        if (onEnd) onEnd();
    });
}

void SymbolActivation::Slide(bool isIn, TeamId teamId, std::function<void()> onEnd) {
    const SymbolSide& side = Of(teamId);
    const UIElementObject root = screen.GetElement(side.root);
    root.SetActive(true);
    // The place and the card in it are switched on separately, as both may be hidden, and before
    // the card's animation starts.
    if (isIn)
        for (const Card& card : cards) {
            if (card.side != teamId) continue;
            screen.GetElement(side.places[size_t(card.place)]).SetActive(true);
            screen.GetElement(side.card, side.firstCopy + card.place).SetActive(true);
            screen.GetElement(side.card, side.firstCopy + card.place).PlayAnimation("In");
        }
    // The animation may outlast this object. The Ref tells whether the members can still be used
    // when sliding out ends; onEnd is called either way.
    root.PlayAnimation(isIn ? "In" : "Out", Owner::Nobody(), [this, self = Ref(this), isIn, teamId, root, onEnd = std::move(onEnd)] {
        if (isIn) SoundManager::Instance().PlaySound(SymbolsAwake);
        if (!isIn && self) {
            for (uint64_t place : Of(teamId).places) screen.GetElement(place).SetActive(false);
            root.SetActive(false);
            // Forgets this team's cards only, so the next Add starts with an empty side and the
            // other team keeps its own.
            std::erase_if(cards, [&](const Card& card) { return card.side == teamId; });
        }
        if (onEnd) onEnd();
    });
}

// --- A Zenbel

ZenbelActivation::ZenbelActivation(BattleUISceneScript& screen) : screen(screen) { Hide(); }

// It stands on its side of the screen and looks across.
void ZenbelActivation::Show(const Zenbel& zenbel) {
    // Without the pool nothing is shown at all, not even the effects around the figure.
    auto* pool = Find<ZenbelSetSceneScript>(SCENES::ZenbelSet);
    if (!pool) return;
    ZenbelAnimationSet& figure = pool->Duplicate(screen.GetObject(CanvasGroup_Zenbel_Place), SceneId, 0);
    figure.SetZenbelId(zenbel.data->uid);
    figure.Open();
    // Whatever is neither on the player's field nor in the player's backup is taken to belong to
    // the opposing team.
    const Team& team = screen.playerSide().zenbelOnField == &zenbel || screen.playerSide().zenbelOnBackup == &zenbel
                           ? screen.playerSide()
                           : *screen.playerSide().opposingTeam;
    const UIElementObject root = screen.GetElement(AnimGrp_uiBattlePowers_Zenbel);
    // A scale of -1 mirrors the whole group, so one layout serves both sides.
    root.SetLocalScale({team.isPlayerTeam() ? 1.0f : -1.0f, 1, 1});
    // Levels count from 1 and abilities from 0: level 3 asks for 2, while 0 and 1 both ask for 0.
    const auto ability = zenbel.data->GetReverseRushAbility(std::max(team.reverseRushes.level, 1) - 1);
    // A missing ability counts as a bad effect, so exactly one of the two effects is active.
    const bool isGood = ability.IsValid() && ability->isGoodEffect;
    root.SetActive(true);
    screen.GetElement(AnimGrp_Zenbel_GoodEffect).SetActive(isGood);
    screen.GetElement(AnimGrp_Zenbel_BadEffect).SetActive(!isGood);
    root.PlayAnimation("In_Nb");
    figure.PlayReverseRushAnimation();
    screen.GetElement(isGood ? AnimGrp_Zenbel_GoodEffect : AnimGrp_Zenbel_BadEffect)
        .PlayAnimation(isGood ? "Ef_support" : "Ef_Interference");
    SoundManager::Instance().PlaySound(ZenbelHelps);
}

void ZenbelActivation::Hide() { screen.GetElement(AnimGrp_uiBattlePowers_Zenbel).SetActive(false); }

// --- Cards, flags and skills of guild wars

BonusActivation::BonusActivation(BattleUISceneScript& screen) : screen(screen) {
    for (uint64_t root : {AnimGrp_uiBattlePowers_OwnBonus, AnimGrp_uiBattlePowers_TheirBonus}) screen.GetElement(root).SetActive(false);
}

// What supports its side stands on that side, what hinders the other one stands there.
void BonusActivation::Show(const Team& team, std::function<void()> onShown) {
    // Shows one thing at most: a skill goes before a card, a card before a flag. If the scene for
    // one of them is not found, the next is tried.
    constexpr int Support = 1, Interference = 2;
    shown = {};
    if (auto* dialog = team.granSkill ? Find<GranSkillDialogSceneScript>(SCENES::GranSkillDialog) : nullptr) {
        granSkill = dialog;
        // The dialog plays on its own and calls onShown itself; shown stays empty, and granSkill
        // tells Hide whom to ask.
        return dialog->PlayGranSkillCutIn(team.granSkill->uid, team.isPlayerTeam(), Owner::Nobody(), std::move(onShown));
    }
    auto place = [this](bool isOwn) { return screen.GetObject(isOwn ? CanvasGroup_OwnBonus_Place : CanvasGroup_TheirBonus_Place); };
    int color = Support;
    if (auto* cards = team.bonusCard ? Find<BonusCardSetSceneScript>(SCENES::BonusCardSet) : nullptr) {
        color = RowOrEmpty(Accessor::AntBonusCard, team.bonusCard->uid).colorType;
        // A supporting card of the player stands on the own side, a hindering one on the other.
        // For an enemy's card it is the reverse, so one that hinders the player stands on the
        // player's side.
        const bool isOwn = (color != Interference) == team.isPlayerTeam();
        BonusCard& card = cards->Duplicate(place(isOwn), SceneId, isOwn ? 0 : 1);
        card.Setup(team.bonusCard->uid);
        card.Open();
        shown = screen.GetElement(isOwn ? AnimGrp_uiBattlePowers_OwnBonus : AnimGrp_uiBattlePowers_TheirBonus);
        SoundManager::Instance().PlaySound(CardIsPlayed);
    } else if (auto* flags = team.bonusFlag ? Find<BonusFlagSetSceneScript>(SCENES::BonusFlagSet) : nullptr) {
        color = RowOrEmpty(Accessor::RodBattleBonus, team.bonusFlag->uid).flagColor;
        // A flag stays with the team that raised it, whatever its colour; the colour only chooses
        // the animation below.
        const bool isOwn = team.isPlayerTeam();
        BonusFlag& flag = flags->Duplicate(place(isOwn), SceneId, isOwn ? 0 : 1);
        flag.Setup(team.bonusFlag->uid);
        flag.PlayBonusEffect(true);
        flag.Open();
        shown = screen.GetElement(isOwn ? AnimGrp_uiBattlePowers_OwnBonus : AnimGrp_uiBattlePowers_TheirBonus);
        SoundManager::Instance().PlaySound(FlagIsRaised);
    }
    shown.SetActive(true);
    shown.PlayAnimation(color == Interference ? "In_Interference" : "In_support");
    // Of the two animations only this one reports its end, so onShown is called once.
    shown.PlayAnimation("In", Owner::Nobody(), std::move(onShown));
}

void BonusActivation::Hide(std::function<void()> onHidden) {
    // Taken out of the member at once, so that a second Hide does not send the dialog off again.
    if (auto dialog = std::exchange(granSkill, {})) return dialog->PlayOut(Owner::Nobody(), std::move(onHidden));
    const UIElementObject root = std::exchange(shown, {});
    // The callback holds its own root, since shown is already empty and a new Show may fill it
    // before Out has ended.
    root.PlayAnimation("Out", Owner::Nobody(), [root, onHidden = std::move(onHidden)] {
        root.SetActive(false);
        if (onHidden) onHidden();
    });
}

}  // namespace Orvane::Battle::UI
