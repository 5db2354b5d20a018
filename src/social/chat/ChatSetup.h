#pragma once

/// Makes the classes of the chat known by name.
void RegisterChatTypes();
