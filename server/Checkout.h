#pragma once

#include <string>
#include <string_view>

// The whole path of a file or folder of the checkout that this program was built from: "resources/texts".
std::string inCheckout(std::string_view path);
