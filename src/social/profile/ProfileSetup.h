/*
 * Declares the function that registers the profile components' types.
 */
#pragma once

void RegisterProfileTypes();
