// Buys from the shop what is paid for with items or points.
#pragma once

#include "screens/shop/ShopData.h"

namespace Orvane {

// Tells the player how it went. `onBought` hears then what the shop has left of it, or sells in its place.
void BuyProduct(const ProductData& product, int32_t num, Owner owner, std::function<void(const Maybe<NwoShop>& left)> onBought);

}  // namespace Orvane
