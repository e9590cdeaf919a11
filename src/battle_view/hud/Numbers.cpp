/*
 * Puts the passing texts of a battle on the screen: numbers of blows and healing, messages, the
 * total damage and the name of a skill. Numbers and messages live in fixed arrays whose slots are
 * used in turn and match UI copies of the same index; their Update methods keep them with their
 * actors as actors and camera move. Each showing gets a new run number, which its animation
 * callbacks compare, so that the end of an old showing cannot hide the one that took its place.
 */
#include "battle_view/hud/Numbers.h"
#include "battle/actors/Character.h"

#include "assets/BattleResources.h"
#include "battle/Progress.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/FontManager.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/hud/CharacterPanel.h"
#include "core/Global.h"
#include "data/Character.h"
#include "data/CharacterResourceCache.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
#include "scenes/BattleUI.h"
#include "tables/Text.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {

// Words stand below the names of skills.
constexpr Margins NumberMargins{0.05f, 0.05f, 0.2f, 0.2f}, MessageMargins{0.075f, 0.075f, 0.335f, 0.2f};

// Null without a battle direction or a character. Callers that need the actor then show nothing.
BattleActor* GetActor(const Character* character) {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && character ? direction->GetActorFromCharacter(character) : nullptr;
}

// Also of somebody who is out of sight.
Vector3 Project(Vector3 worldPosition) {
    const Camera* camera = GetMapCamera();
    return camera ? camera->Project(worldPosition) : Vector3();
}

Vector3 ProjectGround(const BattleActor& actor) {
    // The height is dropped, so a number does not bob up and down with an actor that leaps.
    const Vector3 position = actor.GetSceneObject()->GetPosition();
    return Project({position.x, 0, position.z});
}

}  // namespace

// --- Numbers

DamageVisualizer::DamageVisualizer(BattleUISceneScript& screen) : screen(screen) {
    // The copies are made ahead and hidden, so a blow only has to fill one in.
    for (int i = 0; i < DamageNum; ++i) screen.DuplicateObject(AnimGrp_Numbers_Number, i).SetActive(false);
}

void DamageVisualizer::ShowDamage(const DamageParameter& parameter) {
    BattleActor* actor = GetActor(parameter.target);
    // Leaves before a slot is taken, so a target without an actor pushes out no number.
    if (!actor) return;
    // The last slot is followed by slot 0, so when all are in use, the longest standing number
    // gives way.
    const int index = std::exchange(nextIndex, (nextIndex + 1) % DamageNum);
    Damage& damage = damages[size_t(index)];
    const UIElementObject root = Get(AnimGrp_Numbers_Number, index);
    StopAtOnce(root);
    // The run number must survive the reset below. Back at 0 it could match the callback of an
    // earlier number in this slot.
    const int run = damage.run + 1;
    damage = {};
    damage.actor = actor;
    damage.run = run;
    current = index;

    // Exactly one of the two is active. GetReach relies on that to know which text to measure.
    Get(TxtLabel_Digits_Number, index).SetActive(!parameter.isMiss);
    Get(TxtLabel_Digits_Miss, index).SetActive(parameter.isMiss);
    Get(TxtLabel_Number_Repeat, index).SetActive(false);
    Get(AnimGrp_Number_Critical, index).SetActive(parameter.isCritical);
    if (!parameter.isMiss) Get(TxtLabel_Digits_Number, index).SetNumberToText(parameter.amount);
    TextGraphic* digits = Get(TxtLabel_Digits_Number, index).GetText();
    const FontMaterial* font = Global::fontManager().GetFontMaterial(parameter.isHeal ? FONT::DamageGreen : FONT::DamageWhite);
    if (digits && font) {
        digits->color = font->color;
        digits->outlineColor = font->outlineColor;
        digits->outline = font->outline;
    }
    const bool isWeak = parameter.effectivity == AttackEffectivity::Weak, isResist = parameter.effectivity == AttackEffectivity::Resist;
    Get(AnimGrp_Number_Weak, index).SetActive(isWeak);
    Get(AnimGrp_Number_Resist, index).SetActive(isResist);
    // Has to be set before Stack, because GetReach measures the number at its scaled size.
    const float scale = isResist ? 0.9f : isWeak ? 1.1f : 1.0f;
    root.SetLocalScale({scale, scale, 1});

    const int part = parameter.target->isMorva() ? parameter.target->morvaPart->partIndex() : 0;
    const Vector3 point = actor->GetDamageDisplayPosition(part, GetActor(parameter.agent));
    if (parameter.target->isMorva() && IsOutOfScreen(point)) {  // then it stands on the part's panel
        const CharacterPanel* panel = screen.GetCharacterPanel(*parameter.target);
        damage.position = panel ? panel->GetDamagePosition() : Vector3();
        // Without an actor, Update leaves the number standing on the panel instead of pulling it
        // back to the giant.
        damage.actor = {};
    } else {
        damage.position = GetScreenPosition(point, NumberMargins);
    }
    const Vector3 unstacked = damage.position;
    Stack(index);
    root.SetPos(damage.position);
    // Keeps the distance from the actor's ground point, stacking included, for Update to add
    // again. With the ground at 100, the point at 300 and 60 for stacking it is 260; if the ground
    // moves to 120, the number stands at 380. The point is taken before it was held to the
    // screen's edge.
    damage.offset = Project(point) - ProjectGround(*actor) + damage.position - unstacked;
    // Only Stack changes the clock here, when it has put the number above another. Such a number
    // waits until Update finds the clock at 0 or later; the others start now.
    if (damage.timeElapsed != 0) damage.state = Damage::State::WaitTime;
    else Play(index);
}

// Of half of what is written, in pixels.
Vector2 DamageVisualizer::GetReach(int index) const {
    // Asks for the element's own flag, since its root may still be hidden at this time.
    const bool isMiss = !Get(TxtLabel_Digits_Number, index).GetSceneObject()->IsActiveSelf();
    TextGraphic* text = Get(isMiss ? TxtLabel_Digits_Miss : TxtLabel_Digits_Number, index).GetText();
    constexpr float DigitHeight = 0.7f;  // of a letter's size
    // The length of one unit after all scaling gives the pixels per unit, with the scale for weak
    // and resist in it.
    const float pixels = Get(AnimGrp_Numbers_Number, index).GetSceneObject()->GetWorldMatrix().TransformVector({1, 0, 0}).Length();
    // Example: a text 100 wide with letters of size 40, at 2 pixels per unit, reaches 100 to the
    // side and 28 up.
    return Vector2{text->GetPreferredSize().x, text->size * DigitHeight} * (pixels / 2);
}

// It rises above every number that it would cover, and begins a little after it. Those of earlier blows make room, so
// that the same number twice is seen to be two.
void DamageVisualizer::Stack(int index) {
    constexpr float Recent = 0.2f, Step = 60, Delay = 0.08f;
    const Vector2 reach = GetReach(index);
    std::vector<Damage*> others;
    for (Damage& other : damages)
        if (&other != &damages[size_t(index)] && other.state != Damage::State::Idle) others.push_back(&other);
    // From the lowest up, so that a number lifted over one is still compared with those above it.
    // With others at 100 and 160, a new one at 100 goes to 160 and then on to 220.
    std::ranges::stable_sort(others, {}, [](const Damage* one) { return one->position.y; });
    Damage& damage = damages[size_t(index)];
    for (Damage* other : others) {
        const Vector2 way = Vector2(other->position) - Vector2(damage.position), room = reach + GetReach(int(other - damages.data()));
        // After 0.2 seconds a number is no longer stacked upon. If it belongs to the same actor it
        // is told to rise by 60 instead, which Update carries out bit by bit.
        if (other->timeElapsed > Recent) other->rise += other->actor == damage.actor ? Step : 0;
        // Both reaches are halves, so their sum is the distance at which two texts just touch.
        // Further apart on either axis, they do not cover each other.
        if (other->timeElapsed > Recent || std::abs(way.x) > room.x || std::abs(way.y) > room.y) continue;
        damage.position.y = other->position.y + Step;
        // The delay counts from the one below: three equal blows at once begin at 0, 0.08 and 0.16
        // seconds, as their clocks start at 0, -0.08 and -0.16.
        damage.timeElapsed = other->timeElapsed - Delay;
    }
}

void DamageVisualizer::Play(int index) {
    Damage& damage = damages[size_t(index)];
    damage.state = Damage::State::Begin;
    const UIElementObject root = Get(AnimGrp_Numbers_Number, index);
    root.SetActive(true);
    root.PlayAnimation("In", this, [this, index, run = damage.run] {
        Damage& shown = damages[size_t(index)];
        // The slot may have been given to another number since, or been hidden; then this end no
        // longer concerns it.
        if (shown.run != run || shown.state != Damage::State::Begin) return;
        // While it fades the state is End, which IsPlaying does not count, so nobody has to wait
        // for the fading.
        shown.state = Damage::State::End;
        Get(AnimGrp_Numbers_Number, index).PlayAnimation("HideOnEnd", this, [this, index, run] {
            if (damages[size_t(index)].run == run) Finish(index);
        });
    });
}

void DamageVisualizer::Finish(int index) {
    damages[size_t(index)].state = Damage::State::Idle;
    Get(AnimGrp_Numbers_Number, index).SetActive(false);
    // A newer number may be the current one already, and must stay so.
    if (current == index) current = -1;
}

bool DamageVisualizer::DecorateRepeatAttack() {
    // False when the latest number has gone, so that the caller knows nothing was marked.
    if (current < 0) return false;
    Get(TxtLabel_Number_Repeat, current).SetActive(true);
    Get(TxtLabel_Number_Repeat, current).PlayAnimation("In");
    return true;
}

bool DamageVisualizer::IsPlaying() const {
    return std::ranges::any_of(
        damages, [](const Damage& damage) { return damage.state == Damage::State::WaitTime || damage.state == Damage::State::Begin; });
}

void DamageVisualizer::HideAll() {
    for (int i = 0; i < DamageNum; ++i) {
        if (damages[size_t(i)].state == Damage::State::Idle) continue;
        // Raised before the stop, so that callbacks still under way find a run that is no longer
        // theirs.
        ++damages[size_t(i)].run;
        StopAtOnce(Get(AnimGrp_Numbers_Number, i));
        Finish(i);
    }
}

void DamageVisualizer::Update(float deltaTime) {
    for (int i = 0; i < DamageNum; ++i) {
        Damage& damage = damages[size_t(i)];
        if (damage.state == Damage::State::Idle) continue;
        damage.timeElapsed += deltaTime;
        // A waiting number has a clock below 0 or one just set by Stack, and starts in the first
        // frame that finds it at 0 or more.
        if (damage.state == Damage::State::WaitTime && damage.timeElapsed >= 0) Play(i);
        if (!damage.actor) continue;
        constexpr float RiseSpeed = 600;
        // At most 600 a second: a rise of 60 takes a tenth of a second, or five frames of 0.02
        // with 12 each. The rest stays in rise for the next frame.
        const float way = std::min(damage.rise, RiseSpeed * deltaTime);
        damage.rise -= way;
        damage.offset.y += way;
        // Built anew from the ground point each frame. Just the result is held to the screen, not
        // the offset, so the number finds its old place again when the actor comes back into view.
        damage.position = ClampToScreen(ProjectGround(*damage.actor) + damage.offset, NumberMargins);
        Get(AnimGrp_Numbers_Number, i).SetPos(damage.position);
    }
}

// --- Words

Messages::Messages(BattleUISceneScript& screen) : screen(screen) {
    for (int i = 0; i < MessageNum; ++i) screen.DuplicateObject(Node_Messages_Message, i).SetActive(false);
}

void Messages::Play(const Character& target, const std::string& message) {
    BattleActor* actor = target.isOnField ? GetActor(&target) : nullptr;
    if (message.empty() || !actor) return;
    // The same words for the same target start again in their slot instead of standing there
    // twice.
    const auto same = std::ranges::find_if(messages, [&](const Message& one) { return one.target == &target && one.words == message; });
    const bool isNew = same == messages.end();
    // New words take the next slot in turn, and the oldest showing there is overwritten.
    const int index = isNew ? std::exchange(nextIndex, (nextIndex + 1) % MessageNum) : int(same - messages.begin());
    Message& shown = messages[size_t(index)];
    const int run = shown.run + 1;
    const float timeElapsed = isNew ? 0 : shown.timeElapsed;  // what stands there has been read
    shown = {};  // it leaves the one over whom it stood
    constexpr float Step = 25;
    float offsetY = 0;
    // Looks for the lowest free line over this target: with 0 and 25 taken it gets 50, and if 0
    // has become free it gets 0. Comparing floats for equality works here because each offset is a
    // sum of the same steps.
    while (std::ranges::any_of(messages, [&](const Message& one) { return one.target == &target && one.offsetY == offsetY; }))
        offsetY += Step;
    shown = {&target, actor, message, offsetY, timeElapsed, run};
    const UIElementObject root = screen.GetElement(Node_Messages_Message, index);
    StopAtOnce(root);
    root.SetActive(true);
    screen.GetElement(TxtLabel_Message_Words, index).SetText(message);
    Place(index);
    root.PlayAnimation("In", this, [this, index, root, run] {
        if (messages[size_t(index)].run != run) return;
        // An empty target marks the slot as free; its line can then be used by others, and Place
        // passes it over.
        messages[size_t(index)].target = nullptr;
        root.SetActive(false);
    });
}

void Messages::Place(int index) const {
    const Message& message = messages[size_t(index)];
    if (!message.target || !message.actor) return;
    Vector3 position = GetScreenPosition(message.actor->positions.GetStatusEffectMessageDisplayPosition(), MessageMargins);
    // Lines are counted in units of the UI and turned into pixels here. They are added after the
    // clamping, so that messages held at the edge do not fall onto one another.
    position.y += message.offsetY * screen.GetPixelsPerUnit();
    screen.GetElement(Node_Messages_Message, index).SetPos(position);
}

void Messages::Update(float deltaTime) {
    for (int i = 0; i < MessageNum; ++i) {
        messages[size_t(i)].timeElapsed += deltaTime;
        Place(i);
    }
}

bool Messages::IsPlaying() const {
    constexpr float IsReadIn = 0.5f;
    // A message holds up others for its first half second only, though its animation may go on.
    // One that was repeated kept its clock and does not hold them up anew.
    return std::ranges::any_of(messages, [](const Message& message) { return message.target && message.timeElapsed < IsReadIn; });
}

// --- The sum

void TotalDamage::Play(int32_t amount, std::function<void()> newOnHide) {
    // Ends a sum that still stands, so its callback is called before the new one is stored. The
    // other way round, Finish would call the new one at once.
    Finish();
    onHide = std::move(newOnHide);
    const UIElementObject root = screen.GetElement(AnimGrp_uiBattle02_TotalDamage);
    StopAtOnce(root);
    root.SetActive(true);
    screen.GetElement(TxtLabel_TotalDamage_Number).SetNumberToText(amount);
    root.PlayAnimation("In");
    constexpr uint32_t TotalDamageDuration = 10003;
    screen.delayActions.Add(
        [this, root, now = ++run] {
            // The delayed action cannot be taken back, so it checks whether its sum is still the
            // one on show.
            if (now != run) return;
            root.PlayAnimation("Out", this, [this, now] {
                if (now == run) Finish();
            });
        },
        Constant::Rate(TotalDamageDuration));
}

void TotalDamage::Finish() {
    // Also makes the delayed action and the end of "Out" void when the sum was ended early.
    ++run;
    screen.GetElement(AnimGrp_uiBattle02_TotalDamage).SetActive(false);
    // Taken out before the call, so that it is called once and may itself play another sum.
    if (auto ended = std::exchange(onHide, nullptr)) ended();
}

// --- The name of what is done

namespace {
struct Banner {
    uint64_t root, name, picture, frame, rim;
};
// Read with the index of the owner's team, so the order of the rows must follow ToIndex.
constexpr Banner Banners[] = {
    {AnimGrp_uiBattleNames_SkillNameLeft, Txt_Ground_Name, Img_Ground_Picture, Img_Ground_Frame, Img_Ground_Rim},
    {AnimGrp_uiBattleNames_SkillNameRight, Txt_Ground_Name_1, Img_Ground_Picture_1, Img_Ground_Frame_1, Img_Ground_Rim_1}};
}  // namespace

void SkillDirection::Play(const Skill& skill) {
    const std::string name = skill.currentData().name();
    // A skill without a name leaves the banner that is on show as it is.
    if (name.empty()) return;
    Hide();
    shownSide = size_t(ToIndex(skill.owner.team.id));
    const Banner& banner = Banners[*shownSide];
    screen.GetElement(banner.name).SetText(name);

    const BattleDirection* direction = BattleDirection::Instance();
    const auto resource = direction && direction->view.characterResources && skill.owner.data
                              ? direction->view.characterResources->GetResource(skill.owner.data->uid)
                              : nullptr;
    // Element blasts and giants go without a picture, as does anyone whose resource or sprite is
    // not at hand.
    const bool hasPicture = skill.data.type() != SkillType::ElementBlast && !skill.owner.isMorva() && resource &&
                            !resource->skillCutInSprite.empty() && HasPicture(std::string(resource->skillCutInSprite));
    if (hasPicture) screen.GetElement(banner.picture).ChangeSprite(GetPicture(std::string(resource->skillCutInSprite)));
    // Picture, frame and rim come and go together, so that no empty frame remains.
    for (uint64_t part : {banner.picture, banner.frame, banner.rim}) screen.GetElement(part).SetVisible(hasPicture);

    const UIElementObject root = screen.GetElement(banner.root);
    std::optional<float>& height = heights[*shownSide];
    const Vector3 place = root.GetLocalPos();
    // Kept from the first showing, because later the banner may still stand where a giant moved
    // it. With 200 kept, a giant's goes to -200 and the next one back to 200; negating the present
    // place would send a second giant's up again.
    if (!height) height = place.y;
    root.SetLocalPos({place.x, skill.owner.isMorva() ? -*height : *height, place.z});  // a giant's face would be behind it
    root.SetActive(true);
    root.PlayAnimation("In", this, [this, now = ++run] {
        if (now == run) Hide();
    });
}

void SkillDirection::Hide() {
    // With nothing on show the run stays as it is. The side is cleared below in the same step that
    // reads it, so a second call ends here.
    if (!shownSide) return;
    ++run;
    const UIElementObject root = screen.GetElement(Banners[*std::exchange(shownSide, std::nullopt)].root);
    StopAtOnce(root);
    root.SetActive(false);
}

}  // namespace Orvane::Battle::UI
