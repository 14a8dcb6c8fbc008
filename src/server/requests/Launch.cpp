#include "server/LaunchReader.h"
#include "server/requests/Rows.h"

namespace harvale {

/// Fails when a required setting is missing: the game can't start with half of the launch data.
Reply<LaunchData> HV_Requests::GetLaunchData() {
    const auto reply =
        co_await Ask<JsonValue>(Get(HV_Api::getLaunchDataUrl), {.auth = Auth::None,
                                                                .decoder = Decoder::Raw,
                                                                .success = "Get game launch data success!",
                                                                .dataMeanSuccess = true,
                                                                .endsSession = false});
    if (!reply.success) co_return ResponseOf<LaunchData>{reply};
    std::optional<LaunchData> launchData = reply.result ? ReadLaunchData(*reply.result) : std::nullopt;
    if (!launchData) co_return ResponseOf<LaunchData>{Response::Failure()};
    co_return ResponseOf<LaunchData>{reply, std::move(*launchData)};
}

}  // namespace harvale
