#include "mining/jobs/DynamicLinkCreator.h"

#include <fmt/format.h>

#include <optional>

#include "core/PopupPanel.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/text/Encoding.h"
#include "hud/sharing/SharePicture.h"
#include "hud/sharing/SharingText.h"
#include "server/Deployment.h"
#include "server/HV_Api.h"
#include "server/ServerCall.h"

namespace harvale {
namespace {

constexpr SharingText sharedJob{
    .header = "", .message = "", .sharingMessage = "", .picture = "app/social_sharing/jobs_{n}.png"};

/// A link that opens the job in the game on phones, and the farm's web page on other devices.
std::string LongLinkTo(const std::string& linkId) {
    const Deployment& deployment = Deployment::Current();
    const LinkService& service = *Services::Platform().links;
    const std::string link = service.LongLink({.page = deployment.web_prod_Domain + "?JobId=" + linkId,
                                               .domain = deployment.linkDomain,
                                               .androidPackage = deployment.androidPackage,
                                               .iosBundle = deployment.iosBundle,
                                               .appStoreId = deployment.appStoreId});
    return link + "&ofl=" + PercentEncode(HV_Api::domain() + "farm-view?JobId=" + linkId);
}

/// Shortens the link through the service's web API, which needs the game's key.
Task<std::string> CreateSortLinkWeb(std::string longLink) {
    const Deployment& deployment = Deployment::Current();
    HttpRequest request{.verb = HttpVerb::Post, .contentType = "application/json"};
    request.url = deployment.shortLinkService + "v1/shortLinks?key=" + PercentEncode(deployment.shortLinkKey);
    request.body = JsonValue(JsonValue::Object{{"longDynamicLink", longLink}, {"suffix", nullptr}}).ToJson();
    const HttpReply reply = co_await Send(std::move(request));
    const std::optional<JsonValue> answer = JsonValue::Parse(reply.body);
    const std::string link = reply.IsSuccess() && answer ? (*answer)["shortLink"].AsText() : "";
    if (link.empty())
        PopupPanel::ShowToast("Sharing Link Cannot be Created, Try again after some time!!", PopupMessageType::FAILURE);
    co_return link;
}

Task<std::string> CreateSortLink(std::string longLink) {
    // Shared pointer: the reply may come after this task was destroyed at the end of the game.
    const auto answer = std::make_shared<std::optional<ShortLink>>();
    Services::Platform().links->Shorten(longLink, [answer](const ShortLink& link) { *answer = link; });
    co_await Until([&answer] { return answer->has_value(); });
    const ShortLink& link = **answer;
    if (link.isCancelled)
        PopupPanel::ShowToast(" CreateSortLink was canceled !!", PopupMessageType::FAILURE);
    else if (link.address.empty())
        PopupPanel::ShowToast(" CreateSortLink encountered an error:" + link.problem, PopupMessageType::FAILURE);
    co_return link.address;
}

}  // namespace

Task<> DynamicLinkCreator::CreateSharingLinkAsync(int jobId, bool isPrivate) {
    if (jobId == 0) co_return PopupPanel::ShowToast(" No Job Id !!", PopupMessageType::FAILURE);
    const std::string linkId = PercentEncode(fmt::format("{}_{}", jobId, isPrivate ? "private" : "public"));
    const bool isMadeOnTheWeb = !Deployment::Current().shortLinkKey.empty();
    const std::string link =
        co_await (isMadeOnTheWeb ? CreateSortLinkWeb(LongLinkTo(linkId)) : CreateSortLink(LongLinkTo(linkId)));
    if (link.empty()) co_return;
    const std::string message = fmt::format(
        "Come earn $HVX by completing the job that I've just posted in Harvale.\n"
        "Follow this link to find the job: {}\n"
        "Know more about taking up jobs in Harvale: {}\n"
        "#FarmJobs $HVX",
        link, Deployment::Current().jobsArticle);
    co_await SharePictureAt(PickPicture(sharedJob), message);
}

}  // namespace harvale
