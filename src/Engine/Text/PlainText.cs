/*
 * Clears IsRichText on construction, so a new instance starts without markup.
 */
namespace Korvu.Engine.Text;

public sealed class PlainText : TextMesh
{
    public PlainText() => IsRichText = false;
}
