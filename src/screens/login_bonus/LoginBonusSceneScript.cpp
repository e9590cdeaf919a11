// What the day's login has brought (scene 128), one bonus after another: a calendar of rewards, a pass with the days that
// are left of it, or a birthday. The server has given all of it already.
#include "assets/CharacterResource.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Layout.h"
#include "net/GlobalData.h"
#include "net/records/Notice.h"
#include "scenes/LoginBonus.h"
#include "screens/common/PictureSlot.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/icons/RewardIcon.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/System.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::LoginBonus;

namespace {

enum BonusType { NormalType = 1, BirthdayType = 6, VipType = 100 };  // all others are shown as special calendars
enum class Kind { Calendar, Vip, Birthday };

Kind GetKind(const NwoLoginBonus& bonus) {
    return bonus.bonus_type == VipType ? Kind::Vip : bonus.bonus_type == BirthdayType ? Kind::Birthday : Kind::Calendar;
}

struct Shape {
    size_t most;  // days
    int columns;
};
// Ascending by size, as ShowCalendar takes the first shape that holds the rewards and the last one
// sets the limit, here 28. Ten rewards skip 7 and 9 and get the shape for 16, with 4 columns.
constexpr Shape Shapes[] = {{7, 7}, {9, 3}, {16, 4}, {28, 7}};

// What passes here has at least one reward, and a calendar no more than the largest shape holds;
// ShowCalendar counts on that when it searches for a shape without checking the result.
bool CanBeShown(const NwoLoginBonus& bonus) {
    return !bonus.reward_list.empty() && (GetKind(bonus) != Kind::Calendar || bonus.reward_list.size() <= std::end(Shapes)[-1].most);
}

// The background, and perhaps a banner.
std::vector<std::string> GetArtwork(const NwoLoginBonus& bonus) {
    std::vector<std::string> names;
    for (const auto& name : std::views::split(std::string_view(bonus.background_image_file_name), ','))
        names.emplace_back(name.begin(), name.end());
    return names;
}

std::string GetText(const NwoItem& item) {
    const std::string count = ItemUtility::IsSymbol(item.item_id) ? "1" : ItemUtility::NumberToCommaSeparateMax(item.item_id, item.num);
    return MessageManager::GetMessageWithVariables(MsgId::UILoginMultiplyItem,
                                                   {{"Item", ItemUtility::GetItemName(item.item_id)}, {"Num", count}});
}

}  // namespace

// OnInitialize collects the bonuses that can be shown and requests their artwork, and the start
// waits for it. Each bonus then goes through Show, which fills the screen with the frame of the
// day's item still hidden, and Open, which reveals that frame, plays the sound and lets the player
// go on. A touch reaches Continue, which drops the front bonus and fades to the next one, or
// leaves for the home screen after the last.
class LoginBonusSceneScript : public UISceneBase {
protected:
    void OnPreAwake() override { Needs({SCENES::IconSet}); }

    void OnInitialize() override {
        const auto& given = Global::localData().loginBonusList;
        std::ranges::copy_if(given, std::back_inserter(bonuses), CanBeShown);
        // Requested for all bonuses at once, so that the one wait before the start covers the
        // later ones too.
        for (const NwoLoginBonus& bonus : bonuses)
            for (const std::string& name : GetArtwork(bonus)) artwork.LoadRequest(name);
        OnClick(Btn_uiLogin01_BtnScreenTouch, [this] { Continue(); });
    }

    // Nobody is locked out for the sake of a picture.
    bool IsInEventStart() override {
        // The time is added up just while something is still loading. Once it passes LongestWait
        // the scene starts anyway, and ShowArtwork falls back on the standard background.
        return artwork.IsLoaded() || (waited += GetWorld().unscaledDeltaTime) > ResourceCacheSubdivisional::LongestWait;
    }

    void OnInEventPreStart() override {
        Data::LocalSave::Delete(Data::LocalSaveKey::LoginBonus);
        Data::LocalSave::Save();
        if (!bonuses.empty()) Show(bonuses.front());
    }
    void OnInEventPost() override {
        if (bonuses.empty()) Leave();
        else Open();
    }

private:
    void Continue() {
        // Takes one touch per bonus. Touches before Open or during the fade find isOpen false;
        // without this a second one would drop a bonus unseen, or pop from an empty queue.
        if (!std::exchange(isOpen, false)) return;
        bonuses.pop_front();
        if (bonuses.empty()) return Leave();
        // The front is the next bonus by now. The script may be gone when a fade ends, so both
        // callbacks check the reference before using it.
        Global::transitionController().FadeOut([self = Ref(this)] {
            if (!self) return;
            self->Show(self->bonuses.front());
            Global::transitionController().FadeIn([self] {
                if (self) self->Open();
            });
        });
    }

    void Leave() {
        Global::localData().loginBonusList = {};
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
    }

    // --- One bonus

    void Show(const NwoLoginBonus& bonus) {
        const Kind kind = GetKind(bonus);
        GetElement(TxtLabel_Titleset_TextTitle).SetDownloadMessageId(bonus.title_text_id);
        ShowPeriod(bonus);
        ShowArtwork(bonus);
        ShowCharacter(bonus.character_id);

        GetElement(CanvasGroup_uiLogin01_ItemContinuousPosition).SetActive(kind == Kind::Calendar);
        GetElement(Img_uiLogin01_BGDaysLeft).SetActive(kind == Kind::Vip);
        GetElement(Img_uiLogin01_BannerPosBirthday).SetActive(kind == Kind::Birthday && !bonus.anniversary_flag);
        GetElement(Img_uiLogin01_BannerPosAnniversary).SetActive(kind == Kind::Birthday && bonus.anniversary_flag);
        if (kind == Kind::Vip) ShowDaysLeft();
        if (kind == Kind::Calendar) ShowCalendar(bonus);

        // login_count starts at 1 and indexes start at 0, so a count of 3 picks rewards[2]; a
        // count below 1 is taken as 1. A pass or a birthday shows its first reward.
        const size_t today = kind == Kind::Calendar ? size_t(std::max(bonus.login_count, 1)) - 1 : 0;
        GetElement(AnimGrp_uiLogin01_MainFrame).SetActive(false);  // it comes when the bonus is seen
        if (today >= bonus.reward_list.size()) return;
        const NwoItem& item = bonus.reward_list[today];
        // The day icons of a calendar use the keys 0 to 27 at most, so 28 is free for the one in
        // the main frame.
        IconSetSceneScript::Show(GetElement(Img_MainFrame_PositionItem), int(MostDays), ToIconData(item));
        GetElement(TxtLabel_MainFrame_TextItem).SetText(GetText(item));
    }

    void Open() {
        const NwoLoginBonus& bonus = bonuses.front();
        const bool isCalendar = GetKind(bonus) == Kind::Calendar;
        const int today = bonus.login_count - 1;
        if (isCalendar) {
            // ShowCalendar leaves this effect off for today; it is switched on here so that its
            // animation plays in front of the player.
            GetElement(AnimGrp_PanelSet_getef, today).SetActive(true);
            GetElement(AnimGrp_Content_PanelSet, today).PlayAnimation("On");
            GetElement(AnimGrp_PanelSet_getef, today).PlayAnimation("On");
        }
        GetElement(AnimGrp_uiLogin01_MainFrame).SetActive(true);
        GetElement(AnimGrp_uiLogin01_MainFrame).PlayAnimation("On");
        if (GetKind(bonus) == Kind::Vip) SoundManager::PlaySound("se_mbonus");
        else SoundManager::Instance().PlaySound(isCalendar ? SOUNDCUE::Se_putstamp : SOUNDCUE::Se_1streward);
        if (bonus.sound_cue_uid) SoundManager::Instance().PlayOutgameVoice(bonus.sound_cue_uid);
        isOpen = true;
    }

    void ShowPeriod(const NwoLoginBonus& bonus) {
        const bool hasPeriod = bonus.start_unixtime != 0 && bonus.end_unixtime != 0;
        GetElement(Node_uiLogin01_DuringSet).SetActive(hasPeriod);
        auto tell = [](int64_t time) { return StringUtility::UnixTimeToDateString(time, TimeToStringFormat::MMddHHmm); };
        if (hasPeriod)
            GetElement(TxtLabel_TextDuring_TextDuring02)
                .SetText(tell(bonus.start_unixtime) + MessageManager::GetMessage(MsgId::UICommonTilde) + tell(bonus.end_unixtime));
    }

    void ShowArtwork(const NwoLoginBonus& bonus) {
        const bool isNormal = bonus.bonus_type == NormalType;
        GetElement(Canvas_uicomBgSet05).SetActive(isNormal);
        GetElement(Canvas_uicomBgSet12).SetActive(!isNormal);
        const auto names = GetArtwork(bonus);
        // Gives null where the list has no such name, so a missing background gets the default and
        // a missing banner hides its place.
        auto find = [&](size_t i) { return i < names.size() ? artwork.GetResource(names[i]) : nullptr; };
        const auto background = find(0);  // the one before may have had its own
        GetElement(isNormal ? Img_uicomBgSet05_Bg : Img_uicomBgSet12_Bg)
            .ChangeSprite(background ? background : GetPicture(isNormal ? "background/camp" : "background/fair"));
        const auto banner = find(1);
        GetElement(Img_uiLogin01_BannerPos).SetActive(banner != nullptr);
        if (banner) GetElement(Img_uiLogin01_BannerPos).ChangeSprite(banner);
    }

    // Those whom the client knows itself are alive.
    void ShowCharacter(uint32_t uid) {
        SceneObject* place = GetObject(Node_uiLogin01_ChrPos);
        if (!place) return;
        const std::string name = uid ? CharacterResource::GetModelName(RowOrEmpty(Accessor::Character, uid).partyResourceName) : "";
        character.Clear();
        // The party picture is used just where no living figure could be shown and there is a
        // character at all.
        if (!LivingFigure::Show(*place, name, false) && uid) character.Show(place, uid, PictureSlot::Party);
    }

    void ShowDaysLeft() {
        constexpr uint32_t Many = 100;
        const uint32_t days = GlobalData::Instance().GetVipDaysLeft();
        const UIElementObject text = GetElement(TxtLabel_BGDaysLeft_TextDaysLeft);
        if (days < Many) text.SetMessageId(MsgId::UILoginBonusDayLeft, {{"DayLeft", days}});
        else text.SetMessageId(MsgId::UILoginBonusDayLeftMax);
    }

    void ShowCalendar(const NwoLoginBonus& bonus) {
        const auto& rewards = bonus.reward_list;
        const int columns = std::ranges::find_if(Shapes, [&](const Shape& shape) { return rewards.size() <= shape.most; })->columns;
        // Rounded up, so that a row that isn't full counts: 10 rewards in 4 columns give (10 + 3)
        // / 4 = 3 rows.
        FitWindow(columns, (int(rewards.size()) + columns - 1) / columns);
        FillList(AnimGrp_Content_PanelSet, rewards.size(), [&](int day) {
            // With a login_count of 3, days 0 and 1 are received and day 2 is today. Today isn't
            // counted as received, so its effect stays off until Open.
            const bool isReceived = day < bonus.login_count - 1, isLast = size_t(day) + 1 == rewards.size();
            GetElement(TxtLabel_PanelSet_TextDay, day).SetMessageId(MsgId::UILoginBonusHowDay, {{"Day", day + 1}});
            // Points on to the next day, so there is none on the last day or at the end of a row:
            // with 4 columns, day 3 gives 4 % 4 = 0.
            GetElement(Img_PanelSet_arrowpos, day).SetActive(!isLast && (day + 1) % columns != 0);
            GetElement(AnimGrp_PanelSet_Lastef, day).SetActive(isLast);
            GetElement(AnimGrp_PanelSet_getef, day).SetActive(isReceived);
            GetElement(Img_PanelSet_Today, day).SetActive(day == bonus.login_count - 1);
            IconSetSceneScript::Show(GetElement(Img_PanelSet_ItemWeaponSet01, day), day, ToIconData(rewards[size_t(day)]));
        });
    }

    // As large as its days, which are larger where they are few.
    void FitWindow(int columns, int rows) {
        constexpr float Margin = 24, Widest = 750, Highest = 470, Largest = 1.3f;
        const UIElementObject days = GetElement(GLayout_Viewport_Content);
        auto* grid = days.GetComponent<GridLayoutGroup>();
        SceneObject* window = GetObject(CanvasGroup_uiLogin01_ItemContinuousPosition);
        if (!grid || !window) return;
        grid->constraint = GridLayoutGroup::Constraint::Columns;
        grid->constraintCount = columns;
        const Vector2 size = {float(columns) * (grid->cellSize.x + grid->spacing.x) - grid->spacing.x,
                              float(rows) * (grid->cellSize.y + grid->spacing.y) - grid->spacing.y};
        // The tightest limit wins. A grid of 1000 by 400 gets min(0.75, 1.175, 1.3) = 0.75 and a
        // window of 798 by 348; one of 300 by 200 is enlarged by no more than 1.3.
        const float scale = std::min({Widest / size.x, Highest / size.y, Largest});
        days.SetLocalScale({scale, scale, 1});
        // The grid keeps its unscaled size, as the scale is applied to it separately; the window
        // isn't scaled here and gets the scaled size plus the margins.
        days.GetSceneObject()->SetSize(size);
        window->SetSize({size.x * scale + 2 * Margin, size.y * scale + 2 * Margin});
    }

    static constexpr size_t MostDays = std::end(Shapes)[-1].most;

    std::deque<NwoLoginBonus> bonuses;  // the first one is shown
    bool isOpen = false;                // the player can go on
    ResourceCacheSubdivisional artwork;
    float waited = 0;
    PictureSlot character;
};
SCENE_SCRIPT(LoginBonusSceneScript);

}  // namespace Orvane
