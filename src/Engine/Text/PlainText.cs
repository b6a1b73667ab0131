namespace Korvu.Engine.Text;

/// <summary>A text without tags: what is written is what shows.</summary>
public sealed class PlainText : TextMesh
{
    public PlainText() => HasTags = false;
}
