#pragma once
/// How the device shows web pages.

#include <functional>
#include <memory>
#include <string>

#include "engine/base/ProcessValue.h"

namespace harvale {

class RectTransform;

/// A page inside the game. It lives until it is destroyed.
class PageView {
public:
  virtual ~PageView() = default;
  virtual void Load(const std::string &address) = 0;
  virtual void ClearCache() = 0;
  virtual bool CanGoBack() const = 0;
  virtual void GoBack() = 0;
  virtual void RunScript(const std::string &script) = 0;

  std::function<void(const std::string &address)> onPageStarted;
  std::function<void()> onBackKey;
  std::function<void()> onCloseRequested;
};

enum class ScreenOrientation { Portrait, Landscape, Automatic };

struct PagePorts {
  std::function<std::unique_ptr<PageView>(RectTransform &frame)> openInside;
  /// False where the device has no such view.
  std::function<bool(const std::string &address,
                     std::function<void()> onClosed)>
      openSafely;
  std::function<void(const std::string &address)> openBrowser;
  std::function<void(ScreenOrientation)> turnScreen;
};

inline ProcessValue<PagePorts> pagePorts;

} // namespace harvale
