/*
 * Lists the overflow choices of a TextFormat; TextMesh switches between them without reshaping
 * glyphs.
 */
namespace Korvu.Engine.Text;

public enum TextOverflow
{
    Visible,
    Ellipsis,
    Truncate,
}
