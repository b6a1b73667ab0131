using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>An object that a Korvu holds in a portrait.</summary>
/// <param name="Icon">The name of an icon, or "*can" or "*hammer" for a 3D model.</param>
public sealed record Prop(string Icon, Vector3 Position, Vector3 Angles, float Size, string Color)
{
    /// <summary>Shown instead of the icon.</summary>
    public SKImage? Picture { get; init; }

    /// <summary>
    /// The position of a <see cref="Picture"/> is relative to this bone or, if the name is empty, to the Korvu.
    /// </summary>
    public string BoneName { get; init; } = "";
}
