#include "data/MessageUtility.h"

#include "core/MessageManager.h"
#include "tables/Text.h"

namespace Orvane::MessageUtility {

namespace {

constexpr uint32_t lasting[] = {MESSAGERESOURCE::Initialize, MESSAGERESOURCE::uiCommon, MESSAGERESOURCE::uiMenu};

}  // namespace

void Initialize() {
    MessageManager& messages = MessageManager::Instance();
    messages.Initialize();
    for (uint32_t file : lasting) messages.LoadGroup(file);
}

void LoadAfterDownload() {
    MessageManager& messages = MessageManager::Instance();
    messages.LoadGroup(MESSAGERESOURCE::downloadCommon);
    for (uint32_t file : lasting) messages.LoadOverwriteGroup(file);
}

bool IsLoadComplete() { return MessageManager::Instance().IsLoadComplete(); }

}  // namespace Orvane::MessageUtility
