#pragma once
/// For testers: writes the log and a description of the machine into a file. Five loops drawn in one stroke open the
/// save screen, which mails that file.
///
/// Switched off for players: the component then destroys its object at once, and no file is written.

#include <exception>
#include <fstream>

#include "core/LoopGesture.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessValue.h"
#include "engine/ui/InputField.h"

namespace harvale {

class LogToFile : public Component {
    HARVALE_COMPONENT(LogToFile)
public:
    /// Switches the log file on. Set it before the component is created: later changes have no effect.
    static inline ProcessValue<bool> isForTesters;

    // The buttons of the save screen.
    void GetFullLog();     ///< mails this log and those of earlier runs
    void GetCurrentLog();  ///< mails this log
    bool ClearLog();       ///< begins a new log file; false if the old one is missing
    void CloseSaveUI();

    static void LogInfo(const std::string& log, LogLevel inType);

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void CreateLogFile();
    void WriteException();
    static void OnTerminate();
    void WriteMessage(LogLevel level, std::string_view text);
    bool IsWritten(LogLevel level) const;
    bool IsGestureDone();
    void OpenSaveUI();

    std::string MakeMailCopy();
    std::vector<std::string> LogsOfEarlierRuns(const std::string& mailCopy) const;
    void SendMail(std::vector<std::string> attachments) const;

    std::string fileName = "Log";
    bool displayLog = false, displayWarning = true, displayError = true, displayStackTrace = true;
    Ref<GameObject> mSaveUI;
    Ref<InputField> mEmailInput;
    std::ofstream mWriter;
    std::string mFullPath;
    LoopGesture gesture;
    Log::Listener otherListener;
    static inline std::terminate_handler otherTerminateHandler = nullptr;
    static inline Ref<LogToFile> pInstance;
};

}  // namespace harvale
