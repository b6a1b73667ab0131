namespace Korvu.Engine.Inputs;

/// <summary>Text that was cut or copied. The implementation of the window is shared with other programs.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
