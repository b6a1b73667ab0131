namespace Korvu.Game.UI.Materials;

/// <summary>Calculates how much space artwork needs around its rectangle.</summary>
static class Overhangs
{
    /// <summary>The space for an outline of this width and a shadow that reaches this far to the lower right.</summary>
    public static Vector4 ForShadow(float ink, float reach, float lip = 0) =>
        new(ink + reach * 0.8f, ink + lip + reach * 1.9f, ink + reach * 1.5f, ink + reach * 0.4f);
}
