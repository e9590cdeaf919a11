/*
 * Draws the four pages on which a unit is raised and takes the player's choices for them. The base
 * class joins each page to the shared model: an event of the model leads to `Refresh`, which lets
 * the page show its materials and then sets band, price and parameters from the page's answers
 * about completeness, materials and readiness. Choices go back into the model, whose events draw
 * the page again, so the pages keep hardly any state of their own. The answers may read through
 * `model.unit`, so the unit has to be tested before they are asked.
 */
#include "screens/growth/StrengthenPages.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StrengthenUtility.h"
#include "scenes/CharacterStrengthenAbilityUp.h"
#include "scenes/CharacterStrengthenLevelUp.h"
#include "scenes/CharacterStrengthenPotentialUp.h"
#include "scenes/CharacterStrengthenRarityUp.h"
#include "screens/character/SkillDetail.h"
#include "screens/icons/ChooseIcon.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/TextColors.h"
#include "ui/event/OutOfUse.h"
#include "ui/event/SteadyFinger.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using Data::Character, Data::DataItem;
using Title = UICOMMONTITLEGUIDESETTINGS;

// They hold the elements of the pages. What is held there tells what it is, and the whole screen makes room for that.
class StrengthenPageScene : public UISceneBase, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    bool RequestOpenDetail(std::function<void()> openDetail) override {
        auto* screen = FindStrengthen();
        return screen && screen->RequestOpenDetail(std::move(openDetail));
    }
    void ClosedDetail() override {
        if (auto* screen = FindStrengthen()) screen->ClosedDetail();
    }
    bool usingItemDetail() const override { return true; }

private:
    // Looked up at each call and not kept, since the screen need not be there; callers test for
    // null.
    static CharacterStrengthenSceneScript* FindStrengthen() {
        return Global::sceneController().FindSceneBase<CharacterStrengthenSceneScript>(SCENES::CharacterStrengthen);
    }
};
class CharacterStrengthenLevelUpSceneScript : public StrengthenPageScene {};
class CharacterStrengthenAbilityUpSceneScript : public StrengthenPageScene {};
class CharacterStrengthenPotentialUpSceneScript : public StrengthenPageScene {};
class CharacterStrengthenRarityUpSceneScript : public StrengthenPageScene {};
SCENE_SCRIPT(CharacterStrengthenLevelUpSceneScript);
SCENE_SCRIPT(CharacterStrengthenAbilityUpSceneScript);
SCENE_SCRIPT(CharacterStrengthenPotentialUpSceneScript);
SCENE_SCRIPT(CharacterStrengthenRarityUpSceneScript);

// --- What they share

StrengthenPage::StrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene, Strengthening kind, const Elements& elements)
    : UIPartsBase(scene, elements.root),
      screen(screen),
      model(screen.model),
      kind(kind),
      elements(elements),
      price(scene, elements.price),
      lock(scene, elements.lock, [this] {
          if (model.isCanPlay) model.Renew();  // else the production's end does
      }) {
    // In the lambdas a bare `screen` would mean the constructor's parameter, which isn't captured,
    // hence `this->screen`. A page without parameter elements gets no panel, and so no button here
    // for choosing a unit.
    if (elements.parameters) {
        parameters.emplace(scene, *elements.parameters);
        OnClick(elements.parameters->nobody, [this] { this->screen.ChooseCharacter(); });
    }
    OnClick(elements.price.decide, [this] { Decide(); });
    // The same button has two handlers: in use it decides, out of use it explains what is missing.
    OnClick(OutOfUse(elements.price.decide), [this] { TellWhyNot(); });
    // A hidden page passes over the events, and `OnOpen` makes up for them with its own refresh.
    // One change of unit fires two or three of them in a row, so `Refresh` has to bear repetition.
    for (Event<>* event : {&model.onChangeCharacter, &model.onChangePlan, &model.onSwitchCanPlay})
        event->Add(this, [this] {
            if (IsShow()) Refresh();
        });
    screen.onRoll.Add(this, [this] {
        // While the experience rolls, both ends of the bar are `bar.now`, so no planned part is
        // shown ahead of it. `rollingExp` comes on top of the points that the unit already has.
        const StrengthenModel::Bar bar = model.GetExpBar(this->screen.rollingExp);
        if (parameters && IsShow()) parameters->ShowExp(bar.now, bar.now);
    });
}

void StrengthenPage::OnOpen() {
    screen.OpenTitleAndGuide(elements.title);
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(elements.lesson);
    Refresh();
}

void StrengthenPage::Refresh() {
    constexpr int AtMaximum = 6927, NoMaterials = 6928;
    const Character* unit = model.unit.get();
    lock.Show(unit);
    ShowMaterials();
    // The unit is tested first, because `IsComplete` may read through it.
    const bool isComplete = unit && IsComplete();
    // The band has two messages, and the maximum goes before missing materials. On the potential
    // page it appears only at the maximum; a missing material is not announced there.
    GetElement(elements.band).SetActive(isComplete || (unit && !HasMaterials() && kind != Strengthening::Potential));
    GetElement(elements.bandText).SetMessageId(isComplete ? AtMaximum : NoMaterials);
    // The cost is shown in any case. The button is in use only for a unit that can still rise,
    // when the page is ready and no order or production is under way.
    price.Show(model.GetCost(kind), unit && !isComplete && IsReady() && model.isCanPlay);
    if (!parameters) return;
    parameters->Show(unit, model.GetPreview(kind).get());
    const StrengthenModel::Bar bar = model.GetExpBar();
    parameters->ShowExp(bar.now, bar.after);
}

// And where the player finds what is missing.
void StrengthenPage::TellWhyNot() const {
    constexpr int NotYet = 8386, AtMaximum = 6927, NobodyChosen = 6929, NoBookChosen = 8387, NoBooks = 8388, NoChips = 8389,
                  NoLightChosen = 8390, LevelTooLow = 8391, NoScrolls = 8392, TooExpensive = 8393;
    const auto find = [this] {
        // The first test that fits gives the answer, and the later ones rely on the earlier:
        // `IsComplete` needs a unit. On the level page, a player who holds books and has chosen
        // two of them can lack only the Sulmet, so the answer is `TooExpensive`.
        if (!model.unit) return NobodyChosen;
        if (IsComplete()) return AtMaximum;
        switch (kind) {
            case Strengthening::Level: return !HasMaterials() ? NoBooks : model.books.Count() > 0 ? TooExpensive : NoBookChosen;
            case Strengthening::Ability: return NoChips;
            case Strengthening::Potential: return NoLightChosen;
            default: return model.unit->isMaxLevel() ? NoScrolls : LevelTooLow;
        }
    };
    // During an order or its production the button is out of use too, but then nothing is missing,
    // so no dialog opens.
    if (model.isCanPlay) Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, NotYet, find());
}

// Puts an icon for `item` into a place of the page, and gives null when the icon scene isn't
// there. A negative index means a place that isn't repeated in a list, and its icon takes number
// 0. The icon gets a copy of the item, so a temporary may be passed.
ItemIcon* StrengthenPage::ShowItem(uint64_t place, int index, const DataItem& item) {
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (!icons) return nullptr;
    ItemIcon& icon = icons->DuplicateItem(GetElement(place, index).GetSceneObject(), GetParent()->sceneId, index < 0 ? 0 : index);
    icon.Setup(std::make_shared<DataItem>(item));
    icon.SetDisplayType(ItemIcon::DisplayType::Item);
    icon.SetHasNumActive(true, item.num);
    return &icon;
}

// --- Level

LevelStrengthenPage::LevelStrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene)
    : StrengthenPage(screen, scene, Strengthening::Level, [] {
          using namespace UIElement::CharacterStrengthenLevelUp;
          // The lambda is called on the spot, so that the element names of this scene can be used
          // within the initializer list. A `using namespace` for the whole file would bring in the
          // other pages' names as well, and some, such as `TxtLabel_Band_BandText`, are used by
          // every page.
          return Elements{.root = Canvas_uiCharacterLevelUp01,
                          .lock = Btn_uiCharacterLevelUp01_Lock,
                          .band = Img_uiCharacterLevelUp01_Band,
                          .bandText = TxtLabel_Band_BandText,
                          .price = PRICE_BAR_ELEMENTS(Btn_Footer_BtnDECIDE),
                          .parameters = ParameterPanel::Elements PARAMETER_PANEL_ELEMENTS,
                          .title = Title::TitleGuideCharacterLevelUp,
                          .lesson = TUTORIALPHASEID::Ep2_FirstScreenCharacterStrengthenPhaseId};
      }()) {}

// Reads through `model.unit`, so it may be asked only when somebody is chosen.
bool LevelStrengthenPage::IsComplete() const { return model.unit->isMaxLevel(); }

void LevelStrengthenPage::OnOpen() {
    constexpr int Tremble = 30;
    // Held only while the page is open: `OnClose` drops it again.
    steadyFinger = SteadyFinger(Tremble);
    StrengthenPage::OnOpen();
}

void LevelStrengthenPage::OnClose() {
    chooser.Stop();
    steadyFinger.reset();
}

void LevelStrengthenPage::Update(float deltaTime) { chooser.Update(deltaTime); }

void LevelStrengthenPage::ShowMaterials() {
    using namespace UIElement::CharacterStrengthenLevelUp;
    std::vector<uint32_t> books;
    for (const ChosenItems::Entry& book : model.books.entries) books.push_back(book.itemId);
    IconSetSceneScript* pool = IconSetSceneScript::Find();
    // The icons are laid out anew only when the kinds of books or their order have changed; for
    // other counts a refresh of the chooser will do. The pool is tested before the exchange:
    // without it `shownBooks` keeps its old value, so a later call still sees the difference and
    // lays out the icons.
    if (!pool || std::exchange(shownBooks, books) == books) return chooser.Refresh();
    GetParent()->FillList(Node_Items_Place, books.size(), [&](int i) {
        // Place `i` stands for entry `i` of `model.books.entries`, because `books` was filled in
        // that order.
        chooser.Show(size_t(i), pool->DuplicateItem(GetElement(Node_Items_Place, i).GetSceneObject(), SceneId, i));
    });
}

// --- Element blast

AbilityStrengthenPage::AbilityStrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene)
    : StrengthenPage(screen, scene, Strengthening::Ability, [] {
          using namespace UIElement::CharacterStrengthenAbilityUp;
          return Elements{.root = Canvas_uiCharacterAbilityUp01,
                          .lock = Btn_uiCharacterAbilityUp01_Lock,
                          .band = Img_uiCharacterAbilityUp01_Band,
                          .bandText = TxtLabel_Band_BandText,
                          .price = PRICE_BAR_ELEMENTS(Btn_Footer_BtnDECIDE),
                          .title = Title::TitleGuideCharacterElementalBlast,
                          .lesson = TUTORIALPHASEID::Ep2_FirstScreenCharacterAbilityUpPhaseId};
      }()) {
    // This page names no `parameters`, so the base class makes no panel, and the button for
    // choosing a unit has to be joined here.
    OnClick(UIElement::CharacterStrengthenAbilityUp::Btn_uiCharacterAbilityUp01_Nobody, [this] { this->screen.ChooseCharacter(); });
}

bool AbilityStrengthenPage::IsComplete() const { return !StrengthenUtility::CanAbilityUpCharacter(model.unit.get()); }
bool AbilityStrengthenPage::HasMaterials() const {
    // Without a price the answer is false as well. `Refresh` looks at `IsComplete` first, so at
    // the maximum the band still speaks of the maximum and not of missing materials.
    const auto needs = model.unit ? StrengthenUtility::GetAbilityUpPrice(*model.unit) : std::nullopt;
    return needs && needs->HasItems();
}

// The blast as it will be.
static Data::Skill FindRaisedBlast(const Character& unit) {
    // The first skill of this type counts, and it is shown one ability level higher: a unit at 2
    // shows its blast at 3. A unit without such a skill gives an empty one, and `ShowMaterials`
    // then hides the place.
    for (const uint32_t uid : unit.Row().skills)
        if (const Data::Skill skill(uid); skill.type() == SkillType::ElementBlast)
            return skill.LevelUpByAbilityLevel(unit.abilityLevel + 1);
    return {};
}

void AbilityStrengthenPage::ShowMaterials() {
    using namespace UIElement::CharacterStrengthenAbilityUp;
    const auto needs = model.unit ? StrengthenUtility::GetAbilityUpPrice(*model.unit) : std::nullopt;
    const std::vector<DataItem> items = needs ? needs->items : std::vector<DataItem>();
    GetParent()->FillList(Node_Needs_Place, items.size(), [&](int i) {
        const DataItem& item = items[size_t(i)];
        // The icon carries the number held, and the text sets it beside the number needed. Holding
        // 3 of 5 gives `3 / 5` in the warning colour; 5 of 5 gives the other colour.
        const int64_t held = ItemUtility::GetItemCount(item.itemId);
        ShowItem(Node_Place_Pos, i, DataItem(item.itemId, held));
        GetElement(Txt_Place_Num, i).SetText(std::to_string(held) + " / " + std::to_string(item.num));
        GetElement(Txt_Place_Num, i).SetColor(held < item.num ? TextColor::Warning : TextColor::Gain);
    });
    const Data::Skill blast = model.unit ? FindRaisedBlast(*model.unit) : Data::Skill();
    // Both elements are switched before the return below, or the blast of an earlier unit would
    // stay in sight when nobody is chosen.
    GetElement(Node_uiCharacterAbilityUp01_Skill).SetActive(blast.IsValid());
    GetElement(Btn_uiCharacterAbilityUp01_Nobody).SetActive(!model.unit);
    auto* skills = Global::sceneController().FindSceneBase<SkillDetailSceneScript>(SCENES::SkillDetail);
    if (!blast.IsValid() || !skills) return;
    // Made once and kept; later refreshes only apply another blast to it.
    if (!skill) skill = &skills->Duplicate(GetElement(Node_uiCharacterAbilityUp01_Skill).GetSceneObject(), SceneId, 0);
    skill->Apply(blast, *model.unit, true);
    skill->Open();
}

// --- Potential

PotentialStrengthenPage::PotentialStrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene)
    : StrengthenPage(screen, scene, Strengthening::Potential, [] {
          using namespace UIElement::CharacterStrengthenPotentialUp;
          return Elements{.root = Canvas_uiCharacterPotentialUp01,
                          .lock = Btn_uiCharacterPotentialUp01_Lock,
                          .band = Img_uiCharacterPotentialUp01_Band,
                          .bandText = TxtLabel_Band_BandText,
                          .price = PRICE_BAR_ELEMENTS(Btn_Footer_BtnDECIDE),
                          .parameters = ParameterPanel::Elements PARAMETER_PANEL_ELEMENTS,
                          .title = Title::TitleGuideCharacterPotential,
                          .lesson = TUTORIALPHASEID::Ep2_FirstScreenCharacterPotentialUpPhaseId};
      }()) {
    OnClick(UIElement::CharacterStrengthenPotentialUp::Btn_Material_Choose, [this] { ChooseMaterial(); });
}

bool PotentialStrengthenPage::IsComplete() const { return !StrengthenUtility::CanPotentialUpCharacter(model.unit.get()); }

void PotentialStrengthenPage::ShowMaterials() {
    using namespace UIElement::CharacterStrengthenPotentialUp;
    GetElement(Btn_Material_Choose).SetActive(model.unit && !IsComplete());
    GetElement(Node_Material_Place).SetActive(HasMaterials());
    const bool isItem = model.material.validItem();
    const uint32_t item = isItem ? model.material.item->itemId : 0;
    GetElement(Txt_Material_Num).SetActive(isItem);
    if (isItem)
        GetElement(Txt_Material_Num)
            .SetText(std::to_string(ItemUtility::GetItemCount(item)) + " / " +
                     std::to_string(ItemUtility::GetPotentialUpItemRequiredNum(item)));
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (!icons || !HasMaterials()) return;
    IconBase& icon = icons->Duplicate(GetElement(Node_Material_Place).GetSceneObject(), SceneId, 0).Setup(ToIconData(model.material));
    // This runs at each refresh, and the icon may still carry a handler from before. Clearing
    // first leaves just this one, so that a press opens the choice once.
    icon.onClick.Clear();
    icon.onClick.Add(this, [this](UIEvent&) { ChooseMaterial(); });
}

// Dolls and whoever is of the same kind.
static std::vector<IconData> ListMaterials(const Character& unit) {
    std::vector<IconData> materials;
    // A doll is listed as soon as one is held, even if more are needed; `getStatus` decides
    // whether it can be chosen. The raised unit isn't filtered out below either, but `getStatus`
    // makes it inactive.
    for (uint32_t doll : ItemUtility::PotentialUpWildCardIds())
        if (const int64_t held = ItemUtility::GetItemCount(doll)) materials.emplace_back(std::make_shared<DataItem>(doll, held));
    for (const auto& [id, other] : Data::LocalData::Instance().characters)
        if (DestinyBonusUtility::AreOfOneLine(unit, *other)) materials.emplace_back(other);
    return materials;
}

// However the others are sorted, dolls come first, the rarest before all.
static uint64_t GetMaterialPlace(const IconData& data) {
    const auto* doll = GetIf<DataItem>(data);
    // A higher id gives a lower place: doll 301 gets 4294966994 and doll 300 gets 4294966995, so
    // 301 comes first. Units all share the highest 64-bit value, which no doll can reach, so they
    // follow the dolls and this place doesn't order them among themselves.
    return doll ? std::numeric_limits<uint32_t>::max() - doll->itemId : std::numeric_limits<uint64_t>::max();
}

static void TellWhyNoMaterial(const IconData& material, const Character& raised) {
    constexpr int NotYet = 8386, NeedsAnother = 8390, CannotLeave = 7440, IsNeeded = 7441;
    DialogManager& dialogs = Global::dialogManger();
    // A doll answers with its own description. Among units, the raised one is told apart by its
    // server id; any other gets the same message, whether its lock or its use in a set holds it
    // back.
    if (const auto* doll = GetIf<DataItem>(material))
        return dialogs.OpenDialog(CommonDialogType::ButtonClose, doll->name(), ItemUtility::GetItemDescription(doll->itemId));
    const auto* unit = GetIf<Character>(material);
    const bool isSame = unit && unit->serverId == raised.serverId;
    dialogs.OpenDialogByMessageId(CommonDialogType::ButtonClose, isSame ? NotYet : CannotLeave, isSame ? NeedsAnother : IsNeeded);
}

void PotentialStrengthenPage::ChooseMaterial() {
    if (!model.unit || !model.isCanPlay) return;
    auto getStatus = [this](const IconData& data) -> IconStatus {
        // The list may ask this after the model has lost its unit, so the unit is tested again.
        // `tellWhyNot` below holds its own pointer to the unit and needs no such test.
        if (!model.unit) return {.activate = false};
        if (const auto* item = GetIf<DataItem>(data))
            return {.activate = ItemUtility::CheckConditionExecutablePotentialUp(item->itemId, model.unit.get()), .hideRarity = true};
        const auto* unit = GetIf<Character>(data);
        // A unit can be chosen if it isn't the raised one, isn't locked and isn't set anywhere
        // that `IsSetCharacterAtLeast` knows of. `isMax` is told separately and doesn't take part
        // in this.
        const bool isFree = unit && unit->serverId != model.unit->serverId && !unit->sellLock &&
                            !DataUtility::IsSetCharacterAtLeast(uint32_t(unit->serverId));
        return {.activate = isFree, .isMax = unit && !StrengthenUtility::CanPotentialUpCharacter(unit)};
    };
    ChooseIcon({.kind = IconListKind::Mix,
                .list = {.settingId = ICONLISTSETTING::CharacterStrengthenPotentialUpResource,
                         .items = ListMaterials(*model.unit),
                         .option = IconListOption::DisablePossession,
                         .allowSpecialEffect = true,
                         .iconListType = DataUtility::IconListType::Other,
                         .place = GetMaterialPlace},
                .getStatus = getStatus,
                .tellWhyNot = [unit = model.unit](const IconData& data) { TellWhyNoMaterial(data, *unit); },
                .titleId = Title::TitleGuideCharacterSelectPotentialSelect,
                .canRemove = HasMaterials()},
               &screen, [this](const IconData& chosen) {
                   // A choice that is neither a unit nor an item leaves this empty, and so clears
                   // the model's material. A unit is passed on by its shared pointer, while an
                   // item is built anew from its id and number.
                   Data::DataItemAndCharacter material;
                   if (const auto* unit = std::get_if<std::shared_ptr<Character>>(&chosen)) material.character = *unit;
                   if (const auto* item = GetIf<DataItem>(chosen))
                       material.item = std::make_shared<Data::DataItemAll>(item->itemId, item->num, 1);
                   model.SetPotentialMaterial(std::move(material));
               });
}

void PotentialStrengthenPage::Decide() {
    if (!HasMaterials() || !model.isCanPlay) return;
    // Every order from this page needs a yes first: only the positive button goes on to the base
    // class, and any other answer leaves the plan as it is.
    auto onAnswer = [this](DialogButton button) {
        if (button == DialogButton::Positive) StrengthenPage::Decide();
    };
    DialogManager& dialogs = Global::dialogManger();
    if (model.material.validItem()) {
        constexpr int UseDolls = 7252;
        const uint32_t doll = model.material.item->itemId;
        // The player is asked about the number that the order takes, not about the number held.
        const int64_t needed = ItemUtility::GetPotentialUpItemRequiredNum(doll);
        return dialogs.OpenConfirmationDialog(
            MessageManager::GetMessageWithVariables(UseDolls, ItemUtility::GetVariablesFromItem(doll, needed)),
            {ConfirmationParam::CreateItemConfirmationParam(doll, needed)}, this, {}, onAnswer);
    }
    const Character& leaving = *model.material.character;
    // The choice already bars locked units, but the lock is looked at again here, since time
    // passes between choosing and deciding.
    if (leaving.sellLock)
        return dialogs.OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::CharacterPotentailUpErrorHeader,
                                             MsgId::CharacterPotentailUpError);
    // The potential outweighs the rarity: a unit with potential 1 and rarity 5 is told as raised,
    // one with potential 0 and rarity 4 as rare, and one with potential 0 and rarity 3 as usual.
    constexpr int Title = 6981, IsRaised = 6984, IsRare = 6983, Usual = 6982;
    dialogs.OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, Title,
                                  leaving.potential > 0 ? IsRaised
                                  : leaving.rarity > 3  ? IsRare
                                                        : Usual,
                                  this, {}, onAnswer);
}

// --- Rarity

RarityStrengthenPage::RarityStrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene)
    : StrengthenPage(screen, scene, Strengthening::Rarity, [] {
          using namespace UIElement::CharacterStrengthenRarityUp;
          return Elements{.root = Canvas_uiCharacterRarityUp01,
                          .lock = Btn_uiCharacterRarityUp01_Lock,
                          .band = Img_uiCharacterRarityUp01_Band,
                          .bandText = TxtLabel_Band_BandText,
                          .price = PRICE_BAR_ELEMENTS(Btn_Footer_BtnDECIDE),
                          .parameters = ParameterPanel::Elements PARAMETER_PANEL_ELEMENTS,
                          .title = Title::TitleGuideCharacterRarity,
                          .lesson = TUTORIALPHASEID::Ep2_FirstScreenCharacterRarityUpPhaseId};
      }()) {}

bool RarityStrengthenPage::IsComplete() const { return model.unit->rarity >= model.unit->maxRarity(); }
bool RarityStrengthenPage::HasMaterials() const {
    // Without a price nothing counts as missing, so the band doesn't speak of materials. `IsReady`
    // therefore has to ask for the price itself.
    const auto needs = model.unit ? StrengthenUtility::GetRarityUpPrice(*model.unit) : std::nullopt;
    return !needs || needs->HasItems();
}
bool RarityStrengthenPage::IsReady() const {  // without a price it is not on offer
    return StrengthenUtility::CanRarityUpCharacter(model.unit.get()) && StrengthenUtility::GetRarityUpPrice(*model.unit) && HasMaterials();
}

void RarityStrengthenPage::ShowMaterials() {
    using namespace UIElement::CharacterStrengthenRarityUp;
    // `next` is null when nobody is chosen, so wherever it is set below, `model.unit` may be read
    // through.
    const auto* next = model.unit ? StrengthenUtility::FindNextRarity(*model.unit) : nullptr;
    const auto needs = next ? StrengthenUtility::GetRarityUpPrice(*model.unit) : std::nullopt;
    GetElement(TxtLabel_Material_LevelNow).SetText(model.unit ? std::to_string(model.unit->GetMaxLevel()) : "");
    GetElement(TxtLabel_Material_LevelAfter).SetText(next ? std::to_string(next->lvMax) : "");
    GetElement(Img_Material_Arrow).SetActive(next != nullptr);
    // The same condition under which `FindObstacle` answers `LevelTooLow`: the rarity rises only
    // from the highest level of the present one.
    GetElement(Img_uiCharacterRarityUp01_NotYet).SetActive(next && !model.unit->isMaxLevel());
    const bool hasItem = needs && !needs->items.empty();
    GetElement(Node_Material_Place).SetActive(hasItem);
    GetElement(Txt_Material_Num).SetActive(hasItem);
    if (!hasItem) return;
    // The page has one place for materials, and it shows the first item of the price.
    const DataItem& item = needs->items.front();
    const int64_t held = ItemUtility::GetItemCount(item.itemId);
    ShowItem(Node_Material_Place, UISceneBase::OriginalObject, DataItem(item.itemId, held));
    GetElement(Txt_Material_Num).SetText(std::to_string(held) + " / " + std::to_string(item.num));
}

}  // namespace Orvane
