namespace Korvu.Engine.Inputs;

/// <summary>What was cut or copied. The window's own one is shared with other programs.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
