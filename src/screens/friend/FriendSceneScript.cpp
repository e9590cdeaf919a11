/*
 * Lists players in three tabs and lets the user follow them, chat with them or open their profile.
 * Switching to a list tab empties the list and asks for the first page; page buttons and the
 * search ask likewise. Each of these requests takes a new number from `asked`, and an answer with
 * an older one is dropped, so a late reply can't replace a newer one. Rows are drawn from
 * `entries`, and later changes to one look it up again by profile id. Unread counts come
 * separately from the chat.
 */
#include "screens/friend/FriendSceneScript.h"

#include "chat/SkyledgeChatController.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "net/NetworkManager.h"
#include "scenes/Friend.h"
#include "screens/chat/ChatSceneScript.h"
#include "screens/friend/FriendNetwork.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::Friend;

SCENE_SCRIPT(FriendSceneScript);

struct TabRow {
    int name, title;
    uint32_t guide;
};
// The rows stand in the order of Tab, whose values index this array and are also the menu's
// indices.
constexpr TabRow Tabs[] = {
    {MsgId::UIFriendMenuBtnFriendFollow, MsgId::UIFriendFollowFriendMainTitle, UICOMMONTITLEGUIDESETTINGS::TitleGuideFriend},
    {MsgId::UIFriendMenuBtnFriendFollower, MsgId::UIFriendFollowerFriendMainTitle, UICOMMONTITLEGUIDESETTINGS::TitleGuideFriendFollower},
    {MsgId::UIFriendMenuBtnFriendRetrieval, 0, UICOMMONTITLEGUIDESETTINGS::TitleGuideFriendSearch},
};

void FriendSceneScript::OnInitialize() {
    list.emplace(*this, UIListView::Ids{ScrRect_List_ScrollView, VLayout_Viewport_Content, Btn_Content_friendpanelset},
                 [this](int index, int copy) { Fill(index, copy); });
    pages.emplace(*this, PageButtons::Elements PAGE_BUTTONS_ELEMENTS(HLayout_uiFriend_Pageset, Pageset), this,
                  [this](int page) { Ask(page); });
    profileView.emplace(*this);
    OnPress(Btn_Content_friendpanelset, [this](const NwoFriendProfile& profile) { OpenProfile(profile); });
    OnPress(Btn_friendpanelset_ChatBtn, [this](const NwoFriendProfile& profile) { OpenChat(profile); });
    OnPress(Btn_friendpanelset_FollowBtn, [this](const NwoFriendProfile& profile) {
        // A refused change doesn't call back, so the row keeps its old state. After a successful
        // one the unread count is fetched again, since the two may have become friends or ceased
        // to be.
        FriendNetwork::ChangeFollowState(profile, this, [this](const NwoFriendProfile& changed) {
            Change(changed.profile_id, [&](Entry& entry) { entry.profile = changed; });
            CountUnread(changed.profile_id);
        });
    });
    SetupSearch();
}

BottomMenuTabs FriendSceneScript::CreateBottomMenuTabSetting() {
    return MakeBottomMenuTabs(Tabs, &TabRow::name, [this](int index) { ShowTab(Tab(index)); });
}

void FriendSceneScript::OnBackEvent() { Global::transitionController().ChangeScene(SCENES::HomeNavi); }

// --- What is listed

void FriendSceneScript::ShowTab(Tab next) {
    tab = next;
    // Raised here too, because the search tab sends nothing by itself and a late page of the old
    // tab would otherwise fill it.
    ++asked;
    const bool isSearch = tab == Tab::Search;
    OpenTitleAndGuide(Tabs[size_t(tab)].guide);
    GetElement(TxtLabel_UpperPartSet_Texttitle).SetMessageId(Tabs[size_t(tab)].title);
    GetElement(Node_UpperPartSet_NumSet).SetActive(!isSearch);
    GetElement(Node_uiFriend_Search).SetActive(isSearch);
    if (auto* field = GetElement(Img_Search_Cord).GetComponent<InputField>()) field->SetText("");
    Show({}, 0, 0);
    // Show has just turned this label on for a count of 0, but the answer isn't there yet.
    GetElement(TxtLabel_List_TextNoContent).SetActive(false);
    if (!isSearch) Ask(0);
}

static int CountPages(int entries) {
    const int perPage = int(Accessor::Constant[CONSTANT::FriendListPageLimit].value);
    // With a page size of 0 or less everything counts as one page.
    return perPage > 0 ? PageButtons::Count(entries, perPage) : 1;
}

void FriendSceneScript::Ask(int page) {
    // One lambda serves both lists; the member pointers say where each reply keeps its profiles
    // and its count. On failure the list stays as it is.
    auto take = [this, page, number = ++asked](auto& done, auto entriesOf, auto countOf) {
        if (number != asked || done.Result() != ApiCore::SUCCESS || !done.response->replace.present) return;
        const auto& reply = done.response->replace;
        const int last = std::max(CountPages(reply.*countOf) - 1, 0);
        // Pages count from 0. If page 2 was asked for and the count now makes two pages, `last` is
        // 1 and that page is requested instead.
        if (page > last) return Ask(last);  // there are fewer than before
        Show(reply.*entriesOf, reply.*countOf, page);
    };
    using Follow = ApiFriendGetfollowlist;
    using Follower = ApiFriendGetfollowerlist;
    if (tab == Tab::Follow)
        FriendNetwork::RequestGetFollowList(
            page, this, [take](Follow& done) { take(done, &Follow::Replace::follow_list, &Follow::Replace::follow_count); });
    else
        FriendNetwork::RequestGetFollowerList(
            page, this, [take](Follower& done) { take(done, &Follower::Replace::follower_list, &Follower::Replace::follower_count); });
}

void FriendSceneScript::Show(const List<NwoFriendProfile>& profiles, int count, int page) {
    constexpr int MostFollowers = 1000;
    entries.clear();
    for (const NwoFriendProfile& profile : profiles) entries.push_back({profile});
    list->SetItemNum(int(entries.size()));
    GetElement(TxtLabel_List_TextNoContent).SetActive(count == 0);
    // The player's own limit holds for the follow tab; the other tabs, or a missing status, take
    // 1000.
    const int most = tab == Tab::Follow && Global::playerStatus() ? Global::playerStatus()->maxFollow() : MostFollowers;
    GetElement(TxtLabel_NumSet_TextNum).SetMessageId(MsgId::UIFriendFollowFriendMainNum, {{"FollowCount", count}, {"MaxFollow", most}});
    pages->Show(page, CountPages(count));
    // Runs over a copy, so that what CountUnread sets off can't disturb the loop.
    for (const Entry& entry : std::vector(entries)) CountUnread(entry.profile.profile_id);
}

// The count is set to 0 first and stays so for anyone who isn't a friend. For a friend the chat's
// callback keeps the id and not the entry, which may be gone by the time it is called.
void FriendSceneScript::CountUnread(uint32_t profileId) {
    Change(profileId, [&](Entry& entry) {
        entry.unread = 0;
        if (!FriendNetwork::IsFriend(entry.profile.follow_state)) return;
        auto& chat = SkyledgeChatController::Instance();
        chat.GetMessageOneTime(
            chat.GetFriendChatRoomName(profileId), this,
            [this, profileId](const SkyledgeChatController::Preview& preview) {
                Change(profileId, [&](Entry& one) { one.unread = preview.count; });
            },
            chat.UnreadMessageOnly);
    });
}

// An id that isn't listed is ignored, which late answers rely on. Otherwise the list is redrawn
// here, so the callers needn't do it.
void FriendSceneScript::Change(uint32_t profileId, const std::function<void(Entry&)>& change) {
    const auto entry = std::ranges::find(entries, profileId, [](const Entry& one) { return one.profile.profile_id; });
    if (entry == entries.end()) return;
    change(*entry);
    list->RedrawListView();
}

// `index` picks the entry, `copy` the row element it is drawn on. Both outcomes of a condition set
// the element, since a copy may have shown another entry before.
void FriendSceneScript::Fill(int index, int copy) {
    const auto& [profile, unread] = entries[size_t(index)];
    const bool isFriend = FriendNetwork::IsFriend(profile.follow_state);
    auto element = [&](uint64_t id) { return GetElement(id, copy); };
    element(SAtlas_friendpanelset_CharaFace)
        .ChangeAtlasSprite(RowOrEmpty(Accessor::Character, profile.avator_character_id).iconTextureName);
    element(Txt_friendpanelset_TextPlayerName).SetText(StringSurrogateUtility::ToNameLine(profile.name));
    element(TxtLabel_friendpanelset_TextRank).SetMessageId(MsgId::UIFriendFollowFriendPanelSetRank, {{"Rank", profile.rank}});
    element(TxtLabel_friendpanelset_Textlogintime).SetText(ConvertFromTime::LastTimeToString(profile.last_login_at));
    element(SAtlas_friendpanelset_FollowIcon).ChangeAtlasSprite(UI::Utility::GetFriendStateSpriteName(profile.follow_state));
    element(TxtLabel_FollowBtn_TextFollow)
        .SetMessageId(FriendNetwork::IsFollowed(profile.follow_state) ? MsgId::UIFriendCancelFollowFriendPanelSetSort
                                                                      : MsgId::UIFriendFollowFriendPanelSetSort);
    element(Btn_friendpanelset_ChatBtn).SetButtonInteractable(isFriend);
    element(Node_ChatBtn_IconUnread).SetActive(isFriend && unread > 0);
    // 99 is shown as it is; from 100 on the message with 99 takes over.
    if (unread < 100) element(TxtLabel_IconUnread_TextUnread).SetNumberToText(unread);
    else element(TxtLabel_IconUnread_TextUnread).SetMessageId(MsgId::UIFriendUnreadChatNumMax, {{"Num", 99}});
}

// --- What can be done with them

template <class Action>
void FriendSceneScript::OnPress(uint64_t element, Action action) {
    // The entry is looked up at the time of the press, and a copy that stands for none is ignored.
    // The action gets its own copy of the profile, because it may change `entries`.
    OnClick(element, [this, action](int copy) {
        const int index = list->GetListIndex(copy);
        if (index >= 0 && index < int(entries.size())) action(NwoFriendProfile(entries[size_t(index)].profile));
    });
}

void FriendSceneScript::OpenProfile(const NwoFriendProfile& profile) {
    // Only the follow state comes back here, not a whole profile; friendship may have changed with
    // it, hence the new count.
    profileView->Open(profile, this, [this, id = profile.profile_id](int32_t followState) {
        Change(id, [&](Entry& entry) { entry.profile.follow_state = followState; });
        CountUnread(id);
    });
}

void FriendSceneScript::OpenChat(const NwoFriendProfile& profile) {
    Change(profile.profile_id, [](Entry& entry) { entry.unread = 0; });
    ChatSceneScript::Open({.type = ChatType::FriendChat, .room = SkyledgeChatController::GetFriendChatRoomName(profile.profile_id)},
                          sceneId, this, {});
}

// --- Searching

void FriendSceneScript::SetupSearch() {
    // Nine digits make at most 999,999,999, which fits in the 32-bit profile id.
    constexpr int MostDigits = 9;
    const std::string own = Data::LocalSave::GetString(Data::LocalSaveKey::UserProfileId);
    if (!own.empty()) GetElement(TxtLabel_Own_TextMyID).SetMessageId(MsgId::UIFriendSearchDataSet01MyID, {{"Id", own}});
    GetElement(Btn_Search_BtnSearch).SetButtonInteractable(false);
    OnClick(Btn_Search_BtnSearch, [this] { Search(); });
    auto* field = GetElement(Img_Search_Cord).GetComponent<InputField>();
    // Without the field the button stays disabled, so it can't start Search, which reads the
    // field.
    if (!field) return;
    field->content = InputField::Content::Digits;
    field->characterLimit = MostDigits;
    field->onValueChanged.Add(this,
                              [this](const std::string& text) { GetElement(Btn_Search_BtnSearch).SetButtonInteractable(!text.empty()); });
}

void FriendSceneScript::Search() {
    const auto* field = GetElement(Img_Search_Cord).GetComponent<InputField>();
    if (Global::networkManager().HasRequestApi<ApiFriendSearch>()) return;  // else a wrong number is told of twice
    FriendNetwork::RequestFriendSearch(
        uint32_t(std::strtoul(field->GetText().c_str(), nullptr, 10)), this, [this, number = ++asked](ApiFriendSearch& done) {
            if (number != asked || tab != Tab::Search || done.Result() != ApiCore::SUCCESS || !done.response->replace.present) return;
            List<NwoFriendProfile> found;
            if (done.response->replace.profile_data.present) found.push_back(done.response->replace.profile_data);
            // A reply without a profile still counts as an answer: the list is emptied and the
            // label for no content appears.
            Show(found, int(found.size()), 0);
        });
}

}  // namespace Orvane
