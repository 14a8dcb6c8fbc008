#pragma once
/// Keys of the settings in which the device remembers reminders. Those that end in DATE hold dates, most others count
/// how often a reminder was shown.

namespace harvale {

struct InAppComsConst {
    static constexpr const char* EXTRACTS_TO_GC = "EXTRACTS_TO_GC";
    static constexpr const char* ENOUGH_GC_VALUE = "ENOUGH_GC_VALUE";
    static constexpr const char* GUIDE_BOOK_VIEW_COUNT = "GUIDE_BOOK_VIEW_COUNT";
    static constexpr const char* ANIMAL_FED_DATE = "ANIMAL_FED_DATE";
    static constexpr const char* ANIMAL_FED_DIALOGUE_COUNT = "ANIMAL_FED_DIALOGUE_COUNT";
    static constexpr const char* ANIMAL_FED_POPUP_COUNT = "ANIMAL_FED_POPUP_COUNT";
    static constexpr const char* GROW_CROPS_DATE = "GROW_CROPS_DATE";
    static constexpr const char* GROW_CROPS_DIALOGUE_COUNT = "GROW_CROPS_DIALOGUE_COUNT";
    static constexpr const char* GROW_CROPS_POPUP_COUNT = "GROW_CROPS_POPUP_COUNT";
    static constexpr const char* GROW_CROPS_LAST_DATE = "GROW_CROPS_LAST_DATE";
    static constexpr const char* GRIND_CROPS_DATE = "GRIND_CROPS_DATE";
    static constexpr const char* GRIND_CROPS_DIALOGUE_COUNT = "GRIND_CROPS_DIALOGUE_COUNT";
    static constexpr const char* PLACING_UTILITY_ASSET_ON_LAND = "PLACING_UTILITY_ASSET_ON_LAND";
    static constexpr const char* PLACING_LANDCROP_ASSET_ON_LAND = "PLACING_LANDCROP_ASSET_ON_LAND";
    static constexpr const char* PLACING_TREECROP_ASSET_ON_LAND = "PLACING_TREECROP_ASSET_ON_LAND";
    static constexpr const char* FRUIT_FEED_CHECK_ON_THU = "FRUIT_FEED_CHECK_ON_THURSDAY";
    static constexpr const char* FRUIT_FEED_CHECK_ON_SAT = "FRUIT_FEED_CHECK_ON_SATURDAY";
    static constexpr const char* REFERRAL_POPUP_1 = "REFERRAL_POPUP_1";
    static constexpr const char* REFERRAL_POPUP_2 = "REFERRAL_POPUP_2";
    static constexpr const char* BUY_MORE_ASSETS_POPUP = "BUY_MORE_ASSETS_POPUP";
    static constexpr const char* HARVEST_DONE_IN_72HRS = "HARVEST_DONE_IN_72HRS";
    static constexpr const char* FEEDING_DONE_IN_72HRS = "FEEDING_DONE_IN_72HRS";
    static constexpr const char* HARVEST_DONE_AFTER_20DAYS = "HARVEST_DONE_AFTER_20DAYS";
    static constexpr const char* FEEDING_DONE_AFTER_20DAYS = "FEEDING_DONE_AFTER_20DAYS";
    static constexpr const char* ANIMAL_HEALTH_FEED_POPUP = "ANIMAL_HEALTH_FEED_POPUP";
};

}  // namespace harvale
