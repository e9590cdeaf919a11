/*
 * Runs the options page: volumes, push notices, deleting files and downloading all that is
 * missing. Volumes take effect and are saved as a slider moves. Notices gather in wanted and are
 * sent by OnUpdate() after a short rest: changedTime marks a waiting change, sent holds what went
 * out last, and sending counts the unanswered requests. Going back waits for both. A download
 * leads from DownloadAll() by the loading scene and ConfirmDownload() to EndDownload(), with
 * isDownloading up all the way.
 */
#include "screens/camp/CampOptionSceneScript.h"

#include "assets/AssetBundleManager.h"
#include "assets/DownloadManager.h"
#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Format.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/NotificationManager.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/PushNotice.h"
#include "scenes/CampOption.h"
#include "screens/camp/CampSceneScript.h"
#include "screens/camp/TargetList.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CampOption;
using Data::LocalSave, Data::LocalSaveKey;

SCENE_SCRIPT(CampOptionSceneScript);

namespace {

// Ties a slider to its label, its saved setting and its sound category. MoveVolume() takes the
// index into Volumes.
struct Volume {
    uint64_t slider, text;
    LocalSaveKey key;
    SoundManager::SoundCategory category;
};
constexpr Volume Volumes[] = {{Sl_Music_Volume, TxtLabel_Music_Value, LocalSaveKey::VolumeBGM, SoundManager::BGM},
                              {Sl_Effects_Volume, TxtLabel_Effects_Value, LocalSaveKey::VolumeSE, SoundManager::SE},
                              {Sl_Voices_Volume, TxtLabel_Voices_Value, LocalSaveKey::VolumeVoice, SoundManager::VOICE}};

// One switch is two toggles, off and on, for a single flag. Reset() goes back to isOnAtFirst.
struct Notice {
    uint64_t off, on;
    bool NwoPushNotice::* flag;
    bool isOnAtFirst;
};
constexpr Notice Notices[] = {{Tog_Switch_Off, Tog_Switch_On, &NwoPushNotice::operation_notice_flg, true},
                              {Tog_Switch_Off_1, Tog_Switch_On_1, &NwoPushNotice::stamina_notice_flg, true},
                              {Tog_Switch_Off_2, Tog_Switch_On_2, &NwoPushNotice::raid_stamina_notice_flg, true},
                              {Tog_Switch_Off_3, Tog_Switch_On_3, &NwoPushNotice::raid_event_notice_flg, false},
                              {Tog_Switch_Off_4, Tog_Switch_On_4, &NwoPushNotice::zenbel_notice_flg, false},
                              {Tog_Switch_Off_5, Tog_Switch_On_5, &NwoPushNotice::rod_battlestart_notice_flg, false}};

// Makes a copy the switches can change, while the global one stays as the server last confirmed
// it.
NwoPushNotice CopyNotices(const NwoPushNotice& from) {
    NwoPushNotice copy;
    for (const Notice& notice : Notices) copy.*notice.flag = from.*notice.flag;
    copy.granwars_notice_flg = from.granwars_notice_flg;  // which has no switch
    return copy;
}

// A flag added to Notices is copied and compared without further work here, but SendNotices()
// names its fields one by one and needs it too.
bool AreSame(const NwoPushNotice& one, const NwoPushNotice& other) {
    return one.granwars_notice_flg == other.granwars_notice_flg &&
           std::ranges::all_of(Notices, [&](const Notice& notice) { return one.*notice.flag == other.*notice.flag; });
}

std::vector<std::string> GetMissingBundles() {
    return AssetBundleManager::Instance().GetDownloadAssetBundleNameArray(ASSETBUNDLEDOWNLOADTYPE::ALL);
}

std::string GetDownloadSize() {
    constexpr int Gigabytes = 6987, Megabytes = 6988;
    // 1536 is shown as 1.50 with the gigabyte message, 512 as 512.00 with the megabyte one. The
    // larger unit begins at exactly 1024.
    const float size = AssetBundleManager::Instance().GetDownloadSizeWithMB(GetMissingBundles()), large = size / 1024;
    return Format("{0:0.00}", {large >= 1 ? large : size}) + MessageManager::GetMessage(large >= 1 ? Gigabytes : Megabytes);
}

constexpr std::string_view BlockKey = "CampOptionSceneScript";

}  // namespace

// --- Coming and going

void CampOptionSceneScript::OnInitialize() {
    for (size_t i = 0; i < std::size(Volumes); ++i)
        if (auto* slider = GetElement(Volumes[i].slider).GetComponent<Slider>()) {
            // The slider and the saved number run to 100; MoveVolume() divides by that for the
            // sound, so 50 becomes 0.5.
            slider->maxValue = 100;
            slider->onValueChanged.Add(this, [this, i](float value) { MoveVolume(i, value); });
        }
    for (const Notice& notice : Notices) {
        // The pointer to the flag is copied into the closure, which outlives this loop. wanted has
        // to change before WaitToSend() compares it.
        auto switchTo = [this, flag = notice.flag](bool isOn) {
            wanted.*flag = isOn;
            WaitToSend();
        };
        OnClick(notice.off, [switchTo] { switchTo(false); });
        OnClick(notice.on, [switchTo] { switchTo(true); });
    }
    OnClick(Btn_Sound_Reset, [this] { Reset(); });
    OnClick(Btn_Others_Delete, [this] { TargetList::Reduce(TargetList::Kind::Others, this); });
    OnClick(Btn_Sounds_Delete, [this] { TargetList::Reduce(TargetList::Kind::Sound, this); });
    OnClick(Btn_Download_Start, [this] { DownloadAll(); });
    OnClick(Btn_uiDownloading01_Stop, [this] { OnBackEvent(); });
}

void CampOptionSceneScript::OnInEventPreStart() {
    wanted = CopyNotices(GlobalData::Instance().push_notice);
    ShowSettings();
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideOptionSetting);
}

void CampOptionSceneScript::OnInEventPost() {
    GetElement(AnimGrp_uiCampOption01_Settings).SetActive(true);
    GetElement(AnimGrp_uiCampOption01_Settings).PlayAnimation("In");
    ShowDownloadSize();
}

void CampOptionSceneScript::OnOutEventPre() {
    if (changedTime) SendNotices();  // left by another way than back
    NotificationManager::Instance().UpdateNotificationSw();
    GetElement(AnimGrp_uiCampOption01_Settings).PlayAnimation("Out");
}

void CampOptionSceneScript::OnBackEvent() {
    constexpr int Header = 2876, Question = 2873;
    if (isDownloading) {
        // Between the press and the player's consent isDownloading is already up but the canvas is
        // not, so back does nothing then.
        const SceneObject* stop = GetObject(Canvas_uiDownloading01);
        if (!stop || !stop->IsActive()) return;  // it has yet to begin
        Global::downloadManager().Pause(true);
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, Header, Question, this,
                                                            [this](DialogButton button) {
                                                                // The download may have ended while the question was
                                                                // open, hence the second look at isDownloading. The
                                                                // pause is lifted after either answer, but only once
                                                                // EndDownload() has cancelled what was left.
                                                                if (button == DialogButton::Positive && isDownloading) EndDownload(false);
                                                                Global::downloadManager().Pause(false);
                                                            });
    }
    // While a change is waiting or unanswered the press is swallowed, and the player has to press
    // again.
    if (changedTime == 0 && sending == 0) CampSceneScript::ReturnTo(CampPage::Option);
}

// --- Sound

void CampOptionSceneScript::ShowSettings() {
    for (size_t i = 0; i < std::size(Volumes); ++i) {
        const float value = float(LocalSave::GetInt(Volumes[i].key));
        GetElement(Volumes[i].slider).SetSliderValue(value);
        MoveVolume(i, value);  // also when the slider stands there already
    }
    for (const Notice& notice : Notices) GetElement(wanted.*notice.flag ? notice.on : notice.off).ToggleSilently(true);
}

void CampOptionSceneScript::MoveVolume(size_t slider, float value) {
    const Volume& volume = Volumes[slider];
    GetElement(volume.text).SetText(Format("{0:0.#}", {value}));
    SoundManager::Instance().SetCategoryVolume(volume.category, Clamp01(value / 100));
    // Only whole numbers are saved: 70.4 over a saved 70 is shown and heard but writes nothing.
    // ShowSettings() passes the saved number itself and so causes no write here either.
    if (LocalSave::GetInt(volume.key) == int(value)) return;
    LocalSave::SetInt(volume.key, int(value));
    LocalSave::Save();
}

void CampOptionSceneScript::Reset() {
    // Deleted, not overwritten, so that ShowSettings() below reads what LocalSave gives for a
    // missing key.
    for (const Volume& volume : Volumes) LocalSave::Delete(volume.key);
    LocalSave::Save();
    wanted = {};
    for (const Notice& notice : Notices) wanted.*notice.flag = notice.isOnAtFirst;
    WaitToSend();
    ShowSettings();
}

// --- Notices. The server hears of them once they have rested.

void CampOptionSceneScript::WaitToSend() {
    // While a request is under way the global flags are out of date. If a switch was sent as on
    // and is turned off before the answer, the global still says off; compared with that, nothing
    // would seem changed and the server would stay at on.
    const NwoPushNotice& told = sending ? sent : GlobalData::Instance().push_notice;
    // Every further change starts the rest anew, and one taken back in time ends it without
    // sending.
    changedTime = AreSame(wanted, told) ? 0 : WebNetwork::Utility::NowServerUnixTime();
}

void CampOptionSceneScript::OnUpdate() {
    // Counted in whole seconds: changed at 100, it is sent at 102 and not yet at 101, so the rest
    // is always longer than one second.
    if (changedTime && WebNetwork::Utility::NowServerUnixTime() > changedTime + 1) SendNotices();
}

void CampOptionSceneScript::SendNotices() {
    changedTime = 0;
    // Set before connecting, since WaitToSend() compares with it for as long as sending is above
    // zero.
    sent = wanted;
    ++sending;
    ApiPushnoticeSet api;
    api.request.stamina_notice_flg = wanted.stamina_notice_flg;
    api.request.raid_stamina_notice_flg = wanted.raid_stamina_notice_flg;
    api.request.raid_event_notice_flg = wanted.raid_event_notice_flg;
    api.request.ant_notice_flg = wanted.granwars_notice_flg;  // by this name the server knows it
    api.request.operation_notice_flg = wanted.operation_notice_flg;
    api.request.zenbel_notice_flg = wanted.zenbel_notice_flg;
    api.request.rod_battlestart_notice_flg = wanted.rod_battlestart_notice_flg;
    // The request belongs to nobody and may be answered after the page has gone, so the screen is
    // reached by a Ref that is tested first. Both outcomes have to count down, or going back would
    // stay blocked.
    auto answered = [self = Ref(this)] {
        if (self) --self->sending;
    };
    // The flags are captured by value, because by the time of the answer the member sent may hold
    // those of a later request.
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [answered, sent = sent](ApiPushnoticeSet& done) {
            if (done.Result() == ApiCore::SUCCESS) {
                // Only a success brings the new flags into the global data; after any other result
                // the old ones stay.
                static_cast<NwoPushNotice&>(GlobalData::Instance().push_notice) = sent;
                NotificationManager::Instance().UpdateNotificationSw();
            }
            answered();
        },
        answered);
}

// --- Downloads

void CampOptionSceneScript::ShowDownloadSize() {
    constexpr int Size = 2888;
    const bool isAnything = !GetMissingBundles().empty();
    GetElement(Btn_Download_Start).SetButtonInteractable(isAnything);
    GetElement(TxtLabel_Download_Size).SetActive(isAnything);
    GetElement(TxtLabel_Download_Size).SetMessageId(Size, {{"size", GetDownloadSize()}});
}

void CampOptionSceneScript::DownloadAll() {
    // The flag goes up before the loading scene is asked for, so a second press finds it and
    // returns.
    if (std::exchange(isDownloading, true)) return;
    const auto playing = SoundManager::Instance().GetCurrentBGM();
    // Noted before the loading scene opens, for EndDownload() to play again; 0 when no music was
    // playing.
    music = playing ? playing->cueId : 0;
    Global::transitionController().SetActiveLoading(std::string(BlockKey), true);
    // The block set above is lifted whether or not this screen is still there; only the question
    // needs the screen.
    Global::sceneController().LoadSceneAdditiveAutoUnload(SCENES::Loading, Owner::Nobody(), [self = Ref(this)] {
        Global::transitionController().SetActiveLoading(std::string(BlockKey), false);
        if (self) self->ConfirmDownload();
    });
}

void CampOptionSceneScript::ConfirmDownload() {
    constexpr int Header = 2874, Question = 2871;
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonDecidePrev, MessageManager::GetMessage(Header),
                                      MessageManager::GetMessageWithVariables(Question, {{"size", GetDownloadSize()}}), this, {},
                                      [this](DialogButton button) {
                                          // A refusal ends like a stop, because the loading scene
                                          // is already open and has to go.
                                          if (button != DialogButton::Positive) return EndDownload(false);
                                          GetElement(Canvas_uiDownloading01).SetActive(true);
                                          Global::downloadManager().StartDownload({}, ASSETBUNDLEDOWNLOADTYPE::ALL, [self = Ref(this)] {
                                              // A finish reported after the player has stopped the
                                              // download is ignored.
                                              if (self && self->isDownloading) self->EndDownload(true);
                                          });
                                      });
}

// When complete, the loading scene stays until the player closes the message. When broken off, the
// downloads are reset and cancelled first and it goes at once.
void CampOptionSceneScript::EndDownload(bool isComplete) {
    constexpr int Header = 2875, Text = 2872;
    SoundManager::Instance().PlayBGM(music);
    auto leaveLoading = [this] {
        // The first call lowers the flag, so a second neither unloads the loading scene again nor
        // touches a download begun since.
        if (!std::exchange(isDownloading, false)) return;
        Global::sceneController().UnloadScene(SCENES::Loading);
        // Measured anew, because even a stopped download may have brought some of the bundles.
        ShowDownloadSize();
    };
    GetElement(Canvas_uiDownloading01).SetActive(false);
    if (isComplete)
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Text, this, {},
                                                            [leaveLoading](DialogButton) { leaveLoading(); });
    Global::downloadManager().Reset();
    Global::downloadManager().CancelResourceRequestAll();
    leaveLoading();
}

}  // namespace Orvane
