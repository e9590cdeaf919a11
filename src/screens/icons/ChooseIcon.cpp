/*
 * Opens the list of icons over a screen, passes on what the player picks and then gives the screen
 * back. ChooseIcon packs the request into a Choosing, asks the screen for room if it can make
 * some, and loads the list; Choosing::Open fills it, and a pick or the closing of the list ends in
 * Finish. One Visit, shared by all these lists, remembers scroll positions and new entries for the
 * screen that asked last.
 */
#include "screens/icons/ChooseIcon.h"

#include "core/Promised.h"
#include "core/Singleton.h"
#include "screens/icons/IconListSceneScript.h"

namespace Orvane {
namespace {

// What a screen's lists keep until the player leaves it.
struct Visit {
    using List = std::pair<uint32_t, std::set<IconData>>;  // its settings, which several may share, and what it offers

    Ref<UISceneBase> screen;
    std::set<IconData> newcomers;  // also when the server takes them for seen
    std::map<List, std::optional<Vector2>> places;

    // There is a single visit, so asking for another screen drops the newcomers and places of the
    // one before.
    static Visit& To(const Ref<UISceneBase>& screen) {
        auto& visit = Singleton<Visit>::Instance();
        if (visit.screen != screen) visit = {screen, {}, {}};
        return visit;
    }
};

// One request for a choice. The module gets it as a bare pointer, while the closures for the
// status and for closing hold the shared one and so keep it alive as long as they exist.
struct Choosing : Object, IIconListModule {
    IconChoice choice;
    Ref<UISceneBase> screen;
    std::function<void(const IconData&)> onChosen;
    std::function<void()> comeBack;
    // Weak because the module's getStatus already holds this object; a strong pointer back would
    // form a cycle that is never freed.
    std::weak_ptr<IconListModule> module;
    Visit::List shown;

    void Open(IconListSceneScript& list, const std::shared_ptr<Choosing>& self) {
        using enum IconListSceneScript::RemoveButton;
        if (list.IsOpenFor(screen.Get())) return;  // whoever was asked twice, and agreed twice, chooses once
        const auto entries = std::make_shared<IconListModule>(choice.kind, this, choice.list);
        entries->getStatus = [self](const IconData& data) { return self->choice.getStatus ? self->choice.getStatus(data) : IconStatus(); };
        entries->tellWhyNot = choice.tellWhyNot;
        Visit& visit = Visit::To(screen);
        shown.first = choice.list.settingId;
        // The mark is first remembered, then set from memory. An entry that was new when the list
        // first opened is thus still marked on a second opening in the same visit, even if it now
        // arrives with isNew false.
        for (const auto& entry : entries->items) {
            shown.second.insert(entry->data);
            if (entry->isNew) visit.newcomers.insert(entry->data);
            entry->isNew = visit.newcomers.contains(entry->data);
        }
        // The key must be complete by now, as it includes every entry offered. A list not seen
        // before gets an empty position.
        entries->position = visit.places[shown];
        module = entries;
        if (choice.titleId) screen->OpenTitleAndGuide(choice.titleId, 0, true);
        list.Open(screen->sceneId, [self] { self->Finish(); }, {entries},
                  {.removeButton = !choice.canRemove   ? Hide
                                   : *choice.canRemove ? Active
                                                       : Disactive,
                   .usingItemDetail = true,
                   .hasRoom = true,
                   .header = choice.header,
                   .partyName = choice.partyName});
    }

    // The handler is taken out before it is called, so a second touch finds none and cannot choose
    // again.
    void OnClickIcon(int, const IconData& data) override {
        const auto answer = std::exchange(onChosen, nullptr);
        if (!answer || !screen) return;  // the list is closing
        answer(data);
        IconListSceneScript::Load(this, [](IconListSceneScript& list) { list.Close(); });
        Finish();
    }

    // Ends the request, whether something was picked or not. The visit is read directly and not
    // through `To`, which would wipe what another screen has stored since; the position is saved
    // only if the visit still belongs to this screen.
    void Finish() {
        onChosen = nullptr;
        Visit& visit = Singleton<Visit>::Instance();
        if (const auto entries = module.lock(); entries && visit.screen == screen) visit.places[shown] = entries->position;
        if (choice.titleId && screen) screen->RestoreTitleAndGuide();
        comeBack();
    }
};

}  // namespace

void ChooseIcon(IconChoice choice, UISceneBase* screen, std::function<void(const IconData&)> onChosen) {
    auto choosing = std::make_shared<Choosing>();
    choosing->choice = std::move(choice);
    choosing->screen = screen;
    choosing->onChosen = std::move(onChosen);
    auto* host = dynamic_cast<IUsingDetail*>(screen);
    auto open = [choosing, screen] {
        IconListSceneScript::Load(screen, [choosing](IconListSceneScript& list) { choosing->Open(list, choosing); });
    };
    if (!host) {
        // Finish calls this without a check, and an empty std::function would throw.
        choosing->comeBack = [] {};
        return open();
    }
    // The list is opened only from this callback, once the screen has answered the request for
    // room; comeBack is set before it, as Finish needs it.
    host->RequestOpenDetail([=] {
        choosing->comeBack = Promised(screen, [host] { host->ClosedDetail(); });  // also when there is no list
        open();
    });
}

}  // namespace Orvane
