#include "screens/friend/PlayerDetailSceneScript.h"

#include "assets/CharacterResource.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/Unicode.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ErrorReport.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SmutFilter.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "scenes/PlayerDetail.h"
#include "screens/friend/BirthdaySetDialogSceneScript.h"
#include "screens/friend/FriendNetwork.h"
#include "screens/friend/PlayerSetDialogSceneScript.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/quest/QuestSceneScript.h"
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

const NwoUserProfile& Own() { return GlobalData::Instance().user_profile; }

std::shared_ptr<ApiUserSetprofile> GetOwnAsRequest() {
    auto api = std::make_shared<ApiUserSetprofile>();
    const NwoUserProfile& own = Own();
    api->request = {own.avator_character_id, own.first_favorite_user_character_id, own.second_favorite_user_character_id, own.profile_comment,
                    uint32_t(own.birth_month), uint32_t(own.birth_day), own.gender, own.element};
    return api;
}

std::string GetFaceOfOwn(uint32_t serverId) {
    const auto unit = Global::localData().GetOwnCharacter(int32_t(serverId));
    return unit ? std::string(unit->Row().iconTextureName) : "";
}

bool IsBlank(std::string_view text) { return Unicode::Decode(text).find_first_not_of(U" \u3000\r\n") == std::u32string::npos; }

std::string FilterName(std::string_view typed) {
    constexpr size_t Most = 10;
    return Unicode::Encode(Unicode::Decode(StringSurrogateUtility::DeleteCrLf(StringSurrogateUtility::StripEmoji(typed))).substr(0, Most));
}

std::string FilterComment(std::string_view typed) { return StringUtility::ReplaceString(StringSurrogateUtility::StripSurrogate(typed), "\r", ""); }

// Three lines of 24 letters, wherever they were broken.
std::string ShapeComment(std::string_view comment) {
    constexpr size_t Most = 74, Length = 24, Lines = 3;
    std::u32string rest = Unicode::Decode(comment).substr(0, Most), shaped;
    if (rest == U"\n") return "";
    for (size_t line = 0; line < Lines && (line == 0 || !rest.empty()); ++line) {
        const size_t end = rest.find(U'\n');
        const bool isBroken = end <= Length;
        const std::u32string part = rest.substr(0, isBroken ? end : Length);
        rest.erase(0, part.size() + isBroken);
        if (line > 0) shaped += U'\n';
        shaped += part;
        if (line == Lines - 1 && !part.empty()) shaped += rest.substr(0, Length - part.size());
    }
    while (std::ranges::count(shaped, U'\n') >= ptrdiff_t(Lines)) shaped.erase(shaped.rfind(U'\n'), 1);
    return Unicode::Encode(shaped);
}

// In a field, where tags are no tags: what it shows may be saved again.
std::string GetShownComment(std::string_view comment) { return ShapeComment(SmutFilter::Instance().NgWordHide(ShapeComment(comment), SmutFilter::Words)); }

}  // namespace

// --- Coming and going

void PlayerDetailSceneScript::OnPreAwake() { Needs({SCENES::OutGameBottomMenu, SCENES::EmblemSet}); }

void PlayerDetailSceneScript::OnInitialize() {
    GetElement(TxtLabel_MySet_TextTheme).SetMessageId(MsgId::UIComPlayerInfoFavoriteSetTheme);
    GetElement(TxtLabel_FavoriteSet_TextTheme).SetMessageId(MsgId::UIComPlayerInfoHomeSetTheme);
    for (int i = 0; i < GuildCount; ++i) {
        const UIElementObject row = DuplicateObject(Node_Guilds_Guild, i);
        if (const SceneObject* object = row.GetSceneObject()) row.SetLocalPos(object->GetLocalPosition() + Vector3(float(i) * (object->GetRect().width + 12), 0, 0));
    }
    GetElement(Node_Guilds_Guild).SetActive(false);
    SetupField(Img_NameBg_InputField, Btn_NameBg_BtnEdit, FilterName, [this](std::string name) { ChangeName(std::move(name)); });
    SetupField(Img_BgComment_InputField, Btn_BgComment_BtnEdit, FilterComment, [this](std::string comment) { ChangeComment(std::move(comment)); });
    if (auto* field = GetElement(Img_BgComment_InputField).GetComponent<InputField>()) field->multiLine = true;

    page = std::make_shared<DialogPartsBase>(*this, Canvas_uiComPlayerInfo01);
    page->OnClick(Btn_Own_BtnBirthdaySet, [this] { ChangeBirthday(); });
    page->OnClick(Btn_Own_BtnPlayerSet, [this] { ChangeFigure(); });
    page->OnClick(Btn_MySet_chIconSet, [this] { ChooseCharacter(InputCharacterState::AvatorCharacter); });
    page->OnClick(Btn_FavoriteSet_chIconSet01, [this] { ChooseCharacter(InputCharacterState::FirstFavoriteCharacter); });
    page->OnClick(Btn_FavoriteSet_chIconSet02, [this] { ChooseCharacter(InputCharacterState::SecondFavoriteCharacter); });
    page->OnClick(Btn_Other_BtnFollow, [this] { Follow(); });
}

void PlayerDetailSceneScript::OpenOwn() {
    other.reset();
    wanted = GetOwnAsRequest();
    ShowOwn();
    Open();
}

void PlayerDetailSceneScript::OpenOther(const NwoFriendProfile& shown, std::function<void(const NwoFriendProfile&)> onClosed) {
    other = shown;
    onClosedCallback = std::move(onClosed);
    ShowOther();
    Open();
}

void PlayerDetailSceneScript::Open() {
    page->Open();
    page->WhenClosed(this, [this] { OnClosed(); });
    if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()) menu->Open(sceneId);
}

void PlayerDetailSceneScript::OnClosed() {
    if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()) menu->RestoreBeforeSceneWithoutCloseAnime(sceneId);
    ShowPicture(0);
    if (const auto callback = std::exchange(onClosedCallback, nullptr); callback && other) callback(*other);
    if (auto* screen = GetOwnerAs<IPlayerDetail>()) screen->OnPressReturnButton();
}

// --- What is shown

template <class Profile>
void PlayerDetailSceneScript::Show(const Profile& profile) {
    const bool isOwn = !other;
    for (uint64_t part : {Node_panelSet_Own, Node_chwhole01_MySet}) GetElement(part).SetActive(isOwn);
    for (uint64_t part : {Btn_NameBg_BtnEdit, Btn_BgComment_BtnEdit}) GetElement(part).SetActive(isOwn);
    GetElement(Node_panelSet_Other).SetActive(!isOwn);
    auto show = [&](uint64_t field, const std::string& text) {
        auto* input = GetElement(field).GetComponent<InputField>();
        if (input && !input->IsInteractable()) input->SetText(text);  // else the player is typing
    };
    show(Img_NameBg_InputField, StringSurrogateUtility::DeleteCrLf(profile.name));
    show(Img_BgComment_InputField, GetShownComment(profile.profile_comment));
    GetElement(TxtLabel_panelSet_TextIDNum).SetText(StringUtility::GetProfileIdText(profile.profile_id));
    GetElement(TxtLabel_Assistance_TextAssistanceNum).SetMessageId(MsgId::UIComPlayerInfoPanelSetFollowNum, {{"Num", profile.follow_count}});
    GetElement(TxtLabel_Follower_TextFollowerNum).SetMessageId(MsgId::UIComPlayerInfoPanelSetFollowNum, {{"Num", profile.follower_count}});
    ShowGuilds(profile.participating_guild_list);
}

void PlayerDetailSceneScript::ShowOwn() {
    const NwoUser& user = GlobalData::Instance().user_data;
    const ApiUserSetprofile::Request& profile = wanted->request;
    NwoUserProfile own = Own();
    own.profile_comment = profile.profile_comment;
    Show(own);
    GetElement(TxtLabel_RANK01_NumRANK).SetNumberToText(user.rank);
    GetElement(SAtlas_chIconSet_Icon).ChangeAtlasSprite(GetFaceOfOwn(profile.avator_character_id));
    GetElement(SAtlas_chIconSet01_Icon).ChangeAtlasSprite(GetFaceOfOwn(profile.first_favorite_user_character_id));
    GetElement(SAtlas_chIconSet02_Icon).ChangeAtlasSprite(GetFaceOfOwn(profile.second_favorite_user_character_id));
    GetElement(Txt_icon03001_NumGem).SetNumberToText(ItemUtility::GetCashCurrency(), StringUtility::MaxDigit::Digit9);
    GetElement(Txt_icon02001_NumCoin).SetNumberToText(ItemUtility::GetGameCurrency(), StringUtility::MaxDigit::Digit9);
    const int32_t needed = DataUtility::GetRankNextExp(user.rank);
    GetElement(TxtLabel_GageSet_NumNOW).SetNumberToText(user.exp);
    GetElement(TxtLabel_GageSet_NumMAX).SetNumberToText(needed);
    GetElement(Img_Gage_Gagemask).SetGauge(needed > 0 ? float(user.exp) / float(needed) : 0);
    ShowPass();
    const auto avatar = Global::localData().GetOwnCharacter(int32_t(profile.avator_character_id));
    ShowPicture(avatar ? avatar->uid : 0);
}

void PlayerDetailSceneScript::ShowOther() {
    Show(*other);
    GetElement(TxtLabel_RANK01_NumRANK).SetNumberToText(other->rank);
    GetElement(Node_panelSet_VIPSet).SetActive(false);
    GetElement(SAtlas_Other_FollowIcon).ChangeAtlasSprite(UI::Utility::GetFriendStateSpriteName(other->follow_state));
    GetElement(TxtLabel_BtnFollow_TextFollow)
        .SetMessageId(FriendNetwork::IsFollowed(other->follow_state) ? MsgId::UIComPlayerInfoFriendUnfollow : MsgId::UIComPlayerInfoFriendFollow);
    ShowPicture(other->avator_character_id);
}

void PlayerDetailSceneScript::ShowPass() {
    const GlobalData& session = GlobalData::Instance();
    GetElement(Node_panelSet_VIPSet).SetActive(session.vip_days > 0);
    const uint32_t days = session.GetVipDaysLeft();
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
        const int row = shown++;
        GetElement(Txt_Guild_TextBrigadeName, row).SetText(StringSurrogateUtility::ToNameLine(guild.guild_name));
        GuildUtility::SetEmblem(SceneId, GetElement(Node_Guild_PositionEmblemSet, row),
                                {uint32_t(guild.frame_id), uint32_t(guild.picture_id), uint32_t(guild.frame_param_1), std::to_string(guild.frame_param_2)}, row)
            .SetLocalScale({EmblemScale, EmblemScale, 1});
    }
    for (int row = 0; row < GuildCount; ++row) GetElement(Node_Guilds_Guild, row).SetActive(row < shown);
    GetElement(Node_Guilds_Nobody).SetActive(shown == 0);
}

void PlayerDetailSceneScript::ShowPicture(uint32_t characterUid) {
    if (std::exchange(pictureUid, characterUid) == characterUid) return;
    if (picture) picture->Destroy();
    if (characterUid == 0) return;
    CharacterResource{characterUid}.RequestPartyTexture(this, [this, characterUid](std::shared_ptr<const Sprite> sprite) {
        if (pictureUid != characterUid) return;
        picture = CharacterResource::CreatePartyTextureObject(std::move(sprite), GetObject(CanvasGroup_chwhole01_Picture));
        if (const SceneObject* foot = GetObject(Node_chwhole01_characterFoot)) UICharacterUtility::CorrectCharacterPos(picture.Get(), *foot, characterUid);
    });
}

// --- The player's own page

void PlayerDetailSceneScript::SetupField(uint64_t fieldId, uint64_t editButton, std::function<std::string(std::string_view)> filter,
                                         std::function<void(std::string)> accept) {
    auto* field = GetElement(fieldId).GetComponent<InputField>();
    if (!field) return;
    field->SetInteractable(false);
    field->onValueChanged.Add(this, [field, filter](const std::string& typed) {
        if (field->IsInteractable()) field->SetText(filter(typed));
    });
    field->onEndEdit.Add(this, [this, field, accept](const std::string& text) {
        field->SetInteractable(false);
        if (!IsBlank(text) && !SmutFilter::IsNGNameWord(text, !field->multiLine)) return accept(text);
        ShowOwn();
        SmutFilter::ShowNGWordDialog();
    });
    OnClick(editButton, [field] {
        field->SetInteractable(true);
        field->Focus();
    });
}

// What the server refuses is taken back, here and wherever else it is shown.
template <class Api>
static void TellRefusal(Api& done) {
    if (done.Result() == Api::ERROR_NGWORD) SmutFilter::ShowNGWordDialog();
    if (done.Result() == Api::ERROR_ENTERED_GRANWARS) Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonReturn);
}

// The name is kept though the page may have closed meanwhile.
void PlayerDetailSceneScript::ChangeName(std::string name) {
    if (name == GlobalData::Instance().GetUserName()) return;
    ApiUserUpdateusername api;
    api.request.name = name;
    auto showAgain = [self = Ref(this)] {
        if (self && !self->other) self->ShowOwn();
    };
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [showAgain](ApiUserUpdateusername& done) {
            if (done.Result() == ApiCore::SUCCESS && done.response->update.present) {
                const Text& changed = done.response->update.name;
                GlobalData::Instance().user_data.name = GlobalData::Instance().user_profile.name = changed;
                ErrorReport::SetUserName(changed);
            }
            TellRefusal(done);
            showAgain();
        },
        showAgain);
}

// The hero has another figure now.
static void ShowHeroOnQuests() {
    auto* quests = Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest);
    for (uint32_t id : {Own().avator_character_id, Own().first_favorite_user_character_id, Own().second_favorite_user_character_id})
        if (const auto unit = Global::localData().GetOwnCharacter(int32_t(id)); quests && unit && DataUtility::IsHeroOfEpisode2(unit->baseId()))
            quests->ChangePlayerCharacter(unit->uid);
}

// Changes that follow each other build on what was asked for before.
template <class Change>
void PlayerDetailSceneScript::ChangeProfile(Change change) {
    const std::string before = JsonMapper::ToJson(wanted->request);
    change(wanted->request);
    if (JsonMapper::ToJson(wanted->request) == before) return;
    ShowOwn();
    auto settle = [self = Ref(this)](bool isAgreed) {
        if (!self || self->other) return;
        if (!isAgreed) self->wanted = GetOwnAsRequest();
        self->ShowOwn();
    };
    Global::networkManager().Connect(
        *wanted, Owner::Nobody(),
        [settle, genderBefore = Own().gender](ApiUserSetprofile& done) {
            TellRefusal(done);
            settle(done.Result() == ApiCore::SUCCESS);
            if (Own().gender != genderBefore) ShowHeroOnQuests();
        },
        [settle] { settle(false); });
}

void PlayerDetailSceneScript::ChangeComment(std::string comment) {
    ChangeProfile([shaped = ShapeComment(comment)](ApiUserSetprofile::Request& profile) { profile.profile_comment = shaped; });
}

void PlayerDetailSceneScript::ChangeBirthday() {
    BirthdaySetDialogSceneScript::ShowDialog({int(wanted->request.month), int(wanted->request.day)}, sceneId, this, [this](Birthday chosen) {
        ChangeProfile([chosen](ApiUserSetprofile::Request& profile) {
            profile.month = uint32_t(chosen.month);
            profile.day = uint32_t(chosen.day);
        });
    });
}

void PlayerDetailSceneScript::ChangeFigure() {
    PlayerSetDialogSceneScript::ShowDialog({wanted->request.gender, wanted->request.element}, sceneId, this, [this](PlayerFigure chosen) {
        ChangeProfile([chosen](ApiUserSetprofile::Request& profile) {
            profile.gender = chosen.gender;
            profile.element = chosen.element;
        });
    });
}

void PlayerDetailSceneScript::SetSelectedCharacter(InputCharacterState place, const Data::Character& character) {
    ChangeProfile([place, id = uint32_t(character.serverId)](ApiUserSetprofile::Request& profile) {
        (place == InputCharacterState::AvatorCharacter          ? profile.avator_character_id
         : place == InputCharacterState::FirstFavoriteCharacter ? profile.first_favorite_user_character_id
                                                                : profile.second_favorite_user_character_id) = id;
    });
}

// The owner lets the player choose, while the page steps aside.
void PlayerDetailSceneScript::ChooseCharacter(InputCharacterState place) {
    if (!GetOwnerAs<IPlayerDetailInput>()) return;
    GetElement(AnimGrp_uiComPlayerInfo01).PlayAnimation("Out", this, [this, place, lock = EventSystemController::Instance().Lock("PlayerDetail")] {
        SetActiveRegisterChilds(false);
        if (auto* input = GetOwnerAs<IPlayerDetailInput>()) input->ChooseCharacter(place, [lock] {});
    });
}

void PlayerDetailSceneScript::PlayInAnimation() {
    SetActiveRegisterChilds(true);
    GetElement(AnimGrp_uiComPlayerInfo01).PlayAnimation("In");
}

// --- Somebody else's

void PlayerDetailSceneScript::Follow() {
    FriendNetwork::ChangeFollowState(*other, this, [this](const NwoFriendProfile& changed) {
        if (!other || other->profile_id != changed.profile_id) return;
        other->follow_state = changed.follow_state;
        ShowOther();
    });
}

}  // namespace Orvane
