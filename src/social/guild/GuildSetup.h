/*
 * Declares the single call that registers the guild components.
 */
#pragma once

void RegisterGuildTypes();
