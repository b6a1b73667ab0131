namespace Korvu.Engine.Inputs;

/// <summary>Text that was cut or copied. Without a window, other programs cannot see it.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
