#pragma once
/// Codes by which banners and quests name the panel that they open (see PanelRegistry.h).

namespace harvale {

struct BillboardPanelCodeConst {
    static constexpr const char* BARN = "barn";
    static constexpr const char* SHOP = "shop";
    static constexpr const char* SHOP_PACKS = "shop_packs";
    static constexpr const char* WORKER_STATUS = "worker_status";
    static constexpr const char* JOB_BOARD = "job_board";
    static constexpr const char* SUPERHERO = "superhero";
    static constexpr const char* MILL = "mill";
    static constexpr const char* HVX_MINING = "hvx_mining";
    static constexpr const char* HVX_ASSETS_MINING = "hvx_assets_mining";  ///< opens the same panel as `ASSET_MINING`
    static constexpr const char* ASSET_MINING = "asset_mining";
    static constexpr const char* SEED_MINING = "seed_mining";      ///< opens that panel with only the seeds
    static constexpr const char* MYSTERY_BOXES = "mystery_boxes";  ///< opens that panel with the boxes
    static constexpr const char* HOW_TO_PLAY = "how_to_play";
    static constexpr const char* REFERRAL = "referral";
    static constexpr const char* WALLET = "wallet";
    static constexpr const char* EXCHANGE = "exchange";  ///< the exchange's web page
};

}  // namespace harvale
