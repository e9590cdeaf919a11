// Shops and purchases.
#pragma once

#include "net/records/Item.h"

namespace Orvane {

struct NwoCashProduct {
    int32_t purchase_id = 0;
    bool flg_prohibits_purchase = false;
    Text product_id = "";
    int32_t product_kind = 0;
    int32_t package_type = 0;
    Text icon_name = "";
    Text icon_download_path = "";
    Text name = "";
    Text description = "";
    Text detailed_description = "";
    int32_t price = 0;
    int32_t count = 0;
    int32_t limit = 0;
    int32_t purchase_count = 0;
    int32_t band_type = 0;
    int32_t details_button = 0;
};

// One sale category with its products inside it. Dates, priority and conditions are set for the
// category, while price, limit and purchase count belong to each product in cash_product_list.
struct NwoCashPurchase {
    int32_t package_category_id = 0;
    int32_t category_panel = 0;
    int32_t sale_type = 0;
    Text sale_type_description = "";
    int32_t category_banner = 0;
    int32_t category = 0;
    Text category_name = "";
    int64_t start_date = 0;
    int64_t end_date = 0;
    int64_t next_purchaseable_date = 0;
    int32_t decoration = 0;
    int32_t user_condition = 0;
    int32_t player_rank = 0;
    int32_t login_num = 0;
    int32_t is_campaign = 0;
    int32_t priority = 0;
    bool flg_invisible_cashpoint_shortage = false;
    int32_t shortage_view_type = 0;
    uint32_t shop_decoration_id = 0;
    List<NwoCashProduct> cash_product_list;
    bool is_first_press_limited = false;
    bool is_new = false;
    Text category_banner_path = "";
};

// Item contents are kept apart from the product: NwoCashProduct also has a purchase_id but no item
// list, so the id links the two.
struct NwoCashPurchaseItemset {
    int32_t purchase_id = 0;
    List<NwoItemExpansion> itemexpansion_list;
};

struct NwoShop {
    int32_t shop_id = 0;
    int32_t num = 0;
};

struct NwoShopList {
    // Each value is a list, so reading the shops takes two loops, one over the map and one over
    // each group.
    Map<std::string, List<NwoShop>> shop_dict;  // groups of lines; the keys are not used
};

struct NwoEventShop {
    int32_t event_id = 0;
    // 32-bit, unlike the 64-bit dates of NwoCashPurchase, so the largest time it can hold is
    // 2147483647.
    int32_t end_unixtime = 0;
    List<NwoShop> shop_list;
};

}  // namespace Orvane
