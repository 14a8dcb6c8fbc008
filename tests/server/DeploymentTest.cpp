/*
 * Writes a settings file for each case, may add an environment variable, and reads both through
 * Deployment::ReadSettings. Either settings come back or a sentence that names the file or
 * variable at fault, never both.
 */
#include "server/Deployment.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/storage/Files.h"
#include "host/TemporaryFolder.h"

namespace harvale {
namespace {

TEST(Deployment, IsSetByFileAndEnvironmentOrRefusedWithASentence) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "/servers.json";
    // The first text is 15 characters long, so the reader misses the rest at column 16.
    const struct {
        std::string content, pushSite, problem;
    } cases[] = {
        {R"({"prod_Domain":)", "", file + " cannot be read: Line 1, column 16: incomplete JSON."},
        {"[]", "", file + " cannot be read: it holds no JSON object."},
        {R"({"prod_domain":"https://acre.example/"})", "", file + ": prod_domain is no setting."},
        {R"({"prod_Domain":""})", "", file + ": prod_Domain needs an address like https://farm.example/."},
        {R"({"prod_Domain":"http://acre.example/"})", "",  // the password would go unencrypted
         file + ": prod_Domain needs an address like https://farm.example/."},
        {R"({"socket_prod_Domain":"https://acre.example/"})", "",
         file + ": socket_prod_Domain needs an address like wss://farm.example/."},
        {R"({"supportMail":["help@acre.example"]})", "", file + ": supportMail needs a text."},
        {"{}", "http://push.example/", "HARVALE_PUSHSITE needs an address like https://farm.example/."},
        {R"({"prod_Domain":"http://localhost:80","chatGroupPage":"","pushSite":"https://old.example/"})",
         "https://push.example", ""},
    };
    std::optional<JsonValue> settings;
    for (const auto& [content, pushSite, expected] : cases) {
        ASSERT_TRUE(WriteFile(file, content));
        if (!pushSite.empty()) setenv("HARVALE_PUSHSITE", pushSite.c_str(), 1);
        std::string problem;
        settings = Deployment::ReadSettings(file, problem);
        // Removed after each case, or the address would reach the next one.
        unsetenv("HARVALE_PUSHSITE");
        EXPECT_EQ(problem, expected);
        EXPECT_EQ(settings.has_value(), expected.empty()) << content;
    }
    // Only the last case leaves settings behind. They show that the environment wins over the
    // file, a missing final slash is added, an empty page is kept and plain http is accepted for
    // localhost.
    ASSERT_TRUE(settings);
    EXPECT_EQ(settings->ToJson(),
              R"({"prod_Domain":"http://localhost:80/","chatGroupPage":"","pushSite":"https://push.example/"})");
}

}  // namespace
}  // namespace harvale
