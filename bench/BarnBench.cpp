// Opens the barn and the shop's list of all collectibles for a player who has all 138 assets. Limits: 4 ms to build the
// cards, 50 ms for a frame until their pictures are there, and no more memory after 200 openings.
//
//     ninja -C build/bench bench_barn && build/bench/bench/bench_barn

#include <malloc.h>

#include "FarmInWindow.h"
#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "economy/shop/ShopPanelUi.h"
#include "session/AllAssetsData.h"

using namespace harvale;

namespace {

void Measure(FarmInWindow& farm, std::string_view panel, void (*open)()) {
    const auto close = [&] {
        PanelRegistry::Close(panel);
        farm.Frames(4, 0.1);
        farm.Frames(1);
    };
    fmt::print("{}\n", panel);
    for (const char* time : {"first", "second"}) {
        const double start = NowMs();
        open();
        const double built = NowMs() - start;
        fmt::print("  {:<7} opening: built in {:5.1f} ms, longest frame {:5.1f} ms\n", time, built,
                   farm.LongestFrame());
        farm.Frames(60);
        fmt::print("  {:<7} second later: longest frame {:5.1f} ms\n", "", farm.LongestFrame());
        close();
    }
    const auto openOften = [&](int times) {
        for (; times > 0; --times) {
            open();
            farm.Frames(1);
            close();
        }
        return double(mallinfo2().uordblks) / 1024;
    };
    const double before = openOften(50);  // not counted: the farm's own memory settles in its first minute
    fmt::print("  200 openings keep {:.0f} KiB\n", openOften(200) - before);
}

}  // namespace

int main() {
    FarmInWindow farm;
    const std::vector<Shared<AssetDetails>>& assets = AllAssetsData::instance()->allAssets;
    for (const Shared<AssetDetails>& asset : assets) AllAssetsData::instance()->updateAssetBalance(asset->id, 5, 0);
    fmt::print("{} assets; the farm alone: longest frame {:.1f} ms\n", assets.size(), farm.LongestFrame());
    Measure(farm, PanelNames::BARN, [] { PanelRegistry::Open(PanelNames::BARN); });
    Measure(farm, PanelNames::SHOP, [] { ShopPanelUi::instance()->OpenAllCollectiblesPanel(); });
    return 0;
}
