// The party that the tutorial's gacha drew. The battle after it starts with this party, also after a restart.
#pragma once

#include "assets/FileUtility.h"
#include "data/Party.h"
#include "engine/Settings.h"

namespace Orvane::Data::TutorialGachaData {

inline std::string fullPath() {
    return FileUtility::EncryptPath("tutorialparty@" + Setting("application_identifier"), FileUtility::persistentDataPath());
}
inline bool Save(const Party& party) { return FileUtility::SaveFileWithBinaryFormatter(party, fullPath()); }
inline std::shared_ptr<Party> Load() { return FileUtility::LoadFileWithBinaryFormatter<Party>(fullPath()); }
inline void DeleteFile() { FileUtility::Delete(fullPath()); }

}  // namespace Orvane::Data::TutorialGachaData
