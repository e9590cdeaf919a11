/*
 * Gives RECORD the field lists of the shop structs, each in declaration order. Cash sales run from
 * a NwoCashPurchase category down to its products, while ordinary and event shops share the small
 * NwoShop row of a shop id and a number.
 */
#include "net/records/Shop.h"

namespace Orvane {

RECORD(NwoCashProduct, purchase_id, flg_prohibits_purchase, product_id, product_kind, package_type, icon_name, icon_download_path, name,
       description, detailed_description, price, count, limit, purchase_count, band_type, details_button);
RECORD(NwoCashPurchase, package_category_id, category_panel, sale_type, sale_type_description, category_banner, category, category_name,
       start_date, end_date, next_purchaseable_date, decoration, user_condition, player_rank, login_num, is_campaign, priority,
       flg_invisible_cashpoint_shortage, shortage_view_type, shop_decoration_id, cash_product_list, is_first_press_limited, is_new,
       category_banner_path);
RECORD(NwoCashPurchaseItemset, purchase_id, itemexpansion_list);
RECORD(NwoShop, shop_id, num);
RECORD(NwoShopList, shop_dict);
RECORD(NwoEventShop, event_id, end_unixtime, shop_list);

}  // namespace Orvane
