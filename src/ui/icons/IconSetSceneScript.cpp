/*
 * Keeps a pool of icon sets cloned from one template and lends them to other screens. Each set is
 * filed in `icons` under a key made of the host scene's id and an index, so a host can find its
 * icons again and give them all back with one DeleteIcon. A set has a unit icon and an item icon
 * on the same key, and asking for one hides the other. Load has to finish before the pool can be
 * used. OpenDetail takes an icon's data and decides from its own settings, or else from its host
 * screen, how the details open and who hears that they closed.
 */
#include "ui/icons/IconSetSceneScript.h"

#include "core/Format.h"
#include "core/Global.h"
#include "core/MessageManager.h"
#include "core/SceneController.h"
#include "core/SceneScripts.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/Symbol.h"
#include "engine/Log.h"
#include "scenes/IconSet.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/element/UIElementManager.h"
#include "ui/icons/IconInfoDialogSceneScript.h"

namespace Orvane {

using namespace UIElement::IconSet;
using UIElement::Utility::ConvertKeyToSceneId, UIElement::Utility::ConvertToKey;

SCENE_SCRIPT(IconSetSceneScript);

IconSet::IconSet(IconSetSceneScript& pool, int key)
    : node(pool.GetElement(Node_IconPool_uiIconSet01, key)), key(key), unit(std::make_unique<UnitIcon>(pool, key)),
      item(std::make_unique<ItemIcon>(pool, key)) {
    unit->SetActive(false);
    item->SetActive(false);
}

UnitIcon& IconSet::GetUnitIcon() {
    currentViewType = IconType::Unit;
    item->SetActive(false);
    return *unit;
}

ItemIcon& IconSet::GetItemIcon() {
    currentViewType = IconType::Item;
    unit->SetActive(false);
    return *item;
}

// Any type other than Item gives the unit icon.
IconBase& IconSet::GetIcon(IconType type) {
    if (type == IconType::Item) return GetItemIcon();
    return GetUnitIcon();
}

IconBase& IconSet::Setup(const IconData& data) {
    // Whatever is not a character goes to the item icon, empty data included.
    IconBase& icon = GetIcon(GetIf<Data::Character>(data) ? IconType::Unit : IconType::Item);
    icon.Setup(data);
    return icon;
}

// Both icons get the handler, so it still answers when the set later changes from one view to the
// other.
void IconSet::SetEventAllIcon(UIEventType eventType, Owner owner, std::function<void(UIEvent&)> handler) {
    unit->SetEvent(eventType, owner, handler);
    item->SetEvent(eventType, owner, handler);
}

void IconSet::SetParent(SceneObject* parent) const {
    // The node can be gone along with the screen that showed it, and a null parent leaves it where
    // it is.
    if (SceneObject* object = node.GetSceneObject(); object && parent) object->SetParent(parent, false);
}

void IconSet::Release() {
    unit->Release();
    item->Release();
}

void IconSetSceneScript::OnInitialize() {
    GetElement(AnimGrp_uiIconSet01_uiItemSet01).PlayAnimation("On");
    GetElement(Node_IconPool_uiIconSet01).SetActive(false);
}

IconSetSceneScript* IconSetSceneScript::Find() {
    auto* pool = Global::sceneController().FindSceneBase<IconSetSceneScript>(SceneId);
    return pool && pool->IsInitialized() ? pool : nullptr;
}

void IconSetSceneScript::Load(Owner owner, std::function<void(IconSetSceneScript&)> onLoaded) {
    auto finish = [owner = std::move(owner), onLoaded = std::move(onLoaded)] {
        // The pool is looked up again when loading ends, and the callback is dropped if its owner
        // died meanwhile.
        if (IconSetSceneScript* pool = Find(); pool && onLoaded && owner.IsAlive()) onLoaded(*pool);
    };
    if (Global::sceneController().IsLoadComplete(SceneId, true)) finish();
    else Global::sceneController().LoadSceneAdditiveAutoUnload(SceneId, std::move(finish));
}

IconSet* IconSetSceneScript::FindIcon(uint32_t hostId, int index) const {
    auto found = icons.find(ConvertToKey(hostId, index));
    // A set whose node has been destroyed stays in the map until Duplicate or DeleteIcon clears
    // it, and counts as not found here.
    return found == icons.end() || !found->second->node ? nullptr : found->second.get();
}

int IconSetSceneScript::GetAvailableIndex(uint32_t hostId) const {
    // The pool's size is a first guess that is often free: with 3 sets pooled the search starts at
    // 3, and goes on to 4 if this host already has a 3.
    int index = int(icons.size());
    while (index < 0xFFFF && icons.contains(ConvertToKey(hostId, index))) ++index;
    return index;
}

IconSet& IconSetSceneScript::Duplicate(SceneObject* parent, uint32_t hostId, int index) {
    const int key = ConvertToKey(hostId, index < 0 ? GetAvailableIndex(hostId) : index);
    // An unknown key makes an empty slot here, which is filled below through the same reference.
    std::shared_ptr<IconSet>& icon = icons[key];
    if (icon && !icon->node) std::exchange(icon, nullptr)->Release();  // it went with the screen that showed it
    if (!icon) {
        // The clone must exist before the IconSet is built, because its constructor fetches the
        // node by this key. The template is inactive, so the clone is switched on.
        DuplicateObject(Node_IconPool_uiIconSet01, key).SetActive(true);
        icon = std::make_shared<IconSet>(*this, key);
    }
    icon->SetParent(parent);
    return *icon;
}

void IconSetSceneScript::DeleteIcon(uint32_t hostId) {
    // The map is ordered by key and a host's keys lie together from index 0 on, so the walk can
    // stop at the first key of another host.
    auto first = icons.lower_bound(ConvertToKey(hostId, 0));
    while (first != icons.end() && ConvertKeyToSceneId(first->first) == int(hostId)) {
        first->second->Release();
        DeleteDuplicateObject(Node_IconPool_uiIconSet01, first->first);
        UIElementGlobalManager::Instance().released.push_back(std::move(first->second));  // it may be answering a press
        first = icons.erase(first);
    }
}

std::string IconSetSceneScript::GetValueText(int messageId, int64_t value) {
    std::string number = std::to_string(value);
    // Pads to five characters so that short numbers line up: 42 gets three spaces in front, while
    // 123456 is left as it is.
    if (number.size() < 5) number.insert(0, 5 - number.size(), ' ');
    return MessageManager::GetMessage(messageId) + number;
}

// --- Details

namespace {

// Each calls back once its screen has closed.
void ShowDetail(const IconData& data, uint32_t hostId, std::function<void()> onClosed) {
    if (IconInfoDialogSceneScript::CanShow(data)) return IconInfoDialogSceneScript::ShowDialog(data, hostId, Owner::Nobody(), std::move(onClosed));
    if (GetIf<Data::Character>(data)) Pending("shows a unit closely");
    else if (GetIf<Data::Zenbel>(data)) Pending("shows a Zenbel closely");
    else Pending("shows a symbol closely");
    onClosed();
}

void Call(const std::function<void()>& action) {
    if (action) action();
}

}  // namespace

void IconSetSceneScript::OpenDetail(IconBase& icon) {
    // A copy, because the callbacks below can run long after this call.
    const IconData data = icon.GetData();
    const auto hostId = uint32_t(ConvertKeyToSceneId(icon.GetKey()));
    if (std::holds_alternative<std::monostate>(data)) return;
    if (icon.GetDetail()) {
        const IconBase::Detail detail = *icon.GetDetail();
        Call(detail.preOpen);
        // Only what the dialog cannot show sends the screen out first and brings it back in after
        // closing.
        if (IconInfoDialogSceneScript::CanShow(data)) return ShowDetail(data, SceneId, detail.postClose ? detail.postClose : [] {});
        auto open = [data, hostId, detail] {
            ShowDetail(data, hostId, [detail] {
                Call(detail.postClose);
                detail.outAnimation.PlayAnimation("In");
            });
        };
        return detail.outAnimation.PlayAnimation("Out", this, open);
    }
    const UIElementManager* elements = UIElementGlobalManager::Instance().Find(hostId);
    UISceneBase* screen = elements ? elements->GetScreen() : nullptr;
    auto* host = dynamic_cast<IUsingDetail*>(screen);
    // Without a host that takes part in details, and in the shop, the press does nothing.
    if (!host || Global::sceneController().currentSceneId == SCENES::Shop) return;
    if (IconInfoDialogSceneScript::CanShow(data)) {
        // Items need the screen's further consent. They open over it directly, so the host gets
        // neither RequestOpenDetail nor ClosedDetail.
        const auto* allows = dynamic_cast<IUsingDetailAttachedItemDetail*>(screen);
        if (allows && allows->usingItemDetail()) ShowDetail(data, hostId, [] {});
        return;
    }
    // The screen may be destroyed while the detail is open. The Ref then yields null, the cast of
    // null is null too, and ClosedDetail is skipped.
    host->RequestOpenDetail([data, hostId, screen = Ref<UISceneBase>(screen)] {
        ShowDetail(data, hostId, [screen] {
            if (auto* waiting = dynamic_cast<IUsingDetail*>(screen.Get())) waiting->ClosedDetail();
        });
    });
}

}  // namespace Orvane
