/*
 * Lists the boost fields for RECORD, inner records first, and must be extended whenever a struct
 * in the header gains a member.
 */
#include "net/records/Boost.h"

namespace Orvane {

RECORD(NwoBoostEffect, boost_effect_id, boost_effect_category, magnification);
RECORD(NwoBoostTarget, boost_target_id, target_category, target_category_param);
RECORD(NwoBoostConditions, boost_condition_id, conditions, boost_target_list);
RECORD(NwoBoostInfo, boost_id, boost_category, boost_category_param, start_date, end_date, boost_effect_list, boost_conditions_list);

}  // namespace Orvane
