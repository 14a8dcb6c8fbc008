#pragma once
/// Settings of a device on which the owner of the local server's farm plays.

#include "engine/storage/SettingsStore.h"
#include "localserver/LocalServer.h"

namespace harvale {

/// As after an earlier visit.
void KeepSession(SettingsStore& settings, localserver::LocalServer& server);
/// He knows his farm: neither its intro nor the tours that open by themselves come up.
void MarkToursSeen(SettingsStore& settings);

}  // namespace harvale
