#pragma once
/// The server's words for a task, with the names of what it is about.

#include "lobby/tasks/FarmTasks.h"

namespace harvale {

struct TaskListContent;

/// Fills icon and texts. False when the server has no words for it or something in it is unknown: the log says what.
bool AddTaskContent(TaskListItemData& task, const TaskListContent& content);

/// Puts names in the places of "{0}" and "{1}". All other braces are the text's own.
std::string FillPlaces(const std::string& text, const std::string& first, const std::string& second = "");

}  // namespace harvale
