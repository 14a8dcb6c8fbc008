#include "core/LogToFile.h"

#include <execinfo.h>

#include <ctime>
#include <filesystem>
#include <typeinfo>

#include "core/DeviceReport.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Screen.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(LogToFile, Component, (GetFullLog, GetCurrentLog, ClearLog, CloseSaveUI),
                                      fileName, displayLog, displayWarning, displayError, displayStackTrace, mSaveUI,
                                      mEmailInput)

namespace {

const std::string shortLine(49, ':'), longLine(83, ':');

std::string Folder() {
    return Services::Options().dataFolder + "/Harvale_Logs";
}

/// Returns the end of a log's file name: "-5-3-2024(14-7).txt".
std::string TimeStamp() {
    const std::time_t now = Clock::Get().UnixSeconds();
    std::tm local{};
    localtime_r(&now, &local);
    return fmt::format("-{}-{}-{}({}-{}).txt", local.tm_mday, local.tm_mon + 1, local.tm_year + 1900, local.tm_hour,
                       local.tm_min);
}

std::string MailCopyStart() {
    return Folder() + "/CurrLog";
}

bool IsMailCopy(const std::string& path) {
    return path.starts_with(MailCopyStart()) && path.ends_with(".txt");
}

std::vector<std::string> AllLogs() {
    std::vector<std::string> paths;
    std::error_code problem;
    for (const auto& file : std::filesystem::directory_iterator(Folder(), problem)) {
        if (file.path().extension() == ".txt") paths.push_back(file.path().string());
    }
    std::sort(paths.begin(), paths.end());
    return paths;
}

/// Returns the calling functions, the last one first. `addr2line` finds the names of those that appear only as
/// addresses.
std::string StackTrace() {
    void* calls[64];
    const int count = backtrace(calls, std::size(calls));
    const std::unique_ptr<char*, decltype(&std::free)> lines(backtrace_symbols(calls, count), std::free);
    std::string trace;
    for (int i = 0; lines && i < count; ++i) trace += lines.get()[i] + std::string("\n");
    return trace;
}

void DeleteQuietly(const std::string& path) {
    std::error_code problem;
    std::filesystem::remove(path, problem);
}

}  // namespace

void LogToFile::OnCreate() {
    if (pInstance || !*isForTesters) return GameObject::Destroy(object());
    pInstance = this;
    CreateLogFile();
    otherListener = Log::SetListener([this](LogLevel level, std::string_view text) {
        WriteMessage(level, text);
        if (otherListener) otherListener(level, text);
    });
    object().KeepAcrossScenes();
    CloseSaveUI();
    mWriter << DeviceReport() << "\n" << longLine << "\n" << std::flush;
    otherTerminateHandler = std::set_terminate(OnTerminate);
}

void LogToFile::OnDestroy() {
    if (pInstance != this) return;
    Log::SetListener(std::move(otherListener));
    std::set_terminate(otherTerminateHandler);
    pInstance = nullptr;
}

// --- Writing ---------------------------------------------------------------------------------------------------------

void LogToFile::CreateLogFile() {
    std::error_code problem;
    std::filesystem::create_directories(Folder(), problem);
    mFullPath = Folder() + "/" + fileName + TimeStamp();
    mWriter = std::ofstream(mFullPath, std::ios::trunc);
    mWriter << shortLine << "\n\n" << std::flush;
}

void LogToFile::WriteException() {
    const std::exception_ptr thrown = std::current_exception();
    if (!thrown) return;
    mWriter << "EXCEPTION " << std::string(31, ':') << "\n\n";
    try {
        std::rethrow_exception(thrown);
    } catch (const std::exception& error) {
        mWriter << typeid(error).name() << "\n" << error.what() << "\n";
    } catch (...) {
        mWriter << "something that is no exception\n";
    }
    mWriter << StackTrace() << std::flush;
}

/// Called for an uncaught exception, which ends the game.
void LogToFile::OnTerminate() {
    if (pInstance) pInstance->WriteException();
    otherTerminateHandler();
}

bool LogToFile::IsWritten(LogLevel level) const {
    return level >= LogLevel::Error ? displayError : level == LogLevel::Warning ? displayWarning : displayLog;
}

void LogToFile::WriteMessage(LogLevel level, std::string_view text) {
    if (!IsWritten(level)) return;
    mWriter << text << "\n";
    if (displayStackTrace) mWriter << "\n" << StackTrace();
    mWriter << longLine << "\n" << std::flush;
}

void LogToFile::LogInfo(const std::string& log, LogLevel inType) {
    if (inType == LogLevel::Error)
        Log::Error("{}", log);
    else if (inType == LogLevel::Warning)
        Log::Warning("{}", log);
    else
        Log::Plain("{}", log);
}

// --- The save screen -------------------------------------------------------------------------------------------------

void LogToFile::OnFrame() {
    if (mSaveUI && !mSaveUI->IsActive() && IsGestureDone()) OpenSaveUI();
}

bool LogToFile::IsGestureDone() {
    const Input& input = Input::Get();
    const bool isOneFinger = input.Touches().size() <= 1;
    if (input.IsPointerHeld() && isOneFinger) return gesture.Draw(input.PointerPosition(), Screen::Size());
    gesture.Lift();
    return false;
}

void LogToFile::OpenSaveUI() {
    mSaveUI->SetActive(true);
    if (mEmailInput) mEmailInput->SetText("");
}

void LogToFile::CloseSaveUI() {
    if (mSaveUI) mSaveUI->SetActive(false);
}

bool LogToFile::ClearLog() {
    if (!std::filesystem::exists(mFullPath)) return false;
    mWriter.close();
    DeleteQuietly(mFullPath);
    CreateLogFile();
    return true;
}

// --- Mail ------------------------------------------------------------------------------------------------------------

void LogToFile::GetCurrentLog() {
    CloseSaveUI();
    SendMail({MakeMailCopy()});
}

void LogToFile::GetFullLog() {
    CloseSaveUI();
    const std::string copy = MakeMailCopy();
    std::vector<std::string> files = LogsOfEarlierRuns(copy);
    files.insert(files.begin(), copy);
    SendMail(std::move(files));
}

/// Copies the log, as the game goes on writing to it.
std::string LogToFile::MakeMailCopy() {
    for (const std::string& path : AllLogs()) {
        if (IsMailCopy(path)) DeleteQuietly(path);
    }
    const std::string copy = MailCopyStart() + TimeStamp();
    std::error_code problem;
    std::filesystem::copy_file(mFullPath, copy, std::filesystem::copy_options::overwrite_existing, problem);
    return copy;
}

std::vector<std::string> LogToFile::LogsOfEarlierRuns(const std::string& mailCopy) const {
    std::vector<std::string> logs = AllLogs();
    std::erase_if(logs, [&](const std::string& path) { return path == mailCopy || path == mFullPath; });
    return logs;
}

void LogToFile::SendMail(std::vector<std::string> attachments) const {
    const std::string address = mEmailInput ? mEmailInput->text() : "";
    Services::Platform().mail->Write({address, "Game Logs", "", std::move(attachments)});
}

}  // namespace harvale
