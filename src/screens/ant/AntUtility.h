// What other screens ask of the Ant courses.
#pragma once

namespace Orvane::Data {
class Party;
}

namespace Orvane::AntUtility {

void OpenStrengthDetailDialog(const Data::Party& party);  // of what its strength is made

}  // namespace Orvane::AntUtility
