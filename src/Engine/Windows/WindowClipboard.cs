using Korvu.Engine.Inputs;
using Raylib_cs;

namespace Korvu.Engine.Windows;

/// <summary>The clipboard of the desktop.</summary>
sealed class WindowClipboard : Clipboard
{
    public override string Text
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }
}
