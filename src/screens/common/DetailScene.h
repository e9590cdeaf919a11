// Shows one thing closely, on tabs, laid over any screen. Title, menus, back key and the way back are this base's:
//
//     class ZenbelDetailSceneScript : public DetailScene {
//     public:
//         static void Open(std::shared_ptr<Data::Zenbel> zenbel, Owner owner, std::function<void()> onClosed) {
//             Borrow<ZenbelDetailSceneScript>(SceneId, Owner::Nobody(), [zenbel, end = Promised(std::move(owner), std::move(onClosed))](auto& screen) {
//                 if (screen.IsOpened()) return;
//                 screen.zenbel = zenbel;
//                 screen.OpenDetail(UICOMMONTITLEGUIDESETTINGS::TitleGuideDetailZenbel, end);
//             });
//         }
//
//     protected:
//         void OnPreAwake() override { Needs({SCENES::SkillDetail}); }
//         void OnInitialize() override {
//             SetPage(Canvas_uiZenbelDetail01);
//             AddTab(Tog_Tabs_Status, Node_Pages_Status);
//             AddTab(Tog_Tabs_Abilities, Node_Pages_Abilities);
//         }
//         void OnOpen() override;  // fills it
//     };
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class DetailScene : public UISceneBase, public IBackButton, public IDetailScene {
public:
    void OnBackEvent() override { page->Close(); }
    bool IsOpened() const override { return isOpened; }

protected:
    void SetPage(uint64_t root, uint64_t animated = 0);
    void AddTab(uint64_t toggle, uint64_t node);
    void ChangeTab(int tab);

    void OpenDetail(uint32_t titleId, std::function<void()> onReturn);  // the first tab, once its pictures are there
    virtual bool HasPictures() const { return true; }
    virtual void OnOpen() = 0;
    virtual void OnTabChanged(int /*tab*/) {}
    virtual void OnClosed() {}  // before it is told

    void OnPostAwake() override;
    void OnUpdate() override;  // overrides call this one

    std::shared_ptr<DialogPartsBase> page;

private:
    void Arrive();
    void Finish();

    struct Tab {
        uint64_t toggle, node;
    };
    std::vector<Tab> tabs;
    std::function<void()> onReturn;
    uint32_t titleId = 0;
    bool isOpened = false, isComing = false;
};

}  // namespace Orvane
