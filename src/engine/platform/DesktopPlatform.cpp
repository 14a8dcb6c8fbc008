#include "engine/platform/DesktopPlatform.h"

#include <SDL2/SDL_clipboard.h>

#include "engine/platform/DesktopBrowser.h"
#include "engine/platform/NativeWindow.h"
#include "engine/text/Encoding.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

class SystemClipboard final : public ClipboardService {
public:
    std::string Read() const override {
        const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
        return text ? text.get() : "";
    }
    void Write(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }
};

class ShareByClipboard final : public ShareSheet {
public:
    void Share(const SharedThing& thing) override { SystemClipboard().Write(thing.text); }
};

/// Opens a "mailto:" address in the system's mail program. Such addresses carry no attachments, so files are left out.
class MailByAddress final : public MailWriter {
public:
    void Write(const MailDraft& draft) override {
        const std::string address = ReplaceAll(PercentEncode(draft.address), "%40", "@");
        DesktopBrowser().OpenOutside("mailto:" + address + "?subject=" + PercentEncode(draft.subject) +
                                     "&body=" + PercentEncode(draft.text));
    }
};

}  // namespace

DesktopPlatform::DesktopPlatform(const std::string& dataFolder, SDL_Window* window) {
    device = Device::Read(dataFolder);
    browser = std::make_unique<DesktopBrowser>(X11WindowOf(window));
    mail = std::make_unique<MailByAddress>();
    clipboard = std::make_unique<SystemClipboard>();
    share = std::make_unique<ShareByClipboard>();
}

}  // namespace harvale
