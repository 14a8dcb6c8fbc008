#pragma once
/// A second player at the same server. His game runs in a process of its own, and gets its commands line by line:
///
///     OtherPlayer hazel(host.server);
///     hazel.Ask({{"do", "tap"}, {"at", "Lobby.farmNowButton"}});

#include <sys/stat.h>

#include <cstdio>
#include <filesystem>

#include "engine/json/JsonValue.h"
#include "host/TemporaryFolder.h"
#include "localserver/LocalServer.h"

namespace harvale {

class OtherPlayer {
public:
    explicit OtherPlayer(const localserver::LocalServer& server) {
        const auto program =
            std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "bin/harvale";
        const std::string answersFile = folder.path + "/answers";
        mkfifo(answersFile.c_str(), 0600);
        commands =
            popen(fmt::format("exec '{}' --drive --server '{}' --data '{}' --size 1280x720 --seed 2 > '{}' 2> '{}'",
                              program.string(), server.Url(), folder.path + "/data", answersFile, folder.path + "/log")
                      .c_str(),
                  "w");
        answers = std::fopen(answersFile.c_str(), "r");
    }
    ~OtherPlayer() {
        Ask({{"do", "quit"}});
        pclose(commands);
        std::fclose(answers);
    }
    OtherPlayer(const OtherPlayer&) = delete;

    /// Runs any command of the driver, and returns its answer.
    JsonValue Ask(const JsonValue::Object& command) {
        std::fprintf(commands, "%s\n", JsonValue(command).ToJson().c_str());
        std::fflush(commands);
        std::string line;
        for (int letter = 0; (letter = std::fgetc(answers)) != EOF && letter != '\n';) line += char(letter);
        return JsonValue::Parse(line).value_or(JsonValue(JsonValue::Object()));
    }

private:
    TemporaryFolder folder;
    FILE *commands, *answers;
};

}  // namespace harvale
