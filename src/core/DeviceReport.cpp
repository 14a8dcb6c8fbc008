#include "core/DeviceReport.h"

#include <unistd.h>

#include <fstream>
#include <thread>

#include "engine/draw/GlName.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Screen.h"

namespace harvale {
namespace {

/// "" without a graphics device, as in tests.
std::string Graphics(GLenum fact) {
    const auto* text = reinterpret_cast<const char*>(glGetString(fact));
    return text ? text : "";
}

int GraphicsLimit(GLenum fact) {
    GLint limit = 0;
    glGetIntegerv(fact, &limit);
    return limit;
}

/// Fact about the first processor: "model name", "cpu MHz".
std::string Processor(std::string_view fact) {
    std::ifstream file("/proc/cpuinfo");
    for (std::string line; std::getline(file, line);) {
        const size_t colon = line.find(": ");
        if (line.starts_with(fact) && colon != std::string::npos) return line.substr(colon + 2);
    }
    return "";
}

int64_t MemoryMegabytes() {
    return int64_t(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE) >> 20;
}

}  // namespace

std::string DeviceReport() {
    const Device& device = Services::Platform().device;
    const Vec2 screen = Screen::Size();
    std::string report;
    const auto tell = [&](std::string_view label, const auto& value) {
        report += fmt::format("{}: {}\n", label, value);
    };
    tell("Model", device.model);
    tell("resolution", fmt::format("{}x{}", screen.x, screen.y));
    tell("Grph_MemorySize", "");
    tell("supportedRenderTargetCount", GraphicsLimit(GL_MAX_DRAW_BUFFERS));
    tell("System_MemSize", MemoryMegabytes());
    tell("processorCount", std::thread::hardware_concurrency());
    tell("processorFreq", Processor("cpu MHz"));
    tell("maxTextureSize", GraphicsLimit(GL_MAX_TEXTURE_SIZE));
    report += std::string(49, '-') + "\n";
    tell("DevName", device.model);
    tell("DevType", Services::Options().PlatformWord());
    tell("Grph_DevID", "");
    tell("Grph_DevName", Graphics(GL_RENDERER));
    tell("Grph_DevType", "OpenGL ES 3");
    tell("Grph_DevVendor", Graphics(GL_VENDOR));
    tell("Grph_DevVendorID", "");
    tell("Grph_DevVersion", Graphics(GL_VERSION));
    tell("Grph_MultiThreaded", "False");
    tell("processorType", Processor("model name"));
    return report;
}

}  // namespace harvale
