/*
 * Declares the one call that registers the squad editor's component types.
 */
#pragma once

void RegisterEditorTypes();
