#include "battle_view/PreBattleDownloadFilter.h"

#include "engine/Log.h"

namespace Orvane {

void PreBattleDownloadFilter::Remove(OrderedSet<std::string>&) const { Pending("leaves out the bundles that a battle does not show"); }
void PreBattleDownloadFilter::Add(OrderedSet<std::string>&) const { Pending("adds the bundles of a battle's units"); }

}  // namespace Orvane
