using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>
/// An object that a creature holds in a picture. <c>Icon</c> is the name of an icon, "*can" for a tin can telephone, or
/// "*hammer" for a smith's hammer.
/// </summary>
public sealed record Prop(string Icon, Vector3 Position, Vector3 Angles, float Size, string Color)
{
    /// <summary>
    /// If set, this picture is shown instead of a model. It faces the camera and is rotated by the z angle.
    /// </summary>
    public SKImage? Picture { get; init; }

    /// <summary>The bone that the object is attached to.</summary>
    public string Bone { get; init; } = "";
}
