#include "mining/jobs/DynamicLinkCreator.h"

#include <gmock/gmock.h>

#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "mining/MiningTest.h"
#include "server/Deployment.h"

namespace harvale {
namespace {

using localserver::Fault;
using testing::HasSubstr;
using testing::Not;

constexpr const char *shared = "Come earn $HVX", *problem = TestHost::toast;

class DynamicLinkCreatorTest : public MiningTest {
protected:
    /// Shares a job. Returns what the game has sent to other programs and to the clipboard.
    std::string Share(int jobId) {
        host.Outside();
        harvale::Run(DynamicLinkCreator::CreateSharingLinkAsync(jobId, false));
        host.Advance(1s);
        return host.Outside().ToJson();
    }
    void UseShortLinks() {
        Deployment deployment = Deployment::Current();
        deployment.shortLinkService = host.server.Url();
        deployment.shortLinkKey = "key&1";
        Deployment::Use(deployment);
    }
    void AnswerShortLinks(const char* body) {
        host.server.AddFault({.path = "POST v1/shortLinks", .kind = Fault::Kind::Body, .body = body});
    }
};

class FailingLinks final : public LinkService {
public:
    explicit FailingLinks(ShortLink answer) : answer(std::move(answer)) {}
    void Shorten(const std::string&, std::function<void(const ShortLink&)> onAnswer) override { onAnswer(answer); }

private:
    ShortLink answer;
};

TEST_F(DynamicLinkCreatorTest, WhatOnePlayerSharesOpensTheSameJobForAnother) {
    const std::string text = Share(1000000000);
    EXPECT_THAT(text, HasSubstr(shared));
    const size_t from = text.find("http");
    const std::string link = text.substr(from, text.find_first_of("\"\\ ", from) - from);
    host.Do({{"do", "link"}, {"url", link}});
    host.UntilText("MiningAvatarStatus.jobAvailableDescription", "Play and complete Job No. 1000000000 to earn 12 HVX",
                   30s);
}

TEST_F(DynamicLinkCreatorTest, WithoutALinkNothingIsShared) {
    EXPECT_THAT(Share(0), Not(HasSubstr(shared)));
    EXPECT_EQ(host.Text(problem), " No Job Id !!");
    Services::Platform().links = std::make_unique<FailingLinks>(ShortLink{.isCancelled = true});
    EXPECT_THAT(Share(12), Not(HasSubstr(shared)));
    EXPECT_EQ(host.Text(problem), " CreateSortLink was canceled !!");
    Services::Platform().links = std::make_unique<FailingLinks>(ShortLink{.problem = "offline"});
    EXPECT_THAT(Share(12), Not(HasSubstr(shared)));
    EXPECT_EQ(host.Text(problem), " CreateSortLink encountered an error:offline");
}

TEST_F(DynamicLinkCreatorTest, TheServiceOnTheWebWantsItsKey) {
    UseShortLinks();
    AnswerShortLinks(R"({"shortLink":"https://farm.test/abc"})");
    EXPECT_THAT(Share(12), HasSubstr("Follow this link to find the job: https://farm.test/abc"));
    EXPECT_EQ(Requests("v1/shortLinks?key=key%261"), 1);
    AnswerShortLinks(R"({"warning":[]})");
    EXPECT_THAT(Share(12), Not(HasSubstr(shared)));
    EXPECT_EQ(host.Text(problem), "Sharing Link Cannot be Created, Try again after some time!!");
}

}  // namespace
}  // namespace harvale
