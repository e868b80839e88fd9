// The sounds that belong to a thing, and its head, by the name of its picture or person. art/voices.yaml is the table.
#pragma once
#include <string>

std::string VoiceOf(const std::string& name);   // what it says when it is poked: "cat-meow" for sitting-cat; else nothing
std::string ThudOf(const std::string& name);    // how it lands: "drop-glass" for glass-of-milk; "drop" for what no row names
std::string SideOfHead(const std::string& name);  // "left" or "right" in its drawing; nothing when it looks at us
