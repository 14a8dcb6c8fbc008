#include "analytics/EventParameterMapping.h"

#include "analytics/AnalyticsDataHelper.h"
#include "analytics/EventNames.h"
#include "engine/text/Text.h"

namespace harvale {

JsonValue EventParameterMapping::GetParameterValue(const std::string& name) {
    using Helper = AnalyticsDataHelper;
    const std::string_view wanted = Trim(name);
    if (wanted == CommonParameters::IsTester) return Helper::IsTester();
    if (wanted == CommonParameters::EvmWalletID) return Helper::GetWalletAddress(WalletType::USDT);
    if (wanted == CommonParameters::TrnWalletID) return Helper::GetWalletAddress(WalletType::TRX);
    if (wanted == CommonParameters::FarmerName) return Helper::FarmerName();
    if (wanted == CommonParameters::FarmWorth) return Helper::FarmWorth();
    return "NA";
}

JsonValue::Object EventParameterMapping::GetParameterDict(const std::vector<std::string>& names) {
    JsonValue::Object values;
    for (const std::string& name : names) values.emplace_back(name, GetParameterValue(name));
    return values;
}

}  // namespace harvale
