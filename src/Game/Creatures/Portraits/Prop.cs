using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>An object that a Korvu holds in a portrait.</summary>
/// <param name="Icon">The name of an icon, or "*can" or "*hammer" for a 3D model.</param>
public sealed record Prop(string Icon, Vector3 Position, Vector3 Angles, float Size, string Color)
{
    /// <summary>Shown instead of the icon.</summary>
    public SKImage? Picture { get; init; }

    /// <summary>
    /// Only for a prop with a <see cref="Picture"/>: the bone from which <see cref="Position"/> is measured. The
    /// positions of all other props are measured from the Korvu.
    /// </summary>
    public string BoneName { get; init; } = "";
}
