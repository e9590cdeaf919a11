/*
 * Runs one page that shows either the player's own profile or somebody else's; `other` decides
 * which, so it is set or cleared before anything is drawn. Edits on the own page become wishes for
 * OwnProfile and are drawn at once from its Get, then again when an answer comes, which also takes
 * back a refused one. Following goes through FriendNetwork, whose event updates the copy in
 * `other`. The large picture loads later than the rest, and is dropped if the page has moved on by
 * then.
 */
#include "screens/friend/PlayerDetailSceneScript.h"

#include "assets/CharacterResource.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/Unicode.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SmutFilter.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "scenes/PlayerDetail.h"
#include "screens/friend/BirthdaySetDialogSceneScript.h"
#include "screens/friend/FriendNetwork.h"
#include "screens/friend/PlayerSetDialogSceneScript.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::PlayerDetail;

SCENE_SCRIPT(PlayerDetailSceneScript);

namespace {

constexpr int GuildCount = 2;

// Takes a server id. The name is empty when the player owns no such unit.
std::string GetFaceOfOwn(uint32_t serverId) {
    const auto unit = Global::localData().GetOwnCharacter(int32_t(serverId));
    return unit ? std::string(unit->Row().iconTextureName) : "";
}

// Decoded first, so that the wide space U+3000, several bytes in UTF-8, is compared as one letter.
// Empty text is blank too.
bool IsBlank(std::string_view text) { return Unicode::Decode(text).find_first_not_of(U" \u3000\r\n") == std::u32string::npos; }

// Counted in decoded letters, not bytes. The comment's limit fits its shape: 3 lines of 24 letters
// are 72, and the two breaks between them make 74.
constexpr size_t LongestName = 10, LongestComment = 74;

// Cutting the decoded text cannot split a letter of several bytes.
std::string Cut(std::string_view text, size_t most) { return Unicode::Encode(Unicode::Decode(text).substr(0, most)); }

std::string FilterName(std::string_view typed) {
    // Cut comes last, so that what is stripped does not use up the ten letters.
    return Cut(StringSurrogateUtility::DeleteCrLf(StringSurrogateUtility::StripEmoji(typed)), LongestName);
}

std::string FilterComment(std::string_view typed) {
    // With "\r" gone, "\n" is the only break that ShapeComment has to look for.
    return Cut(StringUtility::ReplaceString(StringSurrogateUtility::StripSurrogate(typed), "\r", ""), LongestComment);
}

// Three lines of 24 letters, wherever they were broken.
std::string ShapeComment(std::string_view comment) {
    constexpr size_t Length = 24, Lines = 3;
    std::u32string rest = Unicode::Decode(comment).substr(0, LongestComment), shaped;
    if (rest == U"\n") return "";
    for (size_t line = 0; line < Lines && (line == 0 || !rest.empty()); ++line) {
        const size_t end = rest.find(U'\n');
        // A break right after the 24th letter still ends this line; left in place, it would make
        // an empty line next. Without any break `end` is npos, and the line is cut at 24: 30
        // letters become 24 and 6.
        const bool isBroken = end <= Length;
        const std::u32string part = rest.substr(0, isBroken ? end : Length);
        rest.erase(0, part.size() + isBroken);
        if (line > 0) shaped += U'\n';
        shaped += part;
        // What follows the third line is drawn up into it as far as there is room, and the loop
        // below takes out surplus breaks from the end. So "a\nb\nc\nd\ne" first becomes
        // "a\nb\ncd\ne" and then "a\nb\ncde". The subtraction cannot go below zero, as a part has
        // at most 24 letters.
        if (line == Lines - 1 && !part.empty()) shaped += rest.substr(0, Length - part.size());
    }
    while (std::ranges::count(shaped, U'\n') >= ptrdiff_t(Lines)) shaped.erase(shaped.rfind(U'\n'), 1);
    return Unicode::Encode(shaped);
}

// In a field, where tags are no tags: what it shows may be saved again.
std::string GetShownComment(std::string_view comment) {
    // Shaped once more after the hiding, so the lines keep their limits whatever the replacement
    // did to the length.
    return ShapeComment(SmutFilter::Instance().NgWordHide(ShapeComment(comment), SmutFilter::Words));
}

}  // namespace

// --- Coming and going

void PlayerDetailSceneScript::OnPreAwake() { Needs({SCENES::OutGameBottomMenu, SCENES::EmblemSet}); }

// Sets up what lasts as long as the scene: guild rows, text fields, buttons and listeners. The
// Open methods only fill in the contents, so they can run again and again without adding handlers
// here.
void PlayerDetailSceneScript::OnInitialize() {
    GetElement(TxtLabel_MySet_TextTheme).SetMessageId(MsgId::UIComPlayerInfoFavoriteSetTheme);
    GetElement(TxtLabel_FavoriteSet_TextTheme).SetMessageId(MsgId::UIComPlayerInfoHomeSetTheme);
    for (int i = 0; i < GuildCount; ++i) {
        // The rows are copies of one template, found again by their index. Row 0 keeps its
        // position, row 1 moves right by the template's width plus 12; the template itself is then
        // hidden.
        const UIElementObject row = DuplicateObject(Node_Guilds_Guild, i);
        if (const SceneObject* object = row.GetSceneObject())
            row.SetLocalPos(object->GetLocalPosition() + Vector3(float(i) * (object->GetRect().width + 12), 0, 0));
    }
    GetElement(Node_Guilds_Guild).SetActive(false);
    SetupField(Img_NameBg_InputField, Btn_NameBg_BtnEdit, FilterName,
               [](NwoUserProfile& profile, const std::string& name) { profile.name = name; });
    // The comment is shaped when the wish is applied, so the form that is sent already has the
    // three lines that the page shows.
    SetupField(Img_BgComment_InputField, Btn_BgComment_BtnEdit, FilterComment,
               [](NwoUserProfile& profile, const std::string& comment) { profile.profile_comment = ShapeComment(comment); });
    if (auto* field = GetElement(Img_BgComment_InputField).GetComponent<InputField>()) field->multiLine = true;

    page = std::make_shared<DialogPartsBase>(*this, Canvas_uiComPlayerInfo01);
    page->OnClick(Btn_Own_BtnBirthdaySet, [this] { ChangeBirthday(); });
    page->OnClick(Btn_Own_BtnPlayerSet, [this] { ChangeFigure(); });
    page->OnClick(Btn_MySet_chIconSet, [this] { ChooseCharacter(InputCharacterState::AvatorCharacter); });
    page->OnClick(Btn_FavoriteSet_chIconSet01, [this] { ChooseCharacter(InputCharacterState::FirstFavoriteCharacter); });
    page->OnClick(Btn_FavoriteSet_chIconSet02, [this] { ChooseCharacter(InputCharacterState::SecondFavoriteCharacter); });
    page->OnClick(Btn_Other_BtnFollow, [this] { Follow(); });
    FriendNetwork::onFollowStateChanged().Add(this, [this](const NwoFriendProfile& changed) {  // the list below may have asked
        // The event may be about any player. `other` is a copy, so the new state has to be written
        // into it before drawing.
        if (!page->IsShow() || !other || other->profile_id != changed.profile_id) return;
        other->follow_state = changed.follow_state;
        ShowOther();
    });
    OwnProfile::Instance().onAnswer.Add(this, [this] {
        if (page->IsShow() && !other) ShowOwn();
    });
}

void PlayerDetailSceneScript::OpenOwn() {
    // Must come before ShowOwn, because Show takes an empty `other` to mean the player's own page.
    other.reset();
    ShowOwn();
    Open();
}

void PlayerDetailSceneScript::OpenOther(const NwoFriendProfile& shown, std::function<void(int32_t)> onFollowed) {
    other = shown;
    onFollowedCallback = std::move(onFollowed);
    ShowOther();
    Open();
}

// Expects the contents to be filled in already. The menu is opened under this scene's id, and
// OnClosed uses the same id to put it back.
void PlayerDetailSceneScript::Open() {
    page->Open();
    page->WhenClosed(this, [this] { OnClosed(); });
    if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()) menu->Open(sceneId);
}

void PlayerDetailSceneScript::OnClosed() {
    if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>())
        menu->RestoreBeforeSceneWithoutCloseAnime(sceneId);
    // Also resets the remembered uid, so a picture that is still loading is discarded when it
    // arrives.
    ShowPicture(0);
    if (auto* screen = GetOwnerAs<IPlayerDetail>()) screen->OnPressReturnButton();
}

// --- What is shown

template <class Profile>
void PlayerDetailSceneScript::Show(const Profile& profile) {
    constexpr float WidthOfOwn = 1240, WidthOfOthers = 960;
    const bool isOwn = !other;
    for (uint64_t part : {Node_panelSet_Own, Node_panelSet_GroundOwn, Node_chwhole01_MySet, Btn_NameBg_BtnEdit, Btn_BgComment_BtnEdit})
        GetElement(part).SetActive(isOwn);
    for (uint64_t part : {Node_panelSet_Other, Node_panelSet_GroundOther}) GetElement(part).SetActive(!isOwn);
    const UIElementObject body = GetElement(Node_uiComPlayerInfo01_Body);
    // Somebody else's page is narrower, so its body moves right by half the difference: (1240 -
    // 960) / 2 = 140.
    body.SetLocalPos({isOwn ? 0 : (WidthOfOwn - WidthOfOthers) / 2, body.GetLocalPos().y, 0});
    auto show = [&](uint64_t field, const std::string& text) {
        auto* input = GetElement(field).GetComponent<InputField>();
        if (input && !input->IsInteractable()) input->SetText(text);  // else the player is typing
    };
    show(Img_NameBg_InputField, StringSurrogateUtility::DeleteCrLf(profile.name));
    show(Img_BgComment_InputField, GetShownComment(profile.profile_comment));
    GetElement(TxtLabel_panelSet_TextIDNum).SetText(StringUtility::GetProfileIdText(profile.profile_id));
    GetElement(TxtLabel_Assistance_TextAssistanceNum)
        .SetMessageId(MsgId::UIComPlayerInfoPanelSetFollowNum, {{"Num", profile.follow_count}});
    GetElement(TxtLabel_Follower_TextFollowerNum).SetMessageId(MsgId::UIComPlayerInfoPanelSetFollowNum, {{"Num", profile.follower_count}});
    ShowGuilds(profile.participating_guild_list);
}

void PlayerDetailSceneScript::ShowOwn() {
    const NwoUser& user = GlobalData::Instance().user_data;
    // Includes wishes not answered yet, whereas rank and experience come straight from the user
    // record.
    const NwoUserProfile profile = OwnProfile::Instance().Get();
    Show(profile);
    GetElement(TxtLabel_RANK01_NumRANK).SetNumberToText(user.rank);
    GetElement(SAtlas_chIconSet_Icon).ChangeAtlasSprite(GetFaceOfOwn(profile.avator_character_id));
    GetElement(SAtlas_chIconSet01_Icon).ChangeAtlasSprite(GetFaceOfOwn(profile.first_favorite_user_character_id));
    GetElement(SAtlas_chIconSet02_Icon).ChangeAtlasSprite(GetFaceOfOwn(profile.second_favorite_user_character_id));
    GetElement(Txt_icon03001_NumGem).SetNumberToText(ItemUtility::GetCashCurrency(), StringUtility::MaxDigit::Digit9);
    GetElement(Txt_icon02001_NumCoin).SetNumberToText(ItemUtility::GetGameCurrency(), StringUtility::MaxDigit::Digit9);
    const int32_t needed = DataUtility::GetRankNextExp(user.rank);
    GetElement(TxtLabel_GageSet_NumNOW).SetNumberToText(user.exp);
    GetElement(TxtLabel_GageSet_NumMAX).SetNumberToText(needed);
    // Where no further experience is needed the gauge stays at 0, which also avoids dividing by
    // zero. Otherwise 30 of 120 fills a quarter.
    GetElement(Img_Gage_Gagemask).SetGauge(needed > 0 ? float(user.exp) / float(needed) : 0);
    ShowPass();
    // The profile holds a server id but ShowPicture wants a uid, so the unit is looked up among
    // the player's own. If it is not there, 0 clears the picture.
    const auto avatar = Global::localData().GetOwnCharacter(int32_t(profile.avator_character_id));
    ShowPicture(avatar ? avatar->uid : 0);
}

// Needs `other` to be set. The pass is hidden here because only ShowOwn brings it up to date, and
// the page may have shown the player's own before.
void PlayerDetailSceneScript::ShowOther() {
    Show(*other);
    GetElement(TxtLabel_RANK01_NumRANK).SetNumberToText(other->rank);
    GetElement(Node_panelSet_VIPSet).SetActive(false);
    GetElement(SAtlas_Other_FollowIcon).ChangeAtlasSprite(UI::Utility::GetFriendStateSpriteName(other->follow_state));
    GetElement(TxtLabel_BtnFollow_TextFollow)
        .SetMessageId(FriendNetwork::IsFollowed(other->follow_state) ? MsgId::UIComPlayerInfoFriendUnfollow
                                                                     : MsgId::UIComPlayerInfoFriendFollow);
    // Used as a uid directly, without the lookup among owned units that ShowOwn makes.
    ShowPicture(other->avator_character_id);
}

void PlayerDetailSceneScript::ShowPass() {
    const GlobalData& session = GlobalData::Instance();
    GetElement(Node_panelSet_VIPSet).SetActive(session.vip_days > 0);
    // As the header has them.
    GetElement(Node_panelSet_VIPSet).SetColor(session.vip_type == 1 ? Color{1, 1, 1, 1} : Color{0.7f, 0.53f, 1, 1});
    const uint32_t days = session.GetVipDaysLeft();
    // Up to 99 days the number is shown; from 100 on a fixed text stands in for it.
    if (days < 100) GetElement(TxtLabel_VIPSet_TextDays).SetMessageId(MsgId::UIComPlayerInfoPurchasedInfo, {{"Day", days}});
    else GetElement(TxtLabel_VIPSet_TextDays).SetMessageId(MsgId::UIComPlayerInfoPurchasedInfoMax);
}

// Who only applied does not belong there.
void PlayerDetailSceneScript::ShowGuilds(const List<NwoGuildData>& guilds) {
    constexpr int Leader = 1, Member = 2;
    constexpr float EmblemScale = 0.6f;
    int shown = 0;
    for (const NwoGuildData& guild : guilds) {
        if (shown == GuildCount || (guild.member_status != Leader && guild.member_status != Member)) continue;
        // Counts the guilds shown, not their position in the list, so that skipped ones leave no
        // gap: an application, a led guild and a joined one fill rows 0 and 1.
        const int row = shown++;
        GetElement(Txt_Guild_TextBrigadeName, row).SetText(StringSurrogateUtility::ToNameLine(guild.guild_name));
        GuildUtility::SetEmblem(
            SceneId, GetElement(Node_Guild_PositionEmblemSet, row),
            {uint32_t(guild.frame_id), uint32_t(guild.picture_id), uint32_t(guild.frame_param_1), std::to_string(guild.frame_param_2)}, row)
            .SetLocalScale({EmblemScale, EmblemScale, 1});
    }
    // Rows are reused from one profile to the next, so those not filled this time have to be
    // hidden.
    for (int row = 0; row < GuildCount; ++row) GetElement(Node_Guilds_Guild, row).SetActive(row < shown);
    GetElement(Node_Guilds_Nobody).SetActive(shown == 0);
}

void PlayerDetailSceneScript::ShowPicture(uint32_t characterUid) {
    // Notes the new uid and stops if it is the one already shown or loading, so redrawing after
    // each answer does not load the picture again.
    if (std::exchange(pictureUid, characterUid) == characterUid) return;
    if (picture) picture->Destroy();
    if (characterUid == 0) return;
    CharacterResource{characterUid}.RequestPartyTexture(this, [this, characterUid](std::shared_ptr<const Sprite> sprite) {
        // The page may have closed or turned to another character while this one was loading.
        if (pictureUid != characterUid) return;
        picture = CharacterResource::CreatePartyTextureObject(std::move(sprite), GetObject(CanvasGroup_chwhole01_Picture));
        if (const SceneObject* foot = GetObject(Node_chwhole01_characterFoot))
            UICharacterUtility::CorrectCharacterPos(picture.Get(), *foot, characterUid);
    });
}

// --- The player's own page

void PlayerDetailSceneScript::SetupField(uint64_t fieldId, uint64_t editButton, std::function<std::string(std::string_view)> filter,
                                         std::function<void(NwoUserProfile&, const std::string&)> accept) {
    auto* field = GetElement(fieldId).GetComponent<InputField>();
    if (!field) return;
    field->SetInteractable(false);
    field->onValueChanged.Add(this, [field, filter](const std::string& typed) {
        if (field->IsInteractable()) field->SetText(filter(typed));
    });
    // Shared by the two handlers below: the button notes the text here, and the end of the edit
    // compares with it.
    auto before = std::make_shared<std::string>();
    field->onEndEdit.Add(this, [this, field, accept, before](const std::string& text) {
        // Must come before any redraw, since Show leaves a field alone while it can be typed in,
        // and a refused text would stay there.
        field->SetInteractable(false);
        // Without a change nothing is sent. The field holds the comment as shown, perhaps with
        // words hidden, and that should not replace the saved one merely because the button was
        // pressed.
        if (text == *before) return;
        // `multiLine` is read when the edit ends, so OnInitialize may set it after this setup.
        // Blank text is refused like a forbidden word: the old text returns, then the dialog
        // opens.
        if (!IsBlank(text) && !SmutFilter::IsNGNameWord(text, !field->multiLine))
            return Change([accept, text](NwoUserProfile& profile) { accept(profile, text); });
        ShowOwn();
        SmutFilter::ShowNGWordDialog();
    });
    OnClick(editButton, [field, before] {
        *before = field->GetText();
        field->SetInteractable(true);
        field->Focus();
    });
}

// The wish counts in Get at once, so the page shows it without waiting for the server.
void PlayerDetailSceneScript::Change(OwnProfile::Wish wish) {
    OwnProfile::Instance().Change(std::move(wish));
    ShowOwn();
}

void PlayerDetailSceneScript::ChangeBirthday() {
    const NwoUserProfile own = OwnProfile::Instance().Get();
    BirthdaySetDialogSceneScript::ShowDialog({own.birth_month, own.birth_day}, sceneId, this, [this](Birthday chosen) {
        // Wishes run later and more than once, each time Get is called, so they must hold copies
        // and only assign. Month and day share one wish and so go out, or fail, together.
        Change([chosen](NwoUserProfile& profile) {
            profile.birth_month = chosen.month;
            profile.birth_day = chosen.day;
        });
    });
}

void PlayerDetailSceneScript::ChangeFigure() {
    // Read with the waiting wishes, so the dialog starts from what the page shows and not from an
    // older state.
    const NwoUserProfile own = OwnProfile::Instance().Get();
    PlayerSetDialogSceneScript::ShowDialog({own.gender, own.element}, sceneId, this, [this](PlayerFigure chosen) {
        Change([chosen](NwoUserProfile& profile) {
            profile.gender = chosen.gender;
            profile.element = chosen.element;
        });
    });
}

void PlayerDetailSceneScript::SetSelectedCharacter(InputCharacterState place, const Data::Character& character) {
    // Keeps the id rather than the character, which may be gone when the wish runs again. The
    // conditional yields the field itself, so the id is assigned to it; any place but the first
    // two means the second favorite.
    Change([place, id = uint32_t(character.serverId)](NwoUserProfile& profile) {
        (place == InputCharacterState::AvatorCharacter          ? profile.avator_character_id
         : place == InputCharacterState::FirstFavoriteCharacter ? profile.first_favorite_user_character_id
                                                                : profile.second_favorite_user_character_id) = id;
    });
}

// The owner lets the player choose, while the page steps aside.
void PlayerDetailSceneScript::ChooseCharacter(InputCharacterState place) {
    // Checked before the animation: an owner that cannot offer a choice would leave the page
    // hidden, with nobody to bring it back.
    if (!GetOwnerAs<IPlayerDetailInput>()) return;
    GetElement(AnimGrp_uiComPlayerInfo01)
        .PlayAnimation("Out", this, [this, place, lock = EventSystemController::Instance().Lock("PlayerDetail")] {
            SetActiveRegisterChilds(false);
            // The owner is asked for again, as it may have changed during the animation. The empty
            // callback exists to carry the lock, so that input stays blocked until the owner lets
            // go of it.
            if (auto* input = GetOwnerAs<IPlayerDetailInput>()) input->ChooseCharacter(place, [lock] {});
        });
}

void PlayerDetailSceneScript::PlayInAnimation() {
    // Undoes the hiding in ChooseCharacter; the parts must be active before they can animate.
    SetActiveRegisterChilds(true);
    GetElement(AnimGrp_uiComPlayerInfo01).PlayAnimation("In");
}

// --- Somebody else's

// Whoever opened the page hears of it, also when the page has gone meanwhile.
void PlayerDetailSceneScript::Follow() {
    // Needs `other` to be set. The callback is copied, so opening the page for another player
    // meanwhile does not redirect the answer. Redrawing is left to the listener set up in
    // OnInitialize.
    FriendNetwork::ChangeFollowState(*other, this,
                                     [tell = onFollowedCallback](const NwoFriendProfile& changed) { tell(changed.follow_state); });
}

}  // namespace Orvane
