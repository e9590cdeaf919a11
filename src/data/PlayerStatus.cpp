/*
 * Keeps the limits that follow from the player's rank, the releases still to be announced and the
 * count of time bonuses left. Limits are worked out when asked for, and again only after the rank
 * has changed. Release lists live in memory, with a copy in the local save that lets announcements
 * outlast a restart; the merge at login reads that copy back.
 */
#include "data/PlayerStatus.h"

#include "core/Json.h"
#include "core/ListUtility.h"
#include "data/DataUtility.h"
#include "data/LocalSave.h"
#include "net/GlobalData.h"
#include "net/Utility.h"
#include "tables/System.h"

namespace Orvane::Data {
namespace {

using Releases = std::vector<int32_t>;

void DeleteCache(LocalSaveKey key) {
    if (!LocalSave::HasKey(key)) return;
    LocalSave::Delete(key);
    LocalSave::Save();
}

// An empty list is kept as a missing key, not as empty JSON.
void Cache(const Releases& releases, LocalSaveKey key) {
    if (releases.empty()) return DeleteCache(key);
    LocalSave::SetString(key, JsonMapper::ToJson(releases));
    LocalSave::Save();
}

// The announcements that an earlier start did not come to, then the new ones; the sum is kept again.
void MergeWithCache(Releases& releases, LocalSaveKey key, const Releases& added) {
    // If the saved text yields no list, only the new releases are added. The whole merged list is
    // then written, not just the additions.
    if (auto cached = JsonMapper::ToObject<Releases>(LocalSave::GetString(key))) ListExtension::MergeRangeSafe(releases, *cached);
    ListExtension::MergeRangeSafe(releases, added);
    Cache(releases, key);
}

}  // namespace

// The rank last used guards the table lookups, so an unchanged rank costs one comparison.
void PlayerStatus::ApplyPlayerRank() {
    int32_t rank = GlobalData::Instance().user_data.rank;
    if (rank == currentPlayerRank) return;
    currentPlayerRank = rank;
    stamina = DataUtility::GetPlayerMaxStamina(rank);
    follow = DataUtility::GetPlayerMaxFollow(rank);
    guild = DataUtility::GetPlayerMaxGuild(rank);
}

// The comma runs the refresh before the member is read, so callers need not update anything first.
int32_t PlayerStatus::maxStamina() { return ApplyPlayerRank(), stamina; }
int32_t PlayerStatus::maxFollow() { return ApplyPlayerRank(), follow; }
int32_t PlayerStatus::maxGuild() { return ApplyPlayerRank(), guild; }

// With nothing new, the save is neither read nor written.
void PlayerStatus::ApplyInsertReleaseIdList(const Releases& source) {
    if (!source.empty()) MergeWithCache(insertSystemReleaseIdList, LocalSaveKey::SystemReleaseNotice, source);
}
// Merged in memory only; the login merge is what writes this list to the save.
void PlayerStatus::ApplyInsertLevelReleaseIdList(const Releases& source) {
    ListExtension::MergeRangeSafe(insertSystemLevelReleaseIdList, source);
}

// Runs even for empty lists, since releases saved earlier must still be loaded.
void PlayerStatus::MergeReleasesAtLogin(const Releases& releases, const Releases& levelReleases) {
    MergeWithCache(insertSystemReleaseIdList, LocalSaveKey::SystemReleaseNotice, releases);
    MergeWithCache(insertSystemLevelReleaseIdList, LocalSaveKey::SystemLevelReleaseNotice, levelReleases);
}

// Writes only if something was removed. Removing the last entry deletes the key.
void PlayerStatus::ForgetRelease(uint32_t release) {
    if (std::erase(insertSystemReleaseIdList, int32_t(release))) Cache(insertSystemReleaseIdList, LocalSaveKey::SystemReleaseNotice);
}

// Memory and save are cleared together; a key left behind would bring its announcements back at
// the next login merge.
void PlayerStatus::ResetNotice() {
    insertClearedChapterId = 0;
    insertSystemReleaseIdList.clear();
    insertSystemLevelReleaseIdList.clear();
    DeleteCache(LocalSaveKey::SystemReleaseNotice);
    DeleteCache(LocalSaveKey::SystemLevelReleaseNotice);
}

bool PlayerStatus::IsQuestNoticeExist() const {
    return insertClearedChapterId || !insertSystemReleaseIdList.empty() || !insertSystemLevelReleaseIdList.empty();
}

bool PlayerStatus::IsNewlyReleased(uint32_t release) const { return ListUtility::Contains(insertSystemReleaseIdList, int32_t(release)); }
bool PlayerStatus::IsRaidReleased() const { return IsNewlyReleased(SYSTEMRELEASEFLAG::ReleaseRaid); }
bool PlayerStatus::IsTutorialQuestNewlyReleased() const { return IsNewlyReleased(SYSTEMRELEASEFLAG::ReleaseIlvane); }
bool PlayerStatus::IsReriravMorvaTypeChangeReleased() const { return IsNewlyReleased(SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav); }
bool PlayerStatus::IsBeginnerQuestNewlyReleased() const { return IsNewlyReleased(SYSTEMRELEASEFLAG::ReleaseBeginnerQuest); }

// Counts the scheduled times that the server's clock has reached, the present second included,
// less the uses. Two reached and one used leave 1; two reached and three used give 0, not -1.
int32_t PlayerStatus::GetTimeBonusCountRest() const {
    int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    auto available = std::ranges::count_if(timeBonusSchedule, [&](int64_t time) { return time <= now; });
    return std::max(0, int32_t(available) - timeBonusUseCount);
}

}  // namespace Orvane::Data
