#include "screens/icons/ChooseIcon.h"

#include "core/Promised.h"
#include "core/Singleton.h"
#include "screens/icons/IconListSceneScript.h"

namespace Orvane {
namespace {

struct ScrolledTo {
    std::map<uint32_t, std::optional<Vector2>> places;  // by their settings
};

struct Choosing : Object, IIconListModule {
    IconChoice choice;
    Ref<UISceneBase> screen;
    std::function<void(const IconData&)> onChosen;
    std::function<void()> comeBack;
    std::weak_ptr<IconListModule> module;

    void Open(IconListSceneScript& list, const std::shared_ptr<Choosing>& self) {
        using enum IconListSceneScript::RemoveButton;
        if (list.IsOpenFor(screen.Get())) return;  // whoever was asked twice, and agreed twice, chooses once
        const auto entries = std::make_shared<IconListModule>(choice.kind, this, choice.list);
        entries->getStatus = [self](const IconData& data) { return self->choice.getStatus ? self->choice.getStatus(data) : IconStatus(); };
        entries->tellWhyNot = choice.tellWhyNot;
        entries->position = Singleton<ScrolledTo>::Instance().places[choice.list.settingId];
        module = entries;
        if (choice.titleId) screen->OpenTitleAndGuide(choice.titleId, 0, true);
        list.Open(screen->sceneId, [self] { self->Finish(); }, {entries},
                  {.removeButton = !choice.canRemove ? Hide : *choice.canRemove ? Active : Disactive,
                   .usingItemDetail = true,
                   .hasRoom = true,
                   .header = choice.header,
                   .partyName = choice.partyName});
    }

    void OnClickIcon(int, const IconData& data) override {
        const auto answer = std::exchange(onChosen, nullptr);
        if (!answer || !screen) return;  // the list is closing
        answer(data);
        IconListSceneScript::Load(this, [](IconListSceneScript& list) { list.Close(); });
        Finish();
    }

    void Finish() {
        onChosen = nullptr;
        if (const auto entries = module.lock()) Singleton<ScrolledTo>::Instance().places[choice.list.settingId] = entries->position;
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
        choosing->comeBack = [] {};
        return open();
    }
    host->RequestOpenDetail([=] {
        choosing->comeBack = Promised(screen, [host] { host->ClosedDetail(); });  // also when there is no list
        open();
    });
}

}  // namespace Orvane
