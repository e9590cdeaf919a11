/*
 * Each action on the title bar only passes a description of itself to `Pending`, and the bar
 * reports its animation as ended at any time, so a caller that waits goes on at once.
 */
#include "ui/common/CommonTitleGuideSceneScript.h"

#include "engine/Log.h"

namespace Orvane {

void CommonTitleGuideSceneScript::SetTitleAndGuideText(const std::string&, const std::string&, bool, const std::string&) {
    Pending("sets the texts of the title bar");
}
void CommonTitleGuideSceneScript::RefleshTitleAndGuide() { Pending("shows the texts of the title bar"); }
void CommonTitleGuideSceneScript::RestoreTitleAndGuideMessage() { Pending("brings back the texts of the title bar"); }
void CommonTitleGuideSceneScript::Close() { Pending("closes the title bar"); }
bool CommonTitleGuideSceneScript::IsAnimationEnd() const { return true; }

}  // namespace Orvane
