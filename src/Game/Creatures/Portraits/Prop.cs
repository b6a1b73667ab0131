using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>
/// An object that a creature holds in a picture. <c>Icon</c> is the name of an icon, "*can" for a tin can telephone, or
/// "*hammer" for a smith's hammer.
/// </summary>
public sealed record Prop(string Icon, Vector3 Position, Vector3 Angles, float Size, string Color)
{
    /// <summary>A picture that is shown instead of a model. It always faces the camera.</summary>
    public SKImage? Picture { get; init; }

    /// <summary>If the prop has a <c>Picture</c>, its position is relative to this bone.</summary>
    public string Bone { get; init; } = "";
}
