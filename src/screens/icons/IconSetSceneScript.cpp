/*
 * Keeps the pool of icons that other scenes put on their screens, and opens the details of an
 * icon. Each pooled IconSet is one cloned node carrying a unit icon and an item icon, stored under
 * a key made from its host screen and an index. Duplicate finds or clones a set, IconSet::Setup
 * picks which of the two icons suits the data, and DeleteIcon frees a screen's sets once that
 * screen is reported gone. OpenDetail chooses between the icon's own Detail settings, the info
 * dialog and a request to the host screen; ShowDetail then opens the scene for the kind of data.
 */
#include "screens/icons/IconSetSceneScript.h"

#include "core/Format.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "engine/ui/Graphics.h"
#include "scenes/IconSet.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"
#include "screens/zenbel/ZenbelDetailSceneScript.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::IconSet;
using UIElement::Utility::ConvertKeyToSceneId, UIElement::Utility::ConvertToKey;

SCENE_SCRIPT(IconSetSceneScript);

// The node for this key must exist already, since its parts are looked up here. Both icons start
// hidden, and a getter decides which one is used.
IconSet::IconSet(IconSetSceneScript& pool, int key)
    : node(pool.GetElement(Node_IconPool_uiIconSet01, key)),
      key(key),
      unit(std::make_unique<UnitIcon>(pool, key)),
      item(std::make_unique<ItemIcon>(pool, key)) {
    unit->SetActive(false);
    item->SetActive(false);
}

UnitIcon& IconSet::GetUnitIcon() {
    // Asking for an icon also switches the set over to it: the other is hidden and the type
    // recorded. The one returned is not made active here.
    currentViewType = IconType::Unit;
    item->SetActive(false);
    return *unit;
}

ItemIcon& IconSet::GetItemIcon() {
    currentViewType = IconType::Item;
    unit->SetActive(false);
    return *item;
}

IconBase& IconSet::GetIcon(IconType type) {
    if (type == IconType::Item) return GetItemIcon();
    return GetUnitIcon();
}

// What is written on a small one stays as large as it can be read.
static void KeepReadable(const IconSetSceneScript& pool, const IconSet& icon) {
    constexpr float UsualSize = 19, LargestSize = 32;
    const float scale = std::max(icon.node.GetSceneObject()->GetPlacement().scale.x, 0.1f);
    // At scale 0.75 the size is about 25, at 0.5 the 38 is cut to 32, and at 1 or more it stays
    // 19.
    for (uint64_t status : {TxtLabel_uiItemSet01_Status, TxtLabel_uiUnitset01_Status})
        if (TextGraphic* text = pool.GetElement(status, icon.key).GetText())
            text->size = std::clamp(UsualSize / scale, UsualSize, LargestSize);
}

IconBase& IconSet::Setup(const IconData& data) {
    IconBase& icon = GetIcon(GetIf<Data::Character>(data) ? IconType::Unit : IconType::Item);
    icon.Setup(data);
    if (const IconSetSceneScript* pool = IconSetSceneScript::Find()) KeepReadable(*pool, *this);
    return icon;
}

void IconSet::SetEventAllIcon(UIEventType eventType, Owner owner, std::function<void(UIEvent&)> handler) {
    unit->SetEvent(eventType, owner, handler);
    item->SetEvent(eventType, owner, handler);
}

void IconSet::SetParent(SceneObject* parent) const {
    if (SceneObject* object = node.GetSceneObject(); object && parent) object->SetParent(parent, false);
}

void IconSet::Release() {
    unit->Release();
    item->Release();
}

void IconSetSceneScript::OnInitialize() {
    UIElementGlobalManager::Instance().screenGone.Add(this, [this](uint32_t screen) { DeleteIcon(screen); });
    GetElement(AnimGrp_uiIconSet01_uiItemSet01).PlayAnimation("On");
    // The original serves as a template and stays hidden, which is why Duplicate activates each
    // copy.
    GetElement(Node_IconPool_uiIconSet01).SetActive(false);
}

IconSetSceneScript* IconSetSceneScript::Find() {
    auto* pool = Global::sceneController().FindSceneBase<IconSetSceneScript>(SceneId);
    return pool && pool->IsInitialized() ? pool : nullptr;
}

void IconSetSceneScript::Load(Owner owner, std::function<void(IconSetSceneScript&)> onLoaded) {
    Global::sceneController().EnsureLoaded(SceneId, std::move(owner), [onLoaded = std::move(onLoaded)] {
        if (IconSetSceneScript* pool = Find(); pool && onLoaded) onLoaded(*pool);
    });
}

IconSet* IconSetSceneScript::FindIcon(uint32_t hostId, int index) const {
    auto found = icons.find(ConvertToKey(hostId, index));
    // An entry can outlast its node when the screen took the node along; it then counts as not
    // found.
    return found == icons.end() || !found->second->node ? nullptr : found->second.get();
}

int IconSetSceneScript::GetAvailableIndex(uint32_t hostId) const {
    // Starts from the size of the whole pool, not of this host's share, and steps past taken ones:
    // with five sets in the pool and index 5 in use here, 6 is tried next.
    int index = int(icons.size());
    while (index < 0xFFFF && icons.contains(ConvertToKey(hostId, index))) ++index;
    return index;
}

IconSet& IconSetSceneScript::Duplicate(SceneObject* parent, uint32_t hostId, int index) {
    const int key = ConvertToKey(hostId, index < 0 ? GetAvailableIndex(hostId) : index);
    std::shared_ptr<IconSet>& icon = icons[key];
    if (icon && !icon->node) std::exchange(icon, nullptr)->Release();  // it went with the screen that showed it
    if (!icon) {
        // Has to precede the constructor, which looks up the cloned node by this key. A set found
        // intact skips this and is only moved to the new parent.
        DuplicateObject(Node_IconPool_uiIconSet01, key).SetActive(true);
        icon = std::make_shared<IconSet>(*this, key);
    }
    icon->SetParent(parent);
    return *icon;
}

void IconSetSceneScript::Show(const UIElementObject& place, int index, IconData data) {
    Load(Owner::Nobody(), [place, index, data = std::move(data)](IconSetSceneScript& icons) {
        if (!place) return;
        IconSet& set = icons.Duplicate(place.GetSceneObject(), place.GetSceneId(), index);
        // A place 80 wide for an icon 160 wide gives 0.5; a wider place gives 1, so the icon is
        // not enlarged.
        const float room = place.GetSceneObject()->GetRect().width / set.node.GetSceneObject()->GetRect().width,
                    scale = room > 0 ? std::min(room, 1.f) : 1;
        // Set before Setup, where KeepReadable works out the text size from the scale.
        set.node.SetLocalScale({scale, scale, 1});
        set.Setup(data).SetButtonEnabled(false);
    });
}

void IconSetSceneScript::DeleteIcon(uint32_t hostId) {
    // Depends on the keys of one screen lying next to each other, beginning with index 0.
    auto first = icons.lower_bound(ConvertToKey(hostId, 0));
    while (first != icons.end() && ConvertKeyToSceneId(first->first) == int(hostId)) {
        first->second->Release();
        DeleteDuplicateObject(Node_IconPool_uiIconSet01, first->first);
        UIElementGlobalManager::Instance().released.push_back(std::move(first->second));  // it may be answering a press
        first = icons.erase(first);
    }
}

ItemIcon* IconSetSceneScript::CreateIcon(const Data::DataItem& item, const UIElementObject& parent, bool isEnabled, bool isActiveHasNum) {
    if (!item.isValid()) return nullptr;
    const bool isSymbol = ItemUtility::IsSymbol(item.itemId);
    ItemIcon& icon = DuplicateItem(parent.GetSceneObject(), parent.GetSceneId(), -1);
    if (isSymbol) icon.Setup(std::make_shared<Data::Symbol>(item.itemId));
    else icon.Setup(std::make_shared<Data::DataItem>(item));
    icon.SetButtonEnabled(isEnabled);
    // A symbol is built from its id alone, so its amount is passed here; for other items the
    // copied DataItem holds it and -1 is given.
    icon.SetHasNumActive(isActiveHasNum, isSymbol ? item.num : -1);
    return &icon;
}

std::string IconSetSceneScript::GetValueText(int messageId, int64_t value) {
    std::string number = std::to_string(value);
    // Padded to five characters: 42 gets three spaces in front, 123456 stays as it is.
    if (number.size() < 5) number.insert(0, 5 - number.size(), ' ');
    return MessageManager::GetMessage(messageId) + number;
}

// --- Details

namespace {

// While a unit's details are on their way, the player can open nothing else. It ends by itself with a request
// that nobody keeps.
class PlayerBlock {
public:
    PlayerBlock() : transitions(&Global::transitionController()), backKey(Global::inputBackKeyController().Hold()) { Set(true); }
    PlayerBlock(const PlayerBlock&) = delete;
    ~PlayerBlock() { End(); }
    void End() {
        // The exchange lifts the loading state once, though End runs both when the details open
        // and again in the destructor.
        if (std::exchange(isOn, false)) Set(false);
        backKey = nullptr;
    }

private:
    void Set(bool blocks) const {
        if (transitions) transitions->SetActiveLoading("IconSetSceneScript", blocks);
    }
    Ref<TransitionController> transitions;
    std::shared_ptr<void> backKey;
    bool isOn = true;
};

struct View {
    uint32_t ownerSceneId;
    bool showMaxStatusButton, defaultMaxStatus;
    // Set for units only, and shared by the copies of a View that travel through the callbacks;
    // when the last copy goes, the destructor lifts the block. ShowDetail relies on it for a unit
    // without testing it.
    std::shared_ptr<PlayerBlock> block{};  // until it is seen
};

// Calls back once the details have closed.
void ShowDetail(const IconData& data, View view, Owner owner, std::function<void()> onClosed) {
    if (const auto* unit = std::get_if<std::shared_ptr<Data::Character>>(&data))
        return CharacterDetailSceneScript::Open(*unit, std::move(owner),
                                                {.ownerSceneId = view.ownerSceneId,
                                                 .maxStatusButtonActive = view.showMaxStatusButton,
                                                 .defaultMaxParameter = view.defaultMaxStatus,
                                                 .onOpened = [block = std::move(view.block)] { block->End(); },
                                                 .onClosed = std::move(onClosed)});
    if (const auto* zenbel = std::get_if<std::shared_ptr<Data::Zenbel>>(&data))
        return ZenbelDetailSceneScript::Open(*zenbel, std::move(owner), std::move(onClosed));
    SymbolPossessionDetailSceneScript::Settings settings{
        .maxStatusButtonActive = view.showMaxStatusButton, .isMaxOn = view.defaultMaxStatus, .onReturn = std::move(onClosed)};
    if (const auto* symbol = std::get_if<std::shared_ptr<Data::Symbol>>(&data))
        return SymbolPossessionDetailSceneScript::Open(*symbol, std::move(owner), std::move(settings));
    // What remains must be a DataItem, or std::get throws. It is taken for a fragment, and the
    // symbol it belongs to is what gets opened.
    settings.fragment = std::get<std::shared_ptr<Data::DataItem>>(data);
    auto made = std::make_shared<Data::Symbol>(ItemUtility::SymbolFragmentIdToSymbolId(settings.fragment->itemId));
    SymbolPossessionDetailSceneScript::Open(std::move(made), std::move(owner), std::move(settings));
}

void Call(const std::function<void()>& action) {
    if (action) action();
}

// Without asking the screen.
void OpenOwnDetail(const IconData& data, uint32_t hostId, const IconBase::Detail& detail) {
    const bool isUnit = GetIf<Data::Character>(data);
    const View view{hostId, detail.showMaxStatusButton, detail.defaultMaxStatus, isUnit ? std::make_shared<PlayerBlock>() : nullptr};
    Call(detail.preOpen);
    if (IconInfoDialogSceneScript::CanShow(data))
        return IconInfoDialogSceneScript::ShowDialog(data, SceneId, Owner::Nobody(), detail.postClose);
    auto comeBack = [detail] {
        Call(detail.postClose);
        detail.outAnimation.PlayAnimation("In");
    };
    auto closed = [isUnit, detail, comeBack] {
        if (!isUnit) return comeBack();
        // Out is played again and skipped straight to its end, so that comeBack starts In from
        // there.
        detail.outAnimation.PlayAnimation("Out", Owner::Nobody(), comeBack);  // it may have been shown meanwhile
        detail.outAnimation.GetAnimationController().Skip("Out");
    };
    detail.outAnimation.PlayAnimation("Out", Owner::Nobody(), [data, view, closed] { ShowDetail(data, view, Owner::Nobody(), closed); });
}

}  // namespace

void IconSetSceneScript::OpenDetail(IconBase& icon) {
    const IconData data = icon.GetData();
    const auto hostId = uint32_t(ConvertKeyToSceneId(icon.GetKey()));
    if (std::holds_alternative<std::monostate>(data)) return;
    // A copy, since preOpen may change or free the icon it came from.
    if (icon.GetDetail()) return OpenOwnDetail(data, hostId, IconBase::Detail(*icon.GetDetail()));

    const Ref screen(UIElementGlobalManager::Instance().FindScreen(hostId));
    if (IconInfoDialogSceneScript::CanShow(data)) {
        const auto* items = dynamic_cast<IUsingDetailAttachedItemDetail*>(screen.Get());
        const auto* abilities = dynamic_cast<IUsingDetailAttachedAbilityDetail*>(screen.Get());
        const bool allows =
            GetIf<Data::ZenbelAbility>(data) ? abilities && abilities->usingAbilityDetail() : items && items->usingItemDetail();
        // For this kind of data the screen must allow its item or ability details. If it does not,
        // nothing opens, and the host is not asked to make way.
        if (allows) IconInfoDialogSceneScript::ShowDialog(data, hostId, Owner::Nobody(), {});
        return;
    }
    View view{hostId, false, false};
    // An item icon carries these flags itself; another icon takes them from the screen, and both
    // stay false if that does not offer them.
    if (const auto* item = dynamic_cast<ItemIcon*>(&icon)) {
        view.showMaxStatusButton = item->detailStatusButtonActive;
        view.defaultMaxStatus = item->detailStatusButtonDefaultMax;
    } else if (const auto* highest = dynamic_cast<IUsingDetailOpenMaxCharacterDetail*>(screen.Get())) {
        view.showMaxStatusButton = highest->usingMaxCharacterDetail();
        view.defaultMaxStatus = highest->usingDefaultMaxParameter();
    }
    const bool isZenbel = GetIf<Data::Zenbel>(data);
    IconBase::DetailHost host{screen.Get(), dynamic_cast<IUsingDetail*>(screen.Get())};
    if (isZenbel && icon.GetDetailHost().owner) host = icon.GetDetailHost();
    if (!host.screen) return;
    // Made before the request, so that it covers the time the host takes to make way. If the host
    // refuses and drops the action, the block goes with the last copy of the view.
    if (GetIf<Data::Character>(data)) view.block = std::make_shared<PlayerBlock>();
    // The host decides when the details appear: IconListSceneScript, for one, hides first and runs
    // this action once closed. ClosedDetail is the counterpart that lets the host come back.
    host.screen->RequestOpenDetail(
        [data, view, host] { ShowDetail(data, view, host.owner.GetObject(), [screen = host.screen] { screen->ClosedDetail(); }); });
}

}  // namespace Orvane
