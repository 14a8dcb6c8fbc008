#include "server/HV_Api.h"

#include <gtest/gtest.h>

#include "engine/base/ProcessValue.h"
#include "server/Deployment.h"

namespace harvale {
namespace {

TEST(HV_ApiTest, SwitchesAllAddressesBetweenLiveAndTestServers) {
    Deployment::Use({.prod_Domain = "https://live/",
                     .test_Domain = "https://test",
                     .socket_prod_Domain = "wss://live/",
                     .socket_test_Domain = "wss://test/",
                     .web_prod_Domain = "https://web/"});
    EXPECT_EQ(std::string(HV_Api::getLaunchDataUrl), "https://live/api/v1/game/launch");
    EXPECT_EQ(HV_Api::termsUrl(), "https://web/terms?showHeader=0&showFooter=0");
    for (const int pdt : {0, 2, -1}) {
        HV_Api::ChangeDomain(pdt);
        EXPECT_TRUE(HV_Api::IsTestAPI());
        EXPECT_EQ(std::string(HV_Api::getLaunchDataUrl), "https://test/api/v1/game/launch");
        EXPECT_EQ(HV_Api::privacyPolicyUrl(), "https://test/privacy?showHeader=0&showFooter=0");
        EXPECT_EQ(HV_Api::socket_domain(), "wss://test/");
        HV_Api::ChangeDomain(1);
        EXPECT_FALSE(HV_Api::IsTestAPI());
        EXPECT_EQ(HV_Api::socket_domain(), "wss://live/");
    }
}

}  // namespace
}  // namespace harvale
