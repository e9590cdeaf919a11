// Brings bundles one by one, from any content server, and tells how long each has taken. Its figure stands there until it is
// freed. The window can be made smaller, to see what that saves.
#include "assets/AssetBundleManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "debug/DebugMenu.h"
#include "debug/EBInfoManager.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/WantedSize.h"
#include "engine/World.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Figure.h"
#include "engine/ui/Wireframe.h"
#include "scenes/ToolBoot.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ToolBoot;

// Load sends a request and keeps its handle; OnUpdate looks at that handle until the bundle has
// come, then shows the figure, reports the time and lets the handle go. A set handle therefore
// means that a load is under way. Free removes the figure, by its button or ahead of the next
// load.
class ToolBootSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        // Must be read before any resizing: ChangeResolution takes it as the upper limit and as
        // the size to go back to.
        usualSize = GetScreen(GetWorld()).size;
        // An empty address takes the override away; any other gets the bundles' folder added.
        if (auto* field = GetElement(Img_Menu_m_URLInputField).GetComponent<InputField>())
            field->onEndEdit.Add(this, [](const std::string& address) {
                AssetBundleManager::Instance().OverrideBaseDownloadingURL = address.empty() ? "" : address + "/AssetBundles/Android/";
            });
        if (auto* field = GetElement(Img_Menu_BundleName).GetComponent<InputField>()) field->SetText("Aren.ab");
        OfferWorkLists();
        OnClick(Btn_Menu_OnClick, [this] { Load(); });
        OnClick(Btn_Menu_OnDeleteObject, [this] { Free(); });
        OnClick(Btn_Menu_Edges, [this] {
            // The wish is kept even with no figure standing, and Show applies it to the next one.
            showsEdges = !showsEdges;
            if (shown) Wireframe::Show(*shown, showsEdges);
        });
        OnClick(Btn_Sizes_Smaller, [this] { ChangeResolution(-120); });
        OnClick(Btn_Sizes_Larger, [this] { ChangeResolution(120); });
        OnClick(Btn_Sizes_Usual, [this] { ChangeResolution(0); });
        OnClick(Btn_Menu_OnButtonClick, LeaveTool);
    }

    void OnUpdate() override {
        if (!handle || !handle->isSuccess) return;
        // Runs from the request to the first update that finds it done, so the wait for that
        // update is part of the figure.
        const double seconds = GetWorld().unscaledTime - since;
        // The asset is asked for by the bundle's name without its ending: "Aren.ab" gives "Aren".
        // With no dot, the whole name is used.
        Show(handle->GetResource(name.substr(0, name.rfind('.'))));
        Say(name + (shown ? "" : ", which holds no figure,") + "\nhas come in " + std::to_string(std::lround(seconds * 1000)) + " ms.");
        // Empties the field, so that the next update does not report again and Load accepts a new
        // request.
        std::exchange(handle, nullptr)->Release();
    }

    // Others find all as it was.
    void OnRelease() override {
        // The address and the window's size reach beyond this scene, and a request still under way
        // has nobody left to wait for it.
        AssetBundleManager::Instance().OverrideBaseDownloadingURL.clear();
        if (handle) Global::resourceSystem().CancelRequest(handle);
        if (isResized) ChangeResolution(0);
    }

private:
    // What is being made just now need not be typed.
    void OfferWorkLists() {
        EBInfoManager lists;
        lists.load(JoinPath(ContentFolder(), "design"));
        // Both lists must grow together: the place chosen in names picks the bundle at the same
        // place. Place 0 is the default.
        std::vector<std::string> names{"デフォルト設定"}, bundles{"Aren.ab"};
        auto add = [&](const std::string& number, const std::string& title, const std::string& bundle) {
            names.push_back("[" + number + "][" + title + "]");
            bundles.push_back(bundle + ".ab");
        };
        for (const auto& one : lists.m_CharacterInfoList) add(one.number, one.name, one.data_name);
        for (const auto& one : lists.m_EnemyInfoList) add(one.number, one.dev_name, one.data_name);
        for (const auto& one : lists.m_StageInfoList) add(one.number, one.name, one.templateName);
        // With nothing but the default there is no choice to offer.
        GetElement(Img_Menu_WorkList).SetActive(names.size() > 1);
        auto* list = GetElement(Img_Menu_WorkList).GetComponent<Dropdown>();
        if (!list) return;
        list->options = std::move(names);
        list->SetValueSilently(0);
        // The bundles move into the listener, which is called long after this method's locals are
        // gone.
        list->onValueChanged.Add(this, [this, bundles = std::move(bundles)](int value) {
            if (auto* field = GetElement(Img_Menu_BundleName).GetComponent<InputField>()) field->SetText(bundles[size_t(value)]);
        });
    }

    void Say(const std::string& text) { GetElement(Txt_Menu_msg).SetText(text); }

    void Load() {
        const auto* field = GetElement(Img_Menu_BundleName).GetComponent<InputField>();
        // One load at a time: a second press while a handle is held does nothing.
        if (handle || !field) return;
        name = field->GetText();
        if (!Global::resourceSystem().isReady) return Say("The resources are not ready: begin at the title.");
        if (!AssetBundleManager::Instance().Exists(name)) return Say("There is no bundle " + name + ".");
        // Comes after the checks, so a refused load leaves the present figure standing, and before
        // the message, which Free would wipe.
        Free();
        Say("Loading …");
        since = GetWorld().unscaledTime;
        handle = Global::resourceSystem().Request(name);
    }

    void Show(const std::shared_ptr<Asset>& asset) {
        const auto* figure = dynamic_cast<const FigureAsset*>(asset.get());
        SceneObject* stand = GetObject(Node_uiToolBoot_Stand);
        // On these ways out no figure is added; OnUpdate judges by shown what to report.
        if (!figure || figure->figure->kind == "stage" || !stand) return;  // a stage is made for a battle's camera
        shown = &stand->AddChild("Figure");
        // Stands at the middle of the lower edge, scaled so that 2.4 units fill the stand: a
        // height of 1200 gives a scale of 500.
        shown->Place([height = stand->GetRect().height](Placement& place) {
            constexpr float Tallest = 2.4f;  // of a person, in units of figures
            place.anchorMin = place.anchorMax = {0.5f, 0};
            place.scale = Vector3{1, 1, 1} * (height / Tallest);
        });
        AddFigure(*shown, *figure->figure);
        shown->Add<Animator>(GetMotions(figure->figure->kind)).CrossFade("Stay", 0);
        Wireframe::Show(*shown, showsEdges);
    }

    void Free() {
        if (shown) shown->Destroy();
        Say("");
    }

    // By so many lines; 0: as it was. Never larger than that.
    void ChangeResolution(int value) {
        // Steps count from the present height, but the result is a share of the usual size, so the
        // proportions stay. From 1080 lines, -120 gives 960 / 1080, about 0.89 of both sides;
        // going up stops at 1.
        isResized = value != 0;
        World& world = Singleton<World>::Instance();
        const float height = value ? GetScreen(world).size.y + float(value) : usualSize.y;
        world.Service<WantedSize>().size = usualSize * std::min(height / usualSize.y, 1.f);
    }

    // Taken from the field when loading begins, so that typing meanwhile changes neither the asset
    // asked for nor the report.
    std::string name;
    std::shared_ptr<Handle> handle;
    double since = 0;
    Ref<SceneObject> shown;
    bool showsEdges = false, isResized = false;
    Vector2 usualSize;
};
SCENE_SCRIPT(ToolBootSceneScript);

}  // namespace Orvane
