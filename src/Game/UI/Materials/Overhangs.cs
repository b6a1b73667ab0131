namespace Korvu.Game.UI.Materials;

static class Overhangs
{
    /// <summary>Returns how far artwork extends beyond its rectangle at the left, bottom, right and top.</summary>
    public static Vector4 ForOutlineAndShadow(float outlineWidth, float shadowSize, float edgeHeight = 0) =>
        new(outlineWidth + shadowSize * 0.8f, outlineWidth + edgeHeight + shadowSize * 1.9f,
            outlineWidth + shadowSize * 1.5f, outlineWidth + shadowSize * 0.4f);
}
