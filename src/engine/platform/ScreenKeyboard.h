#pragma once
// The keyboard that phones and tablets show on the screen while a text is edited. On a desktop, Open only enables typing. Texts arrive
// through Input::TypedText; screens ask here how much of the picture is covered.
namespace ScreenKeyboard
{
void Open();
void Close();
bool IsVisible();
/// Pixels covered at the lower edge; 0 while the keyboard is hidden.
float Height();
/// For tests: pretends that the keyboard covers p_height pixels while it is open. 0 ends that.
void Pretend(float p_height);
} // namespace ScreenKeyboard
