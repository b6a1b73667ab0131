namespace Korvu.Engine.Text;

/// <summary>A text without tags.</summary>
public sealed class PlainText : TextMesh
{
    public PlainText() => HasTags = false;
}
