// How long the main thread is busy when all 26 replies of the game's start arrive in the same frame. The limit is 8 ms:
// `bench_load [RUNS]` prints the longest frame, and exits with 1 when that took longer.

#include <fmt/format.h>
#include <unistd.h>

#include <ctime>
#include <filesystem>

#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/RecordingPlatform.h"
#include "engine/scene/World.h"
#include "engine/storage/SettingsStore.h"
#include "localserver/LocalServer.h"
#include "server/Deployment.h"
#include "server/HV_Requests.h"
#include "server/records/Account.h"
#include "server/records/Animals.h"
#include "server/records/Crops.h"
#include "server/records/Farm.h"
#include "server/records/LaunchData.h"
#include "server/records/Market.h"
#include "server/records/Mining.h"
#include "server/records/Referral.h"

namespace harvale {
namespace {

constexpr double mostMilliseconds = 8;
constexpr int requestCount = 26;

int arrivedCount = 0;

template <class Reply>
Task<> CountArrival(Task<Reply> task) {
    const Reply reply = co_await task;
    if (reply.success) ++arrivedCount;
}

template <class... Replies>
void Expect(Task<Replies>... tasks) {
    (Run(CountArrival(std::move(tasks))), ...);
}

void SendAll(HV_Requests& ask) {
    Expect(ask.GetFeatureStatus(), ask.DeviceLog("webgl"), ask.GetLaunchData(), ask.GetCountryList(),
           ask.GetGameAssets(), ask.GetTickers(), ask.GetMarkets(), ask.GetStoreAssets(), ask.GetPackages(),
           ask.GetGcAssets(), ask.GetGcExtracts(), ask.GetHVXMiningConfigData(), ask.GetUserProfile(),
           ask.GetPlayerSettings(), ask.GetFarm(), ask.GetAnimalSheds(), ask.GetAnimalHealths(),
           ask.GetAnimalFeedPauseList(), ask.GetShRooms(), ask.GetAssets(), ask.GetObjectsList(), ask.GetObjPositions(),
           ask.GetLandCropList(), ask.GetTreeCropList(), ask.GetFeedsList(), ask.GetAppUpdateData("android", 127));
}

double BusyMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// The main thread's milliseconds in the frame in which all replies arrive; negative when one is missing or can't be
/// read.
double FrameWithAllReplies(localserver::LocalServer& server, World& world) {
    using namespace std::chrono_literals;
    server.Hold("*", 0);
    arrivedCount = 0;
    SendAll(*HV_Requests::instance());
    if (!server.WaitForHeld("*", requestCount)) return -1;
    server.Release("*");
    while (Services::Http().Unanswered(1min) > 0) Services::Http().WaitFor(5ms);
    const double start = BusyMilliseconds();
    world.Frame(1.0 / 60);
    const double busy = BusyMilliseconds() - start;
    return arrivedCount == requestCount ? busy : -1;
}

int Measure(int runs, const std::string& folder) {
    localserver::LocalServer server({.farm = "full_farm"});
    server.Start();
    Deployment::Use(Deployment::OnOneServer(server.Url()));
    SettingsStore settings(folder, {});
    HttpClient http;
    RecordingPlatform outside(folder);
    Services::Replace({.settings = &settings, .http = &http, .platform = &outside});
    settings.SetText("token", server.OwnSession().token);
    World world;
    world.AddSystem(Moment::Replies, [&http] { http.Poll(); });

    double longest = 0;
    for (int run = 0; run < runs; ++run) {
        const double milliseconds = FrameWithAllReplies(server, world);
        if (milliseconds < 0) {
            fmt::print("only {} of {} replies were read\n", arrivedCount, requestCount);
            return 2;
        }
        longest = std::max(longest, milliseconds);
    }
    fmt::print("{} runs, longest frame {:.2f} ms\n", runs, longest);
    return longest < mostMilliseconds ? 0 : 1;
}

}  // namespace
}  // namespace harvale

int main(int count, char** arguments) {
    const std::string folder = std::filesystem::temp_directory_path() / fmt::format("harvale-bench-{}", getpid());
    const int result = harvale::Measure(count > 1 ? std::atoi(arguments[1]) : 20, folder);
    std::filesystem::remove_all(folder);
    return result;
}
