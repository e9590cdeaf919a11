/*
 * Deletes downloaded files that are no longer needed, after asking the player. `Reduce` gets the
 * names of unused bundles and pictures from the server, the constructor turns them into entries,
 * and `Confirm` shows their size and asks. On a yes, `Delete` starts the removal behind the
 * loading screen, and `WaitForDeletion` reports the end and leads to the title scene. The list is
 * handed on by value, so no step depends on an object of the one before.
 */
#include "screens/camp/TargetList.h"

#include "assets/DownloadManager.h"
#include "assets/FileStreamQueueManager.h"
#include "assets/ResourceSystem.h"
#include "core/DialogManager.h"
#include "core/Format.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "tables/Scenes.h"
#include "ui/loading/LoadingSceneScript.h"

namespace Orvane {
namespace {

std::vector<std::string> ToStrings(const List<Text>& names) { return {names.begin(), names.end()}; }

// Looks once per frame until the file queue is empty. It counts the whole queue, so other work
// waiting there delays the message too. `name` is a message id, not a text.
Steps WaitForDeletion(int name) {
    constexpr int Title = 8125, Done = 8126;
    while (Global::fileStreamQueueManager().ReamingQueueCount() > 0) co_yield nextFrame;
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonOk, MessageManager::GetMessage(Title),
                                      MessageManager::GetMessageWithVariables(Done, {{"DataType", MessageManager::GetMessage(name)}}),
                                      Owner::Nobody(), [](DialogButton) { DialogManager::ChangeScene(SCENES::Title); });
}

}  // namespace

TargetList::TargetList(Kind kind, const std::vector<std::string>& unusedBundles, const std::vector<std::string>& unusedPictures)
    : kind(kind) {
    // Sounds are found locally, so the server's names play no part; the other kind takes bundles,
    // films and pictures.
    if (kind == Kind::Sound) {
        files = LocalFileUtility::PickupDeleteSoundFileEntries();
        return;
    }
    bundles = Global::resourceSystem().PickupDeleteAssetBundleEntries(unusedBundles);
    files = LocalFileUtility::PickupDeleteMovieFileEntries();
    const auto pictures = LocalFileUtility::PickupDeleteTextureFileEntries(unusedPictures);
    files.insert(files.end(), pictures.begin(), pictures.end());
}

int64_t TargetList::GetDeleteFileSize() const {
    int64_t size = 0;
    for (const auto& bundle : bundles) size += int64_t(bundle.size);
    for (const auto& file : files) size += file.size;
    return size;
}

// The division by 1024 first drops to whole kilobytes, then gives megabytes: 1572864 bytes are
// 1536 and show as 1.50. Very small sizes are raised to 0.01, so that the question never speaks of
// 0.00.
std::string TargetList::GetSizeText() const {
    constexpr float Least = 0.01f;
    return Format("{0:0.00}", {std::max(float(GetDeleteFileSize() / 1024) / 1024, Least)});
}

int TargetList::GetName() const { return kind == Kind::Sound ? 8128 : 8127; }

void TargetList::Reduce(Kind kind, Owner owner) {
    NetworkManager& network = Global::networkManager();
    // A second press while the request is under way does nothing, which keeps two questions from
    // coming up.
    if (network.HasRequestApi<ApiUserUnusedassetlist>()) return;
    // Without an answer there are still the films and sounds.
    network.Connect(
        ApiUserUnusedassetlist(), owner,
        [=](ApiUserUnusedassetlist& done) {
            const bool isKnown = done.Result() == ApiCore::SUCCESS && done.response->replace.present;
            const ApiUserUnusedassetlist::Replace unused = isKnown ? done.response->replace : ApiUserUnusedassetlist::Replace();
            TargetList(kind, ToStrings(unused.assetbundle_name_list), ToStrings(unused.texture_name_list)).Confirm(owner);
        },
        [=] { TargetList(kind, {}, {}).Confirm(owner); });
}

void TargetList::Confirm(Owner owner) const {
    constexpr int NothingTitle = 8123, Nothing = 8124, Title = 8121, Question = 8122;
    // Also protects `Delete`: a size above zero means at least one entry, so the progress there
    // never divides by zero.
    if (GetDeleteFileSize() <= 0) return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, NothingTitle, Nothing);
    const std::vector<Variable> what{{"DataType", MessageManager::GetMessage(GetName())}, {"size", GetSizeText()}};
    // The callback takes a copy, because the list made in `Reduce` is a temporary and is gone
    // before the player answers.
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonDecidePrev, MessageManager::GetMessage(Title),
                                      MessageManager::GetMessageWithVariables(Question, what), std::move(owner),
                                      [targets = *this](DialogButton button) {
                                          if (button == DialogButton::Positive) Delete(targets);
                                      });
}

// Behind the loading screen, so that nothing asks for what is going.
void TargetList::Delete(TargetList targets) {
    Global::sceneController().LoadSceneAdditive(SCENES::Loading, Owner::Nobody(), [targets = std::move(targets)] {
        constexpr int Progress = 8150;
        const int count = int(targets.bundles.size() + targets.files.size());
        if (auto* loading = Global::sceneController().FindSceneBase<LoadingSceneScript>(SCENES::Loading)) {
            // The share that has left the queue: of 8 entries with 2 still waiting, 6 / 8 * 100
            // gives 75.
            loading->SetProgressCalculation(
                [count] { return float(count - Global::fileStreamQueueManager().ReamingQueueCount()) / float(count) * 100; });
            loading->SetProgressText(MessageManager::GetMessage(Progress));
        }
        // Both deletions must be started before the waiting task is added; it could otherwise find
        // the queue empty and announce the end at once.
        Global::resourceSystem().DeleteListAsync(targets.bundles);
        LocalFileUtility::DeleteFileListAsync(targets.files);
        Global::downloadManager().AddTask(WaitForDeletion(targets.GetName()));
    });
}

}  // namespace Orvane
