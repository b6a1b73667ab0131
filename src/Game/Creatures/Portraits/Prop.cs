using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>
/// An object that a creature holds in a picture. Its name is that of an icon, or "*can" for a tin can telephone, or
/// "*hammer" for a smith's hammer.
/// </summary>
public sealed record Prop(string Icon, Vector3 Place, Vector3 Angles, float Size, string Color)
{
    /// <summary>Replaces the model with a picture that faces the camera and is rotated by the last angle.</summary>
    public SKImage? Picture { get; init; }

    /// <summary>The bone that the object is attached to.</summary>
    public string Bone { get; init; } = "";
}
