namespace Korvu.Engine.Text;

/// <summary>Shows a text in which tags such as <c>&lt;b&gt;</c> are normal characters.</summary>
public sealed class PlainText : TextMesh
{
    public PlainText() => IsRichText = false;
}
