namespace Korvu.Game.UI.Materials;

/// <summary>Calculates how much space artwork needs around its rectangle.</summary>
static class Overhangs
{
    /// <summary>The space for an outline, a shadow to the lower right, and the front edge of a thick board.</summary>
    public static Vector4 ForShadow(float outline, float shadow, float thickness = 0) =>
        new(outline + shadow * 0.8f, outline + thickness + shadow * 1.9f, outline + shadow * 1.5f,
            outline + shadow * 0.4f);
}
