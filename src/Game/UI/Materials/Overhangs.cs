namespace Korvu.Game.UI.Materials;

/// <summary>Calculates how much space artwork needs around its rectangle.</summary>
static class Overhangs
{
    /// <summary>
    /// Returns the space at the left, bottom, right and top for an outline, a shadow to the lower right, and the front
    /// edge of a thick board.
    /// </summary>
    public static Vector4 ForShadow(float outlineWidth, float shadowSize, float thickness = 0) =>
        new(outlineWidth + shadowSize * 0.8f, outlineWidth + thickness + shadowSize * 1.9f,
            outlineWidth + shadowSize * 1.5f, outlineWidth + shadowSize * 0.4f);
}
