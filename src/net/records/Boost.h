// Campaigns that raise rewards.
#pragma once

#include "core/Record.h"

namespace Orvane {

struct NwoBoostEffect {
    uint32_t boost_effect_id = 0;
    int32_t boost_effect_category = 0;
    int32_t magnification = 0;
};

struct NwoBoostTarget {
    uint32_t boost_target_id = 0;
    int32_t target_category = 0;
    uint32_t target_category_param = 0;
};

// Groups targets under one condition; an empty boost_target_list names none.
struct NwoBoostConditions {
    uint32_t boost_condition_id = 0;
    int32_t conditions = 0;
    List<NwoBoostTarget> boost_target_list;
};

struct NwoBoostInfo {
    uint32_t boost_id = 0;
    int32_t boost_category = 0;  // 1: quests of the type in boost_category_param
    // Its meaning depends on boost_category, so read that first. It is signed, unlike
    // target_category_param in NwoBoostTarget.
    int32_t boost_category_param = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
    List<NwoBoostEffect> boost_effect_list;
    List<NwoBoostConditions> boost_conditions_list;
};

}  // namespace Orvane
