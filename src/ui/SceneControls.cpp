/*
 * Turns scene files into trees of SceneObjects. ReadScenesFrom returns four functions that share
 * one cache of files; its build step runs SceneMaker, which places a node, builds its children,
 * adds components through the Controls and Properties maps, and then lets GroupMaker turn the
 * node's groups into tweens and changers. These travel up the tree as Parts until a node whose
 * group has the same name, and does not join one further up, collects them in its
 * UIGroupContainer. The order of these steps matters, since later ones search for what earlier
 * ones made.
 */
#include "ui/SceneControls.h"

#include "data/MessageManager.h"
#include "engine/Words.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"
#include "ui/Air.h"
#include "ui/SceneWords.h"
#include "ui/animation/Changers.h"
#include "ui/animation/TeleType.h"
#include "ui/animation/TweenParticle.h"
#include "ui/animation/TweenPosition.h"
#include "ui/animation/Tweens.h"
#include "ui/animation/UIGroupContainer.h"
#include "ui/atlas/SpriteAtlasScript.h"
#include "ui/basic/SafeArea.h"
#include "ui/element/UIElementData.h"
#include "ui/event/UISoundComponent.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/ChangeDirectionAdjust.h"
#include "ui/widgets/CustomButton.h"
#include "ui/widgets/Movie.h"
#include "ui/widgets/Swipe.h"

namespace Orvane {
namespace {

// Reads as far as the text looks like a number: "12px" gives 12, and text without a number gives
// 0.
float ToNumber(const std::string& value) { return std::strtof(value.c_str(), nullptr); }

// "none" draws nothing until the code shows something.
std::shared_ptr<const Sprite> GetSprite(const std::string& name) {
    if (name != "none") return GetPicture(name);
    // Made on first use and shared from then on by whoever asks for "none".
    static const auto nothing = [] {
        auto sprite = std::make_shared<Sprite>();
        sprite->name = "none";
        // 2 x 2 pixels of four bytes make the 16 bytes, all zero and so fully transparent.
        sprite->texture = std::make_shared<Texture>(2, 2, std::vector<uint8_t>(16));
        return sprite;
    }();
    return nothing;
}

// Controls.

// The first below it whose name begins so.
SceneObject* FindPart(const SceneObject& object, std::string_view start) {
    // Goes depth first: a match deep inside the first child wins over a second child that matches
    // directly. The object's own name is not tested.
    for (SceneObject* child : object.GetChildren()) {
        if (child->name.starts_with(start)) return child;
        if (SceneObject* found = FindPart(*child, start)) return found;
    }
    return nullptr;
}

// GetOrAdd matters for a top canvas, which has its Canvas from SceneMaker::Make before its
// controls run and would otherwise get a second one.
template <class T>
void Make(SceneObject& object, const SceneNode&) {
    object.GetOrAdd<T>();
}

template <class T>
void MakeToggle(SceneObject& object, const SceneNode&) {
    T& toggle = object.GetOrAdd<T>();
    // The children exist by now, since MakeNode builds them before the components of their parent.
    // Without a part whose name begins with Mark, the toggle keeps the mark it had.
    if (SceneObject* mark = FindPart(object, "Mark")) toggle.mark = mark->GetBelow<Graphic>();
}

void MakeImage(SceneObject& object, const SceneNode& node) {
    // AddComponents has already made the Image if the node names a picture, and that one is kept.
    // Otherwise a node without children takes the picture called like the node itself.
    if (object.Get<Image>()) return;
    Image& image = object.Add<Image>();
    if (node.children.empty()) image.sprite = GetPicture(node.name);
    else image.color.a = 0;  // it only holds others
}

void MakeSlider(SceneObject& object, const SceneNode&) {
    Slider& slider = object.GetOrAdd<Slider>();
    // The match is by beginning, so a part called FillArea that stands above Fill would be taken
    // instead. A missing part leaves a null pointer.
    slider.fill = FindPart(object, "Fill");
    slider.handle = FindPart(object, "Handle");
}

template <class T>
void MakeLine(SceneObject& object, const SceneNode& node) {
    T& group = object.GetOrAdd<T>();
    const SceneLayout& layout = node.layout;
    group.spacing = layout.gap;
    group.padding = {layout.pad, layout.pad, layout.pad, layout.pad};
    // Maps a flowEdge of -1, 0 or 1 to 0, 0.5 or 1, the alignment along the direction in which the
    // group flows. Across it the children are centred.
    const float edge = float(layout.flowEdge + 1) / 2;
    const bool isVertical = std::is_same_v<T, VerticalLayoutGroup>;
    group.align = isVertical ? LayoutAlign{0.5f, edge} : LayoutAlign{edge, 0.5f};
    (isVertical ? group.expandsHeight : group.expandsWidth) = layout.spreads;
}

void MakeGrid(SceneObject& object, const SceneNode& node) {
    GridLayoutGroup& group = object.GetOrAdd<GridLayoutGroup>();
    const SceneLayout& layout = node.layout;
    group.spacing = {layout.gap, layout.gap};
    group.padding = {layout.pad, layout.pad, layout.pad, layout.pad};
    // Only a node laid out as a grid fixes its number of columns; with another flow the constraint
    // of the group stays as it was.
    if (layout.flow == SceneLayout::Grid) {
        group.constraint = GridLayoutGroup::Constraint::Columns;
        group.constraintCount = layout.columns;
    }
    // The first child sets the cell size for the whole grid, and only if its width is given in
    // pixels. Its height is then taken as pixels too.
    if (!node.children.empty()) {
        const SceneLayout& cell = node.children[0].layout;
        if (cell.width.unit == SceneLayout::Length::Pixels) group.cellSize = {cell.width.value, cell.height.value};
    }
}

// A view: the first node below is the window, the first below that is what moves in it. A bar stands beside it.
void MakeScrollRect(SceneObject& object, const SceneNode&) {
    ScrollRect& scroll = object.GetOrAdd<ScrollRect>();
    if (!object.Get<Graphic>()) object.Add<EmptyGraphic>();  // between the rows too it can be moved
    for (SceneObject* child : object.GetChildren()) {
        // Bars are tested first, because a bar has a child too, its handle, and could otherwise be
        // taken for the window. The child's own `bar` property has already run, so its Scrollbar
        // can be found.
        if (Scrollbar* bar = child->Get<Scrollbar>()) {
            (bar->vertical ? scroll.verticalBar : scroll.horizontalBar) = bar;
        } else if (!scroll.viewport && !child->GetChildren().empty()) {
            scroll.viewport = child;
            scroll.content = child->GetChildren()[0];
            // Clips the content to the window, unless a Mask of its own does so already.
            if (!child->Get<Mask>()) child->GetOrAdd<RectMask>();
        }
    }
    if (!scroll.content) return;
    // The layout group of the content decides the direction: a HorizontalLayoutGroup scrolls
    // sideways, and anything else, a grid or no group at all, scrolls up and down. The two exclude
    // each other.
    scroll.horizontal = scroll.content->Get<HorizontalLayoutGroup>();
    scroll.vertical = !scroll.horizontal;
    // It grows with its content, away from where it begins.
    const Vector2 size = scroll.content->GetRect().Size();
    // For vertical scrolling the content is stretched to the window's width and hangs from its top
    // edge with its former height; sideways it hangs from the left edge with its former width. The
    // size was read beforehand, because new anchors change the rect that it is read from.
    scroll.content->Place([&](Placement& place) {
        place.position = {};
        if (scroll.vertical) {
            place.anchorMin = {0, 1};
            place.anchorMax = {1, 1};
            place.pivot = {0.5f, 1};
            place.sizeDelta = {0, size.y};
        } else {
            place.anchorMin = {0, 0};
            place.anchorMax = {0, 1};
            place.pivot = {0, 0.5f};
            place.sizeDelta = {size.x, 0};
        }
    });
    // Without a layout group there is no preferred size to fit, and a fitter that the content got
    // from its own `grows` property is left alone.
    if (!scroll.content->Get<LayoutGroup>() || scroll.content->Get<ContentSizeFitter>()) return;
    ContentSizeFitter& fitter = scroll.content->Add<ContentSizeFitter>();
    (scroll.vertical ? fitter.vertical : fitter.horizontal) = ContentSizeFitter::Fit::PreferredSize;
}

using MakeControl = void (*)(SceneObject&, const SceneNode&);

// AddComponents looks words up with at(), which throws for one that is missing. So a control that
// needs no component still has an entry here, with a function that does nothing.
const std::map<std::string_view, MakeControl> Controls = {
    {"Canvas", Make<Canvas>},
    {"CanvasGroup", Make<CanvasGroup>},
    {"Img", MakeImage},
    {"RImg", Make<RawImage>},
    {"Txt", Make<PlainText>},
    {"TxtLabel", Make<TextLabel>},
    {"Btn", Make<CustomButton>},
    {"Button", Make<Button>},
    {"Tog", MakeToggle<CustomToggle>},
    {"Toggle", MakeToggle<Toggle>},
    {"Sl", MakeSlider},
    {"ScrRect", MakeScrollRect},
    {"VLayout", MakeLine<VerticalLayoutGroup>},
    {"HLayout", MakeLine<HorizontalLayoutGroup>},
    {"GLayout", MakeGrid},
    {"AnimGrp", Make<UIGroupContainer>},
    {"EvTr", Make<EventTrigger>},
    {"Sprite", Make<SpriteRenderer>},
    {"Sw", Make<Swipe>},
    {"Node", [](SceneObject&, const SceneNode&) {}},
    {"SAtlas",
     [](SceneObject& object, const SceneNode& node) {
         MakeImage(object, node);
         object.Add<SpriteAtlasScript>();
     }},
    {"PD", [](SceneObject&, const SceneNode&) {}},      // its group `Play` is its timeline
    {"Tween", [](SceneObject&, const SceneNode&) {}},   // its groups are its tweens
    {"Change", [](SceneObject&, const SceneNode&) {}},
};

// Properties.

template <class T>
void With(SceneObject& object, const SceneNode& node, const std::function<void(T&)>& change) {
    // Properties run after the controls, so T is normally there. If it is not, the scene is still
    // built and only this property is dropped with a warning.
    if (T* found = object.Get<T>()) change(*found);
    else LogWarning(node.where + ": " + node.name + " has nothing that this property could change");
}

// Makes a setter for one member of TextGraphic. Value is deduced from the type of `convert`, which
// works only for a real function pointer; that is why the lambdas passed below carry a +, which
// turns them into one.
template <auto property, class Value>
auto SetText(Value (*convert)(const std::string&)) {
    return [convert](SceneObject& object, const SceneNode& node, const std::string& value) {
        With<TextGraphic>(object, node, [&](TextGraphic& text) { text.*property = convert(value); });
    };
}

bool IsYes(const std::string& value) { return value == "yes"; }

using SetProperty = std::function<void(SceneObject&, const SceneNode&, const std::string&)>;

// The value reaches each setter as text, and a setter converts it as it needs. Like Controls, this
// map is read with at(), so a property handled elsewhere, such as `safe`, still needs its entry.
const std::map<std::string_view, SetProperty> Properties = {
    {"size", SetText<&TextGraphic::size>(ToNumber)},
    {"align", SetText<&TextGraphic::align>(+[](const std::string& value) {
         return value == "left" ? Align::Left : value == "right" ? Align::Right : Align::Center;
     })},
    {"valign", SetText<&TextGraphic::verticalAlign>(+[](const std::string& value) {
         return value == "top" ? VerticalAlign::Top : value == "bottom" ? VerticalAlign::Bottom : VerticalAlign::Middle;
     })},
    {"outline", SetText<&TextGraphic::outline>(ToNumber)},
    {"font", SetText<&TextGraphic::font>(+[](const std::string& value) { return value; })},
    {"wraps", SetText<&TextGraphic::wraps>(IsYes)},
    {"types",
     [](SceneObject& object, const SceneNode&, const std::string& value) {
         TeleType& typewriter = object.GetOrAdd<TeleType>();
         typewriter.visibleStartCharacterIndex = int(ToNumber(value));
         typewriter.waitTime = 0.3f;
         typewriter.isLoop = true;
     }},
    {"shrinks", SetText<&TextGraphic::fits>(IsYes)},
    {"color",
     [](SceneObject& object, const SceneNode& node, const std::string& value) {
         // Drops the leading sign, so "#ff8800" reaches ToColor as "ff8800". The value must not be
         // empty, since substr(1) throws then.
         With<Graphic>(object, node, [&](Graphic& graphic) { graphic.color = ToColor(std::string_view(value).substr(1)); });
     }},
    {"style",
     [](SceneObject& object, const SceneNode& node, const std::string& value) {
         With<Graphic>(object, node, [&](Graphic& graphic) {
             // A new Look replaces the old one instead of renaming it, so that other graphics
             // which share the old one keep theirs.
             graphic.look = std::make_shared<Look>();
             graphic.look->name = value;
         });
     }},
    {"touch",
     [](SceneObject& object, const SceneNode& node, const std::string& value) {
         With<Graphic>(object, node, [&](Graphic& graphic) { graphic.catchesTouches = IsYes(value); });
     }},
    {"fills",
     [](SceneObject& object, const SceneNode& node, const std::string& value) {
         With<Image>(object, node, [&](Image& image) {
             image.type = Image::Type::Filled;
             // "up" fills vertically from the start and "down" vertically from the end, "left"
             // horizontally from the end. Any other word, such as "right", fills horizontally from
             // the start.
             image.fill = value == "around"                  ? Image::Fill::Radial
                          : value == "up" || value == "down" ? Image::Fill::Vertical
                                                             : Image::Fill::Horizontal;
             image.fillFromEnd = value == "left" || value == "down";
         });
     }},
    {"atlas",
     [](SceneObject& object, const SceneNode& node, const std::string& value) {
         With<SpriteAtlasScript>(object, node, [&](SpriteAtlasScript& script) { script.atlasNames.push_back(value); });
     }},
    {"keeps", [](SceneObject& object, const SceneNode& node,
                 const std::string&) { With<Image>(object, node, [](Image& image) { image.keepsAspect = true; }); }},
    {"air", [](SceneObject& object, const SceneNode&, const std::string& value) { FillWithAir(object, value); }},
    {"movie", [](SceneObject& object, const SceneNode&, const std::string& value) { object.GetOrAdd<Movie>().path = value; }},
    {"mask",
     [](SceneObject& object, const SceneNode&, const std::string& value) {
         // Apart from "rect", which clips by rectangle, a value gives a Mask; only "shape" also
         // shows the graphic that does the masking.
         if (value == "rect") object.GetOrAdd<RectMask>();
         else object.GetOrAdd<Mask>().showsGraphic = value == "shape";
     }},
    {"veils", [](SceneObject& object, const SceneNode&, const std::string&) { object.GetOrAdd<Veil>(); }},
    {"narrow", [](SceneObject& object, const SceneNode&,
                  const std::string& value) { object.GetOrAdd<ChangeDirectionAdjust>().slideSize = ToNumber(value); }},
    {"safe", [](SceneObject&, const SceneNode&, const std::string&) {}},  // see AddPanel
    {"order", [](SceneObject& object, const SceneNode& node,
                 const std::string& value) { With<Canvas>(object, node, [&](Canvas& canvas) { canvas.order = int(ToNumber(value)); }); }},
    {"grows",
     [](SceneObject& object, const SceneNode&, const std::string& value) {
         ContentSizeFitter& fitter = object.GetOrAdd<ContentSizeFitter>();
         // The two tests exclude instead of select: "width" fits the width alone, "height" the
         // height alone, and any other value fits both.
         if (value != "width") fitter.vertical = ContentSizeFitter::Fit::PreferredSize;
         if (value != "height") fitter.horizontal = ContentSizeFitter::Fit::PreferredSize;
     }},
    {"hold",
     [](SceneObject& object, const SceneNode& node, const std::string& value) {
         With<CustomButton>(object, node, [&](CustomButton& button) {
             button.longPressStatus = value == "once" ? CustomButton::LongPress::Oneshot : CustomButton::LongPress::Keep;
         });
     }},
    {"sound",
     [](SceneObject& object, const SceneNode&, const std::string& value) {
         const SOUNDCUE* cue = Accessor::SoundCue.TryGetCueData(value);
         // A cue that the table does not know adds no component, and no warning is logged here.
         if (!cue) return;
         using enum UISoundComponent::PlayTarget;
         UISoundComponent& sound = object.Add<UISoundComponent>();
         // `using enum` brings in enumerators called like the component types, so Get needs the
         // word `class` to mean the type. A Toggle is preferred to an EventTrigger, and without
         // either the sound belongs to a button.
         sound.playTarget = object.Get<class Toggle>() ? Toggle : object.Get<class EventTrigger>() ? EventTrigger : Button;
         sound.soundCueSheetUid = cue->cueSheet;
         sound.soundCueUid = cue->uid;
     }},
    {"picks",
     [](SceneObject& object, const SceneNode&, const std::string& value) {
         ToggleGroup& group = object.GetOrAdd<ToggleGroup>();
         group.allowsNone = value == "most";
         // Reaches the toggles further down, which exist already because the children were built
         // first. Only "most" lets the group have none switched on.
         object.ForEach<Toggle>([&](Toggle& toggle) { toggle.group = &group; });
     }},
    {"bar",
     [](SceneObject& object, const SceneNode&, const std::string& value) {
         Scrollbar& bar = object.GetOrAdd<Scrollbar>();
         bar.vertical = value == "vertical";
         bar.handle = FindPart(object, "Handle");
     }},
    {"opens",
     [](SceneObject& object, const SceneNode&, const std::string&) {
         Dropdown& dropdown = object.GetOrAdd<Dropdown>();
         if (SceneObject* label = FindPart(object, "Label")) dropdown.caption = label->Get<TextGraphic>();
         dropdown.list = FindPart(object, "List");
     }},
    {"input",
     [](SceneObject& object, const SceneNode&, const std::string& value) {
         InputField& field = object.GetOrAdd<InputField>();
         field.password = value == "password";
         field.multiLine = value == "lines";
         if (value == "digits") field.content = InputField::Content::Digits;
         if (value == "letters") field.content = InputField::Content::Alphanumeric;
         // If the node has both a picture and a text, AddComponents has put that text on a child
         // called Text, and this finds it.
         if (SceneObject* text = FindPart(object, "Text")) field.textGraphic = text->Get<TextGraphic>();
         if (SceneObject* placeholder = FindPart(object, "Placeholder")) field.placeholder = placeholder->Get<TextGraphic>();
     }},
};

// Animation groups.

// An effect moves between how a node rests and another pose.
struct Effect {
    // Come plays from the other pose to rest, Go from rest to the other pose, Hop goes there and
    // returns, and Wait swings to and fro between the two. Move turns the course into start, end
    // and easing.
    enum Course { Come, Go, Hop, Wait } course = Come;
    // 1 for alpha and scale, and zero for move, mean that the effect leaves that property alone;
    // AddEffect then makes no tween for it.
    float alpha = 1, scale = 1;
    Vector2 move{};       // in units, or in the node's own lengths
    bool byLength = false;
    float seconds = 0.25f;
};

// What an entry leaves out keeps its default, so "fade" is a Come of 0.25 seconds. In "breathe", a
// figure of 600 grows by 600 x 0.012 = 7.2; if it scales about its middle, 3.6 of that goes below,
// which the move of 3.6 makes up for.
const std::map<std::string_view, Effect> Effects = {
    {"fade", {.alpha = 0}},
    {"rise", {.alpha = 0, .move = {0, -60}}},
    {"fall", {.alpha = 0, .move = {0, 60}}},
    {"fromleft", {.alpha = 0, .move = {-1, 0}, .byLength = true}},
    {"fromright", {.alpha = 0, .move = {1, 0}, .byLength = true}},
    {"pop", {.alpha = 0, .scale = 0.8f}},
    {"stamp", {.alpha = 0, .scale = 1.8f, .seconds = 0.2f}},
    {"front", {.scale = 0.9f, .move = {0, 64}}},
    {"vanish", {.course = Effect::Go, .alpha = 0, .seconds = 0.2f}},
    {"sink", {.course = Effect::Go, .alpha = 0, .move = {0, -60}, .seconds = 0.2f}},
    {"lift", {.course = Effect::Go, .alpha = 0, .move = {0, 60}, .seconds = 0.2f}},
    {"toleft", {.course = Effect::Go, .alpha = 0, .move = {-1, 0}, .byLength = true, .seconds = 0.2f}},
    {"toright", {.course = Effect::Go, .alpha = 0, .move = {1, 0}, .byLength = true, .seconds = 0.2f}},
    {"shrink", {.course = Effect::Go, .alpha = 0, .scale = 0.8f, .seconds = 0.2f}},
    {"grow", {.course = Effect::Go, .scale = 1.4f, .seconds = 0.4f}},
    {"behind", {.course = Effect::Go, .scale = 0.9f, .move = {0, 64}}},  // another that comes to the front
    {"aside", {.course = Effect::Go, .move = {270, 0}, .seconds = 0.35f}},  // to the middle, from where others had room beside it
    {"back", {.move = {270, 0}, .seconds = 0.35f}},
    {"settle", {.scale = 1.4f, .seconds = 0.4f}},
    {"press", {.course = Effect::Go, .scale = 0.94f, .seconds = 0.06f}},
    {"release", {.scale = 0.94f, .seconds = 0.1f}},
    {"flash", {.scale = 1.08f, .seconds = 0.12f}},
    {"hop", {.course = Effect::Hop, .move = {0, 46}, .seconds = 0.4f}},
    {"dim", {.course = Effect::Go, .alpha = 0.5f, .seconds = 0}},
    {"undim", {.alpha = 0.5f, .seconds = 0}},
    {"pulse", {.course = Effect::Wait, .scale = 1.06f, .seconds = 0.8f}},
    {"blink", {.course = Effect::Wait, .alpha = 0.3f, .seconds = 0.8f}},
    {"bob", {.course = Effect::Wait, .move = {0, 10}, .seconds = 0.8f}},
    {"breathe", {.course = Effect::Wait, .scale = 1.012f, .move = {0, 3.6f}, .seconds = 1.6f}},  // whoever stands 600 high keeps their feet
};

// What a group does that only says how long it takes.
std::string_view GetDefaultEffect(std::string_view group) {
    // Compared with the beginning of the name, and the first fit wins: "Offer" would vanish
    // because of "Off". "FadeOut" has its own entry, since it neither begins with "Out" nor has an
    // underscore for the search below.
    static constexpr std::pair<std::string_view, std::string_view> starts[] = {
        {"Press", "press"},  {"Release", "release"}, {"Decide", "flash"}, {"Push", "flash"}, {"Wait", "pulse"},     {"Loop", "pulse"},
        {"Always", "pulse"}, {"Disabled", "dim"},    {"Out", "vanish"},   {"Off", "vanish"}, {"FadeOut", "vanish"}, {"Hide", "vanish"}};
    for (const auto& [start, effect] : starts)
        if (group.starts_with(start)) return effect;
    // "Menu_Out" vanishes because of the ending, which may stand anywhere in the name; a plain
    // "In" comes with a fade.
    return group.find("_Out") != group.npos || group.find("_out") != group.npos || group.find("_Off") != group.npos ? "vanish" : "fade";
}

// Tweens and changers that still look for the node whose group they play with.
struct Part {
    // AddTween sets the tween and AddPicture the changer, so one of the two stays empty. AddGroups
    // tells them apart by testing the tween.
    std::string group;
    Ref<UITweener> tween;
    Ref<UIChanger> changer;
};

// Turns the groups of one node into components on its object. AddGroups makes one for each node
// and calls Add group by group. It keeps references to the node and to the caller's list of parts,
// and so must not outlive them.
class GroupMaker {
public:
    // Adds what it makes to `parts`.
    GroupMaker(SceneObject& object, const SceneNode& node, std::vector<Part>& parts) : object(object), node(node), parts(parts) {
        // Goes through every group before the first Add, so that a group which comes knows what a
        // leaving one changes, even if that one is listed later.
        for (const SceneGroup& group : node.groups) {
            if (group.name == "Disabled") continue;  // stays so, also when the press that led there has been answered
            for (const SceneEffect& effect : group.effects)
                if (const Effect* known = Find(group, effect); known && known->course == Effect::Go) leaving.Add(*known);
        }
    }

    void Add(const SceneGroup& group) {
        // Parts of the nodes below and of earlier groups lie before this index. The sort at the
        // end starts here, so it reorders only what this group adds.
        const size_t before = parts.size();
        Changes changed;
        bool comes = false;
        for (const SceneEffect& effect : group.effects) {
            if (effect.word == "shows") {
                AddPicture(group, effect);
            } else if (effect.word == "spin") {
                // One full turn takes 4 seconds unless the effect gives a time. Its end pose looks
                // like its start, so the loop shows no jump.
                Tween<TweenRotation>(group, effect, {}, {0, 0, -360}, GetSeconds(effect, 4)).style = TweenSettings::Style::Loop;
            } else if (effect.word == "height") {
                HoldEdge();
                // With one group at height 300 and another at 80, the first runs from 80 to 300
                // and the second from 300 to 80.
                Tween<TweenHeight>(group, effect, GetOtherHeight(ToNumber(effect.value)), ToNumber(effect.value), GetSeconds(effect, 0.2f));
            } else if (effect.word == "draws") {
                Tween<TweenFill>(group, effect, 0, 1, GetSeconds(effect, 0.8f));
            } else if (effect.word == "flies") {
                AddTween<TweenParticle>(group, effect, GetSeconds(effect, 1));
            } else if (const Effect* known = Find(group, effect)) {
                AddEffect(group, effect, *known);
                changed.Add(*known);
                // One effect that comes is enough to make the whole group one that comes.
                comes |= known->course == Effect::Come;
            }
        }
        const bool answersPress = group.name == "Release" || group.name == "Decide";  // also of what leaves, and is to stay away
        if (comes && !answersPress) ComeToRest(group, changed);
        // What begins first shows its first pose last.
        std::stable_sort(parts.begin() + std::ptrdiff_t(before), parts.end(),
                         [](const Part& a, const Part& b) { return (a.tween ? a.tween->delay : 0) > (b.tween ? b.tween->delay : 0); });
    }

private:
    struct Changes {
        bool alpha = false, scale = false, move = false;
        // Uses the same tests as AddEffect, so a flag is set exactly when that effect gets a tween
        // for the property.
        void Add(const Effect& effect) { alpha |= effect.alpha != 1, scale |= effect.scale != 1, move |= effect.move != Vector2{}; }
    };

    // An effect without a word gets the default for the name of its group. Null means that the
    // word is not in Effects; the constructor skips such words, and Add has handled the special
    // ones before it asks.
    static const Effect* Find(const SceneGroup& group, const SceneEffect& effect) {
        auto found = Effects.find(effect.word.empty() ? GetDefaultEffect(group.name) : std::string_view(effect.word));
        return found == Effects.end() ? nullptr : &found->second;
    }
    // A negative time means that none was given; an explicit 0 is kept and plays at once.
    static float GetSeconds(const SceneEffect& effect, float otherwise) { return effect.seconds < 0 ? otherwise : effect.seconds; }

    // It grows away from the edge that it hangs on.
    void HoldEdge() {
        // Moves the pivot onto the anchor and shifts the position by as much, so nothing is seen
        // to move. With anchor 1, pivot 0.5 and height 100 the position rises by 50 and the pivot
        // becomes 1. A second call changes nothing, and a node stretched in height is left alone.
        object.Place([height = object.GetRect().height](Placement& place) {
            if (place.anchorMin.y != place.anchorMax.y) return;
            place.position.y += (place.anchorMin.y - place.pivot.y) * height;
            place.pivot.y = place.anchorMin.y;
        });
    }

    // That which another group gives it, else its own.
    float GetOtherHeight(float height) const {
        // The first height that differs is taken, so with three heights a group may start from one
        // that was not shown just before. If no other is given, the height that the object has now
        // is used.
        for (const SceneGroup& group : node.groups)
            for (const SceneEffect& effect : group.effects)
                if (effect.word == "height" && ToNumber(effect.value) != height) return ToNumber(effect.value);
        return object.GetRect().height;
    }

    void AddPicture(const SceneGroup& group, const SceneEffect& effect) {
        // A picture that does not exist adds no changer, so the sprite stays as it is in this
        // group.
        if (!HasPicture(effect.value)) return;
        ChangeSprite& changer = object.Add<ChangeSprite>();
        changer.changeGroup = group.name;
        changer.to = GetPicture(effect.value);
        parts.push_back({group.name, {}, &changer});
    }

    void AddEffect(const SceneGroup& group, const SceneEffect& effect, const Effect& known) {
        const Vector3 rest = object.GetLocalPosition(), whole(1, 1, 1);
        // A length is the node's own size plus 40: "fromleft" on a node 200 wide starts 240 to the
        // left of where it rests.
        const Vector2 move = known.byLength ? known.move * (object.GetRect().Size() + Vector2{40, 40}) : known.move;
        if (known.alpha != 1) Move<TweenAlpha>(group, effect, known, known.alpha, 1);
        if (known.scale != 1) Move<TweenScale>(group, effect, known, Vector3(known.scale, known.scale, 1), whole);
        if (known.move != Vector2{}) Move<TweenPosition>(group, effect, known, rest + Vector3(move), rest);
    }

    // What comes stands as it rests, however it went.
    void ComeToRest(const SceneGroup& group, const Changes& changed) {
        static const SceneEffect atOnce;
        const Vector3 rest = object.GetLocalPosition(), whole(1, 1, 1);
        // If one group sinks, changing alpha and position, and another pops, changing alpha and
        // scale, only the position would stay displaced. The second then gets a tween of zero
        // seconds that sets it back to rest.
        if (leaving.alpha && !changed.alpha) Tween<TweenAlpha>(group, atOnce, 1, 1, 0);
        if (leaving.scale && !changed.scale) Tween<TweenScale>(group, atOnce, whole, whole, 0);
        if (leaving.move && !changed.move) Tween<TweenPosition>(group, atOnce, rest, rest, 0);
    }

    template <class T>
    T& AddTween(const SceneGroup& group, const SceneEffect& effect, float seconds) {
        // Add and not GetOrAdd: an object carries a tween of the same type for each group that
        // moves the property.
        T& tween = object.Add<T>();
        tween.tweenGroup = group.name;
        tween.duration = seconds;
        tween.delay = effect.delay;
        parts.push_back({group.name, &tween, {}});
        return tween;
    }

    template <class T>
    T& Tween(const SceneGroup& group, const SceneEffect& effect, typename T::Value from, typename T::Value to, float seconds) {
        if constexpr (std::is_same_v<T, TweenAlpha>) {  // one without a group would lose the strength of its own colour
            const Graphic* picture = object.Get<Graphic>();
            // Only an opaque picture without children is faded by its own colour. A node with
            // children, without a picture or with a translucent one gets a CanvasGroup.
            if (!node.children.empty() || !picture || picture->color.a < 1) object.GetOrAdd<CanvasGroup>();
        }
        T& tween = AddTween<T>(group, effect, seconds);
        tween.from = from;
        tween.to = to;
        return tween;
    }

    template <class T>
    void Move(const SceneGroup& group, const SceneEffect& effect, const Effect& known, typename T::Value away, typename T::Value rest) {
        const bool comes = known.course == Effect::Come;
        // What comes runs from the other pose to rest; the others start at rest. A time written in
        // the scene overrides the one from Effects.
        T& tween = Tween<T>(group, effect, comes ? away : rest, comes ? rest : away, GetSeconds(effect, known.seconds));
        tween.method = comes                        ? TweenSettings::Method::EaseOut
                       : known.course == Effect::Go ? TweenSettings::Method::EaseIn
                                                    : TweenSettings::Method::EaseInOut;
        if (known.course == Effect::Wait) tween.style = TweenSettings::Style::PingPong;
        // Only a hop goes on from here; its easing is replaced below.
        if (known.course != Effect::Hop) return;
        // The curve climbs to 1 at half time and falls back to 0, so the tween ends where it
        // began. The slopes 4, 0 and -4 give the arc of a throw: "hop" is 46 up after 0.2 of its
        // 0.4 seconds.
        static const auto thereAndBack = std::make_shared<const Curve>(Curve{{{0, 0, 0, 4}, {0.5f, 1, 0, 0}, {1, 0, -4, 0}}});
        // Linear, so that the curve alone shapes the motion.
        tween.method = TweenSettings::Method::Linear;
        tween.animationCurve = thereAndBack;
    }

    // For a canvas with a panel this is the panel and not the canvas, as AddGroups passes the
    // object that moves.
    SceneObject& object;
    const SceneNode& node;
    std::vector<Part>& parts;
    Changes leaving;  // what its groups change that let it go
};

// Builds one scene. Its container gathers the ids of the elements while MakeNode walks the tree,
// so a SceneMaker is made for one scene and used once.
class SceneMaker {
public:
    explicit SceneMaker(uint32_t sceneId) { container->sceneId = sceneId; }

    void Make(const SceneNode& root, SceneObject& object) {
        for (const SceneNode& canvas : root.children) {
            SceneObject& child = object.AddChild(canvas.name);
            // Added before MakeNode, which recognizes a canvas by this component when it decides
            // whether a panel is needed.
            child.Add<Canvas>();
            // The parts that come back are dropped: at the top there is no group left that could
            // play them.
            MakeNode(canvas, child, canvas.name);
        }
        object.Attach(container);
    }

private:
    // A canvas always fills the screen. What moves in its place, and keeps clear of notches, is a panel that
    // holds all that stands below it.
    SceneObject& AddPanel(const SceneNode& canvas, SceneObject& object) {
        SceneObject& panel = object.AddChild("Panel");
        // Stretches the panel over the whole canvas, so placements below it come out as they would
        // without it.
        panel.Place([](Placement& place) { place.anchorMin = {0, 0}, place.anchorMax = {1, 1}; });
        if (canvas.FindProperty("safe")) panel.Add<SafeArea>();
        return panel;
    }

    // Answers with what plays along with groups further up.
    std::vector<Part> MakeNode(const SceneNode& node, SceneObject& object, std::string path) {
        // First of all, because the nodes below measure themselves against this one, and the
        // effects take position and size as the pose at rest.
        object.Place([&](Placement& place) { place = node.placement; });
        std::vector<Part> parts;
        for (const SceneElement& element : node.elements)
            container->data.push_back(
                {path, UIElement::MakeId(container->sceneId, UIElement::Type(element.type), uint32_t(element.number))});
        SceneObject* moved = &object;
        // The controls have not run yet, so a node that gets its Canvas from a control does not
        // count here; the canvases made in Make do.
        if (object.Get<Canvas>() && (!node.groups.empty() || node.FindProperty("safe"))) {
            moved = &AddPanel(node, object);
            // From here on the path names the panel too, so the elements below are listed as
            // "Canvas/Panel/Button", while those of the canvas itself were listed without it.
            path += "/" + moved->name;
        }
        for (const SceneNode& below : node.children) {
            auto more = MakeNode(below, moved->AddChild(below.name), path + "/" + below.name);
            // Only what no group below has collected comes back, that is, parts of groups that
            // join.
            parts.insert(parts.end(), more.begin(), more.end());
        }
        // The components come after the children, because toggles, sliders and scroll views search
        // them for their parts. The groups come after the components, because an alpha tween looks
        // for the Graphic.
        AddComponents(node, object);
        AddGroups(node, object, *moved, parts);
        if (node.hidden) object.SetActive(false);
        return parts;
    }

    void AddComponents(const SceneNode& node, SceneObject& object) {
        // Before the controls, so that MakeImage finds this Image and leaves it alone.
        if (!node.picture.empty()) object.Add<Image>().sprite = GetSprite(node.picture);
        if (node.text || node.message) {
            // An object shows one thing: the text of a picture stands on it.
            SceneObject& place = node.picture.empty() ? object : object.AddChild("Text");
            if (&place != &object) place.Place([](Placement& whole) { whole.anchorMin = {0, 0}, whole.anchorMax = {1, 1}; });
            // The Txt control asks with GetOrAdd later, so without a picture it finds this
            // PlainText and adds no second one.
            TextGraphic* text = node.HasControl("Txt") ? static_cast<TextGraphic*>(&place.Add<PlainText>()) : &place.Add<TextLabel>();
            text->catchesTouches = false;
            // A message number wins over a text written in the scene if a node has both.
            text->SetText(node.message ? MessageManager::GetMessage(int(node.message)) : *node.text);
        }
        for (const SceneElement& element : node.elements) Controls.at(element.control)(object, node);
        // Covers a text that was made by a control. It has to stand before the test for touches,
        // which may switch them on again for a text that is itself pressed.
        if (TextGraphic* text = object.Get<TextGraphic>()) text->catchesTouches = false;
        // What is pressed needs a surface.
        bool takesTouches = false;
        // PointerHandler is asked for through dynamic_cast, so whatever component derives from it
        // counts, without a list of types to keep here.
        for (const auto& component : object.GetComponents()) takesTouches |= dynamic_cast<PointerHandler*>(component.get()) != nullptr;
        if (takesTouches) {
            if (Graphic* graphic = object.Get<Graphic>()) graphic->catchesTouches = true;
            else object.Add<EmptyGraphic>();
        }
        // Last, so that properties find what the controls have made and `touch` can overrule what
        // was just decided about touches.
        for (const auto& [word, value] : node.properties) Properties.at(word)(object, node, value);
    }

    void AddGroups(const SceneNode& node, SceneObject& object, SceneObject& moved, std::vector<Part>& parts) {
        GroupMaker maker(moved, node, parts);
        // `parts` holds what came from the nodes below as well as what maker.Add appends, so a
        // group also collects joining parts from further down.
        for (const SceneGroup& group : node.groups) {
            maker.Add(group);
            if (group.name == "Always") {
                // These run from the start and need nobody to play them, so their tweens are
                // switched on here and the parts taken out before a container could list them.
                for (const Part& part : parts)
                    if (part.tween && part.group == group.name) part.tween->SetEnabled(true);
                std::erase_if(parts, [&](const Part& part) { return part.group == group.name; });
                continue;
            }
            // The parts stay in the list, and MakeNode hands them up. If a button's "In" joins,
            // the "In" of the window above it plays both.
            if (group.joins) continue;
            UIGroupContainer::Group own{group.name, {}, {}};
            for (const Part& part : parts) {
                if (part.group != group.name) continue;
                if (part.tween) own.tweeners.push_back(part.tween);
                else own.changers.push_back(part.changer);
            }
            // Taken out once they are collected, so that a group of the same name further up does
            // not play them a second time.
            std::erase_if(parts, [&](const Part& part) { return part.group == group.name; });
            // The container stands on the node's own object even when the tweens are on its panel.
            object.GetOrAdd<UIGroupContainer>().groups.push_back(std::move(own));
        }
    }

    // Shared, as Make attaches it to the root object, where it outlives the SceneMaker.
    std::shared_ptr<UIElementDataContainer> container = std::make_shared<UIElementDataContainer>();
};

// What is seen from the start.
void ListPictures(const SceneNode& node, std::vector<std::shared_ptr<const Sprite>>& pictures) {
    // Leaves out the whole branch below a hidden node, so its pictures are not waited for.
    if (node.hidden) return;
    if (!node.picture.empty()) pictures.push_back(GetSprite(node.picture));
    for (const SceneNode& below : node.children) ListPictures(below, pictures);
}

}  // namespace

SceneSource ReadScenesFrom(const std::string& contentFolder, SceneScripted scripted) {
    return ReadScenesFrom(ReadTextsIn(contentFolder + "/scenes"), ReadTextsIn(contentFolder + "/fragments"), scripted);
}

// The four functions returned hold the same Files, which lives as long as one of them does.
SceneSource ReadScenesFrom(SceneTexts scenes, SceneTexts fragments, SceneScripted scripted) {
    struct Files {
        SceneTexts shipped, fragments;
        std::map<std::string, std::string> added{};
        std::map<std::string, SceneFile, std::less<>> read{};
        std::map<std::string, std::vector<std::shared_ptr<const Sprite>>> coming{};  // what will be seen first

        std::optional<std::string> Find(const std::string& name) const {
            // An added text hides a shipped one of the same name.
            auto found = added.find(name);
            return found != added.end() ? std::optional(found->second) : shipped(name);
        }
        const SceneFile& Read(const std::string& name) {
            auto found = read.find(name);
            if (found == read.end()) {
                auto find = [&](const std::string& scene) { return Find(scene); };
                // Parsed on first use and then kept. The text is read before the entry is made, so
                // a read that throws leaves nothing in the cache. References into a std::map
                // survive later insertions, but not the erase in `add`.
                found = read.emplace(name, ReadSceneFile(name, GetSceneWords(), find, fragments)).first;
            }
            return found->second;
        }
    };
    auto files = std::make_shared<Files>(Files{std::move(scenes), std::move(fragments)});
    // What has been read is known to exist, which saves fetching its text again.
    auto has = [files](std::string_view name) { return files->read.contains(name) || files->Find(std::string(name)); };
    auto build = [files, scripted](Scene& scene) {
        const SceneFile& file = files->Read(scene.GetName());
        SceneObject& root = scene.AddRoot(file.root.name);
        SceneMaker(file.id).Make(file.root, root);
        // Only after the objects are built, whose images now hold their sprites themselves;
        // dropped earlier, a picture just loaded could be lost again.
        files->coming.erase(scene.GetName());
        if (scripted == SceneScripted::No) return;
        // Not every scene has to have a script; without one the tree stands alone. It is attached
        // last and so finds the tree complete.
        if (auto script = SceneScripts::Create(scene.GetName())) root.Attach(std::move(script));
    };
    auto add = [files](const std::string& name, std::string text) {
        files->added[name] = std::move(text);
        // Forgets the parsed form, so the next read uses the new text. Scenes that are already
        // built stay as they are.
        files->read.erase(name);
    };
    auto isReady = [files](const std::string& name) {
        std::erase_if(files->coming, [&](const auto& one) { return one.first != name; });  // one that was given up
        // Only the first call for a scene gathers its pictures; later calls find the entry and
        // just ask the textures again. An empty list counts as ready, so a scene without pictures
        // does not wait.
        auto [coming, isNew] = files->coming.try_emplace(name);
        if (isNew) Guarded("A scene's pictures", [&] { ListPictures(files->Read(name).root, coming->second); });
        return std::ranges::all_of(coming->second, [](const auto& sprite) { return sprite->texture->IsReady(); });
    };
    return {has, build, add, isReady};
}

}  // namespace Orvane
