#pragma once
/// Names of the events of `MobileAnalyticsService`. Keep the odd spellings: the service's older records have them, too.

namespace harvale {

struct AnalyticsConst {
    // The session
    static constexpr const char* LOGIN_SUCCESS = "login_success";
    static constexpr const char* LOGIN_FAIL = "login_fail";
    static constexpr const char* SIGN_UP_SUCCESS = "user_signup";
    static constexpr const char* SIGN_UP_FAIL = "sign_up_fail";
    static constexpr const char* TUTORIAL_BEGIN = "tutorial_begin";
    static constexpr const char* TUTORIAL_COMPLETED = "tutorial_completed";
    static constexpr const char* SESSION_OPEN_TIME = "session_open_time";
    static constexpr const char* APP_SESSION_INTERVALS = "app_session_intervals";  ///< start in Unix milliseconds
    static constexpr const char* SESSION_TIME = "session_time";                    ///< length in milliseconds

    // Buying and selling
    static constexpr const char* PURCHASE_ASSET_SUCCESS = "puchase_asset_success";
    static constexpr const char* PURCHASE_ASSET_FAIL = "purchase_asset_fail";
    static constexpr const char* PURCHASE_EXCHANGE_SUCCESS = "purchase_exchange_success";
    static constexpr const char* PURCHASE_EXCHANGE_FAIL = "purchase_exchange_fail";
    static constexpr const char* EARN_TRX = "earn_trx";
    static constexpr const char* SPENT_TRX = "spent_trx";
    static constexpr const char* EVENT_BEFORE_DEPOSIT = "event_before_deposit";
    static constexpr const char* EVENT_AFTER_DEPOSIT = "event_after_deposit";
    static constexpr const char* TIME_SPENT_EXCHANGE = "time_spent_exchange";
    static constexpr const char* TIME_SPENT_INVENTORY = "time_spent_inventory";

    // Friends
    static constexpr const char* JOIN_GROUP = "join_group";
    static constexpr const char* SHARE_REFERRAL = "share_referral";
    static constexpr const char* WHATSAPP_REFERRAL_SHARE = "whatsApp_referral_share";
    static constexpr const char* FACEBOOK_REFERRAL_SHARE = "facebook_referral_share";
    static constexpr const char* TELEGRAM_REFERRAL_SHARE = "telegram_referral_share";
    static constexpr const char* TWITTER_REFERRAL_SHARE = "twitter_referral_share";
    static constexpr const char* COPY_REFERRAL_SHARE = "copy_referral_share";
    static constexpr const char* COPLAYER_FARM_SPENT_TIME = "coplayer_farm_spent_time";  ///< in seconds
    static constexpr const char* SOCIAL_SHARE_POPUP = "social_share_pop_up";
    static constexpr const char* SOCIAL_SHARE_POPUP_CLICK = "social_share_pop_up_clicks";

    // Nudges; the action is `Nudge::category`
    static constexpr const char* IN_APP_POPUP_SHOWN = "in_app_popup_shown";
    static constexpr const char* IN_APP_RESPONSE_OKAY_CLICKED = "in_app_response_clicked";
    static constexpr const char* IN_APP_RESPONSE_BTN2_CLICKED = "in_app_response_btn2_clicked";

    // Games and jobs
    static constexpr const char* FISHING_SPENT_TIME = "fishing_spent_time";  ///< in seconds
    static constexpr const char* FISHING_GAME_VISIT = "fishing_game_visit";
    static constexpr const char* FISHING_GAME_SCORE = "fishing_game_score";            ///< the time, "win" or "loss"
    static constexpr const char* SEEDING_GAME_SPENT_TIME = "seeding_game_spent_time";  ///< in whole seconds
    static constexpr const char* SEEDING_GAME_VISIT = "seeding_game_visit";
    static constexpr const char* SEEDING_GAME_SCORE = "seeding_game_score";  ///< score, time and winning streak
    static constexpr const char* JOB_BOARD_VISIT = "job_board_visit";        ///< no parameters, as the wheel's events
    static constexpr const char* SPIN_WHEEL_FREE = "spin_wheel_free";
    static constexpr const char* SPIN_WHEEL_PAID = "spin_wheel_paid";
    static constexpr const char* SPIN_WHEEL_SHARE = "spin_wheel_share";
};

}  // namespace harvale
