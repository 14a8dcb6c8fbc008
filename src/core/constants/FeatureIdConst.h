#pragma once
/// Features that the server can switch off on each platform, by their ids.

namespace harvale {

struct FeatureIdConst {
    static constexpr const char* FEATURE_HVX_MINING_V1 = "hvx_m_v1";
    static constexpr const char* FEATURE_HVX_MINING_V2 = "hvx_m_v2";
    static constexpr const char* FEATURE_SH_MINING = "sh_mint";
    static constexpr const char* FEATURE_ASSET_MINING = "asset_mining";
    static constexpr const char* FEATURE_CRAFTING_ENERGY = "craft_pro_mix";
    static constexpr const char* FEATURE_CRAFTING_SBF = "craft_sbf";  ///< breed feed
    static constexpr const char* FEATURE_TRADE = "trade";
    static constexpr const char* FEATURE_SH_BREEDING = "sh_breeding";
    static constexpr const char* FEATURE_JOBS_DASHBOARD = "mining_jobs";
    static constexpr const char* FEATURE_INVITE_AND_EARN = "referral";
    static constexpr const char* FEATURE_SPIN_THE_WHEEL = "spin_wheel";
    static constexpr const char* FEATURE_FISHING_GAME = "fishing_game";
    static constexpr const char* FEATURE_FISHING_TOURNAMENT = "fishing_tourn";
    static constexpr const char* FEATURE_VISIT_A_FARM = "visit_farm";
    static constexpr const char* FEATURE_GRAZING = "grazing";
    static constexpr const char* FEATURE_HEALTH_RESTORE = "health_restore";
    static constexpr const char* FEATURE_BIOME_MINING = "biome_mine";
};

}  // namespace harvale
