#include "core/LogToFile.h"

#include <fstream>

#include "core/widgets/WidgetTest.h"

namespace harvale {
namespace {

class LogToFileTest : public WidgetTest {
protected:
    Ref<LogToFile> Start() {
        const Ref<GameObject> made = Make(
            R"({"name": "Tester", "rect": {"anchor": "fill"}, "LogToFile": {"mSaveUI": "Save", "mEmailInput": "Address"},
            "children": [{"name": "Save", "children": [{"name": "Address", "use": "controls/Field"}]}]})");
        return made ? made->GetComponent<LogToFile>() : nullptr;
    }
    std::vector<std::string> Files() const {
        std::vector<std::string> names;
        std::error_code none;
        for (const auto& file : std::filesystem::directory_iterator(folder.path + "/Harvale_Logs", none)) {
            names.push_back(file.path().filename());
        }
        std::sort(names.begin(), names.end());
        return names;
    }
    std::string Read(const std::string& name) const {
        std::ifstream file(folder.path + "/Harvale_Logs/" + name);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    void DrawLoops(int count) {
        for (int i = 0; i < count * 40; ++i) {
            const float angle = float(i) * glm::radians(9.0F);
            const Vec2 at = Vec2(960, 540) + 300.0F * Vec2(std::cos(angle), std::sin(angle));
            if (i == 0)
                Press(at);
            else
                MoveTo(at);
        }
    }
};

TEST_F(LogToFileTest, DoesNothingInPlayersGames) {
    const Ref<LogToFile> log = Start();
    Frame();
    EXPECT_FALSE(log);
    EXPECT_EQ(Files(), std::vector<std::string>());
}

TEST_F(LogToFileTest, WritesAndMailsWhatTestersNeed) {
    LogToFile::isForTesters = true;
    const std::time_t now = Clock::Get().UnixSeconds();
    const std::tm local = *std::localtime(&now);
    const Ref<LogToFile> log = Start();
    ASSERT_EQ(Files().size(), 1u);
    const std::string name = Files()[0];
    EXPECT_TRUE(name.starts_with(fmt::format("Log-{}-{}-", local.tm_mday, local.tm_mon + 1))) << name;
    LogToFile::LogInfo("no news", LogLevel::Plain);
    LogToFile::LogInfo("the well is dry", LogLevel::Warning);
    const std::string text = Read(name);
    EXPECT_TRUE(text.starts_with(std::string(49, ':') + "\n\nModel: ")) << text;
    // The stack trace follows the message.
    EXPECT_NE(text.find("\nthe well is dry\n\n"), std::string::npos) << text;
    EXPECT_NE(text.find("test_core", text.find("the well is dry")), std::string::npos) << text;
    EXPECT_TRUE(text.ends_with("]\n" + std::string(83, ':') + "\n")) << text;
    EXPECT_EQ(text.find("no news"), std::string::npos);

    std::ofstream(folder.path + "/Harvale_Logs/Log-1-1-2024(9-5).txt") << "old";
    const Ref<GameObject> save = log->object().Find("Save");
    DrawLoops(4);
    Release();
    DrawLoops(4);
    EXPECT_FALSE(save->IsActive()) << "the finger was lifted in between";
    Release();
    DrawLoops(6);
    EXPECT_TRUE(save->IsActive());
    Release();
    save->Find("Address")->GetComponent<InputField>()->SetText("tester@farm.example");
    phone.Take();
    log->GetFullLog();
    EXPECT_FALSE(save->IsActive());
    const JsonValue::List calls = phone.Take();
    ASSERT_EQ(calls.size(), 1u);
    const std::string mail = calls[0].ToJson();
    for (const char* part : {"tester@farm.example", "Game Logs", "CurrLog-", "Log-1-1-2024(9-5).txt"}) {
        EXPECT_NE(mail.find(part), std::string::npos) << part << " in " << mail;
    }
    EXPECT_EQ(mail.find("/" + name), std::string::npos) << "the open file itself stays here";
    EXPECT_TRUE(log->ClearLog());
    EXPECT_EQ(Read(name), std::string(49, ':') + "\n\n");
}

TEST_F(LogToFileTest, TheLastWordsAreWhyTheGameEnded) {
    LogToFile::isForTesters = true;
    const auto fail = [] { throw std::out_of_range("no such field"); };
    const auto end = [&]() noexcept {
        Start();
        fail();
    };
    EXPECT_DEATH(end(), "");
    ASSERT_EQ(Files().size(), 1u);
    const std::string text = Read(Files()[0]);
    EXPECT_NE(text.find("EXCEPTION " + std::string(31, ':') + "\n\n"), std::string::npos) << text;
    EXPECT_NE(text.find("test_core", text.find("\nno such field\n")), std::string::npos) << text;
}

}  // namespace
}  // namespace harvale
