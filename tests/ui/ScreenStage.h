// A screen made by hand, on a running client without its boot scene: for tests of what lies under screens.
#pragma once

#include "engine/TypeName.h"
#include "engine/ui/Stage.h"
#include "ui/animation/Tweens.h"
#include "ui/element/UIElementManager.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/UIEventController.h"

namespace Orvane {

// Members are made in the order they stand in, and later ones use earlier ones, so the order
// matters. Fingers go into `input`, a frame lets Pump run the managers, and what reaches the
// screen is noted in `said`, which Said hands out and empties.
struct ScreenStage {
    static constexpr uint32_t SceneId = 95;

    // Notes what it is told, and takes the events unless `ignores` is set.
    class Screen : public UISceneBase {
    public:
        std::string said;
        bool ignores = false;
        std::function<void(UIEvent&)> onEvent;

        // A note is the number of the event type, followed by # and the index if that is not
        // negative: type 2 with index 0 gives `2#0 `. When ignoring, `events` is not gone through,
        // so nothing is taken.
        void DeliverUIEvents(UIEventManagement events) override {
            if (ignores) {
                said += "offered ";
                return;
            }
            for (UIEvent& event : events) {
                said += std::to_string(uint32_t(event.eventType)) + (event.index < 0 ? " " : "#" + std::to_string(event.index) + " ");
                if (onEvent) onEvent(event);
            }
        }

    protected:
        void OnInitialize() override { said += "initialize "; }
        void OnUpdate() override { ++updates; }
        void OnRelease() override { said += "release "; }

    public:
        int updates = 0;
    };

    class Pump : public Component {
    protected:
        void Update() override {
            UIElementGlobalManager::Instance().Update();
            UIEventController::Instance().Update();
        }
        Orvane::Schedule WhenToRun() const override { return {.update = Order::Managers}; }
    };

    ManagerStore managers;
    World& world = managers.Get<World>();
    Input& input = GetInput(world);
    SceneObject& root = world.OpenScene("Screen").AddRoot("Root");
    SceneObject& canvas = root.AddChild("Canvas");
    UIElementDataContainer& container = root.Add<UIElementDataContainer>();
    std::shared_ptr<Screen> screen = std::make_shared<Screen>();

    ScreenStage() {
        world.GetLastingScene().AddRoot("Pump").Add<Pump>();
        EventSystemController::Instance();
        canvas.Add<Canvas>();
        container.sceneId = SceneId;
    }
    // Closing comes before the members go, while the screen and the managers still exist.
    ~ScreenStage() { world.Close(); }

    // An element of the screen; `path` begins below the canvas. Without a control, a plain node.
    template <class Control = EmptyGraphic>
    uint64_t Put(const std::string& path, Rect area) {
        // A path that is already there gets one more control, and `area` is not used then. Parents
        // have to be put first.
        SceneObject* object = canvas.Find(path);
        if (!object) {
            const size_t slash = path.rfind('/');
            SceneObject* parent = slash == std::string::npos ? &canvas : canvas.Find(path.substr(0, slash));
            object = &parent->AddChild(path.substr(slash + 1));
            object->Place([&](Placement& place) {
                place.hasRect = true;
                // Anchors and pivot in the corner make `area` count from the parent's corner.
                place.anchorMin = place.anchorMax = place.pivot = {0, 0};
                place.position = {area.x, area.y};
                place.sizeDelta = area.Size();
            });
            object->Add<EmptyGraphic>();
        }
        // A control whose name is not in the table, such as the default EmptyGraphic, becomes a
        // UINode and is not added.
        auto type = std::ranges::find(UIElement::TypeNames, ShortTypeName<Control>(), &UIElement::TypeName::name);
        const bool isNode = type == std::end(UIElement::TypeNames);
        if (!isNode) object->Add<Control>();
        // The number is the count of elements so far, so it goes up across types: a button put
        // after one node gets 1.
        const uint64_t id = UIElement::MakeId(SceneId, isNode ? UIElement::Type::UINode : type->type, uint32_t(container.data.size()));
        container.data.push_back({"Canvas/" + path, id});
        return id;
    }
    void AddTween(const std::string& path, const std::string& group, float seconds) {
        auto& tween = canvas.Find(path)->Add<TweenAlpha>();
        tween.tweenGroup = group;
        tween.duration = seconds;
    }

    void Open() {
        root.Attach(screen);
        Frame();
        // Forgets what opening the screen has noted.
        Said();
    }
    void Frame(float seconds = 0.016f) { world.Frame(seconds); }
    void Pass(float seconds) {
        // Goes in steps of at most 0.05: 0.12 becomes 0.05, 0.05 and 0.02. A remainder up to 0.001
        // is taken for rounding and left out.
        for (; seconds > 0.001f; seconds -= 0.05f) Frame(std::min(seconds, 0.05f));
    }
    std::string Tap(Vector2 position) {
        input.FingerDown(0, position);
        input.FingerUp(0, position);
        Frame();
        return Said();
    }
    std::string Said() { return std::exchange(screen->said, {}); }
    bool IsInputOn() const { return EventSystemController::Instance().Enabled(); }
};

}  // namespace Orvane
