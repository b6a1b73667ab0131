using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>
/// Something that a creature holds in a picture: the silhouette of that name as a solid thing, or "*can" for half a
/// telephone and "*hammer" for a smith's.
/// </summary>
public sealed record Prop(string Icon, Vector3 Place, Vector3 Angles, float Size, string Color)
{
    /// <summary>Shown in place of the thing, upright before the camera and turned by the last angle.</summary>
    public SKImage? Picture { get; init; }

    /// <summary>The part of the creature from which its place counts.</summary>
    public string Bone { get; init; } = "";
}
