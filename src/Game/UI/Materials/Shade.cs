namespace Korvu.Game.UI.Materials;

/// <summary>How much room artworks need around them.</summary>
static class Shade
{
    /// <summary>For ink of that width, and a shadow that falls that far to the lower right.</summary>
    public static Vector4 Room(float ink, float reach, float lip = 0) =>
        new(ink + reach * 0.8f, ink + lip + reach * 1.9f, ink + reach * 1.5f, ink + reach * 0.4f);
}
