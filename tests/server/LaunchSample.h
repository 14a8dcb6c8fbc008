#pragma once
/// Launch data with all required settings, and none of the optional ones.

namespace harvale {

constexpr const char* launchData = R"({
        "timeConfig": {"todayName": "sunday", "currentTime": "2024-05-01 10:00:00"},
        "feedConfigNew": [{"assetId": "cow", "takes": {"sun": [{"assetId": "hay", "count": 1.5}]}}],
        "settings": {
            "web_view_urls": {"exchange": "https://e", "terms": "Say \"yes\""}, "youtube_tutorials": [{"title": "First"}],
            "superhero_config": {"maxLevel": 3, "terms": [{"title": "T", "points": [{"text": "A \"quoted\" word"}]}]},
            "trial_assets_config": {}, "trial_mills_config": {}, "rateus_config": {"enabled": 1},
            "in_app_communications_enabled": "1", "history_urls": {"enabled": true, "urls": []},
            "show_next_produce_at": 1, "store_urls": {}, "referral_details": {}, "top_assets": {"assets": [{"id": "fcl"}]},
            "breed_feed_config": {}, "pro_mix": {"recipeId": 4}, "gc_conversion_enabled": 1,
            "special_event_config": "", "mill_fee_currency": "hvx", "features_enabled": {"asset_mining": 1}
        }})";

}  // namespace harvale
