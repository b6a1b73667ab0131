/*
 * The order matters, because TextLayout derives rows and columns from the values.
 */
namespace Korvu.Engine.Text;

public enum TextAlignment
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}
